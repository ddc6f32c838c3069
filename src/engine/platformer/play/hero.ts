// How the hero runs, jumps and pounds, step by step.
import { turnBetween } from '../../base/common';
import { groundWay } from '../../level/views';
import { bumpCrate, killFoe } from './gains';
import { feetOf, type Land, type LandHero, type LandInput } from './land';
import { landPhysics as physics } from './physics';

/** Slower than this nobody leaps far, or goes on with a chain of jumps. */
const [longRun, chainRun] = [1, 3];

/** Foes this near to a pound don't survive it. */
const poundReach = 1.8;

/** Sets its speed by what the player asks for. */
export function steerHero(land: Land, input: LandInput, dt: number): void {
  const { hero } = land;
  const { body } = hero;
  const { speed } = body;
  const onGround = body.ground !== undefined;
  const way = groundWay(input.x, input.y, land.camYaw);
  const push = Math.min(1, Math.hypot(way.x, way.z));
  const hasControl = hero.hurtT <= 0 && hero.pound === 'none';
  // Holding the pound button on the ground crouches; pressing it in the air pounds, in stepPound.
  hero.crouch = onGround && hasControl && input.pound && !hero.longJump;
  if (hasControl && !hero.longJump) {
    const top = (input.run ? physics.run : physics.walk) * push;
    const wished = hero.crouch ? Math.min(physics.crouch, top) : top;
    const length = Math.hypot(way.x, way.z) || 1;
    // The most that the speed may change in this step, by whether he is on the ground and whether
    // the player pushes.
    const most =
      (onGround ? (push > 0.01 ? physics.accG : physics.decG) : push > 0.01 ? physics.accA : physics.decA) * dt;
    const [dx, dz] = [(way.x / length) * wished - speed.x, (way.z / length) * wished - speed.z];
    // The speed moves straight towards the wished one: with 3 missing and 1 allowed, a third of
    // the way on both axes. It never overshoots.
    const share = Math.min(1, most / (Math.hypot(dx, dz) || 1));
    speed.x += dx * share;
    speed.z += dz * share;
  } else if (onGround && hero.pound === 'none') {
    // Without control he slides to a stop; a step of 1/60 s keeps 0.9 of the speed.
    const kept = Math.max(0, 1 - 6 * dt);
    speed.x *= kept;
    speed.z *= kept;
  }
  // A stick at rest has no direction, so he keeps his heading.
  if (hasControl && push > 0.05) {
    const turn = turnBetween(hero.yaw, Math.atan2(way.x, way.z));
    hero.yaw += turn * Math.min(1, dt * (onGround ? 18 : 8));
  }
  // Comes before the jump, so that a pound begun in this step rules out a late jump off an edge.
  stepPound(land, input, dt);
  if (hero.jumpBuf > 0 && (onGround || hero.coyote > 0) && hero.pound === 'none') jump(land, input);
}

function stepPound({ hero, host }: Land, { poundHit }: LandInput, dt: number): void {
  const { speed } = hero.body;
  if (poundHit && !hero.body.ground && hero.pound === 'none') {
    hero.pound = 'spin';
    hero.poundT = 0;
    hero.longJump = false;
    host.sfx('p3_spin', 'dash');
  }
  if (hero.pound !== 'spin') return;
  hero.poundT += dt;
  // He hangs still in the air until the freeze is over, then falls at a fixed speed.
  speed.set(0, 0, 0);
  if (hero.poundT < physics.poundFreeze) return;
  hero.pound = 'fall';
  speed.y = -physics.poundV;
}

function jump({ hero, host }: Land, input: LandInput): void {
  const { body } = hero;
  const { speed } = body;
  const across = Math.hypot(speed.x, speed.z);
  if (hero.crouch && across > longRun && input.pound) {
    // The leap goes where he faces, whatever direction his speed had.
    speed.set(Math.sin(hero.yaw) * physics.longV, physics.longVy, Math.cos(hero.yaw) * physics.longV);
    hero.longJump = true;
    hero.chain = 0;
    host.sfx('p3_long', 'dash');
  } else {
    // Counts 0, 1, 2 and stays at 2 as long as the rhythm and the speed are kept; otherwise it
    // starts again at 0.
    hero.chain = hero.chainT > 0 && across > chainRun ? Math.min(2, hero.chain + 1) : 0;
    speed.y = physics.jumps[hero.chain] ?? physics.jumps[0];
    if (hero.chain === 2) {
      hero.flip = 1;
      host.sfx('p3_jump3', 'jump');
    } else host.sfx('sp_jump', 'jump', { pitch: 1 + 0.15 * hero.chain });
  }
  // Both are used up, or the same press could jump again in the next step.
  hero.jumpBuf = hero.coyote = 0;
  hero.crouch = false;
  hero.squash = -1;
  // With no ground he isn't carried by a moving floor in the coming move, and touching down counts
  // as a new landing.
  body.ground = undefined;
}

