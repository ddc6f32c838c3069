// The card before a match: against whom, with which names, and with which clock.

import { escapeHtml } from '../../base/html';
import { aiLevels, longestName } from '../../boardkit/prefs';
import { type OptionValue, seg } from '../../gamekit/cards';
import { cardWays, waysHtml } from './cardWays';
import type { ChessMatch } from './chessMatch';
import { sideFace } from './figures';
import { type ChessSettings, saveSettings } from './settings';
import { type ChessText, chessHtml, chessText } from './texts';

/**
 * Minutes on offer besides 0, which `setupHtml` puts before them as the choice of no clock.
 * `readSettings` takes other amounts too, so a configured 7 is valid without having a button here.
 */
const clockMinutes = [1, 3, 5, 10, 15, 30];
const increments = [0, 2, 5, 10];

/**
 * `match.set` is the one object behind the card: `setupHtml` fills the controls from it,
 * `bindSegs` is given it for the choices, and `start` saves it. A copy made in between would part
 * what is seen from what is played.
 */
export function showSetup(match: ChessMatch): void {
  const { set } = match;
  match.phase = 'setup';
  match.followPrefs(true);
  match.hud.classList.add('hidden');
  const card = match.openOverlay('board-setup', setupHtml(match), () => showSetup(match));
  // Both kinds of opponent and the increments are in the markup from the start; these two classes
  // tell which parts apply. Switching them leaves the inputs in place, so a typed name survives a
  // change of mode. A clock of 0 takes `has-clock` away, one of 5 sets it.
  const showParts = (): void => {
    card.classList.toggle('is-ai', set.mode === 'ai');
    card.classList.toggle('has-clock', set.clock > 0);
  };
  // The markup has neither class yet, so they are set once by hand; after that `bindSegs` has the
  // same function.
  showParts();
  match.bindSegs(card, set, showParts);
  match.bind(card, {
    ...cardWays(match, () => showSetup(match)),
    start: () => {
      // Choices are stored before the wait for `afterAd`, so they are kept however late the match
      // begins. Leaving the card by another button does not save them here.
      saveSettings(set);
      match.afterAd(() => match.startMatch());
    },
  });
}

function setupHtml(match: ChessMatch): string {
  const { set } = match;
  const team = (side: number): string => sideFace(match, side, 32);
  // The field's name picks both the group and its current value, so a group cannot show the choice
  // of another field.
  const choice = (name: keyof ChessSettings, options: readonly (readonly [value: OptionValue, label: string])[]) =>
    seg(name, set[name], options);
  return `<div class="kit-card wide"><h2>${chessHtml('setupTitle')}</h2>
    <h3>${chessHtml('mode')}</h3>
    ${choice('mode', [
      ['2p', `👥 ${chessHtml('mode2p')}`],
      ['ai', `🤖 ${chessHtml('modeAi')}`],
    ])}
    <div class="ai-only">
      <h3>${chessHtml('level')}</h3>
      ${choice(
        'level',
        aiLevels.map(level => [level, chessHtml(level)]),
      )}
      <h3>${chessHtml('yourTeam')}</h3>
      ${choice('team', [
        [1, `${team(1)} ${chessHtml('lightTeam')}`],
        [-1, `${team(-1)} ${chessHtml('darkTeam')}`],
        [0, `🎲 ${chessHtml('random')}`],
      ])}
      <label>${chessHtml('yourName')}${nameInput(set, 'yourName', 'colPlayer')}</label>
    </div>
    <div class="p2-only">
      <div class="board-names">
        <label>${team(1)} ${chessHtml('nameLight')}${nameInput(set, 'nameLight', 'lightTeam')}</label>
        <label>${team(-1)} ${chessHtml('nameDark')}${nameInput(set, 'nameDark', 'darkTeam')}</label>
      </div>
      <label class="kit-check"><input type="checkbox" data-in="turnCamera"${set.turnCamera ? ' checked' : ''}>
        ${chessHtml('turnCamera')}</label>
    </div>
    <h3>⏱ ${chessHtml('clock')}</h3>
    ${choice('clock', [[0, chessHtml('noClock')], ...clockMinutes.map(n => [n, chessHtml('minutes', { n })] as const)])}
    <div class="clock-only">
      <h3>${chessHtml('increment')}</h3>
      ${choice(
        'inc',
        increments.map(n => [n, chessHtml('seconds', { n })]),
      )}
    </div>
    <div class="kit-row board-start">
      <button type="button" class="primary big" data-a="start">▶ ${chessHtml('start')}</button>
    </div>
    <div class="kit-row">${waysHtml()}</div></div>`;
}

/**
 * `field` names the setting through `data-in` and also gives the starting value. `maxlength` is
 * the same limit to which `readSettings` cuts a stored name.
 */
function nameInput(set: ChessSettings, field: 'yourName' | 'nameLight' | 'nameDark', hint: ChessText): string {
  // A name may hold quotes or angle brackets, which would break the attribute if they were not
  // escaped.
  return `<input data-in="${field}" maxlength="${longestName}" autocomplete="off" spellcheck="false"
    value="${escapeHtml(set[field])}" placeholder="${escapeHtml(chessText(hint))}">`;
}
