// Small pictures that lie on the ground or fly: drawn once, in one texture.
import { CanvasTexture, LinearFilter, SRGBColorSpace } from 'three';
import { hardPixels } from '../../base/art';
import type { Cell } from './quads';

const size = 128;

/** Places in the texture, in pixels from its upper left. */
const places = {
  shadow: [0, 0, 64, 64],
  ring: [64, 0, 64, 64],
  arrow: [0, 64, 32, 8],
  bone: [0, 72, 32, 8],
} as const;

type SpotName = keyof typeof places;

/**
 * Turns the pixel places into shares of the texture. The table counts y from the top, v counts
 * from the bottom, so each picture's lower edge is flipped: the arrow, at y 64 and 8 high, gets v
 * = 1 − 72 / 128 = 0.4375 and h = 0.0625.
 */
export const spotCells = Object.fromEntries(
  Object.entries(places).map(([name, [x, y, w, h]]) => [
    name,
    { u: x / size, v: 1 - (y + h) / size, w: w / size, h: h / size },
  ]),
) as Readonly<Record<SpotName, Cell>>;

/** A ring's inner edge, as a share of its outer one. */
const ringInside = 0.775;

export function spotTexture(): CanvasTexture<OffscreenCanvas> {
  const canvas = new OffscreenCanvas(size, size);
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  const disc = (x: number, y: number, radius: number): void => {
    context.beginPath();
    context.arc(x, y, radius, 0, 2 * Math.PI);
    context.fill();
  };
  context.fillStyle = '#ffffff';
  // A radius of 31 in a square of 64 leaves a pixel free at the rim, so the disc doesn't touch the
  // picture beside it.
  disc(32, 32, 31);
  disc(96, 32, 31);
  // From here a fill erases instead of painting: a hole of radius 31 × 0.775, about 24, leaves a
  // ring some 7 pixels wide.
  context.globalCompositeOperation = 'destination-out';
  disc(96, 32, 31 * ringInside);
  // Without this the arrow and the bone would erase too, and leave nothing to see.
  context.globalCompositeOperation = 'source-over';
  // The rows 64 and 72 must agree with the places of arrow and bone in the table above.
  drawArrow(context, 64);
  drawBone(context, 72);
  const texture = hardPixels(new CanvasTexture(canvas));
  texture.colorSpace = SRGBColorSpace;
  return texture;
}

function drawArrow(context: OffscreenCanvasRenderingContext2D, y: number): void {
  context.fillStyle = '#a07040';
  context.fillRect(4, y + 3, 22, 2);
  context.fillStyle = '#e8e8f0';
  drawHead(context, y);
  context.fillStyle = '#f4f4f4';
  context.fillRect(0, y + 1, 5, 2);
  context.fillRect(0, y + 5, 5, 2);
}

function drawBone(context: OffscreenCanvasRenderingContext2D, y: number): void {
  context.fillStyle = '#3a3028';
  // One pixel larger on every side than the light bar laid over it, which leaves a dark outline.
  context.fillRect(1, y + 2, 30, 4);
  context.fillStyle = '#ece4d0';
  context.fillRect(2, y + 3, 28, 2);
  drawHead(context, y);
  context.fillRect(0, y + 1, 3, 2);
  context.fillRect(0, y + 5, 3, 2);
}

/**
 * Fills with whatever colour the caller has set last; the tip points to the right, at x 31.
 */
function drawHead(context: OffscreenCanvasRenderingContext2D, y: number): void {
  context.beginPath();
  context.moveTo(31, y + 4);
  context.lineTo(25, y);
  context.lineTo(25, y + 8);
  context.fill();
}

/** A round light, brightest in its middle. */
export function glowTexture(): CanvasTexture<OffscreenCanvas> {
  const canvas = new OffscreenCanvas(64, 64);
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  const light = context.createRadialGradient(32, 32, 0, 32, 32, 32);
  light.addColorStop(0, '#ffffff');
  light.addColorStop(0.3, 'rgba(255, 255, 255, 0.55)');
  light.addColorStop(0.55, 'rgba(255, 255, 255, 0.18)');
  light.addColorStop(1, 'rgba(255, 255, 255, 0)');
  context.fillStyle = light;
  context.fillRect(0, 0, 64, 64);
  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  // Linear filtering reads no mipmaps when the picture is drawn small.
  texture.minFilter = LinearFilter;
  return texture;
}

export const wholeCell: Cell = { u: 0, v: 0, w: 1, h: 1 };
