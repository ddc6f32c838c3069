// Trees fall away from the farmer, leave a stump and grow back.
import type { Mesh } from 'three';
import { particleBurst } from '../../core/effects';
import { yawTo } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { saveFarm } from '../../core/save/saveFarm';
import { farmState } from '../../core/save/state';
import { playSoundNear } from '../../core/sound';
import { farmScene } from '../../core/stage';
import { waits } from '../../core/waits';
import { isZoneOwned } from '../terrain/zones';
import { gainMaterials } from './gainMaterials';
import { makeStump } from './obstacleLooks';
import { addObstacle, dropObstacle, type Obstacle, zoneKeyOf } from './obstacles';
import { setFree, standStill } from './stillThings';

const fallSeconds = 0.7;
/**
 * Counted from the start of the fall, so the tree lies still for 0.6 seconds before it goes.
 */
const lyingUntil = 1.3;
const fallAngle = 1.5;
const regrowPause = 3;

const fallingTrees: { o: Mesh; t: number; dir: number }[] = [];
const stumps = new Map<string, Mesh>();
let regrowTimer = 0;

/** The tree gives its wood and falls; it will grow back. */
export function fellTree(tree: Obstacle): void {
  const { id, x, z, k, obj } = tree;
  // This also takes the tree out of its zone's merged mesh, so that it can tilt by itself.
  dropObstacle(tree);
  playSoundNear('crack', x, z);
  farmState.stats.obs++;
  gainMaterials(tree, 2.4);
  // Turned first, tilted then: so it falls the right way however it stood.
  obj.rotation.order = 'XZY';
  fallingTrees.push({ o: obj, t: 0, dir: yawTo(farmPlayer.o.position, tree) });
  // Entered before showStump and saveFarm: the stump reads its place from here, and the save needs
  // the entry to bring the tree back under the same id.
  farmState.regrow[id] = { x, z, k, at: Date.now() + waits.tree };
  setTimeout(() => showStump(id), fallSeconds * 1000);
  saveFarm();
}

/** Puts the stump where a tree is growing back. */
export function showStump(id: string): void {
  const place = farmState.regrow[id];
  // Both the timer in fellTree and placeObstacles may ask for the same stump; the second call does
  // nothing.
  if (!place || stumps.has(id)) return;
  const stump = makeStump();
  stump.position.set(place.x, 0, place.z);
  farmScene.add(stump);
  standStill(zoneKeyOf(id), stump);
  stumps.set(id, stump);
}

export function tickTrees(dt: number): void {
  for (let i = fallingTrees.length - 1; i >= 0; i--) {
    const tree = fallingTrees[i];
    if (tree && fallOn(tree, dt)) fallingTrees.splice(i, 1);
  }
  // Regrowth is looked for every 3 seconds, not in each frame. The timer starts at 0, so the first
  // tick looks at once.
  regrowTimer -= dt;
  if (regrowTimer > 0) return;
  regrowTimer = regrowPause;
  for (const [id, { at }] of Object.entries(farmState.regrow)) {
    // A tree that is due in a zone not owned stays in regrow and is tried again. Object.entries
    // made its own array, so growBack may delete entries meanwhile.
    if (Date.now() >= at && isZoneOwned(zoneKeyOf(id))) growBack(id);
  }
}

/** True when the tree has gone. */
function fallOn(tree: { o: Mesh; t: number; dir: number }, dt: number): boolean {
  const { o, dir } = tree;
  tree.t += dt;
  // Squared, so the fall gathers speed: after 0.35 seconds it is 0.25 * 1.5 = 0.375 radians, and
  // from 0.7 seconds on it stays at 1.5.
  const fallen = Math.min(1, tree.t / fallSeconds) ** 2 * fallAngle;
  // A dir of 0 puts all the tilt into x and the top goes towards +z; a quarter turn puts it into
  // z, towards +x.
  o.rotation.x = Math.cos(dir) * fallen;
  o.rotation.z = -Math.sin(dir) * fallen;
  if (tree.t <= lyingUntil) return false;
  farmScene.remove(o);
  particleBurst(o.position.x, o.position.z, '#7ab04a', 10);
  return true;
}

function growBack(id: string): void {
  const place = farmState.regrow[id];
  const stump = stumps.get(id);
  if (stump) {
    // Set free first, or the zone's merged mesh would go on showing the stump after its model has
    // left the scene.
    setFree(zoneKeyOf(id), stump);
    farmScene.remove(stump);
    stumps.delete(id);
  }
  delete farmState.regrow[id];
  if (!place) return;
  addObstacle(id, place.x, place.z, 'arvore', place.k);
  particleBurst(place.x, place.z, '#9ad06a', 8);
}
