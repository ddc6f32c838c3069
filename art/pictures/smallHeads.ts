// Animals' heads for the smallest pictures, 14 x 12 pixels, and what they can do with their faces.

import { type Canvas, drawnRows, layer } from '../canvas';
import { type Color, outlineColor, palette, type Ramp } from '../palette';
import { ball } from '../shading';

const { green, yellow, orange, pink, blue, violet, earth, sand, mouse, cloud, coral, red } = palette;

/**
 * One head as text, a character to a pixel, with rows parted by white space. The test holds every
 * head to 14 x 12, and a replaced row must leave its dots in the same places, or the silhouette
 * changes with the mien.
 */
interface SmallHead {
  /** Fur and its shade are a and b, c and d what else a head needs; # is plum, w white. */
  tones: readonly [a: Color, b: Color, c: Color, d: Color];
  /**
   * The resting face, with eyes open and mouth shut. Its indentation is only white space and falls
   * away in `rowsOf`.
   */
  face: string;
  /** From which row on the face changes, and what stands there then. */
  eyes: { from: number; closed: string; aside: string };
  /**
   * Rows count from 0. The frog's open mouth starts at 7 and has three rows, so it replaces rows
   * 7, 8 and 9. In each head these rows lie below those of the eyes, so both changes can be made
   * at once.
   */
  mouth: { from: number; open: string };
}

/**
 * `satisfies` checks each head against SmallHead yet keeps the keys exact, and SmallHeadName is
 * taken from them.
 */
const heads = {
  frog: {
    tones: [green.light, green.mid, coral.light, red.mid],
    face: `
      .aaaa....aaaa.
      aw##wa..aw##wa
      aw##waaaaw##wa
      awwwwaaaawwwwa
      aaaaaaaaaaaaaa
      aaaaaaaaaaaaaa
      acaaaaaaaaaaca
      acc#aaaaaa#cca
      aaaa######aaaa
      .aaaaaaaaaaaa.
      ..baaaaaaaab..
      ....bbbbbb....`,
    eyes: {
      from: 1,
      closed: 'aaaaaa..aaaaaa a####aaaa####a aaaaaaaaaaaaaa',
      aside: 'aww##a..aww##a aww##aaaaww##a awwwwaaaawwwwa',
    },
    mouth: { from: 7, open: 'acc########cca aaa#dddddd#aaa .aaa######aaa.' },
  },
  chick: {
    tones: [yellow.light, yellow.mid, orange.mid, red.dark],
    face: `
      .....aa.a.....
      ......aa......
      ...aaaaaaaa...
      ..aaaaaaaaaa..
      .aaaaaaaaaaaa.
      .aaw#aaaaw#aa.
      .aa##accca##a.
      .aaaaccccaaaa.
      .aaaaaccaaaaa.
      .baaaaaaaaaab.
      ..baaaaaaaab..
      ....bbbbbb....`,
    eyes: { from: 5, closed: '.aaaaaaaaaaaa. .aa##acca##aa.', aside: '.aaaw#aaaaw#a. .aaa##ccca##a.' },
    mouth: { from: 7, open: '.aaaaccccaaaa. .aaaacddcaaaa. .baaaaccaaaab.' },
  },
  pig: {
    tones: [pink.light, pink.mid, pink.shine, red.dark],
    face: `
      .bb........bb.
      .bbb......bbb.
      .abbaaaaaabba.
      ..aaaaaaaaaa..
      .aaaaaaaaaaaa.
      .aw#aaaaaaw#a.
      .a##aaaaaa##a.
      .aaaccccccaaa.
      .aaac#cc#caaa.
      .baaccccccaab.
      ..baaa##aaab..
      ....bbbbbb....`,
    eyes: { from: 5, closed: '.aaaaaaaaaaaa. .a##aaaaaa##a.', aside: '.aaw#aaaaaaw#. .aa##aaaaaa##.' },
    mouth: { from: 10, open: '..ba#dddd#ab.. ....b####b....' },
  },
  penguin: {
    tones: [blue.dark, blue.deep, cloud.shine, orange.mid],
    face: `
      ....aaaaaa....
      ..aaaaaaaaaa..
      .aaaaaaaaaaaa.
      .aacccaacccaa.
      aaccccccccccaa
      aaccw#ccw#ccaa
      aacc##cc##ccaa
      aaccccddccccaa
      aacccddddcccaa
      .aaccccccccaa.
      ..bbccccccbb..
      ....bbbbbb....`,
    eyes: { from: 5, closed: 'aaccccccccccaa aacc##cc##ccaa', aside: 'aacccw#ccw#caa aaccc##cc##caa' },
    mouth: { from: 7, open: 'aacccddddcccaa aacccd##dcccaa .aaccddddccaa.' },
  },
  owl: {
    tones: [violet.mid, violet.dark, yellow.shine, orange.mid],
    face: `
      aa..........aa
      aaaa......aaaa
      .aaaaaaaaaaaa.
      .accccaacccca.
      acccccccccccca
      accw#cccw#ccca
      acc##ccc##ccca
      acccccddccccca
      .acccaddaccca.
      .aaaaaaaaaaaa.
      ..abaabbaaba..
      ....bbbbbb....`,
    eyes: { from: 5, closed: 'acccccccccccca acc##ccc##ccca', aside: 'acccw#cccw#cca accc##ccc##cca' },
    mouth: { from: 7, open: 'acccccddccccca .acccd##dccca. .aaaaaddaaaaa.' },
  },
  bear: {
    tones: [earth.mid, earth.dark, sand.light, red.dark],
    face: `
      .aaa......aaa.
      abbba....abbba
      abbaaaaaaaabba
      .aaaaaaaaaaaa.
      .aaaaaaaaaaaa.
      .aaw#aaaaw#aa.
      .aa##aaaa##aa.
      .aaaaccccaaaa.
      .aaacc##ccaaa.
      .baaccccccaab.
      ..baac##caab..
      ....bbbbbb....`,
    eyes: { from: 5, closed: '.aaaaaaaaaaaa. .aa##aaaa##aa.', aside: '.aaaw#aaaaw#a. .aaa##aaaa##a.' },
    mouth: { from: 10, open: '..baa####aab.. ....b#dd#b....' },
  },
  monkey: {
    tones: [earth.mid, earth.dark, sand.light, red.dark],
    face: `
      ....aaaaaa....
      ..aaaaaaaaaa..
      .aaaaaaaaaaaa.
      .aacccaacccaa.
      ccaccccccccacc
      ccacw#ccw#cacc
      ccac##cc##cacc
      .aaccccccccaa.
      .accccbbcccca.
      .acccccccccca.
      ..acc####cca..
      ....cccccc....`,
    eyes: { from: 5, closed: 'ccaccccccccacc ccac##cc##cacc', aside: 'ccaccw#ccw#acc ccacc##cc##acc' },
    mouth: { from: 9, open: '.acc######cca. ..acc#dd#cca.. ....c####c....' },
  },
  rat: {
    tones: [mouse.mid, mouse.dark, mouse.shine, pink.light],
    face: `
      .aaa......aaa.
      adddaa..aaddda
      adddaaaaaaddda
      .aaaaaaaaaaaa.
      ..aaaaaaaaaa..
      ..aw#aaaaw#a..
      ..a##aaaa##a..
      ..aaaccccaaa..
      ..aaccddccaa..
      ..bacc##ccab..
      ...bccwwccb...
      .....cwwc.....`,
    eyes: { from: 5, closed: '..aaaaaaaaaa.. ..a##aaaa##a..', aside: '..aaw#aaaaw#.. ..aa##aaaa##..' },
    mouth: { from: 9, open: '..bac####cab.. ...bc#ww#cb... .....####.....' },
  },
} as const satisfies Record<string, SmallHead>;

