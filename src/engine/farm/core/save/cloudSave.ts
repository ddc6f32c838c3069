// Keeps the account's copy of the farm up to date, and the public copy that friends visit.
import { pageStorage } from '../../../base/storage';
import { showToast } from '../../front/messages';
import { isFromEarlierAccount } from './accountCopy';
import { tellWatchers } from './accountWatchers';
import { adoptState, farmScore } from './adoptState';
import { farmName } from './farmName';
import type { CloudUser, FarmCloud } from './farmSources';
import { areApart, isNewerCopy } from './newerCopy';
import { pace } from './pace';
import { isAway } from './presence';
import { giveWay } from './serverSave';
import { session } from './session';
import { type FarmState, farmState, hasProgress } from './state';
import { within } from './within';

const isShowcaseDue = pace(60_000);
/** While nobody is here, somebody may play elsewhere: then the cloud's copy is looked at before each write. */
const isCloudDue = pace(() => (isAway() ? 60_000 : 10_000));

/** So long after the cloud was last heard of, the farm may be played on another device. */
const trustMs = 30_000;
const readLimitMs = 6000;
/** After so long without an answer the farm counts as not taken. */
const writeLimitMs = 20_000;

let heardAt = Number.NEGATIVE_INFINITY;
/** The farm was begun while nobody knew whether the account has one. */
let isStandIn = false;
let showcaseRefusedShown = false;

interface Account {
  readonly cloud: FarmCloud;
  readonly user: CloudUser;
}

/** Writes both copies, each no more often than it may be, unless `force`. Only the account's own farm has them. */
export function publishShowcase(force: boolean): void {
  const account = openAccount();
  if (!account) return;
  if (isHeardOf() && isShowcaseDue(force)) {
    account.cloud.savePublic(account.user, farmName(), farmState).catch(showcaseRefused);
  }
  // What fails is made good by a later save.
  if (isCloudDue(force)) saveAccountFarm().catch(() => {});
}

/** Writes the account's copy at once; false where the farm belongs to no account, or has gone on on another device. */
export async function saveAccountFarm(): Promise<boolean> {
  const account = openAccount();
  if (!account || (!isHeardOf() && (await findReplaced(account)) === undefined)) return false;
  try {
    await write(account);
  } catch (error) {
    if (!isForbidden(error)) throw error;
    // The cloud refuses a copy that has come less far. But it may be the newer one: after an open page earned on by itself.
    const replaced = await findReplaced(account);
    if (replaced === undefined) return false;
    if (farmScore(replaced) <= farmScore(farmState)) throw error;
    await account.cloud.deleteCloudFarm(account.user.uid);
    await write(account);
  }
  return true;
}

async function write({ cloud, user }: Account): Promise<void> {
  const late = setTimeout(noteFailure, writeLimitMs, true);
  try {
    await cloud.saveCloudFarm(user, farmName(), farmState, farmScore(farmState));
    heardAt = Date.now();
    noteFailure(false);
  } catch (error) {
    noteFailure(true);
    throw error;
  } finally {
    clearTimeout(late);
  }
}

/** The player reads whether his account has the farm. */
function noteFailure(fails: boolean): void {
  if (session.cloudFails === fails) return;
  session.cloudFails = fails;
  tellWatchers();
}

/** The cloud told what it keeps for the account. */
export function noteCloudCopy(): void {
  heardAt = Date.now();
  if (session.cloudCopyLoaded) return;
  session.cloudCopyLoaded = true;
  tellWatchers();
}

/** Nothing is written over the account's farm before the player has chosen between it and this one. */
export function askWhichFarm(stored: FarmState): void {
  session.otherFarm = stored;
  session.cloudSaveOn = false;
  tellWatchers();
}

/** The account plays a new farm because the cloud didn't answer: whatever it keeps goes before that one. */
export function noteStandIn(): void {
  isStandIn = true;
}

function isHeardOf(): boolean {
  // After a clock was set back, nothing would else be looked at for as long.
  return session.cloudCopyLoaded && Math.abs(Date.now() - heardAt) < trustMs;
}

function openAccount(): Account | undefined {
  const { cloudModule: cloud, cloudUser: user, cloudSaveOn, leaving, saveBlocked } = session;
  if (!cloud || !user || !cloudSaveOn || leaving || saveBlocked || cloud.needsSignIn()) return undefined;
  return { cloud, user };
}

/**
 * The copy that this farm may take the place of; null when there is none, and undefined when it is the newer one, which the
 * page then loads, or can't be read.
 */
async function findReplaced({ cloud, user }: Account): Promise<FarmState | null | undefined> {
  const answer = await within(readLimitMs, cloud.loadCloudFarm(user.uid));
  if (answer === undefined) noteFailure(true);
  if (answer === undefined || openAccount()?.user.uid !== user.uid) return undefined;
  const stored = adoptState(answer?.state);
  if (stored && isFromEarlierAccount(user) && areApart(stored, farmState)) {
    askWhichFarm(stored);
    return undefined;
  }
  if (!stored || !(isStandIn ? hasProgress(stored) : isNewerCopy(stored, farmState))) {
    isStandIn = false;
    noteCloudCopy();
    return stored;
  }
  pageStorage.setItem(session.accountSaveKey, JSON.stringify(stored));
  giveWay('🔄 Sua fazenda avançou em outro aparelho: carregando a mais nova…');
  return undefined;
}

function showcaseRefused(error: unknown): void {
  console.warn('vitrine recusada', error);
  if (!isForbidden(error) || showcaseRefusedShown) return;
  showcaseRefusedShown = true;
  showToast('⚠️ Sua fazenda não aparece para os amigos: publique as regras novas no Firebase');
}

function isForbidden(error: unknown): boolean {
  return error instanceof Object && 'code' in error && error.code === 'permission-denied';
}
