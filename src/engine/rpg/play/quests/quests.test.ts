/*
 * Plays quests through from acceptance to reward, on a fresh game with one hero for each test.
 * Quest states are mostly written straight into the hero, so that a test can start in the middle
 * of a chain; then events, talks and hand-ins are fired and the states, toasts, banners and bag
 * are read back. The design comes from the test data and spawnAlly is a mock, while the quest
 * functions themselves run for real. Chance is seeded before each test, so rolled rewards repeat
 * from run to run.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '../../../base/chance';
import { entryOf, type Quest } from '../../data/design';
import { loadHeroes } from '../../data/heroes';
import { itemBase, makeBaseItem, makeConsumable } from '../../data/items';
import type { RpgGame } from '../game';
import { addToInv, bringCount } from '../loot/bag';
import { addHero, testGame } from '../testGame';
import { RpgUnit } from '../unit';
import { runWaits } from '../waits';
import { spawnAlly } from '../world/spawn';
import { setGates } from './gates';
import { npcMark, npcQuests, talkTo } from './people';
import { acceptQuest, completeQuest, questEvent, questState, tellEnding } from './quests';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));
// Only spawnAlly is replaced. spawnMob stays real, because the test of the beaten boss looks for
// the unit that it puts into the level.
vi.mock('../world/spawn', async whole => ({ ...(await whole<object>()), spawnAlly: vi.fn() }));

let game: RpgGame;
beforeEach(() => {
  // Empties the recorded calls, so that counts of toasts, ticks and stories start at zero in each
  // test.
  vi.clearAllMocks();
  vi.spyOn(Math, 'random').mockImplementation(mulberry32(9));
  game = testGame();
  addHero(game, 5, 5);
});

function quest(id: string): Quest {
  const found = game.design.quests.find(entry => entry.id === id);
  if (!found) throw new Error(`no quest ${id}`);
  return found;
}

/**
 * Replaces the whole record: a quest that isn't named is forgotten, and is available or locked
 * again by what it requires.
 */
function setQuests(states: Readonly<Record<string, 'active' | 'ready' | 'done'>>): void {
  if (!game.hero) return;
  game.hero.quests = Object.fromEntries(Object.entries(states).map(([id, s]) => [id, { s, n: 0 }]));
}

/**
 * The unit isn't put into game.npcs; a test that needs it to stand in the level pushes it there
 * itself.
 */
function person(npc: string): RpgUnit {
  return Object.assign(new RpgUnit('npc', 2, { sheet: npc, h: 1.5 }), { npc });
}

function toasts(): string[] {
  return vi.mocked(game.host.toast).mock.calls.map(([text]) => text);
}

test('one quest leads to the next', () => {
  // An id that no quest has counts as locked.
  expect(['ferreiro', 'trigal', 'banquinhos', 'no'].map(id => questState(game, id))).toEqual([
    'available',
    'locked',
    'available',
    'locked',
  ]);
  setQuests({ ferreiro: 'ready' });
  expect(questState(game, 'trigal')).toBe('locked');
  setQuests({ ferreiro: 'done' });
  expect(questState(game, 'trigal')).toBe('available');
});

// The number is how many events the goal takes. Talking goes through talkTo, so that its own call
// of questEvent is tried as well.
test.each<[id: string, act: () => void, n: number]>([
  ['trigal', () => questEvent(game, 'kill', 'gato_vira_lata'), 14],
  ['lorde', () => questEvent(game, 'boss', 'lorde_sapo'), 1],
  ['coreto', () => questEvent(game, 'reach', 'Coreto do Brejo'), 1],
  ['ferreiro', () => talkTo(game, person('castorino')), 1],
])('%s is ready when it is time, and counts no further', (id, act, n) => {
  setQuests({ [quest(id).requires ?? '']: 'done' });
  // Before the quest is accepted an event leaves no trace, since questEvent counts only for active
  // ones.
  act();
  expect(questState(game, id)).toBe('available');
  acceptQuest(game, quest(id));
  questEvent(game, 'kill', 'somebody else');
  // Stops one short of the goal: 13 times for 14 kills, and not at all where one event is enough.
  for (let i = 1; i < n; i++) act();
  expect(game.hero?.quests[id]).toEqual({ s: 'active', n: n - 1 });
  act();
  // The second of these finds the quest ready and must not raise n beyond the goal.
  act();
  expect(game.hero?.quests[id]).toEqual({ s: 'ready', n });
  // Only kills short of the goal tick: 13 for the cats, none for the three goals of 1.
  expect(game.ui.questTick).toHaveBeenCalledTimes(n - 1);
  completeQuest(game, quest(id));
  expect(game.hero?.quests[id]).toEqual({ s: 'done', n });
  // Read back from storage, as completeQuest has to save by itself.
  expect(loadHeroes().find(hero => hero.id === game.hero?.id)?.quests[id]?.s).toBe('done');
});

