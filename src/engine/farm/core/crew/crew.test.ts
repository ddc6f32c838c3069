// What helpers choose to do, how they do it, and when they go home.
import { Group } from 'three';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { type StrayCow, strayCows } from '../../world/life/strayCows';
import { dayState } from '../../world/sky/day';
import { seaUniforms } from '../../world/terrain/sea';
import { buildingObjects } from '../building/buildingObjects';
import { removeFootprints } from '../ground/footprints';
import { farmhousePos, houseFront } from '../ground/places';
import { farmPlayer } from '../player';
import { setWet } from '../production/beds';
import { collectFrom } from '../production/harvest';
import { growBed } from '../production/producerRules';
import { type Bed, type Producer, producers } from '../production/producers';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { chooseHelperTask } from './chooseTask';
import { commandHelper } from './commands';
import { addHelper, type FarmHelper, helperName, helpers } from './helpers';
import { arriveHiredHelpers } from './hiring';
import { tickHelper } from './moods';
import { pantryDoor, storeInPantry } from './pantry';

/**
 * vi.mock is moved above the imports, so what its factories use must be hoisted as well.
 */
const hud = vi.hoisted(() => ({ showToast: vi.fn(), setHtmlIfChanged: vi.fn() }));
const nothing = vi.hoisted(() => () => {});
// The display modules are replaced, so the crew's rules run without a page, and the two kept spies
// tell what the player would read.
vi.mock('../../front/hud', () => ({ setHtmlIfChanged: hud.setHtmlIfChanged, bumpHud: nothing }));
vi.mock('../../front/messages', () => ({ showToast: hud.showToast }));
vi.mock('../../front/labels', () => ({ addLabel: () => ({}), hideLabel: nothing, pinLabel: nothing }));
vi.mock('../../front/pops', () => ({ popText: nothing }));
vi.mock('../report', () => ({ reportAchievement: nothing }));
vi.mock('../../front/gains', () => ({
  earnCoins: nothing,
  showCoins: nothing,
  flyCoins: nothing,
  flyResource: nothing,
}));

beforeEach(() => {
  setFarmState(newFarmState());
  // With neither wood nor water, repairing and watering stay out of play until a test grants them.
  Object.assign(farmState.res, { madeira: 0, agua: 0 });
  // These arrays are shared with the modules under test, so they are emptied in place and not
  // replaced.
  for (const list of [helpers, producers, obstacles, strayCows]) list.length = 0;
  buildingObjects.clear();
  removeFootprints(() => true);
  dayState.night = 0;
  // Puts the shore beyond the things built here at z 0, so that they count as standing on land.
  seaUniforms.uShore.value = 50;
  vi.clearAllMocks();
  // Fixes chance, and undoes the 0 that one of the tests sets.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
});

/**
 * Everybody starts at the origin, so the x of a thing is also its distance from him. Each piece in
 * the bag is worth 10.
 */
function newHelper(...bag: string[]): FarmHelper {
  addHelper();
  const helper = helpers.at(-1);
  if (!helper) throw new Error('no helper');
  helper.bag = bag.map(g => ({ g, v: 10 }));
  helper.o.position.set(0, 0, 0);
  return helper;
}

/**
 * Ripe unless told otherwise, as t equals cycle; the fields in rest come last and override. The
 * record also joins the shared list, where the rules will find it.
 */
const producer = (kind: Producer['kind'], x: number, rest: object = {}): Producer => {
  const place = { obj: new Group(), x, z: 0, ax: x, az: 0 };
  const record = {
    kind,
    ...place,
    t: 9,
    cycle: 9,
    good: 'ovo',
    value: 20,
    ripeSeconds: 0,
    ...rest,
  } as unknown as Producer;
  producers.push(record);
  return record;
};
/**
 * Wet by default, so that a bed asks for harvest and not for water.
 */
const bed = (x: number, rest: object = {}) => producer('bed', x, { good: 'milho', wet: true, rotten: false, ...rest });
/**
 * Empty and idle, it lacks one trigo, so only a helper who carries some can feed it.
 */
const mill = (x: number) =>
  producer('proc', x, { good: 'farinha', running: false, have: {}, recipe: { in: { trigo: 1 }, out: 'farinha' } });
