// A match of checkers.
import { BoardGameMatch } from '../../boardkit/boardMatch';

export class CheckersMatch extends BoardGameMatch {
  protected override onPick(): void {}
}
