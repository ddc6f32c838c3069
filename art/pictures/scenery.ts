// Scenery. What stands on the ground reaches the lowest row; what hangs in the sky has no outline.

import { type Canvas, drawnRows, layer, type Point, points } from '../canvas';
import { type Color, outlineColor, palette, type Ramp } from '../palette';
import { ball, bevel, inflate, seededChance } from '../shading';
import { drawCrown, type Round, rounds } from './foliage';
import { layInFront } from './part';
import type { Picture } from './picture';

/**
 * Builds the list of scenery pictures, each a key, a size and a function that paints it. Things
 * with a foot in the ground mostly go through `standing`, which gives the drawing 12 spare rows
 * below the picture, while flowers and rocks are spelled out in letters with their outline
 * included. Painted things follow one order: shapes in a ramp's middle tone, then shading, then
 * whatever lies in front, and the outline last. Random grass comes from fixed seeds, so a strip
 * looks the same each time it is drawn.
 */
const { blue, cloud, gold, grass, green, leaf, orange, pink, plum, red, soil, stone, violet, wood, yellow } = palette;

function scenery(key: string, width: number, height: number, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'decoracao', key, width, height, draw };
}

/** Draws on a taller sheet whose lower end is cut off, so that shading and outline run on into the ground. */
function standing(key: string, width: number, height: number, draw: (canvas: Canvas) => void): Picture {
  // Inside `draw`, `canvas.height` is 12 more than the picture's height. The stump, 18 high, is
  // painted on 30 rows; its outline closes below row 18 and is lost there, so no line separates it
  // from the ground.
  return scenery(key, width, height, canvas => canvas.blit(layer(width, height + 12, draw), 0, 0));
}

/**
 * `x` is the trunk's middle and `foot` the row where the picture ends. The roots start 7 rows
 * above the foot, spread 6 pixels to each side and go on 12 rows below it, as many as `standing`
 * adds; the two twelves belong together.
 */
function drawTrunk(canvas: Canvas, x: number, top: number, foot: number, width: number): void {
  const half = width / 2;
  canvas.rect(x - half, top, width, foot - top + 12, wood.mid);
  canvas.polygon(
    `${x - half},${foot - 7} ${x - half - 6},${foot} ${x - half - 6},${foot + 12} ${x},${foot + 12}`,
    wood.mid,
  );
  canvas.polygon(
    `${x + half},${foot - 7} ${x + half + 6},${foot} ${x + half + 6},${foot + 12} ${x},${foot + 12}`,
    wood.mid,
  );
  bevel(canvas, wood, 2, 3);
}

/** The crown's shadow on the trunk. */
function shadeTrunk(canvas: Canvas, below: number): void {
  // `over` limits the paint to these two wood tones, so a rectangle as wide as the canvas darkens
  // nothing but the trunk. It has to follow `drawTrunk`, whose bevel makes the light tone, and
  // come before the crown, which then covers its upper part.
  canvas.over([wood.light, wood.mid], () => canvas.rect(0, 0, canvas.width, below, wood.dark));
}

/** Round puffs over a flat foot. */
function drawCloud(canvas: Canvas, puffs: readonly Round[]): void {
  const middles = puffs.map(([x]) => x);
  // The foot runs only from the leftmost to the rightmost middle of a puff, so the outer puffs
  // still round off the ends. In `deco_cloud_1` it starts at 10, is 27 wide and fills rows 21 to
  // 24. At least one puff is needed, as the minimum of none is infinite.
  const left = Math.min(...middles);
  for (const puff of puffs) canvas.ellipse(...puff, cloud.mid);
  canvas.rect(left, canvas.height - 4, Math.max(...middles) - left, 4, cloud.mid);
  // Shading waits until puffs and foot are one shape; done puff by puff, it would show every seam.
  inflate(canvas, cloud, 8, { lightAbove: 0.48, darkBelow: 0.1 });
}

