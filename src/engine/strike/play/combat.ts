// Shots, wounds and grenades.
import {
  above,
  credit,
  eyeOf,
  gunOf,
  hitBoxes,
  type Slot,
  type StrikeAgent,
  type StrikeCommand,
  speedOf,
  usualSlot,
} from './agent';
import { dropBomb, type ShotEnd, type StrikeMatch } from './match';
import { distanceOf, lookingAt, type Point, pointOnRay, rayBoxEntry } from './space';
import { type KillerId, strikeEconomy, strikeGrenade, strikeWeapons, type WeaponId } from './tables';

/** How far a shot goes, and through how many panes less one. */
const farthest = 120;
/**
 * A pellet can still hurt someone behind three panes. It also reaches a fourth, but trace then
 * ends with 'none'.
 */
const mostSegments = 4;

/**
 * In radians. Bloom fades by 0.14 a second, so the full 0.09 is gone after about 0.64 s without a
 * shot.
 */
const widestBloom = 0.09;

/**
 * Runs in the buy phase too, so swapping and reloading work there while shooting does not. The
 * order matters: timers first, then the swap, then the reload, and the trigger last, each of them
 * able to end the step.
 */
export function stepWeapons(match: StrikeMatch, agent: StrikeAgent, command: StrikeCommand, dt: number): void {
  const { fx } = match;
  agent.bloom = Math.max(0, agent.bloom - 0.14 * dt);
  agent.cooldown = Math.max(0, agent.cooldown - dt);
  // Slot 0 means no wish. The swap comes before the gun is looked up, so the rest of the step
  // works with the new slot.
  if (command.slot !== 0 && command.slot !== agent.slot && canHold(agent, command.slot))
    swap(match, agent, command.slot);
  // After a round the fight may go on until the next one, but once the match has a winner nobody
  // shoots.
  const canFire = match.phase === 'live' || (match.phase === 'post' && match.winner === undefined);
  const gun = gunOf(agent);
  agent.aiming = command.aim && gun !== undefined && agent.reloading === 0;
  if (agent.reloading > 0) {
    agent.reloading = Math.max(0, agent.reloading - dt);
    if (agent.reloading === 0 && gun) {
      // The reserve may hold less than the gap. With a magazine of 30, 12 rounds in it and 10 in
      // reserve, min(18, 10) moves 10, which leaves 22 and 0.
      const rounds = Math.min(strikeWeapons[gun.id].mag - gun.mag, gun.reserve);
      gun.mag += rounds;
      gun.reserve -= rounds;
    }
    return;
  }
  if (command.reload && gun && gun.mag < strikeWeapons[gun.id].mag && gun.reserve > 0) {
    startReload(match, agent);
    return;
  }
  // This stands below the reload, so that a gun can be filled when shooting is not allowed.
  if (!canFire || agent.useT > 0) return;
  if (agent.slot === 3) {
    if (command.firePress && agent.nades > 0 && agent.cooldown === 0) throwNade(match, agent, command);
    return;
  }
  if (!gun) return;
  const weapon = strikeWeapons[gun.id];
  // A press counts for automatic guns as well, so a tap without a held trigger still gives one
  // shot.
  const isPulled = weapon.auto ? command.fire || command.firePress : command.firePress;
  if (!isPulled || agent.cooldown > 0) return;
  // An empty gun clicks on a new press and not while the trigger is held, or the sound would start
  // again in every step.
  if (gun.mag === 0) {
    if (gun.reserve > 0) startReload(match, agent);
    else if (command.firePress) fx.sound('zq_empty', agent.pos, 0.6, 'land');
    return;
  }
  gun.mag -= 1;
  agent.cooldown = weapon.rate;
  agent.shotT = 0;
  shoot(match, agent, command, gun.id);
  // Bloom grows after the shot, so a shot is widened by those before it and not by itself.
  agent.bloom = Math.min(widestBloom, agent.bloom + weapon.bloom);
  if (gun.mag === 0 && gun.reserve > 0) startReload(match, agent);
}

export function canHold({ nades, primary }: StrikeAgent, slot: Slot): boolean {
  return slot === 2 || (slot === 1 ? primary !== undefined : nades > 0);
}

/**
 * Swapping breaks off a reload, and no rounds have moved by then. A longer cooldown stays: 1.2
 * remains 1.2, while 0.1 becomes 0.35, so a quick change of slots can't shorten the wait after a
 * slow shot.
 */
function swap({ fx }: StrikeMatch, agent: StrikeAgent, slot: Slot): void {
  agent.slot = slot;
  agent.reloading = 0;
  agent.cooldown = Math.max(0.35, agent.cooldown);
  fx.sound('zq_swap', agent.pos, 0.35, 'land');
}

