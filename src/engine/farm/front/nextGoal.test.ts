/*
 * Checks which goal the farm proposes next, how long it is kept, where it leads and what its line
 * says. Each test starts from the same small farm, changes the state by hand and asks again
 * through `next`, which lists the goals and chooses one; `reach` and `gatherFor` play the part of
 * the player. Only `farmState` and the farmer's position are set anew before each test. The lists
 * of producers, obstacles, residents and pets, the farmer's bag and the session are shared by all
 * tests, so a test that fills them empties them at its end.
 */
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { farmPads } from '../core/building/padList';
import { buildingCatalog } from '../core/catalog/buildings';
import { addMaterials, takeMaterials } from '../core/catalog/prices';
import { farmPlayer } from '../core/player';
import { type Bed, type Producer, producers } from '../core/production/producers';
import { keepForGoal, shortOf } from '../core/production/reserve';
import { tickWaterWatch } from '../core/production/waterWatch';
import { session } from '../core/save/session';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { type Resident, residents } from '../town/residentList';
import { type StrayPet, strayPets } from '../wild/petList';
import { obstacleKinds } from '../world/gathering/obstacleKinds';
import { type Obstacle, obstacles } from '../world/gathering/obstacles';
import { fixRows } from '../world/terrain/zones';
import { canPay, chooseGoal, type Goal, goalLine, goalPlace, listGoals } from './nextGoal';

beforeEach(() => {
  const built = { sw1: 'galinheiro', sw4: 'milho', se2: 'trigo' };
  // The tests count on these values: 300 coins are too few for the first goal, which costs 500,
  // and `se3`, `sw2` and `sw3` are left free for them to build on.
  setFarmState({ ...newFarmState(), coins: 300, zones: ['1,0'], built, lvl: { sw1: 2 } });
  farmState.stats.bmerge = 1;
  fixRows();
  farmPlayer.o.position.set(0, 0, 0);
});

/**
 * With `last` it asks whether that goal is kept, without it what would be chosen afresh. Several
 * tests compare the two answers for the same state.
 */
function next(last?: Goal): Goal {
  const goal = chooseGoal(listGoals(farmPads(), last?.id), last?.id);
  if (!goal) throw new Error('nothing to grow towards');
  return goal;
}

/**
 * Enters the goal as done without taking coins or materials. An id that is neither a vehicle nor
 * in the catalogue counts as land.
 */
function reach({ id, place, price }: Goal): void {
  if (id === 'vehicle') farmState.vehicles.push({ type: 'picape', x: 0, z: 0, ry: price });
  else if (!buildingCatalog[id]) farmState.zones.push(id);
  else farmState.built[place.id] = id;
}

test('who follows the goals gets a bit of everything, each when it can be made and fed', () => {
  Object.assign(farmState.res, { madeira: 50, pedra: 50 });
  // Old enough for visitors.
  farmState.task = 12;
  farmState.stats.builds = 12;
  const goals = Array.from({ length: 40 }, () => {
    const goal = next();
    // `owned` is asked before and after on the same goal, so it has to read the state at each
    // call. A goal that `reach` enters where `owned` doesn't look fails here under its title.
    const before = goal.owned();
    reach(goal);
    expect(goal.owned(), goal.title).toBe(before + 1);
    return goal;
  });
  // What the catalogue doesn't know, a vehicle included, counts as land here.
  const kinds = goals.map(({ id }) => buildingCatalog[id]?.cat ?? 'land');
  expect(new Set(kinds)).toEqual(new Set(['land', 'plant', 'animal', 'fab', 'outro', 'zoo']));
  // Finds each place where three goals in a row are of one kind; two in a row are allowed. Past
  // the end the neighbours are undefined and match nothing.
  expect(kinds.filter((kind, n) => kind === kinds[n + 1] && kind === kinds[n + 2])).toEqual([]);

  const ids = goals.map(({ id }) => id);
  expect(ids.indexOf('celeiro')).toBeLessThan(8);
  for (const [first, then] of [
    ['serraria', 'celeiro'],
    ['morango', 'geleias'],
    ['cana', 'usina'],
    ['garagem', 'vehicle'],
    ['burros', 'foodtruck'],
  ] as const) {
    // An id that never came up has the index -1, which is greater than no other index, so this
    // also proves that each second one of a pair was proposed, `celeiro` among them.
    expect(ids.indexOf(then), then).toBeGreaterThan(ids.indexOf(first));
  }
});

