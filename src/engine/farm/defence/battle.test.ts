// What enemies go for, what they break, and how they are beaten.
import { Object3D } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { buildingObjects } from '../core/building/buildingObjects';
import { frameClock } from '../core/clock';
import { addHelper, type FarmHelper, helpers } from '../core/crew/helpers';
import { tickHelper } from '../core/crew/moods';
import { farmPlayer } from '../core/player';
import { type Bed, producers } from '../core/production/producers';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { type Horde, type HordeKey, setActiveHorde } from './activeHorde';
import { newFoe } from './attackers';
import { healBuildings, strikeBuilding } from './buildingHealth';
import { countDefenders } from './defenceBuildings';
import { type Foe, hordeCritters, seaAttackers, zombies } from './foes';
import { helperInHorde } from './helpersInHorde';
import { tickLandHorde } from './landHorde';
import { findPeople, healEverybody, hurtPerson, playerHealth } from './people';
import { tickRepairs } from './repairs';
import { tickSeaHorde } from './seaHorde';
import { tickShots } from './shots';
import { damageWall, wallCrossing } from './walls';
import { findPrey } from './zombies';

/**
 * Vitest lifts the vi.mock calls above the imports, so whatever their factories use must be
 * hoisted too, or it would not exist yet when they run.
 */
const nothing = vi.hoisted(() => () => {});
/**
 * Kept in a variable of its own so that a test can look at the coins that were paid out.
 */
const gains = vi.hoisted(() => ({ flyCoins: vi.fn() }));
vi.mock('../front/hud', () => ({
  setHtmlIfChanged: nothing,
  element: () => ({ style: {} }),
  byId: nothing,
  bumpHud: nothing,
}));
vi.mock('../front/messages', () => ({ showToast: nothing }));
vi.mock('../front/labels', () => ({ addLabel: () => ({ remove: nothing }), hideLabel: nothing, pinLabel: nothing }));
vi.mock('../front/pops', () => ({ popText: nothing }));
vi.mock('../front/gains', () => gains);
vi.mock('../core/save/saveFarm', () => ({ saveFarm: nothing }));
// By default no wall stands anywhere, and damageWall only records its calls: a wall never breaks
// by itself here.
vi.mock('./walls', () => ({ wallCrossing: vi.fn(() => null), damageWall: vi.fn() }));

beforeEach(() => {
  // This forgets the recorded calls but keeps the implementations, so a test that changes
  // wallCrossing has to set it back to null itself.
  vi.clearAllMocks();
  setFarmState(newFarmState());
  buildingObjects.clear();
  // The lists are emptied in place, because the modules under test hold the very same arrays.
  for (const list of [producers, helpers, zombies, hordeCritters, seaAttackers]) list.length = 0;
  farmPlayer.o.position.set(0, 0, 0);
  // The clock runs on from test to test and never goes back. The jump puts whatever an earlier
  // test timed by it at least 100 seconds into the past.
  frameClock.time += 100;
  healEverybody();
  findPeople();
  setActiveHorde(null);
});

/** An attack of which all have come. */
function attack(type: HordeKey, rest: Partial<Horde> = {}): Horde {
  // With none left to come, letCome adds nobody, and a test has just the foes it puts there
  // itself. What is given in `rest` wins, as it is spread last.
  const counts = { left: 0, total: 5, untilNext: 0, kills: 0, sinceLast: 0, aimless: 0 };
  const horde: Horde = { type, ...counts, isLeaving: false, ...rest };
  setActiveHorde(horde);
  return horde;
}

function play(horde: Horde, seconds: number): void {
  // Frames of 0.05 seconds. Comparing with 0.01 and not with 0 swallows the rounding error of the
  // repeated subtraction, so 0.3 seconds are six frames and not perhaps seven.
  for (let left = seconds; left > 0.01; left -= 0.05) {
    frameClock.time += 0.05;
    if (horde.type === 'mar') tickSeaHorde(horde, 0.05);
    else tickLandHorde(horde, 0.05);
    tickShots(0.05);
  }
}

