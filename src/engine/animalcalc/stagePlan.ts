// Which animals show a calculation, and how large they can stand in the space that there is.
import type { CalcOp } from './operations';

export interface StageScene {
  readonly op: CalcOp;
  readonly a: number;
  readonly b: number;
  /** The animals have moved to where the answer is seen. */
  readonly answered: boolean;
}

/** Animals that stand together. */
export interface StageGroup {
  readonly look: 'plain' | 'box' | 'pile' | 'plate';
  readonly size: number;
  /** The first of them are walked through when counting. */
  readonly counted: number;
  /** Which of the question's two animals. */
  readonly animal: 0 | 1;
}

/** A group whose other members have been taken away shows them crossed out; a pile waits to be shared. */
export function stageGroups({ op, a, b, answered }: StageScene): StageGroup[] {
  const group = (look: StageGroup['look'], size: number, counted = size, animal: 0 | 1 = 0): StageGroup => {
    return { look, size, counted, animal };
  };
  switch (op) {
    case 'count':
      return [group('plain', a)];
    case 'add':
      return [group('plain', a), group('plain', b, b, 1)];
    case 'sub':
      return [group('plain', a, Math.max(0, a - b))];
    case 'mul':
      return Array.from({ length: a }, () => group('box', b));
    case 'div': {
      const share = answered ? Math.floor(a / b) : 0;
      const plates = Array.from({ length: b }, (_, place) => group('plate', share, place === 0 ? share : 0));
      return [group('pile', a - b * share, 0), ...plates];
    }
  }
}

/** The lengths, in pixels, that the styles of the stage share with the plan. */
export const stageGaps = {
  /** Between two animals. */
  cell: 4,
  /** Between two groups. */
  group: 10,
  /** Between a box's or plate's edge and its animals. */
  edge: 8,
  /** Room of the sign between two groups. */
  sign: 40,
} as const;

const largestCell = 104;
const smallestCell = 12;
const cellStep = 4;
/** A box of no more animals keeps them on one line. */
const longestLine = 5;

/** How the groups stand: the size of an animal's cell, and the lines that they form. */
export interface StageFit {
  readonly cell: number;
  /** Animals on a line, for each group. */
  readonly columns: readonly number[];
  /** Groups on a line; a pile has its line to itself. */
  readonly across: number;
}

/** The cell's size before the space is known. */
export function startCell({ op, a, b }: StageScene): number {
  const pictures = Math.max(1, op === 'mul' ? a * b : op === 'add' ? a + b : a);
  if (pictures <= 6) return 74;
  if (pictures <= 12) return 56;
  if (pictures <= 24) return 42;
  return pictures <= 40 ? 32 : 24;
}

/** The largest cells with which all groups have room; the smallest ones where there is no room at all. */
export function planStage(groups: readonly StageGroup[], width: number, height: number): StageFit {
  for (let cell = largestCell; cell > smallestCell; cell -= cellStep) {
    const fit = arrange(groups, cell, width, height);
    if (fit) return fit;
  }
  return arrange(groups, smallestCell, width, Number.POSITIVE_INFINITY) ?? oneLine(groups);
}

function oneLine(groups: readonly StageGroup[]): StageFit {
  return {
    cell: smallestCell,
    columns: groups.map(({ size }) => Math.max(1, size)),
    across: Math.max(1, groups.length),
  };
}

function arrange(groups: readonly StageGroup[], cell: number, width: number, height: number): StageFit | undefined {
  const [first, second] = groups;
  if (!first) return { cell, columns: [], across: 1 };
  if (first.look === 'plain')
    return second ? arrangeTwo(first, second, cell, width, height) : arrangeOne(first, cell, width, height);
  if (first.look === 'box') return arrangeBoxes(groups, cell, width, height);

  const pile = arrangeOne(first, cell, width, height);
  const pileHeight = first.size === 0 ? 0 : span(linesOf(first, pile?.columns[0]), cell) + stageGaps.group;
  const plates = pile && arrangeBoxes(groups.slice(1), cell, width, height - pileHeight);
  return plates && { ...plates, columns: [...pile.columns, ...plates.columns] };
}

/** One group, in lines as even as can be. */
function arrangeOne(group: StageGroup, cell: number, width: number, height: number): StageFit | undefined {
  const columns = evenColumns(group.size, fitting(width, cell, stageGaps.cell));
  const fits = columns > 0 && span(linesOf(group, columns), cell) <= height;
  return fits ? { cell, columns: [columns], across: 1 } : undefined;
}

/** Two groups with a sign between them: side by side, or one above the other if only that has room. */
function arrangeTwo(a: StageGroup, b: StageGroup, cell: number, width: number, height: number): StageFit | undefined {
  const signRoom = stageGaps.sign + 2 * stageGaps.group;
  const mostLines = fitting(height, cell, stageGaps.cell);
  for (let lines = 1; lines <= mostLines; lines++) {
    const columns = [a, b].map(({ size }) => Math.max(1, Math.ceil(size / lines)));
    const taken = columns.reduce((sum, count) => sum + span(count, cell), signRoom);
    if (taken <= width) return { cell, columns, across: 2 };
  }
  const most = fitting(width, cell, stageGaps.cell);
  if (most === 0) return undefined;
  const columns = [a, b].map(({ size }) => evenColumns(size, most));
  const taken = [a, b].reduce((sum, group, place) => sum + span(linesOf(group, columns[place]), cell), signRoom);
  return taken <= height ? { cell, columns, across: 1 } : undefined;
}

/** Equal boxes in lines, the widest that have room. */
function arrangeBoxes(boxes: readonly StageGroup[], cell: number, width: number, height: number): StageFit | undefined {
  const size = Math.max(1, boxes[0]?.size ?? 0);
  const edges = 2 * stageGaps.edge;
  for (let columns = size; columns > 0; columns--) {
    const most = fitting(width, span(columns, cell) + edges, stageGaps.group);
    if (most > 0) {
      const across = evenColumns(boxes.length, most);
      const boxHeight = span(Math.ceil(size / columns), cell) + edges;
      const taken = span(Math.ceil(boxes.length / across), boxHeight, stageGaps.group);
      if (taken <= height) return { cell, columns: boxes.map(() => columns), across };
    }
    if (size <= longestLine) return undefined;
  }
  return undefined;
}

/** How many things of a size have room in a length. */
function fitting(length: number, size: number, gap: number): number {
  return Math.max(0, Math.floor((length + gap) / (size + gap)));
}

/** The length that some things take. */
function span(count: number, size: number, gap: number = stageGaps.cell): number {
  return count === 0 ? 0 : count * (size + gap) - gap;
}

/** The shortest lines that need no more lines than the longest allowed ones would. */
function evenColumns(count: number, most: number): number {
  if (most === 0) return 0;
  return Math.max(1, Math.ceil(count / Math.ceil(Math.max(1, count) / most)));
}

function linesOf({ size }: StageGroup, columns = 1): number {
  return Math.ceil(size / Math.max(1, columns));
}
