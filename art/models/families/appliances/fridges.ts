// Four fridges: a little one for drinks, the family's, a wide one with ice, and one that hides among the cabinets.

import { type Color, palette } from '../../../palette';
import { box, cutOut } from '../../kit/forms';
import { join, repeat, type Shape } from '../../kit/shape';
import { handle, panel, slab } from '../furniture/parts';
import { heart } from '../rooms/heart';
import { arch, darkGlass, display, enamel, gleams, layered, metal, patch, rectangle, round } from './parts';

const { steel, coral, leaf, yellow, blue, plum, wood, snow, gold, red } = palette;

const cold = '#dff4fa';
const silver = '#cfdcec';

/** A bar to pull, upright. */
function grip(height: number, color: Color = metal): Shape {
  // The bar of handle lies level. It is thickened before it is turned, so the scale leaves its
  // length alone.
  return handle(height, color).scale(1, 1.5, 1.5).turnZ(90);
}

function bottle(height: number, color: Color): Shape {
  // A flat outline, not a body. Only the heights follow the given one, while the width stays
  // 0.052: at 0.13 the shoulders begin at 0.078 and the neck at 0.0975.
  const neck = height * 0.6;
  return patch(
    [
      [-0.026, 0],
      [0.026, 0],
      [0.026, neck],
      [0.011, height * 0.75],
      [0.011, height],
      [-0.011, height],
      [-0.011, height * 0.75],
      [-0.026, neck],
    ],
    color,
  );
}

/** Through its door one sees the drinks. */
function kitchenFridgeSmall(): Shape {
  const [width, height] = [0.44, 0.5];
  const drinks = [coral.mid, yellow.mid, leaf.mid, blue.mid];
  // Four bottles 0.068 apart, from -0.102 to 0.102, standing at y. `first` shifts the colours, so
  // the upper row begins with the third one and no bottle stands above another of its colour.
  const row = (y: number, tall: number, first: number): Shape =>
    repeat(4, i => bottle(tall, drinks[(i + first) % 4] ?? coral.mid).move((i - 1.5) * 0.068, y, 0));
  // From back to front: the cold wall, the gleams, then bottles and shelf. The lower bottles end
  // at -0.02, below the shelf, and the upper ones stand at 0.015, just above it.
  const inside = layered(
    rectangle(0.3, 0.32, cold),
    gleams(0.2, snow.shine).move(0.02, 0.02, 0),
    join(row(-0.15, 0.13, 0), row(0.015, 0.12, 2), rectangle(0.3, 0.012, steel.mid).move(0, 0.005, 0)),
  );
  // Shapes from cutOut are as thick before their place as behind it: the body ends at z = 0.16,
  // where the door begins, and the door ends at 0.2. The window is a flat picture laid on that
  // face, not a hole.
  return join(
    cutOut(arch(width, height - 0.03, 0.06), 0.38, red.mid, coral.mid).move(0, 0.03, -0.03),
    cutOut(arch(width - 0.02, height - 0.06, 0.055), 0.04, coral.mid, coral.dark).move(0, 0.045, 0.18),
    inside.glowing().move(-0.02, 0.25, 0.2),
    grip(0.16).move(0.175, 0.28, 0.2),
    box(width - 0.08, 0.03, 0.32, plum.mid),
  );
}

/** With round shoulders, two doors, and what a family sticks on them. */
function kitchenFridge(): Shape {
  const [width, height] = [0.5, 0.9];
  const drawing = layered(
    rectangle(0.12, 0.14, enamel.white),
    join(
      patch('-0.05,-0.05 0.05,-0.05 0.05,-0.02 0,0 -0.05,-0.02', leaf.mid),
      patch(heart(0.05), coral.mid).move(0, 0.03, 0),
    ),
  );
  // The lower door ends at 0.625 and the upper one begins at 0.64, which leaves a dark line of the
  // body's colour between them. Both end at z = 0.21, so what sticks on them has that depth or
  // slightly more.
  return join(
    cutOut(arch(width, height - 0.04, 0.09), 0.42, enamel.sky).move(0, 0.04, -0.04),
    cutOut(arch(width - 0.02, 0.25, 0.08), 0.04, enamel.sky, '#5a9cc8').move(0, 0.64, 0.19),
    cutOut(arch(width - 0.02, 0.565, 0.01), 0.04, enamel.sky, '#5a9cc8').move(0, 0.06, 0.19),
    grip(0.1).move(-0.18, 0.7, 0.21),
    grip(0.2).move(-0.18, 0.48, 0.21),
    rectangle(0.14, 0.03, metal).move(0.08, 0.79, 0.213),
    drawing.scale(1.5, 1.5, 1).turnZ(6).move(0.02, 0.46, 0.21),
    round('0.018,0 0.012,0.012', yellow.mid, 6).move(0.17, 0.52, 0.21),
    round('0.018,0 0.012,0.012', coral.mid, 6).move(0.16, 0.34, 0.21),
    box(width - 0.08, 0.04, 0.36, plum.mid).move(0, 0, -0.03),
  );
}