function startReload({ fx }: StrikeMatch, agent: StrikeAgent): void {
  const gun = gunOf(agent);
  if (!gun || agent.reloading > 0) return;
  // Only the timer starts here. stepWeapons moves the rounds when it has run down to zero.
  agent.reloading = strikeWeapons[gun.id].reload;
  fx.sound('zq_reload', agent.pos, 0.5, 'land');
}

/** Half the angle of the cone in which its shots go, in radians. */
export function spreadOf(agent: StrikeAgent): number {
  const gun = gunOf(agent);
  if (!gun) return 0;
  const { moveSpread, scope, spread } = strikeWeapons[gun.id];
  // Grows with speed up to 5, where the whole moveSpread counts; at 2.5 it is half.
  const running = Math.min(1, speedOf(agent) / 5) * moveSpread;
  // Guns with a scope leave here: bloom, crouching and being in the air don't change their cone.
  if (scope) return (agent.aiming ? 0.0008 : spread) + running;
  const cone = spread * (agent.aiming ? 0.6 : 1) + running + agent.bloom;
  // With a spread of 0.02, aiming while standing still and without bloom gives 0.012, and
  // crouching makes that 0.009. The 0.12 for being in the air is added last, so neither aiming nor
  // crouching lessens it.
  return cone * (agent.crouching ? 0.75 : 1) + (agent.grounded ? 0 : 0.12);
}

/**
 * Pellets are traced one after the other, so a later one meets the panes already broken and the
 * victims already fallen through an earlier one.
 */
function shoot(match: StrikeMatch, agent: StrikeAgent, { aimDir }: StrikeCommand, id: WeaponId): void {
  const { fx, rnd } = match;
  const { dmg, pellets, sound } = strikeWeapons[id];
  const origin = eyeOf(agent);
  const ahead = aimDir ?? lookingAt(agent.yaw, agent.pitch);
  const spread = spreadOf(agent);
  fx.sound(sound, origin, 1, 'dash');
  // Looking almost straight up or down, the cross product with the vertical would be close to zero
  // and give no usable direction, so the x axis takes its place.
  const aside = normalized(cross(ahead, Math.abs(ahead.y) > 0.95 ? { x: 1, y: 0, z: 0 } : { x: 0, y: 1, z: 0 }));
  const up = normalized(cross(ahead, aside));
  for (let pellet = 0; pellet < pellets; pellet++) {
    // The root spreads pellets evenly over the circle; without it they would crowd in the middle.
    // A draw of 0.25 lands at half the angle.
    const wide = Math.tan(Math.sqrt(rnd()) * spread);
    const angle = 2 * Math.PI * rnd();
    const [right, high] = [wide * Math.cos(angle), wide * Math.sin(angle)];
    const dir = normalized({
      x: ahead.x + aside.x * right + up.x * high,
      y: ahead.y + aside.y * right + up.y * high,
      z: ahead.z + aside.z * right + up.z * high,
    });
    const { end, kind } = trace(match, agent, origin, dir, dmg, id);
    // Of all the pellets in a shot, the first alone may report a wall, so a wide shot doesn't show
    // many wall hits at once.
    fx.shot(agent, origin, end, id, pellet > 0 && kind === 'world' ? 'none' : kind);
  }
}

function cross(a: Readonly<Point>, b: Readonly<Point>): Point {
  return { x: a.y * b.z - a.z * b.y, y: a.z * b.x - a.x * b.z, z: a.x * b.y - a.y * b.x };
}

function normalized({ x, y, z }: Point): Point {
  // A vector of length zero stays zero instead of turning into NaN.
  const length = Math.hypot(x, y, z) || 1;
  return { x: x / length, y: y / length, z: z / length };
}

