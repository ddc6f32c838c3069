// Hats, hair, beards and what sits on them, made where a head carries them.

import { type Color, palette } from '../../../palette';
import { limb, spine } from '../../kit/bodyParts';
import { ball, cone, cutOut, type Ring, tube } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';

const { cloud, plum, yellow } = palette;

const fitted = { square: 0.4, upright: true };

/** Hair at the sides and behind, from under a hat down to the nape. */
export function hair(color: Color): Shape {
  return spine('0.96,-0.06,0.57,0.42 1.18,-0.05,0.524,0.38', color, fitted);
}

/** A whole head of hair that leaves the face free; with a fringe it runs on into the forehead. */
export function fullHair(color: Color): Shape {
  return spine('0.9,-0.07,0.52,0.36 1.12,-0.05,0.61,0.46 1.28,-0.02,0.52,0.5 1.38,-0.04,0.26,0.26', color, fitted);
}

interface Cap {
  /** How much higher it ends over the forehead than at the temples. */
  arch?: number;
  /** How far it hangs down behind. */
  tail?: number;
}

/** What fits the head closely, from the forehead to the nape: hair, a scarf, a cap. */
export function cap(color: Color, { arch = 0, tail = 0 }: Cap = {}): Shape {
  return spine('1.08,-0.02,0.6,0.6 1.26,-0.02,0.56,0.54 1.39,-0.02,0.3,0.3', color, { square: 0.3, upright: true })
    .warp(([x, y, z]) => {
      if (y > 1.1 || Math.abs(z) < 0.2) return [x, y, z];
      return z > 0 ? [x, y + arch, z - arch * 0.2] : [x * (1 - tail * 4), y - tail, z - tail * 0.6];
    })
    .turnX(-22, [0, 1.1, 0]);
}

/** A headcloth that hangs down to the shoulders. */
export function headcloth(color: Color, band: Color): Shape {
  return spine(
    '0.84,-0.07,0.68,0.46 1.2,-0.04,0.6,0.54 1.27,-0.04,0.58,0.52 1.4,-0.05,0.34,0.32',
    [color, band, color],
    fitted,
  );
}

/** A beekeeper's net, from the brim of the hat to the shoulders; open before the face, so that one sees who it is. */
export function veil(color: Color): Shape {
  return spine('0.82,-0.06,0.66,0.46 1.16,-0.07,0.62,0.44', color, fitted);
}

interface Hat {
  brim: readonly [width: number, depth: number];
  crown: number;
  color: Color;
  band?: Color;
  sides?: number;
}

/** A hat, pushed back so that the face is seen from above. */
export function hat({ brim: [width, depth], crown, color, band, sides = 10 }: Hat): Shape {
  const rings: Ring[] = [
    [0, 1.21, -0.04, width, depth],
    [0, 1.25, -0.01, 0.55, 0.52],
    ...(band ? [[0, 1.32, -0.01, 0.5, 0.47] as const] : []),
    [0, 1.25 + crown, -0.01, 0.36, 0.34],
  ];
  return tube(rings, band ? [color, band, color] : color, { sides, upright: true }).turnX(-13, [0, 1.21, 0]);
}

/** The brim rolled up at the sides, the crown dented from before to behind. */
export function cowboyHat(color: Color, band: Color): Shape {
  return hat({ brim: [0.96, 0.8], crown: 0.26, color, band }).warp(([x, y, z]) => {
    const out = Math.max(0, Math.abs(x) - 0.27);
    const dent = y > 1.42 ? 0.05 * (1 - Math.min(1, Math.abs(x) / 0.1)) : 0;
    return [x - Math.sign(x) * out * 0.25, y + out * 0.8 - dent, z];
  });
}

export function moustache(color: Color): Shape {
  return limb('0.16,0.91,0.2,0.01 0,0.955,0.25,0.11 -0.16,0.91,0.2,0.01', color, { sides: 4 });
}

/** Round the chin, from ear to ear. */
export function beard(color: Color, length = 0.14): Shape {
  return spine(`${0.9 - length},0.06,0.26,0.2 0.88,0.03,0.54,0.48 0.97,0.01,0.57,0.5`, color, fitted);
}

export function braids(color: Color, ribbon?: Color): Shape {
  const end: Ring[] = ribbon ? [[0.31, 0.66, 0.08, 0.05]] : [];
  const rings: Ring[] = [...end, [0.31, 0.74, 0.08, ribbon ? 0.13 : 0.08], [0.27, 0.98, 0.02, 0.14]];
  return tube(rings, ribbon ? [ribbon, color] : color, { sides: 4 }).both();
}

/** Round glasses behind which the eyes stand out. */
export function glasses(rim: Color, lens: Color): Shape {
  return limb('0.12,1.07,0.21,0.21 0.12,1.07,0.24,0.155', rim, { sides: 6 })
    .paint((_, [, , z]) => (z > 0.9 ? lens : undefined))
    .both();
}

/** Lies flat and looks up. */
export function flower(petals: Color, size = 0.24): Shape {
  const star = cone(size, 0.03, petals, 10).filter((_, normal) => normal[1] > 0);
  const corners = star.warp(([x, y, z]) => {
    const side = Math.round((Math.atan2(z, x) / Math.PI) * 5 - 0.5);
    const part = y < 0.01 && side % 2 ? 0.55 : 1;
    return [x * part, y, z * part];
  });
  return join(corners, ball(size * 0.35, 0.08, size * 0.35, yellow.mid, 'gem').move(0, 0.02, 0));
}

/** Crawls to the front, its wings half raised. */
export function bee(): Shape {
  const body = spine('0,-0.16,0.08 0,-0.07,0.2 0,0.02,0.2 0,0.1,0.1', [yellow.mid, plum.deep, yellow.mid], {
    sides: 5,
  });
  const wing = cutOut('0,-0.03 0.17,0.05 0.02,0.08', 0.015, cloud.shine);
  return join(body, wing.turnX(-60).turnZ(20).move(0.03, 0.09, 0).both());
}
