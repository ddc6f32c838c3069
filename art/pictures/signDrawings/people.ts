// Signs of people: faces with their moods, hands, and who works, walks or asks for something.

import { drawnRows } from '../../canvas';
import { type Color, outlineColor, palette, type Ramp } from '../../palette';
import { ball } from '../../shading';
import { type Draw, drawn } from './flat';

const { blue, cloud, green, plum, red, skin, steel, water, wood, yellow } = palette;

const tones: Readonly<Record<string, Color>> = {
  s: skin.light,
  m: skin.mid,
  d: skin.dark,
  '#': outlineColor,
  b: blue.mid,
  B: blue.dark,
};

const rows =
  (...drawing: readonly string[]): Draw =>
  c =>
    c.blit(drawnRows(drawing, tones), 1, 1);

/** A round face with eyes and whatever else tells its mood. */
const face =
  (ramp: Ramp, eyes: readonly string[], more: Draw): Draw =>
  c => {
    c.ellipse(8, 8, 7, 7, ball(ramp, 8, 8, 7, 7));
    for (const x of [4, 10]) c.blit(drawnRows(eyes, { '#': outlineColor }), x, 5);
    more(c);
  };

const open = ['##', '##', '##'];
const shut = ['##'];
const squeezed = ['#.', '.#', '#.'];

/** A mouth from one corner to the other; `bend` pulls its middle down. */
const mouth =
  (bend: number): Draw =>
  c => {
    c.rect(6, 11, 4, 1, outlineColor);
    c.rect(5, 11 - bend, 1, 1, outlineColor);
    c.rect(10, 11 - bend, 1, 1, outlineColor);
  };

const both =
  (...draws: readonly Draw[]): Draw =>
  c => {
    for (const draw of draws) draw(c);
  };

/** Head and shoulders. */
const bust =
  (shirt: Ramp, hair: Ramp, x = 8): Draw =>
  c => {
    c.ellipse(x, 15, 5.5, 5, shirt.mid);
    c.rect(Math.floor(x) - 6, 15, 12, 1, null);
    c.ellipse(x, 6, 4, 4.4, skin.light);
    c.rect(x - 3, 2, 6, 2, hair.mid);
    c.rect(x - 4, 3, 2, 3, hair.mid);
    for (const eye of [x - 2, x + 1]) c.rect(eye, 6, 1, 2, outlineColor);
  };

const walking =
  (shirt: Ramp, stride: number): Draw =>
  c => {
    c.stroke(
      [
        [8, 9],
        [8 - stride, 14],
      ],
      2,
      2,
      blue.dark,
    );
    c.stroke(
      [
        [8, 9],
        [8 + stride, 14],
      ],
      2,
      2,
      blue.mid,
    );
    c.rect(6, 5, 4, 5, shirt.mid);
    c.stroke(
      [
        [9, 6],
        [9 + stride, 8],
      ],
      1.4,
      1.4,
      skin.mid,
    );
    c.ellipse(8.5, 3, 2.4, 2.4, skin.light);
    c.rect(6, 1, 4, 1, wood.mid);
  };

export const skull = drawn(
  [
    '...ssssssll...',
    '..ssssssslll..',
    '.ssssssssllll.',
    '.ssssssssllll.',
    '.s###sss###ll.',
    '.s###sss###lm.',
    '.s###sls###lm.',
    '.sssss#lllllm.',
    '..sss###lllm..',
    '...sslllllm...',
    '...s#l#l#lm...',
    '...s#l#l#lm...',
    '....llllmm....',
    '..............',
  ],
  cloud,
);