/**
 * Enters the building in the scene's list and in the save, but counts and heals nothing: a test
 * calls healBuildings or countDefenders where it needs them.
 */
function build(id: string, key: string, x: number, z = 0): void {
  const building = new Object3D();
  building.position.set(x, 0, z);
  buildingObjects.set(id, building);
  farmState.built[id] = key;
}

/**
 * Puts a foe straight into its list, past the horde's own counting. It is for hordes over land;
 * those from the sea have a list of their own.
 */
function come(type: HordeKey, x: number, z = 0, index = 0): Foe {
  const foe = newFoe(type, index, { x, z });
  (type === 'zumbi' ? zombies : hordeCritters).push(foe);
  return foe;
}

function sow(x: number, t: number): Bed {
  // The cast is needed because only some of a bed's fields are given. At t = 19 of a cycle of 20
  // it is just short of ripe.
  const bed = { kind: 'bed', x, z: 0, t, cycle: 20, ripeSeconds: 7, rotten: false, stage: 0, group: {} } as Bed;
  producers.push(bed);
  return bed;
}

test.each([
  ['a barricade at 8 seems nearer than a person at 3', 'barricada', 8, 'building'],
  ['one at 9.5 draws nobody', 'barricada', 9.5, 'person'],
  ['any other building at 8 is just there', 'moinho', 8, 'person'],
  ['a building at 2 is the nearest', 'moinho', 2, 'building'],
])('%s', (_, key, away, kind) => {
  // The enemy stands at x = 10 and the farmer at 7, so he is 3 away; the building lies `away` on
  // the other side, at 18 for the first row. Once it is damaged, it draws nobody, however near it
  // is.
  build('a', key, 10 + away);
  farmPlayer.o.position.set(7, 0, 0);
  expect(findPrey({ x: 10, z: 0 })?.kind).toBe(kind);
  farmState.damaged.a = true;
  expect(findPrey({ x: 10, z: 0 })?.kind).toBe('person');
});

test('a building bears a blow a second, more of them on a higher level, and then waits for a repair', () => {
  // So far off, the farmer is no rival to the building as prey.
  farmPlayer.o.position.set(90, 0, 0);
  build('a', 'moinho', 0);
  farmState.lvl.a = 2;
  healBuildings();
  come('zumbi', 1.5);
  const horde = attack('zumbi');
  play(horde, 12.5);
  expect(farmState.damaged).toEqual({});
  // The level 2 building still stands after 12.5 seconds and is broken by 14. It stays in `built`,
  // so there is something left to repair.
  play(horde, 1.5);
  expect(farmState).toMatchObject({ damaged: { a: true }, built: { a: 'moinho' } });
});

test('what broke is mended when they have gone from it, and bears as much as before', () => {
  build('a', 'moinho', 0);
  healBuildings();
  farmPlayer.o.position.set(0, 0, 1.7);
  // Seven blows of 15 make 105 and break it. The six at the end make 90 and must not, which shows
  // that the repair brought back more than 90.
  for (let blow = 0; blow < 7; blow++) strikeBuilding('a', 15);
  const zombie = come('zumbi', 1);
  attack('zumbi');
  // Nothing moves the zombie in this test, as no frames are played. While it stands 1 away, the
  // repair neither goes on nor takes wood; when it is put at 9, two pieces of wood are spent.
  tickRepairs(2);
  expect(farmState).toMatchObject({ damaged: { a: true }, res: { madeira: 10 } });
  zombie.x = 9;
  tickRepairs(2);
  expect(farmState).toMatchObject({ damaged: {}, res: { madeira: 8 } });
  for (let blow = 0; blow < 6; blow++) strikeBuilding('a', 15);
  expect(farmState.damaged).toEqual({});
});

