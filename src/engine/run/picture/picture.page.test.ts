/*
 * Runs the engine in a real page and checks what reaches the screen: canvas sizes, pixels read
 * back, camera places, and the renderer's counts of what lies on the GPU. The engine is opened
 * before a test and closed after it. In between, `play` loads a level built by `level` and steps
 * it in frames of a sixtieth of a second. Several tests load more than one level into the same
 * engine, since what one leaves behind for the next is the thing tested.
 */
import { Color, Group, PerspectiveCamera, PointLight, Vector3 } from 'three';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ComponentRecord, LevelDef } from '../../level/definition';
import type { GameModule } from '../../module';
import { MinimapRenderer } from '../../scene/minimapRenderer';
import { closeEngine, engine, openEngine, smallLevel } from '../testEngine';

// Vitest lifts this call above the imports, so the factory fetches `testEngine` itself instead of
// using the names imported above.
vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt());

// The storage is emptied before the engine opens, so that nothing an earlier test has stored is
// there when it starts.
beforeEach(async () => {
  localStorage.clear();
  await openEngine();
});

afterEach(closeEngine);

function level(components: readonly ComponentRecord[], fields: Partial<LevelDef> = {}): LevelDef {
  // `fields` comes last and therefore replaces the floor when a test brings `blocks` of its own.
  return smallLevel({
    decor: { auto: false },
    blocks: [{ type: 'stone', from: [-8, 0, -8], to: [8, 0, 8] }],
    components,
    ...fields,
  });
}

function play(def: LevelDef, frames = 2): void {
  // Called again, it loads into the engine that is already running; the tests about retries and
  // leftovers depend on that.
  engine.loadDef(def, -1);
  engine.startGame(true);
  for (let i = 0; i < frames; i++) engine.frame(1 / 60);
}

function resizeTo(width: number, height: number): void {
  Object.assign(engine.container.style, { width: `${width}px`, height: `${height}px` });
  // Called directly, so the new size holds at the next statement and no resize event has to be
  // awaited.
  engine.resize();
}

