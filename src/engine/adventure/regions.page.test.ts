/*
 * Plays one small level in a test engine and checks which region holds a place, and what weather,
 * sound and atmosphere follow from it. A fresh engine loads the level before each test. `stay`
 * then puts the player somewhere and runs `updateRegions` frame by frame, which gives the weather
 * strengths time to fade. Other tests press the debug keys through `updateAtmoDebug`, or load
 * levels one after another to see what is left in the settings hook.
 */
import { Vector3 } from 'three';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { LevelDef, Vec3 } from '../level/definition';
import { closeEngine, engine, openEngine } from '../run/testEngine';
import { settingsPageHook } from '../ui/settingsPageHook';
import { cinemaPref } from './cinema';
import { regionAt, updateAtmoDebug, updateRegions } from './regions';

// Vitest hoists this call above the imports, so the factory has to import its helper by itself.
vi.mock('../base/artFiles', async () => (await import('../run/testEngine')).blankArt());

/**
 * "Pico" has its larger corner first, "Clareira" lies inside it and comes later in the list, and
 * the last region has no corners, so each load drops it with a warning.
 */
const valley: LevelDef = {
  id: 'vale',
  name: 'Vale',
  start: { pos: [0, 1, 0], view: 0 },
  requiredCrystals: [],
  weather: { type: 'rain' },
  blocks: [{ type: 'stone', from: [-20, 0, -2], to: [20, 0, 2] }],
  entities: [],
  components: [{ type: 'isoFree' }, { type: 'cameraIso' }, { type: 'atmosphere', preset: 'misterio' }],
  regions: [
    { from: [20, 3, 2], to: [5, 0, -2], name: 'Pico', weather: { type: 'snow' }, atmo: { mist: 0.9 } },
    { from: [10, 0, -2], to: [12, 3, 2], name: 'Clareira', weather: { type: 'none' }, atmo: { preset: 'sol' } },
    { name: 'Sem cantos' },
  ],
};

beforeEach(async () => {
  localStorage.clear();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await openEngine();
  engine.loadDef(valley, -1);
});

afterEach(() => {
  vi.restoreAllMocks();
  closeEngine();
});

/**
 * Nothing but the regions moves on, so the player stays put. A frame closes 0.7/60 of the gap in
 * strength: after 8 seconds, or 480 frames, about 0.4% is left, while 0.1 seconds only changes the
 * region.
 */
function stay(seconds: number, [x, y, z]: Vec3): void {
  Object.assign(engine.player, { x, y, z });
  for (let i = 0; i < 60 * seconds; i++) updateRegions(engine, 1 / 60);
}

// The margins count as inside: x reaches from 5 down to 4.5, and y from 3 up to 4. At x = 11 both
// boxes hold the place, and the later one wins.
test.each<[Vec3, string | undefined]>([
  [[4.5, 1, 0], 'Pico'],
  [[4.4, 1, 0], undefined],
  [[6, 4, 0], 'Pico'],
  [[6, 4.1, 0], undefined],
  [[11, 1, 0], 'Clareira'],
])('at %j the player is in the region "%s"', (place, name) => {
  expect(regionAt(engine, ...place)?.name).toBe(name);
});

test('each region has its own weather, sound and air, and outside them the level has its own again', () => {
  const ambience = vi.spyOn(engine.sfx, 'ambience');
  const { list } = engine.regions;
  stay(8, [6, 1, 0]);
  expect(engine.weather.strength).toBeLessThan(0.01);
  expect(list[0]?.weather).toMatchObject({ type: 'snow' });
  expect(list[0]?.weather?.strength).toBeGreaterThan(0.99);
  // The mist is the region's own; the haze, which it does not set, comes from the level's style.
  expect(engine.atmo?.target).toMatchObject({ mist: 0.9, haze: 0.62 });
  stay(8, [11, 1, 0]);
  expect([engine.weather.strength < 0.01, list[1]?.weather]).toEqual([true, undefined]);
  expect(list[0]?.weather?.strength).toBeLessThan(0.01);
  expect(engine.atmo?.target).toMatchObject({ mist: 0.15, warmth: 0.45 });
  stay(8, [0, 1, 0]);
  expect(engine.weather.strength).toBeGreaterThan(0.99);
  expect(engine.atmo?.target).toMatchObject({ mist: 0.55 });
  // Only a change of region calls for a sound: 1440 frames make three calls.
  expect(ambience.mock.calls).toEqual([['snow'], [''], ['rain']]);
});

test('where a module plays, its own figure is in the region', () => {
  const focus = new Vector3(6, 1, 0);
  Object.assign(engine, { module: { focus } });
  stay(0.1, [0, 1, 0]);
  expect(engine.regions.current?.name).toBe('Pico');
  engine.module = undefined;
});

test('the style key goes on from the level’s own style, and a region keeps what it has set', () => {
  const press = (): void => {
    engine.input.simPress('F4');
    updateAtmoDebug(engine);
    engine.input.endFrame();
    engine.input.simHold([]);
  };
  stay(0.1, [6, 1, 0]);
  press();
  expect(engine.regions.base).toMatchObject({ mist: 0.6, motes: 60 });
  expect(engine.atmo?.target).toMatchObject({ mist: 0.9, motes: 60 });
  // The region sets nothing but mist, so these two values come from the style.
  for (let i = 0; i < 9; i++) press();
  expect(engine.atmo?.target).toMatchObject({ letterbox: 0, motes: 21 });
});

test('the keys that the tuning panel names work from inside it, and it shows the style that they choose', () => {
  const slider = (): HTMLInputElement | null => engine.ui.el.querySelector('.atmosphere [type=range]');
  const press = (code: string): void => {
    const from = slider() ?? engine.ui.el;
    for (const type of ['keydown', 'keyup']) from.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true }));
    updateAtmoDebug(engine);
    engine.input.endFrame();
  };
  press('F9');
  expect(slider()?.value).toBe('0.55');
  press('F4');
  expect(slider()?.value).toBe('0.6');
  press('F9');
  expect(slider()).toBeNull();
});

test('the settings offer cinema bars only in a level with an atmosphere, and never in place of a module’s own', () => {
  const section = engine.container.appendChild(document.createElement('div'));
  settingsPageHook.render?.(section);
  section.querySelector('input')?.click();
  expect([section.textContent, cinemaPref()]).toEqual([expect.stringMatching(/^ 🎬 ./), 'on']);

  const plain = { ...valley, components: [] };
  engine.loadDef(plain, -1);
  expect(settingsPageHook.render).toBeUndefined();
  // A `render` that is not the cinema offer must outlast both a level with an atmosphere and one
  // without.
  const own = (): void => {};
  settingsPageHook.render = own;
  engine.loadDef(valley, -1);
  engine.loadDef(plain, -1);
  expect(settingsPageHook.render).toBe(own);
  settingsPageHook.render = undefined;
});
