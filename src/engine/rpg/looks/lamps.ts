// What shines and what smokes in the level. Its things say so themselves: `glow` is the colour of their light, `reach` how
// far it falls, `strength` how much of it, and `flame` where it burns; there or where `smoke` and `steam` rise is counted
// from their foot.
import type { Entity } from '../../entities/entity';
import type { EntityDef } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { pixel, puff } from '../play/effects';
import type { RpgGame } from '../play/game';
import { colorOf, layFlat, type Quad, type Quads } from './quads';
import { wholeCell } from './spots';

interface Lamp {
  readonly x: number;
  readonly z: number;
  readonly color: string;
  readonly reach: number;
  readonly strength: number;
  readonly flame: Spot3 | undefined;
}

type Mutable<T> = { -readonly [K in keyof T]: T[K] };

type Spot3 = readonly [x: number, y: number, z: number];

interface Chimney {
  readonly from: Spot3;
  readonly color: string;
}

/** Blocks from the middle of the picture: what is farther away isn't seen. */
const farthest = 22;
const usualReach = 3;
const usualStrength = 0.5;
const flameSize = 1.5;
/** So far a flame's light lies in front of it. */
const before = 0.35;
const puffsPerSecond = 2.5;
const fume = {
  up: 0.8,
  vx: 0.3,
  spread: 0.2,
  life: 2.4,
  size: 4 * pixel,
  sizeEnd: 12 * pixel,
  alpha: 0.7,
  inAir: true,
};
const fumeColors = { smoke: '#6a5f70', steam: '#f4f0e8' } as const;

export class Lamps {
  private readonly lamps: readonly Lamp[];
  private readonly chimneys: readonly Chimney[];
  private readonly ball: Mutable<Quad>;
  private readonly across: [number, number, number] = [0, 0, 0];
  private readonly up: [number, number, number] = [0, 0, 0];

  constructor(
    private readonly game: RpgGame,
    private readonly light: Quads,
  ) {
    this.lamps = game.host.entities.flatMap(lampOf);
    this.chimneys = game.host.entities.flatMap(chimneyOf);
    const { across, up } = this;
    this.ball = { x: 0, y: 0, z: 0, across, up, cell: wholeCell, color: colorOf('#ffffff') };
  }

  update(dt: number): void {
    const { game, light } = this;
    const { target } = game.host.cam;
    this.lamps.forEach((lamp, i) => {
      const { color, flame, reach, strength, x, z } = lamp;
      if (!isNear(x, z, target)) return;
      const flicker = 1 + 0.05 * Math.sin(9 * game.time + 2 * i) + 0.04 * Math.sin(23 * game.time + 5 * i);
      layFlat(light, x, z, 0.025, reach * flicker, color, strength, wholeCell);
      if (flame) this.showFlame(flame, color, flameSize * flicker);
    });
    for (const { color, from } of this.chimneys) {
      if (isNear(from[0], from[2], target) && Math.random() < puffsPerSecond * dt)
        puff(game, 1, from, { ...fume, color });
    }
  }

  /** A ball of light that looks at the camera, before what burns. */
  private showFlame([x, y, z]: Spot3, color: string, size: number): void {
    const { across, ball, up } = this;
    const { pitch, yaw } = this.game.host.cam;
    across[0] = size * Math.cos(yaw);
    across[2] = -size * Math.sin(yaw);
    up[1] = size / Math.cos(pitch);
    ball.x = x + before * Math.sin(yaw);
    ball.y = y + before - up[1] / 2;
    ball.z = z + before * Math.cos(yaw);
    ball.color = colorOf(color);
    this.light.add(ball);
  }
}

/** Whether the picture may show it. */
export function isNear(x: number, z: number, target: { readonly x: number; readonly z: number }): boolean {
  return Math.hypot(x - target.x, z - target.z) < farthest;
}

function lampOf({ def }: Entity): Lamp[] {
  const color = textOf(def, 'glow');
  if (!color) return [];
  const [x, , z] = def.pos;
  const [reach, strength] = [numberOf(def, 'reach', usualReach), numberOf(def, 'strength', usualStrength)];
  return [{ x, z, color, reach, strength, flame: placeOn(def, 'flame') }];
}

function chimneyOf({ def }: Entity): Chimney[] {
  return (['smoke', 'steam'] as const).flatMap(kind => {
    const from = placeOn(def, kind);
    return from ? [{ from, color: fumeColors[kind] }] : [];
  });
}

/** A place that the field counts from the thing's foot. */
function placeOn(def: EntityDef, field: string): Spot3 | undefined {
  const place = def[field];
  if (!Array.isArray(place) || !place.every(Number.isFinite)) return undefined;
  const [x, y, z] = def.pos;
  const [dx = 0, dy = 0, dz = 0] = place;
  return [x + dx, y - 0.5 + dy, z + dz];
}
