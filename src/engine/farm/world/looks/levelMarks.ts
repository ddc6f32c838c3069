// What shows a building's level: chimneys and a gear, and at the highest level a works yard with smoke.
import { ConeGeometry, CylinderGeometry, type Object3D } from 'three';
import { markShared } from '../../../base/shared';
import type { CategoryId } from '../../core/catalog/buildingEntry';
import { movingParts } from '../models/baking';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { makeSmoke } from './smoke';

/** How large the marks are, and where the chimneys and the smoking stack stand. */
interface Marks {
  readonly size: number;
  readonly chimney: readonly [x: number, z: number];
  readonly stack: readonly [x: number, z: number];
}

const besideWalls: Marks = { size: 1, chimney: [1.2, -0.6], stack: [0.75, -0.88] };
/** Behind the corners of yards and ponds, small: nobody is hidden, and no fence or track is in the way. */
const atCorners: Marks = { size: 0.55, chimney: [1.5, -1.45], stack: [0.9, -1.45] };
const openPlaces: ReadonlySet<CategoryId> = new Set(['animal', 'zoo', 'praia', 'mar']);

const barrel = markShared(new CylinderGeometry(0.32, 0.32, 1.7, 12));
const cap = markShared(new ConeGeometry(0.36, 0.35, 12));

/** Adds the marks of level 2 or 3 to the look of a building of that category. */
export function addLevelLook(group: Object3D, level: number, category: CategoryId): void {
  if (level < 2) return;
  const { size, chimney, stack } = openPlaces.has(category) ? atCorners : besideWalls;
  const [x, z] = chimney;
  addChimney(group, -x, z, size);
  // On the chimney: in the middle it would hang over low buildings and hide the sign of a shop.
  emojiSign(level === 2 ? '⚙️' : '🏭', group, 2.05 * size + 0.25, z, 0.5).position.x = -x;
  if (level < 3) return;
  // Not as high as the floors of yards and ponds, which would be buried.
  if (category !== 'mar') addBox(2.9, 0.08, 2.7, '#a8a8a0', 0, -0.01, 0, group).castShadow = false;
  addChimney(group, x, z, size);
  const [stackX, stackZ] = stack;
  addBox(0.3 * size, 2.6 * size, 0.3 * size, '#5a5a62', stackX, 1.3 * size, stackZ, group);
  const smoke = makeSmoke();
  smoke.position.set(stackX, 2.7 * size, stackZ);
  smoke.scale.setScalar(size);
  group.add(smoke);
  movingParts(group).smoke = smoke;
}

function addChimney(group: Object3D, x: number, z: number, size: number): void {
  addShape(barrel, '#9aa4ae', x, 0.85 * size, z, group).scale.setScalar(size);
  addShape(cap, '#7a848e', x, 1.875 * size, z, group).scale.setScalar(size);
}
