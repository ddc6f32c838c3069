/*
 * Plays the map of a wide level in a real page with one engine for all tests: how it opens and
 * closes by key or pad, which places it offers, and how a choice becomes a journey. Every test
 * begins in a freshly entered level. Engine time advances only as far as a test plays it, while
 * the open map and the travel run on the page's own clock, so their results are awaited with
 * `soon`. What the player sees is read from the document, what he knows from the `WorldMap`.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { EntityDef, LevelDef } from '../../level/definition';
import { closeEngine, engine, enterLevel, openEngine, play, press, soon } from '../../run/testEngine';
import type { WorldMap } from './worldMap';

// Vitest lifts this call above the imports, so the factory fetches its helper by itself.
vi.mock('../../base/artFiles', async () =>
  (await import('../../run/testEngine')).blankArt('icon_player', 'portal_frame', 'flag_on', 'flag_off'),
);

/**
 * Seen from above and walked in all directions, as `hasMap` demands. The places lie far apart, so
 * that a look around from one well does not reach the other.
 */
const wide: Partial<LevelDef> = {
  name: 'Planície',
  components: [{ type: 'isoFree' }, { type: 'cameraIso' }],
  blocks: [{ type: 'grass', from: [-40, 0, -20], to: [40, 0, 20] }],
  entities: [
    { type: 'well', pos: [-30, 1, 0] },
    { type: 'well', pos: [30, 1, 0], kind: 'fonte' },
    { type: 'checkpoint', pos: [0, 1, 10] },
    { type: 'checkpoint', pos: [0, 1, -10] },
    { type: 'door', pos: [5, 1, -15], level: 'torre', label: 'A torre', boss: true },
    { type: 'npc', pos: [6, 1, 0], name: 'Bia', trade: { need: 'moeda' } },
    { type: 'npc', pos: [8, 1, 0], name: 'Castor', shop: [] },
  ] satisfies EntityDef[],
};

/**
 * The spy below reads this variable at each call, so a test plugs a pad in merely by assigning it.
 */
let pad: { buttons: { pressed: boolean; value: number }[]; axes: number[]; connected: boolean } | undefined;

beforeAll(async () => {
  await openEngine();
  vi.spyOn(navigator, 'getGamepads').mockImplementation(() => [pad] as unknown as Gamepad[]);
});

afterAll(() => {
  vi.restoreAllMocks();
  closeEngine();
});

// Entering a level sets `lookT` to 0, so the first frame played here already looks around. A test
// therefore starts with the fog lifted about the player.
beforeEach(() => {
  pad = undefined;
  enterLevel(wide);
  play(0.1);
});

/**
 * One `WorldMap` serves all levels once it is made, so what a test does to it outlasts the level.
 */
function map(): WorldMap {
  const found = engine.explore.map;
  if (!found) throw new Error('no map');
  return found;
}

/**
 * 0.3 seconds are more than the pause of 0.25 between two looks, so at least one look happens at
 * the new place.
 */
function standAt(x: number, z: number): void {
  engine.gridder.spawnAt([x, 1, z], engine.world);
  play(0.3);
}

/** A real key, which the page hears before the engine's next frame. */
function type(code: string, repeat = false): void {
  window.dispatchEvent(new KeyboardEvent('keydown', { code, repeat, cancelable: true }));
  // A repeat stands for a key that is still held, so no release follows it.
  if (!repeat) window.dispatchEvent(new KeyboardEvent('keyup', { code }));
}

/** The well in the west, the fountain in the east and the flag in the south are known. */
function exploreAll(): void {
  standAt(-30, 1);
  press('KeyF');
  standAt(30, 1);
  press('KeyF');
  // Ending at the flag matters: the map then opens with Checkpoint chosen, and the tests count
  // their arrow presses from there.
  standAt(0, 10);
}

const hint = (): string => document.querySelector('.world-map .hint')?.textContent ?? '';
const isShown = (): boolean => document.querySelector('.world-map') !== null;

