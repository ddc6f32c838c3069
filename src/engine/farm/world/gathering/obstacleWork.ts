// The work on obstacles, and the axes in the workers' hands.
import { Group } from 'three';
import { refreshPads } from '../../core/building/pads';
import { frameClock } from '../../core/clock';
import { helpers } from '../../core/crew/helpers';
import { particleBurst } from '../../core/effects';
import { lengthOf, type Point, yawTo } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { saveFarm } from '../../core/save/saveFarm';
import { session } from '../../core/save/session';
import { farmState } from '../../core/save/state';
import { playSoundNear } from '../../core/sound';
import { farmScene } from '../../core/stage';
import { flyCoins, flyResource } from '../../front/gains';
import { setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { addLabel, hideLabel, pinLabel } from '../../front/labels';
import { popText } from '../../front/pops';
import { showBar } from '../../front/worldPictures';
import { drivenVehicleKind, vehicleReach } from '../../vehicles/driven';
import type { FarmCharacter } from '../life/characters';
import { bakeStatic } from '../models/baking';
import { addBox } from '../models/boxes';
import { gainMaterials } from './gainMaterials';
import { obstacleKinds } from './obstacleKinds';
import { dropObstacle, isWoodObstacle, type Obstacle, obstacles, zoneKeyOf } from './obstacles';
import { drawStillThings, setFree, standStill } from './stillThings';
import { fellTree } from './trees';

const onFootReach = 1.5;
const labelReach = 3;
const bar = { reach: 9, height: 1.35 };
const chipPause = 0.3;

/**
 * Each character's axe, made when he first works and only hidden afterwards. The weak keys let a
 * character who is gone be collected together with his axe.
 */
const tools = new WeakMap<FarmCharacter, Group>();

export function tickObstacleWork(dt: number): void {
  // This must come before the loop, which reads the flag and then clears it. It only makes the
  // obstacle shake; no progress is added for helpers here.
  for (const { working } of helpers) if (isObstacle(working)) working.isWorked = true;
  let playerAt: Obstacle | undefined;
  const { x, z } = farmPlayer.o.position;
  const kind = drivenVehicleKind();
  // The 1 is taken off so that a vehicle reach of 1 leaves the 1.5 of somebody on foot, while a
  // reach of 2 gives 2.5.
  const reach = onFootReach + vehicleReach() - 1;
  // Backwards, because clearObstacle takes the current entry out of this list; going forwards
  // would skip the one after it.
  for (let i = obstacles.length - 1; i >= 0; i--) {
    const obstacle = obstacles[i];
    if (!obstacle) continue;
    const away = lengthOf(obstacle.x - x, obstacle.z - z);
    const byPlayer = away < reach && !session.visitId;
    // Everything within reach gains progress at once, but the axe can face only one: the last
    // found, which has the lowest index.
    if (byPlayer) playerAt = obstacle;
    if (byPlayer || obstacle.isWorked) shake(obstacle, dt);
    else if (obstacle.shaking) rest(obstacle);
    // On foot a second counts as a second. With a mining value of 2, a kind whose time is 6 is
    // done in 3 seconds.
    if (byPlayer) obstacle.progress += dt * (kind?.mining ?? 1);
    // Asked for every obstacle, not just the player's, so progress that was added outside this
    // loop also ends in clearing. A type without an entry in obstacleKinds has a time of 0 and
    // goes at the first tick.
    if (obstacle.progress >= (obstacleKinds[obstacle.type]?.time ?? 0)) clearObstacle(obstacle);
    else showLabel(obstacle, away);
    // Whoever works has to mark it again before the next tick, or it comes to rest then.
    obstacle.isWorked = false;
  }
  // Once after the loop, so that a zone is merged a single time however many of its things were
  // freed or came to rest in this tick.
  drawStillThings();

  // Who sits at a wheel has no axe in his hands.
  swingTool(farmPlayer, kind ? undefined : playerAt);
  for (const helper of helpers) swingTool(helper, helper.working || undefined);
}

/** The work is done: it breaks, and its materials fly to the farm's stock. */
function clearObstacle(obstacle: Obstacle): void {
  const { id, x, z, type, spot, coins } = obstacle;
  // Ids with `#r` belong to rocks from spawnRock, which the save lists in extraObs. An entry left
  // there would go on counting towards the limit of extra rocks.
  if (id.includes('#r')) farmState.extraObs = farmState.extraObs.filter(extra => extra.id !== id);
  // A tree must not reach obsDone, since placeObstacles would then have a cleared id for something
  // that grows back. fellTree does its own dropping, counting and saving.
  if (type === 'arvore') {
    fellTree(obstacle);
    return;
  }
  dropObstacle(obstacle);
  farmScene.remove(obstacle.obj);
  playSoundNear('crack', x, z);
  // The plan draws the same ids each time, so this entry is what keeps the obstacle away when the
  // zone is placed again.
  farmState.obsDone.push(id);
  farmState.stats.obs++;
  gainMaterials(obstacle, 1.6);
  if (coins > 0) {
    flyCoins(x, 0.8, z, coins);
    popText(x, 2.3, z, `🪙 achou ${coins}!`, '#ffe14a');
  }
  particleBurst(x, z, isWoodObstacle(obstacle) ? '#c8a070' : '#bbbbbb', 14);
  // Comes after dropObstacle, so spotHasObstacle no longer finds this one on the spot.
  if (spot) refreshPads();
  saveFarm();
}

/**
 * A helper's `working` can also be a bare place; the isWorked field is what tells an obstacle from
 * it.
 */
function isObstacle(work: false | Point | Obstacle): work is Obstacle {
  return work !== false && 'isWorked' in work;
}

/** It shakes under the blows, and chips fly. */
function shake(obstacle: Obstacle, dt: number): void {
  const { x, z, obj } = obstacle;
  // Only the first blow takes it out of the zone's merged mesh. While it is part of that mesh its
  // own model is unseen, and the tilt below would not show.
  if (!obstacle.shaking) {
    obstacle.shaking = true;
    setFree(zoneKeyOf(obstacle.id), obj);
  }
  obj.rotation.z = 0.07 * Math.sin(38 * frameClock.time);
  // The timer starts at 0, so the first blow throws chips at once, and later ones follow 0.3
  // seconds apart.
  obstacle.chipTimer -= dt;
  if (obstacle.chipTimer > 0) return;
  obstacle.chipTimer = chipPause;
  const isWood = isWoodObstacle(obstacle);
  playSoundNear('chop', x, z, 0.1);
  flyResource(x, 0.8, z, isWood ? '🪵' : '🪨', 'res', 1, true);
  particleBurst(x, z, isWood ? '#c8a070' : '#a8a8a8', 3);
}

function rest(obstacle: Obstacle): void {
  obstacle.shaking = false;
  // Upright before drawStillThings merges it again, or the last tilt would stay in the zone's
  // mesh.
  obstacle.obj.rotation.z = 0;
  standStill(zoneKeyOf(obstacle.id), obstacle.obj);
}

/** The bar shows only while somebody works: beside one that rests people wait. */
function showLabel(obstacle: Obstacle, away: number): void {
  const { progress, x, z, type, spot, shaking } = obstacle;
  const kind = obstacleKinds[type];
  // One that is being worked keeps its label at any distance; an idle one shows it only within 3,
  // and not during a visit.
  if (!kind || !(shaking || (away < labelReach && !session.visitId))) {
    if (obstacle.label) hideLabel(obstacle.label);
    return;
  }
  obstacle.label ??= addLabel('obs');
  setClassIfChanged(obstacle.label, shaking ? 'obs work' : 'obs');
  if (shaking) {
    setHtmlIfChanged(obstacle.label, kind.icon);
    if (away < bar.reach) showBar(x, bar.height, z, progress / kind.time, 1);
  } else {
    const name = spot ? 'tire para construir' : kind.name;
    setHtmlIfChanged(obstacle.label, `${kind.icon}<small>${name}<br>chegue mais perto</small>`);
  }
  pinLabel(x, 1.5, z, obstacle.label);
}

/** Whoever works shows his axe and looks at his work. */
function swingTool(worker: FarmCharacter, workAt: Readonly<Point> | undefined): void {
  const tool = tools.get(worker);
  if (!workAt) {
    if (tool) tool.visible = false;
    return;
  }
  const axe = tool ?? makeTool(worker);
  axe.visible = true;
  // The axe swings between -1.6 and 0.4 radians, about twice a second.
  axe.rotation.x = -0.6 + Math.sin(13 * frameClock.time);
  // Who walks on looks where he goes.
  if (!worker.moving) worker.o.rotation.y = yawTo(worker.o.position, workAt);
}

function makeTool(worker: FarmCharacter): Group {
  const axe = new Group();
  // The handle is 0.62 long and centred at 0.31, so its lower end lies at the group's origin and
  // the axe turns about the hand.
  addBox(0.06, 0.62, 0.06, '#8a5a38', 0, 0.31, 0, axe);
  addBox(0.34, 0.1, 0.1, '#9aa4ae', 0, 0.6, 0, axe);
  bakeStatic(axe);
  axe.position.set(0.3, 0.75, 0.22);
  worker.o.add(axe);
  tools.set(worker, axe);
  return axe;
}
