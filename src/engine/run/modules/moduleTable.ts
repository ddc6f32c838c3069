// The one place where the engine knows its game modules: component type → the code that answers to it.
import type { LevelDef } from '../../level/definition';
import type { ModuleRoom } from '../../module';

interface ModuleRow {
  /** The component by which a level names the module. */
  readonly type: string;
  readonly load: () => Promise<ModuleRoom>;
}

export interface LoadedRoom {
  readonly type: string;
  readonly room: ModuleRoom;
}

/** In the order in which a level load sets the modules up: of two in one level, the later one stays. */
const moduleTable: readonly ModuleRow[] = [
  { type: 'farm', load: () => import('../../farm') },
  { type: 'animalcalc', load: () => import('../../animalcalc') },
];

let loaded: readonly LoadedRoom[] = [];

/** The modules whose code is here, in the order of the table. */
export function loadedRooms(): readonly LoadedRoom[] {
  return loaded;
}

/** Loads the code of the modules that these levels name, and no other. */
export async function loadModuleCode(levels: readonly LevelDef[], table = moduleTable): Promise<readonly LoadedRoom[]> {
  const named = new Set(levels.flatMap(level => level.components ?? []).map(component => component.type));
  const rooms = await Promise.all(table.filter(row => named.has(row.type)).map(loadRoom));
  loaded = rooms.filter(room => room !== undefined);
  return loaded;
}

async function loadRoom({ type, load }: ModuleRow): Promise<LoadedRoom | undefined> {
  try {
    return { type, room: await load() };
  } catch (error) {
    console.warn(`[module] the code of "${type}" did not load:`, error);
    return undefined;
  }
}
