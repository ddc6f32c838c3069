/*
 * Checks in a real page how a canvas is fitted to its surroundings and how one frame of a sheet is
 * drawn on it. Every test opens its view on a fresh canvas inside one shared layer, whose size and
 * padding stand in for the window and for what covers its edges. Results are read back as pixels,
 * as mapped pointer positions or as the view's edges. All views share one abort signal, which the
 * last test fires, so the order of the tests matters.
 */
import fontFile from '@fontsource/silkscreen/files/silkscreen-latin-400-normal.woff2?url';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type CanvasOptions, type CanvasView, drawFrame, fitCanvas } from './canvas';

const layer = document.createElement('div');
/**
 * Once aborted it stays so: a test added after the last one would open its view with a signal that
 * has already ended.
 */
const ended = new AbortController();
let canvas: HTMLCanvasElement;

beforeEach(() => {
  canvas = document.createElement('canvas');
  canvas.style.cssText = 'position: absolute; inset: 0; width: 100%; height: 100%';
  // This also throws out what an earlier test put into the layer, such as the HUD.
  layer.replaceChildren(canvas);
  document.body.append(layer);
});

afterEach(() => layer.remove());

function open(width: number, height: number, options: CanvasOptions, style = ''): CanvasView {
  // Replaces the layer's whole style, so no padding is left over from an earlier test. With
  // `border-box` the padding takes room from the given size instead of adding to it.
  layer.style.cssText = `position: fixed; top: 0; left: 0; box-sizing: border-box; width: ${width}px; height: ${height}px; ${style}`;
  return fitCanvas(canvas, ended.signal, { sharpest: 1, ...options });
}

const frame: CanvasOptions['frame'] = isUpright => (isUpright ? [100, 200] : [200, 100]);

// In the first row a frame of 200 by 100 fits 600 by 200 at twice its size, 400 by 200, which
// leaves 100 at either side. The banner and cut-out leave the same room, moved 40 to the right.
// With whole pixels 290 by 190 would allow 1.45, but the scale stays at 1, so 45 is left all
// round.
test.each<[string, number, number, CanvasOptions, string, number[]]>([
  // window, what else there is, where the frame's corners then are on the page
  ['a wide window', 600, 200, { frame }, '', [100, 0, 500, 200]],
  ['an upright one', 200, 600, { frame }, '', [0, 100, 200, 500]],
  ['a banner below and a cut-out at the left', 640, 260, { frame }, 'padding: 0 0 60px 40px', [140, 0, 540, 200]],
  ['whole pixels', 290, 190, { frame, wholeFrom: 1 }, '', [45, 45, 245, 145]],
  ['no frame', 300, 200, {}, 'padding-bottom: 50px', [0, 0, 300, 150]],
])('%s', (_, width, height, options, style, corners) => {
  const view = open(width, height, options, style);
  const first = { x: 0, y: 0 };
  const last = { x: 0, y: 0 };
  view.pointAt(new MouseEvent('click', { clientX: corners[0], clientY: corners[1] }), first);
  view.pointAt(new MouseEvent('click', { clientX: corners[2], clientY: corners[3] }), last);
  expect([first.x, first.y, last.x, last.y].map(Math.round)).toEqual([0, 0, view.width, view.height]);
  // What is drawn there is there.
  view.begin('#000000').fillStyle = '#ff0000';
  view.context.fillRect(0, 0, view.width, view.height);
  const [left = 0, top = 0, right = 0, bottom = 0] = corners;
  const redAt = (x: number, y: number): number | undefined => view.context.getImageData(x, y, 1, 1).data[0];
  expect([redAt(left, top), redAt(right - 1, bottom - 1)]).toEqual([255, 255]);
  // Just outside the frame there is black, or, where a corner is at 0, a place off the canvas,
  // which reads as transparent black. Red is 0 either way.
  expect([redAt(left - 1, top - 1), redAt(right, bottom)]).toEqual([0, 0]);
});

test('what was drawn before the fonts came is drawn again', async () => {
  // Adding the font doesn't load it, so the view opens before it can be used.
  document.fonts.add(new FontFace('KitTest', `url(${fontFile})`));
  const onFit = vi.fn();
  open(200, 200, { fonts: ['12px KitTest'], onFit });
  // Who opens the view has it only now.
  expect(onFit).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(onFit).toHaveBeenCalledOnce());
  expect(document.fonts.check('12px KitTest')).toBe(true);
});

test('a frame of a sheet is drawn without its neighbours', () => {
  const sheet = new OffscreenCanvas(30, 20);
  const pen = sheet.getContext('2d');
  if (pen) pen.fillStyle = '#ff0000';
  // Fills the cell in column 2, row 1 of a sheet with cells of 10. The rest stays transparent, so
  // blending with a neighbour would show as a red value between 0 and 255 at the edges.
  pen?.fillRect(20, 10, 10, 10);
  const { context } = open(100, 100, { wholeFrom: 1 });
  drawFrame(context, sheet, 10, 2, 1, 40, 40, 20);
  const redAt = (x: number, y: number): number | undefined => context.getImageData(x, y, 1, 1).data[0];
  expect([redAt(39, 39), redAt(40, 40), redAt(59, 59), redAt(60, 60)]).toEqual([0, 255, 255, 0]);
});

test('the frame begins below the HUD, and follows it, the banner and the window until the game ends', async () => {
  const hud = document.createElement('div');
  hud.style.cssText = 'position: relative; height: 50px';
  layer.append(hud);
  const onFit = vi.fn();
  const view = open(200, 450, { frame, below: hud, onFit });
  // Below the HUD 200 by 400 are left, so the frame is doubled and starts 50 pixels down, which is
  // 25 of its own units.
  expect(view.edges).toMatchObject({ top: -25, right: 100, bottom: 200 });
  hud.style.height = '30px';
  // The width still holds the scale at 2. The 20 pixels gained are split: the frame starts at 40
  // and ends 10 above the bottom, hence -20 and 205.
  await vi.waitFor(() => expect(view.edges).toMatchObject({ top: -20, bottom: 205 }));
  layer.style.paddingBottom = '20px';
  await vi.waitFor(() => expect(view.edges).toMatchObject({ top: -15, bottom: 210 }));
  // One call for each of the two changes, none for the opening itself.
  expect(onFit).toHaveBeenCalledTimes(2);
  layer.style.width = '900px';
  window.dispatchEvent(new Event('resize'));
  // Read without waiting, so the resize event has to be handled at once.
  expect([view.isUpright, canvas.width]).toEqual([false, 900]);
  ended.abort();
  layer.style.width = '200px';
  window.dispatchEvent(new Event('resize'));
  // After the abort a resize no longer reaches the canvas, which keeps its last width.
  expect(canvas.width).toBe(900);
});
