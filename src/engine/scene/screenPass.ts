// What every pass over a whole picture is made of.
import { type IUniform, ShaderMaterial } from 'three';

const vertexShader = /* glsl */ `
  varying vec2 vUv;

  void main() {
    vUv = uv;
    gl_Position = vec4(position.xy, 0.0, 1.0);
  }
`;

/** For a plane from corner to corner. The fragment shader gets its place in the picture as `vUv`. */
export function screenPassMaterial(uniforms: Record<string, IUniform>, fragmentShader: string): ShaderMaterial {
  return new ShaderMaterial({ uniforms, vertexShader, fragmentShader, depthTest: false, depthWrite: false });
}
