// Time in equal steps: a game runs, jumps and collides the same at every number of pictures a second.

/** Seconds. */
export const stepTime = 1 / 120;

/** Seconds of a long frame that are made up for; the rest is dropped, or each such frame would cause a longer one. */
const longestRun = 0.1;

/** What was pressed since the last step. */
export interface Presses {
  /** Once a frame: takes in what has been pressed. */
  read(): void;
  /** A step has acted on all presses. */
  forget(): void;
}

export class FixedSteps {
  private left = 0;

  constructor(
    private readonly step: (dt: number) => void,
    private readonly presses?: Presses,
    /** Seconds of a step, where rules were made for longer ones. */
    private readonly time = stepTime,
  ) {}

  /** How much of the next step has passed already, from 0 to 1: who is drawn that far on his way moves evenly. */
  get part(): number {
    return this.left / this.time;
  }

  /** Once a frame. A press waits for the next step, which may come frames later, and no other step sees it. */
  run(dt: number): void {
    this.presses?.read();
    this.left = Math.min(longestRun, this.left + dt);
    while (this.left >= this.time) {
      this.left -= this.time;
      this.step(this.time);
      this.presses?.forget();
    }
  }
}
