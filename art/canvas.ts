// A small pixel canvas: hard pixels, no smoothing. A pixel is a colour text or null, which is clear.
//
// Pixel (x, y) covers the square from (x, y) to (x + 1, y + 1). Round and cornered shapes are given in
// fractions of it (a circle round (16, 16) sits in the middle of 32 pixels); set, get, line and rect count pixels.

import { type Box, distancesTo, grown, overlap } from './distances';
import { type Color, outlineColor } from './palette';

export type Pixel = Color | null;
/** What a shape is filled with: one colour, or a colour for each pixel (undefined leaves the pixel as it is). */
export type Paint = Pixel | ((x: number, y: number) => Pixel | undefined);
export type Point = readonly [x: number, y: number];
/** Points, or the same written as text: `'1,2 30,4'`. */
export type Path = string | readonly Point[];

export interface BlitOptions {
  flipX?: boolean;
  flipY?: boolean;
  /** Quarter turns clockwise. */
  turns?: 0 | 1 | 2 | 3;
}

export interface OutlineOptions {
  /** Another canvas that the line is drawn on. */
  on?: Canvas;
  color?: Color;
  /** What part of the width the line has at a pixel, up to 1: for lines that swell and thin. */
  swell?: (x: number, y: number) => number;
}

export class Canvas {
  /** Shapes that leave the picture on one side come in again on the other: for tiles without a seam. */
  wrap = false;
  /** The number of each pixel's colour: an empty canvas takes no room, however large it is. */
  private readonly pixels: Uint32Array;
  private readonly box: { -readonly [side in keyof Box]: number };
  /** Where shapes can show: all that they would draw elsewhere is left out. */
  private open: Box;
  private allowed: ((x: number, y: number) => boolean) | null = null;

  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    this.pixels = new Uint32Array(width * height);
    this.box = { left: width, top: height, right: 0, bottom: 0 };
    this.open = this.whole;
  }

  get whole(): Box {
    return { left: 0, top: 0, right: this.width, bottom: this.height };
  }

  /** Everything that is opaque lies in this box. */
  get drawn(): Box {
    return this.box;
  }

  /** The colour at a pixel; null where it is clear or outside. */
  get(x: number, y: number): Pixel {
    const index = this.index(x, y);
    return index < 0 ? null : colorAt(this.pixels, index);
  }

  /** Of fractions only the whole part counts. */
  set(x: number, y: number, paint: Paint): void {
    const [column, row] = [Math.floor(x), Math.floor(y)];
    const index = this.index(column, row);
    if (index < 0 || (this.allowed && !this.allowed(column, row))) return;
    const pixel = typeof paint === 'function' ? paint(column, row) : paint;
    if (pixel === undefined) return;
    this.pixels[index] = numberOf(pixel);
    if (pixel !== null) this.reach(index % this.width, Math.floor(index / this.width));
  }

  /** Everything drawn inside `draw` touches only pixels that pass the test (as they are at that moment). */
  within(test: (x: number, y: number) => boolean, draw: () => void): void {
    const outer = this.allowed;
    this.allowed = outer ? (x, y) => outer(x, y) && test(x, y) : test;
    draw();
    this.allowed = outer;
  }

  /** Everything drawn inside `draw` touches only pixels that now have one of the colours (or any colour). */
  over(colors: readonly Color[] | 'any', draw: () => void): void {
    const from = this.box.top * this.width;
    const before = this.pixels.slice(from, this.box.bottom * this.width);
    const outer = this.open;
    this.open = overlap(outer, this.drawn);
    this.within((x, y) => {
      const pixel = colorAt(before, this.index(x, y) - from);
      return pixel !== null && (colors === 'any' || colors.includes(pixel));
    }, draw);
    this.open = outer;
  }

  fill(paint: Paint): void {
    this.rect(0, 0, this.width, this.height, paint);
  }

  rect(x: number, y: number, width: number, height: number, paint: Paint): void {
    const { left, top, right, bottom } = this.seen(x, y, Math.floor(x) + width, Math.floor(y) + height);
    for (let row = top; row < bottom; row++) {
      for (let column = left; column < right; column++) this.set(column, row, paint);
    }
  }

  /** A rectangle with round corners. */
  roundRect(x: number, y: number, width: number, height: number, radius: number, paint: Paint): void {
    const outside = (place: number, size: number): number => Math.max(0, radius - place, place - (size - radius));
    for (let row = 0; row < height; row++) {
      for (let column = 0; column < width; column++) {
        const distance = Math.hypot(outside(column + 0.5, width), outside(row + 0.5, height));
        if (distance <= radius) this.set(x + column, y + row, paint);
      }
    }
  }

  /** A line one pixel wide, both ends included. */
  line(fromX: number, fromY: number, toX: number, toY: number, paint: Paint): void {
    const steps = Math.max(Math.abs(toX - fromX), Math.abs(toY - fromY), 1);
    for (let step = 0; step <= steps; step++) {
      const part = step / steps;
      this.set(Math.round(fromX + (toX - fromX) * part), Math.round(fromY + (toY - fromY) * part), paint);
    }
  }

  ellipse(centerX: number, centerY: number, radiusX: number, radiusY: number, paint: Paint): void {
    const { left, top, right, bottom } = this.seen(
      centerX - radiusX,
      centerY - radiusY,
      centerX + radiusX,
      centerY + radiusY,
    );
    for (let y = top; y < bottom; y++) {
      for (let x = left; x < right; x++) {
        const distance = ((x + 0.5 - centerX) / radiusX) ** 2 + ((y + 0.5 - centerY) / radiusY) ** 2;
        if (distance <= 1) this.set(x, y, paint);
      }
    }
  }

  polygon(path: Path, paint: Paint): void {
    const corners = points(path);
    const rows = corners.map(([, y]) => y);
    const { left, top, right, bottom } = this.seen(-Infinity, Math.min(...rows), Infinity, Math.max(...rows));
    for (let y = top; y < bottom; y++) {
      const crossings = edgeCrossings(corners, y + 0.5);
      for (let pair = 0; pair + 1 < crossings.length; pair += 2) {
        const from = Math.max(left, Math.ceil((crossings[pair] ?? 0) - 0.5));
        const to = Math.min(right, Math.ceil((crossings[pair + 1] ?? 0) - 0.5));
        for (let x = from; x < to; x++) this.set(x, y, paint);
      }
    }
  }

  /** A curved stroke through its bending points (2 straight, 3 or 4 curved) whose width runs from one end to the other. */
  stroke(path: Path, startWidth: number, endWidth: number, paint: Paint): void {
    const bends = points(path);
    const length = bends.slice(1).reduce((sum, point, i) => sum + distanceBetween(bends[i] ?? point, point), 0);
    const steps = Math.max(2, Math.ceil(length * 2));
    for (let step = 0; step <= steps; step++) {
      const [x, y] = pointOnCurve(bends, step / steps);
      const radius = (startWidth + ((endWidth - startWidth) * step) / steps) / 2;
      if (radius > 0.5) this.ellipse(x, y, radius, radius, paint);
      this.set(Math.floor(x), Math.floor(y), paint);
    }
  }

  /** Draws another canvas on this one; its clear pixels leave what is below. */
  blit(source: Canvas, x: number, y: number, { flipX = false, flipY = false, turns = 0 }: BlitOptions = {}): void {
    const { width, height } = source;
    const { left, top, right, bottom } = source.drawn;
    for (let fromRow = top; fromRow < bottom; fromRow++) {
      for (let fromColumn = left; fromColumn < right; fromColumn++) {
        const pixel = source.get(fromColumn, fromRow);
        if (pixel === null) continue;
        const column = flipX ? width - 1 - fromColumn : fromColumn;
        const row = flipY ? height - 1 - fromRow : fromRow;
        if (turns === 0) this.set(x + column, y + row, pixel);
        else if (turns === 1) this.set(x + height - 1 - row, y + column, pixel);
        else if (turns === 2) this.set(x + width - 1 - column, y + height - 1 - row, pixel);
        else this.set(x + row, y + width - 1 - column, pixel);
      }
    }
  }

  copy(): Canvas {
    return layer(this.width, this.height, copy => copy.blit(this, 0, 0));
  }

  /** Draws a line round everything that is opaque. It lies outside the shape, so leave its width free at the border. */
  outline(width = 1, { on = this, color = outlineColor, swell }: OutlineOptions = {}): void {
    const area = grown(this.wrap ? this.whole : this.drawn, Math.ceil(width));
    const away = distancesTo(area, (x, y) => this.get(x, y) !== null);
    let at = 0;
    for (let y = area.top; y < area.bottom; y++) {
      for (let x = area.left; x < area.right; x++, at++) {
        const distance = away[at] ?? 0;
        if (distance > 0 && distance <= width * (swell?.(x, y) ?? 1)) on.set(x, y, color);
      }
    }
  }

  private reach(x: number, y: number): void {
    const { box } = this;
    if (x < box.left) box.left = x;
    if (x >= box.right) box.right = x + 1;
    if (y < box.top) box.top = y;
    if (y >= box.bottom) box.bottom = y + 1;
  }

  /** The pixels of an area that can show. */
  private seen(left: number, top: number, right: number, bottom: number): Box {
    const area = { left: Math.floor(left), top: Math.floor(top), right: Math.ceil(right), bottom: Math.ceil(bottom) };
    return this.wrap ? area : overlap(area, this.open);
  }

  private index(x: number, y: number): number {
    if (this.wrap) return modulo(y, this.height) * this.width + modulo(x, this.width);
    return x >= 0 && y >= 0 && x < this.width && y < this.height ? y * this.width + x : -1;
  }
}

