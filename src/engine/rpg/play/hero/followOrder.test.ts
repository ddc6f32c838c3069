/*
 * Plays orders from giveOrder to their end and checks where the hero stops, what he does there and
 * when the order goes away. Each test builds a small map, places units by hand and lets play call
 * updateHero at 60 frames a second. What would happen on arrival is mocked, so the tests see only
 * that it was asked for, and with what. castSkill matters twice over: its result decides whether a
 * blow counts as done.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { seededRandom } from '../../../base/chance';
import type { Entity } from '../../../entities/entity';
import { type RpgPrefs, setRpgPref } from '../../data/prefs';
import { castSkill } from '../combat/castSkill';
import type { RpgGame, RpgOrder } from '../game';
import { gather, pickUp } from '../loot/pickUp';
import { usePortal } from '../loot/portals';
import { talkTo } from '../quests/people';
import { addHero, testGame } from '../testGame';
import { RpgUnit } from '../unit';
import { useProp } from '../world/dungeons';
import { attackOrder, giveOrder } from './orders';
import { updateHero } from './updateHero';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../combat/castSkill', () => ({ castSkill: vi.fn() }));
vi.mock('../loot/pickUp', () => ({ gather: vi.fn(), pickUp: vi.fn() }));
// The factory replaces the whole module, so openTownPortal has to be listed for whoever imports
// it, though no test here looks at it.
vi.mock('../loot/portals', () => ({ openTownPortal: vi.fn(), usePortal: vi.fn() }));
vi.mock('../quests/people', () => ({ talkTo: vi.fn() }));
vi.mock('../world/dungeons', () => ({ useProp: vi.fn() }));

/**
 * The types of nodes and props ask for an entity; an empty one will do, as gather and useProp are
 * mocked.
 */
const entity = {} as Entity;

beforeEach(() => {
  // Clearing the calls wouldn't be enough: the implementation that strikeHard sets must not reach
  // the next test.
  vi.resetAllMocks();
  setRpgPref('auto', 'target');
});

/**
 * The list matters as much as the faction: an attack order is dropped at once if its unit isn't in
 * game.units.
 */
function addUnit(game: RpgGame, x: number, z: number, faction: 1 | 2 = 1): RpgUnit {
  const unit = Object.assign(new RpgUnit(faction === 1 ? 'mob' : 'npc', faction, { sheet: '', h: 1.5 }), { x, z });
  (faction === 1 ? game.units : game.npcs).push(unit);
  return unit;
}

function play(game: RpgGame, seconds: number): void {
  for (let t = 0; t < seconds; t += 1 / 60) updateHero(game, 1 / 60);
}

/** Each blow fells its target, and is ready again at once. */
function strikeHard(): void {
  vi.mocked(castSkill).mockImplementation((_game, _skill, aim) => {
    if (aim?.unit) aim.unit.hp--;
    if (aim?.unit?.hp === 0) aim.unit.dead = true;
    return true;
  });
}

test.each<[RpgPrefs['auto'], left: number[]]>([
  ['off', [2, 3, 3]],
  ['target', [0, 3, 3]],
  ['chain', [0, 0, 3]],
])('whoever attacks by himself as "%s" does so as long as that means', (auto, left) => {
  setRpgPref('auto', auto);
  strikeHard();
  const game = testGame();
  addHero(game, 5, 5);
  // With "chain" the second mob is at most 7 blocks from where the first one fell, which is
  // chainReach. The third is 12 blocks beyond the second, so the chain ends there. With "off" a
  // single blow leaves 2 of 3 hp.
  const mobs = [addUnit(game, 7, 5), addUnit(game, 12, 5), addUnit(game, 24, 5)];
  for (const mob of mobs) mob.hp = 3;
  giveOrder(game, attackOrder(mobs[0] as RpgUnit));
  play(game, 5);
  expect(mobs.map(({ hp }) => hp)).toEqual(left);
  expect([game.control.order, game.control.selected]).toEqual(
    auto === 'off' ? [undefined, mobs[0]] : [undefined, undefined],
  );
});

test('a click on a monster is one blow, also when the last one isn’t over yet', () => {
  setRpgPref('auto', 'off');
  const game = testGame();
  addHero(game, 5, 5);
  giveOrder(game, attackOrder(addUnit(game, 6, 5)));
  play(game, 0.2);
  // The bare mock returns undefined, which counts as no blow yet, so the order waits. The single
  // true after it ends the order.
  expect(game.control.order?.type).toBe('attack');
  vi.mocked(castSkill).mockReturnValueOnce(true);
  play(game, 0.2);
  expect(game.control.order).toBeUndefined();
});

test('who shoots stops where he can hit, over water but not through walls', () => {
  const map = ['............', '....~~......', '............', '..####......', '............'];
  const game = testGame({ map });
  const hero = addHero(game, 1, 1, 'arqueira');
  const mob = addUnit(game, 10, 1);
  giveOrder(game, attackOrder(mob));
  play(game, 3);
  // He stops at 90 percent of a range of 8, measured to the mob's edge: 2.8 less its radius, short
  // of the water at column 4. The precision of 0 allows half a block.
  expect(hero.x).toBeCloseTo(10 - 0.9 * 8 - mob.radius, 0);
  Object.assign(hero, { x: 3, z: 2 });
  // Now the wall of row 3 lies between them. They are 2 blocks apart, well within reach, so only
  // the line of sight keeps him from shooting until he has walked round it. The order still stands
  // because the mock never returned true.
  Object.assign(mob, { x: 3, z: 4 });
  vi.mocked(castSkill).mockClear();
  play(game, 0.1);
  expect(castSkill).not.toHaveBeenCalled();
  play(game, 3);
  expect(castSkill).toHaveBeenCalled();
});

