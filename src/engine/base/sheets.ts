// Sprite sheets: strips of animation frames side by side, and an upright quad that shows one frame of a strip.
import {
  type ColorRepresentation,
  Group,
  Mesh,
  type MeshBasicMaterial,
  PlaneGeometry,
  RepeatWrapping,
  SRGBColorSpace,
  Texture,
} from 'three';
import { hardPixels, pictureMaterial } from './art';
import { fileKey, loadImage } from './assetTable';
import { download } from './download';
import { emptyTable } from './records';

/** First and last frame, both included. */
export type FrameRange = readonly [first: number, last: number];

export interface SheetAnimation {
  /** Frame width in pixels. */
  fw?: number;
  walk?: FrameRange;
  idle?: FrameRange;
}

const defaultFrameSize = 16;

const builtInFrameWidths = {
  brisolde: 28,
  slime: 20,
  zombie: 18,
  skeleton: 18,
  boss: 34,
  bat: 18,
  firebat: 18,
  archer: 18,
  eye: 16,
  minotaur: 26,
  witch: 30,
  farmer: 18,
};

const sheetImages = new Map<string, HTMLImageElement>();

export const sheetUrls = emptyTable<string>();
export const sheetFrameWidths: Record<string, number> = Object.assign(emptyTable<number>(), builtInFrameWidths);
export const sheetAnimations = emptyTable<SheetAnimation>();

addSheets(import.meta.glob('/assets/sheets/*.png', { query: '?url', eager: true, import: 'default' }));
addSheets(import.meta.glob('@game/assets/sheets/*.png', { query: '?url', eager: true, import: 'default' }));
addSheetData(import.meta.glob('/assets/sheets/*.json', { eager: true, import: 'default' }));
addSheetData(import.meta.glob('@game/assets/sheets/*.json', { eager: true, import: 'default' }));

/** Loads every sheet; done when each has loaded or failed for good. A sheet that fails is left out. */
export async function preloadSheets(): Promise<void> {
  const loads = Object.entries(sheetUrls).map(async ([key, url]) => {
    sheetImages.set(key, await download(() => loadImage(url)));
  });
  await Promise.allSettled(loads);
}

export function hasSheet(key: string): boolean {
  return sheetImages.has(key);
}

/** The frame to show after `t` seconds, or nothing when the sheet has no range for it. */
export function sheetFrame(key: string, walking: boolean, t: number, fps = 8): number | undefined {
  const animation = sheetAnimations[key];
  const range = (walking && animation?.walk) || animation?.idle;
  if (!range) return undefined;
  const [first, last] = range;
  return first + wrap(Math.floor(t * fps), last - first + 1);
}

/** Takes over sheet data, file by file: for each sheet the later record counts, whole. */
export function addSheetData(files: Readonly<Record<string, Readonly<Record<string, SheetAnimation>>>>): void {
  for (const file of Object.values(files)) {
    for (const [key, animation] of Object.entries(file)) {
      sheetAnimations[key] = animation;
      if (animation.fw) sheetFrameWidths[key] = animation.fw;
    }
  }
}

/** An upright quad in the scene that shows one frame of a sheet. */
export class SpriteStrip {
  readonly key: string;
  readonly root = new Group();
  readonly frames: number;
  readonly width: number;
  readonly height: number;
  /** Its own texture over the shared image: each strip shows its own frame. */
  readonly tex: Texture;
  readonly mat: MeshBasicMaterial;
  readonly mesh: Mesh;
  flipped = false;

  constructor(key: string, height: number) {
    const image = sheetImages.get(key);
    const imageHeight = image?.height ?? defaultFrameSize;
    const frameWidth = sheetFrameWidths[key] ?? imageHeight;
    this.key = key;
    this.frames = image ? Math.max(1, Math.round(image.width / frameWidth)) : 1;
    this.height = height;
    this.width = (height * frameWidth) / imageHeight;
    this.tex = image ? hardPixels(new Texture(image)) : new Texture();
    this.tex.colorSpace = SRGBColorSpace;
    this.tex.wrapS = RepeatWrapping;
    this.tex.repeat.x = 1 / this.frames;
    this.mat = pictureMaterial({ map: this.tex });
    this.mesh = new Mesh(new PlaneGeometry(this.width, height), this.mat);
    this.mesh.position.y = height / 2;
    this.mesh.castShadow = true;
    this.root.add(this.mesh);
  }

  /** Shows a frame; numbers beyond the strip wrap round. */
  setFrame(i: number): void {
    const frame = wrap(Math.floor(i), this.frames);
    this.tex.repeat.x = (this.flipped ? -1 : 1) / this.frames;
    this.tex.offset.x = (this.flipped ? frame + 1 : frame) / this.frames;
  }

  /** Turns the quad about the vertical. The mirroring shows from the next `setFrame` on. */
  face(yaw: number, dirX: number): void {
    this.mesh.rotation.y = yaw;
    this.flipped = dirX < 0;
  }

  setVisible(on: boolean): void {
    this.mesh.visible = on;
  }

  tint(color: ColorRepresentation): void {
    this.mat.color.set(color);
  }
}

function addSheets(files: Readonly<Record<string, string>>): void {
  for (const [path, url] of Object.entries(files)) sheetUrls[fileKey(path)] = url;
}

function wrap(value: number, count: number): number {
  return ((value % count) + count) % count;
}
