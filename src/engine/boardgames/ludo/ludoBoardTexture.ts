// The picture of the board: bases, track, home columns and the centre, 16 pixels a cell.
import { CanvasTexture, SRGBColorSpace } from 'three';
import { hardPixels } from '../../base/art';
import {
  baseCells,
  boardCells,
  type Cell,
  inBase,
  isSafeSquare,
  isStart,
  ludoCell,
  ludoSeats,
  ludoTrack,
  piecesPerSeat,
} from './ludoTrack';

/**
 * Positions are given in cells and multiplied by this when drawn.
 */
const cellPixels = 16;
const size = boardCells * cellPixels;
const ink = '#2b1a12';

type Point = readonly [x: number, y: number];

/** The centre's corners, clockwise from the first; between two of them lies a seat's side. */
const corners: readonly Point[] = [[6, 9], [6, 6], [9, 6], [9, 9]]; // biome-ignore format: corners read in one line
const middle: Point = [7.5, 7.5];

/** The texture belongs to the caller. */
export function ludoBoardTexture(): CanvasTexture {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  const context = canvas.getContext('2d');
  // Without a 2D context the texture is still made, but blank.
  if (context) drawBoard(context);
  const texture = hardPixels(new CanvasTexture(canvas));
  // Canvas colours are sRGB; three.js would otherwise take them as linear and show them wrong.
  texture.colorSpace = SRGBColorSpace;
  return texture;
}

/**
 * Later parts paint over earlier ones: ground, bases, track, home columns, centre and, last, the
 * frame.
 */
function drawBoard(context: CanvasRenderingContext2D): void {
  context.fillStyle = '#f6e7c4';
  context.fillRect(0, 0, size, size);
  for (const seat of ludoSeats.keys()) drawBase(context, seat);
  for (const [square, cell] of ludoTrack.entries()) {
    const owner = ludoSeats.find(({ start }) => start === square);
    drawCell(context, cell, owner?.tint ?? '#fffdf6');
    // Start squares already stand out by their seat's colour, so they get no star.
    if (isSafeSquare(square) && !isStart(square)) drawStar(context, cell);
  }
  for (const { homeColumn, tint } of ludoSeats) {
    for (const cell of homeColumn) drawCell(context, cell, tint);
  }
  for (const [seat, { tint }] of ludoSeats.entries()) {
    // Seat 0 gets the triangle (6, 9), (6, 6), (7.5, 7.5) on the left; for seat 3 the remainder
    // leads from the last corner back to the first.
    const from = corners[seat] ?? middle;
    const to = corners[(seat + 1) % corners.length] ?? middle;
    drawShape(context, [from, to, middle], tint);
  }
  context.lineWidth = 3;
  context.strokeRect(1.5, 1.5, size - 3, size - 3);
}

/**
 * A tinted square with a pale one inside, set in by 14.4 pixels, and a round slot for each piece.
 * The slots come from ludoCell, as the places of pieces do: piece 3 of seat 2 lies at cell 12.25,
 * so its slot is centred on 12.75 × 16 = 204. The ink and line width set for the inner square
 * serve the slots too.
 */
function drawBase(context: CanvasRenderingContext2D, seat: number): void {
  const owner = ludoSeats[seat];
  if (!owner) return;
  const { base, tint } = owner;
  const [x, y] = [base.x * cellPixels, base.y * cellPixels];
  const side = baseCells * cellPixels;
  const edge = 0.9 * cellPixels;
  context.fillStyle = tint;
  context.fillRect(x, y, side, side);
  context.fillStyle = '#fff8e6';
  context.strokeStyle = ink;
  context.lineWidth = 2;
  context.fillRect(x + edge, y + edge, side - 2 * edge, side - 2 * edge);
  context.strokeRect(x + edge, y + edge, side - 2 * edge, side - 2 * edge);
  for (let piece = 0; piece < piecesPerSeat; piece++) {
    const slot = centreOf(ludoCell(seat, piece, inBase));
    context.beginPath();
    context.arc(slot.x, slot.y, 8, 0, 2 * Math.PI);
    context.fillStyle = tint;
    context.fill();
    context.stroke();
  }
}

/**
 * The half pixel puts the thin line squarely on one row or column of pixels; on whole coordinates
 * it would blur over two.
 */
function drawCell(context: CanvasRenderingContext2D, { x, y }: Cell, color: string): void {
  context.fillStyle = color;
  context.strokeStyle = ink;
  context.lineWidth = 1;
  context.fillRect(x * cellPixels, y * cellPixels, cellPixels, cellPixels);
  // Neighbours share their line.
  context.strokeRect(x * cellPixels + 0.5, y * cellPixels + 0.5, cellPixels, cellPixels);
}

function drawStar(context: CanvasRenderingContext2D, cell: Cell): void {
  const { x, y } = centreOf(cell);
  context.fillStyle = '#c9a23a';
  context.font = '13px sans-serif';
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.fillText('★', x, y);
}

function drawShape(context: CanvasRenderingContext2D, points: readonly Point[], color: string): void {
  context.beginPath();
  // On an empty path the first lineTo just sets the starting point. The outline uses the stroke
  // style and width left by whatever was drawn before.
  for (const [x, y] of points) context.lineTo(x * cellPixels, y * cellPixels);
  context.closePath();
  context.fillStyle = color;
  context.fill();
  context.stroke();
}

/** In pixels: figures stand on the centres of their cells. */
function centreOf({ x, y }: Cell): Cell {
  return { x: (x + 0.5) * cellPixels, y: (y + 0.5) * cellPixels };
}
