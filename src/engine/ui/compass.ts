// The compass: a needle that stays north while the world turns, between the keys that turn it.
import { layer } from './markup';
import { actionGlyph } from './uiText';

export class Compass {
  readonly el = layer('compass');
  private readonly needle = layer('needle');
  private readonly left = document.createElement('small');
  private readonly right = document.createElement('small');
  private yaw = 0;

  constructor() {
    const dial = layer('dial');
    dial.append(this.needle);
    this.el.append(this.left, dial, this.right);
  }

  /** Writes the keys of the player's device. */
  refresh(): void {
    this.left.textContent = actionGlyph('rotateLeft') ?? '';
    this.right.textContent = actionGlyph('rotateRight') ?? '';
  }

  /** The camera looks along this yaw, in radians. */
  setYaw(yaw: number): void {
    if (yaw === this.yaw) return;
    this.yaw = yaw;
    this.needle.style.rotate = `${(-yaw * 180) / Math.PI}deg`;
  }
}