test('a goal stays until it cannot be reached any more, and what was begun meanwhile comes next', () => {
  const goal = next();
  expect(goal.id).toBe('pipoqueira');
  // Neither plenty of coins nor another building on `se3` takes the goal away once it is chosen.
  farmState.coins = 100_000;
  farmState.built.se3 = 'codornas';
  expect(next(goal).id).toBe(goal.id);

  const specs = farmPads();
  const land = specs.find(({ kind }) => kind === 'zone');
  if (!land) throw new Error('no land is for sale');
  // Begun land comes first only in a fresh choice; the goal held so far still stays.
  farmState.paid[land.id] = 90;
  expect(next(goal).id).toBe(goal.id);
  expect(next().place).toEqual(land);
  // While the farmer stands on the begun land itself, the fresh choice is something else.
  farmPlayer.o.position.set(land.x, 0, land.z);
  expect(next().place).not.toEqual(land);

  farmState.paid = {};
  // With a house on each spot there is no room left for the held building, so what follows must be
  // something that isn't in the building catalogue.
  for (const { id, kind } of specs) if (kind === 'spot') farmState.built[id] = 'casa';
  expect(buildingCatalog[next(goal).id]).toBeUndefined();
});

test('while too many beds are dry water comes next, and a well stays the goal when they are not any more', () => {
  const first = next();
  // Sets the water, lets the watch take notice of it and only then asks; without the tick the
  // choice would go by the shortage seen before.
  const look = (agua: number, last?: Goal): Goal => {
    farmState.res.agua = agua;
    tickWaterWatch(9);
    return next(last);
  };
  // Nobody is told of it here.
  session.visitId = 'x';
  // Six dry beds and no water make the shortage. The cast covers the fields that are left out
  // here.
  producers.push(...Array.from({ length: 6 }, () => ({ kind: 'bed', wet: false, t: 0, cycle: 9 }) as Bed));
  // The way to water goes step by step: first the land, then a well, then one more well while the
  // shortage lasts.
  expect(look(0).title).toBe('Libere 🌿 Trilha');
  farmState.zones.push('0,1');
  expect(look(0).title).toBe('Construa o Poço 🪣');
  farmState.built.se3 = 'poco';
  const well = look(0);
  expect(well.title).toBe('Construa mais um Poço 🪣');
  // Water comes first only in a fresh choice: the goal from before the drought is kept if it is
  // passed in, and so is the well after the drought is over.
  expect(look(0, first).id).toBe(first.id);
  expect(look(40, well).id).toBe(well.id);
  expect(look(40).id).toBe(first.id);
  session.visitId = null;
  producers.length = 0;
});

test('brickworks are proposed where they will have stones to work with', () => {
  const isProposed = (): boolean => listGoals(farmPads()).some(({ id }) => id === 'olaria');
  // The limit lies between 17 and 18 stones. With a quarry on the farm even 0 will do.
  farmState.res.pedra = 17;
  expect(isProposed()).toBe(false);
  farmState.res.pedra = 18;
  expect(isProposed()).toBe(true);
  farmState.res.pedra = 0;
  farmState.built.se3 = 'pedreira';
  expect(isProposed()).toBe(true);
});

