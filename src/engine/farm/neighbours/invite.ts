// The link by which friends find the player's farm.
import { desktopShell, inPhoneApp } from '../../base/shells';
import { farmName } from '../core/save/farmName';
import { saveFarm } from '../core/save/saveFarm';
import { isSafeOnline, session } from '../core/save/session';
import { showToast } from '../front/messages';
import { nameText } from './farmNames';
import { accountFarm } from './neighbourList';

/** Others can visit the farm, at the address of this page. */
export function canInvite(): boolean {
  return isSafeOnline() && !inPhoneApp() && !desktopShell();
}

/** Hands the link to the device, or to the clipboard where the device shares nothing. */
export async function inviteFriends(): Promise<void> {
  // Who comes at once sees it as it is.
  saveFarm(true);
  const url = visitAddress();
  if (await share(url)) return;
  try {
    await navigator.clipboard.writeText(url);
    showToast('🔗 Link copiado: mande para os seus amigos!');
  } catch {
    prompt('🔗 Copie o link e mande para os seus amigos:', url);
  }
}

/** False where the device can't. Who changes his mind has seen that it can. */
async function share(url: string): Promise<boolean> {
  try {
    await navigator.share({ title: nameText(farmName(), 'Minha fazenda'), url });
    return true;
  } catch (error) {
    return error instanceof DOMException && error.name === 'AbortError';
  }
}

function visitAddress(): string {
  const { cloudSaveOn, cloudUser, serverFarmId } = session;
  const id = cloudSaveOn && cloudUser ? accountFarm + cloudUser.uid : (serverFarmId ?? '');
  return `${location.origin}${location.pathname}?visit=${encodeURIComponent(id)}`;
}
