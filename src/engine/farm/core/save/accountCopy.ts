// Where this browser keeps an account's farm: under the id that the account had first, and found by its address ever after.
// Where a server has lost its accounts, players sign up anew with the same address, and get other ids.
import { pageStorage } from '../../../base/storage';
import { textHash } from '../../../base/textHash';
import type { CloudUser } from './farmSources';
import { farmKey, session } from './session';

const prefix = 'cloud-';

export function accountCopyKey(user: CloudUser): string {
  return farmKey(prefix + firstId(user));
}

/** From now on whoever signs in with this address finds the farm that is kept here. */
export function noteAddress(user: CloudUser): void {
  if (user.email) pageStorage.setItem(addressKey(user.email), firstId(user));
}

/** The farm that is kept here may be that of an earlier account with the same address. */
export function isFromEarlierAccount(user: CloudUser): boolean {
  return firstId(user) !== user.uid;
}

/** The page plays a farm that this browser keeps for an account. */
export function isAccountCopyPlayed(): boolean {
  return session.accountSaveKey.startsWith(farmKey(prefix));
}

function firstId({ uid, email }: CloudUser): string {
  return (email && pageStorage.getItem(addressKey(email))) || uid;
}

/** Others who use this browser read no address there. */
function addressKey(email: string): string {
  const hash = textHash(email.trim().toLowerCase()).map(part => part.toString(36));
  return farmKey(`address-${hash.join('-')}`);
}
