// Leads the camera to a place of the court that is seen from nearby, and back to the whole.
import { Vector3 } from 'three';

/** For sports in which nobody has to run meanwhile. */
export interface CloseUp {
  /** From the middle of the court. */
  readonly x: number;
  readonly z: number;
  /** Of the height that shows the whole court. */
  readonly zoom: number;
}

/** What the camera shows. */
export interface Seen {
  /** The middle of the picture. */
  readonly look: Vector3;
  /** Its height, in blocks. */
  viewH: number;
}

/** How fast the camera goes there, and back. */
const pull = 4.5;

export class CloseLook {
  private zoom = 1;
  private x = 0;
  private z = 0;
  /** Where the last frame left the middle; elsewhere, somebody has placed it anew. */
  private readonly left = new Vector3();

  /** Once a frame, after the whole court was fitted into the picture. */
  lead(dt: number, seen: Seen, wanted: CloseUp | undefined): void {
    const { look } = seen;
    const part = 1 - Math.exp(-pull * dt);
    const isOurs = look.equals(this.left);
    const [x, z] = [isOurs ? this.x : 0, isOurs ? this.z : 0];
    this.x += ((wanted?.x ?? 0) - this.x) * part;
    this.z += ((wanted?.z ?? 0) - this.z) * part;
    this.zoom += ((wanted?.zoom ?? 1) - this.zoom) * part;
    look.x += this.x - x;
    look.z += this.z - z;
    this.left.copy(look);
    seen.viewH *= this.zoom;
  }
}
