// The viewer's own farm, out of which he gives and in which his friends stand: the one that is played or, during a visit, the
// copy that his account keeps.
import { parseJson } from '../../base/records';
import { pageStorage } from '../../base/storage';
import { accountCopyKey, isFromEarlierAccount } from '../core/save/accountCopy';
import { adoptState, farmScore } from '../core/save/adoptState';
import { adoptName, farmNameOf } from '../core/save/farmName';
import { type CloudUser, type FarmCloud, farmSources } from '../core/save/farmSources';
import { areApart, isNewerCopy, markPlayed } from '../core/save/newerCopy';
import { saveOnDevice, saveOnline } from '../core/save/saveFarm';
import { isKeptOnline, session } from '../core/save/session';
import { type FarmState, farmState } from '../core/save/state';
import { within } from '../core/save/within';

const patienceMs = 12_000;

export type Kept =
  | 'kept'
  /** The change didn't want to happen: nothing was written. */
  | 'unchanged'
  /** The farm can't be had, or no place takes it. */
  | 'failed';

/** Says whether it has changed anything. */
type Change = (farm: FarmState) => boolean;

interface OwnFarm {
  readonly cloud: FarmCloud;
  readonly state: FarmState;
}

/** The last change during a visit that still runs: each builds on what the one before it has written. */
let lastChange: Promise<unknown> = Promise.resolve();

/** Changes the viewer's own farm and saves it wherever it is kept, before it says so. The played farm changes at once. */
export function changeOwnFarm(change: Change): Promise<Kept> {
  if (!session.visitId) return changePlayedFarm(change);
  const kept = lastChange.then(() => changeFromAfar(change));
  lastChange = kept.catch(() => {});
  return kept;
}

async function changePlayedFarm(change: Change): Promise<Kept> {
  if (!change(farmState)) return 'unchanged';
  if (!saveOnDevice(true)) return 'failed';
  return !isKeptOnline() || (await within(patienceMs, saveOnline())) ? 'kept' : 'failed';
}

/** Another tab or device may have played on since the visit began: what is written is always the newest farm, changed. */
async function changeFromAfar(change: Change): Promise<Kept> {
  const user = session.visitorUser;
  const own = user && (await within(patienceMs, findOwnFarm(user)));
  if (!own) return 'failed';
  const { cloud, state } = own;
  session.visitorFarmState = state;
  if (!change(state)) return 'unchanged';
  markPlayed(state);
  const saving = cloud.saveCloudFarm(user, farmNameOf(state, user), state, farmScore(state)).then(() => true);
  if (!(await within(patienceMs, saving))) return 'failed';
  pageStorage.setItem(accountCopyKey(user), JSON.stringify(state));
  if (session.visitorUser?.uid === user.uid) session.visitorFarmState = state;
  return 'kept';
}

/** Reads the visitor's own farm. False when it couldn't be read; an account without a farm has none to read. */
export async function readVisitorFarm(user: CloudUser): Promise<boolean> {
  const own = await within(patienceMs, findOwnFarm(user));
  if (session.visitorUser?.uid !== user.uid) return false;
  if (own) session.visitorFarmState = own.state;
  return own !== undefined;
}

/** The newer of the account's copy and this browser's; null where the account has no farm yet, or he has to choose it. */
async function findOwnFarm(user: CloudUser): Promise<OwnFarm | null> {
  const cloud = await farmSources.loadCloud?.();
  if (!cloud) return null;
  const answer = await cloud.loadCloudFarm(user.uid);
  const stored = adoptState(answer?.state);
  const here = adoptState(parseJson(pageStorage.getItem(accountCopyKey(user))));
  if (stored && here && isFromEarlierAccount(user) && areApart(stored, here)) return null;
  const state = stored && here ? (isNewerCopy(stored, here) ? stored : here) : (stored ?? here);
  if (state) adoptName(state, answer?.name);
  return state && { cloud, state };
}
