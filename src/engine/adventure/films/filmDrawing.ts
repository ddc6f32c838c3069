// Draws a moment of a film's scene, pixel by pixel.
import { sheetFrame, sheetFrameWidths } from '../../base/sheets';
import type { CinematicScene, FilmPortal, FilmSprite } from './filmScenes';
import { brightness, film, portalRadius, spriteAt } from './filmTiming';

export const sheetPrefix = 'sheet:';

/** The pictures that have loaded, by their keys. */
export type FilmPictures = ReadonlyMap<string, HTMLImageElement>;

type Context = CanvasRenderingContext2D;

const { height, width } = film;
/** The shake moves the picture by less than this. */
const spare = 4;
const groundTop = Math.round(0.72 * height);

const pieceColors = ['#59d14c', '#3fa9ff', '#ff5a5a', '#ffd21f'] as const;
const portalLooks = {
  bright: { rings: ['#ff5a5a', '#ffd21f', '#59d14c', '#3fa9ff', '#b46bff'], dots: '#ffffff' },
  dark: { rings: ['#2a1a40', '#40205a', '#1a1028', '#5a2a70'], dots: '#8a6aa8' },
};
const portalRings = 7;
const portalDots = 10;

const sparkles = Array.from({ length: 40 }, (_, k) => ({
  x: (97 * k) % width,
  y: Math.floor(0.7 * ((53 * k) % height)),
  phase: 0.7 * k,
}));

export function drawScene(context: Context, scene: CinematicScene, t: number, pictures: FilmPictures): void {
  const { fx, portal } = scene;
  const part = t / scene.t;
  context.save();
  if (fx.has('shake')) context.translate(Math.round(2 * Math.sin(40 * t)), Math.round(Math.cos(33 * t)));
  drawLand(context, scene);
  if (fx.has('sparkle')) drawSparkles(context, t);
  if (portal) drawPortal(context, portal, t, part, fx.has('darkportal') ? portalLooks.dark : portalLooks.bright);
  for (const sprite of scene.sprites) drawSprite(context, sprite, t, scene.t, pictures);
  if (fx.has('falling')) drawPieces(context, t);
  if (fx.has('rain')) drawRain(context, t);
  context.restore();

  if (fx.has('gray')) {
    // Black has no saturation: the picture takes that over, and keeps its light.
    context.globalCompositeOperation = 'saturation';
    cover(context, '#000', 0.3 + part);
    context.globalCompositeOperation = 'source-over';
  }
  if (fx.has('flash')) cover(context, '#fff', 4 * (part - 0.75));
  cover(context, '#000', 1 - brightness(t, scene.t));
}

function cover(context: Context, color: string, opacity: number): void {
  if (opacity <= 0) return;
  context.globalAlpha = Math.min(1, opacity);
  context.fillStyle = color;
  context.fillRect(0, 0, width, height);
  context.globalAlpha = 1;
}

function drawLand(context: Context, { ground, sky: [top, bottom] }: CinematicScene): void {
  const sky = context.createLinearGradient(0, 0, 0, height);
  sky.addColorStop(0, top);
  sky.addColorStop(1, bottom);
  context.fillStyle = sky;
  context.fillRect(-spare, -spare, width + 2 * spare, height + 2 * spare);
  if (!ground) return;
  context.fillStyle = ground;
  context.fillRect(-spare, groundTop, width + 2 * spare, height - groundTop + spare);
  context.fillStyle = 'rgb(0 0 0 / 18%)';
  for (let x = 0; x < width; x += 8) context.fillRect(x, groundTop, 4, 2);
}

function drawSparkles(context: Context, t: number): void {
  context.fillStyle = '#fff';
  for (const { phase, x, y } of sparkles) {
    context.globalAlpha = 0.5 + 0.5 * Math.sin(4 * t + phase);
    context.fillRect(x, y, 2, 2);
  }
  context.globalAlpha = 1;
}

function drawPortal(
  context: Context,
  portal: FilmPortal,
  t: number,
  part: number,
  { dots, rings }: (typeof portalLooks)['bright'],
): void {
  const radius = portalRadius(portal, part);
  if (radius < 1) return;
  const x = portal.x * width;
  const y = portal.y * height;
  for (let k = portalRings - 1; k >= 0; k--) {
    const ringHeight = (radius * (k + 1)) / portalRings;
    context.fillStyle = rings[(k + Math.floor(10 * t)) % rings.length] ?? '';
    fillEllipse(context, x, y, 0.62 * ringHeight, ringHeight);
  }
  context.fillStyle = dots;
  for (let k = 0; k < portalDots; k++) {
    const angle = 3 * t + (2 * Math.PI * k) / portalDots;
    const dotX = x + 0.75 * radius * Math.cos(angle);
    const dotY = y + 1.15 * radius * Math.sin(angle);
    context.fillRect(Math.round(dotX), Math.round(dotY), 2, 2);
  }
}

/** Row by row, as the canvas itself would draw soft edges. */
function fillEllipse(context: Context, x: number, y: number, radiusX: number, radiusY: number): void {
  for (let row = Math.round(y - radiusY); row < y + radiusY; row++) {
    const up = (row + 0.5 - y) / radiusY;
    const half = radiusX * Math.sqrt(Math.max(0, 1 - up * up));
    const left = Math.round(x - half);
    context.fillRect(left, row, Math.round(x + half) - left, 1);
  }
}

function drawSprite(context: Context, sprite: FilmSprite, t: number, length: number, pictures: FilmPictures): void {
  const { a, s, x, y } = spriteAt(sprite, t, length);
  const { frames } = sprite;
  const key = frames[Math.floor(t * sprite.fps) % frames.length] ?? '';
  const image = pictures.get(key);
  if (!image || s <= 0.5 || a <= 0.01) return;
  const frame = frameOf(key, image, t);
  const drawnWidth = Math.round((s * frame.width) / image.height);
  const drawnHeight = Math.round(s);
  context.save();
  context.globalAlpha = Math.min(1, a);
  context.translate(Math.round(x), Math.round(y));
  if (sprite.flip) context.scale(-1, 1);
  const left = -Math.round(drawnWidth / 2);
  context.drawImage(image, frame.x, 0, frame.width, image.height, left, -drawnHeight, drawnWidth, drawnHeight);
  context.restore();
}

/** Which part of its picture shows: all of it, or a sheet's frame of standing. */
function frameOf(key: string, image: HTMLImageElement, t: number): { readonly x: number; readonly width: number } {
  if (!key.startsWith(sheetPrefix)) return { x: 0, width: image.width };
  const sheet = key.slice(sheetPrefix.length);
  const frameWidth = sheetFrameWidths[sheet] ?? image.height;
  return { x: frameWidth * (sheetFrame(sheet, false, t) ?? 0), width: frameWidth };
}

/** The colours that fall out of the sky. */
function drawPieces(context: Context, t: number): void {
  for (let k = 0; k < 14; k++) {
    context.fillStyle = pieceColors[k % pieceColors.length] ?? '';
    const x = (71 * k + 6 * Math.sin(t + k) + width) % width;
    context.fillRect(Math.floor(x), Math.floor(((60 * t + 37 * k) % 200) - 10), 3, 3);
  }
}

function drawRain(context: Context, t: number): void {
  context.fillStyle = 'rgb(180 200 255 / 50%)';
  for (let k = 0; k < 60; k++) {
    context.fillRect(Math.floor((53 * k + 40 * t) % width), Math.floor((29 * k + 260 * t) % height), 1, 5);
  }
}
