// Taking the lights of the sea: points, time, and chains that multiply it.
import type { Vector3 } from 'three';
import { translate } from '../base/language';
import type { LightOrb } from '../entities/createEntity';
import { numberOf } from '../level/values';
import type { Engine } from '../run/engine';
import { screenPos } from '../run/picture/screenPos';
import type { EngineRunState } from './runState';

const reach = { take: 0.75, pull: 2.5, magnet: 9 };
const pullSpeed = 9;

/** Seconds. */
const comeBackTime = 8;
const magnetTime = 8;
const usualWindow = 2.5;

/** The longest chain that still counts for more. */
const longestChain = 4;

const swimFaster = { step: 0.01, most: 0.5 };

const worth = { plain: { score: 1, time: 2 }, gold: { score: 5, time: 10 } };

const news: ReadonlyMap<string, string> = new Map([
  ['gold', 'Luz dourada! +10 s'],
  ['magnet', 'Ímã!'],
  ['shield', 'Escudo!'],
]);

/** By how much the chain of lights multiplies. */
export function countedChain({ combo }: EngineRunState): number {
  return Math.min(longestChain, combo);
}

/** One frame of a light, taken or not. */
export function updateLight(engine: Engine, orb: LightOrb, player: Vector3, dt: number): void {
  if (!orb.alive) {
    comeBack(orb, dt);
    return;
  }
  const distance = orb.at.distanceTo(player);
  const pulled = distance < (engine.eng.magnetT > 0 ? reach.magnet : reach.pull);
  if (pulled && orb.kind !== 'magnet') orb.pull(player, dt, pullSpeed);
  if (distance <= reach.take) takeLight(engine, orb);
}

/** A light that the level keeps hidden has not been taken, and waits for a rule. */
function comeBack(orb: LightOrb, dt: number): void {
  if (orb.respawnT <= 0) return;
  orb.respawnT -= dt;
  if (orb.respawnT <= 0) orb.revive();
}

function takeLight(engine: Engine, orb: LightOrb): void {
  const { eng, eui, sfx, swimmer, ui } = engine;
  const chain = addToRun(engine, orb);
  if (orb.kind === 'magnet') eng.magnetT = magnetTime;
  if (orb.kind === 'shield') eng.shield = true;
  swimmer.speedBonus = Math.min(swimFaster.most, swimmer.speedBonus + swimFaster.step);
  orb.remove();
  orb.respawnT = comeBackTime;
  sfx.playFile('sea_light', 0.5);
  engine.burst(orb.at, orb.color, 26, 4);
  if (chain > 1 && !eui?.tells('combo')) ui.toast(`combo ×${chain}`, '#9ad8ff', 'combo');
  const text = news.get(orb.kind);
  if (text && !isTold(engine, orb)) ui.toast(translate(text), orb.color);
}

/** The won time rises from a golden light; what works for a while may have its place on the screen. */
function isTold(engine: Engine, { kind }: LightOrb): boolean {
  const { eui } = engine;
  if (!eui) return false;
  return kind === 'gold' ? engine.has('timer') : eui.tells('effects');
}

/** Counts a light for the run; gives how long the chain is by now. */
function addToRun(engine: Engine, orb: LightOrb): number {
  const { eng, progress } = engine;
  const gold = orb.kind === 'gold';
  const timer = engine.comp('timer');
  const window = numberOf(timer, 'combo', usualWindow);
  eng.combo = eng.comboT > 0 ? eng.combo + 1 : 1;
  eng.comboT = window;
  const chain = countedChain(eng);
  engine.showAchievements(progress.light({ gold, combo: chain, timeLeft: timer ? eng.time : 0 }));

  const { score, time } = gold ? worth.gold : worth.plain;
  const depth = engine.adventure.zone.mult || 1;
  eng.score += Math.round(score * depth);
  if (timer) winTime(engine, orb, time * (window > 0 ? chain : 1) * depth);
  return chain;
}

function winTime(engine: Engine, orb: LightOrb, seconds: number): void {
  const { eng, eui, picture } = engine;
  eng.time += seconds;
  if (!eui) return;
  const { x, y } = screenPos(engine, orb.at);
  eui.pop(`+${Math.round(seconds)}s`, (100 * x) / picture.width, (100 * y) / picture.height);
}
