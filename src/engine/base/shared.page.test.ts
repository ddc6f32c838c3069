/*
 * Checks releaseTree against the renderer's own counts of geometries, textures and programs. A
 * first drawing with only shared resources gives the baseline; after a level full of unshared ones
 * is drawn and released, the counts must come back to it. The helper below builds a skinned mesh,
 * because its skeleton holds a texture that belongs to no material.
 */
import {
  Bone,
  BoxGeometry,
  CanvasTexture,
  Group,
  InstancedMesh,
  Mesh,
  MeshBasicMaterial,
  MeshToonMaterial,
  type Object3D,
  PerspectiveCamera,
  PointLight,
  Scene,
  Skeleton,
  SkinnedMesh,
  Uint16BufferAttribute,
  WebGLRenderer,
} from 'three';
import { expect, test, vi } from 'vitest';
import { markShared, releaseTree } from './shared';

test('an emptied level leaves nothing on the GPU but what is shared', () => {
  const renderer = new WebGLRenderer();
  renderer.shadowMap.enabled = true;
  const scene = new Scene();
  const level = new Group();
  scene.add(level);
  const camera = new PerspectiveCamera();
  // Draws before it counts, since three.js uploads on first use. The spread copies the figures, as
  // info.memory is one live object.
  const held = () => {
    renderer.render(scene, camera);
    return { ...renderer.info.memory, programs: renderer.info.programs?.length };
  };

  const geometry = markShared(new BoxGeometry());
  const map = markShared(texture());
  const material = markShared(new MeshBasicMaterial({ map }));
  level.add(new Mesh(geometry, material));
  const shared = held();

  const instances = new InstancedMesh(geometry, new MeshToonMaterial({ map }), 2);
  const freedInstances = vi.fn();
  instances.addEventListener('dispose', freedInstances);
  const sides = Array.from({ length: 6 }, () => new MeshToonMaterial({ map: texture() }));
  const lamp = new PointLight();
  lamp.castShadow = true;
  level.add(new Group().add(instances, new Mesh(new BoxGeometry(), sides)), skinned(), lamp);
  const full = held();
  // The sides' box and the skinned box; the instances reuse the shared geometry.
  expect(full.geometries).toBe(shared.geometries + 2);
  // Six side maps and the bone texture make seven, so the lamp's shadow map must count too.
  expect(full.textures).toBeGreaterThan(shared.textures + 7);

  releaseTree(level);
  expect(level.children).toEqual([]);
  expect(freedInstances).toHaveBeenCalledOnce();
  level.add(new Mesh(geometry, material));
  expect(held()).toEqual(shared);
  renderer.dispose();
});

function texture(): CanvasTexture {
  return new CanvasTexture(document.createElement('canvas'));
}

function skinned(): Object3D {
  const geometry = new BoxGeometry();
  for (const name of ['skinIndex', 'skinWeight']) {
    geometry.setAttribute(name, new Uint16BufferAttribute(new Uint16Array(24 * 4), 4));
  }
  const mesh = new SkinnedMesh(geometry, new MeshToonMaterial());
  const bone = new Bone();
  mesh.add(bone);
  mesh.bind(new Skeleton([bone]));
  // A culled mesh would upload nothing and be missing from the counts.
  mesh.frustumCulled = false;
  return mesh;
}
