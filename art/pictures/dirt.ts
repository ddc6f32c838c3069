// What lies about to be swept away: earth, fallen leaves and mud. The heaps run on into the ground.

import { type Canvas, drawnRows, type Path, points } from '../canvas';
import { palette, type Ramp } from '../palette';
import { inflate } from '../shading';
import { smooth } from './enemies/rig';
import { addPart } from './part';
import type { Picture } from './picture';

const { earth, leaf, orange, red, stone, wood, yellow } = palette;

const mud: Ramp = { ...wood, mid: wood.dark, dark: wood.deep, light: wood.mid };

function addHeap(canvas: Canvas, outline: Path, ramp: Ramp): void {
  addPart(canvas, heap => {
    heap.polygon(smooth(outline), ramp.mid);
    inflate(heap, ramp, 5);
  });
}

function drawEarth(canvas: Canvas): void {
  addPart(canvas, sprig => {
    sprig.stroke('14,11 16,7 17,4', 1, 1, leaf.dark);
    sprig.blit(drawnRows(['.ll', 'lmm', 'mm.'], { l: leaf.light, m: leaf.mid }), 17, 2);
    sprig.blit(drawnRows(['ll.', '.mm'], { l: leaf.light, m: leaf.mid }), 13, 5);
  });
  addHeap(canvas, '1,22 2,17 6,14 8,9 12,7 16,9 18,13 22,17 23,22', earth);
  for (const [x, y] of points('8,12 12,15 14,11 6,17')) canvas.rect(x, y, 2, 1, earth.dark);
  for (const [x, y] of points('10,10 5,16 12,18')) canvas.set(x, y, earth.shine);
  addPart(canvas, pebble => {
    pebble.ellipse(18, 18.5, 3, 2.5, stone.mid);
    inflate(pebble, stone, 2);
  });
}

const upright = ['..l..', '.llm.', 'llmmm', 'lmdmm', '.mdd.', '..d..'];
const slanting = ['.lll..', 'llmmm.', 'lmdmmm', '.mmdmm', '..mmdd', '.....d'];

function drawLeaves(canvas: Canvas): void {
  addHeap(canvas, '1,22 3,16 7,11 12,8 17,11 21,16 23,22', orange);
  const heap: readonly (readonly [x: number, y: number, shape: readonly string[], ramp: Ramp, flipX: boolean])[] = [
    [10, 2, upright, red, false],
    [14, 6, slanting, yellow, false],
    [5, 6, slanting, orange, true],
    [17, 12, slanting, red, false],
    [1, 12, slanting, yellow, true],
    [10, 9, slanting, orange, false],
    [6, 14, slanting, red, true],
    [13, 15, upright, yellow, false],
  ];
  for (const [x, y, shape, { light: l, mid: m, dark: d }, flipX] of heap) {
    addPart(canvas, part => part.blit(drawnRows(shape, { l, m, d }), x, y, { flipX }));
  }
}

const bubble = ['.ddd.', 'dlsmd', 'dsmmd', 'dmmmd', '.ddd.'];

function drawMud(canvas: Canvas): void {
  addHeap(canvas, '1,22 1,15 4,12 7,13 9,9 13,8 16,10 17,13 20,12 23,15 23,22', mud);
  const ink = { s: earth.shine, l: mud.light, m: mud.light, d: mud.dark };
  canvas.blit(drawnRows(bubble, ink), 14, 14);
  canvas.blit(drawnRows(bubble, ink), 7, 15);
  for (const [x, y, length] of [
    [10, 10, 3],
    [3, 14, 2],
    [19, 14, 2],
  ] as const) {
    canvas.rect(x, y, length, 1, earth.shine);
  }
}

export const pictures: Picture[] = [drawEarth, drawLeaves, drawMud].map((draw, i) => ({
  folder: 'objetos',
  key: `sujeira_${i + 1}`,
  width: 24,
  height: 20,
  draw,
}));
