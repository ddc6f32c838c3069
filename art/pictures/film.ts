// The opening film: the lighthouse on its island in the sky, with its colours and without, the storm, and the lamp's
// crystal in its three pieces.

import { type Canvas, layer } from '../canvas';
import { type Color, palette, type Ramp } from '../palette';
import { ball, bevel, inflate, seededChance } from '../shading';
import { drawCrown, rounds } from './foliage';
import { addPart, drawFacets, type Facets } from './part';
import type { Picture } from './picture';

const {
  blue,
  brick,
  cloud,
  earth,
  gold,
  grass,
  green,
  leaf,
  pink,
  plum,
  red,
  sand,
  steel,
  stone,
  violet,
  wood,
  yellow,
} = palette;

function scene(key: string, width: number, height: number, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'filme', key, width, height, draw };
}

const island = { width: 208, height: 156 } as const;
/** Where the lighthouse stands. */
const middle = 104;
const lawn = 104;

function drawIsland(canvas: Canvas): void {
  addPart(canvas, drawRock);
  addPart(canvas, part => {
    drawCrown(part, leaf, rounds('34,84,13,11 52,87,10,9 44,78,11,9'), 5, 4);
    part.rect(42, 94, 4, 12, wood.dark);
  });
  addPart(canvas, drawHouse);
  addPart(canvas, drawTower);
  addPart(canvas, drawLawn);
  drawGarden(canvas);
}

/** Layers of earth over blocks of stone that narrow to a point. */
function drawRock(rock: Canvas): void {
  for (const [path, ramp] of blocks) {
    addPart(rock, block => {
      block.polygon(path, ramp.mid);
      inflate(block, ramp, 7, { lightAbove: 0.78, darkBelow: 0.44 });
    });
  }
  const chance = seededChance(8);
  rock.over([earth.mid], () => {
    for (let i = 0; i < 18; i++) {
      const x = Math.floor(16 + chance() * 170);
      rock.rect(x, Math.floor(113 + chance() * 12), 3 + Math.floor(chance() * 5), 2, earth.dark);
    }
  });
}

const blocks = [
  ['62,120 98,120 92,150 80,144 68,140', stone],
  ['126,120 164,120 156,138 140,144 130,138', stone],
  ['88,118 134,118 126,146 110,155 98,150', stone],
  ['34,116 72,116 66,134 50,136 42,126', stone],
  ['12,106 196,106 186,120 168,124 150,121 134,127 116,123 98,129 80,122 62,127 44,121 24,119', earth],
] as const;

/** Grass that hangs over the edge in tufts. */
function drawLawn(part: Canvas): void {
  part.roundRect(6, lawn, 196, 9, 4, grass.mid);
  for (let x = 10; x < 198; x += 7) part.ellipse(x, lawn + 8, 4, 2.5 + ((x * 5) % 3), grass.mid);
  part.over([grass.mid], () => {
    part.rect(6, lawn, 196, 3, grass.light);
    part.rect(6, lawn, 196, 1, grass.shine);
  });
  part.over([grass.mid], () => part.rect(0, lawn + 8, island.width, 8, grass.dark));
}

function drawGarden(canvas: Canvas): void {
  const petals = [pink.mid, yellow.mid, red.mid, cloud.light, violet.light];
  for (const [i, x] of [18, 27, 62, 71, 80, 128, 136, 181, 190].entries()) {
    canvas.rect(x, lawn - 3, 1, 4, leaf.dark);
    canvas.rect(x - 1, lawn - 5, 3, 2, petals[i % petals.length] ?? yellow.mid);
    canvas.set(x, lawn - 5, yellow.shine);
  }
}

/** Where Tiri lives. */
function drawHouse(house: Canvas): void {
  house.rect(148, 84, 28, 22, sand.light);
  house.rect(172, 84, 4, 22, sand.mid);
  house.polygon('143,86 181,86 172,72 152,72', red.mid);
  house.over([red.mid], () => {
    for (let y = 75; y < 86; y += 4) house.rect(140, y, 44, 1, red.dark);
    house.rect(140, 72, 44, 1, red.light);
  });
  house.rect(166, 66, 5, 8, brick.mid);
  house.rect(166, 66, 5, 2, cloud.light);
  house.roundRect(153, 92, 8, 14, 3, wood.dark);
  house.set(159, 99, gold.light);
  house.rect(164, 90, 8, 8, wood.dark);
  house.rect(165, 91, 6, 6, yellow.light);
  house.rect(165, 94, 6, 1, wood.dark);
  house.rect(168, 91, 1, 6, wood.dark);
}

/** Its bands have the four colours that it keeps. */
const bands: readonly (readonly [y: number, ramp: Ramp])[] = [
  [88, red],
  [74, yellow],
  [60, green],
  [46, blue],
];

