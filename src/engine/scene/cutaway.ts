// Ground above the player dissolves where it would hide him, so that he stays in sight under overhangs.
import { type Material, Mesh, type Object3D, Vector3 } from 'three';
import { toonMaterial } from '../base/art';
import { isShared, markShared } from '../base/shared';

/** Read by all ground at once: one write reaches every material. */
export const cutawayUniforms = {
  center: { value: new Vector3() },
  radius: { value: 6 },
  /** How strongly the ground dissolves, 0 to 1. */
  on: { value: 0 },
};

const vertexPlace = /* glsl */ `
vec4 cutAt = vec4(transformed, 1.0);
#ifdef USE_INSTANCING
cutAt = instanceMatrix * cutAt;
#endif
cutPlace = (modelMatrix * cutAt).xyz;`;

/** Sets `threshold`, for an ordered dither: what is less present than that leaves this pixel out. */
export const ditherThreshold = /* glsl */ `
    vec2 pixel = mod(floor(gl_FragCoord.xy), 4.0);
    vec2 odd = mod(pixel, 2.0);
    vec2 pair = floor(pixel / 2.0);
    float threshold = (8.0 * odd.x + 4.0 * odd.y + 2.0 * pair.x + pair.y) / 16.0;`;

/** Whole round the line on which the player is seen, thinner towards the rim. */
const dissolve = /* glsl */ `
if (cutOn > 0.0 && cutPlace.y > cutC.y) {
  vec3 toViewer = vec3(viewMatrix[0].z, viewMatrix[1].z, viewMatrix[2].z);
  vec2 sight = cutC.xz + (cutPlace.y - cutC.y) * toViewer.xz / max(toViewer.y, 0.5);
  float away = distance(cutPlace.xz, sight) / cutR;
  if (away < 1.0) {${ditherThreshold}
    float strength = away < 0.55 ? 1.0 : 0.6 * (1.0 - (away - 0.55) / 0.45) + 0.1;
    if (threshold < cutOn * strength) discard;
  }
}`;

/** Lets the player be seen through what this material draws. */
export function cutawayPatch<M extends Material>(material: M): M {
  material.onBeforeCompile = shader => {
    const { center, radius, on } = cutawayUniforms;
    Object.assign(shader.uniforms, { cutC: center, cutR: radius, cutOn: on });
    shader.vertexShader = shader.vertexShader
      .replace('void main() {', 'varying vec3 cutPlace;\nvoid main() {')
      .replace('#include <project_vertex>', `#include <project_vertex>${vertexPlace}`);
    shader.fragmentShader = shader.fragmentShader.replace(
      'void main() {',
      `varying vec3 cutPlace;\nuniform vec3 cutC;\nuniform float cutR;\nuniform float cutOn;\nvoid main() {${dissolve}`,
    );
  };
  material.customProgramCacheKey = () => 'cutaway';
  return material;
}

/** For the voxels that dress the ground: they bring their colours along, and dissolve with it. */
export const dressingMaterial = markShared(cutawayPatch(toonMaterial()));

/** The same for merged voxels, whose corners carry the colours. */
export const mergedDressingMaterial = markShared(cutawayPatch(toonMaterial({ vertexColors: true })));

const opening = new WeakMap<Material, Material>();

/** Lets the player be seen through a thing that stands in the level. What it shares with others stays as it is for them. */
export function cutawayTree(root: Object3D): void {
  root.traverse(part => {
    if (!(part instanceof Mesh)) return;
    const { material }: { material: Material | Material[] } = part;
    part.material = Array.isArray(material) ? material.map(openingMaterial) : openingMaterial(material);
  });
}

function openingMaterial(material: Material): Material {
  if (!isShared(material)) return cutawayPatch(material);
  const known = opening.get(material) ?? markShared(cutawayPatch(material.clone()));
  opening.set(material, known);
  return known;
}