test('a zombie stops at a wall and hits it until it is gone', () => {
  farmPlayer.o.position.set(90, 0, 0);
  build('a', 'moinho', 0);
  healBuildings();
  // Steps that start beyond 5 and would end short of 5.6 meet the wall. Coming from 8, the zombie
  // is therefore held before it gets to 5.
  vi.mocked(wallCrossing).mockImplementation((from, _, to) => (from > 5 && to < 5.6 ? 'wall' : null));
  const zombie = come('zumbi', 8);
  const horde = attack('zumbi');
  play(horde, 6);
  expect(zombie.x).toBeGreaterThan(5);
  expect(vi.mocked(damageWall).mock.calls.length).toBeGreaterThan(3);
  // This takes the wall away for the zombie, and also restores the default for the tests that
  // follow.
  vi.mocked(wallCrossing).mockReturnValue(null);
  play(horde, 3);
  expect(zombie.x).toBeLessThan(2);
});

test('whoever is beaten down gets up again at home, and is left alone for a while', () => {
  addHelper();
  const helper = helpers[0] as FarmHelper;
  // No frame runs between the blows and the checks, so health and place are put right at the
  // moment of falling. The farmer then stands only 3.4 from the point that looks for prey, with no
  // building about, and still isn't chosen.
  for (let blow = 0; blow < 7; blow++) hurtPerson(farmPlayer);
  for (let blow = 0; blow < 4; blow++) hurtPerson(helper);
  findPeople();
  expect(playerHealth).toBe(60);
  expect(farmPlayer.o.position.x).toBeCloseTo(-3.4);
  expect(findPrey({ x: 0, z: 0 })).toBeNull();
  expect([helper.hp, helper.hurtLeft]).toEqual([60, 15]);
});

test('helpers leave their work for an attack over land, and go on with it while one comes from the sea', () => {
  addHelper();
  const helper = helpers[0] as FarmHelper;
  const keepsWorking = (type: HordeKey): boolean => {
    // With corn in the bag there is something to sell, so that the task is given up for the attack
    // alone. It is set afresh for each horde, since all three share one helper.
    helper.bag.push({ g: 'milho', v: 1 });
    helper.task = { type: 'sell' };
    attack(type);
    tickHelper(helper, 0.05);
    return helper.task !== null;
  };
  expect([keepsWorking('mar'), keepsWorking('bichos'), keepsWorking('zumbi')]).toEqual([true, false, false]);
});

test('with a hospital the hurt are back three times sooner', () => {
  addHelper();
  const helper = helpers[0] as FarmHelper;
  attack('zumbi');
  // Twenty frames of 0.05 make one second, so the result is how many seconds of recovery pass in
  // one. The buildings are counted again each time, because a hospital that was built or damaged
  // meanwhile tells only then.
  const recover = (): number => {
    helper.hurtLeft = 15;
    countDefenders();
    for (let frame = 0; frame < 20; frame++) helperInHorde(helper, 0, 0.05);
    return 15 - helper.hurtLeft;
  };
  expect(recover()).toBeCloseTo(1);
  build('a', 'enfermaria', 0);
  expect(recover()).toBeCloseTo(3);
  farmState.damaged.a = true;
  expect(recover()).toBeCloseTo(1);
});

test('a tower shoots at whom it reaches, farther and harder on a higher level', () => {
  farmPlayer.o.position.set(90, 0, 0);
  build('a', 'torre', 0);
  const shots = (level: number): number => {
    farmState.lvl.a = level;
    buildingObjects.set('a', new Object3D());
    zombies.length = 0;
    const zombie = come('zumbi', 0, 10.5);
    // So much health that the zombie outlives the shots, and what is missing from it is the damage
    // done.
    zombie.hp = 1000;
    countDefenders();
    const horde = attack('zumbi');
    // Its prey is its own place, and it won't look for another within the half second, so it stays
    // 10.5 from the tower: out of reach on level 1, within it on level 2.
    zombie.prey = { kind: 'wall', id: 'w', place: zombie };
    zombie.untilLook = 99;
    play(horde, 0.5);
    return 1000 - zombie.hp;
  };
  expect([shots(1), shots(2)]).toEqual([0, 105]);
});

