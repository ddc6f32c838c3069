// The pieces as figures on the board.
import { faceFoe } from '../squareFigures';
import { squarePlace } from '../squares';
import type { ChessMatch } from './chessMatch';
import { king } from './chessSquares';

export const pieceCodeNames = ['peao', 'cavalo', 'bispo', 'torre', 'dama', 'rei'] as const;

/** The sheet of a piece: its kind, negative for the dark side. */
export function pieceSheet(piece: number): string {
  return `${pieceCodeNames[Math.abs(piece) - 1]}_${piece > 0 ? 'claro' : 'escuro'}`;
}

/** The face of a side's king, or all of him where there is no such picture. */
export function sideFace(match: ChessMatch, side: number, size: number): string {
  const url = match.host.pictures.urls[side > 0 ? 'lado_claro' : 'lado_escuro'];
  if (!url) return match.icon(pieceSheet(side * king), size);
  return `<img src="${url}" width="${size}" height="${size}" alt="">`;
}

/** Puts new figures on the board for all that stands there. */
export function syncViews(match: ChessMatch): void {
  const { board, cfg } = match;
  match.clearSprites();
  board.b.forEach((piece, square) => {
    if (piece === 0) return;
    const figure = match.addSprite(pieceSheet(piece), { ring: piece > 0 ? cfg.ringLight : cfg.ringDark });
    figure.data.square = square;
    figure.root.position.copy(squarePlace(cfg, square));
    faceFoe(match, figure, piece);
  });
}
