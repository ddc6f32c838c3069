// Greys and darkens the scene, so that who fights in it stands out.
import { type Material, Mesh, type Object3D } from 'three';

/** One number for all materials: from 0, untouched, to 1. */
export const strikeTone = { value: 0 };

const patched = new WeakSet<Material>();

const greying = `
  float strikeLight = dot(gl_FragColor.rgb, vec3(0.299, 0.587, 0.114));
  gl_FragColor.rgb = mix(gl_FragColor.rgb, vec3(strikeLight), 0.85 * strikeTone) * (1.0 - 0.32 * strikeTone);
`;

/** Lets all that is drawn below the root follow the tone. */
export function patchTone(root: Object3D): void {
  root.traverse(object => {
    if (!(object instanceof Mesh)) return;
    for (const material of [object.material].flat() as Material[]) patchMaterial(material);
  });
}

function patchMaterial(material: Material): void {
  if (patched.has(material)) return;
  patched.add(material);
  const earlier = material.onBeforeCompile;
  const earlierKey = material.customProgramCacheKey.bind(material);
  material.onBeforeCompile = (shader, renderer) => {
    earlier.call(material, shader, renderer);
    const end = shader.fragmentShader.lastIndexOf('}');
    shader.uniforms.strikeTone = strikeTone;
    shader.fragmentShader = `uniform float strikeTone;\n${shader.fragmentShader.slice(0, end)}${greying}}`;
  };
  material.customProgramCacheKey = () => `${earlierKey()} strike-tone`;
  material.needsUpdate = true;
}
