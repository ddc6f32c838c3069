// Who looks at the other farms, gives and makes friends: the player on his own farm, or a visitor with the farm he came from.
import { farmName, farmNameOf } from '../core/save/farmName';
import type { CloudUser } from '../core/save/farmSources';
import { session, signedIn } from '../core/save/session';
import { type FarmState, farmState } from '../core/save/state';

export interface Viewer {
  readonly user: CloudUser;
  /** The viewer's own farm; nothing while it has not been read. */
  readonly state: FarmState | null;
  /** What his farm is called. */
  readonly name: string;
}

/** Nothing while nobody is signed in, and while the farm that he plays isn't his account's. */
export function viewer(): Viewer | undefined {
  const user = session.visitId ? session.visitorUser : session.cloudSaveOn ? session.cloudUser : null;
  if (!user || !signedIn()) return undefined;
  const state = session.visitId ? session.visitorFarmState : farmState;
  return { user, state, name: session.visitId ? farmNameOf(state, user) : farmName() };
}
