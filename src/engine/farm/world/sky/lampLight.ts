// The light of all lamps, without a single light source: a halo around each lamp, and a pool of light that brightens
// whatever stands in it. Each of the two is drawn at once, and neither while it is day.
import {
  CustomBlending,
  DstColorFactor,
  InstancedBufferAttribute,
  type InstancedBufferGeometry,
  MathUtils,
  type Mesh,
  OneFactor,
  OneMinusSrcAlphaFactor,
  PlaneGeometry,
  type ShaderMaterialParameters,
} from 'three';
import { lengthOf } from '../../core/math';
import { instancesOf } from '../models/instances';
import { addLampLayer } from './lightLayers';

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

/** The warm air around a lamp is so much larger than its halo. */
const airSize = 3.4;

const haloLook: ShaderMaterialParameters = {
  blending: CustomBlending,
  blendSrc: OneFactor,
  blendDst: OneFactor,
  vertexShader: `
    attribute vec4 lamp;
    attribute vec3 size;
    varying vec2 place;
    void main() {
      place = 2.0 * position.xy;
      vec4 seen = viewMatrix * vec4(lamp.xyz, 1.0);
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
      vec3 light = (vec3(1.0, 0.8, 0.46) * core * core + 0.14 * vec3(1.0, 0.6, 0.22) * near * near) * strength;
      gl_FragColor = toPicture(vec4(light, 1.0));
    }`,
};

/** `rise`: what stands no higher than about that has the light on it. */
const poolVertexShader = (rise: number): string => `
    attribute vec4 lamp;
    attribute vec3 size;
    varying vec2 place;
    varying float power;
    varying float warmth;
    void main() {
      place = 2.0 * position.xy;
      power = lamp.w;
      // Light without a flame is paler.
      warmth = size.x > 0.0 ? 1.0 : 0.4;
      vec4 seen = viewMatrix * vec4(lamp.x + place.x * size.z, 0.0, lamp.z - place.y * size.z, 1.0);
      gl_Position = projectionMatrix * seen;
      // It hangs before the ground like a veil: who stands in the light is behind it, a house before the lamp is not.
      seen.xyz *= 1.0 - ${rise.toFixed(2)} / length(seen.xyz);
      vec4 veil = projectionMatrix * seen;
      gl_Position.z = veil.z / veil.w * gl_Position.w;
    }`;

/** What both looks of a pool know of a point in it; `near` is 1 in the middle and 0 at the rim. */
const poolPoint = `
    uniform float strength;
    varying vec2 place;
    varying float power;
    varying float warmth;
    void main() {
      float near = max(0.0, 1.0 - length(place));`;

/** The light on whatever stands in it: more of its own colours. */
const poolLook: ShaderMaterialParameters = {
  blending: CustomBlending,
  blendSrc: DstColorFactor,
  blendDst: OneFactor,
  vertexShader: poolVertexShader(1.8),
  fragmentShader: `
    ${poolPoint}
      // At dusk, when the ground is light by itself, little of it shows.
      vec3 colour = mix(vec3(0.62, 0.5, 0.3), vec3(0.5, 0.26, 0.0), warmth);
      vec3 light = colour * smoothstep(0.0, 0.9, near) * power * strength * strength;
      gl_FragColor = vec4(toPicture(vec4(1.0 + light, 1.0)).rgb - 1.0, 1.0);
    }`,
};

/**
 * On the ground the colour of the light itself takes the place of the night's: or it would be lime on grass, and glaring on
 * snow. People and houses keep their own.
 */
const amberLook: ShaderMaterialParameters = {
  blending: CustomBlending,
  blendSrc: OneFactor,
  blendDst: OneMinusSrcAlphaFactor,
  vertexShader: poolVertexShader(0.3),
  fragmentShader: `
    ${poolPoint}
      vec4 amber = 0.34 * warmth * vec4(0.92, 0.6, 0.27, 1.0);
      gl_FragColor = toPicture(amber) * smoothstep(0.0, 0.8, near) * power * strength * strength;
    }`,
};

let lit: readonly Lamp[] = [];
let layers: readonly Mesh<InstancedBufferGeometry>[] = [];

/** Lights these lamps and no others. The first is carried about. */
export function setLamps(lamps: readonly Lamp[]): void {
  lit = lamps;
  const geometry = lampGeometry(lamps);
  layers[0]?.geometry.dispose();
  for (const layer of layers) layer.geometry = geometry;
  if (layers.length > 0) return;
  // What the pools brighten is there before them; the halos shine over it.
  layers = [
    addLampLayer(geometry, -2, amberLook),
    addLampLayer(geometry, -1.5, poolLook),
    addLampLayer(geometry, -1, haloLook),
  ];
}

/** Carries the first lamp there. It gives only the light that the place still lacks. */
export function carryFirstLamp(x: number, z: number): void {
  const [layer] = layers;
  if (!layer?.visible) return;
  const places = layer.geometry.getAttribute('lamp');
  let light = 0;
  for (let i = 1; i < lit.length; i++) {
    const lamp = lit[i];
    if (lamp) light += places.getW(i) * lightAt(lamp, x, z);
  }
  places.setXYZW(0, x, places.getY(0), z, Math.max(0, 1 - light));
  places.needsUpdate = true;
}

/** How much of a lamp's light falls there, from 0 to 1. */
function lightAt(lamp: Readonly<Lamp>, x: number, z: number): number {
  const near = 1 - lengthOf(lamp.x - x, lamp.z - z) / lamp.reach;
  return near > 0 ? MathUtils.smoothstep(near, 0, 0.9) : 0;
}

/** Where several lamps shine on one place each gives its share, or they would burn it out together. */
function shareOf(lamp: Readonly<Lamp>, lamps: readonly Lamp[]): number {
  return 1 / lamps.reduce((sum, other, i) => sum + (i > 0 && other !== lamp ? lightAt(other, lamp.x, lamp.z) : 0), 1);
}

function lampGeometry(lamps: readonly Lamp[]): InstancedBufferGeometry {
  const geometry = instancesOf(new PlaneGeometry());
  geometry.setAttribute(
    'lamp',
    listOf(4, lamps, lamp => [lamp.x, lamp.y, lamp.z, shareOf(lamp, lamps)]),
  );
  geometry.setAttribute(
    'size',
    listOf(3, lamps, ({ w, h, reach }) => [w, h, reach]),
  );
  geometry.instanceCount = lamps.length;
  return geometry;
}

function listOf(parts: number, lamps: readonly Lamp[], read: (lamp: Lamp) => number[]): InstancedBufferAttribute {
  return new InstancedBufferAttribute(Float32Array.from(lamps.flatMap(read)), parts);
}
