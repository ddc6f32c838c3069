// The soft shade under people and animals: it goes with them, all of it drawn at once.
import {
  AddEquation,
  Box3,
  CustomBlending,
  DoubleSide,
  DstColorFactor,
  DynamicDrawUsage,
  InstancedBufferAttribute,
  InstancedBufferGeometry,
  Mesh,
  type Object3D,
  PlaneGeometry,
  ShaderMaterial,
  Vector3,
  ZeroFactor,
} from 'three';
import { helpers } from '../../core/crew/helpers';
import { farmPlayer } from '../../core/player';
import { farmRenderer, farmScene } from '../../core/stage';
import { walkingModels } from '../life/animals';
import { flatHeight, sunDrift } from './shadePainter';
import { shadeTint } from './skyBlend';

interface Body {
  readonly width: number;
  readonly length: number;
  readonly height: number;
}

const mostFigures = 160;
/** A person, wherever the arms are just now. */
const person: Body = { width: 0.7, length: 0.6, height: 1.5 };

const bodies = new WeakMap<Object3D, Body>();
const size = new Vector3();
const bounds = new Box3();

let patches: Mesh<InstancedBufferGeometry> | undefined;
let count = 0;

export function tickFigureShade(): void {
  const isShown = !farmRenderer.shadowMap.enabled;
  if (patches) patches.visible = isShown;
  if (!isShown) return;
  patches ??= makePatches();
  count = 0;
  const { geometry } = patches;
  lay(geometry, farmPlayer.o, person);
  for (const { o } of helpers) lay(geometry, o, person);
  for (const { o } of walkingModels) if (o.visible) lay(geometry, o, bodyOf(o));
  geometry.instanceCount = count;
  for (const name of ['place', 'body']) geometry.getAttribute(name).needsUpdate = true;
}

function lay({ attributes }: InstancedBufferGeometry, { visible, position, rotation }: Object3D, body: Body): void {
  if (!visible || count === mostFigures) return;
  attributes.place?.setXYZ(count, position.x, position.y, position.z);
  attributes.body?.setXYZW(count, body.width, body.length, body.height, rotation.y);
  count++;
}

/** As large as the animal stands there when it is first seen. */
function bodyOf(animal: Object3D): Body {
  let body = bodies.get(animal);
  if (!body) {
    const yaw = animal.rotation.y;
    animal.rotation.y = 0;
    bounds.setFromObject(animal).getSize(size);
    animal.rotation.y = yaw;
    body = { width: size.x, length: size.z, height: size.y };
    bodies.set(animal, body);
  }
  return body;
}

function makePatches(): Mesh<InstancedBufferGeometry> {
  const { index, attributes } = new PlaneGeometry(2, 2);
  const geometry = new InstancedBufferGeometry();
  geometry.setIndex(index);
  if (attributes.position) geometry.setAttribute('position', attributes.position);
  for (const [name, parts] of [['place', 3] as const, ['body', 4] as const]) {
    const values = new InstancedBufferAttribute(new Float32Array(parts * mostFigures), parts);
    geometry.setAttribute(name, values.setUsage(DynamicDrawUsage));
  }
  const drift = sunDrift();
  const material = new ShaderMaterial({
    uniforms: { tint: shadeTint },
    transparent: true,
    side: DoubleSide,
    depthWrite: false,
    blending: CustomBlending,
    blendEquation: AddEquation,
    blendSrc: DstColorFactor,
    blendDst: ZeroFactor,
    vertexShader: `
      attribute vec3 place;
      attribute vec4 body;
      varying vec2 corner;
      void main() {
        corner = position.xy;
        vec2 reach = 0.8 * body.xy * corner;
        vec2 turned = vec2(cos(body.w) * reach.x + sin(body.w) * reach.y, cos(body.w) * reach.y - sin(body.w) * reach.x);
        // Away from the sun it goes on a bit.
        vec2 away = vec2(${drift.x.toFixed(3)}, ${drift.y.toFixed(3)}) * body.z;
        turned += away * (0.1 + 0.7 * max(0.0, dot(normalize(turned), normalize(away))));
        gl_Position = projectionMatrix * viewMatrix * vec4(place + vec3(turned.x, ${flatHeight}, turned.y), 1.0);
      }`,
    fragmentShader: `
      uniform vec3 tint;
      varying vec2 corner;
      void main() {
        vec3 light = mix(vec3(1.0), tint, smoothstep(1.0, 0.35, length(corner)));
        #ifndef TONE_MAPPING
          light = pow(light, vec3(2.2));
        #endif
        gl_FragColor = vec4(light, 1.0);
      }`,
  });
  const mesh = new Mesh(geometry, material);
  mesh.frustumCulled = false;
  mesh.renderOrder = -3;
  farmScene.add(mesh);
  return mesh;
}
