// What the heroine carries. Each tool is drawn along its own length from where she grips it, so that it fits every pose.

import { type Canvas, type Point, points } from '../../canvas';
import { lighter, palette, type Ramp } from '../../palette';
import type { Grip } from './poses';

const { blue, cloud, gold, green, leaf, orange, red, steel, violet, water, wood, yellow } = palette;

/** Turns points along and across a tool, written as text, into those of the picture. */
export type Place = (path: string) => Point[];

export interface Tool {
  draw(canvas: Canvas, at: Place, hand: Point): void;
  /** What she carries on her back for it. */
  onBack?(canvas: Canvas, neck: Point): void;
  /** Where she holds it otherwise than a stick. */
  grips?: Readonly<Record<string, Grip>>;
}

/** `angle` in degrees: 0 points to where she looks, 90 up. */
export function placeAt([gripX, gripY]: Point, angle: number): Place {
  const [cos, sin] = [Math.cos((angle * Math.PI) / 180), Math.sin((angle * Math.PI) / 180)];
  return path =>
    points(path).map(([along, across]) => [gripX + along * cos + across * sin, gripY - along * sin + across * cos]);
}

function drawStick(canvas: Canvas, at: Place): void {
  canvas.stroke(at('-4,0 7,0.8 18,0'), 3.2, 2.6, wood.mid);
  canvas.stroke(at('-4,-0.8 7,0 18,-0.8'), 1.6, 1.6, wood.light);
  canvas.stroke(at('10,0 14,-5'), 2, 1.6, wood.light);
  canvas.stroke(at('14,-5 17,-6'), 3.4, 2.4, leaf.light);
}

export interface Sword {
  length: number;
  blade: Ramp;
  guard: Ramp;
}

/** Of wood, of iron and of crystal. */
export const swords: readonly [Sword, Sword, Sword] = [
  { length: 19, blade: lighter(wood), guard: wood },
  { length: 22, blade: steel, guard: gold },
  { length: 25, blade: water, guard: violet },
];

/** A blade with a bright and a dark side. `half` is half its width. */
export function drawSword(canvas: Canvas, at: Place, { length, blade, guard }: Sword, half = 2.7): void {
  const tip = length - half * 1.9;
  canvas.polygon(at(`2,${-half} ${tip},${-half} ${length},0 ${tip},${half} 2,${half}`), blade.mid);
  canvas.polygon(at(`2,${-half} ${tip},${-half} ${length},0 2,0`), blade.light);
  canvas.stroke(at(`4,${half - 0.6} ${tip - 1},${half - 0.6}`), 1, 1, blade.dark);
  canvas.stroke(at(`5,${0.8 - half} ${tip - 2},${0.8 - half}`), 1, 1, blade.shine);
  canvas.stroke(at(`${-2 - half},0 2,0`), half - 0.2, half - 0.2, guard.dark);
  canvas.stroke(at(`2,${-half - 1.4} 2,${half + 1.4}`), half - 0.2, half - 0.2, guard.light);
}

function drawBroom(canvas: Canvas, at: Place): void {
  canvas.stroke(at('-10,0 13,0'), 2, 2, wood.light);
  canvas.polygon(at('12,-2 21,-5 22,0 21,5 12,2'), yellow.mid);
  canvas.polygon(at('12,-2 21,-5 21,-2 12,-1'), yellow.light);
  for (const across of [-1, 2]) canvas.stroke(at(`16,${across * 0.6} 21,${across}`), 1, 1, yellow.dark);
  canvas.stroke(at('12.5,-2 12.5,2'), 2, 2, red.mid);
}

function drawNozzle(canvas: Canvas, at: Place, [handX, handY]: Point): void {
  const hose = `${handX - 1},${handY + 1} ${handX - 4},${handY + 7} ${handX - 16},${handY + 5}`;
  canvas.stroke(hose, 2, 2, green.mid);
  canvas.stroke(hose, 1, 1, green.light);
  canvas.stroke(at('-2,0 8,0'), 3, 3, steel.mid);
  canvas.stroke(at('-1,-1 8,-1'), 1, 1, steel.shine);
  canvas.stroke(at('8,-1.6 8,1.6'), 2, 2, orange.mid);
}

/** The water pack on her back: a blue tank with a window. */
function drawPack(canvas: Canvas, [neckX, neckY]: Point): void {
  const [left, top] = [Math.round(neckX) - 15, Math.round(neckY) - 1];
  canvas.roundRect(left, top, 10, 13, 3, blue.mid);
  canvas.rect(left + 1, top + 2, 1, 8, blue.light);
  canvas.roundRect(left + 3, top + 3, 4, 7, 1, cloud.light);
  canvas.rect(left + 3, top + 6, 4, 4, water.light);
  canvas.rect(left + 3, top - 2, 4, 2, orange.mid);
}

const broomGrips: Readonly<Record<string, Grip>> = {
  idle: { arm: 'reach', angle: 60 },
  a1: { arm: 'high', angle: 125 },
  a2: { arm: 'reach', angle: -14 },
};

const hoseGrips: Readonly<Record<string, Grip>> = {
  ...Object.fromEntries(
    'idle w1 w2 w3 w4 w5 w6 j1 j2 j3 wall'.split(' ').map(frame => [frame, { arm: 'reach', angle: 15 }]),
  ),
  a1: { arm: 'reach', angle: 25 },
  a2: { arm: 'reach', angle: 0 },
};

export const tools: Readonly<Record<string, Tool>> = {
  stick: { draw: drawStick },
  sword1: { draw: (canvas, at) => drawSword(canvas, at, swords[0]) },
  sword2: { draw: (canvas, at) => drawSword(canvas, at, swords[1]) },
  sword3: { draw: (canvas, at) => drawSword(canvas, at, swords[2]) },
  broom: { draw: drawBroom, grips: broomGrips },
  water: { draw: drawNozzle, onBack: drawPack, grips: hoseGrips },
};
