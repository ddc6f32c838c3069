// The icons of the farm's page: small enough that every pixel is placed by hand.

import { type Canvas, drawnRows } from '../canvas';
import { type Color, outlineColor, palette, type Ramp } from '../palette';
import { addPart } from './part';
import type { Picture } from './picture';

const { blue, cloud, coral, earth, gold, leaf, orange, plum, red, skin, snow, steel, water, wood, yellow } = palette;

/** The letters of a drawing: `edmls` is the first colour from deep to shine, `EDMLS` the second, `12345` the third. */
export function legendOf(...colors: Ramp[]): Record<string, Color> {
  const legend: Record<string, Color> = { '#': outlineColor };
  for (const [i, { deep, dark, mid, light, shine }] of colors.entries()) {
    const letters = ['edmls', 'EDMLS', '12345'][i] ?? '';
    for (const [at, tone] of [deep, dark, mid, light, shine].entries()) legend[letters[at] ?? ''] = tone;
  }
  return legend;
}

function drawnIcon(name: string, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'ui', key: `i_${name}`, width: 16, height: 16, draw };
}

/** An icon of 14 x 14 pixels with its outline round it. */
function icon(name: string, rows: readonly string[], ...colors: Ramp[]): Picture {
  return drawnIcon(name, canvas => {
    canvas.blit(drawnRows(rows, legendOf(...colors)), 1, 1);
    canvas.outline();
  });
}

const bag = [
  '.....dddd.....',
  '....d....d....',
  '...LLLLMMMM...',
  '..LSLMMMMMMD..',
  '..LSMMMMMMMD..',
  '..LMMMMMMMMD..',
  '..LMMMMMMMMD..',
  'llL########Dmm',
  'lmL#444444#Dmd',
  'lmL#433333#Dmd',
  'lmL#433333#Dmd',
  'mmL#333332#Ddd',
  '.dL########Dd.',
  '..DDDDDDDDDD..',
];

const bolt = [
  '.......sllmm..',
  '......sllmm...',
  '.....sllmm....',
  '....sllmm.....',
  '...sllmm......',
  '..sllmmmmmmm..',
  '..llllmmmmmd..',
  '......lmmmd...',
  '.....lmmmd....',
  '.....mmmd.....',
  '....lmmd......',
  '....mmd.......',
  '...mmd........',
  '...md.........',
];

const coin = [
  '....llllll....',
  '..lllmmmmmmm..',
  '.llmmddddmmmm.',
  '.lmddmmmmmmmd.',
  'llmdmmssdmmlmd',
  'lmdmmmssdmmlmd',
  'lmdmmmssdmmlmd',
  'lmdmmmssdmmlmd',
  'mmdmmmssdmmlmd',
  'mmmmmmssdmllmd',
  '.mmmmmmddmlmd.',
  '.mmmmmmmmmmdd.',
  '..mmmmmmmddd..',
  '....dddddd....',
];

const drop = [
  '......ll......',
  '......lm......',
  '.....lmmm.....',
  '.....lmmm.....',
  '....lmmmmm....',
  '...llmmmmmm...',
  '...lsmmmmmd...',
  '..lssmmmmmmd..',
  '..lsmmmmmmmd..',
  '..lsmmmmmmmd..',
  '..lmmmmmmmdd..',
  '..mmmmmmmmdd..',
  '...mmmmmddd...',
  '.....dddd.....',
];

const gear = [
  '.....slll.....',
  '.ll..lmmd..lm.',
  '.lmlllmmmlmmd.',
  '..lmmmmmmmmm..',
  '..lmmmmmmmmd..',
  'llmmm....mmmlm',
  'lmmmd....lmmmd',
  'lmmmd....lmmmd',
  'mdmmm....mmmdd',
  '..lmmmllmmmd..',
  '..mmmmmmmmmd..',
  '.lmmmmmmmmmmd.',
  '.md..lmmd..dd.',
  '.....mddd.....',
];

const house = [
  '......LM..22..',
  '.....LLMM.21..',
  '....LLMMMM21..',
  '...LLMMMMMM1..',
  '..LLMMMMMMMM..',
  '.LLMMMMMMMMMM.',
  'LLMMMMMMMMMMMD',
  'DDDDDDDDDDDDDD',
  '.#dddddddddd#.',
  '..l###ll####..',
  '..l#4#ll#22#..',
  '..l###ll#21#..',
  '..lmmmmm#22#..',
  '..mmmmmm#22#..',
];

const log = [
  '..............',
  '..............',
  '..sss#LLLLLL..',
  '.sssss#LLLLLL.',
  'sslllss#MMMMMM',
  'slsssls#MMDDMM',
  'slsmsls#MMMMMM',
  'slsmsls#MMMMMM',
  'slsssls#DDMMMD',
  'sslllss#MMMMDD',
  '.sssss#MMMDDD.',
  '..sss#DDDDDD..',
  '..............',
  '..............',
];

const moon = [
  '....ssss......',
  '..sssll.......',
  '.sssll........',
  '.ssll.........',
  'sslll.........',
  'sslll.........',
  'sslll.........',
  'ssllll......l.',
  'sllllll....lmd',
  'smlllllllllmmd',
  '.mmllllllmmmd.',
  '.dmmmmmmmmmdd.',
  '..dmmmmmmddd..',
  '....dddddd....',
];

