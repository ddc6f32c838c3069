// Signs of animals that are told by their face or their feathers, which a photograph loses at this size.

import { palette } from '../../palette';
import { type Draw, drawn } from './flat';

/**
 * Spells out five animals letter by letter and turns each into a drawing function, listed under
 * the sign it replaces. Each is 14 rows of 14 letters, which `drawn` sets one pixel in from the
 * upper left of a 16 pixel sign. The letters name tones, not colours, so an animal gets its
 * colours only in the table at the end.
 */
const { earth, gold, mouse, orange, pink, red, steel, water, wood, yellow } = palette;

/** From above: with its wings on its back it looks like a mug. */
const bee = [
  '...#......#...',
  '....#.##.#....',
  '.....####.....',
  'SS..######..SS',
  'SSSS.slll.SSSS',
  'SSSLLslllLLSSS',
  '.SSL######LSS.',
  '..SL######LS..',
  '....slllmm....',
  '....slllmm....',
  '....######....',
  '....######....',
  '.....llmm.....',
  '......##......',
];

const bird = [
  '.......llll...',
  '......lllllm..',
  '......lll#lmLL',
  '......lll#lmMM',
  'd.....llllmm..',
  'dd..ddlllsss..',
  'dmmdmmdddsssm.',
  '.mmmdmmmdsssm.',
  '..mmmdddmsssm.',
  '..dmmmmmssssm.',
  '...dmmmssssm..',
  '.....mmmmm....',
  '.....M..M.....',
  '....MM.MM.....',
];

const alpaca = [
  '.........s..s.',
  '.........ssss.',
  '........sssss.',
  '........ss#sll',
  '........ssslld',
  '........sssl..',
  '.sss.ss.sssl..',
  'sssssssssssl..',
  'ssslsssslssl..',
  'sssssslssssl..',
  'lsslsssssllm..',
  '.lllllllllm...',
  '..sl.....sl...',
  '..dd.....dd...',
];

/**
 * The empty last row keeps the drawing at 14 rows.
 */
const koala = [
  '.lll......lll.',
  'llLLl.ll.lLLlm',
  'lLLLllllllLLLm',
  'lLLllllllllLLm',
  '.lllllllllllm.',
  '..l#llllll#m..',
  '..l#ll##ll#m..',
  '..lll####llm..',
  '..lll####llm..',
  '..lll####llm..',
  '...lll##llm...',
  '....lssssm....',
  '.....mmmm.....',
  '..............',
];

const turkey = [
  '..44.44.......',
  '.4mm4mm44.....',
  '4mmmmmmmm4.SS.',
  '4mmdmmdmm4S#S4',
  '.4mdmmdmmmSSM4',
  '44mmdmdmdd.SM.',
  '4mmmdddddd.SM.',
  '.4mddddddddSS.',
  '..mdddddddddd.',
  '..ddlldddddde.',
  '...dddllddde..',
  '....ddddddd...',
  '.....4..4.....',
  '....44.44.....',
];

/**
 * The order of the ramps matters: small letters take the first, capitals the second, and the
 * turkey's `4` the third. For the bee that means a yellow body and wings in the tones of water.
 */
export const creatures: Readonly<Record<string, Draw>> = {
  '🐝': drawn(bee, yellow, water),
  '🐦': drawn(bird, earth, orange),
  '🦙': drawn(alpaca, mouse),
  '🐨': drawn(koala, steel, pink),
  '🦃': drawn(turkey, wood, red, gold),
};
