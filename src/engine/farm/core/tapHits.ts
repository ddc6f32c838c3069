// What a tap on a point of the window hits: a label, or what lies under it in the world.
import { type Camera, type Intersection, type Object3D, Plane, Raycaster, Vector2, Vector3 } from 'three';
import { activeHorde } from '../defence/activeHorde';
import { type Foe, hordeEnemies, seaAttackers } from '../defence/foes';
import { isSailing } from '../vehicles/driven';
import { obstacles } from '../world/gathering/obstacles';
import { miniMoving } from './building/minis';
import { movingSpot } from './building/movingSpot';
import { padAt } from './building/pads';
import { type FarmHelper, helpers } from './crew/helpers';
import { salesPoint } from './ground/places';
import { labelledAt } from './labelTaps';
import { distance, isNear, nearest, type Point } from './math';
import { accessOf, producers } from './production/producers';
import { callsFarmer } from './production/productionStep';
import { farmCamera } from './stage';
import { type TapTarget, tappableThings } from './tapTargets';

export interface Hit {
  /** The point of the ground under it; under a label the place that it tells of. */
  readonly ground: Readonly<Point> | null;
  /** The visible things under it that answer to taps, the nearest first; before them the one whose gold ring it hit. */
  readonly things: readonly TapTarget[];
  /** Whom it hit. */
  readonly helper: FarmHelper | undefined;
  readonly foe: Readonly<Foe> | undefined;
  /** It hit a gold ring or a label, which leaves no doubt. */
  readonly isSure: boolean;
}

/** A finger is broad: what lies so near to its middle may be meant. */
const fingerPixels = 18;
/** Logs are about so long from their middle, and whoever is sent so near to a rock works at it. */
const smallThing = 0.9;
const marketReach = 1.3;
const ringReach = 0.7;
/** A helper or an enemy is a column of this width and height to the mouse, and twice as broad to a finger. */
const figure = { radius: 0.45, height: 1.5 };

const tapRay = new Raycaster();
const tapPoint = new Vector2();
const groundLevel = new Plane(new Vector3(0, 1, 0));
const groundHit = new Vector3();
/** What the player saw when he aimed: until his finger is up again the farm's own camera has moved on. */
const aimingCamera = farmCamera.clone();
const feet = new Vector3();
const head = new Vector3();

/** A finger goes down. */
export function takeAim(): void {
  aimingCamera.copy(farmCamera, false);
}

export function hitAt(x: number, y: number, isFinger: boolean): Hit {
  // Whoever looks for a free square means the ground.
  const seeksSquare = !!(movingSpot || miniMoving);
  const labelled = seeksSquare ? undefined : labelledAt(x, y);
  if (labelled) {
    const { place, thing, helper } = labelled;
    return { ground: { x: place.x, z: place.z }, things: thing ? [thing] : [], helper, foe: undefined, isSure: true };
  }
  const ground = groundUnder(x, y, aimingCamera);
  const radius = isFinger ? 2 * figure.radius : figure.radius;
  const helper = helperUnderRay(radius);
  const foe = seeksSquare ? undefined : foeUnderRay(radius);
  const isOnPad = ground !== null && padAt(ground) !== undefined;
  const things = thingsUnderRay().filter(thing => !(isOnPad && thing.kind === 'thing' && thing.givesWay));
  const caller = ground && producers.find(thing => callsFarmer(thing) && distance(accessOf(thing), ground) < ringReach);
  if (caller) things.unshift({ kind: 'producer', producer: caller });
  // In an attack what a finger has missed isn't meant, but an enemy, or the way there.
  else if (ground && things.length === 0)
    things.push(...thingsAround(x, y, ground, isFinger && !helper && !activeHorde));
  return { ground, things, helper: caller ? undefined : helper, foe, isSure: !!caller };
}

/** What is meant by a tap on the open ground: the market's square, or the small thing that a finger has missed by little. */
function thingsAround(x: number, y: number, ground: Readonly<Point>, mayMiss: boolean): TapTarget[] {
  if (isNear(salesPoint, ground, marketReach)) return [{ kind: 'place', place: salesPoint }];
  if (!mayMiss) return [];
  const aside = groundUnder(x + fingerPixels, y, aimingCamera);
  const pad = padAt(ground)?.spec;
  // Beside a pad it has to be nearer than the pad's middle.
  const missedBy = Math.min(
    smallThing + (aside ? distance(aside, ground) : 0),
    pad ? distance(pad, ground) : Number.POSITIVE_INFINITY,
  );
  const obstacle = nearest(obstacles, other => distance(other, ground), undefined, missedBy);
  if (obstacle) return [{ kind: 'obstacle', obstacle }];
  const shown = [...tappableThings()].flatMap(([root, target]) =>
    target.kind === 'thing' && !(pad && target.givesWay) && isShown(root) ? target : [],
  );
  const thing = nearest(shown, ({ place }) => distance(place, ground), undefined, missedBy);
  return thing ? [thing] : [];
}

/** The point of the ground under a point of the window. */
export function groundUnder(x: number, y: number, camera = farmCamera): Point | null {
  aimRay(x, y, camera);
  return tapRay.ray.intersectPlane(groundLevel, groundHit) && { x: groundHit.x, z: groundHit.z };
}

function aimRay(x: number, y: number, camera: Camera): void {
  tapPoint.set((x / innerWidth) * 2 - 1, 1 - (y / innerHeight) * 2);
  tapRay.setFromCamera(tapPoint, camera);
}

function thingsUnderRay(): TapTarget[] {
  const hits: { target: TapTarget; distance: number }[] = [];
  for (const [root, target] of tappableThings()) {
    if (!isShown(root)) continue;
    const hit = nearestHit(root);
    if (hit) hits.push({ target: narrowDown(target, hit.point), distance: hit.distance });
  }
  return hits.sort((a, b) => a.distance - b.distance).map(({ target }) => target);
}

function nearestHit(root: Object3D): Intersection | undefined {
  const found: Intersection[] = [];
  // The ray would also find what is hidden.
  root.traverseVisible(part => part.raycast(tapRay, found));
  return found.sort((a, b) => a.distance - b.distance)[0];
}

/** The beds of a group are one thing to the ray, but the player means the one that he taps on. */
function narrowDown(target: TapTarget, point: Readonly<Point>): TapTarget {
  if (target.kind !== 'producer' || target.producer.kind !== 'bed') return target;
  const bed = nearest(target.producer.group.beds, other => distance(other, point));
  return bed ? { kind: 'producer', producer: bed } : target;
}

function isShown(object: Object3D): boolean {
  for (let part: Object3D | null = object; part; part = part.parent) {
    if (!part.visible) return false;
  }
  return true;
}

/** Of those who are seen, and whom the ray comes so near, the nearest. */
function helperUnderRay(radius: number): FarmHelper | undefined {
  return nearest(
    helpers,
    ({ o }) => squareFromRay(o.position),
    ({ o }) => o.visible,
    radius ** 2,
  );
}

/** Whom the farmer can go to: what swims is for who sails. */
function foeUnderRay(radius: number): Foe | undefined {
  return nearest(isSailing() ? seaAttackers : hordeEnemies(), squareFromRay, undefined, radius ** 2);
}

function squareFromRay({ x, y, z }: Readonly<Point> & { readonly y: number }): number {
  feet.set(x, y, z);
  head.copy(feet).y += figure.height;
  return tapRay.ray.distanceSqToSegment(feet, head);
}
