// The banner of the arithmetic school: the heroine and two pupils on the meadow before the house. Buttons and a speech
// bubble lie over its sides, so nothing happens there; a low banner shows only the middle of its height.

import { type Canvas, layer } from '../canvas';
import { type Color, palette, type Ramp } from '../palette';
import { seededChance } from '../shading';
import { type AnimalName, animals } from './animals';
import { both, cheeks, eyes, middle, puff, size } from './faces';
import { addPart } from './part';
import type { Picture } from './picture';

/**
 * Paints one banner from back to front: sky, three hills, tree, house, then the two pupils and the
 * heroine. The landscape goes onto the banner in its own coordinates, while each figure is drawn
 * on a small sheet by `place`, outlined there and set down with its feet on a given row. Figures
 * are built from the back forwards as well, so the order of the calls decides what covers what.
 * All positions are fixed numbers that fit together: whoever moves a hill has to move what stands
 * on it.
 */
const { blue, cloud, coral, earth, gold, lawn, leaf, pink, red, sand, skin, violet, water, wood, yellow } = palette;

const width = 480;
const height = 200;

function drawSky(canvas: Canvas): void {
  const bands: readonly Color[] = ['#8fd6f6', '#a2def7', '#b6e6f8', '#caeef8', '#dff5f6'];
  // Each band is 26 rows high. From row 130 on the division gives 5 or more, and the minimum keeps
  // the last colour.
  canvas.fill((_, y) => bands[Math.min(bands.length - 1, Math.floor(y / 26))]);
  for (const [x, y, scale] of [
    [66, 62, 1.1],
    [188, 26, 0.7],
    [404, 44, 1.2],
  ] as const) {
    // One set of four puffs serves all clouds, with offsets and radii scaled alike. At scale 0.7
    // the first puff of the second cloud lies at 174,28.8 and is 7 by 4.48 in radius.
    for (const [dx, dy, radius] of [
      [-20, 4, 8],
      [-7, -2, 13],
      [9, 1, 10],
      [21, 5, 7],
    ] as const) {
      canvas.ellipse(x + dx * scale, y + dy * scale, radius * scale * 1.25, radius * scale * 0.8, '#effaf9');
    }
  }
}

/** Hills behind hills, each a little greener; only the nearest has an edge of light. */
function drawMeadow(canvas: Canvas): void {
  // Every column is filled from the hill's top to the bottom of the banner, so the hills must come
  // from far to near. The top strays from `level` by at most 1.25 times `rise`: the nearest hill
  // stays between rows 129 and 139. Without an `edge` the three upper rows get the hill's own
  // colour and do not show.
  const hill = (level: number, rise: number, shift: number, color: Color, edge = color): void => {
    for (let x = 0; x < width; x++) {
      const top = Math.round(level - Math.sin((x + shift) / 62) * rise - Math.sin((x + shift) / 27) * rise * 0.25);
      canvas.rect(x, top, 1, height - top, color);
      canvas.rect(x, top, 1, 3, edge);
    }
  };
  hill(106, 9, 40, '#b4e4a4');
  hill(119, 7, 190, '#98d874');
  hill(134, 4, 300, lawn.light, lawn.shine);
  const chance = seededChance(7);
  for (let i = 0; i < 70; i++) {
    // Row 146 is below the lowest top of the nearest hill and its edge of light, so tufts never
    // hang in the air. The blossoms below go on with the same `chance`; another number of tufts
    // would move them all.
    const [x, y] = [Math.floor(chance() * width), 146 + Math.floor(chance() * 50)];
    canvas.rect(x, y, 1, 3, lawn.mid);
    canvas.rect(x + 2, y + 1, 1, 2, lawn.mid);
  }
  const petals = [cloud.light, pink.light, yellow.light];
  for (let i = 0; i < 16; i++) {
    const [x, y] = [Math.floor(chance() * width), 150 + Math.floor(chance() * 42)];
    const color = petals[i % petals.length] ?? cloud.light;
    canvas.rect(x - 1, y, 3, 1, color);
    canvas.rect(x, y - 1, 1, 3, color);
    canvas.set(x, y, gold.mid);
  }
}

/**
 * `y` is the top of the trunk, not its foot, which is 18 rows lower. The crown follows and covers
 * the first rows of the trunk.
 */
