/*
 * Plays a farm's save and reload without a page. buildFarm sets up the live lists anew, stampWork
 * writes their work into farmState, and resumeWork puts it back on freshly built things, while
 * look takes a picture to compare before and after. The other tests hand resumeWork or handOnWork
 * a prepared state and check where goods, progress and coins end up. The live lists are shared by
 * all tests, so each must call buildFarm before it adds anything.
 */
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { penCows } from '../../world/life/pens';
import { buildingObjects } from '../building/buildingObjects';
import { goodValue } from '../catalog/goods';
import { helpers } from '../crew/helpers';
import { adoptState } from '../save/adoptState';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { addBedGroup } from './beds';
import { converterWork, nextPiece } from './halfMade';
import { addProducer, type Bed, type Factory, type PenCow, type Producer, producers } from './producers';
import { handOnWork, resumeWork, stampWork } from './underway';

/**
 * Two eggs are needed and one flour, so a single egg is never enough to start, and a third one is
 * left over.
 */
const bakery = { in: { farinha: 1, ovo: 2 }, out: 'pao', cycle: 20 };

const record = (kind: Producer['kind'], id: string | undefined, rest: object = {}): Producer =>
  addProducer({ kind, id, obj: new Group(), x: 4, z: 9, t: 0, cycle: 20, good: 'ovo', ...rest } as never);
const factory = (id: string): Factory => record('proc', id, { recipe: bakery, have: {}, running: false }) as Factory;

/** The farm as its world is built, before anything of the save goes on. */
function buildFarm() {
  // The lists are emptied in place, because the code under test holds the same arrays.
  for (const list of [producers, penCows, helpers, obstacles]) list.length = 0;
  buildingObjects.clear();
  Object.assign(nextPiece, { pedra: 0, ferro: 0 });
  const beds = addBedGroup(0, 0, 2, 2, 1.4, 'Milho sw1', 'milho', 'sw1') as [Bed, Bed, Bed, Bed];
  const [first] = addBedGroup(9, 0, 1, 1) as [Bed];
  penCows.push(record('cow', undefined, { tier: 0 }) as PenCow, record('cow', undefined, { tier: 1 }) as PenCow);
  record('wild', undefined, { t: 5 });
  record('build', 'sw2');
  helpers.push({ bag: [], stack: new Group() } as never, { bag: [], stack: new Group() } as never);
  for (const spot of ['sw2', 'se1']) buildingObjects.set(spot, new Group());
  obstacles.push({ id: '0,0#1', progress: 0 } as Obstacle, { id: '0,0#t2', progress: 0 } as Obstacle);
  const safe = record('cofre', 'sw3', { cofre: 120, coins: 0 });
  return { beds, first, safe, fed: factory('sw4'), running: factory('sw5') };
}

/** What a player sees of it all. */
function look(): unknown {
  // Models and bed groups are made anew with each build, so they are left out of the picture. Work
  // of converters hangs on the building object, and a new one without any counts as 0.
  return {
    producers: producers.map(({ obj, ...seen }) => ({ ...seen, group: undefined, area: undefined })),
    hands: helpers.map(({ bag }) => bag),
    sawmill: [...buildingObjects.values()].map(building => converterWork.get(building) ?? 0),
    nextPiece: { ...nextPiece },
    cleared: obstacles.map(({ progress }) => progress),
  };
}

function reload(): void {
  // Stamping must come before the rebuild, which would wipe the live work, and the state must be
  // in place before resumeWork reads it. The trip through JSON proves that nothing live is needed
  // from the old farm.
  stampWork();
  const save = JSON.stringify(farmState);
  buildFarm();
  setFarmState(adoptState(JSON.parse(save)) ?? expect.fail('no farm'));
  resumeWork();
}

beforeEach(() => setFarmState(newFarmState()));

