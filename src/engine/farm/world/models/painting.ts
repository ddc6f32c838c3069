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
  const { count } = positionsOf(mesh.geometry);
  const isSkinned = mesh instanceof SkinnedMesh;
  for (let i = 0; i < count; i++) {
    // A skin is taken as its bones hold it now.
    if (isSkinned) mesh.getVertexPosition(i, corner);
    else corner.fromBufferAttribute(positionsOf(mesh.geometry), i);
    corner.applyMatrix4(matrix).toArray(target, (start + i) * 3);
  }
}

function writeColours({ geometry, material }: Mesh, target: Uint8Array, start: number): void {
  const { color, vertexColors } = material as MeshStandardMaterial;
  const own = vertexColors ? geometry.getAttribute('color') : undefined;
  const { count } = positionsOf(geometry);
  for (let i = 0; i < count; i++) {
    const at = (start + i) * colourSize;
    target[at] = toByte(color.r * (own?.getX(i) ?? 1));
    target[at + 1] = toByte(color.g * (own?.getY(i) ?? 1));
    target[at + 2] = toByte(color.b * (own?.getZ(i) ?? 1));
    target[at + 3] = 255;
  }
}

function toByte(part: number): number {
  return Math.min(255, Math.round(255 * part));
}

/** Gives where the next geometry's part of the index begins. */
function writeIndex(
  geometry: BufferGeometry,
  target: Uint16Array | Uint32Array,
  start: number,
  corner: number,
): number {
  const { index } = geometry;
  const count = index?.count ?? positionsOf(geometry).count;
  // A mirrored part shows its inside unless its corners go round the other way.
  const isMirrored = matrix.determinant() < 0;
  for (let i = 0; i < count; i++) {
    const from = isMirrored ? i + 2 - 2 * (i % 3) : i;
    target[start + i] = corner + (index?.getX(from) ?? from);
  }
  return start + count;
}
