// Looks of machines: power, pumps, sprinklers, belts, and the sheds of those that drive about.
import { CircleGeometry, CylinderGeometry, Group, Mesh, PlaneGeometry } from 'three';
import { bakeStatic, movingParts } from '../models/baking';
import { addBox, addShape } from '../models/boxes';
import { hasPackModel, modelInstance } from '../models/packs';
import { emojiSign, getBeltMaterial } from '../models/signs';
import { addArt, addBoxes, addHut, addModel, addWindow, type Look, type Looks } from './parts';

/**
 * These looks take only the group: what sets the levels apart is added afterwards by buildLook.
 * The entries made by shed run while the module loads, which works because function declarations
 * are hoisted.
 */
export const machineLooks: Looks = {
  moinho,
  solar,
  gerador,
  bomba,
  aspersor,
  esteira,
  colheitadeira: shed('#3a8a3a', '🚜'),
  caminhaolixo: shed('#3f9a57', '♻️'),
  caminhao: shed('#3a6ad8', '🚚'),
  barometro,
};

/**
 * A quarter turn back about x: a plane that faced the front then faces up, and a standing cylinder
 * lies along z. It is read only when a look is built, so it may stand below the table.
 */
const flat = -Math.PI / 2;

function moinho(group: Group): void {
  addHut(group, 0, -0.2, [1.2, 2.4, 1.2, '#efe2c8'], [1.4, 0.7, 1.4, '#8a5a4a']);
  addBox(0.4, 0.7, 0.05, '#7a5030', 0, 0.35, 0.41, group);
  addWindow(group, 0, 1.25, 0.4, 0.3, 0.3);
  const size = 2.8;
  const sails = modelInstance('town', 'windmill', size);
  // Moves the model down by half its size, 1.4, inside blade, so that the origin of blade and not
  // that of the model is the pivot.
  sails.position.y = -size / 2;
  const blade = new Group().add(sails);
  blade.position.set(0, 2.2, 0.5);
  blade.rotation.y = Math.PI / 2;
  group.add(blade);
  // Recorded by name before buildLook bakes the group; the page test expects blade to have a
  // parent after that.
  movingParts(group).blade = blade;
}

function solar(group: Group): void {
  const tilt = 0.45;
  for (const x of [-0.6, 0.6]) {
    addBox(0.08, 0.7, 0.08, '#8a8a92', x, 0.35, 0, group);
    // Frame and cells are placed in the panel's own axes, so one tilt of 0.45 radians, about 26
    // degrees, leans them together towards the front.
    const panel = new Group();
    panel.position.set(x, 0.72, 0);
    panel.rotation.x = tilt;
    group.add(panel);
    // The frame looks out between the cells.
    addBox(1.08, 0.05, 1.48, '#c8d0e0', 0, -0.01, 0, panel);
    // Two columns of three cells, with gaps of 0.04 between them. Their tops lie at 0.035 and that
    // of the frame at 0.015, so the surfaces do not flicker through each other.
    for (const side of [-0.25, 0.25]) {
      for (const row of [-0.47, 0, 0.47]) addBox(0.46, 0.05, 0.43, '#2a4a8a', side, 0.01, row, panel);
    }
  }
}

function gerador(group: Group): void {
  // The pack may lack this model; a plain box then takes the same place.
  if (hasPackModel('space', 'machine_generator')) addModel(group, 'space', 'machine_generator', 1.6, 0, -0.2);
  else addBox(1.4, 1, 1, '#5a6a7a', 0, 0.5, -0.2, group);
  addBox(0.25, 1.4, 0.25, '#4a4a52', 0.8, 0.7, -0.6, group);
  addModel(group, 'space', 'machine_barrelLarge', 0.8, -0.9, 0.5);
  emojiSign('⚡', group, 1.7, 0.4, 0.5);
}

function bomba(group: Group): void {
  addBox(1.2, 0.2, 1, '#8a8a92', 0, 0.1, 0, group);
  // addModel puts the barrel on the ground, so it is lifted by 0.2 to the top of the base plate.
  // The cylinder used in its stead has its origin in its middle and gets its height directly.
  if (hasPackModel('space', 'machine_barrel')) addModel(group, 'space', 'machine_barrel', 1, -0.25).position.y = 0.2;
  else addShape(new CylinderGeometry(0.35, 0.35, 0.9, 14), '#3a7ad8', -0.25, 0.65, 0, group);
  addBox(0.9, 0.12, 0.12, '#6a6a72', 0.3, 0.9, 0, group);
  addBox(0.12, 0.9, 0.12, '#6a6a72', 0.75, 0.45, 0, group);
  movingParts(group).piston = addBox(0.14, 0.5, 0.14, '#c8c8d0', -0.25, 1.3, 0, group);
  addArt(group, 'bi_water-trough', 0.75, 0.5, 0.5);
  emojiSign('💧', group, 1.45, 0.55, 0.45);
}

