// The line over the board that tells what a piece is and how it moves: the one that the player presses or points at, or that
// the enemy has just moved.
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { kinds, pieceKind } from '../variant/pieces';
import type { VariantOptions } from '../variant/variantBoard';
import type { JourneyBattles } from './journeyBattles';
import { cheeseOf } from './journeyCatalogs';
import { ruleText } from './journeyMarkup';

/** Tells of this piece from now on; of none, it leaves the line as it is. */
export function tellPiece(match: JourneyBattles, code: number): void {
  if (code === 0 || code === match.toldPiece) return;
  match.toldPiece = code;
  const line = match.hud.querySelector('.journey-piece');
  if (line) line.innerHTML = pieceLineHtml(match);
}

export function pieceLineHtml(match: JourneyBattles): string {
  const { board, stop, toldPiece: code } = match;
  const kind = pieceKind(code);
  if (!kind) return '';
  const isBoss = code === -kinds.king && match.darkKing.sheet !== undefined;
  const texts =
    code === -kinds.king ? targetTexts(board.opts) : [translate(kind.text), ...cheeseTexts(code, board.opts)];
  return `${match.icon(match.sheetOf(code), 44)}<p><b>${htmlText((isBoss && stop?.npc) || kind.name)}</b>
    ${escapeHtml(texts.join(' '))}</p>`;
}

/** The enemy's king may have ways of his own, and it is he whom the battle is about. */
function targetTexts({ kingStyle: [, style] }: VariantOptions): string[] {
  const way = ruleText({ kingStyle: style }) || translate('Anda 1 casa.');
  return [way, translate('Dê xeque-mate nele para vencer!')];
}

/** What the player's cheeses add to the piece. */
function cheeseTexts(code: number, { kingStyle, promoRank, swiss }: VariantOptions): string[] {
  const cheeses: string[] = [];
  if (code === kinds.king && kingStyle[0] === 'frog') cheeses.push('mussarela');
  if (code === kinds.pawn && swiss[0]) cheeses.push('suico');
  if (code === kinds.pawn && promoRank[0] === 6) cheeses.push('cheddar');
  return cheeses.map(id => translate(cheeseOf(id)?.text ?? ''));
}
