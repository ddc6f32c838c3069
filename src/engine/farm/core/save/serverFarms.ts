// Farms that this browser puts on the farm server, and the way to them.
import { pageStorage } from '../../../base/storage';
import { playing } from '../clock';
import { leaveTabNote } from '../tabNotes';
import { isPlayedElsewhere } from './deviceCopy';
import { followFarm, giveFarmId } from './farmIds';
import { farmSources } from './farmSources';
import { leavePage } from './leavePage';
import { stampFarm } from './saveFarm';
import { pushServerFarm } from './serverSave';
import { farmKey, serverCopyKey } from './session';
import type { FarmState } from './state';

/** Puts a new farm on the server; true when the server keeps it. */
export async function putServerFarm(id: string, name: string, state: FarmState): Promise<boolean> {
  const answer = await farmSources.server.write(id, { name, force: true, state });
  if (answer.kind !== 'stored') return false;
  pageStorage.setItem(serverCopyKey(id), JSON.stringify(state));
  return true;
}

/**
 * Puts the farm of this page on the server, where it is saved from now on. Play goes on meanwhile. True when the server has
 * taken it; else a later save brings it there, or the tab that plays the farm now.
 */
export async function registerServerFarm(name: string): Promise<boolean> {
  followFarm();
  if (isPlayedElsewhere()) return false;
  if (playing) stampFarm();
  giveFarmId(name);
  return pushServerFarm(true);
}

/** The browser's own farm lives on under this id. */
export function rememberMove(id: string): void {
  pageStorage.setItem(farmKey('migrated'), id);
}

export function openServerFarm(id: string): void {
  pageStorage.setItem(farmKey('current'), id);
  leavePage(`farm=${encodeURIComponent(id)}`);
}

export function visitFarm(id: string): void {
  leavePage(`visit=${encodeURIComponent(id)}`);
}

/** Ends a visit. */
export function goHome(): void {
  leaveTabNote('autoplay');
  leavePage('nosplash=1');
}