test('the line tells how far the farm is', () => {
  const goal = next();
  const tell = (coins: number, madeira: number): string => {
    farmState.coins = coins;
    farmState.res.madeira = madeira;
    // Each tag becomes one bar, so two bars side by side are two tags with nothing between them.
    // The answer of `canPay` is added to show that line and price agree.
    return `${goalLine(goal, '⭐').replace(/<.+?>/g, '|')} ${canPay(goal)}`;
  };
  // The three cases differ in what is lacking: coins are told as 300 of 500, wood as the 3 pieces
  // missing from 4, and nothing at all as `já dá!`.
  expect(tell(300, 4)).toBe('📋 Construa a Pipoqueira 🍿 |300/500 🪙| |+50 🪙||⭐ · 🌽×2 → 🍿| false');
  expect(tell(500, 1)).toBe('📋 Construa a Pipoqueira 🍿 |faltam 🪵 3| |+50 🪙||⭐ · 🌽×2 → 🍿| false');
  expect(tell(500, 4)).toBe('📋 Construa a Pipoqueira 🍿 |já dá!| |+50 🪙||⭐ · 🌽×2 → 🍿| true');

  Object.assign(farmState.built, { sw1: 'galinheiro', sw2: 'galinheiro', sw3: 'galinheiro' });
  // Without levels the three henhouses are alike; the setup had put `sw1` on level 2.
  farmState.lvl = {};
  farmState.stats.bmerge = 0;
  farmState.res.madeira = 10;
  expect(next().title).toBe('Junte 3× 🐔 Galinheiro ✨');
});

/** Clears away what the goal leads to, and lets the machines work with what isn't kept for it; gives what the lines said. */
function gatherFor(goal: Goal): string[] {
  const said: string[] = [];
  // Has to come before the machines run, or they could use up what the goal itself takes.
  keepForGoal(goal.cost);
  // The limit ends the loop for a goal that can't be reached, and the caller's `canPay` then fails
  // instead of the test hanging.
  for (let round = 0; !canPay(goal) && round < 60; round++) {
    // Takes the text between `<i>` and the next tag, which is the part that tells what is lacking;
    // without a match it is empty.
    const [line = ''] = /(?<=<i>).+?(?=<)/.exec(goalLine(goal, '')) ?? [];
    said.push(line);
    // Compared by identity, as the obstacles in the test stand on the same point. The obstacle
    // stays in the list and can be cleared again in the next round.
    const source = obstacles.find(obstacle => obstacle === goalPlace(goal));
    if (source) addMaterials(obstacleKinds[source.type]?.res ?? {});
    for (const key of Object.values(farmState.built)) {
      const { convert } = buildingCatalog[key] ?? {};
      // A machine works once a round, and only if its whole input is there; one that lacks
      // something is passed over.
      if (!convert || shortOf(convert.from)) continue;
      takeMaterials(convert.from);
      addMaterials({ [convert.to]: 1 });
    }
  }
  // Lifts the reserve again, which would otherwise reach into the following tests.
  keepForGoal();
  return said;
}

test.each([
  ['celeiro', 'faltam 🪵 12 → 🪚 6'],
  ['tanque', 'faltam 🪨 4 → 🧱 4'],
  ['mina', 'faltam 🪵 8 🪨 4 → 🪚 6 🧱 4'],
])('who has what %s itself takes is sent for what its planks and bricks are made of: %s', (key, line) => {
  Object.assign(farmState.built, { sw2: 'serraria', sw3: 'olaria' });
  Object.assign(farmState.res, { madeira: 10, pedra: 10, agua: 99 });
  farmState.coins = 5000;
  obstacles.push(...['tronco', 'rocha'].map(type => ({ type, x: 1, z: 1 }) as Obstacle));
  // The key is passed as the last goal too, and the test stops here if it still isn't listed.
  const goal = listGoals(farmPads(), key).find(({ id }) => id === key) ?? expect.fail();
  expect(gatherFor(goal)[0]).toBe(line);
  // Holds only if the machines have left alone the wood and stone that the goal takes as they are.
  expect(canPay(goal)).toBe(true);
  obstacles.length = 0;
});

