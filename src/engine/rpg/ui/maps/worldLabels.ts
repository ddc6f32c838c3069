// All that is written over the world, on one canvas.
import type { RpgGame } from '../../play/game';
import { GateLabels } from './gateLabels';
import { type Boxes, Guide } from './guide';
import { Ink } from './ink';
import { LootLabels } from './lootLabels';
import { drawNodes, drawProps, drawWaypoints } from './placeLabels';
import { drawPeople, drawUnits } from './unitLabels';

/** Seconds for which a number rises, and blocks a second. */
const popupLife = 1;
/**
 * Its product with the age is added to the starting height, so a number half a second old stands
 * 0.45 blocks higher than it began.
 */
const popupSpeed = 0.9;

export class WorldLabels {
  readonly canvas = document.createElement('canvas');
  readonly loot = new LootLabels();
  private readonly ink: Ink;
  private readonly gates: GateLabels;
  private readonly guide: Guide;

  constructor(
    private readonly game: RpgGame,
    page: HTMLElement,
    signal: AbortSignal,
  ) {
    this.canvas.className = 'rpg-cv';
    page.append(this.canvas);
    this.ink = new Ink(game, this.canvas, signal);
    this.gates = new GateLabels(game);
    this.guide = new Guide(game);
  }

  /** Once a frame, also behind menus: numbers go on ageing. `covered` is what the HUD hides of the picture. */
  draw(dt: number, showsAll: boolean, covered: Boxes): void {
    const { game, ink, loot } = this;
    const { heroUnit, phase } = game;
    // The canvas and the loot labels are begun anew before the return below, so a phase without a
    // hero or without play doesn't skip these two steps.
    ink.begin();
    loot.clear();
    if (!heroUnit || (phase !== 'play' && phase !== 'dead')) return;
    drawUnits(ink, heroUnit);
    drawPeople(ink, heroUnit);
    drawWaypoints(ink, heroUnit);
    drawProps(ink, heroUnit);
    drawNodes(ink, heroUnit);
    this.gates.draw(ink, heroUnit);
    loot.draw(ink, heroUnit, showsAll);
    this.guide.draw(ink, heroUnit, covered);
    this.drawNumbers(dt);
  }

  /**
   * Ages the numbers and packs those still alive to the front of the game's own array, in their
   * old order. Writing at `kept` while reading further on is safe for the loop, since `kept` never
   * overtakes the reading place.
   */
  private drawNumbers(dt: number): void {
    const { ink } = this;
    const { popups } = this.game;
    let kept = 0;
    for (const popup of popups) {
      popup.t += dt;
      if (popup.t > popupLife) continue;
      popups[kept++] = popup;
      ink.goTo(popup.x, popup.y + popupSpeed * popup.t, popup.z);
      // Full strength for the first half second, then evenly down to nothing: at 0.75 it is 0.5,
      // at 1 it is 0.
      ink.fade(Math.min(1, 2 * (1 - popup.t)));
      ink.write(popup.text, 0, popup.color, popup.big ? 'bigNumber' : 'number');
    }
    // Cuts off the expired rest: with three numbers of which the second has run out, the third
    // moves to place 1 and the length becomes 2.
    popups.length = kept;
    ink.fade(1);
  }
}
