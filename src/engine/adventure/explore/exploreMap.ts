// The map of a wide level, which fills as the player explores, and the travel to places that he knows.
import { translate } from '../../base/language';
import type { Engine } from '../../run/engine';
import { learnWells } from '../places';
import { findMarkers } from './markers';
import { resumePlay, travelTo } from './travel';
import { WorldMap } from './worldMap';

/** Seconds between two looks around. */
const lookPause = 0.25;

/** The pad's button that opens the map. */
const openCodes = ['KeyM', 'Pad8'];

export class ExploreState {
  /** Made for the first level that has a map. */
  map: WorldMap | undefined;
  /** Seconds to the next look around. */
  lookT = 0;

  /** The map covers the game. */
  get open(): boolean {
    return this.map?.open === true;
  }
}

/** One of the last steps of a level load: a map of the new level, of which the player has seen nothing. */
export function setupExploreMap(engine: Engine): void {
  const { explore, world } = engine;
  explore.map?.close(false);
  if (hasMap(engine)) {
    explore.map ??= addMap(engine);
    explore.map.build(world);
  }
  explore.map?.load();
  explore.lookT = 0;
}

/** What the player has seen of the level, as a short text for a save; nothing without a map. */
export function exploredText(engine: Engine): string | undefined {
  return hasMap(engine) ? engine.explore.map?.save() : undefined;
}

/** Takes up what a save remembers. */
export function restoreExplored(engine: Engine, seen: string | undefined): void {
  if (hasMap(engine)) engine.explore.map?.load(seen);
}

/** Once a frame, in every state. */
export function updateExplore(engine: Engine, dt: number): void {
  const { explore, input, player } = engine;
  const { map } = explore;
  if (!map) return;
  const isExploring = hasMap(engine) && map.base !== undefined && engine.state === 'playing' && !engine.cut;
  const canOpen = isExploring && isFree(engine);
  map.button.classList.toggle('hidden', !canOpen);
  if (!isExploring) return;
  explore.lookT -= dt;
  if (explore.lookT <= 0) {
    explore.lookT = lookPause;
    map.reveal(player.x, player.z);
    learnWells(engine);
  }
  if (canOpen && openCodes.some(code => input.key(code))) openExploreMap(engine);
}

/** Stops play, and shows the map with all that the player knows. */
export function openExploreMap(engine: Engine): void {
  const { def, explore, player, sfx, state } = engine;
  if (!explore.map?.base || state !== 'playing' || !isFree(engine)) return;
  engine.setState('paused');
  sfx.play('ui_select');
  explore.map.show(findMarkers(engine), { x: player.x, z: player.z }, translate(def.name));
}

/** Levels that are seen from above, and in which one walks in all directions. */
function hasMap({ camKind, module, ctrl }: Engine): boolean {
  return ctrl === 'grid' && camKind === 'cameraIso' && !module;
}

/** Nothing else asks for the player's attention. */
function isFree({ arms, dialog, leaving, ui }: Engine): boolean {
  return ui.current === undefined && !dialog && !leaving && arms.bar?.open !== true;
}

function addMap(engine: Engine): WorldMap {
  const { container, input, ui } = engine;
  const map = new WorldMap(
    container,
    marker => travelTo(engine, marker),
    () => resumePlay(engine),
    () => openExploreMap(engine),
    () => input.connectedPad(),
  );
  // There it keeps clear of the counters. Where the game shows others in their place, it has a corner of its own.
  (ui.el.classList.contains('elements-mode') ? ui.el : ui.top).append(map.button);
  return map;
}
