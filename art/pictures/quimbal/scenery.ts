// What stands in the valley. A hero is 48 pixels high. The camera looks down on all of it, which takes a third of its
// height: so it is drawn that much taller, with few details, and runs on into the ground.

import { type Canvas, layer, points } from '../../canvas';
import { lighter, outlineColor, palette } from '../../palette';
import { ball, bevel, inflate } from '../../shading';
import { drawCrown, rounds } from '../foliage';
import { drawWedge } from '../gameSigns';
import { addPart } from '../part';
import type { Picture } from '../picture';
import { drawOre } from './goods';
import { type Draw, globe } from './icon';
import { drawFlame, drawMatch } from './match';
import { drawStool } from './stool';

/**
 * Builds the pictures that stand in the valley, each entry of the table giving a key, the size
 * that shows, and the function that paints it. All go through standing, which lets a drawing run
 * on below the picture's lower edge and then cuts it there. Inside a drawing, parts go from back
 * to front, so that a later one hides the raw ends of those before it. Flames, match, stool, ore
 * and cheese come from shared helpers, and a change to those shows here too.
 */
const { blue, cloud, gold, grass, leaf, red, sand, soil, steel, stone, water, wood } = palette;

/**
 * The drawing gets a layer 12 rows higher than the picture, and whatever falls into these rows is
 * lost. The gravestone shows 46 rows of 58, while its slab goes down to 60, so no lower edge
 * appears. A drawing that asks for canvas.height gets the larger number.
 */
function standing(key: string, width: number, height: number, draw: Draw): Picture {
  const whole = (canvas: Canvas): void => canvas.blit(layer(width, height + 12, draw), 0, 0);
  return { folder: 'quimbal', key, width, height, draw: whole };
}

/** Who lies here had ears, and liked fish. */
function drawGravestone(canvas: Canvas): void {
  addPart(canvas, slab => {
    // The dip between 11,8 and 21,8 leaves two peaks at the top, which are the ears. The fish is
    // painted after the shading, so its marks stay flat and dark as if carved.
    slab.polygon('2,60 2,14 3,1 11,8 21,8 29,1 30,14 30,60', stone.light);
    inflate(slab, lighter(stone), 4);
    slab.rect(9, 22, 14, 4, stone.deep);
    slab.polygon('5,14 12,24 5,34', stone.deep);
    for (const x of [12, 16]) slab.rect(x, 16, 2, 16, stone.deep);
    slab.ellipse(23, 24, 5, 7, stone.deep);
    slab.rect(23, 20, 2, 3, stone.light);
  });
  addPart(canvas, moss => {
    moss.polygon('1,70 1,40 6,37 12,41 18,38 25,42 31,38 31,70', grass.dark);
    moss.rect(4, 40, 5, 2, grass.light);
    moss.rect(20, 41, 4, 2, grass.light);
  });
}

/** Sticks of ice lollies. */
function drawCross(canvas: Canvas): void {
  addPart(canvas, post => {
    post.roundRect(12, 1, 8, 80, 4, wood.light);
    bevel(post, lighter(wood), 1, 2);
  });
  addPart(canvas, beam => {
    beam.roundRect(1, 13, 30, 11, 4, wood.light);
    bevel(beam, lighter(wood), 1, 2);
  });
  // Comes last, since it has to cross both sticks: its strokes meet at about 15.5,18, near the
  // middle of the joint.
  addPart(canvas, string => {
    string.stroke('11,11 20,25', 2.4, 2.4, cloud.light);
    string.stroke('20,11 11,25', 2.4, 2.4, cloud.light);
  });
}

