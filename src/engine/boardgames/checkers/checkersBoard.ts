// A position of checkers, by the Brazilian rules.

/** The position as plain data, for the worker. */
export interface CheckersBoardState {
  readonly b: readonly number[];
  readonly turn: number;
  readonly quiet: number;
  readonly rules: { readonly forced: boolean };
}

export interface CheckersMove {
  readonly from: number;
  readonly path: readonly number[];
  readonly caps: readonly number[];
  readonly piece: number;
  readonly promote: boolean;
}

export class CheckersBoard {
  static from(_state: CheckersBoardState): CheckersBoard {
    return new CheckersBoard();
  }
}