test('who knows the place already has only to tell of it, and nobody accepts twice', () => {
  game.hero?.wps.push('Coreto do Brejo');
  // Still locked, so this call changes nothing and shows no toast. Of the two calls below, the
  // second finds the quest ready and is ignored too.
  acceptQuest(game, quest('coreto'));
  expect(questState(game, 'coreto')).toBe('locked');
  setQuests({ guizo: 'done' });
  acceptQuest(game, quest('coreto'));
  acceptQuest(game, quest('coreto'));
  expect(questState(game, 'coreto')).toBe('ready');
  expect(toasts()).toEqual(['Nova missão: Pegadas na lama', 'Missão cumprida: volte a falar com Perereca Zenaide']);
});

test('who was beaten too early stands there again for who is sent to beat him', () => {
  const bosses = () => game.units.filter(({ dead, mobId }) => !dead && mobId === 'malaquias');
  setQuests({ capatazes: 'done' });
  acceptQuest(game, quest('malaquias'));
  const [boss] = bosses();
  expect(boss?.boss).toBe(true);
  // Makes the quest available anew while the boss is alive: accepting it must find him there and
  // not add a second one.
  setQuests({ capatazes: 'done' });
  acceptQuest(game, quest('malaquias'));
  expect(bosses()).toEqual([boss]);
});

test('what is to be brought is counted by who asked for it', () => {
  acceptQuest(game, quest('banquinhos'));
  addToInv(game, makeConsumable('banquinho', 4));
  // She isn't the giver, so four stools in the bag don't make the quest ready yet.
  talkTo(game, person('rainha'));
  expect(questState(game, 'banquinhos')).toBe('active');
  talkTo(game, person('broinha'));
  expect([npcMark(game, 'broinha'), vi.mocked(game.ui.openDialog).mock.lastCall?.[0].npc]).toEqual(['?', 'broinha']);
  // The goods leave the bag after the quest became ready. Handing it in then sets it back to
  // active and returns before any reward is given.
  const bag = game.hero?.inv.splice(0) ?? [];
  completeQuest(game, quest('banquinhos'));
  expect([questState(game, 'banquinhos'), game.hero?.gold]).toEqual(['active', 30]);
  game.hero?.inv.push(...bag);
  talkTo(game, person('broinha'));
  // Here the talk itself notices that the goods are gone, and sets the quest back to active.
  game.hero?.inv.splice(0);
  talkTo(game, person('broinha'));
  expect(npcMark(game, 'broinha')).toBe('');
  game.hero?.inv.push(...bag);
  talkTo(game, person('broinha'));
  completeQuest(game, quest('banquinhos'));
  // Of the four stools three are taken, and one stays in the bag.
  expect([questState(game, 'banquinhos'), bringCount(game, 'banquinho')]).toEqual(['done', 1]);
});

test('a dungeon’s quest ends where it is done', () => {
  acceptQuest(game, quest('cripta'));
  // One event runs through questReady into completeQuest, without a talk to anybody; hence the
  // dungeon's banner comes before the quest's.
  questEvent(game, 'boss', 'barao');
  expect([questState(game, 'cripta'), game.hero?.dungeons]).toEqual(['done', { cripta: { done: true } }]);
  const banners = vi.mocked(game.ui.banner).mock.calls.map(([title]) => title);
  expect(banners).toContain('Masmorra completa!');
  expect(banners.at(-1)).toBe('Missão concluída');
});

test('a reward is given once, and a full bag loses nothing of it', () => {
  const { hero } = game;
  if (!hero) return;
  Object.assign(hero, { diff: 1, belt: { hp: 7, mp: 0 }, gold: 0 });
  setQuests({ trigal: 'ready', capatazes: 'ready' });
  completeQuest(game, quest('trigal'));
  // The second call finds the quest done and must add nothing to the numbers below.
  completeQuest(game, quest('trigal'));
  // 120 points, and a third more on this difficulty.
  expect([hero.level, hero.xp, hero.gold, hero.belt.hp, bringCount(game, 'pocao_vida')]).toEqual([2, 86, 21, 8, 1]);
  // With every slot taken, the reward has to turn up on the ground, in game.loot.
  hero.inv.fill(makeBaseItem('dedal'));
  completeQuest(game, quest('capatazes'));
  const [{ item } = {}] = game.loot;
  // A base that names no class suits everybody, so it passes as the knight's.
  expect([item?.rarity, itemBase(item ?? makeConsumable(''))?.cls ?? ['cavaleiro']]).toEqual([2, ['cavaleiro']]);
  expect(toasts().some(text => text.startsWith('Recompensa: '))).toBe(true);
});

