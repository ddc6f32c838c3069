// The farm of a signed-in player: which copy of it is played, and what happens when somebody signs in or out.
import { pageStorage } from '../../../base/storage';
import { togglePanel } from '../../front/hud';
import { showToast } from '../../front/messages';
import { hasTabNote, leaveTabNote } from '../tabNotes';
import { adoptState, farmScore } from './adoptState';
import { publishShowcase } from './cloudSave';
import { readDeviceCopy } from './deviceCopy';
import { type CloudUser, type FarmCloud, farmSources } from './farmSources';
import { leavePage } from './leavePage';
import { farmKey, session } from './session';
import { farmState, newFarmState, setFarmState } from './state';
import { within } from './within';

const startLimitMs = 5000;
const readLimitMs = 6000;
const publishDelayMs = 3000;

/** Lays the account's farm over the one that the load has found so far. Without an account that one stays. */
export async function loadAccountFarm(): Promise<void> {
  if (!session.demoId) session.cloudModule = await loadCloud();
  const cloud = session.cloudModule;
  if (cloud?.cloudOn()) {
    session.cloudReady = (await within(startLimitMs, cloud.startCloud(onSignIn))) ?? false;
    if (session.cloudUser) await chooseAccountFarm(cloud, session.cloudUser);
  }
  const foreign = isForeignFarm();
  if (foreign) leaveForeignFarm();
  const user = session.cloudUser;
  if (user && !session.cloudSaveOn && (foreign || farmScore(farmState) === 0)) startAccountFarm(user);
}

async function loadCloud(): Promise<FarmCloud | null> {
  try {
    return (await farmSources.loadCloud?.()) ?? null;
  } catch {
    return null;
  }
}

/** The furthest of the browser's copy, the cloud's (which wins a tie) and a server farm that the account owns. */
async function chooseAccountFarm(cloud: FarmCloud, user: CloudUser): Promise<void> {
  const key = accountKey(user);
  let best = adoptState(readDeviceCopy(key));
  let bestScore = best ? farmScore(best) : -1;

  const answer = await within(readLimitMs, cloud.loadCloudFarm(user.uid));
  session.cloudCopyLoaded = answer !== undefined;
  const stored = adoptState(answer?.state);
  if (stored && farmScore(stored) >= bestScore) {
    best = stored;
    bestScore = farmScore(stored);
  }

  const ownFarm = session.serverFarmLoaded && isOwner(user);
  if (ownFarm && farmScore(farmState) > bestScore) {
    best = farmState;
    bestScore = farmScore(farmState);
  }

  if (!best || !(stored || ownFarm || bestScore > 0)) return;
  setFarmState(best);
  session.farmName = answer?.name || (ownFarm && session.farmName) || accountFarmName(user);
  openAccount(user, ownFarm);
}

/** From now on the farm is saved to the account. Only a server farm that the account owns is saved there too. */
function openAccount(user: CloudUser, ownFarm: boolean): void {
  session.accountSaveKey = accountKey(user);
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
  session.farmName = '';
  pageStorage.removeItem(farmKey('current'));
  if (session.cloudUser) return;
  session.accountSaveKey = farmKey('guest');
  const own = adoptState(readDeviceCopy(session.accountSaveKey));
  if (own) setFarmState(own);
}

function startAccountFarm(user: CloudUser): void {
  setFarmState(newFarmState());
  session.farmName = accountFarmName(user);
  openAccount(user, false);
  setTimeout(publishShowcase, publishDelayMs, true);
}

function onSignIn(user: CloudUser | null): void {
  const before = session.cloudUser?.uid;
  session.cloudUser = user;
  if (session.loadDone && user?.uid !== before) changeAccount(user);
}

/** Somebody has signed in or out during play. */
async function changeAccount(user: CloudUser | null): Promise<void> {
  if (!user) return leavePage();
  const stored = await session.cloudModule?.loadCloudFarm(user.uid).catch(() => null);
  if (stored || isOwner(user) || isForeignFarm() || farmScore(farmState) === 0) {
    // An account that always answers after the load would have the page load anew for ever.
    if (!session.cloudReady && hasTabNote('late-account')) return;
    if (!session.cloudReady) leaveTabNote('late-account');
    leaveTabNote('autoplay');
    return leavePage();
  }
  session.cloudSaveOn = false;
  togglePanel('accP', false);
  showToast('👤 Conta conectada! Agora escolha: levar esta fazenda ou começar uma nova');
}

function isOwner({ email }: CloudUser): boolean {
  return session.serverFarmId !== null && email !== '' && session.farmOwnerEmail === email;
}

/** The server farm belongs to an account that is not the signed-in one. */
function isForeignFarm(): boolean {
  const { serverFarmId, farmOwnerEmail, cloudUser } = session;
  return serverFarmId !== null && farmOwnerEmail !== '' && cloudUser?.email !== farmOwnerEmail;
}

function accountKey(user: CloudUser): string {
  return farmKey(`cloud-${user.uid}`);
}

function accountFarmName(user: CloudUser): string {
  return `${user.name} · fazenda`;
}
