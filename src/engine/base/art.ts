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
import { fileKey, loadImage } from './assetTable';
import { emptyTable } from './records';
import { markShared } from './shared';

const shadingBands = [110, 185, 255];

const urls = emptyTable<string>();
const artImages = new Map<string, HTMLImageElement>();
const textures = new Map<string, Texture>();
const pixels = new Map<string, ImageData>();
let ramp: DataTexture | undefined;

/** Every picture's data URL by key, for image sources and backgrounds in the page. Filled by `preloadArt`. */
export const artUrls: Readonly<Record<string, string>> = urls;

/** Loads every picture; done when each has loaded or failed. */
export async function preloadArt(): Promise<void> {
  try {
    const { engineArt, gameArt } = await import('./artFiles');
    addPictures(engineArt);
    addPictures(gameArt);
  } catch (error) {
    console.warn('[art] falhou o arquivo das imagens', error);
  }
  await Promise.all(
    Object.entries(urls).map(async ([key, url]) => {
      try {
        artImages.set(key, await loadImage(url));
      } catch {
        console.warn('[art] falhou', key);
      }
    }),
  );
}

export function hasArt(key: string): boolean {
  return artImages.has(key);
}

/** The loaded picture. Throws for a key without one, as do the other getters: ask `hasArt` first. */
export function artImage(key: string): HTMLImageElement {
  const image = artImages.get(key);
  if (!image) throw new Error(`[art] chave inexistente: ${key}`);
  return image;
}

/** The picture as a texture with hard pixels, shared by all who ask for it. */
export function artTexture(key: string, repeat = false): Texture {
  const cacheKey = repeat ? `${key}:r` : key;
  const known = textures.get(cacheKey);
  if (known) return known;
  const texture = markShared(hardPixels(new Texture(artImage(key))));
  texture.colorSpace = SRGBColorSpace;
  if (repeat) texture.wrapS = texture.wrapT = RepeatWrapping;
  textures.set(cacheKey, texture);
  return texture;
}

/** The picture's pixels, row by row from the top left. Shared: callers only read them. */
export function artPixels(key: string): ImageData {
  const known = pixels.get(key);
  if (known) return known;
  const image = artImage(key);
  const canvas = document.createElement('canvas');
  canvas.width = image.width;
  canvas.height = image.height;
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error(`[art] sem canvas para ler: ${key}`);
  context.drawImage(image, 0, 0);
  const data = context.getImageData(0, 0, image.width, image.height);
  pixels.set(key, data);
  return data;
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

function addPictures(files: Readonly<Record<string, string>>): void {
  const added = new Set<string>();
  for (const [path, url] of Object.entries(files)) {
    const key = fileKey(path);
    if (added.has(key)) console.warn('[art] chave repetida em pastas diferentes:', key);
    added.add(key);
    urls[key] = url;
  }
}
