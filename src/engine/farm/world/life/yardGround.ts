// What stands in a yard: huts, troughs and trees, read from the building's own look, for the animals to walk round.
import { Box3, type Material, Matrix4, Mesh, type Object3D, SkinnedMesh, Vector3 } from 'three';
import type { Point } from '../../core/math';
import type { Yard } from './strolling';

/** The numbers of the small squares of the ground in which something stands. */
export type YardGround = ReadonlySet<number>;

const squareSize = 0.15;
/** What is lower is ground, what is higher hangs over the animals. */
const lowest = 0.16;
const highest = 0.5;
/** Half as wide as an animal. */
const bodyRoom = 0.2;

const corner = new Vector3();
const triangle = new Box3();
const one = new Vector3(1, 1, 1);

export function yardGround(building: Object3D, yard: Yard): YardGround {
  const taken = new Set<number>();
  building.updateWorldMatrix(true, true);
  // A new building is still small when its animals come.
  const grown = new Matrix4().compose(building.position, building.quaternion, one);
  grown.multiply(building.matrixWorld.clone().invert());
  building.traverse(part => {
    if (!(part instanceof Mesh) || part instanceof SkinnedMesh || (part.material as Material).transparent) return;
    takeSquares(part, grown.clone().multiply(part.matrixWorld), yard, taken);
  });
  return taken;
}

/** Whether an animal can go straight from one place to the other. */
export function isWayFree(ground: YardGround, from: Readonly<Point>, to: Readonly<Point>): boolean {
  const steps = Math.ceil(Math.hypot(to.x - from.x, to.z - from.z) / squareSize) || 1;
  for (let i = 0; i <= steps; i++) {
    const part = i / steps;
    if (ground.has(squareAt(from.x + part * (to.x - from.x), from.z + part * (to.z - from.z)))) return false;
  }
  return true;
}

/** Takes the squares under every triangle that an animal would run into. */
function takeSquares({ geometry }: Mesh, matrix: Matrix4, { x0, z0, w, d }: Yard, taken: Set<number>): void {
  const positions = geometry.getAttribute('position');
  const count = geometry.index?.count ?? positions.count;
  for (let first = 0; first < count; first += 3) {
    triangle.makeEmpty();
    for (let i = first; i < first + 3; i++) {
      corner.fromBufferAttribute(positions, geometry.index?.getX(i) ?? i);
      triangle.expandByPoint(corner.applyMatrix4(matrix));
    }
    const { min, max } = triangle;
    if (max.y < lowest || min.y > highest) continue;
    const column0 = Math.floor(Math.max(min.x - bodyRoom, x0) / squareSize);
    const row0 = Math.floor(Math.max(min.z - bodyRoom, z0) / squareSize);
    const column1 = Math.floor(Math.min(max.x + bodyRoom, x0 + w) / squareSize);
    const row1 = Math.floor(Math.min(max.z + bodyRoom, z0 + d) / squareSize);
    for (let column = column0; column <= column1; column++) {
      for (let row = row0; row <= row1; row++) taken.add(squareNumber(column, row));
    }
  }
}

function squareAt(x: number, z: number): number {
  return squareNumber(Math.floor(x / squareSize), Math.floor(z / squareSize));
}

function squareNumber(column: number, row: number): number {
  return column * 65536 + row;
}
