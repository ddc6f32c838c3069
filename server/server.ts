// The game's own server: the built page, the farm server, and the players' accounts.
import { createServer, type IncomingMessage, type RequestListener, type Server, type ServerResponse } from 'node:http';
import type { Socket } from 'node:net';
import { askerAddress } from './askerAddress';
import { giveKey, knownBrowser } from './browserKey';
import { openCloud } from './cloud/cloudRoutes';
import { farmRoutes } from './farms/farmRoutes';
import { type Answer, type Ask, Refusal, type Route, readText, refuse, send } from './http';
import { logFailure } from './log';
import { serveFolder } from './staticFiles';
import { type Database, type DatabasePlace, openDatabase } from './store/database';

/** Milliseconds. */
const patience = {
  /** For the next request on a connection: players save their farms every 8 seconds. */
  keepAliveTimeout: 20_000,
  /** For a whole request, on the slowest line. */
  requestTimeout: 60_000,
} as const;
/** Milliseconds after which a connection is closed on which nothing moves, as when somebody never takes his answer. */
const longestStandstill = 120_000;

/** Serves the built game; ready when the promise is. Without a place for its data it only knows files. */
export async function startServer(folder: string, port: number, data?: DatabasePlace, host?: string): Promise<Server> {
  const database = data && (await openDatabase(data));
  try {
    const routes = data && database ? await openRoutes(database, data.url ? undefined : data.folder) : [];
    const server = createServer(patience, await answerFor(folder, routes));
    server.timeout = longestStandstill;
    server.once('close', () => database?.close());
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject);
      server.listen(port, host, resolve);
    });
    return server;
  } catch (error) {
    await database?.close();
    throw error;
  }
}

async function openRoutes(database: Database, folder: string | undefined): Promise<Route[]> {
  const cloud = await openCloud(database, folder);
  return [...farmRoutes(database, cloud.findBearer), ...cloud.routes];
}

/** Answers with the folder's files, and with what the routes know. */
export async function answerFor(folder: string, routes: readonly Route[] = []): Promise<RequestListener> {
  const serveFile = await serveFolder(folder, routes.length > 0 ? giveKey : undefined);
  /** The end of the last answer on each connection. */
  const answered = new WeakMap<Socket, Promise<unknown>>();
  return async (request, response) => {
    if (serveFile(request, response)) return;
    // Browsers ask for one thing after the other on a connection. Of who sends a thousand requests at once each waits until
    // the one before has its answer, and others had their chance.
    const before = answered.get(request.socket);
    answered.set(request.socket, new Promise(resolve => response.once('close', () => setImmediate(resolve))));
    await before;
    const ask = readAsk(request, response);
    const answering = findAnswer(routes, ask);
    if (answering) {
      sendWhenReady(answering, ask, response);
      return;
    }
    // Every page asks for the farms. That there are none is no mistake for which a browser should write an error.
    const asksForFarms = ask.method === 'GET' && ask.path.startsWith('/api/');
    response.writeHead(asksForFarms ? 204 : 404, { 'Content-Type': 'text/plain; charset=utf-8' });
    response.end(asksForFarms ? undefined : 'Not found');
  };
}

function findAnswer(routes: readonly Route[], ask: Ask): Promise<Answer> | undefined {
  try {
    for (const route of routes) {
      const answering = route(ask);
      if (answering) return answering;
    }
    return undefined;
  } catch (error) {
    return Promise.reject(error);
  }
}

async function sendWhenReady(answering: Promise<Answer>, ask: Ask, response: ServerResponse): Promise<void> {
  try {
    send(response, await answering.catch(error => failedAnswer(ask, error)));
  } catch (error) {
    logFailure(`${ask.method} ${ask.path}`, error);
    response.destroy();
  }
}

function readAsk(request: IncomingMessage, response: ServerResponse): Ask {
  const { method = 'GET', url = '/', headers } = request;
  return {
    method,
    path: url.split('?', 1)[0] ?? '/',
    headers,
    address: askerAddress(request),
    // Pages bring the key. Other sites can send us a form, to which browsers add no key but from which they would take a
    // new one in place of their own; no form can write a farm.
    browser: knownBrowser(request) || (method === 'PUT' ? giveKey(request, response) : ''),
    readText: limit => readText(request, limit),
  };
}

function failedAnswer({ method, path }: Ask, error: unknown): Answer {
  if (error instanceof Refusal) return error.answer;
  // Whoever left in the middle of a request misses no answer.
  const hasLeft = error instanceof Error && 'code' in error && error.code === 'ECONNRESET';
  if (!hasLeft) logFailure(`${method} ${path}`, error);
  return refuse(500, 'failed');
}
