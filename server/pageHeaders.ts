// What a browser is told about a page: where its parts may come from, and who may show it.
import { createHash } from 'node:crypto';
import { gameHosts } from './outsideHosts';

/** The scripts that stand in the page itself. */
const inlineScripts = /<script(?![^>]*\ssrc=)[^>]*>([\s\S]*?)<\/script>/g;

export function pageHeaders(html: string, hosts = gameHosts): Record<string, string> {
  const scripts = [...html.matchAll(inlineScripts)].map(([, script = '']) => `'sha256-${hash(script)}'`);
  const policy: Readonly<Record<string, readonly string[]>> = {
    'default-src': ["'self'"],
    'script-src': ["'self'", ...scripts, ...hosts.scripts],
    // Elements carry styles of their own, which say where they stand.
    'style-src': ["'self'", "'unsafe-inline'"],
    // Small files come with the program, as text, and pictures and sounds out of models as blobs.
    'img-src': ["'self'", 'data:', 'blob:'],
    'media-src': ["'self'", 'data:', 'blob:'],
    'font-src': ["'self'", 'data:'],
    'connect-src': ["'self'", 'data:', 'blob:', ...hosts.requests],
    'frame-src': ["'self'", ...hosts.frames],
    'worker-src': ["'self'", 'data:', 'blob:'],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'form-action': ["'self'"],
    // Portals show the game inside of their own pages, and so does an editor on this machine.
    'frame-ancestors': ["'self'", 'https:', 'http://localhost:*'],
  };
  return {
    // Each browser gets its own key with the page.
    'Cache-Control': 'private, no-cache',
    'Content-Security-Policy': Object.entries(policy)
      .map(([what, places]) => [what, ...places].join(' '))
      .join('; '),
    'Referrer-Policy': 'strict-origin-when-cross-origin',
  };
}

function hash(script: string): string {
  return createHash('sha256').update(script.replaceAll('\r\n', '\n')).digest('base64');
}
