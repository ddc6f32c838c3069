// Every browser carries a secret key in a cookie that no script can read. By it the farms know whose they are.
import { createHash, randomBytes } from 'node:crypto';
import type { IncomingMessage, ServerResponse } from 'node:http';

const cookieName = 'farmer';
/** The longest that browsers allow, in seconds; counted anew at each visit. */
const life = 400 * 24 * 3600;
const keyForm = /^[\w-]{43}$/;

/** The name that belongs to the browser's key, from which nobody finds the key. Empty when it has none. */
export function knownBrowser(request: IncomingMessage): string {
  const key = keyOf(request);
  return key ? nameOf(key) : '';
}

/** Gives the browser a key, or longer life to the one that it has. */
export function giveKey(request: IncomingMessage, response: ServerResponse): string {
  const key = keyOf(request) ?? randomBytes(32).toString('base64url');
  response.setHeader('Set-Cookie', `${cookieName}=${key}; Path=/; Max-Age=${life}; HttpOnly; ${reach(request)}`);
  return nameOf(key);
}

/** Portals show the game inside of their own pages; there only encrypted cookies come along. */
function reach({ headers }: IncomingMessage): string {
  const isEncrypted = headers['x-forwarded-proto'] === 'https';
  return isEncrypted ? 'SameSite=None; Secure; Partitioned' : 'SameSite=Lax';
}

function keyOf({ headers }: IncomingMessage): string | undefined {
  const cookies = headers.cookie?.split('; ') ?? [];
  const keys = cookies
    .filter(cookie => cookie.startsWith(`${cookieName}=`))
    .map(cookie => cookie.slice(cookieName.length + 1));
  return keys.find(key => keyForm.test(key));
}

function nameOf(key: string): string {
  return createHash('sha256').update(key).digest('base64url');
}
