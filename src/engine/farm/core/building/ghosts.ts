// Pale see-through shapes of buildings to come. All of a kind share their geometry.
import { type BufferGeometry, Group, InstancedMesh, Mesh, MeshStandardMaterial } from 'three';
import { markShared, releaseTree } from '../../../base/shared';
import { hasLook, makeAnimatedLook, makeLook } from '../../world/looks/looks';
import { paintMeshes } from '../../world/models/painting';
import { spotYaw } from '../ground/spots';
import type { Point } from '../math';
import { farmScene } from '../stage';

export interface Ghost {
  readonly key: string;
  /** Hardly to be seen, so that it doesn't veil what is inside. */
  setFaint(faint: boolean): void;
  remove(): void;
}

const faintOpacity = 0.2;

const geometries = new Map<string, BufferGeometry>();
const materialPairs = new Map<number, MeshStandardMaterial[]>();

/** Shows what a building will look like; null for what has no look of its own, like crops. */
export function makeGhost(key: string, { x, z }: Readonly<Point>, scale: number, opacity: number): Ghost | null {
  if (!hasLook(key)) return null;
  const ghost = new Mesh(ghostGeometry(key), ghostMaterials(opacity));
  ghost.position.set(x, 0, z);
  ghost.rotation.y = spotYaw(z);
  ghost.scale.setScalar(scale);
  // After the squares of the pads, which shine through it.
  ghost.renderOrder = 2;
  farmScene.add(ghost);
  return {
    key,
    setFaint(faint) {
      ghost.material = ghostMaterials(faint ? faintOpacity : opacity);
    },
    remove: () => ghost.removeFromParent(),
  };
}

function ghostGeometry(key: string): BufferGeometry {
  const known = geometries.get(key);
  if (known) return known;
  const look = new Group();
  if (!makeAnimatedLook(key, look)) makeLook(key, look, 1);
  look.updateMatrixWorld(true);
  const meshes: Mesh[] = [];
  look.traverse(part => {
    if (part instanceof Mesh && !(part instanceof InstancedMesh) && 'color' in part.material) meshes.push(part);
  });
  const geometry = markShared(paintMeshes(meshes));
  const { count } = geometry.index ?? { count: 0 };
  for (const pass of [0, 1]) geometry.addGroup(0, count, pass);
  releaseTree(look);
  geometries.set(key, geometry);
  return geometry;
}

/** Its depth first and then its colour, so that its inner walls don't show through the outer ones. */
function ghostMaterials(opacity: number): MeshStandardMaterial[] {
  const known = materialPairs.get(opacity);
  if (known) return known;
  const pair = [{ colorWrite: false }, { depthWrite: false }].map(pass =>
    markShared(
      new MeshStandardMaterial({ emissive: '#555555', flatShading: true, transparent: true, opacity, ...pass }),
    ),
  );
  materialPairs.set(opacity, pair);
  return pair;
}
