// Who visits: heard from the cloud while the page shows somebody else's farm.
import type { CloudUser } from '../core/save/farmSources';

/** Reads the visitor's own farm, from which he gives and in which his friends stand. */
export async function onVisitorSignIn(_user: CloudUser | null): Promise<void> {}
