// The four tricks that a player can hold in a battle: a trap, a tunnel, a second move, and a step back in time.
import { translate } from '../../base/language';
import { targetMark } from '../../boardkit/marks';
import { figureOn } from '../squareFigures';
import { kinds } from '../variant/pieces';
import type { VariantChessBoard } from '../variant/variantBoard';
import type { UnitPlaces } from './battleRules';
import type { JourneyBattles } from './journeyBattles';
import type { ArmyUnit } from './journeyRun';

/** The trick that waits for a click on the board; `tunnel2` for the one where the tunnel ends. */
export type ActiveTrick = '' | 'trap' | 'tunnel' | 'tunnel2';

/** How things stood before a move of the player. */
export interface UndoEntry {
  readonly unitAt: UnitPlaces;
  readonly army: ArmyUnit[];
  readonly enemyTurns: number;
  readonly extraMove: boolean;
}

const hintColor = '#ffe27a';
const earthColor = '#6b4a2a';
const tunnelColor = '#8a5a2b';

/** The player's half of the board. */
const ownHalf = 32;

const uses: Readonly<Record<string, (match: JourneyBattles) => void>> = {
  trap: match => {
    const { board } = match;
    wait(
      match,
      'trap',
      squaresWhere(square => board.free(square) && board.traps[square] === 0),
    );
    match.host.toast(translate('Clique numa casa vazia para armar a ratoeira'), hintColor);
  },
  tunnel: match => {
    const { b } = match.board;
    const movable = squaresWhere(square => (b[square] ?? 0) > 0 && b[square] !== kinds.king);
    wait(match, 'tunnel', movable);
    match.host.toast(translate('Escolha a peça que vai pela toca'), hintColor);
  },
  shout: match => {
    if (match.extraMove) return;
    match.extraMove = true;
    spend(match, 'shout');
    match.snd('jr_shout', 'portal');
    match.banner(`📣 ${translate('Grito de Guerra!')}`, translate('Você joga duas vezes'));
  },
  undo: takeBack,
};

/** Uses a trick, or lays one aside that still waits for a click. */
export function useTrick(match: JourneyBattles, id: string): void {
  const { busy, isFighting, run, trick } = match;
  if (!run?.tricks[id] || !isFighting || !match.humanTurn() || busy) return;
  match.beginTurn();
  if (trick.startsWith(id)) return;
  uses[id]?.(match);
  match.refresh();
  // Keys and pads go on where the trick waits for them.
  const { activeElement } = document;
  if (match.trickSquares.size > 0 && activeElement instanceof HTMLElement) activeElement.blur();
}

function wait(match: JourneyBattles, trick: ActiveTrick, squares: ReadonlySet<number>): void {
  match.trick = trick;
  match.trickSquares = squares;
  // Until then no piece can move.
  match.legal = [];
}

/** Whether a click on the square was for the active trick. */
export function onTrickSquare(match: JourneyBattles, square: number): boolean {
  const { trick, trickSquares } = match;
  if (trick === '') return false;
  if (!trickSquares.has(square)) match.snd('chess_invalid', 'deny');
  else if (trick === 'trap') setTrap(match, square);
  else if (trick === 'tunnel') enterTunnel(match, square);
  else leaveTunnel(match, square);
  return true;
}

function setTrap(match: JourneyBattles, square: number): void {
  match.board.traps[square] = 1;
  spend(match, 'trap');
  match.beginTurn();
  match.snd('chess_castle', 'lever');
  match.host.toast(translate('Ratoeira armada!'), '#5fe08a');
}

function enterTunnel(match: JourneyBattles, square: number): void {
  const { board } = match;
  const ends = squaresWhere(end => end < ownHalf && board.free(end) && canGoOn(board, square, end));
  wait(match, 'tunnel2', ends);
  match.tunnelFrom = match.selected = square;
  match.host.toast(translate('Agora a casa de chegada (na sua metade)'), hintColor);
  match.refresh();
}

/** Whether the player could still move if the piece left its place for the other one: nobody digs his own king's grave. */
function canGoOn(board: VariantChessBoard, from: number, to: number): boolean {
  shift(board, from, to);
  const goesOn = board.legal().length > 0;
  shift(board, to, from);
  return goesOn;
}

function leaveTunnel(match: JourneyBattles, square: number): void {
  const { board, tunnelFrom, unitAt } = match;
  const id = unitAt.get(tunnelFrom);
  shift(board, tunnelFrom, square);
  unitAt.delete(tunnelFrom);
  if (id !== undefined) unitAt.set(square, id);

  const sprite = figureOn(match, tunnelFrom);
  if (sprite) {
    sprite.data.square = square;
    sprite.root.position.copy(match.pos(square));
  }
  for (const end of [tunnelFrom, square]) match.burstAt(match.pos(end), 0.3, earthColor, 16);
  match.snd('chess_jump', 'dash');
  spend(match, 'tunnel');
  // What was played before can't be taken back from here.
  match.undoStack.length = 0;
  match.applyFog();
  match.beginTurn();
}

function shift({ b }: VariantChessBoard, from: number, to: number): void {
  b[to] = b[from] ?? 0;
  b[from] = 0;
}

function takeBack(match: JourneyBattles): void {
  const { board, run } = match;
  const entry = match.undoStack.pop();
  if (!entry || !run) {
    match.host.toast(translate('Nada para desfazer'), '#ffb02e');
    return;
  }
  board.unmake();
  if (board.turn < 0) board.unmake();
  match.unitAt = entry.unitAt;
  run.army = entry.army;
  match.enemyTurns = entry.enemyTurns;
  // A war cry comes back with the first of its moves.
  match.extraMove ||= entry.extraMove;
  spend(match, 'undo');
  match.lastMove = undefined;
  match.syncSprites();
  match.beginTurn();
  match.snd('chess_castle', 'lever');
}

/** Shows where the tunnel may end. */
export function markTrick(match: JourneyBattles): void {
  if (match.trick !== 'tunnel2') return;
  for (const square of match.trickSquares) {
    const dot = match.mark(targetMark(tunnelColor, 0.12), match.pos(square), 0.012);
    dot.material.opacity = 0.8;
  }
}

function spend({ run }: JourneyBattles, id: string): void {
  if (run) run.tricks[id] = Math.max(0, (run.tricks[id] ?? 0) - 1);
}

function squaresWhere(suits: (square: number) => boolean): Set<number> {
  return new Set([...Array(64).keys()].filter(suits));
}
