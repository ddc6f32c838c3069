// Farms that this browser puts on the farm server, and the way to them.
import { pageStorage } from '../../../base/storage';
import { farmSources } from './farmSources';
import { leavePage } from './leavePage';
import { stampFarm } from './saveFarm';
import { farmKey } from './session';
import { type FarmState, farmState } from './state';

const longestSlug = 30;

/** The readable part of a farm's id. */
export function farmSlug(name: string): string {
  const plain = name
    .toLowerCase()
    .replace(/['’‘`]/g, '')
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');
  const slug = plain.replace(/[^a-z0-9]+/g, '-').replace(/^-|-$/g, '');
  return slug.slice(0, longestSlug) || 'fazenda';
}

/** An id that no other farm has, even one of the same name. */
export function newFarmId(slug: string, length: number): string {
  const ending = Array.from({ length }, () => Math.floor(Math.random() * 36).toString(36)).join('');
  return `${slug}-${ending}`;
}

/** Puts a new farm on the server; true when the server keeps it. */
export async function putServerFarm(id: string, name: string, state: FarmState): Promise<boolean> {
  const answer = await farmSources.server.write(id, { name, force: true, state });
  return answer.kind === 'stored';
}

/** Puts the farm that is played on the server. Its new id, or nothing where no server takes it. */
export async function registerServerFarm(name: string): Promise<string | undefined> {
  const id = newFarmId(farmSlug(name), 3);
  stampFarm();
  const answer = await farmSources.server.write(id, { name, state: farmState });
  return answer.kind === 'stored' ? id : undefined;
}

/** The browser's own farm lives on under this id. */
export function rememberMove(id: string, state: FarmState): void {
  pageStorage.setItem(farmKey('migrated'), id);
  pageStorage.setItem(farmKey(`farm-${id}`), JSON.stringify(state));
}

export function openServerFarm(id: string): void {
  pageStorage.setItem(farmKey('current'), id);
  leavePage(`farm=${encodeURIComponent(id)}`);
}

export function visitFarm(id: string): void {
  leavePage(`visit=${encodeURIComponent(id)}`);
}
