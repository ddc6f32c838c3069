// The engine's one module slot: what the level's components put into it, and what leaves it.
import type { ComponentRecord } from '../../level/definition';
import type { GameRoom } from '../../module';
import type { Engine } from '../engine';
import { setupFarm } from './farmHost';
import { createHooks } from './hooks';
import { loadedRooms } from './moduleTable';

/** Empties the slot, then hands the level over to the module that it names, if any. */
export function setupModules(engine: Engine): void {
  disposeModule(engine);
  for (const { type, room } of loadedRooms()) {
    const component = engine.comp(type);
    if (!component) continue;
    if ('runFarm' in room) setupFarm(engine, component, room.runFarm);
    else setupModule(engine, component, room);
  }
}

/** Tells the module in the slot that the next load is to begin its match anew. */
export function queueRestart({ chess, chessKind }: Engine): void {
  if (!chess) return;
  for (const { room } of loadedRooms()) if ('createModule' in room) room.queueRestart?.(chessKind);
}

/** The module's objects stay in the level's group until the next load clears it. */
function disposeModule(engine: Engine): void {
  const module = engine.chess;
  engine.chess = undefined;
  try {
    module?.dispose();
  } catch (error) {
    console.warn('[module] did not end cleanly:', error);
  }
}

function setupModule(engine: Engine, component: ComponentRecord, room: GameRoom): void {
  disposeModule(engine);
  engine.chessKind = room.moduleKind?.(component) ?? 'hub';
  room.installSettings?.((id, options) => engine.sfx.play(id, options));
  const module = room.createModule(component, createHooks(engine, room.soundFallback));
  engine.chess = module;
  engine.levelRoot.add(module.root);
}
