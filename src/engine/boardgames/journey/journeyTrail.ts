// The trail round the board: where its stops lie, and how its stones look.
import { Color, CylinderGeometry, Group, InstancedMesh, Matrix4, MeshStandardMaterial, Vector3 } from 'three';

/** The trail is a square round the board's centre; this is half its side. */
const halfSide = 8.5;
const corners = [
  [0, 1],
  [-1, 1],
  [-1, -1],
  [1, -1],
  [1, 1],
  [0, 1],
] as const;

const startColor = '#e8d7a8';
const pebbleColor = '#d9c9a0';
const pebblesBetween = 5;

/** The start and the place of each stop, equally far from each other. */
export function trailNodes(center: Vector3, ground: number, stops: number): Vector3[] {
  const turns = corners.map(([x, z]) => new Vector3(center.x + x * halfSide, ground, center.z + z * halfSide));
  const step = (8 * halfSide) / (stops + 1);
  return Array.from({ length: stops + 1 }, (_, node) => placeAlong(turns, node * step));
}

function placeAlong(turns: readonly Vector3[], distance: number): Vector3 {
  let left = distance;
  for (const [i, from] of turns.entries()) {
    const to = turns[i + 1] ?? from;
    const length = from.distanceTo(to);
    if (left <= length && length > 0) return from.clone().lerp(to, left / length);
    left -= length;
  }
  return turns[0]?.clone() ?? new Vector3();
}

/** A stone for each node in its region's colour, with pebbles between them. */
export function trailStones(nodes: readonly Vector3[], colors: readonly string[]): Group {
  const stones = stoneMesh(new CylinderGeometry(0.55, 0.62, 0.14, 10), nodes.length);
  for (const [i, { x, y, z }] of nodes.entries()) {
    stones.setMatrixAt(i, new Matrix4().setPosition(x, y + 0.05, z));
    stones.setColorAt(i, new Color(i === 0 ? startColor : colors[i - 1]));
  }
  const pebbles = stoneMesh(new CylinderGeometry(0.12, 0.14, 0.06, 6), (nodes.length - 1) * pebblesBetween);
  for (let i = 0; i < pebbles.count; i++) {
    const node = Math.floor(i / pebblesBetween);
    const [from, to] = nodes.slice(node, node + 2);
    if (!from || !to) continue;
    const { x, y, z } = from.clone().lerp(to, ((i % pebblesBetween) + 1) / (pebblesBetween + 1));
    pebbles.setMatrixAt(i, new Matrix4().setPosition(x, y + 0.03, z));
    pebbles.setColorAt(i, new Color(pebbleColor));
  }
  return new Group().add(stones, pebbles);
}

function stoneMesh(shape: CylinderGeometry, count: number): InstancedMesh {
  return new InstancedMesh(shape, new MeshStandardMaterial({ flatShading: true, roughness: 1 }), count);
}
