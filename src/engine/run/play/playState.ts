// What only the engine's own play remembers from one frame to the next.
import { Vector3 } from 'three';
import type { ComponentRecord } from '../../level/definition';
import type { Checkpoint } from '../engine';

export class PlayState {
  /** Scaled time that no fixed step has used yet. */
  acc = 0;
  /** Where the free isometric controller stood before its last step. */
  readonly before = new Vector3();
  /** What the controller is told in each step, and the component list that it was made from. */
  params: ComponentRecord = { type: '' };
  paramsFrom: readonly ComponentRecord[] | undefined;
  /** The debug keys have lifted the player off the ground. */
  flying = false;
  /** The player has fallen and still has to be put back. */
  respawnDue = false;
  /** Where a player who fell comes back, when it is not the last checkpoint. */
  respawnAt: Checkpoint | undefined;
  /** Run time of the last hint that the portal is closed. */
  portalNagT = Number.NEGATIVE_INFINITY;
  /** Run time of the end of the last talk. */
  talkedT = Number.NEGATIVE_INFINITY;
  /** Run time of the last chime for something that came clean. */
  chimeT = Number.NEGATIVE_INFINITY;
  /** Where the follow camera looked in the last frame, and the seconds for which the player's choice of it holds. */
  seenYaw = 0;
  chosenT = 0;
  /** Seconds for which the level's greeting still shows. They pass with the frames: a slow device needs its time. */
  greetingT = 0;
  /** What the camera shows for some seconds in the player's place, as long as the player stays where he was. */
  readonly glance = { at: new Vector3(), from: new Vector3(), left: 0 };
  /** The hint of what the player stands next to. */
  hint = '';

  /** The clock of a run starts anew, and so does what was told by it. */
  startRun(): void {
    this.portalNagT = this.talkedT = this.chimeT = Number.NEGATIVE_INFINITY;
    this.hint = '';
    this.respawnAt = undefined;
    this.glance.left = 0;
  }
}
