// The one object that runs an engine game for the whole life of the page: its record of state, and its operations.
import {
  AmbientLight,
  type Camera,
  DirectionalLight,
  Group,
  HemisphereLight,
  NearestFilter,
  type Object3D,
  OrthographicCamera,
  PerspectiveCamera,
  Scene,
  SRGBColorSpace,
  Vector3,
  type WebGLRenderer,
  WebGLRenderTarget,
} from 'three';
import { AdventureState } from '../adventure/adventureState';
import { Arms } from '../adventure/arms/arms';
import { BossBar } from '../adventure/bossBar';
import type { DialogState } from '../adventure/dialogs';
import { ExploreState } from '../adventure/explore/exploreMap';
import type { RunningCutscene } from '../adventure/films/cutscene';
import { FoeBullets } from '../adventure/foeBullets';
import type { Hub } from '../adventure/hub';
import type { HubReturn } from '../adventure/hubVisits';
import { RegionState } from '../adventure/regions';
import type { RuleEngine } from '../adventure/ruleEngine';
import { newRunState } from '../adventure/runState';
import { adventureTexts } from '../adventure/texts';
import type { TutorialState } from '../adventure/tutorial/tutorial';
import type { AchievementDef } from '../base/achievements';
import { platformBridge } from '../base/bridge';
import { InputManager } from '../base/input';
import { addTexts } from '../base/language';
import { allowUpright } from '../base/phoneSide';
import { ProgressStore } from '../base/progress';
import { SoundManager } from '../base/sound';
import type { CleaningToolController } from '../dental/cleaningTool';
import type { Entity } from '../entities/entity';
import type { BlockWorld } from '../level/blockWorld';
import { findComponent } from '../level/catalog';
import type { ColorPower, ComponentRecord, LevelDef, Vec3, View } from '../level/definition';
import type { CameraState, GameModule } from '../module';
import { AvatarView } from '../player/avatarView';
import { GridController } from '../player/gridController';
import type { IsoFreeController } from '../player/isoFreeController';
import { platformPhysics } from '../player/platformPhysics';
import { PlayerBody } from '../player/playerBody';
import { SwimController } from '../player/swimController';
import type { AtmosphereLayer } from '../scene/atmosphere';
import { ParticlePool } from '../scene/particles';
import type { PostPipeline } from '../scene/postPipeline';
import { renderTheme, setRenderTheme, type ThemeChange } from '../scene/renderTheme';
import type { SkyBackdrop } from '../scene/skyBackdrop';
import type { TerrainWorld } from '../scene/undersea/terrainWorld';
import { Weather } from '../scene/weather';
import type { WorldRenderer } from '../scene/worldRenderer';
import type { ElementScreens } from '../ui/elementScreens';
import { GameUi } from '../ui/gameUi';
import { frame, startLoop } from './frame';
import { loadCampaignLevel, loadDef } from './load/loading';
import { showAchievements } from './menu/achievementNotices';
import { setupElementUi } from './menu/elementBridge';
import type { LevelMap } from './menu/levelMap';
import { MenuMemory } from './menu/menuMemory';
import { onMenu, openAchievements, startGame } from './menu/menus';
import { refreshHud } from './menu/notices';
import { toTitle } from './menu/title';
import { ModuleSlot } from './modules/moduleSlot';
import { listenToPage } from './pageEvents';
import { markCharacter } from './picture/characterMask';
import { PictureState } from './picture/pictureState';
import { createPostUniforms } from './picture/postShader';
import { resize } from './picture/renderPass';
import { burst } from './play/effects';
import { completeLevel } from './play/levelEnd';
import { PlayState } from './play/playState';
import { startByQuery } from './queryModes';
import { createCanvas, createRenderer, setStage } from './stage';
import { type EngineState, gameConstants, gameplayStates } from './states';

/** How a level is looked at: the type of the component in its camera slot. */
export type CameraKind = 'cameraSide' | 'cameraIso' | 'cameraFollow';

/** How the player moves. The free isometric controller counts as `grid`. */
export type ControllerKind = 'platformer' | 'swim' | 'grid' | 'pointer';

export interface Checkpoint {
  readonly pos: Vec3;
  readonly view: View;
}

export class Engine {
  readonly container: HTMLElement;
  readonly canvas: HTMLCanvasElement;
  /** The renderer, once there is one. */
  gpu: WebGLRenderer | undefined;
  readonly scene = new Scene();
  readonly camera = new OrthographicCamera(-1, 1, 1, -1, 0.1, 600);
  /** Draws the levels that are seen in perspective. */
  readonly persp = new PerspectiveCamera(55, 1, 0.05, 900);
  readonly input = new InputManager();
  readonly sfx = new SoundManager();
  readonly ui: GameUi;
  /** The screens that the game describes by elements, if it does. */
  readonly eui: ElementScreens | undefined;
  readonly progress = new ProgressStore();

