// Joins painted looks that come and go into one mesh: the goods on a back, the beds of a plot. It is drawn anew again and
// again, so this does little but copy numbers, into buffers that are kept while there is room in them.
import { Box3, BufferAttribute, BufferGeometry, Mesh, type Object3D, Sphere, Vector3 } from 'three';
import { paintedMaterial } from './boxes';

/** A painted mesh and where it stands. */
export interface PlacedLook {
  readonly mesh: Mesh;
  readonly x: number;
  readonly y: number;
  readonly z: number;
}

interface Buffers {
  readonly positions: Float32Array;
  readonly colours: Uint8Array;
  readonly index: Uint16Array | Uint32Array;
}

const largestSmallIndex = 65_535;

const place = new Vector3();
const lookBounds = new Box3();

/** Shows these looks in the target, and no others. */
export function joinLooks(looks: readonly PlacedLook[], target: Object3D): void {
  let corners = 0;
  let indices = 0;
  for (const { mesh } of looks) {
    const { positions, index } = buffersOf(mesh);
    corners += positions.length / 3;
    indices += index.length;
  }
  const joined = joinedMesh(target);
  makeRoom(joined, corners, indices);
  copyLooks(looks, buffersOf(joined));

  const { geometry } = joined;
  const { position, color } = geometry.attributes;
  for (const buffer of [position, color, geometry.index]) if (buffer) buffer.needsUpdate = true;
  geometry.setDrawRange(0, indices);
  geometry.boundingBox = boundsOf(looks);
  geometry.boundingSphere = geometry.boundingBox.getBoundingSphere(new Sphere());
  joined.visible = indices > 0;
}

/** The target's one mesh. */
function joinedMesh(target: Object3D): Mesh {
  const [mesh] = target.children;
  if (mesh instanceof Mesh) return mesh;
  const joined = new Mesh(new BufferGeometry(), paintedMaterial());
  joined.castShadow = true;
  joined.receiveShadow = true;
  target.add(joined);
  return joined;
}

function makeRoom(joined: Mesh, corners: number, indices: number): void {
  const { attributes, index } = joined.geometry;
  if (attributes.position && attributes.position.count >= corners && index && index.count >= indices) return;
  joined.geometry.dispose();
  joined.geometry = new BufferGeometry();
  joined.geometry.setAttribute('position', new BufferAttribute(new Float32Array(corners * 3), 3));
  joined.geometry.setAttribute('color', new BufferAttribute(new Uint8Array(corners * 4), 4, true));
  const order = corners > largestSmallIndex ? new Uint32Array(indices) : new Uint16Array(indices);
  joined.geometry.setIndex(new BufferAttribute(order, 1));
}

/** One behind the other. */
function copyLooks(looks: readonly PlacedLook[], { positions, colours, index }: Buffers): void {
  let corner = 0;
  let at = 0;
  for (const { mesh, x, y, z } of looks) {
    const look = buffersOf(mesh);
    for (let from = 0, to = corner * 3; from < look.positions.length; from += 3, to += 3) {
      positions[to] = (look.positions[from] ?? 0) + x;
      positions[to + 1] = (look.positions[from + 1] ?? 0) + y;
      positions[to + 2] = (look.positions[from + 2] ?? 0) + z;
    }
    colours.set(look.colours, corner * 4);
    for (let i = 0; i < look.index.length; i++) index[at++] = corner + (look.index[i] ?? 0);
    corner += look.positions.length / 3;
  }
}

/** Told to the geometry, which would count in what was drawn before. */
function boundsOf(looks: readonly PlacedLook[]): Box3 {
  const bounds = new Box3();
  for (const { mesh, x, y, z } of looks) {
    if (!mesh.geometry.boundingBox) mesh.geometry.computeBoundingBox();
    if (mesh.geometry.boundingBox) lookBounds.copy(mesh.geometry.boundingBox);
    bounds.union(lookBounds.translate(place.set(x, y, z)));
  }
  return bounds;
}

function buffersOf({ geometry }: Mesh): Buffers {
  return {
    positions: geometry.getAttribute('position').array as Float32Array,
    colours: geometry.getAttribute('color').array as Uint8Array,
    index: geometry.index?.array as Buffers['index'],
  };
}
