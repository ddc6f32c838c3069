// What ails a unit for a while: it burns, is poisoned, frozen, cursed, or sees stars.
import { elementColors } from '../../data/tables';
import { ground, pixel, puff } from '../effects';
import type { RpgGame } from '../game';
import type { RpgUnit } from '../unit';
import { kill } from './damage';

const tints = { cursed: '#e0a0ff', slowed: '#a0d8ff', poisoned: '#b0ff90' } as const;

/** Particles a second over who ails. */
const rate = 10;

/** At the start of the unit's turn. Whoever falls by it is dead afterwards. */
export function updateStatuses(game: RpgGame, unit: RpgUnit, dt: number): void {
  const { actor, burn, curse, def, poison } = unit;
  if (unit.stun > 0) {
    unit.stun = Math.max(0, unit.stun - dt);
    if (Math.random() < rate * dt) ail(game, unit, actor.h, '#ffe27a', 0);
  }
  if (unit.slow > 0) unit.slow = Math.max(0, unit.slow - dt);
  if (unit.slow === 0) unit.slowShare = 0;
  if (curse.t > 0) curse.t = Math.max(0, curse.t - dt);
  actor.tint = tintOf(unit);
  if (burn.t > 0) {
    burn.t -= dt;
    unit.hp -= burn.dps * dt;
    if (Math.random() < rate * dt) ail(game, unit, 0.5 * actor.h, Math.random() < 0.5 ? '#ffb040' : '#ff6a20', 1.4);
  }
  if (poison.t > 0) {
    poison.t -= dt;
    unit.hp -= poison.dps * dt;
    if (Math.random() < rate * dt) ail(game, unit, 0.5 * actor.h, elementColors.veneno, 0.6);
  }
  if (def?.dummy) unit.hp = Math.max(1, unit.hp);
  if (unit.hp <= 0) kill(game, unit);
}

function tintOf({ baseTint, curse, poison, slow }: RpgUnit): string {
  if (curse.t > 0) return tints.cursed;
  if (slow > 0) return tints.slowed;
  return poison.t > 0 ? tints.poisoned : baseTint;
}

function ail(game: RpgGame, { radius, x, z }: RpgUnit, height: number, color: string, up: number): void {
  const side = 2 * radius * (Math.random() - 0.5);
  puff(game, 1, [x + side, ground + height, z - side], { up, spread: 0.5, life: 0.5, size: 2 * pixel, color });
}
