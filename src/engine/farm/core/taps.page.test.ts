// What a tap means where several things lie under it.
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { activeHorde, setActiveHorde } from '../defence/activeHorde';
import { hordeCritters, makeFoe } from '../defence/foes';
import { refreshWallMarks } from '../defence/wallMarks';
import { damageWall, refreshWallSlots, tickWalls } from '../defence/walls';
import { wireButtons } from '../front/buttons';
import { edgeArrow, pointFromEdge } from '../front/edgeArrow';
import { closePanels, element } from '../front/hud';
import { project, screenX, screenY } from '../front/screen';
import { setArrowGoal } from '../front/taskPlace';
import { openTestPage } from '../front/testPage';
import { taskArrow } from '../front/tutorial';
import { teleportPlayer } from '../vehicles/teleport';
import { addObstacle, dropObstacle } from '../world/gathering/obstacles';
import { zoneAt } from '../world/terrain/zones';
import { miniSpots } from './building/miniSpots';
import { refreshMarks } from './building/minis';
import { padAt, refreshPads } from './building/pads';
import { input, setWalkTarget } from './input';
import { farmPlayer } from './player';
import { farmState, newFarmState, setFarmState } from './save/state';
import { farmCamera } from './stage';
import { takeAim } from './tapHits';
import { onWorldTap } from './taps';

/** In the middle of the side where the land to the east is sold. */
const edge = { x: 13.5, z: 0 };
let time = 0;

beforeAll(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  openTestPage();
  wireButtons();
});

beforeEach(() => {
  setFarmState({ ...newFarmState(), task: 12, zones: ['0,1', '0,-1', '-1,0'], built: { se2: 'celeiro' } });
  zoneAt(0, 0);
  setActiveHorde(null);
  hordeCritters.length = 0;
  setWalkTarget(null);
  lookAt(edge.x, edge.z);
});

function lookAt(x: number, z: number): void {
  farmPlayer.o.position.set(x - 2, 0, z + 1.6);
  refreshPads();
  refreshWallSlots();
  refreshWallMarks(true);
  refreshMarks();
  farmCamera.position.set(x, 14, z + 10);
  farmCamera.lookAt(x, 0, z);
  farmCamera.updateMatrixWorld();
}

function tap(x: number, z: number, height = 0, pointerType = 'mouse'): void {
  project(x, height, z);
  tapWindow(screenX(), screenY(), pointerType);
}

function tapWindow(clientX: number, clientY: number, pointerType = 'mouse'): void {
  time += 5000;
  takeAim();
  onWorldTap({ clientX, clientY, timeStamp: time, pointerType } as PointerEvent);
}

/** Which panel the tap has opened, if any. */
function opened(): string | undefined {
  const id = ['wallp', 'minip'].find(panel => element(panel).classList.contains('on'));
  closePanels();
  return id;
}

function attack(): void {
  setActiveHorde({
    type: 'bichos',
    left: 0,
    total: 1,
    untilNext: 0,
    kills: 0,
    sinceLast: 0,
    aimless: 0,
    isLeaving: false,
  });
}

test('where land is sold the pad comes before the wall that could stand there', () => {
  tap(edge.x, edge.z + 0.7);
  expect([opened(), padAt(input.walkTarget ?? expect.fail())?.spec.id]).toEqual([undefined, 'z_1,0']);
  tap(edge.x + 0.1, edge.z + 2.2);
  expect(opened()).toBe('wallp');
});

test('signs for walls show to a farmer who stands still, and go as soon as he walks', () => {
  const sign = { x: edge.x + 0.1, z: edge.z + 2.2 };
  const tapAfter = (seconds: number): string | undefined => {
    for (let time = 0; time < seconds; time += 0.1) tickWalls(0.1);
    tap(sign.x, sign.z);
    return opened();
  };
  farmPlayer.o.position.x += 0.1;
  expect(tapAfter(0.5)).toBeUndefined();
  expect(tapAfter(1)).toBe('wallp');
  farmPlayer.o.position.x += 0.1;
  expect(tapAfter(0.1)).toBeUndefined();
});

