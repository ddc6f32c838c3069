import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CutscenePlayer } from './cutscenePlayer';
import { readScenes } from './filmScenes';

const skies = { red: ['#ff0000', '#ff0000'], blue: ['#0000ff', '#0000ff'] };

let now: number;
let nextFrame: FrameRequestCallback | undefined;
let film: CutscenePlayer;
const held = new Set<string>();
const onDone = vi.fn();

beforeEach(() => {
  now = 0;
  nextFrame = undefined;
  held.clear();
  onDone.mockClear();
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation(frame => {
    nextFrame = frame;
    return 0;
  });
});

afterEach(() => {
  film.finish();
  vi.restoreAllMocks();
  document.body.replaceChildren();
});

function playFilm(...scenes: readonly object[]): void {
  film = new CutscenePlayer(document.body, readScenes(scenes), onDone, { keyDown: code => held.has(code) });
  film.play();
}

/** Shows frames, each this many seconds after the one before. */
function pass(seconds: number, frames = 1): void {
  for (let i = 0; i < frames; i++) {
    now += 1000 * seconds;
    const frame = nextFrame;
    nextFrame = undefined;
    frame?.(now);
  }
}

function pixel(): number[] {
  const data = film.el.querySelector('canvas')?.getContext('2d')?.getImageData(160, 20, 1, 1).data ?? [];
  return [...data].slice(0, 3);
}

function press(code: string, repeat = false): boolean {
  return document.body.dispatchEvent(new KeyboardEvent('keydown', { code, repeat, bubbles: true, cancelable: true }));
}

test('scene follows scene, and a frame that comes late doesn’t skip any', () => {
  playFilm({ t: 1, sky: skies.red, text: 'Olá' }, { t: 1, sky: skies.blue });
  pass(5);
  expect(film.el.textContent).toContain('Olá');
  pass(0.1, 4);
  expect(pixel()).toEqual([255, 0, 0]);
  pass(0.1, 10);
  expect(pixel()).toEqual([0, 0, 255]);
  expect(onDone).not.toHaveBeenCalled();
  pass(0.1, 12);
  expect(onDone).toHaveBeenCalledOnce();
});

test('a film without scenes ends with its first frame', () => {
  playFilm();
  expect(onDone).not.toHaveBeenCalled();
  pass(0.01);
  expect(onDone).toHaveBeenCalledOnce();
});

test('an image loses its colours, and keeps its light', () => {
  playFilm({ t: 10, sky: skies.red, fx: ['gray'] });
  pass(0.1, 72);
  expect(pixel().map(value => Math.abs(value - 0.3 * 255) < 3)).toEqual([true, true, true]);
});

test('the key that chose to play doesn’t skip; the next one does, once, and no game hears of it', () => {
  const heard = vi.fn();
  window.addEventListener('keydown', heard);
  playFilm({ t: 9 });
  press('Enter', true);
  press('KeyA');
  pass(0.1);
  expect([film.done, heard.mock.calls.length]).toEqual([false, 1]);

  expect(press('Enter')).toBe(false);
  film.el.querySelector('button')?.click();
  film.finish();
  pass(0.1);
  expect([onDone.mock.calls.length, heard.mock.calls.length]).toEqual([1, 1]);
  press('Enter');
  expect(heard).toHaveBeenCalledTimes(2);
  window.removeEventListener('keydown', heard);
});

test('a pad button that was held before has to be let go first', () => {
  held.add('Pad1');
  playFilm({ t: 9 });
  pass(0.1, 3);
  expect(onDone).not.toHaveBeenCalled();
  held.clear();
  pass(0.1);
  held.add('Pad9');
  pass(0.1);
  expect(onDone).toHaveBeenCalledOnce();
});
