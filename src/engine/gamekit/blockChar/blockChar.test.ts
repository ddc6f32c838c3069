/*
 * Checks figures without drawing them: their size, their painting, their poses and what they hold.
 * Most tests build a figure, set an animation, a held pose or an aim, and let `settled` run it
 * until the joints have arrived; then they read joint angles or world positions. The painting
 * tests look at the atlas and the painters directly. Atlases are shared by sheet id for the whole
 * run, so a test that counts painted faces needs an id that no earlier test has built.
 */
import { Box3, Object3D, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { blockCharAtlas, blockCharAtlasSize } from './atlas';
import { BlockChar } from './blockChar';
import { type Face, faces, faceTexels, type Painter } from './boxes';
import { blockCharBoxes } from './figures';
import { blockCharPalette, blockCharPalettes } from './palettes';
import { jitterColor, texelHash } from './texels';

const sheets = [...blockCharPalettes.keys()];

/** Settled in what it does. */
function settled(figure: BlockChar): BlockChar {
  // Two seconds in all. Joints close the gap to their target exponentially, at a rate of 16 or 30
  // a second, so next to nothing of the way is left.
  for (let i = 0; i < 60; i++) figure.update(1 / 30);
  figure.root.updateMatrixWorld(true);
  return figure;
}

/**
 * The precise mode measures the vertices as the bones have moved them, not the resting boxes. The
 * bones' world matrices must be up to date, which `settled` sees to.
 */
function extent(figure: BlockChar): Box3 {
  return new Box3().setFromObject(figure.root, true);
}

test.each(sheets)('%s stands on the ground, as high as it was asked for, with all its texels in the atlas', sheet => {
  const figure = new BlockChar(sheet, 1.5);
  figure.play('idle', true);
  settled(figure);
  const { min, max } = extent(figure);
  // Breathing lifts and lowers it a little.
  expect(Math.abs(min.y)).toBeLessThan(0.02);
  expect(max.y).toBeGreaterThan(1.1);
  expect(max.y).toBeLessThan(1.65);
  // The last row begins at `y` and is `rowH` high, margins included, so the sum is the lower end
  // of all that was placed.
  const { y, rowH } = blockCharAtlas(sheet);
  expect(y + rowH).toBeLessThanOrEqual(blockCharAtlasSize);
});

test('an unknown cat is a stray one, any other unknown animal a mouse with a backpack', () => {
  expect(blockCharPalette('gato_novo')).toBe(blockCharPalettes.get('gato_vira_lata'));
  // Plain objects inherit a property of this name, so a lookup that doesn't keep to the known ids
  // would find something here.
  expect(blockCharPalette('constructor')).toBe(blockCharPalettes.get('rato'));
});

test('the grain is the same on every machine', () => {
  const wrap = (value: bigint) => BigInt.asIntN(32, value);
  // Made unsigned before the shift, so that zeros come in from the left; a negative bigint would
  // bring in ones.
  const shifted = (value: bigint, by: bigint) => BigInt.asUintN(32, value) >> by;
  for (const [a, b, c] of [
    [0, 0, 1],
    [13, 7, 981],
    [255, 255, 2000],
  ] as const) {
    const sum = wrap(BigInt(a) * 374761393n + BigInt(b) * 668265263n + BigInt(c) * 2147483647n);
    // This product can pass 2 ** 53, where ordinary numbers lose their lowest bits; bigints keep
    // them until the cut to 32.
    const mixed = wrap((sum ^ wrap(shifted(sum, 13n))) * 1274126177n);
    const whole = BigInt.asUintN(32, mixed ^ wrap(shifted(mixed, 16n)));
    expect(texelHash(a, b, c)).toBe(Number(whole) / 2 ** 32);
  }
  expect(jitterColor('#c1a997', 3, 4, 5, 0)).toBe('#c1a997');
  expect(jitterColor('#c1a997', 3, 4, 5)).not.toBe('#c1a997');
});

test('a second figure of a sheet paints nothing anew, whatever its size', () => {
  const painted = () => {
    const { rects, texture } = blockCharAtlas('gato_novo');
    // The version rises whenever a painted face sets `needsUpdate`, so it also shows a face that
    // was painted again in its old place.
    return { faces: rects.size, version: texture.version };
  };
  new BlockChar('gato_novo', 0.5);
  const first = painted();
  expect(first.faces).toBeGreaterThan(50);
  new BlockChar('gato_novo', 1.05);
  expect(painted()).toEqual(first);
});

test.each([
  ['gato_preto', faces.front, faces.front],
  ['gato_preto', faces.back, faces.back],
  ['macaco', faces.left, faces.right],
  ['macaco', faces.right, faces.left],
])('the ears of %s are mirror images', (sheet, leftFace, rightFace) => {
  const [left, right] = blockCharBoxes(blockCharPalette(sheet)).filter(({ name }) => name === 'ear');
  const [width, height] = faceTexels(left?.size ?? [0, 0, 0], leftFace);
  const texels = (paint: Painter | undefined, face: Face, isMirrored: boolean) =>
    Array.from({ length: width * height }, (_, i) => {
      // In a face 4 wide, column 0 of the left ear is compared with column 3 of the right one.
      const x = i % width;
      return paint?.(face, isMirrored ? width - 1 - x : x, Math.floor(i / width), width, height);
    });
  expect(texels(right?.paint, rightFace, true)).toEqual(texels(left?.paint, leftFace, false));
});

test.each([
  ['idle', null],
  ['run', null],
  ['fight', null],
  ['sleep', null],
  ['run', 1],
  ['run', 5],
])('both arms follow the aim in %s, holding %s', (anim, hold) => {
  const figure = new BlockChar('esquilo');
  if (hold === null) figure.play(anim);
  else figure.pose(anim, hold);
  figure.aim = 0.3;
  settled(figure);
  expect(figure.j.armR.rotation.x).toBeCloseTo(-1.8);
  expect(figure.j.armL.rotation.x).toBeCloseTo(-1.65);
  // The aim is still set here: the death animation has to win over it.
  figure.play('death');
  settled(figure);
  expect(figure.j.armR.rotation.x).toBeCloseTo(-2.9);
});

test('only a new animation or a restart begins anew; a held pose goes on in its rhythm', () => {
  const figure = new BlockChar('rato');
  // The restart is needed, as a new figure's time begins at a random value.
  figure.play('run', true);
  figure.update(0.5);
  figure.play('run');
  figure.pose('run', 2);
  figure.pose('run', 5);
  expect(figure.t).toBe(0.5);
  figure.play('run', true);
  expect(figure.t).toBe(0);
});

test('what a figure holds keeps its own size and points ahead with the arms', () => {
  const figure = new BlockChar('rato', 1.5);
  const held = new Object3D();
  figure.holdItem(held);
  figure.aim = 0;
  settled(figure);
  // One unit along the object's own z axis, measured in the world. It stays 1 because the hand's
  // scale undoes that of the model.
  const tip = held.localToWorld(new Vector3(0, 0, 1)).sub(held.getWorldPosition(new Vector3()));
  expect(tip.length()).toBeCloseTo(1);
  expect(tip.z).toBeGreaterThan(0.95);
  figure.holdItem();
  expect(held.parent).toBeNull();
});
