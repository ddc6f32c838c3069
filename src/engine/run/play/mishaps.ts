// What costs the player hearts, and how play goes on after it. Only while the game is played can anything hurt.
import { Vector3 } from 'three';
import { reviveInTutorial } from '../../adventure/tutorial/tutorial';
import { translate } from '../../base/language';
import type { Engine } from '../engine';
import { storeDailyBest } from '../menu/daily';
import { camBaseYaw, camPitch, nearestTurn, playerFocus } from '../picture/cameraGoal';
import { hasRoom, spawnController } from './controllers';
import { blood, shatter } from './effects';
import { later } from './later';

/** Damage from which on neither invulnerability nor a shield helps. */
const deadly = 99;

/** A fall leaves less to see than a death: the game-over screen comes this many seconds earlier. */
const fallenHeadStart = 0.9;
const fallenFade = 1300;

/** Seconds without harm after coming back. */
const respawnInvuln = 1;

const shieldColor = '#7fff9a';

const body = new Vector3();

/** Refuses the player something. */
export function deny(engine: Engine, text: string): void {
  engine.sfx.play('deny');
  engine.shake = Math.max(engine.shake, 0.08);
  engine.ui.toast(text, '#ffb0a0', 'deny');
}

/** Takes hearts and throws the player to the side `dir`. */
export function damage(engine: Engine, amount: number, dir: number): void {
  const { avatar, eng, player, sfx, ui } = engine;
  if (engine.state !== 'playing' || (player.invuln > 0 && amount < deadly)) return;
  if (eng.shield && amount < deadly) {
    breakShield(engine);
    return;
  }
  engine.hp = Math.max(0, engine.hp - amount);
  engine.stats.hits++;
  blood(engine, body.copy(player), 26, dir);
  sfx.play('hurt');
  avatar.hurtFlash();
  ui.flashScreen('rgba(200,0,30,0.9)', 0.65);
  ui.bumpHeart();
  engine.shake = Math.max(engine.shake, 0.3);
  engine.refreshHud();
  if (engine.hp === 0) die(engine, dir);
  else if (engine.ctrl === 'platformer') player.knock(dir);
  else player.invuln = player.hurtInvuln;
}

function breakShield(engine: Engine): void {
  const { eng, player, progress, sfx, ui } = engine;
  eng.shield = false;
  player.invuln = player.hurtInvuln;
  sfx.play('deny');
  engine.burst(body.copy(player), shieldColor, 30, 4);
  ui.toast(translate('O escudo segurou!'), shieldColor);
  engine.showAchievements(progress.shieldSave());
}

/** The player fell out of the world. */
export function fall(engine: Engine): void {
  if (engine.state !== 'playing') return;
  const { sfx, ui } = engine;
  sfx.play('hurt', { pitch: 0.8 });
  if (engine.tut) {
    // Whoever is learning to jump may miss.
    ui.fade(true);
    engine.setState('respawning');
    return;
  }
  engine.hp = Math.max(0, engine.hp - 1);
  engine.stats.falls++;
  engine.refreshHud();
  ui.bumpHeart();
  ui.fade(true);
  if (engine.hp > 0) {
    ui.toast('-1 ♥', '#ff3b4e');
    const pos = engine.hub?.insidePos;
    if (pos) engine.play.respawnAt = { pos, view: engine.view };
    engine.setState('respawning');
    return;
  }
  if (engine.hub) {
    wakeInHub(engine);
    return;
  }
  sfx.duck('death');
  engine.setState('dying');
  engine.stateT = fallenHeadStart;
  later(engine, fallenFade, () => {
    // A quick player is on the way out already, behind a cover of its own.
    if (!engine.leaving) ui.fade(false);
  });
}

/** In the hub nobody dies: the player wakes where the game was saved last. */
function wakeInHub(engine: Engine): void {
  engine.hp = engine.maxHp;
  engine.ui.toast(translate('A Tiri acordou no último ponto salvo'), '#8fd0ff');
  engine.ui.fade(true);
  engine.setState('respawning');
}

/** Puts the player back at the last checkpoint. */
export function respawn(engine: Engine): void {
  const { cam, play, player, world } = engine;
  const { pos, view } = play.respawnAt ?? engine.checkpoint;
  play.respawnAt = undefined;
  engine.view = view;
  // The follow camera is the player's to turn; the others show the view.
  if (engine.camKind !== 'cameraFollow') {
    cam.yaw = nearestTurn(engine, camBaseYaw(engine));
    cam.pitch = camPitch(engine);
  }
  player.spawnAt(pos);
  spawnController(engine, pos);
  player.invuln = respawnInvuln;
  if (!hasRoom(engine)) world.state.activeColor = undefined;
  cam.target.copy(playerFocus(engine));
  engine.refreshHud();
}

/** The player lost the last heart to a blow from the side `dir`. */
export function die(engine: Engine, dir: number): void {
  const { avatar, player, progress, sfx, ui } = engine;
  if (engine.state !== 'playing') return;
  if (engine.hub) {
    blood(engine, body.copy(player), 30, dir, 5);
    sfx.play('hurt', { pitch: 0.6 });
    wakeInHub(engine);
    return;
  }
  if (reviveInTutorial(engine, respawn)) return;
  engine.showAchievements(progress.death());
  engine.lastRecord = progress.endRun();
  storeDailyBest(engine);
  engine.setState('dying');
  if (engine.ctrl !== 'pointer') shatter(engine, dir);
  avatar.dead = true;
  blood(engine, body.copy(player), 60, dir, 7);
  sfx.play('death');
  sfx.duck('death');
  engine.slowT = 0.9;
  engine.shake = 0.6;
  ui.setHint();
  ui.setPrompt();
}