/** Follows a pellet to where it stops; panes break and let it through. */
function trace(
  match: StrikeMatch,
  shooter: StrikeAgent,
  from: Readonly<Point>,
  dir: Readonly<Point>,
  dmg: number,
  id: WeaponId,
): { readonly end: Point; readonly kind: ShotEnd } {
  const { arena, fx } = match;
  let origin: Point = { ...from };
  let travelled = 0;
  for (let segment = 0; segment < mostSegments; segment++) {
    const left = farthest - travelled;
    const wall = arena.rayWorld(origin, dir, left);
    const hit = arena.rayBreak(origin, dir, wall);
    // Each search is limited by the one before: the wall bounds the breakables, and the nearer of
    // the two bounds the victims. So nobody is hit through cover.
    const free = hit?.t ?? wall;
    const found = findVictim(match, shooter, origin, dir, free);
    if (found) {
      const { distance, head, victim } = found;
      // The whole way from the muzzle counts for the falloff, not just the last piece behind a
      // pane.
      damage(match, victim, shooter, damageAt(id, dmg, travelled + distance, head), head, id);
      return { end: pointOnRay(origin, dir, distance), kind: head ? 'head' : 'agent' };
    }
    if (!hit) return { end: pointOnRay(origin, dir, wall), kind: wall < left ? 'world' : 'none' };
    // Breakables take the full damage, however far the shot has come.
    if (arena.damage(hit.b, dmg)) fx.broke(hit.b);
    // Only a vidro lets the pellet on. Anything else stops it, even if this very pellet broke it.
    if (hit.b.kind !== 'vidro') return { end: pointOnRay(origin, dir, hit.t), kind: 'break' };
    // The next piece begins 0.6 past the hit, so that it doesn't start on the same face again.
    travelled += hit.t + 0.6;
    origin = pointOnRay(origin, dir, hit.t + 0.6);
  }
  return { end: origin, kind: 'none' };
}

/** What a pellet does at that distance. */
export function damageAt(id: WeaponId, dmg: number, distance: number, head: boolean): number {
  const { falloffMin, head: headFactor, range } = strikeWeapons[id];
  const beyond = Math.max(0, (distance - range) / range);
  // Full damage up to range, then a straight fall to falloffMin at twice the range. With 20
  // damage, range 10 and falloffMin 0.5, a hit at 15 is half a range beyond: 20 * 0.75 = 15.
  // Rounding comes after the head's factor.
  return Math.round(dmg * Math.max(falloffMin, 1 - beyond * (1 - falloffMin)) * (head ? headFactor : 1));
}

function findVictim(
  { agents }: StrikeMatch,
  shooter: StrikeAgent,
  origin: Readonly<Point>,
  dir: Readonly<Point>,
  free: number,
): { readonly victim: StrikeAgent; readonly distance: number; readonly head: boolean } | undefined {
  let found: { victim: StrikeAgent; distance: number; head: boolean } | undefined;
  let nearest = free;
  for (const victim of agents) {
    // Friends and the fallen don't stop a pellet; it goes through them.
    if (!victim.alive || victim.team === shooter.team) continue;
    const boxes = hitBoxes(victim);
    const head = rayBoxEntry(origin, dir, boxes.head);
    if (head !== undefined && head < nearest) {
      nearest = head;
      found = { victim, distance: head, head: true };
    }
    const body = rayBoxEntry(origin, dir, boxes.body);
    // The body must be clearly nearer to win, so a hit where both boxes meet counts as one on the
    // head.
    if (body !== undefined && body < nearest - 0.0001) {
      nearest = body;
      found = { victim, distance: body, head: false };
    }
  }
  return found;
}

/** The vest takes all that it can, the body the rest. */
export function damage(
  match: StrikeMatch,
  victim: StrikeAgent,
  attacker: StrikeAgent | undefined,
  amount: number,
  head: boolean,
  id: KillerId,
): void {
  // Without an attacker, as with one's own grenade, there is no friend to spare and the damage
  // goes through.
  const isFriend = attacker !== undefined && attacker !== victim && attacker.team === victim.team;
  if (!victim.alive || victim.invuln > 0 || amount <= 0 || isFriend) return;
  // With a vest of 12, a hit of 200 takes the 12 and leaves 188 for the body.
  const taken = Math.min(victim.armor, amount);
  victim.armor -= taken;
  victim.hp -= amount - taken;
  if (attacker) {
    // The full amount is noted, with what the vest took and what went beyond the last health. kill
    // reads it for the assists.
    victim.dmgBy.set(attacker, (victim.dmgBy.get(attacker) ?? 0) + amount);
    match.fx.hurt(victim, attacker, amount, head);
  }
  victim.seenT = Math.max(0.4, victim.seenT);
  if (victim.hp <= 0) kill(match, victim, attacker, id, head);
}

function kill(
  match: StrikeMatch,
  victim: StrikeAgent,
  attacker: StrikeAgent | undefined,
  id: KillerId,
  head: boolean,
): void {
  // Health may have gone below zero, so it is set back to exactly 0.
  victim.hp = victim.useT = victim.reloading = 0;
  victim.alive = false;
  victim.deaths += 1;
  if (attacker && attacker !== victim) {
    attacker.kills += 1;
    // In bomb mode the score counts rounds and a kill pays money; in mayhem the kill itself is the
    // score.
    if (match.bombMode) credit(attacker, strikeEconomy.kill);
    else match.score[attacker.team] += 1;
  }
  for (const [helper, amount] of victim.dmgBy) {
    // Helping takes at least 40, the vest's share included: 38 is not enough.
    if (helper !== attacker && helper.team !== victim.team && amount >= 40) helper.assists += 1;
  }
  dropBomb(match, victim);
  // waitForLife counts these seconds down. In bomb mode the fallen wait for newRound.
  if (!match.bombMode) victim.respawnT = 4;
  match.fx.kill(attacker, victim, id, head);
}

