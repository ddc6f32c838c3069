// What the two heroes can do: the mouse's blows, and the squirrel's arrows.

import { type Canvas, points } from '../../canvas';
import { lighter, palette, type Ramp } from '../../palette';
import { bevel, inflate } from '../../shading';
import { rounds } from '../foliage';
import { drawWedge } from '../gameSigns';
import { type Place, placeAt } from '../heroine/tools';
import { addPart } from '../part';
import { drawDome } from './clothes';
import { globe, iconsOf } from './icon';
import { drawMouse } from './mouse';
import { drawToothpick } from './weapons';

/**
 * Draws the skill icons, which iconsOf turns into pictures of 32 by 32. Blows are built round the
 * mouse's face or a weapon, with moons, dust or lines for movement. Shots share drawFeathers and
 * drawHead, which work along an arrow's own axis: a place made by placeAt turns and moves their
 * points, so one shape serves at any angle. Parts are painted from back to front, and several
 * joints are hidden only by what comes after them.
 */
const { cloud, coral, ember, gold, leaf, orange, pink, red, steel, water, wood, yellow } = palette;

/**
 * Starts near the lower left corner and runs to the upper right. The first coordinate goes along
 * the arrow, the second across it: 31,0 lands at about 28.9,3.1.
 */
const aslant = placeAt([7, 25], 45);

type Disc = readonly [x: number, y: number, radius: number];

/** What a blade leaves in the air: a moon, whose inner edge is already fading. */
function moon(canvas: Canvas, disc: Disc, cut: Disc): void {
  // The fading rim is a disc 2 pixels larger than the cut, painted only over the moon; the cut
  // then clears all but its edge. In drawCut the centers are about 6.7 apart with equal radii, so
  // the moon is that thick at most, 2 of it faded. The cut must stay within this part, or the
  // second moon of drawWhirl would wipe away the mouse.
  addPart(canvas, part => {
    part.ellipse(disc[0], disc[1], disc[2], disc[2], cloud.shine);
    part.over('any', () => part.ellipse(cut[0], cut[1], cut[2] + 2, cut[2] + 2, water.light));
    part.ellipse(cut[0], cut[1], cut[2], cut[2], null);
  });
}

function drawCut(canvas: Canvas): void {
  moon(canvas, [15, 17, 16], [10.6, 22, 16]);
  drawToothpick(canvas, placeAt([7, 25], 38), 25);
}

function drawWhirl(canvas: Canvas): void {
  // The two cuts lie opposite each other round 16,16. This moon is left above and goes behind the
  // mouse, the other is left below and goes in front, so the sweep seems to run round it.
  moon(canvas, [16, 16, 15], [20, 26.5, 22]);
  drawMouse(canvas, { x: 16, y: 17.4, radius: 7 });
  moon(canvas, [16, 16, 15], [12, 5.5, 22]);
}

/** With the thimble ahead. */
function drawCharge(canvas: Canvas): void {
  for (const [x, y, length] of [
    [3, 5, 7],
    [1, 11, 7],
    [1, 17, 8],
  ] as const) {
    addPart(canvas, line => line.rect(x, y, length, 2, cloud.shine));
  }
  for (const [x, y, radius] of [
    [13, 27, 3.4],
    [4.5, 25, 3.4],
    [9, 26, 4.4],
  ] as const) {
    addPart(canvas, dust => globe(dust, cloud, x, y, radius));
  }
  // Looking aside by 3 moves the eyes 3 pixels and the nose 4.5, which turns the face to the
  // right, away from dust and lines.
  drawMouse(canvas, { x: 18.5, y: 20.5, radius: 8, aside: 3 });
  addPart(canvas, thimble => {
    drawDome(thimble, 12, 2);
    thimble.roundRect(10, 12, 18, 4, 1, gold.light);
    thimble.rect(11, 14, 16, 1, gold.mid);
  });
}

function drawShout(canvas: Canvas): void {
  drawMouse(canvas, { x: 15, y: 18, radius: 9 });
  addPart(canvas, mouth => {
    mouth.ellipse(14, 22, 6, 6, red.deep);
    // The tongue reaches down to 30 and the mouth only to 28, so it is painted just where the
    // mouth is.
    mouth.over('any', () => mouth.ellipse(14, 27, 4, 3, coral.mid));
    mouth.rect(12, 16, 4, 3, cloud.shine);
  });
  addPart(canvas, cheese => drawWedge(cheese, 18, 1));
}

/** The teeth with which steaks are beaten stand at both ends of its head. */
function drawMallet(canvas: Canvas): void {
  addPart(canvas, handle => {
    handle.roundRect(13, 12, 6, 19, 2, wood.light);
    bevel(handle, lighter(wood));
  });
  addPart(canvas, head => {
    head.rect(6, 2, 20, 15, steel.mid);
    // Three teeth of 5 rows fill the head's 15 exactly, from 2 to 17. They come before the bevel,
    // which so takes head and teeth as one shape.
    for (const y of [2, 7, 12]) {
      head.polygon(`6,${y} 1,${y + 2.5} 6,${y + 5}`, steel.mid);
      head.polygon(`26,${y} 31,${y + 2.5} 26,${y + 5}`, steel.mid);
    }
    bevel(head, steel, 1, 2);
    head.rect(8, 3, 16, 2, steel.shine);
  });
  addPart(canvas, band => {
    band.rect(12, 2, 8, 15, gold.mid);
    bevel(band, gold);
  });
}

/**
 * Two slanted vanes that meet on the axis, one lighter than the other. The shaft has to be painted
 * after them to cover the seam.
 */
