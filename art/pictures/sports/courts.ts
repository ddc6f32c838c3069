// What the courts are laid with, and what stands on them. Figures and balls have to stand out: floors have a tone of their
// own and next to no contrast, and join without a seam.

import type { Canvas } from '../../canvas';
import { outlineColor, palette, type Ramp } from '../../palette';
import { tilingNoise } from '../../shading';
import type { Picture } from '../picture';

const { blue, cloud, gold, plum, red, snow, steel } = palette;

type Draw = (canvas: Canvas) => void;

function part(key: string, width: number, height: number, draw: Draw): Picture {
  return { folder: 'esportes', key, width, height, draw };
}

/** What repeats both ways. */
function tile(key: string, width: number, height: number, draw: Draw): Picture {
  return {
    ...part(key, width, height, canvas => {
      canvas.wrap = true;
      draw(canvas);
    }),
    tiles: true,
  };
}

/** Two tones that are hardly told apart. */
function ground(light: string, mid: string, seed: number): Draw {
  const worn = tilingNoise(seed, 32, 4);
  return canvas => canvas.fill((x, y) => (worn(x, y) > 0.6 ? light : mid));
}

function drawIce(canvas: Canvas): void {
  ground('#dcecf9', '#d9eaf8', 11)(canvas);
  canvas.line(5, 12, 12, 8, '#e6f2fb');
  canvas.line(19, 26, 25, 29, '#d0e4f4');
}

/** Slabs of a schoolyard. */
function drawYard(canvas: Canvas): void {
  ground('#c7b6a3', '#c4b3a0', 7)(canvas);
  canvas.rect(0, 0, 32, 1, '#b5a391');
  canvas.rect(0, 0, 1, 32, '#b5a391');
}

/** Each board's tone, and where the next piece of wood begins. */
const lane = [
  ['#e3b878', 9],
  ['#dfb273', 44],
  ['#e6bd80', 23],
  ['#dcae6e', 58],
  ['#e2b676', 34],
] as const;

/** Boards along the lane, each a little different. */
function drawLane(canvas: Canvas): void {
  for (const [i, [tone, joint]] of lane.entries()) {
    canvas.rect(4 * i, 0, 4, 64, tone);
    canvas.rect(4 * i, 0, 1, 64, '#d5a768');
    canvas.rect(4 * i, joint, 4, 1, '#d5a768');
  }
}

/** Knots of cord, clear between them. */
function drawMesh(canvas: Canvas): void {
  for (let place = 0; place < 32; place += 8) {
    canvas.rect(place, 0, 1, 32, plum.mid);
    canvas.rect(0, place, 32, 1, plum.mid);
  }
}

/** The band along the top of a net, sewn at both edges. */
function drawBand(canvas: Canvas): void {
  canvas.fill(cloud.light);
  canvas.rect(0, 0, 32, 1, outlineColor);
  canvas.rect(0, 7, 32, 1, outlineColor);
  canvas.rect(0, 6, 32, 1, cloud.dark);
  for (let x = 1; x < 32; x += 4) canvas.rect(x, 2, 2, 1, cloud.dark);
}

function drawPost(canvas: Canvas): void {
  for (const [x, tone] of [
    outlineColor,
    steel.shine,
    steel.light,
    steel.light,
    steel.mid,
    steel.mid,
    steel.dark,
  ].entries()) {
    canvas.rect(x, 0, 1, 32, tone);
  }
  canvas.rect(7, 0, 1, 32, outlineColor);
}

function drawTableNet(canvas: Canvas): void {
  const { width, height } = canvas;
  canvas.rect(2, 3, width - 4, height - 3, (x, y) => (x % 3 === 0 || y % 3 === 0 ? steel.dark : null));
  canvas.rect(0, 0, width, 3, cloud.shine);
  canvas.rect(0, 3, width, 1, plum.mid);
  for (const x of [0, width - 3]) canvas.rect(x, 0, 3, height, plum.dark);
}

/** A low wall of painted bricks with a light cap. */
function drawWall(canvas: Canvas): void {
  canvas.fill('#b98a6c');
  for (const [row, y] of [4, 9].entries()) {
    canvas.rect(0, y + 4, 64, 1, '#99694f');
    for (let x = row * 8; x < 64; x += 16) canvas.rect(x, y, 1, 4, '#99694f');
    canvas.rect(0, y, 64, 1, '#c69a7c');
  }
  canvas.rect(0, 0, 64, 3, '#e8d6bc');
  canvas.rect(0, 3, 64, 1, '#8a5c48');
}

