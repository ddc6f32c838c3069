// Pictures of the furniture for the catalog: each is taken once from the piece's own model, a few in a frame.
import { Box3, Color, Fog, type Group, OrthographicCamera, Scene, Vector3 } from 'three';
import { farmRenderer } from '../core/stage';
import { modelInstance } from '../world/models/packs';
import { furnitureOf } from './furniture';
import { addDaylight } from './room';

/** Pixels of a picture; the cards show them smaller. */
const side = 144;
/** So long a frame may take pictures. */
const budgetMs = 7;
/** As the catalog's cards. */
const paper = '#fff4cc';
const border = 1.08;

const pictures = new Map<string, HTMLCanvasElement>();
/** Those that are still empty, in the order in which they are seen. */
const waiting = new Map<string, HTMLCanvasElement>();

const scene = new Scene();
const camera = new OrthographicCamera(-1, 1, 1, -1, 0.1, 20);
const corner = new Vector3();
let sheet: CanvasRenderingContext2D | null = null;

/** The picture of a piece, which fills itself soon. */
export function pictureOf(model: string): HTMLCanvasElement {
  let picture = pictures.get(model);
  if (!picture) {
    picture = document.createElement('canvas');
    picture.width = picture.height = side;
    pictures.set(model, picture);
    waiting.set(model, picture);
  }
  return picture;
}

/** Takes some of the pictures that are still missing. The canvas of the farm is drawn over right after. */
export function takePictures(): void {
  if (waiting.size === 0) return;
  const { domElement: canvas } = farmRenderer;
  const columns = Math.floor(canvas.width / side);
  const rows = Math.floor(canvas.height / side);
  const taken: { picture: HTMLCanvasElement; x: number; y: number }[] = [];
  const began = performance.now();
  setUp();
  for (const [model, picture] of waiting) {
    if (taken.length >= columns * rows || performance.now() - began > budgetMs) break;
    waiting.delete(model);
    const [x, y] = [(taken.length % columns) * side, Math.floor(taken.length / columns) * side];
    takeOne(model, x, canvas.height - y - side);
    taken.push({ picture, x, y });
  }
  farmRenderer.setScissorTest(false);
  farmRenderer.setViewport(0, 0, innerWidth, innerHeight);
  copy(canvas, taken);
}

function setUp(): void {
  if (!scene.background) {
    scene.background = new Color(paper);
    scene.fog = new Fog(paper, 50, 60);
    addDaylight(scene);
  }
  farmRenderer.setScissorTest(true);
}

function takeOne(model: string, x: number, y: number): void {
  const piece = furnitureOf(model);
  if (!piece) return;
  const thing = modelInstance(piece.pack, model, 1);
  scene.add(thing);
  frame(thing);
  const ratio = farmRenderer.getPixelRatio();
  const area = [x / ratio, y / ratio, side / ratio, side / ratio] as const;
  farmRenderer.setViewport(...area);
  farmRenderer.setScissor(...area);
  farmRenderer.render(scene, camera);
  thing.removeFromParent();
}

/** Lets the thing fill the picture, seen from the front and above. */
function frame(thing: Group): void {
  const { min, max } = new Box3().setFromObject(thing);
  const middle = new Vector3().addVectors(min, max).multiplyScalar(0.5);
  camera.position.copy(middle).add(corner.set(3.2, 3.4, 6));
  camera.lookAt(middle);
  camera.updateMatrixWorld();
  let [left, right, low, high] = [0, 0, 0, 0];
  for (let i = 0; i < 8; i++) {
    corner.set(i & 1 ? min.x : max.x, i & 2 ? min.y : max.y, i & 4 ? min.z : max.z);
    const { x, y } = corner.applyMatrix4(camera.matrixWorldInverse);
    [left, right, low, high] = [Math.min(left, x), Math.max(right, x), Math.min(low, y), Math.max(high, y)];
  }
  const half = (Math.max(right - left, high - low) / 2) * border;
  const [x, y] = [(left + right) / 2, (low + high) / 2];
  Object.assign(camera, { left: x - half, right: x + half, bottom: y - half, top: y + half });
  camera.updateProjectionMatrix();
}

/** All at once: to read the farm's canvas is what takes time. */
function copy(canvas: HTMLCanvasElement, taken: readonly { picture: HTMLCanvasElement; x: number; y: number }[]): void {
  sheet ??= document.createElement('canvas').getContext('2d');
  if (!sheet) return;
  Object.assign(sheet.canvas, { width: canvas.width, height: canvas.height });
  sheet.drawImage(canvas, 0, 0);
  for (const { picture, x, y } of taken) {
    picture.getContext('2d')?.drawImage(sheet.canvas, x, y, side, side, 0, 0, side, side);
  }
  // Nobody needs it any more until a tab is opened for the first time.
  if (waiting.size === 0) sheet = null;
}
