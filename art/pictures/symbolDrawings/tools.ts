// Symbols of what one holds in the hand or wins: the dentist's tools, the cinema's, and a few finds. Each of 14 x 14 pixels,
// outlined later.

import { palette } from '../../palette';
import { type Draw, drawn } from '../signDrawings/flat';
import { skull } from '../signDrawings/people';
import { smallHead } from '../smallHeads';

/**
 * In the drawings made of letters, small letters go with the first ramp handed to drawn, capitals
 * with the second and digits with the third. So a drawing that gains capitals or digits needs one
 * more ramp in the table at the end, and the order of the ramps there counts. A dot stays empty.
 */
const { blue, cloud, gold, green, pink, plum, red, steel, water, wood, yellow } = palette;

/**
 * The capitals give the laces, the stripe and the sole in the second ramp, so that a red shoe gets
 * white parts.
 */
const shoe = [
  '..............',
  '..............',
  '.lll....ll....',
  '.lsm#..#lm....',
  '.lsmm##SSmm...',
  '.lsmmmmmSSm...',
  '.lsmmmmmmmSSm.',
  '.lmSSSmmmmmmmm',
  '.mmmmSSSmmmSSS',
  '.dmmmmmmSSSSSS',
  '.ddddddddddddd',
  'SSSSSSSSSSSSSS',
  '.MMMMMMMMMMMMM',
  '..............',
];

/**
 * The column of d in the middle parts two pictures, and the holes in the second row recur in the
 * second but last with the same spacing. Change both rows together.
 */
const filmStrip = [
  'dddddddddddddd',
  'dSdSdSdSdSdSdd',
  'dddddddddddddd',
  'dSSSSSSdSSSSSd',
  'd111141d22233d',
  'd111444d22333d',
  'd111141d22333d',
  'd222111d23333d',
  'd222211d33333d',
  'dMMMMMMdMMMMMd',
  'dddddddddddddd',
  'dSdSdSdSdSdSdd',
  'dddddddddddddd',
  '..............',
];

/**
 * Two reels above, the body under them, the lens at the right and the legs at the foot. The digits
 * are a small red patch on the body.
 */
const filmCamera = [
  '.sll....sll...',
  'sl##m..sl##m..',
  'l#SS#m.l#SS#m.',
  'l#SS#m.l#SS#m.',
  'mm##md.mm##md.',
  '.mmdd...mdd...',
  '.lllllllllm.MM',
  '.lssllllllmMMM',
  '.l222lllmm#MMM',
  '.l222lmmmm#MMD',
  '.mmmmmmmmdMMDD',
  '.mmmmmmmdd..DD',
  '..dd....dd....',
  '.dd......dd...',
];

/**
 * Light falls from the upper left: s at the left edge, m at the right. The empty pixels between
 * the roots let the ground show through.
 */
const tooth = [
  '..sss....sss..',
  '.sssssllsssll.',
  'ssssslllllllll',
  'sssslllllllllm',
  'sssllllllllllm',
  'sslllllllllllm',
  '.sllllllllllm.',
  '.sllllllllllm.',
  '..llllllllmm..',
  '..lllmddlmmm..',
  '..llm....mmd..',
  '..llm....mmd..',
  '..lm......md..',
  '..............',
];

/**
 * The bristles change between S and 2 from column to column, so that single tufts can be told
 * apart.
 */
const toothbrush = [
  '..............',
  '..............',
  '.SSSSSSS......',
  '.S2S2S2S......',
  '.S2S2S2S......',
  '.S2S2S2S......',
  '.S2S2S2S......',
  'sllllllll.....',
  'lmmmmmmmmlll..',
  '.dddddmmmmmlll',
  '.......ddmmmmm',
  '..........dddd',
  '..............',
  '..............',
];

/**
 * The two empty pixels in the ring at the top are its hole; filled in, the ring would become a
 * knob.
 */
const hook = [
  '..........lll.',
  '.........ls.lm',
  '.........lm.lm',
  '..........lllm',
  '...........lm.',
  '...........lm.',
  '...........lm.',
  '.l.........lm.',
  '.ll........lm.',
  '.lml.......lm.',
  '.lm........lm.',
  '.llm......llm.',
  '..lllllllllm..',
  '...mmmmmmmm...',
];

/**
 * The last three drawn rows are capitals, the rough green side under the yellow one. The d within
 * the yellow are its pores.
 */
const sponge = [
  '..............',
  '..............',
  '..lllllllllll.',
  '.sslllllllllll',
  '.slddlllllddlm',
  '.slddllldlllmm',
  '.sllllllllllmm',
  '.sldlllddlldmm',
  '.sllldlddlllmm',
  '.lmmmmmmmmmmmd',
  '.SLLLLLLLLLLLM',
  '.LMMMMMMMMMMMD',
  '..DDDDDDDDDDD.',
  '..............',
];

/**
 * The capitals are the glass and the digits what fills its lower end. The lone m at the left is
 * the needle's point.
 */
const syringe = [
  '.........lm...',
  '..........lm..',
  '.........lmlm.',
  '......l.lm..lm',
  '.....slllm....',
  '....sSSllm....',
  '...sSSSSlll...',
  '..s222SSSl....',
  '.s22222Sm.....',
  '.l2222lm......',
  '.l222lm.......',
  '.lllmm........',
  'm.............',
  '..............',
];

/**
 * The capitals are the piece of wood held between the two steel jaws, which touch it above and
 * below.
 */
