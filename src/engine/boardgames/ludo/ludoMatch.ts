// A match of ludo.
import { BoardGameMatch } from '../../boardkit/boardMatch';

export class LudoMatch extends BoardGameMatch {
  protected override onPick(): void {}
}
