// The models as they lie in their games: all there, light enough, sound files, and what the scripts make today.
import { readdirSync, readFileSync } from 'node:fs';
import { validateBytes } from 'gltf-validator';
import { expect, test } from 'vitest';
import { largestFile, largestSet } from '../make-models';
import { modelsOf } from './index';
import { farolFolders, farolModelKeys, modelKeys } from './keys';
import { writeGlb } from './kit/glb';

const folder = new URL('../../games/pomarel/assets/models/', import.meta.url);
const farolAssets = new URL('../../games/farol/assets/', import.meta.url);
const families = new Map([...modelKeys, ...farolModelKeys]);
const keys = [...modelKeys.values()].flat();
/**
 * Read while the tests are being collected: a missing file throws here, before any test runs.
 */
const files = new Map([
  ...keys.map(key => [key, readFileSync(new URL(`${key}.glb`, folder))] as const),
  ...[...farolModelKeys].flatMap(([family, own]) =>
    own.map(key => {
      // A family without a folder of its own lies in 'models'.
      const file = `${farolFolders.get(family) ?? 'models'}/${key}.glb`;
      return [key, readFileSync(new URL(file, farolAssets))] as const;
    }),
  ),
]);

/** The game recolours these part by part, so they may have a draw call for each of their materials. */
const recoloured = new Set(modelKeys.get('town'));

test('every model is there and no other, and together they are small', () => {
  expect(readdirSync(folder).sort()).toEqual(keys.map(key => `${key}.glb`).sort());
  // These are the files of both games, so the limit on the sum holds for them together, while the
  // folder listing above covers only the first game.
  const sizes = [...files.values()].map(file => file.length);
  expect(Math.max(...sizes)).toBeLessThanOrEqual(largestFile);
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThanOrEqual(largestSet);
});

test('every file is sound, and one draw call unless the game recolours its parts', async () => {
  // Faults are gathered over all files and compared once, so one run names every faulty model
  // instead of stopping at the first.
  const faults: string[] = [];
  for (const [key, file] of files) {
    const { issues, info } = await validateBytes(new Uint8Array(file), { maxIssues: 3 });
    const { drawCallCount = 0, totalTriangleCount = 0 } = info;
    // The validator numbers errors 0 and warnings 1; hints and mere information, from 2 up, are
    // let pass.
    for (const { severity, message } of issues.messages) if (severity < 2) faults.push(`${key}: ${message}`);
    if (drawCallCount > 1 && !recoloured.has(key)) faults.push(`${key}: ${drawCallCount} draw calls`);
    if (totalTriangleCount > 1500) faults.push(`${key}: ${totalTriangleCount} triangles`);
  }
  expect(faults).toEqual([]);
});

test.each([...families.keys()])('the scripts make the same bytes again: %s', async family => {
  const models = await modelsOf(family);
  // Keys are compared for the whole family, bytes only for its first model.
  expect(models.map(({ key }) => key).sort()).toEqual([...(families.get(family) ?? [])].sort());
  const [first] = models;
  // A family without models gives undefined, and a key without a file is compared with an empty
  // buffer; both fail the test.
  expect(first && writeGlb(first.build(), first.atlas).equals(files.get(first.key) ?? Buffer.alloc(0))).toBe(true);
});
