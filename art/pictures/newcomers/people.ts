// The newcomers who are people, and the monkey and the cat, who dress like them.

import type { Canvas } from '../../canvas';
import { lighter, palette } from '../../palette';
import { ball, bevel, inflate } from '../../shading';
import { mint } from '../gameSigns';
import { addPart } from '../part';
import { drawFace } from '../villagers';
import { dressed, type Newcomer } from './newcomer';

/**
 * Dresses five newcomers, two of them with an animal's head in place of a face of skin. As with
 * the mice, wear works on the 34 by 44 figure around column 17, and beside paints over the
 * finished villager in the frame, around column 24. Within a wear list the order is that of the
 * layers: the beard lies on the scarf, and hats come last. The entries name no eyes, so the faces
 * must keep them where the sheet expects them.
 */
const { ash, blue, cloud, ember, gold, leaf, orange, pink, plum, red, sand, skin, steel, violet, water, wood, yellow } =
  palette;

function longBeard(canvas: Canvas): void {
  canvas.polygon('7,16 10,19 24,19 27,16 26,22 21,27 17,29 13,27 8,22', steel.light);
  // The beard is laid in steel.light, so it is shaded with the lightened ramp instead of plain
  // steel.
  inflate(canvas, lighter(steel), 4);
  canvas.rect(14, 20, 6, 1, skin.deep);
}

/** It goes round twice, and still hangs down. */
function longScarf(canvas: Canvas): void {
  canvas.roundRect(5, 22, 24, 9, 3, blue.mid);
  canvas.roundRect(21, 27, 6, 11, 1, blue.mid);
  bevel(canvas, blue);
  // The stripes belong to the hanging end alone: the part round the neck stops at row 30. Four
  // pixels wide on a strip of six, they leave an edge on both sides.
  for (const y of [32, 35]) canvas.rect(22, y, 4, 1, blue.shine);
}

function book(canvas: Canvas): void {
  // These are frame coordinates: the eyes are two pixels wide from columns 19 and 27, and the
  // lines reach one pixel further on either side, two rows above them.
  for (const x of [18, 26]) canvas.rect(x, 16, 4, 1, steel.shine);
  addPart(canvas, cover => {
    cover.roundRect(6, 31, 12, 10, 1, red.mid);
    bevel(cover, red);
    cover.rect(7, 39, 11, 1, cloud.light);
    cover.rect(10, 34, 5, 1, gold.light);
  });
}

function surgeonsCap(cap: Canvas): void {
  // Keeps the ellipse above row 10, so that the cap ends straight. The light band on rows 9 and 10
  // hides the cut.
  cap.within(
    (_, y) => y < 10,
    () => cap.ellipse(17, 10, 11.5, 9.6, mint.mid),
  );
  inflate(cap, mint, 5);
  cap.rect(6, 9, 22, 2, mint.light);
  cap.rect(16, 3, 2, 5, cloud.light);
  cap.rect(14, 4, 6, 2, cloud.light);
}

function whiteCoat(canvas: Canvas): void {
  canvas.polygon('13,25 21,25 17,32', mint.mid);
  canvas.rect(20, 32, 4, 3, cloud.dark);
  canvas.rect(21, 30, 1, 3, red.mid);
}

function toothbrush(canvas: Canvas): void {
  addPart(canvas, brush => {
    brush.rect(36, 22, 2, 21, pink.mid);
    brush.rect(38, 22, 3, 7, cloud.light);
    brush.rect(38, 24, 3, 1, water.light);
    brush.rect(38, 27, 3, 1, water.light);
  });
}

function strawHat(hat: Canvas): void {
  hat.roundRect(9, 0, 16, 9, 4, yellow.light);
  hat.rect(9, 5, 16, 3, red.mid);
  // The brim follows the red band because its upper curve has to cover the band's lower edge.
  hat.ellipse(17, 9.5, 16, 3, yellow.light);
  hat.rect(3, 10, 28, 1, yellow.dark);
  for (const x of [6, 12, 20, 26]) hat.rect(x, 8, 2, 1, yellow.mid);
}

function whiskers(canvas: Canvas): void {
  // The halves span 8.5 to 17.5 and 16.5 to 25.5, so they overlap by a pixel under the nose and
  // leave no gap.
  for (const x of [13, 21]) canvas.ellipse(x, 20, 4.5, 2.2, cloud.light);
}

function dungarees(canvas: Canvas): void {
  canvas.rect(11, 30, 12, 9, blue.dark);
  // The straps are flush with the sides of the bib, columns 11 to 22, and end at row 29, right
  // above it. The buttons sit on its first row.
  for (const x of [11, 21]) {
    canvas.rect(x, 25, 2, 5, blue.dark);
    canvas.set(x, 30, gold.light);
  }
  canvas.rect(14, 32, 6, 3, blue.mid);
}

function wateringCan(canvas: Canvas): void {
  addPart(canvas, can => {
    can.stroke('39,40 45,33', 2, 2, steel.mid);
    can.polygon('42,31 46,34 46,30', steel.light);
    can.stroke('31,35 35,28 39,35', 2, 2, steel.dark);
    // The body comes after spout and handle, whose lower ends lie inside it and would otherwise
    // show.
    can.roundRect(30, 34, 11, 10, 2, steel.mid);
    bevel(can, steel);
    can.rect(31, 37, 9, 1, water.mid);
  });
}

