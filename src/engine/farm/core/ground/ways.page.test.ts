// Some thousand ways over a new farm and one with everything built, by the farmer and by helpers, and how he is steered.
import { Group } from 'three';
import { beforeAll, expect, test, vi } from 'vitest';
import { fullFarm } from '../../../../../tools/fullFarm';
import { preloadModels } from '../../../base/models';
import type { FarmHooks } from '../../../module';
import { runFarm } from '../..';
import { isInRiver, riverDepth } from '../../world/terrain/rivers';
import { unlockZone } from '../../world/terrain/unlockZone';
import { seededDraws } from '../../world/terrain/zoneRules';
import { ownedZones } from '../../world/terrain/zones';
import { padAt, refreshPads } from '../building/pads';
import { placeBuilding } from '../building/placeBuilding';
import { pantryDoor } from '../crew/pantry';
import { input, setWalkTarget } from '../input';
import { distance, type Point } from '../math';
import { movePlayer, readSteering } from '../movement';
import { farmPlayer } from '../player';
import { farmState, setFarmState } from '../save/state';
import { findPath, type Walkable } from './findPath';
import { footprints, hitsFootprint } from './footprints';
import { isBlocked, isOutsideFarm } from './groundTests';
import { allSpots } from './spots';
import { type Walker, walkTo } from './walking';

const frame = 1 / 60;
/** As far as a tap reaches, on both axes. */
const reach = 13;
/**
 * This is the farmer's live vector, not a copy: setting it puts him somewhere, and the steps of
 * movePlayer show up in it.
 */
const { position } = farmPlayer.o;
const isFree: Walkable = (x, z) => !isBlocked(x, z);

beforeAll(async () => {
  localStorage.clear();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Taken before the spy replaces it: the mock hands every call without /api/ on to the real
  // fetch, and would otherwise call itself.
  const { fetch } = window;
  vi.spyOn(window, 'fetch').mockImplementation((address, options) => {
    return String(address).includes('/api/') ? Promise.reject(new TypeError('no server')) : fetch(address, options);
  });
  await preloadModels();
  const hooks = { onMute() {}, onAchieved() {} } as unknown as FarmHooks;
  await runFarm(document.body.appendChild(document.createElement('div')), { type: 'farm' }, hooks);
});

/**
 * The state goes in first, because the spots and what is built on them are read from it
 * afterwards. The start zone, '0,0', needs no unlocking.
 */
function growFull(): void {
  setFarmState(fullFarm());
  for (const zone of ownedZones()) if (zone.key !== '0,0') unlockZone(zone, false);
  for (const { id, x, z } of allSpots()) placeBuilding(id, x, z, farmState.built[id] ?? '', false);
}

/** Random places on the farm's land, each with another in reach of it that passes the test. */
function* randomWays(count: number, canStand: Walkable, canEnd = canStand): Generator<[from: Point, to: Point]> {
  // Seeded by the count, so each run draws the same ways and a failed one can be walked again.
  const draw = seededDraws(count);
  const around = ({ x, z }: Point, w: number, d: number): Point => ({
    x: x + (draw() - 0.5) * w,
    z: z + (draw() - 0.5) * d,
  });
  // Only accepted pairs count down, so with a test that no place on the land passes this would not
  // end.
  while (count > 0) {
    const zone = ownedZones()[Math.floor(draw() * ownedZones().length)];
    const from = zone && around(zone, zone.w, zone.d);
    if (!from || !canStand(from.x, from.z)) continue;
    const to = around(from, 2 * reach, 2 * reach);
    if (!canEnd(to.x, to.z)) continue;
    count--;
    yield [from, to];
  }
}

/** Walks by a tap until he stops; gives how far he came, or −1 when he stood in something on his way. */
function walkByTap(from: Point, to: Point): number {
  position.set(from.x, 0, from.z);
  setWalkTarget(to);
  let length = 0;
  const last = { ...from };
  for (let time = 0; input.walkTarget && time < 30; time += frame) {
    readSteering();
    movePlayer(frame);
    if (isBlocked(position.x, position.z)) return -1;
    length += distance(last, position);
    last.x = position.x;
    last.z = position.z;
  }
  return length;
}

function lengthOfWay(from: Point, way: readonly Point[] | null): number {
  // No way gives NaN. Comparisons with it are false, so such a pair isn't held to a length, and
  // the sum of the shortest ways takes the walked length in its place.
  return way?.reduce((sum, point, n) => sum + distance(way[n - 1] ?? from, point), 0) ?? Number.NaN;
}

function showWay(from: Point, to: Point): string {
  return [from, to].map(({ x, z }) => `${x.toFixed(2)}, ${z.toFixed(2)}`).join(' → ');
}

