// What every answer of the farms' server goes through: a request read once and safely, and an answer written once.
import type { IncomingHttpHeaders, IncomingMessage, ServerResponse } from 'node:http';
import { logFailure } from './log';

export interface Ask {
  readonly method: string;
  /** The address without its query, as it was sent. */
  readonly path: string;
  readonly headers: IncomingHttpHeaders;
  /** Who asks, as far as the network tells. */
  readonly address: string;
  /** What this browser is known by, and nobody else can say. Empty until a new one brings its first farm. */
  readonly browser: string;
  /** The body as text; more than `limit` bytes are refused. */
  readText(limit: number): Promise<string>;
}

export interface Answer {
  readonly status: number;
  /** Sent as JSON; a `JsonText` is it already. */
  readonly body?: unknown;
  /** Runs when the answer has left whole, `lost` when it could not. */
  readonly sent?: () => Promise<unknown>;
  readonly lost?: () => Promise<unknown>;
}

export class JsonText {
  readonly parts: readonly (string | Buffer)[];

  constructor(...parts: (string | Buffer)[]) {
    this.parts = parts;
  }
}

/** Answers the requests of one concern; nothing for those that are none of its business. */
export type Route = (ask: Ask) => Promise<Answer> | undefined;

/** Ends the request with this answer, from however deep inside. */
export class Refusal extends Error {
  constructor(readonly answer: Answer) {
    super(`refused with ${answer.status}`);
  }
}

export function refuse(status: number, error: string): Answer {
  return { status, body: { error } };
}

/** A body as an object; anything else is refused. */
export async function readJson(ask: Ask, limit: number): Promise<Record<string, unknown>> {
  const text = await ask.readText(limit);
  try {
    const value: unknown = JSON.parse(text);
    if (typeof value === 'object' && value !== null && !Array.isArray(value)) return value as Record<string, unknown>;
  } catch {
    // Refused below.
  }
  throw new Refusal(refuse(400, 'not an object'));
}

/** Bytes of all bodies that are under way. Who sends many and ends none must not take the whole memory. */
const mostUnderWay = 500_000_000;
let underWay = 0;

export async function readText(request: IncomingMessage, limit: number): Promise<string> {
  const tooLarge = refuse(413, 'too large');
  if (Number(request.headers['content-length']) > limit) throw new Refusal(tooLarge);
  const parts: Buffer[] = [];
  let length = 0;
  // The connection has to stay for the answer that tells of the refusal.
  try {
    for await (const part of request.iterator({ destroyOnReturn: false }) as AsyncIterable<Buffer>) {
      length += part.length;
      underWay += part.length;
      if (length > limit) throw new Refusal(tooLarge);
      if (underWay > mostUnderWay) throw new Refusal(refuse(503, 'too much at once'));
      parts.push(part);
    }
    return Buffer.concat(parts).toString('utf8');
  } finally {
    underWay -= length;
  }
}

export function send(response: ServerResponse, { status, body, sent, lost }: Answer): void {
  const finish = (): void => {
    const done = response.writableFinished ? sent : lost;
    done?.().catch(error => logFailure('after an answer', error));
  };
  if (response.closed) {
    // Who asked has gone before there was an answer.
    finish();
    return;
  }
  response.once('close', finish);
  const parts = body instanceof JsonText ? body.parts : body === undefined ? [] : [JSON.stringify(body)];
  response.writeHead(status, {
    'Content-Type': 'application/json; charset=utf-8',
    'Content-Length': parts.reduce((length, part) => length + Buffer.byteLength(part), 0),
    'Cache-Control': 'no-store',
    'X-Content-Type-Options': 'nosniff',
  });
  for (const part of parts) response.write(part);
  response.end();
}
