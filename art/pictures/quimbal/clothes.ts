// What the heroes wear, from head to foot.

import { type Canvas, layer, points } from '../../canvas';
import { lighter, palette } from '../../palette';
import { bevel, inflate } from '../../shading';
import { placeAt } from '../heroine/tools';
import { addPart } from '../part';
import { globe, iconsOf } from './icon';

const { blue, cloud, earth, gold, leaf, pink, plum, red, sand, steel, violet, wood, yellow } = palette;

/** The upper part of a thimble, 14 pixels wide and 12 high. */
export function drawDome(canvas: Canvas, left: number, top: number): void {
  // The rectangle is 20 high on a layer of 12, so its lower 8 rows with their round corners are
  // cut off and the dome ends in a straight edge. It gets no outline here; that is left to whoever
  // places it.
  const dome = layer(14, 12, part => {
    part.roundRect(0, 0, 14, 20, 6, steel.mid);
    inflate(part, steel, 6, { lightAbove: 0.74 });
    for (const [x, y] of points('5,3 9,3 3,6 7,6 11,6 5,9 9,9')) part.rect(x, y, 1, 1, steel.deep);
  });
  canvas.blit(dome, left, top);
}

function drawThimble(canvas: Canvas): void {
  addPart(canvas, dome => {
    dome.polygon('5,27 7,9 9,4 13,1 19,1 23,4 25,9 27,27', steel.mid);
    inflate(dome, steel, 9, { lightAbove: 0.74 });
    // The dimples are 5 columns apart and every second row is shifted, 11 and 16 against 9, 14 and
    // 19, as on a real thimble.
    for (const [x, y] of points('11,5 16,5 9,9 14,9 19,9 11,13 16,13 21,13 9,17 14,17 19,17')) {
      dome.rect(x, y, 2, 2, steel.deep);
    }
  });
  addPart(canvas, rim => {
    rim.roundRect(2, 22, 28, 8, 3, gold.mid);
    bevel(rim, gold, 2, 2);
  });
}

function drawAcornCap(canvas: Canvas): void {
  addPart(canvas, stem => {
    stem.stroke('16,12 16,7 20,4', 4, 4.4, wood.mid);
    bevel(stem, wood);
  });
  addPart(canvas, cap => {
    cap.ellipse(16, 23, 14, 15, earth.mid);
    // Wipes out everything from row 25 down and leaves a dome. This has to come before the
    // shading, which otherwise would round off the lower half too. The rim covers the cut.
    cap.rect(0, 25, 32, 20, null);
    inflate(cap, earth, 9, { lightAbove: 0.72 });
    // Only pixels already painted take colour, so the scales may run over the full width without
    // leaving the cap.
    cap.over('any', () => {
      for (let y = 10; y < 26; y += 4) {
        // Shifts every second row by 3, half of the 6 from scale to scale. In row 10 the half is
        // 5, which leaves 1 and starts at 0; in row 14 it is 7, which leaves 3 and starts at 3.
        for (let x = (y / 2) % 4 === 1 ? 0 : 3; x < 32; x += 6) {
          // A bar of three with one pixel raised at each end makes the lower edge of a scale.
          cap.rect(x, y, 3, 1, earth.deep);
          cap.set(x - 1, y - 1, earth.deep);
          cap.set(x + 3, y - 1, earth.deep);
        }
      }
    });
  });
  addPart(canvas, rim => {
    rim.roundRect(1, 23, 30, 6, 3, earth.dark);
    rim.rect(4, 24, 14, 1, earth.light);
  });
}

