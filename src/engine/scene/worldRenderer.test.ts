/*
 * Checks what WorldRenderer builds without drawing it: the tests read places and sizes from the
 * instance matrices below its root. Most expectations go through the boxes helper, which lists the
 * visible instances, while meshes counts visible instanced meshes as draws. Worlds are made by
 * worldOf, and tests of changing blocks run many small updates first so that the easing can end.
 */
import { InstancedMesh, Matrix4, type Object3D, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef, ComponentRecord } from '../level/definition';
import { WorldRenderer } from './worldRenderer';

const endless = Number.POSITIVE_INFINITY;

// The stone is 80 by 16 blocks, which makes five chunks with centres at x = 8, 24, 40, 56 and 72,
// all at z = 8.
test('a big level is built piece by piece: dressing first, then the nearest ground in reach', () => {
  const renderer = new WorldRenderer(worldOf([{ type: 'stone', from: [0, 0, 0], to: [79, 0, 15] }]), undefined, {
    stream: true,
  });
  expect(renderer.pendingChunks).toBe(5);
  // A budget of 0 still builds one chunk, because the ground loop also runs when the time spent
  // equals the budget. That leaves four chunks and the two dressing steps of the new one.
  expect(renderer.stream(72, 8, 15, 0)).toBe(6);
  expect(groundAt(renderer)).toEqual([72]);
  // The next centre lies 16 away, the one after it 32: just out of reach.
  expect(renderer.stream(72, 8, 15, endless)).toBe(3 + 2);
  expect(groundAt(renderer)).toEqual([56, 72]);
  // Now the reach is 32, exactly the distance of the chunk at 40, and a chunk on the limit still
  // counts.
  expect(renderer.stream(72, 8, 16, endless)).toBe(2 + 2);
  // One endless call isn't enough: the ground it builds leaves dressing for the call after it.
  while (renderer.stream(0, 0, endless, endless) > 0);
  expect(groundAt(renderer)).toEqual([8, 24, 40, 56, 72]);
  expect(renderer.stream(0, 0, endless, endless)).toBe(0);

  renderer.setFocus(8, 8, 20);
  expect(groundAt(renderer)).toEqual([8, 24]);
  // The chunk at 40 lies 32 from the focus, and this pins the radius at which it appears: past 20,
  // not at it.
  renderer.setFocus(8, 8, 20.1);
  expect(groundAt(renderer)).toEqual([8, 24, 40]);
});

test('ground of many kinds takes few draws, in a big level too', () => {
  const types = ['grass', 'snow', 'ash', 'stone', 'wood', 'sand', 'brick', 'coral'];
  const blocks = types.map((type, x): BlockDef => ({ type, at: [x, 0, 0] }));
  const count = (stream: boolean): number => {
    const renderer = new WorldRenderer(worldOf(blocks, { decor: { auto: false, underside: false } }), undefined, {
      stream,
    });
    // A renderer that doesn't stream has nothing left here and returns at once. The other builds
    // all its ground, and its dressing stays waiting, so it doesn't add to the draws.
    renderer.stream(0, 0, endless, endless);
    // The draws count only if all eight blocks are there at full size. Otherwise -1 makes the test
    // fail, so too few draws can't come from missing ground.
    return boxes(renderer.root).filter(({ size }) => size.x === 1).length === types.length ? meshes(renderer.root) : -1;
  };
  // One for the boxes and one for the grass over their edges; wide ground that casts no shadow is apart.
  expect([count(false), count(true)]).toEqual([2, 3]);
});

