// A picture's shapes as rectangles of one colour and one depth each: a fifth as many as there are pixels.

export interface Picture {
  /** Red, green, blue and alpha of each pixel, row by row from the top left. */
  readonly data: ArrayLike<number>;
  readonly width: number;
  readonly height: number;
}

export interface PixelRectangle {
  readonly column: number;
  readonly row: number;
  readonly width: number;
  readonly height: number;
  /** How deep inside the shape its pixels lie: 1 on the outline. */
  readonly depth: number;
  readonly red: number;
  readonly green: number;
  readonly blue: number;
}

export function pixelRectangles(picture: Picture, maxDepth: number): PixelRectangle[] {
  const { data, width } = picture;
  const depths = pixelDepths(picture, maxDepth);
  const looks = Uint32Array.from(depths, (depth, at) => depth && lookOf(data, at, depth));
  const rectangles: PixelRectangle[] = [];
  for (let at = 0; at < looks.length; at++) {
    const look = looks[at];
    if (!look) continue;
    const column = at % width;
    let across = 1;
    while (column + across < width && looks[at + across] === look) across++;
    let down = 1;
    while (isFilled(looks, at + down * width, across, look)) down++;
    for (let row = 0; row < down; row++) looks.fill(0, at + row * width, at + row * width + across);
    rectangles.push({
      column,
      row: Math.floor(at / width),
      width: across,
      height: down,
      depth: depths[at] ?? 1,
      red: data[4 * at] ?? 0,
      green: data[4 * at + 1] ?? 0,
      blue: data[4 * at + 2] ?? 0,
    });
  }
  return rectangles;
}

/** For each pixel how far its shape reaches to all four sides, counting itself; 0 where one sees through. */
function pixelDepths({ data, width, height }: Picture, maxDepth: number): Uint8Array {
  const opaque = (column: number, row: number): boolean =>
    column >= 0 && column < width && row >= 0 && row < height && (data[4 * (row * width + column) + 3] ?? 0) > 100;
  const reaches = (column: number, row: number, far: number): boolean =>
    opaque(column - far, row) && opaque(column + far, row) && opaque(column, row - far) && opaque(column, row + far);
  const depths = new Uint8Array(width * height);
  for (let at = 0; at < depths.length; at++) {
    const column = at % width;
    const row = Math.floor(at / width);
    if (!opaque(column, row)) continue;
    let depth = 1;
    while (depth < maxDepth && reaches(column, row, depth)) depth++;
    depths[at] = depth;
  }
  return depths;
}

/** Colour and depth in one number, never 0. */
function lookOf(data: ArrayLike<number>, at: number, depth: number): number {
  return ((depth * 256 + (data[4 * at] ?? 0)) * 256 + (data[4 * at + 1] ?? 0)) * 256 + (data[4 * at + 2] ?? 0);
}

function isFilled(looks: Uint32Array, from: number, length: number, look: number): boolean {
  for (let at = from; at < from + length; at++) if (looks[at] !== look) return false;
  return true;
}
