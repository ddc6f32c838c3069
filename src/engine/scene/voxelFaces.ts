// The faces of many boxes as one geometry: which of them can be seen, and how they are written down.
import { Box3, BufferAttribute, BufferGeometry, Sphere } from 'three';

/** Numbers a box: its centre, its size, and its colour in the renderer's linear space. */
export const boxFields = 9;

/** A box's faces in their order, one bit each. Right is +x, the front +z. */
export const faceBits = { right: 1, left: 2, top: 4, bottom: 8, front: 16, back: 32 } as const;

interface Face {
  readonly bit: number;
  readonly axis: 0 | 1 | 2;
  readonly side: 1 | -1;
  /** Of its four corners, counter-clockwise from outside. */
  readonly signs: readonly number[];
}

const { right, left, top, bottom, front, back } = faceBits;
const faces: readonly Face[] = [
  { bit: right, axis: 0, side: 1, signs: [1, -1, 1, 1, -1, -1, 1, 1, -1, 1, 1, 1] },
  { bit: left, axis: 0, side: -1, signs: [-1, -1, -1, -1, -1, 1, -1, 1, 1, -1, 1, -1] },
  { bit: top, axis: 1, side: 1, signs: [-1, 1, 1, 1, 1, 1, 1, 1, -1, -1, 1, -1] },
  { bit: bottom, axis: 1, side: -1, signs: [-1, -1, -1, 1, -1, -1, 1, -1, 1, -1, -1, 1] },
  { bit: front, axis: 2, side: 1, signs: [-1, -1, 1, 1, -1, 1, 1, 1, 1, -1, 1, 1] },
  { bit: back, axis: 2, side: -1, signs: [1, -1, -1, -1, -1, -1, -1, 1, -1, 1, 1, -1] },
];

/** For each box the faces that touch no box of the same size, one bit each. */
export function openFaces(boxes: ArrayLike<number>): Uint8Array {
  const grid = new BoxGrid(boxes);
  const open = new Uint8Array(boxes.length / boxFields);
  for (let box = 0; box < open.length; box++) {
    let bits = 0;
    for (const { bit, axis, side } of faces) if (!grid.hasNeighbour(box, axis, side)) bits |= bit;
    open[box] = bits;
  }
  return open;
}

/** One geometry of the faces whose bits are set, with a colour at each corner. */
export function faceGeometry(boxes: ArrayLike<number>, seen: ArrayLike<number>): BufferGeometry {
  const corners = 4 * countBits(seen);
  const positions = new Float32Array(3 * corners);
  const normals = new Float32Array(3 * corners);
  const colors = new Float32Array(3 * corners);
  const { min, max } = bounds.makeEmpty();
  let at = 0;
  for (let box = 0; box < seen.length; box++) {
    const bits = read(seen, box);
    if (bits === 0) continue;
    const field = box * boxFields;
    const x = read(boxes, field);
    const y = read(boxes, field + 1);
    const z = read(boxes, field + 2);
    const halfX = read(boxes, field + 3) / 2;
    const halfY = read(boxes, field + 4) / 2;
    const halfZ = read(boxes, field + 5) / 2;
    min.set(Math.min(min.x, x - halfX), Math.min(min.y, y - halfY), Math.min(min.z, z - halfZ));
    max.set(Math.max(max.x, x + halfX), Math.max(max.y, y + halfY), Math.max(max.z, z + halfZ));
    const red = read(boxes, field + 6);
    const green = read(boxes, field + 7);
    const blue = read(boxes, field + 8);
    for (const { bit, axis, side, signs } of faces) {
      if (!(bits & bit)) continue;
      for (let sign = 0; sign < 12; sign += 3, at += 3) {
        positions[at] = x + read(signs, sign) * halfX;
        positions[at + 1] = y + read(signs, sign + 1) * halfY;
        positions[at + 2] = z + read(signs, sign + 2) * halfZ;
        normals[at + axis] = side;
        colors[at] = red;
        colors[at + 1] = green;
        colors[at + 2] = blue;
      }
    }
  }
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(positions, 3));
  geometry.setAttribute('normal', new BufferAttribute(normals, 3));
  geometry.setAttribute('color', new BufferAttribute(colors, 3));
  geometry.setIndex(new BufferAttribute(quadIndices(corners), 1));
  // Looking through all corners for the smallest one would take as long as all the rest.
  geometry.boundingSphere = bounds.getBoundingSphere(new Sphere());
  return geometry;
}