const paw = [
  '...ll....ll...',
  '..lsmm..lsmm..',
  '..lmmm..lmmm..',
  '..lmmd..lmmd..',
  'll.md....md.ll',
  'lmm........lmm',
  'lmmd..ll..lmmd',
  '.md.lsmmmm.md.',
  '...lsmmmmmm...',
  '..lsmmmmmmmm..',
  '..lmmmmmmmmd..',
  '..mmmmmmmmdd..',
  '...mmmmmddd...',
  '.....dddd.....',
];

const play = [
  '..sll.........',
  '..sllll.......',
  '..slmmmll.....',
  '..llmmmmmll...',
  '..llmmmmmmml..',
  '..llmmmmmmmmm.',
  '..llmmmmmmmmmm',
  '..llmmmmmmmmmd',
  '..llmmmmmmmmd.',
  '..llmmmmmmdd..',
  '..llmmmmddd...',
  '..lmmmddd.....',
  '..mddd........',
  '..dd..........',
];

const save = [
  'llllllllllll..',
  'lm#DMMMMMD#mm.',
  'lm#DMM##MD#mmm',
  'lm#DMM##MD#mmd',
  'lm#DMMMMMD#mmd',
  'lmm#######mmmd',
  'lmmmmmmmmmmmmd',
  'lm##########md',
  'lm#LLLLLLLM#md',
  'lm#LDDDDDLM#md',
  'lm#LLLLLLMM#md',
  'lm#LDDDDMMM#md',
  'lm#LLLLMMMM#md',
  'mdddddddddddd.',
];

const seed = [
  '.LLL......LL..',
  'LSLLM...LLLMM.',
  'LLLMM..LSLMMM.',
  '.LMMMD.LLMMMD.',
  '..MMDD#MMMDD..',
  '....DDDMDD....',
  '......DM......',
  '.....lmMm.....',
  '....lsmmmm....',
  '...lssmmmmd...',
  '...lsmmmmmd...',
  '...lmmmmmmd...',
  '....mmmmdd....',
  '.....ddd......',
];

const star = [
  '......ll......',
  '......lm......',
  '.....lsmm.....',
  '.....lsmm.....',
  'llllllmmmmmmmm',
  'lssslmmmmmmmmd',
  '.llllmmmmmmmd.',
  '..lllmmmmmmd..',
  '...lmmmmmmd...',
  '..llmmmmmmmd..',
  '..lmmmmmmmmd..',
  '.llmmmddmmmdd.',
  '.lmmd....mmdd.',
  '.md........dd.',
];

const sun = [
  '......LM......',
  '.LM...LM...LM.',
  '.MMM......MMM.',
  '..M..llll..M..',
  '....lsslmm....',
  '...lsslmmmm...',
  'LL.lsllmmmm.MM',
  'MM.lllmmmmd.MM',
  '...lmmmmmmd...',
  '....mmmmdd....',
  '..M..mddd..M..',
  '.LMM......MMM.',
  '.MM...LM...MM.',
  '......MM......',
];

const tv = [
  '..2........2..',
  '...2......2...',
  '....2....2....',
  '.llllllllllll.',
  'lm########mmmm',
  'l#SSLLLLLL#m2m',
  'l#SLL5LLLM#mmd',
  'l#LLL55LLM#m2d',
  'l#LLL555LM#mmd',
  'l#LLL55LMM#mmd',
  'l#LLM5MMMM#mdd',
  'lm########mmdd',
  '.mddddddddddd.',
  '..dd......dd..',
];

const sword = [
  'ls............',
  'mls...........',
  '.mls..........',
  '..mls.........',
  '...mls........',
  '....mls.......',
  '.....mls......',
  '......mls.....',
  '.......mls.LM.',
  '........mlLM..',
  '.........LM2..',
  '........LM.32.',
  '........M...LM',
  '............MD',
];

function drawSwords(canvas: Canvas): void {
  const drawn = drawnRows(sword, legendOf(steel, gold, wood));
  for (const flipX of [true, false]) addPart(canvas, part => part.blit(drawn, 1, 1, { flipX }));
}

const person = [
  '..3333..',
  '.332222.',
  '.32llm2.',
  '.ll#l#m.',
  '.lllmmm.',
  '..mmmm..',
  '.LLMMMM.',
  'LLMMMMMD',
  'LMMMMMMD',
  'LMMMMMDD',
  'LMMMMMDD',
  'LMMMMMDD',
  'LMMMMMDD',
  'LMMMMMDD',
];

/** Two are a team already: a third would not fit. */
function drawTeam(canvas: Canvas): void {
  const crew: [x: number, y: number, shirt: Ramp, hair: Ramp][] = [
    [7, 1, red, plum],
    [1, 4, blue, wood],
  ];
  for (const [x, y, shirt, hair] of crew) {
    addPart(canvas, part => part.blit(drawnRows(person.slice(0, 15 - y), legendOf(skin, shirt, hair)), x, y));
  }
}

export const pictures: Picture[] = [
  icon('bag', bag, earth, red, gold),
  icon('bolt', bolt, yellow),
  icon('coin', coin, gold),
  icon('drop', drop, water),
  icon('gear', gear, steel),
  icon('house', house, cloud, red, gold),
  icon('log', log, wood, earth),
  icon('moon', moon, snow),
  icon('paw', paw, coral),
  icon('play', play, yellow),
  icon('save', save, blue, cloud),
  icon('seed', seed, wood, leaf),
  icon('star', star, yellow),
  icon('sun', sun, yellow, orange),
  drawnIcon('swords', drawSwords),
  drawnIcon('team', drawTeam),
  icon('tv', tv, orange, water, cloud),
];
