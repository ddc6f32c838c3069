// What shows while a puzzle is played: which one it is, what is asked for, and the tools.
import { htmlText } from '../../base/htmlText';
import { boardToolsHtml, fillHud, pauseToolHtml, toolHtml } from '../../boardkit/parts';
import { puzzleNumber } from './puzzleList';
import type { PuzzleMatch } from './puzzleMatch';

/** Draws the whole HUD anew. */
export function renderHud(match: PuzzleMatch): void {
  const { cur, isDaily, phase } = match;
  // Returns before fillHud, so whatever the HUD held until then is left as it was.
  if (!cur || phase === 'idle' || phase === 'setup') return;
  const name = isDaily ? `📅 ${htmlText('Enigma do dia')}` : htmlText('Enigma {n}', { n: puzzleNumber(cur) });
  const html = `<div class="board-top"><div class="board-status puzzle-status">
    <small>${name} · ${htmlText('Mate em {n}', { n: cur.mate })}</small><b>${taskHtml(match)}</b></div></div>
    <div class="board-tools">${toolsHtml()}</div>`;
  // Restart and list do nothing while the match is busy; the hint is passed on even then.
  fillHud(match, html, {
    hint: () => match.showHint(),
    restart: () => match.busy || match.reset(),
    list: () => match.busy || match.showList(),
  });
}

/**
 * The first case that applies wins: a finished puzzle outranks a pending reply, and that outranks
 * the step. The fallback to 1 merely satisfies the type, as renderHud has already returned if
 * there is no puzzle.
 */
function taskHtml({ cur, phase, step, thinking }: PuzzleMatch): string {
  if (phase === 'over') return htmlText('Xeque-mate!');
  if (thinking) return htmlText('As pretas respondem…');
  if (step === 1) return htmlText('Dê o xeque-mate!');
  return htmlText('Brancas jogam e dão mate em {n}', { n: cur?.mate ?? 1 });
}

/**
 * The names of the three tools are the keys under which renderHud hands over their handlers, so
 * both must change together.
 */
function toolsHtml(): string {
  return [
    boardToolsHtml(),
    toolHtml('hint', `💡 ${htmlText('Dica')}`),
    toolHtml('restart', `↺ ${htmlText('Recomeçar')}`),
    toolHtml('list', `🧩 ${htmlText('Desafios')}`),
    pauseToolHtml(),
  ].join('');
}
