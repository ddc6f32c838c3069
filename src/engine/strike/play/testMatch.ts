// Matches between bots without a page, in a moment: for tests, and for who wants to know whether a map is fair.
import { mulberry32 } from '../../base/chance';
import { BlockWorld } from '../../level/blockWorld';
import type { LevelDef } from '../../level/definition';
import { newAgent, type StrikeAgent } from './agent';
import { StrikeArena } from './arena';
import { type Difficulty, StrikeBots } from './bots';
import {
  newMatch,
  STRIKE_STEP,
  type StrikeFx,
  type StrikeMatch,
  type StrikeMatchConfig,
  startMatch,
  stepMatch,
  strikeMatchDefaults,
} from './match';
import { strikeModes } from './tables';

const nothing = (): void => {};

/**
 * Complete set of callbacks that do nothing, so that a caller of `botMatch` need only give those
 * it wants to watch.
 */
export const quietFx: StrikeFx = {
  message: nothing,
  roundEnd: nothing,
  matchEnd: nothing,
  sound: nothing,
  nade: nothing,
  shot: nothing,
  hurt: nothing,
  kill: nothing,
  broke: nothing,
  explode: nothing,
};

export interface BotMatch {
  readonly match: StrikeMatch;
  /** Lets the bots play a step. */
  step(): void;
}

export function botMatch(
  level: LevelDef,
  {
    difficulty = 'normal',
    fx = {},
    seed,
    ...config
  }: Partial<StrikeMatchConfig> & {
    readonly difficulty?: Difficulty;
    readonly fx?: Partial<StrikeFx>;
    readonly seed: number;
  },
): BotMatch {
  const world = new BlockWorld(level);
  const arena = new StrikeArena(world, level.entities ?? []);
  // This generator goes to the bots alone; the match gets the bare seed. Both follow from the same
  // number.
  const random = mulberry32(seed);
  // Filled in later, because the bots need the match and the match needs the callbacks that tell
  // the bots of shots. Until then a shot reaches no bot.
  let bots: StrikeBots | undefined;
  const heard: StrikeFx = {
    ...quietFx,
    ...fx,
    // Stands after both spreads so that a caller's own `shot` can't replace the bots' hearing; it
    // is called from here with the same arguments instead.
    shot: (shooter, origin, ...rest) => {
      bots?.hear(origin, shooter);
      fx.shot?.(shooter, origin, ...rest);
    },
  };
  const match = newMatch({ mode: 'bomb5', ...strikeMatchDefaults, ...config }, arena, heard, seed);
  const { size } = strikeModes[match.cfg.mode];
  // In bomb5 the size is 5: ids 0 to 4 make team 0, and 5 to 9 team 1.
  for (let id = 0; id < 2 * size; id++) {
    match.agents.push(newAgent(id, { name: String(id), sheet: 'rato', team: id < size ? 0 : 1 }));
  }
  bots = new StrikeBots(match, difficulty, random);
  // A constant that is surely set; inside the closure below, TypeScript would still take `bots`
  // for possibly undefined.
  const minds = bots;
  startMatch(match);
  // Kept from step to step; each agent's entry is overwritten before the match reads it.
  const commands = new Map<StrikeAgent, ReturnType<StrikeBots['think']>>();
  const step = (): void => {
    // Every agent has its command before `stepMatch` runs, so none answers to a match that has
    // already moved on within this step.
    for (const agent of match.agents) commands.set(agent, minds.think(agent, STRIKE_STEP));
    stepMatch(match, commands, STRIKE_STEP);
  };
  return { match, step };
}
