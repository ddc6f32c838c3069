// Figures that come in crowds: their poses are recorded once, and then all of one kind are drawn at once.
import {
  BufferAttribute,
  type BufferGeometry,
  DataTexture,
  DynamicDrawUsage,
  FloatType,
  InstancedBufferAttribute,
  type InstancedMesh,
  Mesh,
  MeshStandardMaterial,
  type Object3D,
  RGBAFormat,
} from 'three';
import { movingInstances, sendFirst, showInstances } from '../world/models/instances';
import { paintMeshes } from '../world/models/painting';

/** One round of a movement: `pose` puts the figure into it at a part from 0 to 1. */
export interface Move {
  readonly poses: number;
  pose(part: number): void;
}

export interface Crowd {
  readonly mesh: InstancedMesh<BufferGeometry, MeshStandardMaterial>;
  /** What the figure itself wears: its picture may come later than the figure. */
  readonly skin: MeshStandardMaterial;
  /** Where each move begins in the record, and its length. */
  readonly moves: readonly (readonly [first: number, poses: number])[];
  count: number;
}

const most = 100;
/** Corners of the record side by side: no graphics card takes less. */
const recordWidth = 1024;

/** In the place of the corner as the model has it, the one of the pose that the figure is in, and a bit of the next. */
const recordedCorner = /* glsl */ `
  attribute float pose;
  uniform highp sampler2D record;
  uniform int corners;
  vec3 recorded(int pose) {
    int at = pose * corners + gl_VertexID;
    return texelFetch(record, ivec2(at % ${recordWidth}, at / ${recordWidth}), 0).xyz;
  }`;

/** What has no place on the clothes' picture keeps its own colour. */
const clothes = /* glsl */ `
  #ifdef USE_MAP
    diffuseColor *= vMapUv.x < 0.0 ? vec4(1.0) : texture2D(map, vMapUv);
  #endif`;

/** What lies far beside the clothes' picture shines by itself. */
const ownLight = /* glsl */ `
  #include <emissivemap_fragment>
  #ifdef USE_MAP
    if (vMapUv.x < -1.5) totalEmissiveRadiance += diffuseColor.rgb;
  #endif`;

/** Parts with `skin` show its picture; all others are painted in flat colours. */
export function recordCrowd(figure: Object3D, moves: readonly Move[], skin: MeshStandardMaterial): Crowd {
  const meshes: Mesh[] = [];
  figure.traverse(part => {
    if (part instanceof Mesh) meshes.push(part);
  });
  const record: number[] = [];
  const starts: [number, number][] = [];
  let poses = 0;
  let geometry: BufferGeometry | undefined;
  for (const { poses: count, pose } of moves) {
    starts.push([poses, count]);
    // The last is the first again, so that every pose has a next.
    for (let k = 0; k <= count; k++) {
      pose((k % count) / count);
      figure.updateMatrixWorld(true);
      const posed = paintMeshes(meshes);
      writeCorners(posed, record);
      if (geometry) posed.dispose();
      geometry ??= posed;
      poses++;
    }
  }
  if (!geometry) throw new Error('A crowd needs a pose.');
  if (skin.map) geometry.setAttribute('uv', clothesPlaces(meshes, skin));
  const own = skin.clone();
  own.vertexColors = true;
  own.flatShading = true;
  const corners = geometry.getAttribute('position').count;
  readRecord(own, makeRecord(record), corners);
  return { mesh: makeMesh(geometry, own), skin, moves: starts, count: 0 };
}

/** For this frame: one of them at that place. `part`: how far it is in the move, from 0 to 1. */
export function showInCrowd(
  crowd: Crowd,
  x: number,
  y: number,
  z: number,
  yaw: number,
  squash: number,
  move: number,
  part: number,
): void {
  const { mesh, moves, count } = crowd;
  const [first, poses] = moves[move] ?? moves[0] ?? [0, 1];
  if (count === most) return;
  const { array } = mesh.instanceMatrix;
  const [sin, cos] = [Math.sin(yaw), Math.cos(yaw)];
  const at = 16 * count;
  array.fill(0, at, at + 16);
  array[at] = cos;
  array[at + 2] = -sin;
  array[at + 5] = squash;
  array[at + 8] = sin;
  array[at + 10] = cos;
  array[at + 12] = x;
  array[at + 13] = y;
  array[at + 14] = z;
  array[at + 15] = 1;
  poseOf(mesh).setX(count, first + part * poses);
  crowd.count++;
}

/** Draws those who were shown in this frame. */
export function drawCrowd(crowd: Crowd): void {
  const { mesh, skin, count } = crowd;
  crowd.count = 0;
  mesh.material.map = skin.map;
  showInstances(mesh, count);
  if (count > 0) sendFirst(poseOf(mesh), count);
}

function poseOf({ geometry }: InstancedMesh): InstancedBufferAttribute {
  return geometry.getAttribute('pose') as InstancedBufferAttribute;
}

function writeCorners(posed: BufferGeometry, record: number[]): void {
  const { array } = posed.getAttribute('position');
  for (let i = 0; i < array.length; i += 3) record.push(array[i] ?? 0, array[i + 1] ?? 0, array[i + 2] ?? 0, 1);
}

function makeRecord(corners: readonly number[]): DataTexture {
  const height = Math.ceil(corners.length / 4 / recordWidth);
  const texels = new Float32Array(4 * recordWidth * height);
  texels.set(corners);
  const record = new DataTexture(texels, recordWidth, height, RGBAFormat, FloatType);
  record.needsUpdate = true;
  return record;
}

function readRecord(material: MeshStandardMaterial, record: DataTexture, corners: number): void {
  material.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, { record: { value: record }, corners: { value: corners } });
    shader.vertexShader = shader.vertexShader
      .replace('#include <common>', `#include <common>\n${recordedCorner}`)
      .replace(
        '#include <begin_vertex>',
        'vec3 transformed = mix(recorded(int(pose)), recorded(int(pose) + 1), fract(pose));',
      );
    shader.fragmentShader = shader.fragmentShader
      .replace('#include <map_fragment>', clothes)
      .replace('#include <emissivemap_fragment>', ownLight);
  };
}

/** Where each corner lies on the picture; those of other parts lie beside it, and farther away if they shine. */
function clothesPlaces(meshes: readonly Mesh[], skin: MeshStandardMaterial): BufferAttribute {
  const places: number[] = [];
  for (const { geometry, material } of meshes) {
    const uv = material === skin ? geometry.getAttribute('uv') : undefined;
    const { count } = geometry.getAttribute('position');
    const beside = material instanceof MeshStandardMaterial && material.emissive.getHex() > 0 ? -2 : -1;
    for (let i = 0; i < count; i++) places.push(uv?.getX(i) ?? beside, uv?.getY(i) ?? beside);
  }
  return new BufferAttribute(new Float32Array(places), 2);
}

function makeMesh(geometry: BufferGeometry, material: MeshStandardMaterial): Crowd['mesh'] {
  const poses = new InstancedBufferAttribute(new Float32Array(most), 1);
  geometry.setAttribute('pose', poses.setUsage(DynamicDrawUsage));
  const mesh = movingInstances(geometry, material, most);
  mesh.castShadow = true;
  mesh.receiveShadow = true;
  return mesh;
}
