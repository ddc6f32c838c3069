// Looks of what supplies the farm: wells and tanks, wood, stone, iron, bricks, and its staff.
import { ConeGeometry, CylinderGeometry, type Group, LatheGeometry, SphereGeometry, Vector2 } from 'three';
import { makeAtlasModel } from '../models/atlasModels';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { addPrism } from './kit';
import { addBoxes, addDisc, addHut, addModel, addTownModel, addWindow, type Looks } from './parts';

/**
 * The functions are hoisted, so the table can name them before they are written. They take only
 * the group, as buildLook adds the marks of a level on top.
 */
export const serviceLooks: Looks = {
  viveiro,
  limpeza,
  coletor,
  canteiro,
  poco,
  // A single model needs no maker of its own; a Look returns nothing, so the group that add gives
  // back is simply dropped.
  pipa: group => group.add(makeAtlasModel('cistern_01a', 2.8)),
  caixa,
  mina,
  pedreira,
  olaria,
};

function viveiro(group: Group): void {
  addBox(2.6, 0.06, 2.4, '#7a5a3a', 0, 0.03, 0, group);
  for (let i = 0; i < 3; i++) {
    for (let j = 0; j < 2; j++) {
      // The two kinds of tree alternate like the squares of a chessboard. The sizes run through
      // 0.8, 1.15 and 1.5, each used twice: i = 1 and j = 0 gives 0.8 + 2 * 0.35 = 1.5.
      const tree = (i + j) % 2 === 0 ? 'tree_pineRoundC' : 'tree_pineRoundA';
      addModel(group, 'nat', tree, 0.8 + ((2 * i + j) % 3) * 0.35, -0.8 + 0.8 * i, -0.75 + 0.8 * j);
    }
  }
  addHut(group, 0.9, 0.75, [0.7, 0.5, 0.5, '#a8784a'], [0.8, 0.3, 0.65, '#5a7a3a']);
}

function limpeza(group: Group): void {
  addBoxes(group, [
    [1.7, 1.2, 1.3, '#5fb6c9', 0, 0.6, -0.2],
    [1.9, 0.14, 1.5, '#2f6f86', 0, 1.27, -0.2],
    [0.5, 0.8, 0.05, '#2a3f4a', 0, 0.4, 0.47],
    // The broom and the lid of the bin.
    [0.07, 1.3, 0.07, '#a8743a', 0.95, 0.65, 0.5],
    [0.34, 0.2, 0.1, '#e8c75a', 0.95, 0.1, 0.5],
    [0.62, 0.07, 0.62, '#2c6e3e', -1.05, 0.69, 0.45],
  ]);
  for (const x of [-0.55, 0.55]) addWindow(group, x, 0.75, 0.45, 0.3, 0.3);
  // The bin ends at 0.655, just where the lid from the rows above begins; move or resize both
  // together.
  addShape(new CylinderGeometry(0.28, 0.22, 0.65, 12), '#3f9a57', -1.05, 0.33, 0.45, group);
  emojiSign('🧹', group, 1.6, 0, 0.5);
}

function coletor(group: Group): void {
  const places = [
    [-0.6, -0.4],
    [0.6, -0.4],
    [0, 0.6],
  ] as const;
  for (const [x, z] of places) {
    addShape(new CylinderGeometry(0.42, 0.42, 1.1, 14), '#5a7a9a', x, 0.55, z, group);
    // Half a turn puts the cone on its tip as a funnel. Its wide end comes to 1.455, so the water
    // at 1.46 lies just above it.
    addShape(new ConeGeometry(0.55, 0.35, 14), '#8ab0c8', x, 1.28, z, group).rotation.x = Math.PI;
    addDisc(group, 0.45, '#4a9ad8', x, 1.46, z);
  }
}

function canteiro(group: Group): void {
  addBoxes(group, [
    [2.2, 1.1, 1.3, '#f0c040', 0, 0.55, -0.4],
    [2.4, 0.1, 1.5, '#8a8a86', 0, 1.15, -0.4],
    [0.7, 0.4, 0.5, '#a07040', 0.7, 0.2, 0.7],
    [0.5, 0.25, 0.5, '#c8c0b0', -0.6, 0.12, 0.7],
  ]);
  // The front wall is at -0.4 + 0.65 = 0.25, the depth at which both the door and the windows are
  // set.
  addBox(0.4, 0.8, 0.04, '#5a5a62', 0, 0.4, 0.25, group);
  for (const x of [-0.7, 0.7]) addWindow(group, x, 0.65, 0.25);
  emojiSign('👷', group, 1.6, 0, 0.5);
}

function poco(group: Group): void {
  // Outside, rim and inside of the stone ring.
  const ring = [new Vector2(0.65, 0), new Vector2(0.62, 0.6), new Vector2(0.52, 0.6), new Vector2(0.52, 0.3)];
  // The outline is spun around the y axis. It ends inside the ring at a height of 0.3, below the
  // water.
  addShape(new LatheGeometry(ring, 16), '#a8a8a0', 0, 0, 0, group);
  // Wider than the opening of 0.52, so the edge of the water is hidden within the stone and leaves
  // no gap.
  addDisc(group, 0.55, '#4a9ad8', 0, 0.35, 0);
  for (const x of [-0.6, 0.6]) addBox(0.1, 1.3, 0.1, '#8a5a38', x, 0.65, 0, group);
  // Starts at 1.3, the top of the two posts.
  addPrism(1.5, 0.45, 1, '#8a5a4a', 0, 1.3, 0, group);
  addBox(0.18, 0.2, 0.18, '#8a5a38', 0, 0.85, 0, group);
}