/** He has looked into his cannon once too often; where his goggles were he is clean. */
function sootyMonkey(head: Canvas): void {
  for (const x of [5, 29]) {
    head.ellipse(x, 14, 4.6, 5, wood.mid);
    head.ellipse(x, 14, 2.6, 3, sand.dark);
  }
  // The ears are whole ellipses, and the head, from 6.5 to 27.5, hides their inner parts.
  head.ellipse(17, 12.5, 10.5, 10, ball(wood, 17, 12.5, 10.5, 10, { lightAbove: 0.5, darkBelow: -0.2 }));
  for (const path of ['14,3 11,0', '17,3 17,0', '20,3 23,0']) head.stroke(path, 2, 1, wood.dark);
  head.roundRect(8, 12, 18, 11, 5, ash.light);
  // The clean rings follow the eyes. In the frame these start at columns 19 and 27, which less the
  // figure's offset of 7 is 12 and 20; being two pixels wide, they have their middles at 13 and
  // 21. The rings must come after the soot and before drawFace, which would otherwise be painted
  // over.
  for (const x of [13, 21]) head.ellipse(x, 16, 3.6, 3.6, sand.light);
  drawFace(head);
  head.rect(13, 20, 8, 2, cloud.light);
}

function goggles(canvas: Canvas): void {
  canvas.rect(6, 6, 22, 2, plum.dark);
  for (const x of [9, 18]) {
    canvas.roundRect(x, 4, 7, 6, 2, gold.mid);
    canvas.roundRect(x + 1, 5, 5, 4, 1, water.mid);
    canvas.rect(x + 2, 5, 2, 1, water.shine);
  }
}

function litMatch(canvas: Canvas): void {
  addPart(canvas, match => match.rect(37, 29, 2, 13, sand.light));
  addPart(canvas, flame => {
    flame.polygon('38,20 42,26 40,30 36,30 34,26', ember.mid);
    flame.rect(37, 26, 2, 3, ember.shine);
  });
}

function catHead(head: Canvas): void {
  // The sign mirrors one ear about column 17: the tip 17 + 11 * sign is 6 on the left and 28 on
  // the right. The head painted next covers the inner corners.
  for (const sign of [-1, 1]) {
    head.polygon(`${17 + 11 * sign},1 ${17 + 3 * sign},7 ${17 + 11 * sign},14`, orange.mid);
    head.polygon(`${17 + 10 * sign},4 ${17 + 6 * sign},8 ${17 + 10 * sign},11`, pink.light);
  }
  head.ellipse(17, 14.5, 11, 8.8, ball(orange, 17, 14, 12, 10, { lightAbove: 0.3, darkBelow: -0.4 }));
  for (const x of [7, 24]) for (const y of [15, 18]) head.rect(x, y, 3, 1, orange.dark);
  head.ellipse(17, 19, 5, 3.4, cloud.light);
  drawFace(head);
  head.rect(16, 17, 2, 1, pink.dark);
}

function captainsHat(hat: Canvas): void {
  hat.polygon('6,2 11,0 23,0 28,2 25,7 9,7', cloud.light);
  hat.rect(9, 6, 16, 4, blue.deep);
  hat.roundRect(8, 9, 18, 2, 1, plum.deep);
  // The badge reaches from the crown into the blue band, so it has to follow both.
  hat.rect(15, 3, 4, 5, gold.light);
  hat.rect(16, 4, 2, 2, gold.dark);
}

/** One boot went overboard. */
function uniform(canvas: Canvas): void {
  for (const x of [20, 26]) for (const y of [33, 37]) canvas.rect(x, y, 2, 2, gold.light);
  // The bare foot and the boot are painted here, and not in wear, to cover the finished villager's
  // own boots. The dark lines at 27 and 29 split the front of the foot into toes.
  addPart(canvas, foot => {
    foot.roundRect(25, 42, 7, 5, 2, orange.light);
    for (const x of [27, 29]) foot.rect(x, 45, 1, 2, orange.dark);
  });
  addPart(canvas, boot => {
    boot.rect(17, 37, 6, 8, plum.light);
    boot.roundRect(14, 42, 9, 5, 2, plum.light);
    bevel(boot, lighter(plum));
    boot.rect(17, 37, 6, 2, gold.mid);
  });
}

/**
 * The lids take the colour that surrounds the eyes, not that of the hair: the monkey's are sand
 * like his clean rings, though his head is wood.
 */
export const people: readonly Newcomer[] = [
  {
    key: 'vila_amaro',
    lids: skin.light,
    draw: dressed({ coat: plum, scarf: blue, hair: steel, wear: [longScarf, longBeard], beside: book }),
  },
  {
    key: 'vila_perola',
    lids: skin.light,
    draw: dressed({ coat: cloud, scarf: mint, hair: violet, wear: [whiteCoat, surgeonsCap], beside: toothbrush }),
  },
  {
    key: 'vila_bento',
    lids: skin.light,
    draw: dressed({ coat: leaf, scarf: red, hair: cloud, wear: [dungarees, whiskers, strawHat], beside: wateringCan }),
  },
  {
    key: 'vila_pavio',
    lids: sand.light,
    draw: dressed({ coat: violet, scarf: orange, hair: wood, wear: [sootyMonkey, goggles], beside: litMatch }),
  },
  {
    key: 'vila_capita',
    lids: orange.light,
    draw: dressed({ coat: blue, scarf: red, hair: orange, wear: [catHead, captainsHat], beside: uniform }),
  },
];
