/*
 * Plays heroes through starting, idling, dying and moving on to a harder difficulty, and checks
 * both the running game and what loadHeroes gives back. Heroes are stored first with keep, then
 * play builds a test game and hands them to startHero, while some tests go through begin, which
 * picks the hero itself. Stored heroes, resume and a queued restart live outside any one game, so
 * several games in one test can stand for page loads or tabs that follow each other. Only the
 * stored heroes are cleared before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { queueRestart } from '../../gamekit/restart';
import { deleteHero, loadHeroes, newHero, type RpgHero, saveHero } from '../data/heroes';
import { kill } from './combat/damage';
import { heroDie } from './combat/heroDie';
import type { RpgGame } from './game';
import { gainXp } from './heroState';
import { begin, idle, nextDifficulty, respawnHero, restartKind, startHero } from './life';
import { saveNow } from './saving';
import { addHero, type TestWorld, testGame } from './testGame';
import { after, runWaits } from './waits';
import { resume } from './world/resume';
import { spawnMob } from './world/spawn';

// Vitest lifts this call above the imports, so the modules under test already see the test design
// when they load.
vi.mock('../data/design', async whole => (await import('../data/testDesign')).withDesign(whole));

beforeEach(() => {
  for (const { id } of loadHeroes()) deleteHero(id);
});

/** Somebody who is kept, and has seen the introduction. */
function keep(id: string, fields: Partial<RpgHero> = {}): RpgHero {
  // The id also serves as the name. The given fields are spread last, so a test can override even
  // introSeen, without which startHero would end in the story phase.
  const hero = { ...newHero(id, 'cavaleiro'), id, introSeen: true, ...fields };
  saveHero(hero);
  return hero;
}

function kept(id = 'a'): RpgHero | undefined {
  return loadHeroes().find(hero => hero.id === id);
}

function play(hero: RpgHero, world: TestWorld = {}): RpgGame {
  const game = testGame(world);
  startHero(game, hero);
  return game;
}

/**
 * 80 rows of 88 open cells: wide enough for the spot before the door at x 80, z 68.5, while x 99
 * lies outside.
 */
const fields = Array.from({ length: 80 }, () => '.'.repeat(88));

// The stored place counts only if the hero was last in this level or leaves one of its dungeons.
// From vale into cripta neither holds, so placeOf gives 0, 0, which standUp takes as no place and
// swaps for the start at 2, 2. The door case adds 1 and -1.5 to the entrance.
test.each<[what: string, level: string, fields: Partial<RpgHero>, x: number, z: number]>([
  ['where he was', 'vale', { where: 'vale', pos: [40.5, 30] }, 40.5, 30],
  ['at the start when he is new', 'vale', {}, 2, 2],
  ['at the start where nobody can stand any more', 'vale', { where: 'vale', pos: [99, 3] }, 2, 2],
  ['before the door of the dungeon that he has left', 'vale', { where: 'cripta', pos: [5, 5] }, 80, 68.5],
  ['at the start of a dungeon', 'cripta', { where: 'vale', pos: [5, 5] }, 2, 2],
])('a hero begins %s', (_what, id, stored, x, z) => {
  const { hero, heroUnit } = play(keep('a', stored), { id, map: fields });
  expect(heroUnit).toMatchObject({ x, z });
  // startHero saves at its end, so the corrected place is stored at once, not just shown.
  expect(kept()).toMatchObject({ where: id, pos: [x, z] });
  // Entering a dungeon accepts its quest if that is available; the village has none to accept.
  expect(hero?.quests.cripta?.s).toBe(id === 'cripta' ? 'active' : undefined);
});

test('who comes from another level plays at once, all others are asked who they are', () => {
  keep('a');
  keep('b');
  const game = testGame();
  begin(game);
  expect([game.phase, vi.mocked(game.ui.openSelect).mock.calls.length]).toEqual(['select', 1]);
  resume.heroId = 'a';
  begin(game);
  expect([game.phase, game.hero?.id]).toEqual(['play', 'a']);
  // idle has to forget this id again, or the next begin would start the hero without asking.
  resume.heroId = 'a';
  idle(game);
  begin(game);
  expect(game.phase).toBe('select');
});

