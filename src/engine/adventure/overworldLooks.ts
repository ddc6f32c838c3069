// What stands and floats on the level map: islands, hanging bridges, and each level's crystals and stars.
import { Group, type Object3D, Vector3 } from 'three';
import { hasArt } from '../base/art';
import { seededRandom } from '../level/random';
import { roundCell } from '../level/views';
import { renderTheme } from '../scene/renderTheme';
import { type ReliefOptions, VoxelBatch, voxelFromArt } from '../scene/voxels';
import { bridgePoints, type OverworldLevel } from './overworldPlan';

const lockedTop = ['#8f8a99', '#a19caa', '#7d7888'];
const lockedStrata = ['#9a948f', '#86807b', '#736d69', '#5f5a57'];
const lockedGem = '#5a5a66';
const missingStar = '#6a6680';

const bridgePlankColors = ['#c98a4b', '#b47a3f', '#d89a5a'];
/** Across a bridge: how far each plank lies from the middle, and how far its colour from the row's own. */
const plankRow = [
  [-0.45, 0],
  [0, 0],
  [0.45, 1],
] as const;
const postColor = '#6e4a30';

/** Blocks from the middle of an island to its shore. */
const islandRadius = 3.4;

/** An island that hangs deepest under its middle. Where the map level has ground, `taken` leaves it as it is. */
export function buildIsland(
  center: Vector3,
  locked: boolean,
  taken: (x: number, y: number, z: number) => boolean,
): Object3D {
  const tops = locked ? lockedTop : renderTheme.island.grassLip;
  const strata = locked ? lockedStrata : renderTheme.island.strata;
  const random = seededRandom(Math.floor(31 * center.x + 7 * center.z));
  const batch = new VoxelBatch();
  for (let dx = -3; dx <= 3; dx++) {
    for (let dz = -3; dz <= 3; dz++) {
      const distance = Math.hypot(dx, dz);
      if (distance > islandRadius) continue;
      const [x, y, z] = [center.x + dx, center.y - 0.5, center.z + dz];
      const layers = Math.max(1, roundCell((3.8 - distance) * 1.2 + random()));
      if (taken(x, y, z)) continue;
      batch.add(x, y, z, 1, colorAt(tops, dx + dz + 9));
      for (let layer = 1; layer <= layers; layer++) {
        const side = 1 - 0.1 * layer;
        batch.add(x, y - 0.75 * layer, z, [side, 0.75, side], strata[Math.min(layer, strata.length) - 1] ?? postColor);
      }
    }
  }
  return batch.build();
}

/** Planks with posts along them. The bridge to a locked level has lost its middle. */
export function addBridge(batch: VoxelBatch, a: Vector3, b: Vector3, open: boolean): void {
  const side = new Vector3(a.z - b.z, 0, b.x - a.x).normalize();
  const points = bridgePoints(a, b);
  for (const [k, { x, y, z }] of points.entries()) {
    const t = k / (points.length - 1);
    if (!open && t > 0.25 && t < 0.75) continue;
    const add = (off: number, up: number, size: [number, number, number], color: string): void =>
      batch.add(x + side.x * off, y + up, z + side.z * off, size, color);
    for (const [off, plank] of plankRow) add(off, 0, [0.44, 0.12, 0.44], colorAt(bridgePlankColors, k + plank));
    if (k % 4 === 0) for (const off of [-0.7, 0.7]) add(off, 0.3, [0.1, 0.6, 0.1], postColor);
  }
}

/** The crystals that a level asks for. */
export function buildGems({ def, locked }: OverworldLevel): Group {
  const colors = def.requiredCrystals.length > 0 ? def.requiredCrystals : ['green'];
  const many = colors.length > 2;
  const tint = locked ? lockedGem : undefined;
  const gems = colors.map(color => picture(`crystal_${color}`, { maxDepth: 4, anchor: 'center', tint }));
  for (const gem of gems) gem.scale.setScalar(many ? 1.3 : 1.7);
  return inRow(gems, many ? 1.1 : 1.5);
}

/** All stars of a level, those still to be taken in grey. */
export function buildStars({ locked, stars, starsTotal }: OverworldLevel): Group {
  const row = Array.from({ length: starsTotal }, (_, star) =>
    picture('star', {
      voxel: 1 / 15,
      maxDepth: 2,
      anchor: 'center',
      tint: star < stars && !locked ? undefined : missingStar,
    }),
  );
  return inRow(row, 1.15);
}

function picture(key: string, options: ReliefOptions): Object3D {
  return hasArt(key) ? voxelFromArt(key, options) : new Group();
}

function inRow(things: readonly Object3D[], apart: number): Group {
  const row = new Group();
  for (const [place, thing] of things.entries()) {
    thing.position.x = (place - (things.length - 1) / 2) * apart;
    thing.traverse(part => {
      part.castShadow = part.receiveShadow = false;
    });
    row.add(thing);
  }
  return row;
}

function colorAt(colors: readonly string[], place: number): string {
  return colors[place % colors.length] ?? postColor;
}
