// Looks of the town: its houses, the market, the square, and what its visitors come with.
import type { Group } from 'three';
import { addBox } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { kitHouse, townModelsReady } from './kit';
import { addBoxes, addModel, addTownModel, addWindow, type Looks } from './parts';

/**
 * The shorthand keys are the function names, so renaming a builder also renames its look.
 */
export const townLooks: Looks = {
  galpao,
  estacionamento,
  ponto,
  casavila,
  sobrado: group => addModel(group, 'ck', 'house_type08', 2.5),
  chale: group => addModel(group, 'ck', 'house_type12', 2.5),
  pousadavila,
  mercadinho,
  praca,
};

function galpao(group: Group): void {
  addBoxes(group, [
    [2.8, 1.5, 2, '#a8a8a0', 0, 0.75, 0],
    [3, 0.14, 2.2, '#6a6a72', 0, 1.56, 0],
    [1.1, 1.1, 0.05, '#7a5a3a', 0, 0.55, 1.02],
  ]);
  for (const x of [-0.95, 0.95]) addWindow(group, x, 1, 1, 0.4, 0.3);
  for (const x of [-1, 1]) {
    addBox(0.5, 0.4, 0.5, '#c8a060', x, 0.2, 1.3, group);
    // The upper crate rests on the lower one: 0.4 plus half of its own 0.3 gives a middle at 0.55.
    addBox(0.4, 0.3, 0.4, '#b89050', x, 0.55, 1.3, group);
  }
  emojiSign('📦', group, 1.95, 0, 0.5);
}

function estacionamento(group: Group): void {
  addBox(2.7, 0.05, 2.5, '#6a6a6e', 0, 0.025, 0, group);
  // Three stripes bound two bays, whose middles at -0.45 and 0.45 are where the cars stand. The
  // stripes reach up to 0.06 and the paving to 0.05, so the two surfaces do not flicker against
  // each other.
  for (const x of [-0.9, 0, 0.9]) addBox(0.05, 0.02, 1, '#eeeadf', x, 0.05, -0.6, group);
  const cars = [
    [-0.45, '#d84a3a'],
    [0.45, '#3a7ad8'],
  ] as const;
  for (const [x, colour] of cars) {
    addBox(0.6, 0.3, 1, colour, x, 0.22, -0.6, group);
    addBox(0.5, 0.22, 0.5, '#bcd8e8', x, 0.48, -0.65, group);
  }
  addBox(0.08, 1.1, 0.08, '#5a5a62', 1.1, 0.55, 1.05, group);
  // The sign is moved sideways after it is made, to stand over the post at x 1.1.
  emojiSign('🅿️', group, 1.3, 1.1, 0.5).position.x = 1.1;
}

function ponto(group: Group): void {
  addBox(1.8, 0.08, 0.7, '#3a7ad8', 0, 1.25, 0, group);
  // The posts end at about 1.255 and the roof begins at 1.21, so they reach into it and leave no
  // gap.
  for (const x of [-0.8, 0.8]) addBox(0.07, 1.25, 0.07, '#5a5a62', x, 0.63, -0.25, group);
  addBox(1.5, 0.08, 0.3, '#a8743a', 0, 0.42, -0.1, group);
  for (const x of [-0.6, 0.6]) addBox(0.08, 0.4, 0.24, '#5a5a62', x, 0.2, -0.1, group);
  addBox(1.54, 0.6, 0.03, '#bcd8e8', 0, 0.85, -0.25, group);
  emojiSign('🚏', group, 1.55, 0, 0.5);
}

function casavila(group: Group): void {
  addModel(group, 'ck', 'house_type01', 2.3);
  for (const x of [-0.8, 0.8]) addModel(group, 'ck', 'fence_small', 0.7, x, 1.15);
}

function pousadavila(group: Group): void {
  addModel(group, 'ck', 'house_type12', 2.5);
  emojiSign('🏨', group, 2.5, 0, 0.5);
}

function mercadinho(group: Group): void {
  // Until the town models are ready the group gets only its sign, and nothing here adds the house
  // afterwards.
  if (townModelsReady()) {
    kitHouse(group, { w: 3, d: 2, cellSize: 0.8, stone: true, roof: '#3a8a5a', z0: -0.2, chimney: false });
    addTownModel(group, 'stallGreen', 1.6, 0, 0.75);
  }
  emojiSign('🏪', group, 1.6, 0.4, 0.5);
}

function praca(group: Group): void {
  addBox(2.6, 0.06, 2.6, '#c8c0b0', 0, 0.03, 0, group);
  addModel(group, 'tw', 'fountainRoundDetail', 1.5);
  addModel(group, 'tw', 'bench', 0.9, -1.05, 0, Math.PI / 2);
  // The opposite quarter turn makes this bench the mirror image of the other across the fountain.
  addModel(group, 'tw', 'bench', 0.9, 1.05, 0, -Math.PI / 2);
  // One number serves as both x and z, which gives two lanterns on opposite corners of the paving,
  // not four.
  for (const side of [-1.1, 1.1]) addTownModel(group, 'lantern', 1, side, side);
}
