// Draws the sheets of the figures that games load, and with --sheet shows all of them, enlarged, and each cast at a glance.

import { type ChildProcess, fork } from 'node:child_process';
import { availableParallelism } from 'node:os';
import { layer } from '../canvas';
import { writeFile } from '../files';
import { encodePng } from '../png';
import { contactSheet } from '../sheet';
import { casts } from './casts/index';
import type { Glimpse } from './contacts';
import type { Order, Refusal } from './drawOne';

/**
 * `only` picks figures by a part of their key or of their cast's name; `zoom` counts only together
 * with `sheet`.
 */
export interface FigureOptions {
  only?: string;
  sheet?: boolean;
  zoom?: number;
}

export async function drawFigures({ only = '', sheet = false, zoom = 3 }: FigureOptions): Promise<void> {
  const orders = casts.flatMap(({ name, folder, figures }) =>
    figures
      .filter(({ key }) => (key.includes(only) || name.includes(only)) && (sheet || folder))
      .map(({ key }): Order => ({ cast: name, key, zoom: sheet ? zoom : undefined })),
  );
  const glimpses = await drawAll(orders);
  console.log(`${glimpses.filter(Boolean).length} figures drawn`);
  if (!sheet) return;
  for (const name of new Set(orders.map(({ cast }) => cast))) {
    const path = `.cache/sheets/figures/${name}.png`;
    // Orders and glimpses share their indices, so i leads from a figure to its picture; refused
    // figures have none and are left out.
    const pictures = orders.flatMap(({ cast, key }, i) => {
      const glimpse = glimpses[i];
      if (cast !== name || !glimpse) return [];
      const { width, height, pixels } = glimpse;
      // Pixels lie line by line: at width 10, (3, 2) is pixel 23.
      const canvas = layer(width, height, page => page.fill((x, y) => pixels[y * width + x] ?? null));
      return [{ picture: { key }, canvas }];
    });
    writeFile(path, encodePng(contactSheet(pictures, 2)));
    console.log(path);
  }
}

/** On every core one process draws, and gets the next order when it is done with one. */
async function drawAll(orders: readonly Order[]): Promise<(Glimpse | undefined)[]> {
  const glimpses: (Glimpse | undefined)[] = [];
  // All workers pull from this one iterator, so no order is handed out twice. Results are stored
  // by index because they arrive in any order.
  const waiting = orders.entries();
  const work = async (): Promise<void> => {
    const artist = fork(new URL('drawOne.ts', import.meta.url));
    try {
      for (const [i, order] of waiting) glimpses[i] = await drawnBy(artist, order);
    } finally {
      // An open channel can keep the child process alive; one that has already died is no longer
      // connected.
      if (artist.connected) artist.disconnect();
    }
  };
  // With 8 cores and 3 orders, 3 processes start.
  await Promise.all(Array.from({ length: Math.min(availableParallelism(), orders.length) }, work));
  return glimpses;
}

/**
 * Takes the artist's next message as the answer, so an artist may have only one order open at a
 * time. A refusal resolves to undefined and lets the rest go on, while a process that exits before
 * answering rejects.
 */
function drawnBy(artist: ChildProcess, order: Order): Promise<Glimpse | undefined> {
  return new Promise((resolve, reject) => {
    const fail = (): void => reject(new Error(`${order.key} could not be drawn`));
    artist.once('exit', fail);
    artist.once('message', (answer: Glimpse | Refusal) => {
      // The process is used again, so its exit listeners would otherwise pile up with each order.
      artist.off('exit', fail);
      if (!('fault' in answer)) return resolve(answer);
      console.error(`${order.cast} ${order.key}: ${answer.fault}`);
      // The run continues to its end but still reports failure to the shell.
      process.exitCode = 1;
      resolve(undefined);
    });
    artist.send(order);
  });
}