test('a level that is begun anew goes on with who plays in it, whoever was saved last', () => {
  const game = play(keep('a'));
  keep('b');
  saveNow(game);
  // This save is stamped with time 0, so that b counts as saved last and a choice by time would
  // pick the wrong hero.
  vi.spyOn(Date, 'now').mockReturnValueOnce(0);
  saveNow(game);
  queueRestart(restartKind);
  const again = testGame();
  begin(again);
  expect(again.hero?.id).toBe('a');
  queueRestart(restartKind);
  // Training takes the queued restart as well, though it has no use for the id. The game after it
  // finds no restart and no hero from another level, and so asks.
  begin(testGame({ cfg: { mode: 'treino' } }));
  const next = testGame();
  begin(next);
  expect(next.phase).toBe('select');
});

test('nothing of one life reaches into the next', () => {
  const game = testGame({ cfg: { mode: 'treino' } });
  begin(game);
  expect(game.hero).toMatchObject({ cls: 'cavaleiro', level: 10, gold: 9999, statPts: 0 });
  const late = vi.fn();
  heroDie(game);
  // Due after one second, and the waits below run for two: it stays silent only because clearWorld
  // empties the list.
  after(game, 1, late);
  Object.assign(game, { portalCast: 1, dodgeTime: 1 });
  game.buff.t = 5;
  startHero(game, newHero('Farelo', 'arqueira'));
  runWaits(game, 2);
  expect([late.mock.calls.length, vi.mocked(game.ui.openDeath).mock.calls.length]).toEqual([0, 0]);
  // The new hero has not seen the introduction, hence story and not play.
  expect([game.phase, game.portalCast, game.dodgeTime, game.buff.t]).toEqual(['story', 0, 0, 0]);
  expect([loadHeroes(), vi.mocked(game.host.achieve).mock.calls]).toEqual([[], []]);
});

test('who is played in two tabs is where he was played last', () => {
  const here = play(keep('a'));
  const [seen] = loadHeroes();
  if (!seen || !here.hero) return;
  here.hero.gold = 50;
  // Fixed times keep the saves apart: startHero notices a newer save only by a different last, and
  // two saves in one millisecond would look the same.
  vi.spyOn(Date, 'now').mockReturnValueOnce(1);
  saveNow(here);
  // Chosen from a list that is older than that.
  const there = play(seen);
  expect(there.hero?.gold).toBe(50);
  vi.spyOn(Date, 'now').mockReturnValueOnce(2);
  saveNow(there);
  here.hero.gold = 0;
  // The other tab has saved since, so this stale hero with 0 gold must not overwrite the 50; this
  // tab returns to the selection instead.
  saveNow(here);
  runWaits(here, 0.1);
  expect([here.phase, vi.mocked(here.ui.openSelect).mock.calls.length, kept()?.gold]).toEqual(['select', 1, 50]);
});

test('who was deleted stays away', () => {
  const game = play(keep('a'));
  idle(game);
  deleteHero('a');
  // idle leaves game.hero set, so there still is a hero to write here, and saving must not bring
  // him back.
  saveNow(game);
  expect(loadHeroes()).toEqual([]);
});

test('a page that is closed as a boss falls costs nothing of what he leaves', () => {
  const game = play(keep('a'), { id: 'cripta', map: fields });
  kill(game, spawnMob(game, 'barao', 40, 40, 5, { boss: true }));
  // Read right after the kill, with no wait run and no save called by the test. A boss leaves at
  // least two pieces of equipment, the first of rarity 2 or more and the others of 1 or more.
  const hero = kept();
  const loot = hero?.ground?.cripta ?? [];
  expect(loot.filter(({ item }) => item && item.rarity > 0).length).toBeGreaterThanOrEqual(2);
  expect(hero).toMatchObject({ dungeons: { cripta: { done: true } }, quests: { cripta: { s: 'done' } } });
});

