/*
 * Checks the sizing, sharing and stacking of models on five real model files, loaded once before
 * the tests. Most checks measure bounding boxes or compare geometries, so nothing needs to be
 * rendered. The tests share the caches of the modules and one silenced console.warn, whose calls
 * are counted from the start: a test that warns before the one about missing models would break
 * it.
 */
import { Box3, Group, Mesh, type Object3D, Vector3 } from 'three';
import { beforeAll, expect, test, vi } from 'vitest';
import { loadModels } from '../../../base/models';
import { makeArtModel } from './artModels';
import { restack } from './goodsModels';
import { modelInstance } from './packs';

/**
 * Inlined as data URLs and imported eagerly, so the files are at hand as strings without a server.
 */
const files = import.meta.glob<string>('@game/assets/models/{tree_oak,bi_cow,bi_farmer,bi_barn,fd_corn}.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});

beforeAll(() => loadModels(files));

function meshesOf(root: Object3D): Mesh[] {
  const meshes: Mesh[] = [];
  root.traverse(part => {
    if (part instanceof Mesh) meshes.push(part);
  });
  return meshes;
}

/** Where it stands, and how large it is. */
function measure(root: Object3D): Record<'x' | 'z' | 'foot' | 'width' | 'height' | 'depth', number> {
  // This brings the world matrices up to date itself, and counts hidden meshes too.
  const bounds = new Box3().setFromObject(root);
  const [size, { x, z }] = [bounds.getSize(new Vector3()), bounds.getCenter(new Vector3())];
  return { x, z, foot: bounds.min.y, width: size.x, height: size.y, depth: size.z };
}

test('a model stands on the ground in the middle of its place, its longest side as long as asked', () => {
  for (const size of [1, 3]) {
    const { x, z, foot, width, height, depth } = measure(modelInstance('nat', 'tree_oak', size));
    expect([x, z, foot, Math.max(width, height, depth)]).toEqual(
      [0, 0, 0, size].map(value => expect.closeTo(value, 4)),
    );
  }
  expect(meshesOf(modelInstance('nat', 'tree_oak'))).toHaveLength(1);
});

test('a missing model is an empty group, and told of once', () => {
  const nothing = [modelInstance('nat', 'tree_glass'), modelInstance('nat', 'tree_glass')];
  expect(nothing.map(({ children }) => children.length)).toEqual([0, 0]);
  expect(makeArtModel('bi_unicorn', 1)).toBeNull();
  // Exactly one call: the second request stays silent, and makeArtModel answers null without this
  // warning.
  expect(warn.mock.calls).toEqual([['modelo faltando', 'tree_glass']]);
});

test('animated models are sized at rest, by their height or their longer side over the ground, and face the player', () => {
  // Should the model be missing, the empty group measures 0 high and the expectation fails,
  // instead of the test throwing.
  const farmer = makeArtModel('bi_farmer', 1.5, { byH: true }) ?? new Group();
  const cow = makeArtModel('bi_cow', 1.8) ?? new Group();
  expect(measure(farmer)).toMatchObject({ height: expect.closeTo(1.5, 3), foot: expect.closeTo(0, 3) });
  const { width, depth } = measure(cow);
  expect(Math.max(width, depth)).toBeCloseTo(1.8, 3);
  const turns = ['bi_cow', 'bi_barn'].map(name => makeArtModel(name, 1)?.children[0]?.rotation.y);
  expect(turns).toEqual([0, Math.PI]);
});

test('a tint for each part colours a model of one mesh bone by bone, once for all copies', () => {
  const rainbow = (): string | undefined => {
    const colours = ['#ff0000', '#00ff00', '#0000ff'];
    // Starts anew with each copy, so both get the same run of colours and can share one geometry.
    let turn = 0;
    const cow = makeArtModel('bi_cow', 1, { tint: () => colours[turn++ % 3] ?? '' });
    return cow ? meshesOf(cow)[0]?.geometry.uuid : undefined;
  };
  const plain = meshesOf(makeArtModel('bi_cow', 1) ?? new Group())[0]?.geometry.uuid;
  expect(rainbow()).toBe(rainbow());
  // Also catches a missing model: all ids would then be undefined, and the check above would pass.
  expect(rainbow()).not.toBe(plain);
});

test('what is carried is one mesh, as high as the bag is full, and its buffers stay', () => {
  const carrier = {
    stack: new Group(),
    bag: Array.from({ length: 8 }, (_, i) => ({ g: i % 2 ? 'milho' : 'vinho', v: 1 })),
  };
  restack(carrier);
  const [pile, ...others] = meshesOf(carrier.stack);
  const geometry = pile?.geometry;
  const drawn = geometry?.drawRange.count ?? 0;
  expect(others).toEqual([]);
  expect(measure(carrier.stack).height).toBeGreaterThan(7 * 0.21);
  carrier.bag.length = 2;
  restack(carrier);
  expect(pile?.geometry).toBe(geometry);
  // The bag alternates two goods, so the two that are left are one of each: a quarter of the
  // eight.
  expect(geometry?.drawRange.count).toBe(drawn / 4);
  // Measured from the geometry's bounds, not its draw range, so the bounds must shrink along with
  // the goods.
  expect(measure(carrier.stack).height).toBeLessThan(4 * 0.21);
  carrier.bag.length = 0;
  restack(carrier);
  expect(pile?.visible).toBe(false);
});

test('a good that nobody knows is a parcel', () => {
  // Every plain object inherits a property of this name, so a careless lookup would find a
  // function instead of nothing.
  const carrier = { stack: new Group(), bag: [{ g: 'constructor', v: 1 }] };
  restack(carrier);
  expect(measure(carrier.stack)).toMatchObject({ width: expect.closeTo(0.34), foot: expect.closeTo(0) });
});
