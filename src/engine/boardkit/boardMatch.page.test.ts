import { Vector3 } from 'three';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setLanguage } from '../base/language';
import { TestHost } from '../gamekit/testHost';
import { BoardGameMatch } from './boardMatch';
import type { BoardSprite } from './boardSprite';
import { boardConfigOf } from './config';
import { saveBoardPrefs } from './prefs';

const places = [new Vector3(-2, 0.5, 0), new Vector3(2, 0.5, 0), new Vector3(2, 0.5, 3)];

class TestMatch extends BoardGameMatch {
  readonly picked: (Vector3 | undefined)[] = [];
  /** Those that can be dragged, from their squares to the second place. */
  readonly figures: BoardSprite[] = [];
  taken: BoardSprite | undefined;
  readonly redrawn = vi.fn();
  protected override onPick(floor: Vector3 | undefined): void {
    this.picked.push(floor);
  }
  protected override hoverAt(floor: Vector3 | undefined): Vector3 | undefined {
    return floor;
  }
  protected override keyPlaces(): readonly Vector3[] {
    return places;
  }
  protected override figureAt(floor: Vector3 | undefined): BoardSprite | undefined {
    return this.figures.find(({ root }) => floor && root.position.distanceTo(floor) < 0.7);
  }
  protected override takeUp(figure: BoardSprite): void {
    this.taken = figure;
  }
  protected override landingAt(floor: Vector3 | undefined): Vector3 | undefined {
    return places.slice(1, 2).find(place => floor && place.distanceTo(floor) < 0.7);
  }
  protected override redraw(): void {
    this.redrawn();
  }
}

let host: TestHost;
let match: TestMatch;

beforeEach(() => {
  saveBoardPrefs({ lockCamera: false, speed: 'normal' });
  host = new TestHost();
  match = new TestMatch(boardConfigOf({ type: 'chess' }), host.hooks);
  match.phase = 'play';
  host.play(match, 0.1);
});

afterEach(() => {
  match.dispose();
  host.remove();
});

type Press = Parameters<TestHost['click']>[1];

test.each<[string, Press, boolean]>([
  ['a click of the mouse', {}, true],
  ['a mouse that moves a little', { moved: 7 }, true],
  ['a drag of the mouse', { moved: 10 }, false],
  ['a finger that trembles', { moved: 10, pointerType: 'touch' }, true],
  ['a drag of the finger', { moved: 20, pointerType: 'touch' }, false],
  ['the right button', { button: 2 }, false],
])('%s', (_what, press, isClick) => {
  const moved = press?.moved;
  const [place = new Vector3()] = places;
  host.click(place, press);
  expect(match.picked).toHaveLength(isClick ? 1 : 0);
  if (isClick && moved === undefined) expect(match.picked[0]?.distanceTo(place)).toBeLessThan(0.01);
  expect(match.yawWant !== 0).toBe(!isClick && moved !== undefined);
});

test('a locked board turns by keys, but neither by drags nor by itself', () => {
  saveBoardPrefs({ lockCamera: true });
  host.click(new Vector3(), { moved: 50 });
  match.aim(2);
  expect(match.yawWant).toBe(0);
  host.play(match, 0.01, 'rotateRight');
  expect(match.yawWant).toBeCloseTo(Math.PI / 4);
});

test('a dragged figure follows the pointer to where it can go, or goes back, and the board stays', () => {
  const [from = new Vector3(), to = new Vector3(), beyond = new Vector3()] = places;
  const figure = match.addSprite('peao_claro');
  match.figures.push(figure);
  figure.root.position.copy(from);
  host.play(match, 2);
  // Its square is enough.
  const corner = from.clone().add(new Vector3(0.4, 0, 0.4));
  for (const [place, landings] of [
    [beyond, 0],
    [to, 1],
  ] as const) {
    host.drag(corner, place, () => {
      host.play(match, 0.02);
      expect(figure.root.position.distanceTo(place)).toBeLessThan(0.01);
    });
    expect([match.picked.length, match.taken]).toEqual([landings, figure]);
    expect(figure.root.position.distanceTo(landings ? to : from)).toBeLessThan(0.01);
  }
  // The window was left in the middle of it.
  host.drag(to, from, () => window.dispatchEvent(new Event('blur')));
  expect([match.picked.length, match.yawWant]).toEqual([1, 0]);
});