/** A point of the screen, as parts of its width and height from the lower left. */
function screenColor(x: number, y: number): number[] {
  const gl = engine.renderer.getContext();
  const pixel = new Uint8Array(4);
  // WebGL counts rows from below. On a canvas 640 wide, 0.6 gives column 384.
  const [atX, atY] = [Math.floor(x * gl.drawingBufferWidth), Math.floor(y * gl.drawingBufferHeight)];
  gl.readPixels(atX, atY, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
  return [...pixel.slice(0, 3)];
}

const iso: readonly ComponentRecord[] = [{ type: 'isoFree' }, { type: 'cameraIso' }];
const atmosphere: ComponentRecord = { type: 'atmosphere', preset: 'lagoa' };
const postfx: ComponentRecord = { type: 'postfx' };

test('no renderer is made before something is drawn', () => {
  engine.loadDef(level([...iso, atmosphere]), -1);
  engine.toTitle();
  engine.frame(1 / 60, false);
  expect(engine.gpu).toBeUndefined();
});

test.each<[string, ComponentRecord[]]>([
  ['from the side', [{ type: 'cameraSide' }]],
  ['from the side, with a height of its own', [{ type: 'cameraSide', height: 9 }]],
  ['from above', [...iso]],
])('an upright phone shows %s where a jump leads', (_how, components) => {
  play(level(components));
  resizeTo(390, 844);
  engine.frame(1 / 60);
  // The view's height times the screen's proportions is its width in blocks. On 390 × 844 a height
  // of 19.5 gives about 9.01, which passes; 8.99 leaves room for rounding at 9.
  expect((engine.cam.viewH * 390) / 844).toBeGreaterThanOrEqual(8.99);
  resizeTo(844, 390);
  engine.frame(1 / 60);
  // Turned on its side, the phone must lose the extra height again.
  expect(engine.cam.viewH).toBeLessThan(16);
});

test.each([
  ['without', []],
  ['with', [postfx]],
])('twenty retries of a level %s post-processing leave nothing on the GPU', (_with, more) => {
  const def = level([...iso, atmosphere, { type: 'glow' }, { type: 'minimap' }, ...more], {
    weather: { type: 'rain' },
    entities: [{ type: 'light', pos: [1, 1, 1] }],
    // A narrow strip, whose map is soon drawn.
    blocks: [{ type: 'stone', from: [-90, 0, 0], to: [90, 0, 1] }],
  });
  resizeTo(160, 100);
  play(def);
  // The counts are copied because three.js goes on changing the same object; without the copy it
  // would be compared with itself.
  const first = { ...engine.renderer.info.memory };
  // The first play is the measure, so what is made once and kept doesn't count. A single texture
  // left per retry would show as twenty.
  for (let retry = 0; retry < 20; retry++) play(def);
  expect(engine.renderer.info.memory).toEqual(first);
});

test('a level without post-processing frees the targets of the one before, and has its pixels back', () => {
  const plain = level([]);
  play(plain);
  const before = { ...engine.renderer.info.memory };
  play(level([postfx]));
  // Shows that the targets of post-processing are counted at all; otherwise the equal counts below
  // would prove nothing.
  expect(engine.renderer.info.memory.textures).toBeGreaterThan(before.textures);
  play(plain);
  expect(engine.renderer.info.memory).toEqual(before);
  expect(engine.canvas).toMatchObject({ width: 640, height: 400, style: { imageRendering: 'pixelated' } });
});

test('a flat sky reaches the screen in its own colour', () => {
  play(level([{ type: 'environment', sky: 'color', skyColor: '#f3e2b8', particles: 'none' }]));
  const sky = screenColor(0.6, 0.6);
  // Each channel may be off by up to 5 of 255: for 0xf3, which is 243, anything from 238 to 248
  // passes.
  for (const [i, value] of [0xf3, 0xe2, 0xb8].entries()) expect(Math.abs((sky[i] ?? 0) - value)).toBeLessThan(6);
});

// A given pixel size divides the window: 1280 / 4 is 320. With 0 the divisor follows from the
// window: 2 for the two tall ones, 1 for the one only 150 high.
test.each([
  [1280, 720, 4, 320, 180],
  [600, 800, 0, 300, 400],
  [600, 1100, 0, 300, 550],
  [600, 150, 0, 600, 150],
])('a window of %i × %i with pixels of %i is drawn as %i × %i', (width, height, pixelSize, drawnW, drawnH) => {
  engine.loadDef(level([{ type: 'cameraSide', pixelSize }]), -1);
  resizeTo(width, height);
  expect(engine.rt).toMatchObject({ width: drawnW, height: drawnH });
});

function moduleWith(cam3d: PerspectiveCamera, more: Partial<GameModule> = {}): GameModule {
  // Steps that do nothing, so that only the camera and the fields in `more` make a difference.
  const steps = { idle() {}, begin() {}, update() {}, updateVisual() {}, dispose() {} };
  return { root: new Group(), focus: new Vector3(), viewH: 10, cam3d, ...steps, ...more };
}

test('a camera of a module has the sky before it, however far it sees, and shakes without leaving its place', () => {
  // The level is played anew for each distance, so both pictures start from the same state and
  // differ only in `far`.
  const colors = [60, 900].map(far => {
    play(level([]));
    const cam3d = new PerspectiveCamera(50, 1, 0.1, far);
    cam3d.position.set(0, 9, 0);
    // Looks about 18 degrees upwards, so that the point read at 0.7 of the height lies well above
    // the horizon.
    cam3d.lookAt(0, 12, -9);
    engine.module = moduleWith(cam3d);
    engine.frame(1 / 60);
    return screenColor(0.2, 0.7);
  });
  expect(colors[0]).toEqual(colors[1]);
  // Two black pictures would be equal as well; this rules them out.
  expect(Math.max(...(colors[0] ?? []))).toBeGreaterThan(100);

  engine.shake = 1;
  const heights = [1, 2, 3, 4].map(() => {
    engine.frame(1 / 60);
    // Element 13 of the world matrix is the height in the world. It has to vary while the camera's
    // own `position.y` stays 9, so the shaking must come from a parent.
    return engine.activeCam.matrixWorld.elements[13];
  });
  expect(new Set(heights).size).toBeGreaterThan(1);
  expect(engine.activeCam.position.y).toBe(9);
});

test('a game whose picture is taken away waits, unless it has one of its own', () => {
  const states = [false, true].map(hidesPicture => {
    play(level([]), 90);
    engine.module = moduleWith(new PerspectiveCamera(), { hidesPicture });
    // The events are only sent by hand, the context itself stays whole. They run their listeners
    // at once, so the state can be read right after.
    engine.canvas.dispatchEvent(new Event('webglcontextlost'));
    engine.canvas.dispatchEvent(new Event('webglcontextrestored'));
    return engine.state;
  });
  expect(states).toEqual(['paused', 'playing']);
});

test('what a module draws at the resolution of the device ends with its level', () => {
  // Set before the level is played: at two device pixels for each page pixel, the canvas of 640
  // becomes 1280 wide.
  vi.stubGlobal('devicePixelRatio', 2);
  play(level([]));
  const module = moduleWith(new PerspectiveCamera(), { directRender: true });
  engine.module = module;
  engine.frame(1 / 60);
  expect(engine.activeCam).toBe(module.cam3d);
  expect(engine.canvas).toMatchObject({ width: 1280, style: { imageRendering: 'auto' } });
  play(level([]));
  expect(engine.canvas).toMatchObject({ width: 640, style: { imageRendering: 'pixelated' } });
  vi.unstubAllGlobals();
});

test('the lights stand at what glows nearest to the player, not in front of what the far camera shows', () => {
  // From the origin these lie about 9.9 and 7.1 blocks away. With a `count` of 1 the only light
  // has to choose the second.
  const lights: LevelDef['entities'] = [
    { type: 'light', pos: [7, 1, 7] },
    { type: 'light', pos: [-5, 1, -5] },
  ];
  play(level([...iso, { type: 'glow', count: 1 }], { entities: lights }));
  const [light] = engine.levelRoot.children.filter(child => child instanceof PointLight);
  expect(light).toMatchObject({ intensity: 1.5, position: { x: -5, y: 1, z: -5 } });
});

test('a camera that a narrow passage brings into the player does not show him from inside', () => {
  const swim: readonly ComponentRecord[] = [{ type: 'swim' }, { type: 'cameraFollow' }];
  // The air follows the stone, because it cuts the passage out of it: one block high and one wide,
  // with no room for a camera at a distance.
  const blocks: LevelDef['blocks'] = [
    { type: 'stone', from: [-8, 0, -4], to: [8, 4, 4] },
    { type: 'air', from: [-8, 2, 0], to: [8, 2, 0] },
  ];
  play(level(swim, { start: { pos: [0, 2, 0], view: 0 }, blocks }));
  expect(engine.avatar.root.visible).toBe(false);
  // The same engine in open water: the player must show again, not stay hidden from the level
  // before.
  play(level(swim), 30);
  expect(engine.avatar.root.visible).toBe(true);
});

test.each([
  ['a ledge behind him', { type: 'stone', from: [-8, 1, 1], to: [8, 2, 8] }],
  ['a low roof', { type: 'stone', from: [-8, 3, -8], to: [8, 4, 8] }],
] satisfies [string, LevelDef['blocks'][number]][])('the follow camera shows a swimmer past %s', (_name, block) => {
  const blocks: LevelDef['blocks'] = [{ type: 'stone', from: [-8, -8, -8], to: [8, -8, 8] }, block];
  play(level([{ type: 'swim' }, { type: 'cameraFollow' }], { start: { pos: [0, 2, 0], view: 0 }, blocks }));
  const { position } = engine.persp;
  expect(position.distanceTo(engine.player)).toBeGreaterThan(3);
  expect(engine.world.sphereSolid(position.x, position.y, position.z, 0.2)).toBe(false);
  // Projected, the middle of the screen is 0 and its edge 1, so the player must be near the
  // middle. The copy keeps `project` from overwriting his place.
  const seen = new Vector3().copy(engine.player).project(engine.persp);
  expect(Math.hypot(seen.x, seen.y)).toBeLessThan(0.3);
});

test('the follow camera comes round behind who swims to a side, but leaves him the view he has chosen', () => {
  play(level([{ type: 'swim' }, { type: 'cameraFollow' }]));
  // Gives the change of yaw while the key is held. The calls below build on one another, so their
  // order matters.
  const turnBy = (seconds: number): number => {
    const before = engine.cam.yaw;
    engine.input.simHold(['KeyD']);
    for (let i = 0; i < 60 * seconds; i++) engine.frame(1 / 60, false);
    engine.input.simHold([]);
    return engine.cam.yaw - before;
  };
  expect(turnBy(1)).toBeLessThan(-0.5);
  // Stands for a view the player has chosen: the camera must leave it alone for a full second and
  // come round only in the next.
  engine.cam.yaw = 0.5;
  expect(turnBy(1)).toBe(0);
  expect(turnBy(1)).toBeLessThan(-0.3);
});

test('an atmosphere passes into the next one and arrives, colours too; what is left out goes back to its default', () => {
  play(level([...iso, { ...atmosphere, preset: 'nenhum' }]));
  const { atmo } = engine;
  atmo?.set({ mist: 1, hazeColor: '#141c38' });
  // `haze` and `vignette` were not passed to `set`, yet they have a value in the target: the
  // defaults.
  expect(atmo?.target).toMatchObject({ mist: 1, haze: 0.5, vignette: 0.6 });
  // 52 frames are about 0.87 seconds, by which half the way from 0 to 1 must be done, give or take
  // 0.05.
  for (let i = 0; i < 52; i++) atmo?.update(1 / 60, new Vector3(), engine.player, 0);
  expect(atmo?.cur.mist).toBeCloseTo(0.5, 1);
  // Fifteen seconds more. The colour is compared as hex, so an approach that stops short by a
  // visible step fails.
  for (let i = 0; i < 900; i++) atmo?.update(1 / 60, new Vector3(), engine.player, 0);
  expect(atmo?.cur.hazeColor.getHexString()).toBe(new Color('#141c38').getHexString());

  play(level(iso));
  expect(engine).toMatchObject({ atmo: undefined, postUniforms: { vig: { value: 0.35 }, grain: { value: 0 } } });
});

test('the map shows at its edge where a far goal lies', () => {
  const draw = vi.spyOn(MinimapRenderer.prototype, 'draw');
  const goal = { type: 'thing', pos: [0, 1, 40], tag: 'pearl' } as const;
  play(level([...iso, { type: 'minimap', size: 10, goal: 'pearl' }], { entities: [goal] }), 4);
  // The map reaches 10 blocks and a far goal is put at 0.9 of that, so 9. The goal is 40 away: 9 /
  // 40 is 0.225 of the way, and 40 × 0.225 gives z = 9.
  expect([...(draw.mock.lastCall?.[3] ?? [])]).toMatchObject([{ x: 0, z: 9 }]);
});

test('the map shows what lies ahead of the player at its top, and what lies to his right on the right', () => {
  const canvas = Object.assign(document.createElement('canvas'), { width: 100, height: 100 });
  const map = new MinimapRenderer(canvas);
  const colorAt = (x: number, y: number): number[] => [
    ...(canvas.getContext('2d')?.getImageData(x, y, 1, 1).data.slice(0, 3) ?? []),
  ];
  // The player looks along +x, so that −z lies to his left and +z to his right.
  map.draw({ x: 0, z: 0 }, Math.PI / 2, 10, [
    { x: 6, z: 0, color: '#ff0000', r: 3 },
    { x: 0, z: 6, color: '#00ff00', r: 3 },
  ]);
  // 10 blocks fill the 50 pixels from middle to edge, so 6 blocks are 30 pixels: ahead is (50,
  // 20), right is (80, 50). Rows count from the top here.
  expect([colorAt(50, 20), colorAt(80, 50)]).toEqual([
    [255, 0, 0],
    [0, 255, 0],
  ]);
});
