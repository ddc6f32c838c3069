/*
 * Builds sheets for several figures and checks them pixel by pixel, then tests one pose and one
 * refusal without looking at pixels. Each described figure is drawn once before its tests, and its
 * sheet is cut into a flat list of frames that they share and only read. Both sheet tests rely on
 * that list's order: row by row, and within a row clip after clip.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import type { Canvas } from '../canvas';
import { moverOf } from '../models/kit/posed';
import { encodePng } from '../png';
import { animal } from './animal';
import type { Fall } from './falls';
import { hammer, shield, spear, sword } from './held';
import { person } from './person';
import { type Facing, frameCounts, type Puppet } from './puppet';
import { curledBack } from './remains';
import { sheetOf } from './sheet';
import { catSkeleton } from './skeleton';

const knight = (): Puppet =>
  person({ species: 'fox', shirt: '#8e9cb4', lower: '#3454c0', right: sword(), left: shield() });
const sleeper = (falls: Fall): Puppet =>
  person({ species: 'cat', fight: 'slash', falls, remains: curledBack('#e84a42') });
const rows: readonly Facing[] = ['front', 'left'];

/**
 * Copies one frame as a flat list, line by line from the top. With size 40, column 17 and row 1,
 * index 41 is pixel (1, 1) of the frame and is read from (681, 41) of the sheet.
 */
function frameAt(sheet: Canvas, column: number, row: number, size = 40): (string | null)[] {
  return Array.from({ length: size * size }, (_, i) =>
    sheet.get(column * size + (i % size), row * size + Math.floor(i / size)),
  );
}

describe.each([
  ['a person', 40, () => Promise.resolve(knight())],
  ['a person in small frames', 24, () => Promise.resolve(knight())],
  ['a cat who strikes with his claws and curls up', 40, () => Promise.resolve(sleeper('curl'))],
  ['a frog who lies down on his back', 40, () => Promise.resolve(sleeper('back'))],
  ['a skeleton that comes apart', 40, () => Promise.resolve(person(catSkeleton()))],
  ['an animal', 40, () => animal('qk_fox')],
])('the sheet of %s', (_name, size, build) => {
  let sheet: Canvas;
  let frames: (string | null)[][];

  beforeAll(async () => {
    sheet = sheetOf(await build(), { rows, frame: size });
    // Frame i stands in column i % 29 of row Math.floor(i / 29), so the second facing starts at
    // 29.
    frames = rows.flatMap((_, row) => Array.from({ length: 29 }, (_, column) => frameAt(sheet, column, row, size)));
  });

  it('has 29 frames a row, all on one ground line and clear of the border', () => {
    expect([sheet.width, sheet.height]).toEqual([29 * size, rows.length * size]);
    for (const [i, frame] of frames.entries()) {
      const isAtBorder = (pixel: number): boolean =>
        [0, size - 1].includes(pixel % size) || [0, size - 1].includes(Math.floor(pixel / size));
      expect(
        frame.filter((color, pixel) => color && isAtBorder(pixel)),
        `frame ${i}`,
      ).toEqual([]);
      // The last painted pixel gives the lowest painted line: 38 in a frame of 40, just above the
      // border. An empty frame yields -1 and fails too.
      expect(Math.floor(frame.findLastIndex(color => color) / size), `frame ${i}`).toBe(size - 2);
    }
  });

  it('moves: each clip has pictures of its own', () => {
    for (let row = 0; row < rows.length; row++) {
      let first = row * 29;
      // Clips are cut off in the key order of frameCounts, so the columns must follow that same
      // order.
      const kinds = Object.values(frameCounts).map(count => {
        const pictures = frames.slice(first, first + count).map(frame => frame.join());
        first += count;
        return new Set(pictures).size;
      });
      // The first clip may repeat pictures as long as it has two different ones; the others need
      // exactly these numbers of distinct pictures.
      expect(kinds[0]).toBeGreaterThan(1);
      expect(kinds.slice(1)).toEqual([8, 6, 9]);
    }
  });
});

it('draws the same bytes again, and each side alike wherever its row is', () => {
  const [first, again] = [sheetOf(knight(), { rows: ['left'] }), sheetOf(knight(), { rows: ['right', 'left'] })];
  expect(frameAt(again, 17, 1)).toEqual(frameAt(first, 17, 0));
  expect(encodePng(sheetOf(knight(), { rows: ['left'] })).equals(encodePng(first))).toBe(true);
});

it.each<Facing>(['front', 'back', 'right', 'left'])(
  'hits a ball at once, seen from %s: its hand is highest in the second picture',
  facing => {
    const { joints, pose } = person({ species: 'mouse', fight: 'hit' });
    const heights = Array.from({ length: frameCounts.fight }, (_, frame) => {
      const moved = moverOf(joints, pose('fight', frame, facing));
      // Carries the resting hand along with its forearm and keeps y, the height.
      return moved('rightForearm', joints.rightHand?.at ?? [0, 0, 0])[1];
    });
    // indexOf finds the first maximum, so a hand equally high in the first picture would fail.
    expect(heights.indexOf(Math.max(...heights))).toBe(1);
  },
);

it('tells which frame is too small for a figure', () => {
  const giant = person({ shirt: '#e84a42', lower: '#3454c0', right: hammer(), left: spear(), size: 1.5 });
  expect(() => sheetOf(giant)).toThrow(/^idle 0, front: \d+ pixels too large/);
});
