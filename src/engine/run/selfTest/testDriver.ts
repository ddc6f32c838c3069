// Plays levels by their test routes: lists of short commands, each carried out by simulated keys.
import { campaignLevels } from '../../level/campaign';
import type { Engine } from '../engine';
import { runPercent } from '../play/collected';
import { frameRate, type SimSnapshot, sim } from './simulation';

export interface RouteResult {
  /** The level's id. */
  readonly id: string;
  readonly ok: boolean;
  readonly log: readonly string[];
  readonly stars?: string;
  readonly percent?: number;
}

type Side = 'left' | 'right';

export interface TestDriver {
  /** Places are along the screen, as the level is seen just now. */
  walk(u: number): void;
  jump(u: number): void;
  press(code: string): void;
  /** Lets itself be thrown up at `u`, and from the height `y` on steers for `u2`. */
  bounce(u: number, u2: number, y: number): void;
  /** Jumps from wall to wall up to a height. */
  climb(side: Side, y: number): void;
  dash(side: Side): void;
  route(lines: readonly string[]): RouteResult;
  /** Begins the level anew, and plays its own route. */
  run(): RouteResult;
  /** Does so with every level of the campaign. */
  runAll(): RouteResult[];
}

type Command = (...args: string[]) => void;

const arrows = { left: 'ArrowLeft', right: 'ArrowRight' };

/** Frames for which each command goes on at most. */
const patience = { walk: 900, jump: 300, bounce: 400, climb: 900, dash: 300 };

/** Frames for which the jump key stays down. */
const held = { jump: 0.45 * frameRate, bounce: 20, dash: 25 };

/** Units a second, faster than any jump. */
const thrown = 15;

export function restartForTest(engine: Engine): void {
  engine.loadDef(engine.def, engine.levelIndex);
  engine.startGame(true);
}

export function runInfo(engine: Engine): { stars: string; percent: number } {
  return { stars: `${engine.starsGot.size}/${engine.starsTotal}`, percent: runPercent(engine) };
}

export function createTestDriver(engine: Engine): TestDriver {
  const { player } = engine;
  const isPlaying = (): boolean => engine.state === 'playing';
  const wait = (seconds: number): SimSnapshot => sim(engine, seconds);
  const step = (keys: readonly string[], pressed: readonly string[] = []): void => {
    sim(engine, 1 / frameRate, keys, pressed);
  };
  const distance = (u: number): number => Math.abs(u - player.u(engine.view));
  const towards = (u: number, near = 0): string[] => {
    if (distance(u) <= near) return [];
    return [u > player.u(engine.view) ? arrows.right : arrows.left];
  };
  /** One frame after the other while the game is played, with the jump key pressed in the first. */
  const leap = (frames: number, keys: (i: number) => string[], isDone: (i: number) => boolean): void => {
    for (let i = 0; i < frames && isPlaying(); i++) {
      step(keys(i), i === 0 ? ['Space'] : []);
      if (isDone(i)) return;
    }
  };

  const walk = (u: number): void => {
    for (let i = 0; i < patience.walk && isPlaying() && distance(u) >= 0.15; i++) step(towards(u));
    wait(0.25);
  };

  const jump = (u: number): void => {
    const keys = (i: number): string[] => [...towards(u, 0.1), ...(i < held.jump ? ['Space'] : [])];
    leap(patience.jump, keys, i => i >= 6 && player.grounded);
    wait(0.2);
  };

  const press = (code: string): void => {
    step([], [code]);
    wait(0.6);
  };

  const bounce = (u: number, u2: number, y: number): void => {
    let flies = false;
    const keys = (i: number): string[] => {
      const goal = flies && player.y >= y ? u2 : u;
      return [...towards(goal, 0.1), ...(i < held.bounce ? ['Space'] : [])];
    };
    leap(patience.bounce, keys, () => {
      flies ||= player.vy > thrown;
      return flies && player.grounded && player.vy <= 0 && distance(u) > 0.6;
    });
    wait(0.3);
  };

  const climb = (side: Side, y: number): void => {
    const arrow = arrows[side];
    step([arrow, 'Space'], ['Space']);
    for (let i = 0; i < patience.climb && isPlaying(); i++) {
      if (player.y > y) {
        sim(engine, 0.5, [arrow]);
        break;
      }
      if (player.wallDir !== 0 && player.vy <= 1) step([arrow, 'Space'], ['Space']);
      else step(player.vy > 0 ? [arrow, 'Space'] : [arrow]);
    }
    wait(0.3);
  };

  const dash = (side: Side): void => {
    const keys = (i: number): string[] => (i < held.dash ? [arrows[side], 'Space'] : [arrows[side]]);
    leap(patience.dash, keys, i => i >= held.dash && player.grounded);
    wait(0.3);
  };

  const commands: ReadonlyMap<string, Command> = new Map<string, Command>([
    ['walk', u => walk(Number(u))],
    ['jump', u => jump(Number(u))],
    ['press', code => press(code)],
    ['wait', seconds => wait(Number(seconds))],
    ['bounce', (u, u2, y) => bounce(Number(u), Number(u2), Number(y))],
    ['climb', (side, y) => climb(readSide(side), Number(y))],
    ['dash', side => dash(readSide(side))],
  ]);

  const route = (lines: readonly string[]): RouteResult => {
    const log: string[] = [];
    for (const line of lines) {
      const [word = '', ...args] = line.trim().split(/\s+/);
      const command = commands.get(word);
      if (command) command(...args);
      else log.push(`?? comando desconhecido: ${line}`);
      const { color = '-', hp, state, u, view, y } = wait(0);
      log.push(`${line.padEnd(22)} → ${state} v${view} u=${u} y=${y} hp=${hp} cor=${color}`);
      if (state === 'complete' || state === 'gameover') break;
    }
    const { state } = wait(0.5);
    const { percent, stars } = runInfo(engine);
    log.push(`estrelas ${stars} · conclusão ${percent}%`);
    return { id: engine.def.id, ok: state === 'complete', log, stars, percent };
  };

  const run = (): RouteResult => {
    restartForTest(engine);
    wait(0.3);
    const { id, testRoute = [] } = engine.def;
    return testRoute.length > 0 ? route(testRoute) : { id, ok: false, log: ['fase sem testRoute'] };
  };

  const runAll = (): RouteResult[] =>
    campaignLevels.map((_, index) => {
      engine.loadCampaignLevel(index);
      return run();
    });

  return { walk, jump, press, bounce, climb, dash, route, run, runAll };
}

function readSide(text: string): Side {
  return text === 'left' ? 'left' : 'right';
}
