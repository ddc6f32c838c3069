// The balls that games roll. Each pixel is painted by the place of the ball's skin that it shows, so that they stay round.

import { type Canvas, layer } from '../canvas';
import type { Vec3 } from '../models/kit/shape';
import { lighter, palette, type Ramp } from '../palette';
import { ball } from '../shading';

const { blue, cloud, gold, orange, plum, red, violet, yellow } = palette;

export interface Ball {
  /** The colour at a place, given as a unit vector. */
  skin: (place: Vec3) => Ramp;
  /** After how many degrees it looks the same again. */
  round: number;
}

/** Towards the viewer's upper right: a roll is seen from wherever a ball comes. */
const lean = (25 * Math.PI) / 180;

/** Rolled by `part` of its round; what one sees of it rises, as when it rolls away. */
export function drawBall(canvas: Canvas, { skin, round }: Ball, [x, y, radius]: Vec3, part = 0): void {
  const angle = (part * round * Math.PI) / 180;
  const colorAt = (column: number, row: number): Ramp => {
    const right = (column + 0.5 - x) / radius;
    const up = (y - row - 0.5) / radius;
    const near = Math.sqrt(Math.max(0, 1 - right * right - up * up));
    const [across, along] = [
      right * Math.cos(lean) - up * Math.sin(lean),
      right * Math.sin(lean) + up * Math.cos(lean),
    ];
    return skin([
      across,
      along * Math.cos(angle) - near * Math.sin(angle),
      along * Math.sin(angle) + near * Math.cos(angle),
    ]);
  };
  const colors = new Map<string, Ramp>();
  const flat = layer(canvas.width, canvas.height, part =>
    part.ellipse(x, y, radius, radius, (column, row) => {
      const ramp = colorAt(column, row);
      colors.set(ramp.mid, ramp);
      return ramp.mid;
    }),
  );
  for (const [mid, ramp] of colors) {
    canvas.within(
      (column, row) => flat.get(column, row) === mid,
      () => canvas.ellipse(x, y, radius, radius, ball(ramp, x, y, radius, radius)),
    );
  }
}

const white = lighter(cloud);
const ink: Ramp = { ...plum, light: plum.mid, mid: plum.dark, dark: plum.deep };

/** Dark patches where an icosahedron has its corners. */
export const football: Ball = {
  round: 180,
  skin: place => {
    const [x, y, z] = place.map(Math.abs) as [number, number, number];
    const [short, long] = [0.526, 0.851];
    const nearest = Math.max(short * y + long * z, short * z + long * x, short * x + long * y);
    return nearest > 0.925 ? ink : white;
  },
};

/** Six sides of three strips each, in three colours. */
export const volleyball: Ball = {
  round: 180,
  skin: ([x, y, z]) => {
    const [wide, high, deep] = [Math.abs(x), Math.abs(y), Math.abs(z)];
    const most = Math.max(wide, high, deep);
    const across = most === wide ? high / wide : most === high ? deep / high : wide / deep;
    if (across < 0.34) return white;
    return most === wide ? white : most === high ? blue : yellow;
  },
};

export const basketball: Ball = {
  round: 180,
  skin: ([x, y, z]) => {
    const bent = Math.abs(x) - 0.62 + 0.34 * y * y;
    return Math.min(Math.abs(y), Math.abs(z), Math.abs(bent)) < 0.075 ? ink : orange;
  },
};

export const tennisBall: Ball = {
  round: 180,
  skin: ([x, y, z]) => (Math.abs(x * 0.8 - (y * y - z * z) * 0.62) < 0.1 ? white : lime),
};

const lime: Ramp = { deep: '#6f8a2a', dark: '#a9c22e', mid: '#d6ea3c', light: '#ecfa6e', shine: '#faffb4' };

/** Its maker's stamp shows how it spins. */
export const pingPongBall: Ball = {
  round: 180,
  skin: ([x, , z]) => (Math.abs(z) > 0.85 && Math.abs(x) < 0.34 && Math.abs(z) < 0.985 ? blue : white),
};

/** Soft, with a bright belt. */
export const dodgeball: Ball = {
  round: 180,
  skin: ([, y, z]) => {
    const fromBelt = Math.abs(y * 0.8 + z * 0.6);
    return fromBelt < 0.2 || fromBelt > 0.9 ? yellow : red;
  },
};

/** Three holes for the fingers, and a star on the other side. */
export const bowlingBall: Ball = {
  round: 360,
  skin: ([x, y, z]) => {
    const isHole = holes.some(([right, up]) => Math.hypot(x - right, (y - z) * Math.SQRT1_2 - up) < 0.15) && y + z > 0;
    if (isHole) return ink;
    return y + z < -1.28 ? gold : violet;
  },
};

const holes = [
  [-0.24, 0.2],
  [0.24, 0.2],
  [0, -0.22],
] as const;
