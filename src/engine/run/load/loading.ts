// Makes a level's definition the live level. The steps keep their order: each builds on those before it.
import { type Material, Vector3 } from 'three';
import { dropCutscene } from '../../adventure/films/cutscene';
import { leaveHub } from '../../adventure/hub';
import { setupHub } from '../../adventure/hubLoad';
import { setupRegions } from '../../adventure/regions';
import { setupRules } from '../../adventure/ruleHost';
import { resetEngineState } from '../../adventure/runState';
import { releaseTree } from '../../base/shared';
import { Foe, Npc, Star } from '../../entities/createEntity';
import { BlockWorld } from '../../level/blockWorld';
import type { LevelDef } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import { platformPhysics } from '../../player/platformPhysics';
import { drawEachMaterial } from '../../scene/firstPicture';
import { buildHorizon } from '../../scene/horizon';
import { SkyBackdrop } from '../../scene/skyBackdrop';
import { WorldRenderer } from '../../scene/worldRenderer';
import type { Engine } from '../engine';
import { setupModules } from '../modules/moduleHost';
import { isoFree, spawnController } from '../play/controllers';
import { openPortals } from '../play/portal';
import { resetTool } from '../play/tool';
import { buildEntity } from './buildEntity';
import { campaignLevelAt } from './campaignLevel';
import { setupComponents } from './components';
import { setupVisual3D } from './levelExtras';
import { addWeather } from './levelWeather';
import { largestWhole, startRadius } from './streaming';
import { isPlace, wholeLevel } from './wholeLevel';

/** Those of the level before, whose shaders the new one needs again: to make them anew would halt its first picture. */
let spentMaterials = new Set<Material>();

/** Loads a level, with −1 as index outside the campaign. The caller goes on with play or with the title. */
export function loadDef(engine: Engine, def: LevelDef, index: number): void {
  leaveHub(engine);
  dropCutscene(engine);
  engine.levelIndex = index;
  engine.def = wholeLevel(def);
  setupComponents(engine);
  const lastMaterials = spentMaterials;
  spentMaterials = new Set();
  releaseTree(engine.levelRoot, spentMaterials);
  for (const material of lastMaterials) material.dispose();
  buildWorld(engine);
  resetTool(engine);
  buildEntities(engine);
  buildSky(engine);
  engine.fx.clear();
  engine.fxAdd.clear();
  engine.weather = addWeather(engine, engine.def.weather);
  setupVisual3D(engine);
  setupModules(engine);
  setupRegions(engine);
  startRun(engine);
  placePlayer(engine);
  resetEngineState(engine);
  setupRules(engine);
  setupHub(engine);
  // What the player brings along may already be all that they ask for.
  openPortals(engine);
  engine.avatar.reset();
  engine.refreshHud();
}

/** Loads the campaign's level at this place, or the nearest one that there is. */
export function loadCampaignLevel(engine: Engine, i: number): void {
  const { def, index } = campaignLevelAt(i);
  loadDef(engine, def, index);
}

export function levelCenter({ world }: Engine): Vector3 {
  const { minX, maxX, minY, maxY, minZ, maxZ } = world.bounds;
  return new Vector3((minX + maxX) / 2, (minY + maxY) / 2, (minZ + maxZ) / 2);
}

function buildWorld(engine: Engine): void {
  const { def, levelRoot } = engine;
  const [x, , z] = def.start.pos;
  // Plants keep clear of the entities, so all that the world knows of have a place.
  engine.world = new BlockWorld({ ...def, entities: def.entities.filter(entity => isPlace(entity?.pos)) });
  const stream = engine.world.blocks.length > largestWhole;
  engine.worldR = new WorldRenderer(engine.world, undefined, { stream });
  if (stream) {
    engine.worldR.prewarmDecor();
    engine.worldR.stream(x, z, startRadius, Number.POSITIVE_INFINITY);
  }
  levelRoot.add(engine.worldR.root);
}

function buildEntities(engine: Engine): void {
  const { def, levelRoot, progress } = engine;
  const weatherType = def.weather?.type ?? 'none';
  const taken = new Set(progress.level(def.id).stars);
  engine.entities = [];
  engine.starsTotal = 0;
  engine.starsGot = new Set();
  // Saves know the stars by number, so a star that cannot be built keeps its own.
  let nextStar = 0;
  for (const entityDef of def.entities) {
    const star = entityDef?.type === 'star' ? nextStar++ : -1;
    const entity = buildEntity(entityDef, weatherType);
    if (!entity) continue;
    if (entity instanceof Star) {
      entity.index = star;
      entity.setGhost(taken.has(star));
      engine.starsTotal++;
    }
    if (entity instanceof Npc || entity instanceof Foe) engine.markCharacter(entity.obj);
    engine.entities.push(entity);
    levelRoot.add(entity.obj);
  }
  drawEachMaterial(levelRoot);
}

function buildSky(engine: Engine): void {
  const { minX, maxX, minZ, maxZ } = engine.world.bounds;
  if (engine.bg) {
    engine.bg.sky.removeFromParent();
    releaseTree(engine.bg.sky, spentMaterials);
  }
  const withLayers = engine.camKind !== 'cameraIso';
  // The way through a level begins at the height of the horizon.
  const center = levelCenter(engine).setY(engine.def.start.pos[1]);
  const radius = Math.max(maxX - minX, maxZ - minZ) / 2;
  const sky = new SkyBackdrop(center, radius, withLayers, engine.scene.fog?.color, engine.bg);
  engine.camera.add(sky.sky);
  engine.levelRoot.add(sky.world);
  engine.bg = sky;
  const air = engine.comp('environment');
  if (air?.sky !== 'horizon') return;
  const [skyColor, horizonColor] = [textOf(air, 'skyColor', ''), textOf(air, 'horizonColor', '')];
  engine.levelRoot.add(buildHorizon(center, engine.def.start.pos[1], skyColor, horizonColor));
}

function startRun(engine: Engine): void {
  const { start, startColors } = engine.def;
  engine.view = start.view;
  engine.checkpoint = start;
  engine.hp = engine.maxHp;
  engine.unlocked = new Set(startColors);
  engine.stats = { time: 0, hits: 0, falls: 0 };
  engine.play.startRun();
}

function placePlayer(engine: Engine): void {
  const { def, player } = engine;
  const controller = engine.comp('platformer') ?? engine.comp('grid');
  const free = isoFree(engine);
  if (free) free.airJumps = numberOf(engine.comp('isoFree'), 'airJumps', 0);
  player.spawnAt(def.start.pos);
  player.airJumps = numberOf(controller, 'airJumps', 0);
  player.speedMul = numberOf(controller, 'speed', 1);
  player.jumpMul = numberOf(controller, 'jump', 1);
  player.hurtInvuln = numberOf(engine.comp('health'), 'invuln', platformPhysics.hurtInvuln);
  player.facing = 1;
  player.invuln = 0;
  spawnController(engine, def.start.pos);
}
