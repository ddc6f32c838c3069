// Balloons with their tails, and the letters in them.

import type { Point } from '../canvas';
import { type Color, outlineColor, palette } from '../palette';
import { addInked } from './inked';
import { addLetters, type Lettering, lineHeight, linesOf } from './letters';
import { curveThrough, type Pen } from './pen';

const { yellow, sand, cloud, water } = palette;

interface BalloonKind {
  color: Color;
  /** 2 is an ellipse, more comes nearer to a rectangle. */
  squareness: number;
  /** How deep its edge is notched, and how often. */
  notches?: readonly [depth: number, count: number];
}

const kinds = {
  said: { color: cloud.light, squareness: 3.2 },
  shouted: { color: yellow.shine, squareness: 2.7, notches: [0.06, 22] },
  sung: { color: water.shine, squareness: 2.7, notches: [0.05, 9] },
  told: { color: sand.light, squareness: 12 },
} as const satisfies Record<string, BalloonKind>;

export interface Balloon {
  /** From the upper left corner. */
  box: readonly [x: number, y: number, width: number, height: number];
  kind?: keyof typeof kinds;
  /** Whom it belongs to: its tail ends shortly before this point. */
  tail?: Point;
  /** Left out where the game writes the letters itself, in the player's language. */
  text?: string;
}

export function addBalloon(
  pen: Pen,
  { box, kind = 'said', tail, text }: Balloon,
  letters?: Omit<Lettering, 'color'>,
): void {
  const [x, y, width, height] = box;
  const { color } = kinds[kind];
  addInked(pen, part => {
    if (tail) part.polygon(tailOf(box, tail), color);
    part.polygon(edgeOf(box, kinds[kind]), color);
  });
  if (!text || !letters) return;
  const lines = linesOf(text, width * 0.86, letters);
  if (lines.length * lineHeight * letters.size > height) throw new Error(`this balloon is too small for: ${text}`);
  addLetters(pen.at(x + width / 2, y + height / 2), lines, { ...letters, color: outlineColor });
}

function edgeOf([x, y, width, height]: Balloon['box'], { squareness, notches = [0, 0] }: BalloonKind): Point[] {
  const [depth, count] = notches;
  const bulge = (value: number): number => Math.sign(value) * Math.abs(value) ** (2 / squareness);
  return Array.from({ length: 180 }, (_, i): Point => {
    const angle = (i / 90) * Math.PI;
    const reach = (1 - depth * (1 - Math.abs(Math.sin((angle * count) / 2)))) / 2;
    return [x + width * (0.5 + bulge(Math.cos(angle)) * reach), y + height * (0.5 + bulge(Math.sin(angle)) * reach)];
  });
}

/** Broad in the balloon's middle, a little bent, and pointed at its end. */
function tailOf([x, y, width, height]: Balloon['box'], [toX, toY]: Point): Point[] {
  const [fromX, fromY] = [x + width / 2 + (toX - x - width / 2) * 0.25, y + height / 2];
  const length = Math.hypot(toX - fromX, toY - fromY);
  const [sideX, sideY] = [(-(toY - fromY) / length) * 15, ((toX - fromX) / length) * 15];
  const at = (part: number, aside: number, bend = 0): Point => [
    fromX + (toX - fromX) * part + sideX * aside + bend,
    fromY + (toY - fromY) * part + sideY * aside,
  ];
  return curveThrough([at(0, 1), at(0.43, 0.75, 5), at(0.86, 0), at(0.43, -0.45, 5), at(0, -1)], false);
}
