// The lanternfish at work: it watches for who comes near its light, may follow him, and bites.
import { MathUtils, Vector3 } from 'three';
import type { Lanternfish } from '../entities/createEntity';
import { numberOf } from '../level/values';
import type { Engine } from '../run/engine';
import { syncBody } from '../run/play/controllers';
import { damage } from '../run/play/mishaps';
import { sideOf } from './foeShots';

const usualAlert = 3.2;
/** Nearer to the lure than this, or watched for longer, the player is bitten. */
const biteReach = 0.6;
const patience = 2.5;

const speed = { calm: 0.6, alert: 1.1 };
const turnRate = 2;
const arrived = 0.3;
/** A swimmer gets no nearer to its middle. */
const bodyRadius = 1.1;

const lure = new Vector3();
const aside = new Vector3();

/** One frame of a living fish. */
export function updateLanternfish(engine: Engine, fish: Lanternfish, player: Vector3, dt: number): void {
  const toLure = fish.lureWorld(lure).distanceTo(player);
  const near = Math.min(toLure, fish.at.distanceTo(player)) < numberOf(fish.def, 'alert', usualAlert);
  if (near !== fish.alert) changeMood(engine, fish, near);
  fish.danger = Math.max(0, fish.danger + (near ? dt : -dt));
  if (near) engine.eng.danger = Math.max(engine.eng.danger, fish.danger);
  swim(fish, player, dt);
  if (engine.ctrl === 'swim') keepApart(engine, fish);
  if (toLure < biteReach || fish.danger > patience) bite(engine, fish);
}

function changeMood(engine: Engine, fish: Lanternfish, alert: boolean): void {
  fish.setAlert(alert);
  if (alert) engine.sfx.playFile('sea_monster_alert', 0.6);
  else if (!fish.attacking) engine.showAchievements(engine.progress.escaped());
}

/** It follows the player or goes home; one that stays where it is only looks at him. */
function swim(fish: Lanternfish, player: Vector3, dt: number): void {
  const { alert, at, home } = fish;
  const chases = fish.def.chase === true;
  const goal = alert && chases ? player : home;
  const distance = at.distanceTo(goal);
  if (alert && !chases) {
    turnTo(fish, player, dt);
  } else if (distance > arrived) {
    turnTo(fish, goal, dt);
    at.lerp(goal, Math.min(1, ((alert ? speed.alert : speed.calm) * dt) / distance));
  }
  fish.place();
}

function turnTo(fish: Lanternfish, goal: Vector3, dt: number): void {
  const wanted = Math.atan2(goal.x - fish.at.x, goal.z - fish.at.z);
  const turn = MathUtils.euclideanModulo(wanted - fish.heading + Math.PI, 2 * Math.PI) - Math.PI;
  fish.heading += turn * Math.min(1, turnRate * dt);
}

/** Pushes the swimmer straight away from the fish, but never into a wall. */
function keepApart(engine: Engine, { at }: Lanternfish): void {
  const { swimmer, world } = engine;
  aside.set(swimmer.x, swimmer.y, swimmer.z).sub(at);
  if (aside.length() >= bodyRadius) return;
  if (aside.lengthSq() === 0) aside.y = 1;
  const { x, y, z } = aside.setLength(bodyRadius).add(at);
  if (world.sphereSolid(x, y, z, swimmer.r)) return;
  swimmer.x = x;
  swimmer.y = y;
  swimmer.z = z;
  syncBody(engine);
}

function bite(engine: Engine, fish: Lanternfish): void {
  const { at } = fish;
  const { player } = engine;
  fish.danger = 0;
  fish.attacking = true;
  fish.model.play('attacking');
  damage(engine, 1, sideOf(engine, player.x - at.x, player.z - at.z));
}
