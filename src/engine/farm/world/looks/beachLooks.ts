// Looks of the beach: shade, drinks, boards and the houses of sea animals.
import { ConeGeometry, type Group, IcosahedronGeometry } from 'three';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { makeWaterDisc } from '../terrain/sea';
import { makeAquarium, makeGlassHouse } from './enclosures';
import { addBoxes, addModel, addWindow, type Looks, lampMaterial } from './parts';

/**
 * The aquariums differ from one another only in their emoji, and so do the two glass houses.
 */
export const beachLooks: Looks = {
  marina,
  boate,
  quiosque,
  guardasois,
  surf,
  pier,
  aquario: group => makeAquarium(group, '🐠'),
  aqtropical: group => makeAquarium(group, '🐟'),
  aqaruana: group => makeAquarium(group, '🐟'),
  aqcarpas: group => makeAquarium(group, '🎏'),
  aqlulas: group => makeAquarium(group, '🦑'),
  aqcavalos: group => makeAquarium(group, '🐠'),
  aqlagostas: group => makeAquarium(group, '🦞'),
  golfinhos,
  geleirap: group => makeGlassHouse(group, '🐧'),
  geleirau: group => makeGlassHouse(group, '🐻‍❄️'),
  espreguicadeira,
  fogueirap,
};

const planks = '#a8743a';
const posts = '#7a4a22';

function marina(group: Group): void {
  addBox(2.4, 0.12, 2, planks, 0, 0.3, 0, group);
  // The posts run from -0.1 to 0.5, through the deck and a little above its top at 0.36.
  for (const x of [-1.05, 1.05]) for (const z of [-0.85, 0.85]) addBox(0.12, 0.6, 0.12, posts, x, 0.2, z, group);
  addBox(1.1, 0.9, 0.9, '#f0ead8', -0.5, 0.8, -0.3, group);
  addBox(1.3, 0.1, 1.1, '#3a7ad8', -0.5, 1.28, -0.3, group);
  addWindow(group, -0.25, 0.9, 0.15, 0.3, 0.3);
  addBox(0.32, 0.6, 0.04, '#3a7ad8', -0.75, 0.66, 0.15, group);
  // The call takes no x, so the sign is moved over the hut afterwards.
  emojiSign('⛵', group, 1.6, -0.2, 0.5).position.x = -0.5;
}

/**
 * The front wall is at z = 1, and what hangs on it lies slightly before it. The dark door reaches
 * 1.045 and its pink panel only 1.03, so the panel shows as a frame 0.05 wide at the sides.
 */
function boate(group: Group): void {
  addBoxes(group, [
    [2.6, 1.7, 2, '#2a2038', 0, 0.85, 0],
    [2.7, 0.12, 2.1, '#ff4ac0', 0, 1.72, 0],
    [0.5, 0.5, 0.05, '#4ae0ff', -0.8, 1.25, 1.02],
    [0.5, 0.5, 0.05, '#ffe04a', 0, 1.25, 1.02],
    [0.5, 0.5, 0.05, '#ff5a7a', 0.8, 1.25, 1.02],
    [0.8, 0.85, 0.04, '#ff4ac0', 0, 0.42, 1.01],
    [0.7, 0.8, 0.05, '#14101e', 0, 0.4, 1.02],
  ]);
  emojiSign('🪩', group, 2.2, 0, 0.55);
}

function quiosque(group: Group): void {
  for (const x of [-0.8, 0.8]) for (const z of [-0.6, 0.6]) addBox(0.1, 1.5, 0.1, planks, x, 0.75, z, group);
  // A cone is placed by the middle of its height: 1.9 - 0.4 = 1.5, just where the posts end.
  addShape(new ConeGeometry(1.3, 0.8, 8), '#d8b860', 0, 1.9, -0.1, group);
  addBox(1.6, 0.8, 0.5, '#c89858', 0, 0.4, 0.8, group);
  addBox(1.7, 0.06, 0.6, '#e8c890', 0, 0.83, 0.8, group);
  // The counter's top is at 0.86, so these balls of radius 0.13 sink in by 0.02 and do not seem to
  // float.
  for (const x of [-0.5, -0.2, 0.5]) addShape(new IcosahedronGeometry(0.13, 1), '#7ab84a', x, 0.97, 0.85, group);
  emojiSign('🥥', group, 2.5, 0, 0.5);
}

