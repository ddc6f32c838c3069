// Finds the farm to play, and the copy of it that has come furthest.
import { parseJson } from '../../../base/records';
import { pageStorage } from '../../../base/storage';
import { withHelp } from '../../neighbours/ownHelp';
import { askAccount, loadAccountFarm } from './accountFarm';
import { adoptState } from './adoptState';
import { readDeviceCopy } from './deviceCopy';
import { giveFarmId, showFarmAddress } from './farmIds';
import { adoptName } from './farmName';
import { farmSources, type ServerFarm, type ServerFarmEntry } from './farmSources';
import { leavePage } from './leavePage';
import { contains, isNewerCopy } from './newerCopy';
import { pushServerFarm } from './serverSave';
import { chooseFarm, farmKey, hostStore, legacySaveKey, session, storeSaveKey } from './session';
import { shortenWaits } from './shortenWaits';
import { farmState, newFarmState, setFarmState } from './state';
import { findVisitedFarm } from './visitedFarm';
import { within } from './within';

/** Of several farms of this browser the one that goes first. */
const mainFarmId = 'lunavis-farm';

const eggsPerDay = 3;
const pushDelayMs = 1500;
/** So long a server may take while this device has the farm too: saving later finds out which copy is the newer one. */
const readLimitMs = 2000;

/** What the server calls the owner of a farm that another browser has made. */
const somebodyElse = 'conta';

/** Fills `farmState`. False when the page is on its way to another farm: then nothing is to be built. */
export async function loadFarm(): Promise<boolean> {
  chooseFarm();
  setFarmState(newFarmState());
  if (session.visitId) {
    await loadVisitedFarm(session.visitId);
  } else {
    const account = askAccount();
    const isKeptHere = loadDeviceFarm();
    if (session.serverFarmId && !(await loadServerFarm(session.serverFarmId, isKeptHere))) return false;
    await loadAccountFarm(account);
  }
  session.loadDone = true;
  shortenWaits(farmState);
  renewEggs();
  return true;
}

/** Takes what this device keeps of the farm; false when that is nothing. */
function loadDeviceFarm(): boolean {
  const isKept = playCopy(readDeviceCopy(session.localSaveKey));
  const stored = adoptState(storeCopy());
  if (!stored) return isKept;
  // The host's copy is written less often: after a crash this browser has played on since.
  const isBehind = contains(farmState, stored) && !contains(stored, farmState);
  if (!isBehind) setFarmState(stored);
  return true;
}

function playCopy(record: unknown): boolean {
  const state = adoptState(record);
  if (state) setFarmState(state);
  return state !== null;
}

/** It comes from where the player played last, however far that farm is. */
function storeCopy(): unknown {
  try {
    return parseJson(hostStore()?.getItem(storeSaveKey) ?? null);
  } catch {
    return null;
  }
}

async function loadVisitedFarm(id: string): Promise<void> {
  session.serverSaveOff = true;
  const farm = await findVisitedFarm(id);
  if (farm) {
    playCopy(farm.state);
    farmState.farmName = farm.name || id;
    if (farmState.wish) farmState.wish = withHelp(id, farmState.wish, farmState.t);
  }
  farmState.activePet = -1;
  farmState.bag = [];
}

/** False when the farm is nowhere, or somebody else's, and the page goes to one of this browser's own. */
async function loadServerFarm(id: string, isKeptHere: boolean): Promise<boolean> {
  let answer = await (isKeptHere ? within(readLimitMs, farmSources.server.read(id)) : farmSources.server.read(id));
  // Else the player would stand on an empty farm because of one lost answer.
  if (!isKeptHere && answer?.kind === 'silent') answer = await farmSources.server.read(id);
  if (answer?.kind === 'farm' && answer.farm.owner !== somebodyElse) {
    session.serverFarmLoaded = true;
    takeServerFarm(answer.farm);
  } else if (!answer || answer.kind === 'silent') {
    // A farm that was never seen must not take the place of the one that the server may have.
    session.serverSaveOff = !isKeptHere;
  } else if (!isKeptHere) {
    return openOwnFarm(id);
  } else if (answer.kind === 'farm') {
    // This browser has made the farm, but has lost the key by which the server knows it.
    giveFarmId(farmState.farmName || answer.farm.name);
  }
  return true;
}

function takeServerFarm({ name, owner, rev, state }: ServerFarm): void {
  session.farmOwnerEmail = owner;
  session.serverRev = rev;
  const stored = adoptState(state);
  if (!stored) return;
  if (isNewerCopy(stored, farmState)) setFarmState(stored);
  else if (!contains(stored, farmState)) setTimeout(pushServerFarm, pushDelayMs, true);
  adoptName(farmState, name);
}

/** False when the page goes to another farm that the server knows as this browser's; else its farm without a server. */
async function openOwnFarm(unknownId: string): Promise<boolean> {
  const current = pageStorage.getItem(farmKey('current'));
  const id = current && current !== unknownId ? current : pickOwnFarm((await farmSources.server.list()) ?? []);
  if (id && id !== unknownId) {
    pageStorage.setItem(farmKey('current'), id);
    leavePage(`farm=${encodeURIComponent(id)}`);
    return false;
  }
  pageStorage.removeItem(farmKey('current'));
  session.serverFarmId = null;
  session.localSaveKey = legacySaveKey();
  showFarmAddress();
  loadDeviceFarm();
  return true;
}

/** Never somebody else's farm. */
export function pickOwnFarm(farms: readonly ServerFarmEntry[]): string | undefined {
  const own = farms.filter(farm => !farm.owned && !farm.foreign);
  const main = own.find(farm => farm.id === mainFarmId);
  return (main ?? own.sort((a, b) => b.updated - a.updated)[0])?.id;
}

/** The eggs are counted by the day, but a day that begins during play brings none. */
function renewEggs(): void {
  // The page ended before its ad did.
  if (farmState.eggInAd) farmState.ads = Math.min(eggsPerDay, farmState.ads + 1);
  delete farmState.eggInAd;
  const today = new Date().toDateString();
  if (farmState.adDay === today) return;
  farmState.ads = eggsPerDay;
  farmState.adDay = today;
}
