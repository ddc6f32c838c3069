// The farmhouse of the showcase, furnished: a bed under the window, a kitchen beside it, and room to sit together.
import type { HomeItem } from '@farm/core/save/state';

/** With its back to the north, west, south and east. */
const [north, west, south, east] = [0, 1, 2, 3];

/** How high one puts things down on them. */
const top = { table: 0.42, coffeeTable: 0.25, bedsideTable: 0.42, drawers: 0.59, sideTable: 0.4, kitchen: 0.8 };

/**
 * The fourth place is a number of quarter turns, 0 to 3, written with the names of the directions
 * above. The last one names a surface from `top`, not a model: things on the `tableCloth` say
 * 'table', and those on `sideTableDrawers` say 'drawers'. Because its type comes from the keys of
 * `top`, a misspelt surface fails the type check, and a new kind of surface needs its height there
 * first.
 */
type Row = readonly [model: string, x: number, z: number, quarters: number, on?: keyof typeof top];

// biome-ignore format: one piece a line
const rows: readonly Row[] = [
  ['bedDouble',             -2.8,  -2.6,  north],
  ['cabinetBedDrawerTable', -1.85, -3.25, north],
  ['lampRoundTable',        -1.85, -3.25, north, 'bedsideTable'],
  ['rugRounded',            -1.6,  -2.1,  north],
  ['pottedPlant',           -0.9,  -3.2,  north],

  ['sideTableDrawers',      -3.25, -0.9,  west],
  ['plantSmall1',           -3.25, -1.05, north, 'drawers'],
  ['books',                 -3.25, -0.7,  west,  'drawers'],
  ['bookcaseClosedWide',    -3.3,   0.4,  west],

  ['kitchenCabinetDrawer',   0.9,  -3.25, north],
  ['kitchenCabinet',         1.4,  -3.25, north],
  ['kitchenSink',            1.9,  -3.25, north],
  ['kitchenStove',           2.4,  -3.25, north],
  ['kitchenFridge',          2.95, -3.25, north],
  ['hoodModern',             2.4,  -3.3,  north],
  ['kitchenCoffeeMachine',   0.8,  -3.25, north, 'kitchen'],
  ['bread',                  1.1,  -3.15, north, 'kitchen'],
  ['honey',                  1.45, -3.25, north, 'kitchen'],

  ['rugRectangle',           1.9,  -1,    north],
  ['tableCloth',             1.9,  -1,    north],
  ['chairCushion',           1.6,  -1.55, north],
  ['chairCushion',           2.2,  -1.55, north],
  ['chairCushion',           1.6,  -0.45, south],
  ['chairCushion',           2.2,  -0.45, south],
  ['cakeBirthday',           1.9,  -1,    north, 'table'],
  ['mug',                    1.5,  -0.85, north, 'table'],
  ['mug',                    2.3,  -1.15, north, 'table'],

  ['rugSquare',             -0.9,   1.5,  north],
  ['loungeSofaCorner',      -1.2,   1.2,  north],
  ['tableCoffee',           -0.5,   1.9,  north],
  ['grapes',                -0.7,   1.9,  north, 'coffeeTable'],
  ['apple',                 -0.35,  2,    north, 'coffeeTable'],
  ['lampRoundFloor',        -2.3,   0.4,  north],
  ['loungeSofaOttoman',      0.7,   1.2,  north],
  ['speaker',               -2.6,   1,    north],

  ['rugRound',               2,     2,    north],
  ['bedBunk',                2.7,   0.9,  north],
  ['sideTable',              1.5,   2.7,  north],
  ['radio',                  1.5,   2.7,  north, 'sideTable'],
  ['lampSquareFloor',        3.2,   1.8,  north],
  ['loungeChair',            2.7,   2.3,  east],
  ['pottedPlant',            3.1,   3.1,  north],
  ['bear',                   1.7,   1.7,  north],
  ['rugDoormat',            -3.1,   2,    west],
];

/**
 * A piece without a surface gets height 0. The surface gives only the height, while x and z come
 * from the piece's own row, so whoever moves a table must move the things on it too. The lamp by
 * the bed repeats the -1.85 and -3.25 of its cabinet and gets y 0.42 from 'bedsideTable'. Nothing
 * here checks that a surface really stands below, so a wrong place would leave the thing in the
 * air.
 */
export const homeItems: readonly HomeItem[] = rows.map(([n, x, z, r, on]) => ({ n, x, z, r, y: on ? top[on] : 0 }));
