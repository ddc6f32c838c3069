// The pale air around the ghosts at night, all of it drawn at once.
import {
  AdditiveBlending,
  InstancedBufferAttribute,
  type InstancedBufferGeometry,
  type Mesh,
  PlaneGeometry,
} from 'three';
import { instancesOf } from '../world/models/instances';
import { addLampLayer } from '../world/sky/lightLayers';

/** Where it hangs, and how wide it is. */
export type Glow = readonly [x: number, y: number, z: number, size: number];

/**
 * Made at the first call and kept; later calls only exchange its geometry.
 */
let layer: Mesh<InstancedBufferGeometry> | undefined;

/** These and no others. */
export function setGhostGlows(glows: readonly Glow[]): void {
  const geometry = instancesOf(new PlaneGeometry());
  // Four numbers for each glow, in the order of the tuple: the shader reads xyz as the place and w
  // as the size.
  geometry.setAttribute('glow', new InstancedBufferAttribute(Float32Array.from(glows.flat()), 4));
  geometry.instanceCount = glows.length;
  // three.js doesn't free the buffers of a replaced geometry by itself.
  layer?.geometry.dispose();
  // The corners are added after the view matrix, so each square faces the camera. They run from
  // -0.5 to 0.5, so place runs from -1 to 1 and the light ends at half the size. It falls off
  // squared: halfway out a quarter is left.
  layer ??= addLampLayer(geometry, -1, {
    blending: AdditiveBlending,
    vertexShader: `
      attribute vec4 glow;
      varying vec2 place;
      void main() {
        place = 2.0 * position.xy;
        vec4 seen = viewMatrix * vec4(glow.xyz, 1.0);
        seen.xy += glow.w * position.xy;
        // So near to the eye that the ghost itself doesn't cut it.
        seen.xyz *= 1.0 - 0.6 / length(seen.xyz);
        gl_Position = projectionMatrix * seen;
      }`,
    fragmentShader: `
      uniform float strength;
      varying vec2 place;
      void main() {
        float near = max(0.0, 1.0 - length(place));
        gl_FragColor = toPicture(vec4(vec3(0.28, 0.85, 0.68) * near * near * strength * 0.75, 1.0));
      }`,
  });
  // Needed from the second call on, when the layer already exists and still holds the disposed
  // geometry.
  layer.geometry = geometry;
}
