/*
 * Lets figures walk through whole levels and demands that each one who has a way arrives in about
 * the time its length asks for. The ways come from findWay and are walked in small steps by
 * followPath, so a corner that the search allows but the body can't pass shows up as a late
 * arrival. A last test runs a figure against a wall.
 */
import { expect, test, vi } from 'vitest';
import celeiro from '../../../../games/farol/levels/celeiro.json';
import cripta from '../../../../games/farol/levels/cripta.json';
import vale from '../../../../games/farol/levels/vale.json';
import { mulberry32 } from '../../base/chance';
import { BlockWorld } from '../../level/blockWorld';
import type { LevelDef } from '../../level/definition';
import type { RpgGame } from '../play/game';
import { findWay, followPath, place } from '../play/move';
import { testGame } from '../play/testGame';
import { RpgUnit, type Spot } from '../play/unit';
import { WorldGrid } from './worldGrid';

vi.mock('../data/design', async whole => (await import('../data/testDesign')).withDesign(whole));

const speed = 4.4;
const frame = 1 / 30;

function lengthOf(from: Spot, way: readonly Spot[]): number {
  return way.reduce((sum, { x, z }, i) => {
    const last = way[i - 1] ?? from;
    return sum + Math.hypot(x - last.x, z - last.z);
  }, 0);
}

/** Walks there, and looks for a way again where one ends. Nothing if there is none; else whether he came in time. */
function walk(game: RpgGame, unit: RpgUnit, x: number, z: number): boolean | undefined {
  const way = findWay(game, unit, x, z, 2500) ?? [];
  // A way that ends at another x leads only near the goal, and such a walk isn't counted.
  if (way.at(-1)?.x !== x) return undefined;
  unit.path = way;
  // The time is that of the first way at full speed plus one second: 8.8 blocks give 3 seconds.
  // Looking for a way again doesn't set it back, so whoever hangs runs out of it.
  for (let left = lengthOf(unit, way) / speed + 1; left > 0; left -= frame) {
    if (unit.dist({ x, z }) < 0.15) return true;
    if (!followPath(game, unit, speed, frame)) unit.path = findWay(game, unit, x, z, 2500) ?? [];
  }
  return false;
}

test.each([
  ['vale', vale, 1.5],
  ['cripta', cripta, 2.2],
  ['celeiro', celeiro, 1.3],
])('nobody hangs anywhere on his way in %s', (id, level, h) => {
  const def = { id, ...level } as unknown as LevelDef;
  const grid = new WorldGrid(new BlockWorld(def), def);
  const game = { ...testGame(), grid };
  // A fixed seed gives the same places on every run, so a failure can be repeated.
  const random = mulberry32(11);
  const somewhere = (): [x: number, z: number] => [grid.x0 + random() * grid.W, grid.z0 + random() * grid.H];
  const late: string[] = [];
  let walks = 0;
  for (let i = 0; i < 600; i++) {
    const unit = new RpgUnit('mob', 0, { sheet: '', h });
    place(game, unit, ...somewhere());
    const from = `${unit.x},${unit.z}`;
    const [x, z] = somewhere();
    const arrived = grid.fits(x, z) ? walk(game, unit, x, z) : undefined;
    if (arrived !== undefined) walks++;
    if (arrived === false) late.push(`from ${from} to ${x},${z}, ends at ${unit.x},${unit.z}`);
  }
  expect(late).toEqual([]);
  // Without this the test would also pass if hardly a walk had begun, as the list of late ones
  // would be empty.
  expect(walks).toBeGreaterThan(90);
});

test('who runs against a wall stops there', () => {
  const game = testGame({ map: ['.....', '....#', '.....'] });
  const unit = new RpgUnit('hero', 0, { sheet: '', h: 1.5 });
  Object.assign(unit, { x: 1, z: 0.9, path: [{ x: 4, z: 1 }] });
  let seconds = 0;
  while (seconds < 9 && followPath(game, unit, speed, frame)) seconds += frame;
  // The wall's cell begins at 3.5 and half a body is 0.3, so he halts near 3.2; with 0 digits
  // anything less than 0.5 off will do.
  expect(unit.x).toBeCloseTo(3.1, 0);
  expect(seconds).toBeLessThan(1.5);
});