/** Moves it, and lands. */
export function moveHero(land: Land, dt: number): void {
  const { course, hero } = land;
  const { body } = hero;
  const { speed } = body;
  pull(hero, dt);
  // What stands on a moving floor goes along with it.
  const floor = course.movers.find(({ box }) => box === body.ground);
  if (floor) {
    for (const axis of ['y', 'x', 'z'] as const) {
      // Being carried into something must not cost him his own speed on that axis.
      const kept = speed[axis];
      if (!body.moveAlong(axis, floor.pos[axis] - floor.prev[axis])) continue;
      speed[axis] = kept;
    }
  }
  const wasOnGround = body.ground !== undefined;
  // Taken before the move, because the landing may change the speed that landOn needs.
  const falls = speed.y;
  body.move(dt);
  if (body.ceiling) hitHead(land);
  if (body.ground && !wasOnGround) landOn(land, -falls);
}

function pull(hero: LandHero, dt: number): void {
  const { speed } = hero.body;
  if (hero.pound === 'spin') return;
  if (hero.pound === 'fall') {
    speed.y = -physics.poundV;
    return;
  }
  if (speed.y <= 0) hero.boost = false;
  // Gravity is weaker while he rises with the button held, so letting go early makes a lower jump.
  // A long jump and a boost don't need the button.
  const isLight = speed.y > 0 && (hero.jumpHeld || hero.longJump || hero.boost);
  speed.y = Math.max(-physics.maxFall, speed.y - (isLight ? physics.gUp : physics.gDown) * dt);
}

/** A crate over its middle is what it meant, whatever else it has touched. */
function hitHead(land: Land): void {
  const { course, hero, host } = land;
  const { at, ceiling } = hero.body;
  const top = at.y + physics.hh;
  // With his middle at x = 0.4, under crates at 0 and 1, the one at 0 is meant. Only if none fits
  // does the touched ceiling decide.
  const over = course.crates.find(({ box, pos }) => {
    return Math.abs(pos.x - at.x) <= 0.5 && Math.abs(pos.z - at.z) <= 0.5 && Math.abs(box.min.y - top) < 0.01;
  });
  const crate = over ?? course.crates.find(({ box }) => box === ceiling);
  if (crate) bumpCrate(land, crate);
  else host.sfx('p3_head', 'land', { vol: 0.5 });
}

/** `impact` is how fast it fell. */
function landOn(land: Land, impact: number): void {
  const { course, hero, host } = land;
  if (hero.pound === 'fall') {
    const { x, z } = hero.body.at;
    const y = feetOf(hero);
    hero.pound = 'none';
    // A pound breaks the chain of jumps, as a long jump does below.
    hero.chainT = 0;
    host.shake(0.35);
    host.sfx('p3_pound', 'land');
    host.burst(x, y, z, '#e8dcc0', 18);
    const crate = course.crates.find(({ box }) => box === hero.body.ground);
    if (crate) bumpCrate(land, crate);
    for (const foe of course.foes) {
      const { pos } = foe;
      if (foe.dead === 0 && Math.hypot(pos.x - x, pos.y - y, pos.z - z) < poundReach) killFoe(land, foe);
    }
  } else {
    // Soft landings up to 6 are silent; an impact of 10 sounds at half volume.
    if (impact > 6) host.sfx('sp_land', 'land', { vol: Math.min(1, impact / 20) });
    hero.chainT = hero.longJump ? 0 : physics.chain;
  }
  hero.longJump = false;
  hero.flip = 0;
  // An impact of 9 gives 0.5, and 18 or more the full 1, which Figures turns into a flattened
  // body.
  hero.squash = Math.min(1, Math.max(0, impact) / 18);
}
