// Signs of things, houses and places that are drawn flat: at this size that tells more than a photograph, or there is no
// model.

import { points } from '../../canvas';
import { type Color, outlineColor, palette, type Ramp } from '../../palette';
import { cross, type Draw, dots, lit } from './flat';

const {
  blue,
  brick,
  cloud,
  coral,
  earth,
  gold,
  green,
  leaf,
  orange,
  pink,
  plum,
  red,
  sand,
  skin,
  steel,
  violet,
  water,
  wood,
  yellow,
} = palette;

const envelope =
  (seal?: Color): Draw =>
  c => {
    lit(c, cloud, part => part.rect(1, 3, 14, 10, cloud.mid));
    c.line(2, 4, 7, 8, cloud.deep);
    c.line(13, 4, 8, 8, cloud.deep);
    if (seal) c.rect(6, 7, 4, 3, seal);
  };

const medal =
  (ramp: Ramp): Draw =>
  c => {
    c.polygon('2,1 6,1 10,8 6,8', blue.mid);
    c.polygon('14,1 10,1 6,8 10,8', red.mid);
    lit(c, ramp, part => part.ellipse(8, 10.5, 4.5, 4.5, ramp.mid));
    c.rect(7, 9, 2, 3, ramp.shine);
  };

/** A house from the front: as many rows of windows as fit. */
const building =
  (wall: Ramp, top: Color, mark?: Draw): Draw =>
  c => {
    lit(c, wall, part => part.rect(2, 2, 12, 13, wall.mid));
    c.rect(1, 1, 14, 2, top);
    for (const y of mark ? [9] : [4, 7, 10]) for (const x of [4, 7, 10]) c.rect(x, y, 2, 2, water.light);
    c.rect(7, 12, 2, 3, wood.deep);
    mark?.(c);
  };

const town: Draw = c => {
  lit(c, violet, part => part.rect(1, 6, 5, 9, violet.mid));
  lit(c, blue, part => part.rect(5, 1, 6, 14, blue.mid));
  lit(c, coral, part => part.rect(10, 5, 5, 10, coral.mid));
  for (const y of [3, 6, 9]) c.rect(7, y, 2, 2, yellow.light);
  for (const y of [8, 11]) {
    c.rect(3, y, 1, 2, yellow.light);
    c.rect(12, y, 1, 2, yellow.light);
  }
};

/** Sea and land: paper would be lost on the buttons, which are as yellow. */
const chart: Draw = c => {
  c.polygon('1,4 5.5,2 5.5,13 1,15', water.light);
  c.polygon('5.5,2 10.5,4 10.5,15 5.5,13', water.mid);
  c.polygon('10.5,4 15,2 15,13 10.5,15', water.light);
  c.over([water.light, water.mid], () => {
    c.polygon('1,11 3,8 8,10 8,15 1,15', leaf.light);
    c.polygon('7,6 10,4 15,3 15,10 11,10 8,8', leaf.light);
  });
  cross(c, 10, 5, 2, red.mid);
};

const pane: Draw = c => {
  lit(c, wood, part => part.rect(1, 1, 14, 14, wood.mid));
  c.rect(3, 3, 10, 10, water.light);
};