test('each block of a group comes and goes by itself, and hazards go with theirs', () => {
  const world = worldOf([
    { type: 'wood', group: 'a', from: [0, 0, 0], to: [2, 0, 0] },
    { type: 'spikes', group: 'a', at: [0, 5, 0] },
    { type: 'spikes', hidden: true, at: [1, 5, 0] },
  ]);
  const renderer = new WorldRenderer(world);
  const shown = (row: number): number[] => {
    // Ninety steps are 1.5 seconds, time for blocks to finish growing or shrinking before they are
    // looked at.
    for (let i = 0; i < 90; i++) renderer.update(1 / 60);
    const seen = boxes(renderer.root).filter(({ place, size }) => Math.round(place.y) === row && size.x > 0.9);
    // A cell may hold several boxes, so each column is named once.
    return [...new Set(seen.map(({ place }) => Math.round(place.x)))];
  };
  expect([shown(0), shown(5)]).toEqual([
    [0, 1, 2],
    [0, 1],
  ]);
  const middle = world.get(1, 0, 0);
  // Only this block's own flag changes; its neighbours in the group must stay.
  if (middle) middle.hidden = true;
  expect(shown(0)).toEqual([0, 2]);
  world.setGroupHidden('a', true);
  // The spikes at x = 1 belong to no group, so hiding group a takes only those at x = 0.
  expect([shown(0), shown(5)]).toEqual([[], [1]]);
});

test('stacked water is one body: only its surface lies lower', () => {
  const renderer = new WorldRenderer(worldOf([{ type: 'water', from: [0, 0, 0], to: [0, 2, 0] }]));
  // A box's matrix places its centre, so its top is half a height above. A full block at y = 2
  // would reach 2.5; the surface stops at 2.4.
  const tops = boxes(renderer.root).map(({ place, size }) => (place.y + size.y / 2).toFixed(1));
  // Each is drawn from within and from without.
  expect(tops.sort()).toEqual(['0.5', '0.5', '1.5', '1.5', '2.4', '2.4']);
});

test('a colour block shows its ghost while it is not solid, but not while its group is hidden', () => {
  const world = worldOf([{ type: 'color', color: 'green', group: 'a', hidden: true, at: [0, 5, 0] }]);
  const renderer = new WorldRenderer(world);
  const sizes = (): number[] => {
    for (let i = 0; i < 90; i++) renderer.update(1 / 60);
    // Widths in hundredths of a block: 98 is the ghost and 100 the solid block.
    return boxes(renderer.root).flatMap(({ place, size }) => (place.y === 5 ? Math.round(100 * size.x) : []));
  };
  expect(sizes()).toEqual([]);
  world.setGroupHidden('a', false);
  expect(sizes()).toEqual([98]);
  world.state.activeColor = 'green';
  expect(sizes()).toEqual([100]);
});

test('flames that were put out stay out, and others burn on', () => {
  const renderer = new WorldRenderer(worldOf([{ type: 'fire', from: [0, 0, 0], to: [1, 0, 0] }]));
  // Flames are picked out by shape: narrow, and not quite flat. Each of the two cells has nine.
  const burning = (): number => boxes(renderer.root).filter(({ size }) => size.x < 0.3 && size.y > 0.05).length;
  expect(burning()).toBe(18);
  renderer.extinguish(1, 0, 0);
  // There is no fire in this cell, and asking for it must change nothing.
  renderer.extinguish(7, 7, 7);
  renderer.update(0.1);
  expect(burning()).toBe(9);
});

// Each case gives the film's neighbours, then its expected size and centre. A sheet 0.2 thick
// against the lower face has its centre at -0.5 + 0.1 = -0.4. In the second case the side at -x
// wins although the one at -z is listed first. With nothing to hold to, the film stays a full
// block.
test.each<[string, BlockDef[], size: number[], place: number[]]>([
  [
    'sticks to what it likes best',
    [
      { type: 'stone', at: [1, 0, 0] },
      { type: 'stone', skin: 'tooth', at: [0, -1, 0] },
    ],
    [0.9, 0.2, 0.9],
    [0, -0.4, 0],
  ],
  [
    'else to the first side',
    [
      { type: 'stone', at: [0, 0, -1] },
      { type: 'stone', at: [-1, 0, 0] },
    ],
    [0.2, 0.9, 0.9],
    [-0.4, 0, 0],
  ],
  [
    'does not hold to films, water or what is hidden',
    [
      { type: 'wood', skin: 'film', at: [1, 0, 0] },
      { type: 'water', at: [-1, 0, 0] },
      { type: 'stone', hidden: true, at: [0, 0, 1] },
    ],
    [1, 1, 1],
    [0, 0, 0],
  ],
])('a film %s', (_, around, size, place) => {
  const components = [{ type: 'thinBlocks', skins: 'film, other', onto: 'tooth', thickness: 0.2, cover: 0.9 }];
  const film: BlockDef = { type: 'wood', group: 'dirt', skin: 'film', at: [0, 0, 0] };
  const { root } = new WorldRenderer(worldOf([film, ...around], { components }));
  // The film's centre is at most 0.4 from the origin and its neighbours are a whole block away, so
  // 0.6 tells them apart.
  const drawn = boxes(root).find(box => box.place.length() < 0.6);
  for (const [axis, side] of (drawn?.size.toArray() ?? []).entries()) {
    expect(Math.abs(side - (size[axis] ?? 0))).toBeLessThan(0.06);
  }
  // Adding 0 turns -0 into 0, which toEqual would otherwise tell apart. If no film was found, this
  // is the check that fails.
  expect(drawn?.place.toArray().map(value => Math.round(10 * value) / 10 + 0)).toEqual(place);
});

