/*
 * Checks which of several things near the hero `interactNear` chooses, and whether he uses it on
 * the spot or is sent there. The choice and the arrival in `interact.ts` run for real, while the
 * functions they end in are mocks whose calls tell what was used. Each row puts things at given
 * distances along x from the hero, acts once, and expects one use or, for an empty name, only an
 * order.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Entity } from '../../../entities/entity';
import type { RpgGame } from '../game';
import { gather, pickUp } from '../loot/pickUp';
import { usePortal } from '../loot/portals';
import { talkTo } from '../quests/people';
import { addHero, testGame } from '../testGame';
import { RpgUnit, type Spot } from '../unit';
import { useProp } from '../world/dungeons';
import { interactNear } from './interact';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
vi.mock('../loot/pickUp', () => ({ gather: vi.fn(), pickUp: vi.fn() }));
vi.mock('../loot/portals', () => ({ usePortal: vi.fn() }));
vi.mock('../quests/people', () => ({ talkTo: vi.fn() }));
vi.mock('../world/dungeons', () => ({ useProp: vi.fn() }));

/**
 * `interact.ts` passes nodes and props on without looking at their entity, so one empty object
 * does for all of them.
 */
const entity = {} as Entity;

let game: RpgGame;

beforeEach(() => {
  vi.clearAllMocks();
  game = testGame();
  addHero(game, 10, 10);
});

/** Puts something so many blocks beside the hero. */
const things: Readonly<Record<string, (at: Spot) => void>> = {
  npc: at => game.npcs.push(Object.assign(new RpgUnit('npc', 2, { sheet: '', h: 1.5 }), at)),
  loot: at => game.loot.push({ ...at, item: undefined, gold: 1, quest: undefined, from: at, t: 0 }),
  waypoint: at => game.waypoints.push({ ...at, name: 'Vila' }),
  stash: at => Object.assign(game, { stashPos: at }),
  node: at => game.nodes.push({ ...at, item: 'minerio', entity, ready: true, t: 0 }),
  spent: at => game.nodes.push({ ...at, item: 'minerio', entity, ready: false, t: 9 }),
  door: at => game.props.push({ ...at, kind: 'door', id: 'cripta', entity, isHidden: false }),
  opened: at => game.props.push({ ...at, kind: 'chest', id: 'bau', entity, isHidden: true }),
  portal: at => Object.assign(game.portals, { field: at }),
};

test.each<[near: Record<string, number>, used: string]>([
  [{ npc: 1.5, loot: 1.4 }, 'loot'],
  [{ npc: 1.4, loot: 1.4 }, 'npc'],
  [{ loot: 2.1, waypoint: 1.7 }, 'loot'],
  [{ waypoint: 2.5 }, 'waypoint'],
  [{ portal: 2, door: 2.3 }, 'door'],
  [{ spent: 0.5, opened: 0.5, node: 2 }, 'node'],
  [{ stash: 1, portal: 1.2 }, 'stash'],
  [{ portal: 2.1 }, 'portal'],
  [{ npc: 2.3, loot: 2.3, door: 2.7 }, ''],
])('of %j he uses: %s', (near, used) => {
  for (const [thing, distance] of Object.entries(near)) things[thing]?.({ x: 10 + distance, z: 10 });
  interactNear(game);
  const uses = {
    npc: talkTo,
    loot: pickUp,
    waypoint: game.ui.openWaypoints,
    stash: game.ui.openStash,
    node: gather,
    door: useProp,
    portal: usePortal,
  };
  // An opened chest would go to `useProp` as well and be reported as a door, so its row also
  // proves that it is passed over.
  const done = Object.entries(uses).filter(([, use]) => vi.mocked(use).mock.calls.length > 0);
  expect(done.map(([thing]) => thing).join()).toBe(used);
  // What is a few steps away he goes to.
  expect(game.control.order !== undefined).toBe(used === '');
});
