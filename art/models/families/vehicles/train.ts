// The park's little train. It runs to +z: unturned, it stands right where a round track passes +x on its way to +z.

import { palette } from '../../../palette';
import { box, cylinder, turned } from '../../kit/forms';
import { join, type Shape } from '../../kit/shape';
import { assembled, planks } from './parts';

/**
 * Builds an engine and an open wagon as separate still shapes, each around its own middle, with
 * the ground at y = 0. Both stand on a dark frame at y = 0.2 and take their wheels from the same
 * helper. Round parts that end up lying are made and coloured upright, then tipped over.
 */
const { red, green, gold, steel, plum, blue, sand, orange, wood } = palette;

/**
 * Outer faces end at x = `track` and its mirror. The hub side is painted while it still looks up;
 * the turn of -90 then brings it to +x, and the lift by half the size sets the wheel on the
 * ground.
 */
function wheels(size: number, track: number, z: number): Shape {
  return cylinder(size, 0.1, plum.dark, 8)
    .paint((_, [, up]) => (up > 0.5 ? gold.light : undefined))
    .turnZ(-90)
    .move(track - 0.1, size / 2, z)
    .both();
}

export function locomotive(): Shape {
  const lamp = cylinder(0.24, 0.1, gold.mid, 7).paint((_, [, up]) => (up > 0.5 ? gold.shine : undefined));
  // Five points make four bands, one colour for each. The last band runs inward and down, from
  // 0.48 to 0.46, for a dark mouth.
  const chimney = turned(
    '0.08,0 0.08,0.26 0.17,0.42 0.17,0.48 0.1,0.46',
    [plum.dark, plum.dark, gold.light, plum.dark],
    8,
  );
  // `turnX(90)` makes the boiler's height its length, from z = 0 to 0.74, so the lamp at 0.72 sits
  // on its front end.
  return assembled(
    box(0.66, 0.14, 1.34, plum.dark).move(0, 0.2, 0),
    turned(
      '0.32,0 0.32,0.3 0.32,0.36 0.32,0.62 0.34,0.62 0.34,0.7 0.24,0.74',
      [red.mid, gold.light, red.mid, gold.light, gold.light, plum.mid],
      10,
    )
      .turnX(90)
      .move(0, 0.64, 0),
    lamp.turnX(90).move(0, 0.66, 0.72),
    chimney.move(0, 0.9, 0.48),
    turned('0.11,0 0.11,0.12 0.04,0.2', gold.light, 7).move(0, 0.92, 0.14),
    box(0.74, 0.42, 0.56, green.dark).move(0, 0.32, -0.36),
    box(0.07, 0.44, 0.07, green.dark).move(0.32, 0.74, -0.12).both(),
    box(0.07, 0.44, 0.07, green.dark).move(0.32, 0.74, -0.6).both(),
    box(0.86, 0.1, 0.74, red.mid, { top: 0.84 }).move(0, 1.16, -0.36),
    box(0.66, 0.2, 0.24, red.mid, { top: [0.8, 0.2] }).move(0, 0.04, 0.72),
    wheels(0.34, 0.4, 0.42),
    wheels(0.34, 0.4, 0.04),
    wheels(0.42, 0.42, -0.38),
    box(0.14, 0.08, 0.2, steel.dark).move(0, 0.2, -0.74),
  );
}

/** Open, with two benches. */
export function wagon(): Shape {
  // The back rest is 0.14 behind the seat, so both benches face forward.
  const bench = join(
    box(0.62, 0.2, 0.22, sand.shine).move(0, 0.34, 0),
    box(0.62, 0.28, 0.08, orange.mid).move(0, 0.52, -0.14),
  );
  const side = box(0.07, 0.3, 1.32, blue.mid).paint((_, [, up]) => (up > 0.5 ? gold.light : undefined));
  const end = box(0.72, 0.42, 0.07, blue.mid).paint((_, [, up]) => (up > 0.5 ? gold.light : undefined));
  return assembled(
    box(0.66, 0.14, 1.3, plum.dark).move(0, 0.2, 0),
    planks(4, 0.7, 1.26, [wood.light, wood.mid]).move(0, 0.3, 0),
    side.move(0.36, 0.3, 0).both(),
    end.move(0, 0.3, 0.65),
    end.move(0, 0.3, -0.65),
    bench.move(0, 0, -0.36),
    bench.move(0, 0, 0.22),
    wheels(0.34, 0.42, 0.4),
    wheels(0.34, 0.42, -0.4),
    box(0.14, 0.08, 1.68, steel.dark).move(0, 0.2, 0),
  );
}