/** Its teeth all round, and the star of the lemonade. */
function drawBottleCap(canvas: Canvas): void {
  for (const path of ['9,8 1,3 1,29 9,24', '23,8 31,3 31,29 23,24']) {
    addPart(canvas, strap => strap.stroke(path, 3.4, 3.4, earth.light));
  }
  addPart(canvas, cap => {
    cap.ellipse(16, 16, 9.8, 9.8, red.mid);
    // Sixteen small circles, 22.5 degrees apart, have their centres on the cap's edge, so about
    // half of each sticks out as a tooth. They come before the shading, to be rounded together
    // with the cap.
    for (let tooth = 0; tooth < 16; tooth++) {
      const angle = (tooth / 16) * 2 * Math.PI;
      cap.ellipse(16 + 9.8 * Math.cos(angle), 16 + 9.8 * Math.sin(angle), 1.8, 1.8, red.mid);
    }
    inflate(cap, red, 4);
    cap.ellipse(16, 16, 8, 8, red.dark);
    // A little smaller than the dark disc and half a pixel to the right and down, so a dark
    // crescent stays at the upper left and the middle looks pressed in.
    cap.ellipse(16.5, 16.5, 7.5, 7.5, red.mid);
    cap.polygon('16,9 18,14 23,14 19,17 21,22 16,19 11,22 13,17 9,14 14,14', yellow.light);
  });
}

function drawSock(canvas: Canvas): void {
  addPart(canvas, sock => {
    sock.polygon('5,2 21,2 21,17 28,20 31,25 29,30 10,30 5,26', cloud.light);
    // Stripes, heel and toe are cut generously and reach past the sock; what is already painted
    // limits them to its shape.
    sock.over('any', () => {
      for (const y of [5, 13]) sock.rect(0, y, 32, 4, red.mid);
      sock.polygon('4,20 10,20 12,26 9,32 4,32', blue.mid);
      sock.polygon('26,17 32,17 32,32 23,32 23,24', blue.mid);
      sock.polygon('12,20 17,20 17,32 13,32', red.mid);
    });
    // Takes a bite out of each side between the stripes, to column 8 on the left and 18 on the
    // right, so that the leg narrows. As it happens inside the part, the outline follows the new
    // edge.
    for (const x of [4, 22]) sock.ellipse(x, 9.5, 4, 4, null);
  });
}

function drawTinGlove(canvas: Canvas): void {
  addPart(canvas, thumb => {
    thumb.stroke('24,19 28,13', 6, 5, steel.mid);
    inflate(thumb, steel, 3);
  });
  addPart(canvas, hand => {
    hand.roundRect(6, 1, 17, 22, 6, steel.mid);
    inflate(hand, steel, 4);
    // A dark row with a bright one right below it reads as a groove in the tin.
    for (const y of [7, 12]) {
      hand.rect(6, y, 17, 1, steel.deep);
      hand.rect(7, y + 1, 15, 1, steel.shine);
    }
  });
  addPart(canvas, cuff => {
    cuff.polygon('6,19 24,19 27,30 3,30', steel.mid);
    bevel(cuff, steel, 1, 2);
    // The printed band and its label are wider than the cuff in places and are held to its
    // slanting sides.
    cuff.over('any', () => {
      cuff.rect(0, 22, 32, 6, leaf.mid);
      cuff.rect(0, 22, 9, 6, leaf.light);
      cuff.rect(12, 23, 7, 4, yellow.light);
    });
  });
}

function drawMitten(canvas: Canvas): void {
  addPart(canvas, thumb => {
    thumb.stroke('23,19 28,12', 7, 6, red.mid);
    inflate(thumb, red, 3);
  });
  addPart(canvas, hand => {
    hand.roundRect(4, 1, 19, 26, 9, red.mid);
    inflate(hand, red, 5);
    for (const path of [
      '13,7 15,9 13,11 11,9',
      '8,12 10,14 8,16 6,14',
      '18,12 20,14 18,16 16,14',
      '13,15 15,17 13,19 11,17',
    ])
      hand.polygon(path, cloud.light);
  });
  addPart(canvas, cuff => {
    cuff.roundRect(3, 22, 21, 8, 3, cloud.light);
    // The lightened ramp goes with the light tone the cuff is filled with. The ribs come after it,
    // every third column from 6 to 21.
    bevel(cuff, lighter(cloud));
    for (let x = 6; x < 23; x += 3) cuff.rect(x, 24, 1, 5, cloud.dark);
  });
}

