/*
 * Draws small worlds with a real WebGL renderer and reads the pixels back, to check block
 * pictures, the cutaway and the freeing of memory. The tests share one renderer, scene, camera and
 * level group, and the group is emptied before each test. The picture helper points the camera at
 * one cell and returns its pixels, and differenceTo compares them with the art.
 */
import { AmbientLight, Group, OrthographicCamera, Scene, Vector3, WebGLRenderer } from 'three';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { artPixels, preloadArt } from '../base/art';
import { releaseTree } from '../base/shared';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef } from '../level/definition';
import { cutawayUniforms } from './cutaway';
import { renderTheme, setRenderTheme } from './renderTheme';
import { WorldRenderer } from './worldRenderer';

/** A block's side in pixels. */
const side = 32;
/**
 * picture compares with this very object, not its value, so pass the constant itself and not an
 * equal vector.
 */
const up = new Vector3(0, 1, 0);
/**
 * Looking straight down, the usual up would lie along the line of sight and leave the picture's
 * turn undefined.
 */
const north = new Vector3(0, 0, -1);

/**
 * Alpha keeps the background transparent, so covered pixels can be told by their alpha alone.
 */
const renderer = new WebGLRenderer({ alpha: true });
const level = new Group();
const scene = new Scene();
/**
 * The view is one unit wide and high, so a single block face fills the whole canvas.
 */
const camera = new OrthographicCamera(-0.5, 0.5, 0.5, -0.5, 0.1, 20);

beforeAll(async () => {
  await preloadArt();
  // The theme is set before any world is built; the other island settings are kept.
  setRenderTheme({ island: { ...renderTheme.island, grassLipEnabled: false } });
  renderer.setSize(side, side, false);
  // Under this light a surface has exactly the colours of its picture.
  scene.add(level, new AmbientLight('#ffffff', Math.PI));
});
beforeEach(() => releaseTree(level));
afterAll(() => renderer.dispose());

test('blocks wear their pictures pixel for pixel', () => {
  const world = worldOf([
    { type: 'grass', at: [0, 0, 0] },
    { type: 'sand', skin: 'tile_rock', at: [2, 0, 0] },
    { type: 'wood', group: 'bridge', at: [4, 0, 0] },
    { type: 'gate', color: 'red', at: [6, 0, 0] },
  ]);
  const shown = new WorldRenderer(world);
  level.add(shown.root);
  const front = [0, 2, 4, 6].map(x =>
    differenceTo(['tile_grass_side', 'tile_rock', 'tile_wood', 'box_red_3'][x / 2], x),
  );
  expect(front).toEqual([0, 0, 0, 0]);
  expect(differenceTo('tile_grass_top', 0, north)).toBe(0);

  // Both blocks are given coral, but only the one in a group may change. The grass is still ground
  // and keeps its side.
  for (const x of [0, 4]) {
    const block = world.get(x, 0, 0);
    if (block) shown.setSkin(block, 'tile_coral');
  }
  expect([differenceTo('tile_grass_side', 0), differenceTo('tile_coral', 4)]).toEqual([0, 0]);
});

test.each([
  ['ground', 0],
  ['what hangs from the ground', 1],
])('%s dissolves where it hides the player, as much as it is told to', (_, y) => {
  // This replaces worldOf's whole decor, and with it the underside: false, so the second case has
  // something hanging to look at. Its block at y = 1 lies above the view.
  const decor = { auto: false };
  level.add(new WorldRenderer(worldOf([{ type: 'stone', at: [0, y, 0] }], { decor })).root);
  const [whole = 0, ...left] = [0, 0.5, 1].map(on => {
    cutawayUniforms.on.value = on;
    // Below the block, and further from the viewer.
    cutawayUniforms.center.value.set(0, -2, -4);
    // Every fourth byte is alpha, so this counts covered pixels. A full face has 1024, of which
    // 512 must be left at one half and none at 1.
    return picture(0, up).filter((value, i) => i % 4 === 3 && value > 0).length;
  });
  // The uniform is shared with the other tests, so it is put back before the checks, which may
  // throw.
  cutawayUniforms.on.value = 0;
  expect(whole).toBeGreaterThan(0);
  expect(left).toEqual([whole / 2, 0]);
});

test('a streamed level that was released leaves nothing behind', () => {
  const components = [{ type: 'roundBlocks', only: 'tile_rock' }];
  const world = worldOf(
    [
      { type: 'grass', from: [0, 0, 0], to: [40, 0, 9] },
      { type: 'stone', skin: 'tile_rock', at: [0, 1, 0] },
      { type: 'color', color: 'green', at: [0, 2, 0] },
    ],
    { components, decor: { density: 1 } },
  );
  // Three rounds, and the third is held against the first: what the first round builds once and
  // keeps may stay, but nothing may grow with each round. The counts are copied because three goes
  // on updating the same object.
  const memory = [0, 1, 2].map(() => {
    const shown = new WorldRenderer(world, undefined, { stream: true });
    level.add(shown.root);
    while (shown.stream(0, 0, 100, 100) > 0);
    renderer.render(scene, camera);
    releaseTree(level);
    renderer.render(scene, camera);
    return { ...renderer.info.memory };
  });
  expect(memory[2]).toEqual(memory[0]);
});

function worldOf(blocks: readonly BlockDef[], more: object = {}): BlockWorld {
  const start = { pos: [0, 1, 0], view: 0 } as const;
  const decor = { auto: false, underside: false };
  return new BlockWorld({
    id: 'test',
    name: 'test',
    start,
    requiredCrystals: [],
    entities: [],
    blocks,
    decor,
    ...more,
  });
}

/** How far the block's front, or its top when north is up, is from a picture: 0 but for rounding. */
function differenceTo(key = '', x = 0, screenUp = up): number {
  const { data } = artPixels(key);
  const most = picture(x, screenUp).reduce((far, value, i) => Math.max(far, Math.abs(value - (data[i] ?? 0))), 0);
  // Up to two steps of 255 count as rounding: a largest difference of 2 gives 0, and 5 gives 3.
  return Math.max(0, most - 2);
}

function picture(x: number, screenUp: Vector3): Uint8ClampedArray {
  // lookAt uses both up and position, so they must be set before it.
  camera.up.copy(screenUp);
  camera.position.set(x, screenUp === up ? 0 : 5, screenUp === up ? 5 : 0);
  camera.lookAt(x, 0, 0);
  renderer.setClearColor('#000000', 0);
  renderer.render(scene, camera);
  // The canvas is copied in the same task as the render, since WebGL may clear its drawing buffer
  // afterwards.
  const copy = new OffscreenCanvas(side, side).getContext('2d');
  copy?.drawImage(renderer.domElement, 0, 0);
  return copy?.getImageData(0, 0, side, side).data ?? new Uint8ClampedArray();
}
