/*
 * Draws each small head with every mien and checks that size and silhouette stay those of the
 * resting face, while all the miens still give different pictures.
 */
import { expect, test } from 'vitest';
import type { Canvas } from '../canvas';
import { imageOf } from '../png';
import { type Mien, smallHead, smallHeadNames } from './smallHeads';

const miens: Mien[] = [{}, { eyes: 'closed' }, { eyes: 'aside' }, { mouth: 'open' }, { eyes: 'closed', mouth: 'open' }];

test.each(smallHeadNames)('the %s keeps its size and its silhouette, whatever it does with its face', name => {
  const silhouette = (head: Canvas): string[] =>
    Array.from({ length: 12 }, (_, y) => Array.from({ length: 14 }, (_, x) => (head.get(x, y) ? '#' : '.')).join(''));
  const faces = miens.map(mien => smallHead(name, mien));
  for (const face of faces) {
    expect([face.width, face.height]).toEqual([14, 12]);
    expect(silhouette(face)).toEqual(silhouette(smallHead(name)));
  }
  // A set drops equal pictures, so a mien that changed nothing would make it too small.
  expect(new Set(faces.map(face => imageOf(face).data.toString())).size).toBe(miens.length);
});
