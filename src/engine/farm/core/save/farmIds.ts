// The farm's id on the farm server. This browser chooses it and keeps the farm under it before any server has answered: so a
// farm whose answer got lost is found again, and never stands there twice.
import { pageQuery } from '../../../base/query';
import { browserText, pageStorage } from '../../../base/storage';
import { shownName } from '../../neighbours/farmNames';
import { isDeviceCopyRefused, writeDeviceCopy } from './deviceCopy';
import { farmKey, legacySaveKey, saveKey, serverCopyKey, session } from './session';
import { farmState } from './state';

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

/** The farm of this page goes on under an id of its own, from here and without a new page. The next save sends it. */
export function giveFarmId(name: string): void {
  const id = newFarmId(farmSlug(name), 3);
  const oldKey = saveKey();
  session.serverFarmId = id;
  session.localSaveKey = serverCopyKey(id);
  session.farmOwnerEmail = '';
  session.serverRev = 0;
  session.serverSaveOff = false;
  farmState.farmName = shownName(name) || undefined;
  writeDeviceCopy(JSON.stringify(farmState));
  pageStorage.setItem(farmKey('current'), id);
  if (oldKey === legacySaveKey()) pageStorage.setItem(farmKey('migrated'), id);
  // It would be taken for one more farm.
  else if (browserText(saveKey()) !== null) pageStorage.removeItem(oldKey);
  showFarmAddress(id);
}

/** The page plays the farm that belongs to this browser alone. */
export function isBrowserFarm(): boolean {
  return saveKey() === legacySaveKey();
}

/** Another tab may have given this browser's farm an id since this page was loaded: then it is known by that here too. */
export function followFarm(): void {
  const id = isBrowserFarm() && !isDeviceCopyRefused() && pageStorage.getItem(farmKey('current'));
  if (!id || id !== pageStorage.getItem(farmKey('migrated')) || browserText(serverCopyKey(id)) === null) return;
  session.localSaveKey = serverCopyKey(id);
}

/** The address under which the page opens this farm again; without an id whichever farm is this browser's current one. */
export function showFarmAddress(id?: string): void {
  const query = pageQuery();
  query.delete('farm');
  const parts = [id && `farm=${encodeURIComponent(id)}`, query.toString()].filter(Boolean);
  history.replaceState(history.state, '', `${location.pathname}${parts.length > 0 ? '?' : ''}${parts.join('&')}`);
}
