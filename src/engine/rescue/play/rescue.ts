// A rescue that is played: the hero, the babies behind him, what hunts them, and the way home.
import type { RandomSource } from '../../base/chance';
import type { BlockCell } from '../../level/blockWorld';
import type { EntityDef, Vec3 } from '../../level/definition';
import type { SoundOptions } from '../../module';
import { newBody, type RescueBody, Ring } from './ring';

/** What a level says of its rescue. */
export interface RescueConfig {
  readonly hero: string;
  /** `pixel`, `voxel`, `blocos` or `ilhas`. */
  readonly visual: string;
  /** Blocks; 0 takes the width of what is built. */
  readonly width: number;
  readonly wrap: boolean;
  readonly viewH: number;
  readonly lives: number;
  readonly wallpaper: string;
  /** Seconds for which a stunned creature stays away. */
  readonly catRespawn: number;
  /** Each second below it is worth ten points; 0 gives none. */
  readonly timeBonus: number;
}

export const rescueDefaults: RescueConfig = {
  hero: 'rato',
  visual: 'pixel',
  width: 0,
  wrap: true,
  viewH: 14,
  lives: 3,
  wallpaper: 'rc_parede',
  catRespawn: 6,
  timeBonus: 60,
};

/** In blocks and seconds. */
export const rescuePhysics = {
  walk: 6.2,
  accG: 55,
  accA: 32,
  gUp: 30,
  gDown: 46,
  maxFall: 20,
  jump: 15,
  /** How fast the hero still rises after the jump was let go. */
  cut: 6,
  hw: 0.28,
  h: 0.85,
} as const;

/** What the player asks for in a step. */
export interface RescueInput {
  /** −1, 0 or 1. */
  readonly x: number;
  readonly downHit: boolean;
  readonly jump: boolean;
  readonly jumpHit: boolean;
  readonly throwHit: boolean;
}

/** What the rules tell of. Texts are source texts. */
export interface RescueHost {
  readonly random: RandomSource;
  sfx(id: string, fallback: string, options?: SoundOptions): void;
  /** `more` follows the text as it is. */
  tell(text: string, more: string, color: string): void;
  shake(amount: number): void;
  achieve(counter: string, n?: number, mode?: 'max'): void;
  gameover(): void;
  /** All babies are home, and have been seen to be. */
  finish(): void;
}

export type BabyState = 'wait' | 'loose' | 'follow' | 'enter' | 'saved';

export interface RescueBaby {
  readonly color: string;
  readonly b: RescueBody;
  readonly home: Readonly<Point>;
  state: BabyState;
  face: 1 | -1;
  t: number;
  /** Seconds before it can be picked up again, and before it enters the door. */
  cool: number;
  delay: number;
  /** Where its last hop began. */
  from: Readonly<Point>;
  /** Seconds of running behind the hero. */
  hop: number;
}

export interface RescueFoe {
  readonly kind: 'cat' | 'croc';
  readonly sheet: string;
  readonly b: RescueBody;
  readonly home: Readonly<Point>;
  dir: 1 | -1;
  state: 'walk' | 'aim' | 'stun' | 'gone';
  t: number;
  /** Seconds to its next decision, or shot, and to the next leap. */
  cd: number;
  jumpCd: number;
  /** How far a crocodile walks from its place. */
  readonly range: number;
  anim: number;
  /** Seconds for which it has just come, and harms nobody. */
  spawn: number;
}

export interface RescueItem {
  readonly kind: string;
  readonly b: RescueBody;
  readonly home: Readonly<Point>;
  state: 'idle' | 'held' | 'fly' | 'gone';
  t: number;
  bounces: number;
  /** Whom this throw has stunned. */
  readonly hit: Set<RescueFoe>;
}

export interface RescueBubble {
  x: number;
  y: number;
  readonly y0: number;
  readonly vx: number;
  /** Its age; −1 once it has burst. */
  t: number;
}

export interface Point {
  x: number;
  y: number;
}

/** Lives and points, which go on from level to level. */
export interface RescueRun {
  lives: number;
  score: number;
}

