// The farm of a signed-in player: which copy of it is played, and what happens when somebody signs in or out.
import { parseJson } from '../../../base/records';
import { pageStorage } from '../../../base/storage';
import { togglePanel } from '../../front/hud';
import { showToast } from '../../front/messages';
import { playing } from '../clock';
import { hasTabNote, leaveTabNote } from '../tabNotes';
import { accountCopyKey, isAccountCopyPlayed, isFromEarlierAccount, noteAddress } from './accountCopy';
import { tellWatchers } from './accountWatchers';
import { adoptState, farmScore } from './adoptState';
import { askWhichFarm, noteCloudCopy, noteStandIn, publishShowcase } from './cloudSave';
import { readDeviceCopy } from './deviceCopy';
import { showFarmAddress } from './farmIds';
import { adoptName } from './farmName';
import { type CloudUser, type FarmCloud, farmSources, type StoredFarm } from './farmSources';
import { leavePage } from './leavePage';
import { areApart, isNewerCopy } from './newerCopy';
import { farmKey, guestSaveKey, session } from './session';
import { type FarmState, farmState, hasProgress, newFarmState, setFarmState } from './state';
import { within } from './within';

const startLimitMs = 5000;
const readLimitMs = 6000;
/** So long the cloud may take while this device has the farm too. Saving later finds out which copy is the newer one. */
const shortReadLimitMs = 2000;
const publishDelayMs = 3000;

/** What the cloud keeps for an account: on its way, null when that is nothing, undefined when no answer came. */
interface Asked {
  readonly user: CloudUser;
  readonly farm: Promise<StoredFarm | null | undefined>;
}

let change = Promise.resolve();
let isOffered = false;

/** Finds out who is signed in and asks for his farm, so that it is on its way while the farm server answers. */
export async function askAccount(): Promise<Asked | undefined> {
  if (!session.demoId) session.cloudModule = await loadCloud();
  const cloud = session.cloudModule;
  if (!cloud?.cloudOn()) return undefined;
  session.cloudReady = (await within(startLimitMs, cloud.startCloud(onSignIn))) ?? false;
  return session.cloudUser ? askFor(cloud, session.cloudUser) : undefined;
}

/** Lays the account's farm over the one that the load has found so far. Without an account that one stays. */
export async function loadAccountFarm(asking: Promise<Asked | undefined>): Promise<void> {
  let asked = await asking;
  while (asked && !(await chooseAccountFarm(asked))) {
    // The cloud knows better than this browser who is signed in.
    const { cloudModule: cloud, cloudUser: user } = session;
    asked = cloud && user ? askFor(cloud, user) : undefined;
  }
  const foreign = isForeignFarm();
  if (foreign) leaveForeignFarm();
  const user = session.cloudUser;
  if (!user || session.cloudSaveOn || session.otherFarm) return;
  if (foreign || farmScore(farmState) === 0) startAccountFarm(user);
}

/** Ends when the farm has gone along with whoever signed in or out last. */
export function accountSettled(): Promise<void> {
  return change;
}

async function loadCloud(): Promise<FarmCloud | null> {
  try {
    return (await farmSources.loadCloud?.()) ?? null;
  } catch {
    return null;
  }
}

function askFor(cloud: FarmCloud, user: CloudUser): Asked {
  return { user, farm: within(readLimitMs, cloud.loadCloudFarm(user.uid)) };
}

/**
 * The newest of the device's copy, the cloud's and a server farm that the account owns. False when somebody else turns out to
 * be signed in.
 */
async function chooseAccountFarm({ user, farm }: Asked): Promise<boolean> {
  let best = adoptState(readDeviceCopy(accountCopyKey(user)));
  const answer = await (best ? within(shortReadLimitMs, farm) : farm);
  if (session.cloudUser?.uid !== user.uid) return false;
  if (answer !== undefined) noteCloudCopy();
  const stored = adoptState(answer?.state);
  if (best && stored && isFromEarlierAccount(user) && areApart(best, stored)) {
    playUndecided(best, stored, user);
    return true;
  }
  if (stored && (!best || isNewerCopy(stored, best))) best = stored;

  const ownFarm = session.serverFarmLoaded && isOwner(user);
  if (ownFarm && (!best || !isNewerCopy(best, farmState))) best = farmState;

  if (!best || !(stored || ownFarm || hasProgress(best))) return true;
  adoptName(best, answer?.name || (ownFarm && farmState.farmName));
  setFarmState(best);
  openAccount(user, ownFarm);
  return true;
}

