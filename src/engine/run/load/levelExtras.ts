// What a level's components add to its picture: light and fog of its own, a realistic look, and glowing lights.
import { FogExp2 } from 'three';
import type { ComponentRecord } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { PostPipeline } from '../../scene/postPipeline';
import { renderTheme } from '../../scene/renderTheme';
import type { Engine } from '../engine';
import { setupUndersea } from './undersea';

/** After the sky and the weather, before the module. */
export function setupVisual3D(engine: Engine): void {
  setupUndersea(engine);
  setupPostPipeline(engine);
  engine.picture.glow.setup(engine);
  engine.picture.minimap.reset();
  engine.picture.follow.reset();
}

/** Made by the first level that asks for it, and kept as long as the next ones do. */
function setupPostPipeline(engine: Engine): void {
  const postfx = engine.comp('postfx');
  if (!postfx) {
    if (!engine.post) return;
    engine.post.dispose();
    engine.post = undefined;
    engine.resize();
    return;
  }
  engine.post ??= new PostPipeline(engine.renderer, engine.scene, engine.persp);
  // A camera with big pixels has them in every look.
  const camera = engine.comp(engine.camKind);
  const pixelScale = camera?.pixel === false ? 0 : numberOf(camera, 'pixelSize', 0);
  engine.post.apply(pixelScale > 0 ? { ...postfx, pixel: true, pixelScale } : postfx);
  engine.post.setDarkness(0);
}

/** The kind of fog and the colours of the light, over what the level has by its numbers alone. */
export function applyEnvironment({ amb, hemi, scene, sun }: Engine, environment: ComponentRecord | undefined): void {
  const { light, sky } = renderTheme;
  if (environment?.fogType === 'exp') {
    scene.fog = new FogExp2(textOf(environment, 'fogColor', sky.fog), numberOf(environment, 'fogDensity', 0.05));
  }
  if (environment?.customLight !== true) {
    hemi.color.set(light.hemiSky);
    hemi.groundColor.set(light.hemiGround);
    amb.color.set(light.ambient);
    sun.color.set(light.sun);
    return;
  }
  const factor = numberOf(environment, 'light', 1);
  hemi.color.set(textOf(environment, 'ambientSky', '#363a42'));
  hemi.groundColor.set(textOf(environment, 'ambientGround', '#0c0b09'));
  sun.color.set(textOf(environment, 'sunColor', '#c8d4e0'));
  hemi.intensity = numberOf(environment, 'ambientIntensity', 0.9) * factor;
  sun.intensity = numberOf(environment, 'sunIntensity', 1.2) * factor;
  amb.intensity = 0;
}
