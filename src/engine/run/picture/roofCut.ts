// Opens what is above the player, or before him, while it hides him.
import { Ray, Vector3 } from 'three';
import { ModelEntity } from '../../entities/modelEntity';
import { roundCell } from '../../level/views';
import { isUnseen } from '../../scene/blockLooks';
import { cutawayUniforms } from '../../scene/cutaway';
import type { Engine } from '../engine';
import { showsLevel } from './air';

/** Cells above the player among which a solid one counts as a roof. */
const roof = { lowest: 2, highest: 7 };
const headHeight = 1.3;
/** Blocks between the player and the viewer among which a solid one hides him. */
const sight = 14;

/** What is nearly closed closes at once. */
const leastGap = 0.02;

const toViewer = new Vector3();
const place = new Vector3();
const line = new Ray();

export function updateCutaway(engine: Engine, dt: number): void {
  const { center, on } = cutawayUniforms;
  const goal = isHidden(engine) ? 1 : 0;
  on.value += (goal - on.value) * Math.min(1, 6 * dt);
  if (goal === 0 && on.value < leastGap) on.value = 0;
  center.value.copy(engine.player).setY(engine.player.y + headHeight);
}

function isHidden(engine: Engine): boolean {
  return engine.ctrl === 'grid' && showsLevel(engine) && isAnythingBefore(engine);
}

function isAnythingBefore(engine: Engine): boolean {
  return isCovered(engine) || isBehindBlocks(engine) || isBehindModel(engine);
}

function isCovered({ player, world }: Engine): boolean {
  const [x, y, z] = [roundCell(player.x), roundCell(player.y), roundCell(player.z)];
  for (let above = roof.lowest; above <= roof.highest; above++) if (world.solid3(x, y + above, z)) return true;
  return false;
}

/** Along the line on which the camera sees his middle. */
function isBehindBlocks({ activeCam, player, world }: Engine): boolean {
  toViewer.setFromMatrixColumn(activeCam.matrixWorld, 2);
  place.copy(player);
  for (let far = 0; far < sight; far++) {
    place.add(toViewer);
    const cell = world.get(roundCell(place.x), roundCell(place.y), roundCell(place.z));
    if (cell && world.isSolid(cell) && !isUnseen(cell)) return true;
  }
  return false;
}

function isBehindModel({ activeCam, entities, player }: Engine): boolean {
  line.direction.setFromMatrixColumn(activeCam.matrixWorld, 2);
  line.origin.copy(player);
  for (const entity of entities) if (entity instanceof ModelEntity && entity.hides(line)) return true;
  return false;
}
