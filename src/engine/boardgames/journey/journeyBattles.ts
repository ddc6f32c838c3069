// The battles of the journey, with their tricks, and the puzzles on its way.
import { JourneyBoardMatch } from '../variant/variantMatch';
import type { JourneyOffer, JourneyRun } from './journeyRun';

/** `home`: the card before a journey; `map`: the trail; `walk`: on the way to the next stop. */
export type JourneyMode = 'home' | 'map' | 'walk' | 'battle' | 'puzzle';

export abstract class JourneyBattles extends JourneyBoardMatch {
  run: JourneyRun | undefined;
  mode: JourneyMode = 'home';

  // What the way between the battles brings.

  /** Back to the trail, where pending rewards and the run's end open by themselves. */
  abstract enterMap(): void;
  /** The stop is done: on to the next one. */
  abstract completeStop(): void;
  abstract showRunEnd(): void;
  /** The army, over the card that is open; `back` leads there again. */
  abstract showArmy(back: () => void): void;
  /** The line with hero, hearts, crumbs and cheeses, as markup. */
  abstract topBar(): string;
  abstract gain(offer: JourneyOffer): void;
  /** Takes the figures of the trail away. */
  abstract clearMap(): void;
  /** Gives the buttons of the HUD their actions; turning the board and pausing are known. */
  abstract bindHud(actions: Readonly<Record<string, () => void>>): void;

  /** The battle at the run's next stop; a second try has the army as it was before the first. */
  startBattle(_retry = false): void {}

  /** The puzzle at the run's next stop. */
  startPuzzle(): void {}

  protected override humanTurn(): boolean {
    return false;
  }

  protected override chooseMove(): void {}
}
