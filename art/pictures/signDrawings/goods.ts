// Signs of goods and tools that a photograph makes look like something else.

import { palette } from '../../palette';
import { type Draw, drawn, lit } from './flat';

const { blue, earth, gold, leaf, orange, red, snow, steel, violet, wood, yellow } = palette;

const boards = [
  '..............',
  '...sssssssssss',
  '...sl#llllll#l',
  '...mmmmmmmmmmm',
  '##############',
  'sssssssssss...',
  'l#llllll#ll...',
  'mmmmmmmmmmm...',
  '##############',
  '..ssssssssssss',
  '..l#lllllll#ll',
  '..mmmmmmmmmmmm',
  '..............',
  '..............',
];

const hammer = [
  '..............',
  '.sss.ssss.....',
  'sslllsllllmm..',
  'slllllllllmmm.',
  'sllmmlmmmm.mmm',
  'slmmmmmmmm..md',
  '.mdd..LMD...d.',
  '......LMD.....',
  '......LMD.....',
  '......LMD.....',
  '......LMD.....',
  '......LMD.....',
  '......LMD.....',
  '......MDD.....',
];

/** What is sold and what is gathered lies in it. */
const basket = [
  '.....dddd.....',
  '...dd....dd...',
  '..d.LLM.44.d..',
  '..dLSMMM434d..',
  '.43LMMMM343LM.',
  '433LMMMD33LSMM',
  'ssssssssssssss',
  'dddddddddddddd',
  '.sslmsslmsslm.',
  '.lmsslmsslmss.',
  '.sslmsslmsslm.',
  '..msslmsslms..',
  '..slmsslmssl..',
  '..dddddddddd..',
];

const pumpkin = [
  '.......LLM....',
  '......LMM.....',
  '..lll.LM.lmm..',
  '.lsllmLMmllmm.',
  'lsllmdssldlmmm',
  'lslmdslllldlmm',
  'lslmdslllldlmm',
  'lllmdslllldlmd',
  'llmmdllllmdmmd',
  'llmmdllllmdmmd',
  'lmmmdllllmdmmd',
  '.mmmmdllmdmmd.',
  '..mmdddddddd..',
  '..............',
];

const wine = [
  '..ssssssssss..',
  '..slllllllls..',
  '..sMMMMMMMMs..',
  '..sLMDDDDDDl..',
  '..sLMDDDDDDl..',
  '..sMDDDDDDDl..',
  '...sDDDDDDl...',
  '....sDDDDl....',
  '.....ssll.....',
  '......sl......',
  '......sl......',
  '......sl......',
  '....sssllm....',
  '...ssslllmm...',
];

const pillow = [
  '..............',
  'ss..........sl',
  'slssLssssLssll',
  '.sssLssssLssl.',
  '.sssLssssLssl.',
  '..ssLssssLsl..',
  '..ssLssssLsl..',
  '..ssLssssLsl..',
  '.sssLssssLssl.',
  '.sssLssssLsll.',
  'slllLllllLllll',
  'll..........lm',
  '..............',
  '..............',
];

const friedFish = [
  '..............',
  '..............',
  '.....ss.......',
  '...sslllm...sl',
  '..slldlldl.slm',
  '.slldlldllslm.',
  's#lldlldlldlm.',
  's#lldlldlldlm.',
  'llldlldllmllm.',
  '.lldlldlmm.lmm',
  '..mmmmmmm...mm',
  '....mm........',
  '..............',
  '..............',
];

export const goods: Readonly<Record<string, Draw>> = {
  '🪚': drawn(boards, wood),
  '🔨': drawn(hammer, steel, wood),
  '🧺': drawn(basket, earth, red, leaf),
  '🎃': drawn(pumpkin, orange, leaf),
  '🍷': drawn(wine, steel, red),
  '🛏': drawn(pillow, snow, blue),
  '🧶': c => {
    c.stroke('15,1 8,8', 1.4, 1.4, gold.mid);
    c.stroke('1,1 8,8', 1.4, 1.4, gold.mid);
    // Threads in arcs, of which those at the right lie on the others.
    c.ellipse(8, 9, 6, 6, (x, y) => {
      const isOnTop = Math.hypot(x - 15, y - 15) < 9;
      const around = isOnTop ? Math.hypot(x - 15, y - 15) : Math.hypot(x - 14, y);
      return Math.floor(around) % 3 === 2 ? violet.dark : isOnTop ? violet.mid : violet.light;
    });
  },
  '🫘': c => {
    lit(c, leaf, part => {
      for (const tip of ['8,8 14.6,1.4', '8,8 1.4,14.6']) part.stroke(tip, 8, 2.6, leaf.mid);
    });
    for (const at of [4.4, 8, 11.6]) {
      c.ellipse(at, 16 - at, 2, 2, yellow.light);
      c.rect(Math.floor(at) - 1, Math.floor(15 - at), 1, 1, yellow.shine);
    }
  },
  '🍤': drawn(friedFish, gold),
};
