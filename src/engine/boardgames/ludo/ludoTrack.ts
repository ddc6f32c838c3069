// The board of ludo: 15 × 15 cells, with a track of 52 in the shape of a cross, on which four seats run to the centre.

export interface Cell {
  readonly x: number;
  readonly y: number;
}

export interface LudoSeat {
  /** In the names of its pictures. */
  readonly color: string;
  readonly name: string;
  readonly tint: string;
  /** Its start on the track. */
  readonly start: number;
  /** The first cell of its base, which has six by six. */
  readonly base: Cell;
  readonly homeColumn: readonly Cell[];
}

/** How far a piece has come: below 0 it is in its base, and from `homeColumnStart` on it has left the track. */
export const inBase = -1;
export const homeColumnStart = 51;
export const atHome = 56;

export const piecesPerSeat = 4;
export const boardCells = 15;
export const baseCells = 6;

/** The cells from one to another in a straight line, both included. */
function line([x, y]: readonly [number, number], [toX, toY]: readonly [number, number]): Cell[] {
  const steps = Math.max(Math.abs(toX - x), Math.abs(toY - y));
  const [dx, dy] = [Math.sign(toX - x), Math.sign(toY - y)];
  return Array.from({ length: steps + 1 }, (_, i) => ({ x: x + i * dx, y: y + i * dy }));
}

export const ludoSeats: readonly LudoSeat[] = [
  {
    color: 'vermelho',
    name: 'Vermelho',
    tint: '#e04b3a',
    start: 0,
    base: { x: 0, y: 0 },
    homeColumn: line([1, 7], [5, 7]),
  },
  { color: 'verde', name: 'Verde', tint: '#3fae4a', start: 13, base: { x: 9, y: 0 }, homeColumn: line([7, 1], [7, 5]) },
  {
    color: 'amarelo',
    name: 'Amarelo',
    tint: '#f2c230',
    start: 26,
    base: { x: 9, y: 9 },
    homeColumn: line([13, 7], [9, 7]),
  },
  { color: 'azul', name: 'Azul', tint: '#3a7be0', start: 39, base: { x: 0, y: 9 }, homeColumn: line([7, 13], [7, 9]) },
];

/** In the order of play. */
export const ludoTrack: readonly Cell[] = [
  ...line([1, 6], [5, 6]),
  ...line([6, 5], [6, 0]),
  ...line([7, 0], [8, 0]),
  ...line([8, 1], [8, 5]),
  ...line([9, 6], [14, 6]),
  ...line([14, 7], [14, 8]),
  ...line([13, 8], [9, 8]),
  ...line([8, 9], [8, 14]),
  ...line([7, 14], [6, 14]),
  ...line([6, 13], [6, 9]),
  ...line([5, 8], [0, 8]),
  ...line([0, 7], [0, 6]),
];

/** Nobody is captured on a start, nor on the star eight squares after it. */
const safeSquares: ReadonlySet<number> = new Set(ludoSeats.flatMap(({ start }) => [start, start + 8]));

export function isSafeSquare(square: number): boolean {
  return safeSquares.has(square);
}

export function isStart(square: number): boolean {
  return ludoSeats.some(({ start }) => start === square);
}

export function ludoSeat(seat: number): LudoSeat {
  const found = ludoSeats[seat];
  if (!found) throw new Error(`[ludo] there is no seat ${seat}`);
  return found;
}

/** The square of the track on which a piece of this seat stands; −1 where it isn't on the track. */
export function trackSquare(seat: number, progress: number): number {
  if (progress < 0 || progress >= homeColumnStart) return -1;
  return (ludoSeat(seat).start + progress) % ludoTrack.length;
}

/** Where a piece stands that has come so far. In bases and at home that is between the cells. */
export function ludoCell(seat: number, piece: number, progress: number): Cell {
  const { base, homeColumn } = ludoSeat(seat);
  if (progress < 0) {
    return { x: base.x + 1.75 + (piece % 2) * 1.5, y: base.y + 1.75 + Math.floor(piece / 2) * 1.5 };
  }
  const cell = ludoTrack[trackSquare(seat, progress)] ?? homeColumn[progress - homeColumnStart];
  return cell ?? homeCell(seat, (piece - 1.5) * 0.32);
}

/** The pieces that are home stand in a row on their side of the centre. */
function homeCell(seat: number, along: number): Cell {
  const near = seat < 2 ? 6.25 : 7.75;
  return seat % 2 === 0 ? { x: near, y: 7 + along } : { x: 7 + along, y: near };
}
