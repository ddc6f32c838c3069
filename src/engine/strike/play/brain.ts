// What a bot has in mind: whom it fights, where it goes, and what it has seen and heard.
import type { StrikeAgent } from './agent';
import type { Point } from './space';

/** What defenders guard, one after the other. */
export const roles = ['A', 'B', 'mid', 'A', 'B'] as const;

export interface StrikeBrain {
  path: Point[];
  goal: Point | undefined;
  goalKey: string;
  /** Seconds to the next search for a way. */
  repath: number;
  target: StrikeAgent | undefined;
  react: number;
  settle: number;
  lastSeen: Point | undefined;
  lastSeenT: number;
  strafe: number;
  strafeT: number;
  burst: number;
  pause: number;
  lookYaw: number;
  lookPitch: number;
  /** It aims at the head. */
  head: boolean;
  err: readonly [number, number];
  stuckT: number;
  readonly stuckPos: Point;
  role: (typeof roles)[number];
  /** Seconds for which it has had its goal. */
  holdT: number;
  bought: boolean;
  buyAt: number;
  /** The arena's version for which the way was found. */
  pathVer: number;
  heard: Point | undefined;
  heardT: number;
  scanT: number;
  wasFiring: boolean;
  nadeT: number;
  nadeAt: Point | undefined;
}

export function newBrain(agent: StrikeAgent): StrikeBrain {
  return {
    path: [],
    goal: undefined,
    goalKey: '',
    repath: 0,
    target: undefined,
    react: 0,
    settle: 0,
    lastSeen: undefined,
    lastSeenT: 99,
    strafe: 1,
    strafeT: 0,
    burst: 0,
    pause: 0,
    lookYaw: agent.yaw,
    lookPitch: 0,
    head: false,
    err: [0, 0],
    stuckT: 0,
    stuckPos: { ...agent.pos },
    role: 'A',
    holdT: 0,
    bought: false,
    buyAt: 0,
    pathVer: -1,
    heard: undefined,
    heardT: 99,
    scanT: 0,
    wasFiring: false,
    nadeT: 0,
    nadeAt: undefined,
  };
}