test('the next difficulty shuts the gates, and takes nothing else', () => {
  const map = ['..........P...', ...Array.from({ length: 5 }, () => '..............')];
  const game = testGame({ map });
  // Gives the map's gate the group that the finished guizo quest opens, so that clearing the
  // quests has something to shut.
  for (const block of game.host.world.blocks) if (block.group) Object.assign(block, { group: 'porteira_brejo' });
  const quests = { guizo: { s: 'done' as const, n: 5 } };
  startHero(
    game,
    keep('a', { quests, where: 'campo', pos: [10, 0], gold: 70, ended: true, endingDue: true, ally: true }),
  );
  expect([game.grid.walkable(10, 0), game.phase]).toEqual([true, 'story']);
  // Runs the callback given to openStory, as if the ending had been read to its end.
  vi.mocked(game.ui.openStory).mock.lastCall?.[1]();
  nextDifficulty(game);
  expect([game.grid.walkable(10, 0), game.heroUnit]).toMatchObject([false, { x: 2, z: 2 }]);
  expect(kept()).toMatchObject({ diff: 1, quests: {}, gold: 70, ended: false, endingDue: false, ally: true });
  // At the last difficulty there is no entry after it, so nextDifficulty returns before it changes
  // anything.
  if (game.hero) game.hero.diff = game.design.difficulties.length - 1;
  nextDifficulty(game);
  expect(game.hero?.diff).toBe(game.design.difficulties.length - 1);
});

test('he rises whole, and a tenth poorer', () => {
  const game = testGame();
  const unit = addHero(game, 9, 9, 'cavaleiro', { gold: 39 });
  const cat = spawnMob(game, 'gato_vira_lata', 9, 10, 1);
  cat.target = unit;
  // He is still alive, so this call must neither move him nor cost gold.
  respawnHero(game);
  expect(game.hero?.gold).toBe(39);
  heroDie(game);
  Object.assign(unit, { stun: 0.6, windup: 0.1 });
  // What he set on fire wins for him.
  gainXp(game, 500);
  expect(game.hp).toBe(0);
  respawnHero(game);
  // A tenth of 39 is 3.9, rounded down to a loss of 3, which leaves 36.
  expect([game.phase, game.hp, game.hero?.gold]).toEqual(['play', game.stats.maxHp, 36]);
  expect(unit).toMatchObject({ dead: false, stun: 0, windup: 0, x: 2, z: 2 });
  expect([cat.target, vi.mocked(game.host.toast).mock.lastCall?.[0]]).toEqual([undefined, 'Você perdeu 3 de ouro']);
});

test('levels that are gained at once are told at once', () => {
  const game = testGame();
  addHero(game, 5, 5);
  game.hp = 1;
  // 70 lifts him to level 2 and 220 more to level 3, which leaves 5. Two levels bring 6 attribute
  // points and 2 skill points, but a single banner.
  gainXp(game, 70 + 220 + 5);
  expect(game.hero).toMatchObject({ level: 3, xp: 5, statPts: 6, skillPts: 2 });
  expect([game.hp, game.res]).toEqual([game.stats.maxHp, 0]);
  expect(vi.mocked(game.ui.banner).mock.calls).toEqual([['Nível 3!', '+3 pontos de atributo · +1 de habilidade']]);
  expect(vi.mocked(game.host.toast).mock.calls.map(([text]) => text)).toEqual([
    'Nova habilidade disponível: Investida',
  ]);
  // At the highest level further experience is dropped, so the 5 stay.
  if (game.hero) game.hero.level = game.design.rules.maxLevel;
  gainXp(game, 1e6);
  expect(game.hero?.xp).toBe(5);
});
