// The animals that wander beside their building.
import type { Group } from 'three';
import { buildingObjects } from '../../core/building/buildingObjects';
import type { Critters } from '../../core/catalog/buildingEntry';
import { frameClock } from '../../core/clock';
import { keepOnly } from '../../core/dismiss';
import type { Point } from '../../core/math';
import { animalLength, makeAnimal } from './animals';
import { chooseTarget, innerYard, type Stroller, stroll, type Yard } from './strolling';
import { type YardGround, yardGround } from './yardGround';

interface PenAnimal extends Stroller {
  o: Group;
  /** The spot of its building. */
  id: string;
  yard: Yard;
  ground?: YardGround;
  kind: string;
  /** From nose to tail. */
  length: number;
  /** All that share its yard, itself among them. */
  mates: readonly PenAnimal[];
}

const henSpeed = 0.9;
const walkSpeed = 0.5;
/** How near another may stand, as a part of the length. */
const bodyRoom = 0.4;
const hopHeight = 0.04;
/** From a yard's border to its fence. */
const fenceRoom = 0.3;

export const penAnimals: PenAnimal[] = [];

/** Its animals come in at the front of the building, which stands already. */
export function placeCritters(id: string, x: number, z: number, { kind, n, scale = 1, ...critters }: Critters): void {
  const isInside = critters.yard === 'in';
  const whole = isInside ? { x0: x - 1, z0: z - 0.9, w: 2, d: 1.8 } : frontYard(x, z);
  const length = animalLength(kind) * scale;
  const yard = isInside ? innerYard(whole, Math.max(0, length / 2 - fenceRoom)) : whole;
  const building = buildingObjects.get(id);
  const ground = building && yardGround(building, whole);
  const door = { x, z: z > 0 ? yard.z0 : yard.z0 + yard.d };
  const mates: PenAnimal[] = [];
  for (let i = 0; i < n; i++) {
    const o = makeAnimal(kind);
    o.scale.setScalar(scale);
    const animal: PenAnimal = { o, id, yard, ground, kind, length, mates, tx: x, tz: z, wait: 2 * Math.random() };
    findPlace(animal, door);
    o.position.set(animal.tx, 0, animal.tz);
    o.rotation.y = 2 * Math.PI * Math.random();
    mates.push(animal);
  }
  penAnimals.push(...mates);
}

function findPlace(animal: PenAnimal, from: Readonly<Point>): void {
  chooseTarget(animal, animal.yard, from, animal.mates, bodyRoom * animal.length, animal.ground);
}

/** A strip before the building, on the side of the road at z = 0. */
function frontYard(x: number, z: number): Yard {
  return { x0: x - 1.2, z0: z > 0 ? z - 1.5 : z + 0.5, w: 2.4, d: 1 };
}

/** Takes a building's animals away. */
export function removeCritters(id: string): void {
  keepOnly(penAnimals, animal => animal.id !== id);
}

/** They wander as long as somebody sees them. */
export function tickPenAnimals(dt: number): void {
  for (const animal of penAnimals) {
    const { o, yard, kind } = animal;
    if (!o.visible) continue;
    animal.wait -= dt;
    if (animal.wait < 0) {
      animal.wait = 1.5 + 3 * Math.random();
      findPlace(animal, o.position);
    }
    const isHen = kind === 'hen';
    const walks = stroll(o, animal, isHen ? henSpeed : walkSpeed, 0.05, dt);
    o.position.y = isHen && walks ? hopHeight * Math.abs(Math.sin(16 * frameClock.time + yard.x0)) : 0;
  }
}