/** Steel, with two long doors, a drawer, and ice and water from the door. */
function kitchenFridgeLarge(): Shape {
  const [width, height] = [0.84, 1.1];
  // The right door; `both` adds the left one. Its inner edge is at 0.0045, so a gap of 0.009 stays
  // between the two.
  const leafDoor = panel(0.405, 0.74, silver, 0.03).move(0.207, 0.32, 0.2);
  // Set on the left door only, so it is joined apart from the mirrored pair. Its depth of 0.23 is
  // the doors' 0.2 and their thickness of 0.03.
  const tap = layered(
    rectangle(0.24, 0.34, plum.light),
    join(rectangle(0.19, 0.19, '#7cdcff').move(0, -0.05, 0), rectangle(0.19, 0.055, display).move(0, 0.115, 0)),
    join(
      patch('-0.04,-0.14 0.04,-0.14 0.055,-0.03 -0.055,-0.03', snow.shine),
      rectangle(0.02, 0.07, blue.mid).move(0, 0.01, 0),
    ),
  ).glowing();
  return join(
    box(width, height - 0.05, 0.42, silver, { round: 0.015 }).move(0, 0.05, -0.02),
    leafDoor.both(),
    panel(0.82, 0.22, silver, 0.03).move(0, 0.08, 0.2),
    grip(0.42, coral.mid).move(0.045, 0.7, 0.23).both(),
    handle(0.5, coral.mid).scale(1, 1.5, 1.5).move(0, 0.26, 0.23),
    tap.move(-0.23, 0.78, 0.23),
    box(width - 0.08, 0.05, 0.36, plum.mid).move(0, 0, -0.02),
  );
}

/** Behind the same fronts as the cabinets; a little light tells how cold it is. */
function kitchenFridgeBuiltIn(): Shape {
  const [width, height] = [0.5, 0.95];
  // Each bar runs through the middle, so three of them, at 0, 60 and 120 degrees, make six arms.
  const flake = repeat(3, i => rectangle(0.1, 0.016, '#b8f0ff').turnZ(i * 60));
  // The body ends at 0.91, where the wooden top begins. Body, top and plinth share their back at z
  // = -0.25; in front the top stands out by 0.06 and the plinth stays 0.08 behind the body.
  return join(
    box(width, height - 0.11, 0.44, enamel.cream).move(0, 0.07, -0.03),
    slab(width, 0.04, 0.5, wood.light).move(0, height - 0.04, 0),
    panel(0.46, 0.52, enamel.mint, 0.025).move(0, 0.37, 0.19),
    panel(0.46, 0.26, enamel.mint, 0.025).move(0, 0.09, 0.19),
    grip(0.36, gold.light).move(-0.17, 0.63, 0.212),
    handle(0.3, gold.light).scale(1, 1.5, 1.5).move(0, 0.3, 0.212),
    layered(rectangle(0.15, 0.15, darkGlass), flake)
      .glowing()
      .move(0.11, 0.76, 0.213),
    box(width, 0.07, 0.36, plum.mid).move(0, 0, -0.07),
  );
}

/**
 * Spread into the same object as the other appliances, so no name here may appear in another of
 * those tables.
 */
export const fridges = { kitchenFridge, kitchenFridgeBuiltIn, kitchenFridgeLarge, kitchenFridgeSmall };