test('in an attack a tap means the enemy, and no machine that could be built', () => {
  const { x, z } = [...miniSpots().values()].find(({ near }) => near.includes('se2')) ?? expect.fail();
  const gap = { x, z };
  lookAt(gap.x, gap.z);
  tap(gap.x, gap.z);
  expect(opened()).toBe('minip');
  attack();
  tap(gap.x, gap.z);
  expect([opened(), activeHorde?.type]).toEqual([undefined, 'bichos']);
  hordeCritters.push(makeFoe('bicho', 0, 3, gap));
  tap(gap.x, gap.z - 0.4);
  expect([opened(), input.walkTarget, input.runToTarget]).toEqual([undefined, gap, true]);
});

test('walls are built, mended and taken away also in an attack, where no enemy stands before them', () => {
  const place = { x: edge.x + 0.1, z: edge.z + 2.2 };
  const choose = (action: string): void => {
    tap(place.x, place.z);
    document.querySelector<HTMLElement>(`#wallB [data-w=${action}]`)?.click();
  };
  attack();
  refreshWallMarks(true);
  farmState.coins = 1000;
  farmState.res.pedra = 10;
  choose('muro');
  const [id = ''] = Object.keys(farmState.walls ?? {});
  expect([farmState.walls, farmState.coins, farmState.res.pedra]).toEqual([{ [id]: 'muro' }, 600, 6]);
  hordeCritters.push(makeFoe('bicho', 0, 3, place));
  tap(place.x, place.z);
  expect([opened(), input.walkTarget]).toEqual([undefined, place]);
  hordeCritters.length = 0;

  for (let blows = 0; blows < 32; blows++) damageWall(id);
  refreshWallMarks(true);
  choose('fix');
  expect([farmState.wallBroken, farmState.coins, farmState.res.pedra]).toEqual([{}, 400, 4]);
  refreshWallMarks(true);
  choose('del');
  expect([farmState.walls, farmState.coins, farmState.res.pedra]).toEqual([{}, 600, 4]);
});

test('a finger that misses a rock beside a pad by little means the rock, and in the middle of the pad the pad', () => {
  const { x, z, id } = padAt({ x: 7, z: 7.4 })?.spec ?? expect.fail();
  lookAt(x, z);
  const rock = addObstacle('0,0#9', x + 1.9, z, 'rocha');
  const goals = [1, 0].map(aside => {
    input.tappedPad = null;
    tap(x + aside, z, 0, 'touch');
    return input.tappedPad;
  });
  dropObstacle(rock);
  expect(goals).toEqual([null, id]);
});

test('whoever is put somewhere stands on no pad', () => {
  const { x, z } = padAt({ x: 7, z: 7.4 })?.spec ?? expect.fail();
  teleportPlayer({ x, z });
  expect(padAt(farmPlayer.o.position)).toBeUndefined();
  expect(farmPlayer.o.position.distanceTo({ x, y: 0, z } as never)).toBeLessThan(2.5);
});

test('a tap on the yellow arrow means what it points to, far away or below it, and not the ground under the arrow', () => {
  const market = { x: -30, z: 0.5 };
  setArrowGoal(market);
  expect(pointFromEdge(market, 2.6)).toBe(true);
  tapWindow(edgeArrow.x, edgeArrow.y);
  expect(input.walkTarget).toEqual(market);

  const { x, z, id } = padAt(edge)?.spec ?? expect.fail();
  setArrowGoal({ x, z });
  pointFromEdge({ x, z }, 2.6);
  taskArrow.position.set(x, 2.6, z);
  tap(x, z, 2.6);
  expect(padAt(input.walkTarget ?? expect.fail())?.spec.id).toBe(id);
  setArrowGoal(null);
  tap(x, z, 2.6);
  expect(padAt(input.walkTarget ?? expect.fail())).toBeUndefined();
});
