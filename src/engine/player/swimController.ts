// Swims freely in all directions, relative to the camera, and slides along what is solid.
import type { BlockWorld } from '../level/blockWorld';
import type { ComponentRecord } from '../level/definition';
import { numberOf } from '../level/values';
import { groundWay } from '../level/views';
import type { ControllerEvent, ControllerInput, PlayerController } from './controllers';
import { smoothDampAngle } from './movement';

const dashSeconds = 0.35;
/** Blocks a second that an idle swimmer sinks, where there is gravity. */
const sinkSpeed = 0.6;

export class SwimController implements PlayerController {
  x = 0;
  y = 0;
  z = 0;
  /** The swimmer is a ball of this radius. */
  readonly r = 0.38;
  /** Where it looks, in radians; 0 is along +z. Not wrapped. */
  heading = 0;
  headingVel = 0;
  /** Seconds left of a dash, seconds until the next one, and how long the last one took to come back. */
  dashLeft = 0;
  dashCooldown = 0;
  cooldownMax = 1.6;
  moving = false;
  /** What pickups add to its speed: 0 to 0.5. */
  speedBonus = 0;
  facing: -1 | 1 = 1;
  private readonly events: ControllerEvent[] = [];

  spawnAt(x: number, y: number, z: number, heading = 0): void {
    this.x = x;
    this.y = y;
    this.z = z;
    this.heading = heading;
    this.headingVel = this.dashLeft = this.dashCooldown = 0;
  }

  step(
    dt: number,
    input: ControllerInput,
    world: BlockWorld,
    yaw: number,
    params: ComponentRecord,
  ): readonly ControllerEvent[] {
    this.events.length = 0;
    const right = held(input, 'right') - held(input, 'left');
    const ahead = held(input, 'forward') - held(input, 'back');
    const up = held(input, 'ascend') - held(input, 'descend');
    this.moving = right !== 0 || ahead !== 0 || up !== 0;
    if (right !== 0) this.facing = right > 0 ? 1 : -1;

    this.dashCooldown = Math.max(0, this.dashCooldown - dt);
    this.dashLeft = Math.max(0, this.dashLeft - dt);
    if (this.moving && params.dash !== false && this.dashCooldown === 0 && input.hit('dash')) this.dash(params);

    if (this.moving) {
      const { x: dx, z: dz } = groundWay(right, ahead, yaw);
      if (right !== 0 || ahead !== 0) {
        this.heading = smoothDampAngle(this.heading, Math.atan2(dx, dz), this, numberOf(params, 'turn', 0.1), dt);
      }
      const way = (this.speed(params) * dt) / Math.hypot(dx, up, dz);
      this.move(world, dx * way, up * way, dz * way);
    } else if (params.gravity === true) {
      this.move(world, 0, -sinkSpeed * dt, 0);
    }
    return this.events;
  }

  private dash(params: ComponentRecord): void {
    this.dashLeft = dashSeconds;
    this.dashCooldown = this.cooldownMax = numberOf(params, 'dashCooldown', 1.6);
    this.events.push({ type: 'dash' });
  }

  private speed(params: ComponentRecord): number {
    const dashing = this.dashLeft > 0 ? numberOf(params, 'dashSpeed', 2.6) : 1;
    return numberOf(params, 'speed', 3) * (1 + this.speedBonus) * dashing;
  }

  /** One axis after the other, so that a wall stops only what goes into it. */
  private move(world: BlockWorld, dx: number, dy: number, dz: number): void {
    const { x, z } = this;
    // What has become solid about it lets it out again.
    const caught = world.sphereSolid(this.x, this.y, this.z, this.r);
    if (caught || !world.sphereSolid(this.x + dx, this.y, this.z, this.r)) this.x += dx;
    if (caught || !world.sphereSolid(this.x, this.y + dy, this.z, this.r)) this.y += dy;
    if (caught || !world.sphereSolid(this.x, this.y, this.z + dz, this.r)) this.z += dz;

    const way = Math.hypot(dx, dz);
    if (Math.hypot(this.x - x, this.z - z) > way / 2 || way === 0) return;
    this.slip(world, dx, dz, dz, 0, -dx) ||
      this.slip(world, dx, dz, -dz, 0, dx) ||
      this.slip(world, dx, dz, 0, way, 0) ||
      this.slip(world, dx, dz, 0, -way, 0);
  }

  /** Whoever hangs on an edge gives way to the side on which the way goes on. True if it did. */
  private slip(world: BlockWorld, dx: number, dz: number, sideX: number, sideY: number, sideZ: number): boolean {
    const { r, x, y, z } = this;
    const width = (2 * r) / Math.hypot(dx, dz);
    if (world.sphereSolid(x + width * (dx + sideX), y + width * sideY, z + width * (dz + sideZ), r)) return false;
    if (world.sphereSolid(x + sideX, y + sideY, z + sideZ, r)) return false;
    this.x += sideX;
    this.y += sideY;
    this.z += sideZ;
    return true;
  }
}

function held(input: ControllerInput, action: string): number {
  return input.held(action) ? 1 : 0;
}
