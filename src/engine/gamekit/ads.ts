// The ways on from a card that lead through an ad. The player may have gone elsewhere by the time it ends.
import type { EngineHooks } from '../module';

export class AdBreaks {
  /** Where an ad has begun that has not ended. */
  private left: unknown;

  /** `place` tells where the player is: the open card, or anything else that is another one when he has gone on. */
  constructor(
    private readonly host: Pick<EngineHooks, 'interstitial' | 'rewarded'>,
    private readonly place: () => unknown,
  ) {}

  /** Goes on after a break for an ad, also when none comes. */
  afterAd(next: () => void): void {
    const goOn = this.leave(next);
    if (goOn) this.host.interstitial().then(goOn, goOn);
  }

  /**
   * Shows an ad that is watched for a reward. Who has earned it gets it by `book`, wherever he is by then; `next` shows
   * how it went. An ad that fails earns nothing.
   */
  offerReward(book: () => void, next: (isEarned: boolean) => void): void {
    let isEarned = false;
    const goOn = this.leave(() => next(isEarned));
    if (!goOn) return;
    const take = (earned: boolean): void => {
      isEarned = earned;
      if (earned) book();
    };
    this.host.rewarded().then(take).then(goOn, goOn);
  }

  /** The way on from here, for who is still here then. None while the player waits for another ad. */
  private leave(next: () => void): (() => void) | undefined {
    const here = this.place();
    if (here === undefined || here === this.left) return undefined;
    this.left = here;
    return () => {
      if (this.left === here) this.left = undefined;
      if (this.place() === here) next();
    };
  }
}
