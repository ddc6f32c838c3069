// Who visits: heard from the cloud while the page shows somebody else's farm.
import { farmName } from '../core/save/farmName';
import type { CloudUser } from '../core/save/farmSources';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { togglePanel } from '../front/hud';
import { openGiftDialog, tellFarmless } from './gifts';
import { readVisitorFarm } from './ownFarm';

/** Reads the visitor's own farm, from which he gives and in which his friends stand. */
export async function onVisitorSignIn(user: CloudUser | null): Promise<void> {
  if (session.visitorUser?.uid !== user?.uid) session.visitorFarmState = null;
  session.visitorUser = user;
  if (!user) return;
  const isRead = await readVisitorFarm(user);
  togglePanel('accP', false);
  // Whom he wanted to give something before he was asked to sign in.
  if (!session.giftAfterSignIn || !session.visitId) return;
  session.giftAfterSignIn = false;
  if (isRead && !session.visitorFarmState) tellFarmless();
  else openGiftDialog(session.visitId, farmName(), farmState.wish);
}