test('a sawmill that a tap has stopped is what the goal leads to, and one that a begun building lacks comes first', () => {
  farmState.coins = 5000;
  farmState.choice.sw3 = 'celeiro';
  // A choice and a first payment on `sw3` make the barn a begun building, yet the sawmill that it
  // lacks is proposed before it.
  farmState.paid.sw3 = 100;
  Object.assign(farmState.res, { madeira: 40, pedra: 40 });
  expect(next().id).toBe('serraria');
  farmState.built.sw2 = 'serraria';
  const barn = next();
  expect(barn.id).toBe('celeiro');
  // The barn remains the goal; only the place it leads to and its line change when the sawmill on
  // `sw2` rests.
  farmState.resting = { sw2: 1 };
  expect(goalPlace(barn)).toMatchObject({ x: -7 });
  expect(goalLine(barn, '')).toContain('🪚 Serraria parada');
});

test('nobody waits for stones where no rock is left: what takes none comes next, and a quarry', () => {
  farmState.res.pedra = 0;
  const ids = (): string[] => listGoals(farmPads()).map(({ id }) => id);
  expect(ids()).toContain('pedreira');
  expect(ids()).not.toContain('pipoqueira');
  // A single rock is enough to bring back the goal that takes stones, though the farm still has
  // none.
  obstacles.push({ type: 'rocha', x: 1, z: 1 } as Obstacle);
  expect(ids()).toContain('pipoqueira');
  obstacles.length = 0;
});

test('another helper is proposed while there is a bed for him', () => {
  // Lists the goals anew at each call, since the number of helpers changes in between.
  const helper = (): Goal | undefined => listGoals(farmPads()).find(({ id }) => id === 'hire');
  farmState.helpers = 1;
  expect(goalLine(helper() ?? expect.fail(), '')).toContain('+14.400 🪙 por noite');
  farmState.helpers = 3;
  expect(helper()).toBeUndefined();
});

test('residents and shy pets take part, and the way leads over what they want', () => {
  const person = { i: 0, o: new Group() } as unknown as Resident;
  person.o.position.set(0, 0, 9);
  residents.push(person);
  farmState.orders = [{ g: 'ovo', n: 2, got: 0, reward: 130, wait: 0 }];
  // Hens at 5, 1 give the eggs that the order asks for, so with an empty bag the way leads to them
  // and not to the resident.
  const hens = { kind: 'build', good: 'ovo', ax: 5, az: 1, t: 1, cycle: 1 } as Producer;
  producers.push(hens);
  const order = next();
  expect(goalLine(order, '⭐').replace(/<.+?>/g, '|')).toBe('📋 Atenda um pedido 🙋 |🥚 0/2||⭐ · +130 🪙|');
  expect(order.place).toMatchObject({ x: 5, z: 1 });
  // Two eggs in the bag fill the order of two, and the same goal now leads to the resident at 0,
  // 9.
  farmPlayer.bag.push({ g: 'ovo', v: 1 }, { g: 'ovo', v: 1 });
  expect(next(order).place).toMatchObject({ x: 0, z: 9 });
  farmState.seenHow = { entrega: 1 };
  expect(order.owned()).toBe(1);

  const dog = { type: 'cao', o: new Group() } as unknown as StrayPet;
  // The horse comes first in the list and shares the dog's point, so neither order nor distance
  // explains why the dog is chosen.
  strayPets.push({ ...dog, type: 'cavalo' }, dog);
  expect(next().title).toBe('Dome um bicho arisco 🐕');
  // The cat stands where the farmer is and the dog is moved away to 9, 9, yet the dog remains the
  // goal.
  strayPets.push({ ...dog, type: 'gato', o: new Group() });
  dog.o.position.set(9, 0, 9);
  expect(next().title).toBe('Dome um bicho arisco 🐕');
  // Without eggs in the bag or hens on the farm the pets are no goal, though all three are still
  // in the list.
  farmPlayer.bag.length = 0;
  producers.length = 0;
  expect(next().id).toBe('pipoqueira');
  residents.length = 0;
  strayPets.length = 0;
});
