// Houses of the farm. They are built from the town kit, and from plain boxes where the build lacks it.
import type { Group } from 'three';
import { addBox } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { kitHouse, townModelsReady } from './kit';
import { addBoxes, addHut, addTownModel, type Look, type Looks } from './parts';

/**
 * kitOr runs while this module loads, which works because the functions below are hoisted; glass
 * and quarter are read only once a house is built. casa is listed bare because its look depends on
 * the level, which kitOr doesn't pass on.
 */
export const houseLooks: Looks = {
  casa,
  garagem: kitOr(garageOfKit, garageOfBoxes),
  enfermaria: kitOr(infirmaryOfKit, infirmaryOfBoxes),
  pousada: kitOr(innOfKit, innOfBoxes),
  hotel: kitOr(hotelOfKit, hotelOfBoxes),
  celeiro: kitOr(barnOfKit, barnOfBoxes),
};

const glass = '#9ad6f0';
const quarter = Math.PI / 2;

function kitOr(ofKit: (group: Group) => void, ofBoxes: (group: Group) => void): Look {
  // Asks anew for each house and not once at load, so houses built after the town models arrive
  // use them, while earlier ones stay as boxes until they are built again.
  return group => (townModelsReady() ? ofKit(group) : ofBoxes(group));
}

function casa(group: Group, level: number): void {
  const hasKit = townModelsReady();
  // Level 3 and above gives flats, 2 a townhouse, and whatever is lower the cottage. The models
  // are asked for once, and each of the three has a form of both kinds.
  if (level >= 3) (hasKit ? flatsOfKit : flatsOfBoxes)(group);
  else if (level === 2) (hasKit ? townhouseOfKit : townhouseOfBoxes)(group);
  else (hasKit ? cottageOfKit : cottageOfBoxes)(group);
}

function cottageOfKit(group: Group): void {
  kitHouse(group, { w: 2, d: 2, cellSize: 0.85, roof: '#d0603a' });
  addTownModel(group, 'lantern', 0.6, 1, 0.95);
}

function townhouseOfKit(group: Group): void {
  kitHouse(group, { w: 2, d: 2, floors: 2, cellSize: 0.9, roof: '#b04a3a' });
  addTownModel(group, 'lantern', 0.6, 1, 0.95);
}

function flatsOfKit(group: Group): void {
  kitHouse(group, { w: 3, d: 2, floors: 3, cellSize: 0.82, stone: true, roof: '#5a6a8a' });
  addTownModel(group, 'lantern', 0.6, 1, 0.95);
  emojiSign('🏢', group, 2, 0.86, 0.5);
}

function garageOfKit(group: Group): void {
  // With z0 at -0.1 and a depth of two cells of 0.8, the front is at 0.7; the door panel below
  // reaches from 0.705 to 0.755, and so covers the kit's own door too.
  kitHouse(group, {
    w: 3,
    d: 2,
    cellSize: 0.8,
    stone: true,
    roof: '#5a6a7a',
    z0: -0.1,
    chimney: false,
    shutters: false,
  });
  // As wide as the front, over the windows of the kit.
  addBox(2.1, 0.75, 0.05, '#7a8a9a', 0, 0.38, 0.73, group);
  // Slats at 0.15, 0.37 and 0.59, within the panel's height and 0.035 further out.
  for (let i = 0; i < 3; i++) addBox(2.1, 0.04, 0.06, '#5a6a7a', 0, 0.15 + 0.22 * i, 0.76, group);
  emojiSign('🚜', group, 1.25, 0.78, 0.5);
}

function infirmaryOfKit(group: Group): void {
  kitHouse(group, { w: 2, d: 2, cellSize: 0.95, stone: true, wall: '#f4f4f4', roof: '#d84a4a', z0: -0.15 });
  emojiSign('🏥', group, 1.5, 0.84);
  addTownModel(group, 'bannerRed', 0.9, -1.1, 0.8);
}

function innOfKit(group: Group): void {
  kitHouse(group, { w: 3, d: 2, floors: 2, cellSize: 0.8, roof: '#3a7a5a', z0: -0.1 });
  addTownModel(group, 'overhang', 0.85, 0, 0.75, quarter);
  emojiSign('🏨', group, 1.75, 0.82, 0.5);
  addTownModel(group, 'lantern', 0.6, 1.3, 0.85);
}

function hotelOfKit(group: Group): void {
  // The top is five floors of 0.8 plus 0.63 of a cell, about 4.5, so the sign sits near 4.8 and
  // follows if the floors change.
  const top = kitHouse(group, { w: 3, d: 2, floors: 5, cellSize: 0.8, stone: true, roof: '#c8433a', z0: -0.1 });
  addBox(1.2, 0.1, 0.5, '#c8433a', 0, 0.95, 0.85, group);
  emojiSign('🏩', group, top + 0.3, 0.3, 0.6);
  for (const x of [-1.3, 1.3]) addTownModel(group, 'bannerRed', 0.8, x, 0.8);
}

function barnOfKit(group: Group): void {
  kitHouse(group, {
    w: 3,
    d: 2,
    floors: 2,
    cellSize: 0.8,
    wall: '#c8433a',
    roof: '#6b3a2a',
    chimney: false,
    shutters: false,
  });
  // The door stands just off the front, which is at 0.8 here and at 0.9 in the barn of boxes;
  // hence z is handed in.
  addBarnDoor(group, 0.83);
  addTownModel(group, 'cart', 0.7, 0.95, 1.15, 0.4);
}

