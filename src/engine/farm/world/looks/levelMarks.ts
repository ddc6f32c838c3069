// What shows a building's level: it is larger, on a floor of stone between two flags, with a chimney and a gear; and at the
// highest level it has two floors with golden edges, one upon the other, and a stack that smokes.
import { Box3, ConeGeometry, CylinderGeometry, Group, IcosahedronGeometry, type Object3D } from 'three';
import { markShared } from '../../../base/shared';
import type { CategoryId } from '../../core/catalog/buildingEntry';
import { movingParts } from '../models/baking';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { makeSmoke } from './smoke';

/** How large the marks are, where the chimneys and the smoking stack stand, and on what. */
interface Marks {
  readonly size: number;
  readonly chimney: readonly [x: number, z: number];
  readonly stack: readonly [x: number, z: number];
  /** The tops of the floors, of which each level lays one upon the last. */
  readonly floors: readonly number[];
}

/** What the marks of a level are made of. */
interface Style {
  readonly sign: string;
  readonly floor: string;
  readonly edge: string;
  readonly flag: string;
  readonly poles: number;
  /** How much larger than it was a building may become. */
  readonly growth: number;
}

const besideWalls: Marks = { size: 1, chimney: [1.2, -0.6], stack: [0.75, -0.88], floors: [0.22, 0.44] };
/**
 * Behind the corners of yards and ponds, small: nobody is hidden, and no fence or track is in the way. The floors are low,
 * for the animals that walk there.
 */
const atCorners: Marks = { size: 0.55, chimney: [1.5, -1.45], stack: [0.9, -1.45], floors: [0.035, 0.055] };
const openPlaces: ReadonlySet<CategoryId> = new Set(['animal', 'zoo', 'praia', 'mar']);

const goldColour = '#ffc83a';

const styles: readonly Style[] = [
  { sign: '⚙️', floor: '#d9c9a8', edge: '#f4ead8', flag: '#3f8fe0', poles: 1.4, growth: 1.25 },
  { sign: '🏭', floor: '#a8a8a0', edge: goldColour, flag: '#e2483a', poles: 1.9, growth: 1.5 },
];
/** From the middle of a spot to each side: so far a building may grow. */
const room = 1.4;
/** Or the floors of yards and ponds would lie in those of the level. */
const clearance = 0.02;

const barrel = markShared(new CylinderGeometry(0.32, 0.32, 1.7, 12));
const cap = markShared(new ConeGeometry(0.36, 0.35, 12));
const knob = markShared(new IcosahedronGeometry(0.09, 1));

/** Makes the look of a building of that category grander, and adds the marks of level 2 or 3. */
export function addLevelLook(group: Object3D, level: number, category: CategoryId): void {
  const style = styles[level - 2];
  if (!style) return;
  const { size, chimney, stack, floors } = openPlaces.has(category) ? atCorners : besideWalls;
  const laid = category === 'mar' ? [] : floors.slice(0, level - 1);
  const ground = laid.at(-1) ?? 0;
  enlarge(group, style.growth, ground + clearance);
  laid.forEach((top, n) => {
    addFloor(group, top, 3.1 - 0.2 * n, style);
  });
  addFlags(group, style);
  const [x, z] = chimney;
  addChimney(group, -x, ground, z, size);
  // On the chimney: in the middle it would hang over low buildings and hide the sign of a shop.
  emojiSign(style.sign, group, ground + 2.05 * size + 0.25, z, 0.5).position.x = -x;
  if (level < 3) return;
  addChimney(group, x, ground, z, size);
  const [stackX, stackZ] = stack;
  addBox(0.3 * size, 2.6 * size, 0.3 * size, '#5a5a62', stackX, ground + 1.3 * size, stackZ, group);
  const smoke = makeSmoke();
  smoke.position.set(stackX, ground + 2.7 * size, stackZ);
  smoke.scale.setScalar(size);
  group.add(smoke);
  movingParts(group).smoke = smoke;
}

/** Puts all that the group holds into one that is larger and stands at that height. */
function enlarge(group: Object3D, growth: number, y: number): void {
  const { min, max } = new Box3().setFromObject(group);
  const reach = Math.max(-min.x, max.x, -min.z, max.z);
  const body = new Group();
  body.add(...group.children);
  body.scale.setScalar(Math.max(1, Math.min(growth, room / reach)));
  body.position.y = y;
  group.add(body);
}

/** A stone floor in a bright edge. */
function addFloor(group: Object3D, top: number, width: number, { floor, edge }: Style): void {
  const height = top + 0.05;
  addBox(width - 0.12, height, width - 0.32, floor, 0, top - height / 2, 0, group).castShadow = false;
  addBox(width, height, width - 0.2, edge, 0, top - 0.01 - height / 2, 0, group).castShadow = false;
}

/** At both corners of the front. */
function addFlags(group: Object3D, { flag, poles }: Style): void {
  for (const side of [-1, 1]) {
    const x = 1.45 * side;
    addBox(0.06, poles, 0.06, '#f4ead8', x, poles / 2, 1.35, group);
    addShape(knob, goldColour, x, poles + 0.06, 1.35, group);
    addBox(0.42, 0.28, 0.04, flag, x - 0.23 * side, poles - 0.18, 1.35, group);
  }
}

function addChimney(group: Object3D, x: number, y: number, z: number, size: number): void {
  addShape(barrel, '#9aa4ae', x, y + 0.85 * size, z, group).scale.setScalar(size);
  addShape(cap, '#7a848e', x, y + 1.875 * size, z, group).scale.setScalar(size);
}
