// Starts the game's server, says where the game is, and ends it when it is told to.
import type { AddressInfo } from 'node:net';
import { fileURLToPath } from 'node:url';
import { buildFolder } from '../tools/game.js';
import { dataFolder as data } from './dataFolder';
import { startServer } from './server';
import { explainTrouble } from './startTrouble';
import { stopServer } from './stop';

/** Milliseconds. */
const longestEnd = 900;

const { PORT, HOST, DATABASE_URL, DATABASE_TOKEN } = process.env;
const port = Number(PORT || 4173);
const host = HOST || undefined;
const folder = fileURLToPath(new URL(`../${buildFolder}`, import.meta.url));

try {
  const server = await startServer(folder, port, { folder: data, url: DATABASE_URL, token: DATABASE_TOKEN }, host);
  const stop = (): void => {
    stopServer(server);
    // What a disk or another server still holds up by then was promised to nobody.
    setTimeout(() => process.exit(), longestEnd).unref();
  };
  // Whoever starts it may tell it more than once; it finishes all the same.
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, stop);
  console.log(`The game is at http://${host ?? 'localhost'}:${(server.address() as AddressInfo).port}`);
} catch (error) {
  console.error(explainTrouble(error, { port, host, data, url: DATABASE_URL }));
  process.exitCode = 1;
}
