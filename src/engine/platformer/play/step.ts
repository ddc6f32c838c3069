// One step of a course: first what moves by itself, then the hero, then what he meets.
import { turnBetween } from '../../base/common';
import { moveFoes } from './foes';
import { die, stepDead } from './harm';
import { moveHero, steerHero } from './hero';
import type { Land, LandInput } from './land';
import { touchObjects } from './meet';
import { moveFloors } from './movers';
import { landPhysics as physics, standing } from './physics';

/** Seconds from the flag to the end of the course. */
const goalTime = 2.2;

export function stepLand(land: Land, input: LandInput, dt: number): void {
  const { config, hero, killY } = land;
  land.time += dt;
  moveFloors(land.course.movers, land.time);
  moveFoes(land, dt);
  if (land.goal > 0) {
    stepGoal(land, dt);
    return;
  }
  if (hero.dead > 0) {
    stepDead(land, dt);
    return;
  }
  hero.invuln = Math.max(0, hero.invuln - dt);
  hero.hurtT = Math.max(0, hero.hurtT - dt);
  hero.coyote = hero.body.ground ? physics.coyote : hero.coyote - dt;
  hero.jumpBuf = input.jumpHit ? physics.buffer : hero.jumpBuf - dt;
  hero.chainT -= dt;
  hero.jumpHeld = input.jump;
  steerHero(land, input, dt);
  moveHero(land, dt);
  touchObjects(land);
  if (killY !== undefined && hero.body.at.y < killY) die(land, true);
  if (config.timeLimit > 0 && land.time > config.timeLimit) die(land, false);
}

/** He slides down the pole, and turns round to whoever watches. */
function stepGoal(land: Land, dt: number): void {
  const { course, hero, host } = land;
  const { flag } = course;
  if (!flag) return;
  const { at } = hero.body;
  const wasBefore = land.goal < goalTime;
  land.goal += dt;
  const share = Math.min(1, 10 * dt);
  at.x += (flag.x - 0.25 - at.x) * share;
  at.z += (flag.z - at.z) * share;
  const bottom = flag.y + standing;
  if (at.y > bottom) at.y = Math.max(bottom, at.y - 6 * dt);
  else hero.yaw += turnBetween(hero.yaw, land.camYaw) * Math.min(1, 6 * dt);
  if (wasBefore && land.goal >= goalTime) host.complete();
}
