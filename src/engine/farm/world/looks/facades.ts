// The fronts that many buildings share: a shop with an awning, and a house on stilts for the sand.
import { ConeGeometry, type Object3D } from 'three';
import { emptyTable } from '../../../base/records';
import { markShared } from '../../../base/shared';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { addPrism, kitHouse, placeTownModel, townModelsReady } from './kit';

type HouseColours = readonly [wall: string, roof: string];

/** The houses that stand on stilts wherever there is sand below them. */
export const houseColours: Readonly<Record<string, HouseColours | undefined>> = Object.assign(
  emptyTable<HouseColours>(),
  {
    casa: ['#c89858', '#b8964a'],
    casavila: ['#d8b070', '#a87a3a'],
    sobrado: ['#c8a060', '#8a5a2a'],
    chale: ['#b88a50', '#6a4a2a'],
    pousada: ['#e0c088', '#a8743a'],
    mercadinho: ['#d0d8a0', '#6aa86a'],
    cafe: ['#e8d0a0', '#a85a3a'],
    bar: ['#8ad0d8', '#ff6ab0'],
    boate: ['#3a4a6a', '#ff4ac0'],
  } satisfies Record<string, HouseColours>,
);

const tallHouses: ReadonlySet<string> = new Set(['boate', 'pousada', 'sobrado']);
const pyramid = markShared(new ConeGeometry(1.75, 0.95, 4).rotateY(Math.PI / 4).scale(1, 1, 0.85));

/** A shop with a striped awning and its sign. */
export function makeShop(group: Object3D, wall: string, roof: string, awning: string, emoji: string): void {
  if (townModelsReady()) {
    const top = kitHouse(group, { cellSize: 0.95, wall, roof, z0: -0.15, door: 1 });
    addAwning(group, awning, 0.42, 0.98, 0.98);
    placeTownModel('lantern', -1.15, 0, 0.9, 0, 0.6, group);
    emojiSign(emoji, group, Math.min(top, 1.55), 0.84);
    return;
  }
  addBox(2, 1.2, 1.5, wall, 0, 0.6, -0.1, group);
  addPrism(2.2, 0.75, 1.75, roof, 0, 1.2, -0.1, group);
  addBox(0.45, 0.7, 0.05, '#7a5030', 0.45, 0.35, 0.66, group);
  addBox(0.5, 0.4, 0.05, '#9ad6f0', -0.4, 0.65, 0.66, group);
  addAwning(group, awning, 0.44, 1.05, 0.85);
  addBox(0.25, 0.6, 0.25, '#9a8a80', 0.65, 1.7, -0.45, group);
  emojiSign(emoji, group, 1.5, 0.62);
}

/** Five slats of that width, in colour and white by turns, that fall to the front. */
export function addAwning(group: Object3D, colour: string, width: number, y: number, z: number): void {
  for (let i = 0; i < 5; i++) {
    addBox(width, 0.04, 0.5, i % 2 === 0 ? colour : '#ffffff', (i - 2) * width, y, z, group).rotation.x = 0.32;
  }
}

/** A house on a deck, as it stands on beaches and islands. */
export function makeStiltHouse(group: Object3D, type: string, emoji: string): void {
  const [wall, roof] = houseColours[type] ?? ['#c89858', '#b8964a'];
  const tall = tallHouses.has(type) ? 1.2 : 1;
  addDeck(group);
  addBox(1.9, 1.05 * tall, 1.5, wall, 0, 0.5 + 0.52 * tall, -0.25, group);
  addBox(0.42, 0.68, 0.05, '#6a4a2a', 0, 0.82, 0.52, group);
  for (const x of [-0.62, 0.62]) addBox(0.36, 0.34, 0.05, '#a8dcec', x, 0.5 + 0.6 * tall, 0.52, group);
  addShape(pyramid, roof, 0, 0.5 + 1.05 * tall + 0.42, -0.25, group);
  addBox(0.36, 0.36, 0.36, '#c8a060', 1, 0.66, 0.65, group);
  emojiSign(emoji, group, 1.65 + 1.05 * tall, 0, 0.5);
}

function addDeck(group: Object3D): void {
  addBox(2.7, 0.12, 2.4, '#b08a58', 0, 0.42, 0, group);
  for (const x of [-1.2, 0, 1.2]) {
    for (const z of [-1.05, 1.05]) addBox(0.14, 0.42, 0.14, '#7a5a34', x, 0.21, z, group);
  }
  for (let i = -2; i <= 2; i++) addBox(2.7, 0.02, 0.05, '#8a6a3e', 0, 0.485, i * 0.45, group);
  for (const side of [-1, 1]) {
    for (const x of [0.6, 1.25]) addBox(0.08, 0.45, 0.08, '#7a5a34', side * x, 0.7, 1.1, group);
    addBox(0.73, 0.07, 0.07, '#8a6a3e', side * 0.925, 0.88, 1.1, group);
  }
}