/** The account has begun another farm, elsewhere: neither is written over the other before the player has chosen. */
function playUndecided(kept: FarmState, stored: FarmState, user: CloudUser): void {
  setFarmState(kept);
  openAccount(user, false);
  askWhichFarm(stored);
}

/** From now on the farm is saved to the account. Only a server farm that the account owns is saved there too. */
export function openAccount(user: CloudUser, ownFarm: boolean): void {
  noteAddress(user);
  session.accountSaveKey = accountCopyKey(user);
  session.cloudSaveOn = true;
  if (!ownFarm) leaveServer();
}

function leaveServer(): void {
  session.serverFarmId = null;
  session.serverSaveOff = true;
}

/** Somebody else's farm is not shown. Who has no account plays a farm of his own meanwhile, as a guest. */
function leaveForeignFarm(): void {
  leaveServer();
  setFarmState(newFarmState());
  pageStorage.removeItem(farmKey('current'));
  showFarmAddress();
  if (session.cloudUser) return;
  session.accountSaveKey = guestSaveKey();
  const own = adoptState(readDeviceCopy(session.accountSaveKey));
  if (own) setFarmState(own);
}

function startAccountFarm(user: CloudUser): void {
  setFarmState(newFarmState());
  if (!session.cloudCopyLoaded) noteStandIn();
  openAccount(user, false);
  setTimeout(publishShowcase, publishDelayMs, true);
}

function onSignIn(user: CloudUser | null): void {
  const before = session.cloudUser?.uid;
  session.cloudUser = user;
  if (!session.loadDone) return;
  if (user?.uid !== before) {
    // What is played here is none of the new user's.
    session.cloudSaveOn = false;
    session.otherFarm = null;
    change = changeAccount(user);
  } else if (playing && session.cloudModule?.needsSignIn()) {
    showToast('🔑 Entre de novo na sua conta, em ⚙️: por enquanto, a fazenda fica salva só neste aparelho');
  }
  tellWatchers();
}

/** Somebody has signed in or out during play. */
async function changeAccount(user: CloudUser | null): Promise<void> {
  if (!user) return leavePage();
  const cloud = session.cloudModule;
  const stored = cloud && (await within(readLimitMs, cloud.loadCloudFarm(user.uid)));
  if (session.cloudUser?.uid !== user.uid) return;
  if (stored || isAccountCopyPlayed() || isOwner(user) || isForeignFarm() || farmScore(farmState) === 0) {
    // An account that always answers after the load would have the page load anew for ever.
    if (!session.cloudReady && hasTabNote('late-account')) return;
    if (!session.cloudReady) leaveTabNote('late-account');
    return openAccountFarm();
  }
  // The account's own farm may be left in this browser only.
  const kept = adoptState(parseJson(pageStorage.getItem(accountCopyKey(user))));
  session.otherFarm = kept && hasProgress(kept) ? kept : null;
  togglePanel('accP', false);
  // The start screen has the choice beside its buttons.
  if (playing) offerAccount();
}

/** Asks who is signed in, once on each page, where the farm belongs that he plays without his account. */
export function offerAccount(): void {
  if (isOffered || !session.cloudUser || session.cloudSaveOn) return;
  isOffered = true;
  askWhereFarmBelongs();
}

/** Asks it whenever he wants something that needs his account. The question names the farm as it is called by now. */
export function askWhereFarmBelongs(): void {
  tellWatchers();
  togglePanel('keepP', true);
}

/** Loads the page anew, and goes on with the account's farm. A page that nobody looks at waits with that. */
export function openAccountFarm(): Promise<void> {
  if (!document.hidden) leaveTabNote('autoplay');
  return leavePage();
}

function isOwner({ email }: CloudUser): boolean {
  return session.serverFarmId !== null && email !== '' && session.farmOwnerEmail === email;
}

/** The farm belongs to an account that is not the signed-in one. */
export function isForeignFarm(): boolean {
  const { accountSaveKey, serverFarmId, farmOwnerEmail, cloudUser } = session;
  if (isAccountCopyPlayed()) return !cloudUser || accountSaveKey !== accountCopyKey(cloudUser);
  return serverFarmId !== null && farmOwnerEmail !== '' && cloudUser?.email !== farmOwnerEmail;
}
