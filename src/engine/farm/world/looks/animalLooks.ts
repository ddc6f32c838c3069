// Houses and pens of the farm's animals, ponds, the flower house and the orchard.
import { type Group, MeshStandardMaterial, RingGeometry } from 'three';
import { markShared } from '../../../base/shared';
import { makeAtlasModel } from '../models/atlasModels';
import { addBox, addShape } from '../models/boxes';
import { hasPackModel, modelInstance } from '../models/packs';
import { makePaddock } from './enclosures';
import { makeFruitTree } from './fruitTree';
import { addPrism, kitHouse, townModelsReady } from './kit';
import {
  addArt,
  addBoxes,
  addDisc,
  addHut,
  addModel,
  addWindow,
  type Look,
  type Looks,
  type Roof,
  type Walls,
} from './parts';

/**
 * The penWithStall entries are made while the module loads, which works above its declaration
 * because function declarations are hoisted. The constants further down are read only when a look
 * is built.
 */
export const animalLooks: Looks = {
  galinheiro,
  colmeia,
  chiqueiro,
  aprisco: makePen,
  cabras: penWithStall(-0.7, [0.9, 0.6, 0.7, '#c8a070'], [1, 0.35, 0.9, '#8a5a38']),
  patos,
  coelheira: penWithStall(-0.8, [0.8, 0.45, 0.6, '#c8a070'], [0.9, 0.3, 0.75, '#8a5a38'], group => {
    addModel(group, 'fd', 'carrot', 0.35, -0.1, -0.85, 0.5);
  }),
  codornas,
  perus: penWithStall(-0.75, [0.9, 0.6, 0.7, '#d8b890'], [1, 0.35, 0.85, '#a8432a']),
  alpacas: penWithStall(-0.7, [1, 0.8, 0.8, '#e8d0a8'], [1.1, 0.4, 0.95, '#6a4a8a']),
  haras: penWithStall(-0.75, [1, 0.9, 0.8, '#b8743a'], [1.1, 0.45, 0.95, '#7a3a22'], group => {
    addArt(group, 'bi_hay-bale', 0.6, -0.95, 0.85);
  }),
  tanque,
  estufa,
  pasto: group => makePaddock(group, 2.8, 2.8),
  pomar,
};

const flowerColours = ['#ff6a8a', '#ffd84a', '#b07aff', '#ffffff'];

/**
 * Made by the first greenhouse that is built from boxes, and used again by the later ones.
 */
let greenhouseGlass: MeshStandardMaterial | null = null;

function makePen(group: Group): void {
  makePaddock(group, 2.6, 2.4);
}

/**
 * Only returns the look; nothing is built until that is called with a group. The extra comes last,
 * on top of the finished pen and stall.
 */
function penWithStall(x: number, walls: Walls, roof: Roof, addExtra?: (group: Group) => void): Look {
  return group => {
    makePen(group);
    addStall(group, x, -0.7, walls, roof);
    addExtra?.(group);
  };
}

/** A hut with a doorway for animals. */
function addStall(group: Group, x: number, z: number, walls: Walls, roof: Roof): void {
  const [w, h, d] = walls;
  addHut(group, x, z, walls, roof);
  // The doorway is sized from the walls and centred at half its own height, so it stands on the
  // ground. With walls of 0.9, 0.6 and 0.7 at z = -0.7 it is 0.405 wide and 0.45 high, and sits in
  // the front wall at z = -0.35.
  addBox(0.45 * w, 0.75 * h, 0.04, '#4a3020', x, 0.375 * h, z + d / 2, group);
}

function galinheiro(group: Group): void {
  // Asked anew at every build; until the town models are ready the plain hut below takes their
  // place.
  if (townModelsReady()) {
    kitHouse(group, { w: 2, d: 1, cellSize: 0.8, roof: '#4a7ac8', z0: -0.3, chimney: false, shutters: false });
    return;
  }
  addHut(group, 0, -0.3, [1.6, 0.9, 1.2, '#f4ead8'], [1.8, 0.55, 1.4, '#4a7ac8']);
  // The hut's front is at z = -0.3 + 0.6 = 0.3, so the door at 0.31 sticks out a little instead of
  // vanishing in the wall.
  addBox(0.4, 0.5, 0.05, '#7a5030', 0, 0.25, 0.31, group);
}

function colmeia(group: Group): void {
  for (const x of [-0.6, 0.6]) {
    addBoxes(group, [
      [0.8, 0.35, 0.8, '#f0c040', x, 0.18, 0],
      [0.8, 0.35, 0.8, '#e0a020', x, 0.53, 0],
      [0.9, 0.08, 0.9, '#c07a20', x, 0.74, 0],
      // Where the bees go in and out.
      [0.4, 0.06, 0.02, '#5a3a20', x, 0.1, 0.4],
      [0.5, 0.04, 0.14, '#c07a20', x, 0.04, 0.45],
    ]);
  }
}