export type SmallHeadName = keyof typeof heads;
/**
 * The cast is needed because Object.keys gives plain strings. The test runs through this list, so
 * a new head is tested as soon as it is added above.
 */
export const smallHeadNames = Object.keys(heads) as SmallHeadName[];

/**
 * A part left out keeps its resting look. The words for the eyes are also the field names under
 * `eyes` in a head, and `smallHead` looks the rows up by them.
 */
export interface Mien {
  eyes?: 'closed' | 'aside';
  mouth?: 'open';
}

export function smallHead(name: SmallHeadName, { eyes, mouth }: Mien = {}): Canvas {
  const head: SmallHead = heads[name];
  // A new array on each call, so the splicing below never touches `heads`.
  const rows = rowsOf(head.face);
  const change = (from: number, text: string): void => {
    const changed = rowsOf(text);
    // Takes out as many rows as it puts in, which keeps the head at its height.
    rows.splice(from, changed.length, ...changed);
  };
  if (eyes) change(head.eyes.from, head.eyes[eyes]);
  if (mouth) change(head.mouth.from, head.mouth[mouth]);
  const [a, b, c, d] = head.tones;
  return drawnRows(rows, { a, b, c, d, w: cloud.shine, '#': outlineColor });
}

function rowsOf(text: string): string[] {
  // Without the trim, the line break that opens a face would yield an empty first row, and each
  // `from` would be off by one.
  return text.trim().split(/\s+/);
}

/** A head on a shaded ball of 18 pixels with a light on it. */
export function inBubble(head: Canvas, ramp: Ramp): Canvas {
  // The ball reaches from 1 to 17 both ways, which leaves a pixel around it for the outline. The
  // head of 14 x 12 at 2,3 is in the middle, with 2 columns free at each side and 3 rows above and
  // below.
  return layer(18, 18, bubble => {
    bubble.ellipse(9, 9, 8, 8, ball(ramp, 9, 9, 8, 8));
    // Paints only where the ball already is. The tip of the owl's ear at 2,3 lies outside the
    // circle and would otherwise stick out.
    bubble.over('any', () => bubble.blit(head, 2, 3));
    bubble.line(4, 3, 5, 2, ramp.shine);
    bubble.outline();
  });
}
