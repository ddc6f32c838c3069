// What every answer of the farms' server goes through: a request read once and safely, and an answer written once.
import type { IncomingHttpHeaders, IncomingMessage, ServerResponse } from 'node:http';

export interface Ask {
  readonly method: string;
  /** The address without its query, as it was sent. */
  readonly path: string;
  readonly headers: IncomingHttpHeaders;
  /** Who asks, as far as the network tells. */
  readonly address: string;
  /** The key that this browser was given with its first answer; no two have the same. */
  readonly browser: string;
  /** The body as text; more than `limit` bytes are refused. */
  readText(limit: number): Promise<string>;
}

export interface Answer {
  readonly status: number;
  /** Sent as JSON. */
  readonly body?: unknown;
  /** Runs when the answer has left whole, `lost` when it could not. */
  readonly sent?: () => Promise<unknown>;
  readonly lost?: () => Promise<unknown>;
}

/** Answers the requests of one concern; nothing for those that are none of its business. */
export type Route = (ask: Ask) => Promise<Answer> | undefined;

/** Ends the request with this answer, from however deep inside. */
export class Refusal extends Error {
  constructor(readonly answer: Answer) {
    super(`refused with ${answer.status}`);
  }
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
  throw new Refusal({ status: 400, body: { error: 'not an object' } });
}

export async function readText(request: IncomingMessage, limit: number): Promise<string> {
  const parts: Buffer[] = [];
  let length = 0;
  for await (const part of request as AsyncIterable<Buffer>) {
    length += part.length;
    if (length > limit) throw new Refusal({ status: 413, body: { error: 'too large' } });
    parts.push(part);
  }
  return Buffer.concat(parts).toString('utf8');
}

export function send(response: ServerResponse, { status, body, sent, lost }: Answer): void {
  const text = body === undefined ? '' : JSON.stringify(body);
  response.once('close', () => {
    const done = response.writableFinished ? sent : lost;
    done?.().catch(error => console.error('After an answer:', error));
  });
  response.writeHead(status, {
    'Content-Type': 'application/json; charset=utf-8',
    'Content-Length': Buffer.byteLength(text),
    'Cache-Control': 'no-store',
  });
  response.end(text);
}