test.each([
  ['new', () => {}],
  ['full', growFull],
])('on a %s farm everybody gets wherever a way leads, without a detour', (_, grow) => {
  grow();
  const failed: string[] = [];
  let walked = 0;
  let shortest = 0;
  for (const [from, to] of randomWays(2000, isFree)) {
    const length = walkByTap(from, to);
    const best = lengthOfWay(from, findPath(from.x, from.z, to.x, to.z, isFree, { cellSize: 0.125, margin: 3 }));
    // A single way may be a fifth longer than the best one, plus one unit: 13 units where 10 would
    // do. The sum over the ways is held tighter, to 1%.
    if (length < 0 || distance(position, to) > 0.01 || length > 1.2 * best + 1) failed.push(showWay(from, to));
    walked += length;
    shortest += best || length;
  }
  expect(failed).toEqual([]);
  expect(walked / shortest).toBeLessThan(1.01);

  const canWork: Walkable = (x, z) => !isOutsideFarm(x, z) && !hitsFootprint(x, z, 0.25);
  // One helper walks them all, so his route and last looks carry over from the way before. He has
  // no task to give up, so true from walkTo means that he arrived.
  const helper: Walker = { o: new Group(), setMoving() {} };
  for (const [from, to] of randomWays(2000, canWork)) {
    helper.o.position.set(from.x, 0, from.z);
    let time = 0;
    let staysDry = true;
    while (time < 30 && !walkTo(helper, to.x, to.z, 3.6, frame)) {
      time += frame;
      staysDry &&= riverDepth(helper.o.position.x, helper.o.position.z) < 0.1;
    }
    // For a goal in a river he stops at the bank, so the time tells whether he got there, not the
    // distance to the goal. Who starts in the water is excused for getting wet.
    if (time >= 30) failed.push(showWay(from, to));
    if (!staysDry && !isInRiver(from.x, from.z)) failed.push(`${showWay(from, to)} through a river`);
  }
  expect(failed).toEqual([]);
});

// Runs on the full farm that the last row of the test above left behind.
test('a tap into a house, on the water or on land of others leads to the nearest place where he can stand', () => {
  const failed: string[] = [];
  refreshPads();
  // He would buy what he hasn't tapped on.
  const canStop: Walkable = (x, z) => isFree(x, z) && !padAt({ x, z });
  for (const [from, to] of randomWays(1000, isFree, isBlocked)) {
    const length = walkByTap(from, to);
    const [away, moved] = [distance(position, to), distance(position, from)];
    // Nowhere around the point could he stand much nearer to it.
    let nearest = 0.25;
    // Here k is the index, 0 to 31: steps of 0.2 radians, about once around. The circle widens by
    // 0.25 until he could stop somewhere on it.
    const isNearer = (_: unknown, k: number): boolean =>
      canStop(to.x + Math.sin(k * 0.2) * nearest, to.z + Math.cos(k * 0.2) * nearest);
    while (!Array.from({ length: 32 }).some(isNearer)) nearest += 0.25;
    // With such a place found at 1 unit from the goal, he may stop up to 2 units from it.
    if (length < 0 || away > 1.5 * nearest + 0.5 || moved > length + 0.01)
      failed.push(`${showWay(from, to)} ${away.toFixed(1)} ${nearest}`);
    // One more frame after the stop shows whether anything still drives him.
    readSteering();
    movePlayer(frame);
    if (farmPlayer.moving) failed.push(`${showWay(from, to)} runs on`);
  }
  expect(failed).toEqual([]);
});

test('whatever is built, who is steered against it from any side gets past it', () => {
  const failed: string[] = [];
  for (const { spot, tag, x, z, w, d } of footprints) {
    if (!spot || w > 3 || d > 3) continue;
    for (let turn = 0; turn < 32; turn++) {
      const [dx, dz] = [Math.cos((turn * Math.PI) / 16), Math.sin((turn * Math.PI) / 16)];
      // Half the diagonal and 0.8 more, so he starts clear of the corners too: 2.2 units from the
      // middle of a building of 2 by 2.
      const away = Math.hypot(w, d) / 2 + 0.8;
      position.set(x - dx * away, 0, z - dz * away);
      // Where the start or the place opposite is taken, by a neighbour for instance, getting past
      // proves nothing.
      if (!isFree(position.x, position.z) || !isFree(x + dx * away, z + dz * away)) continue;
      // A held drag steers him until it is replaced; its y is the ground's z.
      input.dragState = { id: 1, x: 0, y: 0, dx: 50 * dx, dy: 50 * dz, drag: true };
      for (let time = 0; time < 2.5; time += frame) {
        readSteering();
        movePlayer(frame);
      }
      // How far he is beyond the building's middle, measured along the steered direction. He
      // starts at −away, and slipping sideways adds nothing.
      const passed = (position.x - x) * dx + (position.z - z) * dz;
      if (passed < 0.5 && distance(position, pantryDoor) > 1) failed.push(`${tag} ${turn}: ${passed.toFixed(1)}`);
    }
  }
  // The input is shared, so a drag left here would go on steering the farmer.
  input.dragState = null;
  expect(failed).toEqual([]);
});