function drawGrassStrip(canvas: Canvas, seed: number, blossoms: readonly [x: number, color: Color][] = []): void {
  const chance = seededChance(seed);
  const { width, height } = canvas;
  const blade = (x: number, tall: number, ramp: [edge: Color, body: Color]): void => {
    // Blades shrink towards both ends of the strip and have full height from 9 pixels inwards. At
    // x = 2 the factor is 5/12, so a blade of 5 comes to 2 rows, which is also the least allowed.
    const atEnds = Math.min(1, (Math.min(x, width - x) + 3) / 12);
    const top = height - Math.max(2, Math.round(tall * atEnds));
    const lean = chance() * 4 - 2;
    canvas.polygon(`${x - 2},${height} ${x + lean - 0.5},${top} ${x + lean + 0.5},${top} ${x + 2},${height}`, ramp[1]);
    // The edge follows the blade's left side. The back row passes the same colour twice and so
    // shows none.
    canvas.line(Math.floor(x - 1.5), height - 1, Math.floor(x + lean - 0.5), top, ramp[0]);
  };
  // The dark, taller blades come first, and the lighter ones stand in front, in the gaps between
  // them: 4, 9, 14 against 2, 7, 12. Both loops draw from one `chance`, two numbers a blade, so
  // another width or step changes the blades that follow too.
  for (let x = 4; x < width - 3; x += 5) blade(x, 6 + chance() * 3, [grass.dark, grass.dark]);
  for (let x = 2; x < width - 1; x += 5) blade(x, 4 + chance() * 3, [grass.light, grass.mid]);
  // Blossoms come last so that no blade hides them. The head fills rows 0 to 2 and the stem starts
  // right below it.
  for (const [x, color] of blossoms) {
    canvas.line(x, 3, x, height - 1, grass.dark);
    canvas.blit(drawnRows(['.#.', '#y#', '.#.'], { '#': color, y: yellow.shine }), x - 1, 0);
  }
}

function flower(key: string, petals: Ramp, rows: readonly string[]): Picture {
  // Only `l`, `m` and `d` follow the petals' ramp; the other letters mean the same in every
  // flower. The rows must be ten of nine letters to fit the fixed size.
  const legend = {
    o: plum.deep,
    l: petals.light,
    m: petals.mid,
    d: petals.dark,
    y: yellow.mid,
    Y: yellow.shine,
    b: wood.dark,
    B: wood.mid,
    g: grass.dark,
    G: grass.light,
  };
  return scenery(key, 9, 10, canvas => canvas.blit(drawnRows(rows, legend), 0, 0));
}

/** A stone with some green on it, letter by letter as wide as the rows are. */
function rock(key: string, rows: readonly string[]): Picture {
  const { dark: d, mid: m, light: l, shine: s } = stone;
  const drawn = drawnRows(rows, { o: outlineColor, d, m, l, s, g: grass.mid, G: grass.light });
  // Needs no `standing`: the lowest row of letters has no closing line, so the rock is already
  // open towards the ground.
  return scenery(key, drawn.width, drawn.height, canvas => canvas.blit(drawn, 0, 0));
}

function drawCactus(canvas: Canvas): void {
  canvas.stroke('6,20 6,30', 7, 7, green.mid);
  canvas.stroke('6,30 9,34 19,34', 7, 7, green.mid);
  canvas.stroke('32,14 32,24', 7, 7, green.mid);
  canvas.stroke('32,24 29,28 19,28', 7, 7, green.mid);
  inflate(canvas, green, 4);
  // Both arms end at x = 19, the middle of the trunk. The trunk is shaded on its own and laid in
  // front, which hides those joints and keeps its roundness apart from theirs.
  layInFront(canvas, trunk => {
    trunk.stroke('19,11 19,62', 12, 12, green.mid);
    inflate(trunk, green, 6);
  });
  for (const [x, y] of points('16,14 21,19 16,25 21,32 16,38 21,44 5,22 31,17')) canvas.rect(x, y, 1, 3, green.shine);
  canvas.ellipse(19, 5, 4, 3, ball(pink, 19, 5, 4, 3));
  canvas.rect(18, 4, 2, 2, yellow.light);
  canvas.outline();
}

