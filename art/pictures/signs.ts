// Signs among the letters, for devices whose emoji are too old to have them: coins, materials and goods.

import { Canvas, drawnRows } from '../canvas';
import { palette, type Ramp } from '../palette';
import { pictures as icons, legendOf } from './farmIcons';

const { coral, leaf, red, snow, steel, stone, water, wood } = palette;

const rock = [
  '..............',
  '.....slll.....',
  '....slllmm....',
  '...sllllmmm...',
  '..slllllmmmd..',
  '..lllllmmmmdd.',
  '.sllllmmmmmdd.',
  '.slllmmmmmmddd',
  'slllmmmmmmdddd',
  'lllmmmmmmddddd',
  'llmmmmmmddddde',
  'mmmmmmdddddeee',
  '.mmmddddddeee.',
  '..............',
];

const saw = [
  '..............',
  '..............',
  '..........LL..',
  '.........LMMM.',
  'sssssssssLMMMM',
  'llllllllllM..M',
  'llllllllllM..M',
  'mmmmmmmmmmM..D',
  'mmmmmmmmmmMMMD',
  'dmdmdmdmdmDMMD',
  'd.d.d.d.d..DD.',
  '..............',
  '..............',
  '..............',
];

const jar = [
  '...LLLLLLLL...',
  '...MMMMMMMD...',
  '....llllll....',
  '..slllllllll..',
  '.sslllllllllm.',
  '.ss222222222m.',
  '.s3332222222m.',
  '.s3322222221m.',
  '.s3222222221m.',
  '.s3222222211m.',
  '.s2222222111m.',
  '.l2222221111m.',
  '..llllmmmmmm..',
  '..............',
];

const beans = [
  '..............',
  '...lll........',
  '..lssmm.......',
  '.lssmmmm......',
  '.lsmmmmmm.....',
  '.lmmmdmmmlll..',
  '.mmmd.mdlssmm.',
  '.mmmd..lssmmmm',
  '.mmmmd.lsmmmmm',
  '..mmmmdlmmmdmm',
  '..dmmmdmmmd.dm',
  '...ddddmmmdddd',
  '........mmmdd.',
  '..............',
];

const feather = [
  '..........sss.',
  '........ssssls',
  '......sssslsll',
  '.....ssssllsl.',
  '....sssslslll.',
  '...ssssllslm..',
  '...sssllslmm..',
  '..sssllslmm...',
  '..sslllsmmm...',
  '..sllslmmm....',
  '..llsmmmm.....',
  '..lsmm........',
  '.ds...........',
  'd.............',
];

const worm = [
  '..............',
  '........lll...',
  '.......lsmmm..',
  '.......ls#mm..',
  '.......lmmmm..',
  '........lmmd..',
  '.......lmmmd..',
  '..lll.lmmmd...',
  '.lsmmmlmmd....',
  '.lmmdmmmd.....',
  '.mmd.ddd......',
  '.mmd..........',
  '.dd...........',
  '..............',
];

/** By what it stands for in a text. Each is 16 pixels wide and high. */
export const signs: readonly (readonly [sign: string, picture: Canvas])[] = [
  ['🪙', known('i_coin')],
  ['🪵', known('i_log')],
  ['🪨', drawn(rock, stone)],
  ['🪚', drawn(saw, steel, wood)],
  ['🫙', drawn(jar, water, wood, red)],
  ['🫘', drawn(beans, wood)],
  ['🪶', drawn(feather, snow, leaf)],
  ['🪱', drawn(worm, coral)],
];

function known(key: string): Canvas {
  const icon = icons.find(picture => picture.key === key);
  if (!icon) throw new Error(`no such icon: ${key}`);
  const canvas = new Canvas(icon.width, icon.height);
  icon.draw(canvas);
  return canvas;
}

function drawn(rows: readonly string[], ...colors: Ramp[]): Canvas {
  const canvas = new Canvas(16, 16);
  canvas.blit(drawnRows(rows, legendOf(...colors)), 1, 1);
  canvas.outline();
  return canvas;
}
