// What the islands of the board games are built of: light and dark squares, frames round them, and the games' house.

import { type Canvas, drawnRows } from '../canvas';
import { type Color, palette } from '../palette';
import { ball, bevel, tilingNoise } from '../shading';
import { addPart } from './part';
import { type Picture, tileSize as size, tilesOf } from './picture';

const { blue, cloud, gold, plum, red, snow, violet, wood, yellow } = palette;

const tile = tilesOf('tabuleiros');

/** A smooth plate with a soft edge: squares tell themselves apart by colour alone, so that pieces stand out on them. */
function plate(light: Color, mid: Color, dark: Color): (canvas: Canvas) => void {
  return canvas => {
    const worn = tilingNoise(7, size, 3);
    canvas.fill((x, y) => (worn(x, y) > 0.66 ? light : mid));
    canvas.rect(0, 0, size, 1, light);
    canvas.rect(0, 0, 1, size, light);
    canvas.rect(0, size - 1, size, 1, dark);
    canvas.rect(size - 1, 0, 1, size, dark);
  };
}

/** The same of wood, with its grain. */
function board(light: Color, mid: Color, dark: Color): (canvas: Canvas) => void {
  return canvas => {
    plate(mid, mid, dark)(canvas);
    for (const [x, y, length] of grain) canvas.rect(x, y, length, 1, light);
  };
}

const grain = [
  [3, 5, 12],
  [19, 8, 9],
  [8, 14, 17],
  [2, 19, 8],
  [15, 22, 13],
  [5, 27, 11],
] as const;

/** Round a board: one band without joints, so that nobody takes it for more squares. */
function frame(light: Color, mid: Color): (canvas: Canvas) => void {
  const worn = tilingNoise(5, size, 4);
  return canvas => canvas.fill((x, y) => (worn(x, y) > 0.7 ? light : mid));
}

/** The castle's carpet. */
function drawCarpet(canvas: Canvas): void {
  canvas.fill(red.dark);
  for (const [x, y] of [
    [7, 7],
    [23, 23],
  ] as const) {
    canvas.polygon(`${x},${y - 4} ${x + 4},${y} ${x},${y + 4} ${x - 4},${y}`, gold.mid);
    canvas.polygon(`${x},${y - 2} ${x + 2},${y} ${x},${y + 2} ${x - 2},${y}`, red.mid);
  }
}

/** The cellar's floor: damp slabs. */
function drawCellar(canvas: Canvas): void {
  const damp = tilingNoise(23, size, 4);
  canvas.fill((x, y) => (damp(x, y) > 0.6 ? '#5d5a78' : '#55506e'));
  for (const [x, y, width] of [
    [0, 0, 20],
    [20, 0, 12],
    [0, 16, 12],
    [12, 16, 20],
  ] as const) {
    canvas.rect(x, y, width, 1, '#726e90');
    canvas.rect(x, y + 15, width, 1, '#3d3854');
    canvas.rect(x + width - 1, y, 1, 16, '#3d3854');
  }
}

/** The games' house: boards in violet, and a chequered band below the roof. */
function drawBoards(canvas: Canvas): void {
  canvas.fill(violet.mid);
  for (let y = 0; y < size; y += 8) {
    canvas.rect(0, y, size, 1, violet.light);
    canvas.rect(0, y + 6, size, 1, violet.dark);
    canvas.rect(0, y + 7, size, 1, violet.deep);
  }
}

function drawChequers(canvas: Canvas): void {
  canvas.fill((x, y) => ((Math.floor(x / 8) + Math.floor(y / 8)) % 2 === 0 ? cloud.light : violet.deep));
}

function drawWindow(canvas: Canvas): void {
  drawBoards(canvas);
  canvas.rect(4, 3, 24, 24, cloud.light);
  canvas.rect(4, 26, 24, 1, cloud.dark);
  canvas.rect(7, 6, 18, 18, yellow.mid);
  canvas.ellipse(16, 15, 8, 8, yellow.light);
  // Somebody sits inside: a piece on the sill.
  canvas.ellipse(16, 13, 3, 3, violet.deep);
  canvas.polygon('16,13 20,24 12,24', violet.deep);
  canvas.rect(3, 27, 26, 2, snow.light);
}