test('the smith’s gift is a weapon that the hero can hold', () => {
  // The seeded chance runs on through the loop, so the rolls differ from one gift to the next. The
  // bag is emptied each time so that the gift lies in its first slot.
  for (let gift = 0; gift < 20; gift++) {
    setQuests({ ferreiro: 'ready' });
    game.hero?.inv.fill(null);
    completeQuest(game, quest('ferreiro'));
    const item = game.hero?.inv[0];
    expect(entryOf(game.design.weapons, item?.base ?? '')?.cls).toEqual(['cavaleiro']);
    expect(item?.rarity).toBeGreaterThan(0);
  }
});

test('a friend is won: he leaves his place and comes along', () => {
  // Two people stand there, to show that only the one who joins is hidden.
  game.npcs.push(person('bigodes'), person('rainha'));
  setQuests({ guizo: 'ready' });
  completeQuest(game, quest('guizo'));
  expect([game.hero?.ally, ...game.npcs.map(({ actor }) => actor.isHidden)]).toEqual([true, true, false]);
  expect(spawnAlly).toHaveBeenCalledExactlyOnceWith(game, 'bigodes');
});

test('gates stand as the hero’s quests left them', () => {
  game = testGame({ map: ['.P.T.'] });
  addHero(game, 0, 0);
  const blocks = game.host.world.blocks.filter(({ group }) => group);
  // Gives the map's two gates the group names that the quests' rewards open.
  for (const [place, group] of ['porteira_brejo', 'tronco_brejo'].entries())
    Object.assign(blocks[place] ?? {}, { group });
  setQuests({ guizo: 'ready' });
  completeQuest(game, quest('guizo'));
  // The second cell has become passable ground like its neighbours, while the other gate still
  // holds its 4.
  expect([...game.grid.cells]).toEqual([1, 1, 1, 4, 1]);
  expect(toasts()).toContain('Um portão se abriu em algum lugar…');
  // This forgets the first quest, so setGates must close its gate again as well as open the other.
  setQuests({ serenata: 'done' });
  setGates(game);
  expect([...game.grid.cells]).toEqual([1, 4, 1, 1, 1]);
});

test('people show what they have to say', () => {
  const names = (npc: string): string[] => npcQuests(game, npc).map(({ q, s }) => `${q.id} ${s}`);
  // Those of dungeons begin inside them.
  expect([names('rainha'), npcMark(game, 'rainha')]).toEqual([['ferreiro available'], '!']);
  setQuests({ ferreiro: 'ready', cripta: 'active' });
  // A ready quest moves from its giver to whoever it is handed in to. One that is merely active is
  // still talked about, but earns no mark.
  expect([names('rainha'), npcMark(game, 'rainha')]).toEqual([['cripta active'], '']);
  expect([names('castorino'), npcMark(game, 'castorino')]).toEqual([['ferreiro ready'], '?']);
});

test('the ending waits for a hero who stands', () => {
  const { heroUnit, ui } = game;
  if (!heroUnit) return;
  setQuests({ malaquias: 'ready' });
  completeQuest(game, quest('malaquias'));
  expect(game.hero).toMatchObject({ ended: true, endingDue: true });
  // Just short of the 2.5 seconds. The next 0.2 bring the first try, which finds the hero dead and
  // waits 0.5 more; the 0.6 after that bring another that fails the same way.
  runWaits(game, 2.4);
  game.phase = 'dead';
  heroUnit.dead = true;
  runWaits(game, 0.2);
  runWaits(game, 0.6);
  expect(ui.openStory).not.toHaveBeenCalled();
  game.phase = 'play';
  heroUnit.dead = false;
  runWaits(game, 0.6);
  expect(game.phase).toBe('story');
  // Calls what openStory was given for the story's end, as the player would by closing it.
  vi.mocked(ui.openStory).mock.lastCall?.[1]();
  expect([game.phase, vi.mocked(ui.openNightmare).mock.calls.length, game.waits.length]).toEqual(['play', 1, 0]);
  tellEnding(game);
  expect(ui.openStory).toHaveBeenCalledTimes(2);
});
