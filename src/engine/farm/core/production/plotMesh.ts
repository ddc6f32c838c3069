// Joins the looks of a group's beds. They are drawn anew at every harvest, so this does nothing but copy numbers.
import { BufferAttribute, BufferGeometry, Mesh } from 'three';
import type { Point } from '../math';

/** A baked mesh and where it stands. */
export interface PlacedLook extends Point {
  mesh: Mesh;
}

/**
 * Counts corners and indices first, so that each typed array is allocated once at its final size,
 * then fills them. The material comes from the first look alone, so all looks need to share it.
 */
export function joinLooks(looks: readonly PlacedLook[]): Mesh | undefined {
  const [first] = looks;
  if (!first) return undefined;
  let corners = 0;
  let indices = 0;
  for (const { mesh } of looks) {
    corners += positionsOf(mesh).length / 3;
    indices += indexOf(mesh).length;
  }
  const positions = new Float32Array(corners * 3);
  const colours = new Uint8Array(corners * 4);
  // The highest index is `corners - 1`, so 65,535 corners still fit 16 bits.
  const index = corners > 65_535 ? new Uint32Array(indices) : new Uint16Array(indices);
  let corner = 0;
  let at = 0;
  for (const { mesh, x, z } of looks) {
    const source = positionsOf(mesh);
    positions.set(source, corner * 3);
    // Shifts only the numbers just copied. After a look of 4 corners, the next one starts at
    // number 12.
    for (let i = corner * 3; i < corner * 3 + source.length; i += 3) {
      positions[i] = (positions[i] ?? 0) + x;
      positions[i + 2] = (positions[i + 2] ?? 0) + z;
    }
    colours.set(mesh.geometry.getAttribute('color').array, corner * 4);
    // Indices count from 0 within each look: after 4 corners, its index 0 becomes 4.
    for (const vertex of indexOf(mesh)) index[at++] = corner + vertex;
    corner += source.length / 3;
  }
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(positions, 3));
  geometry.setAttribute('color', new BufferAttribute(colours, 4, true));
  geometry.setIndex(new BufferAttribute(index, 1));
  const joined = new Mesh(geometry, first.mesh.material);
  joined.castShadow = true;
  joined.receiveShadow = true;
  return joined;
}

function positionsOf({ geometry }: Mesh): ArrayLike<number> {
  return geometry.getAttribute('position').array;
}

/**
 * Needs an indexed geometry: without an index, `joinLooks` throws on `length`.
 */
function indexOf({ geometry }: Mesh): Uint16Array | Uint32Array {
  return geometry.index?.array as Uint16Array | Uint32Array;
}
