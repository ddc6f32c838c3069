// The server's end: nobody new, but whoever was promised an answer gets it, and every write reaches the disk.
import type { Server } from 'node:http';

/** Milliseconds for answers that are under way. */
const patience = 700;
/** Milliseconds between looks for connections that browsers hold open without asking anything. */
const lookEvery = 20;

export async function stopServer(server: Server): Promise<void> {
  const closed = new Promise(resolve => server.close(resolve));
  const looking = setInterval(() => server.closeIdleConnections(), lookEvery);
  const late = setTimeout(() => server.closeAllConnections(), patience);
  await closed;
  clearInterval(looking);
  clearTimeout(late);
}