const rock = (x: number) => obstacles.push({ id: `0,0#${x}`, type: 'rocha', x, z: 0, progress: 0 } as Obstacle);
const stray = (x: number) => {
  const o = new Group();
  o.position.x = x;
  strayCows.push({ o, follow: null } as unknown as StrayCow);
};
/**
 * The building and its damage are both needed, since a repair looks up the position by the id.
 */
const damage = () => {
  buildingObjects.set('sw1', new Group());
  farmState.damaged.sw1 = 1;
};

function play(seconds: number): void {
  // All helpers move in each small step, so they see one another's tasks and claims as they go.
  // play(0.05) is a single step, play(0.1) two.
  for (let time = 0; time < seconds; time += 0.05) for (const helper of helpers) tickHelper(helper, 0.05);
}

test('names begin anew with a number', () => {
  // There are sixteen names: 15 is the last of them, 16 starts again with a 2 and 32 with a 3.
  expect([0, 15, 16, 17, 32].map(helperName)).toEqual(['Ana', 'Pedro', 'Ana 2', 'Beto 2', 'Ana 3']);
});

test('of two who are late one arrives in each frame, and the next is announced', () => {
  const now = Date.now();
  // Two are overdue by a few milliseconds, two are still to come.
  farmState.hireQ = [now - 9, now - 5, now + 20_000, now + 30_000];
  arriveHiredHelpers();
  expect([helpers.length, farmState.helpers, farmState.hireQ.length]).toEqual([1, 1, 3]);
  arriveHiredHelpers();
  // Nobody is due in this third call, so it only announces: 20 seconds to the next, and one more
  // behind him.
  arriveHiredHelpers();
  expect([helpers.length, farmState.helpers, farmState.hireQ.length]).toEqual([2, 2, 2]);
  expect(hud.setHtmlIfChanged.mock.lastCall?.[1]).toBe('👷 chegando em 20s (+1)');
});

test('the pantry takes food only when somebody is there to eat it, or on his way', () => {
  const farmer = newHelper('milho', 'adubo', 'milho');
  farmer.o.position.set(pantryDoor.x, 0, pantryDoor.z);
  expect(storeInPantry(farmer)).toBe(false);
  // One hire on the way is all that changes between the two calls, and it turns the refusal into a
  // delivery.
  farmState.hireQ = [Date.now() + 9000];
  expect(storeInPantry(farmer)).toBe(true);
  // Both pieces of milho are stored at once; adubo is no food and stays in the bag.
  expect(farmer.bag.map(({ g }) => g)).toEqual(['adubo']);
});

test('who fetches the coins of the farmhouse keeps his harvest, and who passes the larder too', () => {
  farmState.helpers = 1;
  farmPlayer.bag = [{ g: 'pizza', v: 200 }];
  // The front of the farmhouse and the pantry door are different places, and only the second takes
  // food.
  const door = houseFront(farmhousePos);
  farmPlayer.o.position.set(door.x, 0, door.z);
  expect(storeInPantry(farmPlayer)).toBe(false);
  farmPlayer.o.position.set(pantryDoor.x, 0, pantryDoor.z);
  // Same place, but walking: the bag is kept until he stands still.
  farmPlayer.moving = true;
  expect(storeInPantry(farmPlayer)).toBe(false);
  farmPlayer.moving = false;
  expect(storeInPantry(farmPlayer)).toBe(true);
});

