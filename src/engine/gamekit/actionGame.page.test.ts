/*
 * Runs the smallest possible ActionGame in a page to check its HUD, its way into play and its
 * stored results. The test host supplies the hooks and drives the frames, while TestGame only
 * counts jumps and opens up the protected loadBest and saveBest.
 */
import { PerspectiveCamera } from 'three';
import { afterEach, expect, test } from 'vitest';
import { removeStored } from '../base/stored';
import { ActionGame } from './actionGame';
import { TestHost } from './testHost';

const bestKey = 'test.best';

class TestGame extends ActionGame<'jump'> {
  readonly viewH = 10;
  readonly cam3d = new PerspectiveCamera();
  jumps = 0;

  constructor({ hooks }: TestHost, id: string) {
    // Only def is replaced, to choose the level. The other hooks stay the same functions, so
    // host.hooks.pause still records the calls.
    super({ ...hooks, def: { id } } as typeof hooks, { code: 'tt', controls: { jump: { by: ['jump'] } }, bestKey });
  }

  protected step(): void {
    this.jumps += Number(this.pad.hit('jump'));
  }

  protected show(): void {
    // It has no looks.
  }

  /** Tells what was kept of its level before. */
  finish(points: number): unknown {
    // Has to be read first, since saveBest replaces the value of this level.
    const before = this.loadBest();
    this.saveBest(points);
    return before;
  }
}

let host: TestHost;

afterEach(() => {
  host.remove();
  removeStored(bestKey);
});

test('plays from the first frame on, pauses by its button, and hides behind the title', () => {
  host = new TestHost();
  const game = new TestGame(host, 'one');
  const hud = document.querySelector<HTMLElement>('.tt-hud');
  game.idle();
  expect(hud?.hidden).toBe(true);
  host.play(game, 0.5, 'jump');
  expect([hud?.hidden, game.jumps]).toEqual([false, 1]);
  // ActionGame puts no click listener on the button, only data-act, so this also checks that the
  // mark leads to the pause hook.
  hud?.querySelector('button')?.click();
  expect(host.hooks.pause).toHaveBeenCalledOnce();
  game.dispose();
  expect(document.querySelector('.tt-hud')).toBeNull();
});

test('keeps the best of each level beside those of the others', () => {
  host = new TestHost();
  const finish = (id: string, points: number): unknown => {
    const game = new TestGame(host, id);
    const before = game.finish(points);
    game.dispose();
    return before;
  };
  // Each call makes a new game, so 5 and 7 can come back only through the storage, and neither
  // level may overwrite the other.
  expect([finish('one', 5), finish('two', 7), finish('one', 6), finish('two', 8)]).toEqual([
    undefined,
    undefined,
    5,
    7,
  ]);
});
