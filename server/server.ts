// The game's own server: the built page today, and the place where the farms' server will answer.
import { createServer, type RequestListener, type Server } from 'node:http';
import { serveFolder } from './staticFiles';

/** Serves the built game; ready when the promise is. */
export async function startServer(folder: string, port: number): Promise<Server> {
  const server = createServer(await answerFor(folder));
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, resolve);
  });
  return server;
}

export async function answerFor(folder: string): Promise<RequestListener> {
  const serveFile = await serveFolder(folder);
  return (request, response) => {
    if (serveFile(request, response)) return;
    // Every page asks for the farms. That there are none yet is no mistake for which a browser should write an error.
    const asksForFarms = request.method === 'GET' && request.url?.startsWith('/api/');
    response.writeHead(asksForFarms ? 204 : 404, { 'Content-Type': 'text/plain; charset=utf-8' });
    response.end(asksForFarms ? undefined : 'Not found');
  };
}
