// The pixel look: the scene drawn small, then blown up in few colours.
import {
  type Camera,
  HalfFloatType,
  Mesh,
  NearestFilter,
  OrthographicCamera,
  PlaneGeometry,
  Scene,
  ShaderMaterial,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';

/** Window pixels to the side of one drawn pixel. */
const pixelSize = 3;
const smallestSide = 80;
const colourSteps = 18;

interface PixelPass {
  readonly target: WebGLRenderTarget;
  readonly scene: Scene;
  readonly camera: Camera;
}

let pass: PixelPass | undefined;

/** Draws the scene in large pixels that fill the screen. */
export function drawPixelated(renderer: WebGLRenderer, scene: Scene, camera: Camera): void {
  pass ??= makePass();
  pass.target.setSize(targetSide(innerWidth), targetSide(innerHeight));
  renderer.setRenderTarget(pass.target);
  renderer.render(scene, camera);
  renderer.setRenderTarget(null);
  renderer.render(pass.scene, pass.camera);
}

/** How many pixels the small picture has along a side of the window. */
function targetSide(windowSide: number): number {
  return Math.max(smallestSide, Math.floor(windowSide / pixelSize));
}

function makePass(): PixelPass {
  // Light beyond white has to last until the tone mapping, which happens on the way to the screen only.
  const target = new WebGLRenderTarget(1, 1, {
    type: HalfFloatType,
    minFilter: NearestFilter,
    magFilter: NearestFilter,
    stencilBuffer: true,
  });
  const material = new ShaderMaterial({
    uniforms: { t: { value: target.texture }, lv: { value: colourSteps } },
    depthTest: false,
    depthWrite: false,
    vertexShader: `
      varying vec2 place;
      void main() {
        place = uv;
        gl_Position = vec4(position.xy, 0.0, 1.0);
      }`,
    fragmentShader: `
      uniform sampler2D t;
      uniform float lv;
      varying vec2 place;
      void main() {
        gl_FragColor = vec4(texture2D(t, place).rgb, 1.0);
        #include <tonemapping_fragment>
        #include <colorspace_fragment>
        gl_FragColor.rgb = floor(gl_FragColor.rgb * lv + 0.5) / lv;
      }`,
  });
  const quad = new Mesh(new PlaneGeometry(2, 2), material);
  quad.frustumCulled = false;
  const scene = new Scene();
  scene.add(quad);
  return { target, scene, camera: new OrthographicCamera(-1, 1, 1, -1, 0, 1) };
}
