// The feel of a jump, which the body of the side view and the free isometric one share.
import type { ControllerEvent, ControllerInput } from './controllers';
import { platformPhysics as physics } from './platformPhysics';

export abstract class Jumper {
  vy = 0;
  grounded = false;
  /** Jumps it may make in the air, and those that are left. */
  airJumps = 0;
  airLeft = 0;
  /** Seconds for which a press of the jump button is remembered, and the ground still counts after leaving it. */
  jumpBuf = 0;
  coyote = 0;
  /** It rises from a jump that letting go of the button shortens. */
  canCut = false;
  protected readonly events: ControllerEvent[] = [];

  pressJump(): void {
    this.jumpBuf = physics.jumpBuffer;
  }

  /** Counts down what is left for a jump. True when the button was pressed for this very step. */
  protected countDownJump(dt: number): boolean {
    const freshPress = this.jumpBuf >= physics.jumpBuffer - 0.000001;
    this.jumpBuf = Math.max(0, this.jumpBuf - dt);
    this.coyote = this.grounded ? physics.coyoteTime : Math.max(0, this.coyote - dt);
    return freshPress;
  }

  protected leap(speed: number, event: ControllerEvent): void {
    this.vy = speed;
    this.jumpBuf = 0;
    this.canCut = true;
    this.events.push(event);
  }

  protected cutJump(input: Pick<ControllerInput, 'held'>): void {
    if (this.canCut && this.vy > 0 && !input.held('jump')) {
      this.vy *= physics.jumpCut;
      this.canCut = false;
    }
    if (this.vy <= 0) this.canCut = false;
  }
}
