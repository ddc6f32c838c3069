// What all ships are built of: hull, masts and sails, and the cabin at the stern. All look to +z. Decks are flat and clear
// in the middle, and nothing above them lies level: people stand there, and games look for the place from above.

import { type Color, palette } from '../../../palette';
import { box, cutOut, cylinder, turned } from '../../kit/forms';
import { join, repeat, Shape, type Vec3 } from '../../kit/shape';

const { wood, cloud, gold, plum } = palette;

interface Hull {
  length: number;
  width: number;
  /** How high the deck and the rim are. */
  deck: number;
  rim: number;
  /** From the keel up; the last is the inside. */
  colors: readonly [bottom: Color, side: Color, rim: Color, inside: Color];
  boards: readonly [Color, Color];
  /** How much of the rim still stands, corner by corner. */
  broken?: readonly number[];
}

/**
 * A round bowl with a deck, made long: pointed before, blunt behind, the bow higher than the rest. The rim slopes
 * inward, so that nobody takes it for a place to stand on.
 */
export function hullOf({ length, width, deck, rim, colors, boards, broken = [] }: Hull): Shape {
  const [bottom, side, edge, inside] = colors;
  const bowl = turned(
    [
      [0.64, 0],
      [0.88, rim * 0.45],
      [0.98, rim - 0.1],
      [1, rim],
      [0.9, rim - length * 0.055],
      [0.86, deck],
    ],
    [bottom, side, edge, edge, inside],
    12,
  )
    .turnY(15)
    .filter(([, y], [, up]) => up < 0.9 || y > deck + 0.01);
  const stands = ([x, , z]: Vec3): number => broken[Math.round((Math.atan2(x, -z) / Math.PI) * 6 + 12) % 12] ?? 1;
  const rest = bowl.warp(at => (at[1] > deck + 0.01 ? [at[0], deck + (at[1] - deck) * stands(at), at[2]] : at));
  return join(rest, deckOf(deck, 9, boards)).warp(([x, y, z]) => {
    const along = z < -0.6 ? -0.6 + (z + 0.6) * 0.35 : z;
    const narrow = z > 0 ? 1 - 0.35 * z * z : 1;
    const rise = y > deck + 0.01 && z > 0 ? z ** 3 * length * 0.06 : 0;
    return [(x * narrow * width) / 2, y + rise, ((along - 0.13) * length) / 1.74];
  });
}

/** Boards across a ring of twelve corners, ending inside the bowl's wall. */
function deckOf(height: number, count: number, colors: readonly [Color, Color]): Shape {
  const radius = 0.88;
  const angles = [0, 1, 2, 3, 4, 5, 6].map(i => (i * Math.PI) / 6);
  const ring = angles.map(angle => [Math.sin(angle), -Math.cos(angle)] as const);
  const halfAt = (z: number): number => {
    const next = ring.findIndex(([, ahead]) => ahead >= z - 1e-9) || 1;
    const [[x0, z0] = [0, -1], [x1, z1] = [0, 1]] = [ring[next - 1], ring[next]];
    return x0 + ((x1 - x0) * (z - z0)) / (z1 - z0);
  };
  return new Shape(
    Array.from({ length: count }, (_, i) => {
      const [from, to] = [(2 * i) / count - 1, (2 * (i + 1)) / count - 1];
      const between = ring.map(([, z]) => z).filter(z => z > from && z < to);
      const edge = [from, ...between, to].map((z): Vec3 => [halfAt(z) * radius, height, z * radius]);
      const otherEdge = edge.map(([x, y, z]): Vec3 => [-x, y, z]);
      const corners = [...otherEdge, ...edge.reverse().filter(([x]) => x > 1e-6)];
      return { corners, color: colors[i % 2 ? 1 : 0] };
    }),
  );
}

/** A mast with its sail, in one colour or two, and its flag; its foot is at the origin. */
export function rig(width: number, height: number, sailHeight: number, ...colors: SailColors): Shape {
  return join(
    cylinder(width * 0.09, height + 0.1, wood.mid, 6),
    sail(width, sailHeight, ...colors).move(0, height - 0.1, 0),
    cutOut('0,0 0.34,0.1 0,0.2', 0.04, gold.light)
      .scale(width, 1, 1)
      .turnY(90)
      .move(0, height + 0.06, 0),
  );
}

type SailColors = readonly [color: Color, other?: Color];

/** Striped and swollen by the wind, hanging from its yard before a mast; the yard's middle is over the origin. */
function sail(width: number, height: number, ...[color, other = cloud.light]: SailColors): Shape {
  const stripe = width / 5;
  const cloth = repeat(5, i =>
    box(stripe, height, 0.05, i % 2 ? color : other).move((i - 2) * stripe, -height, 0),
  ).warp(([x, y, z]) => {
    // The upper edge and the yard are slanted: no place to stand on either.
    const cut = y > -0.01 && z > 0 ? 0.07 : 0;
    return [x, y - cut, z + 0.12 + 0.26 * width * (1 - ((2 * x) / width) ** 2)];
  });
  const yard = box(width * 1.1, width * 0.06, width * 0.06, wood.mid);
  return join(yard.turnX(45).move(0, 0, 0.1), cloth);
}

export interface CastleColors {
  walls: Color;
  roof: Color;
  frames: Color;
}

/** The cabin at the stern, with windows behind and a door to the deck, on which it stands. */
export function sternCastle({ walls, roof, frames }: CastleColors): Shape {
  return join(
    box(1.16, 0.62, 0.66, walls, { top: 1.1 }),
    box(1.36, 0.1, 0.8, roof).move(0, 0.6, 0),
    box(0.26, 0.28, 0.06, frames).move(0.28, 0.2, -0.33).both(),
    box(0.18, 0.2, 0.06, plum.deep).move(0.28, 0.24, -0.35).both(),
    box(0.3, 0.44, 0.06, plum.deep).move(0, 0.06, 0.32),
  );
}
