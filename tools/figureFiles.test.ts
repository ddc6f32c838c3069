/*
 * Poses one rig in the same moment of one run twice, from the FBX files as three's loader reads
 * them and from what convertFigure makes of them, and compares where the skin's corners land.
 */
import { readFileSync } from 'node:fs';
import { type AnimationClip, AnimationMixer, type Object3D, SkinnedMesh, Vector3 } from 'three';
import { FBXLoader } from 'three/examples/jsm/loaders/FBXLoader.js';
import { expect, test } from 'vitest';
import { readPlainModel } from '../src/engine/base/modelReader';
import { convertFigure } from './figureFiles.js';

const folder = new URL('../games/pomarel/assets/chars/', import.meta.url);

/** The rig and a clip, as FBX files and as players get them. */
async function read(name: string): Promise<{ plain: Object3D & { animations: AnimationClip[] }; made: ArrayBuffer }> {
  const file = readFileSync(new URL(`${name}.fbx`, folder));
  // The copy holds the file's bytes alone, while a Node Buffer may be a view into a larger buffer.
  return { plain: new FBXLoader().parse(new Uint8Array(file).buffer, ''), made: await convertFigure(file) };
}

/** Where the corners of the skin are in the middle of a step, each place once. */
function stride(rig: Object3D, clip: AnimationClip | undefined): string[] {
  if (!clip) throw new Error('no clip');
  const mixer = new AnimationMixer(rig);
  mixer.clipAction(clip).play();
  mixer.setTime(0.2);
  // The mixer only sets the bones' local transforms; skinning reads their world matrices.
  rig.updateMatrixWorld(true);
  const corners = new Set<string>();
  rig.traverse(skin => {
    if (!(skin instanceof SkinnedMesh)) return;
    for (let i = 0; i < skin.geometry.getAttribute('position').count; i++) {
      const { x, y, z } = skin.getVertexPosition(i, new Vector3());
      // Rounding first and adding 0 turns -0.001 into 0.00, not -0.00, which would count as
      // another place.
      corners.add([x, y, z].map(part => (Math.round(part * 100) / 100 + 0).toFixed(2)).join());
    }
  });
  return [...corners].sort();
}

test('the farmer runs as in the FBX files', async () => {
  const [rig, run] = [await read('characterMedium'), await read('run')];
  const before = stride(rig.plain, run.plain.animations[0]);
  const after = stride(readPlainModel(rig.made).root, readPlainModel(run.made).clips[0]);
  // Two empty lists would be equal too.
  expect(before.length).toBeGreaterThan(100);
  expect(after).toEqual(before);
});
