// What a player sees once before he first enters the hub: a film, or a level that is a scene.
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { hubLevelId, levelTable } from '../../level/campaign';
import type { LevelDef } from '../../level/definition';
import type { Engine } from '../../run/engine';
import { openLevel } from '../../run/menu/transition';
import { CutscenePlayer } from './cutscenePlayer';
import { type CinematicScene, readScenes } from './filmScenes';

/** Set once the opening was seen. */
const seenKey = storageKey(`cine-${hubLevelId ?? 'world'}`);

/** The scene wins over the film. */
interface Opening {
  readonly scene?: LevelDef;
  readonly film: readonly CinematicScene[];
}

/** Plays it, if there is one that the player has not seen, and only once at a time; false when the hub may open. */
export function playOpening(engine: Engine): boolean {
  if (engine.menus.filmOn) return true;
  const { film, scene } = findOpening();
  if (!hasOpening() || platformBridge.storage.getItem(seenKey) !== null) return false;
  if (scene) openLevel(engine, scene, -1);
  else playFilm(engine, film);
  return true;
}

export function hasOpening(): boolean {
  const { film, scene } = findOpening();
  return scene !== undefined || film.length > 0;
}

/** It will not play by itself again. */
export function openingSeen(): void {
  platformBridge.storage.setItem(seenKey, '1');
}

/** Plays it once more. Whoever has paused a level for it goes on there. */
export function replayOpening(engine: Engine): void {
  forgetOpening();
  playOpening(engine);
}

/** It will be seen again. */
export function forgetOpening(): void {
  platformBridge.storage.removeItem(seenKey);
}

function findOpening(): Opening {
  const hub = hubLevelId === undefined ? undefined : levelTable[hubLevelId];
  const scene = levelTable[hub?.opening ?? ''];
  // Without steps it would never end, nor ever count as seen.
  return { scene: scene?.cutscene?.length ? scene : undefined, film: readScenes(hub?.cinematic) };
}

/** The film covers everything, so the engine rests meanwhile. */
function playFilm(engine: Engine, film: readonly CinematicScene[]): void {
  const { input, menus, ui } = engine;
  menus.filmOn = true;
  ui.show();
  ui.showHud(false);
  engine.frozen = true;
  const goOn = (): void => {
    openingSeen();
    menus.filmOn = false;
    engine.frozen = false;
    input.flush();
    if (engine.state === 'paused') {
      ui.showHud(true);
      ui.show('pause');
    } else {
      engine.onMenu('title', 'play');
    }
  };
  new CutscenePlayer(ui.el, film, goOn, engine).play();
}