function drawBarrel(canvas: Canvas): void {
  addPart(canvas, barrel => {
    barrel.polygon('4,9 28,9 31,20 31,34 28,44 28,60 4,60 4,44 1,34 1,20', wood.mid);
    for (const x of [10, 16, 22]) barrel.rect(x, 9, 1, 50, wood.dark);
    bevel(barrel, wood, 2, 3);
    // The hoops are painted 32 wide from 0, though the barrel is narrower at those heights.
    // Painting only over what is there trims them to its bulge. They follow the bevel to keep
    // their own steel shading.
    barrel.over('any', () => {
      for (const y of [19, 35]) {
        barrel.rect(0, y, 32, 4, steel.mid);
        barrel.rect(0, y, 12, 1, steel.shine);
        barrel.rect(23, y, 10, 4, steel.dark);
      }
    });
  });
  addPart(canvas, lid => {
    lid.ellipse(16, 8.5, 13, 7.5, wood.light);
    lid.ellipse(16, 9, 10, 5, wood.mid);
    lid.rect(8, 8, 16, 1, wood.dark);
  });
}

/** A box with a button for a lock. */
function drawCrate(canvas: Canvas): void {
  addPart(canvas, box => {
    box.rect(2, 16, 34, 50, wood.mid);
    for (const y of [26, 34]) box.rect(2, y, 34, 1, wood.dark);
    bevel(box, wood, 2, 2);
  });
  for (const x of [2, 31]) {
    addPart(canvas, corner => {
      corner.rect(x, 16, 5, 50, wood.light);
      corner.rect(x + 3, 16, 2, 50, wood.mid);
    });
  }
  // One pixel wider than the box on both sides, and painted after the corners to cover their tops,
  // which start at 16 while the lid reaches 19.
  addPart(canvas, lid => {
    lid.polygon('5,1 33,1 37,15 37,19 1,19 1,15', wood.light);
    lid.rect(1, 15, 36, 4, wood.mid);
    for (const [x, y, length] of [
      [7, 5, 24],
      [5, 10, 28],
    ] as const) {
      lid.rect(x, y, length, 1, wood.mid);
    }
  });
  addPart(canvas, lock => {
    globe(lock, gold, 19, 21, 5, 6.4);
    for (const [x, y] of points('16,18 20,18 16,22 20,22')) lock.rect(x, y, 2, 2, gold.deep);
  });
}

/** Matches among pebbles. */
function drawCampfire(canvas: Canvas): void {
  for (const path of ['8,46 32,34', '36,46 12,34']) {
    addPart(canvas, match => {
      match.stroke(path, 5, 5, sand.mid);
      bevel(match, sand, 1, 2);
    });
  }
  // A negative sink raises the tip, which lies at foot - 22 + sink: 16 and 14 for the outer
  // flames, 5 for the middle one. That one comes last to stand in front, and the pebbles then
  // cover the feet.
  drawFlame(canvas, 14, 40, [-2, -2]);
  drawFlame(canvas, 30, 40, [2, -4]);
  drawFlame(canvas, 22, 45, [0, -18]);
  for (const [x, y] of points('5,45 13,48 22,49 31,48 39,45')) {
    addPart(canvas, pebble => pebble.ellipse(x, y, 4.4, 4.8, ball(stone, x, y, 4.4, 4.8)));
  }
}

function drawSignpost(canvas: Canvas): void {
  addPart(canvas, post => {
    post.roundRect(15, 1, 8, 90, 3, wood.mid);
    bevel(post, wood, 1, 2);
  });
  addPart(canvas, board => {
    board.polygon('2,7 30,7 39,18 30,29 2,29', wood.light);
    bevel(board, lighter(wood), 1, 2);
  });
  addPart(canvas, cheese => drawWedge(cheese, 10, 10, 9));
}

