// What saving farms costs: as fast as the server takes them, beside a bare server that only writes the same bytes to a
// file, and a thousand players at their usual pace.
import { type ChildProcess, fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { median, percentile } from './figures';
import { makePlayers, type Save } from './savingPlayers';

const rounds = 3;
const crowd = { players: 64, seconds: 4 } as const;
const usual = { players: 1000, saves: 3, everyMs: 8000 } as const;
const stateBytes = 60_000;
/** So many saves before anything is measured. */
const warmUp = 2000;

type Kind = 'farms' | 'bare';

interface Figures {
  /** Milliseconds of each save. */
  readonly waits: readonly number[];
  readonly perSecond: number;
  /** The share of one core. */
  readonly load: number;
}

/**
 * The goal is only printed beside the figures; nothing here compares the two.
 */
type Row = [what: string, goal: string, read: (figures: Figures) => number];

const rushRows: Row[] = [
  ['saves a second', 'half', ({ perSecond }) => perSecond],
  ['wait: median (ms)', '', ({ waits }) => median(waits)],
  ['  longest', '', ({ waits }) => Math.max(...waits)],
];
const usualRows: Row[] = [
  ['load of one core (%)', '25', ({ load }) => 100 * load],
  ['wait: median (ms)', '', ({ waits }) => median(waits)],
  ['  99th percentile', '', ({ waits }) => percentile(waits, 99)],
  ['  longest', '', ({ waits }) => Math.max(...waits)],
];

export async function benchServer(): Promise<void> {
  const rushes: Record<Kind, Figures[]> = { farms: [], bare: [] };
  // In turns, so that whatever else the machine does meets both.
  for (let round = 0; round < rounds; round++) {
    for (const kind of ['farms', 'bare'] as const) rushes[kind].push(await measure(kind, crowd.players, rush));
  }
  // Picks each server's round with the most saves a second, and that round's waits come with it,
  // even if another round had shorter ones. Farms stand first, as in the heading that `print`
  // writes.
  const best = [rushes.farms, rushes.bare].map(all => all.reduce((a, b) => (a.perSecond > b.perSecond ? a : b)));
  print(`Saves of 60 kB, ${crowd.players} at a time; the best of ${rounds} rounds`, rushRows, best);
  const paces = [await measure('farms', usual.players, playOn), await measure('bare', usual.players, playOn)];
  print(`${usual.players} players who save every ${usual.everyMs / 1000} s`, usualRows, paces);
}

function print(title: string, rows: readonly Row[], columns: readonly Figures[]): void {
  console.log(`\n${title}\n\n${''.padEnd(30)}${'farms'.padStart(10)}${'bare'.padStart(10)}${'goal'.padStart(8)}`);
  for (const [what, goal, read] of rows) {
    const cells = columns.map(figures => read(figures).toFixed(1).padStart(10));
    console.log(what.padEnd(30) + cells.join('') + goal.padStart(8));
  }
}

/** Everybody saves again as soon as he is answered. */
async function rush(save: Save): Promise<number[]> {
  const waits: number[] = [];
  const end = performance.now() + 1000 * crowd.seconds;
  // The clock is read only before a save: one that began in time is still awaited and counted, and
  // `measure` divides by the time that really passed.
  while (performance.now() < end) waits.push(await save());
  return waits;
}

/** Everybody saves in his own moment. */
async function playOn(save: Save, player: number): Promise<number[]> {
  // Spreads the first saves evenly over one interval: player 500 of 1000 begins after 8000 * 500 /
  // 1000 = 4000 ms.
  await pause((usual.everyMs * player) / usual.players);
  const waits: number[] = [];
  while (waits.length < usual.saves) {
    const wait = await save();
    waits.push(wait);
    // Takes the wait off the pause, so that saves begin about 8 s apart: after a wait of 200 ms it
    // pauses for 7800. The last save has its pause too, which counts in the duration.
    await pause(Math.max(0, usual.everyMs - wait));
  }
  return waits;
}

/** Lets them save on a server of their own. */
async function measure(
  kind: Kind,
  players: number,
  play: (save: Save, player: number) => Promise<number[]>,
): Promise<Figures> {
  const folder = await mkdtemp(join(tmpdir(), 'saves-'));
  const server = fork(fileURLToPath(new URL('savingServer.ts', import.meta.url)), [kind, folder]);
  try {
    // The first message is taken as the port, so this has to come before any question about
    // processor time.
    const port = await answerOf(server);
    const saves = makePlayers(players, port, longState());
    // Goes in whole rounds: 64 players need 32 of them, which makes 2048 saves, and 1000 players
    // need two. The processor time is first read afterwards, so this work stays out of the load.
    for (let done = 0; done < warmUp; done += players) await Promise.all(saves.map(save => save()));
    const usedBefore = await processorTime(server);
    const start = performance.now();
    // `map` also passes the index, which `playOn` takes as the player's number and `rush` ignores.
    const waits = (await Promise.all(saves.map(play))).flat();
    const duration = performance.now() - start;
    const load = ((await processorTime(server)) - usedBefore) / duration;
    return { waits, perSecond: (1000 * waits.length) / duration, load };
  } finally {
    server.kill('SIGKILL');
    // The folder is removed only once the process has ended and can no longer write into it, also
    // when measuring failed.
    await once(server, 'exit');
    await rm(folder, { recursive: true });
  }
}

function processorTime(server: ChildProcess): Promise<number> {
  // Answers don't tell which question they belong to, so only one may be open at a time.
  server.send('');
  return answerOf(server);
}

async function answerOf(server: ChildProcess): Promise<number> {
  const [answer] = await once(server, 'message');
  return Number(answer);
}

/** A farm that has been played for long. */
function longState(): string {
  const built: Record<string, string> = {};
  const state = { coins: 12345, zones: ['0,-1'], helpers: 8, stats: {}, built };
  // `built` is part of `state`, so the text grows with each batch of 50 and passes the limit by
  // less than one batch. Spot 45 gets the key "5,45:20"; as `next` itself is in the key, none
  // repeats.
  for (let spot = 0; JSON.stringify(state).length < stateBytes; spot += 50) {
    for (let next = spot; next < spot + 50; next++) built[`${next % 40},${next}:20`] = 'melancia';
  }
  return JSON.stringify(state);
}
