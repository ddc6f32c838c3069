// All figures: upright pictures that face the camera, with their shadows and rings, and what of them is behind a house.
import { Color, type Group } from 'three';
import { rpgSheetTexture } from '../data/pictures';
import { rpgSheetColumns, rpgSheetRows } from '../data/tables';
import { ground, leanTime, pixel } from '../play/effects';
import type { RpgGame } from '../play/game';
import type { RpgSprite, RpgUnit } from '../play/unit';
import { advance, columnOf, rowOf } from './clips';
import { type Cell, colorOf, layFlat, type Quad, Quads } from './quads';
import { spotCells } from './spots';

/** Farther from the camera's middle nobody is seen. */
const farthest = 26;

/** Of figures behind a house. */
const behindColor = '#fff0c8';

const leanPixels = 3;
const shadowShare = 0.2;
const shadowAlpha = 0.32;
/** A ring's outer radius for each block of its figure's height. */
const ringShare = 0.293;

const struck = new Color('#ff5050');
const mixed = new Color();

type Mutable<T> = { -readonly [K in keyof T]: T[K] };

/** What a figure wears round itself. */
export type RimOf = (unit: RpgUnit) => string | undefined;

export class Figures {
  private readonly sheets = new Map<string, Quads>();
  private readonly cell: Mutable<Cell> = { u: 0, v: 0, w: 1 / rpgSheetColumns, h: 1 / rpgSheetRows };
  private readonly across: [number, number, number] = [0, 0, 0];
  private readonly up: [number, number, number] = [0, 0, 0];
  private readonly quad: Mutable<Quad> = {
    x: 0,
    y: 0,
    z: 0,
    across: this.across,
    up: this.up,
    cell: this.cell,
    color: new Color(),
  };

  constructor(
    private readonly game: RpgGame,
    private readonly root: Group,
    private readonly floor: Quads,
  ) {}

  /** Lays all figures anew. `rimOf` says who has a line round him. */
  update(dt: number, rimOf: RimOf): void {
    const { classFigures, effects, host, npcs, units } = this.game;
    for (const quads of this.sheets.values()) quads.begin();
    const { target } = host.cam;
    const show = (unit: RpgUnit): void => {
      advance(unit.actor, dt);
      if (unit.actor.isHidden || Math.hypot(unit.x - target.x, unit.z - target.z) > farthest) return;
      this.lay(unit, unit.x, unit.z, unit.actor.fade, rimOf(unit));
      this.layFoot(unit);
    };
    for (const unit of npcs) show(unit);
    for (const unit of classFigures) show(unit);
    for (const unit of units) show(unit);
    for (const effect of effects) {
      if (effect.kind === 'ghost') this.lay(effect.unit, effect.x, effect.z, 0.5 * (1 - effect.t / effect.life));
    }
    for (const quads of this.sheets.values()) quads.end();
  }

  dispose(): void {
    for (const quads of this.sheets.values()) quads.dispose();
  }

  private lay({ actor }: RpgUnit, x: number, z: number, alpha: number, rim?: string): void {
    const { cam } = this.game.host;
    const { cell, quad } = this;
    const width = actor.h * actor.swell;
    cell.u = columnOf(actor) / rpgSheetColumns;
    cell.v = (rpgSheetRows - 1 - rowOf(actor, cam.yaw)) / rpgSheetRows;
    const lean = leanPixels * pixel * Math.sin((Math.PI * actor.lean.t) / leanTime);
    quad.x = x + lean * actor.lean.x;
    quad.z = z + lean * actor.lean.z;
    quad.y = ground - 0.04 * actor.h + actor.hop;
    // Upright, so that walls hide what is behind them; as high as a picture that faces the camera looks.
    this.across[0] = width * Math.cos(cam.yaw);
    this.across[2] = -width * Math.sin(cam.yaw);
    this.up[1] = width / Math.cos(cam.pitch);
    quad.alpha = alpha;
    quad.rim = rim ? colorOf(rim) : undefined;
    quad.color = toneOf(actor);
    this.sheet(actor.sheet)?.add(quad);
  }

  private layFoot({ actor, x, z }: RpgUnit): void {
    layFlat(this.floor, x, z, 0.015, shadowShare * actor.h, '#000000', shadowAlpha * actor.fade, spotCells.shadow);
    if (actor.ring) layFlat(this.floor, x, z, 0.02, ringShare * actor.h, actor.ring, 0.85, spotCells.ring);
  }

  private sheet(key: string): Quads | undefined {
    const known = this.sheets.get(key);
    if (known) return known;
    const texture = rpgSheetTexture(this.game.host.pictures, key);
    if (!texture) return undefined;
    const quads = new Quads(texture, { shade: behindColor });
    quads.begin();
    this.sheets.set(key, quads);
    this.root.add(quads.mesh);
    return quads;
  }
}

function toneOf({ flash, tint }: RpgSprite): Readonly<Color> {
  const tone = colorOf(tint);
  return flash > 0 ? mixed.copy(tone).lerp(struck, flash) : tone;
}
