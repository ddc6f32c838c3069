// The valley's ground. Figures and loot have to stand out on it, seen from above: each kind has a tone of its own, and next
// to no contrast in itself.

import { type Canvas, type Paint, points } from '../../canvas';
import type { Color } from '../../palette';
import { tilingCells } from '../../shading';
import { tileSize as size, tilesOf } from '../picture';
import { evenHills, patches, scattered } from '../terrain';

const tile = tilesOf('quimbal');

/** A colour with a little light and a little shade. */
type Tones = readonly [light: Color, mid: Color, dark: Color];

function worn([light, mid, dark]: Tones): Paint {
  return patches({ light, mid, dark }, evenHills, 5, 0.6, 0.3);
}

function grass(tones: Tones, blade: Color): (canvas: Canvas) => void {
  return canvas => {
    canvas.fill(worn(tones));
    scattered.forEach(([x, y], i) => {
      if (i % 2 === 0) return;
      canvas.rect(x, y + 1, 1, 2, blade);
      canvas.rect(x + 2, y, 1, 3, blade);
      canvas.rect(x + 4, y + 1, 1, 2, blade);
    });
  };
}

function crumbs(tones: Tones, light: Color, dark: Color): (canvas: Canvas) => void {
  return canvas => {
    canvas.fill(worn(tones));
    scattered.forEach(([x, y], i) => {
      canvas.rect(x, y, 2 + (i % 3), 1, i % 3 === 0 ? light : dark);
      canvas.rect(x, y + 1, 2 + (i % 3), 1, dark);
    });
  };
}

/** Cut wheat, and the barn's litter. */
function drawStraw(canvas: Canvas): void {
  canvas.fill(worn(['#cbab66', '#c5a45e', '#bf9d57']));
  scattered.forEach(([x, y], i) => {
    const lean = i % 2 === 0 ? 1 : -1;
    canvas.line(x, y + 3, x + 3 * lean, y, '#ae8b49');
    canvas.line(x + 5, y + 5, x + 5 + 2 * lean, y + 1, '#d9bd7c');
  });
}

function stones(cells: string, tones: Tones, joint: Color): (canvas: Canvas) => void {
  const border = tilingCells(points(cells), size);
  return canvas => {
    canvas.fill(worn(tones));
    canvas.fill((x, y) => (border(x, y) < 0.7 ? joint : undefined));
  };
}

function drawSquare(canvas: Canvas): void {
  canvas.fill(worn(['#d6c49d', '#d0bd95', '#cab78e']));
  for (const [x, y] of points('0,0 16,0 8,16 24,16')) {
    canvas.rect(x, y, 16, 1, '#b9a67d');
    canvas.rect(x, y, 1, 16, '#b9a67d');
    canvas.rect(x + 1, y + 1, 14, 1, '#dccca8');
  }
}

function drawMud(canvas: Canvas): void {
  canvas.fill(worn(['#766a50', '#6f6349', '#675b42']));
  for (const [x, y, length] of [
    [4, 5, 7],
    [20, 12, 8],
    [9, 21, 6],
    [25, 28, 7],
  ] as const) {
    canvas.rect(x, y, length, 1, '#8a7f66');
    canvas.rect(x + 1, y + 1, length, 1, '#5d523b');
  }
}

function drawPlanks(canvas: Canvas): void {
  for (let row = 0; row < 4; row++) {
    const y = row * 8;
    canvas.rect(0, y, size, 8, row % 2 === 0 ? '#b08656' : '#aa8050');
    canvas.rect(0, y, size, 1, '#ba9161');
    canvas.rect(0, y + 7, size, 1, '#8d663d');
    canvas.rect((row * 11 + 5) % size, y, 1, 8, '#8d663d');
    canvas.rect((row * 13 + 12) % size, y + 3, 9, 1, '#a07648');
  }
}

/** Leaves without end, cut straight. */
function drawHedge(canvas: Canvas): void {
  canvas.fill('#3c7443');
  for (const [i, [x, y]] of points(
    '2,1 10,3 19,0 27,4 6,9 15,8 23,11 31,12 2,17 11,16 19,18 27,20 7,24 15,25 23,27 31,28',
  ).entries()) {
    canvas.ellipse(x + 0.5, y + 1, 4.6, 3.8, '#2f6039');
    canvas.ellipse(x, y, 4, 3.2, i % 3 === 0 ? '#56934f' : '#4a854a');
    canvas.rect(x - 2, y - 2, 2, 1, '#6aa85a');
  }
}

function drawHay(canvas: Canvas): void {
  canvas.fill('#d9ae55');
  for (let y = 0; y < size; y += 4) {
    for (let x = 0; x < size; x += 8) {
      const from = x + ((y * 5) % 8);
      canvas.rect(from, y, 6, 1, '#ecc974');
      canvas.rect(from + 3, y + 2, 6, 1, '#bd8f3f');
    }
  }
  canvas.rect(14, 0, 2, size, '#9c7036');
}

function drawRoof(canvas: Canvas): void {
  canvas.fill('#7f3d3c');
  for (let row = 0; row < 4; row++) {
    for (let column = 0; column < 4; column++) {
      const [x, y] = [8 * column + (row % 2) * 4, 8 * row];
      canvas.rect(x, y, 7, 5, '#b9604a');
      canvas.rect(x + 1, y + 5, 5, 1, '#b9604a');
      canvas.rect(x, y, 7, 1, '#cd785a');
    }
  }
}

export const pictures = [
  tile('rpg_grama', grass(['#86ba5b', '#7fb355', '#78ac50'], '#6c9f48')),
  tile('rpg_grama_escura', grass(['#528b54', '#4c844f', '#467c4a'], '#3d7044')),
  tile('rpg_terra', crumbs(['#aa835c', '#a47d56', '#9e7751'], '#b58f68', '#8f6945')),
  tile('rpg_estrada', stones('7,6 22,3 29,17 14,17 3,24 20,27', ['#bfb5a5', '#b9ae9d', '#b2a796'], '#a09482')),
  tile('rpg_praca', drawSquare),
  tile('rpg_areia', drawStraw),
  tile('rpg_lama', drawMud),
  tile('rpg_musgo', grass(['#64824f', '#5d7b4a', '#567345'], '#4d683f')),
  tile('rpg_cinza', crumbs(['#7d7674', '#77706f', '#716a69'], '#88807c', '#645d5e')),
  tile('rpg_ruina', stones('8,8 24,7 16,23 0,22', ['#6d6881', '#67627b', '#615c75'], '#534e67')),
  tile('rpg_madeira', drawPlanks),
  tile('rpg_sebe', drawHedge),
  tile('rpg_feno', drawHay),
  tile('rpg_casa', drawRoof),
];