describe('a free helper', () => {
  // Each row has what the row above lacks to win.
  test('takes the first work that there is, by its rank', () => {
    const helper = newHelper();
    const chosen: (string | undefined)[] = [];
    // Only the type is noted and the task is not given to him, so he is free at each call. Claims
    // do stay on the producers, but being his own they do not stop him.
    const choose = (): void => {
      chosen.push(chooseHelperTask(helper)?.type);
    };
    choose();
    stray(5);
    choose();
    rock(5);
    choose();
    helper.bag = [{ g: 'trigo', v: 10 }];
    choose();
    // Six meals reach the reserve, so the same bag of trigo now goes to the market.
    farmState.pantry = 6;
    choose();
    // At 40 it is beyond the reach of harvest but not of collect, which ranks above selling.
    const coop = producer('build', 40);
    choose();
    expect(coop.claim).toBe(helper);
    mill(3);
    choose();
    // Within 30, so the ripe bed is found by harvest, which is asked before feedFactory.
    bed(20);
    choose();
    expect(producers.at(-1)?.claim).toBe(helper);
    // Dry and at 1 of 9, so still growing, which together with one agua lets watering win.
    bed(25, { t: 1, wet: false });
    farmState.res.agua = 1;
    choose();
    expect(producers.at(-1)).toMatchObject({ waterClaim: helper });
    damage();
    // Exactly the wood that one repair takes; with 1 the rule would find nothing.
    farmState.res.madeira = 2;
    choose();
    expect(chosen).toEqual([undefined, 'stray', 'obs', 'pantry', 'sell', 'get', 'give', 'get', 'water', 'fix']);
  });

  test.each([
    ['stores food while fewer than six meals are left', 5, ['adubo', 'ovo', 'adubo', 'adubo'], 'pantry'],
    ['sells with a full pantry', 6, ['ovo', 'ovo', 'ovo', 'ovo'], 'sell'],
    ['sells what nobody eats', 0, ['adubo', 'adubo', 'adubo', 'adubo'], 'sell'],
  ])('with a full bag %s', (_, pantry, bag, type) => {
    farmState.pantry = pantry;
    // Eggs at distance 1 are the temptation: a helper with room in his bag would fetch them, so
    // the result also proves that four pieces fill it.
    producer('build', 1);
    expect(chooseHelperTask(newHelper(...bag))?.type).toBe(type);
  });

  test('saves what rots before what is ripe, and what has been ripe longest before what is near', () => {
    bed(1, { ripeSeconds: 5 });
    const old = bed(20, { ripeSeconds: 9 });
    // Two are needed because the first keeps his claim on the old bed, while the bed at distance 1
    // stays free for the second.
    const [first, second] = [newHelper(), newHelper()];
    expect(chooseHelperTask(first)).toMatchObject({ producer: old });
    const rotten = bed(29, { rotten: true });
    // Rotten too, but at 31 just out of reach, so the one at 29 must be chosen.
    bed(31, { rotten: true });
    expect(chooseHelperTask(second)).toMatchObject({ producer: rotten });
  });

  test('leaves to others what they have begun, and far trees, rocks and cows alone', () => {
    producer('build', 1);
    damage();
    farmState.res.madeira = 9;
    const crew = [newHelper(), newHelper(), newHelper(), newHelper(), newHelper(), newHelper()];
    rock(2);
    stray(3);
    // This and the next two lie at 11, just past the 10 that a helper strolls, so the sixth helper
    // is left without work.
    producer('wild', 11);
    rock(11);
    stray(11);
    // Each task must be given before the next helper chooses: repairs, obstacles and cows are
    // known to be taken only from the tasks of the others.
    for (const helper of crew) helper.task = chooseHelperTask(helper);
    expect(crew.map(({ task }) => task?.type)).toEqual(['fix', 'get', 'obs', 'obs', 'stray', undefined]);
  });
});

