// What costs the player hearts, and how play goes on after it.
import { Vector3 } from 'three';
import { viewYaw } from '../../level/views';
import type { Engine } from '../engine';
import { nearestTurn, playerFocus } from '../picture/cameraGoal';
import { blood } from './effects';

/** A fall leaves less to see than a death: the game-over screen comes this many seconds earlier. */
const fallenHeadStart = 0.9;
const fallenFade = 1300;

const body = new Vector3();

/** Refuses the player something. */
export function deny(engine: Engine, text: string): void {
  engine.sfx.play('deny');
  engine.shake = Math.max(engine.shake, 0.08);
  engine.ui.toast(text, '#ffb0a0');
}

/** Takes hearts and throws the player to the side `dir`. */
export function damage(engine: Engine, amount: number, dir: number): void {
  const { player, sfx } = engine;
  if (player.invuln > 0) return;
  engine.hp = Math.max(0, engine.hp - amount);
  engine.stats.hits++;
  blood(engine, body.copy(player), 26, dir);
  sfx.play('hurt');
  engine.shake = Math.max(engine.shake, 0.3);
  engine.refreshHud();
  if (engine.hp === 0) die(engine, dir);
  else player.knock(dir);
}

/** The player fell out of the world. */
export function fall(engine: Engine): void {
  const { sfx, ui } = engine;
  engine.hp = Math.max(0, engine.hp - 1);
  engine.stats.falls++;
  sfx.play('hurt', { pitch: 0.8 });
  engine.refreshHud();
  ui.fade(true);
  if (engine.hp > 0) {
    ui.toast('-1 ♥', '#ff3b4e');
    engine.setState('respawning');
    return;
  }
  engine.setState('dying');
  engine.stateT = fallenHeadStart;
  setTimeout(() => {
    // A quick player is on the way out already, behind a cover of its own.
    if (!engine.leaving) ui.fade(false);
  }, fallenFade);
}

/** Puts the player back at the last checkpoint. */
export function respawn(engine: Engine): void {
  const { cam, checkpoint, player, world } = engine;
  engine.view = checkpoint.view;
  if (engine.camKind === 'cameraSide') {
    cam.yaw = nearestTurn(engine, viewYaw(engine.view));
    cam.pitch = 0;
  }
  player.spawnAt(checkpoint.pos);
  player.invuln = 1;
  if (!player.fitsIn(world, engine.view)) world.state.activeColor = undefined;
  cam.target.copy(playerFocus(engine));
  engine.refreshHud();
}

function die(engine: Engine, dir: number): void {
  const { avatar, player, progress, sfx, ui } = engine;
  engine.showAchievements(progress.death());
  progress.endRun();
  engine.setState('dying');
  avatar.dead = true;
  blood(engine, body.copy(player), 60, dir, 7);
  sfx.play('death');
  engine.slowT = 0.9;
  engine.shake = 0.6;
  ui.setHint();
}