/** A layer of its own, to be outlined and shaded apart and then laid on the picture with `blit`. */
export function layer(width: number, height: number, draw: (canvas: Canvas) => void): Canvas {
  const canvas = new Canvas(width, height);
  draw(canvas);
  return canvas;
}

/** A picture written as rows of characters, each a colour of the legend; other characters are clear. */
export function drawnRows(rows: readonly string[], legend: Readonly<Record<string, Color>>): Canvas {
  const canvas = new Canvas(Math.max(...rows.map(row => row.length)), rows.length);
  canvas.fill((x, y) => legend[rows[y]?.[x] ?? ' '] ?? null);
  return canvas;
}

/** The points of a path, be it written as text or not. */
export function points(path: Path): readonly Point[] {
  if (typeof path !== 'string') return path;
  return path.split(' ').map(pair => {
    const [x = 0, y = 0] = pair.split(',').map(Number);
    return [x, y];
  });
}

/** All colours that were ever drawn; clear is number 0. */
const known: Pixel[] = [null];
const numbers = new Map<Pixel, number>([[null, 0]]);
let latest: Pixel = null;
let latestNumber = 0;

/** Neighbours mostly have the same colour, so it is looked up only when it changes. */
function numberOf(pixel: Pixel): number {
  if (pixel === latest) return latestNumber;
  let number = numbers.get(pixel);
  if (number === undefined) {
    number = known.push(pixel) - 1;
    numbers.set(pixel, number);
  }
  [latest, latestNumber] = [pixel, number];
  return number;
}

function colorAt(pixels: Uint32Array, index: number): Pixel {
  return known[pixels[index] ?? 0] ?? null;
}

function modulo(value: number, size: number): number {
  return ((value % size) + size) % size;
}

function distanceBetween([ax, ay]: Point, [bx, by]: Point): number {
  return Math.hypot(bx - ax, by - ay);
}

function edgeCrossings(points: readonly Point[], y: number): number[] {
  const crossings: number[] = [];
  let previous = points.at(-1);
  for (const point of points) {
    if (previous && previous[1] <= y !== point[1] <= y) {
      crossings.push(previous[0] + ((y - previous[1]) / (point[1] - previous[1])) * (point[0] - previous[0]));
    }
    previous = point;
  }
  return crossings.sort((a, b) => a - b);
}

/** The Bézier curve of the points, by halving the way between neighbours again and again. */
function pointOnCurve(points: readonly Point[], part: number): Point {
  let row = [...points];
  while (row.length > 1) {
    row = row.slice(1).map(([x, y], i) => {
      const [fromX, fromY] = row[i] ?? [x, y];
      return [fromX + (x - fromX) * part, fromY + (y - fromY) * part];
    });
  }
  return row[0] ?? [0, 0];
}
