// Draws a level that asks for a realistic look: the scene in its full range of light, bloom, and a last pass for lens,
// colours and film.
import {
  type Camera,
  HalfFloatType,
  MathUtils,
  type Scene,
  Vector2,
  Vector3,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { EffectComposer } from 'three/examples/jsm/postprocessing/EffectComposer.js';
import { RenderPass } from 'three/examples/jsm/postprocessing/RenderPass.js';
import { ShaderPass } from 'three/examples/jsm/postprocessing/ShaderPass.js';
import { UnrealBloomPass } from 'three/examples/jsm/postprocessing/UnrealBloomPass.js';
import type { ComponentRecord } from '../level/definition';
import { numberOf } from '../level/values';
import { createFinalUniforms, finalColorMaterial } from './finalColorShader';

/** The part of the light that full darkness takes away. */
const darkest = 0.55;

export class PostPipeline {
  private cfg: ComponentRecord = { type: 'postfx' };
  private readonly composer: EffectComposer;
  private readonly renderPass: RenderPass;
  private readonly bloom = new UnrealBloomPass(new Vector2(1, 1), 1, 0.5, 1);
  private readonly uniforms = createFinalUniforms();
  private readonly final = new ShaderPass(finalColorMaterial(this.uniforms));
  /** The size in the page that was applied last; −1 has the next one applied in any case. */
  private width = -1;
  private height = -1;
  private darkness = 0;

  constructor(renderer: WebGLRenderer, scene: Scene, camera: Camera) {
    // Colours brighter than white have to last until the film takes them.
    this.composer = new EffectComposer(renderer, new WebGLRenderTarget(1, 1, { type: HalfFloatType }));
    this.composer.setPixelRatio(1);
    this.renderPass = new RenderPass(scene, camera);
    for (const pass of [this.renderPass, this.bloom, this.final]) this.composer.addPass(pass);
  }

  /** The camera that draws the scene. */
  set camera(camera: Camera) {
    this.renderPass.camera = camera;
  }

  /** Takes the settings of a `postfx` component with its defaults filled in. */
  apply(settings: ComponentRecord): void {
    this.cfg = settings;
    const { bloom, uniforms } = this;
    const read = (key: string, otherwise: number): number => numberOf(settings, key, otherwise);
    bloom.enabled = settings.bloom === true;
    bloom.threshold = read('bloomThreshold', 1);
    bloom.strength = read('bloomStrength', 0.9);
    bloom.radius = read('bloomRadius', 0.5);
    whiteBalanceCoefficients(read('temperature', 0), read('tint', 0), uniforms.balance.value);
    uniforms.vignette.value.set(read('vignette', 0.4), read('vignetteSmooth', 0.68));
    this.bend(100 * read('lens', 0));
    uniforms.pixel.value = settings.pixel === true ? 1 : 0;
    uniforms.levels.value = read('levels', 12);
    uniforms.dither.value = read('dither', 0.6);
    this.expose();
    this.invalidate();
  }

  /** 0 to 1: how dark it is where the player is. */
  setDarkness(darkness: number): void {
    if (Math.abs(darkness - this.darkness) < 0.002) return;
    this.darkness = darkness;
    this.expose();
  }

  /** Fits canvas and targets to a size in pixels of the page; false when that is the size they have. */
  resize(renderer: WebGLRenderer, width: number, height: number): boolean {
    if (width === this.width && height === this.height) return false;
    this.width = width;
    this.height = height;
    const scale = this.cfg.pixel === true ? Math.max(1, numberOf(this.cfg, 'pixelScale', 3)) : 1;
    const ratio = scale > 1 ? 1 : Math.min(window.devicePixelRatio, numberOf(this.cfg, 'maxPixelRatio', 1.5));
    const drawnWidth = Math.max(1, Math.round(width / scale));
    const drawnHeight = Math.max(1, Math.round(height / scale));
    renderer.setPixelRatio(ratio);
    renderer.setSize(drawnWidth, drawnHeight, false);
    const { style } = renderer.domElement;
    style.width = `${width}px`;
    style.height = `${height}px`;
    style.imageRendering = scale > 1 ? 'pixelated' : 'auto';
    this.composer.setSize(Math.floor(drawnWidth * ratio), Math.floor(drawnHeight * ratio));
    return true;
  }

  /** Somebody else has sized the canvas, or the settings have changed. */
  invalidate(): void {
    this.width = this.height = -1;
  }

  render(dt: number): void {
    this.composer.render(dt);
  }

  dispose(): void {
    this.composer.dispose();
    this.bloom.dispose();
    this.final.dispose();
  }

  private expose(): void {
    this.uniforms.exposure.value = numberOf(this.cfg, 'exposure', 1) * (1 - darkest * this.darkness);
  }

  /** Bends the picture like a lens, outwards for a strength above 0 and inwards below. */
  private bend(strength: number): void {
    const angle = MathUtils.degToRad(Math.min(160, 1.6 * Math.max(Math.abs(strength), 1)));
    this.uniforms.distortion.value.set(strength >= 0 ? angle : 1 / angle, 2 * Math.tan(angle / 2), 1, strength);
  }
}

/** How much each kind of the eye's cones gets under a light of this temperature and tint, both −100 to 100. */
export function whiteBalanceCoefficients(temperature: number, tint: number, out: Vector3 = new Vector3()): Vector3 {
  const warm = temperature / 65;
  const x = 0.31271 - warm * (warm < 0 ? 0.1 : 0.05);
  const y = 2.87 * x - 3 * x * x - 0.27509507 + (0.05 * tint) / 65;
  const [X, Z] = [x / y, (1 - x - y) / y];
  return out.set(
    0.949237 / (0.7328 * X + 0.4296 - 0.1624 * Z),
    1.03542 / (-0.7036 * X + 1.6975 + 0.0061 * Z),
    1.08728 / (0.003 * X + 0.0136 + 0.9834 * Z),
  );
}
