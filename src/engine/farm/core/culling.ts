// Hides what the camera doesn't see, four times a second, so that nobody draws or labels it.
import { type BufferGeometry, Frustum, Matrix4, type Object3D, Sphere, Vector3 } from 'three';
import { coarsePointer } from '../../base/frameLoop';
import { visitors } from '../town/visitorList';
import { penCows } from '../world/life/pens';
import { penAnimals } from '../world/life/yardAnimals';
import type { Zone } from '../world/terrain/zone';
import { isZoneOwned, zones } from '../world/terrain/zones';
import { buildingObjects } from './building/buildingObjects';
import { helpers } from './crew/helpers';
import { lengthOf } from './math';
import { type Producer, producers } from './production/producers';
import { farmCamera, farmScene, outOfSight } from './stage';

const pause = 0.25;
/** Farther from the picture's middle than that nobody sees an animal. */
const animalRange = coarsePointer ? 16 : 26;
/** So far beyond the picture's edge a thing still counts as seen: it or the camera moves, or it throws a shadow. */
const margin = 5;
const lookFrames = 8;

interface Drawn {
  readonly geometry: BufferGeometry;
  /** Of what bends, or stands in many places. */
  readonly boundingSphere: Sphere | null;
}

const viewFrustum = new Frustum();
const viewMatrix = new Matrix4();
const cullSphere = new Sphere(new Vector3());
/** Where the picture's middle is on the ground: at the farmer, or wherever else the player has a look. */
const middle = new Vector3();
let cullTimer = 0;
/** How many things of the scene have been looked at in this round. */
let looked = 0;
/** Whether anything of the thing that is looked at is drawn at all. */
let isDrawn = false;

/** Whether a ball there is in the camera's sight, as of the last time that `cullFarm` ran. */
export function isInView(x: number, y: number, z: number, radius: number): boolean {
  cullSphere.center.set(x, y, z);
  cullSphere.radius = radius;
  return viewFrustum.intersectsSphere(cullSphere);
}

export function tickCulling(dt: number): void {
  cullTimer -= dt;
  if (cullTimer <= 0) {
    cullTimer = pause;
    cullFarm();
    zones.forEach(cullZone);
  }
  cullScene();
}

/** Looks at all that stands in the scene, a part of it each frame. */
function cullScene(): void {
  const { children } = farmScene;
  const end = Math.min(children.length, looked + Math.ceil(children.length / lookFrames));
  for (; looked < end; looked++) {
    const thing = children[looked];
    if (!thing) continue;
    if (thing.visible && isFarOff(thing)) outOfSight.add(thing);
    else outOfSight.delete(thing);
  }
  if (looked >= children.length) looked = 0;
}

export function cullFarm(): void {
  farmCamera.updateMatrixWorld();
  viewFrustum.setFromProjectionMatrix(
    viewMatrix.multiplyMatrices(farmCamera.projectionMatrix, farmCamera.matrixWorldInverse),
  );
  farmCamera.getWorldDirection(middle);
  middle.multiplyScalar(-farmCamera.position.y / middle.y).add(farmCamera.position);
  for (const building of buildingObjects.values()) {
    building.visible = building.userData.grow !== undefined || isSeen(building, 4);
  }
  for (const { o } of penAnimals) o.visible = isClose(o, animalRange) && isSeen(o, 1.5);
  for (const { obj } of penCows) obj.visible = isClose(obj, animalRange + 2) && isSeen(obj, 1.5);
  for (const helper of helpers) {
    if (helper.inside || helper.machine !== null) continue;
    helper.o.visible = isClose(helper.o, animalRange + 4) && isSeen(helper.o, 1.2);
  }
  for (const { o } of visitors) o.visible = isClose(o, animalRange + 4) && isSeen(o, 1.2);
  for (const record of producers) record.off = !isProducerInView(record);
}

function isProducerInView(record: Producer): boolean {
  if (record.kind === 'cow') return isInView(record.obj.position.x, 1, record.obj.position.z, 3);
  if (record.kind === 'bed') return isInView(record.groupX, 1, record.groupZ, 3);
  return isInView(record.ax, 1, record.az, 3);
}

/** All that stands on a zone comes and goes with it. */
function cullZone(zone: Zone): void {
  if (!zone.objs.length) return;
  const inView = isInView(zone.x, 0, zone.z, Math.hypot(zone.w, zone.d) / 2 + 2);
  if (zone.inSight === inView) return;
  zone.inSight = inView;
  for (const object of zone.objs) object.visible = inView;
  if (zone.riverObj) zone.riverObj.visible = inView || isZoneOwned(zone.key);
}

/** Whether nothing of it can be in the next pictures. */
function isFarOff(thing: Object3D): boolean {
  const { x, y, z } = thing.position;
  // What was melted into one stands at the origin, wherever it is seen.
  if ((x !== 0 || z !== 0) && isInView(x, y, z, margin)) return false;
  thing.updateMatrixWorld();
  isDrawn = false;
  return !mayBeSeen(thing) && isDrawn;
}

function mayBeSeen(part: Object3D): boolean {
  if (!part.visible) return false;
  const { geometry, boundingSphere = geometry?.boundingSphere } = part as Partial<Drawn>;
  if (geometry) {
    isDrawn = true;
    // The renderer measures what it draws for the first time.
    if (!part.frustumCulled || !boundingSphere) return true;
    const { center, radius } = cullSphere.copy(boundingSphere).applyMatrix4(part.matrixWorld);
    if (isInView(center.x, center.y, center.z, radius + margin)) return true;
  }
  return part.children.some(mayBeSeen);
}

function isSeen({ position }: Object3D, radius: number): boolean {
  return isInView(position.x, position.y, position.z, radius);
}

function isClose({ position }: Object3D, range: number): boolean {
  return lengthOf(position.x - middle.x, position.z - middle.z) < range;
}