const clamp = [
  '.lllllllllll..',
  '.lsssssssslm..',
  '.lmmmmmmmmmm..',
  '.lm....sm.....',
  '.lm....sm.....',
  '.lm...llll....',
  '.lm...mmmm....',
  '.lm..SSSSSS...',
  '.lm..MMMMMM...',
  '.lm..DDDDDD...',
  '.lm...llll....',
  '.lmlllmmmml...',
  '.lmmmmmmmmmm..',
  '..............',
];

/**
 * Frame and handle are capitals and so golden; the slanting s in the glass are its gleam.
 */
const mirror = [
  '...SSSSSS.....',
  '..SslllslM....',
  '.SsllllsllM...',
  '.SlllllslllM..',
  '.SllssllsllM..',
  '.SllsllslmmM..',
  '.SlsllsllmmM..',
  '..SlllllmmM...',
  '...SMMMMMM....',
  '.......SSMM...',
  '........SSMM..',
  '.........SSMM.',
  '..........SMM.',
  '..............',
];

/**
 * The tools cross, so each interrupts the other's line in the middle rows. The digits are the red
 * grip at the lower right.
 */
const toolPair = [
  'sl...l....lll.',
  '.sl.lm...lllll',
  '.lllm....llmmm',
  '..llm.....llmm',
  '..lmmm...lSmmm',
  '......m.lSM..m',
  '.......lSM....',
  '......lSMm....',
  '.....SSM.lm...',
  '....SSM...22..',
  '...SSM....222.',
  '..SSM......222',
  '.SSM........22',
  '.MM...........',
];

/**
 * The checks are two pixels wide and two rows high, S against #, and change places every two rows.
 * The right edge is a pixel shorter in the first and last row of the cloth.
 */
const finishFlag = [
  '.d............',
  '.lSS##SS##SS..',
  '.lSS##SS##SS#.',
  '.l##SS##SS##S.',
  '.l##SS##SS##S.',
  '.lSS##SS##SS#.',
  '.lSS##SS##SS#.',
  '.l##SS##SS##S.',
  '.l##SS##SS##..',
  '.l............',
  '.l............',
  '.m............',
  '.m............',
  '.m............',
];

/**
 * One ramp is enough: the facets differ only in brightness, from s at the upper left to d at the
 * lower right.
 */
const gem = [
  '..............',
  '...ssslllll...',
  '..ssslllllmm..',
  '.ssslllllllmm.',
  'sssslllllllmmm',
  'mmmmllllllmddd',
  '.lmmmlllmmddd.',
  '..lmmlllmddd..',
  '...lmmlmddd...',
  '....lmlmdd....',
  '.....lmdd.....',
  '......md......',
  '..............',
  '..............',
];

/**
 * A bead is two pixels wide and two rows high, lighter above than below. The runs of s over d
 * between the beads are free wire, at another place on each wire, as if someone had been counting.
 */
const abacus = [
  'llllllllllllll',
  'lsssssssssssmd',
  'lSMSMssssSMsmd',
  'lMDMDddddMDdmd',
  'lsssssssssssmd',
  'l32ss323232smd',
  'l21dd212121dmd',
  'lsssssssssssmd',
  'lSMSMSMssSMsmd',
  'lMDMDMDddMDdmd',
  'lsssssssssssmd',
  'lmmmmmmmmmmmmd',
  'dddddddddddddd',
  '..............',
];

/**
 * The skull and bones consist of S and # alone and the cloth of d, which lets the table below make
 * a plain flag from the same rows.
 */
const pirateFlag = [
  'l.............',
  'lddddddddddddd',
  'lddddSSSSddddd',
  'ldddSSSSSSdddd',
  'ldddS##S##Sddd',
  'ldddS##S##Sddd',
  'ldddSSSSSSdddd',
  'lddddS#S#ddddd',
  'ldSddSSSSddSdd',
  'lddSSddddSSddd',
  'ldddddSSdddddd',
  'l.............',
  'm.............',
  'm.............',
];

/**
 * The plain black flag is a changed copy, as map leaves pirateFlag itself alone; with S and #
 * turned into d it needs one ramp only. The key of the pirate flag is several characters joined,
 * the first of them that same black flag, so a search that goes character by character would find
 * the plain one.
 */
export const tools: Readonly<Record<string, Draw>> = {
  '👟': drawn(shoe, red, cloud),
  '🎞': drawn(filmStrip, plum, cloud, water),
  '🎥': drawn(filmCamera, steel, plum, red),
  '🦷': drawn(tooth, cloud),
  '🪥': drawn(toothbrush, blue, cloud, water),
  '🪝': drawn(hook, steel),
  '🧽': drawn(sponge, yellow, green),
  '💉': drawn(syringe, steel, cloud, pink),
  '🗜': drawn(clamp, steel, wood),
  '🪞': drawn(mirror, water, gold),
  '🛠': drawn(toolPair, steel, wood, red),
  '🏁': drawn(finishFlag, wood, cloud),
  '💎': drawn(gem, water),
  '🐸': c => c.blit(smallHead('frog'), 1, 2),
  '🐵': c => c.blit(smallHead('monkey'), 1, 2),
  '🧮': drawn(abacus, wood, red, blue),
  '🏴': drawn(
    pirateFlag.map(row => row.replaceAll(/[S#]/g, 'd')),
    plum,
  ),
  '☠': skull,
  '🏴‍☠️': drawn(pirateFlag, plum, cloud),
};
