// Looks of what floats on the sea.
import { ConeGeometry, CylinderGeometry, type Group, SphereGeometry } from 'three';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { addBoxes, addModel, type Looks, lampMaterial } from './parts';

export const seaLooks: Looks = {
  patrulha,
  rede,
  casaflut,
  barcorest,
  natacao,
  barflut,
  ostras,
  farol,
  boia,
  gaiola,
  lanterna,
};

/**
 * Both colours are read only when a look is built, long after the module has loaded, so they may
 * stand below the table.
 */
const planks = '#a8743a';
const posts = '#7a4a22';

/**
 * Ten segments around and seven from top to bottom are enough for balls this small, and natacao
 * alone lays fifteen of them.
 */
function ball(group: Group, radius: number, colour: string, x: number, y: number, z: number): void {
  addShape(new SphereGeometry(radius, 10, 7), colour, x, y, z, group);
}

function patrulha(group: Group): void {
  addModel(group, 'pk', 'boat_small', 2.2);
  // The pale band is 0.02 wider than the cabin it runs around, so it shows on all four sides.
  addBoxes(group, [
    [0.5, 0.5, 0.5, '#e2483a', 0, 0.7, 0],
    [0.52, 0.16, 0.52, '#cfe8f6', 0, 0.78, 0],
    [0.06, 0.7, 0.06, '#5a5a62', 0.2, 1.2, 0],
    [0.4, 0.22, 0.03, '#fff', 0.4, 1.45, 0],
  ]);
  emojiSign('🚤', group, 1.9, 0, 0.5);
}

function rede(group: Group): void {
  // The posts reach from -0.2 to 1.1, so their feet are below the origin of the spot.
  for (const x of [-1.1, 1.1]) for (const z of [-1.1, 1.1]) addBox(0.12, 1.3, 0.12, posts, x, 0.45, z, group);
  // Seven strands each way, from -1.02 to 1.02, end just inside the posts at 1.1.
  for (let i = -3; i <= 3; i++) {
    addBox(2.2, 0.03, 0.03, '#e8e0c8', 0, 0.5, 0.34 * i, group);
    addBox(0.03, 0.03, 2.2, '#e8e0c8', 0.34 * i, 0.5, 0, group);
  }
  for (const side of [-1.1, 1.1]) {
    ball(group, 0.13, '#e8583a', side, 0.55, 0);
    ball(group, 0.13, '#e8583a', 0, 0.55, side);
  }
}

function casaflut(group: Group): void {
  for (const x of [-1.1, 1.1]) {
    // The floats are centred at height 0 and reach up to 0.15, into the deck that begins at 0.05,
    // so no gap shows between them.
    for (const z of [-0.9, 0.9]) addShape(new CylinderGeometry(0.18, 0.18, 0.3, 10), '#e8e4d8', x, 0, z, group);
  }
  // The front wall of the cabin is at -0.2 + 0.7 = 0.5; door and windows sit at 0.52 to stand out
  // of it.
  addBoxes(group, [
    [2.6, 0.22, 2.2, planks, 0, 0.16, 0],
    [1.8, 0.95, 1.4, '#d8b070', 0, 0.75, -0.2],
    [0.45, 0.65, 0.05, '#6a4a2a', 0, 0.6, 0.52],
    [0.38, 0.3, 0.05, '#a8dcec', -0.6, 0.85, 0.52],
    [0.38, 0.3, 0.05, '#a8dcec', 0.6, 0.85, 0.52],
  ]);
  // A cone of four sides is a pyramid with its corners on the axes. The eighth of a turn is made
  // in the geometry, so that the later scale of z shortens the depth along the walls; with a
  // turned mesh it would squeeze the roof along a diagonal.
  const roof = new ConeGeometry(1.6, 0.85, 4).rotateY(Math.PI / 4);
  addShape(roof, '#8a6a3e', 0, 1.62, -0.2, group).scale.z = 0.85;
}

function barcorest(group: Group): void {
  addModel(group, 'pk', 'boat_large', 3.2);
  addBox(1, 0.5, 0.9, '#f4e4cc', 0, 1, 0.1, group);
  emojiSign('🍽', group, 1.9, 0, 0.5);
}

