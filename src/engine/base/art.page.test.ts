/*
 * Runs the picture tables on small images drawn on a canvas and handed over as data URLs, so
 * loading, texture caching and pixel reading work on real pictures. One load before the first test
 * fills tables that belong to the module, and the tests share them along with their caches. The
 * toon ramp and materials need no picture.
 */
import { NearestFilter, RepeatWrapping, Texture } from 'three';
import { beforeAll, expect, test, vi } from 'vitest';
import { artImage, artPixels, artTexture, artUrls, hasArt, preloadArt, toonGradientMap, toonMaterial } from './art';

const red = picture(4, 4, '#ff0000');
const green = picture(4, 4, '#00ff00');
const blue = picture(4, 2, '#0000ff');

// The factory runs only when `preloadArt` imports the module dynamically. By then the three
// pictures above exist, although Vitest moves this call ahead of them.
vi.mock('./artFiles', () => ({
  engineArt: {
    '../assets/pixel/icones/star.png': red,
    '../assets/pixel/blocos/twice.png': red,
    '../assets/pixel/objetos/twice.png': green,
    '../assets/pixel/efeitos/broken.png': 'data:image/png;base64,AAAA',
  },
  gameArt: { '/games/any/assets/pixel/icones/star.png': blue },
}));

const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});

beforeAll(preloadArt);

test('a picture of the game replaces the engine’s, a name used twice in one table warns, a broken file is left out', () => {
  expect(artUrls).toMatchObject({ star: blue, twice: green });
  expect([artImage('star').width, artImage('star').height]).toEqual([4, 2]);
  // `star` is in both tables yet gives no warning, because each `add` call looks for repeats only
  // among its own files.
  expect(warn.mock.calls).toEqual([
    ['[art] chave repetida em pastas diferentes:', 'twice'],
    ['[art] falhou', 'broken'],
  ]);
  // The address is entered before the loading starts, so it stays although the picture never
  // arrived.
  expect(artUrls.broken).toBeDefined();
});

test.each(['broken', 'never', 'constructor', '__proto__'])(
  '%s has no picture, and every getter says so each time',
  key => {
    expect(hasArt(key)).toBe(false);
    // `artTexture` comes twice to show that a failed call leaves nothing in the cache for the next
    // one to return.
    for (const getter of [artImage, artTexture, artPixels, artTexture]) {
      expect(() => getter(key)).toThrow(`[art] chave inexistente: ${key}`);
    }
  },
);

test('textures are shared by key and wrapping, with hard pixels', () => {
  const plain = artTexture('star');
  const repeated = artTexture('star', true);
  expect(artTexture('star')).toBe(plain);
  expect(artTexture('star', true)).toBe(repeated);
  expect(repeated).not.toBe(plain);
  expect([repeated.wrapS, repeated.wrapT]).toEqual([RepeatWrapping, RepeatWrapping]);
  expect(plain).toMatchObject({ magFilter: NearestFilter, minFilter: NearestFilter, generateMipmaps: false });
});

test('pixels are read row by row, once', () => {
  const pixels = artPixels('twice');
  expect([pixels.width, pixels.height, pixels.data.length]).toEqual([4, 4, 64]);
  // At four bytes a pixel, 4 × 4 pixels make 64 bytes, so the slice from 60 is the last pixel:
  // opaque green.
  expect([...pixels.data.slice(60)]).toEqual([0, 255, 0, 255]);
  expect(artPixels('twice')).toBe(pixels);
});

test('toon materials share the ramp unless the caller brings one', () => {
  const own = new Texture();
  const material = toonMaterial({ color: '#ff0000' });
  expect(material).not.toBe(toonMaterial());
  expect(material.gradientMap).toBe(toonGradientMap());
  expect(material.color.getHexString()).toBe('ff0000');
  expect(toonMaterial({ gradientMap: own }).gradientMap).toBe(own);
  expect([...(toonGradientMap().image.data ?? [])]).toEqual([110, 185, 255]);
});

function picture(width: number, height: number, color: string): string {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('no canvas');
  context.fillStyle = color;
  context.fillRect(0, 0, width, height);
  return canvas.toDataURL();
}