test('a figure that is dragged while a move is shown waits, lifted, and then goes there', () => {
  const [from = new Vector3(), to = new Vector3(), beyond = new Vector3()] = places;
  const figure = match.addSprite('peao_claro');
  match.figures.push(figure);
  figure.root.position.copy(from);
  const begin = (): void => match.tween(match.addSprite('peao_escuro'), beyond, to, false, undefined, 4);
  begin();
  host.drag(from, to);
  host.play(match, 3.5);
  expect([match.picked.length, figure.hop > 0]).toEqual([0, true]);
  host.play(match, 1);
  expect([match.picked.length, match.taken, figure.hop]).toEqual([1, figure, 0]);
  // Another press says that it was not meant.
  begin();
  host.drag(from, to);
  host.click(beyond, { moved: 20 });
  host.play(match, 5);
  expect([match.picked.length, figure.hop]).toEqual([1, 0]);
});

test.each([
  [40, 0],
  [150, -Math.PI / 2],
])('a board that was dragged by %i pixels turns on to the nearest quarter', (moved, yaw) => {
  host.click(new Vector3(), { moved });
  host.play(match, 0.02);
  expect(match.yawWant).toBeCloseTo(yaw);
});

test('a turn of the board also takes back a tilt', () => {
  const { pitchWant } = match;
  host.drag(new Vector3(0, 0.5, 3), new Vector3(3, 0.5, -3));
  expect(match.pitchWant).not.toBe(pitchWant);
  match.turn(-1);
  expect([match.pitchWant, Math.abs(match.yawWant % (Math.PI / 4))]).toEqual([pitchWant, 0]);
});

test('the camera turns the short way, however far the board has turned', () => {
  match.yawWant = 2 * Math.PI + 0.5;
  expect(match.near(match.yawWant, 0)).toBeCloseTo(0.5);
  host.play(match, 2);
  expect(host.hooks.cam.yaw).toBeCloseTo(0.5, 2);
});

async function resize(width: number, height: number): Promise<void> {
  const resized = new Promise(done => window.addEventListener('resize', done, { once: true }));
  await page.viewport(width, height);
  await resized;
}

test('a turned phone shows as much of the board, and keeps the tilt that the player has chosen', async () => {
  await resize(400, 800);
  match.showHeight(10);
  match.lookDown(40);
  const [height, pitch] = [match.viewH, match.pitchWant];
  await resize(800, 400);
  expect(match.viewH).toBeCloseTo(10);
  expect(match.pitchWant).toBeLessThan(pitch);
  match.pitchWant = 1;
  await resize(400, 800);
  expect([match.viewH, match.pitchWant]).toEqual([height, 1]);
  // A board on its corner is broader.
  match.turn(1);
  host.play(match, 2);
  expect(match.viewH).toBeGreaterThan(1.25 * height);
});

test('keys go from place to place and press', () => {
  host.play(match, 0.01, 'right');
  host.play(match, 0.01, 'confirm');
  host.play(match, 0.01, 'forward');
  host.play(match, 0.01, 'left');
  host.play(match, 0.01, 'confirm');
  expect(match.picked).toEqual([places[2], places[0]]);
});

test('below the board keys and pads reach the tools, and above them the board', () => {
  const pressed = vi.fn();
  match.hud.innerHTML = '<button>x</button>';
  match.hud.classList.remove('hidden');
  match.hud.querySelector('button')?.addEventListener('click', pressed);
  for (const action of ['right', 'back', 'confirm', 'forward', 'confirm']) host.play(match, 0.01, action);
  expect(pressed).toHaveBeenCalledOnce();
  expect(match.picked).toEqual([places[2]]);
});

test('a figure walks its way step by step, and nothing can be clicked meanwhile', () => {
  const sprite = match.addSprite('peao_claro');
  const steps = vi.fn();
  const done = vi.fn();
  match.walk(sprite, places, false, done, steps);
  host.click(new Vector3());
  expect(match.picked).toEqual([]);
  host.play(match, 4);
  expect(steps.mock.calls).toEqual([[1], [2]]);
  expect(done).toHaveBeenCalledOnce();
  expect(sprite.root.position).toEqual(places[2]);

  match.walk(sprite, places, false, done);
  match.clearSprites();
  host.play(match, 4);
  expect(done).toHaveBeenCalledOnce();
});

