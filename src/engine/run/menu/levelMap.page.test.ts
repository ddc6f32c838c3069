/*
 * Drives the level map in a real page by key, touch and click, and checks what the map, its card,
 * the camera and the scene show afterwards. A single engine serves the whole run, and a fresh map
 * is opened on it before each test, so a test that changes the window, a text or the loaded level
 * puts it back. Time passes only through frames that the helpers ask for, which makes waits
 * countable. The helpers for keys return the selected level; those for taps and fingers turn an
 * island's place in the world into page pixels.
 */
import { Color } from 'three';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { storageKey } from '../../base/config';
import { setLanguage } from '../../base/language';
import type { EntityDef } from '../../level/definition';
import { applyScreensConfig, screensConfig } from '../../ui/screensConfig';
import { closeEngine, engine, openEngine, soon } from '../testEngine';
import { closeMap, openMap } from './levelMap';

// Vitest lifts this call above the imports, so the factory has to fetch its helper by itself.
vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt('star', 'crystal_green'));

// Four levels, of which the first three are open.
vi.mock(import('../../level/campaign'), async original => {
  const { ownCampaign } = await import('../testEngine');
  const entities: EntityDef[] = [{ type: 'star', pos: [0, 1, 0] }];
  // The names become object keys, which keep the order of writing: 'um' is level 0 and 'quatro' is
  // level 3.
  const levels = ['um', 'dois', 'três', 'quatro'].map(name => [name, { name, entities }] as const);
  return ownCampaign(await original(), Object.fromEntries(levels));
});

beforeAll(async () => {
  localStorage.clear();
  // The level reached is index 2, so the heroine starts on 'três' and 'quatro' is locked. The map
  // reads this as it is built, so it must be stored before the first openMap.
  localStorage.setItem(storageKey('progress'), '2');
  await openEngine();
});

beforeEach(() => {
  vi.restoreAllMocks();
  // This also closes a map that the last test left open.
  openMap(engine);
  // A frame without time places the camera and the labels, which islandAt needs, but moves nobody.
  engine.frame(0);
});

afterAll(closeEngine);

/** Goes on for a while, or until the heroine stands, and tells which level is chosen then. */
function hold(code: string, seconds = 20): number | undefined {
  engine.input.simHold(code ? [code] : []);
  for (let t = 0; t < seconds; t += 1 / 60) {
    engine.frame(1 / 60, false);
    // The default of 20 doubles as the sign to stop once she stands; any other duration runs to
    // its end. A map that has gone stops the default loop too.
    if (seconds === 20 && !engine.map?.world.walking) break;
  }
  return engine.map?.world.selected;
}

function press(code: string): number | undefined {
  engine.input.simPress(code);
  // A hundredth of a second is less than one step of 1/60, so exactly one frame runs.
  return hold(code, 0.01);
}

/** Where the level's island shows on the page. */
function islandAt(level: number): { clientX: number; clientY: number } {
  const { x = 0, y = 0 } = engine.map?.world.centers[level]?.clone().project(engine.camera) ?? {};
  // Assumes a picture of 640 by 400. Projected coordinates run from -1 to 1 with y upwards: x =
  // 0.5 and y = 0.5 give pixel 480, 100.
  return { clientX: 320 * (1 + x), clientY: 200 * (1 - y) };
}

/**
 * Marked as touch, since a moving mouse would also set the hovered level, and the card would then
 * follow that.
 */
function touch(kind: string, pointerId: number, clientX: number, clientY: number): void {
  const { canvas } = engine;
  canvas.dispatchEvent(new PointerEvent(kind, { pointerId, pointerType: 'touch', clientX, clientY }));
}

/**
 * A click without a pointerdown before it counts as a tap, as long as no drag is left over from
 * earlier.
 */
const tap = (level: number): boolean => engine.canvas.dispatchEvent(new MouseEvent('click', islandAt(level)));
const card = (): string => engine.ui.el.querySelector('.map-card')?.textContent ?? '';

