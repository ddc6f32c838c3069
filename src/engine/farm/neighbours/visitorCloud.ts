// The players' accounts while the page shows somebody else's farm: who visits may be signed in, or sign in here.
import { type CloudUser, farmSources } from '../core/save/farmSources';
import { session } from '../core/save/session';
import { within } from '../core/save/within';

const patienceMs = 8000;

/** Whether the accounts can be had, as soon as that is known. */
export let visitorCloud: Promise<boolean> | undefined;

/** Whether it is clear by now who visits, or that nobody will tell. */
export let isVisitorKnown = false;

/** Once for each page: every start adds one more who is told of the visitor. */
export function startVisitorCloud(tellVisitor: (user: CloudUser | null) => void): void {
  if (visitorCloud) return;
  visitorCloud = start(tellVisitor).catch(() => false);
  within(patienceMs, visitorCloud).then(() => {
    isVisitorKnown = true;
  });
}

async function start(tellVisitor: (user: CloudUser | null) => void): Promise<boolean> {
  session.cloudModule = (await farmSources.loadCloud?.()) ?? null;
  return (await session.cloudModule?.startCloud(tellVisitor)) ?? false;
}
