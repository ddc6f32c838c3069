// Chess problems: mates in one and in two.
import { BoardGameMatch } from '../../boardkit/boardMatch';

export class PuzzleMatch extends BoardGameMatch {
  protected override onPick(): void {}
}
