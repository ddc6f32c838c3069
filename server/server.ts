// The game's own server: the built page, the farm server, and the players' accounts.
import { createServer, type IncomingMessage, type RequestListener, type Server } from 'node:http';
import { openCloud } from './cloud/cloudRoutes';
import { farmRoutes } from './farms/farmRoutes';
import { type Ask, Refusal, type Route, readText, send } from './http';
import { serveFolder } from './staticFiles';
import { type DatabasePlace, openDatabase } from './store/database';

/** Serves the built game; ready when the promise is. Without a place for its data it only knows files. */
export async function startServer(folder: string, port: number, data?: DatabasePlace): Promise<Server> {
  const server = createServer(await answerFor(folder, data));
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, resolve);
  });
  return server;
}

export async function answerFor(folder: string, data?: DatabasePlace): Promise<RequestListener> {
  const serveFile = await serveFolder(folder);
  const routes = data ? await openRoutes(data) : [];
  return (request, response) => {
    if (serveFile(request, response)) return;
    const ask = readAsk(request);
    const answering = routes.reduce<ReturnType<Route>>((found, route) => found ?? route(ask), undefined);
    if (answering) {
      answering.then(
        answer => send(response, answer),
        error => send(response, error instanceof Refusal ? error.answer : { status: 500, body: { error: 'failed' } }),
      );
      return;
    }
    // Every page asks for the farms. That there are none is no mistake for which a browser should write an error.
    const asksForFarms = request.method === 'GET' && request.url?.startsWith('/api/');
    response.writeHead(asksForFarms ? 204 : 404, { 'Content-Type': 'text/plain; charset=utf-8' });
    response.end(asksForFarms ? undefined : 'Not found');
  };
}

async function openRoutes(data: DatabasePlace): Promise<Route[]> {
  const database = await openDatabase(data);
  const cloud = await openCloud(database, data.folder);
  return [...farmRoutes(database, cloud.readBearer), ...cloud.routes];
}

function readAsk(request: IncomingMessage): Ask {
  return {
    method: request.method ?? 'GET',
    path: (request.url ?? '/').split('?', 1)[0] ?? '/',
    headers: request.headers,
    address: request.socket.remoteAddress ?? '',
    browser: '',
    readText: limit => readText(request, limit),
  };
}