export const people: Readonly<Record<string, Draw>> = {
  '😊': face(yellow, open, mouth(1)),
  '😋': face(
    yellow,
    open,
    both(mouth(1), c => c.rect(8, 12, 2, 2, red.mid)),
  ),
  '😐': face(yellow, open, mouth(0)),
  '😓': face(
    yellow,
    open,
    both(mouth(-1), c => c.rect(13, 2, 2, 4, water.mid)),
  ),
  '😩': face(yellow, squeezed, c => c.ellipse(8, 12, 2.4, 1.8, outlineColor)),
  '😵': face(yellow, squeezed, mouth(0)),
  '😴': face(
    yellow,
    shut,
    both(mouth(0), c => c.ellipse(12, 11, 2, 2, water.light)),
  ),
  '🤕': face(
    yellow,
    open,
    both(mouth(-1), c => c.rect(2, 2, 12, 3, cloud.light)),
  ),
  '🧟': face(
    green,
    open,
    both(mouth(0), c => c.rect(4, 1, 8, 2, plum.mid)),
  ),
  '👤': bust(blue, wood),
  '🙋': c => {
    bust(red, wood, 6)(c);
    c.stroke('11,14 13,10 13,4', 2.4, 2, red.mid);
    c.rect(12, 1, 3, 4, skin.light);
  },
  '🚶': walking(red, 2),
  '🏃': walking(green, 4),
  '🤖': c => {
    c.rect(7, 1, 2, 3, red.mid);
    c.roundRect(2, 4, 12, 10, 2, steel.light);
    c.rect(4, 6, 3, 3, water.mid);
    c.rect(9, 6, 3, 3, water.mid);
    c.rect(5, 11, 6, 1, outlineColor);
  },
  '☠': skull,
  '💀': skull,
  '👀': c => {
    for (const x of [4.5, 11.5]) c.ellipse(x, 8, 3.4, 5, cloud.shine);
    for (const x of [4, 11]) c.rect(x, 7, 2, 4, outlineColor);
  },
  '👋': rows(
    '....ss.ss.....',
    '.ss.sm.sm.ss..',
    '.sm.sm.sm.sm..',
    '.sm.sm.sm.sm..',
    '.smssmssmssm..',
    '.ssssssssssm..',
    '.sssssssssmm.s',
    '.ssssssssssmsm',
    '.sssssssssssmm',
    '.ssssssssssmd.',
    '..sssssssmmd..',
    '...ssssmmmd...',
    '...bbbbbbB....',
    '...bbbbbbB....',
  ),
  '👆': rows(
    '....ss........',
    '....sm........',
    '....sm........',
    '....sm........',
    '....sm........',
    '....smss.ss...',
    '....smsmsmsm..',
    '.ss.smsmsmsmd.',
    '.sssssssssssd.',
    '..ssssssssssd.',
    '..sssssssssmd.',
    '...ssssssmmd..',
    '....bbbbbbB...',
    '....bbbbbbB...',
  ),
  '👍': rows(
    '......ss......',
    '......ssm.....',
    '.....sssm.....',
    '.....ssm......',
    '....sssm......',
    'bb.ssssssssss.',
    'bbsssssssssmm.',
    'bbssssss#####.',
    'bbssssssssssm.',
    'bbssssss#####.',
    'bbssssssssssm.',
    'bBssssss####..',
    'bB.sssssssmm..',
    '..............',
  ),
  '💪': rows(
    '...sss........',
    '..ssssm.......',
    '..ssssm.......',
    '..sss#........',
    '..sss.........',
    '..sssm........',
    '..sssm..sss...',
    '..sssmsssssss.',
    '..sssssssssssm',
    '..sssssssssssm',
    '..ssssssssssmm',
    '..mssssssssmm.',
    '...mmmmmmmmm..',
    '..............',
  ),
  '🤝': rows(
    '..............',
    '..............',
    'bb..........dd',
    'bbbss....mmddd',
    'bbbsssssmmmmdd',
    'bbssssssmmmmdd',
    'bbsssss#mmmmdd',
    'BBssss#m#mmmdd',
    'BBsssssm#mmmdd',
    '..ssssmm#mm...',
    '...ss#mm#m....',
    '....sm#mm.....',
    '......mm......',
    '..............',
  ),
};