/** Half a walnut with the toes to the right, laced like a boot. */
function drawNutshell(canvas: Canvas): void {
  addPart(canvas, shell => {
    shell.polygon('3,10 16,10 20,14 27,15 31,20 30,26 24,30 8,30 3,26 1,18', earth.light);
    inflate(shell, lighter(earth), 9, { lightAbove: 0.78 });
    // The wrinkles lie on the shaded shell. The wool comes next and hides its upper edge, and the
    // laces go over everything.
    for (const path of [
      '3,16 5,22 4,26',
      '8,17 6,22 11,28',
      '13,17 12,22 17,27',
      '19,23 20,26 24,27',
      '26,19 24,22 28,24',
    ])
      shell.stroke(path, 1.4, 1.4, earth.dark);
  });
  addPart(canvas, wool => {
    wool.roundRect(1, 4, 18, 8, 4, cloud.light);
    bevel(wool, lighter(cloud), 1, 2);
  });
  addPart(canvas, laces => {
    laces.stroke('17,18 22,14', 2, 2, red.mid);
    laces.stroke('20,21 26,16', 2, 2, red.mid);
  });
}

/**
 * Turns a path in the sandal's own measures into one on the picture. There the sole lies flat,
 * with its length along x from 0 to 22, so the shapes below can be written without thinking of the
 * slant.
 */
const foot = placeAt([7, 27], 52);

function drawFlipFlop(canvas: Canvas): void {
  addPart(canvas, sole => {
    sole.stroke(foot('2,0 22,0'), 12, 15, blue.dark);
  });
  addPart(canvas, top => {
    // Two narrower than the sole at both ends, 10 and 13 against 12 and 15, and moved by 1.4, so
    // the blue shows as an edge, thicker on one side.
    top.stroke(foot('3,-1.4 22,-1.4'), 10, 13, sand.light);
  });
  addPart(canvas, strap => {
    // Both straps start from the same point near the toes, 22,-1.4, and part to the two sides of
    // the foot.
    strap.stroke(foot('22,-1.4 14,-8 9,-6'), 3, 3, yellow.mid);
    strap.stroke(foot('22,-1.4 14,5 9,4'), 3, 3, yellow.mid);
  });
}

function drawPullTab(canvas: Canvas): void {
  canvas.roundRect(8, 1, 16, 30, 8, steel.mid);
  inflate(canvas, steel, 3, { lightAbove: 0.7 });
  // Makes a real hole. The outline is drawn last, so that it also runs round the inside of it.
  canvas.ellipse(16, 11, 4.6, 6, null);
  canvas.roundRect(12, 21, 8, 6, 3, steel.dark);
  canvas.roundRect(13, 22, 6, 4, 2, steel.shine);
  canvas.outline();
}

function drawButton(canvas: Canvas): void {
  addPart(canvas, string => {
    string.ellipse(16, 12, 14, 9.8, pink.mid);
    // Wiping out a smaller ellipse leaves a thin ring. It only clears this part's own layer, and
    // the button then covers the lower side of the loop.
    string.ellipse(16, 12, 12, 8.6, null);
  });
  addPart(canvas, button => {
    globe(button, violet, 16, 20.5, 10);
    button.ellipse(16, 20.5, 7.4, 7.4, violet.dark);
    button.ellipse(16.5, 21, 6.8, 6.8, violet.mid);
    // Four holes, three pixels wide, with two free columns and rows between them for the thread.
    for (const x of [12, 17]) for (const y of [17, 22]) button.rect(x, y, 3, 3, plum.deep);
  });
}

export const pictures = iconsOf({
  it_dedal: drawThimble,
  it_bolota: drawAcornCap,
  it_tampinha: drawBottleCap,
  it_meia: drawSock,
  it_luva_lata: drawTinGlove,
  it_luva_la: drawMitten,
  it_bota_noz: drawNutshell,
  it_chinelo: drawFlipFlop,
  it_lacre: drawPullTab,
  it_botao: drawButton,
});
