// What shows a building's level: chimneys and a gear, and at the highest level a works yard with smoke.
import { ConeGeometry, CylinderGeometry, type Object3D } from 'three';
import { markShared } from '../../../base/shared';
import { movingParts } from '../models/baking';
import { addBox, addShape } from '../models/boxes';
import { emojiSign } from '../models/signs';
import { makeSmoke } from './smoke';

const barrel = markShared(new CylinderGeometry(0.32, 0.32, 1.7, 12));
const cap = markShared(new ConeGeometry(0.36, 0.35, 12));

/** Adds the marks of level 2 or 3 to a building's look. */
export function addLevelLook(group: Object3D, level: number): void {
  if (level < 2) return;
  addChimney(group, -1.2);
  emojiSign(level === 2 ? '⚙️' : '🏭', group, 2.35, 0.3, 0.55);
  if (level < 3) return;
  // Not as high as the floors of yards and ponds, which would be buried.
  addBox(2.9, 0.08, 2.7, '#a8a8a0', 0, -0.01, 0, group).castShadow = false;
  addChimney(group, 1.2);
  addBox(0.3, 2.6, 0.3, '#5a5a62', 0.75, 1.3, -0.85, group);
  const smoke = makeSmoke();
  smoke.position.set(0.75, 2.7, -0.85);
  group.add(smoke);
  movingParts(group).smoke = smoke;
}

function addChimney(group: Object3D, x: number): void {
  addShape(barrel, '#9aa4ae', x, 0.85, -0.6, group);
  addShape(cap, '#7a848e', x, 1.875, -0.6, group);
}
