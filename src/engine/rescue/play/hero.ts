// How the hero runs, jumps, throws, dies and comes back.
import { breakChain } from './chain';
import { dropHeld, throwItem } from './items';
import { begun, rescuePhysics as physics, type Rescue, type RescueInput } from './rescue';
import { dropThrough, isOnShelf, moveBody, placeBody } from './ring';

export function stepHero(rescue: Rescue, input: RescueInput, dt: number): void {
  const { hb, host, ring } = rescue;
  if (rescue.dead > 0) {
    stepDead(rescue, dt);
    return;
  }
  rescue.invuln = Math.max(0, rescue.invuln - dt);
  const wished = input.x * physics.walk;
  const most = (hb.grounded ? physics.accG : physics.accA) * dt;
  // Moves the speed towards the wish by no more than one step's worth, so it never overshoots.
  // From rest to 6.2 takes about 0.11 seconds on the ground and 0.19 in the air.
  hb.vx += Math.min(most, Math.max(-most, wished - hb.vx));
  if (input.x !== 0) rescue.face = input.x > 0 ? 1 : -1;
  if (input.jumpHit && hb.grounded) {
    hb.vy = physics.jump;
    rescue.jumpHeld = true;
    host.sfx('rc_jump', 'jump', { vol: 0.5 });
  }
  // Must come before the next line, which forgets the held jump as soon as the button is up. Held
  // to the top, a jump rises about 15² / 60 = 3.75 blocks; let go, it goes on at 6 at most and
  // under the stronger gravity.
  if (rescue.jumpHeld && !input.jump && hb.vy > physics.cut) hb.vy = physics.cut;
  rescue.jumpHeld &&= input.jump && hb.vy > 0;
  if (input.downHit && isOnShelf(ring, hb)) dropThrough(hb);
  hb.vy = Math.max(-physics.maxFall, hb.vy - (rescue.jumpHeld ? physics.gUp : physics.gDown) * dt);
  const wasOnGround = hb.grounded;
  moveBody(ring, hb, dt);
  if (hb.grounded && !wasOnGround) host.sfx('rc_land', 'land', { vol: 0.25 });
  const isInHazard = ring.cell(Math.round(hb.x), Math.round(hb.y + 0.3)) === 'hazard';
  // Falling out is asked first, because it also kills while he is invulnerable.
  if (hb.y < ring.lo - 4) die(rescue, true);
  else if (isInHazard) die(rescue);
  // Asked anew, since he may have died in this very step.
  if (input.throwHit && rescue.dead === 0) throwItem(rescue);
}

/** Nothing happens to who has just come back, unless he has fallen out of the world. */
export function die(rescue: Rescue, fell = false): void {
  const { host } = rescue;
  if (rescue.dead > 0 || rescue.clear > 0 || (rescue.invuln > 0 && !fell)) return;
  // Not 0, because 0 means that he lives.
  rescue.dead = begun;
  breakChain(rescue, 0, true);
  dropHeld(rescue);
  host.sfx('rc_die', 'death', { vol: 0.7 });
  host.shake(0.15);
}

/** He stands for a moment, and falls through everything. */
function stepDead(rescue: Rescue, dt: number): void {
  const { hb } = rescue;
  const before = rescue.dead;
  rescue.dead += dt;
  hb.vx = 0;
  // After this moment y is changed directly, without moveBody, so no block stops him.
  if (before <= 0.35) hb.vy = 0;
  else {
    hb.vy = Math.max(-physics.maxFall, hb.vy - (physics.gDown / 2) * dt);
    hb.y += hb.vy * dt;
  }
  if (rescue.dead > 1.8) respawn(rescue);
}

function respawn(rescue: Rescue): void {
  const { hb, host, ring, run, start, trail } = rescue;
  run.lives -= 1;
  if (run.lives <= 0) {
    // He stays dead and comes here again every 1.8 seconds; overSent keeps the game over from
    // being told twice.
    rescue.dead = begun;
    if (rescue.overSent) return;
    rescue.overSent = true;
    // With no lives left in the run, newRescue deals out new ones.
    run.lives = -1;
    run.score = 0;
    host.gameover();
    return;
  }
  rescue.dead = 0;
  rescue.invuln = 2;
  // On a ring his x may be several rounds along, so he takes the start nearest to it.
  placeBody(hb, ring.near(start.x, hb.x), start.y);
  trail.length = 0;
}
