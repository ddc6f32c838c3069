// Writes flat colours into the corners of a geometry, so that things of many colours share one material.
import {
  BufferAttribute,
  BufferGeometry,
  FrontSide,
  type Material,
  Matrix4 as Matrix,
  type Matrix4,
  type Mesh,
  MeshStandardMaterial,
  SkinnedMesh,
  Vector3,
} from 'three';

/** Corner colours have an opacity like those of the model files: so all share one shader. */
const colourSize = 4;
const largestSmallIndex = 65535;

const white = new BufferAttribute(new Float32Array([1, 1, 1]), 3);
const matrix = new Matrix();
const corner = new Vector3();

/** Whether a material shows nothing but one flat colour, or those of the corners. */
export function isPaintable(material: Material): boolean {
  if (!(material instanceof MeshStandardMaterial)) return false;
  const { flatShading, transparent, alphaTest, side, metalness, roughness, map, emissive, wireframe } = material;
  if (!flatShading || transparent || alphaTest > 0 || side !== FrontSide || wireframe) return false;
  return metalness === 0 && roughness === 1 && !map && emissive.getHex() === 0 && !hasOwnShader(material);
}

function hasOwnShader(material: Material): boolean {
  return Object.hasOwn(material, 'onBeforeCompile');
}

/** One geometry of all the meshes, in the world's space or in that which the matrix leads to. */
export function paintMeshes(meshes: readonly Mesh[], toTarget?: Matrix4): BufferGeometry {
  let corners = 0;
  let indices = 0;
  for (const { geometry } of meshes) {
    const { count } = positionsOf(geometry);
    corners += count;
    indices += geometry.index?.count ?? count;
  }
  const positions = new Float32Array(corners * 3);
  const colours = new Uint8Array(corners * colourSize);
  const index = corners > largestSmallIndex ? new Uint32Array(indices) : new Uint16Array(indices);

  let cornerStart = 0;
  let indexStart = 0;
  for (const mesh of meshes) {
    matrix.copy(mesh.matrixWorld);
    if (toTarget) matrix.premultiply(toTarget);
    writePositions(mesh, positions, cornerStart);
    writeColours(mesh, colours, cornerStart);
    indexStart = writeIndex(mesh.geometry, index, indexStart, cornerStart);
    cornerStart += positionsOf(mesh.geometry).count;
  }
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(positions, 3));
  geometry.setAttribute('color', new BufferAttribute(colours, colourSize, true));
  geometry.setIndex(new BufferAttribute(index, 1));
  return geometry;
}

function positionsOf(geometry: BufferGeometry): BufferAttribute {
  return geometry.getAttribute('position') as BufferAttribute;
}

function writePositions(mesh: Mesh, target: Float32Array, start: number): void {
  const positions = positionsOf(mesh.geometry);
  const { count, array } = positions;
  // A skin is taken as its bones hold it now.
  const isSkinned = mesh instanceof SkinnedMesh;
  if (isSkinned || !(array instanceof Float32Array)) {
    for (let i = 0; i < count; i++) {
      if (isSkinned) mesh.getVertexPosition(i, corner);
      else corner.fromBufferAttribute(positions, i);
      corner.applyMatrix4(matrix).toArray(target, (start + i) * 3);
    }
    return;
  }
  // The start of the farm does little else than this.
  const [xx = 0, xy = 0, xz = 0, , yx = 0, yy = 0, yz = 0, , zx = 0, zy = 0, zz = 0, , ox = 0, oy = 0, oz = 0] =
    matrix.elements;
  for (let from = 0, to = start * 3; from < count * 3; from += 3, to += 3) {
    const x = array[from] ?? 0;
    const y = array[from + 1] ?? 0;
    const z = array[from + 2] ?? 0;
    target[to] = xx * x + yx * y + zx * z + ox;
    target[to + 1] = xy * x + yy * y + zy * z + oy;
    target[to + 2] = xz * x + yz * y + zz * z + oz;
  }
}

function writeColours({ geometry, material }: Mesh, target: Uint8Array, start: number): void {
  const { color, vertexColors } = material as MeshStandardMaterial;
  const own = vertexColors ? geometry.getAttribute('color') : undefined;
  const { array, itemSize, normalized } = own ?? white;
  // Small numbers may stand for parts of one.
  const unit = 255 / (normalized ? 2 ** (8 * array.BYTES_PER_ELEMENT) - 1 : 1);
  const [r, g, b] = [color.r * unit, color.g * unit, color.b * unit];
  const step = own ? itemSize : 0;
  const end = (start + positionsOf(geometry).count) * colourSize;
  for (let from = 0, to = start * colourSize; to < end; from += step, to += colourSize) {
    target[to] = toByte(r * (array[from] ?? 0));
    target[to + 1] = toByte(g * (array[from + 1] ?? 0));
    target[to + 2] = toByte(b * (array[from + 2] ?? 0));
    target[to + 3] = 255;
  }
}

function toByte(part: number): number {
  return Math.min(255, Math.round(part));
}

/** Gives where the next geometry's part of the index begins. */
function writeIndex(
  geometry: BufferGeometry,
  target: Uint16Array | Uint32Array,
  start: number,
  corner: number,
): number {
  const index = geometry.index?.array;
  const count = index?.length ?? positionsOf(geometry).count;
  // A mirrored part shows its inside unless its corners go round the other way.
  const isMirrored = matrix.determinant() < 0;
  for (let i = 0; i < count; i++) {
    const from = isMirrored ? i + 2 - 2 * (i % 3) : i;
    target[start + i] = corner + (index?.[from] ?? from);
  }
  return start + count;
}
