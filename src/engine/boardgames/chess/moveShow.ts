// How a move looks: figures walk, knights jump, and who takes a piece strikes it first.
import { Vector3 } from 'three';
import type { BoardSprite } from '../../boardkit/boardSprite';
import { faceFoe, figureOn } from '../squareFigures';
import { squarePlace } from '../squares';
import type { ChessMove } from './chessBoard';
import type { ChessMatch } from './chessMatch';
import { knight } from './chessSquares';
import { pieceSheet } from './figures';

/** How far from its victim a figure stops to strike. */
const reach = 0.62;

/** Shows a move that the board has just made. `done` runs when everybody has arrived. */
export function showMove(match: ChessMatch, move: ChessMove, done: () => void): void {
  const { captured, castle, ep, from, piece, to } = move;
  const jumps = Math.abs(piece) === knight;
  const mover = figureOn(match, from);
  const victim = captured ? figureOn(match, ep ?? to) : undefined;
  const rook = castle && figureOn(match, castle.from);
  let underway = castle ? 2 : 1;
  const arrive = (): void => {
    underway--;
    if (underway > 0) return;
    if (mover) settle(match, move, mover);
    done();
  };

  match.snd(jumps ? 'chess_jump' : 'chess_go', 'dash', { vol: 0.7 });
  if (mover) mover.data.square = to;
  if (mover && victim) take(match, mover, victim, move, jumps, arrive);
  // The player may have carried it there already.
  else if (mover) match.tween(mover, mover.root.position, squarePlace(match.cfg, to), jumps, arrive);
  else arrive();

  if (!castle) return;
  match.snd('chess_castle', 'lever');
  if (rook) {
    rook.data.square = castle.to;
    const done = (): void => {
      faceFoe(match, rook, piece);
      arrive();
    };
    match.tween(rook, squarePlace(match.cfg, castle.from), squarePlace(match.cfg, castle.to), false, done);
  } else arrive();
}

function take(
  match: ChessMatch,
  mover: BoardSprite,
  victim: BoardSprite,
  { from, to }: ChessMove,
  jumps: boolean,
  arrive: () => void,
): void {
  const [start, target] = [squarePlace(match.cfg, from), squarePlace(match.cfg, to)];
  const at = victim.root.position;
  const way = new Vector3(at.x - start.x, 0, at.z - start.z).normalize();
  const stop = at.clone().addScaledVector(way, -reach);
  const squeak = victim.sheet.endsWith('_claro') ? 'chess_squeak' : 'chess_squeak_low';
  // It sees who is coming.
  victim.facing.set(-way.x, -way.z);
  match.tween(mover, mover.root.position, stop, jumps, () => {
    match.strike(mover, victim, () => match.tween(mover, stop, target, false, arrive), squeak);
  });
}

/** The figure has arrived; a pawn may be something else from now on. */
function settle(match: ChessMatch, { piece, promo }: ChessMove, figure: BoardSprite): void {
  faceFoe(match, figure, piece);
  match.snd('chess_place', 'land', { pitch: 0.9 + 0.2 * Math.random() });
  if (!promo) return;
  figure.setSheet(pieceSheet(Math.sign(piece) * promo));
  match.burstAt(figure.root.position, 0.8, '#ffe27a', 30);
  match.snd('chess_promote', 'crystal');
}
