// What a farm is called. Its record says it, so the name goes wherever the farm goes; what servers are told beside it is
// always read from here.
import { isGivenName, shownName } from '../../neighbours/farmNames';
import type { CloudUser } from './farmSources';
import { session } from './session';
import { type FarmState, farmState } from './state';

/** The farm on this page; empty on a visit to one that couldn't be had. */
export function farmName(): string {
  if (session.visitId) return farmState.farmName ?? '';
  return farmNameOf(farmState, session.cloudSaveOn ? session.cloudUser : null);
}

/** Until its player has named it, an account's farm is called after him. */
export function farmNameOf(farm: FarmState | null, user: CloudUser | null): string {
  const name = farm?.farmName ?? '';
  if (user?.name && isGivenName(name)) return `${user.name} · fazenda`;
  return name || 'Minha fazenda';
}

/** The player has chosen the name himself. */
export function isFarmNamed(): boolean {
  return !isGivenName(farmState.farmName ?? '');
}

/** A record that doesn't know its name yet gets the one that was kept beside it. */
export function adoptName(farm: FarmState, name: unknown): void {
  farm.farmName ||= shownName(name) || undefined;
}