test('marks what there is, and offers to travel only where the player has been', () => {
  press('KeyM');
  expect([engine.state, map().targets, hint()]).toEqual([
    'paused',
    [],
    'Ative poços e fontes para viajar rápido · M fecha',
  ]);
  type('Enter');
  expect(map().open).toBe(true);
  type('Escape');

  // The flag in the north was never visited and must not be listed: `toMatchObject` also compares
  // the length of an array, so a seventh marker would fail.
  exploreAll();
  const show = vi.spyOn(map(), 'show');
  press('KeyM');
  expect(show.mock.calls[0]?.[0]).toMatchObject([
    { kind: 'well', done: true, travel: true, label: 'Poço' },
    { kind: 'well', done: true, travel: true, label: 'Fonte' },
    { kind: 'checkpoint', x: 0, z: 10, done: true, travel: true },
    { kind: 'boss', done: false, label: 'A torre' },
    { kind: 'npc', quest: true, label: 'Bia' },
    { kind: 'shop', label: 'Castor' },
  ]);
  expect(hint()).toBe('Viajar para: Checkpoint · Enter / clique de novo · setas trocam · M fecha');
  type('KeyM');
});

test.each(['KeyM', 'Escape'])('%s closes the map, and does nothing more in the game', code => {
  press('KeyM');
  expect(isShown()).toBe(true);
  // Still held from the opening.
  type('KeyM', true);
  expect(isShown()).toBe(true);
  type(code);
  // Frames after the closing show that the key was used up: M must not open the map again, nor
  // Escape bring up another screen.
  play(0.1);
  expect([isShown(), engine.state, engine.ui.current]).toEqual([false, 'playing', undefined]);
});

test("a pad's button opens the map or closes it, once for each press", async () => {
  const buttons = Array.from({ length: 16 }, () => ({ pressed: false, value: 0 }));
  pad = { buttons, axes: [0, 0], connected: true };
  // Index 8 is the button that the engine knows as `Pad8`.
  const hold = (pressed: boolean): void => {
    buttons[8] = { pressed, value: Number(pressed) };
  };
  const frames = (): void => {
    for (let i = 0; i < 5; i++) {
      engine.input.poll();
      engine.frame(1 / 60, false);
    }
  };
  const rest = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms));
  hold(true);
  frames();
  expect(isShown()).toBe(true);
  // Waits in real time with the button still down, since a long hold must not count as a second
  // press.
  await rest(700);
  expect(isShown()).toBe(true);
  hold(false);
  // The map looks at the pad in every picture; a busy machine takes its time for one.
  for (let i = 0; i < 2; i++) await new Promise(requestAnimationFrame);
  hold(true);
  await soon(() => expect(isShown()).toBe(false));
  // The button that closed the map is still held here, and the engine must not take it for a new
  // press.
  frames();
  expect([isShown(), engine.state]).toEqual([false, 'playing']);
});

test('travels once to the chosen place, and the game stands still until the player is there', async () => {
  exploreAll();
  press('KeyM');
  type('ArrowRight');
  type('ArrowRight');
  expect(hint()).toContain('Fonte');
  type('Enter');
  // The second Enter comes while the journey is under way and must not start another. Walking and
  // M are tried next, and have no effect either.
  type('Enter');
  const { x } = engine.player;
  play(0.3, 'ArrowLeft');
  press('KeyM');
  expect([engine.state, engine.player.x, isShown()]).toEqual(['paused', x, false]);
  await soon(() => expect(engine.state).toBe('playing'));
  // The well is at z 0; the player arrives two blocks south of it, and that spot becomes his
  // checkpoint.
  expect(engine.player).toMatchObject({ x: 30, z: 2 });
  expect(engine.checkpoint.pos).toEqual([30, 1, 2]);
  expect(engine.ui.el.classList.contains('faded')).toBe(false);
});

test('a press on the map chooses the place next to it, a second one travels there', async () => {
  exploreAll();
  press('KeyM');
  // Turns a place of the level into a point on the screen: its share of the map's width and
  // height, applied to the canvas as it is laid out.
  const tapAt = (x: number, z: number): void => {
    const canvas = document.querySelector('.world-map canvas');
    const { left, top, width, height } = canvas?.getBoundingClientRect() ?? new DOMRect();
    const clientX = left + ((x - map().x0) / map().w) * width;
    const clientY = top + ((z - map().z0) / map().h) * height;
    for (const kind of ['pointerdown', 'click']) canvas?.dispatchEvent(new PointerEvent(kind, { clientX, clientY }));
  };
  // Ten blocks from the well is too far, so the choice stays. The next press, at -28, 3, is about
  // 3.6 blocks away and takes the well.
  tapAt(-20, 0);
  expect(hint()).toContain('Checkpoint');
  tapAt(-28, 3);
  expect(hint()).toContain('Poço');
  tapAt(-28, 3);
  await soon(() => expect(engine.state).toBe('playing'));
  expect(engine.player).toMatchObject({ x: -30, z: 2 });
});

