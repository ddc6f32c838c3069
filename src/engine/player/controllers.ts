// What every way of moving the player has in common.
import type { BlockWorld } from '../level/blockWorld';
import type { ComponentRecord } from '../level/definition';

/** What happened to the player in one step. */
export type ControllerEvent =
  | { readonly type: 'jump' | 'doublejump' | 'bounce' | 'dash' | 'hazard' | 'fell' }
  | { readonly type: 'land' /** Downward speed on landing. */; readonly impact: number }
  | { readonly type: 'walljump' /** Side of the wall on the screen. */; readonly dir: -1 | 1 };

export interface ControllerInput {
  held(action: string): boolean;
  /** Pressed in this frame. */
  hit(action: string): boolean;
}

/** A controller that moves freely in the world instead of in the plane of the view. */
export interface PlayerController {
  // The player's centre, in the world.
  readonly x: number;
  readonly y: number;
  readonly z: number;
  /** The run pose shows. */
  readonly moving: boolean;
  readonly facing: -1 | 1;
  /** Moves one step. `yaw` is the camera's, so that "forward" is away from the viewer. The list is reused. */
  step(
    dt: number,
    input: ControllerInput,
    world: BlockWorld,
    yaw: number,
    params: ComponentRecord,
  ): readonly ControllerEvent[];
}
