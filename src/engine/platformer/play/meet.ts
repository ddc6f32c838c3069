// What the hero touches on his way, from coins to the flag.
import { roundCell } from '../../level/views';
import type { LandFoe, Place } from './course';
import { begun, gainCoin, killFoe, oneUp } from './gains';
import { hurt } from './harm';
import { feetOf, type Land } from './land';
import { landPhysics as physics, standing } from './physics';

const gold = '#ffd23a';

/** How high a foe is. */
export const foeHeight = 1.05;

/** The pole, from the cell at its foot up. */
export const poleHeight = 7;

/**
 * Pickups, springs and checkpoints come before harm, so what is reached in a step counts even if
 * the hero is hurt right after. A hazard that hurts ends the round: foes and the flag wait for the
 * next step. The flag comes last because a foe may just have killed the hero.
 */
export function touchObjects(land: Land): void {
  takeCoins(land);
  takeHearts(land);
  takeCheeses(land);
  useSprings(land);
  reachChecks(land);
  if (touchHazards(land)) return;
  for (const foe of land.course.foes) if (foe.dead === 0) meetFoe(land, foe);
  reachFlag(land);
}

/**
 * Measures from the hero's middle with a box, not a ball, and allows 0.3 more in height: a reach
 * of 0.6 takes what is less than 0.9 above or below.
 */
function isNear({ hero }: Land, { x, y, z }: Readonly<Place>, reach: number): boolean {
  const { at } = hero.body;
  return Math.abs(x - at.x) < reach && Math.abs(z - at.z) < reach && Math.abs(y - at.y) < reach + 0.3;
}

function takeCoins(land: Land): void {
  for (const coin of land.course.coins) {
    if (coin.taken || coin.pop !== undefined || !isNear(land, coin.pos, 0.6)) continue;
    coin.taken = true;
    gainCoin(land, coin.pos);
  }
}

function takeHearts(land: Land): void {
  const { config, course, hero, host } = land;
  for (const heart of course.hearts) {
    if (heart.taken || !isNear(land, heart.pos, 0.6)) continue;
    heart.taken = true;
    // At full hearts the heart is used up all the same, and 3 of 3 stay 3.
    hero.hearts = Math.min(config.hearts, hero.hearts + 1);
    host.sfx('p3_heart', 'heart');
  }
}

function takeCheeses(land: Land): void {
  const { cheeses } = land.course;
  for (const cheese of cheeses) {
    if (cheese.taken || !isNear(land, cheese.pos, 0.75)) continue;
    cheese.taken = true;
    const { x, y, z } = cheese.pos;
    land.host.sfx('p3_cheese', 'crystal');
    land.host.burst(x, y, z, '#fff3a0', 30);
    // Counted after `taken` is set, so the cheese just found is in the number.
    const found = cheeses.filter(({ taken }) => taken).length;
    land.host.tell('Queijo Dourado!', gold, { more: `${found}/${cheeses.length}` });
    land.host.achieve('land_cheeses');
  }
}

function useSprings({ course, hero, host }: Land): void {
  const { at, speed } = hero.body;
  // A rising hero is left alone, so a launch is not repeated in the steps right after it.
  if (speed.y > 0) return;
  for (const spring of course.springs) {
    const { pos } = spring;
    // With the limits below, the soles may be from 0.25 under `pos.y` to 0.35 over it.
    const over = feetOf(hero) - (pos.y + 0.2);
    if (Math.abs(pos.x - at.x) >= 0.65 || Math.abs(pos.z - at.z) >= 0.65 || over < -0.45 || over > 0.15) continue;
    speed.y = physics.spring;
    at.y = pos.y + 0.22 + physics.hh;
    // If it still had ground, `stepLand` would refill the coyote time in the next step.
    hero.body.ground = undefined;
    hero.boost = true;
    hero.pound = 'none';
    hero.flip = 1;
    spring.squash = 1;
    host.sfx('p3_spring', 'bounce');
    return;
  }
}

function reachChecks(land: Land): void {
  for (const check of land.course.checks) {
    if (check.on || !isNear(land, check.pos, 0.8)) continue;
    check.on = true;
    // `standing` is -0.0499, which puts the soles 0.4999 below the middle of the cell, a hair
    // above its floor.
    land.respawn = { ...check.pos, y: check.pos.y + standing };
    land.host.sfx('p3_check', 'checkpoint');
    land.host.tell('Ponto de controle!', gold);
  }
}

/** Fire and spikes hurt only who is well in them. */
function touchHazards(land: Land): boolean {
  const { hero, world } = land;
  const { at, speed } = hero.body;
  if (hero.invuln > 0) return false;
  for (let x = roundCell(at.x - 0.2); x <= roundCell(at.x + 0.2); x++) {
    for (let y = roundCell(at.y - 0.4); y <= roundCell(at.y + 0.15); y++) {
      for (let z = roundCell(at.z - 0.2); z <= roundCell(at.z + 0.2); z++) {
        if (!world.hazard3(x, y, z)) continue;
        hurt(land, x, z);
        // Asked only after `hurt`, which may have killed him: the dead are not thrown up.
        // Returning at the first cell keeps several hazards from hurting in one step.
        if (hero.dead === 0) speed.y = 9;
        return true;
      }
    }
  }
  return false;
}

function meetFoe(land: Land, foe: LandFoe): void {
  const { hero } = land;
  const { at, speed } = hero.body;
  const { pos } = foe;
  const feet = feetOf(hero);
  if (Math.hypot(pos.x - at.x, pos.z - at.z) >= 0.7) return;
  if (feet > pos.y + foeHeight || feet + 2 * physics.hh < pos.y) return;
  // A stomp needs a fall and soles more than 0.4725 above the foe's foot. With the foe at 0, soles
  // at 0.5 kill it, while at 0.4 the hero is hurt.
  if (speed.y < 0 && feet > pos.y + 0.45 * foeHeight) {
    killFoe(land, foe);
    speed.y = hero.jumpHeld ? physics.stompHeld : physics.stomp;
    hero.pound = 'none';
    hero.chain = 0;
  } else hurt(land, pos.x, pos.z);
}

function reachFlag(land: Land): void {
  const { course, hero, host } = land;
  const { flag } = course;
  const { at, speed } = hero.body;
  if (!flag || hero.dead > 0 || Math.abs(flag.x - at.x) >= 0.5 || Math.abs(flag.z - at.z) >= 0.5) return;
  const height = at.y - flag.y;
  if (height < -1 || height > poleHeight) return;
  land.goal = begun;
  speed.set(0, 0, 0);
  hero.pound = 'none';
  hero.longJump = false;
  host.sfx('p3_flag', 'portal');
  // The top begins above 5.1: a height of 5.2 gives 0.867 and a life, 5 gives 0.833 and only the
  // greeting.
  if (height / 6 > 0.85) {
    oneUp(land);
    host.tell('No topo do mastro!', gold);
  } else host.tell('Chegada!', gold);
}