function caixa(group: Group): void {
  for (const x of [-0.5, 0.5]) for (const z of [-0.5, 0.5]) addBox(0.12, 1.8, 0.12, '#8a5a38', x, 0.9, z, group);
  // The tank is 1 high around 2.3, so it stands on the posts at 1.8 and meets the roof at 2.8.
  addShape(new CylinderGeometry(0.75, 0.75, 1, 16), '#5aa0d0', 0, 2.3, 0, group);
  addShape(new ConeGeometry(0.82, 0.4, 16), '#3a6a90', 0, 3, 0, group);
  addBox(0.06, 1.8, 0.06, '#c8a070', 0.62, 0.9, 0.62, group);
}

/**
 * For this look and pedreira, buildLook adds an animated model at x 1.3 and z 1.35, so that corner
 * has to stay free.
 */
function mina(group: Group): void {
  const wood = '#8a5a38';
  addModel(group, 'nat', 'rock_tallA', 2, -0.3, -0.5);
  addModel(group, 'nat', 'rock_largeA', 1.3, 0.8, -0.6);
  // The dark mouth ends at 0.18 in front and the timber at 0.24; the two props also cover its side
  // edges.
  addBoxes(group, [
    [0.9, 0.8, 0.12, '#3a2a1a', -0.3, 0.4, 0.12],
    [1.1, 0.12, 0.2, wood, -0.3, 0.86, 0.14],
    [0.12, 0.86, 0.2, wood, -0.78, 0.43, 0.14],
    [0.12, 0.86, 0.2, wood, 0.18, 0.43, 0.14],
  ]);
  addTownModel(group, 'cart', 0.9, 0.75, 0.55, 0.6);
  for (let i = 0; i < 3; i++) addBox(0.14, 0.1, 0.14, '#9aa4b0', 0.62 + 0.12 * i, 0.62, 0.5, group);
  emojiSign('🔩', group, 1.25, 0.25, 0.45);
}

function pedreira(group: Group): void {
  const rocks = [
    [0.9, '#9a9a96', -0.5, -0.3],
    [0.7, '#8a8a86', 0.4, -0.5],
    [0.6, '#a8a8a4', 0.1, 0.2],
    [0.5, '#8a8a86', -0.7, 0.4],
  ] as const;
  for (const [side, colour, x, z] of rocks) {
    // The middle is at half the height, 0.35 of the side, so each rock rests on the ground.
    // Turning by twice x gives each its own angle: -1 radian at x = -0.5.
    addBox(side, 0.7 * side, side, colour, x, 0.35 * side, z, group).rotation.y = 2 * x;
  }
  addBoxes(group, [
    // The crane with its stone, then the cart.
    [0.1, 1.6, 0.1, '#8a5a38', -1, 0.8, -0.9],
    [0.1, 1.6, 0.1, '#8a5a38', 0.9, 0.8, -0.9],
    [2, 0.1, 0.1, '#8a5a38', -0.05, 1.6, -0.9],
    [0.04, 0.6, 0.04, '#555', 0.3, 1.3, -0.9],
    [0.3, 0.2, 0.3, '#7a7a76', 0.3, 0.95, -0.9],
    [0.7, 0.3, 0.45, '#8a5a38', 0.8, 0.35, 0.7],
  ]);
  for (const x of [0.55, 1.05]) {
    for (const z of [0.45, 0.95]) {
      // A quarter turn lays the wheel along z, and its height equals its radius of 0.12, so it
      // touches the ground.
      addShape(new CylinderGeometry(0.12, 0.12, 0.06, 12), '#3a3a3a', x, 0.12, z, group).rotation.x = Math.PI / 2;
    }
  }
}

function olaria(group: Group): void {
  // The last angle stops the sphere at its equator, which leaves an upper half that stands on the
  // ground.
  const dome = new SphereGeometry(0.9, 14, 7, 0, 2 * Math.PI, 0, Math.PI / 2);
  addShape(dome, '#c8603a', -0.3, 0, -0.2, group);
  addBox(0.4, 0.4, 0.1, '#3a2a1a', -0.3, 0.2, 0.68, group);
  addBox(0.25, 1.5, 0.25, '#8a4a2a', 0.5, 0.75, -0.4, group);
  // Bricks of 0.15 are stacked 0.16 apart, so a thin gap shows between them.
  for (let i = 0; i < 3; i++) addBox(0.5, 0.15, 0.25, '#c8603a', 0.7, 0.08 + 0.16 * i, 0.6, group);
  // The sign is moved sideways once it is made, to stand over the middle of the dome.
  emojiSign('🧱', group, 1.1, -0.2, 0.45).position.x = -0.3;
}
