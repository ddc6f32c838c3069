// Lays out the coast and all that lies beyond it: the beach, the sea, its bridges and the land across the strait.
import { DataTexture, DataUtils, HalfFloatType, LinearFilter, RedFormat, type Texture } from 'three';
import { baseShore, beachInnerZ, coastAt } from './coast';
import { buildFarShore } from './farShore';
import { layGround } from './ground';
import { blot, type Painting } from './painting';
import { buildSea, seaUniforms } from './sea';
import { buildBridge, builtBridgeColumns } from './seaBridges';
import { offshoreField } from './waterShaders';
import { seededDraws } from './zoneRules';

/** As far to both sides as the ground reaches. */
const halfWidth = 210;
const sandStep = 0.5;

/** So far offshore the sea is as deep as it gets. */
const deepWater = 26;

const sandColour = '#ecd9a4';
const wetSandColour = '#cdb883';
const sandPatchColours = ['#e5d097', '#f1e0b0'];

export function buildCoast(): void {
  const shore = baseShore();
  seaUniforms.uShore.value = shore;
  seaUniforms.uCoast.value = offshorePicture(shore);
  layGround(paintBeach);
  buildFarShore();
  for (const column of builtBridgeColumns()) buildBridge(column);
  buildSea(shore);
}

/** How far offshore every place is, a texel a unit: so shallows and waves follow the coast round all its corners. */
function offshorePicture(shore: number): Texture {
  const { width, depth, north } = offshoreField;
  const texels = new Uint16Array(width * depth);
  for (let k = 0; k < texels.length; k++) {
    const x = 0.5 - halfWidth + (k % width);
    const z = shore - north + 0.5 + Math.floor(k / width);
    texels[k] = DataUtils.toHalfFloat(offshoreAt(x, z));
  }
  const picture = new DataTexture(texels, width, depth, RedFormat, HalfFloatType);
  picture.minFilter = LinearFilter;
  picture.magFilter = LinearFilter;
  picture.needsUpdate = true;
  return picture;
}

/** The distance from the nearest land; below 0 on land, from the nearest water. */
export function offshoreAt(x: number, z: number): number {
  const side = z < coastAt(x) ? -1 : 1;
  const squareTo = (otherX: number): number => (otherX - x) ** 2 + Math.max(0, side * (z - coastAt(otherX))) ** 2;
  let nearest = deepWater ** 2;
  for (let away = 0; away ** 2 < nearest; away += 0.5) {
    nearest = Math.min(nearest, squareTo(x - away), squareTo(x + away));
  }
  return side * Math.sqrt(nearest);
}

function paintBeach(ground: Painting): void {
  // The grass frays where the sand begins.
  paintBand(ground, sandColour, x => beachInnerZ(x) + 0.2 + 0.12 * Math.sin(1.1 * x) + 0.08 * Math.sin(2.7 * x), 1.4);
  const draw = seededDraws(23);
  for (let x = -halfWidth; x < halfWidth; x += 0.9) {
    const radius = 0.3 + 0.9 * draw();
    const [from, to] = [beachInnerZ(x) + 0.8 + radius, coastAt(x) - 0.8 - radius];
    const patch = blot({ x, z: from + (to - from) * draw() }, radius, draw);
    ground.polygon(patch, sandPatchColours[draw() < 0.5 ? 0 : 1] ?? sandColour);
  }
  paintBand(ground, wetSandColour, x => coastAt(x) - 0.7, 0.4);
}

/** Sand along the whole coast, from a line on land to a distance beyond the coast line. */
function paintBand(ground: Painting, colour: string, innerZ: (x: number) => number, beyond: number): void {
  for (let west = -halfWidth; west < halfWidth; west += sandStep) {
    const east = west + sandStep;
    const corners = [
      { x: west, z: innerZ(west) },
      { x: east, z: innerZ(east) },
      { x: east, z: coastAt(east) + beyond },
      { x: west, z: coastAt(west) + beyond },
    ];
    ground.polygon(corners, colour);
  }
}
