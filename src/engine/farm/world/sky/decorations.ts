// What stands around the farmhouse: its mailbox, the helpers' larder, and in December a snowman with presents.
import { Group } from 'three';
import { pantryDoor } from '../../core/crew/pantry';
import { addFootprint } from '../../core/ground/footprints';
import { farmhousePos } from '../../core/ground/places';
import { farmScene } from '../../core/stage';
import { setTapTarget } from '../../core/tapTargets';
import { bakeStatic } from '../models/baking';
import { addBox } from '../models/boxes';
import { modelInstance } from '../models/packs';
import { buildMailbox } from './mailbox';

const december = 11;

export function buildDecorations(): void {
  const { x, z } = farmhousePos;
  buildMailbox();
  const shelf = larder(x + 1.72, z - 0.35);
  farmScene.add(shelf);
  setTapTarget(shelf, { kind: 'place', place: pantryDoor });
  // As far back as the house: nobody gets caught in the corner behind it.
  addFootprint(x + 1.72, z - 0.58, 0.9, 0.95, 'despensa', true);
  if (new Date().getMonth() === december) farmScene.add(snowman(x, z));
}

/** A shelf with a roof at the side of the house: food for the helpers is handed in there. */
function larder(x: number, z: number): Group {
  const group = new Group();
  const wood = '#b98a5a';
  const dark = '#8a5a38';
  for (const side of [-0.45, 0.45]) addBox(0.08, 1.3, 0.5, dark, side, 0.65, 0, group);
  for (const height of [0.12, 0.6]) addBox(0.9, 0.07, 0.5, wood, 0, height, 0, group);
  addBox(0.9, 1.2, 0.06, wood, 0, 0.65, -0.23, group);
  addBox(1.15, 0.08, 0.7, '#e2483a', 0, 1.36, 0.04, group).rotation.x = 0.25;
  const food = ['#ffd84a', '#e2483a', '#f0b06a', '#fff4d8'];
  food.forEach((colour, n) => {
    addBox(0.3, 0.2, 0.28, colour, n % 2 ? 0.2 : -0.2, n < 2 ? 0.26 : 0.74, 0.04, group);
  });
  // A mat to stand on.
  addBox(1, 0.03, 0.7, '#e8c890', 0.2, 0.03, 0.75, group);
  addBox(0.8, 0.035, 0.5, '#c8744a', 0.2, 0.03, 0.75, group);
  bakeStatic(group);
  group.position.set(x, 0, z);
  return group;
}

function snowman(x: number, z: number): Group {
  const group = new Group();
  const place = (name: string, size: number, placeX: number, placeZ: number): void => {
    const model = modelInstance('hk', name, size);
    model.position.set(placeX, 0, placeZ);
    group.add(model);
  };
  place('snowman', 1.2, x - 2, z + 2);
  for (let k = 0; k < 3; k++) place('present', 0.4, x - 1.2 + 0.4 * k, z + 2.4);
  bakeStatic(group);
  return group;
}