describe('at work', () => {
  test('a helper gathers eggs, feeds a mill and sells the rest', () => {
    const helper = newHelper('trigo');
    // Above the reserve, so whatever is left in the bag is sold and not stored.
    farmState.pantry = 9;
    // Feeding outranks collecting, so he goes to the mill at 2 first and then back to the eggs at
    // -4.
    producer('build', -4);
    const windmill = mill(2);
    play(20);
    expect(windmill).toMatchObject({ running: true });
    expect(helper.bag).toEqual([]);
    expect(helper.task).toBeNull();
  });

  test('on the way to the market he turns to a factory that needs something by now', () => {
    const helper = newHelper('trigo');
    helper.o.position.set(-10, 0, 0);
    farmState.pantry = 9;
    play(0.5);
    expect(helper.task?.type).toBe('sell');
    // Built only after he has set out, so the change of task must happen on the way.
    mill(-12);
    play(1);
    expect(helper.task?.type).toBe('give');
  });

  test('a repair takes two pieces of wood when it is done', () => {
    damage();
    // Just enough for one repair, so the store must end at exactly 0.
    farmState.res.madeira = 2;
    newHelper();
    play(4);
    expect([farmState.damaged, farmState.res.madeira]).toEqual([{}, 0]);
  });

  test('a building that is gone ends the way to it, and nothing stays claimed', () => {
    const coop = producer('build', 30);
    const helper = newHelper();
    play(1);
    expect(helper.task).toMatchObject({ producer: coop });
    // Removes the building from the list while the record lives on in coop, where its claim can
    // still be checked.
    producers.length = 0;
    play(0.1);
    expect([helper.task, coop.claim]).toEqual([null, undefined]);
  });

  test('two at one rock stand on either side of it, and clear it together', () => {
    rock(5);
    // The middle one gets no order, and finds the rock full with two. The others end at 4.1 and
    // 5.9, which is 0.9 to either side of the rock at 5.
    const [first, , third] = [newHelper(), newHelper(), newHelper()];
    const task = { type: 'obs', obstacle: obstacles[0] as Obstacle, manual: true } as const;
    // Each gets a copy of his own, so that no two helpers share one task object.
    Object.assign(first, { task: { ...task } });
    Object.assign(third, { task: { ...task } });
    play(4);
    expect([first, third].map(({ o }) => Math.round(o.position.x * 10))).toEqual([41, 59]);
    expect(obstacles[0]?.progress).toBeGreaterThan(3);
  });

  test('a helper waters and harvests a field time and again', () => {
    vi.useFakeTimers();
    const field = bed(4, { t: 0, cycle: 24, wet: false, dryAt: -1e9, group: { beds: [] } }) as Bed;
    newHelper();
    Object.assign(farmState, { pantry: 9, res: { ...farmState.res, agua: 50 } });
    // Clock, field and helper advance by the same second in each round. In 200 seconds a cycle of
    // 24 leaves time for more than four waterings, walks included.
    for (let time = 0; time < 200; time++) {
      vi.advanceTimersByTime(1000);
      growBed(field, 1);
      play(1);
    }
    vi.useRealTimers();
    expect(farmState.stats.watered).toBeGreaterThan(4);
  });

  test('a field that has rotted bears again, and stays fresh for minutes each time', () => {
    const field = bed(4, { t: 0, cycle: 24, group: { beds: [] } }) as Bed;
    const helper = newHelper();
    // The first 400 seconds let the crop rot, which yields adubo; 300 do not, so each later round
    // must yield milho.
    for (const seconds of [400, 300, 300, 300]) {
      setWet(field, true);
      // Once the bed is rotten, the assignment no longer calls growBed, so it stands still until
      // it is collected.
      for (let time = 0; time < seconds; time++) field.rotten ||= growBed(field, 1);
      collectFrom(helper, field);
    }
    expect(helper.bag.map(({ g }) => g)).toEqual(['adubo', 'milho', 'milho', 'milho']);
  });

  test('a second of work at a site takes half a second off its time', () => {
    const helper = newHelper();
    farmState.building.sw1 = { type: 'galinheiro', end: 60_000 };
    // He already stands at the place of work, so no time is lost on the way.
    helper.task = { type: 'site', id: 'sw1', x: 0, z: 0, siteX: 0, siteZ: 1 };
    play(10);
    // Ten seconds of work take off five: 60 becomes 55, give or take less than half a second.
    expect(farmState.building.sw1.end / 1000).toBeCloseTo(55, 0);
  });

  test('an order says where materials come from that no land yields', () => {
    const helper = newHelper();
    farmState.choice.sw1 = 'queijaria';
    // Wood and stone are plentiful, so what is missing can only be the material that the message
    // names.
    Object.assign(farmState.res, { madeira: 9, pedra: 9 });
    helper.task = { type: 'supply', id: 'sw1', manual: true };
    play(0.05);
    expect(hud.showToast).toHaveBeenCalledWith('Sem de onde tirar 🪚 no mapa: construa a Serraria 🪚');
    expect(helper.task).toBeNull();
  });
});