export interface Rescue {
  readonly config: RescueConfig;
  readonly ring: Ring;
  readonly host: RescueHost;
  readonly run: RescueRun;
  readonly start: Readonly<Point>;
  readonly hb: RescueBody;
  face: 1 | -1;
  jumpHeld: boolean;
  /** Seconds since the hero died; 0 while he lives. */
  dead: number;
  invuln: number;
  /** Where he has been, the newest last. */
  readonly trail: Point[];
  /** The babies behind him, the first one in front. */
  readonly chain: RescueBaby[];
  holding: RescueItem | undefined;
  readonly babies: RescueBaby[];
  readonly foes: RescueFoe[];
  readonly items: RescueItem[];
  readonly bubbles: RescueBubble[];
  door: Readonly<Point> | undefined;
  time: number;
  saved: number;
  bestChain: number;
  stuns: number;
  /** Seconds since the last baby came home; 0 before. */
  clear: number;
  overSent: boolean;
  /** The things of the level, by their order in it, that the game shows itself. */
  readonly own: Set<number>;
}

interface RescueLevel {
  readonly start: Vec3;
  readonly blocks: readonly BlockCell[];
  readonly things: readonly EntityDef[];
}

/** The smallest time that has passed: what has begun is never 0. */
export const begun = 0.0001;

export function newRescue(
  config: RescueConfig,
  { blocks, start: [startX, startY], things }: RescueLevel,
  host: RescueHost,
  run: RescueRun,
): Rescue {
  if (run.lives <= 0) {
    run.lives = config.lives || rescueDefaults.lives;
    run.score = 0;
  }
  const viewH = config.viewH || rescueDefaults.viewH;
  const start = { x: startX, y: startY - 0.5 };
  const rescue: Rescue = {
    config: { ...config, viewH },
    ring: new Ring(blocks, { viewH, width: config.width, wrap: config.wrap }),
    host,
    run,
    start,
    hb: newBody(start.x, start.y, rescuePhysics.hw, rescuePhysics.h),
    face: 1,
    jumpHeld: false,
    dead: 0,
    invuln: 0,
    trail: [],
    chain: [],
    holding: undefined,
    babies: [],
    foes: [],
    items: [],
    bubbles: [],
    door: undefined,
    time: 0,
    saved: 0,
    bestChain: 0,
    stuns: 0,
    clear: 0,
    overSent: false,
    own: new Set(),
  };
  for (const [i, thing] of things.entries()) if (place(rescue, thing)) rescue.own.add(i);
  return rescue;
}

/** Whether the game shows the thing itself. */
function place(rescue: Rescue, { pos: [x, cellY], tag = '', type }: EntityDef): boolean {
  const y = cellY - 0.5;
  const [word = '', argument = ''] = tag.split(':');
  switch (type === 'thing' ? word : type) {
    case 'filhote':
      rescue.babies.push(baby(rescue.host.random, x, y, argument || 'bege'));
      return true;
    case 'toca':
    case 'portal':
      rescue.door = { x, y };
      return true;
    case 'gato':
      rescue.foes.push(foe(rescue.host.random, 'cat', x, y, argument || 'gato_vira_lata', 0));
      return true;
    case 'croco':
      rescue.foes.push(foe(rescue.host.random, 'croc', x, y, '', Number(argument) || 3));
      return true;
    case 'item':
      rescue.items.push({
        kind: argument || 'xicara',
        b: newBody(x, y, 0.22, 0.4),
        home: { x, y },
        state: 'idle',
        t: 0,
        bounces: 0,
        hit: new Set(),
      });
      return true;
    default:
      return false;
  }
}

function baby(random: RandomSource, x: number, y: number, color: string): RescueBaby {
  const home = { x, y };
  const face = random() < 0.5 ? 1 : -1;
  const b = newBody(x, y, 0.2, 0.35);
  return { color, b, home, state: 'wait', face, t: 2 * random(), cool: 0, delay: 0, from: home, hop: 0 };
}

function foe(
  random: RandomSource,
  kind: RescueFoe['kind'],
  x: number,
  y: number,
  sheet: string,
  range: number,
): RescueFoe {
  const b = kind === 'cat' ? newBody(x, y, 0.3, 0.8) : newBody(x, y, 0.5, 0.5);
  return {
    kind,
    sheet,
    b,
    home: { x, y },
    dir: random() < 0.5 ? 1 : -1,
    state: 'walk',
    t: 0,
    cd: 1 + random(),
    jumpCd: 1,
    range,
    anim: 3 * random(),
    spawn: 2,
  };
}
