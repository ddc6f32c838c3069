// Smoke over a chimney: four puffs that rise, grow and fade one after the other. The graphics card moves them by itself,
// so that all smoke shares a geometry and a material, and costs one call a chimney.
import {
  BufferAttribute,
  type BufferGeometry,
  IcosahedronGeometry,
  Mesh,
  MeshStandardMaterial,
  Sphere,
  Vector3,
} from 'three';
import { mergeGeometries } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import { markShared } from '../../../base/shared';
import { frameClock } from '../../core/clock';

/**
 * Sets both how many copies are merged and the step between their phases: puff 1 runs 1 / 4 ahead
 * of puff 0. It must be a whole number, as the shader text appends ".0" to it.
 */
const puffs = 4;
const rise = 1.6;

/**
 * Here part climbs from 0 to 1 and starts again. Scaling comes before the shift, so a puff swells
 * from 0.6 to 2 times its size around its own middle. At the jump back to the bottom fade has
 * reached 0, which hides it.
 */
const rising = `#include <begin_vertex>
  float part = fract(0.6 * time + puff / ${puffs}.0);
  transformed *= 0.6 + 1.4 * part;
  transformed += vec3(0.15 * sin(6.0 * part + puff), ${rise} * part, 0.0);
  fade = 1.0 - part;`;

/**
 * The shader holds this very object, so only its value may be replaced.
 */
const time = { value: 0 };
let geometry: BufferGeometry | null = null;
let material: MeshStandardMaterial | null = null;

export function makeSmoke(): Mesh {
  geometry ??= puffGeometry();
  material ??= smokeMaterial();
  const smoke = new Mesh(geometry, material);
  smoke.onBeforeRender = () => {
    time.value = frameClock.time;
  };
  return smoke;
}

function puffGeometry(): BufferGeometry {
  const clouds = Array.from({ length: puffs }, (_, i) => {
    const cloud = new IcosahedronGeometry(0.18, 1);
    const numbers = new Float32Array(cloud.getAttribute('position').count).fill(i);
    return cloud.setAttribute('puff', new BufferAttribute(numbers, 1));
  });
  const joined = markShared(mergeGeometries(clouds));
  // The stored corners stay around the origin, since only the shader lifts them. This sphere
  // covers heights from -0.8 to 2.4, so culling does not drop smoke that has risen.
  joined.boundingSphere = new Sphere(new Vector3(0, rise / 2, 0), rise);
  return joined;
}

function smokeMaterial(): MeshStandardMaterial {
  const smoke = new MeshStandardMaterial({ color: '#e8e8e8', transparent: true, opacity: 0.7, depthWrite: false });
  smoke.onBeforeCompile = shader => {
    shader.uniforms.time = time;
    shader.vertexShader = `uniform float time; attribute float puff; varying float fade;
${shader.vertexShader.replace('#include <begin_vertex>', rising)}`;
    shader.fragmentShader = `varying float fade;
${shader.fragmentShader.replace('#include <color_fragment>', '#include <color_fragment>\n  diffuseColor.a *= fade;')}`;
  };
  return markShared(smoke);
}
