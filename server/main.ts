// Starts the game's server and says where the game is.
import { fileURLToPath } from 'node:url';
import { buildFolder } from '../tools/game.js';
import { startServer } from './server';

const port = Number(process.env.PORT ?? 4173);
const folder = fileURLToPath(new URL(`../${buildFolder}`, import.meta.url));
const data = process.env.DATA ?? fileURLToPath(new URL('../data', import.meta.url));

try {
  await startServer(folder, port, { folder: data });
  console.log(`The game is at http://localhost:${port}`);
} catch (error) {
  const inUse = error instanceof Error && 'code' in error && error.code === 'EADDRINUSE';
  console.error(inUse ? `Port ${port} is taken: name another one in PORT.` : error);
  process.exit(1);
}
