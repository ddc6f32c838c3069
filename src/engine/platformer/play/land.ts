// A course that is played: the hero, all that he meets, and what the rules ask of the game round them.
import { BlockBody } from '../../gamekit/blockBody';
import type { BlockWorld } from '../../level/blockWorld';
import type { EntityDef, Vec3 } from '../../level/definition';
import type { SoundOptions } from '../../module';
import { type Course, type Place, readCourse } from './course';
import { landPhysics, standing } from './physics';

/** What a level says of its course. */
export interface Plat3dConfig {
  readonly hero: string;
  readonly heroHeight: number;
  readonly camDistance: number;
  /** Degrees, as are the field of view and the first yaw. */
  readonly camElevation: number;
  readonly camFov: number;
  readonly camYaw: number;
  readonly camRotate: boolean;
  readonly hearts: number;
  readonly lives: number;
  /** Seconds; 0 sets no limit. */
  readonly timeLimit: number;
}

export const plat3dDefaults: Plat3dConfig = {
  hero: 'rato',
  heroHeight: 1,
  camDistance: 11,
  camElevation: 32,
  camFov: 40,
  camYaw: 0,
  camRotate: true,
  hearts: 3,
  lives: 5,
  timeLimit: 0,
};

/** What the player asks for in a step. `x` and `y` say where to, as the camera sees it, never farther than 1. */
export interface LandInput {
  readonly x: number;
  readonly y: number;
  readonly jump: boolean;
  readonly jumpHit: boolean;
  readonly pound: boolean;
  readonly poundHit: boolean;
  readonly run: boolean;
}

/** What the rules tell of. Texts are source texts. */
export interface LandHost {
  sfx(id: string, fallback: string, options?: SoundOptions): void;
  burst(x: number, y: number, z: number, color: string, count: number): void;
  shake(amount: number): void;
  tell(text: string, color: string, values?: Readonly<Record<string, string | number>>): void;
  achieve(counter: string): void;
  /** The last life is lost. */
  gameover(): void;
  /** The flag is reached, and all has been seen. */
  complete(): void;
}

/** Lives and coins, which go on from course to course. */
export interface LandRun {
  /** None, or fewer, before the first course. */
  lives: number;
  coins: number;
}

export type Pound = 'none' | 'spin' | 'fall';

export interface LandHero {
  /** Its middle, speed, and what it stands on. */
  readonly body: BlockBody;
  /** 0 looks to +z. */
  yaw: number;
  // Seconds for which a jump is still possible, a press is remembered, and the chain goes on.
  coyote: number;
  jumpBuf: number;
  chainT: number;
  /** Which jump of the chain was the last: 0, 1 or 2. */
  chain: number;
  jumpHeld: boolean;
  longJump: boolean;
  /** A spring throws it up. */
  boost: boolean;
  pound: Pound;
  poundT: number;
  /** It ducks, ready for a long jump. */
  crouch: boolean;
  hearts: number;
  /** Seconds for which nothing hurts, and for which it is thrown back. */
  invuln: number;
  hurtT: number;
  /** Seconds since it died; 0 while it lives. */
  dead: number;
  /** A somersault, from 1 to 0. */
  flip: number;
  /** Flattened by a landing above 0, stretched by a jump below. */
  squash: number;
}

export interface Land {
  readonly config: Plat3dConfig;
  readonly world: Pick<BlockWorld, 'solid3' | 'hazard3' | 'floorBelow'>;
  readonly host: LandHost;
  readonly course: Course;
  readonly run: LandRun;
  readonly hero: LandHero;
  /** Below this height everybody falls out of the world. */
  readonly killY: number | undefined;
  /** From where the player looks, in radians: his steering follows it. */
  camYaw: number;
  /** Seconds. */
  time: number;
  /** Seconds since the flag was touched; 0 before. */
  goal: number;
  /** Where the hero goes on after a fall. */
  respawn: Readonly<Place>;
  /** Of this course. */
  coins: number;
  stomps: number;
}

interface LandLevel {
  readonly start: Vec3;
  readonly killY: number | undefined;
  readonly things: readonly EntityDef[];
  /** The cheeses that were found on earlier visits. */
  readonly best: readonly number[];
}

export function newLand(
  config: Plat3dConfig,
  { best, killY, start, things }: LandLevel,
  world: Land['world'],
  host: LandHost,
  run: LandRun,
): Land {
  if (run.lives <= 0) {
    run.lives = config.lives;
    run.coins = 0;
  }
  const course = readCourse(things, best);
  const { hh, hw } = landPhysics;
  const boxes = [...course.crates, ...course.movers].map(({ box }) => box);
  const body = new BlockBody(world, { x: hw, y: hh, z: hw }, boxes);
  const [x, y, z] = start;
  const respawn = { x, y: y + standing, z };
  body.place(respawn);
  return {
    config,
    world,
    host,
    course,
    run,
    killY,
    respawn,
    hero: newHero(body, config.hearts),
    camYaw: (config.camYaw * Math.PI) / 180,
    time: 0,
    goal: 0,
    coins: 0,
    stomps: 0,
  };
}

function newHero(body: BlockBody, hearts: number): LandHero {
  return {
    body,
    hearts,
    yaw: 0,
    coyote: 0,
    jumpBuf: 0,
    chainT: 0,
    chain: 0,
    jumpHeld: false,
    longJump: false,
    boost: false,
    pound: 'none',
    poundT: 0,
    crouch: false,
    invuln: 0,
    hurtT: 0,
    dead: 0,
    flip: 0,
    squash: 0,
  };
}

/** How high its soles are. */
export function feetOf({ body }: LandHero): number {
  return body.at.y - landPhysics.hh;
}
