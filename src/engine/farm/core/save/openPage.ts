// The way to the next page.
import { session } from './session';

/** Loads the page anew, at the address with this query when one is given. Nothing of this page is saved any more. */
export function openPage(query?: string): void {
  session.leaving = true;
  if (query === undefined) location.reload();
  else location.assign(`${location.pathname}?${query}`);
}