test('a held key steps at once, waits longer before the second step than before later ones', () => {
  expect(engine.map?.world.selected).toBe(2);
  expect(press('ArrowLeft')).toBe(1);
  hold('ArrowLeft');
  // The first wait is 0.45 seconds and does not run while she walks. After 0.4 she still stands on
  // 1; the next 0.1 passes the limit and selects 0, while she has yet to leave 1.
  expect(hold('ArrowLeft', 0.4)).toBe(1);
  expect(hold('ArrowLeft', 0.1)).toBe(0);
  expect(engine.map?.world.at).toBe(1);
  hold('');
  expect(engine.map?.world).toMatchObject({ at: 0, walking: false });
  press('ArrowRight');
  hold('ArrowRight');
  hold('ArrowRight', 0.5);
  hold('ArrowRight');
  expect(engine.map?.world.selected).toBe(2);
});

test('a locked island refuses once, tells about itself for a while, and is not played', () => {
  const play = vi.spyOn(engine.sfx, 'play');
  expect(press('ArrowRight')).toBe(2);
  // The key stays down well past the first repeat, but a held key does not try a locked level
  // again, so a single 'deny' is heard.
  expect(hold('ArrowRight', 2)).toBe(2);
  expect(play.mock.calls).toEqual([['deny']]);
  expect(card()).toContain('???');
  // The locked level keeps the card for 2.5 seconds. With the 2 seconds above, this brings the
  // total to about 2.6, and the card returns to the selected level.
  hold('', 0.6);
  expect(card()).toContain('três');
  tap(3);
  expect(play).toHaveBeenCalledTimes(2);
  expect(engine).toMatchObject({ leaving: false, map: { world: { selected: 2 } } });
});

test('two fingers zoom and one moves the map, and neither means an island', () => {
  const { cam } = engine;
  const [{ clientX, clientY }, before] = [islandAt(2), cam.viewH];
  touch('pointerdown', 1, clientX, clientY);
  touch('pointerdown', 2, clientX + 50, clientY);
  touch('pointermove', 2, clientX + 100, clientY);
  // The fingers go from 50 to 100 pixels apart, a factor of 0.5. The height falls from 23 to 11.5,
  // still above the lower limit of 10, which would otherwise spoil the exact half.
  expect(cam.viewH).toBe(before / 2);
  touch('pointerup', 1, clientX, clientY);
  const x = cam.target.x;
  touch('pointermove', 2, clientX + 60, clientY);
  expect(cam.target.x).toBeGreaterThan(x);
  touch('pointerup', 2, clientX + 60, clientY);
  // The heroine stands on this island, so a real tap would start the level. The click is swallowed
  // because the second finger marked the gesture as a drag, and that mark outlasts the lifting of
  // both.
  tap(2);
  expect(engine.leaving).toBe(false);
});

test('a tap sends the heroine there, and a tap on where she stands plays the level, once', async () => {
  tap(1);
  // The level is already selected, but she is still on her way, so this second tap starts nothing.
  tap(1);
  expect(engine).toMatchObject({ leaving: false, map: { world: { walking: true, selected: 1 } } });
  hold('');
  engine.frame(0);
  const load = vi.spyOn(engine, 'loadDef');
  tap(1);
  // The tap before this one has begun the way out; from there on taps and keys must do nothing
  // until the level is loaded.
  tap(1);
  press('Enter');
  press('Escape');
  press('ArrowLeft');
  await soon(() => expect(engine).toMatchObject({ state: 'playing', map: undefined }));
  expect(load.mock.calls.map(([, index]) => index)).toEqual([1]);
  expect(engine.levelRoot.visible).toBe(true);
});

