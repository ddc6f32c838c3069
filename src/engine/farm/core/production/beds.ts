// The crop beds, four or more in a group, and each group drawn as one mesh.
import { Group } from 'three';
import { joinLooks } from '../../world/models/joinedLooks';
import { sceneryRandom } from '../../world/terrain/zones';
import { goodValue } from '../catalog/goods';
import { dismiss } from '../dismiss';
import { addFootprint } from '../ground/footprints';
import { farmScene } from '../stage';
import { bedLooks } from './cropLooks';
import { cropKinds, cropStage, ripeStage } from './crops';
import { addProducer, type Bed, type BedGroup, producers, removeProducer } from './producers';

/** A wave of harvests is drawn over several frames. */
const rebuildsAFrame = 6;

const dirtyBedGroups = new Set<BedGroup>();

/** Lays out beds from their corner toward −x and −z; they begin wet and more than half grown. */
export function addBedGroup(
  x0: number,
  z0: number,
  cols: number,
  rows: number,
  step = 1.5,
  tag = 'canteiros',
  crop = 'milho',
  spot?: string,
): Bed[] {
  const cycle = cropKinds[crop]?.cycle;
  if (!cycle) return [];
  const groupX = x0 + ((cols - 1) * step) / 2;
  const groupZ = z0 + ((rows - 1) * step) / 2;
  addFootprint(groupX, groupZ, cols * step, rows * step, tag, false, { spot });
  const mesh = new Group();
  mesh.position.set(groupX, 0, groupZ);
  farmScene.add(mesh);
  const group: BedGroup = { beds: [], mesh };
  for (let i = 0; i < cols * rows; i++) {
    const x = x0 + Math.floor(i / rows) * step;
    const z = z0 + (i % rows) * step;
    const bed: Bed = {
      kind: 'bed',
      spot,
      crop,
      group,
      lead: i === 0,
      groupX,
      groupZ,
      step,
      lvl: 1,
      obj: mesh,
      x,
      z,
      ax: x,
      az: z,
      labelHeight: 0.9,
      good: crop,
      value: goodValue(crop),
      cycle,
      t: cycle * (0.6 + 0.4 * sceneryRandom()),
      wet: true,
      ripeSeconds: 0,
      rotten: false,
      stage: -1,
      dryAt: Number.NEGATIVE_INFINITY,
      grown: false,
    };
    group.beds.push(bed);
    addProducer(bed);
    updateCropLook(bed);
  }
  return group.beds;
}

/** Takes the beds of a spot out of the farm; whatever else belongs to the spot stays. */
export function dropBeds(spotId: string): void {
  for (const record of [...producers]) {
    if (record.kind !== 'bed' || record.spot !== spotId) continue;
    removeProducer(record);
    dirtyBedGroups.delete(record.group);
    dismiss(record.group.mesh);
  }
}

/** Shows the plants as old as they are. */
export function updateCropLook(bed: Bed): void {
  const stage = cropStage(bed.t, bed.cycle);
  if (stage === bed.stage) return;
  bed.stage = stage;
  if (stage === ripeStage) bed.grown = true;
  dirtyBedGroups.add(bed.group);
}

/** Shows a bed for which more than a frame has passed. */
export function showBed(bed: Bed): void {
  bed.stage = -1;
  if (bed.wet || bed.t > 0) updateCropLook(bed);
  dirtyBedGroups.add(bed.group);
}

export function setWet(bed: Bed, wet: boolean): void {
  bed.wet = wet;
  dirtyBedGroups.add(bed.group);
}

/** The plants were left ripe for too long. */
export function rotBed(bed: Bed): void {
  bed.rotten = true;
  dirtyBedGroups.add(bed.group);
}

/** The bed was harvested: bare and dry until somebody waters it. */
export function dryBed(bed: Bed): void {
  bed.rotten = false;
  bed.ripeSeconds = 0;
  bed.stage = -1;
  bed.dryAt = performance.now();
  setWet(bed, false);
}

/** Those out of sight wait until somebody comes by. */
export function rebuildDirtyBeds(most = rebuildsAFrame): void {
  let rebuilt = 0;
  for (const group of dirtyBedGroups) {
    if (group.beds[0]?.off) continue;
    if (rebuilt++ === most) return;
    dirtyBedGroups.delete(group);
    drawBeds(group);
  }
}

function drawBeds({ beds, mesh }: BedGroup): void {
  joinLooks(beds.flatMap(bedLooks), mesh);
}
