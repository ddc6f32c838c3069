// The walls of the building kit: each closes the −x side of its cell and carries the post of one corner.

import type { Path } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import type { Model } from '../../kit/figure';
import { box, cutOut } from '../../kit/forms';
import { materialColors } from '../../kit/materials';
import { join, type Shape } from '../../kit/shape';
import { dimmed, door, flowerBox, pane, shutters } from './parts';

const { wood, earth, blue } = palette;

const boards = 5;

/** The colour of a material that the game recolours, or a darker one, which stays darker in any colour. */
export function tone(material: string, part = 1): Color {
  return dimmed(materialColors[material] ?? '#ffffff', part);
}

/** What is drawn looking to +z stands out of the wall. */
function onWall(...parts: readonly Shape[]): Shape {
  return join(...parts)
    .turnY(-90)
    .move(-0.5, 0, 0);
}

/** The post stands over the cell's corner: four walls round a house have one at each. */
function frame(material: string, part: number): Shape {
  return join(
    box(0.11, 1, 0.11, tone(material, part)).move(-0.48, 0, 0.48),
    box(0.06, 0.09, 1, tone(material, part - 0.06)).move(-0.5, 0, 0),
  )
    .made(material)
    .glowing();
}

function woodenWall(): Shape {
  const outline: Path = [
    [-0.42, 1],
    ...Array.from({ length: boards }, (_, i): [number, number][] => {
      const top = 1 - i / boards;
      return [
        [-0.5, top],
        [-0.518, top - 1 / boards],
      ];
    }).flat(),
    [-0.42, 0],
  ];
  return join(
    cutOut(outline, 1, tone('wood'))
      .paint(([, y], [, up]) =>
        up < -0.5 ? tone('wood', 0.6) : Math.floor(y * boards) % 2 ? tone('wood', 0.93) : undefined,
      )
      .made('wood')
      .glowing(),
    frame('wood', 0.74),
  );
}

/** Where the plaster has come off: height and place along the wall of each brick that shows. */
const bricks = [
  [0.13, -0.3],
  [0.2, -0.37],
  [0.2, -0.22],
  [0.27, -0.31],
  [0.8, 0.27],
  [0.87, 0.34],
] as const;

function plasteredWall(): Shape {
  return join(
    join(
      box(0.08, 1, 1, tone('stone')).move(-0.46, 0, 0),
      bricks.map(([y, z]) => box(0.02, 0.06, 0.13, tone('stone', 0.84)).move(-0.505, y, z)),
    )
      .made('stone')
      .glowing(),
    frame('stone', 0.84),
  );
}

function largeWindow(color: Color): Shape {
  const all = join(pane(0.32, 0.34), shutters(0.32, 0.34, color), flowerBox(0.38).move(0, -0.02, 0));
  return onWall(all.move(0, 0.36, 0));
}

/** Barns and garages lay their wide door, 0.07 thick, over these. */
function flatOnWall(part: Shape): Shape {
  return onWall(part.scale(1, 1, 0.5));
}

function smallWindow(): Shape {
  return flatOnWall(pane(0.28, 0.28).move(0, 0.36, 0));
}

const kinds: readonly (readonly [key: string, wall: () => Shape, front?: () => Shape])[] = [
  ['wallWood', woodenWall],
  ['wallWoodDoor', woodenWall, () => flatOnWall(door(wood.mid))],
  ['wallWoodWindowShutters', woodenWall, () => largeWindow(wood.mid)],
  ['wallWoodWindowSmall', woodenWall, smallWindow],
  ['wall', plasteredWall],
  ['wallDoor', plasteredWall, () => flatOnWall(door(blue.mid))],
  ['wallWindowShutters', plasteredWall, () => largeWindow(earth.dark)],
  ['wallWindowSmall', plasteredWall, smallWindow],
];

export const walls: readonly Model[] = kinds.map(([key, wall, front]) => ({
  key,
  build: () => (front ? join(wall(), front()) : wall()),
}));
