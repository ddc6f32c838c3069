// Nobody stands in somebody else.
import type { RpgGame } from '../game';
import { step } from '../move';
import type { RpgUnit } from '../unit';

/** So much of their width keeps two apart. */
const share = 0.85;
/** In blocks a second: faster than all who run, and never a jump. */
const mostSpeed = 5;

/** He steps away from all whom he touches. */
export function giveWay(game: RpgGame, unit: RpgUnit, dt: number): void {
  if (standsFirm(unit)) return;
  let [x, z] = [0, 0];
  let isBefore = true;
  for (const other of game.units) {
    if (other === unit) isBefore = false;
    if (other === unit || other.dead) continue;
    const room = share * (unit.radius + other.radius);
    const dx = unit.x - other.x;
    const dz = unit.z - other.z;
    const square = dx * dx + dz * dz;
    if (square >= room * room) continue;
    const distance = Math.sqrt(square);
    const length = (room - distance) * partOf(unit, other, isBefore);
    // From the very same spot he goes along x.
    x += distance > 0.0001 ? (dx / distance) * length : length;
    z += distance > 0.0001 ? (dz / distance) * length : 0;
  }
  const length = Math.hypot(x, z);
  if (length === 0) return;
  const part = Math.min(1, (mostSpeed * dt) / length);
  step(game, unit, x * part, z * part);
}

/**
 * Each goes half of the way. Of two who are both under way only the later one does: in a narrow place three could hold each
 * other up for good.
 */
function partOf(unit: RpgUnit, other: RpgUnit, isOtherBefore: boolean): number {
  if (unit.path.length === 0 || other.path.length === 0 || standsFirm(other)) return 0.5;
  return isOtherBefore ? 1 : 0;
}

function standsFirm({ boss, def, kind }: RpgUnit): boolean {
  return kind === 'hero' || boss || def?.dummy === true;
}
