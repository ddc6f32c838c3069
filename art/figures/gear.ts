// What figures wear and carry, thicker than in life, to be two pixels wide. Things in the hand are made as one holds them
// before oneself: the fist at the origin, up is up, +z points ahead; an axe has its edge at +x. What sits on the head is
// made round a human head, as the farmers' hats are.

import { limb, spine } from '../models/kit/bodyParts';
import { ball, cone, cutOut, turned } from '../models/kit/forms';
import { join, ring, type Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';

const { cloud, gold, plum, red, sand, steel, water, wood, yellow } = palette;

/** How a thing is held: raised, hanging from the fist, strapped to the arm; a bow, and an arrow that waits in its quiver. */
export type Grip = 'up' | 'down' | 'shield' | 'bow' | 'drawn';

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

export function axe(blade: Color = steel.light): Gear {
  return {
    grip: 'up',
    shape: join(haft(-0.2, 0.54, wood.mid), cutOut('0,0.27 0.2,0.16 0.27,0.37 0.2,0.58 0,0.47', 0.12, blade)),
  };
}

export function spear(head: Color = steel.light): Gear {
  return { grip: 'up', shape: join(haft(-0.4, 0.54, wood.light), cone(0.2, 0.24, head, 5).move(0, 0.52, 0)) };
}

export function staff(gem: Color = water.light, handle: Color = wood.light): Gear {
  return { grip: 'up', shape: join(haft(-0.4, 0.5, handle), ball(0.26, 0.28, 0.26, gem, 'rough').move(0, 0.6, 0)) };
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
  return { grip: 'up', shape: ball(0.2, 0.2, 0.2, color, 'rough').move(0, 0.1, 0) };
}

export function lantern(light: Color = yellow.light): Gear {
  return {
    grip: 'down',
    shape: join(
      turned('0.11,-0.34 0.13,-0.3 0.13,-0.12 0.05,-0.06', [plum.mid, light, plum.mid], 6),
      haft(-0.08, 0.02, plum.mid),
    ),
  };
}

export function shield(color: Color = red.mid, rim: Color = gold.light): Gear {
  const form = '-0.2,0.2 0,0.24 0.2,0.2 0.18,-0.08 0,-0.26 -0.18,-0.08';
  return {
    grip: 'shield',
    shape: join(
      cutOut(form, 0.06, rim).scale(1.15, 1.15, 1),
      cutOut(form, 0.08, color).scale(0.75, 0.75, 1).move(0, 0, 0.02),
    ).move(0, 0, 0.1),
  };
}

function haft(from: number, to: number, color: Color): Shape {
  return spine(`${from},0,0.1 ${to},0,0.1`, color, { sides: 4 });
}

export function helmet(color: Color = steel.mid, plume?: Color): Shape {
  return join(
    turned('0.32,1.16 0.33,1.22 0.27,1.36 0.12,1.44 0,1.45', [steel.light, color, color, color], 10),
    plume
      ? spine('1.4,0.16,0.1,0.12 1.54,0,0.13,0.16 1.44,-0.22,0.13,0.16 1.2,-0.36,0.1,0.1', plume, { sides: 5 })
      : [],
  );
}

export function crown(color: Color = gold.light, jewel: Color = red.mid): Shape {
  const point = cutOut('-0.1,0 0.1,0 0,0.18', 0.06, color);
  return join(
    turned('0.26,1.26 0.27,1.36', color, 10),
    ring(5, point.move(0, 1.34, 0.24)),
    ball(0.1, 0.1, 0.08, jewel, 'gem').move(0, 1.33, 0.28),
  );
}

/** Pointed, its tip bent back. */
export function wizardHat(color: Color, band: Color = gold.light): Shape {
  return spine(
    '1.2,0,0.84,0.78 1.25,0,0.56,0.52 1.33,0,0.48,0.44 1.49,-0.03,0.28,0.26 1.61,-0.13,0.1',
    [color, band, color, color],
    {
      upright: true,
    },
  );
}

/** Three corners, the brim turned up, with a bone-white mark before it. */
export function pirateHat(color: Color = plum.mid, mark: Color = cloud.light): Shape {
  const front = cutOut('-0.42,1.27 0.42,1.27 0.38,1.38 0.2,1.54 0,1.57 -0.2,1.54 -0.38,1.38', 0.1, color);
  return join(
    turned('0.31,1.22 0.3,1.33 0.18,1.45 0,1.47', color, 8),
    front.move(0, 0, 0.2),
    ball(0.16, 0.15, 0.08, mark, 'gem').move(0, 1.41, 0.27),
  );
}

export function hood(color: Color): Shape {
  return spine('0.84,-0.12,0.6,0.4 1.1,-0.1,0.66,0.5 1.32,-0.05,0.52,0.48 1.46,-0.14,0.16', color, {
    upright: true,
    square: 0.3,
  });
}

export function cape(color: Color): Shape {
  return spine('0.2,-0.2,0.6,0.12 0.5,-0.18,0.52,0.12 0.8,-0.13,0.42,0.14', color, { upright: true, square: 0.5 });
}

/** On the back, with feathers showing over the shoulder. */
export function quiver(feathers: Color = cloud.light): Shape {
  return join(
    spine('0.42,-0.22,0.15 0.78,-0.22,0.18', wood.mid, { sides: 6 }),
    spine('0.78,-0.22,0.14 0.92,-0.22,0.17', feathers, { sides: 5 }),
  ).turnZ(-24, [0, 0.6, 0]);
}

/** Shoulder plates and a shine on the chest. */
export function armour(color: Color = steel.mid): Shape {
  return join(
    ball(0.2, 0.16, 0.24, color, 'rough').move(0.21, 0.79, 0).both(),
    spine('0.5,0,0.47,0.38 0.74,0,0.47,0.38 0.8,0,0.36,0.3', color, { upright: true, square: 0.4 }),
  );
}

/** For who is only bones: a skull in place of a head, and ribs over a dark shirt. */
export function skull(bone: Color = sand.shine): Shape {
  return join(
    spine('0.84,0.03,0.3,0.3 0.93,0.02,0.4,0.4 1.0,0,0.52,0.48 1.2,-0.01,0.56,0.52 1.33,-0.02,0.3,0.3', bone, {
      square: 0.3,
      upright: true,
    }),
    ball(0.19, 0.21, 0.1, plum.deep, 'rough').move(0.125, 1.09, 0.23).both(),
    ball(0.08, 0.08, 0.06, plum.deep, 'gem').move(0, 0.98, 0.25),
    [-0.09, 0, 0.09].map(x => limb(`${x},0.85,0.19,0.03 ${x},0.92,0.21,0.03`, plum.mid, { sides: 4 })),
  );
}

export function ribs(bone: Color = sand.shine): Shape {
  return join(
    [0.55, 0.66, 0.77].map(y =>
      spine(`${y},0,0.46,0.37 ${y + 0.055},0,0.46,0.37`, bone, { upright: true, square: 0.4 }),
    ),
  );
}
