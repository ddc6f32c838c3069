/*
 * Checks the wording of quest goals and the lines of the tracker that shows them. The test design
 * supplies the quests, while the bag's count and the quest states are mocked, so that a test sets
 * them directly through `ore` and the hero's record.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { Quest } from '../data/design';
import type { QuestState, RpgHero } from '../data/heroes';
import { setRpgPref } from '../data/prefs';
import type { RpgGame } from '../play/game';
import { addHero, testGame } from '../play/testGame';
import { goalText } from './goalText';
import { trackerHtml } from './hud/tracker';

vi.mock('../data/design', async whole => (await import('../data/testDesign')).withDesign(whole));

/** How much ore the bag holds. */
let ore = 0;
// `ore` is read at each call, not when the mock is made, so a test can change it at any time
// before asking.
vi.mock('../play/loot/bag', async whole => ({ ...(await whole<object>()), bringCount: () => ore }));
// The state comes straight from the record; a quest without an entry counts as available.
vi.mock('../play/quests/quests', async whole => ({
  ...(await whole<object>()),
  questState: ({ hero }: RpgGame, id: string) => hero?.quests[id]?.s ?? 'available',
}));

// The last test turns the tips off, and the preference would otherwise stay so for whatever runs
// next.
afterEach(() => setRpgPref('tips', true));

function questOf(game: RpgGame, id: string): Quest {
  const quest = game.design.quests.find(one => one.id === id);
  if (!quest) throw new Error(`no quest ${id}`);
  return quest;
}

// Bringing counts the bag and not the progress: with 7 of 3 the number stops at 3/3, and the way
// back is added.
test.each([
  // quest, done so far, ore in the bag, what is said
  ['trigal', 3, 0, 'Gato Vira-Lata: 3/14'],
  ['lorde', 0, 0, 'Derrote Lorde Sapo'],
  ['guizo', 4, 0, 'Guizo: 4/5'],
  ['ferreiro', 0, 0, 'Fale com Mestre Castorino'],
  ['ferro', 0, 2, 'Ferro: 2/3'],
  ['ferro', 0, 7, 'Ferro: 3/3 · Volte para Mestre Castorino'],
  ['coreto', 0, 0, 'Chegue a Coreto do Brejo'],
])('the goal of %s with %i done and %i in the bag', (id, done, inBag, text) => {
  ore = inBag;
  const game = testGame();
  expect(goalText(game, questOf(game, id), done)).toBe(text);
});

test('no name gets into the page as markup', () => {
  const game = testGame();
  // The id here is markup itself and comes out as the name, so it has to be escaped.
  const quest = { ...questOf(game, 'ferreiro'), goal: { type: 'talk', target: '<b>&' } } as const;
  expect(goalText(game, quest, 0)).toBe('Fale com &lt;b&gt;&amp;');
});

test('the tracker has four quests at most, and tells a new hero where to begin', () => {
  // Reduces the markup to text: one line for each closing `div`, with every run of tags as a
  // single bar.
  const track = (states: Readonly<Record<string, QuestState>>): string[] => {
    const quests: RpgHero['quests'] = {};
    // All get a progress of 2, which shows in 2/14 and 2/5, while the ore stays at 0/3 because the
    // bag decides.
    for (const [id, s] of Object.entries(states)) quests[id] = { s, n: 2 };
    const game = testGame();
    addHero(game, 15, 15, 'cavaleiro', { quests });
    const lines = trackerHtml(game).split('</div>').slice(0, -1);
    return lines.map(line =>
      line
        .replace(/<[^>]+>/g, '|')
        .replace(/\|+/g, '|')
        .replace('\u00a0', ' '),
    );
  };
  ore = 0;
  // Five of the six are unfinished, so one, `lorde`, falls out. The order isn't that of the
  // record.
  expect(
    track({ ferro: 'active', coreto: 'ready', trigal: 'active', ferreiro: 'done', guizo: 'active', lorde: 'active' }),
  ).toEqual([
    '|Gato no trigo|Gato Vira-Lata: 2/14|',
    '|O guizo no gato|Guizo: 2/5|',
    // Somebody else wants to hear of it than who has asked for it.
    '|✔ Pegadas na lama|Volte para Perereca Zenaide|',
    '|Ferro para o portão|Ferro: 0/3|',
  ]);
  // Nothing to do: somebody has something.
  const givers = ['|! Rainha Coalhada|', '|! Dona Broinha|'];
  expect(track({ ferreiro: 'done' })).toEqual(givers);
  // The advice needs both an empty record and the tips switched on; without either, those who have
  // a quest are listed.
  expect(track({})).toEqual(['|Fale com quem tem ! em cima da cabeça|']);
  setRpgPref('tips', false);
  expect(track({})).toEqual(givers);
});
