/*
 * Plays the first farm without a player and checks what the page tells of it: the coins that fly
 * to the counter, the sale of a full bag, the tasks, the goals after them and the arrow that leads
 * there. Each test starts from a new farm with 200 coins, changes the state directly and then
 * calls updateTask or runs frames of effects and HUD. Two clocks matter: run hands out frame
 * times, while waitForNextTask moves frameClock on. Building sites and hired helpers count by the
 * real Date.now, which is why some texts are matched with a second's leeway.
 */
import { Vector3 } from 'three';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { FarmHooks } from '../../module';
import { setMovingSpot } from '../core/building/movingSpot';
import { pads, refreshPads } from '../core/building/pads';
import { takeBackSite } from '../core/building/takeBack';
import { frameClock } from '../core/clock';
import { tickEffects } from '../core/effects';
import { setFarmHooks } from '../core/farmHooks';
import { hirePadPos, salesPoint } from '../core/ground/places';
import type { Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { sellBag } from '../core/production/selling';
import { adoptState } from '../core/save/adoptState';
import { session } from '../core/save/session';
import { type FarmState, farmState, newFarmState, setFarmState } from '../core/save/state';
import { farmCamera } from '../core/stage';
import { type Resident, residents } from '../town/residentList';
import { addObstacle, dropObstacle } from '../world/gathering/obstacles';
import { coinFlights, flyCoins } from './gains';
import { showHowTo } from './howTo';
import { element, togglePanel } from './hud';
import { updateHud, updateTask } from './hudStep';
import { taskPlace } from './taskPlace';
import { openTestPage } from './testPage';
import { showTask, taskArrow, tutorialTasks } from './tutorial';

const frame = 1 / 60;
const achieve = vi.fn();

beforeAll(() => {
  // The looks do without the build's models and say so.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The cast lets a single spy pass for the whole set of hooks; any other hook is undefined in
  // these tests.
  setFarmHooks({ achieve } as unknown as FarmHooks);
  openTestPage();
});

beforeEach(() => {
  setFarmState(newFarmState());
  // The farmer is not part of the farm's state, so a new state leaves his bag and place as they
  // were.
  farmPlayer.bag.length = 0;
  farmPlayer.o.position.set(0, 0, 0);
});

afterEach(() => {
  session.visitId = null;
  // Lets coins still in flight arrive and the counter settle, so that the next test starts at
  // rest.
  run(4);
});

/**
 * Passes time in steps of a sixtieth, effects before the HUD. It does not call updateTask; tests
 * that need the task call it themselves.
 */
function run(seconds: number): void {
  for (let t = 0; t < seconds; t += frame) {
    tickEffects(frame);
    updateHud(frame);
  }
}

test.each([
  [1, 1],
  [100, 7],
  [500, 8],
])('%d coins fly as %d, and the counter ends at the exact sum', (amount, icons) => {
  // Time for the counter to come to the 200 coins of the new farm.
  run(1);
  flyCoins(0, 0, 0, amount);
  // Far fewer icons than coins: one stands for many, yet the sum on the counter has to be exact.
  expect(coinFlights).toHaveLength(icons);
  run(3);
  expect(coinFlights).toHaveLength(0);
  expect(element('moneyN').textContent).toBe(String(200 + amount));
});

test('a visitor earns nothing', () => {
  session.visitId = 'somebody';
  flyCoins(0, 0, 0, 100);
  expect(farmState.coins).toBe(200);
  expect(coinFlights).toHaveLength(0);
});

test('the first ten thousand coins are reported once', () => {
  // 200 + 9799 = 9999, one short of the mark. The next coin reaches it, and the one after must not
  // report it again.
  flyCoins(0, 0, 0, 9799);
  expect(achieve).not.toHaveBeenCalled();
  flyCoins(0, 0, 0, 1);
  flyCoins(0, 0, 0, 1);
  expect(achieve.mock.calls).toEqual([['pmr_coins', 10_000, 'max']]);
});

test('a full bag is sold at the market, the last thing first, one each sixth frame', () => {
  const things = [1, 2, 3, 4, 5, 6, 7, 8].map(v => ({ g: 'milho', v }));
  farmPlayer.bag.push(...things);
  run(3);
  expect(element('bagN').textContent).toBe('cheia!');
  // Away from the market nothing is sold.
  expect(sellBag(farmPlayer, frame)).toBe(false);

  farmPlayer.o.position.set(salesPoint.x, 0, salesPoint.z);
  const left: number[] = [];
  // 48 frames are six for each of the eight things.
  for (let i = 0; i < 48; i++) {
    sellBag(farmPlayer, frame);
    left.push(farmPlayer.bag.length);
  }
  // left[4] is the fifth frame, still with 8 things; the sixth, left[5], has 7. So it goes on
  // until the 48th empties the bag. The values 1 to 8 add up to 36, hence 236 coins.
  expect([4, 5, 10, 11, 46, 47].map(i => left[i])).toEqual([8, 7, 7, 6, 1, 0]);
  // The coins are his at once; the counter waits for those that are still to fly.
  expect([farmState.coins, farmState.stats.sold]).toEqual([236, 8]);
  run(0.25);
  expect(element('moneyN').textContent).toBe('200');
  run(3);
  expect(element('moneyN').textContent).toBe('236');
});

// What completes each task, beginning with the farm that the task before it left.
const deeds: ((farm: FarmState) => void)[] = [
  ({ stats }) => (stats.milho = 4),
  ({ stats }) => (stats.watered = 3),
  ({ stats }) => (stats.sold = 4),
  ({ building }) => (building.a0 = { type: 'galinheiro', end: Date.now() + 1e6 }),
  farm => (farm.helpers = 1),
  ({ stats }) => (stats.leite = 2),
  ({ cows }) => cows.push(0),
  ({ stats }) => (stats.merged = 1),
  ({ stats }) => (stats.builds = 4),
  ({ stats }) => (stats.obs = 2),
  ({ zones }) => zones.push('1,0'),
  ({ stats }) => (stats.bmerge = 1),
];

/** Lets the reward for the last task be seen. */
function waitForNextTask(): void {
  frameClock.time += 3;
}

test('twelve tasks lead through the first farm and pay 2360 coins', () => {
  showTask();
  // Deeds and tasks go by the same index, so a new task needs its deed at the same place. The
  // first updateTask shows the task, the second finds it done.
  deeds.forEach((deed, task) => {
    updateTask();
    expect(farmState.task).toBe(task);
    expect(element('task').textContent).toContain(tutorialTasks[task]?.text);
    deed(farmState);
    updateTask();
    waitForNextTask();
  });
  updateTask();
  expect(farmState.task).toBe(12);
  expect(farmState.coins).toBe(200 + 2360);
  expect(element('task').textContent).toContain('Cresça sua fazenda ⭐');
});

test('a saved goal stays, and who takes his coins back gives it up', () => {
  Object.assign(farmState, { task: 12, goal: 'trigo' });
  refreshPads();
  const look = (): string | undefined => {
    waitForNextTask();
    updateTask();
    return farmState.goal;
  };
  expect([look(), element('task').textContent]).toEqual(['trigo', expect.stringContaining('Plante o Trigal')]);
  // Without a saved goal, the building that has been chosen and paid in part becomes the goal.
  // With the payment and the choice gone, a new one is picked.
  Object.assign(farmState, { goal: '', choice: { se2: 'casa' }, paid: { se2: 50 } });
  farmPlayer.o.position.set(0, 0, 20);
  expect(look()).toBe('casa');
  farmState.paid = {};
  farmState.choice = {};
  expect(look()).toBe('galinheiro');
});

test('after the tasks the farm has goals, and the arrow shows where as soon as it can pay, or where there is what it lacks', () => {
  Object.assign(farmState, { task: 12, coins: 100 });
  refreshPads();
  const look = (): string => {
    waitForNextTask();
    updateTask();
    return element('task').textContent ?? '';
  };
  expect(look()).toBe('📋 Construa o Galinheiro 🐔 100/250 🪙 +50 🪙Cresça sua fazenda ⭐ · 🥚');
  // The place is known before the farm can pay, but the arrow stays hidden until then.
  expect([taskArrow.visible, taskPlace]).toEqual([false, expect.objectContaining({ kind: 'spot' })]);
  farmState.coins = 250;
  expect(look()).toContain('Galinheiro 🐔 já dá!');
  expect([taskArrow.visible, taskArrow.position.x]).toEqual([true, taskPlace?.x]);
  // The coins suffice but the wood does not, so the arrow leads to a tree instead of the site.
  // Once the tree is gone there is nothing to point at.
  farmState.res.madeira = 0;
  const tree = addObstacle('tree', -11, 9, 'arvore');
  expect(look()).toContain('faltam 🪵 4');
  expect([taskArrow.visible, taskArrow.position.x]).toEqual([true, tree.x]);
  dropObstacle(tree);
  look();
  expect(taskArrow.visible).toBe(false);

  // A begun site is enough to meet the goal. It is written straight into the state, so its price
  // is not taken: 250 + 50 = 300.
  farmState.building.sw1 = { type: 'galinheiro', end: Date.now() + 1e6 };
  expect(look()).not.toContain('Galinheiro');
  expect(element('toast').textContent).toContain('⭐ Meta cumprida: Construa o Galinheiro 🐔 · +50');
  look();
  expect(farmState.coins).toBe(300);
});

test('a goal pays nothing for a building that is taken back, and once for the one that stays, over a reload too', () => {
  Object.assign(farmState, { task: 12, coins: 300 });
  refreshPads();
  const look = (): number => {
    waitForNextTask();
    updateTask();
    return farmState.coins;
  };
  const begin = (): void => {
    farmState.building.sw1 = { type: farmState.goal ?? '', end: Date.now() + 1e6 };
    // While this entry stands, the start can still be taken back, and the goal's reward is held.
    farmState.dearStart = { spot: 'sw1', coins: 250, at: Date.now() };
  };
  look();
  begin();
  expect(look()).toBe(300);
  takeBackSite('sw1');
  // The 250 of the entry come back: 300 + 250 = 550, without a reward. begin takes no coins, so
  // the second start leaves 550 as well.
  expect(look()).toBe(550);
  begin();
  look();
  // Through JSON and adoptState, as a saved farm comes back; the held reward has to survive that.
  setFarmState(adoptState(JSON.parse(JSON.stringify(farmState))) ?? expect.fail());
  expect(look()).toBe(550);
  delete farmState.dearStart;
  // With the entry gone the building stays for good: 50 are paid at the first look and none at the
  // second.
  expect([look(), look()]).toEqual([600, 600]);
});

test('of two tasks done at once each reward is shown for a while', () => {
  // Until the rewards of the test before are told.
  run(60);
  waitForNextTask();
  Object.assign(farmState.stats, { milho: 4, watered: 3 });
  updateTask();
  // Called again without a pause, it must not put the second reward in place of the first.
  updateTask();
  expect(element('toast').textContent).toContain('Colha 4 milhos');
  waitForNextTask();
  updateTask();
  run(3);
  expect(element('toast').textContent).toContain('Regue 3 canteiros');
});

test('who has hired a helper is told when he comes, and not sent to hire another', () => {
  farmState.task = 4;
  farmState.hireQ = [Date.now() + 25_000];
  refreshPads();
  waitForNextTask();
  updateTask();
  // The rest is counted by the real clock, so 24 is as right as 25.
  expect(element('task').textContent).toMatch(/^👷 chegando em 2[45]s \+120/);
  expect(taskArrow.visible).toBe(false);
  farmState.hireQ = [];
  waitForNextTask();
  updateTask();
  expect(element('task').textContent).toContain('Contrate um ajudante');
  expect(taskArrow.position).toMatchObject(hirePadPos);
});

test('the arrow stays with the land that it has shown until another is paid in part, however near others lie', () => {
  farmState.task = 10;
  refreshPads();
  // Any two pieces of land for sale will do; the test reads their places from the pads.
  const [first, other] = [...pads.values()].map(({ spec }) => spec).filter(({ kind }) => kind === 'zone');
  if (!first || !other) throw new Error('no land is for sale');
  const lookFrom = ({ x, z }: Point): Point => {
    farmPlayer.o.position.set(x, 0, z);
    waitForNextTask();
    updateTask();
    // Copied, because position is one object that changes with the next look.
    return { x: taskArrow.position.x, z: taskArrow.position.z };
  };
  const places = [first, other].map(({ x, z }) => ({ x, z }));
  // The second look is made from beside the other land, and the arrow still keeps to the first.
  expect([lookFrom(first), lookFrom(other)]).toEqual([places[0], places[0]]);
  farmState.paid[other.id] = 10;
  expect(lookFrom(first)).toEqual(places[1]);
});

test('the arrow rests while as much is under construction as the task asks for', () => {
  const site = { type: 'milho', end: Date.now() + 20_000 };
  Object.assign(farmState, { task: 8, building: { sw1: site } });
  // The task is done at four builds. Two are finished, so one site makes three and the arrow still
  // shows; a second makes four and there is nothing more to begin. The text names the later end,
  // 20 + 20 = 40 seconds away.
  farmState.stats.builds = 2;
  refreshPads();
  waitForNextTask();
  updateTask();
  expect(taskArrow.visible).toBe(true);
  farmState.building.sw2 = { ...site, end: site.end + 20_000 };
  waitForNextTask();
  updateTask();
  expect(taskArrow.visible).toBe(false);
  expect(element('task').textContent).toMatch(/^🔨 Em obra: pronto em (39|40)s · 1\/3/);
});

test('who is to merge buildings is led there, and told that fields never merge', () => {
  const built = { sw1: 'galinheiro', sw2: 'galinheiro', se2: 'milho', se3: 'milho' };
  farmState.task = 11;
  const look = (): string => {
    // The pads follow from what is built, so they are renewed before the task looks at them.
    refreshPads();
    waitForNextTask();
    updateTask();
    return element('task').textContent ?? '';
  };
  farmState.built = { nw2: 'galinheiro' };
  farmState.building = { se2: { type: 'galinheiro', end: Date.now() + 1e6 } };
  expect(look()).toContain('1/3 +600 🪙🐔 Construa mais um Galinheiro ao lado, não 🌽');
  // The one on se2 has level 2 and does not count with the level 1 on sw2, so it stays at 1/3.
  Object.assign(farmState, { built: { sw2: 'galinheiro', se2: 'galinheiro' }, building: {}, lvl: { se2: 2 } });
  expect(look()).toContain('1/3 +600 🪙Construa 🐔: Nv2 e 🌽 não contam');
  // All three exist, but se2 lies apart from the two neighbours: the arrow marks the one to move,
  // and once it is picked up, the free place beside the others.
  Object.assign(farmState, { built: { sw2: 'galinheiro', sw3: 'galinheiro', se2: 'galinheiro' }, lvl: {} });
  expect(look()).toContain('2/3 +600 🪙👆 toque neste 🐔 e em "Mover" (50 🪙)');
  expect(taskArrow.position).toMatchObject({ x: 7, z: 3.4 });
  setMovingSpot('se2');
  expect(look()).toContain('toque na marcação da seta');
  expect(taskArrow.position).toMatchObject({ x: -3.4, z: 3.4 });
  setMovingSpot(null);
  const site = { type: 'galinheiro', end: Date.now() + 1e6 };
  Object.assign(farmState, { built: { ...built }, building: { sw3: site }, lvl: {} });
  // Two in hand and four lacking: the merge takes six wood. With 10 only the unfinished site holds
  // it up.
  farmState.res.madeira = 2;
  expect(look()).toContain('2/3 +600 🪙faltam 🪵 4');
  farmState.res.madeira = 10;
  expect(look()).toContain('falta só terminar a obra');
  Object.assign(farmState, { built, building: {} });
  expect(look()).toContain('2/3 +600 🪙🐔 Construa mais um Galinheiro ao lado');
  expect(taskArrow.position).toMatchObject({ x: -10.6, z: 3.4 });
  expect(element('toast').textContent).toContain('Plantações não se juntam');

  Object.assign(farmState.built, { sw4: 'milho', sw3: 'galinheiro' });
  farmState.res.pedra = 0;
  // Three stand side by side, and now only stone is lacking. With 4 the arrow goes to x = -7, the
  // middle one of the row.
  expect(look()).toContain('3/3 +600 🪙faltam 🪨 4');
  farmState.res.pedra = 4;
  look();
  expect(taskArrow.position).toMatchObject({ x: -7, z: 3.4 });
});

test('with a full bag the arrow points at the market', () => {
  farmState.task = 12;
  farmPlayer.bag.push(...Array.from({ length: 8 }, () => ({ g: 'milho', v: 1 })));
  updateTask();
  expect(taskArrow.visible).toBe(true);
  expect(taskArrow.position.x).toBe(salesPoint.x);
});

test('with a full bag of what was ordered the arrow points at who waits for it', () => {
  const customer = { i: 0, o: { position: new Vector3(5, 0, 6) } } as Resident;
  residents.push(customer);
  // Nine are ordered and the bag holds eight: a full bag is worth the walk although it does not
  // complete the order.
  farmState.orders = [{ g: 'milho', n: 9, got: 0, reward: 400, wait: 0 }];
  for (let i = 0; i < 8; i++) farmPlayer.bag.push({ g: 'milho', v: 12 });
  waitForNextTask();
  updateTask();
  expect(taskArrow.position).toMatchObject({ x: 5, z: 6 });

  // Half a bag of it is no use at the market either, which says so and sends him on.
  farmPlayer.bag.length = 4;
  farmState.seenHow = { entrega: 1 };
  waitForNextTask();
  updateTask();
  expect(taskArrow.visible && taskArrow.position.x === 5).toBe(false);
  farmPlayer.o.position.set(salesPoint.x, 0, salesPoint.z);
  waitForNextTask();
  updateTask();
  expect(taskArrow.position).toMatchObject({ x: 5, z: 6 });
  // The list of residents outlives the test, and the customer in it would draw the arrow in later
  // ones.
  residents.length = 0;
  farmPlayer.bag.length = 0;
  updateTask();
});

test('the arrow is faint where it hides the farmer', () => {
  farmCamera.position.set(0, 13, 12);
  farmPlayer.bag.push(...Array.from({ length: 8 }, () => ({ g: 'milho', v: 1 })));
  // Steps along z from the market, where the arrow stands. At -1.5 it covers the farmer as the
  // camera sees him and fades to 0.4; at -4 and at 3 he is clear of it.
  const looks = [-4, -1.5, 3].map(behind => {
    farmPlayer.o.position.set(salesPoint.x, 0, salesPoint.z + behind);
    updateTask();
    return taskArrow.material.opacity;
  });
  expect(looks).toEqual([1, expect.closeTo(0.4), 1]);
});

test('each subject is explained once in the life of a farm', () => {
  const explains = (key: string): boolean => {
    // showHowTo leaves at once while the panel is open, and the one before would then be taken for
    // the answer.
    togglePanel('howp', false);
    showHowTo(key);
    return element('howp').classList.contains('on');
  };
  // solar opens the shared topic energia, so gerador has nothing new to tell. galinheiro has no
  // topic, and constructor, a name that every object inherits, must not be taken for one. bomba
  // has a topic of its own and opens it.
  expect(['solar', 'gerador', 'galinheiro', 'constructor', 'bomba'].map(explains)).toEqual([
    true,
    false,
    false,
    false,
    true,
  ]);
  togglePanel('howp', false);
});
