// Serves the files of one folder: each compressed when it is first asked for, cached for ever where the name holds the
// content's hash.
import { readdir, readFile } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join, relative, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { pageHeaders } from './pageHeaders';

const types: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.glb': 'model/gltf-binary',
  '.fbx': 'application/octet-stream',
  '.ogg': 'audio/ogg',
  '.woff2': 'font/woff2',
};

const compressible = new Set(['.html', '.js', '.css', '.json', '.webmanifest', '.svg', '.glb', '.fbx']);

/** The build writes the content's hash into the names below this folder. */
const hashedFolder = 'assets/';

interface StoredFile {
  readonly plain: Buffer;
  readonly headers: Readonly<Record<string, string>>;
  readonly isPage: boolean;
  readonly isCompressible: boolean;
  /** By their encoding. */
  readonly packed: Map<string, Promise<Buffer>>;
}

const packGzip = promisify(gzip);
const packBrotli = promisify(brotliCompress);

/** The best first. They work beside the server's thread; somebody waits for them, so they don't try for the last percent. */
const packers: readonly [encoding: string, pack: (plain: Buffer) => Promise<Buffer>][] = [
  ['br', plain => packBrotli(plain, { params: { [constants.BROTLI_PARAM_QUALITY]: 7 } })],
  ['gzip', plain => packGzip(plain)],
];

async function storeFile(folder: string, name: string): Promise<StoredFile> {
  const plain = await readFile(join(folder, name));
  const ending = extname(name);
  const isPage = ending === '.html';
  const headers = {
    'Content-Type': types[ending] ?? 'application/octet-stream',
    'Cache-Control': name.startsWith(hashedFolder) ? 'public, max-age=31536000, immutable' : 'no-cache',
    'X-Content-Type-Options': 'nosniff',
    Vary: 'Accept-Encoding',
    ...(isPage && pageHeaders(plain.toString('utf8'))),
  };
  return { plain, headers, isPage, isCompressible: compressible.has(ending), packed: new Map() };
}

export type Handler = (request: IncomingMessage, response: ServerResponse) => boolean;

/**
 * Reads a folder into memory and gives a handler that answers for its files; false means "not mine". `greet` may add to
 * the answer for a page.
 */
export async function serveFolder(
  folder: string,
  greet?: (request: IncomingMessage, response: ServerResponse) => unknown,
): Promise<Handler> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true });
  const files = new Map<string, StoredFile>();
  await Promise.all(
    entries
      .filter(entry => entry.isFile())
      .map(async entry => {
        const name = relative(folder, join(entry.parentPath, entry.name)).split(sep).join('/');
        files.set(name, await storeFile(folder, name));
      }),
  );

  return (request, response) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') return false;
    const name = fileName(request.url ?? '/');
    const file = name === undefined ? undefined : files.get(name);
    if (!file) return false;
    if (file.isPage) greet?.(request, response);
    sendFile(file, request, response).catch(() => response.destroy());
    return true;
  };
}

async function sendFile(
  file: StoredFile,
  { method, headers }: IncomingMessage,
  response: ServerResponse,
): Promise<void> {
  const accepted = String(headers['accept-encoding'] ?? '').split(/[\s,;]+/);
  const [encoding, pack] = (file.isCompressible && packers.find(([name]) => accepted.includes(name))) || [];
  let body = file.plain;
  if (encoding && pack) {
    const packing = file.packed.get(encoding) ?? pack(file.plain);
    file.packed.set(encoding, packing);
    body = await packing;
  }
  response.writeHead(200, {
    ...file.headers,
    'Content-Length': body.length,
    ...(encoding && { 'Content-Encoding': encoding }),
  });
  response.end(method === 'HEAD' ? undefined : body);
}

/** The name that an address asks for; only names that were read at the start are ever served. */
function fileName(url: string): string | undefined {
  try {
    const path = decodeURIComponent(url.split('?', 1)[0] ?? '/').slice(1);
    return path === '' || path.endsWith('/') ? `${path}index.html` : path;
  } catch {
    return undefined;
  }
}