test('pests eat what grows or rob the pantry, whichever is nearer, and are shooed away by a touch', () => {
  farmPlayer.o.position.set(90, 0, 0);
  const bed = sow(20, 19);
  farmState.pantry = 3;
  const rat = come('praga', 20.3);
  const horde = attack('praga');
  play(horde, 1.5);
  // One bite has cost the bed 10 of its 19 and the time it had been ripe, while the pantry,
  // farther away, is untouched.
  expect([bed.t, bed.ripeSeconds, farmState.pantry]).toEqual([9, 0, 3]);
  // Without its old prey the rat looks about anew, now beside the house, and takes two from the
  // pantry.
  Object.assign(rat, { x: -3.4, z: -1.9, prey: null });
  play(horde, 2);
  expect(farmState.pantry).toBe(1);
  farmPlayer.o.position.set(rat.x, 0, rat.z);
  // The rat bears the farmer's touch for 0.3 seconds but not for 0.5. Only then does it count as
  // beaten and leave its 8 coins.
  play(horde, 0.3);
  expect(hordeCritters).toEqual([rat]);
  play(horde, 0.2);
  expect([hordeCritters, horde.kills]).toEqual([[], 1]);
  expect(gains.flyCoins).toHaveBeenCalledWith(expect.closeTo(-3.4, 0), 1, expect.closeTo(-1.9, 0), 8);
});

test('without anything to eat they only come to the house, and before a scarecrow they run without a bite', () => {
  farmPlayer.o.position.set(90, 0, 0);
  farmState.pantry = 0;
  const guest = come('bichos', -2, -1.9);
  const horde = attack('bichos');
  play(horde, 3);
  // An empty pantry stays at 0 and doesn't fall below it, and coming to the house in vain beats
  // nobody.
  expect([guest.x, farmState.pantry, horde.kills]).toEqual([expect.closeTo(-3.4, 0), 0, 0]);
  const bed = sow(guest.x, 19);
  // The bed lies right under the guest, so only the scarecrow, one step away, can be why it isn't
  // bitten. Meanwhile the guest loses about 14 of its 40 health in a second.
  bed.z = guest.z;
  build('a', 'espantalho', guest.x - 1, guest.z);
  countDefenders();
  play(horde, 1);
  expect(bed.t).toBe(19);
  expect(guest.hp).toBeCloseTo(26, 0);
});

test('zombies grow tougher with each horde that was won', () => {
  farmState.hordes = 1;
  // 60 and 15 more for the one horde won make 75. Among the pests every third is a locust: index 2
  // is the first, as 2 % 3 is 2.
  expect(newFoe('zumbi', 0, { x: 0, z: 0 }).max).toBe(75);
  const pests = [0, 1, 2].map(index => newFoe('praga', index, { x: 0, z: 0 }));
  expect(pests.map(({ kind, max }) => [kind, max])).toEqual([
    ['rato', 30],
    ['rato', 30],
    ['gafanhoto', 20],
  ]);
});

test('who finds nothing in the sea to attack swims away after a minute, and nobody was beaten', () => {
  // Here the horde lets its own come: the first at once, the others 1.6 seconds apart, so all
  // three are there long before the 30 seconds are over.
  const horde = attack('mar', { left: 3, total: 3 });
  play(horde, 30);
  expect(seaAttackers).toHaveLength(3);
  play(horde, 60);
  // Those who leave are taken from the list without being paid for, which is why the kills stay at
  // 0.
  expect([seaAttackers.length, horde.left, horde.kills, horde.isLeaving]).toEqual([0, 0, 0, true]);
});
