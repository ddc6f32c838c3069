// The map of a level as seen from above: a picture taken once, and a window of it that turns with the player.
import {
  Color,
  Fog,
  Light,
  type Object3D,
  OrthographicCamera,
  type Scene,
  SRGBColorSpace,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';

export interface MinimapMarker {
  /** In the world. */
  x: number;
  z: number;
  color: string;
  /** Pixels of the canvas. */
  r: number;
}

export interface MapBounds {
  readonly minX: number;
  readonly minZ: number;
  readonly maxX: number;
  readonly maxZ: number;
}

/** How far the picture reaches beyond the level. */
const margin = 10;
const pictureWidth = 1024;
const cameraHeight = 150;

const emptyColor = '#06123a';
const playerColor = '#ffd34d';

export class MinimapRenderer {
  readonly out: HTMLCanvasElement;
  readonly map = document.createElement('canvas');
  bounds: MapBounds = { minX: 0, minZ: 0, maxX: 1, maxZ: 1 };
  private readonly context: CanvasRenderingContext2D | null;

  constructor(out: HTMLCanvasElement) {
    this.out = out;
    this.context = out.getContext('2d');
  }

  /** Takes the picture anew, of all that stands below the roots. It shows as soon as the GPU has it ready. */
  rebuild(renderer: WebGLRenderer, scene: Scene, roots: readonly Object3D[], bounds: MapBounds): void {
    this.bounds = {
      minX: bounds.minX - margin,
      minZ: bounds.minZ - margin,
      maxX: bounds.maxX + margin,
      maxZ: bounds.maxZ + margin,
    };
    const { minX, minZ, maxX, maxZ } = this.bounds;
    const [halfW, halfD] = [(maxX - minX) / 2, (maxZ - minZ) / 2];
    const camera = new OrthographicCamera(-halfW, halfW, halfD, -halfD, 0.1, 400);
    camera.position.set(minX + halfW, cameraHeight, minZ + halfD);
    camera.up.set(0, 0, 1);
    camera.lookAt(minX + halfW, 0, minZ + halfD);

    const height = Math.max(1, Math.round((pictureWidth * halfD) / halfW));
    const hidden = hideOthers(scene, new Set(roots));
    takePicture(renderer, scene, camera, pictureWidth, height).then(
      pixels => this.paint(pixels, pictureWidth, height),
      error => console.warn('[minimap]', error),
    );
    for (const object of hidden) object.visible = true;
  }

  /** Where a place of the world lies on the picture, which has +x on its left and +z at its top. */
  toMap(x: number, z: number): [x: number, y: number] {
    const { minX, minZ, maxX, maxZ } = this.bounds;
    return [((maxX - x) / (maxX - minX)) * this.map.width, ((maxZ - z) / (maxZ - minZ)) * this.map.height];
  }

  /** Shows what lies within `half` units of the centre, with the direction `angle` at the top. */
  draw(
    center: { readonly x: number; readonly z: number },
    angle: number,
    half: number,
    markers: Iterable<MinimapMarker>,
  ): void {
    const { bounds, context, map, out } = this;
    if (!context) return;
    const side = out.width;
    const perUnit = side / (2 * half);
    const [mapX, mapY] = this.toMap(center.x, center.z);
    const scale = (perUnit * (bounds.maxX - bounds.minX)) / map.width;
    context.fillStyle = emptyColor;
    context.fillRect(0, 0, side, side);
    context.save();
    context.translate(side / 2, side / 2);
    context.rotate(angle);
    context.scale(scale, scale);
    context.drawImage(map, -mapX, -mapY);
    context.restore();

    const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
    for (const { color, r, x, z } of markers) {
      const [dx, dz] = [x - center.x, z - center.z];
      const atX = side / 2 + (dz * sin - dx * cos) * perUnit;
      const atY = side / 2 - (dx * sin + dz * cos) * perUnit;
      if (Math.min(atX, atY) < -r || Math.max(atX, atY) > side + r) continue;
      context.fillStyle = color;
      context.beginPath();
      context.arc(atX, atY, r, 0, 2 * Math.PI);
      context.fill();
    }
    drawPlayer(context, side / 2);
  }

  /** In the colours of deep water; the rows come from the bottom up. */
  private paint(pixels: Uint8Array, width: number, height: number): void {
    this.map.width = width;
    this.map.height = height;
    const context = this.map.getContext('2d');
    if (!context) return;
    const image = context.createImageData(width, height);
    for (let row = 0; row < height; row++) {
      let from = (height - 1 - row) * width * 4;
      let to = row * width * 4;
      for (let column = 0; column < width; column++, from += 4, to += 4) {
        image.data[to] = Math.round((pixels[from] ?? 0) * 0.35);
        image.data[to + 1] = Math.round((pixels[from + 1] ?? 0) * 0.55);
        image.data[to + 2] = Math.round((pixels[from + 2] ?? 0) * 1.1 + 30);
        image.data[to + 3] = 255;
      }
    }
    context.putImageData(image, 0, 0);
  }
}

function drawPlayer(context: CanvasRenderingContext2D, middle: number): void {
  context.fillStyle = playerColor;
  context.beginPath();
  context.moveTo(middle, middle - 10);
  context.lineTo(middle + 7, middle + 8);
  context.lineTo(middle - 7, middle + 8);
  context.fill();
}

/** Hides all that is no light and neither one of the roots nor above one, and gives what it has hidden. */
function hideOthers(parent: Object3D, roots: ReadonlySet<Object3D>): Object3D[] {
  return parent.children.flatMap(child => {
    if (!child.visible || child instanceof Light || roots.has(child)) return [];
    for (const root of roots) if (isAbove(child, root)) return hideOthers(child, roots);
    child.visible = false;
    return [child];
  });
}

function isAbove(object: Object3D, below: Object3D): boolean {
  for (let parent = below.parent; parent; parent = parent.parent) if (parent === object) return true;
  return false;
}

function takePicture(
  renderer: WebGLRenderer,
  scene: Scene,
  camera: OrthographicCamera,
  width: number,
  height: number,
): Promise<Uint8Array> {
  const { background, fog } = scene;
  const target = new WebGLRenderTarget(width, height, { colorSpace: SRGBColorSpace });
  const before = renderer.getRenderTarget();
  scene.background = new Color(emptyColor);
  // Without any fog every material would be compiled once more.
  if (fog) scene.fog = new Fog(emptyColor, 1e6, 2e6);
  renderer.setRenderTarget(target);
  renderer.render(scene, camera);
  // To wait for the pixels would hold up the frame.
  const pixels = new Uint8Array(width * height * 4);
  const reading = renderer.readRenderTargetPixelsAsync(target, 0, 0, width, height, pixels);
  renderer.setRenderTarget(before);
  scene.background = background;
  scene.fog = fog;
  target.dispose();
  return reading.then(() => pixels);
}
