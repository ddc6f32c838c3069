// All of the second game's valley, with its hedges, ponds and gates, and everybody who lives there.
import { expect, test, vi } from 'vitest';
import vale from '../../../../../games/farol/levels/vale.json';
import { mulberry32 } from '../../../base/chance';
import { BlockWorld } from '../../../level/blockWorld';
import type { LevelDef } from '../../../level/definition';
import { followPath } from '../move';
import { addHero, testGame } from '../testGame';
import type { RpgUnit, Spot } from '../unit';
import { spawnAll } from '../world/spawn';
import { passTime } from './testTurns';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../combat/damage', () => ({ hurt: vi.fn(), hitBy: vi.fn(), kill: vi.fn() }));

// biome-ignore format: places in pairs
const tour = [
  [45, 70], [75, 70], [78, 50], [60, 45], [59, 38], [40, 38], [38, 6], [60, 20], [72, 12], [60, 20], [40, 22], [30, 20],
  [18, 10], [8, 20], [8, 31], [20, 40], [12, 44], [30, 45],
] as const;

/** The hero goes at this pace, so that all can follow. */
const pace = 2.4;
const step = 0.1;
const patience = 3;
/** Seconds from one place to the next. */
const longest = 60;

test('nobody who chases the hero or goes home is held up by what stands in the valley', () => {
  const def = { id: 'vale', ...vale } as unknown as LevelDef;
  const world = new BlockWorld(def);
  for (const { group } of def.blocks) if (group) world.setGroupHidden(group, true);
  const game = testGame({ hooks: { def, world } });
  // Always the same crowd: in others, some may have to wait for their turn in a narrow gate.
  vi.spyOn(Math, 'random').mockImplementation(mulberry32(5));
  const hero = addHero(game, 55, 52);
  spawnAll(game);

  const chasers = new Set<RpgUnit>();
  const lastMoves = new Map<RpgUnit, Spot & { t: number }>();
  const heldUp: string[] = [];
  const watch = (unit: RpgUnit): void => {
    const { name, returning, target, x, z } = unit;
    if (target) chasers.add(unit);
    const hasToMove = returning || (target && unit.dist(hero) > unit.range + 0.8);
    const last = lastMoves.get(unit);
    if (!hasToMove || !last || unit.dist(last) > 0.3) lastMoves.set(unit, { x, z, t: game.time });
    else if (game.time - last.t > patience) heldUp.push(`${name} at ${x}, ${z}`);
  };
  for (const [x, z] of tour) {
    hero.path = game.grid.path(hero.x, hero.z, x, z, 5000) ?? [];
    for (let t = 0; t < longest && followPath(game, hero, pace, step); t += step) {
      passTime(game, step);
      for (const unit of game.units) if (unit !== hero && unit.dist(hero) < 28) watch(unit);
    }
    expect(hero.dist({ x, z })).toBeLessThan(1);
  }
  expect(heldUp).toEqual([]);
  expect(chasers.size).toBeGreaterThan(40);
});
