// The leaderboard's board: the best scores of all time or of today, as they arrive.
import { escapeHtml } from '../base/html';
import { translate } from '../base/language';
import type { ScoreRow } from '../base/leaderboard';
import type { ElementScreens } from './elementScreens';
import { pressable } from './elementScreensBuild';
import { layer } from './markup';
import { uiText } from './uiText';

export class ScoreBoard {
  /** The day whose scores it shows, or the empty text for those of all time. */
  private day = '';
  /** Nothing while the answer is on its way. */
  private rows: readonly ScoreRow[] | undefined;
  /** Counts the questions: only the answer to the last one is shown. */
  private questions = 0;

  constructor(private readonly screens: ElementScreens) {}

  /** Asks for the scores anew. `answered` runs when they are there, unless other ones were asked for since. */
  async ask(day: string | undefined, answered: () => void): Promise<void> {
    const { leaderboard } = this.screens.host;
    // The day that was shown last may be over.
    this.day = day ?? (this.day && leaderboard.todayKey());
    this.rows = undefined;
    this.questions++;
    if (!leaderboard.enabled) return;
    const question = this.questions;
    const rows = await leaderboard.top(this.day || undefined).catch(() => []);
    if (question !== this.questions) return;
    this.rows = rows;
    answered();
  }

  fill(board: HTMLElement): void {
    const { leaderboard } = this.screens.host;
    if (!leaderboard.enabled) {
      board.textContent = translate('Online ranking not configured yet');
      return;
    }
    const tabs = layer('tabs');
    tabs.append(this.tab('ALL TIME', ''), this.tab('TODAY', leaderboard.todayKey()));
    const list = layer('rows');
    list.innerHTML = rowsHtml(this.rows);
    board.replaceChildren(tabs, list);
  }

  private tab(text: string, day: string): HTMLElement {
    const tab = pressable(this.screens, day === this.day ? 'tab on' : 'tab', () => this.screens.openBoard(day));
    tab.textContent = translate(text);
    return tab;
  }
}

function rowsHtml(rows: readonly ScoreRow[] | undefined): string {
  if (!rows) return '<div>…</div>';
  if (rows.length === 0) return `<div>${uiText('No scores yet')}</div>`;
  const lines = rows.map(
    ({ lights, name, time }, place) =>
      `<div><span>${place + 1}. ${escapeHtml(name)}</span><span>✦ ${lights} · ${time}s</span></div>`,
  );
  return lines.join('');
}