function drawSun(canvas: Canvas): void {
  const centerX = 44.5;
  const centerY = 50;
  const at = (angle: number, reach: number): Point => [
    centerX + Math.cos(angle) * reach,
    centerY + Math.sin(angle) * reach,
  ];
  // The centre lies on the lower edge of the picture, so the angles from pi to two pi give the
  // half that shows: ray 0 points left, 5 straight up, 10 right. Even rays reach 44, odd ones 39.
  // They begin at 31, while the disc ends at 27, which leaves a ring of sky between.
  for (let ray = 0; ray <= 10; ray++) {
    const angle = Math.PI * (1 + ray / 10);
    canvas.polygon([at(angle - 0.12, 31), at(angle, ray % 2 ? 39 : 44), at(angle + 0.12, 31)], gold.light);
  }
  canvas.ellipse(centerX, centerY, 27, 27, ball(yellow, centerX, centerY, 27, 27, { lightAbove: 0.9, darkBelow: 0.1 }));
  for (const x of [35, 51]) {
    canvas.ellipse(x + 1.5, 37, 2, 3, wood.deep);
    canvas.set(x + 1, 35, yellow.shine);
  }
  canvas.stroke('40,42 44.5,47 49,42', 1, 1, wood.deep);
  for (const x of [30.5, 58.5]) canvas.ellipse(x, 42, 3, 2, orange.light);
}

function drawCarrot(canvas: Canvas): void {
  for (const frond of ['11,12 7,10 3,6', '11,12 15,10 19,6', '11,12 9,8 8,3', '11,12 13,8 14,3'])
    canvas.stroke(frond, 2, 4, green.mid);
  inflate(canvas, green, 2);
  canvas.ellipse(11, 17, 6.5, 7, ball(orange, 11, 17, 6.5, 7));
  canvas.rect(6, 16, 4, 1, orange.dark);
  canvas.rect(12, 18, 4, 1, orange.dark);
  // The mound comes after the carrot and hides it from about row 21 down, so the carrot seems to
  // be stuck in the soil.
  layInFront(canvas, mound => {
    mound.ellipse(11, 28, 10, 7, soil.mid);
    inflate(mound, soil, 4);
  });
  canvas.outline();
}

function drawStump(canvas: Canvas): void {
  drawTrunk(canvas, 13, 5, 18, 16);
  canvas.rect(9, 11, 1, 5, wood.dark);
  canvas.rect(14, 12, 1, 4, wood.dark);
  // This ellipse reaches one row lower than the pale one over it, and that row remains as the rim
  // of the cut. Both hide the trunk's straight top at row 5.
  canvas.ellipse(13, 5, 9, 4, wood.dark);
  canvas.ellipse(13, 4.5, 9, 3.5, wood.shine);
  canvas.ellipse(13, 4.5, 5.5, 2, wood.light);
  canvas.ellipse(13, 4.5, 3.5, 1, wood.shine);
  canvas.outline();
}

function drawVine(canvas: Canvas): void {
  const blade = drawnRows(['..dd', '.lmd', 'lmmd', 'lmd.', 'md..'], { l: leaf.shine, m: leaf.mid, d: leaf.dark });
  // Leaves repeat every 12 rows, the mirrored ones 6 rows later. A height of 48 holds four full
  // rounds, so pieces set one above the other carry on the same rhythm; the last leaf ends exactly
  // on row 47.
  for (let y = 1; y < canvas.height; y += 12) {
    canvas.blit(blade, 0, y);
    canvas.blit(blade, 4, y + 6, { flipX: true });
  }
  // The stem follows the leaves and covers the inner column of each, which ties them to it.
  for (let y = 0; y < canvas.height; y++) {
    canvas.set(3, y, leaf.light);
    canvas.set(4, y, leaf.dark);
  }
}

