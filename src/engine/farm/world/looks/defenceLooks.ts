// Looks of what keeps thieves, pests and hordes off.
import { CylinderGeometry, Group } from 'three';
import { movingParts } from '../models/baking';
import { addBox, addShape } from '../models/boxes';
import { modelInstance } from '../models/packs';
import { makeHat, strawColour } from '../models/strawHat';
import { addBoxes, type Looks } from './parts';

/**
 * Each function's name is also its key, so renaming one changes the look that callers find. The
 * functions are hoisted, which lets the table stand above them.
 */
export const defenceLooks: Looks = { armadilha, torre, barricada, espantalho, canhao, muralha };

function armadilha(group: Group): void {
  addBox(0.9, 0.06, 0.9, '#8a6a4a', 0, 0.03, 0, group);
  addBox(0.9, 0.05, 0.9, '#7a7a82', 0, 0.62, 0, group);
  // Positions are the middles of boxes: a post 0.6 high at 0.33 reaches from 0.03 to 0.63, from
  // the floor plate into the lid.
  for (const x of [-0.4, 0.4]) for (const z of [-0.4, 0.4]) addBox(0.05, 0.6, 0.05, '#7a7a82', x, 0.33, z, group);
  for (const x of [-0.2, 0, 0.2]) addBox(0.02, 0.58, 0.9, '#9a9aa2', x, 0.33, 0, group);
  addBox(0.15, 0.1, 0.15, '#f08a2a', 0, 0.08, 0, group);
}

function torre(group: Group): void {
  const parapet = '#a07a4a';
  for (const x of [-0.6, 0.6]) for (const z of [-0.6, 0.6]) addBox(0.14, 2, 0.14, '#8a5a38', x, 1, z, group);
  addBox(1.6, 0.14, 1.6, '#b98a5a', 0, 2.05, 0, group);
  for (const side of [-0.75, 0.75]) {
    addBox(1.6, 0.4, 0.1, parapet, 0, 2.3, side, group);
    addBox(0.1, 0.4, 1.6, parapet, side, 2.3, 0, group);
  }
  const gun = modelInstance('blast', 'blasterD', 1.1);
  gun.position.y = 2.25;
  // The same object is listed here and added to the group, under the name that canhao uses too.
  movingParts(group).gun = gun;
  group.add(gun);
}

function barricada(group: Group): void {
  for (let i = 0; i < 5; i++) {
    addBox(0.55, 0.32, 0.4, '#c8b080', -1 + 0.5 * i, 0.16, 0.2, group).rotation.y = i % 2 === 1 ? 0.2 : 0;
    addBox(0.5, 0.3, 0.4, '#b8a070', -0.75 + 0.5 * i, 0.46, 0.2, group);
  }
  // Tilted by 0.5 about x, the stakes lean with their tops towards the sacks, from z -0.61 at the
  // foot to about -0.09.
  for (let i = 0; i < 4; i++) addBox(0.08, 1.1, 0.08, '#7a5030', -0.9 + 0.6 * i, 0.5, -0.35, group).rotation.x = 0.5;
}

function espantalho(group: Group): void {
  addBoxes(group, [
    [0.1, 1.9, 0.1, '#8a5a38', 0, 0.95, 0],
    [1.3, 0.1, 0.1, '#8a5a38', 0, 1.45, 0],
    [0.55, 0.6, 0.3, '#3a6ad8', 0, 1.3, 0],
    [0.4, 0.4, 0.4, '#f0a040', 0, 1.85, 0],
    [0.18, 0.3, 0.12, strawColour, -0.55, 1.33, 0],
    [0.18, 0.3, 0.12, strawColour, 0.55, 1.33, 0],
    [0.07, 0.07, 0.02, '#241a2e', -0.09, 1.88, 0.2],
    [0.07, 0.07, 0.02, '#241a2e', 0.09, 1.88, 0.2],
    [0.2, 0.04, 0.02, '#241a2e', 0, 1.76, 0.2],
  ]);
  const hat = makeHat(strawColour);
  hat.position.y = 2.04;
  group.add(hat);
}

function canhao(group: Group): void {
  addBox(1.6, 0.6, 1.6, '#9a9a96', 0, 0.3, 0, group);
  addBox(1.2, 0.3, 1.2, '#8a8a86', 0, 0.75, 0, group);
  const barrel = new CylinderGeometry(0.18, 0.24, 1.3, 12);
  const gun = new Group();
  // A cylinder stands along y; the quarter turn lays it along z with its narrow end forward, from
  // z -0.25 to 1.05. Only the barrel is offset, so the gun itself still turns about the middle of
  // the base.
  addShape(barrel, '#3a3a3a', 0, 1.1, 0.4, gun).rotation.x = Math.PI / 2;
  movingParts(group).gun = gun;
  group.add(gun);
}

function muralha(group: Group): void {
  addBox(2.6, 1.3, 0.7, '#9a9088', 0, 0.65, 0, group);
  // Slightly deeper than the wall and sunk 0.005 into its top, so that no faces share a plane.
  for (let i = 0; i < 5; i++) addBox(0.35, 0.35, 0.75, '#8a8078', -1.05 + 0.52 * i, 1.47, 0, group);
}
