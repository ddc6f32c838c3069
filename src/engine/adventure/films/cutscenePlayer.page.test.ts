import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { InputManager } from '../../base/input';
import { CutscenePlayer } from './cutscenePlayer';
import { readScenes } from './filmScenes';

const skies = { red: ['#ff0000', '#ff0000'], blue: ['#0000ff', '#0000ff'] };

let now: number;
let nextFrame: FrameRequestCallback | undefined;
let film: CutscenePlayer;
const input = new InputManager();
const sfx = { play: vi.fn(), duck: vi.fn() };
const onDone = vi.fn();

beforeEach(() => {
  now = 0;
  nextFrame = undefined;
  input.simHold([]);
  sfx.play.mockClear();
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
  film = new CutscenePlayer(document.body, readScenes(scenes), onDone, { input, sfx });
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

function press(code: string, repeat = false): void {
  document.body.dispatchEvent(new KeyboardEvent('keydown', { code, repeat, bubbles: true, cancelable: true }));
}

test('scene follows scene, and a frame that comes late doesn’t skip any', () => {
  playFilm({ t: 1, sky: skies.red, text: 'Olá' }, { t: 1, sky: skies.blue, sfx: 'thunder' });
  pass(5);
  expect(film.el.textContent).toContain('Olá');
  pass(0.1, 4);
  expect([pixel(), sfx.play.mock.calls]).toEqual([[255, 0, 0], []]);
  pass(0.1, 10);
  expect([pixel(), sfx.play.mock.calls]).toEqual([[0, 0, 255], [['thunder']]]);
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

test('whoever taps on, as in a talk, misses nothing; a key that is held ends the film', () => {
  input.simHold(['Enter']);
  playFilm({ t: 9 });
  // Still held from the choice to play.
  pass(0.1, 20);
  for (let i = 0; i < 5; i++) {
    input.simHold([]);
    pass(0.1, 2);
    press('Space');
    pass(0.1, 2);
  }
  expect(onDone).not.toHaveBeenCalled();
  pass(0.1, 6);
  expect(onDone).toHaveBeenCalledOnce();
});

test('Escape, the pad or the button ends the film once, and the game does not hear of it', () => {
  input.simHold(['Pad1']);
  playFilm({ t: 9 });
  press('Escape', true);
  pass(0.1, 3);
  expect(onDone).not.toHaveBeenCalled();
  press('Escape');
  expect([onDone.mock.calls.length, input.keyDown('Escape')]).toEqual([1, false]);
  film.el.querySelector('button')?.click();
  pass(0.1);
  expect(onDone).toHaveBeenCalledOnce();

  input.simHold([]);
  playFilm({ t: 9 });
  pass(0.1);
  input.simHold(['Pad9']);
  pass(0.1);
  expect(onDone).toHaveBeenCalledTimes(2);
});
