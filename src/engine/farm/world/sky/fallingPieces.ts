// What falls from the sky around the player: small upright cards that the graphics card moves by itself.
import { BufferAttribute, BufferGeometry, Mesh, ShaderMaterial, Vector3 } from 'three';
import { waterUniforms } from '../terrain/sea';

/** Where the player stands: rain and snow fall around him. */
export const weatherCentre = { value: new Vector3() };

export interface FallingLook {
  readonly count: number;
  readonly uniforms?: Record<string, { value: unknown }>;
  /** Its `fall(seed)` gives the foot of a piece; its `shape(foot, corner)` where in the camera's sight a corner is. */
  readonly motion: string;
  /** Writes `gl_FragColor`; `corner` goes from −1 to 1. */
  readonly paint: string;
}

const corners = [-1, -1, 1, -1, 1, 1, -1, 1];

const common = `
  uniform float uT;
  uniform vec3 uC;
  varying vec2 corner;
  varying vec3 foot;
  varying float away;
`;

export function makeFallingPieces({ count, uniforms, motion, paint }: FallingLook): Mesh {
  const material = new ShaderMaterial({
    uniforms: { uT: waterUniforms.uT, uC: weatherCentre, ...uniforms },
    transparent: true,
    depthWrite: false,
    vertexShader: `${common}
      attribute vec3 seed;
      // Pieces stay where they fall while the player walks on; whoever is left behind comes down before him.
      vec2 around(vec2 spot) {
        return uC.xz + mod(44.0 * spot - uC.xz, 44.0) - 22.0;
      }
      ${motion}
      void main() {
        corner = position.xy;
        foot = fall(seed);
        vec4 seen = shape(foot, corner);
        away = -seen.z;
        gl_Position = projectionMatrix * seen;
      }`,
    fragmentShader: `${common}
      ${paint}`,
  });
  const pieces = new Mesh(cards(count), material);
  pieces.frustumCulled = false;
  return pieces;
}

function cards(count: number): BufferGeometry {
  const places = new Float32Array(count * 12);
  const seeds = new Float32Array(count * 12);
  const index = new Uint16Array(count * 6);
  for (let n = 0; n < count; n++) {
    const seed = [Math.random(), Math.random(), Math.random()];
    for (let k = 0; k < 4; k++) {
      places.set([corners[2 * k] ?? 0, corners[2 * k + 1] ?? 0, 0], 12 * n + 3 * k);
      seeds.set(seed, 12 * n + 3 * k);
    }
    index.set(
      [0, 1, 2, 0, 2, 3].map(k => 4 * n + k),
      6 * n,
    );
  }
  const geometry = new BufferGeometry();
  geometry.setAttribute('position', new BufferAttribute(places, 3));
  geometry.setAttribute('seed', new BufferAttribute(seeds, 3));
  geometry.setIndex(new BufferAttribute(index, 1));
  return geometry;
}
