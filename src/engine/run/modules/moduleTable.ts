// The one place where the engine knows its game modules: component type → the code that answers to it.
import { download } from '../../base/download';
import { fetchFarmLanguage } from '../../farm/language/fetchLanguage';
import type { LevelDef } from '../../level/definition';
import type { FarmRoom, GameRoom, ModuleRoom } from '../../module';
import type { LoadedFiles } from './moduleFiles';

interface ModuleRow {
  /** The component by which a level names the module. */
  readonly type: string;
  readonly load: () => Promise<ModuleRoom>;
  /** The module has the ranking that the menus open. */
  readonly hasRanking?: boolean;
}

export interface LoadedFarm {
  readonly type: string;
  readonly room: FarmRoom;
}

export interface LoadedGame {
  readonly type: string;
  readonly room: GameRoom;
  readonly files: LoadedFiles;
}

export type LoadedRoom = LoadedFarm | LoadedGame;

/** In the order in which a level load sets the modules up: of two in one level, the later one stays. */
export const moduleTable: ModuleRow[] = [
  { type: 'farm', load: loadFarm },
  { type: 'animalcalc', load: () => import('../../animalcalc') },
  { type: 'rpg', load: loadRpg },
  { type: 'sports', load: loadSports },
  { type: 'plat3d', load: () => import('../../platformer') },
  { type: 'rescue', load: () => import('../../rescue') },
  { type: 'strike', load: () => import('../../strike') },
  { type: 'chess', load: () => import('../../boardgames'), hasRanking: true },
];

/** Its translations come beside its code: nothing of it shows before. */
async function loadFarm(): Promise<FarmRoom> {
  const [room] = await Promise.all([import('../../farm'), fetchFarmLanguage()]);
  return room;
}

/** What stands in its levels comes with it: no other game shows any of that. */
async function loadRpg(): Promise<GameRoom> {
  const room = await import('../../rpg');
  await room.loadScenery();
  return room;
}

async function loadSports(): Promise<GameRoom> {
  const room = await import('../../sports');
  await room.loadScenery();
  return room;
}

const loaded = new Map<ModuleRow, LoadedRoom>();
const onTheirWay = new Map<ModuleRow, Promise<LoadedRoom>>();

/** The modules that are here, in the order of the table. */
export function loadedRooms(): readonly LoadedRoom[] {
  return moduleTable.flatMap(row => loaded.get(row) ?? []);
}

/** Whether all that the level names is here. */
export function hasRooms(def: LevelDef): boolean {
  return rowsOf(def).every(row => loaded.has(row));
}

/**
 * Fetches the code and the files of the modules that the level names, unless they are here. Rejects when one of them
 * cannot be had; asked again, it tries again.
 */
export async function fetchRooms(def: LevelDef): Promise<void> {
  await Promise.all(rowsOf(def).map(fetchRoom));
}

/** The module whose ranking the menus open; nothing in a build without one. */
export async function fetchRankingRoom(): Promise<GameRoom | undefined> {
  const row = moduleTable.find(({ hasRanking }) => hasRanking);
  const fetched = row && (await fetchRoom(row));
  return fetched && 'files' in fetched ? fetched.room : undefined;
}

function rowsOf({ components }: LevelDef): ModuleRow[] {
  const types = new Set(Array.isArray(components) ? components.map(component => component?.type) : []);
  return moduleTable.filter(({ type }) => types.has(type));
}

async function fetchRoom(row: ModuleRow): Promise<LoadedRoom> {
  const here = loaded.get(row) ?? onTheirWay.get(row);
  if (here) return here;
  const fetching = loadRoom(row).finally(() => onTheirWay.delete(row));
  onTheirWay.set(row, fetching);
  return fetching;
}

async function loadRoom(row: ModuleRow): Promise<LoadedRoom> {
  const { type } = row;
  const room = await download(row.load);
  const here: LoadedRoom = 'runFarm' in room ? { type, room } : { type, room, files: await loadFilesOf(room) };
  loaded.set(row, here);
  return here;
}

/** Imported only now: the start, which needs this file first of all, would otherwise wait for the renderer. */
async function loadFilesOf({ files }: GameRoom): Promise<LoadedFiles> {
  const { loadFiles } = await download(() => import('./moduleFiles'));
  return loadFiles(files);
}
