/*
 * Drives a trail of levels by pointer, wheel and key hits, and checks where it stands and which
 * levels it picks. Each test begins with a fresh trail, open at level 50. `point` sends its events
 * at once, while `run` hands hits to `update` frame by frame.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type CanvasView, fitCanvas } from './canvas';
import { LevelTrail } from './levelTrail';
import { TestHost } from './testHost';

const levels = 100_000;
const picked = vi.fn();
const drawn: number[] = [];
let host: TestHost;
let ended: AbortController;
let view: CanvasView;
let trail: LevelTrail;

beforeEach(() => {
  host = new TestHost();
  ended = new AbortController();
  view = fitCanvas(host.canvas, ended.signal, { frame: () => [200, 200] });
  trail = new LevelTrail(host.hooks, host.canvas, view, ended.signal, {
    gap: 40,
    reach: 18,
    xOf: level => (level % 2 === 0 ? 60 : 140),
    last: () => levels,
    drawLevel: (_context, level) => void drawn.push(level),
    onPick: picked,
  });
  picked.mockClear();
  trail.open(50);
});

afterEach(() => {
  ended.abort();
  host.remove();
});

/** In units, of which one is two pixels. */
function point(type: string, x: number, y: number): void {
  const at = { clientX: 2 * x, clientY: 2 * y, pointerId: 1, pointerType: 'touch', bubbles: true };
  host.canvas.dispatchEvent(new PointerEvent(type, at));
}

function run(seconds: number, ...hits: readonly string[]): void {
  for (const hit of hits) host.hits.add(hit);
  for (let time = 0; time < seconds; time += 1 / 60) {
    trail.update(1 / 60);
    // A hit lasts for one frame: the first update finds it, the later ones do not.
    host.hits.clear();
  }
}

test('it shows the levels around the player, and a tap picks the one that it meets', () => {
  drawn.length = 0;
  trail.draw(view.context);
  expect(drawn).toContain(50);
  expect(drawn.length).toBeLessThan(12);
  // Level 52 stands at x = 60, so the second tap misses its middle by 10 and 8, about 12.8, which
  // is within the reach of 18. The third is 40 away from level 50 and picks nothing.
  for (const [x, y] of [
    [140, trail.yOf(51)],
    [70, trail.yOf(52) + 8],
    [100, trail.yOf(50)],
  ] as const) {
    point('pointerdown', x, y);
    point('pointerup', x, y);
  }
  expect(picked.mock.calls).toEqual([[51], [52]]);
});

test('a drag takes the trail along, and it goes on when it is let go, but not past its ends', () => {
  // The finger goes down by 120 units in all, three gaps of 40, so the trail comes from 50 to 53.
  point('pointerdown', 100, 40);
  for (let y = 40; y <= 160; y += 20) {
    point('pointermove', 100, y);
    run(1 / 60);
  }
  expect(trail.at).toBeCloseTo(53);
  point('pointerup', 100, 160);
  run(3);
  const { at } = trail;
  expect(at).toBeGreaterThan(54);
  run(1);
  expect(trail.at).toBeCloseTo(at, 1);
  expect(picked).not.toHaveBeenCalled();

  // Each turn is far longer than the whole trail, so it has to stop at an end.
  host.canvas.dispatchEvent(new WheelEvent('wheel', { deltaY: 1e9, cancelable: true }));
  expect(trail.at).toBe(1);
  host.canvas.dispatchEvent(new WheelEvent('wheel', { deltaY: -1e9, cancelable: true }));
  expect(trail.at).toBe(levels);
});

test('keys lead from level to level, and the trail follows', () => {
  // The way is 50, 51, 52, 53 and back to 52, with a pick at its start and its end.
  run(0.1, 'confirm');
  run(0.1, 'forward');
  run(0.1, 'right');
  run(2, 'forward');
  run(0.1, 'back');
  run(0.1, 'confirm');
  expect(picked.mock.calls).toEqual([[50], [52]]);
  run(2);
  expect(trail.at).toBeCloseTo(52, 1);
});

test('closed, it hears nothing', () => {
  trail.close();
  point('pointerdown', 140, trail.yOf(51));
  point('pointerup', 140, trail.yOf(51));
  host.canvas.dispatchEvent(new WheelEvent('wheel', { deltaY: 99 }));
  expect([picked.mock.calls.length, trail.at]).toEqual([0, 50]);
});
