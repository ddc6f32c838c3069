// What a signed-in player chooses for the farm that he plays: to take it into his account, or to begin a new one there.
import { pageStorage } from '../../base/storage';
import { backendError, errorCode } from '../core/cloud/authMessages';
import { accountCopyKey, isAccountCopyPlayed } from '../core/save/accountCopy';
import { isForeignFarm, openAccount, openAccountFarm } from '../core/save/accountFarm';
import { tellWatchers } from '../core/save/accountWatchers';
import { adoptState, farmScore } from '../core/save/adoptState';
import { noteCloudCopy } from '../core/save/cloudSave';
import { isDeviceCopyRefused, writeDeviceCopy } from '../core/save/deviceCopy';
import { farmNameOf } from '../core/save/farmName';
import { type CloudUser, type FarmCloud, farmSources } from '../core/save/farmSources';
import { isCutOff, removeFarm } from '../core/save/leavePage';
import { contains, markPlayed, putAfter } from '../core/save/newerCopy';
import { stepBack } from '../core/save/otherTabs';
import { saveOnDevice, stampFarm } from '../core/save/saveFarm';
import { farmKey, openPage, saveKey, serverCopyKey, session } from '../core/save/session';
import { type FarmState, farmState, newFarmState } from '../core/save/state';
import { within } from '../core/save/within';
import { leaveTabNote } from '../core/tabNotes';
import { askConfirm } from '../front/hud';
import { showToast } from '../front/messages';

const answerLimitMs = 10_000;
/** Time to read that all went well. */
const toldMs = 900;

const underWay = '…';

/** Errors that leave open whether the account has got the farm. */
const unanswered = ['unavailable', 'unknown', 'deadline-exceeded'];

/** How it goes with the last choice, for the account box: messages don't show over the start screen. */
export let choiceNews = '';

/** A second press finds the first one under way. */
export function isChoosing(): boolean {
  return choiceNews === underWay;
}

/** Takes the farm that is played into the account. */
export function claimFarm(): Promise<void> {
  return choose('Não deu para salvar na conta: ', async (cloud, user) => {
    if (isForeignFarm()) return showToast('Esta fazenda já é de outra conta');
    const { otherFarm } = session;
    const stored = await readFarm(cloud, user);
    if (stored && !(otherFarm && contains(otherFarm, stored))) return openAccountFarm();
    // Another tab may have played on, or given the farm an id.
    if (stepBack()) return;
    stampFarm();
    if (otherFarm) putAfter(farmState, otherFarm);
    // The account would refuse one that has come less far.
    if (stored) await inTime(cloud.deleteCloudFarm(user.uid));
    const isOnServer = await claimOnServer(cloud, user);
    const saving = cloud.saveCloudFarm(user, farmNameOf(farmState, user), farmState, farmScore(farmState));
    const isTaken = await inTime(saving).then(
      () => true,
      error => {
        // The farm may have arrived. From here on it is the account's, and each later save sends it again.
        if (!unanswered.includes(errorCode(error))) throw error;
        return false;
      },
    );
    session.cloudFails = !isTaken;

    const guestKey = saveKey();
    // What is played until the page has loaded anew belongs to the account already.
    openAccount(user, isOnServer);
    noteCloudCopy();
    writeDeviceCopy(JSON.stringify(farmState));
    // Who plays here without the account begins anew, and other tabs don't go on with a second one.
    if (guestKey !== saveKey() && !isDeviceCopyRefused()) pageStorage.setItem(guestKey, JSON.stringify(newFarmState()));
    if (isTaken) showToast('☁️ Fazenda guardada na sua conta!');
    await new Promise(resolve => setTimeout(resolve, toldMs));
    return openAccountFarm();
  });
}

