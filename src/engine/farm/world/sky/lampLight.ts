// The light of all lamps, without a single light source: a halo around each lamp, and a pool of light that brightens
// whatever stands in it. Each of the two is drawn at once, and neither while it is day.
import {
  AddEquation,
  AdditiveBlending,
  type Blending,
  CustomBlending,
  DstColorFactor,
  InstancedBufferAttribute,
  InstancedBufferGeometry,
  Mesh,
  OneFactor,
  PlaneGeometry,
  ShaderMaterial,
} from 'three';
import { frameClock } from '../../core/clock';
import { farmScene } from '../../core/stage';

export interface Lamp {
  readonly x: number;
  readonly y: number;
  readonly z: number;
  /** The size of the halo. */
  readonly w: number;
  readonly h: number;
  /** How far the light reaches over the ground. */
  readonly reach: number;
}

/** 0 by day, 1 at night. */
const strength = { value: 0 };

/** The warm air around a lamp is so much larger than its halo. */
const airSize = 2.4;

const haloShader = {
  vertexShader: `
    attribute vec3 lamp;
    attribute vec3 size;
    varying vec2 place;
    void main() {
      place = 2.0 * position.xy;
      vec4 seen = viewMatrix * vec4(lamp, 1.0);
      seen.xy += ${airSize} * position.xy * size.xy;
      // So near to the eye that the lamp itself doesn't cut it.
      seen.xyz *= 1.0 - 0.4 / length(seen.xyz);
      gl_Position = projectionMatrix * seen;
    }`,
  fragmentShader: `
    uniform float strength;
    varying vec2 place;
    void main() {
      float near = max(0.0, 1.0 - length(place));
      float core = max(0.0, 1.0 - ${airSize} * length(place));
      vec3 light = (vec3(1.0, 0.86, 0.55) * core * core + 0.2 * vec3(1.0, 0.6, 0.22) * near * near) * strength;
      // Colours are mixed as they are seen, but for a picture that holds light in their place.
      #ifndef TONE_MAPPING
        light = pow(light, vec3(2.2));
      #endif
      gl_FragColor = vec4(light, 1.0);
    }`,
};

const poolShader = {
  vertexShader: `
    attribute vec3 lamp;
    attribute vec3 size;
    varying vec2 place;
    void main() {
      place = 2.0 * position.xy;
      vec4 seen = viewMatrix * vec4(lamp.x + place.x * size.z, 0.0, lamp.z - place.y * size.z, 1.0);
      gl_Position = projectionMatrix * seen;
      // It hangs before the ground like a veil: who stands in the light is behind it, a house before the lamp is not.
      seen.xyz *= 1.0 - 1.8 / length(seen.xyz);
      vec4 veil = projectionMatrix * seen;
      gl_Position.z = veil.z / veil.w * gl_Position.w;
    }`,
  fragmentShader: `
    uniform float strength;
    varying vec2 place;
    void main() {
      float near = max(0.0, 1.0 - length(place));
      // At dusk, when the ground is light by itself, little of it shows.
      vec3 light = vec3(1.0, 0.64, 0.3) * smoothstep(0.0, 0.9, near) * strength * strength;
      #ifndef TONE_MAPPING
        light = pow(1.0 + light, vec3(2.2)) - 1.0;
      #endif
      gl_FragColor = vec4(light, 1.0);
    }`,
};

let halos: Mesh<InstancedBufferGeometry> | undefined;
let pools: Mesh<InstancedBufferGeometry> | undefined;

/** Lights these lamps and no others. */
export function setLamps(lamps: readonly Lamp[]): void {
  // What the pools brighten is there before them; the halos shine over it.
  pools ??= addLight(poolShader, -2, CustomBlending);
  halos ??= addLight(haloShader, -1, AdditiveBlending);
  const geometry = lampGeometry(lamps);
  for (const mesh of [pools, halos]) {
    mesh.geometry.dispose();
    mesh.geometry = geometry;
  }
}

export function setLampStrength(value: number): void {
  strength.value = value;
  // Drawn once at the start, though unseen, they keep no frame waiting at dusk.
  const isDrawn = value > 0 || frameClock.time < 1;
  for (const mesh of [pools, halos]) if (mesh) mesh.visible = isDrawn;
}

function addLight(
  shaders: { vertexShader: string; fragmentShader: string },
  renderOrder: number,
  blending: Blending,
): Mesh<InstancedBufferGeometry> {
  const material = new ShaderMaterial({
    ...shaders,
    uniforms: { strength },
    transparent: true,
    depthWrite: false,
    blending,
    // Of the custom kind: what is there, and as much of it again as the light is strong.
    blendEquation: AddEquation,
    blendSrc: DstColorFactor,
    blendDst: OneFactor,
  });
  const mesh = new Mesh(new InstancedBufferGeometry(), material);
  mesh.frustumCulled = false;
  mesh.renderOrder = renderOrder;
  farmScene.add(mesh);
  return mesh;
}

function lampGeometry(lamps: readonly Lamp[]): InstancedBufferGeometry {
  const { index, attributes } = new PlaneGeometry();
  const geometry = new InstancedBufferGeometry();
  geometry.setIndex(index);
  if (attributes.position) geometry.setAttribute('position', attributes.position);
  geometry.setAttribute(
    'lamp',
    listOf(lamps, ({ x, y, z }) => [x, y, z]),
  );
  geometry.setAttribute(
    'size',
    listOf(lamps, ({ w, h, reach }) => [w, h, reach]),
  );
  geometry.instanceCount = lamps.length;
  return geometry;
}

function listOf(lamps: readonly Lamp[], read: (lamp: Lamp) => number[]): InstancedBufferAttribute {
  return new InstancedBufferAttribute(Float32Array.from(lamps.flatMap(read)), 3);
}
