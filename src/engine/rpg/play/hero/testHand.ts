// For tests of the player's hand: a game that is seen by a camera, with a picture on the page to point at.
import { OrthographicCamera, Vector3 } from 'three';
import type { RpgGame } from '../game';
import { type TestWorld, testGame } from '../testGame';

/** Of the picture, in pixels. */
const [left, top, width, height] = [20, 10, 1000, 800];

/** Seen as in play, with 50 pixels a block, from above the middle of the map. */
export function seenGame({ hooks, ...world }: TestWorld = {}): RpgGame {
  const camera = new OrthographicCamera(-10, 10, 8, -8, 0.1, 200);
  const cam = { yaw: Math.PI / 4, pitch: 0.84, viewH: 16, target: new Vector3(15, 1.1, 15) };
  const away = new Vector3(Math.SQRT1_2 * Math.cos(cam.pitch), Math.sin(cam.pitch), Math.SQRT1_2 * Math.cos(cam.pitch));
  camera.position.copy(cam.target).addScaledVector(away, 60);
  camera.lookAt(cam.target);
  camera.updateMatrixWorld();
  const dom = { getBoundingClientRect: () => ({ left, top, width, height }), style: {}, dataset: {} };
  const seen = { cam, camera: () => camera, dom: dom as unknown as HTMLCanvasElement };
  return testGame({ ...world, hooks: { ...seen, ...hooks } });
}

/** Brings the pointer over a place of the map, so many pixels beside it. */
export function pointAt({ control, host }: RpgGame, x: number, y: number, z: number, right = 0, up = 0): void {
  const place = new Vector3(x, y, z).project(host.camera());
  control.mouse.set(place.x + (2 * right) / width, place.y + (2 * up) / height);
  control.mouseIn = true;
}
