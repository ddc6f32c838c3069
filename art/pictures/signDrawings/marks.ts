// Signs that are marks: hearts, arrows, warnings, the weather, and what buttons do.

import { layer, points } from '../../canvas';
import { outlineColor, palette, type Ramp } from '../../palette';
import { cross, type Draw, lit, turned } from './flat';

const { blue, cloud, gold, green, orange, pink, red, snow, steel, water, yellow } = palette;

export const heart =
  (ramp: Ramp): Draw =>
  c =>
    lit(c, ramp, (part, color) => {
      part.ellipse(5, 6, 4, 4, color);
      part.ellipse(11, 6, 4, 4, color);
      part.polygon('1.4,7.5 14.6,7.5 8,14.6', color);
    });

const arrowUp: Draw = c =>
  lit(c, blue, part => {
    part.polygon('8,1.5 14.5,8.5 1.5,8.5', blue.mid);
    part.rect(6, 8, 4, 6, blue.mid);
  });

/** Two half rounds that follow each other. */
const rounds =
  (ramp: Ramp): Draw =>
  c => {
    const half = layer(16, 16, part => {
      part.stroke('3,9 2,3 8,2 11,4', 2.4, 2.4, ramp.mid);
      part.polygon('9,1 14,6 8.5,7.5', ramp.mid);
    });
    lit(c, ramp, part => {
      part.blit(half, 0, 0);
      part.blit(half, 0, 0, { turns: 2 });
    });
  };

const plate =
  (ramp: Ramp, draw: Draw): Draw =>
  c => {
    lit(c, ramp, part => part.roundRect(1, 1, 14, 14, 3, ramp.mid));
    draw(c);
  };

const drops =
  (...places: readonly (readonly [x: number, y: number])[]): Draw =>
  c =>
    lit(c, water, part => {
      for (const [x, y] of places) {
        part.polygon(
          [
            [x, y - 4],
            [x + 2.4, y + 0.5],
            [x - 2.4, y + 0.5],
          ],
          water.mid,
        );
        part.ellipse(x, y + 1, 2.5, 2.4, water.mid);
      }
    });

const puffs =
  (ramp: Ramp, up = 0): Draw =>
  c =>
    lit(c, ramp, part => {
      part.ellipse(5, 9 - up, 4, 3.6, ramp.mid);
      part.ellipse(9, 7 - up, 4, 4, ramp.mid);
      part.ellipse(12, 9.5 - up, 3, 3, ramp.mid);
      part.rect(4, 10 - up, 9, 3, ramp.mid);
    });

const speaker =
  (loudness: number): Draw =>
  c => {
    lit(c, steel, part => {
      part.rect(1, 6, 4, 5, steel.mid);
      part.polygon('4,6 9,2 9,15 4,11', steel.mid);
    });
    if (loudness === 0) cross(c, 10, 6, 4, red.mid);
    if (loudness > 0) c.stroke('11,6 12.5,8.5 11,11', 1, 1, yellow.mid);
    if (loudness > 1) c.stroke('13,4 16,8.5 13,13', 1, 1, yellow.mid);
  };

export const padlock =
  (shackle: string): Draw =>
  c => {
    c.stroke(shackle, 2, 2, steel.light);
    lit(c, gold, (part, color) => part.roundRect(2, 7, 12, 8, 1, color));
    c.rect(7, 9, 2, 4, outlineColor);
  };

const bell: Draw = c =>
  lit(c, yellow, part => {
    part.ellipse(8, 6.5, 4, 5, yellow.mid);
    part.polygon('4,6 12,6 14,12 2,12', yellow.mid);
    part.rect(7, 12, 2, 2, yellow.mid);
  });