export const pictures: Picture[] = [
  standing('deco_tree_1', 96, 78, canvas => {
    drawTrunk(canvas, 48, 46, 78, 14);
    shadeTrunk(canvas, 60);
    drawCrown(canvas, leaf, rounds('25,39,21,14 70,39,21,14 48,42,22,14 65,22,20,15 29,22,20,15 47,18,20,13'), 6.5, 1);
    // The dark disc is one pixel larger than the apple and leaves a ring of shade that sets it off
    // from the leaves.
    for (const [x, y] of points('24,27 45,23 67,28 36,43 75,42')) {
      canvas.ellipse(x, y, 5, 5, leaf.deep);
      canvas.ellipse(x, y, 4, 4, ball(red, x, y, 4, 4));
      canvas.set(x - 2, y - 2, red.shine);
    }
    canvas.outline();
  }),
  standing('deco_tree_2', 72, 66, canvas => {
    drawTrunk(canvas, 36, 40, 66, 10);
    shadeTrunk(canvas, 51);
    drawCrown(canvas, pink, rounds('18,32,14,10 54,32,14,10 36,35,16,10 48,19,15,11 24,17,16,12'), 5.5, 2);
    canvas.outline();
  }),
  standing('deco_bush_1', 47, 15, canvas => {
    // The middles of the outer puffs lie on the picture's last row, so their lower halves fall
    // into the part that is cut off and the bush sits flat.
    drawCrown(canvas, leaf, rounds('9,14,7,7 38,14,8,8 30,12,9,9 18,12,10,9'), 4, 3);
    canvas.outline();
  }),
  standing('deco_bush_2', 24, 13, canvas => {
    drawCrown(canvas, leaf, rounds('16,11,7,7 9,10,7,7'), 4, 5);
    for (const [x, y] of points('6,6 12,8 17,6 9,11')) canvas.rect(x, y, 2, 2, red.mid);
    canvas.outline();
  }),
  standing('deco_cactus', 38, 50, drawCactus),
  scenery('deco_cloud_1', 47, 25, canvas =>
    drawCloud(canvas, rounds('10,18,10,7 37,18,10,7 19,11,10,11 31,13,9,10 24,19,16,6')),
  ),
  scenery('deco_cloud_2', 64, 14, canvas =>
    drawCloud(canvas, rounds('14,10,14,4 49,10,15,4 27,7,13,7 41,8,11,6 32,11,24,3')),
  ),
  scenery('deco_cloud_3', 112, 52, canvas =>
    drawCloud(canvas, rounds('18,38,18,13 94,39,18,12 40,23,20,22 65,20,20,20 82,30,17,17 56,42,44,10')),
  ),
  flower('deco_flower_1', pink, [
    '..oo.oo..',
    '.ollollo.',
    'olllyllmo',
    '.olyYymo.',
    'ollmymmdo',
    '.omdomdo.',
    '..oogoo..',
    '....g....',
    '.GG.g.GG.',
    '..GgggG..',
  ]),
  flower('deco_flower_2', red, [
    '.o..o..o.',
    'oloomoodo',
    'ollmmmddo',
    'ollmmmddo',
    'olmmmmddo',
    '.ommmddo.',
    '..oogoo..',
    '.G..g..G.',
    '.GG.g.GG.',
    '..GgggG..',
  ]),
  flower('deco_flower_3', violet, [
    '..ooooo..',
    '.olmlmlo.',
    'olmyyymdo',
    'ollyYymdo',
    'olmyyyddo',
    '.oldmdmo.',
    '..oogoo..',
    '....g.GG.',
    '.GG.gGG..',
    '..Gggg...',
  ]),
  scenery('deco_grass_1', 76, 9, canvas => drawGrassStrip(canvas, 1)),
  scenery('deco_grass_2', 75, 9, canvas =>
    drawGrassStrip(canvas, 2, [
      [16, pink.mid],
      [52, yellow.mid],
    ]),
  ),
  scenery('deco_grass_3', 76, 9, canvas => drawGrassStrip(canvas, 3, [[34, blue.mid]])),
  rock('deco_rock_1', [
    '.....ooooo....',
    '...ooGGGggo...',
    '..oGGgGglmdo..',
    '..ogslllmmdo..',
    '.osslllmmmddo.',
    '.osllmmmmmddo.',
    '.ollmmmmddooo.',
    'osllmmmddoslmo',
    'ollmmmmddollmo',
    'olmmmmdddolmdo',
  ]),
  rock('deco_rock_2', [
    '...ooooo......',
    '.oosslllooo...',
    'osssllmmmmdo..',
    'oslllmmmmddooo',
    'ollmmmmmdoGGgo',
    'olmmmmdddoGggo',
    'olmmmddddogggo',
  ]),
  standing('deco_stump', 26, 18, drawStump),
  scenery('deco_sun', 89, 50, drawSun),
  standing('deco_veg_1', 22, 26, drawCarrot),
  scenery('vine', 8, 48, drawVine),
];