function drawTree(canvas: Canvas, x: number, y: number): void {
  addPart(canvas, part => part.rect(x - 3, y, 6, 18, wood.mid));
  addPart(canvas, part => {
    puff(part, leaf, crown => {
      crown.ellipse(x, y - 10, 15, 14, leaf.mid);
      crown.ellipse(x - 8, y - 3, 10, 9, leaf.mid);
      crown.ellipse(x + 8, y - 3, 10, 9, leaf.mid);
    });
  });
}

/** A red roof with a bell, a clock and open doors. */
function drawHouse(canvas: Canvas, x: number, y: number): void {
  // `x` is the middle of the house and `y` the row just below its walls. The tower comes first
  // because the roof, painted last, hides its foot: the tower ends at `y - 40`, the roof begins at
  // `y - 46`.
  addPart(canvas, tower => {
    tower.rect(x - 7, y - 62, 14, 22, sand.shine);
    tower.rect(x + 4, y - 62, 3, 22, sand.mid);
    tower.rect(x - 4, y - 58, 8, 12, wood.deep);
    tower.polygon(
      [
        [x - 3, y - 48],
        [x - 2, y - 55],
        [x + 2, y - 55],
        [x + 3, y - 48],
      ],
      gold.light,
    );
    tower.polygon(
      [
        [x - 11, y - 61],
        [x, y - 74],
        [x + 11, y - 61],
      ],
      red.mid,
    );
  });
  addPart(canvas, walls => {
    walls.rect(x - 34, y - 28, 68, 28, sand.shine);
    walls.rect(x + 28, y - 28, 6, 28, sand.mid);
    walls.rect(x - 34, y - 3, 68, 3, earth.light);
    for (const left of [x - 28, x + 14]) {
      walls.rect(left, y - 22, 13, 13, wood.mid);
      walls.rect(left + 1, y - 21, 11, 11, water.light);
      walls.rect(left + 6, y - 21, 1, 11, wood.mid);
      walls.rect(left + 1, y - 16, 11, 1, wood.mid);
    }
    walls.roundRect(x - 8, y - 22, 16, 26, 6, wood.dark);
    // The doorway is rounded at all corners and drawn 4 rows too long; `null` takes these rows
    // away again, and most of the lower rounding with them. This relies on the part having a sheet
    // of its own, as it would otherwise cut into the meadow.
    walls.rect(x - 8, y, 16, 4, null);
  });
  addPart(canvas, roof => {
    roof.polygon(
      [
        [x - 40, y - 26],
        [x - 28, y - 46],
        [x + 28, y - 46],
        [x + 40, y - 26],
      ],
      red.mid,
    );
    // The rows are as wide as the banner, but `over` lets them touch only what the roof has
    // painted, so they end at its slanting sides without any reckoning.
    roof.over('any', () => {
      for (const row of [y - 40, y - 33]) roof.rect(0, row, width, 1, red.dark);
      roof.rect(0, y - 46, width, 2, red.light);
      roof.rect(0, y - 28, width, 2, red.dark);
    });
  });
}