  // Light, air, and the passes over the pixel image. The lights get their colours from each level.
  readonly hemi = new HemisphereLight();
  readonly amb = new AmbientLight();
  readonly sun = new DirectionalLight();
  /** Dust, blood and flying pieces. */
  readonly fx = new ParticlePool(2500, false);
  /** Bursts and glows. */
  readonly fxAdd = new ParticlePool(1200, true);
  /** The low-resolution image of the scene, what the post pass makes of it, and the characters' silhouettes. */
  readonly rt = pixelTarget(true);
  readonly rtFx = pixelTarget(true);
  readonly rtMask = pixelTarget(false);
  readonly postScene = new Scene();
  readonly blitScene = new Scene();
  readonly postCam = new OrthographicCamera(-1, 1, 1, -1, 0, 1);
  readonly postUniforms = createPostUniforms(this.rt.texture, this.rtMask.texture);
  /** Screen pixels for each pixel of the image. */
  pixelScale = 2;
  /** The view height that fills the screen when a block covers exactly `pixelsPerUnit` pixels of the image. */
  gameViewH: number = gameConstants.viewHeight;
  /** The container has changed its size since the last `resize`. */
  sizeStale = false;
  /** Draws a level that asks for a realistic look, in place of the passes above. */
  post: PostPipeline | undefined;
  /** What only the picture's own files remember. */
  readonly picture = new PictureState(this.camera);

  // The loaded level. The constructor always loads one, so `def`, `world` and `worldR` are there from then on.
  /** Campaign index; −1 for a level outside the campaign. */
  levelIndex = 0;
  def!: LevelDef;
  world!: BlockWorld;
  worldR!: WorldRenderer;
  entities: Entity[] = [];
  /** Everything that belongs to the current level hangs below it. */
  readonly levelRoot = new Group();
  comps: readonly ComponentRecord[] = [];
  /** The components that `comp` was asked for, filled in; they are asked for in every frame. */
  private readonly filled = new Map<string, ComponentRecord | undefined>();
  private filledFrom = this.comps;
  camKind: CameraKind = 'cameraSide';
  ctrl: ControllerKind = 'platformer';
  bg: SkyBackdrop | undefined;
  weather = new Weather();
  /** Mist, haze and motes of a level that has an atmosphere. */
  atmo: AtmosphereLayer | undefined;
  readonly regions = new RegionState();
  /** The ground of a level that has one beside its blocks. */
  sea: TerrainWorld | undefined;
  /** There while the loaded level is the campaign's hub. */
  hub: Hub | undefined;
  /** There while the player is in a level behind one of the hub's doors. */
  hubReturn: HubReturn | undefined;
  /** The module slot: the self-contained game that the level hands itself over to. */
  module: GameModule | undefined;
  /** Which game is in the slot. */
  moduleKind = 'chess';
  slot = new ModuleSlot();

  // The run.
  state: EngineState = 'title';
  /** Seconds spent in the current state. */
  stateT = 0;
  readonly player = new PlayerBody();
  /** Replaced when a level gives the player another look. */
  avatar = new AvatarView('tiri', platformPhysics.halfH);
  readonly swimmer = new SwimController();
  gridder: GridController | IsoFreeController = new GridController();
  /** The player of a level that is played with the pointer. */
  tool: CleaningToolController | undefined;
  view: View = 0;
  maxHp: number = gameConstants.maxHp;
  hp: number = gameConstants.maxHp;
  /** Colour powers owned. */
  unlocked = new Set<ColorPower>();
  checkpoint: Checkpoint = { pos: [0, 0, 0], view: 0 };
  stats = { time: 0, hits: 0, falls: 0 };
  /** Numbers of the stars taken in this run. */
  starsGot = new Set<number>();
  starsTotal = 0;
  /** Unlocked by the level's completion; shown with the complete card. */
  pendingAchievements: readonly AchievementDef[] = [];
  /** What the level's completion won for the hub, as texts for the complete card. */
  winnings: readonly string[] = [];
  /** The last run ended with a record. */
  lastRecord = false;
  /** What the engine's own play remembers from one frame to the next. */
  readonly play = new PlayState();

  // What a level adds to running and jumping.
  /** Time, points and mana of the run. */
  eng = newRunState();
  /** The open talk; the game stands still while there is one. */
  dialog: DialogState | undefined;
  /** The level's own rules, with the items that the player has. Every load brings new ones. */
  rules!: RuleEngine;
  /** What only the adventure features remember of the level. */
  adventure = new AdventureState();
  readonly bullets = new FoeBullets();
  readonly bossBar = new BossBar();
  readonly arms = new Arms();
  readonly explore = new ExploreState();
  /** There while the level teaches the controls. */
  tut: TutorialState | undefined;
  /** There while the level is a scene that one only watches. */
  cut: RunningCutscene | undefined;

  // Time.
  timeScale = 1;
  /** Slow-motion time left in seconds. */
  slowT = 0;

  // The camera goal that modules and states steer, and the camera that it became.
  readonly cam: CameraState = { yaw: 0, pitch: 0, viewH: gameConstants.titleViewHeight, target: new Vector3() };
  /** The goal as it was when an intro began. */
  readonly camFrom: CameraState = { yaw: 0, pitch: 0, viewH: 0, target: new Vector3() };
  /** Yaw range and last view of a turn of the world; an intro turns towards `to`. */
  readonly rot: { from: number; to: number; toView: View } = { from: 0, to: 0, toView: 0 };
  /** How far the player has tilted the follow camera, in radians. */
  orbitPitch = 0;
  shake = 0;
  /** The camera of the last rendered frame. */
  activeCam: Camera = this.camera;

