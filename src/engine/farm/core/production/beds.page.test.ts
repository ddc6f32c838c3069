/*
 * Lays out small plots, changes their beds and measures the one geometry that each group is drawn
 * with. A change only marks the group as dirty, so rebuildDirtyBeds has to run before anything is
 * measured. The list of producers and the dirty groups are shared between the tests, so a plot
 * left behind would still be there in the next one.
 */
import { type BufferGeometry, Mesh } from 'three';
import { beforeAll, expect, test } from 'vitest';
import { preloadModels } from '../../../base/models';
import { addBedGroup, dropBeds, dryBed, rebuildDirtyBeds, rotBed, setWet, updateCropLook } from './beds';
import { cropKinds } from './crops';
import { type BedGroup, producers } from './producers';

beforeAll(preloadModels);

const plot = (crop: string, spot = 's') => addBedGroup(0, 0, 2, 2, 1.4, `Plot ${spot}`, crop, spot);

function drawnBy(group: BedGroup | undefined): BufferGeometry {
  const meshes = group?.mesh.children.filter(child => child instanceof Mesh) ?? [];
  expect(meshes).toHaveLength(1);
  return meshes[0]?.geometry ?? expect.fail('nothing is drawn');
}

/** The mean brightness of the corners that are drawn. */
function light({ index, attributes, drawRange }: BufferGeometry): number {
  // Goes by the drawn range, as the buffers may hold more than is drawn. The three colour channels
  // are summed, which is enough for comparing two results.
  let sum = 0;
  for (let i = 0; i < drawRange.count; i++) {
    const corner = index?.getX(i) ?? 0;
    for (const part of [0, 1, 2]) sum += attributes.color?.getComponent(corner, part) ?? 0;
  }
  return sum / drawRange.count;
}

test('every crop is one mesh at every age, and no two ages look alike', () => {
  for (const crop of Object.keys(cropKinds)) {
    const beds = plot(crop);
    const seen = new Set<string>();
    for (const part of [0, 0.4, 0.7, 1]) {
      for (const bed of beds) {
        bed.t = part * bed.cycle;
        // Beds begin at 0.6 of their cycle or later, and updateCropLook marks ripe ones as grown;
        // without the reset that mark would last into the younger ages.
        bed.grown = false;
        updateCropLook(bed);
      }
      rebuildDirtyBeds();
      const geometry = drawnBy(beds[0]?.group);
      seen.add(`${geometry.drawRange.count} ${geometry.boundingBox?.max.y.toFixed(2)}`);
    }
    expect([crop, seen.size]).toEqual([crop, 4]);
    dropBeds('s');
  }
  expect(producers).toEqual([]);
});

test('dry soil is brighter than wet soil, and a rotten plant darker than a ripe one', () => {
  const beds = plot('milho');
  const shown = (change: (bed: (typeof beds)[number]) => void): number => {
    beds.forEach(change);
    rebuildDirtyBeds();
    return light(drawnBy(beds[0]?.group));
  };
  const wet = shown(bed => {
    // The stage that dryBed sets too: soil is compared without plants on it.
    bed.stage = -1;
    setWet(bed, true);
  });
  expect(shown(bed => setWet(bed, false))).toBeGreaterThan(1.3 * wet);
  const ripe = shown(bed => {
    bed.t = bed.cycle;
    updateCropLook(bed);
  });
  // The soil has been dry since the step before the ripe one, so only the rot makes a difference
  // here.
  expect(shown(rotBed)).toBeLessThan(ripe);
  dropBeds('s');
});

test('a harvested field is bare until it was watered', () => {
  const [bed] = plot('milho');
  if (!bed) expect.fail('no bed');
  const corners = (): number => {
    updateCropLook(bed);
    rebuildDirtyBeds();
    return drawnBy(bed.group).drawRange.count;
  };
  bed.t = bed.cycle;
  const ripe = corners();
  bed.t = 0;
  dryBed(bed);
  rebuildDirtyBeds();
  // Not measured through corners(): its updateCropLook would replace stage -1 by the stage for t =
  // 0, and the bed would no longer count as bare.
  const bare = drawnBy(bed.group).drawRange.count;
  setWet(bed, true);
  const sown = corners();
  expect([bare < sown, sown < ripe]).toEqual([true, true]);
  dropBeds('s');
});

test('a wave of changes is drawn six groups a frame, into the buffers that are there', () => {
  const groups = Array.from({ length: 8 }, (_, i) => plot('trigo', `s${i}`)[0]?.group);
  rebuildDirtyBeds(groups.length);
  const geometries = groups.map(drawnBy);
  const before = geometries.map(({ index }) => index?.version);
  const countNew = (): number => geometries.filter(({ index }, i) => index?.version !== before[i]).length;
  // This touches 32 beds, but the dirty set holds each group once: of 8 groups the first call
  // draws 6 and the second the other 2.
  for (const bed of groups.flatMap(group => group?.beds ?? [])) setWet(bed, false);
  rebuildDirtyBeds();
  expect(countNew()).toBe(6);
  rebuildDirtyBeds();
  expect(countNew()).toBe(8);
  expect(groups.every((group, i) => drawnBy(group) === geometries[i])).toBe(true);
});