function drawFeathers(canvas: Canvas, at: Place, wide: number, ramp: Ramp): void {
  canvas.polygon(at(`-3,${-wide} 3,${-wide} 7,0 1,0`), ramp.light);
  canvas.polygon(at(`-3,${wide} 3,${wide} 7,0 1,0`), ramp.mid);
}

/**
 * The barbs lie 2 * wide behind the tip and the notch 1.4 * wide. With 31 and 5.4 that is 20.2 and
 * 23.4, so the shaft must reach about 24 to leave no gap. The darker half goes over the lighter
 * whole.
 */
function drawHead(canvas: Canvas, at: Place, tip: number, wide: number): void {
  canvas.polygon(
    at(`${tip - 2 * wide},${-wide} ${tip},0 ${tip - 2 * wide},${wide} ${tip - 1.4 * wide},0`),
    steel.light,
  );
  canvas.polygon(at(`${tip - 1.4 * wide},0 ${tip},0 ${tip - 2 * wide},${wide}`), steel.mid);
}

function drawShot(canvas: Canvas): void {
  addPart(canvas, arrow => {
    drawFeathers(arrow, aslant, 5, red);
    arrow.stroke(aslant('0,0 24,0'), 2.4, 2.4, wood.shine);
    drawHead(arrow, aslant, 31, 5.4);
  });
}

function drawFan(canvas: Canvas): void {
  // The middle arrow comes last to lie on top, and is 7 longer than the others. All three start at
  // 5,27, where the feathers then cover their ends.
  for (const angle of [80, 10, 45]) {
    const at = placeAt([5, 27], angle);
    addPart(canvas, arrow => {
      const tip = angle === 45 ? 32 : 25;
      arrow.stroke(at(`0,0 ${tip - 6},0`), 2, 2, wood.shine);
      drawHead(arrow, at, tip, 4.4);
    });
  }
  addPart(canvas, feathers => {
    feathers.ellipse(5.5, 26.5, 4, 4, red.mid);
    feathers.ellipse(5, 26, 2, 2, red.light);
  });
}

function drawChilli(canvas: Canvas): void {
  addPart(canvas, flame => {
    flame.polygon('6,29 1,21 3,12 8,15 9,7 14,1 16,7 22,1 24,7 29,8 31,18 27,28 20,31 10,31', ember.mid);
    flame.polygon('9,29 4,22 6,17 10,19 12,10 15,6 18,12 22,7 27,13 28,20 25,27 19,30', yellow.light);
  });
  addPart(canvas, chilli => {
    // Tapers from 9 pixels at the stem to 1 at the tip. The stem follows, to cover the blunt end.
    chilli.stroke('20,15 20,26 5,25', 9, 1, red.mid);
    inflate(chilli, red, 4);
  });
  addPart(canvas, stem => stem.stroke('20,12 20,9 24,8', 4.4, 2.4, leaf.light));
}

/** The cone's tip is the arrow's. */
function drawIce(canvas: Canvas): void {
  addPart(canvas, arrow => {
    drawFeathers(arrow, aslant, 5, pink);
    arrow.stroke(aslant('0,0 8,0'), 2.4, 2.4, wood.shine);
  });
  addPart(canvas, cone => {
    cone.polygon(aslant('14,-7 31,0 14,7'), orange.light);
    cone.over('any', () => {
      // The lines run from -8 to 8 across, wider than the cone's 7, and on past its tip; only what
      // falls on the cone is kept.
      for (let along = 10; along < 40; along += 5) {
        cone.stroke(aslant(`${along},-8 ${along + 10},8`), 1, 1, orange.dark);
        cone.stroke(aslant(`${along},8 ${along + 10},-8`), 1, 1, orange.dark);
      }
    });
  });
  addPart(canvas, ice => {
    // One point goes in, so one comes out, at about 15.1,16.9; the 0,0 is a mere default. The ball
    // covers 4.5 to 18.5 along the axis and hides both the shaft's end at 8 and the cone's open
    // edge at 14.
    const [[x, y] = [0, 0]] = aslant('11.5,0');
    // The ramp is moved a step lighter. The new shades must follow the spread, or water's own
    // would replace them.
    globe(ice, { ...water, mid: water.light, light: water.shine, dark: water.mid }, x, y, 7);
  });
}

function drawRain(canvas: Canvas): void {
  for (const [x, y] of points('8,25 24,25 16,30')) {
    addPart(canvas, arrow => {
      // Ends at y - 2, two pixels past the head's notch at y - 4, so shaft and head join. The
      // cloud, painted last, covers the upper ends at 8.
      arrow.rect(x - 1, 8, 2, y - 10, wood.shine);
      arrow.polygon(`${x - 4},${y - 6} ${x},${y - 4} ${x + 4},${y - 6} ${x},${y + 1}`, steel.light);
    });
  }
  addPart(canvas, puffs => {
    for (const puff of rounds('7,10,5.6 15,7,6.4 24,9,6.4')) puffs.ellipse(...puff, cloud.mid);
    // Closes the gaps between the puffs and gives them one flat underside before they are shaded
    // together.
    puffs.roundRect(2, 9, 28, 7, 3, cloud.mid);
    inflate(puffs, cloud, 5);
  });
}

export const pictures = iconsOf({
  sk_espadada: drawCut,
  sk_redemoinho: drawWhirl,
  sk_investida: drawCharge,
  sk_grito: drawShout,
  sk_martelo: drawMallet,
  sk_flechada: drawShot,
  sk_multiflecha: drawFan,
  sk_cambalhota: drawChilli,
  sk_sorvete: drawIce,
  sk_chuva: drawRain,
});