function aspersor(group: Group): void {
  const blue = '#3a7ad8';
  if (hasPackModel('space', 'pipe_supportLow')) addModel(group, 'space', 'pipe_supportLow', 0.7);
  else addBox(0.5, 0.15, 0.5, '#8a8a92', 0, 0.08, 0, group);
  addBox(0.1, 1, 0.1, '#6a6a72', 0, 0.6, 0, group);
  addBox(0.3, 0.12, 0.3, '#5a5a62', 0, 0.06, 0, group);

  // The arms are laid around the origin of head, which makes the top of the pipe their centre of
  // rotation.
  const head = new Group();
  head.position.y = 1.1;
  addBoxes(head, [
    [0.8, 0.07, 0.07, blue, 0, 0, 0],
    [0.07, 0.07, 0.8, blue, 0, 0, 0],
    [0.14, 0.14, 0.14, blue, 0, 0, 0],
  ]);
  for (const out of [-0.42, 0.42]) {
    addBox(0.1, 0.1, 0.1, '#9ad6f0', out, 0.04, 0, head);
    addBox(0.1, 0.1, 0.1, '#9ad6f0', 0, 0.04, out, head);
  }
  // The seven boxes are baked within head first, so that it turns as one small piece, apart from
  // the baking of the whole look that follows in buildLook.
  bakeStatic(head);
  group.add(head);
  movingParts(group).spin = head;
}

function esteira(group: Group): void {
  for (const x of [-1, 0, 1]) for (const z of [-0.3, 0.3]) addBox(0.08, 0.4, 0.08, '#5a5a62', x, 0.2, z, group);
  addBox(2.6, 0.08, 0.7, '#3a3a42', 0, 0.44, 0, group);
  // Thirteen stripes of 0.2, with middles from -1.2 to 1.2, touch each other and cover the 2.6 of
  // the bed exactly.
  for (let i = 0; i < 13; i++) {
    const colour = i % 2 === 0 ? '#ffcc33' : '#2a2a2a';
    for (const z of [-0.38, 0.38]) addBox(0.2, 0.1, 0.05, colour, -1.2 + 0.2 * i, 0.53, z, group);
  }
  // Made as a mesh by hand because it wears the belt material instead of a plain colour; its
  // shadow setting therefore has to be given here too.
  const belt = new Mesh(new PlaneGeometry(2.5, 0.6), getBeltMaterial());
  belt.rotation.x = flat;
  // The bed ends at 0.48, so the belt floats 0.01 above it and the two do not fight for the same
  // depth.
  belt.position.y = 0.49;
  belt.receiveShadow = true;
  group.add(belt);
  for (const x of [-1.3, 1.3]) {
    addShape(new CylinderGeometry(0.08, 0.08, 0.7, 10), '#8a8a92', x, 0.44, 0, group).rotation.x = flat;
  }
  addBoxes(group, [
    [0.42, 0.42, 0.55, '#4a7ad8', 1.5, 0.42, 0],
    [0.1, 0.3, 0.3, '#2a4a8a', 1.75, 0.45, 0],
    [0.5, 0.5, 0.5, '#c8a070', -1, 0.25, -0.75],
  ]);
}

/** The machine that drives about lives in front of it. */
function shed(roof: string, emoji: string): Look {
  return group => {
    addHut(group, 0, -0.5, [2.2, 1, 1.2, '#c8c0b0'], [2.4, 0.5, 1.4, roof]);
    // The front wall of the hut is at -0.5 + 0.6 = 0.1, so half the thickness of the door stands
    // out of it.
    addBox(1.5, 0.8, 0.04, '#5a5048', 0, 0.4, 0.1, group);
    emojiSign(emoji, group, 1.2, 0.24, 0.5);
  };
}

function barometro(group: Group): void {
  addBox(0.14, 1.5, 0.14, '#8a5a38', 0, 0.75, 0, group);
  // Laid along z, the case ends at 0.15 in front; the dial at 0.16 and the needle around 0.18
  // follow in layers, so that each stays visible.
  addShape(new CylinderGeometry(0.42, 0.42, 0.1, 14), '#d8c070', 0, 1.5, 0.1, group).rotation.x = flat;
  addShape(new CircleGeometry(0.34, 14), '#fffaf0', 0, 1.5, 0.16, group);
  addBox(0.04, 0.28, 0.03, '#e2483a', 0.05, 1.56, 0.18, group);
}