test('who walks past a well may travel there', () => {
  // Three blocks from the well and without a key pressed: the regular look around is enough to
  // learn it.
  standAt(-30, 3);
  standAt(0, 0);
  press('KeyM');
  expect(map().targets).toMatchObject([{ kind: 'well', x: -30 }]);
});

test("every game's house is on the map from the start, and one press on its name leads to its door", async () => {
  const house = { type: 'door', house: '#d8413f', picture: 'icon_player' } as const;
  // Mar lies inside the region Cais, which stays closed until gruta is done. Longe and Perto both
  // need gruta, but only Perto is near enough to the start to be seen, so it gets a pin and no
  // button.
  enterLevel({
    ...wide,
    regions: [{ from: [20, 0, 5], to: [40, 4, 20], name: 'Cais' }],
    unlocks: [{ group: 'gelo', needLevels: ['gruta'], leadsTo: 'Cais' }],
    entities: [
      { ...house, pos: [-30, 1, -10], level: 'ludo', label: 'Ludo' },
      { ...house, pos: [30, 1, 10], level: 'mar', label: 'Mar' },
      { type: 'door', picture: 'icon_player', pos: [-30, 1, 10], level: 'longe', label: 'Longe', needLevel: 'gruta' },
      { type: 'door', picture: 'icon_player', pos: [4, 1, 0], level: 'perto', label: 'Perto', needLevel: 'gruta' },
      { type: 'door', picture: 'icon_player', pos: [-36, 1, 10], level: 'gato', label: 'Gato' },
    ],
  });
  play(0.3);
  press('KeyM');
  const names = (where: string): string[] =>
    [...document.querySelectorAll(`.world-map ${where}`)].map(({ textContent }) => textContent ?? '');
  const choose = (name: string): void => {
    const tile = [...document.querySelectorAll<HTMLElement>('.houses button')].find(
      ({ textContent }) => textContent === name,
    );
    tile?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
    tile?.click();
  };
  expect([names('.houses button'), names('.pin')]).toEqual([
    ['Ludo', 'Mar', 'Gato'],
    ['Ludo', 'Mar', 'Perto', 'Gato'],
  ]);

  expect(hint()).toMatch(/Ludo · .* ou no nome/);
  choose('Mar');
  expect([isShown(), hint()]).toEqual([true, 'Mar: o gelo fecha o caminho. Para derreter, conclua: gruta · M fecha']);
  type('Enter');
  expect(isShown()).toBe(true);
  choose('Ludo');
  await soon(() => expect(engine.state).toBe('playing'));
  expect(engine.player).toMatchObject({ x: -30, z: -8 });

  // Counts every level as done, which opens the way to Mar. The engine is shared, so the real
  // method is put back at the end.
  vi.spyOn(engine.progress, 'level').mockReturnValue({ done: true, best: 0, stars: [] });
  press('KeyM');
  choose('Mar');
  await soon(() => expect(engine.state).toBe('playing'));
  expect(engine.player).toMatchObject({ x: 30, z: 12 });
  vi.mocked(engine.progress.level).mockRestore();
});

test('another level meanwhile takes nobody along, and its map begins in fog', async () => {
  exploreAll();
  expect(map().isSeen(-30, 0)).toBe(true);
  press('KeyM');
  type('Enter');
  enterLevel(wide);
  // Leaves the interrupted journey time to finish, had it survived the change of level. The player
  // must still be at the start.
  await new Promise(resolve => setTimeout(resolve, 500));
  expect([engine.state, engine.player.x, engine.player.z]).toEqual(['playing', 0, 0]);
  play(0.1);
  expect([map().isSeen(0, 0), map().isSeen(-30, 0)]).toEqual([true, false]);
  press('KeyM');
  expect(map().targets).toEqual([]);
  // Loaded under the open map, a level is played at once.
  enterLevel({});
  press('KeyM');
  expect([engine.state, isShown(), map().button.classList.contains('hidden')]).toEqual(['playing', false, true]);
});
