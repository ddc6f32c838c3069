// The contract between the engine and a game module: what the engine calls, and the callbacks it hands over.
import type { Camera, Group, PerspectiveCamera, Vector3, WebGLRenderer } from 'three';
import type { PictureSet } from './base/art';
import type { FileTable } from './base/assetTable';
import type { ModelSet } from './base/models';
import type { Ducking } from './base/soundDucking';
import type { BridgeStorage } from './base/storage';
import type { Entity } from './entities/entity';
import type { BlockWorld } from './level/blockWorld';
import type { ComponentRecord, LevelDef } from './level/definition';
import type { ParticleSpec } from './scene/particles';

/** The engine's one camera record. Modules steer by writing into it. */
export interface CameraState {
  /** Radians about the vertical. */
  yaw: number;
  /** Radians of elevation. */
  pitch: number;
  /** Visible height in world units. */
  viewH: number;
  target: Vector3;
}

/** The figures on the level-complete card, or what stands before them. */
export interface StatTexts {
  time?: string;
  crystals?: string;
  hits?: string;
  falls?: string;
  stars?: string;
  percent?: string;
}

/** Texts that a module lays over the engine's own on the level-complete card. */
export interface CompleteStats extends StatTexts {
  /** What stands before them, where that is not what the game says of its usual levels. */
  labels?: StatTexts;
}

/**
 * A self-contained game that a level names by one of its components. What most games need is in `gamekit/`, where
 * `sample/` is a whole small one to copy.
 */
export interface GameModule {
  readonly root: Group;
  /** The point that the camera follows. */
  readonly focus: Vector3;
  /** Visible height in world units. */
  readonly viewH: number;
  /** The module covers the whole page and handles going back itself: no pause screen opens, and nothing is drawn below. */
  readonly ownsBack?: boolean;
  /** A canvas or page of the module hides the engine's picture in every state: nothing is drawn below. */
  readonly hidesPicture?: boolean;
  /** The module fits an upright phone, and so nobody is asked to turn his. */
  readonly upright?: boolean;
  /**
   * Renders the module in place of the engine's cameras. The module places it and chooses its `fov`, which is vertical; the
   * engine gives it the window's shape, the sky, and what `shake` asks for, for which it stays without a parent.
   */
  readonly cam3d?: PerspectiveCamera;
  /** Draws straight to the screen, without the pixel look. */
  readonly directRender?: boolean;
  /**
   * While nothing that the module shows has changed, nothing is drawn: the last picture stays. The engine sees by itself
   * what has: places, sizes, colours, opacities and pictures of the things below `root`, lights, things that come and go, and
   * the camera. What else a shader shows has to be one of the numbers among its `uniforms`. The level round the module goes
   * on moving, in fewer pictures.
   */
  readonly drawnOnChange?: boolean;
  /** The title screen has opened over the module. */
  idle(): void;
  /** Play starts. */
  begin(): void;
  /** Once a frame while playing, in place of the engine's gameplay. */
  update(dt: number): void;
  /** Once a frame in every state. */
  updateVisual(dt: number, active: boolean, menuOverGame: boolean): void;
  /** An element screen's action `game:<name>`. */
  onAction?(name: string): void;
  completeStats?(): CompleteStats;
  dispose(): void;
}

export type DeviceKind = 'keys' | 'pad' | 'touch';

export interface SoundOptions {
  pitch?: number;
  vol?: number;
}

export interface LoopOptions {
  vol?: number;
  rate?: number;
}

export type CounterMode = 'add' | 'max';

/** A level of a row, as the player has played it so far. */
export interface RowLevel {
  readonly id: string;
  /** Its source text. */
  readonly name: string;
  readonly isOpen: boolean;
  readonly isWon: boolean;
  readonly stars: number;
}

/** How a match of chess ended. */
export interface ChessMatchEnd {
  /** `2p` for two players at one device, else `ai-` and the level of the computer. */
  readonly mode: string;
  /** The side that has won; 0 for a draw. */
  readonly winner: number;
  readonly humanSide: number;
  readonly moves: number;
  /** Seconds. */
  readonly time: number;
}