export const objects: Readonly<Record<string, Draw>> = {
  '📋': c => {
    lit(c, wood, part => part.rect(2, 2, 12, 13, wood.mid));
    c.rect(4, 4, 8, 9, cloud.light);
    c.rect(5, 1, 6, 3, steel.light);
    for (const y of [6, 8, 10]) c.rect(5, y, 6, 1, steel.mid);
  },
  '🗺': chart,
  '✏': c => {
    c.polygon('3,10 10,3 13,6 6,13', yellow.mid);
    c.polygon('10,3 12,1 15,4 13,6', pink.mid);
    c.polygon('3,10 6,13 1.5,14.5', sand.light);
    c.set(2, 13, outlineColor);
  },
  '📧': envelope(blue.mid),
  '💌': envelope(red.mid),
  '🥇': medal(gold),
  '🥈': medal(steel),
  '🥉': medal(brick),
  '⏳': c => {
    c.polygon('3,2 13,2 9,8 13,14 3,14 7,8', water.light);
    c.polygon('5,5 11,5 8,8', sand.mid);
    c.polygon('8,10 11.6,14 4.4,14', sand.mid);
    c.rect(2, 1, 12, 2, wood.mid);
    c.rect(2, 13, 12, 2, wood.mid);
  },
  '🕐': c => {
    c.ellipse(8, 8, 7, 7, cloud.light);
    c.line(8, 8, 8, 3, outlineColor);
    c.line(8, 8, 11, 8, outlineColor);
  },
  '🌐': c => {
    lit(c, water, part => part.ellipse(8, 8, 7, 7, water.mid));
    c.polygon('3,4 8,2 9,6 6,9 3,8', green.mid);
    c.polygon('9,9 14,8 12,13 9,13', green.mid);
  },
  '📡': c => {
    lit(c, steel, part => {
      part.polygon('2,3 13,13 8,15 3,12 1,7', steel.mid);
      part.rect(4, 13, 6, 2, steel.mid);
    });
    c.line(8, 8, 12, 4, red.mid);
    c.ellipse(12.5, 3.5, 1.8, 1.8, red.mid);
  },
  '🎵': c => {
    lit(c, violet, part => {
      part.ellipse(4, 12, 2.8, 2.4, violet.mid);
      part.ellipse(11.5, 11, 2.8, 2.4, violet.mid);
      part.rect(5, 3, 2, 9, violet.mid);
      part.rect(12, 2, 2, 9, violet.mid);
      part.rect(5, 2, 9, 3, violet.mid);
    });
  },
  '📱': c => {
    lit(c, plum, part => part.roundRect(4, 1, 8, 14, 1.5, plum.mid));
    c.rect(5, 3, 6, 8, water.light);
    c.rect(7, 12, 2, 1, cloud.light);
  },
  '📲': c => {
    objects['📱']?.(c);
    c.polygon('6,5 10,5 8,9', green.dark);
  },
  '🎮': c => {
    lit(c, violet, part => {
      part.roundRect(1, 4, 14, 7, 3, violet.mid);
      part.ellipse(4, 10.5, 3, 3.4, violet.mid);
      part.ellipse(12, 10.5, 3, 3.4, violet.mid);
    });
    c.rect(3, 7, 3, 1, cloud.shine);
    c.rect(4, 6, 1, 3, cloud.shine);
    c.rect(10, 6, 2, 2, yellow.mid);
  },
  '🕹': c => {
    lit(c, plum, part => part.roundRect(2, 10, 12, 5, 1, plum.light));
    c.rect(7, 5, 2, 6, steel.light);
    c.ellipse(8, 4, 3, 3, red.mid);
  },
  '🖼': c => {
    pane(c);
    c.polygon('3,13 7,7 11,13', leaf.mid);
    c.rect(10, 4, 2, 2, yellow.mid);
  },
  '🪟': c => {
    pane(c);
    c.rect(7, 3, 2, 10, wood.mid);
    c.rect(3, 7, 10, 2, wood.mid);
  },
  '🏢': building(steel, steel.dark),
  '🏨': building(coral, red.dark),
  '🏥': building(cloud, red.mid, c => {
    c.rect(7, 3, 2, 5, red.mid);
    c.rect(5, 5, 6, 1, red.mid);
  }),
  '🏩': building(pink, red.mid, c => {
    c.polygon('5,5 7,3.6 8,5 9,3.6 11,5 8,8.6', red.mid);
  }),
  '🏙': town,
  '🚏': c => {
    c.rect(7, 8, 2, 7, steel.mid);
    lit(c, blue, part => part.roundRect(2, 1, 12, 8, 1, blue.mid));
    c.rect(4, 3, 8, 3, cloud.light);
    c.rect(5, 6, 2, 1, outlineColor);
    c.rect(10, 6, 2, 1, outlineColor);
  },
  '🛣': c => {
    c.polygon('6,1 10,1 15,15 1,15', plum.light);
    for (const [y, height] of [
      [2, 2],
      [6, 3],
      [11, 4],
    ] as const)
      c.rect(7, y, 2, height, yellow.light);
  },
  '🛤': c => {
    for (const y of [2, 5, 9, 13])
      c.rect(1 + Math.round((13 - y) / 5), y, 14 - 2 * Math.round((13 - y) / 5), 2, wood.mid);
    c.polygon('5,1 7,1 5,15 2.6,15', steel.light);
    c.polygon('9,1 11,1 13.4,15 11,15', steel.light);
  },
  '🍽': c => {
    c.ellipse(8, 8, 5, 5, cloud.light);
    c.ellipse(8, 8, 3, 3, cloud.dark);
    c.rect(1, 2, 1, 12, steel.light);
    c.rect(13, 2, 2, 6, steel.light);
    c.rect(14, 8, 1, 6, steel.light);
  },
  '👕': c => {
    lit(c, blue, part => part.polygon('5,1.5 11,1.5 15.4,5 13,8 11.6,7 11.6,14.6 4.4,14.6 4.4,7 3,8 0.6,5', blue.mid));
    c.rect(7, 1, 2, 2, outlineColor);
  },
  '🛟': c => {
    c.ellipse(8, 8, 7, 7, (x, y) => (x < 8 === y < 8 ? red.mid : cloud.light));
    c.ellipse(8, 8, 3, 3, null);
  },
  '💰': c => {
    lit(c, earth, part => {
      part.ellipse(8, 10, 6.4, 5, earth.mid);
      part.polygon('5,1 11,1 10,4 13,8 3,8 6,4', earth.mid);
    });
    c.rect(6, 4, 4, 1, red.mid);
    c.ellipse(8, 10.5, 3, 3, gold.mid);
    c.rect(7, 9, 2, 3, gold.shine);
  },
  '🎈': c => {
    lit(c, red, part => part.ellipse(8, 6, 5, 5.4, red.mid));
    c.stroke('8,11 6,13 8,15', 1, 1, plum.light);
  },
  '🎀': c =>
    lit(c, pink, part => {
      part.polygon('1,3 8,7 15,3 15,12 8,8 1,12', pink.mid);
      part.rect(6, 5, 4, 5, pink.mid);
    }),
  '🍪': c => {
    lit(c, earth, part => part.ellipse(8, 8, 7, 7, earth.light));
    dots(c, '5,4 10,5 4,9 8,9 11,10', wood.deep);
  },
  '🍀': c => {
    c.stroke('8,8 9,12 12,15', 1.4, 1, leaf.dark);
    lit(c, green, part => {
      for (const [x, y] of points('5,5 11,5 5,10 11,10')) part.ellipse(x, y, 3.4, 3, green.mid);
    });
  },
  '🍂': c => {
    lit(c, orange, part => part.polygon('2,3 9,1 14,6 13,12 7,12 2,9', orange.mid));
    c.line(4, 4, 14, 14, brick.dark);
  },
  '🎋': c => {
    for (const x of [3, 7, 11]) {
      lit(c, green, part => part.rect(x, 1, 3, 14, green.mid));
      for (const y of [4, 9, 13]) c.rect(x, y - (x % 4 === 3 ? 0 : 2), 3, 1, leaf.dark);
    }
  },
  '🪸': c =>
    lit(c, pink, part => {
      part.stroke('8,15 8,8 8,2', 3, 2.4, pink.mid);
      part.stroke('8,12 3,11 3,5', 2.4, 2.2, pink.mid);
      part.stroke('8,11 13,10 13,4', 2.4, 2.2, pink.mid);
    }),
  '🪤': c => {
    lit(c, wood, part => part.polygon('1,9 15,9 15,14 1,14', wood.mid));
    c.stroke('3,9 3,2 13,2 13,9', 1.6, 1.6, steel.light);
    c.polygon('6,9 10,6 10,9', yellow.mid);
  },
  '🕸': c => {
    for (const [x, y] of points('1,1 8,1 1,8 1,15')) c.line(x, y, 16 - x, 16 - y, cloud.light);
    c.stroke('3,8 3,3 8,3 13,3', 1, 1, cloud.light);
    c.stroke('13,8 13,13 8,13 3,13', 1, 1, cloud.light);
  },
  '🎣': c => {
    c.line(2, 14, 12, 2, wood.light);
    c.line(12, 2, 12, 10, steel.light);
    c.stroke('12,10 12,13 9,12', 1, 1, steel.light);
  },
  '📯': c => {
    lit(c, gold, part => {
      part.ellipse(6, 8, 5, 5, gold.mid);
      part.polygon('8,10 15,6 15,14.6', gold.mid);
    });
    c.ellipse(6, 8, 2, 2, outlineColor);
  },
  '🔱': c =>
    lit(c, gold, part => {
      part.rect(7, 1, 2, 14, gold.mid);
      part.rect(2, 2, 2, 6, gold.mid);
      part.rect(12, 2, 2, 6, gold.mid);
      part.rect(2, 7, 12, 2, gold.mid);
    }),
  '📍': c => {
    c.polygon('4,8 12,8 8,15.4', red.mid);
    lit(c, red, part => part.ellipse(8, 6, 5, 5, red.mid));
    c.rect(7, 5, 2, 2, cloud.shine);
  },
  '🏄': c => {
    c.polygon('1,13 4,11 15,11 12,14', yellow.mid);
    c.line(8, 10, 6, 8, skin.mid);
    c.rect(7, 4, 3, 5, red.mid);
    c.rect(7, 1, 3, 3, skin.mid);
    c.line(3, 5, 13, 5, skin.mid);
  },
  '🏊': c => {
    c.ellipse(10, 6, 3, 3, skin.mid);
    c.stroke('2,8 4,4 8,8', 2, 2, skin.mid);
    c.rect(1, 10, 14, 4, (x, y) => ((x + y) % 5 < 2 ? water.light : water.mid));
  },
  '🦈': c => {
    lit(c, steel, part => part.polygon('3,11 7,4 12,1.4 11,6 13,11', steel.mid));
    c.rect(1, 11, 14, 3, (x, y) => ((x + y) % 5 < 2 ? water.light : water.mid));
  },
  '🚜': c => {
    c.rect(7, 1, 7, 7, red.dark);
    c.rect(8, 3, 4, 4, water.light);
    c.rect(3, 3, 1, 4, steel.dark);
    lit(c, red, part => part.rect(1, 6, 9, 5, red.mid));
    for (const [x, y, size] of [
      [10.5, 10.5, 4.5],
      [3.5, 12.5, 2.5],
    ] as const) {
      c.ellipse(x, y, size, size, plum.dark);
      c.ellipse(x, y, size / 2.2, size / 2.2, yellow.mid);
    }
  },
  // The farm's loader: it lifts its bucket before it.
  '🏗': c => {
    c.rect(9, 1, 6, 6, yellow.dark);
    c.rect(10, 3, 3, 3, water.light);
    lit(c, yellow, part => part.rect(7, 7, 8, 4, yellow.mid));
    c.stroke('9,8 7,5 5,6', 1.6, 1.6, orange.mid);
    lit(c, steel, part => part.polygon('1,3 3,3 3,6 6,6 6,9 3,9 1,7', steel.mid));
    for (const x of [6.5, 12.5]) {
      c.ellipse(x, 12.5, 2.5, 2.5, plum.dark);
      c.ellipse(x, 12.5, 1.2, 1.2, cloud.light);
    }
  },
  '🚤': c => {
    lit(c, red, part => part.polygon('1,8 15,7 12,12 3,12', red.mid));
    c.polygon('6,7.6 8,4 11,4 11,7.6', water.light);
    c.rect(1, 12, 14, 2, (x, y) => ((x + y) % 5 < 2 ? water.light : water.mid));
  },
  '🏝': c => {
    c.ellipse(8, 13, 7, 2.4, water.mid);
    c.ellipse(8, 12, 5, 2, sand.mid);
    c.stroke('8,12 7,8 9,5', 2, 1.6, wood.mid);
    for (const path of ['9,5 4,2 2,6', '9,5 14,2 15,6', '9,5 8,0 5,1', '9,5 11,0 14,1']) c.stroke(path, 2, 1, leaf.mid);
  },
  '🏘': c => {
    for (const [x, ramp] of [
      [1, red],
      [8, blue],
    ] as const) {
      c.rect(x + 1, 8, 5, 7, cloud.light);
      c.polygon(
        [
          [x - 0.4, 8.6],
          [x + 3.5, 2.6],
          [x + 7.4, 8.6],
        ],
        ramp.mid,
      );
      c.rect(x + 2, 11, 2, 4, wood.mid);
    }
  },
  '🦪': c => {
    lit(c, violet, part => part.ellipse(8, 9, 7, 5.4, violet.mid));
    c.ellipse(8, 8, 4.4, 3, cloud.light);
    c.ellipse(8, 8, 1.6, 1.6, pink.shine);
  },
  '🐚': c => objects['🦪']?.(c),
};