function natacao(group: Group): void {
  // One ball every 30 degrees. The number has to be even, or two of the same colour would meet
  // where the ring closes.
  for (let i = 0; i < 12; i++) {
    const angle = (i / 12) * 2 * Math.PI;
    const colour = i % 2 === 0 ? '#f4f4ec' : '#e8483a';
    ball(group, 0.12, colour, 1.25 * Math.cos(angle), 0.1, 1.25 * Math.sin(angle));
  }
  const swimmers = [
    [-0.5, 0.2, '#f2c9a0'],
    [0.4, -0.4, '#c89878'],
    [0.2, 0.6, '#f2c9a0'],
  ] as const;
  for (const [x, z, skin] of swimmers) {
    ball(group, 0.13, skin, x, 0.17, z);
    addBox(0.3, 0.05, 0.14, '#3a7ad8', x, 0.08, z + 0.05, group);
  }
}

function barflut(group: Group): void {
  addShape(new CylinderGeometry(1.35, 1.35, 0.25, 12), planks, 0, 0.2, 0, group);
  addBox(1, 0.7, 1, '#3a4a6a', 0, 0.68, 0, group);
  addShape(new ConeGeometry(1.15, 0.7, 10), '#ff5ab0', 0, 1.5, -0.1, group);
  // The angles are in radians and about a third of a circle apart. The shift of -0.1 in z keeps
  // the posts centred under the roof, which has the same shift.
  for (const angle of [0, 2.1, 4.2]) {
    addBox(0.06, 0.9, 0.06, posts, 0.85 * Math.cos(angle), 0.75, 0.85 * Math.sin(angle) - 0.1, group);
  }
  emojiSign('🍹', group, 2.1, 0, 0.5);
}

function ostras(group: Group): void {
  const places = [
    [-0.8, -0.8],
    [-0.8, 0.8],
    [0.8, -0.8],
    [0.8, 0.8],
    [0, 0],
  ] as const;
  for (const [x, z] of places) {
    ball(group, 0.22, '#f0ead8', x, 0.22, z);
    addBox(0.06, 0.5, 0.06, '#5a5a62', x, 0.45, z, group);
  }
  // The two lines join the outer floats in pairs; the one in the middle stands free.
  for (const z of [-0.8, 0.8]) addBox(2.2, 0.05, 0.05, posts, 0, 0.42, z, group);
}

function farol(group: Group): void {
  addShape(new CylinderGeometry(1, 1.2, 0.5, 12), '#8a8a86', 0, 0.2, 0, group);
  // Each drum is 0.7 high and set 0.7 above the last, so the tower runs without gaps from 0.45,
  // the top of the base, to 3.25, where the lamp begins. The radii shrink by 0.04 a drum.
  for (let i = 0; i < 4; i++) {
    const drum = new CylinderGeometry(0.45 - 0.04 * i, 0.5 - 0.04 * i, 0.7, 14);
    addShape(drum, i % 2 === 0 ? '#f8f4e8' : '#e2483a', 0, 0.8 + 0.7 * i, 0, group);
  }
  const lamp = addShape(new CylinderGeometry(0.3, 0.3, 0.35, 12), '#ffe88a', 0, 3.42, 0, group);
  // Replaces the material that addShape gave, so that the lamp shines at night as well.
  // lampMaterial keeps one material for each colour, so a change to it would show on every lamp
  // that uses it.
  lamp.material = lampMaterial('#ffe88a');
  addShape(new ConeGeometry(0.4, 0.3, 12), '#e2483a', 0, 3.74, 0, group);
}

function boia(group: Group): void {
  addShape(new CylinderGeometry(0.28, 0.34, 0.5, 12), '#e8583a', 0, 0.3, 0, group);
  addBox(0.06, 0.8, 0.06, '#f4f4ec', 0, 0.9, 0, group);
  ball(group, 0.12, '#ffe88a', 0, 1.35, 0);
}

function gaiola(group: Group): void {
  ball(group, 0.18, '#f0c040', 0, 0.22, 0);
  addBox(0.04, 0.5, 0.04, posts, 0, 0.45, 0, group);
  // Three bars each way at the same height make a square grid, 0.7 wide.
  for (const side of [-0.3, 0, 0.3]) {
    addBox(0.03, 0.03, 0.7, planks, side, 0.1, 0, group);
    addBox(0.7, 0.03, 0.03, planks, 0, 0.1, side, group);
  }
}

function lanterna(group: Group): void {
  addShape(new CylinderGeometry(0.34, 0.34, 0.12, 12), planks, 0, 0.1, 0, group);
  // addBox returns its mesh, which lets the lit material take the place of the plain one, as on
  // the lighthouse.
  addBox(0.3, 0.4, 0.3, '#ffd27a', 0, 0.38, 0, group).material = lampMaterial('#ffd27a');
  addBox(0.4, 0.05, 0.4, '#8a3a2a', 0, 0.6, 0, group);
}
