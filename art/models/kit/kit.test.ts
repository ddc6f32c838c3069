/*
 * Checks that the kit's forms make sound solids, and that a figure written to a file and read back
 * by the game's model reader moves as posed. Each form is cut into triangles, whose signed volume
 * and shared edges are compared with what a closed, outward-facing surface must give. The figure
 * goes through writeGlb and readPlainModel, is played for one second, and is measured by its
 * bounding box.
 */
import { AnimationMixer, SkinnedMesh, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { readPlainModel } from '../../../src/engine/base/modelReader';
import type { Figure } from './figure';
import { ball, box, cutOut, gable, leaf, tube, turned } from './forms';
import { writeGlb } from './glb';
import { cross, dot, join, type Shape, type Vec3 } from './shape';
import { solidOf } from './solid';

const red = '#ff0000';

test.each<[name: string, shape: Shape, volume: number]>([
  ['box', box(1, 2, 3, red), 6],
  ['box with cut edges and a smaller top', box(1, 2, 3, red, { round: 0.1, top: 0.5 }), 3.4],
  ['ball', ball(2, 2, 2, red), 3.66],
  ['gem', ball(2, 2, 2, red, 'gem'), 1.33],
  [
    'bent tube',
    tube(
      [
        [0, 0, 0, 0.2],
        [0, 1, 0, 0.2],
        [0, 1, 1, 0],
      ],
      red,
    ),
    0.031,
  ],
  [
    'leg from hip to foot',
    tube(
      [
        [0, 1, 0, 1],
        [0.2, 0, 0, 1],
      ],
      red,
      { upright: true },
    ),
    0.7,
  ],
  ['bowl', turned('0,0 1,0 1,1 0.8,1 0.8,0.2 0,0.2', red, 24), 1.5],
  ['star', cutOut('0,0 2,1 4,0 3,2 4,4 2,3 0,4 1,2', 1, red), 8],
  ['roof', gable(2, 1, 1, red), 1],
  ['leaf', leaf(1, 0.5, red), 0.0033],
  ['mirrored and turned', box(1, 1, 1, red).turnX(20).turnY(30).turnZ(40).move(3, 0, 0).both(), 2],
])('a %s is closed and looks outward', (_, shape, volume) => {
  const triangles = solidOf(shape).map(({ corners }) => corners.map(({ at }) => at) as [Vec3, Vec3, Vec3]);
  // Each triangle makes a pyramid with the origin, counted negative when it faces the origin, so a
  // form turned inside out would sum to a negative volume.
  const enclosed = triangles.reduce((sum, [a, b, c]) => sum + dot(a, cross(b, c)) / 6, 0);
  // Dividing first makes the tolerance relative: a box of 6 may come out between about 5.7 and
  // 6.3.
  expect(enclosed / volume).toBeCloseTo(1, 1);

  // Rounded to five decimals, so that corners reckoned by different routes still match.
  const key = (from: Vec3 | undefined, to: Vec3 | undefined): string =>
    [from, to].map(place => place?.map(part => Math.round(part * 1e5) + 0).join()).join(' ');
  const edges = triangles.flatMap(corners => corners.map((corner, i) => [corner, corners[(i + 1) % 3]] as const));
  const known = new Set(edges.map(([from, to]) => key(from, to)));
  // Neighbours that face the same way run along their common edge in opposite directions; an edge
  // without its reverse borders a hole or a flipped triangle.
  expect(edges.filter(([from, to]) => !known.has(key(to, from)))).toEqual([]);
});

test('a figure moves in the game as its poses say', () => {
  const figure: Figure = {
    shape: join(box(1, 1, 1, red).on('body'), box(0.2, 1, 0.2, red).move(0, 1, 0).on('arm')),
    joints: { body: { at: [0, 0, 0] }, arm: { at: [0, 1, 0], parent: 'body' } },
    clips: [
      { name: 'wave', seconds: 2, pose: part => ({ body: { move: [0, part, 0] }, arm: { turn: [0, 0, part * 180] } }) },
    ],
  };
  const file = writeGlb(figure);
  const model = readPlainModel(new Uint8Array(file).buffer);
  const mesh = model?.root.getObjectByProperty('type', 'SkinnedMesh');
  if (!model || !(mesh instanceof SkinnedMesh) || !model.clips[0]) throw new Error('no figure');
  const mixer = new AnimationMixer(model.root);
  mixer.clipAction(model.clips[0]).play();
  mixer.update(1);
  // The mixer sets only local transforms; the skinned box is reckoned from the bones' world
  // matrices, which would otherwise be out of date.
  model.root.updateMatrixWorld(true);
  mesh.computeBoundingBox();
  // Half way: the arm points to the left, half a unit higher than it began.
  expect(mesh.boundingBox?.min.distanceTo(new Vector3(-1, 0.5, -0.5))).toBeLessThan(0.02);
  // The top is the arm's side: joint height 1, plus 0.5 from the body, plus half the arm's width,
  // 0.1.
  expect(mesh.boundingBox?.max.distanceTo(new Vector3(0.5, 1.6, 0.5))).toBeLessThan(0.02);
});