/** Boards that a village nailed together, with snow on them and a red line to aim along. */
function drawBoards(canvas: Canvas): void {
  const { width, height } = canvas;
  canvas.fill('#c99a66');
  for (let x = 0; x < width; x += 11) {
    canvas.rect(x, 0, 1, height, '#966640');
    canvas.rect(x + 1, 0, 1, height, '#d8ac78');
  }
  canvas.rect(0, 8, width, 2, red.mid);
  canvas.rect(0, height - 1, width, 1, '#7a4f38');
  canvas.rect(0, 0, width, 4, snow.light);
  for (const [x, length] of [
    [3, 8],
    [17, 5],
    [29, 10],
  ] as const) {
    canvas.rect(x, 4, length, 1, snow.light);
  }
}

/** Above the pins: pins and stars in turn. */
function drawMask(canvas: Canvas): void {
  canvas.fill('#5a3f86');
  canvas.rect(0, 0, 32, 2, gold.light);
  canvas.rect(0, 14, 32, 2, gold.mid);
  canvas.polygon('8,3 9.6,6.4 13,6.8 10.5,9 11.3,12.6 8,10.8 4.7,12.6 5.5,9 3,6.8 6.4,6.4', gold.light);
  canvas.rect(23, 3, 3, 10, cloud.light);
  canvas.rect(22, 8, 5, 4, cloud.light);
  canvas.rect(23, 6, 3, 1, red.light);
}

/** With the white lines that every table has: round it, and along its middle. */
function drawTableTop(canvas: Canvas): void {
  const { width, height } = canvas;
  canvas.fill(cloud.light);
  const green = '#2f7d86';
  canvas.rect(3, 3, width - 6, height - 6, green);
  canvas.rect(3, height / 2 - 1, width - 6, 2, '#d5e6e2');
}

function drawTableSide(canvas: Canvas): void {
  canvas.fill('#1f5866');
  canvas.rect(0, 0, 32, 2, cloud.light);
  canvas.rect(0, 7, 32, 1, outlineColor);
}

function drawBackboard(canvas: Canvas): void {
  const { width, height } = canvas;
  const frame = (x: number, y: number, across: number, high: number, line: number, color: string): void => {
    canvas.rect(x, y, across, line, color);
    canvas.rect(x, y + high - line, across, line, color);
    canvas.rect(x, y, line, high, color);
    canvas.rect(x + across - line, y, line, high, color);
  };
  canvas.fill(cloud.light);
  canvas.polygon(
    [
      [0, 44],
      [44, 0],
      [60, 0],
      [16, 44],
    ],
    cloud.shine,
  );
  frame(0, 0, width, height, 1, outlineColor);
  frame(1, 1, width - 2, height - 2, 3, blue.dark);
  frame(24, 18, 24, 19, 3, red.mid);
}

const pinWhite: Ramp = { ...cloud, mid: cloud.light, dark: cloud.dark };

/** Broad below, with two red rings round its neck. */
function drawPin(canvas: Canvas): void {
  const widths = [
    4, 6, 8, 8, 8, 8, 8, 6, 6, 6, 6, 6, 6, 8, 8, 10, 10, 12, 12, 14, 14, 14, 16, 16, 16, 16, 16, 16, 16, 14, 14, 14, 14,
    12, 12, 12, 12, 10, 10, 10, 10, 8,
  ];
  const top = 1;
  for (const [i, width] of widths.entries()) {
    const left = 10 - Math.floor(width / 2);
    canvas.rect(left, top + i, width, 1, pinWhite.mid);
    canvas.rect(left + width - Math.ceil(width / 4), top + i, Math.ceil(width / 4), 1, pinWhite.dark);
  }
  canvas.over([pinWhite.mid], () => {
    canvas.rect(0, 10, 20, 2, red.mid);
    canvas.rect(0, 13, 20, 2, red.mid);
  });
  canvas.over([pinWhite.dark], () => {
    canvas.rect(0, 10, 20, 2, red.dark);
    canvas.rect(0, 13, 20, 2, red.dark);
  });
  canvas.outline();
}

export const pictures: readonly Picture[] = [
  tile('rede_volei', 32, 32, drawMesh),
  tile('faixa_rede', 32, 8, drawBand),
  tile('poste', 8, 32, drawPost),
  part('rede_pingpong', 148, 10, drawTableNet),
  tile('quadra_verde', 32, 32, ground('#5c9c58', '#5a9a56', 5)),
  tile('mureta', 64, 14, drawWall),
  tile('gelo', 32, 32, drawIce),
  tile('tabuas', 44, 16, drawBoards),
  tile('quadra_queimada', 32, 32, drawYard),
  tile('pista_boliche', 20, 64, drawLane),
  tile('mascara_boliche', 32, 16, drawMask),
  part('mesa_tampo', 180, 102, drawTableTop),
  tile('mesa_lado', 32, 8, drawTableSide),
  part('tabela', 72, 44, drawBackboard),
  part('pino', 20, 46, drawPin),
];
