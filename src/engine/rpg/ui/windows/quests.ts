// The log of quests.
import { htmlText } from '../../../base/htmlText';
import { translate } from '../../../base/language';
import { entryOf, type Quest } from '../../data/design';
import type { QuestState } from '../../data/heroes';
import type { RpgGame } from '../../play/game';
import { questState } from '../../play/quests/quests';
import { goalText } from '../goalText';
import type { UiShell } from '../shell';
import { writeWindow } from './window';

/**
 * Draws the log of quests into the left panel, act by act. Each quest goes through `questRow`,
 * where the state from `questState` decides whether it is shown at all, and with which sign, text
 * and goal. Quests that are hidden give empty strings, which drop out as the rows are joined into
 * acts and the acts into the window's body. Nothing is changed in the game.
 */
const signs: Readonly<Record<QuestState, string>> = { locked: '', available: '!', active: '•', ready: '★', done: '✔' };

export function renderQuests(shell: UiShell): void {
  const { game, leftEl } = shell;
  const { quests } = game.design;
  // The set keeps the order in which acts first occur, without sorting: quests of acts 1, 2, 1
  // give the headings 1 and 2, and the later quest joins the first group.
  const acts = [...new Set(quests.map(({ act }) => act))].map(act => {
    const rows = quests.filter(quest => quest.act === act).map(quest => questRow(game, quest));
    const html = rows.join('');
    // An act without a visible quest gives an empty string and so no heading. If that holds for
    // all acts, the joined text is empty and the line for no quests takes its place.
    return html && `<h4>${htmlText('Ato {n}', { n: act })}</h4>${html}`;
  });
  const body = acts.join('') || `<p>${htmlText('Nenhuma missão ainda.')}</p>`;
  // This has to be asked before the window is written, as the new rows would answer it otherwise.
  // The left panel is shared with other windows, so a quest's row in it tells that the log was
  // what stood there. A log that is merely redrawn isn't scrolled.
  const wasOpen = !leftEl.classList.contains('hidden') && leftEl.querySelector('.rpg-quest') !== null;
  writeWindow(shell, leftEl, `📜 ${htmlText('Missões')}`, body);
  // What is done is read seldom.
  if (!wasOpen) leftEl.querySelector('.rpg-quest:not(.done)')?.scrollIntoView({ block: 'center' });
}

function questRow(game: RpgGame, quest: Quest): string {
  const state = questState(game, quest.id);
  // Those of dungeons begin inside.
  if (state === 'locked' || (state === 'available' && quest.dungeon)) return '';
  // A quest that names nobody else to return to ends with the one who gave it.
  const { desc, giver, id, name, turnin = giver } = quest;
  const nameOf = (npc: string): string => translate(entryOf(game.design.npcs, npc)?.name ?? npc);
  // These are functions so that only the one for the present state runs: `goalText` is called for
  // active quests alone. Locked ones have already left above and need no entry.
  const goal = {
    active: () => goalText(game, quest, game.hero?.quests[id]?.n ?? 0),
    ready: () => htmlText('Volte para {n}', { n: nameOf(turnin) }),
    available: () => '',
    done: () => '',
  }[state]();
  const text = state === 'available' ? htmlText('Fale com {n}', { n: nameOf(giver) }) : htmlText(desc);
  return `<div class="rpg-quest ${state}"><i>${signs[state]}</i><div><b>${htmlText(name)}</b><p>${text}</p>
    ${goal && `<em>${goal}</em>`}</div></div>`;
}
