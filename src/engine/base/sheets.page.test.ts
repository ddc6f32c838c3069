/*
 * Checks how strips find their frame count, size and texture offset, and how sheet data is merged.
 * The sheets are blank canvases of chosen sizes, loaded once for all tests. The tables are shared
 * by the module, so the last test, which widens the slime's frames from 20 to 40 pixels, has to
 * stay behind those that count eight.
 */
import { beforeAll, expect, test } from 'vitest';
import {
  addSheetData,
  hasSheet,
  preloadSheets,
  SpriteStrip,
  sheetAnimations,
  sheetFrame,
  sheetFrameWidths,
  sheetUrls,
} from './sheets';

beforeAll(async () => {
  sheetUrls.slime = strip(160, 20);
  sheetUrls.square = strip(30, 10);
  sheetUrls.broken = 'data:image/png;base64,AAAA';
  await preloadSheets();
});

test('sheets load by key; a broken one is left out', () => {
  expect(['slime', 'square', 'broken', 'toString'].map(hasSheet)).toEqual([true, true, false, false]);
});

// 160 / 20 gives 8 frames. The square has no listed width and takes its height: 30 / 10 = 3.
// Without an image the height counts as 16.
test.each([
  { key: 'slime', frames: 8, width: 2 },
  { key: 'square', frames: 3, width: 2 },
  { key: 'minotaur', frames: 1, width: (2 * 26) / 16 },
  { key: 'unknown', frames: 1, width: 2 },
])('a strip of $key is $frames frames long', ({ key, frames, width }) => {
  expect(new SpriteStrip(key, 2)).toMatchObject({ frames, width, height: 2 });
});

test('frames wrap round, and mirroring shows from the next frame on', () => {
  const sprite = new SpriteStrip('slime', 1);
  const other = new SpriteStrip('slime', 1);
  const shown = () => [sprite.tex.offset.x * 8, sprite.tex.repeat.x * 8];
  sprite.setFrame(-1);
  expect(shown()).toEqual([7, 1]);
  sprite.setFrame(13.7);
  expect(shown()).toEqual([5, 1]);
  sprite.face(1, -1);
  expect(shown()).toEqual([5, 1]);
  sprite.setFrame(5);
  // Mirrored, the offset starts at the frame's far edge, (5 + 1) / 8, and runs backwards.
  expect(shown()).toEqual([6, -1]);
  expect(other.tex.offset.x).toBe(0);
});

test('frames follow the sheet’s ranges; a later record replaces the earlier one whole', () => {
  expect(sheetFrame('slime', false, 1)).toBeUndefined();
  addSheetData({
    engine: { slime: { fw: 40, walk: [4, 7] }, bat: { idle: [2, 3] } },
    game: { slime: { idle: [0, 3] } },
  });
  expect(sheetAnimations.slime).toEqual({ idle: [0, 3] });
  expect([sheetFrameWidths.slime, sheetFrameWidths.bat]).toEqual([40, 18]);
  expect(sheetFrame('slime', true, 1)).toBe(0);
  // floor(0.5 * 2) = 1 step past frame 2.
  expect(sheetFrame('bat', false, 0.5, 2)).toBe(3);
});

function strip(width: number, height: number): string {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  return canvas.toDataURL();
}
