// The morning: a low sun, a sky that is warm about it, clouds, and birds on their way.

import { ball, cutOut } from '../models/kit/forms';
import { type Light, lightShownAs, toLight } from '../models/kit/light';
import type { Daylight } from '../models/kit/render';
import { dot, join, mix, normalOf, repeat, type Shape, scaled, unit, type Vec3 } from '../models/kit/shape';
import { solidOf, type Triangle, withCorners } from '../models/kit/solid';
import { type Color, palette } from '../palette';
import { seededChance } from '../shading';

const { plum } = palette;

/**
 * This sun stands to the left, about 29 degrees high and slightly behind the eye, so the sides
 * turned to the viewer get light although the visible sun hangs over the hills.
 */
export const morningLight: Daylight = {
  towardsSun: unit([-1, 0.58, 0.3]),
  sun: scaled(toLight('#ffd494'), 1.35),
  sky: scaled(toLight('#e8ebff'), 0.68),
  ground: scaled(toLight('#d8bc7c'), 0.56),
};

/**
 * The rise is the upward part of a direction of length one, so 0.3 is about 17 degrees above the
 * horizon. The rows must ascend, as the search in `skyWith` takes the first one above.
 */
const heights: readonly (readonly [rise: number, color: Color])[] = [
  [0, '#ffe9bd'],
  [0.05, '#ffe2b6'],
  [0.12, '#f6dcc8'],
  [0.19, '#b9ddea'],
  [0.3, '#7cc6f0'],
  [1, '#4aa2e8'],
];
const bands = heights.map(([rise, color]) => ({ rise, light: lightShownAs(color) }));
const glow = lightShownAs('#ffcf6a');
const shimmer = lightShownAs('#ffe6b4');
const shine = scaled(toLight('#ffd88c'), 0.14);

/** The colour of the sky in a direction. */
export function skyWith(sun: Vec3): (way: Vec3) => Light {
  const towards = unit(sun);
  return way => {
    // Directions below the horizon get the horizon's colour.
    const rise = Math.max(0, way[1]);
    const next = Math.max(
      1,
      bands.findIndex(band => band.rise > rise),
    );
    const [from, to] = [bands[next - 1], bands[next]];
    if (!from || !to) return glow;
    // A rise of 0.085 falls between 0.05 and 0.12 and mixes their colours half and half.
    const part = (rise - from.rise) / (to.rise - from.rise);
    const near = Math.max(0, dot(way, towards));
    // The high powers keep both lights close to the sun: ten degrees away the shimmer still has
    // 30%, the glow less than 1%.
    return mix(mix(mix(from.light, to.light, part), shimmer, near ** 45 * 0.6), glow, near ** 300 * 0.7);
  };
}

/** The morning air shines, the more the nearer one looks to the sun. */
export function airWith(sun: Vec3): (way: Vec3) => Light {
  const towards = unit(sun);
  // Without the lower limit of 0 the even power would make the air shine just as much opposite the
  // sun.
  return way => scaled(shine, Math.max(0, dot(way, towards)) ** 12);
}

/** The sun itself, as far away as the clouds. */
export function sunDisc(way: Vec3, away: number, size: number): Triangle[] {
  const [x, y, z] = unit(way);
  return painted(ball(size, size, size, '#ffffff').move(x * away, y * away, z * away), () => lightShownAs('#fffbe0'));
}

export type Cloud = readonly [x: number, y: number, z: number, width: number];

const [cloudLit, cloudShade] = [lightShownAs('#fffaf0'), lightShownAs('#e3cfd8')];

/** Heaps of balls with flat feet. */
export function clouds(rows: readonly Cloud[], sun: Vec3): Triangle[] {
  // Only the sideways part of the sun is used. The light comes from above and from the viewer's
  // side, or the clouds would turn their dark backs to us.
  const towards = unit([sun[0], 0.7, 0.5]);
  return rows.flatMap(([x, y, z, width], row) => {
    // The seed comes from the place in the list, so reordering the clouds changes their shapes.
    const chance = seededChance(row + 5);
    const puffs = repeat(7, (i): Shape => {
      const out = (i - 3) / 3;
      // The middle ball gets a size from 0.26 to 0.4, the outermost only 40% of that.
      const size = (1 - Math.abs(out) * 0.6) * (0.26 + chance() * 0.14);
      return ball(size * 1.35, size * 1.1, size, '#ffffff').move(out * 0.4, size * 0.3, (chance() - 0.5) * 0.2);
    });
    // The puffs are built for a cloud one unit wide. Whatever hangs below −0.02 is lifted to that
    // height before everything grows to the real width, which makes the feet flat.
    const flat = puffs.warp(([px, py, pz]) => [x + px * width, y + Math.max(-0.02, py) * width, z + pz * width]);
    return painted(flat, normal =>
      mix(cloudShade, cloudLit, Math.min(1, Math.max(0, 0.45 + dot(normal, towards) * 0.8))),
    );
  });
}

/** From a chimney into the wind. */
export function smoke([x, y, z]: Vec3): Triangle[] {
  const puffs = repeat(5, i => {
    const size = 0.35 + i * 0.2;
    // Each puff is larger and higher than the last, and the drift speeds up: the fifth has size
    // 1.15 and lies 2.9 aside and 2.1 up.
    return ball(size, size * 0.9, size, '#ffffff').move(x + i ** 1.6 * 0.32, y + i * 0.52, z);
  });
  const [lit, shade] = [lightShownAs('#fffaf0'), lightShownAs('#dcd3dc')];
  return painted(puffs, normal => mix(shade, lit, Math.min(1, Math.max(0, 0.5 - normal[0] * 0.5 + normal[1] * 0.4))));
}

export function birds(places: readonly Vec3[], size: number): Triangle[] {
  const wing = cutOut('0,0 0.5,0.2 1,0.05 0.5,0.34', 0.05, '#ffffff');
  const bird = wing.both().scale(size);
  const dark = lightShownAs(plum.light);
  // Each bird is tilted by 9 degrees more than the one before, beginning at −12, so they do not
  // look like copies.
  return painted(join(places.map(([x, y, z], i) => bird.turnZ(i * 9 - 12).move(x, y, z))), () => dark);
}

function painted(shape: Shape, colorOf: (normal: Vec3) => Light): Triangle[] {
  return solidOf(shape.glowing()).flatMap(triangle => {
    // Each triangle gets one light, chosen by the direction it faces and given to all its corners,
    // so the faces stay flat.
    const light = colorOf(normalOf({ corners: triangle.corners.map(({ at }) => at) }));
    return withCorners([triangle], corner => ({ ...corner, light }));
  });
}
