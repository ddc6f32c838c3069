// How far each pixel of an area is from the nearest one of a kind, in a time that depends only on the area's size.

/** Columns from `left` up to `right`, rows from `top` up to `bottom`; the last ones are not in it. */
export interface Box {
  readonly left: number;
  readonly top: number;
  readonly right: number;
  readonly bottom: number;
}

export function grown({ left, top, right, bottom }: Box, border: number): Box {
  return { left: left - border, top: top - border, right: right + border, bottom: bottom + border };
}

export function overlap(one: Box, other: Box): Box {
  return {
    left: Math.max(one.left, other.left),
    top: Math.max(one.top, other.top),
    right: Math.min(one.right, other.right),
    bottom: Math.min(one.bottom, other.bottom),
  };
}

/** More than any distance; its square and a whole number are still told apart. */
const far = 1e12;

/** The distances from middle to middle, row by row. First each column is swept, then each row. */
export function distancesTo(
  { left, top, right, bottom }: Box,
  isGoal: (x: number, y: number) => boolean,
): Float64Array {
  const [width, height] = [Math.max(0, right - left), Math.max(0, bottom - top)];
  const squares = new Float64Array(width * height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) squares[y * width + x] = isGoal(left + x, top + y) ? 0 : far;
  }
  const sweep = sweeperOf(Math.max(width, height));
  for (let x = 0; x < width; x++) sweep(squares, x, width, height);
  for (let y = 0; y < height; y++) sweep(squares, y * width, 1, width);
  return squares.map(Math.sqrt);
}

/**
 * Gives each place of a line the least of all squares on it, each grown by the square of the way there. Every place is
 * a bowl with its square as the foot; only the lowest bowls count, and those are found from left to right.
 */
function sweeperOf(longest: number): (values: Float64Array, start: number, step: number, count: number) => void {
  const feet = new Float64Array(longest);
  const lowest = new Int32Array(longest);
  const from = new Float64Array(longest + 1);
  const foot = (place: number): number => feet[place] ?? 0;
  const meeting = (a: number, b: number): number => (foot(b) + b * b - foot(a) - a * a) / (2 * (b - a));
  return (values, start, step, count) => {
    for (let i = 0; i < count; i++) feet[i] = values[start + i * step] ?? 0;
    let last = 0;
    lowest[0] = 0;
    from[0] = -Infinity;
    for (let place = 1; place < count; place++) {
      while (last > 0 && meeting(lowest[last] ?? 0, place) <= (from[last] ?? 0)) last--;
      from[last + 1] = meeting(lowest[last] ?? 0, place);
      lowest[++last] = place;
    }
    for (let i = 0, bowl = 0; i < count; i++) {
      while (bowl < last && (from[bowl + 1] ?? 0) < i) bowl++;
      const at = lowest[bowl] ?? 0;
      values[start + i * step] = (i - at) ** 2 + foot(at);
    }
  };
}
