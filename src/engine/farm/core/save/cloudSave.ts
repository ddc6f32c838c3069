// Keeps the account's copy of the farm up to date, and the public copy that friends visit.
import { pageStorage } from '../../../base/storage';
import { showToast } from '../../front/messages';
import { farmScore } from './adoptState';
import type { CloudUser, FarmCloud } from './farmSources';
import { pace } from './pace';
import { giveWay } from './serverSave';
import { session } from './session';
import { farmState } from './state';

const isShowcaseDue = pace(60_000);
const isCloudDue = pace(10_000);

let showcaseRefusedShown = false;

/** Writes both copies, each no more often than it may be, unless `force`. Only the account's own farm has them. */
export function publishShowcase(force: boolean): void {
  const account = openAccount();
  if (!account) return;
  if (isShowcaseDue(force)) {
    account.cloud.savePublic(account.user, session.farmName, farmState).catch(showcaseRefused);
  }
  if (!session.saveBlocked && isCloudDue(force)) saveAccountFarm().catch(cloudRefused);
}

/** Writes the account's copy at once; false where the farm belongs to no account. */
export async function saveAccountFarm(): Promise<boolean> {
  const account = openAccount();
  await account?.cloud.saveCloudFarm(account.user, session.farmName, farmState, farmScore(farmState));
  return account !== undefined;
}

function openAccount(): { cloud: FarmCloud; user: CloudUser } | undefined {
  const { cloudModule: cloud, cloudUser: user, cloudSaveOn, cloudCopyLoaded, leaving } = session;
  return cloud && user && cloudSaveOn && cloudCopyLoaded && !leaving ? { cloud, user } : undefined;
}

function showcaseRefused(error: unknown): void {
  console.warn('vitrine recusada', error);
  if (!isForbidden(error) || showcaseRefusedShown) return;
  showcaseRefusedShown = true;
  showToast('⚠️ Sua fazenda não aparece para os amigos: publique as regras novas no Firebase');
}

/** The cloud refuses a copy that is older than its own. Other failures end with a later save. */
function cloudRefused(error: unknown): void {
  if (!isForbidden(error) || session.saveBlocked || session.leaving) return;
  pageStorage.removeItem(session.accountSaveKey);
  giveWay('🔄 Sua fazenda avançou em outro aparelho: carregando a mais nova…');
}

function isForbidden(error: unknown): boolean {
  return error instanceof Object && 'code' in error && error.code === 'permission-denied';
}
