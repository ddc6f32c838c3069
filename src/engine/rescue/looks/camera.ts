// The camera at the side: it goes along with the hero, round and round where the level is a ring.
import { MathUtils, PerspectiveCamera } from 'three';
import { followPart } from '../../base/common';
import type { CameraState } from '../../module';
import type { Rescue } from '../play/rescue';

/** Degrees: how wide it sees, and how far down it looks. */
const lenses: Readonly<Record<string, readonly [fov: number, tilt: number]>> = {
  pixel: [10, 0],
  blocos: [32, 14],
};
const usualLens = [24, 10] as const;

export class RescueCamera {
  readonly cam3d = new PerspectiveCamera(10, 16 / 9, 1, 2000);
  x: number;
  y: number;
  private readonly tilt: number;

  constructor(
    private readonly rescue: Rescue,
    private readonly state: CameraState,
    private readonly look: string,
  ) {
    const { config, hb, ring } = rescue;
    // `hasOwn` keeps a look named like something every object inherits from being taken for a
    // lens; it gets the usual one.
    const [fov, tilt] = (Object.hasOwn(lenses, look) && lenses[look]) || usualLens;
    this.cam3d.fov = fov;
    this.tilt = MathUtils.degToRad(tilt);
    this.x = hb.x;
    this.y = ring.lo + config.viewH / 2;
  }

  /** Behind the title it goes on along the level by itself. */
  update(dt: number, isPlaying: boolean): void {
    const { config, face, hb, ring, start } = this.rescue;
    const { viewH } = config;
    const { aspect, fov } = this.cam3d;
    if (isPlaying) {
      const wanted = hb.x + 1.2 * face;
      // A gap of more than half a ring is jumped at once instead of glided across: with a width of
      // 40, 21 is jumped and 19 is eased.
      const isFar = Math.abs(wanted - this.x) > ring.width / 2;
      this.x += (wanted - this.x) * (isFar ? 1 : followPart(5, dt));
    } else this.x += 1.2 * dt;
    const base = this.look === 'pixel' ? ring.lo : start.y - 1.5;
    // A level lower than the view is held still, since the clamp would have its limits crossed.
    // With base 0 and a view of 12, a top of 10 gives 6, and a top of 30 allows 6 to 24.
    const isLow = ring.hi - base <= viewH;
    const height = isLow ? base + viewH / 2 : MathUtils.clamp(hb.y + 1, base + viewH / 2, ring.hi - viewH / 2);
    this.y += (height - this.y) * followPart(4, dt);
    if (!ring.wraps) this.keepInside((viewH * aspect) / 2);
    // From here exactly `viewH` fits the height of the picture: 12 blocks at 10 degrees need about
    // 68.6.
    const distance = viewH / 2 / Math.tan(MathUtils.degToRad(fov) / 2);
    this.cam3d.position.set(this.x, this.y + Math.sin(this.tilt) * distance, Math.cos(this.tilt) * distance);
    this.cam3d.lookAt(this.x, this.y, 0);
    this.state.target.set(this.x, this.y, 0);
    this.state.viewH = viewH;
  }

  private keepInside(half: number): void {
    const { width, x0 } = this.rescue.ring;
    // Cells are centred on whole numbers, so the level begins half a block before `x0`. With `x0`
    // 0, width 40 and half 10, x stays within 9.5 and 29.5; a level narrower than the view is
    // centred.
    const [first, last] = [x0 - 0.5 + half, x0 + width - 0.5 - half];
    this.x = first > last ? (first + last) / 2 : MathUtils.clamp(this.x, first, last);
  }
}