test('the number over an island stands for it', () => {
  const { clientX, clientY } = islandAt(1);
  const label = engine.ui.el.parentElement?.querySelectorAll('.map-label b')[1]?.getBoundingClientRect();
  expect(label?.bottom).toBeLessThan(clientY - 40);
  // The click falls on the number, well above the island's centre, so it tests the search among
  // the labels.
  engine.canvas.dispatchEvent(new MouseEvent('click', { clientX, clientY: (label?.top ?? 0) + 5 }));
  expect(engine.map?.world.selected).toBe(1);
});

test('a phone that is turned while the map is open sees the way in both positions', () => {
  const { cam, container } = engine;
  const turn = (width: number, height: number): number => {
    Object.assign(container.style, { width: `${width}px`, height: `${height}px` });
    engine.resize();
    engine.frame(0);
    return (cam.viewH * width) / height;
  };
  // The yaw is copied before any turn, as the camera object itself changes.
  const [{ yaw }, wide] = [{ ...cam }, turn(640, 400)];
  // Upright, the height becomes 17 * 500 / 250 = 34, which shows a width of 17. The usual height
  // of 23 would show just 11.5.
  expect(turn(250, 500)).toBeGreaterThan(16);
  expect(cam.yaw).not.toBe(yaw);
  // Besides the comparison, this turn restores the window size that islandAt counts on.
  expect([turn(640, 400), cam.yaw]).toEqual([wide, yaw]);
});

test('an editor sees his new texts over the map, in the language that he asks for', () => {
  const { levels } = screensConfig;
  applyScreensConfig({ levels: { mapHint: 'Pausa', newLevel: 'Pausa', play: 'Pausa' } });
  for (const [language, text] of [
    ['fr', 'Pause'],
    ['pt', 'Pausa'],
  ] as const) {
    setLanguage(language);
    // The card is not rewritten while its level stays the same, so this passes only if the change
    // of language has reset it.
    engine.frame(0);
    const places = ['.map-hint', '.map-card .sel', '.map-label small'];
    expect(places.map(place => engine.container.querySelector(place)?.textContent)).toEqual([text, text, text]);
  }
  applyScreensConfig({ levels });
});

test('maps that were opened and closed leave nothing behind on the GPU', () => {
  const visit = (): object => {
    openMap(engine);
    engine.frame(0);
    closeMap(engine);
    // The renderer updates one and the same object, so the counts have to be copied.
    return { ...engine.renderer.info.memory };
  };
  const first = visit();
  visit();
  // The first visit may load things that stay for later maps, so it sets the measure, and two more
  // visits must not add to it.
  expect(visit()).toEqual(first);
});

test('who cannot see the map chooses from the list', () => {
  engine.ui.el.querySelector<HTMLElement>('[data-map=list]')?.click();
  expect([engine.map, engine.state, engine.ui.current]).toEqual([undefined, 'title', 'levels']);
});

test('the key that opens the map does not start its level', () => {
  // The press is waiting when the map opens. Without the flush in openMap, its first update would
  // take it as the order to play.
  engine.input.simPress('Enter');
  openMap(engine);
  expect([engine.state, engine.leaving]).toEqual(['map', false]);
});

test('the map has its own daylight, and gives the level its air back', () => {
  // Sums up fog, background and sun as plain values, so that two moments can be compared after the
  // scene has changed.
  const air = (): unknown => [
    engine.scene.fog?.constructor.name,
    engine.scene.background instanceof Color && engine.scene.background.getHexString(),
    engine.sun.intensity > 1,
  ];
  const { def } = engine;
  const day = air();
  closeMap(engine);
  const components = [
    { type: 'environment', customLight: true, sunIntensity: 0.2, fogType: 'exp', sky: 'color', skyColor: '#102040' },
  ];
  engine.loadDef({ ...def, components }, -1);
  const night = air();
  openMap(engine);
  engine.frame(0);
  expect(air()).toEqual(day);
  closeMap(engine);
  expect(air()).toEqual(night);
  // Makes sure that the level's own environment had taken effect; otherwise the two comparisons
  // above could pass with the map's air throughout.
  expect(night).toEqual(['FogExp2', '102040', false]);
  engine.loadDef(def, 0);
});
