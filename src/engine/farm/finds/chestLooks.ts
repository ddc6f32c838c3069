// Chests and stranded boats, and how they open.
import { Group, MathUtils } from 'three';
import { createModel } from '../../base/models';
import { markTreeShared } from '../../base/shared';
import { particleBurst } from '../core/effects';
import { farmScene } from '../core/stage';
import { formatNumber } from '../front/format';
import { showCoins } from '../front/gains';
import { popText } from '../front/pops';
import { bakeStatic, mergeMeshes } from '../world/models/baking';
import { hasPackModel, modelInstance } from '../world/models/packs';

export type FindKind = 'chest' | 'boat';

const chestSize = 0.8;
const boatSize = 1.8;
/** Where the lid turns, in a chest of size 1, and how far it is open before and after. */
const hinge = { y: 0.43, z: -0.34 };
const lidAngles = { ajar: -0.56, open: -1.9 };

/** Seconds: the lid is up, all of it begins to shrink, and it is gone. */
const times = { up: 0.35, shrink: 1.7, gone: 2 };

interface Opening {
  readonly o: Group;
  readonly lid: Group | undefined;
  /** Its scale before it shrinks. */
  readonly full: number;
  /** What happens when the lid is up. */
  readonly onOpen: () => void;
  t: number;
}

const openings: Opening[] = [];
const chestParts = new Map<string, Group>();

/** Null when the build lacks its model. */
export function makeFind(kind: FindKind): Group | null {
  if (!hasPackModel('pir', kind === 'chest' ? 'chest' : 'boat_small')) return null;
  return kind === 'chest' ? modelInstance('pir', 'chest', chestSize) : makeStrandedBoat();
}

/** It has run onto the bank and lies on its side, the paddle beside it. */
function makeStrandedBoat(): Group {
  const boat = modelInstance('pir', 'boat_small', boatSize);
  const paddle = modelInstance('pir', 'paddle', 0.9);
  paddle.position.set(0.5, 0.1, 0.4);
  paddle.rotation.z = 1.2;
  const tilted = new Group().add(boat, paddle);
  tilted.rotation.z = 0.18;
  const stranded = new Group().add(tilted);
  bakeStatic(stranded);
  return stranded;
}

/** It opens before the player's eyes, and is gone a little later. */
export function openFind(o: Group, kind: FindKind, onOpen: () => void): void {
  openings.push({ o, lid: kind === 'chest' ? setLidFree(o) : undefined, full: o.scale.x, onOpen, t: 0 });
}

/** A chest that nobody has seen before stands there and opens: out of it come the coins that the farm has just earned. */
export function showTreasure(x: number, z: number, coins: number, tell: () => void): void {
  const onOpen = (): void => {
    particleBurst(x, z, '#ffe680', 30);
    showCoins(x, 1.2, z, coins);
    popText(x, 2.6, z, `🧰 +${formatNumber(coins)}`, '#ffe14a');
    tell();
  };
  const chest = makeFind('chest');
  if (!chest) {
    onOpen();
    return;
  }
  chest.position.set(x, 0, z);
  farmScene.add(chest);
  openFind(chest, 'chest', onOpen);
}

/** The chest is drawn in two parts from now on. */
function setLidFree(chest: Group): Group | undefined {
  if (!hasPackModel('pir', 'chestBox') || !hasPackModel('pir', 'chestLid')) return undefined;
  const lid = new Group();
  const shut = partOf('chestLid');
  shut.position.set(0, -hinge.y, -hinge.z);
  lid.position.set(0, hinge.y, hinge.z);
  lid.add(shut);
  chest.clear();
  chest.add(partOf('chestBox'), lid);
  return lid;
}

/** In its place within the chest. */
function partOf(key: string): Group {
  let part = chestParts.get(key);
  if (!part) {
    part = new Group();
    mergeMeshes([createModel(key).root], part);
    markTreeShared(part);
    chestParts.set(key, part);
  }
  return part.clone();
}

export function tickOpenings(dt: number): void {
  for (let i = openings.length - 1; i >= 0; i--) {
    const opening = openings[i];
    if (!opening) continue;
    const before = opening.t;
    opening.t += dt;
    if (before < times.up && opening.t >= times.up) opening.onOpen();
    show(opening);
    if (opening.t < times.gone) continue;
    openings.splice(i, 1);
    farmScene.remove(opening.o);
  }
}

function show({ o, lid, full, t }: Opening): void {
  const up = MathUtils.smoothstep(t, 0, times.up);
  if (lid) lid.rotation.x = MathUtils.lerp(lidAngles.ajar, lidAngles.open, up);
  // It gives a hop.
  o.position.y = 0.35 * Math.sin(Math.PI * Math.min(1, t / times.up));
  const size = 1 - MathUtils.smoothstep(t, times.shrink, times.gone);
  o.scale.setScalar(Math.max(0.001, full * size));
}
