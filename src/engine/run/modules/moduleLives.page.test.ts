import { BoxGeometry, Group, Mesh, MeshBasicMaterial, MeshStandardMaterial, PlaneGeometry, Vector3 } from 'three';
import { GLTFExporter } from 'three/examples/jsm/exporters/GLTFExporter.js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { BlockChar } from '../../gamekit/blockChar/blockChar';
import { blockCharPalettes } from '../../gamekit/blockChar/palettes';
import type { GameRoom } from '../../module';
import { closeEngine, engine, frameTime, openEngine, smallLevel } from '../testEngine';
import { fetchRooms, moduleTable } from './moduleTable';

vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt());
// The role-playing game is nothing without a design, which the game that tests run in hasn't got.
vi.mock('../../rpg/data/design', async whole => (await import('../../rpg/data/testDesign')).withDesign(whole));

/** Uses all that a module may leave behind. */
const busyRoom: GameRoom = {
  styles: '.busy { color: red; }',
  files: { pictures: { 'busy/star.png': blankPicture() }, models: { 'busy/crate.glb': await crateFile() } },
  createModule(_component, { models, pictures, uiEl }) {
    const ended = new AbortController();
    const timer = setInterval(() => {}, 1000);
    window.addEventListener('keydown', () => {}, { signal: ended.signal });
    uiEl.before(document.createElement('canvas'));
    const material = new MeshBasicMaterial({ map: pictures.texture('star') });
    const root = new Group().add(new Mesh(new PlaneGeometry(9, 9), material), models.create('crate').root);
    const dispose = (): void => {
      ended.abort();
      clearInterval(timer);
    };
    return { root, focus: new Vector3(), viewH: 9, idle() {}, begin() {}, update() {}, updateVisual() {}, dispose };
  },
};

const types = ['busy', ...moduleTable.map(({ type }) => type).filter(type => type !== 'farm')];

interface Listener {
  readonly target: EventTarget;
  readonly name: string;
  readonly callback: unknown;
}

/** Those that were added and not yet taken away. */
const listeners = new Set<Listener>();
const contexts = new Set<AudioContext>();

beforeAll(async () => {
  moduleTable.push({ type: 'busy', load: async () => busyRoom });
  watchListeners();
  watchContexts();
  await openEngine();
  // A small picture is drawn soon.
  Object.assign(engine.container.style, { width: '40px', height: '40px' });
  engine.resize();
  await fetchRooms(smallLevel({ components: types.map(type => ({ type })) }));
  vi.useFakeTimers();
  // The board games' mark on the page stays for the rest of the run, as their settings do.
  document.documentElement.classList.add('board-game');
  // For the first such material the renderer prepares something that stays.
  visit();
  engine.levelRoot.add(new Mesh(new BoxGeometry(99, 99, 99), new MeshStandardMaterial()));
  // The animals made of blocks share their skins for the run.
  for (const sheet of blockCharPalettes.keys()) {
    const animal = new BlockChar(sheet);
    animal.setBand('#ffffff');
    engine.levelRoot.add(animal.root);
  }
  engine.frame(0);
});

afterAll(() => {
  vi.useRealTimers();
  closeEngine();
});

test.each(types)('%s leaves nothing behind, however often it is played', type => {
  const warn = vi.spyOn(console, 'warn');
  const before = traces();
  expect(before.elements).toBeGreaterThan(10);
  visit(type);
  // In the light of a module that has its own, what the engine shares gets shaders that stay with it.
  const { shaders } = traces();
  for (let i = 0; i < 20; i++) visit(type);
  expect(traces()).toEqual({ ...before, shaders });
  // Neither its calls nor its end went wrong.
  expect(warn).not.toHaveBeenCalled();
  warn.mockRestore();
});

function blankPicture(): string {
  return Object.assign(document.createElement('canvas'), { width: 8, height: 8 }).toDataURL();
}

async function crateFile(): Promise<string> {
  const crate = new Mesh(new BoxGeometry(), new MeshStandardMaterial({ roughness: 0.123 }));
  const file = await new GLTFExporter().parseAsync(crate, { binary: true });
  return URL.createObjectURL(new Blob([file as ArrayBuffer]));
}

function visit(type?: string): void {
  engine.loadDef(smallLevel({ components: type === undefined ? [] : [{ type }] }), -1);
  expect(engine.module !== undefined).toBe(type !== undefined);
  engine.startGame(true);
  engine.frame(frameTime);
  vi.advanceTimersByTime(500);
}

function traces(): Record<string, unknown> {
  // The shaders of a level stay for the next one.
  for (let i = 0; i < 2; i++) visit();
  // What the engine itself will still do in a moment.
  vi.advanceTimersByTime(10_000);
  const { memory, programs } = engine.renderer.info;
  const lasting = [...listeners].filter(({ target }) => !(target instanceof Node) || target.isConnected);
  return {
    listeners: lasting.map(({ name, target }) => `${target.constructor.name} ${name}`).sort(),
    timers: vi.getTimerCount(),
    elements: document.querySelectorAll('*').length,
    classes: [document.documentElement, document.body, engine.container, engine.ui.el].map(el => el.className),
    gpu: { ...memory },
    shaders: programs?.length,
    contexts: contexts.size,
  };
}

function watchListeners(): void {
  // The test runner has put its own over those of the window.
  Reflect.deleteProperty(window, 'addEventListener');
  Reflect.deleteProperty(window, 'removeEventListener');
  const { addEventListener: add, removeEventListener: remove } = EventTarget.prototype;
  const find = (target: EventTarget, name: string, callback: unknown): Listener | undefined =>
    [...listeners].find(known => known.target === target && known.name === name && known.callback === callback);
  // Called by its bare name it has no target but the window.
  EventTarget.prototype.addEventListener = function (this: EventTarget | undefined, name, callback, options): void {
    const target = this ?? window;
    const { once = false, signal = undefined } = typeof options === 'object' ? options : {};
    add.call(target, name, callback, options);
    if (signal?.aborted || find(target, name, callback)) return;
    const listener = { target, name, callback };
    const forget = (): unknown => listeners.delete(listener);
    listeners.add(listener);
    if (signal) add.call(signal, 'abort', forget);
    if (once) add.call(target, name, forget, { once });
  };
  EventTarget.prototype.removeEventListener = function (this: EventTarget | undefined, name, callback, options): void {
    const target = this ?? window;
    remove.call(target, name, callback, options);
    const listener = find(target, name, callback);
    if (listener) listeners.delete(listener);
  };
}

function watchContexts(): void {
  const close = AudioContext.prototype.close;
  window.AudioContext = class extends AudioContext {
    constructor(options?: AudioContextOptions) {
      super(options);
      contexts.add(this);
    }
    override close(): Promise<void> {
      contexts.delete(this);
      return close.call(this);
    }
  };
}
