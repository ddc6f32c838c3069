// Rows of sprouts between two neighbouring plots of the same crop: all of the farm's are one mesh.
import { Group } from 'three';
import { releaseTree } from '../../../base/shared';
import { mergeMeshes } from '../../world/models/baking';
import { addBox } from '../../world/models/boxes';
import type { Rect, Spot } from '../../world/terrain/zone';
import { buildingCatalog } from '../catalog/buildings';
import { goods } from '../catalog/goods';
import { rectsOverlap } from '../ground/footprints';
import { roads } from '../ground/roads';
import { allSpots } from '../ground/spots';
import { farmState } from '../save/state';
import { farmScene } from '../stage';
import { gapBetween } from './buildingRules';

const rowsAcross = [-0.95, -0.45, 0.45, 0.95];

let bedJoins: Group | null = null;

/**
 * The group joins the scene only once. Later calls release its old rows and bake the present ones
 * into it, so it can be called after any change of the plots.
 */
export function refreshBedJoins(): void {
  if (!bedJoins) {
    bedJoins = new Group();
    farmScene.add(bedJoins);
  }
  releaseTree(bedJoins);
  mergeMeshes(joinedPlots().map(buildJoin), bedJoins);
}

interface Join {
  gap: Rect;
  colour: string;
}

function joinedPlots(): Join[] {
  const plots = allSpots().filter(({ id }) => cropOn(id));
  // Each plot is compared only with those after it: A with B and C, then B with C. So no pair gets
  // its rows twice.
  return plots.flatMap((plot, index) =>
    plots.slice(index + 1).flatMap(other => {
      const gap = farmState.built[plot.id] === farmState.built[other.id] ? gapBetween(plot, other) : undefined;
      // Plots without a gap between them to fill get no rows, and neither do those with a road
      // through the gap.
      if (!gap || roads.some(road => rectsOverlap(road, gap))) return [];
      return [{ gap, colour: colourOn(plot) }];
    }),
  );
}

function cropOn(spotId: string): string | undefined {
  const key = farmState.built[spotId];
  return key === undefined ? undefined : buildingCatalog[key]?.crop;
}

function colourOn({ id }: Spot): string {
  return goods[cropOn(id) ?? '']?.color ?? '#ffffff';
}

/** Rows that run from one plot into the other. */
function buildJoin({ gap, colour }: Join): Group {
  const join = new Group();
  // The rows bridge the shorter side of the gap. One 1 wide and 4 deep gets rows along x, 1.3
  // long: the extra 0.3 lets them reach 0.15 into both plots.
  const isAlongX = gap.w < gap.d;
  const length = Math.min(gap.w, gap.d) + 0.3;
  for (const across of rowsAcross) {
    addBox(length, 0.07, 0.32, '#8a5c46', 0, 0.035, across, join);
    // Slightly higher than the strip below it, so that its top shows instead of lying in the same
    // plane.
    addBox(length, 0.075, 0.1, '#6f4a38', 0, 0.0375, across, join);
    for (const along of [-length / 4, length / 4]) {
      addBox(0.08, 0.16, 0.08, '#5a9a3a', along, 0.15, across, join);
      addBox(0.07, 0.07, 0.07, colour, along, 0.26, across, join);
    }
  }
  join.position.set(gap.x, 0, gap.z);
  // The rows are built along x around the origin, so a gap that is shorter in depth needs only a
  // quarter turn.
  if (!isAlongX) join.rotation.y = Math.PI / 2;
  return join;
}
