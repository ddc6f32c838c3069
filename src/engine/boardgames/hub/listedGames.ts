// The board games in the order in which they are listed, and how far the player has come in each.

import { boardStatsOf } from '../../base/boardStats';
import { htmlText } from '../../base/htmlText';
import { isMatchKept } from '../../boardkit/keptMatch';
import { journeyFile } from '../journey/journeyData';
import { loadJourneyMeta, loadJourneyRun } from '../journey/journeyRun';
import { dailyPuzzle, dailyRecord, dayOf, puzzles, solvedPuzzles } from '../puzzles/puzzleList';

export interface ListedGame {
  readonly id: string;
  readonly level: string;
  readonly icon: string;
  readonly sheet: string;
  readonly name: string;
  readonly text: string;
  /** Markup. */
  readonly progress: () => string;
}

// biome-ignore format: one game a line
const rows: readonly (readonly [id: string, level: string, icon: string, sheet: string, name: string, text: string])[] = [
  ['chess', 'tabuleiro', '♚', 'rei_claro', 'Xadrez', 'O clássico: 2 jogadores ou contra a máquina, com relógio e ranking.'],
  ['checkers', 'damas', '⛀', 'dama_claro', 'Damas', 'Regra brasileira: captura obrigatória pela maioria e dama voadora.'],
  ['ludo', 'ludo', '🎲', 'ludo_vermelho', 'Ludo', 'De 2 a 4 jogadores (gente ou máquina): leve seus ratinhos até o centro.'],
  ['puzzles', 'desafios', '🧩', 'bispo_claro', 'Desafios', 'Enigmas de mate em 1 e em 2 e o Enigma do dia.'],
  ['journey', 'jornada', '🧀', 'ninja_claro', 'Jornada do Rato', 'Roguelike de xadrez: atravesse o reino, recrute peças estranhas e derrote o Gato Rei.'],
];

const progress: Readonly<Record<string, () => string>> = { puzzles: puzzleProgress, journey: journeyProgress };

export const listedGames: readonly ListedGame[] = rows.map(([id, level, icon, sheet, name, text]) => {
  return { id, level, icon, sheet, name, text, progress: progress[id] ?? (() => matchProgress(id)) };
});

function matchProgress(id: string): string {
  if (isMatchKept(id)) return `▶ ${htmlText('Partida em andamento')}`;
  const { draws, losses, played, wins } = boardStatsOf(id);
  if (played === 0) return htmlText('novo!');
  return `${wins}✓ ${losses}✗${draws > 0 ? ` ${draws}½` : ''}`;
}

function puzzleProgress(): string {
  const now = Date.now();
  const ids = solvedPuzzles();
  // The game may have had others once.
  const solved = `${puzzles.filter(({ id }) => ids.includes(id)).length}/${puzzles.length} ✓`;
  if (!dailyPuzzle(now)) return solved;
  return `${solved} · 📅 ${dailyRecord().last === dayOf(now) ? '✓' : htmlText('novo hoje!')}`;
}

function journeyProgress(): string {
  const total = journeyFile?.stops.length ?? 0;
  const run = loadJourneyRun();
  if (run && !run.over) return `▶ ${htmlText('Parada {n} de {total}', { n: run.stop + 1, total })}`;
  const { bestStop, wins } = loadJourneyMeta();
  return `📍 ${bestStop}/${total} · 👑 ${wins}`;
}
