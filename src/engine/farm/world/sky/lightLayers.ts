// Light and shade are layers over the picture of the farm: each changes the colours under it, and is drawn at once.
import {
  type BufferGeometry,
  CustomBlending,
  DstColorFactor,
  Mesh,
  ShaderMaterial,
  type ShaderMaterialParameters,
  ZeroFactor,
} from 'three';
import { frameClock } from '../../core/clock';
import { farmScene } from '../../core/stage';
import { shadeTint } from './skyBlend';

/** 0 by day, 1 at night. */
const lampStrength = { value: 0 };
const lampLayers: Mesh[] = [];

/** Colours are mixed as they are seen, but for a picture that holds light in their place. */
const toPicture = `
  vec4 toPicture(vec4 colour) {
    #ifdef TONE_MAPPING
      return colour;
    #else
      return pow(colour, vec4(2.2));
    #endif
  }`;

function addLayer<G extends BufferGeometry>(geometry: G, order: number, look: ShaderMaterialParameters): Mesh<G> {
  const fragmentShader = `${toPicture}\n${look.fragmentShader}`;
  const mesh = new Mesh(
    geometry,
    new ShaderMaterial({ transparent: true, depthWrite: false, ...look, fragmentShader }),
  );
  mesh.frustumCulled = false;
  mesh.renderOrder = order;
  farmScene.add(mesh);
  return mesh;
}

/** A layer that shines while the lamps do; its shader finds their `strength`. */
export function addLampLayer<G extends BufferGeometry>(
  geometry: G,
  order: number,
  look: ShaderMaterialParameters,
): Mesh<G> {
  const layer = addLayer(geometry, order, { ...look, uniforms: { strength: lampStrength } });
  lampLayers.push(layer);
  return layer;
}

export function setLampStrength(value: number): void {
  lampStrength.value = value;
  // Drawn once at the start, though unseen, they keep no frame waiting at dusk.
  const isDrawn = value > 0 || frameClock.time < 1;
  for (const layer of lampLayers) layer.visible = isDrawn;
}

interface ShadeLook extends Pick<ShaderMaterialParameters, 'side' | 'uniforms' | 'vertexShader'> {
  /** In the shader's language: what it needs to know, and how dark it is at a point, from 0 to 1. */
  readonly inputs: string;
  readonly amount: string;
}

/** A layer that darkens what is there. */
export function addShadeLayer<G extends BufferGeometry>(
  geometry: G,
  { inputs, amount, uniforms, ...look }: ShadeLook,
): Mesh<G> {
  return addLayer(geometry, -3, {
    ...look,
    uniforms: { ...uniforms, tint: shadeTint },
    blending: CustomBlending,
    blendSrc: DstColorFactor,
    blendDst: ZeroFactor,
    fragmentShader: `
      uniform vec3 tint;
      ${inputs}
      void main() {
        float shade = ${amount};
        if (shade == 0.0) discard;
        gl_FragColor = toPicture(vec4(mix(vec3(1.0), tint, shade), 1.0));
      }`,
  });
}
