// Levels in a row, as the games of the village have them: each opens the next, and the door leads to the one reached.
import { Group, Vector3 } from 'three';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { EngineHooks, GameRoom } from '../../module';
import { fetchRooms, moduleTable } from '../modules/moduleTable';
import { hubStars, totalStars } from '../play/collected';
import { closeEngine, engine, openEngine, play, soon } from '../testEngine';

// Vitest lifts these mocks above the imports, so the factories fetch their helpers with an import
// of their own.
vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt('portal_frame', 'star'));
vi.mock('../../level/campaign', async original => {
  const { ownCampaign } = await import('../testEngine');
  const game = { components: [{ type: 'game' }] };
  // The door names the first level of the row, which stands for the whole row: it leads to
  // whichever level the player has reached there.
  const door = { type: 'door', pos: [4, 1, 0], level: 'um' } as const;
  const star = { type: 'star', pos: [2, 1, 0] } as const;
  const levels = {
    hill: {},
    vila: { entities: [door] },
    um: { ...game, entities: [star] },
    dois: { ...game, name: 'Dois' },
    tres: game,
  };
  // Only hill is in the campaign's own order; vila is the hub, and the other three form a row of
  // their own.
  return ownCampaign(await original(), levels, ['hill'], 'vila', [['um', 'dois', 'tres']]);
});

let hooks: EngineHooks;

/**
 * A game that does nothing by itself: its level is won only when a test calls complete on the
 * hooks.
 */
const room: GameRoom = {
  createModule(_component, given) {
    hooks = given;
    const nothing = (): void => {};
    const steps = { idle: nothing, begin: nothing, update: nothing, updateVisual: nothing, dispose: nothing };
    return { root: new Group(), focus: new Vector3(), viewH: 9, ...steps };
  },
};

beforeAll(async () => {
  // Changed in place, since whoever imports the table holds this same array; the room can be
  // fetched only once it stands there.
  moduleTable.splice(0, moduleTable.length, { type: 'game', load: async () => room });
  await openEngine();
  await fetchRooms({ ...engine.def, components: [{ type: 'game' }] });
});

beforeEach(() => {
  // A level won in an earlier test would change where level:um leads.
  engine.progress.reset();
  engine.toTitle();
});

afterAll(closeEngine);

/** Chooses something on a screen, and plays on in the level to which it leads. */
async function choose(screen: string, action: string, level: string): Promise<void> {
  engine.onMenu(screen, action);
  // The id is asked for too, since the level before may still be playing when the wait begins.
  await soon(() => expect(engine).toMatchObject({ leaving: false, state: 'playing', def: { id: level } }));
}

function win(): void {
  hooks.complete(new Vector3(), 42);
  play(1.4);
}

test('a level that is won opens the next, to which the way from outside leads from then on', async () => {
  await choose('title', 'level:um', 'um');
  expect([hooks.levelNo(), hooks.levelName()]).toEqual([1, 'Prova']);
  win();
  expect(engine.ui.completeInfo).toMatchObject({ next: 'level', finished: false });
  await choose('complete', 'next', 'dois');
  expect([hooks.levelNo(), hooks.levelName()]).toEqual([2, 'Dois']);

  engine.toTitle();
  // The same choice as before now passes over um: it leads to the first level of the row not won
  // yet.
  await choose('title', 'level:um', 'dois');
  win();
  await choose('complete', 'next', 'tres');
  win();
  expect(engine.ui.completeInfo).toMatchObject({ next: undefined, finished: false });
});

test('the pause screen lists the row, with what was won in it and what is still closed', async () => {
  await choose('title', 'level:um', 'um');
  win();
  await choose('complete', 'next', 'dois');
  engine.pause();
  engine.onMenu('pause', 'row');
  expect(engine.ui.levelList).toMatchObject([
    { index: 0, done: true, locked: false },
    { index: 1, done: false, locked: false },
    { index: 2, locked: true },
  ]);
  // The game may draw a map of its own.
  expect(hooks.row()).toEqual([
    { id: 'um', name: 'Prova', isOpen: true, isWon: true, stars: 0 },
    { id: 'dois', name: 'Dois', isOpen: true, isWon: false, stars: 0 },
    { id: 'tres', name: 'Prova', isOpen: false, isWon: false, stars: 0 },
  ]);
  // The level at place 2 opens once the one at place 1 is won, so this choice does nothing, while
  // place 0 may be played again.
  engine.onMenu('levels', '2');
  expect(engine.leaving).toBe(false);
  await choose('levels', '0', 'um');
  // The campaign's own list is back on the title.
  engine.toTitle();
  engine.onMenu('title', 'levels');
  expect(engine.ui.levelList).toMatchObject([{ name: 'Prova', index: 0 }]);
  expect(engine.ui.levelList).toHaveLength(1);
});

test('through the door of a house one comes to the level reached, and after the last one back', async () => {
  // Marked as won without being played, which leaves tres as the level reached.
  for (const id of ['um', 'dois']) engine.progress.finish({ ...finished, levelId: id });
  engine.onMenu('title', 'level:vila');
  await soon(() => expect(engine).toMatchObject({ leaving: false, def: { id: 'vila' } }));
  // What is won in the row shows over its door, and opens none of the adventure's.
  engine.progress.star('um', 0);
  expect([totalStars(engine), hubStars(engine)]).toEqual([0, { got: 0, total: 0 }]);
  engine.player.spawnAt([4, 1, 0]);
  play(0.1);
  await soon(() => expect(engine).toMatchObject({ leaving: false, def: { id: 'tres' } }));
  play(1.5);
  win();
  // No level follows tres, and the player came through the hub, so the way goes back there; in the
  // first test the same win led nowhere.
  expect(engine.ui.completeInfo.next).toBe('hub');
});

test('a module’s win is neither a perfect run nor one without a scratch by itself', async () => {
  // dois is not the first of its row, so its name leads to it alone, even with um not won.
  await choose('title', 'level:dois', 'dois');
  win();
  expect(engine.progress.level('dois')).toMatchObject({ done: true, bestTime: 42, best: 0 });
  expect(engine.progress.level('dois').noDamage).toBeUndefined();
  expect(engine.progress.d.stats.perfectRuns ?? 0).toBe(0);
  expect(engine.ui.completeInfo.stats).toMatchObject({ hits: '', falls: '', percent: '' });
});

/**
 * It may stand below the tests, as they run only after the whole module has been evaluated.
 */
const finished = { percent: 0, time: 1, isLast: false, allStarsInGame: 0, campaign: [] };
