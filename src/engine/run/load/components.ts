// What a level's components make of the engine: how the level is looked at, the player's hearts, light, air and sky.
import { Color, Fog } from 'three';
import { levelComponents, slotComponent } from '../../level/catalog';
import type { ComponentRecord } from '../../level/definition';
import { numberOf } from '../../level/values';
import { renderTheme } from '../../scene/renderTheme';
import type { CameraKind, Engine } from '../engine';

const cameraKinds: readonly CameraKind[] = ['cameraSide', 'cameraIso', 'cameraFollow'];

export function setupComponents(engine: Engine): void {
  // A copy: play may change the list, and the level's own is shared.
  engine.comps = structuredClone(levelComponents(engine.def));
  const camera = slotComponent(engine.comps, 'camera').type;
  engine.camKind = cameraKinds.find(kind => kind === camera) ?? 'cameraSide';
  engine.maxHp = numberOf(engine.comp('health'), 'max', 1);

  const environment = engine.comp('environment');
  setLight(engine, environment);
  engine.scene.fog = new Fog(
    String(environment?.fogColor ?? renderTheme.sky.fog),
    renderTheme.sky.fogNear,
    renderTheme.sky.fogFar,
  );
  const skyColor = plainSky(engine.camKind, environment);
  engine.scene.background = skyColor === undefined ? null : new Color(skyColor);
  engine.resize();
}

function setLight({ amb, hemi, sun }: Engine, environment: ComponentRecord | undefined): void {
  const { ambientIntensity, hemiIntensity, sunIntensity } = renderTheme.light;
  const factor = numberOf(environment, 'light', 1);
  hemi.intensity = hemiIntensity * factor;
  amb.intensity = ambientIntensity * factor;
  sun.intensity = sunIntensity * factor;
  sun.castShadow = environment?.shadows !== false;
}

/** The one colour behind the level; nothing where the sky with its islands shows. */
function plainSky(camKind: CameraKind, environment: ComponentRecord | undefined): string | undefined {
  if (environment?.sky === 'color') return String(environment.skyColor);
  return camKind === 'cameraFollow' ? renderTheme.sky.fog : undefined;
}