  // The loop's idle modes.
  /** Render only on request. */
  frozen = false;
  /** A picture is asked for, though nothing may have moved: one frame while frozen. */
  redraw = true;
  /** The scene moves behind a screen that an editor previews. */
  previewAnim = false;
  /** An ad is showing. */
  adPause = false;
  /** The farm runs a loop of its own; this one only keeps the input going. */
  farmOn = false;

  // What the page shows.
  /** Key of the still picture shown in place of the title scene. */
  stillShown = '';
  /** A menu choice is on its way behind the fade. */
  leaving = false;
  readonly menus = new MenuMemory();
  /** The level map, while it is open. */
  map: LevelMap | undefined;
  debug = false;
  readonly debugEl = document.createElement('div');

  /** Builds everything, then opens the level that the page's address asks for, or the title. */
  constructor(container: HTMLElement) {
    addTexts(adventureTexts);
    this.container = container;
    this.canvas = createCanvas(container);
    this.ui = new GameUi(container);
    this.eui = setupElementUi(this);
    this.debugEl.className = 'debug hidden';
    this.ui.el.append(this.debugEl);
    setStage(this);
    listenToPage(this);
    this.resize();
    startByQuery(this);
  }

  /** Made by its first use: the farm, which draws by itself, never pays for a second one. */
  get renderer(): WebGLRenderer {
    if (!this.gpu) {
      this.gpu = createRenderer(this.canvas);
      this.resize();
    }
    return this.gpu;
  }

  // The operations: each is a plain function over this record, in the file of its concern.

  start(): void {
    startLoop(this);
  }

  /** One frame of the state machine; without `render` nothing is drawn. */
  frame(dt: number, render = true): void {
    frame(this, dt, render);
  }

  setState(name: EngineState): void {
    this.state = name;
    this.stateT = 0;
    this.play.respawnDue = name === 'respawning';
    platformBridge.gameplay(gameplayStates.has(name));
    if (name === 'title' || name === 'map') allowUpright(this.container, true);
    else if (gameplayStates.has(name)) allowUpright(this.container, this.module?.upright === true);
  }

  /** Stops play, if it goes on, and opens the pause screen. */
  pause(): void {
    if (this.state !== 'playing') return;
    this.setState('paused');
    this.ui.show('pause');
  }

  /** Frozen, the engine draws one frame for each request, and the page's own animations stand still. */
  setFrozen(on: boolean): void {
    this.frozen = on;
    this.redraw = true;
    document.documentElement.classList.toggle('no-anim', on);
  }

  /** Makes `def` the live level, with −1 as index outside the campaign. The state stays as it was. */
  loadDef(def: LevelDef, index: number): void {
    loadDef(this, def, index);
  }

  loadCampaignLevel(index: number): void {
    loadCampaignLevel(this, index);
  }

  /** Gives the game other colours, and builds the level anew in them. */
  applyTheme(theme: ThemeChange): void {
    setRenderTheme(theme);
    this.postUniforms.sat.value = renderTheme.pixel.saturation;
    this.loadDef(this.def, this.levelIndex);
  }

  /** Whether the level has a component of this type. */
  has(type: string): boolean {
    return this.comp(type) !== undefined;
  }

  /** The level's first component of this type, with the catalog's defaults filled in. */
  comp(type: string): ComponentRecord | undefined {
    if (this.filledFrom !== this.comps) {
      this.filled.clear();
      this.filledFrom = this.comps;
    }
    if (!this.filled.has(type)) this.filled.set(type, findComponent(this.comps, type));
    return this.filled.get(type);
  }

  toTitle(): void {
    toTitle(this);
  }

  startGame(skipIntro = false): void {
    startGame(this, skipIntro);
  }

  onMenu(screen: string, action: string): void {
    onMenu(this, screen, action);
  }

  openAchievements(): void {
    openAchievements(this);
  }

  /** An app that has the whole page is not disturbed: what was achieved in it shows when it ends. */
  showAchievements(list: readonly AchievementDef[]): void {
    if (this.module?.ownsBack) this.slot.achieved.push(...list);
    else showAchievements(this, list);
  }

  refreshHud(): void {
    refreshHud(this);
  }

  completeLevel(pos: Vector3): void {
    completeLevel(this, pos);
  }

  burst(pos: Vector3, color: string, n: number, spread: number): void {
    burst(this, pos, color, n, spread);
  }

  resize(): void {
    resize(this);
  }

  /** Puts the object and all below it among what the character mask shows. */
  markCharacter(object: Object3D): void {
    markCharacter(object);
  }
}

function pixelTarget(picture: boolean): WebGLRenderTarget {
  return new WebGLRenderTarget(4, 4, {
    minFilter: NearestFilter,
    magFilter: NearestFilter,
    ...(picture && { colorSpace: SRGBColorSpace }),
  });
}
