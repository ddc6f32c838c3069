/*
 * Builds small scenes of coloured boxes and checks what melting leaves of them. Two tests run
 * bakeStatic, which changes the tree below its root, and look at the remaining children, the
 * colours, the extent and the places. The last one runs mergeMeshes, which must fill a target and
 * leave its sources alone. Expected numbers follow from box sizes and positions, so changing a
 * scene means working them out again.
 */
import {
  AnimationMixer,
  Group,
  IcosahedronGeometry,
  Mesh,
  MeshBasicMaterial,
  type Object3D,
  PlaneGeometry,
  Vector3,
} from 'three';
import { expect, test } from 'vitest';
import { bakeStatic, mergeMeshes, movingParts } from './baking';
import { addBox, addShape, paintedMaterial } from './boxes';

const red = '#ff0000';
const green = '#00ff00';

function placeOf(object: Object3D): number[] {
  return object.getWorldPosition(new Vector3()).toArray();
}

/** Positive while the faces look outwards. */
function volumeOf({ geometry }: Mesh): number {
  const { position } = geometry.attributes;
  // Spells out the triangles by the index; a geometry without one gives no corners and a volume of
  // 0.
  const corners = Array.from(geometry.index?.array ?? [], i => new Vector3().fromBufferAttribute(position as never, i));
  let volume = 0;
  for (let i = 0; i < corners.length; i += 3) {
    const [a, b, c] = corners.slice(i, i + 3);
    // Adds the signed volume of the tetrahedron between the origin and each triangle. A closed
    // unit box sums to 1, or to -1 when its faces look inwards.
    if (a && b && c) volume += a.dot(b.clone().cross(c)) / 6;
  }
  return volume;
}

test('shapes of many colours become one mesh in the space of the root', () => {
  const root = new Group();
  // Moved and turned, so that positions left in world space would fail the checks below.
  root.position.set(5, 1, 0);
  root.rotation.y = 1;
  addBox(1, 1, 1, red, -2, 0, 0, root);
  const mirrored = new Group();
  // Mirroring puts the shapes at x 2 and 4 and reverses the winding of their triangles, which
  // melting has to turn back.
  mirrored.scale.x = -1;
  root.add(mirrored);
  addBox(1, 1, 1, green, -2, 0, 0, mirrored);
  addShape(new IcosahedronGeometry(0.5), green, -4, 0, 0, mirrored);
  bakeStatic(root);

  expect(root.children).toHaveLength(1);
  const melted = root.children[0] as Mesh;
  expect(melted.material).toBe(paintedMaterial());
  const { position, color } = melted.geometry.attributes;
  for (let i = 0; i < (position?.count ?? 0); i++) {
    expect([color?.getX(i), color?.getY(i)]).toEqual((position?.getX(i) ?? 0) < 0 ? [1, 0] : [0, 1]);
  }
  melted.geometry.computeBoundingBox();
  expect(melted.geometry.boundingBox?.min.x).toBeCloseTo(-2.5);
  // The two boxes alone make 2 and the ball adds a little; mirrored shapes left inside out would
  // be subtracted.
  expect(volumeOf(melted)).toBeGreaterThan(2);
});

test('what moves, shows another material or hangs on a melted part stays where it is', () => {
  const root = new Group();
  const wall = addBox(1, 2, 1, red, 0, 1, 0, root);
  addBox(1, 1, 1, green, 2, 0.5, 0, root);
  const lamp = new Mesh(new PlaneGeometry(), new MeshBasicMaterial());
  lamp.position.set(0, 1, 1);
  wall.add(lamp);
  const [blade, animal, hidden] = [new Group(), new Group(), new Group()];
  for (const group of [blade, animal, hidden]) {
    addBox(1, 1, 1, red, 0, 0, 0, group);
    addBox(1, 1, 1, green, 1, 0, 0, group);
    root.add(group);
  }
  // Each group has its own reason to be left alone: a named moving part, a mixer, and being
  // hidden.
  movingParts(root).blade = blade;
  animal.userData.mixer = new AnimationMixer(animal);
  hidden.visible = false;
  bakeStatic(root);

  expect([blade, animal, hidden].map(group => [group.parent === root, group.children.length])).toEqual([
    [true, 2],
    [true, 2],
    [true, 2],
  ]);
  // The wall's height of 1 plus the lamp's own 1 gives 2, though the wall itself is gone.
  expect(placeOf(lamp)).toEqual([0, 2, 1]);
  // The three groups, the lamp's holder, and one mesh for both walls.
  expect(root.children).toHaveLength(5);
});

test('merging leaves the objects as they are', () => {
  const parcel = new Group();
  parcel.position.y = 3;
  addBox(1, 1, 1, red, 0, 0, 0, parcel);
  const target = new Group();
  // Null is skipped, and an object listed twice is merged twice, still into one mesh.
  mergeMeshes([parcel, null, parcel], target);
  expect(parcel.children).toHaveLength(1);
  const [pile] = target.children as Mesh[];
  pile?.geometry.computeBoundingBox();
  // The parcel's height of 3 less half a box: its own position is baked into the corners.
  expect([target.children.length, pile?.geometry.boundingBox?.min.y]).toEqual([1, 2.5]);
});