export const marks: Readonly<Record<string, Draw>> = {
  '❤': heart(red),
  '💗': heart(pink),
  '💛': heart(yellow),
  '💔': c => {
    heart(red)(c);
    c.stroke('8,2 6,6 10,9 8,14', 1, 1, outlineColor);
  },
  '⬆': arrowUp,
  '➡': turned(1, arrowUp),
  '⬇': turned(2, arrowUp),
  '⬅': turned(3, arrowUp),
  '↩': c =>
    lit(c, blue, part => {
      part.stroke('5,5 16,3 14,12 7,12', 2.6, 2.6, blue.mid);
      part.polygon('1,5 7,1 7,9.5', blue.mid);
    }),
  '🔄': rounds(blue),
  '♻': rounds(green),
  '🔀': c => {
    for (const [ramp, path, tip] of [
      [orange, '2,12 7,12 7,4 12,4', '10,1 15,4.5 10,8'],
      [blue, '2,4 7,4 7,12 12,12', '10,8 15,11.5 10,15'],
    ] as const) {
      lit(c, ramp, part => {
        part.stroke(path, 2.2, 2.2, ramp.mid);
        part.polygon(tip, ramp.mid);
      });
    }
  },
  '✅': plate(green, c => {
    c.stroke('4,8 7,11', 2, 2, cloud.shine);
    c.stroke('7,11 12,5', 2, 2, cloud.shine);
  }),
  '❌': c =>
    lit(c, red, part => {
      part.polygon('2,4 4,2 14,12 12,14', red.mid);
      part.polygon('12,2 14,4 4,14 2,12', red.mid);
    }),
  '➕': c =>
    lit(c, green, part => {
      part.rect(6, 2, 4, 12, green.mid);
      part.rect(2, 6, 12, 4, green.mid);
    }),
  '➖': c => lit(c, red, part => part.rect(2, 6, 12, 4, red.mid)),
  '⚠': c => {
    lit(c, yellow, part => part.polygon('8,0.6 15.4,14.6 0.6,14.6', yellow.mid));
    c.rect(7, 5, 2, 5, outlineColor);
    c.rect(7, 11, 2, 2, outlineColor);
  },
  '🚫': c => {
    c.ellipse(8, 8, 7, 7, red.mid);
    c.ellipse(8, 8, 4.6, 4.6, cloud.light);
    c.polygon('3,5 5,3 13,11 11,13', red.mid);
  },
  '🆘': plate(red, c => {
    c.rect(7, 3, 2, 6, cloud.shine);
    c.rect(7, 11, 2, 2, cloud.shine);
  }),
  '🅿': plate(blue, c => {
    c.rect(5, 4, 2, 9, cloud.shine);
    c.rect(7, 4, 3, 2, cloud.shine);
    c.rect(7, 8, 3, 2, cloud.shine);
    c.rect(10, 5, 1, 4, cloud.shine);
  }),
  '🚻': plate(blue, c => {
    for (const x of [4, 10]) c.rect(x, 3, 2, 2, cloud.shine);
    c.rect(4, 6, 2, 7, cloud.shine);
    c.polygon('11,5 14,11 8,11', cloud.shine);
    c.rect(10, 11, 2, 2, cloud.shine);
  }),
  '✨': c => {
    for (const path of [
      '6,2.6 8,7 12.6,9 8,11 6,15.4 4,11 0.6,9 4,7',
      '12,0.6 13.2,2.8 15.4,4 13.2,5.2 12,7.4 10.8,5.2 8.6,4 10.8,2.8',
    ]) {
      lit(c, yellow, part => part.polygon(path, yellow.mid));
    }
  },
  '💥': c => {
    c.polygon(
      '8,0.6 10,4.5 14.6,2 12.5,6.5 15.4,9 11.8,10.4 12.6,15 8.6,12 4.5,15.2 4.6,10.8 0.6,9.4 3.8,6.6 1.6,2 6,4.6',
      orange.mid,
    );
    c.ellipse(8, 8, 3.2, 3.2, yellow.light);
  },
  '🔥': c => {
    c.polygon('8,0.8 12,5 14.4,10 12,14.4 8,15 4,14.4 1.8,10 4,6 5.6,7.4', red.mid);
    c.polygon('8.4,4.6 11.6,9 11,13 8,14.4 5,13 4.8,9.6 7,9', orange.mid);
    c.ellipse(8, 12, 2, 2.6, yellow.light);
  },
  '❄': c => {
    for (const [x, y] of points('8,1 2,4 2,12')) c.line(x, y, 16 - x, 16 - y, water.mid);
    c.line(8, 1, 8, 15, water.mid);
    for (const [x, y] of points('6,3 10,3 6,13 10,13')) c.set(x, y, water.light);
    c.ellipse(8.5, 8.5, 1.6, 1.6, snow.light);
  },
  '☁': puffs(cloud),
  '💨': puffs(snow, -1),
  '🌧': c => {
    puffs(snow, 3)(c);
    for (const x of [4, 8, 12]) c.line(x, 12, x - 1, 14, water.mid);
  },
  '🌈': c =>
    [red.mid, yellow.mid, green.mid, blue.mid].forEach((color, i) => {
      c.within(
        (_, y) => y < 13,
        () => c.ellipse(8, 13, 7 - i * 1.3, 10 - i * 1.7, color),
      );
    }),
  '🌊': c => {
    lit(c, water, part => {
      part.polygon('1,14 1,9 4,4 9,2 13,4 14,8 11,6 9,8 10,11 15,12 15,14.6', water.mid);
    });
    c.stroke('4,4 9,0 14,5 14,7', 1.4, 1.4, snow.light);
  },
  '💦': drops([5, 9], [12, 6]),
  '🚰': c => {
    lit(c, steel, part => {
      part.rect(1, 5, 10, 3, steel.mid);
      part.rect(9, 5, 3, 5, steel.mid);
      part.rect(5, 2, 2, 3, steel.mid);
    });
    c.rect(3, 1, 6, 2, red.mid);
    drops([10.5, 13])(c);
  },
  '🌡': c => {
    c.roundRect(6, 1, 5, 11, 2.4, cloud.light);
    c.ellipse(8.5, 12, 3.4, 3.2, red.mid);
    c.rect(8, 5, 1, 7, red.mid);
    c.set(7, 11, red.shine);
  },
  '🔒': padlock('4.5,8 4,0 12,0 11.5,8'),
  '🔑': c => {
    lit(c, gold, part => {
      part.ellipse(5, 5, 4, 4, gold.mid);
      part.polygon('6,8.6 8.6,6 15,12.4 12.4,15', gold.mid);
      part.polygon('12,8 14,10 12,12 10,10', gold.mid);
    });
    c.rect(4, 4, 2, 2, outlineColor);
  },
  '🔧': c => {
    lit(c, steel, part => {
      part.ellipse(5, 5, 4, 4, steel.mid);
      part.polygon('5,8 8,5 15,12 12,15', steel.mid);
    });
    c.polygon('0,2 2,0 6,4 4,6', null);
  },
  '🔗': c => {
    for (const [x, y, ramp] of [
      [5.5, 5.5, steel],
      [10.5, 10.5, blue],
    ] as const) {
      c.ellipse(x, y, 4.5, 4.5, ramp.mid);
      c.ellipse(x, y, 2, 2, outlineColor);
    }
  },
  '🔊': speaker(2),
  '🔉': speaker(1),
  '🔇': speaker(0),
  '🔔': bell,
  '🔕': c => {
    bell(c);
    c.polygon('1,3 3,1 15,13 13,15', red.mid);
  },
  '💤': c => {
    for (const [x, y, size] of [
      [1, 7, 7],
      [8, 1, 6],
    ] as const) {
      c.rect(x, y, size, 2, blue.light);
      c.rect(x, y + size - 1, size, 2, blue.light);
      c.stroke(
        [
          [x + size - 1, y + 1],
          [x + 1, y + size],
        ],
        2,
        2,
        blue.light,
      );
    }
  },
};