/** The account goes on with the player's other farm. */
export function takeOtherFarm(): Promise<void> {
  return choose('Não deu: ', async () => {
    const { otherFarm } = session;
    // What is played without the account stays in this browser.
    if (!otherFarm || !isAccountCopyPlayed()) return openAccountFarm();
    if (await isCutOff()) throw backendError('unavailable');
    putAfter(otherFarm, farmState);
    if (!removeFarm(otherFarm)) throw backendError('resource-exhausted');
    leaveTabNote('autoplay');
    openPage();
  });
}

/** Tells the farm server whose the farm is now; false when it keeps none, or doesn't take that in. */
async function claimOnServer(cloud: FarmCloud, user: CloudUser): Promise<boolean> {
  const { serverFarmId: id, serverRev: base } = session;
  if (!id) return false;
  const idToken = await inTime(cloud.idToken());
  const write = { name: farmNameOf(farmState, user), owner: user.email, base, force: true, state: farmState };
  const answer = await within(answerLimitMs, farmSources.server.write(id, write, idToken));
  if (answer?.kind === 'stored') session.serverRev = answer.rev;
  // Without an answer it may have arrived. The next page hears whose the farm is.
  else if (!session.serverFarmLoaded || (answer && answer.kind !== 'silent')) return false;
  session.farmOwnerEmail = user.email;
  session.serverSaveOff = false;
  return true;
}

/** Asks first: the account's farm is replaced. */
export function startNewCloudFarm(): void {
  if (session.cloudUser) askConfirm('Começar uma fazenda nova nesta conta?', beginAccountFarm);
}

/** Replaces the account's farm by a new one, wherever it is kept. */
export function beginAccountFarm(): Promise<void> {
  return choose('Não deu: ', async (cloud, user) => {
    if (!session.cloudSaveOn && (await readFarm(cloud, user))) return openAccountFarm();
    saveOnDevice(true);
    // Nothing of the old farm may be written from here on.
    session.leaving = true;
    try {
      await replaceFarm(cloud, user);
    } catch (error) {
      session.leaving = false;
      throw error;
    }
    leaveTabNote('autoplay');
    openPage();
  });
}

async function replaceFarm(cloud: FarmCloud, user: CloudUser): Promise<void> {
  // The new farm comes after the old one: no device brings that back.
  const state = { ...newFarmState(), playedOn: session.cloudSaveOn ? farmState.playedOn : undefined };
  markPlayed(state);
  const name = farmNameOf(state, user);
  await inTime(cloud.deleteCloudFarm(user.uid));
  await inTime(cloud.saveCloudFarm(user, name, state, 0));

  const { serverFarmId: id, farmOwnerEmail: owner } = session;
  if (id && session.cloudSaveOn) {
    await inTime(farmSources.server.write(id, { name, owner, reset: true, state })).catch(() => {});
    pageStorage.removeItem(serverCopyKey(id));
  }
  const key = accountCopyKey(user);
  pageStorage.removeItem(farmKey(`pos-${key}`));
  pageStorage.setItem(key, JSON.stringify(state));
}

/** Fails when the cloud can't tell: then nothing may be written over what it keeps. */
async function readFarm(cloud: FarmCloud, user: CloudUser): Promise<FarmState | null> {
  const stored = await inTime(cloud.loadCloudFarm(user.uid));
  return adoptState(stored?.state);
}

async function choose(failed: string, work: (cloud: FarmCloud, user: CloudUser) => unknown): Promise<void> {
  const { cloudModule: cloud, cloudUser: user } = session;
  if (!cloud || !user || isChoosing()) return;
  setNews(underWay);
  try {
    await work(cloud, user);
    setNews('');
  } catch (error) {
    const failure = `${failed}${errorCode(error) || 'erro'}`;
    setNews(failure);
    showToast(failure);
  }
}

function setNews(text: string): void {
  choiceNews = text;
  tellWatchers();
}

function inTime<T>(work: Promise<T>): Promise<T> {
  const late = new Promise<never>((_, reject) => {
    setTimeout(() => reject(backendError('unavailable')), answerLimitMs);
  });
  return Promise.race([work, late]);
}
