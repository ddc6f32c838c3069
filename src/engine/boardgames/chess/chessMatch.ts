// A match of chess.
import { BoardGameMatch } from '../../boardkit/boardMatch';

export class ChessMatch extends BoardGameMatch {
  protected override onPick(): void {}
}