const bounds = new Box3();

/** Finds boxes by size and place, without a key object for any of them. */
class BoxGrid {
  /** Four numbers a box: its place in quarters of its size, and its size to the nearest 64th. */
  private readonly cells: Int32Array;
  /** Box numbers from 1 on, each in the first free slot from its hash on; 0 is free. */
  private readonly slots: Int32Array;

  constructor(boxes: ArrayLike<number>) {
    const count = boxes.length / boxFields;
    this.cells = new Int32Array(count * 4);
    this.slots = new Int32Array(2 ** Math.ceil(Math.log2(2 * count + 1)));
    for (let box = 0; box < count; box++) this.enter(boxes, box);
  }

  /** Whether a box of the same size touches this one on that side. */
  hasNeighbour(box: number, axis: 0 | 1 | 2, side: 1 | -1): boolean {
    const { cells, slots } = this;
    const x = read(cells, 4 * box) + (axis === 0 ? 4 * side : 0);
    const y = read(cells, 4 * box + 1) + (axis === 1 ? 4 * side : 0);
    const z = read(cells, 4 * box + 2) + (axis === 2 ? 4 * side : 0);
    const size = cells[4 * box + 3];
    for (let slot = this.firstSlot(x, y, z); slots[slot] !== 0; slot = this.nextSlot(slot)) {
      const at = 4 * (read(slots, slot) - 1);
      if (cells[at] === x && cells[at + 1] === y && cells[at + 2] === z && cells[at + 3] === size) return true;
    }
    return false;
  }

  private enter(boxes: ArrayLike<number>, box: number): void {
    const { cells, slots } = this;
    let size = 0;
    for (let axis = 0; axis < 3; axis++) {
      const side = read(boxes, box * boxFields + 3 + axis);
      cells[4 * box + axis] = Math.round((4 * read(boxes, box * boxFields + axis)) / side);
      size = size * 512 + Math.round(64 * side);
    }
    cells[4 * box + 3] = size;
    let slot = this.firstSlot(read(cells, 4 * box), read(cells, 4 * box + 1), read(cells, 4 * box + 2));
    while (slots[slot] !== 0) slot = this.nextSlot(slot);
    slots[slot] = box + 1;
  }

  private firstSlot(x: number, y: number, z: number): number {
    const mixed = Math.imul(x, 73856093) ^ Math.imul(y, 19349663) ^ Math.imul(z, 83492791);
    return (mixed ^ (mixed >>> 15)) & (this.slots.length - 1);
  }

  private nextSlot(slot: number): number {
    return (slot + 1) & (this.slots.length - 1);
  }
}

/** Two triangles for every four corners. */
function quadIndices(corners: number): Uint32Array {
  const indices = new Uint32Array(1.5 * corners);
  for (let corner = 0, at = 0; corner < corners; corner += 4) {
    indices[at++] = corner;
    indices[at++] = corner + 1;
    indices[at++] = corner + 2;
    indices[at++] = corner;
    indices[at++] = corner + 2;
    indices[at++] = corner + 3;
  }
  return indices;
}

function countBits(masks: ArrayLike<number>): number {
  let count = 0;
  for (let i = 0; i < masks.length; i++) for (let rest = read(masks, i); rest > 0; rest >>= 1) count += rest & 1;
  return count;
}

function read(list: ArrayLike<number>, index: number): number {
  return list[index] ?? 0;
}
