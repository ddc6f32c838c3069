// What floats, and what no longer does. Decks are flat and clear in the middle: people stand there.

import { points } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import { box, cutOut, cylinder, tube, turned } from '../../kit/forms';
import { join, repeat, Shape, type Vec3 } from '../../kit/shape';
import { laidOn } from '../../kit/surface';
import { assembled } from './parts';

const { red, blue, gold, wood, earth, sand, cloud, orange, plum, leaf } = palette;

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
function hullOf({ length, width, deck, rim, colors, boards, broken = [] }: Hull): Shape {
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

/** A striped sail, swollen by the wind, on its yard before the mast; the foot of the mast is at the origin. */
function rig(width: number, height: number, sailHeight: number, color: Color): Shape {
  const stripe = width / 5;
  const top = height - 0.1;
  const sail = repeat(5, i =>
    box(stripe, sailHeight, 0.05, i % 2 ? color : cloud.light).move((i - 2) * stripe, top - sailHeight, 0),
  ).warp(([x, y, z]) => {
    // The upper edge and the yard are slanted: no place to stand on either.
    const cut = y > top - 0.01 && z > 0 ? 0.07 : 0;
    return [x, y - cut, z + 0.12 + 0.26 * width * (1 - ((2 * x) / width) ** 2)];
  });
  return join(
    cylinder(width * 0.09, height + 0.1, wood.mid, 6),
    box(width * 1.1, width * 0.06, width * 0.06, wood.mid)
      .turnX(45)
      .move(0, top, 0.1),
    sail,
    cutOut('0,0 0.34,0.1 0,0.2', 0.04, gold.light)
      .scale(width, 1, 1)
      .turnY(90)
      .move(0, height + 0.06, 0),
  );
}

const lifeRing = turned('0.08,0 0.2,0 0.18,0.08 0.1,0.08 0.08,0', red.mid, 8)
  .filter(([x, , z]) => Math.hypot(x, z) > 0.05)
  .paint(([x, , z]) => (x * z > 0 ? cloud.light : undefined));

export function smallBoat(): Shape {
  return assembled(
    hullOf({
      length: 2.4,
      width: 1.2,
      deck: 0.28,
      rim: 0.52,
      colors: [red.dark, red.mid, sand.shine, wood.mid],
      boards: [earth.light, wood.light],
    }),
    box(0.15, 0.19, 0.86, earth.light).move(0.37, 0.27, -0.16).both(),
    rig(0.98, 1.34, 0.76, red.light).move(0, 0.27, 0.6),
    lifeRing.turnZ(-80).move(0.58, 0.34, -0.24).both(),
  );
}

export function largeBoat(): Shape {
  const barrel = turned('0.15,0 0.2,0.18 0.15,0.38', [wood.light, orange.mid], 7);
  return assembled(
    hullOf({
      length: 3.2,
      width: 1.7,
      deck: 0.74,
      rim: 1,
      colors: [blue.dark, blue.mid, sand.shine, wood.mid],
      boards: [earth.light, wood.light],
    }),
    rig(1.5, 1.7, 1.04, blue.light).move(0, 0.73, 0.74),
    barrel.move(0.36, 0.73, -0.9),
    barrel.move(-0.02, 0.73, -0.98),
    box(0.3, 0.28, 0.3, gold.mid).move(-0.4, 0.73, -0.86),
    lifeRing.scale(1.4).turnZ(-80).move(0.83, 0.7, -0.1).both(),
  );
}

/** What is left of the rim, corner by corner from the stern round. */
const brokenRim = [1, 1, 0.7, 0.1, 0.02, 0.5, 1.1, 0.8, 0.25, 0.02, 0.45, 1];

/** A galleon aground on its side: its middle is torn open, and what would be in the ground is cut off. */
export function wreck(): Shape {
  const hull = hullOf({
    length: 3.5,
    width: 1.7,
    deck: 0.5,
    rim: 1.14,
    colors: [earth.dark, earth.mid, earth.light, wood.mid],
    boards: [earth.mid, earth.dark],
    broken: brokenRim,
  });
  const hole = cutOut('-0.36,0 -0.14,0.2 0.02,0.08 0.26,0.24 0.4,0 0.14,-0.24 -0.08,-0.1', 0.03, plum.deep);
  const rib = bent('0.56,0.46 0.8,0.86 0.8,1.34', 0.14, earth.light);
  const weed = join(
    bent('0.5,0.62 0.86,1.02 0.98,0.6 0.92,0.2', 0.2, leaf.light),
    bent('0.6,0.6 0.84,0.98 0.95,0.74', 0.16, leaf.mid).move(0, 0, 0.2),
  );
  return assembled(
    join(
      hull,
      sternCastle().move(0, 0.5, -1.02),
      laidOn(hull, [0, 0.4, 0.7], [-1, 0.2, 0], hole.turnY(90)),
      hole.turnX(-90).turnY(30).move(0.1, 0.51, -0.1),
      rib.move(0, 0, -0.34).both(),
      rib.move(0, 0, 0.06).both(),
      turned('0.14,0 0.12,1 0.06,1.04 0.03,1.34', wood.light, 6).move(0, 0.48, 0.5),
      cylinder(0.1, 0.8, wood.light, 5).turnX(66).move(0, 1.2, 1.42),
      weed.move(0, 0, -0.24),
      weed.mirror().move(-0.02, 0, 0.26),
    )
      .turnZ(-18)
      .turnX(-6)
      .move(0, -0.24, 0)
      .warp(([x, y, z]) => [x, Math.max(0, y), z]),
    fallenMast().turnX(20).turnY(70).move(-0.2, 0.96, 0.1),
  );
}

function sternCastle(): Shape {
  return join(
    box(1.16, 0.62, 0.66, earth.mid, { top: 1.1 }),
    box(1.36, 0.1, 0.8, earth.light).move(0, 0.6, 0),
    box(0.26, 0.28, 0.06, gold.mid).move(0.28, 0.2, -0.33).both(),
    box(0.18, 0.2, 0.06, plum.deep).move(0.28, 0.24, -0.35).both(),
    box(0.3, 0.44, 0.06, plum.deep).move(0, 0.06, 0.32),
  );
}

/** Its sail is torn. */
function fallenMast(): Shape {
  const torn = '0,0 0.5,-0.06 0.7,0.14 0.44,0.34 0.7,0.56 0.4,0.7 0.5,1 0,1.04';
  return join(
    cylinder(0.13, 1.7, wood.light, 6).turnX(90),
    cutOut(torn, 0.04, cloud.light).turnX(90).move(0.04, 0.04, 0.4),
  );
}

/** A strip bent over the ship's side, by points across and up. */
function bent(path: string, width: number, color: Color): Shape {
  return tube(
    points(path).map(([x, y]) => [x, y, 0, width, 0.08]),
    color,
    { sides: 4, square: 1 },
  );
}
