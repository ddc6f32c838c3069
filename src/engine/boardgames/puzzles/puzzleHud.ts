// What shows while a puzzle is played: which one it is, what is asked for, and the tools.
import { escapeHtml } from '../../base/html';
import { translate } from '../../base/language';
import { lockTitle } from '../../boardkit/boardMatch';
import { htmlText } from '../../boardkit/cards';
import { boardPrefs } from '../../boardkit/prefs';
import { puzzleNumber } from './puzzleList';
import type { PuzzleMatch } from './puzzleMatch';

/** Draws the whole HUD anew. */
export function renderHud(match: PuzzleMatch): void {
  const { cur, hud, phase } = match;
  match.lockShown = boardPrefs().lockCamera;
  if (!cur || phase === 'idle' || phase === 'setup') return;
  // The focused button is replaced like all others; its successor takes the focus.
  const { activeElement } = document;
  const focused = activeElement instanceof HTMLElement && hud.contains(activeElement) && activeElement.dataset.a;
  const name = match.isDaily ? `📅 ${htmlText('Enigma do dia')}` : htmlText('Enigma {n}', { n: puzzleNumber(cur) });
  hud.innerHTML = `<div class="chess-top"><div class="chess-status puzzle-status">
    <small>${name} · ${htmlText('Mate em {n}', { n: cur.mate })}</small><b>${taskHtml(match)}</b></div></div>
    <div class="chess-tools">${toolsHtml()}</div>`;
  match.bind(hud, {
    lock: () => match.toggleLock(),
    left: () => match.turn(-1),
    right: () => match.turn(1),
    hint: () => match.showHint(),
    restart: () => match.busy || match.reset(),
    list: () => match.busy || match.showList(),
    pause: () => match.host.pause(),
  });
  if (focused) hud.querySelector<HTMLElement>(`[data-a=${focused}]`)?.focus({ preventScroll: true });
}

function taskHtml({ cur, phase, step, thinking }: PuzzleMatch): string {
  if (phase === 'over') return htmlText('Xeque-mate!');
  if (thinking) return htmlText('As pretas respondem…');
  if (step === 1) return htmlText('Dê o xeque-mate!');
  return htmlText('Brancas jogam e dão mate em {n}', { n: cur?.mate ?? 1 });
}

function toolsHtml(): string {
  const { lockCamera } = boardPrefs();
  const tool = (name: string, face: string, title = ''): string =>
    `<button type="button" data-a="${name}"${title ? ` title="${escapeHtml(title)}"` : ''}>${face}</button>`;
  return [
    tool('lock', lockCamera ? '🔒' : '🔓', lockTitle(lockCamera)),
    tool('left', '⟲', 'Q'),
    tool('right', '⟳', 'E'),
    tool('hint', `💡 ${htmlText('Dica')}`),
    tool('restart', `↺ ${htmlText('Recomeçar')}`),
    tool('list', `🧩 ${htmlText('Desafios')}`),
    tool('pause', '⏸', translate('Pausa')),
  ].join('');
}
