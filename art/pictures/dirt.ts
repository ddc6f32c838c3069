// What lies about to be swept away: goo, with what it has swallowed. The heaps run on into the ground.

import { type Canvas, drawnRows, type Path } from '../canvas';
import { palette, type Ramp } from '../palette';
import { inflate } from '../shading';
import { smooth } from './enemies/rig';
import { addPart } from './part';
import type { Picture } from './picture';

const { cloud, green, pink, violet } = palette;

/** Wet things shine, and lighter than dry ones. */
const wet = { lightAbove: 0.74, darkBelow: 0.2 };

function addGoo(canvas: Canvas, outline: Path, ramp: Ramp): void {
  addPart(canvas, heap => {
    heap.polygon(smooth(outline), ramp.mid);
    inflate(heap, ramp, 5, wet);
  });
}

function addBubble(canvas: Canvas, x: number, y: number, radius: number, { shine, light, mid }: Ramp): void {
  addPart(canvas, bubble => {
    bubble.ellipse(x, y, radius, radius, mid);
    bubble.ellipse(x - 0.5, y - 0.5, radius - 1, radius - 1, light);
    bubble.rect(Math.floor(x - radius / 2), Math.floor(y - radius / 2), 1, 1, shine);
  });
}

const bone = ['l..l.l..ll.', '.l.l.l.lell', 'lllllllllll', '.l.l.l.lll.', 'l..l.l..l..'];

/** A fish that somebody has eaten looks out of it. */
function drawGreenHeap(canvas: Canvas): void {
  addPart(canvas, fish => fish.blit(drawnRows(bone, { l: cloud.light, e: violet.deep }), 4, 3, { turns: 3 }));
  addGoo(canvas, '1,23 2,17 5,14 7,10 12,8 16,10 17,14 22,16 23,23', green);
  addBubble(canvas, 18.5, 12.5, 2.5, violet);
  addBubble(canvas, 8.5, 16.5, 2.5, violet);
  canvas.rect(9, 10, 3, 1, green.shine);
}

const sock = ['lllll.', 'ppppp.', 'lllll.', 'ppppp.', '.llll.', '.pppp.'];

/** There goes the missing sock. */
function drawVioletHeap(canvas: Canvas): void {
  addPart(canvas, cloth => cloth.blit(drawnRows(sock, { l: cloud.light, p: pink.mid }), 14, 5));
  addGoo(canvas, '1,23 1,16 4,11 8,8 12,9 14,12 20,12 23,17 23,23', violet);
  addBubble(canvas, 5.5, 10.5, 3.5, green);
  addBubble(canvas, 14.5, 16.5, 2.5, green);
  canvas.rect(9, 11, 2, 1, violet.shine);
}

/** A puddle that boils. */
function drawPuddle(canvas: Canvas): void {
  addGoo(canvas, '1,23 1,17 5,14 11,15 16,13 21,14 23,18 23,23', green);
  addBubble(canvas, 7.5, 10.5, 4.5, violet);
  addBubble(canvas, 16.5, 13.5, 3.5, green);
  addBubble(canvas, 15.5, 5.5, 2.5, violet);
  canvas.rect(3, 17, 3, 1, green.shine);
}

export const pictures: Picture[] = [drawGreenHeap, drawVioletHeap, drawPuddle].map((draw, i) => ({
  folder: 'objetos',
  key: `sujeira_${i + 1}`,
  width: 24,
  height: 20,
  draw,
}));
