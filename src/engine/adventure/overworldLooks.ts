// What stands and floats on the level map: islands, hanging bridges, and each level's crystals and stars.
import { Color, Group, type Object3D, type Vector3 } from 'three';
import { hasArt } from '../base/art';
import { seededRandom } from '../base/chance';
import { roundCell } from '../level/views';
import { addFlower, addTuft } from '../scene/plants';
import { renderTheme } from '../scene/renderTheme';
import { type Recolor, type ReliefOptions, VoxelBatch, voxelFromArt } from '../scene/voxels';
import { bridgePoints, type IslandPlace, type OverworldLevel } from './overworldPlan';

const lockedTop = ['#8f8a99', '#a19caa', '#7d7888'];
const lockedStrata = ['#9a948f', '#86807b', '#736d69', '#5f5a57'];
/** A crystal behind a lock, and a star still to be taken. */
const lockedGem = greyedOut('#5a5a66');
const missingStar = greyedOut('#6a6680');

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
const islandPlants = 12;

/** An island that hangs deepest under its middle, with a few plants where the level is open. */
export function buildIsland({ x, y, z }: Vector3, locked: boolean): Object3D {
  const tops = locked ? lockedTop : renderTheme.island.grassLip;
  const strata = locked ? lockedStrata : renderTheme.island.strata;
  const random = seededRandom(Math.floor(31 * x + 7 * z));
  const batch = new VoxelBatch();
  for (let dx = -3; dx <= 3; dx++) {
    for (let dz = -3; dz <= 3; dz++) {
      const distance = Math.hypot(dx, dz);
      if (distance > islandRadius) continue;
      batch.add(x + dx, y - 0.5, z + dz, 1, colorAt(tops, dx + dz + 9));
      const layers = Math.max(1, roundCell((3.8 - distance) * 1.2 + random()));
      for (let layer = 1; layer <= layers; layer++) {
        const side = 1 - 0.1 * layer;
        const color = colorAt(strata, Math.min(layer, strata.length) - 1);
        batch.add(x + dx, y - 0.5 - 0.75 * layer, z + dz, [side, 0.75, side], color);
      }
    }
  }
  for (let plant = 0; plant < islandPlants && !locked; plant++) {
    // Off the paved stop, and not over the shore.
    const [angle, distance] = [2 * Math.PI * random(), 1.2 + 1.6 * random()];
    const add = plant % 3 === 0 ? addFlower : addTuft;
    add(batch, x + distance * Math.cos(angle), y, z + distance * Math.sin(angle), random);
  }
  return batch.build();
}

/** Planks with posts along them. The bridge to a locked level has lost its middle. */
export function buildBridge(a: IslandPlace, b: IslandPlace, open: boolean): Object3D {
  const { x, z } = a.center;
  const batch = new VoxelBatch();
  const points = bridgePoints(a, b);
  for (const [k, point] of points.entries()) {
    const t = k / (points.length - 1);
    if (!open && t > 0.25 && t < 0.75) continue;
    const along = Math.hypot(point.x - x, point.z - z);
    for (const [off, plank] of plankRow) {
      batch.add(along, point.y, off, [0.44, 0.12, 0.44], colorAt(bridgePlankColors, k + plank));
    }
    if (k % 4 === 0) for (const off of [-0.7, 0.7]) batch.add(along, point.y + 0.3, off, [0.1, 0.6, 0.1], postColor);
  }
  const bridge = batch.build();
  bridge.position.set(x, 0, z);
  bridge.rotation.y = Math.atan2(z - b.center.z, b.center.x - x);
  return bridge;
}

/** The crystals that a level asks for. */
export function buildGems({ def, locked }: OverworldLevel): Group {
  const colors = def.requiredCrystals.length > 0 ? def.requiredCrystals : ['green'];
  const many = colors.length > 2;
  const recolor = locked ? lockedGem : undefined;
  const gems = colors.map(color => picture(`crystal_${color}`, { maxDepth: 4, anchor: 'center', recolor }));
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
      recolor: star < stars && !locked ? undefined : missingStar,
    }),
  );
  return inRow(row, 1.15);
}

/** Gives a picture one colour and leaves it its light and shade. */
function greyedOut(tone: string): Recolor {
  const grey = new Color(tone);
  return color => {
    const light = 0.2126 * color.r + 0.7152 * color.g + 0.0722 * color.b;
    color.copy(grey).multiplyScalar(0.4 + 1.6 * light);
  };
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