function cottageOfBoxes(group: Group): void {
  addHut(group, 0, 0, [1.8, 1.1, 1.4, '#f1e6d2'], [2, 0.8, 1.7, '#d0603a']);
  addBoxes(group, [
    [0.35, 0.6, 0.05, '#7a5030', 0.35, 0.3, 0.71],
    [0.35, 0.3, 0.05, glass, -0.4, 0.65, 0.71],
    [0.22, 0.5, 0.22, '#9a8a80', 0.55, 1.5, -0.3],
  ]);
}

function townhouseOfBoxes(group: Group): void {
  addHut(group, 0, 0, [2, 1.9, 1.5, '#f4e0c8'], [2.2, 0.8, 1.8, '#b04a3a']);
  addBoxes(group, [
    [0.4, 0.65, 0.05, '#7a5030', 0.45, 0.33, 0.76],
    [0.36, 0.32, 0.05, glass, -0.45, 0.6, 0.76],
    [0.36, 0.32, 0.05, glass, -0.45, 1.4, 0.76],
    [0.36, 0.32, 0.05, glass, 0.45, 1.4, 0.76],
    [2.1, 0.08, 0.3, '#8a5a38', 0, 1.05, 0.85],
  ]);
}

function flatsOfBoxes(group: Group): void {
  addBoxes(group, [
    [2.3, 3.4, 1.8, '#d8d0c8', 0, 1.7, 0],
    [2.4, 0.15, 1.9, '#9a9088', 0, 3.45, 0],
    [0.6, 0.8, 0.05, '#5a6a7a', 0, 0.4, 0.91],
    [0.5, 0.4, 0.5, '#9a9088', 0.7, 3.7, -0.4],
  ]);
  // Windows at 0.75, 1.7 and 2.65, all below the roof slab that begins at 3.375; a fourth row
  // would need a taller block, as in hotelOfBoxes.
  addWindowRows(group, 3, 0.42, 0.91);
  emojiSign('🏢', group, 3, 0.93, 0.5);
}

function garageOfBoxes(group: Group): void {
  // The hut's middle is at z -0.1 and its walls are 1.8 deep, so the front is at 0.8 and the door
  // at 0.81 shows.
  addHut(group, 0, -0.1, [2.4, 1.3, 1.8, '#c8c8c0'], [2.6, 0.5, 2, '#5a6a7a']);
  addBox(1.5, 1, 0.05, '#7a8a9a', 0, 0.5, 0.81, group);
  for (let i = 0; i < 4; i++) addBox(1.5, 0.04, 0.06, '#5a6a7a', 0, 0.2 + 0.25 * i, 0.84, group);
  emojiSign('🚜', group, 1.55, 0.86, 0.5);
}

function infirmaryOfBoxes(group: Group): void {
  addHut(group, 0, -0.1, [2, 1.2, 1.5, '#f8f8f8'], [2.2, 0.6, 1.7, '#d84a4a']);
  addBox(0.5, 0.7, 0.05, '#7a8a9a', 0, 0.35, 0.66, group);
  emojiSign('🏥', group, 1.5, 0.62);
}

function innOfBoxes(group: Group): void {
  addHut(group, 0, -0.1, [2.4, 1.8, 1.6, '#f4e8d0'], [2.6, 0.8, 1.9, '#3a7a5a']);
  for (const x of [-0.7, 0, 0.7]) addBox(0.38, 0.38, 0.05, glass, x, 1.25, 0.71, group);
  addBox(0.5, 0.7, 0.05, '#7a5030', 0, 0.35, 0.71, group);
  addBox(2.5, 0.08, 0.35, '#8a5a38', 0, 0.95, 0.86, group);
  emojiSign('🏨', group, 2.15, 0.75, 0.5);
}

function hotelOfBoxes(group: Group): void {
  addBoxes(group, [
    [2.4, 4.2, 1.9, '#e8e0d8', 0, 2.1, -0.1],
    [2.5, 0.15, 2, '#9a9088', 0, 4.25, -0.1],
    [0.7, 0.85, 0.05, '#5a6a7a', 0, 0.43, 0.86],
    [1.2, 0.1, 0.5, '#c8433a', 0, 0.95, 1.05],
  ]);
  addWindowRows(group, 4, 0.45, 0.86);
  emojiSign('🏩', group, 4.6, 0.3, 0.6);
}

function barnOfBoxes(group: Group): void {
  addHut(group, 0, 0, [2.4, 1.4, 1.8, '#c8433a'], [2.6, 0.9, 2, '#6b3a2a']);
  addBarnDoor(group, 0.91);
}

function addBarnDoor(group: Group, z: number): void {
  addBox(0.9, 0.95, 0.05, '#f4ead8', 0, 0.48, z, group);
  // Deeper than the door by 0.01, so the bar stands out of it and the two don't flicker in one
  // plane.
  addBox(0.85, 0.08, 0.06, '#c8433a', 0, 0.48, z, group);
}

/** Three windows a floor; the ground floor leaves the middle to the door. */
function addWindowRows(group: Group, floors: number, height: number, z: number): void {
  for (let floor = 0; floor < floors; floor++) {
    // The middle is free on the ground floor only, so the callers' doors at x 0 must stay narrower
    // than the gap between the side windows, 1.1.
    for (const x of floor === 0 ? [-0.75, 0.75] : [-0.75, 0, 0.75]) {
      addBox(0.4, height, 0.05, glass, x, 0.75 + 0.95 * floor, z, group);
    }
  }
}
