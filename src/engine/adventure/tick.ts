// One frame of everything that a level adds to running and jumping, in its order.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import { Foe, Lanternfish, LightOrb } from '../entities/createEntity';
import { numberOf } from '../level/values';
import type { Engine } from '../run/engine';
import { updateFight } from './arms/fight';
import { updateMissiles } from './arms/missiles';
import { updateBossBar } from './bossBar';
import { updateEntityComponents } from './entityComponents';
import { updateBullets } from './foeShots';
import { updateFoe } from './foes';
import { updateHub } from './hubStep';
import { updateLanternfish } from './lanternfish';
import { updateLight } from './lights';
import { updateRegions } from './regions';
import { loseAll } from './ruleActions';
import { updateRules } from './ruleHost';
import { updateStats } from './runState';
import { updateSpawner } from './spawner';
import { updateTutorial } from './tutorial/tutorial';
import { updateZones } from './zones';

type Step = (engine: Engine, dt: number) => void;

/** The one that ends the play is the last of its tick. */
const steps: readonly Step[] = [
  countDown,
  coolDown,
  regainMana,
  updateCreatures,
  updateBossBar,
  updateRules,
  updateZones,
  updateTutorial,
  updateSpawner,
  reportRun,
  updateFight,
  updateMissiles,
  updateBullets,
  updateRegions,
  updateHub,
  updateEntityComponents,
  updateStats,
  checkGoal,
  warnOfDanger,
];

const dangerGlow = { color: 'rgba(200,0,30,0.9)', most: 0.5, perSecond: 0.2 };
/** Seconds from one glow to the next; each stays at its full strength for as long. */
const glowTime = 0.1;

/** Where the player was when the tick began: a fish may push him on. */
const player = new Vector3();
const place = new Vector3();

/** Runs after the frame's fixed steps; it may end the playing state. `dt` follows the slow motion. */
export function updateEngine(engine: Engine, dt: number): void {
  for (const step of steps) if (engine.state === 'playing') step(engine, dt);
}

function countDown(engine: Engine, dt: number): void {
  const { eng, ui } = engine;
  if (!engine.has('timer') || engine.tut) return;
  eng.time -= dt;
  if (eng.time > 0) return;
  eng.time = 0;
  ui.toast(translate('O tempo acabou!'), '#ff6b6b');
  loseAll(engine);
}

function coolDown({ eng }: Engine, dt: number): void {
  eng.comboT -= dt;
  if (eng.comboT <= 0) eng.combo = 0;
  eng.magnetT = Math.max(0, eng.magnetT - dt);
  eng.cast = Math.max(0, eng.cast - dt);
  eng.danger = 0;
}

function regainMana(engine: Engine, dt: number): void {
  const spells = engine.comp('spells');
  if (!spells) return;
  engine.eng.mana = Math.min(numberOf(spells, 'mana', 0), engine.eng.mana + numberOf(spells, 'regen', 0) * dt);
}

function updateCreatures(engine: Engine, dt: number): void {
  player.copy(engine.player);
  for (const entity of engine.entities) {
    if (entity instanceof LightOrb) updateLight(engine, entity, player, dt);
    else if (!entity.alive) continue;
    else if (entity instanceof Lanternfish) updateLanternfish(engine, entity, player, dt);
    else if (entity instanceof Foe) updateFoe(engine, entity, player, dt);
    if (engine.state !== 'playing') return;
  }
}

/** Tells the progress store how the run is going, once a second. */
function reportRun(engine: Engine): void {
  const { adventure, eng, progress, stats } = engine;
  const second = Math.floor(stats.time);
  if (second === adventure.second) return;
  adventure.second = second;
  const { score, time: timeBank } = eng;
  engine.showAchievements(progress.runTick({ time: stats.time, timeBank, zone: adventure.zone.i, score }));
}

function checkGoal(engine: Engine): void {
  const goal = numberOf(engine.comp('score'), 'goal', 0);
  if (goal > 0 && engine.eng.score >= goal) engine.completeLevel(place.copy(engine.player));
}

function warnOfDanger({ adventure, eng, ui }: Engine, dt: number): void {
  adventure.glowT -= dt;
  if (eng.danger <= 0 || adventure.glowT > 0) return;
  adventure.glowT = glowTime;
  ui.flashScreen(dangerGlow.color, Math.min(dangerGlow.most, eng.danger * dangerGlow.perSecond));
}
