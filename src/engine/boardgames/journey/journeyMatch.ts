// The mouse's journey, an adventure in chess: its beginning, the trail with its stops, and its end.
import { JourneyBattles } from './journeyBattles';

export class JourneyMatch extends JourneyBattles {
  override enterMap(): void {}
  override completeStop(): void {}
  override showRunEnd(): void {}
  override showArmy(): void {}
  override topBar(): string {
    return '';
  }
  override gain(): void {}
  override clearMap(): void {}
  override bindHud(): void {}
}
