/*
 * Checks the scenery by what can be measured of it: geometries held by the GPU, matrices of
 * instances, attributes of particles and the numbers that the weather reports. Small worlds are
 * built from block lists, run for a while in fixed steps and then read back, so no picture is
 * compared. The art has to be loaded before the first test. The render theme outlives a test, so
 * whoever sets it has to put it back.
 */
import { Box3, Group, InstancedMesh, Matrix4, OrthographicCamera, Scene, Vector3, WebGLRenderer } from 'three';
import { beforeAll, expect, test } from 'vitest';
import { preloadArt } from '../base/art';
import { releaseTree } from '../base/shared';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef } from '../level/definition';
import { ParticlePool } from './particles';
import { setRenderTheme } from './renderTheme';
import { SkyBackdrop } from './skyBackdrop';
import { blockHash } from './terrain';
import { VoxelBatch } from './voxels';
import { Weather } from './weather';
import { WorldRenderer } from './worldRenderer';

beforeAll(preloadArt);

const blocks: BlockDef[] = [
  { type: 'grass', from: [-2, -2, -2], to: [2, 0, 2] },
  { type: 'color', color: 'green', at: [0, 3, 0] },
  { type: 'gate', color: 'green', at: [1, 3, 0] },
  { type: 'wood', group: 'bridge', at: [2, 3, 0] },
  { type: 'spikes', at: [-2, 1, 0] },
  { type: 'fire', at: [-1, 1, 0] },
  { type: 'water', at: [-1, 1, 1] },
];

function worldOf(...list: BlockDef[]): BlockWorld {
  const start = { pos: [0, 1, 0], view: 0 } as const;
  return new BlockWorld({ id: 'test', name: 'test', start, requiredCrystals: [], entities: [], blocks: list });
}

test('a level that was shown and released leaves nothing behind', () => {
  const renderer = new WebGLRenderer();
  const scene = new Scene();
  const level = new Group();
  scene.add(level);
  const camera = new OrthographicCamera(-20, 20, 20, -20, 0.1, 600);
  camera.position.z = 60;
  const target = new Vector3();
  const memory = [0, 1, 2].map(() => {
    const sky = new SkyBackdrop(target, 2);
    const weather = new Weather({ type: 'embers' });
    level.add(new WorldRenderer(worldOf(...blocks)).root, sky.sky, sky.world, weather.root);
    sky.update(target, 40, 40);
    weather.update(0.1, target, 40, 40, 0);
    renderer.render(scene, camera);
    const full = renderer.info.memory.geometries;
    releaseTree(level);
    renderer.render(scene, camera);
    // At least six geometries must go in every round, so a release that frees nothing fails here
    // already.
    expect(renderer.info.memory.geometries).toBeLessThan(full - 5);
    return { ...renderer.info.memory, programs: renderer.info.programs?.length };
  });
  // The first round may leave shared things behind for later use. What counts is that two more
  // rounds add no geometry, texture or program to them.
  expect(memory[2]).toEqual(memory[0]);
  renderer.dispose();
});

test('a theme with one island a side has it in the middle', () => {
  setRenderTheme({ background: { islandsPerSide: 1, cloudSea: false } });
  const sky = new SkyBackdrop(new Vector3(), 2);
  sky.update(new Vector3(), 40, 40);
  // Put back before anything is expected, so that a failure here can't carry the theme into other
  // tests.
  setRenderTheme({ background: {} });
  const [far] = sky.layers;
  const [front] = far?.group.children ?? [];
  const island = new Box3().setFromObject(front ?? new Group());
  // If no island were found, the box would be empty, with its centre given as 0, and the check
  // below would pass. Its size of 0 fails here.
  expect(island.getSize(new Vector3()).x).toBeGreaterThan(0);
  expect(Math.abs(island.getCenter(new Vector3()).x)).toBeLessThan(8);
});

test('ground shows its shell only, and colours and groups come and go with the world', () => {
  const world = worldOf(...blocks);
  const { root, update } = shown(world);
  // The middle layer of the grass has 5 * 5 = 25 blocks, of which the inner 3 * 3 = 9 are enclosed
  // on all sides.
  expect(wholeBoxes(root, ({ y }) => y === -1)).toBe(16);

  const colorBlocks = () => [0, 1, 2].map(column => wholeBoxes(root, ({ x, y }) => x === column && y === 3) === 1);
  expect(colorBlocks()).toEqual([false, true, true]);
  world.state.activeColor = 'green';
  update();
  expect(colorBlocks()).toEqual([true, false, true]);
  world.setGroupHidden('bridge', true);
  update();
  expect(colorBlocks()).toEqual([true, false, false]);
});

test('a merged batch leaves out the faces between equal boxes only', () => {
  const batch = new VoxelBatch();
  batch.add(0.3, 0, 0, 0.5, '#ff0000');
  batch.add(0.8, 0, 0, 0.5, '#00ff00');
  batch.add(0.3, 0.5, 0, [0.5, 0.5, 0.25], '#0000ff');
  // The first two boxes share a whole face and lose it on both sides, though their colours differ.
  // The third is only 0.25 deep, so it covers part of a face and all stay: 16 faces of 6 indices.
  expect(batch.buildCulled().geometry.getIndex()?.count).toBe((5 + 5 + 6) * 6);
});

