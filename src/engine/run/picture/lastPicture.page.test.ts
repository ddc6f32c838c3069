// A board in the engine: how many pictures it costs, and what brings a new one.
import { BoxGeometry, Mesh, MeshLambertMaterial, PerspectiveCamera, PointLight, Vector3 } from 'three';
import { afterEach, beforeEach, expect, type MockInstance, test, vi } from 'vitest';
import { PictureSet } from '../../base/art';
import { ModelSet } from '../../base/models';
import { BoardGameMatch } from '../../boardkit/boardMatch';
import { boardConfigOf } from '../../boardkit/config';
import { createHooks } from '../modules/hooks';
import { closeEngine, engine, frameTime, openEngine, smallLevel } from '../testEngine';

vi.mock('../../base/artFiles', async () => (await import('../testEngine')).blankArt());

class Board extends BoardGameMatch {
  /**
   * Picks do nothing here, and a hover stays at the very point of the floor, so that pointer moves
   * reach the board without any rules of a game.
   */
  protected override onPick(): void {}
  protected override hoverAt(floor: Vector3 | undefined): Vector3 | undefined {
    return floor;
  }
}

let board: Board;
let render: MockInstance<typeof engine.renderer.render>;

beforeEach(async () => {
  localStorage.clear();
  await openEngine();
  const components = [{ type: 'cameraIso' }, { type: 'environment', particles: 'none' }];
  engine.loadDef(smallLevel({ components, decor: { auto: false } }), -1);
  const files = { pictures: new PictureSet(), models: new ModelSet(), sounds: new Map() };
  board = new Board(boardConfigOf({ type: 'chess' }), createHooks(engine, files));
  engine.module = board;
  engine.levelRoot.add(board.root);
  engine.startGame(true);
  board.phase = 'play';
  // The spy still lets the real render run; it only counts the calls.
  render = vi.spyOn(engine.renderer, 'render');
  // The camera comes to rest.
  pictures(5);
});

afterEach(() => {
  board.dispose();
  closeEngine();
});

/** How many are drawn in so many seconds. */
function pictures(seconds = frameTime): number {
  // Forgets earlier calls, then steps the engine by hand. Without an argument it is exactly one
  // frame, so a result of 1 means that this very frame was drawn.
  render.mockClear();
  for (let i = 0; i < Math.round(seconds / frameTime); i++) engine.frame(frameTime);
  return render.mock.calls.length;
}

test('a resting board is drawn when its figures breathe, all at once, and one without figures never', () => {
  expect(pictures(1)).toBe(0);
  for (let x = 0; x < 8; x++) board.addSprite('peao_claro').root.position.x = x;
  // To the middle of a breath.
  pictures(0.55);
  // Twelve in two seconds is one picture every sixth of a second for all eight figures together.
  // Breathing each at a time of its own, they would cost more.
  expect(pictures(2)).toBe(12);
});

test.each<[string, () => void]>([
  ['the pointer over a square', () => point(300, 200)],
  ['a key', () => board.turn(1)],
  ['a mark', () => board.mark(box(), new Vector3())],
  ['sparks', () => board.burstAt(new Vector3(), 1, '#ffffff', 3)],
  ['a shake', shakeOwnCamera],
  ['a menu', () => engine.pause()],
  ['the end of a menu', closeMenu],
  ['a smaller window', () => engine.resize()],
  ['a GPU that was away', () => engine.canvas.dispatchEvent(new Event('webglcontextrestored'))],
])('%s shows in the very next picture', (_what, change) => {
  // The first frame after the change has to draw. Three seconds then let sparks, shakes and the
  // like run out, after which a whole second must cost nothing.
  change();
  expect(pictures()).toBe(1);
  pictures(3);
  expect(pictures(1)).toBe(0);
});

test('what has been drawn is looked at down to its colour and its place, and shadows move with what throws them', () => {
  const thing = board.mark(box(), new Vector3(0, 2, 0));
  thing.castShadow = true;
  const lamp = new PointLight();
  board.root.add(lamp);
  // Gives the draw calls of the one picture that the change brought. The frames after it must draw
  // nothing, so a change is not taken for a lasting movement.
  const callsAfter = (change: () => void): number => {
    change();
    expect(pictures()).toBe(1);
    const { calls } = engine.renderer.info.render;
    expect(pictures(0.1)).toBe(0);
    return calls;
  };
  // The new thing and the new lamp make this picture draw shadows as well, which gives the number
  // to compare with.
  const withShadows = callsAfter(() => {});
  const changes = [
    () => thing.material.color.set('#ff0000'),
    () => thing.material.emissive.set('#0000ff'),
    () => thing.material.setValues({ opacity: 0.5 }),
    () => lamp.color.set('#00ff00'),
    () => Object.assign(lamp, { intensity: 5 }),
  ];
  // A change of colour, opacity or light strength needs a new picture but no new shadows, hence
  // fewer calls.
  for (const change of changes) expect(callsAfter(change)).toBeLessThan(withShadows);
  // A moved thing throws its shadow elsewhere, so the full number is back.
  expect(callsAfter(() => thing.position.setX(1))).toBe(withShadows);
});

/**
 * Every box has its own material, transparent from the start, so that opacity alone changes how it
 * looks.
 */
function box(): Mesh<BoxGeometry, MeshLambertMaterial> {
  return new Mesh(new BoxGeometry(), new MeshLambertMaterial({ transparent: true }));
}

function shakeOwnCamera(): void {
  // The change to this camera brings pictures of its own; they are over before the shake begins.
  // The shake loses 1.5 a second, so 3 is gone after two seconds, within the three that the test
  // waits.
  Object.assign(board, { cam3d: new PerspectiveCamera() });
  pictures(1);
  // So hard that no push of chance is none.
  engine.shake = 3;
}

function closeMenu(): void {
  // The opening of the menu is drawn and done with first, so the picture counted later belongs to
  // its closing.
  engine.pause();
  pictures(1);
  engine.onMenu('pause', 'resume');
}

function point(clientX: number, clientY: number): void {
  // It bubbles as a real pointer event does, so listeners above the canvas hear it too.
  const where = { clientX, clientY, pointerType: 'mouse', bubbles: true };
  engine.canvas.dispatchEvent(new PointerEvent('pointermove', where));
}
