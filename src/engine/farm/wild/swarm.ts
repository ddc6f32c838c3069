// Many small animals of one shape, drawn at once. The graphics card beats their wings and tails.
import {
  BufferAttribute,
  type BufferGeometry,
  Color,
  DoubleSide,
  DynamicDrawUsage,
  Euler,
  InstancedBufferAttribute,
  InstancedMesh,
  Matrix4,
  MeshStandardMaterial,
  Quaternion,
  Vector3,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { farmScene } from '../core/stage';
import { sendFirst, sendInstances } from '../world/models/instances';
import { waterUniforms } from '../world/terrain/sea';

export interface SwarmPart {
  readonly shape: BufferGeometry;
  /** White where the part has just the colour of the animal. */
  readonly colour: string;
  /** The animal's own colour lies over it. */
  readonly isTinted?: boolean;
  /** What moves it, as a number for the swarm's `bend`; 0 is the body. */
  readonly joint?: number;
}

export interface SwarmMember {
  readonly x: number;
  readonly y: number;
  readonly z: number;
  readonly yaw: number;
  /** Its nose goes up by that. */
  readonly pitch?: number;
  readonly size: number;
  readonly colour: string;
  /** Where in its beat it is. */
  readonly ph: number;
}

const matrix = new Matrix4();
const place = new Vector3();
const turn = new Quaternion();
const angles = new Euler(0, 0, 0, 'YXZ');
const size = new Vector3();
/** To read a colour from its text takes long. */
const knownColours = new Map<string, Color>();

export class Swarm {
  private readonly mesh: InstancedMesh;
  private readonly own: InstancedBufferAttribute;
  private count = 0;

  /** `bend`, in the shader's language, moves the corner `transformed` of the part `joint` at the time `beat`. */
  constructor(parts: readonly SwarmPart[], most: number, bend: string) {
    const shape = mergeGeometries(parts.map(paint));
    this.own = new InstancedBufferAttribute(new Float32Array(most * 4), 4).setUsage(DynamicDrawUsage);
    shape.setAttribute('own', this.own);
    this.mesh = new InstancedMesh(shape, swarmMaterial(bend), most);
    this.mesh.instanceMatrix.setUsage(DynamicDrawUsage);
    this.mesh.frustumCulled = false;
    this.mesh.count = 0;
    farmScene.add(this.mesh);
  }

  /** Draws one more until the next `send`. */
  add(member: SwarmMember): void {
    const { mesh, own } = this;
    if (this.count === own.count) return;
    place.set(member.x, member.y, member.z);
    turn.setFromEuler(angles.set(-(member.pitch ?? 0), member.yaw, 0));
    mesh.setMatrixAt(this.count, matrix.compose(place, turn, size.setScalar(member.size)));
    const { r, g, b } = colourOf(member.colour);
    own.setXYZW(this.count, r, g, b, member.ph);
    this.count++;
  }

  send(): void {
    const { mesh, own, count } = this;
    this.count = 0;
    if (count === 0 && mesh.count === 0) return;
    mesh.count = count;
    sendInstances(mesh);
    sendFirst(own, count);
  }
}

function colourOf(text: string): Color {
  const known = knownColours.get(text) ?? new Color(text);
  knownColours.set(text, known);
  return known;
}

function paint({ shape, colour: own, isTinted = false, joint = 0 }: SwarmPart): BufferGeometry {
  const plain = shape.index ? shape.toNonIndexed() : shape;
  const { count } = plain.getAttribute('position');
  const { r, g, b } = colourOf(own);
  const colours = new Float32Array(count * 3);
  const parts = new Float32Array(count * 2);
  for (let i = 0; i < count; i++) {
    colours.set([r, g, b], 3 * i);
    parts.set([joint, isTinted ? 1 : 0], 2 * i);
  }
  plain.setAttribute('color', new BufferAttribute(colours, 3));
  plain.setAttribute('part', new BufferAttribute(parts, 2));
  plain.deleteAttribute('uv');
  return plain;
}

function swarmMaterial(bend: string): MeshStandardMaterial {
  const material = new MeshStandardMaterial({ vertexColors: true, flatShading: true, side: DoubleSide });
  material.onBeforeCompile = shader => {
    shader.uniforms.uT = waterUniforms.uT;
    shader.vertexShader = `uniform float uT; attribute vec4 own; attribute vec2 part;
${shader.vertexShader
  .replace('#include <color_vertex>', '#include <color_vertex>\n  vColor.rgb *= mix(vec3(1.0), own.rgb, part.y);')
  .replace(
    '#include <begin_vertex>',
    `#include <begin_vertex>
  float joint = part.x;
  float beat = own.w;
  ${bend}`,
  )}`;
  };
  // By itself the renderer would take all swarms for one.
  material.customProgramCacheKey = () => bend;
  return material;
}