function drawTower(tower: Canvas): void {
  tower.polygon(`${middle - 9},38 ${middle + 9},38 ${middle + 16},112 ${middle - 16},112`, cloud.mid);
  for (const [y, ramp] of bands) {
    tower.over([cloud.mid], () => tower.rect(0, y, island.width, 7, ramp.mid));
    shadeRound(tower, ramp, y, 7);
  }
  shadeRound(tower, cloud, 38, 74);
  tower.roundRect(middle - 5, 94, 10, 18, 4, wood.dark);
  tower.rect(middle + 2, 102, 1, 2, gold.light);
  for (const y of [68, 54]) {
    tower.roundRect(middle - 2, y, 5, 6, 2, plum.mid);
    tower.rect(middle - 1, y + 1, 2, 3, yellow.light);
  }
  drawLamp(tower);
}

/** Light on the left of the tower, shade on its right. */
function shadeRound(tower: Canvas, ramp: Ramp, top: number, height: number): void {
  tower.over([ramp.mid], () => {
    for (let y = top; y < top + height; y++) {
      const half = 9 + ((y - 38) / 74) * 7;
      tower.rect(Math.round(middle - half), y, 5, 1, ramp.light);
      tower.rect(Math.round(middle + half * 0.45), y, 20, 1, ramp.dark);
    }
  });
}

function drawLamp(tower: Canvas): void {
  tower.rect(middle - 13, 35, 26, 4, wood.mid);
  tower.rect(middle - 13, 35, 26, 1, wood.light);
  tower.rect(middle - 8, 20, 16, 15, yellow.light);
  tower.ellipse(middle, 27.5, 5, 6, yellow.shine);
  for (const x of [-8, -3, 2, 7]) tower.rect(middle + x, 20, 1, 15, plum.mid);
  for (let x = -13; x < 13; x += 4) tower.rect(middle + x, 31, 1, 4, wood.dark);
  tower.rect(middle - 13, 31, 26, 1, wood.light);
  tower.polygon(`${middle - 11},20 ${middle + 11},20 ${middle + 3},9 ${middle - 3},9`, red.mid);
  tower.over([red.mid], () => {
    tower.rect(middle - 11, 9, 8, 11, red.light);
    tower.rect(middle + 4, 9, 8, 11, red.dark);
  });
  tower.ellipse(middle, 7, 2.6, 2.6, gold.light);
}

/** What is left of a picture without its colours: their light, in cold greys, and a lamp that is out. */
function fade(canvas: Canvas): void {
  canvas.over('any', () => {
    const before = canvas.copy();
    canvas.fill((x, y) => {
      const color = before.get(x, y);
      return color ? grayOf(color) : undefined;
    });
  });
}

function grayOf(color: Color): Color {
  const [r = 0, g = 0, b = 0] = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16));
  const light = 0.3 * r + 0.59 * g + 0.11 * b;
  const tone = (share: number, base: number): string =>
    Math.round(base + share * light)
      .toString(16)
      .padStart(2, '0');
  return `#${tone(0.66, 16)}${tone(0.66, 14)}${tone(0.7, 26)}`;
}

/** Puffs of a storm, lit from below by what it brings. */
function drawStorm(canvas: Canvas): void {
  const puffs = rounds('20,44,20,13 150,44,22,13 46,28,24,21 84,22,26,21 122,29,23,20 86,46,66,11');
  for (const puff of puffs) canvas.ellipse(...puff, plum.mid);
  inflate(canvas, plum, 9, { lightAbove: 0.62, darkBelow: 0.3 });
  canvas.over([plum.dark], () => canvas.rect(0, 50, canvas.width, 10, violet.deep));
}

/** The colours that the lamp paints into the sky, from above. */
const lightColors = [red.light, yellow.light, green.light, blue.light] as const;

/** Which of them shines at a place of a cone that begins at the left: its axis lies at `axis`, its edges rise by `slope`. */
function lightAt(x: number, y: number, axis: number, slope: number): Color {
  const up = (y - axis) / (2 + slope * x);
  const place = Math.floor(((up + 1) / 2) * lightColors.length);
  return lightColors[Math.max(0, Math.min(lightColors.length - 1, place))] ?? yellow.mid;
}

/** A cone of light in all colours that thins out step by step. */
function drawBeam(canvas: Canvas): void {
  canvas.polygon('0,27 0,31 132,58 132,0', (x, y) => {
    const left = 1 - Math.floor(x / 12) / 11;
    const opacity = Math.round(215 * left ** 1.2);
    return `${lightAt(x, y, 29, 27 / 132)}${opacity.toString(16).padStart(2, '0')}`;
  });
}