test('after a reload everything goes on from where it was, also the second time', () => {
  const { beds, first, safe, fed, running } = buildFarm();
  // Saved as one number, 24 + 91.5 = 115.5; on loading, the cycle of 24 is taken off again and
  // 91.5 is left as ripe time.
  Object.assign(beds[0], { t: 24, ripeSeconds: 91.5, stage: 3 });
  // A rotten bed is saved with one second more than it stays fresh, so only 313 comes back
  // unchanged here.
  Object.assign(beds[1], { t: 24, ripeSeconds: 313, stage: 3, rotten: true });
  Object.assign(beds[2], { t: 9, stage: 1, wet: false });
  Object.assign(beds[3], { t: 0, stage: -1, wet: false });
  Object.assign(first, { t: 0, stage: 0 });
  Object.assign(safe, { coins: 88.25 });
  Object.assign(fed, { have: { ovo: 1 } });
  // Its t is still 0, so it must be the presence of a saved time, not its size, that makes a
  // factory run again.
  Object.assign(running, { running: true });
  // The index as time gives each of these its own value, so two that swapped their keys would
  // show. Loading marks every bed as grown, so that is set beforehand.
  producers.forEach((record, i) => {
    if (record.kind === 'bed') record.grown = true;
    else if (record.kind === 'cow' || record.kind === 'wild' || record.kind === 'build') record.t = i;
  });
  helpers[1]?.bag.push({ g: 'ovo', v: 70 });
  converterWork.set(buildingObjects.get('se1') ?? expect.fail(), 6.5);
  Object.assign(nextPiece, { pedra: 0.75, ferro: 0.5 });
  Object.assign(obstacles[0] ?? expect.fail(), { progress: 5.5 });

  const before = look();
  reload();
  expect(look()).toEqual(before);
  // The second round finds whatever the first resumeWork used up or failed to put back.
  reload();
  expect(look()).toEqual(before);
});

test('a farm that was saved without its work stays as it is built', () => {
  buildFarm();
  const before = look();
  resumeWork();
  expect(look()).toEqual(before);
});

test('what was on a belt has arrived: where it is needed, else at the market', () => {
  const { fed } = buildFarm();
  const egg = { g: 'ovo', v: 70, to: 'sw4' };
  // The factory has one egg of two, so the first from the belt fills it and the second is sold
  // with the milk: 70 + 12 on top of 200 coins makes 282.
  Object.assign(farmState, { fed: { sw4: { ovo: 1 } }, onBelts: [egg, egg, { g: 'leite', v: 12, to: '' }] });
  resumeWork();
  expect(fed).toMatchObject({ have: { ovo: 2 }, running: false });
  expect([farmState.coins, farmState.stats.sold]).toEqual([282, 2]);
  // Goods that have landed must not be stamped again, or the next load would pay for them twice.
  stampWork();
  expect(farmState.onBelts).toEqual([]);
});

// The last number is how many eggs are sold. A running heir takes no goods, so the egg in the
// first row goes; in the last row 1 + 2 eggs meet a need of 2, and one goes.
test.each([
  [
    'the one that has come furthest',
    [{ running: true, t: 4 }, { running: true, t: 15 }, { have: { ovo: 1 } }],
    { running: true, t: 15 },
    1,
  ],
  [
    'what all of them had',
    [{ have: { ovo: 1 } }, { have: { farinha: 1 } }],
    { running: false, have: { ovo: 1, farinha: 1 } },
    0,
  ],
  ['enough to begin with', [{ have: { ovo: 1 } }, { have: { farinha: 1, ovo: 2 } }], { running: true, t: 0 }, 1],
])('a factory made of several has %s, and sells the other eggs', (_, states, heir, sold) => {
  buildFarm();
  const before = states.map((state, i) => Object.assign(factory(`old${i}`), state));
  const merged = factory('new');
  handOnWork(before, 'new');
  expect(merged).toMatchObject(heir);
  expect(farmState.coins - newFarmState().coins).toBe(sold * goodValue('ovo'));
});

test('the eggs that lie in hen houses stay when they are joined', () => {
  buildFarm();
  // The fullest house counts by its share: 20 of 20 beats 5 of 20, and a whole cycle of the new
  // one is 10. The safe has no say.
  const before = [record('build', 'old0', { t: 20 }), record('build', 'old1', { t: 5 }), record('cofre', 'old1')];
  const merged = record('build', 'new', { cycle: 10 });
  handOnWork(before, 'new');
  expect(merged.t).toBe(10);
});
