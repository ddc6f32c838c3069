// The roofs of the building kit. Their cells join: only the boards under the tiles reach out over the gables.

import { palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { box, gable } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';
import { type Slope, slope } from './parts';
import { tone } from './walls';

/**
 * Makes a plain slope, a gabled cell and a chimney. Both roofs spread the same cell settings into
 * slope and add their own run, rise and number of courses, while tile answers with the colour and
 * material name of each tile.
 */
const { brick, stone } = palette;

const cell: Pick<Slope, 'length' | 'columns' | 'tile'> = {
  length: 1,
  columns: 4,
  tile(isLight, part) {
    const material = isLight ? 'roofLight' : 'roof';
    return { color: tone(material, part), material };
  },
};

function gableCell(): Shape {
  const half = slope({ ...cell, run: 0.5, rise: 0.46, courses: 3 }).turnY(-90);
  // The second half is the first turned round the cell's middle. The wooden gable has the same
  // rise, 0.46, but is only 0.94 wide, so it stays under the tiles.
  return join(half, half.turnY(180), gable(0.94, 0.46, 0.94, tone('wood', 0.93)).made('wood').glowing());
}

function chimney(): Shape {
  return join(
    box(0.24, 0.95, 0.24, brick.light),
    box(0.32, 0.09, 0.32, stone.shine, { round: 0.02 }).move(0, 0.9, 0),
    box(0.16, 0.1, 0.16, brick.mid).move(0, 0.97, 0),
  );
}

export const roofs: readonly Model[] = [
  { key: 'roof', build: () => slope({ ...cell, run: 1, rise: 0.52, courses: 4 }).move(-0.5, 0, 0) },
  { key: 'roofGable', build: gableCell },
  { key: 'chimney', build: chimney },
];