/** The sign over its door: a board with a king on it, and a die that has just fallen. */
function drawSign(canvas: Canvas): void {
  addPart(canvas, sign => {
    sign.roundRect(1, 5, 42, 22, 2, wood.light);
    bevel(sign, wood);
    for (let y = 0; y < 4; y++) {
      for (let x = 0; x < 9; x++) sign.rect(4 + 4 * x, 8 + 4 * y, 4, 4, (x + y) % 2 === 0 ? cloud.light : violet.mid);
    }
  });
  addPart(canvas, king => {
    king.polygon('8,23 20,23 17,12 11,12', yellow.light);
    king.rect(7, 21, 14, 3, yellow.mid);
    king.ellipse(14, 10, 4, 4, ball(yellow, 14, 10, 4, 4));
    king.rect(13, 2, 2, 6, yellow.mid);
    king.rect(11, 4, 6, 2, yellow.mid);
  });
  addPart(canvas, die => {
    die.roundRect(26, 10, 13, 13, 3, cloud.light);
    die.rect(28, 21, 9, 1, cloud.dark);
    for (const [x, y] of pips) die.rect(x, y, 2, 2, red.mid);
  });
}

const pips = [
  [28, 12],
  [35, 12],
  [31, 15],
  [28, 19],
  [35, 19],
] as const;

/** On its roof: a crown as large as a door. */
function drawCrown(canvas: Canvas): void {
  const rows = drawnRows(
    [
      '   #       #       #   ',
      '  #r#     #b#     #r#  ',
      '   #       #       #   ',
      ' # ##  #  ###  #  ## # ',
      ' #####################',
      ' #####################',
      '  ################### ',
      '  ################### ',
      '  ##r####b####b####r## ',
      '  ################### ',
      '  ################### ',
    ],
    { '#': yellow.light, r: red.light, b: blue.light },
  );
  addPart(canvas, crown => {
    crown.blit(rows, 1, 1);
    crown.rect(3, 6, 19, 1, yellow.shine);
    crown.rect(3, 11, 19, 1, gold.mid);
    crown.rect(6, 8, 1, 3, plum.light);
  });
}

export const pictures: Picture[] = [
  tile('tab_creme', plate('#f7ecca', '#efe0b8', '#cdb98c')),
  tile('tab_verde', plate('#86ab74', '#769c68', '#557a52')),
  tile('tab_bordo', board('#f4d39c', '#e8bf85', '#bd8f5e')),
  tile('tab_nogueira', board('#a9694a', '#965a40', '#6c3d34')),
  tile('tab_lilas', plate('#ece2f8', '#ddd0ee', '#b5a3cf')),
  tile('tab_roxo', plate('#8d79ba', '#7e69ac', '#5d4a88')),
  tile('tab_palha', plate('#f0e2bb', '#e4d3a8', '#bba87c')),
  tile('tab_mar', plate('#6f9ea0', '#5f8d92', '#446b74')),
  tile('tab_neve', plate('#f6faff', '#e6eef9', '#b9c6e2')),
  tile('tab_azul', plate('#86a6da', '#7696cd', '#5571a8')),
  tile('moldura_madeira', frame('#82503d', '#7d4a38')),
  tile('moldura_pedra', frame('#bebac4', '#b9b5bf')),
  tile('moldura_ouro', plate('#f6c255', '#eeb545', '#c98a3a')),
  tile('moldura_vermelha', frame('#dd5447', '#d94e42')),
  tile('moldura_verde', frame('#4aac53', '#45a84e')),
  tile('moldura_amarela', frame('#f2c53e', '#efc037')),
  tile('moldura_azul', frame('#4685de', '#4180dc')),
  tile('castelo_tapete', drawCarpet),
  tile('porao_chao', drawCellar),
  tile('jogos_parede', drawBoards),
  tile('jogos_faixa', drawChequers),
  tile('jogos_janela', drawWindow),
  { folder: 'tabuleiros', key: 'jogos_placa', width: 44, height: 28, draw: drawSign },
  { folder: 'tabuleiros', key: 'jogos_coroa', width: 26, height: 15, draw: drawCrown },
];
