// The states of the engine's state machine, and the constants of its play.

export type EngineState =
  'title' | 'map' | 'intro' | 'playing' | 'rotating' | 'respawning' | 'dying' | 'complete' | 'paused' | 'gameover';

/** The platform is told that gameplay runs in these. */
export const gameplayStates: ReadonlySet<EngineState> = new Set<EngineState>([
  'intro',
  'playing',
  'rotating',
  'respawning',
  'dying',
]);

/** The touch controls may show in these. */
export const touchControlStates: ReadonlySet<EngineState> = new Set<EngineState>([
  'playing',
  'rotating',
  'intro',
  'respawning',
]);

export const gameConstants = {
  maxHp: 3,
  /** Seconds that a quarter turn of the world takes. */
  rotateDuration: 0.42,
  /** Visible heights in world units. */
  viewHeight: 12.5,
  titleViewHeight: 34,
  /** Seconds of one gameplay step. */
  fixedDt: 1 / 120,
} as const;
