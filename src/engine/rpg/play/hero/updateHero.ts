// The hero's turn: what runs out or comes back, and where he goes.
import { MathUtils } from 'three';
import { translate } from '../../../base/language';
import { ground, pixel, puff, sound } from '../effects';
import { classOf, type RpgGame } from '../game';
import { gainHp, gainRes, refreshStats } from '../heroState';
import { openTownPortal } from '../loot/portals';
import { step } from '../move';
import { questEvent } from '../quests/quests';
import { updateWhirl } from '../skills/whirl';
import type { RpgUnit, Spot } from '../unit';
import { followOrder } from './followOrder';
import { keyMove } from './steer';

/** Blocks a second. */
const usualSpeed = 4.4;
/**
 * A share of the speed, the same however much of the slowness is left: 4.4 becomes 2.64 blocks a
 * second.
 */
const slowed = 0.6;
/** Who gets on by less than this share of a step is held up, and looks so far ahead for a way past. */
const heldUp = 0.3;
const ahead = 0.6;
/** Below it nobody sees him walk. */
const leastSpeed = 0.2;

/** Travel points are found from here. */
const findReach = 4;

const sparkle = { up: 1.6, spread: 1.2, life: 0.7, size: 2 * pixel, color: '#7ab4ff', gravity: -1 } as const;
const sparklesPerSecond = 40;

/**
 * Time passes before he acts, so a stun that ends in this frame no longer holds him. Once he is
 * dead nothing runs on here, neither cooldowns nor shouts.
 */
export function updateHero(game: RpgGame, dt: number): void {
  const { control, heroUnit: hero } = game;
  if (!hero) return;
  if (control.selected?.dead) control.selected = undefined;
  if (hero.dead) {
    // The line that usually derives this from the dodge isn't reached any more, so a fall in
    // mid-dodge would leave it set.
    hero.actor.isSafe = false;
    return;
  }
  passTime(game, hero, dt);
  const [x, z] = [hero.x, hero.z];
  takeTurn(game, hero, dt);
  if (dt > 0) showWalk(game, hero, Math.hypot(hero.x - x, hero.z - z) / dt);
  findWaypoints(game, hero);
}

function passTime(game: RpgGame, hero: RpgUnit, dt: number): void {
  const { buff, cooldowns, potionHeal, stats } = game;
  const { regen } = classOf(game).resource;
  gainRes(game, regen * dt * (regen > 0 ? 1 + stats.ene / 80 : 1));
  gainHp(game, stats.regen * dt);
  if (potionHeal.t > 0) {
    // The last frame counts only for what is left of the potion, so the total doesn't depend on
    // the frame rate.
    gainHp(game, potionHeal.rate * Math.min(dt, potionHeal.t));
    potionHeal.t = Math.max(0, potionHeal.t - dt);
  }
  if (buff.t > 0) {
    buff.t = Math.max(0, buff.t - dt);
    // Reached once for each shout, in the frame that brings it to 0; without it the bonus would
    // stay in the stats.
    if (buff.t === 0) refreshStats(game);
  }
  for (const id in cooldowns) cooldowns[id] = Math.max(0, (cooldowns[id] ?? 0) - dt);
  game.dodgeTime = Math.max(0, game.dodgeTime - dt);
  hero.actor.isSafe = game.dodgeTime > 0;
  hero.stun = Math.max(0, hero.stun - dt);
  hero.slow = Math.max(0, hero.slow - dt);
}

/**
 * The order of the checks decides what holds what: a wind-up stops everything, a scroll is read
 * only without steering or order, and a whirl goes on through a stun that stops his steps.
 */