// Grenades.

function throwNade({ fx, nades }: StrikeMatch, agent: StrikeAgent, { aimDir }: StrikeCommand): void {
  const dir = aimDir ?? lookingAt(agent.yaw, agent.pitch);
  const { fuse, speed } = strikeGrenade;
  // The extra 3 upwards lifts the arc: against a pull of 20, a level throw still rises for 0.15 s.
  const vel = { x: dir.x * speed, y: dir.y * speed + 3, z: dir.z * speed };
  const grenade = { pos: pointOnRay(eyeOf(agent), dir, 0.4), vel, t: fuse, owner: agent };
  agent.nades -= 1;
  nades.push(grenade);
  fx.nade(grenade, false);
  fx.sound('zq_throw', agent.pos, 0.6, 'dash');
  agent.slot = usualSlot(agent);
  agent.cooldown = 0.4;
}

const axes = ['x', 'y', 'z'] as const;

export function stepNades(match: StrikeMatch, dt: number): void {
  const { arena, fx, nades } = match;
  // Backwards, because a grenade that goes off is cut out of the list while the loop runs.
  for (let i = nades.length - 1; i >= 0; i--) {
    const grenade = nades[i];
    if (!grenade) continue;
    const { owner, pos, vel } = grenade;
    grenade.t -= dt;
    vel.y -= 20 * dt;
    // One axis at a time, so a grenade that meets a wall turns back on that axis alone and keeps
    // its way along the wall.
    for (const axis of axes) {
      const before = pos[axis];
      pos[axis] += vel[axis] * dt;
      if (!arena.solidAt(pos)) continue;
      pos[axis] = before;
      // It bounces back with 45% of its speed: 10 becomes -4.5. On the y axis, rubbing also takes
      // 30% of the sideways speed.
      vel[axis] *= -0.45;
      if (axis === 'y') {
        vel.x *= 0.7;
        vel.z *= 0.7;
      }
      // Slow touches are silent, or a grenade at rest would sound in step after step.
      if (Math.abs(vel[axis]) > 2) fx.sound('zq_bounce', pos, 0.4, 'land');
    }
    if (grenade.t > 0) continue;
    nades.splice(i, 1);
    fx.nade(grenade, true);
    explode(match, pos, strikeGrenade.radius, strikeGrenade.damage, owner, 'granada');
  }
}

/** Small blasts stop at walls, the bomb's doesn't. */
export function explode(
  match: StrikeMatch,
  pos: Readonly<Point>,
  radius: number,
  amount: number,
  owner: StrikeAgent | undefined,
  id: KillerId,
): void {
  const { agents, arena, fx } = match;
  fx.explode(pos, radius > 6);
  for (const breakable of arena.breakables) {
    const { max, min } = breakable;
    const distance = distanceOf(pos, { x: (min.x + max.x) / 2, y: (min.y + max.y) / 2, z: (min.z + max.z) / 2 });
    if (breakable.broken || distance > radius) continue;
    // With an amount of 100 and a radius of 5, a crate at 2.5 takes 200 * 0.5 + 20 = 120. The 20
    // is dealt even at the rim.
    if (arena.damage(breakable, amount * 2 * (1 - distance / radius) + 20)) fx.broke(breakable);
  }
  const from = { ...pos, y: pos.y + 0.1 };
  for (const agent of agents) {
    const middle = above(agent, 0.8);
    const distance = distanceOf(pos, middle);
    const isFriend = owner !== undefined && owner !== agent && owner.team === agent.team;
    if (!agent.alive || isFriend || distance > radius || (radius < 6 && !arena.see(from, middle))) continue;
    // A quarter is left at the rim. With 100 and a radius of 5, the rim gives 25 and half way
    // gives 63.
    const hurt = Math.round(amount * (0.25 + 0.75 * (1 - distance / radius)));
    // One's own grenade hurts half as much, and comes without an attacker: damage would let it
    // through either way, but so nothing is noted in dmgBy and no hurt is told.
    if (agent === owner) damage(match, agent, undefined, Math.round(hurt / 2), false, id);
    else damage(match, agent, owner, hurt, false, id);
  }
}
