// What flies, rolls and slides in the sports, and the mark where it will land. All of it has a dark rim of two pixels, to
// be seen on sand, clay, ice and grass.

import { type Canvas, layer } from '../../canvas';
import { outlineColor, palette } from '../../palette';
import { ball } from '../../shading';
import {
  type Ball,
  basketball,
  bowlingBall,
  dodgeball,
  drawBall,
  football,
  pingPongBall,
  tennisBall,
  volleyball,
} from '../balls';
import type { Picture } from '../picture';

const { cloud, plum, red, sand } = palette;

const size = 32;
const frames = 4;

function strip(key: string, drawFrame: (frame: Canvas, i: number) => void): Picture {
  return {
    folder: 'esportes',
    key,
    width: size * frames,
    height: size,
    draw(canvas) {
      for (let i = 0; i < frames; i++) {
        const frame = layer(size, size, frame => drawFrame(frame, i));
        frame.outline(2);
        canvas.blit(frame, i * size, 0);
      }
    },
  };
}

function rolling(key: string, kind: Ball): Picture {
  return strip(key, (frame, i) => drawBall(frame, kind, [size / 2, size / 2, 13.5], i / frames));
}

/** Its cork looks down. */
export function drawShuttle(canvas: Canvas): void {
  canvas.polygon('11,21 4,5 8,3 12,5 16,3 20,5 24,3 28,5 21,21', cloud.light);
  canvas.polygon('19,21 22,4 24,3 28,5 21,21', cloud.mid);
  for (const [foot, tip] of [
    [13, 8],
    [16, 16],
    [19, 24],
  ] as const) {
    canvas.line(foot, 20, tip, 5, plum.shine);
  }
  canvas.rect(8, 12, 16, 2, red.mid);
  canvas.ellipse(16, 23, 5.5, 5.5, ball(sand, 16, 23, 5.5, 5.5));
  canvas.rect(11, 20, 10, 2, red.mid);
}

const shuttle = layer(size, size, drawShuttle);

/** Flat and dark, with a little light on its edge. */
function drawPuck(canvas: Canvas): void {
  canvas.ellipse(16, 19, 13.5, 7.5, plum.dark);
  canvas.rect(3, 13, 27, 6, plum.dark);
  canvas.ellipse(16, 13, 13.5, 7.5, plum.light);
  canvas.ellipse(16, 13, 10.5, 5.3, plum.mid);
  canvas.outline(2);
}

/** Thick, for it lies flat and is seen from the side. */
function drawMark(canvas: Canvas): void {
  const middle = size / 2;
  for (const [radius, color] of [
    [16, outlineColor],
    [14, cloud.shine],
    [9.5, outlineColor],
    [8, null],
    [5.5, outlineColor],
    [3.8, cloud.shine],
  ] as const) {
    canvas.ellipse(middle, middle, radius, radius, color);
  }
}

export const pictures: readonly Picture[] = [
  rolling('bola_volei', volleyball),
  rolling('bola_futebol', football),
  rolling('bola_basquete', basketball),
  rolling('bola_tenis', tennisBall),
  rolling('bola_pingpong', pingPongBall),
  rolling('bola_queimada', dodgeball),
  rolling('bola_boliche', bowlingBall),
  strip('peteca', (frame, i) => frame.blit(shuttle, 0, 0, { turns: ([0, 1, 2, 3] as const)[i] })),
  { folder: 'esportes', key: 'disco', width: size, height: size, draw: drawPuck },
  { folder: 'esportes', key: 'marca', width: size, height: size, draw: drawMark },
];
