// Looks of what a zoo has beside its animals: food, toys, rides and tents.
import { ConeGeometry, Group, TorusGeometry } from 'three';
import { bakeStatic, movingParts } from '../models/baking';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { addAwning } from './facades';
import { addPrism, kitHouse, townModelsReady } from './kit';
import { makeMinigolf } from './minigolf';
import { addBoxes, addModel, addTownModel, type Looks } from './parts';

export const zooLooks: Looks = {
  foodtruck,
  banheiros,
  lanchonete,
  sorvetes,
  lembrancas,
  trenzinho,
  minigolfe,
  acampamento,
};

/**
 * A torus is built upright in the plane of x and y; this quarter turn about x lays it on the
 * ground.
 */
const flat = -Math.PI / 2;

function foodtruck(group: Group): void {
  addBoxes(group, [
    [2.1, 1, 1, '#f0c040', 0, 0.75, 0],
    [0.7, 0.55, 0.94, '#e8a020', 1, 0.53, 0],
    [0.2, 0.22, 0.96, '#9ad6f0', 1.2, 0.64, 0],
    [1, 0.5, 0.05, '#3a3a42', -0.2, 0.85, 0.52],
    [1.2, 0.05, 0.4, '#e2483a', -0.2, 1.15, 0.7],
  ]);
  // The wheels reach out to z 0.51, just past the body's side at 0.5, so they show from the side.
  for (const x of [-0.7, 0.8]) for (const z of [-0.45, 0.45]) addBox(0.3, 0.3, 0.12, '#222', x, 0.15, z, group);
  emojiSign('🌭', group, 1.7, 0, 0.5);
}

function banheiros(group: Group): void {
  addBox(1.6, 1.3, 1.1, '#d8e8f0', 0, 0.65, 0, group);
  addBox(1.8, 0.12, 1.3, '#4a7aa8', 0, 1.36, 0, group);
  for (const x of [-0.4, 0.4]) addBox(0.5, 0.9, 0.05, '#4a7aa8', x, 0.45, 0.56, group);
  emojiSign('🚻', group, 1.75, 0, 0.5);
}

function lanchonete(group: Group): void {
  addTownModel(group, 'stallRed', 1.7, 0, -0.2);
  for (const x of [-0.9, 0.9]) {
    addBox(0.6, 0.06, 0.6, '#c8903a', x, 0.55, 0.8, group);
    addBox(0.08, 0.55, 0.08, '#8a5a38', x, 0.27, 0.8, group);
  }
  emojiSign('🍔', group, 2.1, 0.3, 0.5);
}

function sorvetes(group: Group): void {
  addTownModel(group, 'stallGreen', 1.7, 0, -0.2);
  addBox(0.06, 1.2, 0.06, '#dddddd', 1, 0.6, 0.9, group);
  addShape(new ConeGeometry(0.6, 0.4, 8), '#ff9ad0', 1, 1.3, 0.9, group);
  emojiSign('🍦', group, 2.1, 0.3, 0.5);
}

function lembrancas(group: Group): void {
  const pink = '#e86aa0';
  // The plain box stands in while the kit is not ready, at the same z of -0.3, so the awning and
  // the sign are placed alike for both.
  if (townModelsReady()) kitHouse(group, { w: 2, d: 1, cellSize: 0.9, roof: pink, z0: -0.3, chimney: false });
  else addBox(1.6, 1, 1, '#ffe0f0', 0, 0.5, -0.3, group);
  addAwning(group, pink, 0.36, 0.95, 0.42);
  emojiSign('🧸', group, 1.5, 0.3, 0.5);
}

function trenzinho(group: Group): void {
  const radius = 1.1;
  // Behind the middle, so that the train passes the platform and not through it.
  const trackZ = -0.25;
  addShape(new TorusGeometry(radius, 0.07, 6, 32), '#5a4a3a', 0, 0.06, trackZ, group).rotation.x = flat;
  for (let i = 0; i < 16; i++) {
    const angle = (i / 16) * 2 * Math.PI;
    const [x, z] = [radius * Math.cos(angle), radius * Math.sin(angle)];
    // A positive turn about y leads from x towards negative z, while z grows with the angle here,
    // hence the minus. At i = 4 the sleeper lies at the front of the ring with its long side
    // pointing away from the middle.
    addBox(0.4, 0.03, 0.09, '#8a5a38', x, 0.02, trackZ + z, group).rotation.y = -angle;
  }
  // The platform begins at z 1.13, and the foremost sleeper ends at 1.05.
  addBox(0.9, 0.12, 0.4, '#c8b8a0', 0, 0.06, 1.33, group);
  for (const x of [-0.4, 0.4]) addBox(0.06, 0.6, 0.06, '#7a4a22', x, 0.42, 1.4, group);
  addPrism(1, 0.25, 0.5, '#c8433a', 0, 0.7, 1.4, group);
  emojiSign('🚂', group, 1.1, 1.55, 0.45);

  // The group's origin is the middle of the ring, so turning it about y carries the whole train
  // along the track.
  const train = new Group();
  train.position.z = trackZ;
  ['trainLocomotive', 'trainWagon', 'trainWagon'].forEach((name, i) => {
    // Steps of 0.6 radians on a radius of 1.1 set the cars about 0.66 apart along the rail.
    const angle = -0.6 * i;
    addModel(train, 'hk', name, 0.7, radius * Math.cos(angle), radius * Math.sin(angle), -angle);
  });
  // Melts the cars in the train's own space, so the result still turns with the train.
  bakeStatic(train);
  group.add(train);
  // Baking skips the train only if this same group is the root given to bakeStatic, because the
  // entry is looked up by root. Without it the train would be melted into the still parts.
  movingParts(group).train = train;
}

function minigolfe(group: Group): void {
  addBox(2.8, 0.04, 2.8, '#5a9a4a', 0, 0.02, 0, group);
  const course = [
    [0, 0],
    [1, 0],
    [2, 0],
    [2, 1],
    [1, 1],
    [0, 1],
  ] as const;
  makeMinigolf(group, course, 0.92, [1]);
}

function acampamento(group: Group): void {
  addModel(group, 'nk', 'tent_detailedOpen', 1.4, -0.55, -0.5, 0.3);
  addModel(group, 'nk', 'tent_smallClosed', 1, 0.7, -0.6, -0.4);
  addModel(group, 'nk', 'campfire_logs', 0.7, 0.1, 0.45);
  addModel(group, 'nk', 'log_stack', 0.8, -0.9, 0.7);
}
