import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { loadStored, removeStored } from '../../base/stored';
import { queueRestart } from '../../run/modules/moduleHost';
import { fetchRooms, moduleTable } from '../../run/modules/moduleTable';
import { closeEngine, engine, enterLevel, openEngine, smallLevel } from '../../run/testEngine';
import '../../../style.css';

vi.mock('../../base/artFiles', async () => (await import('../../run/testEngine')).blankArt());

const level = { components: [{ type: 'sample' }] };
const buttons = [{ pressed: false, value: 0 }];

beforeAll(async () => {
  moduleTable.push({ type: 'sample', load: () => import('.') });
  vi.spyOn(navigator, 'getGamepads').mockReturnValue([
    { connected: true, axes: [0, 0], buttons } as unknown as Gamepad,
  ]);
  await openEngine();
  await fetchRooms(smallLevel(level));
});

beforeEach(() => {
  removeStored('sample');
  enterLevel(level);
  run(1.5, 60);
});

afterEach(() => {
  vi.spyOn(Math, 'random').mockRestore();
});

afterAll(closeEngine);

function run(seconds: number, rate: number): void {
  for (let frame = 0; frame < seconds * rate; frame++) {
    engine.input.poll();
    engine.frame(1 / rate, false);
  }
}

function get(selector: string): HTMLElement {
  const element = document.querySelector<HTMLElement>(`.sample-ui ${selector}`);
  if (!element) throw new Error(`the game has no ${selector}`);
  return element;
}

function key(type: 'keydown' | 'keyup'): void {
  window.dispatchEvent(new KeyboardEvent(type, { code: 'Space', key: ' ' }));
}

function finger(type: 'pointerdown' | 'pointerup'): void {
  get('[data-control=jump]').dispatchEvent(
    new PointerEvent(type, { pointerType: 'touch', pointerId: 7, bubbles: true }),
  );
}

/** How a player holds the jump, and lets it go. */
const hands: Readonly<Record<string, (on: boolean) => void>> = {
  keys: on => key(on ? 'keydown' : 'keyup'),
  pad: on => Object.assign(buttons[0] ?? {}, { pressed: on }),
  touch: on => finger(on ? 'pointerdown' : 'pointerup'),
};

const rates = [60, 144, 240];

test.each(Object.keys(hands).flatMap(hand => rates.map(rate => [hand, rate] as const)))(
  'by %s, at %i pictures a second, a press is one jump',
  (hand, rate) => {
    get('[data-act=go]').click();
    run(0.1, rate);
    const sound = vi.spyOn(engine.sfx, 'fx').mockClear();
    const jumps = (): number => sound.mock.calls.filter(([id]) => id === 'jump').length;
    // Who reads a pad once a frame hears nothing of what is shorter.
    const shortest = hand === 'pad' ? 1 : 0;
    // They begin at any time between two steps. A second jump would be allowed before the mouse lands.
    for (let press = 1; press <= 8; press++) {
      hands[hand]?.(true);
      run(Math.max(shortest, press % 3) / rate, rate);
      hands[hand]?.(false);
      run(1, rate);
      expect(jumps()).toBe(press);
    }
  },
);

test('whoever catches enough has won, and his time is kept', () => {
  // All cheese falls where the mouse stands.
  vi.spyOn(Math, 'random').mockReturnValue(0.215);
  get('[data-act=go]').click();
  const pause = get('[data-act=pause]');
  run(90, 60);
  expect(get('[data-act=pause]')).toBe(pause);
  expect(get('.sample-hud b').textContent).toBe('20/20');
  expect(engine.state).toBe('complete');
  expect(loadStored('sample', { best: 0 }).best).toBeCloseTo(engine.stats.time);
  enterLevel(level);
  expect(get('.g-card').textContent).toContain('Recorde');
});

test('who begins anew by the pause screen plays at once, and who comes again later reads the card', () => {
  queueRestart(engine);
  enterLevel(level);
  expect(document.querySelector('.g-card')).toBeNull();
  enterLevel(level);
  get('.g-card');
});

test('the game stands still behind the pause, and leaves nothing behind', () => {
  get('[data-act=go]').click();
  get('[data-act=pause]').click();
  run(0.1, 60);
  expect([engine.state, document.querySelector('.sample-dim') !== null]).toEqual(['paused', true]);
  enterLevel({});
  expect(document.querySelector('.sample-ui, .sample-game')).toBeNull();
});
