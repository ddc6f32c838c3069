// The engine's one module slot: what the level's components put into it, how the engine calls it, and what leaves it.
import { translate } from '../../base/language';
import type { ComponentRecord } from '../../level/definition';
import type { CompleteStats, GameModule, GameRoom } from '../../module';
import type { Engine } from '../engine';
import { toastLater } from '../play/later';
import { setupFarm } from './farmHost';
import { createHooks } from './hooks';
import { type ModuleCall, ModuleSlot } from './moduleSlot';
import { hasRooms, type LoadedGame, loadedRooms, moduleTable } from './moduleTable';
import { PageNotes } from './pageNotes';

/** Seconds for which a call may go wrong on end before the module is given up. */
const patience: Readonly<Record<ModuleCall, number>> = { idle: 0, begin: 0, update: 0.5, updateVisual: 0.5 };

/** Milliseconds in which a fade has lifted: before that nobody could read. */
const fadeTime = 500;

type Call = (module: GameModule, dt: number, active: boolean, menuOverGame: boolean) => void;

const calls: Readonly<Record<ModuleCall, Call>> = {
  idle: module => module.idle(),
  begin: module => module.begin(),
  update: (module, dt) => module.update(dt),
  updateVisual: (module, dt, active, menuOverGame) => module.updateVisual(dt, active, menuOverGame),
};

/** Empties the slot, then hands the level over to the module that it names, if any. */
export function setupModules(engine: Engine): void {
  disposeModule(engine);
  // Without its module the level is no game.
  engine.slot.failed = !hasRooms(engine.def);
  for (const loaded of loadedRooms()) {
    const component = engine.comp(loaded.type);
    if (!component) continue;
    if ('files' in loaded) setupModule(engine, component, loaded);
    else setupFarm(engine, component, loaded.room.runFarm);
  }
}

/** Calls the module in the slot, if there is one. A module that goes wrong on and on is given up for the title. */
export function callModule(engine: Engine, call: ModuleCall, dt = 0, active = false, menuOverGame = false): void {
  const { module, slot } = engine;
  if (!module) return;
  try {
    calls[call](module, dt, active, menuOverGame);
    slot.faults[call] = 0;
  } catch (error) {
    slot.faults[call] += dt;
    if (!slot.warned) console.warn(`[module] went wrong in "${call}":`, error);
    slot.warned = true;
    if (slot.faults[call] < patience[call]) return;
    slot.failed = true;
    engine.toTitle();
  }
}

/** What the module lays over the level-complete card. */
export function moduleStats({ module }: Engine): CompleteStats | undefined {
  try {
    return module?.completeStats?.();
  } catch (error) {
    console.warn('[module] has no figures for the card:', error);
    return undefined;
  }
}

/** Loads the level of a module that has failed anew, without it, and tells the player. */
export function dropFailedModule(engine: Engine): void {
  if (!engine.slot.failed) return;
  const { def, levelIndex } = engine;
  const components = def.components?.filter(({ type }) => moduleTable.every(row => row.type !== type));
  engine.loadDef({ ...def, components }, levelIndex);
  const text = translate('“{f}” parou de funcionar. Tente abrir de novo.', { f: translate(def.name) });
  toastLater(engine, fadeTime, text, '#ffb0a0');
}

/** Tells the module in the slot that the next load is to begin its match anew. */
export function queueRestart({ module, moduleKind }: Engine): void {
  if (!module) return;
  try {
    for (const { room } of loadedRooms()) if ('createModule' in room) room.queueRestart?.(moduleKind);
  } catch (error) {
    console.warn('[module] will not begin its match anew:', error);
  }
}

/** The module's objects stay in the level's group until the next load clears it. */
function disposeModule(engine: Engine): void {
  const { module, slot } = engine;
  engine.module = undefined;
  engine.slot = new ModuleSlot();
  // The start lets an app hold the frames.
  if (module?.ownsBack) engine.frozen = false;
  try {
    module?.dispose();
  } catch (error) {
    console.warn('[module] did not end cleanly:', error);
  }
  slot.clear();
  engine.showAchievements(slot.achieved);
}

function setupModule(engine: Engine, component: ComponentRecord, { files, room, type }: LoadedGame): void {
  disposeModule(engine);
  const { canvas, container, levelRoot, sfx, slot, ui } = engine;
  const { body, documentElement, head } = document;
  const hooks = createHooks(engine, files, room.soundFallback);
  const removeStyles = addStyles(room);
  sfx.useModuleSounds(files.sounds);
  const page = new PageNotes([documentElement, head, body, container, ui.el, canvas]);
  let brought: readonly Element[] = [];
  slot.clear = () => {
    for (const element of brought) element.remove();
    for (const channel of slot.channels) sfx.loop(channel);
    sfx.setExternalMute('module', false);
    // One that the player has left in the middle.
    sfx.duck('film', 0);
    sfx.useModuleSounds();
    removeStyles();
    files.pictures.free();
    files.models.free();
  };
  try {
    engine.moduleKind = room.moduleKind?.(component) ?? 'hub';
    room.installSettings?.((id, options) => sfx.play(id, options));
    const module = room.createModule(component, hooks);
    levelRoot.add(module.root);
    engine.module = module;
    brought = page.added();
  } catch (error) {
    console.warn(`[module] "${type}" could not be built:`, error);
    page.restore();
    disposeModule(engine);
    engine.slot.failed = true;
  }
}

/** Puts the room's style sheet on the page, until the returned function is called. */
export function addStyles({ styles }: GameRoom): () => void {
  if (!styles) return () => {};
  const element = document.createElement('style');
  element.textContent = styles;
  document.head.append(element);
  return () => element.remove();
}
