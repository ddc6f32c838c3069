// Finds the farm to play, and the copy of it that has come furthest.
import { parseJson } from '../../../base/records';
import { pageStorage } from '../../../base/storage';
import { loadAccountFarm } from './accountFarm';
import { adoptState, farmScore } from './adoptState';
import { readDeviceCopy } from './deviceCopy';
import { farmSources, type ServerFarm, type ServerFarmEntry } from './farmSources';
import { leavePage } from './leavePage';
import { pushServerFarm } from './serverSave';
import { chooseFarm, farmKey, hostStore, session, storeSaveKey } from './session';
import { shortenWaits } from './shortenWaits';
import { farmState, hasProgress, newFarmState, setFarmState } from './state';
import { findVisitedFarm } from './visitedFarm';

/** The farm to go to when the one asked for does not exist. */
export const mainFarmId = 'lunavis-farm';

const eggsPerDay = 3;
const pushDelayMs = 1500;

/** Fills `farmState`. False when the page is on its way to another farm: then nothing is to be built. */
export async function loadFarm(): Promise<boolean> {
  chooseFarm();
  setFarmState(newFarmState());
  if (session.visitId) {
    await loadVisitedFarm(session.visitId);
  } else {
    playCopy(readDeviceCopy(session.localSaveKey));
    playCopy(storeCopy());
    if (session.serverFarmId && !(await loadServerFarm(session.serverFarmId))) return false;
    await loadAccountFarm();
  }
  session.loadDone = true;
  shortenWaits(farmState);
  renewEggs();
  return true;
}

function playCopy(record: unknown): void {
  const state = adoptState(record);
  if (state) setFarmState(state);
}

/** Never compared with the browser's copy: it comes from where the player played last. */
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
    session.farmName = farm.name || id;
  }
  farmState.activePet = -1;
  farmState.bag = [];
}

/** False when the server doesn't know the farm, and the page goes to one that it knows. */
async function loadServerFarm(id: string): Promise<boolean> {
  const answer = await farmSources.server.read(id);
  if (answer.kind === 'farm') {
    session.serverFarmLoaded = true;
    takeServerFarm(answer.farm);
  } else {
    session.serverSaveOff = true;
    // What was played here is not left behind for somebody else's farm.
    if (answer.kind === 'unknown' && !hasProgress(farmState) && (await goToKnownFarm(id))) return false;
  }
  session.farmName ||= id;
  return true;
}

function takeServerFarm({ name, owner, rev, state }: ServerFarm): void {
  session.farmName = name;
  session.farmOwnerEmail = owner;
  session.serverRev = rev;
  const stored = adoptState(state);
  if (!stored) return;
  if (farmScore(stored) >= farmScore(farmState)) setFarmState(stored);
  else setTimeout(pushServerFarm, pushDelayMs, true, true);
}

async function goToKnownFarm(unknownId: string): Promise<boolean> {
  const id = pickFarm((await farmSources.server.list()) ?? []);
  if (!id || id === unknownId) return false;
  pageStorage.setItem(farmKey('current'), id);
  leavePage(`farm=${encodeURIComponent(id)}`);
  return true;
}

function pickFarm(farms: readonly ServerFarmEntry[]): string | undefined {
  if (farms.some(farm => farm.id === mainFarmId)) return mainFarmId;
  return [...farms].sort((a, b) => b.updated - a.updated)[0]?.id;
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
