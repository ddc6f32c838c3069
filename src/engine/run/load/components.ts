// What a level's components make of the engine: how the player moves and looks, how the level is looked at, hearts,
// light, air and sky.
import { Color, Fog } from 'three';
import { levelComponents, slotComponent } from '../../level/catalog';
import type { ComponentRecord } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { AvatarView } from '../../player/avatarView';
import { GridController } from '../../player/gridController';
import { IsoFreeController } from '../../player/isoFreeController';
import { platformPhysics } from '../../player/platformPhysics';
import { renderTheme } from '../../scene/renderTheme';
import type { CameraKind, ControllerKind, Engine } from '../engine';
import { applyGraphicsMode } from '../picture/graphicsLooks';
import { setupTool } from '../play/tool';
import { applyEnvironment } from './levelExtras';

const cameraKinds: readonly CameraKind[] = ['cameraSide', 'cameraIso', 'cameraFollow'];

export function setupComponents(engine: Engine): void {
  // A copy: play may change the list, and the level's own is shared.
  const comps = structuredClone([...levelComponents(engine.def)]);
  applyGraphicsMode(comps);
  engine.comps = comps;
  chooseController(engine);
  const camera = slotComponent(engine.comps, 'camera').type;
  engine.camKind = cameraKinds.find(kind => kind === camera) ?? 'cameraSide';
  dressPlayer(engine);
  engine.maxHp = numberOf(engine.comp('health'), 'max', 1);
  showHudParts(engine);
  setAir(engine);
  engine.resize();
}

/** Light, fog and sky of the level. The level map has the usual day, whatever was played last. */
export function setAir(engine: Engine): void {
  const environment = environmentOf(engine);
  setLight(engine, environment);
  engine.scene.fog = new Fog(
    textOf(environment, 'fogColor', renderTheme.sky.fog),
    renderTheme.sky.fogNear,
    renderTheme.sky.fogFar,
  );
  applyEnvironment(engine, environment);
  const skyColor = engine.map ? undefined : plainSky(engine.camKind, environment);
  engine.scene.background = skyColor === undefined ? null : new Color(skyColor);
}

/** The component that describes light and air of what is shown. */
export function environmentOf(engine: Engine): ComponentRecord | undefined {
  return engine.map ? undefined : engine.comp('environment');
}

function chooseController(engine: Engine): void {
  const { type } = slotComponent(engine.comps, 'controller');
  engine.ctrl = controllerKind(type);
  // Both walk on the same place of the engine, so the kind alone does not tell them apart.
  if (type === 'grid' && !(engine.gridder instanceof GridController)) engine.gridder = new GridController();
  if (type === 'isoFree' && !(engine.gridder instanceof IsoFreeController)) engine.gridder = new IsoFreeController();
  setupTool(engine);
  engine.ui.touch.el.classList.toggle('t-pointer', engine.ctrl === 'pointer');
  engine.ui.touch.el.classList.toggle('t-swim', engine.ctrl === 'swim');
}

function controllerKind(type: string): ControllerKind {
  if (type === 'swim' || type === 'pointer') return type;
  return type === 'grid' || type === 'isoFree' ? 'grid' : 'platformer';
}

/** Gives the player the level's look, unless it is the one worn already. */
function dressPlayer(engine: Engine): void {
  const look = slotComponent(engine.comps, 'avatar');
  const model = textOf(look, 'model', 'sprite');
  const key = textOf(look, 'key', 'icon_player');
  const scale = numberOf(look, 'scale', 1);
  const halfH = bodyHalfH(engine);
  const worn = engine.avatar;
  if (worn.model !== model || worn.key !== key || worn.scale !== scale || worn.halfH !== halfH) {
    worn.dispose();
    engine.avatar = new AvatarView(model, halfH, scale, key);
    engine.markCharacter(engine.avatar.root);
    engine.scene.add(engine.avatar.root);
  }
  // In the plane of the view nothing stands before the player.
  engine.avatar.setOcclusion(engine.ctrl !== 'platformer');
}

function bodyHalfH({ ctrl, gridder, swimmer }: Engine): number {
  switch (ctrl) {
    case 'grid':
      return gridder.hh;
    case 'swim':
      return swimmer.r;
    case 'pointer':
      return 0.3;
    case 'platformer':
      return platformPhysics.halfH;
  }
}

/** Shows what the level's components need of the overlay. */
export function showHudParts(engine: Engine): void {
  const { camKind, ui } = engine;
  const turns = engine.has('fezRotation') || camKind === 'cameraIso';
  const follows = camKind === 'cameraFollow';
  const swipe = !follows && (engine.has('fezRotation') || (turns && engine.comp(camKind)?.rotate !== false));
  ui.setHudParts({
    gems: engine.has('colorPowers'),
    hearts: engine.has('health'),
    compass: swipe && !engine.has('chess') && !engine.has('sports'),
  });
  const orbit = engine.comp('cameraFollow');
  const tilt = numberOf(orbit, 'pitchUp', 0) + numberOf(orbit, 'pitchDown', 0) > 0;
  // Who walks from block to block never jumps.
  ui.touch.setParts({ swipe, rotate: swipe || follows, tilt, jump: !engine.has('grid') });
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
  if (environment?.sky === 'color' || environment?.sky === 'horizon')
    return textOf(environment, 'skyColor', renderTheme.sky.fog);
  // Far ground fades into the sky that it stands against.
  return camKind === 'cameraFollow' ? textOf(environment, 'fogColor', renderTheme.sky.fog) : undefined;
}
