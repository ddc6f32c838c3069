/*
 * Draws with a real WebGL renderer and compares the triangles it reports, to check what is shared,
 * released and hidden. Renderer, scene and camera serve both tests. The art is loaded before the
 * first test, and the level group is released before each one, so whatever a test draws has to
 * hang under that group.
 */
import { AmbientLight, Group, OrthographicCamera, Scene, WebGLRenderer } from 'three';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { preloadArt } from '../base/art';
import { releaseTree } from '../base/shared';
import { BlockWorld } from '../level/blockWorld';
import { voxelFromArt } from './voxels';
import { WorldRenderer } from './worldRenderer';

const renderer = new WebGLRenderer();
const level = new Group();
const scene = new Scene();
/**
 * Sees 80 units each way, enough for ground that runs from -32 to 31.
 */
const camera = new OrthographicCamera(-40, 40, 40, -40, 0.1, 200);

beforeAll(async () => {
  await preloadArt();
  scene.add(level, new AmbientLight('#ffffff', 3));
  camera.position.set(0, 0, 100);
});
beforeEach(() => releaseTree(level));
afterAll(() => renderer.dispose());

function trianglesDrawn(): number {
  renderer.render(scene, camera);
  expect(renderer.getContext().getError()).toBe(0);
  return renderer.info.render.triangles;
}

test('equal reliefs are built once, and stay when one of them is released', () => {
  const change = { maxDepth: 2, tint: '#80ff80' };
  const [first, second, changed] = [voxelFromArt('star'), voxelFromArt('star'), voxelFromArt('star', change)];
  expect(second.instanceMatrix).toBe(first.instanceMatrix);
  // A plain InstancedMesh copies its matrices when cloned; this clone must keep the very same
  // object.
  expect(second.clone().instanceMatrix).toBe(first.instanceMatrix);
  expect(changed.instanceMatrix).not.toBe(first.instanceMatrix);

  const gone = new Group();
  gone.add(first);
  level.add(second, gone);
  const both = trianglesDrawn();
  releaseTree(gone);
  // Both reliefs have equally many triangles, so exactly half must remain.
  expect(trianglesDrawn()).toBe(both / 2);
});

test('the trees of a big level come and go with the ground they stand on', () => {
  const start = { pos: [0, 1, 0], view: 0 } as const;
  const world = new BlockWorld({
    id: 'test',
    name: 'test',
    start,
    requiredCrystals: [],
    entities: [],
    blocks: [{ type: 'grass', from: [-32, 0, 0], to: [31, 0, 15] }],
    decor: { density: 1 },
  });
  const shown = new WorldRenderer(world, undefined, { stream: true });
  level.add(shown.root);
  // The ground is 64 by 16 cells, which makes four chunks; the loop goes on until no work is
  // reported.
  while (shown.stream(0, 0, 100, 100) > 0);
  // The first picture has more in it than one sees.
  trianglesDrawn();
  const all = trianglesDrawn();
  expect(all).toBeGreaterThan(50_000);
  // Four chunks with fewer than six draw calls each on average, far too few for every plant to be
  // drawn by itself.
  expect(renderer.info.render.calls).toBeLessThan(4 * 6);
  // Zero triangles means that the trees go too, although they are not part of any one chunk's
  // meshes.
  shown.setFocus(1000, 1000, 1);
  expect(trianglesDrawn()).toBe(0);
  shown.setFocus(0, 0, 100);
  expect(trianglesDrawn()).toBe(all);
});
