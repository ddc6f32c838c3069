// What the farm server's list of farms means for this browser: the ranking, and the farms that it has kept so far.
import { parseJson } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { playing } from '../core/clock';
import { adoptState, farmScore } from '../core/save/adoptState';
import { isBrowserFarm, newFarmId } from '../core/save/farmIds';
import { farmSources, type ServerFarmEntry } from '../core/save/farmSources';
import { pickOwnFarm } from '../core/save/loadFarm';
import { openServerFarm, putServerFarm, registerServerFarm, rememberMove, visitFarm } from '../core/save/serverFarms';
import { farmKey, guestSaveKey, isOwnFarm, legacySaveKey, saveKey, serverCopyKey, session } from '../core/save/session';
import { type FarmState, farmState, hasProgress } from '../core/save/state';
import { hasTabNote, leaveTabNote } from '../core/tabNotes';
import { isGivenName, nameText } from '../neighbours/farmNames';
import { farmRows } from './farmRows';
import { byId, element } from './hud';
import { showToast } from './messages';

const movedName = 'Fazenda deste navegador';

/** False when no farm server answers: the farm is then saved in this browser only. */
export async function loadFarmList(): Promise<boolean> {
  const farms = await farmSources.server.list();
  const list = byId('sFarms');
  if (!farms) {
    if (list) list.textContent = 'Servidor de fazendas indisponível: salvando só neste navegador.';
    return false;
  }
  if (list) {
    list.innerHTML = farmRows(farms, session.serverFarmId);
    list.addEventListener('click', onRowClick);
  }
  tidyStoredFarms(farms);
  if (!isOwnFarm()) return true;
  const known = pageStorage.getItem(farmKey('current'));
  if (known && isBrowserFarm() && !hasProgress(farmState) && !hasTabNote('found-farm')) {
    // The browser has forgotten its farm, but the server has not. Should it be wrong, the page won't go there for ever.
    leaveTabNote('found-farm');
    if (playing) leaveTabNote('autoplay');
    openServerFarm(known);
  } else if (farms.length === 0 && !playing) {
    moveOwnFarm();
  }
  return true;
}

/** The browser's own farm from before the farm server, while it has not moved there. */
export function unmovedFarm(): FarmState | null {
  return pageStorage.getItem(farmKey('migrated')) ? null : storedFarm(legacySaveKey());
}

/** Forgets what the server keeps now. A copy with progress stays until the server lists the farm that holds it. */
export function tidyStoredFarms(farms: readonly ServerFarmEntry[]): void {
  const listed = new Set(farms.map(farm => farm.id));
  const prefix = serverCopyKey('');
  for (const key of storedKeys()) {
    const isListed = listed.has(key.slice(prefix.length));
    if (key.startsWith(prefix) && !isListed && key !== saveKey()) removeUnplayed(key);
  }
  if (farms.length === 0) return;

  if (saveKey() !== legacySaveKey()) {
    const movedTo = pageStorage.getItem(farmKey('migrated')) ?? '';
    // The browser's own farm may have been played on since it moved.
    const isHeld = farmScore(storedFarm(prefix + movedTo)) >= farmScore(storedFarm(legacySaveKey()));
    if (listed.has(movedTo) && isHeld) pageStorage.removeItem(legacySaveKey());
    else removeUnplayed(legacySaveKey());
  }
  if (!storedFarm(legacySaveKey())) {
    if (!pageStorage.getItem(farmKey('migrated'))) pageStorage.setItem(farmKey('migrated'), 'limpo');
    showImportRow(false);
  }

  const current = pageStorage.getItem(farmKey('current'));
  if (current && (listed.has(current) || storedFarm(prefix + current))) return;
  // What was played here while no server answered isn't left for one that it has from before.
  const kept = storedFarm(guestSaveKey()) ?? storedFarm(legacySaveKey());
  const own = kept && hasProgress(kept) ? undefined : pickOwnFarm(farms);
  if (own) pageStorage.setItem(farmKey('current'), own);
  else pageStorage.removeItem(farmKey('current'));
}

export function showImportRow(shown: boolean): void {
  const row = byId('sImport');
  if (row) row.style.display = shown ? '' : 'none';
}

/** The first farm of a new server is the one that this browser has kept. */
async function moveOwnFarm(): Promise<void> {
  const own = unmovedFarm();
  if (!own || !hasProgress(own)) return;
  const name = own.farmName && !isGivenName(own.farmName) ? own.farmName : movedName;
  if (isBrowserFarm()) {
    if (!(await registerServerFarm(name))) return;
  } else {
    const id = newFarmId('fazenda', 5);
    if (!(await putServerFarm(id, name, own))) return;
    rememberMove(id);
  }
  showImportRow(false);
  showToast(`💾 Save deste navegador salvo como "${nameText(name, movedName)}"`);
}

function onRowClick({ target }: Event): void {
  const { play, visit } = (target instanceof Element && target.closest('button')?.dataset) || {};
  if (visit) visitFarm(visit);
  else if (play && play === session.serverFarmId) element('sPlay').click();
  else if (play) openServerFarm(play);
}

function storedFarm(key: string): FarmState | null {
  return adoptState(parseJson(pageStorage.getItem(key)));
}

function removeUnplayed(key: string): void {
  const farm = storedFarm(key);
  if (!farm || !hasProgress(farm)) pageStorage.removeItem(key);
}

function storedKeys(): string[] {
  try {
    return Object.keys(localStorage);
  } catch {
    return [];
  }
}