const rays = { width: 160, height: 31 } as const;
/** In which order the four pixels of a square go as the light gets thinner. */
const thinning = [0, 2, 3, 1] as const;

/** The light on both sides of a lamp, for a place without see-through colours. */
function drawRays(canvas: Canvas): void {
  const half = rays.width / 2;
  for (let x = 8; x < half; x++) {
    const reach = 2 + (13 * x) / half;
    for (let y = Math.ceil(15 - reach); y <= 15 + reach; y++) {
      const order = thinning[(x % 2) + 2 * (y % 2)] ?? 0;
      if (order < Math.floor((5 * x) / half - 2.2)) continue;
      const color = lightAt(x, y, 15, 13 / half);
      canvas.set(half + x, y, color);
      canvas.set(half - 1 - x, y, color);
    }
  }
}

/** Lightning from a portal on the right. */
function drawBolt(canvas: Canvas): void {
  const path = [
    [108, 26],
    [84, 10],
    [89, 21],
    [57, 8],
    [63, 21],
    [29, 9],
    [35, 22],
    [5, 18],
  ] as const;
  for (const [width, color] of [
    [7, violet.light],
    [3, yellow.shine],
  ] as const) {
    for (const [i, [x, y]] of path.entries()) {
      const [toX, toY] = path[i + 1] ?? [x, y];
      canvas.stroke(`${x},${y} ${toX},${toY}`, width, width, color);
    }
  }
}

const lamp = { width: 132, height: 176 } as const;

/** The room at the top of the lighthouse, from near. */
function drawLampRoom(canvas: Canvas): void {
  addPart(canvas, roof => {
    roof.polygon('8,34 124,34 84,6 48,6', red.mid);
    bevel(roof, red, 2, 4);
    roof.ellipse(66, 6, 5, 5, ball(gold, 66, 6, 5, 5));
  });
  for (const x of [18, 106]) {
    addPart(canvas, post => {
      post.rect(x, 34, 8, 90, steel.mid);
      bevel(post, steel, 2, 3);
    });
  }
  addPart(canvas, beam => {
    beam.rect(14, 34, 104, 6, steel.mid);
    bevel(beam, steel, 1, 2);
  });
  addPart(canvas, floor => {
    floor.rect(4, 122, 124, 12, wood.mid);
    bevel(floor, wood, 2, 4);
    for (const x of [30, 56, 82, 108]) floor.rect(x, 124, 1, 8, wood.dark);
  });
  addPart(canvas, foot => {
    foot.polygon('46,122 86,122 78,112 54,112', gold.mid);
    bevel(foot, gold, 1, 2);
  });
  addPart(canvas, wall => {
    wall.rect(14, 134, 104, 50, cloud.mid);
    wall.rect(14, 144, 104, 18, blue.mid);
    for (const ramp of [cloud, blue]) {
      wall.over([ramp.mid], () => {
        wall.rect(14, 134, 26, 50, ramp.light);
        wall.rect(90, 134, 28, 50, ramp.dark);
      });
    }
  });
}

const gem = { width: 50, height: 66 } as const;

const gemFacets: Facets = [
  ['25,2 48,33 25,64 2,33', 'mid'],
  ['25,2 25,17 13,33 2,33', 'shine'],
  ['48,33 25,64 25,49 37,33', 'dark'],
  ['25,17 37,33 25,49 13,33', 'light'],
  ['2,33 13,33 25,49 25,64', 'mid'],
];

/** Together the three pieces are the whole crystal. */
const shards = [
  '0,0 50,0 50,26 34,30 27,24 17,31 0,27',
  '0,27 17,31 27,24 24,40 29,50 25,66 0,66',
  '50,26 34,30 27,24 24,40 29,50 25,66 50,66',
];

function drawShard(canvas: Canvas, outline: string): void {
  const whole = layer(gem.width, gem.height, part => {
    drawFacets(part, yellow, gemFacets);
    part.outline();
  });
  canvas.polygon(outline, (x, y) => whole.get(x, y));
}

export const pictures: Picture[] = [
  scene('film_island', island.width, island.height, drawIsland),
  scene('film_island_gray', island.width, island.height, canvas => {
    drawIsland(canvas);
    fade(canvas);
  }),
  scene('film_storm', 172, 58, drawStorm),
  scene('film_beam', 132, 58, drawBeam),
  scene('film_bolt', 114, 32, drawBolt),
  scene('film_rays', rays.width, rays.height, drawRays),
  scene('film_lamp', lamp.width, lamp.height, drawLampRoom),
  ...shards.map((outline, i) =>
    scene(`film_shard_${i + 1}`, gem.width, gem.height, canvas => drawShard(canvas, outline)),
  ),
];
