// The geometry of a figure: all its boxes in one mesh, each moving with its joint, so that an animal is one draw call.
import { BufferGeometry, Float32BufferAttribute, Uint8BufferAttribute } from 'three';
import { type AtlasRect, blockCharAtlasSize } from './atlas';
import { type Box, type Face, faces, faceTexels } from './boxes';
import { jointNames, type Triple } from './joints';

/** How far, in texels, a face keeps from the edge of its place in the atlas. */
const inset = 0.02;

/** For each face, the directions to its outside, and to its right and its top as seen from there. */
// biome-ignore format: a table
const directions: Readonly<Record<Face, { outside: Triple; right: Triple; up: Triple }>> = {
  [faces.right]:  { outside: [ 1,  0,  0], right: [ 0, 0, -1], up: [0, 1,  0] },
  [faces.left]:   { outside: [-1,  0,  0], right: [ 0, 0,  1], up: [0, 1,  0] },
  [faces.top]:    { outside: [ 0,  1,  0], right: [ 1, 0,  0], up: [0, 0, -1] },
  [faces.bottom]: { outside: [ 0, -1,  0], right: [ 1, 0,  0], up: [0, 0,  1] },
  [faces.front]:  { outside: [ 0,  0,  1], right: [ 1, 0,  0], up: [0, 1,  0] },
  [faces.back]:   { outside: [ 0,  0, -1], right: [-1, 0,  0], up: [0, 1,  0] },
};

/** Neighbouring rows or columns, `from` up to `to`, that are filled alike: between `first` and `last`. */
interface Span {
  readonly from: number;
  to: number;
  readonly first: number;
  readonly last: number;
}

/** A part of a face, measured from its upper left, and how deep in the box it lies. All in parts of the box's sizes. */
interface Patch {
  readonly face: Face;
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
  readonly depth: number;
}

/** The boxes as one geometry whose points follow the joints; `rectOf` tells where a face is painted. */
export function skinGeometry(boxes: readonly Box[], rectOf: (box: Box, face: Face) => AtlasRect): BufferGeometry {
  const positions: number[] = [];
  const normals: number[] = [];
  const uvs: number[] = [];
  const joints: number[] = [];
  const index: number[] = [];
  for (const box of boxes) {
    const joint = jointNames.indexOf(box.joint);
    for (const patch of patchesOf(box)) {
      const rect = rectOf(box, patch.face);
      const corner = joints.length / 4;
      index.push(corner, corner + 2, corner + 1, corner + 2, corner + 3, corner + 1);
      for (const y of [patch.top, patch.bottom]) {
        for (const x of [patch.left, patch.right]) {
          positions.push(...pointOf(box, patch, x, y));
          normals.push(...directions[patch.face].outside);
          uvs.push(...atlasPoint(rect, x, y));
          joints.push(joint, 0, 0, 0);
        }
      }
    }
  }
  const geometry = new BufferGeometry();
  geometry.setIndex(index);
  geometry.setAttribute('position', new Float32BufferAttribute(positions, 3));
  geometry.setAttribute('normal', new Float32BufferAttribute(normals, 3));
  geometry.setAttribute('uv', new Float32BufferAttribute(uvs, 2));
  geometry.setAttribute('skinIndex', new Uint8BufferAttribute(joints, 4));
  const weights = joints.map((_, i) => (i % 4 === 0 ? 1 : 0));
  geometry.setAttribute('skinWeight', new Uint8BufferAttribute(weights, 4));
  return geometry;
}

/** What one sees of a box: its six faces, or more where texels of its front are left out. */
function patchesOf(box: Box): Patch[] {
  const [width, height] = faceTexels(box.size, faces.front);
  const isFilled = (x: number, y: number) => box.paint(faces.front, x, y, width, height) !== null;
  const rows = spansOf(height, width, (row, column) => isFilled(column, row));
  const columns = spansOf(width, height, isFilled);
  return [
    ...rows.flatMap(({ from: top, to: bottom, first, last }) => [
      { face: faces.front, left: first, right: last, top, bottom, depth: 0 },
      { face: faces.back, left: 1 - last, right: 1 - first, top, bottom, depth: 0 },
      { face: faces.left, left: 0, right: 1, top, bottom, depth: first },
      { face: faces.right, left: 0, right: 1, top, bottom, depth: 1 - last },
    ]),
    ...columns.flatMap(({ from: left, to: right, first, last }) => [
      { face: faces.top, left, right, top: 0, bottom: 1, depth: first },
      { face: faces.bottom, left, right, top: 0, bottom: 1, depth: 1 - last },
    ]),
  ];
}

/** Each line of texels is filled without a gap, or empty. */
function spansOf(lines: number, length: number, isFilled: (line: number, at: number) => boolean): Span[] {
  const spans: Span[] = [];
  for (let line = 0; line < lines; line++) {
    const filled = Array.from({ length }, (_, at) => isFilled(line, at));
    if (!filled.includes(true)) continue;
    const first = filled.indexOf(true) / length;
    const last = (filled.lastIndexOf(true) + 1) / length;
    const before = spans.at(-1);
    const to = (line + 1) / lines;
    if (before?.first === first && before.last === last) before.to = to;
    else spans.push({ from: line / lines, to, first, last });
  }
  return spans;
}

function pointOf({ size, at }: Box, { face, depth }: Patch, x: number, y: number): Triple {
  const { outside, right, up } = directions[face];
  const along = (axis: 0 | 1 | 2) =>
    at[axis] + size[axis] * (outside[axis] * (0.5 - depth) + right[axis] * (x - 0.5) + up[axis] * (0.5 - y));
  return [along(0), along(1), along(2)];
}

/** The atlas is stored from its top row on, so its second coordinate grows downwards. */
function atlasPoint([left, top, width, height]: AtlasRect, x: number, y: number): [u: number, v: number] {
  const u = left + inset + x * (width - 2 * inset);
  const v = top + inset + y * (height - 2 * inset);
  return [u / blockCharAtlasSize, v / blockCharAtlasSize];
}
