// Boats, and a ship that no longer floats.

import { points } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import { box, cutOut, cylinder, tube, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';
import { laidOn } from '../../kit/surface';
import { hullOf, rig, sternCastle } from '../ships/parts';
import { assembled } from './parts';

/**
 * Builds two boats and a wreck, each on a hull from hullOf, with its bow to +z. Deck, rim and size
 * are given to the hull, and the heights of whatever stands on it are written out again below, so
 * they must be changed together. The life ring is made once, on loading, and serves both boats.
 */
const { red, blue, gold, wood, earth, sand, cloud, orange, plum, leaf } = palette;

/**
 * The profile runs back to its first point and so closes the ring's section. The filter drops
 * faces with their middle within 0.05 of the axis, which would fill the hole. The paint whitens
 * two opposite quarters, where x and z have the same sign.
 */
const lifeRing = turned('0.08,0 0.2,0 0.18,0.08 0.1,0.08 0.08,0', red.mid, 8)
  .filter(([x, , z]) => Math.hypot(x, z) > 0.05)
  .paint(([x, , z]) => (x * z > 0 ? cloud.light : undefined));

export function smallBoat(): Shape {
  // Bench and rig start at 0.27, a hundredth below the deck at 0.28, so that no gap shows under
  // them.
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
  // Everything in the inner join is placed on an upright ship, then tilted and sunk together. The
  // warp has to come last, since only then is y = 0 the ground: a point at 0.1 after the turns
  // sinks to -0.14 and is raised to 0. The mast lies outside this join and is neither tilted with
  // the ship nor flattened.
  return assembled(
    join(
      hull,
      sternCastle({ walls: earth.mid, roof: earth.light, frames: gold.mid }).move(0, 0.5, -1.02),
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

/** Its sail is torn. */
function fallenMast(): Shape {
  const torn = '0,0 0.5,-0.06 0.7,0.14 0.44,0.34 0.7,0.56 0.4,0.7 0.5,1 0,1.04';
  // The mast is laid along +z from its foot at the origin, and the sail covers it from 0.4 to
  // 1.44. In the wreck, the turn by 20 degrees lowers the far end by about 0.58, from 0.96 to
  // 0.38.
  return join(
    cylinder(0.13, 1.7, wood.light, 6).turnX(90),
    cutOut(torn, 0.04, cloud.light).turnX(90).move(0.04, 0.04, 0.4),
  );
}

/** A strip bent over the ship's side, by points across and up. */
function bent(path: string, width: number, color: Color): Shape {
  // Every point gets z = 0, so the strip stays in one plane across the ship until it is moved
  // along it.
  return tube(
    points(path).map(([x, y]) => [x, y, 0, width, 0.08]),
    color,
    { sides: 4, square: 1 },
  );
}
