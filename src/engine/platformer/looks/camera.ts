// The camera behind the hero: it turns in eighths, and goes up only with who has landed.
import { PerspectiveCamera, Vector3 } from 'three';
import { followPart } from '../../base/common';
import type { CameraState } from '../../module';
import type { Land } from '../play/land';

const eighth = Math.PI / 4;

/** Higher or lower than this beside the camera, the hero is followed through the air, too. */
const [farBelow, farAbove] = [1.5, 3.5];

export class LandCamera {
  readonly cam3d = new PerspectiveCamera(40, 16 / 9, 0.1, 600);
  /** Where it turns to. */
  private yawWant: number;
  private height: number;
  private readonly at = new Vector3();
  private readonly target = new Vector3();
  private readonly wanted = new Vector3();
  private isPlaced = false;

  constructor(
    private readonly land: Land,
    private readonly state: CameraState,
  ) {
    this.yawWant = land.camYaw;
    this.height = land.hero.body.at.y;
    this.cam3d.fov = land.config.camFov;
  }

  turn(eighths: number): void {
    this.yawWant += eighths * eighth;
  }

  /** Looks at the hero at once, as after a fall. */
  jump(): void {
    this.height = this.land.hero.body.at.y;
  }

  /** `sway` is how far it turns aside, behind a menu. */
  update(dt: number, isPlaying: boolean, sway: number): void {
    const { land, target, wanted } = this;
    const { camDistance, camElevation } = land.config;
    const { hero } = land;
    const { at } = hero.body;
    const isOver = land.goal > 0;
    land.camYaw = isPlaying ? land.camYaw + (this.yawWant - land.camYaw) * followPart(8, dt) : this.yawWant + sway;
    const apart = at.y - this.height;
    if (!isPlaying || isOver || hero.body.ground || apart < -farBelow || apart > farAbove) {
      this.height += apart * followPart(4, dt);
    }
    target.set(at.x + 0.8 * Math.sin(hero.yaw), this.height + 0.6, at.z + 0.5 * Math.cos(hero.yaw));
    const elevation = ((camElevation + (isOver ? 18 : 0)) * Math.PI) / 180;
    const distance = camDistance * (isOver ? 0.65 : 1);
    const across = distance * Math.cos(elevation);
    wanted
      .set(across * Math.sin(land.camYaw), distance * Math.sin(elevation), across * Math.cos(land.camYaw))
      .add(target);
    this.at.lerp(wanted, this.isPlaced ? followPart(6, dt) : 1);
    this.isPlaced = true;
    this.cam3d.position.copy(this.at);
    // It looks the same way while it is still on its way there.
    this.cam3d.lookAt(target.sub(wanted).add(this.at));
    this.state.yaw = land.camYaw;
  }
}
