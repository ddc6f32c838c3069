// For tests: a server with an empty database, and browsers that have opened its page.
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startServer } from './server';
import { stopServer } from './stop';

export interface Reply {
  readonly status: number;
  // Each test knows what it has asked for.
  // biome-ignore lint/suspicious/noExplicitAny: see above
  readonly body: any;
}

/**
 * `path` is what follows `/api/`. A string goes out as it is, anything else as JSON, and undefined
 * sends no body.
 */
export type AskServer = (method: string, path: string, body?: unknown, headers?: HeadersInit) => Promise<Reply>;

export interface TestFarms {
  readonly folder: string;
  readonly address: string;
  /** Somebody opens the page; gives how his browser then asks. */
  visit(): Promise<AskServer>;
  /** An account called `<name>@example.com`, and the header that proves it. */
  signUp(name: string): Promise<{ readonly uid: string; readonly proof: HeadersInit }>;
  /**
   * Keeps the folder and the port, so `address` still holds and what the server stored in the
   * folder is there again.
   */
  restart(): Promise<void>;
  stop(): Promise<void>;
}

export const testPage = '<!doctype html><script>start()</script><script src="game.js"></script>';

export async function startFarms(): Promise<TestFarms> {
  const folder = await mkdtemp(join(tmpdir(), 'farms-'));
  await writeFile(join(folder, 'index.html'), testPage);
  // With port 0 the system picks a free one, which is read back below.
  let server = await startServer(folder, 0, { folder });
  const { port } = server.address() as AddressInfo;
  const address = `http://localhost:${port}`;
  let visits = 0;
  return {
    folder,
    address,
    async visit() {
      const page = await fetch(address);
      // Only `name=value` of the first cookie goes back, without its attributes; if the page sets
      // none, this is an empty string.
      const [cookie = ''] = page.headers.getSetCookie()[0]?.split(';') ?? [];
      // The last number counts up from 0, so each visit names another address; up to the 256th it
      // is a valid one.
      const home = { cookie, 'X-Forwarded-For': `203.0.113.${visits++}` };
      // What the test gives comes last and wins over a header spelt the same. It has to be a plain
      // object: spreading a `Headers` instance adds nothing.
      return (method, path, body, headers) => ask(address, method, path, body, { ...home, ...headers });
    },
    async signUp(name) {
      const body = JSON.stringify({ email: `${name}@example.com`, password: 'girassol' });
      const answer = await fetch(`${address}/identitytoolkit.googleapis.com/v1/accounts:signUp`, {
        method: 'POST',
        body,
      });
      const { localId, idToken } = await answer.json();
      return { uid: localId, proof: { Authorization: `Bearer ${idToken}` } };
    },
    async restart() {
      await stopServer(server);
      // The closures share this variable, so that `stop` ends the new server and not the first.
      server = await startServer(folder, port, { folder });
    },
    async stop() {
      await stopServer(server);
      await rm(folder, { recursive: true });
    },
  };
}

async function ask(address: string, method: string, path: string, body: unknown, headers: HeadersInit): Promise<Reply> {
  const text = typeof body === 'string' || body === undefined ? body : JSON.stringify(body);
  const response = await fetch(`${address}/api/${path}`, { method, headers, body: text });
  // An answer that isn't JSON, an empty one too, makes the call reject.
  return { status: response.status, body: await response.json() };
}
