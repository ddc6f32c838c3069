// A body among the level's blocks: a box that runs, jumps and falls, and stops at what is solid.
import { Vector3, type Vector3Like } from 'three';
import type { BlockWorld } from '../level/blockWorld';
import { roundCell } from '../level/views';

type Axis = 'x' | 'y' | 'z';

/** Something solid that is no block, as a crate or a floor that moves. The game moves it, and who has it as `ground`. */
export interface SolidBox {
  readonly min: Readonly<Vector3Like>;
  readonly max: Readonly<Vector3Like>;
}

/** What a body has run into. */
export type Obstacle = SolidBox | 'block';

/** Bodies never touch exactly: rounding would put them into what they stand on. */
const gap = 0.0001;
/** A box that reaches less than this into a cell doesn't lie in it. */
const edge = gap / 2;

/** Whoever is deeper in something than this, as in a block that has just appeared, may still walk out of it. */
const deepest = 0.3;

export class BlockBody {
  /** Its middle. */
  readonly at = new Vector3();
  /** Blocks a second. */
  readonly speed = new Vector3();
  /** What it stands on, has hit its head on, and was stopped by on its way, each in the last move. */
  ground: Obstacle | undefined;
  ceiling: Obstacle | undefined;
  wall: Obstacle | undefined;

  private readonly before = new Vector3();

  /** `half` is its size from the middle to the sides. */
  constructor(
    private readonly world: Pick<BlockWorld, 'solid3'>,
    readonly half: Readonly<Vector3Like>,
    private readonly boxes: readonly SolidBox[] = [],
  ) {}

  /** Puts it somewhere, where it stands still. */
  place({ x, y, z }: Readonly<Vector3Like>): void {
    this.at.set(x, y, z);
    this.before.copy(this.at);
    this.speed.set(0, 0, 0);
    this.ground = this.ceiling = this.wall = undefined;
  }

  /**
   * Once a step, after the game has set the speed, gravity too: a body is on the ground only as long as something pulls
   * it down. It goes along one axis after the other, so that a wall stops only what goes into it.
   */
  move(dt: number): void {
    const { speed } = this;
    this.before.copy(this.at);
    const isFalling = speed.y <= 0;
    const atSide = this.moveAlong('x', speed.x * dt);
    this.wall = this.moveAlong('z', speed.z * dt) ?? atSide;
    const hit = this.moveAlong('y', speed.y * dt);
    this.ground = isFalling ? hit : undefined;
    this.ceiling = isFalling ? undefined : hit;
  }

  /** Where its soles are drawn between the last two steps; `part` is that of `FixedSteps`. */
  feet(part: number, out: Vector3): Vector3 {
    out.lerpVectors(this.before, this.at, part);
    out.y -= this.half.y;
    return out;
  }

  /** Moves it by less than a block, up to the nearest thing in its way, which is given. There it loses its speed. */
  moveAlong(axis: Axis, way: number): Obstacle | undefined {
    if (way === 0) return undefined;
    const { at, boxes, half } = this;
    const side = Math.sign(way);
    const from = at[axis] + side * half[axis];
    at[axis] += way;
    let room = this.roomToBlocks(axis, side, from);
    let hit: Obstacle | undefined = room === Number.POSITIVE_INFINITY ? undefined : 'block';
    for (const box of boxes) {
      const boxRoom = side * ((side > 0 ? box.min : box.max)[axis] - from);
      if (boxRoom < -deepest || boxRoom >= room || !this.overlaps(box)) continue;
      room = boxRoom;
      hit = box;
    }
    if (!hit) return undefined;
    at[axis] = from + side * (room - half[axis] - gap);
    this.speed[axis] = 0;
    return hit;
  }

  /** How far it was from the nearest block that it now lies in; nothing limits it where there is none. */
  private roomToBlocks(axis: Axis, side: number, from: number): number {
    const { at, half, world } = this;
    const lastX = this.lastCell('x');
    const lastY = this.lastCell('y');
    const lastZ = this.lastCell('z');
    let room = Number.POSITIVE_INFINITY;
    for (let x = roundCell(at.x - half.x + edge); x <= lastX; x++) {
      for (let y = roundCell(at.y - half.y + edge); y <= lastY; y++) {
        for (let z = roundCell(at.z - half.z + edge); z <= lastZ; z++) {
          if (!world.solid3(x, y, z)) continue;
          const middle = axis === 'x' ? x : axis === 'y' ? y : z;
          const cellRoom = side * (middle - from) - 0.5;
          if (cellRoom >= -deepest && cellRoom < room) room = cellRoom;
        }
      }
    }
    return room;
  }

  private lastCell(axis: Axis): number {
    return roundCell(this.at[axis] + this.half[axis] - edge);
  }

  private overlaps({ max, min }: SolidBox): boolean {
    const { at, half } = this;
    return (
      Math.abs(2 * at.x - min.x - max.x) < max.x - min.x + 2 * half.x &&
      Math.abs(2 * at.y - min.y - max.y) < max.y - min.y + 2 * half.y &&
      Math.abs(2 * at.z - min.z - max.z) < max.z - min.z + 2 * half.z
    );
  }
}
