// Lightning that jumps from one monster to the next.
import { MathUtils } from 'three';
import { hitBy, skillDamage } from '../combat/damage';
import { ground, pixel, puff, sound } from '../effects';
import type { RpgGame } from '../game';
import { clampAim } from '../move';
import type { RpgUnit } from '../unit';
import type { SkillCast } from './cast';

/**
 * A place as x, height and z. It is readonly, because `chain` hands the end of one bolt on as the
 * start of the next.
 */
type Point = readonly [x: number, y: number, z: number];

/** What is left of the damage after each jump. */
const jumpShare = 0.85;

/**
 * Strikes the first target, then goes on from each one struck to the nearest other within
 * `radius`, until nobody is left or the limit is reached. Without a first target the bolt goes
 * into the ground near the aim and hurts nobody.
 */
export function chain(game: RpgGame, cast: SkillCast): void {
  const { aim, hero, id, rank, skill } = cast;
  const { color = '#9ac4ff', jumps = 3, radius = 5, range = 10 } = skill;
  let from: Point = [hero.x, 1.4, hero.z];
  let next = firstTarget(game, cast, range);
  if (!next) {
    const end = clampAim(game, aim, range);
    boltFx(game, from, [end.x, 0.9, end.z], color);
    sound(game, 'rpg_bolt', 'dash', { pitch: 0.8 });
    return;
  }
  const struck = new Set<RpgUnit>();
  // The first target counts too, hence the 1 at the end. With 3 jumps, ranks 1 to 3 strike up to
  // 4, and rank 4 up to 3 + 1 + 1 = 5.
  const most = jumps + Math.floor((rank - 1) / 3) + 1;
  for (let share = 1; next && struck.size < most; share *= jumpShare) {
    const unit: RpgUnit = next;
    const to: Point = [unit.x, ground + 0.5 * unit.actor.h, unit.z];
    boltFx(game, from, to, color);
    hitBy(game, unit, skillDamage(game, id, share), 'raio', hero);
    struck.add(unit);
    from = to;
    next = nearest(game, unit, radius, other => !struck.has(other));
  }
  sound(game, 'rpg_bolt', 'dash', { pitch: [0.9, 1.2] });
}

/**
 * Prefers the unit that is aimed at, with one block of grace beyond the range. The tests of
 * direction and sight belong to the search that follows when there is none.
 */
function firstTarget(game: RpgGame, { aim, dir, hero }: SkillCast, range: number): RpgUnit | undefined {
  const { unit } = aim;
  if (unit && !unit.dead && hero.dist(unit) <= range + 1) return unit;
  return nearest(game, hero, range, ({ x, z }) => {
    const [dx, dz] = [x - hero.x, z - hero.z];
    // A cosine above 0.6, so about 53 degrees to either side. Multiplying by the distance instead
    // of dividing by it leaves no division by zero for a unit on the hero's own spot: 0 > 0 is
    // false.
    const isAhead = dx * dir.x + dz * dir.z > 0.6 * Math.hypot(dx, dz);
    return isAhead && game.grid.los(hero.x, hero.z, x, z, true);
  });
}

function nearest(
  { units }: RpgGame,
  to: RpgUnit,
  radius: number,
  suits: (unit: RpgUnit) => boolean,
): RpgUnit | undefined {
  let found: RpgUnit | undefined;
  // Starts at the radius, so one comparison keeps both the limit and the nearest so far. A unit at
  // exactly `radius` is out, and of two equally near the earlier in the list wins.
  let least = radius;
  for (const unit of units) {
    if (unit.dead || unit.faction !== 1 || to.dist(unit) >= least || !suits(unit)) continue;
    least = to.dist(unit);
    found = unit;
  }
  return found;
}

/** Eight points on a crooked line. */
const boltPoints = 8;

export function boltFx(game: RpgGame, from: Point, to: Point, color: string): void {
  const points = Array.from({ length: boltPoints }, (_, i): Point => {
    const part = i / (boltPoints - 1);
    // The ends don't bend, so that the bolts of a chain meet. The points between are moved by up
    // to 0.35 along each axis.
    const bend = i === 0 || i === boltPoints - 1 ? 0 : 0.7;
    const at = (axis: 0 | 1 | 2): number =>
      MathUtils.lerp(from[axis], to[axis], part) + MathUtils.randFloatSpread(bend);
    return [at(0), at(1), at(2)];
  });
  game.effects.push({ kind: 'bolt', points, color, life: 0.22, t: 0 });
  puff(game, 8, to, { spread: 1.4, life: 0.3, size: 2 * pixel, color });
}
