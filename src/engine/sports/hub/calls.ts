// How scores are called, and the colours of both sides.
import { translate } from '../../base/language';
import { tennisCalls } from '../data/sportsTable';
import type { MatchScore } from '../play/matchScore';
import type { SportsHubGame } from './sportsHub';

export function sideColor(side: number): string {
  return side === 1 ? '#5ab4ff' : '#ff7a5a';
}

/** Two numbers against each other, as words show them. */
export function versusText([ours, theirs]: readonly [number, number]): string {
  return `${ours} – ${theirs}`;
}

/** What is called in a tennis game. */
export function tennisCall({ tp }: MatchScore, names: readonly [string, string]): string {
  const [ours, theirs] = tp;
  if (ours < 3 || theirs < 3) return tp.map(points => tennisCalls[Math.min(3, points)]).join(' – ');
  if (ours === theirs) return translate('Iguais');
  return translate('Vantagem {nome}', { nome: names[ours > theirs ? 0 : 1] });
}

export function callOf({ score, sides }: SportsHubGame): string {
  return tennisCall(score, [sides[0].name, sides[1].name]);
}
