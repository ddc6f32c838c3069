// What figures hold, thicker than in life, to be two pixels wide. It is made as one holds it before oneself: the fist at
// the origin, up is up, +z points ahead.

import { limb, spine } from '../models/kit/bodyParts';
import { ball, cone, cutOut } from '../models/kit/forms';
import { join, type Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';

const { cloud, gold, plum, red, sand, steel, water, wood, yellow } = palette;

/**
 * Raised and aslant, or upright; on the palm, strapped to the arm; a bow that hangs or one that is shown, and an arrow
 * that waits in its quiver.
 */
export type Grip = 'up' | 'upright' | 'palm' | 'shield' | 'bow' | 'ready' | 'drawn';

export interface Gear {
  shape: Shape;
  grip: Grip;
}

export function sword(blade: Color = steel.light, hilt: Color = gold.mid): Gear {
  const edge = '-0.08,0.08 0.08,0.08 0.08,0.6 0,0.74 -0.08,0.6';
  return {
    grip: 'up',
    shape: join(
      cutOut(edge, 0.12, blade),
      limb('0.17,0.08,0,0.12 -0.17,0.08,0,0.12', hilt, { sides: 4 }),
      haft(-0.12, 0.06, wood.mid),
    ),
  };
}

export function hammer(head: Color = steel.mid): Gear {
  return {
    grip: 'up',
    shape: join(
      haft(-0.2, 0.44, wood.light),
      limb('-0.2,0.44,0,0.26 0.2,0.44,0,0.26', head, { sides: 6, square: 1 }),
      limb('-0.07,0.44,0,0.3 0.07,0.44,0,0.3', steel.dark, { sides: 6, square: 1 }),
    ),
  };
}

export function pickaxe(head: Color = steel.light): Gear {
  const arc = limb('-0.3,0.34,0,0.07 -0.14,0.46,0,0.14 0.14,0.46,0,0.14 0.3,0.34,0,0.07', head, { sides: 4 });
  return { grip: 'up', shape: join(haft(-0.2, 0.48, wood.mid), arc) };
}

export function spear(head: Color = steel.light): Gear {
  return { grip: 'up', shape: join(haft(-0.4, 0.54, wood.light), cone(0.2, 0.24, head, 5).move(0, 0.52, 0)) };
}

export function staff(gem: Color = water.light, handle: Color = wood.light): Gear {
  return { grip: 'up', shape: join(haft(-0.4, 0.5, handle), ball(0.26, 0.28, 0.26, gem, 'rough').move(0, 0.6, 0)) };
}

/** A shepherd's staff, as bishops have. */
export function crook(color: Color = gold.light): Gear {
  const bend = limb('0,0.44,0,0.1 -0.03,0.62,0,0.1 0.1,0.72,0,0.1 0.22,0.62,0,0.1 0.16,0.5,0,0.09', color, {
    sides: 4,
  });
  return { grip: 'up', shape: join(haft(-0.4, 0.48, color), bend) };
}

/** In the left hand: the right one draws it. */
export function bow(color: Color = wood.light): Gear {
  return {
    grip: 'bow',
    shape: join(
      spine('-0.46,-0.14,0.09 -0.26,0.05,0.12 0,0.1,0.13 0.26,0.05,0.12 0.46,-0.14,0.09', color, { sides: 4 }),
      spine('-0.44,-0.13,0.05 0.44,-0.13,0.05', cloud.light, { sides: 4 }),
    ),
  };
}

/** Bent so far that one sees the air between wood and string. */
export function largeBow(color: Color = wood.light, string: Color = cloud.light): Gear {
  return {
    grip: 'ready',
    shape: join(
      spine('-0.48,-0.28,0.09 -0.38,-0.06,0.11 -0.15,0.12,0.14 0.15,0.12,0.14 0.38,-0.06,0.11 0.48,-0.28,0.09', color, {
        sides: 4,
      }),
      spine('-0.46,-0.27,0.06 0.46,-0.27,0.06', string, { sides: 4 }),
    ),
  };
}

/** A forked branch with rubber at its ends: it shoots as a bow does. */
export function slingshot(color: Color = wood.light, rubber: Color = red.mid): Gear {
  const prong = (side: 1 | -1): Shape =>
    spine(`0.06,0,0.16 0.42,${side * 0.24},0.15 0.56,${side * 0.28},0.17`, [color, rubber], { sides: 4 });
  return { grip: 'ready', shape: join(spine('-0.3,0,0.16 0.12,0,0.18', color, { sides: 4 }), prong(1), prong(-1)) };
}

/** As long as a mouse's sword should be, with a red frill where sandwiches have theirs. */
export function toothpick(color: Color = sand.shine, frill: Color = red.mid): Gear {
  return {
    grip: 'up',
    shape: join(
      cutOut('-0.055,0.04 0.055,0.04 0.055,0.58 0,0.8 -0.055,0.58', 0.11, color),
      ball(0.36, 0.16, 0.34, frill, 'rough').move(0, 0.1, 0),
      haft(-0.14, 0.06, color),
    ),
  };
}

export function pitchfork(prongs: Color = steel.light): Gear {
  const prong = limb('0,0.3,0,0.09 0.17,0.32,0,0.11 0.19,0.62,0,0.08', prongs, { sides: 4 });
  return {
    grip: 'up',
    shape: join(haft(-0.42, 0.32, wood.light), prong.both(), spine('0.32,0,0.11 0.64,0,0.08', prongs, { sides: 4 })),
  };
}

/** What a ball of wool has for a sabre. */
export function knittingNeedle(color: Color = steel.light, knob: Color = gold.light): Gear {
  return {
    grip: 'up',
    shape: join(
      spine('-0.1,0,0.11 0.6,0,0.11 0.8,0,0.03', color, { sides: 4 }),
      ball(0.24, 0.2, 0.24, knob, 'rough').move(0, -0.12, 0),
    ),
  };
}

export function rollingPin(color: Color = wood.light): Gear {
  return {
    grip: 'up',
    shape: join(haft(-0.16, 0.62, wood.mid), spine('0.06,0,0.22 0.5,0,0.22', color, { sides: 6 })),
  };
}

/** For who conducts a choir. */
export function baton(color: Color = cloud.light): Gear {
  return {
    grip: 'up',
    shape: join(spine('0,0,0.1 0.62,0,0.07', color, { sides: 4 }), ball(0.17, 0.17, 0.17, red.mid, 'gem')),
  };
}

/** For the right hand of who holds a bow. */
export function arrow(feathers: Color = red.light): Gear {
  return {
    grip: 'drawn',
    shape: join(
      limb('0,0,-0.2,0.07 0,0,0.5,0.07', wood.shine, { sides: 4 }),
      limb('0,0,-0.24,0.14 0,0,-0.08,0.14', feathers, { sides: 4 }),
      limb('0,0,0.46,0.14 0,0,0.62,0', steel.light, { sides: 4 }),
    ),
  };
}

export function racket(frame: Color = red.mid): Gear {
  const round = (size: number): string =>
    Array.from({ length: 10 }, (_, i) => {
      const angle = (i / 10) * 2 * Math.PI;
      return `${Math.cos(angle) * size * 0.8},${0.42 + Math.sin(angle) * size}`;
    }).join(' ');
  return {
    grip: 'up',
    shape: join(haft(-0.1, 0.2, plum.light), cutOut(round(0.26), 0.08, frame), cutOut(round(0.18), 0.1, cloud.light)),
  };
}

export function heldBall(color: Color = yellow.light): Gear {
  return { grip: 'palm', shape: ball(0.2, 0.2, 0.2, color, 'rough').move(0, 0.1, 0) };
}

/** Round, with a burning fuse. */
export function bomb(color: Color = plum.mid): Gear {
  return {
    grip: 'palm',
    shape: join(
      ball(0.36, 0.36, 0.36, color).move(0, 0.2, 0),
      limb('0,0.36,0,0.1 0.05,0.48,0,0.08', wood.light, { sides: 4 }),
      ball(0.15, 0.17, 0.15, yellow.light, 'gem').move(0.06, 0.52, 0),
    ),
  };
}

/** With a size of 1.5 one hides behind it. */
export function shield(color: Color = red.mid, rim: Color = gold.light, size = 1): Gear {
  const form = '-0.2,0.2 0,0.24 0.2,0.2 0.18,-0.08 0,-0.26 -0.18,-0.08';
  return {
    grip: 'shield',
    shape: join(
      cutOut(form, 0.06, rim).scale(1.15, 1.15, 1),
      cutOut(form, 0.08, color).scale(0.75, 0.75, 1).move(0, 0, 0.02),
    )
      .scale(size, size, 1)
      .move(0, 0, 0.1),
  };
}

/** Upright beside him, as who stands still holds what is long. */
export function upright(gear: Gear): Gear {
  return { ...gear, grip: 'upright' };
}

function haft(from: number, to: number, color: Color): Shape {
  return spine(`${from},0,0.1 ${to},0,0.1`, color, { sides: 4 });
}
