// A page to copy from: two panels with one of each kind of balloon. Nobody loads it.

import { lighter, outlineColor, palette } from '../palette';
import { addBalloon } from './balloons';
import { Font } from './font';
import { addInked } from './inked';
import { addPanel, type Page } from './page';
import type { Pen } from './pen';

const { sand, wood, grass, leaf, yellow, red, cloud, water, pink } = palette;

export const example: Page = {
  key: 'example',
  width: 600,
  height: 640,
  draw(page) {
    const letters = { font: new Font('@fontsource/fredoka/files/fredoka-latin-500-normal.woff'), size: 24 };
    // The order is what lies over what: paper, then panels, then balloons, which would vanish
    // behind a panel drawn later.
    page.canvas.fill(cloud.light);
    addPanel(page, [20, 20, 560, 320], meadow);
    addPanel(page, [20, 360, 270, 260], surprise);
    addPanel(page, [310, 360, 270, 260], song);
    addBalloon(page, { box: [40, 36, 214, 48], kind: 'told', text: 'Era uma vez…' }, letters);
    // The text wraps at 0.86 of the box's width, here 239 of 278. Should its lines stand higher
    // than the box's 84, addBalloon throws, so longer words need a larger box.
    addBalloon(page, { box: [286, 40, 278, 84], tail: [316, 196], text: 'Bom dia, cogumelo! Dormiu bem?' }, letters);
    addBalloon(page, { box: [50, 376, 214, 72], kind: 'shouted', tail: [186, 510], text: 'Não!' }, letters);
    addBalloon(page, { box: [336, 376, 214, 72], kind: 'sung', tail: [430, 500], text: 'Lá-lá-lá!' }, letters);
  },
};

function meadow(pen: Pen): void {
  pen.canvas.fill(water.shine);
  pen.oval(430, 210, 74, 74, yellow.light);
  // Both hills run past the panel's 560 by 320 on three sides, so that their rounded ends fall
  // outside it.
  pen.blob('-40,220 120,176 300,206 480,180 620,200 620,400 -40,400', grass.light);
  pen.blob('-60,270 160,244 360,262 620,240 620,400 -60,400', grass.mid);
  // The dark ovals come before the figures, to lie beneath them.
  pen.oval(248, 272, 84, 9, leaf.dark);
  pen.oval(452, 294, 34, 6, leaf.dark);
  snail(pen.at(250, 240, 1.8));
  mushroom(pen.at(452, 292, 1.1));
}

function surprise(pen: Pen): void {
  pen.canvas.fill(pink.light);
  // From the largest to the smallest, since each covers the middle of the one before. The pen
  // counts from the panel's corner: 135 is half its width of 270.
  for (let ring = 5; ring > 0; ring--) pen.oval(135, 180, ring * 44, ring * 44, ring % 2 ? pink.shine : pink.light);
  mushroom(pen.at(140, 264, 2.2));
}

function song(pen: Pen): void {
  pen.canvas.fill(yellow.shine);
  pen.blob('-40,220 130,206 320,224 320,320 -40,320', grass.mid);
  pen.oval(142, 228, 70, 8, leaf.dark);
  snail(pen.at(140, 196, 1.7, 0, true));
}

/** Going to the right, 60 long. */
function snail(pen: Pen): void {
  // A tube takes one width for each point, five here; add or remove both together.
  addInked(pen, part => part.tube('-34,12 -10,10 18,10 30,-4 32,-14', [5, 15, 16, 14, 16], sand.mid), {
    puff: [sand, 7],
  });
  addInked(pen, part => {
    part.tube('29,-20 26,-34', [4, 3], sand.mid);
    part.tube('35,-20 40,-33', [4, 3], sand.mid);
  });
  for (const [x, y] of [
    [26, -36],
    [41, -35],
  ] as const) {
    addInked(pen, part => part.oval(x, y, 5, 5.6, cloud.shine), { line: 2.4 });
    // Set a little to the right of the eye's middle, so the snail looks where it goes.
    pen.oval(x + 1.6, y + 0.4, 2.2, 2.8, outlineColor);
  }
  pen.tube('30,-9 35,-7 39,-11', [1, 1.8, 1], outlineColor);
  // The shell comes after the body and hides its back; the spiral must follow the shell.
  addInked(pen, part => part.oval(-6, -8, 21, 20, wood.mid), { puff: [wood, 10] });
  pen.tube('10,-2 4,-20 -14,-18 -16,-2 -4,2 0,-8 -7,-10', [2, 3, 3, 3, 3, 2.4, 1.6], wood.deep);
}

/** Standing on the origin, 70 high; it has just been woken. */
function mushroom(pen: Pen): void {
  addInked(pen, part => part.blob('-15,-38 -13,-14 -18,0 0,4 18,0 13,-14 15,-38', sand.light), {
    puff: [lighter(sand), 7],
  });
  for (const x of [-6, 7]) pen.oval(x, -20, 2.2, 3.4, outlineColor);
  pen.tube('-4,-9 1,-11 6,-9', [1, 2, 1], outlineColor);
  // Drawn after the stem, whose top at -38 disappears under the cap's lower edge. The light spots
  // come last, or the cap would cover them.
  addInked(pen, part => part.blob('-38,-34 -30,-58 0,-72 30,-58 38,-34 20,-29 0,-32 -20,-29', red.mid), {
    puff: [red, 13],
  });
  for (const [x, y, size] of [
    [-18, -48, 6],
    [4, -58, 7],
    [23, -43, 5],
  ] as const) {
    pen.oval(x, y, size, size * 0.8, cloud.light);
  }
}
