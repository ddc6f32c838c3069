// What the hero is at, beside the picture: at most four quests, and what is still missing.

import { escapeHtml } from '../../../base/html';
import { htmlText } from '../../../base/htmlText';
import { rpgPrefs } from '../../data/prefs';
import { isTraining, type RpgGame } from '../../play/game';
import { questState } from '../../play/quests/quests';
import { backTo, goalText } from '../goalText';
import { givers } from '../questPeople';
import { npcName } from '../shell';

const mostQuests = 4;

/** Markup. */
export function trackerHtml(game: RpgGame): string {
  const { design, hero } = game;
  // Nobody has anything to say there.
  if (!hero || isTraining(game)) return '';
  const lines: string[] = [];
  for (const quest of design.quests) {
    const state = questState(game, quest.id);
    // Asked before a line is added, so the list ends at four, and quests that come earlier in the
    // design win.
    if (lines.length === mostQuests) break;
    if (state === 'ready') {
      // A quest that names nobody to turn it in to goes back to its giver.
      const where = escapeHtml(backTo(npcName(design, quest.turnin ?? quest.giver)));
      lines.push(`<div class="ready"><b>✔ ${htmlText(quest.name)}</b><span>${where}</span></div>`);
    } else if (state === 'active') {
      const goal = goalText(game, quest, hero.quests[quest.id]?.n ?? 0);
      lines.push(`<div><b>${htmlText(quest.name)}</b><span>${goal}</span></div>`);
    }
  }
  // Only with no quest to show does it go on: a hero with no entry in hero.quests gets the hint if
  // tips are on, otherwise the first four givers are named. With no givers the result is an empty
  // string.
  if (lines.length > 0) return lines.join('');
  // No line begins with the sign.
  if (Object.keys(hero.quests).length === 0 && rpgPrefs().tips)
    return `<div><span>${htmlText('Fale com quem tem ! em cima da cabeça').replace(' !', '\u00a0!')}</span></div>`;
  const names = givers(game).slice(0, mostQuests);
  return names.map(id => `<div class="new"><b>!\u00a0${escapeHtml(npcName(design, id))}</b></div>`).join('');
}
