// The small map in the corner, with the hero always in its middle.
import { rpgPrefs } from '../../data/prefs';
import type { RpgGame } from '../../play/game';
import { setHidden } from '../shell';
import type { Fog } from './fog';
import { MapFrame } from './mapFrame';
import { drawMarkers } from './markers';

/** Its side in pixels, and in cells of the map. */
const side = 150;
const cells = 52;

export class Minimap {
  readonly el = document.createElement('canvas');
  private readonly frame: MapFrame | undefined;

  constructor(
    private readonly game: RpgGame,
    private readonly fog: Fog,
  ) {
    this.el.className = 'rpg-mini';
    this.el.width = this.el.height = side;
    const context = this.el.getContext('2d');
    this.frame = context ? new MapFrame(context, side, side, game.cfg.yaw, side / cells) : undefined;
  }

  /** A few times a second. */
  draw(): void {
    const { el, fog, frame, game } = this;
    const { grid, heroUnit } = game;
    const { minimap } = rpgPrefs();
    setHidden(el, !minimap);
    if (!minimap || !frame || !heroUnit) return;
    fog.update();
    frame.lookAt(heroUnit.x, heroUnit.z);
    frame.drawGround(fog.canvas, grid, '#000000');
    drawMarkers(game, frame, 0.9 * frame.scale);
  }
}
