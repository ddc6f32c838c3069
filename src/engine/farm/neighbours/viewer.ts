// Who looks at the other farms, gives and makes friends: the player on his own farm, or a visitor with the farm he came from.
import type { CloudUser } from '../core/save/farmSources';
import { session } from '../core/save/session';
import { type FarmState, farmState } from '../core/save/state';

export interface Viewer {
  readonly user: CloudUser;
  /** The viewer's own farm; nothing while it has not been read. */
  readonly state: FarmState | null;
  /** The name of his farm, else his own. */
  readonly name: string;
}

/** Nothing while nobody is signed in. */
export function viewer(): Viewer | undefined {
  const user = session.visitId ? session.visitorUser : session.cloudUser;
  if (!user) return undefined;
  const name = (session.visitId ? session.visitorFarmName : session.farmName) || user.name;
  return { user, state: session.visitId ? session.visitorFarmState : farmState, name };
}
