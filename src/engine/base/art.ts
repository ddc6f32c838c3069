// The built-in pixel art by key: as image, texture or pixels, and the toon shading that goes with it.
import {
  DataTexture,
  DoubleSide,
  MeshBasicMaterial,
  type MeshBasicMaterialParameters,
  MeshToonMaterial,
  type MeshToonMaterialParameters,
  NearestFilter,
  RedFormat,
  RepeatWrapping,
  SRGBColorSpace,
  Texture,
} from 'three';
import { type FileTable, fileKey, loadImage } from './assetTable';
import { download } from './download';
import { emptyTable } from './records';
import { markShared } from './shared';

const shadingBands = [110, 185, 255];

/** Pictures by key: the engine's own, or those that a game module brings. */
export class PictureSet {
  /** Every picture's address by key, for image sources and backgrounds in the page. */
  readonly urls: Record<string, string> = emptyTable();
  private readonly images = new Map<string, HTMLImageElement>();
  private readonly textures = new Map<string, Texture>();
  private readonly pixelData = new Map<string, ImageData>();

  /** Takes in the addresses of a table of files. A key that was there before gets the new picture. */
  add(files: FileTable): void {
    const added = new Set<string>();
    for (const [path, url] of Object.entries(files)) {
      const key = fileKey(path);
      if (added.has(key)) console.warn('[art] chave repetida em pastas diferentes:', key);
      added.add(key);
      this.urls[key] = url;
    }
  }

  async load(key: string): Promise<void> {
    this.images.set(key, await loadImage(this.urls[key] ?? ''));
  }

  has(key: string): boolean {
    return this.images.has(key);
  }

  /** The loaded picture. Throws for a key without one, as do the other getters: ask `has` first. */
  image(key: string): HTMLImageElement {
    const image = this.images.get(key);
    if (!image) throw new Error(`[art] chave inexistente: ${key}`);
    return image;
  }

  /** The picture as a texture with hard pixels, shared by all who ask for it. */
  texture(key: string, repeat = false): Texture {
    const cacheKey = repeat ? `${key}:r` : key;
    const known = this.textures.get(cacheKey);
    if (known) return known;
    const texture = markShared(hardPixels(new Texture(this.image(key))));
    texture.colorSpace = SRGBColorSpace;
    if (repeat) texture.wrapS = texture.wrapT = RepeatWrapping;
    this.textures.set(cacheKey, texture);
    return texture;
  }

  /** The picture's pixels, row by row from the top left. Shared: callers only read them. */
  pixels(key: string): ImageData {
    const known = this.pixelData.get(key);
    if (known) return known;
    const image = this.image(key);
    const canvas = document.createElement('canvas');
    canvas.width = image.width;
    canvas.height = image.height;
    const context = canvas.getContext('2d', { willReadFrequently: true });
    if (!context) throw new Error(`[art] sem canvas para ler: ${key}`);
    context.drawImage(image, 0, 0);
    const data = context.getImageData(0, 0, image.width, image.height);
    this.pixelData.set(key, data);
    return data;
  }

  /** Frees the textures and the pixels. The pictures stay, and whoever asks for them again gets new ones. */
  free(): void {
    for (const texture of this.textures.values()) texture.dispose();
    this.textures.clear();
    this.pixelData.clear();
  }
}

const enginePictures = new PictureSet();
let ramp: DataTexture | undefined;

/** Every picture's data URL by key, for image sources and backgrounds in the page. Filled by `preloadArt`. */
export const artUrls: Readonly<Record<string, string>> = enginePictures.urls;

/** Loads every picture; done when each has loaded or failed. */
export async function preloadArt(): Promise<void> {
  const { engineArt, gameArt } = await download(() => import('./artFiles'));
  enginePictures.add(engineArt);
  enginePictures.add(gameArt);
  await Promise.all(
    Object.keys(artUrls).map(key => enginePictures.load(key).catch(() => console.warn('[art] falhou', key))),
  );
}

export function hasArt(key: string): boolean {
  return enginePictures.has(key);
}

export function artImage(key: string): HTMLImageElement {
  return enginePictures.image(key);
}

export function artTexture(key: string, repeat?: boolean): Texture {
  return enginePictures.texture(key, repeat);
}

export function artPixels(key: string): ImageData {
  return enginePictures.pixels(key);
}

/** The ramp that makes toon materials shade in three flat bands. */
export function toonGradientMap(): DataTexture {
  ramp ??= markShared(hardPixels(new DataTexture(new Uint8Array(shadingBands), shadingBands.length, 1, RedFormat)));
  return ramp;
}

/** A new toon material with the shared ramp; it belongs to the caller. */
export function toonMaterial(parameters: MeshToonMaterialParameters = {}): MeshToonMaterial {
  return new MeshToonMaterial({ gradientMap: toonGradientMap(), ...parameters });
}

/** A new material for a picture that stands in the level as a flat quad. Its two sides are drawn at once. */
export function pictureMaterial(parameters: MeshBasicMaterialParameters = {}): MeshBasicMaterial {
  const flat = { transparent: true, alphaTest: 0.5, side: DoubleSide, forceSinglePass: true };
  return new MeshBasicMaterial({ ...flat, ...parameters });
}

/** Nearest filtering both ways and no mipmaps, ready for upload. */
export function hardPixels<T extends Texture>(texture: T): T {
  texture.magFilter = NearestFilter;
  texture.minFilter = NearestFilter;
  texture.generateMipmaps = false;
  texture.needsUpdate = true;
  return texture;
}
