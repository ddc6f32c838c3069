// Signs of places in the farm, and of who works there.

import { palette } from '../../palette';
import { type Draw, drawn } from './flat';

const { blue, cloud, gold, leaf, red, sand, skin, steel, stone, water, wood, yellow } = palette;

/**
 * Each drawing here is 14 rows of 14 characters, one character to a pixel, so an edit has to keep
 * every row at its full length. The signpost has no digits and is given two ramps; the drawings
 * with digits are given a third.
 */
const signpost = [
  '......lm......',
  '.sssssssssss..',
  '.slllllllllls.',
  '.sldddddddllll',
  '.sllllllllllm.',
  '.mmmmmmmmmmm..',
  '......lm......',
  '..sssssssssss.',
  '.sllllllllllm.',
  'lllldddddddlm.',
  '.mllllllllllm.',
  '..mmmmmmmmmmm.',
  '.LL...lm..LL..',
  'LMMMMMMMMMMMMD',
];

const well = [
  '.....LLMM.....',
  '...LLLLMMMM...',
  '.LLLLLLMMMMMM.',
  'LDDDDDDDDDDDDD',
  '..D555ee555D..',
  '..D555ee555D..',
  '..D55eeee55D..',
  '..D55eeee55D..',
  '.ssssssssssss.',
  's333433334333s',
  'lssssssssssssm',
  'lllmlllmlllmmm',
  'mlmmmmlmmmmlmd',
  '.dddddddddddd.',
];

const tank = [
  '....ssssss....',
  '..ssllllllmm..',
  '.sllllllllllm.',
  '.dddddddddddd.',
  '.slmmm55mmmmd.',
  '.slmm5555mmmd.',
  '.slmm5555mmmd.',
  '.slm555555mmd.',
  '.slm555555mmd.',
  '.slmm5555mmmd.',
  '.dddddddddddd.',
  '..LM......LM..',
  '..LM......LM..',
  '..LM......LM..',
];

const guard = [
  '....LLLLMM....',
  '..LLSLLMMMMM..',
  '.LSLLL44MMMMD.',
  '.LLLL4444MMMD.',
  '.LLMMM44MMMMD.',
  'LLMMMMMMMMMMDD',
  'DDDDDDDDDDDDDD',
  '..DllllllllD..',
  '..Dl#llll#mD..',
  '..Dl#llll#mD..',
  '..DllllllmmD..',
  '...DllddlmD...',
  '....DllmmD....',
  '.....DDDD.....',
];

const helper = [
  '....LLSSMM....',
  '...LLLSSMMM...',
  '...LLMSSMMD...',
  '..LLLLLMMMMM..',
  '..DDDDDDDDDD..',
  '...lllllllm...',
  '...l#llll#m...',
  '...l#llll#m...',
  '...lllllllm...',
  '....llddlm....',
  '..44.llmm.33..',
  '.4443llmm3333.',
  '44433333333332',
  '44433333333322',
];

const beach: Draw = c => {
  // The bands slant because x + y stays the same along a diagonal: in row 9 columns 5 and 10 end a
  // darker stretch, in row 10 columns 4 and 9 do.
  c.rect(1, 9, 14, 3, (x, y) => ((x + y) % 5 < 2 ? water.light : water.mid));
  c.ellipse(8, 15, 8, 4, sand.mid);
  c.rect(1, 15, 14, 1, null);
  // The pole comes before the cloth, which then covers its upper part.
  c.rect(8, 2, 1, 12, wood.dark);
  // Cloth in stripes, whose hem hangs between the ribs.
  c.ellipse(8.5, 7, 6.5, 5.5, (x, y) => {
    // Row 7 loses columns 2, 5, 8, 11 and 14, the first of each stripe, and at column 8 the pole
    // shows through.
    if (y > 7 || (y === 7 && x % 3 === 2)) return undefined;
    return Math.floor((x + 1) / 3) % 2 ? red.mid : cloud.light;
  });
};

/**
 * In signs.ts this record is spread last in its group, so a sign that an earlier record also holds
 * takes its drawing from here.
 */
export const places: Readonly<Record<string, Draw>> = {
  '🌿': drawn(signpost, wood, leaf),
  '🪣': drawn(well, stone, red, water),
  '🛢': drawn(tank, blue, steel, cloud),
  '🪖': drawn(guard, skin, leaf, gold),
  '👷': drawn(helper, skin, yellow, blue),
  '🏖': beach,
  '⛱': beach,
};