/** Everything a module may ask of the engine. Each module's record carries the members that it needs. */
export interface EngineHooks {
  readonly dom: HTMLCanvasElement;
  /** The engine's overlay. What a module puts into it is pressed only where its style says `pointer-events: auto`. */
  readonly uiEl: HTMLElement;
  camera(): Camera;
  readonly cam: CameraState;
  /** An action, whose keys the player may have changed, or the code of a key or pad button, like `KeyJ` and `Pad2`. */
  held(action: string): boolean;
  /** Whether the action's key, button or touch went down in this frame. */
  hit(action: string): boolean;
  /** How far the pad's stick is pushed, from −1 to 1; right and down are positive. */
  readonly stick: Readonly<{ x: number; y: number }>;
  device(): DeviceKind;
  sfx(id: string, options?: SoundOptions, fallback?: string): void;
  loop(channel: string, name?: string, options?: LoopOptions): void;
  /** Pushes the music down for a moment that matters more. */
  duck(kind: Ducking, seconds?: number): void;
  /** For a module with a mute of its own: silences the engine as well, until the module ends. */
  mute(on: boolean): void;
  fx(spec: ParticleSpec, n: number): void;
  burst(pos: Vector3, color: string, n: number): void;
  shake(amount: number): void;
  toast(text: string, color?: string): void;
  pause(): void;
  /** Leaves the level: back to the hub that the player came from, else to the title. */
  toMenu(): void;
  goto(levelId: string): void;
  achieve(id: string, n?: number, mode?: CounterMode): void;
  achievements(): void;
  /** A break with a full-screen ad; completes when play may go on. */
  interstitial(): Promise<void>;
  rewardReady(): boolean;
  rewarded(): Promise<boolean>;
  banner(on: boolean): void;
  complete(pos: Vector3, seconds: number): void;
  gameover(): void;
  /** Keeps as many of the level's stars, which are its things of type `star`. The level-complete card shows them. */
  stars(n: number): void;
  /** Of a level in a row or in the campaign, from 1; 0 for one that has no order. */
  levelNo(): number;
  levelName(): string;
  /** The levels of the row in which this one stands, for a map that leads to them by `goto`; empty where it has none. */
  row(): readonly RowLevel[];
  /** Counts the match for the player's statistics and achievements. */
  onMatchEnd(result: ChessMatchEnd): void;
  /** The module's own pictures and models. `sfx` and `loop` find its sounds before all others of the same name. */
  readonly pictures: PictureSet;
  readonly models: ModelSet;
  readonly renderer: WebGLRenderer;
  readonly adsAllowed: boolean;
  readonly worldRoot: Group;
  readonly world: BlockWorld;
  readonly def: LevelDef;
  /** What stands in the level. A module that has its own in the place of one takes that out by `remove`. */
  readonly entities: readonly Entity[];
}

/** What the player is told of an achievement: its Portuguese name, and an emoji or a picture's name. */
export interface AchievementCard {
  readonly name: string;
  readonly icon: string;
}

/** What the farm is given when it takes over the page. */
export interface FarmHooks {
  /** Real ads can show here. */
  readonly adsReal: boolean;
  /** No ad can ever show here. */
  readonly adsNone: boolean;
  /** An ad may or may not come. */
  readonly adsTry: boolean;
  /** The platform's own store for the save, where there is one. */
  readonly store?: BridgeStorage;
  gameplay(on: boolean): void;
  happytime(): void;
  onMute(listener: (muted: boolean) => void): void;
  rewarded(): Promise<boolean>;
  achieve(id: string, n?: number, mode?: CounterMode): void;
  /** The farm tells of achievements itself, in its own look. */
  onAchieved(show: (achievement: AchievementCard) => void): void;
  banner(on: boolean): void;
}

/** The farm's entry: it fills the root element and owns the page from then on. */
export type RunFarm = (root: HTMLElement, farm: ComponentRecord, hooks: FarmHooks) => Promise<void>;

/** What plays in place of an effect that is not decoded: a file or a synthesized sound. */
export type SoundFallback =
  /** The fallback named in the call, else the effect's own name. */
  | 'named'
  /** The fallback named in the call, else the crystal. */
  | 'crystal'
  /** The effect named in the call, then the crystal; silence when the call names none. */
  | 'effect';

export type { FileTable };

/** What a module brings beside its code. A file's key is its name; keys are the module's own and meet no others. */
export interface ModuleFiles {
  readonly pictures?: FileTable;
  readonly models?: FileTable;
  readonly sounds?: FileTable;
}

/**
 * What the folder of a game module exports. In its `index.ts`:
 *
 *     import styles from './match.css?inline';
 *
 *     export { styles };
 *     export const files: ModuleFiles = {
 *       pictures: import.meta.glob('./pictures/*.png', { query: '?url', eager: true, import: 'default' }),
 *     };
 *     export const createModule: GameRoom['createModule'] = (component, hooks) => …
 */
export interface GameRoom {
  /** Fetched with the code, before the level opens; sounds may come later. What the GPU has of them ends with the module. */
  readonly files?: ModuleFiles;
  /** The module's style sheet, which is on the page while the module lives. Only with `?inline` does it leave again. */
  readonly styles?: string;
  /** Builds the module from the level's component, which `optionsOf` reads, and the engine's callbacks. */
  createModule(component: ComponentRecord, hooks: EngineHooks): GameModule;
  /** How the module's `sfx` falls back; `named` when absent. */
  readonly soundFallback?: SoundFallback;
  /** The kind that the retry action reads from the engine; `hub` when absent. */
  moduleKind?(component: ComponentRecord): string;
  /**
   * The retry action is about to reload a level whose module is of this kind: the next instance begins the same match at
   * once. Kinds that aren't the module's own mean nothing to it. `gamekit/restart.ts` has it ready.
   */
  queueRestart?(kind: string): void;
  /** Adds the module's page to the settings, where it stays for the rest of the run, with styles that are not of `styles`. */
  installSettings?(play: (id: string, options?: SoundOptions) => void): void;
  /** Opens the module's ranking in the parent, also while another level is loaded; completes when the player leaves it. */
  openRanking?(parent: HTMLElement, play: (id: string, options?: SoundOptions) => void): Promise<void>;
}

/** The farm's folder: it takes the page over in place of filling the engine's module slot. */
export interface FarmRoom {
  readonly runFarm: RunFarm;
}

export type ModuleRoom = GameRoom | FarmRoom;