test('only the named skins are round, and round boxes keep within their cells', () => {
  const blocks: BlockDef[] = ['a', 'b', 'c', undefined].map((skin, x) => ({ type: 'stone', skin, at: [2 * x, 0, 0] }));
  // The spaces round the comma are meant: names must be matched without them.
  const components = [{ type: 'roundBlocks', only: 'a , b', radius: 0.4, segments: 2 }];
  const { root } = new WorldRenderer(worldOf(blocks, { components, decor: { underside: false } }));
  // Instances by the number of corners in their geometry.
  const corners: Record<number, number> = {};
  root.traverse(object => {
    if (!(object instanceof InstancedMesh)) return;
    const position = object.geometry.getAttribute('position');
    object.geometry.computeBoundingBox();
    expect(object.geometry.boundingBox?.max.x).toBeCloseTo(0.5);
    corners[position.count] = object.count;
  });
  // A plain box has 6 sides of 4 corners, a round one 6 sides of 6 by 6. Two blocks are of each
  // kind, and the one without a skin is plain.
  expect(corners).toEqual({ 24: 2, [6 * 6 * 6]: 2 });
});

function worldOf(
  blocks: readonly BlockDef[],
  more: { components?: ComponentRecord[]; decor?: object } = {},
): BlockWorld {
  const start = { pos: [0, 1, 0], view: 0 } as const;
  return new BlockWorld({ id: 'test', name: 'test', start, requiredCrystals: [], entities: [], blocks, ...more });
}

/** The centres of the chunks that are seen, from left to right. */
function groundAt({ root }: WorldRenderer): number[] {
  // Full-width boxes stand for ground. A block at x = 79 gives 16 * 4 + 8 = 72, its chunk's
  // centre.
  const centres = boxes(root)
    .filter(({ size }) => size.x === 1)
    .map(({ place }) => 16 * Math.floor(place.x / 16) + 8);
  // Without the comparison, sort would go by text and put 24 before 8.
  return [...new Set(centres)].sort((a, b) => a - b);
}

function meshes(root: Object3D): number {
  let count = 0;
  // traverseVisible skips everything below a hidden object, so ground put out of sight by setFocus
  // isn't counted.
  root.traverseVisible(object => {
    if (object instanceof InstancedMesh) count++;
  });
  return count;
}

/** Every instance that is seen. */
function boxes(root: Object3D): { place: Vector3; size: Vector3 }[] {
  const found: { place: Vector3; size: Vector3 }[] = [];
  // One matrix is refilled for each instance; place and size are new vectors, so the results don't
  // share it.
  const matrix = new Matrix4();
  root.traverseVisible(object => {
    if (!(object instanceof InstancedMesh)) return;
    for (let i = 0; i < object.count; i++) {
      object.getMatrixAt(i, matrix);
      found.push({
        place: new Vector3().setFromMatrixPosition(matrix),
        size: new Vector3().setFromMatrixScale(matrix),
      });
    }
  });
  return found;
}