describe('an order', () => {
  // Things are made by functions, since they must join the lists after beforeEach has emptied
  // them. The last row shows a tap that finds nothing to do and becomes a walk.
  test.each([
    ['a full coop', () => producer('build', 4), 'get', '👷 🧺 vai recolher'],
    ['a dry bed', () => bed(4, { t: 1, wet: false, group: { beds: producers } }), 'water', '👷 💧 vai regar'],
    ['a mill that lacks wheat', () => mill(4), 'give', '👷 📦 vai levar ingrediente'],
    ['a coop that has nothing yet', () => producer('build', 4, { t: 0 }), 'go', '👷 🚶 vai até lá'],
  ])('to %s', (_, make, type, toast) => {
    const helper = newHelper('trigo');
    // Resting and on his day off: the order has to end both.
    Object.assign(helper, { rest: true, paused: true });
    commandHelper(helper, { kind: 'producer', producer: make() }, { x: 4, z: 0 });
    expect(helper).toMatchObject({ rest: false, paused: false, task: { type, manual: true } });
    expect(hud.showToast).toHaveBeenCalledWith(toast);
  });
});

describe('a tired helper', () => {
  test('drops his work, eats and drinks at home, and goes on', () => {
    const helper = newHelper();
    farmState.pantry = 1;
    farmState.res.agua = 1;
    const coop = producer('build', 30);
    // Chosen just above the point where he gives up: he still works after 0.95 seconds and goes
    // home within the next 0.2.
    helper.energy = 26.4;
    play(0.95);
    expect(helper).toMatchObject({ rest: false, task: { producer: coop } });
    play(0.2);
    expect([helper.rest, helper.task, coop.claim]).toEqual([true, null, undefined]);
    play(4);
    // The stay has used up the one meal and the one agua, and he is already back on his way to the
    // same coop.
    expect([farmState.pantry, farmState.res.agua]).toEqual([0, 0]);
    expect(helper).toMatchObject({ rest: false, inside: false, task: { producer: coop } });
    expect(helper.energy).toBeGreaterThan(90);
  });

  test('recovers slowly without a meal, and one complaint speaks for all', () => {
    const crew = [newHelper(), newHelper()];
    farmState.pantry = 0;
    // Both are tired at once, so each has reason to complain, yet the exact list of calls allows a
    // single message.
    for (const helper of crew) helper.energy = 10;
    play(7);
    expect(crew.every(({ inside, rest }) => inside && rest)).toBe(true);
    expect(hud.showToast.mock.calls).toEqual([['👷 Ajudante com fome: leve comida para a casa 🍽']]);
    // About 41 seconds in all, where the helper who had a meal and water was back at work within
    // 4.
    play(34);
    expect(crew.every(({ inside, rest }) => inside || rest)).toBe(false);
  });

  test('who has rested on his day off wants no meal after it', () => {
    const helper = newHelper();
    // Energy 30 alone would not prove anything; the ten seconds at rest must lift it far enough
    // that he leaves the house when the day off ends.
    Object.assign(helper, { rest: true, energy: 30, paused: true });
    play(10);
    helper.paused = false;
    play(0.05);
    expect(helper).toMatchObject({ rest: false, inside: false });
  });

  test('says once that his day off has done its work, and waits to be called', () => {
    const helper = newHelper();
    Object.assign(helper, { energy: 80, paused: true });
    // Not yet recovered, so he must be silent; the single message has to come within the 20
    // seconds that follow.
    play(4);
    expect(hud.showToast).not.toHaveBeenCalled();
    play(20);
    expect(hud.showToast.mock.calls).toEqual([[expect.stringContaining('Ana já descansou')]]);
    expect(helper).toMatchObject({ paused: true, inside: true });
  });

  test('naps once in a night', () => {
    const helper = newHelper();
    dayState.night = 1;
    // Makes each draw of chance come out at its lowest, so that the nap surely starts.
    vi.spyOn(Math, 'random').mockReturnValue(0);
    play(1);
    expect(helper.napLeft).toBeGreaterThan(12);
    play(15);
    expect(helper).toMatchObject({ napDone: true, inside: false });
    // Night and luck are unchanged, so only napDone can be what keeps him from a second nap.
    play(5);
    expect(helper.napLeft).toBeLessThanOrEqual(0);
    dayState.night = 0;
    // One step by daylight clears the mark, so he may nap again in the next night.
    play(0.05);
    expect(helper.napDone).toBe(false);
  });
});
