// A board of the chess adventure in the level: its pieces, rocks and fog, what can be picked, and how each move looks.
import { BoardGameMatch } from '../../boardkit/boardMatch';
import { VariantChessBoard, type VariantMove } from './variantBoard';

/** How the dark king looks where he is a boss. */
export interface KingLook {
  readonly sheet?: string;
  readonly tint?: string;
  readonly scale?: number;
  readonly badge?: string;
}

export abstract class JourneyBoardMatch extends BoardGameMatch {
  board = new VariantChessBoard();
  selected = -1;
  /** Refreshed by the game after each change of the position. */
  legal: VariantMove[] = [];
  lastMove: VariantMove | undefined;
  /** A move is being shown. */
  busy = false;
  darkKing: KingLook = {};
  fog = false;

  /** A person is to move. */
  protected abstract humanTurn(): boolean;
  /** The player has chosen a legal move. */
  protected abstract chooseMove(move: VariantMove): void;

  protected override onPick(): void {}
}
