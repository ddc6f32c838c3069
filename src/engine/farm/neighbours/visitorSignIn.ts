// Who visits: heard from the cloud while the page shows somebody else's farm.
import { askWhereFarmBelongs } from '../core/save/accountFarm';
import type { CloudUser } from '../core/save/farmSources';
import { session } from '../core/save/session';
import { element, togglePanel } from '../front/hud';
import { resumeGift } from './gifts';
import { readVisitorFarm } from './ownFarm';

/** Reads the visitor's own farm, from which he gives and in which his friends stand. */
export async function onVisitorSignIn(user: CloudUser | null): Promise<void> {
  if (session.visitorUser?.uid !== user?.uid) session.visitorFarmState = null;
  session.visitorUser = user;
  if (!user) return;
  const isRead = await readVisitorFarm(user);
  const hasSignedInHere = element('accP').classList.contains('on');
  togglePanel('accP', false);
  if (hasSignedInHere && isRead && !session.visitorFarmState) askWhereFarmBelongs();
  resumeGift();
}