/** A mouse hole, and behind it another place. */
function drawPortal(canvas: Canvas): void {
  addPart(canvas, arch => {
    // The radius is half the width, 26 of 52, which makes the top a half circle. The lower corners
    // would be round as well, but lie far below the cut.
    arch.roundRect(2, 5, 52, 120, 26, stone.mid);
    inflate(arch, stone, 4);
    for (const [x, y] of points('0,44 0,62 4,24 43,24 46,44 46,62'))
      arch.over('any', () => arch.rect(x, y, 10, 1, stone.deep));
  });
  // A layer of its own, so that the glow is trimmed to the hole and not to the stones already
  // painted. The hole leaves 8 pixels of arch at either side.
  const hole = layer(canvas.width, canvas.height, part => {
    part.roundRect(10, 14, 36, 120, 18, blue.dark);
    part.over('any', () => {
      part.ellipse(28, 50, 16, 30, blue.mid);
      part.ellipse(28, 51, 12, 23, water.light);
      part.ellipse(28, 52, 7, 15, water.shine);
    });
    part.outline();
  });
  canvas.blit(hole, 0, 0);
  addPart(canvas, keystone => {
    keystone.polygon('18,1 38,1 35,18 21,18', stone.light);
    drawWedge(keystone, 22, 3);
  });
}

/** As wide as a block: side by side, its bars join. */
function drawFence(canvas: Canvas): void {
  for (const y of [13, 26]) {
    // Ink goes above and below the bar but not at its ends. Bar and ink fill all 32 pixels, or a
    // line would show at each joint between blocks.
    canvas.rect(0, y - 1, 32, 7, outlineColor);
    canvas.rect(0, y, 32, 5, wood.mid);
    canvas.rect(0, y, 32, 1, wood.light);
  }
  // Sticks of 8 pixels stand 16 apart. From 28 to the next block's first stick at 32 + 4 there are
  // 8 free pixels again, so a row of blocks looks even.
  for (const x of [4, 20]) {
    addPart(canvas, stick => {
      stick.roundRect(x, 1, 8, 80, 4, wood.light);
      bevel(stick, lighter(wood), 1, 2);
    });
  }
}

function drawOreRock(canvas: Canvas): void {
  drawOre(canvas, 1.35);
  addPart(canvas, heap => {
    heap.ellipse(7, 37, 7, 6, soil.mid);
    heap.ellipse(24, 38, 8, 7, soil.mid);
    heap.rect(4, 37, 24, 20, soil.mid);
    inflate(heap, soil, 4);
  });
}

function drawAppleTree(canvas: Canvas): void {
  addPart(canvas, trunk => {
    trunk.polygon('25,50 35,50 36,68 42,78 42,99 18,99 18,78 24,68', wood.mid);
    bevel(trunk, wood, 2, 3);
  });
  addPart(canvas, crown => {
    drawCrown(crown, leaf, rounds('15,38,13,16 45,38,13,16 30,44,16,15 30,20,18,18'), 6.5, 4);
    for (const [x, y] of points('14,33 30,17 45,31 23,47 40,50')) {
      // A dark oval one pixel larger than the apple sets it off from the leaves.
      crown.ellipse(x, y, 5, 6, leaf.deep);
      crown.ellipse(x, y, 4, 5, ball(red, x, y, 4, 5));
      crown.rect(x - 2, y - 3, 1, 2, red.shine);
    }
  });
}

/**
 * The sizes belong to the coordinates in the drawings. The torch has its foot at 65 and a length
 * of 34, so the flame starts at 33 and its tip reaches 33 - 22 - 6 = 5, inside the 64 rows shown.
 */
export const pictures: readonly Picture[] = [
  standing('rpg_lapide', 32, 46, drawGravestone),
  standing('rpg_cruz', 32, 54, drawCross),
  standing('rpg_barril', 32, 47, drawBarrel),
  standing('rpg_caixote', 38, 44, drawCrate),
  standing('rpg_fogueira', 44, 53, drawCampfire),
  standing('rpg_placa', 41, 55, drawSignpost),
  standing('rpg_tocha', 20, 64, canvas => drawMatch(canvas, 10, 65, [0, -6], 34)),
  standing('rpg_portal', 56, 84, drawPortal),
  standing('rpg_cerca', 32, 42, drawFence),
  standing('rpg_banquinho', 32, 43, canvas => drawStool(canvas, 1.4)),
  standing('rpg_minerio', 32, 42, drawOreRock),
  standing('rpg_macieira', 60, 82, drawAppleTree),
];
