// Browsers send a player's cookie with whatever asks for our addresses, other sites' pages too. Those are turned away.
import { type Ask, Refusal, refuse } from './http';

/** Lets only our own page go on, and programs that are no browser. */
export function refuseOtherSites({ headers }: Ask): void {
  if (!isOwnPage(headers)) throw new Refusal(refuse(403, 'another site'));
}

function isOwnPage({ host, origin, accept, ...others }: Ask['headers']): boolean {
  const site = others['sec-fetch-site'];
  if (site !== undefined) return site === 'same-origin';
  // Without encryption browsers don't tell the site: then its address does, and a link that somebody follows shows by
  // what it hopes to find.
  if (accept?.includes('text/html')) return false;
  return origin === undefined || hostOf(origin) === (others['x-forwarded-host'] ?? host);
}

function hostOf(origin: string): string | undefined {
  return URL.canParse(origin) ? new URL(origin).host : undefined;
}
