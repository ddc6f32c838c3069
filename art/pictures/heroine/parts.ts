// What the pixel heroine is put together from, each part drawn once for all poses and colours.

/** Rows of characters, each a colour of what she wears, and where they lie from the joint that they hang on. */
export interface Part {
  x: number;
  y: number;
  rows: readonly string[];
}

function part(x: number, y: number, ...rows: string[]): Part {
  return { x, y, rows };
}

/** On the neck, as is everything up to the arms. */
export const head = part(
  -9,
  -16,
  '......hhhhhhh.....',
  '....hhhhHHHhhhh...',
  '...hhhHHHHhhhhhh..',
  '..hhhHHHhhhhhhhhh.',
  '.hhhHHhhhhhhhbhhh.',
  '.hhHHhhhhbhhhbhhhh',
  'hhhHhhhhbshhhsbhhh',
  'hhhhhhhhbsshhssbhb',
  'hhhhhhhbssssbssssb',
  'bhhhhhbswesssswess',
  'bhhhhhbSeesssseesS',
  'bbhhhhbSeesssseesS',
  'bbhhhhbseesssseesS',
  'bbbhhhbccssssssscc',
  '.bbbhhbssssssssss.',
  '..bbbbbSSssssssS..',
);

export const mouths = {
  smile: part(1, -3, 'o..o', '.oo.'),
  laugh: part(1, -3, 'rrrr', '.rr.'),
  gasp: part(2, -3, 'oo', 'oo'),
};

/** The ends of her hair, at the nape. */
export const locks = {
  calm: part(-10, -4, '.bbb', 'bhhb', 'bhbb', '.bb.'),
  back: part(-12, -4, '..hhhh', 'hhhhbb', '.bbbb.'),
  lift: part(-12, -5, 'hh....', 'hhhhhh', '.hhhbb', '..bbb.'),
  rise: part(-11, -9, '..hh', '.hhh', 'hhhh', 'hhhb', '.bbb'),
};

export const sprouts = {
  calm: part(-6, -19, '.GGGg..ggg..', 'GGGggggggDD.', '.ggg.gg.DD..', '.....gD.....'),
  back: part(-6, -20, '...GGGg.....', '.GGGggg.....', 'GGggggggggg.', '.....gggDDD.', '.....gD.....'),
  lift: part(-6, -20, '.GGG........', 'GGGggg..ggg.', '.gggggggggDD', '....ggg..DD.', '.....gD.....'),
  rise: part(-6, -21, '.GG.....gg..', 'GGGg...gggD.', 'GGgg...ggDD.', '.Gggg.ggDD..', '..gggggDD...', '.....gD.....'),
  fall: part(-7, -20, '...GGgg.ggg...', '.GGGgggggggDD.', 'GGg...gD...gDD', 'Gg....gD....DD', 'G......D.....D'),
};

export const band = part(-6, -1, '.llmmmmmmmm.', 'lmmmmmmmmmmd', 'lmmmmmmmmmdd', '.ddmmmmmddd.');

/** The scarf's loose end. */
export const tails = {
  hang: part(
    -11,
    0,
    '...lll',
    '..lmmd',
    '.lmmd.',
    '.lmmd.',
    '.lmmd.',
    '.lmmd.',
    'lmmmd.',
    'iiiii.',
    'lmmmd.',
    'l.m.d.',
  ),
  rise: part(
    -19,
    -15,
    '.l.m..........',
    '.lmmd.........',
    '.lmmmd........',
    '..iiiii.......',
    '...lmmmd......',
    '....lmmd......',
    '....lmmd......',
    '...lmmd.......',
    '..lmmd........',
    '.lmmd.........',
    '.lmmd.........',
    '.lmmd.........',
    '.lmmmd........',
    '..lmmmd.......',
    '...lmmmmd.....',
    '....dlmmmlllll',
    '......dmmmmmmm',
    '........dddddd',
  ),
  float: part(
    -20,
    -4,
    'l.l...........',
    'mmill.........',
    'd.immll...lll.',
    '.mddmmmllllmmm',
    '....ddmmmmmmmm',
    '......ddddddd.',
  ),
  fall: part(
    -12,
    0,
    '....lll',
    '..llmmm',
    '.lmmmdd',
    '.lmmd..',
    '.lmmd..',
    'lmmd...',
    'lmmd...',
    'lmmd...',
    '.lmmd..',
    '.lmmmd.',
    '.iiiii.',
    '.lmmmd.',
    '.l.m.d.',
  ),
};

/** The same as it streams behind her, column by column from the neck. */
export const stream = 'lmd lmd lmd lmmd lmmd lmmd lmmd lmmd lmmd lmmd lmmd iiii lmmd l.m.'.split(' ');

/** On the shoulder. */
export const arms = {
  hang: part(-4, 0, '..kkk', '.kkkk', '.kkK.', 'kkK..', 'KKK..', 'sss..', '.sS..'),
  back: part(-7, 0, '.....kkk', '...kkkkk', 'ssKkkkK.', 'sssKK...', '.sS.....'),
  low: part(-3, 0, '.kkk', '.kkk', 'kkkK', 'kKss', '.sss'),
  mid: part(-2, 0, 'kkk....', 'kkkkK..', 'kkkkKss', '.KKKKsS'),
  fore: part(-1, 0, 'kkk.....', 'kkkkkKss', '.kkkkKss', '..KKKKsS'),
  reach: part(-1, 0, 'kkk.......', 'kkkkkkkKss', '.kkkkkkKss', '...KKKKKsS'),
  high: part(
    -10,
    -10,
    'ss........',
    'sss.......',
    'sss.......',
    'KKK.......',
    'kkk.......',
    '.kkk......',
    '.kkkk.....',
    '..kkkk....',
    '...kkkk...',
    '....kkkkkk',
    '.....Kkkkk',
    '.......Kkk',
  ),
  out: part(-10, -2, 'ss........', 'sssKkkk...', '.ssKkkkkkk', '...KKKkkkk', '.......Kkk'),
  wing: part(-10, -5, 'sss.......', 'sss.......', '.sKkk.....', '..Kkkkk...', '...Kkkkkk.', '.....Kkkkk', '.......Kkk'),
};

/** On the ankle: flat on the ground, on the heel, on the toes, and with the sole behind her. */
export const boots = {
  flat: part(-2, 0, '.Bnn..', '.Bnn..', '.Bnnnn', 'NNNNNN'),
  heel: part(-2, 0, '.Bnn.n', '.BnnnN', 'NnnnN.', '.NNN..'),
  toes: part(-2, 0, 'BBn...', 'NBnn..', '.Nnnn.', '..NNNN'),
  back: part(-2, 0, 'NBBB', 'Nnnn', 'Nnn.', 'Nn..'),
};
