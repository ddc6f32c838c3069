// The game's own server: the built page today, and the place where the farms' server will answer.
import { createServer, type Server } from 'node:http';
import { serveFolder } from './staticFiles';

/** Serves the built game; ready when the promise is. */
export async function startServer(folder: string, port: number): Promise<Server> {
  const serveFile = await serveFolder(folder);
  const server = createServer((request, response) => {
    if (serveFile(request, response)) return;
    response.writeHead(404, { 'Content-Type': 'text/plain; charset=utf-8' });
    response.end('Not found');
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, resolve);
  });
  return server;
}