function guardasois(group: Group): void {
  const parasols = [
    [-0.8, -0.5, '#e8483a'],
    [0.8, -0.2, '#3a8ae8'],
    [0, 0.8, '#f0c83a'],
  ] as const;
  for (const [x, z, colour] of parasols) {
    // The pole ends at 1.3, inside the shade, which begins at 1.2, so no gap opens between them.
    addBox(0.06, 1.3, 0.06, '#eee', x, 0.65, z, group);
    addShape(new ConeGeometry(0.85, 0.4, 8), colour, x, 1.4, z, group);
    addBox(0.4, 0.06, 0.9, '#fff', x + 0.4, 0.03, z + 0.2, group);
  }
}

function surf(group: Group): void {
  addBox(2.2, 1.1, 1.3, '#8ad0e0', 0, 0.55, -0.4, group);
  addBox(2.4, 0.12, 1.5, '#f0e0a0', 0, 1.15, -0.4, group);
  ['#e8483a', '#3ad86a', '#f0a03a'].forEach((colour, i) => {
    // The negative turn leans the top back toward the shop. The boards stand at x = -0.85, 0 and
    // 0.85, which leaves the window and the door free between them.
    addBox(0.28, 1.5, 0.07, colour, -0.85 + 0.85 * i, 0.75, 0.46, group).rotation.x = -0.12;
  });
  addBox(0.36, 0.75, 0.04, '#2f7f96', 0.42, 0.37, 0.25, group);
  addWindow(group, -0.42, 0.65, 0.25, 0.3, 0.3);
  emojiSign('🏄', group, 1.6, 0, 0.5);
}

/** It leads away from the road, to a rail over the sea. */
function pier(group: Group): void {
  // The deck reaches from z = 1.2 to z = -1.8; its posts end at 0.4, hidden in the planks, whose
  // top is at 0.41.
  addBox(1.2, 0.12, 3, planks, 0, 0.35, -0.3, group);
  for (const x of [-0.55, 0.55]) for (const z of [0.9, -0.3, -1.5]) addBox(0.12, 0.5, 0.12, posts, x, 0.15, z, group);
  // Thin strips sunk halfway into the deck, 0.4 apart from 0.85 to -1.55, mark the joints of the
  // planks.
  for (let i = 0; i < 7; i++) addBox(1.2, 0.02, 0.04, posts, 0, 0.41, 0.85 - 0.4 * i, group);
}

function golfinhos(group: Group): void {
  addBox(2.8, 0.45, 2.5, '#d8e4ec', 0, 0.22, 0, group);
  const water = makeWaterDisc(1.15);
  // The basin is a solid box with its top at 0.445, so the water has to lie above that to be seen.
  water.position.y = 0.46;
  group.add(water);
  addBox(0.08, 0.6, 0.08, '#8ab0c8', 0, 0.7, -1.14, group);
  emojiSign('🐬', group, 1.2, -1.1, 0.5);
}

function espreguicadeira(group: Group): void {
  const cloth = '#f4f0e0';
  addBox(0.5, 0.06, 1.1, cloth, 0, 0.2, 0, group);
  // The turn lifts the far end to about 0.5 and lowers the near one to about 0.22, where it meets
  // the seat.
  addBox(0.5, 0.06, 0.5, cloth, 0, 0.36, -0.55, group).rotation.x = 0.6;
  // The stripes are 0.01 wider and thicker than the cloth; at the same size their faces would
  // coincide and flicker.
  for (const z of [-0.15, 0.15, 0.45]) addBox(0.51, 0.07, 0.15, '#3a8ae8', 0, 0.2, z, group);
  for (const x of [-0.2, 0.2]) for (const z of [-0.4, 0.45]) addBox(0.05, 0.18, 0.05, planks, x, 0.09, z, group);
}

function fogueirap(group: Group): void {
  addModel(group, 'nk', 'campfire_logs', 0.9);
  const flame = addShape(new ConeGeometry(0.2, 0.5, 6), '#ff9a3a', 0, 0.32, 0, group);
  // Takes the place of the material from addShape, so the colour has to be given again.
  flame.material = lampMaterial('#ff9a3a');
}
