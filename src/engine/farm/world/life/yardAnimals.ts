// The animals that wander beside their building.
import type { Group } from 'three';
import { releaseTree } from '../../../base/shared';
import type { Critters } from '../../core/catalog/buildingEntry';
import { frameClock } from '../../core/clock';
import { makeAnimal } from './animals';
import { chooseTarget, type Stroller, stroll, type Yard } from './strolling';

interface PenAnimal extends Stroller {
  o: Group;
  /** The spot of its building. */
  id: string;
  A: Yard;
  kind: string;
}

const henSpeed = 0.9;
const walkSpeed = 0.5;
const hopHeight = 0.04;

export const penAnimals: PenAnimal[] = [];

export function placeCritters(id: string, x: number, z: number, { kind, n, yard, scale }: Critters): void {
  const A = yard === 'in' ? { x0: x - 1, z0: z - 0.9, w: 2, d: 1.8 } : frontYard(x, z);
  for (let i = 0; i < n; i++) {
    const o = makeAnimal(kind);
    if (scale) o.scale.setScalar(scale);
    const animal = { o, id, A, kind, tx: 0, tz: 0, wait: 2 * Math.random() };
    chooseTarget(animal, A, 0, o.position, penAnimals);
    o.position.set(animal.tx, 0, animal.tz);
    o.rotation.y = 2 * Math.PI * Math.random();
    penAnimals.push(animal);
  }
}

/** A strip before the building, on the side of the road at z = 0. */
function frontYard(x: number, z: number): Yard {
  return { x0: x - 1.2, z0: z > 0 ? z - 1.5 : z + 0.5, w: 2.4, d: 1 };
}

/** Takes a building's animals away. */
export function removeCritters(id: string): void {
  for (let i = penAnimals.length - 1; i >= 0; i--) {
    const animal = penAnimals[i];
    if (animal?.id !== id) continue;
    penAnimals.splice(i, 1);
    animal.o.removeFromParent();
    releaseTree(animal.o);
  }
}

/** They wander as long as somebody sees them. */
export function tickPenAnimals(dt: number): void {
  for (const animal of penAnimals) {
    const { o, A, kind } = animal;
    if (!o.visible) continue;
    animal.wait -= dt;
    if (animal.wait < 0) {
      animal.wait = 1.5 + 3 * Math.random();
      chooseTarget(animal, A, 0, o.position, penAnimals);
    }
    const isHen = kind === 'hen';
    const walks = stroll(o, animal, isHen ? henSpeed : walkSpeed, 0.05, dt);
    o.position.y = isHen && walks ? hopHeight * Math.abs(Math.sin(16 * frameClock.time + A.x0)) : 0;
  }
}
