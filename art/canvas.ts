// A small pixel canvas: hard pixels, no smoothing. A pixel is a colour text or null, which is clear.
//
// Pixel (x, y) covers the square from (x, y) to (x + 1, y + 1). Round and cornered shapes are given in
// fractions of it (a circle round (16, 16) sits in the middle of 32 pixels); set, get, line and rect count pixels.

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

export class Canvas {
  /** Shapes that leave the picture on one side come in again on the other: for tiles without a seam. */
  wrap = false;
  private readonly pixels: Pixel[];
  private allowed: ((x: number, y: number) => boolean) | null = null;

  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    this.pixels = new Array<Pixel>(width * height).fill(null);
  }

  /** The colour at a pixel; null where it is clear or outside. */
  get(x: number, y: number): Pixel {
    const index = this.index(x, y);
    return index < 0 ? null : (this.pixels[index] ?? null);
  }

  set(x: number, y: number, paint: Paint): void {
    const index = this.index(x, y);
    if (index < 0 || (this.allowed && !this.allowed(x, y))) return;
    const pixel = typeof paint === 'function' ? paint(x, y) : paint;
    if (pixel !== undefined) this.pixels[index] = pixel;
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
    const before = [...this.pixels];
    this.within((x, y) => {
      const pixel = before[this.index(x, y)] ?? null;
      return pixel !== null && (colors === 'any' || colors.includes(pixel));
    }, draw);
  }

  fill(paint: Paint): void {
    this.rect(0, 0, this.width, this.height, paint);
  }

  rect(x: number, y: number, width: number, height: number, paint: Paint): void {
    for (let row = y; row < y + height; row++)
      for (let column = x; column < x + width; column++) this.set(column, row, paint);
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
    for (let y = Math.floor(centerY - radiusY); y <= centerY + radiusY; y++) {
      for (let x = Math.floor(centerX - radiusX); x <= centerX + radiusX; x++) {
        const distance = ((x + 0.5 - centerX) / radiusX) ** 2 + ((y + 0.5 - centerY) / radiusY) ** 2;
        if (distance <= 1) this.set(x, y, paint);
      }
    }
  }

  polygon(path: Path, paint: Paint): void {
    const corners = points(path);
    const rows = corners.map(([, y]) => y);
    const top = Math.floor(Math.min(...rows));
    const bottom = Math.ceil(Math.max(...rows));
    for (let y = top; y < bottom; y++) {
      const crossings = edgeCrossings(corners, y + 0.5);
      for (let pair = 0; pair + 1 < crossings.length; pair += 2) {
        const from = Math.ceil((crossings[pair] ?? 0) - 0.5);
        const to = Math.ceil((crossings[pair + 1] ?? 0) - 0.5);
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
    for (let row = 0; row < height; row++) {
      for (let column = 0; column < width; column++) {
        const pixel = source.get(flipX ? width - 1 - column : column, flipY ? height - 1 - row : row);
        if (pixel === null) continue;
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

  /**
   * Draws a line round everything that is opaque, on this canvas or on another one. It lies outside the shape, so leave
   * one pixel free at the border.
   */
  outline(target: Canvas = this): void {
    const edge: Point[] = [];
    for (let y = 0; y < this.height; y++) {
      for (let x = 0; x < this.width; x++) {
        if (this.get(x, y) !== null) continue;
        if (this.get(x - 1, y) || this.get(x + 1, y) || this.get(x, y - 1) || this.get(x, y + 1)) edge.push([x, y]);
      }
    }
    for (const [x, y] of edge) target.set(x, y, outlineColor);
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