function takeTurn(game: RpgGame, hero: RpgUnit, dt: number): void {
  if (hero.windup > 0) {
    hero.windup = Math.max(0, hero.windup - dt);
    return;
  }
  const way = keyMove(game);
  const isSteered = way.x !== 0 || way.z !== 0;
  if (game.portalCast > 0) {
    if (!isSteered && !game.control.order) {
      readScroll(game, hero, dt);
      return;
    }
    game.portalCast = 0;
  }
  if (game.whirl.t > 0) updateWhirl(game, dt);
  if (hero.stun > 0) return;
  const { facing } = hero.actor;
  // Taken after the whirl has turned him and before walking does, so that the spin can be put back
  // below.
  const { x, z } = facing;
  const speed = usualSpeed * (1 + game.stats.ms) * (hero.slow > 0 ? slowed : 1);
  if (isSteered) walk(game, hero, way, speed * dt);
  else followOrder(game, hero, speed, dt);
  // He spins, wherever he goes.
  if (game.whirl.t > 0) Object.assign(facing, { x, z });
}

function walk(game: RpgGame, hero: RpgUnit, { x, z }: Readonly<Spot>, length: number): void {
  game.control.order = undefined;
  hero.path.length = 0;
  // The way is a direction but a place is asked for, so it is added to his own. He turns even if a
  // wall then stops him.
  hero.face(hero.x + x, hero.z + z);
  const before = { x: hero.x, z: hero.z };
  step(game, hero, x * length, z * length);
  if (hero.dist(before) < heldUp * length) goAround(game, hero, x, z, length);
}

/** A post or a corner doesn't stop who steers straight at it: he slips past on the nearer side. */
function goAround(game: RpgGame, hero: RpgUnit, x: number, z: number, length: number): void {
  // The nearest gaps come first, on alternating sides. Going along x, 0.3 tries the place 0.3
  // farther along z, and then the one 0.6 ahead of that. Both must be free, or he would slide
  // along a wall that has no opening within 0.9.
  for (const aside of [0.3, -0.3, 0.6, -0.6, 0.9, -0.9]) {
    const [toX, toZ] = [hero.x - z * aside, hero.z + x * aside];
    if (!game.grid.fits(toX, toZ) || !game.grid.fits(toX + x * ahead, toZ + z * ahead)) continue;
    const side = Math.sign(aside) * length;
    // This step goes only sideways; the next frame tries straight ahead again.
    step(game, hero, -z * side, x * side);
    return;
  }
}

function readScroll(game: RpgGame, { x, z }: RpgUnit, dt: number): void {
  // At 60 frames a second the chance is 0.67 a frame, about 40 sparkles a second. One a frame is
  // the most there can be.
  if (Math.random() < sparklesPerSecond * dt) {
    const [aside, ahead] = [MathUtils.randFloatSpread(1), MathUtils.randFloatSpread(1)];
    puff(game, 1, [x + aside, ground + 0.2, z + ahead], sparkle);
  }
  game.portalCast = Math.max(0, game.portalCast - dt);
  // The time is held at exactly 0, and at 0 the reading isn't entered again, so the portal opens
  // once.
  if (game.portalCast === 0) openTownPortal(game);
}

/** Pictures follow what he really does: who runs against a wall stands. */
function showWalk({ whirl }: RpgGame, { actor }: RpgUnit, speed: number): void {
  if (speed > leastSpeed && whirl.t <= 0) {
    // Legs keep pace with the ground: slowed to 2.64 blocks a second, he runs at a rate of 0.6.
    actor.runRate = speed / usualSpeed;
    actor.play('run');
  } else if (actor.anim === 'run') {
    // Only running is ended here, so a blow or another animation plays on while he stands.
    actor.play('idle');
  }
}

function findWaypoints(game: RpgGame, heroUnit: RpgUnit): void {
  const { hero, ui, waypoints } = game;
  for (const waypoint of waypoints) {
    const { name } = waypoint;
    // The name is what marks a point as found, so two points of the same name would count as one.
    // Exactly 4 blocks is still near enough.
    if (!hero || hero.wps.includes(name) || heroUnit.dist(waypoint) > findReach) continue;
    hero.wps.push(name);
    sound(game, 'rpg_waypoint', 'checkpoint');
    ui.banner(translate('Ponto de viagem descoberto'), translate(name));
    questEvent(game, 'reach', name);
  }
}