test('a press that comes a little too early counts when the move has been shown', () => {
  const [from = new Vector3(), to = new Vector3()] = places;
  const walk = (): void => match.tween(match.addSprite('peao_claro'), from, to, false, undefined, 1);
  walk();
  host.click(from);
  host.play(match, 0.9);
  expect(match.picked).toEqual([]);
  host.play(match, 0.5);
  expect(match.picked[0]?.distanceTo(from)).toBeLessThan(0.2);
  // Neither does it wait for ever, nor count for another view.
  walk();
  match.turn(1);
  host.click(from);
  host.play(match, 3);
  expect(match.picked).toHaveLength(1);
});

test('who is struck falls, fades and is gone', () => {
  const [attacker, victim] = [match.addSprite('peao_claro'), match.addSprite('peao_escuro')];
  const done = vi.fn();
  match.strike(attacker, victim, done);
  host.play(match, 0.95);
  expect(done).toHaveBeenCalledOnce();
  expect([attacker.anim, victim.anim, match.sprites.length]).toEqual(['idle', 'death', 2]);
  host.play(match, 1);
  expect(match.sprites).toEqual([attacker]);
});

test('a question lies over the open card, and ends with it', () => {
  const card = match.openOverlay('', '<div class="kit-card"><button class="primary">x</button></div>');
  const yes = vi.fn();
  match.confirm('Desistir mesmo?', yes);
  expect([card.classList.contains('hidden'), match.overlay === card]).toEqual([true, false]);
  host.press('[data-a=n]');
  expect([yes.mock.calls.length, card.classList.contains('hidden'), match.overlay === card]).toEqual([0, false, true]);
  match.confirm('Desistir mesmo?', yes);
  match.closeOverlay();
  expect([match.overlay, host.overlay.querySelector('.kit-overlay')]).toEqual([undefined, null]);
});

test('a card opens anew when the player has changed what it may show, but not below a question', () => {
  const again = vi.fn();
  match.openOverlay('', '', again);
  saveBoardPrefs({ speed: 'fast' });
  host.play(match, 0.05);
  match.confirm('Desistir mesmo?', () => {});
  saveBoardPrefs({ speed: 'turbo' });
  host.play(match, 0.05);
  expect(again).toHaveBeenCalledOnce();
});

test('after an ad play goes on once, also when the ad fails, but not for somebody who has left', async () => {
  const ends: (() => void)[] = [];
  const ad = vi.spyOn(host.hooks, 'interstitial').mockImplementation(() => new Promise((_, fail) => ends.push(fail)));
  const next = vi.fn();
  match.openOverlay('', '');
  match.afterAd(next);
  match.afterAd(next);
  expect(ad).toHaveBeenCalledOnce();
  ends.pop()?.();
  await vi.waitFor(() => expect(next).toHaveBeenCalledOnce());
  match.openOverlay('', '');
  match.afterAd(next);
  match.idle();
  ends.pop()?.();
  await new Promise(done => setTimeout(done));
  expect(next).toHaveBeenCalledOnce();
});

test('a step may drop those that come after it, also at the same moment', () => {
  const dropped = vi.fn();
  match.after(0.1, () => {
    match.waits.length = 0;
  });
  match.after(0.1, dropped);
  match.updateVisual(1, true);
  expect(dropped).not.toHaveBeenCalled();
});

test('a match that is gone hears nothing more', () => {
  const heard = vi.fn();
  match.on(window, 'keydown', heard);
  match.dispose();
  match.redrawn.mockClear();
  const height = match.viewH;
  for (const type of ['keydown', 'resize']) window.dispatchEvent(new Event(type));
  setLanguage('en');
  setLanguage('pt');
  match.phase = 'play';
  host.click(new Vector3());
  expect([heard, match.redrawn].map(({ mock }) => mock.calls)).toEqual([[], []]);
  expect([match.picked, match.viewH]).toEqual([[], height]);
});

test('what comes late does not move a match that is gone', () => {
  const late = vi.fn();
  match.after(0.1, late);
  match.dispose();
  match.updateVisual(1, false);
  expect(late).not.toHaveBeenCalled();
});