/**
 * The two front fences cover 0.3 to 1.3 on either side and leave a gap 0.6 wide in the middle. For
 * yardGround the floor, with its top at 0.04, is mere ground, while the fences and the hut are
 * obstacles.
 */
function chiqueiro(group: Group): void {
  const fence = '#b98a5a';
  addStall(group, -0.75, -0.6, [1, 0.7, 0.9, '#c89a6a'], [1.2, 0.4, 1.1, '#8a5a38']);
  addBoxes(group, [
    [2.6, 0.04, 2.4, '#8a6a48', 0, 0.02, 0],
    [2.6, 0.4, 0.06, fence, 0, 0.2, -1.2],
    [0.06, 0.4, 2.4, fence, -1.3, 0.2, 0],
    [0.06, 0.4, 2.4, fence, 1.3, 0.2, 0],
    [1, 0.4, 0.06, fence, -0.8, 0.2, 1.2],
    [1, 0.4, 0.06, fence, 0.8, 0.2, 1.2],
  ]);
}

function patos(group: Group): void {
  addBox(2.6, 0.04, 2.4, '#9ad06a', 0, 0.02, 0, group);
  // With its stone rim the pond reaches 0.92 from its middle, which keeps it on the lawn and just
  // clear of the stall's roof.
  addPond(group, 0.8, 0.35, 0.2);
  addStall(group, -0.8, -0.7, [0.7, 0.45, 0.6, '#f4e8c8'], [0.8, 0.3, 0.7, '#c8603a']);
}

function codornas(group: Group): void {
  addHut(group, 0, -0.35, [1.4, 0.6, 1, '#e8d8b8'], [1.6, 0.4, 1.2, '#c8923a']);
  addBox(0.3, 0.3, 0.05, '#7a5030', 0, 0.15, 0.16, group);
  for (const x of [-0.45, 0.45]) addWindow(group, x, 0.34, 0.15, 0.2, 0.16);
}

function tanque(group: Group): void {
  const [x, z] = [0, -0.1];
  // The bank lies lowest, at 0.04, with the water at 0.07 and the rim at 0.08, so that none hides
  // or flickers through another. The rim ends at 1.15, and the bank shows from there to 1.3.
  addDisc(group, 1.3, '#c8a878', x, 0.04, z);
  addPond(group, 1, x, z);
  for (const turn of [0, 1, 2]) {
    const fish = modelInstance('fd', 'fish', 0.35);
    // A step of 2.1 radians is about a third of a circle, so three fish spread evenly: the second
    // one is at about (-0.25, 0.33).
    fish.position.set(x + 0.5 * Math.cos(2.1 * turn), 0.1, z + 0.5 * Math.sin(2.1 * turn));
    fish.rotation.y = 2 * turn;
    group.add(fish);
  }
}

/** Water in a ring of stone. */
function addPond(group: Group, radius: number, x: number, z: number): void {
  addDisc(group, radius, '#3a8ad8', x, 0.07, z);
  // A ring geometry stands upright, facing +z; the quarter turn lays it flat with its visible side
  // up.
  addShape(new RingGeometry(radius, 1.15 * radius, 24), '#9a9088', x, 0.08, z, group).rotation.x = -Math.PI / 2;
}

function estufa(group: Group): void {
  if (hasPackModel('tf', 'greenhouse_entrance_01a')) {
    group.add(makeAtlasModel('greenhouse_entrance_01a', 2.7));
    return;
  }
  greenhouseGlass ??= markShared(new MeshStandardMaterial({ color: '#cfefff', transparent: true, opacity: 0.45 }));
  const panes = [
    addBox(2.2, 1.1, 1.6, '#fff', 0, 0.55, -0.2, group),
    addPrism(2.3, 0.5, 1.7, '#fff', 0, 1.1, -0.2, group),
  ];
  // Replaces the material that came with the white colour. Since the glass is transparent,
  // yardGround passes over these panes.
  for (const pane of panes) pane.material = greenhouseGlass;
  for (const x of [-1.1, 1.1]) for (const z of [-1, 0.6]) addBox(0.06, 1.1, 0.06, '#e8e8e8', x, 0.55, z, group);
  for (let i = 0; i < 8; i++) {
    const colour = flowerColours[i % flowerColours.length] ?? '#fff';
    // Two rows of four: flower 5 stands at x = -0.3 in the front row, in the second colour.
    addBox(0.14, 0.18, 0.14, colour, -0.8 + 0.5 * (i % 4), 0.09, i < 4 ? -0.6 : 0.1, group);
  }
}

function pomar(group: Group): void {
  for (const x of [-0.6, 0.6]) for (const z of [-0.6, 0.6]) makeFruitTree(group, x, z);
}
