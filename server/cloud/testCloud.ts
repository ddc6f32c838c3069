// For tests: a server with an empty database, and players who use the client's own library, each on a device of his own.
import { mkdtemp, rm } from 'node:fs/promises';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { deleteApp, type FirebaseApp, initializeApp } from 'firebase/app';
import {
  type Auth,
  connectAuthEmulator,
  createUserWithEmailAndPassword,
  initializeAuth,
  inMemoryPersistence,
} from 'firebase/auth';
import { doc, type Firestore, initializeFirestore, setDoc, setLogLevel } from 'firebase/firestore/lite';
import { startServer } from '../server';
import { stopServer } from '../stop';

/**
 * A Firebase app stands behind each device, so signing in on one leaves the others signed out.
 */
export interface Device {
  readonly auth: Auth;
  readonly store: Firestore;
}

export interface Player extends Device {
  readonly uid: string;
  readonly email: string;
  write(path: string, fields: object): Promise<void>;
}

export interface TestCloud {
  readonly folder: string;
  openDevice(): Device;
  /** With an account called `<name>@example.com`. */
  signUp(name: string): Promise<Player>;
  /**
   * A string goes out untouched, so that a test can send broken JSON; any other body is
   * stringified. The answer has to be JSON, or the promise rejects.
   */
  ask(
    path: string,
    body: unknown,
    token?: string,
    from?: string,
  ): Promise<{ readonly status: number; readonly body: unknown }>;
  /**
   * Devices opened earlier go on working afterwards, since folder and port stay the same.
   */
  restart(): Promise<void>;
  stop(): Promise<void>;
}

export const password = 'girassol';

/** What stands before the paths of documents. */
export const root = 'projects/test/databases/(default)/documents';

export async function startCloud(): Promise<TestCloud> {
  // Refused requests are what the tests are about.
  setLogLevel('silent');
  const folder = await mkdtemp(join(tmpdir(), 'cloud-'));
  const pages = await mkdtemp(join(tmpdir(), 'pages-'));
  const apps: FirebaseApp[] = [];
  // Port 0 lets the system pick a free one. `restart` puts another server into this variable, and
  // `stop` ends whichever is there by then.
  let server = await startServer(pages, 0, { folder });
  const { port } = server.address() as AddressInfo;

  function openDevice(): Device {
    // Firebase tells apps apart by name. The count keeps names distinct within one cloud, the port
    // between clouds that run at once: `5000-0`, `5000-1`.
    const app = initializeApp({ apiKey: 'any', projectId: 'test', authDomain: '' }, `${port}-${apps.length}`);
    apps.push(app);
    const auth = initializeAuth(app, { persistence: inMemoryPersistence });
    connectAuthEmulator(auth, `http://localhost:${port}`, { disableWarnings: true });
    return { auth, store: initializeFirestore(app, { host: `localhost:${port}`, ssl: false }) };
  }

  return {
    folder,
    openDevice,
    async signUp(name) {
      const device = openDevice();
      const email = `${name}@example.com`;
      const { user } = await createUserWithEmailAndPassword(device.auth, email, password);
      // Without options `setDoc` replaces the whole document: fields left out of a second write
      // are gone.
      const write = (path: string, fields: object): Promise<void> => setDoc(doc(device.store, path), fields);
      return { ...device, uid: user.uid, email, write };
    },
    async ask(path, body, token, from = '198.51.100.1') {
      // A missing or empty token spreads to nothing, and the request then has no `Authorization`
      // header at all.
      const headers = { 'X-Forwarded-For': from, ...(token && { Authorization: `Bearer ${token}` }) };
      const text = typeof body === 'string' ? body : JSON.stringify(body);
      const response = await fetch(`http://localhost:${port}${path}`, { method: 'POST', headers, body: text });
      return { status: response.status, body: await response.json() };
    },
    async restart() {
      await stopServer(server);
      // The first port is asked for by number, because the devices are already connected to it.
      // The old server has to be stopped before, or the port would still be taken.
      server = await startServer(pages, port, { folder });
    },
    async stop() {
      // Apps end while their server still runs, and the folders go last, when no server uses them
      // any more.
      await Promise.all(apps.map(deleteApp));
      await stopServer(server);
      await Promise.all([folder, pages].map(path => rm(path, { recursive: true })));
    },
  };
}
