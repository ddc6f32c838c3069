// The signs that stand among the farm's letters, in place of emoji, which every device draws in its own way.

import { Canvas, drawnRows, layer } from '../canvas';
import { palette, type Ramp } from '../palette';
import { pictures as icons, legendOf } from './farmIcons';
import { marks } from './signDrawings/marks';
import { objects } from './signDrawings/objects';
import { people } from './signDrawings/people';
import { photographs } from './signDrawings/photographs';
import { wildlife } from './signDrawings/wildlife';

const { brick, cloud, coral, gold, leaf, orange, pink, red, sand, snow, steel, stone, water, wood, yellow } = palette;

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

/** From the side as it grows: lying in its leaves, as the model does, it is a green spot in a bubble. */
const corn = [
  '......ll......',
  '.....slml.....',
  '....slmlmd....',
  '....lmlmld....',
  '....mlmlmd.M..',
  '.L..lmlmld.MD.',
  '.LM.mlmlmdLMD.',
  '.LMMlmlmldLMD.',
  '.LMMMmlmdLMMD.',
  '..LMMMmlLMMMD.',
  '..LMMMMLMMMD..',
  '...LMMMLMMD...',
  '....MMMMDD....',
  '.....MDD......',
];

const carrot = [
  '..........M.L.',
  '.......L..MLM.',
  '.......LM.MMD.',
  '....sll.MMMDDD',
  '...sllmmMMDD..',
  '...llmmmmdDMML',
  '..slmdmmmmd.DD',
  '..llmmmmmdd...',
  '.slmmmdmdd....',
  '.lmmmmmdd.....',
  '.lmdmmdd......',
  'slmmmdd.......',
  'lmmdd.........',
  'mdd...........',
];

const wheat = [
  '......ll......',
  '.....slmm.....',
  '.....lmmd.....',
  '..ll..md..ll..',
  '..slm....lmm..',
  '..lmmm..lmmd..',
  '...mmd..mmd...',
  '..l..dmmd..l..',
  '..slm.MM.lmm..',
  '..lmmmMMlmmd..',
  '...mmdMMmmd...',
  '......MM......',
  '......MM......',
  '......MD......',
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

const bricks = [
  '..............',
  'llllllmllllllm',
  'mmmmmddmmmmmdd',
  'SSSSSSSSSSSSSS',
  'llmllllllmllll',
  'mddmmmmmddmmmm',
  'SSSSSSSSSSSSSS',
  'llllllmllllllm',
  'mmmmmddmmmmmdd',
  'SSSSSSSSSSSSSS',
  'llmllllllmllll',
  'mddmmmmmddmmmm',
  '..............',
  '..............',
];

const screw = [
  '.....sll......',
  '...ssllmm.....',
  '..slllmmmd....',
  '.sllmmmmmdd...',
  '.llmmmmmddd...',
  '.mmmmmmddd....',
  '..mmmdddsld...',
  '...dddslldll..',
  '.....slldllmd.',
  '......ddllmdll',
  '.......llmdllm',
  '........ddllmd',
  '.........llmd.',
  '..........dd..',
];

const cow = [
  '.S..........S.',
  '.SS.llllll.SS.',
  'DDlllllllMMMDD',
  'DDllllllMMMMDD',
  '..llllllMMMM..',
  '..l##lllM##M..',
  '..l##lllM##M..',
  '..lllllllMMm..',
  '..lllllllllm..',
  '.444444444443.',
  '.44#444444#43.',
  '.444444444433.',
  '..3333333333..',
  '..............',
];

const door = [
  '.MMMMMMMMMMMM.',
  '.MDDDDDDDDDDM.',
  '.MDllllllllDM.',
  '.MDlmmllmmlDM.',
  '.MDlmmllmmlDM.',
  '.MDlmmllmmlDM.',
  '.MDllllllllDM.',
  '.MDlllll44lDM.',
  '.MDlllll44lDM.',
  '.MDlmmllmmlDM.',
  '.MDlmmllmmlDM.',
  '.MDlmmllmmlDM.',
  '.MDllllllllDM.',
  '.MDddddddddDM.',
];

/** The page's own icons, where they say the same. */
const sameAsIcons = {
  '🪙': 'coin',
  '🪵': 'log',
  '⚡': 'bolt',
  '💧': 'drop',
  '🏠': 'house',
  '☀': 'sun',
  '🌙': 'moon',
  '⭐': 'star',
  '⚙': 'gear',
  '📺': 'tv',
  '💾': 'save',
  '👥': 'team',
  '⚔': 'swords',
  '🎒': 'bag',
  '🐾': 'paw',
  '▶': 'play',
} as const;

/** By what each stands for in a text. All are 16 pixels wide and high. */
export const signs: readonly (readonly [sign: string, picture: Canvas])[] = [
  ...Object.entries(sameAsIcons).map(([sign, name]) => [sign, known(`i_${name}`)] as const),
  ['🪨', drawn(rock, stone)],
  ['🪚', drawn(saw, steel, wood)],
  ['🧱', drawn(bricks, brick, sand)],
  ['🔩', drawn(screw, steel)],
  ['🫙', drawn(jar, water, wood, red)],
  ['🫘', drawn(beans, wood)],
  ['🌽', drawn(corn, yellow, leaf)],
  ['🌾', drawn(wheat, yellow, leaf)],
  ['🥕', drawn(carrot, orange, leaf)],
  ['🪶', drawn(feather, snow, leaf)],
  ['🪱', drawn(worm, coral)],
  ['🐮', drawn(cow, cloud, wood, pink)],
  ['🐄', drawn(cow, cloud, wood, pink)],
  ['🚪', drawn(door, red, wood, gold)],
  ...photographs,
  ...Object.entries({ ...marks, ...objects, ...people, ...wildlife }).map(
    ([sign, draw]) =>
      [
        sign,
        layer(16, 16, canvas => {
          draw(canvas);
          canvas.outline();
        }),
      ] as const,
  ),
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