/** The heroine from the front: her leaves, her scarf, one hand up. */
function drawGirl(canvas: Canvas): void {
  // The row where the body begins; whatever is below the head counts from it. The boots end at 64
  // + 47 + 9 = 120, the height that `drawHero` passes to `place`, and the two must stay equal.
  const low = 64;
  both(at => puff(canvas, wood, boot => boot.roundRect(at(8) - 6, low + 47, 12, 9, 4, wood.light), 3));
  both(at => puff(canvas, skin, leg => leg.rect(at(8) - 3, low + 36, 6, 13, skin.light), 3));
  puff(canvas, cloud, arm => arm.stroke(`${middle + 11},${low + 8} ${middle + 18},${low + 22}`, 8, 7, cloud.mid), 4);
  puff(canvas, skin, hand => hand.ellipse(middle + 19, low + 26, 4.5, 4.5, skin.light), 3);
  // Comes after legs and lowered arm, so that it covers their upper ends. Its corners are plain
  // numbers around 32 and do not follow `middle`.
  puff(
    canvas,
    violet,
    tunic =>
      tunic.polygon(
        [
          [20, low],
          [44, low],
          [51, low + 39],
          [13, low + 39],
        ],
        violet.mid,
      ),
    8,
  );
  canvas.over([violet.mid, violet.light, violet.dark], () => canvas.rect(0, low + 35, size, 2, violet.shine));
  puff(
    canvas,
    leaf,
    sprout => {
      sprout.stroke(`${middle},14 ${middle},7`, 3, 3, leaf.mid);
      sprout.ellipse(middle - 7, 6, 7, 4, leaf.mid);
      sprout.ellipse(middle + 7, 5, 7, 3.6, leaf.mid);
    },
    3,
  );
  // The hair lies behind the face but in front of the sprout, whose foot at row 14 vanishes under
  // it.
  puff(canvas, wood, back => {
    back.ellipse(middle, 36, 27, 25, wood.mid);
    back.ellipse(middle - 22, 52, 7, 8, wood.mid);
    back.ellipse(middle + 22, 52, 7, 8, wood.mid);
  });
  canvas.ellipse(middle, 42, 22, 19, skin.light);
  // The fringe: three locks over the forehead.
  canvas.over([skin.light], () => {
    canvas.ellipse(middle - 14, 24, 13, 9, wood.mid);
    canvas.ellipse(middle + 3, 23, 11, 8, wood.mid);
    canvas.ellipse(middle + 18, 25, 9, 9, wood.mid);
  });
  eyes(canvas, { x: 11, y: 43, width: 3.8, height: 5 });
  cheeks(canvas, 16, 51);
  canvas.over('any', () => {
    canvas.ellipse(middle, 53, 5.5, 4.5, coral.deep);
    // Skin over the upper part of the dark ellipse leaves a mouth that is flat above and round
    // below; the tongue goes into what remains.
    canvas.rect(middle - 6, 48, 12, 4, skin.light);
    canvas.rect(middle - 2, 55, 4, 2, coral.mid);
  });
  puff(
    canvas,
    yellow,
    scarf => {
      scarf.roundRect(middle - 15, low - 3, 30, 8, 4, yellow.mid);
      scarf.roundRect(middle + 4, low, 8, 19, 3, yellow.mid);
    },
    4,
  );
  // She waves.
  puff(
    canvas,
    cloud,
    arm =>
      arm.stroke(`${middle - 12},${low + 9} ${middle - 21},${low + 10} ${middle - 24},${low - 3}`, 8, 7, cloud.mid),
    4,
  );
  puff(canvas, skin, hand => hand.ellipse(middle - 24, low - 9, 5, 5.5, skin.light), 3);
}

/** A pupil: his big head on a small body that sits in the grass. */
function drawPupil(canvas: Canvas, name: AnimalName, fur: Ramp, shirt: Ramp): void {
  // The feet reach down to 90 + 5 = 95, the height given to `place`. The head comes last and
  // covers the top of the body.
  both(at => puff(canvas, fur, foot => foot.ellipse(at(10), 90, 7, 5, fur.mid), 4));
  puff(canvas, shirt, body => body.ellipse(middle, 72, 17, 18, shirt.mid), 7);
  both(at => puff(canvas, fur, arm => arm.stroke(`${at(14)},66 ${at(17)},78`, 8, 8, fur.mid), 4));
  addPart(canvas, head => animals[name](head));
}

/** Its feet stand at `ground`. */
function place(canvas: Canvas, x: number, ground: number, tall: number, draw: (canvas: Canvas) => void): void {
  // The second outline goes round the first and makes the edge two pixels wide; the two extra rows
  // give it room under the feet. `x` is the left side of the sheet, not the figure's middle. With
  // `ground` 182 and `tall` 95 the sheet starts at row 87. The patch of shade goes down first, so
  // the feet stand on it.
  const figure = layer(size, tall + 2, part => {
    draw(part);
    part.outline();
    part.outline();
  });
  canvas.ellipse(x + middle, ground - 2, 28, 5, lawn.mid);
  canvas.blit(figure, x, ground - tall);
}

function drawHero(canvas: Canvas): void {
  drawSky(canvas);
  drawMeadow(canvas);
  drawTree(canvas, 336, 96);
  drawHouse(canvas, 175, 108);
  place(canvas, 139, 182, 95, pupil => drawPupil(pupil, 'bear', earth, blue));
  place(canvas, 276, 182, 95, pupil => drawPupil(pupil, 'panda', cloud, red));
  place(canvas, 208, 178, 120, drawGirl);
}

export const pictures: Picture[] = [{ folder: 'school', key: 'hero', width, height, draw: drawHero }];