test('he follows whom he talks to, and they look at each other', () => {
  const game = testGame();
  const hero = addHero(game, 5, 5);
  const npc = addUnit(game, 8, 5, 2);
  giveOrder(game, { type: 'talk', unit: npc, x: 8, z: 5 });
  play(game, 0.2);
  // The order was given with z 5. He gets to the new place only because followOrder copies the
  // unit's x and z into it in each frame.
  npc.z = 12;
  play(game, 3);
  expect(talkTo).toHaveBeenCalledExactlyOnceWith(game, npc);
  expect(hero.dist(npc)).toBeLessThan(1.4);
  expect(npc.actor.facing).toEqual({
    x: expect.closeTo(-hero.actor.facing.x),
    z: expect.closeTo(-hero.actor.facing.z),
  });
});

test('at the end of each way he does what he came for, once, if it is still there', () => {
  const game = testGame();
  const hero = addHero(game, 5, 5);
  // 3 blocks from his start, beyond the longest reach of 1.6, so he has to walk for each of the
  // orders.
  const at = { x: 8, z: 5 };
  const loot = { ...at, item: undefined, gold: 1, quest: undefined, from: at, t: 0 };
  const node = { ...at, item: 'minerio', entity, ready: true, t: 0 };
  const prop = { ...at, kind: 'chest', id: 'bau', entity, isHidden: false } as const;
  const waypoint = { ...at, name: 'Vila' };
  // Loot and portal must be in the game, and the node ready, or the order would be dropped before
  // his first step.
  game.loot.push(loot);
  game.portals.town = at;
  const orders: [RpgOrder, act: unknown, what: unknown][] = [
    [{ ...at, type: 'pick', loot }, pickUp, loot],
    [{ ...at, type: 'gather', node }, gather, node],
    [{ ...at, type: 'prop', prop }, useProp, prop],
    [{ ...at, type: 'portal', which: 'town' }, usePortal, 'town'],
    [{ ...at, type: 'wp', waypoint }, game.ui.openWaypoints, waypoint],
    [{ ...at, type: 'stash' }, game.ui.openStash, undefined],
  ];
  for (const [order, act, what] of orders) {
    hero.x = 5;
    giveOrder(game, order);
    play(game, 1);
    expect(act, order.type).toHaveBeenCalledOnce();
    if (what) expect(vi.mocked(act as typeof pickUp).mock.lastCall?.at(-1)).toBe(what);
  }
  hero.x = 5;
  giveOrder(game, { ...at, type: 'pick', loot });
  // The loot goes after the order was given but before the first frame: he doesn't take a step,
  // and pickUp keeps its one call from the loop.
  game.loot.length = 0;
  play(game, 1);
  expect([hero.x, game.control.order]).toEqual([5, undefined]);
  expect(pickUp).toHaveBeenCalledOnce();
});

test('he gets everywhere without hanging at a corner, and never runs on the spot', () => {
  // The fixed seed gives the same worlds and trips in every run, so a failure named by world and
  // trip can be repeated. One more call of random would shift all that follow.
  const random = seededRandom(7);
  const failed: string[] = [];
  for (let world = 0; world < 12; world++) {
    const letter = (): string => (random() < 0.2 ? '#' : '.');
    const map = Array.from({ length: 20 }, () => Array.from({ length: 20 }, letter).join(''));
    const game = testGame({ map });
    const hero = addHero(game, 0, 0);
    for (let trip = 0; trip < 20; trip++) {
      do Object.assign(hero, { x: 19 * random(), z: 19 * random() });
      while (!game.grid.fits(hero.x, hero.z));
      const goal = { x: 19 * random(), z: 19 * random() };
      // Where the search finds no way, the end is the hero himself. His distance is then 0, and
      // what counts is that the order ends without running on the spot.
      const end = game.grid.path(hero.x, hero.z, goal.x, goal.z)?.at(-1) ?? hero;
      // Beside a wall he stands before it.
      const reach = game.grid.fits(end.x, end.z) ? 0.2 : 1.8;
      giveOrder(game, { type: 'move', ...goal });
      let resting = 0;
      for (let frame = 0; frame < 1000 && game.control.order; frame++) {
        const { x, z } = hero;
        updateHero(game, 1 / 60);
        // Less than 0.005 blocks in a frame while the run animation plays. Up to two such frames
        // in a trip are allowed.
        if (hero.actor.anim === 'run' && hero.dist({ x, z }) < 0.005) resting++;
      }
      const isThere = hero.dist(end) < reach && !game.control.order && resting < 3;
      if (!isThere) failed.push(`${world}/${trip}: ${hero.dist(end)} away, ${resting} frames on the spot`);
    }
  }
  expect(failed).toEqual([]);
});

test('whom he cannot reach he doesn’t seek in every frame', () => {
  const game = testGame({ map: ['...~...', '...~...', '...~...'] });
  const hero = addHero(game, 0, 1);
  const search = vi.spyOn(game.grid, 'path');
  const mob = addUnit(game, 6, 1);
  giveOrder(game, attackOrder(mob));
  for (let n = 0; n < 20; n++) {
    // The mob moves every 0.1 seconds, so a way found earlier soon leads to the wrong place.
    mob.z = n % 2;
    play(game, 0.1);
  }
  expect(hero.x).toBeGreaterThan(1.5);
  // The water cuts the map in two, and an order with a unit is kept even without a way. Some 2
  // seconds with a searchPause of 0.1 make about 20 searches; one in each frame would be 120 or
  // more.
  expect(search.mock.calls.length).toBeLessThan(25);
});