test.each([
  [[0, 0, 0, 0], 0],
  [[1, 0, 0, 0], 0.5081244609],
  [[1, 2, 3, 7], 0.9039164879],
  [[-5, 2, -9, 3], 0.4295293458],
] as const)('the place %j always gives %d', ([a, b, c, d], value) => {
  expect(blockHash(a, b, c, d)).toBeCloseTo(value, 9);
});

test('a full pool gives up old particles, and each fades, shrinks and ends', () => {
  const pool = new ParticlePool(4, false);
  pool.spawn({ pos: new Vector3(1, 0, 0), life: 100 }, 3);
  // The first of these takes slot 3. The second pushes out an old one, and the first moves into
  // slot 0, where the third pushes it out in turn. Two old and two new ones are left.
  pool.spawn({ pos: new Vector3(2, 0, 0), life: 1, size: 1, sizeEnd: 0 }, 3);
  expect(pool.n).toBe(4);
  // Lives vary from 0.7 to 1.3 of what is asked, so all four still live at 0.69, and at 1.39 both
  // short ones are gone.
  pool.update(0.69);
  const { size, tone } = pool.points.geometry.attributes;
  expect(size?.getX(3)).toBeLessThan(0.7);
  expect(tone?.getW(3)).toBeGreaterThan(0);
  pool.update(0.7);
  expect(pool.n).toBe(2);
  pool.clear();
  expect(pool.n).toBe(0);
});

test('a sticky particle stays where it hits and lives on from there', () => {
  const pool = new ParticlePool(1, false);
  const wall = new Vector3(5, 0, 0);
  pool.collider = position => (position.x > 5 ? wall : undefined);
  pool.spawn({ pos: new Vector3(), vel: new Vector3(10, 0, 0), life: 2, sticky: true, stickLife: 10 });
  // It hits after about 0.6 seconds. In five seconds its first life of at most 2.6 would be over,
  // so it lives on by its stickLife.
  for (let i = 0; i < 50; i++) pool.update(0.1);
  expect(pool.points.geometry.attributes.position?.getX(0)).toBe(5);
  expect(pool.n).toBe(1);
});

test.each([
  [{ type: 'rain', intensity: 5 }, 1800],
  [{ type: 'rain', intensity: 0 }, 90],
  [{ type: 'snow' }, 650],
  [{ type: 'none' }, undefined],
] as const)('the weather %j has %s boxes', (def, count) => {
  expect(new Weather(def).mesh?.count).toBe(count);
});

test('drops of rain lie along the way that they fall', () => {
  const weather = new Weather({ type: 'rain' });
  const drop = new Matrix4();
  const [from, to, length] = [new Vector3(), new Vector3(), new Vector3()];
  // So high a view that no drop comes to its lower edge.
  const place = (dt: number, at: Vector3) => {
    weather.update(dt, new Vector3(), 20, 1e6, 0);
    weather.mesh?.getMatrixAt(0, drop);
    at.setFromMatrixPosition(drop);
  };
  // An update without time gives the place to start from; the next one shows the way of the fall.
  place(0, from);
  place(0.01, to);
  length.setFromMatrixColumn(drop, 1);
  expect(Math.abs(to.sub(from).normalize().dot(length))).toBeGreaterThan(0.99);
});

test('lightning strikes only in strong rain, and lights the picture up', () => {
  const weather = new Weather({ type: 'rain' });
  let strikes = 0;
  weather.onLightning = () => strikes++;
  const run = (seconds: number) => {
    for (let t = 0; t < seconds; t += 0.05) weather.update(0.05, new Vector3(), 20, 10, 0);
  };
  weather.strength = 0.5;
  run(10);
  expect([strikes, weather.tint().amount]).toEqual([0, 0.16]);
  weather.strength = 1;
  // This makes 121 steps, so 6.05 seconds. The end lies between two steps, where rounding can't
  // add or drop one, and the strike must have come just before it.
  run(6.04);
  expect(strikes).toBe(1);
  expect(weather.lightning).toBeGreaterThan(0.8);
  expect(weather.tint().amount).toBeLessThan(0.1);
});

/** A world's picture, and a second of its time. */
function shown(world: BlockWorld): { root: Group; update(): void } {
  const renderer = new WorldRenderer(world);
  const update = () => {
    for (let i = 0; i < 60; i++) renderer.update(1 / 60);
  };
  update();
  return { root: renderer.root, update };
}

/** How many boxes are seen solid and at full size where the test says. */
function wholeBoxes(root: Group, at: (place: Vector3) => boolean): number {
  const matrix = new Matrix4();
  let count = 0;
  root.traverseVisible(object => {
    if (!(object instanceof InstancedMesh) || object.material.opacity < 0.9) return;
    for (let i = 0; i < object.count; i++) {
      object.getMatrixAt(i, matrix);
      // The largest axis decides, so a plate of 0.96 would count as whole too; the tests ask at
      // heights where no hazards stand. The water is left out above by its opacity of 0.75.
      if (matrix.getMaxScaleOnAxis() > 0.95 && at(new Vector3().setFromMatrixPosition(matrix))) count++;
    }
  });
  return count;
}
