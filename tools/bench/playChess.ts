// Plays chess against the computer in the built page, and finds what the frames cost in which it thinks.
import type { Browser } from 'playwright-core';
import type { ChessMatch } from '../../src/engine/boardgames/chess/chessMatch';
import { paintNothing } from './playLevel';

/** Answers of the computer. */
const answers = 12;

const thinkingMark = 'thinking';

interface PlayedWindow {
  __game: { readonly state: string; readonly module?: ChessMatch };
}

/** In microseconds. */
interface TraceEvent {
  readonly name: string;
  readonly tid: number;
  readonly ts: number;
  readonly dur?: number;
  /** For how much of `dur` the thread really worked. */
  readonly tdur?: number;
}

/** The milliseconds for which each frame's script worked, however busy the machine was with other things. */
export async function chessFrames(browser: Browser, address: string): Promise<number[]> {
  const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
  await context.addInitScript(paintNothing);
  await context.addInitScript(markThinking, thinkingMark);
  const page = await context.newPage();
  await page.goto(`${address}?level=tabuleiro&shots`);
  await page.waitForFunction(() => (window as unknown as PlayedWindow).__game?.state === 'playing');
  await browser.startTracing(page, { categories: ['devtools.timeline', 'blink.user_timing'] });
  await page.evaluate(() => {
    const match = (window as unknown as PlayedWindow).__game.module;
    if (!match) throw new Error('There is no chess here.');
    Object.assign(match.set, { mode: 'ai', level: 'hard', team: 1, clock: 0 });
    match.startMatch();
  });
  for (let answer = 0; answer < answers; answer++) {
    await page.waitForFunction(() => {
      const match = (window as unknown as PlayedWindow).__game.module;
      return match && !match.busy && !match.aiPending;
    });
    const goesOn = await page.evaluate(() => {
      const match = (window as unknown as PlayedWindow).__game.module;
      const move = match?.legal[Math.floor(match.legal.length / 2)];
      if (!match || !move || match.phase !== 'play') return false;
      match.play(move);
      return true;
    });
    if (!goesOn) break;
  }
  const trace = await browser.stopTracing();
  await context.close();
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(trace.toString());
  const marks = traceEvents.filter(({ name }) => name === thinkingMark);
  return traceEvents
    .filter(({ name }) => name === 'FireAnimationFrame')
    .filter(({ dur = 0, tid, ts }) => marks.some(mark => mark.tid === tid && mark.ts >= ts && mark.ts <= ts + dur))
    .map(({ tdur = 0 }) => tdur / 1000);
}

/** Runs in the page before its own scripts. */
function markThinking(mark: string): void {
  const request = window.requestAnimationFrame;
  window.requestAnimationFrame = frame =>
    request(time => {
      if ((window as unknown as PlayedWindow).__game?.module?.aiPending) performance.mark(mark);
      frame(time);
    });
}
