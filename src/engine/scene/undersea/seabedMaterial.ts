// What an undersea ground is painted with: its palette, and the light that the waves above throw onto it.
import { type Material, MeshLambertMaterial, MeshStandardMaterial, type Texture } from 'three';
import { ditherThreshold } from '../cutaway';

/** Seconds, which every such ground reads. */
export const wavesTime = { value: 0 };

/** A net of bright lines that wander, on all that looks up; from afar they would only flicker. */
const waveLight = /* glsl */ `
{
  vec3 side = normalize(cross(dFdx(seabedPlace), dFdy(seabedPlace)));
  vec2 at = 0.75 * seabedPlace.xz;
  at += 0.8 * vec2(sin(0.9 * at.y + 0.7 * wavesTime), sin(1.1 * at.x - 0.6 * wavesTime));
  at += 0.5 * vec2(sin(1.7 * at.y - 0.9 * wavesTime), sin(1.9 * at.x + 0.8 * wavesTime));
  float line = 1.0 - min(abs(sin(at.x)), abs(sin(at.y)));
  float near = 1.0 - smoothstep(12.0, 34.0, length(vViewPosition));
  diffuseColor.rgb *= 1.0 + 0.42 * pow(line, 6.0) * near * smoothstep(0.3, 0.9, abs(side.y));
}`;

/** Whatever stands right before the camera would hide half of the picture, so it dissolves. */
const dissolveNear = /* glsl */ `
{${ditherThreshold}
  if (threshold >= smoothstep(2.4, 4.0, length(vViewPosition))) discard;
}`;

/** The light material, or the one that answers light like a real surface. With `dissolves` the camera sees through it. */
export function seabedMaterial(map: Texture, lambert: boolean, dissolves: boolean): Material {
  const material = lambert
    ? new MeshLambertMaterial({ map, flatShading: true })
    : new MeshStandardMaterial({ map, flatShading: true, roughness: 0.88, metalness: 0 });
  material.onBeforeCompile = shader => {
    Object.assign(shader.uniforms, { wavesTime });
    // It stands where its corners are: nothing moves it.
    shader.vertexShader = shader.vertexShader
      .replace('void main() {', 'varying vec3 seabedPlace;\nvoid main() {')
      .replace('#include <begin_vertex>', '#include <begin_vertex>\nseabedPlace = position;');
    shader.fragmentShader = shader.fragmentShader
      .replace(
        'void main() {',
        `varying vec3 seabedPlace;\nuniform float wavesTime;\nvoid main() {${dissolves ? dissolveNear : ''}`,
      )
      .replace('#include <map_fragment>', `#include <map_fragment>${waveLight}`);
  };
  material.customProgramCacheKey = () => `seabed ${dissolves}`;
  return material;
}
