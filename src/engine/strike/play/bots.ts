// The bots' minds: what they see and hear, where they go, how they aim, and what they buy. They act by commands, as players do.
import { pick, type RandomSource, randomRange } from '../../base/chance';
import { turnBetween } from '../../base/common';
import {
  above,
  blankCommand,
  eyeOf,
  gunOf,
  heightOf,
  type StrikeAgent,
  type StrikeCommand,
  speedOf,
  usualSlot,
} from './agent';
import type { StrikeSite } from './arena';
import { newBrain, roles, type StrikeBrain } from './brain';
import { buy, halfRound, type StrikeMatch, sideOf } from './match';
import { findPath } from './paths';
import { distanceOf, groundDistance, type Point, wayTo, yawTowards } from './space';
import { strikeFloorY, strikeWeapons } from './tables';

export type Difficulty = 'facil' | 'normal' | 'dificil';

interface BotSkill {
  /** Seconds from the first sight to the first shot. */
  readonly react: number;
  /**
   * Widest miss for each unit of distance before the aim settles: 0.07 at 20 units is up to 1.4 to
   * the side, and more against a running target.
   */
  readonly aimErr: number;
  /** Seconds in which the aim gets better. */
  readonly settle: number;
  /**
   * Rolled once for each new target, not for each shot.
   */
  readonly headChance: number;
  /** Shots in a row. */
  readonly tap: number;
}

export const strikeBotSkills: Readonly<Record<Difficulty, BotSkill>> = {
  facil: { react: 0.6, aimErr: 0.11, settle: 1.1, headChance: 0.05, tap: 3 },
  normal: { react: 0.38, aimErr: 0.07, settle: 0.8, headChance: 0.15, tap: 4 },
  dificil: { react: 0.24, aimErr: 0.045, settle: 0.55, headChance: 0.3, tap: 5 },
};

/**
 * What `goal` hands to `roam`. Without `at` the bot stays where it is, and while `use` is true it
 * stands still to work.
 */
interface Goal {
  readonly at: Point | undefined;
  /** It plants or defuses there. */
  readonly use: boolean;
}

const [sightRange, hearingRange] = [60, 28];
/**
 * Cosine of half the view, about 0.26, so a bot sees 150 degrees in all. A dot product can be
 * compared with it directly, without working out an angle.
 */
const fieldOfView = Math.cos((75 * Math.PI) / 180);

/** For how long a bot looks where it has heard, or last seen, somebody. */
const [heardTime, seenTime] = [2.5, 2];

/**
 * Makes one command for each call of `think`. `perceive` picks a target, then either `fight` or
 * `roam` fills the command, and `chooseWeapon` sets the slot if they left it at 0. What must last
 * from step to step lies in the agent's brain; the attack's plan is shared by all bots.
 */
export class StrikeBots {
  private readonly brains = new Map<StrikeAgent, StrikeBrain>();
  private readonly skill: BotSkill;
  /**
   * By rounded cell, since finding a watch point takes a path search and many looks, and a bot on
   * guard asks for it in every step.
   */
  private readonly watchCache = new Map<string, Point | undefined>();
  /** Where the attack goes in this round. */
  private plan: StrikeSite | undefined;
  /**
   * No round has this number, so the first `think` in bomb mode sets up a round.
   */
  private planRound = -1;

  constructor(
    private readonly match: StrikeMatch,
    difficulty: Difficulty,
    private readonly random: RandomSource = Math.random,
  ) {
    this.skill = strikeBotSkills[difficulty];
  }

  brain(agent: StrikeAgent): StrikeBrain {
    const known = this.brains.get(agent);
    if (known) return known;
    const brain = newBrain(agent);
    this.brains.set(agent, brain);
    return brain;
  }

  /** A shot was fired there. */
  hear(pos: Readonly<Point>, shooter: StrikeAgent): void {
    // Only living bots of the other team hear it. One that has a target already isn't distracted,
    // and the place is copied so that it stays where the shot was.
    for (const agent of this.match.agents) {
      if (agent.human || !agent.alive || agent.team === shooter.team) continue;
      const brain = this.brain(agent);
      if (brain.target || distanceOf(agent.pos, pos) > hearingRange) continue;
      brain.heard = { ...pos };
      brain.heardT = 0;
    }
  }

  think(agent: StrikeAgent, dt: number): StrikeCommand {
    const { match } = this;
    const command = blankCommand();
    if (!agent.alive) {
      // A dead bot gives back its own angles, as a blank command could turn the body.
      command.yaw = agent.yaw;
      command.pitch = agent.pitch;
      return command;
    }
    // The first living bot that thinks in a new round prepares all of them, so this has to come
    // before its brain is used.
    if (match.bombMode && match.round !== this.planRound) this.newRound();
    const brain = this.brain(agent);
    brain.heardT += dt;
    brain.lastSeenT += dt;
    brain.scanT -= dt;
    // The delay drawn in `newRound` spreads the purchases out; `bought` keeps a bot from shopping
    // twice.
    if (match.phase === 'buy' && !brain.bought) {
      brain.buyAt -= dt;
      if (brain.buyAt <= 0) {
        brain.bought = true;
        this.shop(agent);
      }
    }
    this.perceive(agent, brain);
    // A target may be found while buying, but it is not fought until that phase is over.
    const fights = brain.target !== undefined && match.phase !== 'buy';
    if (brain.target && fights) this.fight(agent, brain, brain.target, command, dt);
    else this.roam(agent, brain, command, dt);
    // Must come after `fight` or `roam`: it fills in a slot only where they asked for none.
    this.chooseWeapon(agent, brain, command, fights);
    command.yaw = brain.lookYaw;
    command.pitch = brain.lookPitch;
    // With nobody to fight and no throw being aimed, the look sinks back to level, by a fifth in a
    // step of 0.05 seconds. The command has its pitch already, so this shows in the next step.
    if (!fights && brain.nadeT <= 0) brain.lookPitch -= brain.lookPitch * Math.min(1, 4 * dt);
    return command;
  }

  private newRound(): void {
    const { match, random } = this;
    const { arena } = match;
    this.planRound = match.round;
    this.plan = pick(arena.sites, random);
    let defenders = 0;
    for (const agent of match.agents) {
      if (agent.human) continue;
      const brain = this.brain(agent);
      // Old goals, paths and sightings go, or bots would walk to places that mattered in the last
      // round.
      Object.assign(brain, { path: [], goal: undefined, goalKey: '', target: undefined, lastSeen: undefined });
      Object.assign(brain, { heard: undefined, bought: false, buyAt: randomRange(0.6, 3.6, random), holdT: 0 });
      Object.assign(brain, { lookYaw: agent.yaw, nadeT: 0, nadeAt: undefined, stuckT: 0 });
      // Defenders take the roles in turn, starting over when there are more of them than roles.
      if (sideOf(match, agent) === 'def') brain.role = roles[defenders++ % roles.length] ?? 'A';
    }
  }

  // Seeing.

  private perceive(agent: StrikeAgent, brain: StrikeBrain): void {
    const { random, skill } = this;
    // Comes before the scan timer, so that `fight` is not given a dead target between two scans.
    if (brain.target && !brain.target.alive) brain.target = undefined;
    if (brain.scanT > 0) return;
    // Looking around casts rays, so it is done several times a second and not in every step; the
    // random gap keeps bots from all doing it at once.
    brain.scanT = randomRange(0.1, 0.15, random);
    const seen = this.visibleEnemy(agent, brain);
    // A new target starts the reaction and the aim afresh, so switching costs time. On 'normal'
    // the reaction is between 0.38 * 0.8 = 0.30 and 0.38 * 1.4 = 0.53 seconds.
    if (seen && seen !== brain.target) {
      brain.target = seen;
      brain.react = skill.react * randomRange(0.8, 1.4, random);
      brain.settle = 0;
      brain.head = random() < skill.headChance;
      brain.err = [randomRange(-1, 1, random), randomRange(-1, 1, random)];
    } else if (!seen && brain.target) {
      // A copy, because the enemy moves on unseen. `roam`, `throwsNade` and `hunt` work from this
      // place for a while.
      brain.lastSeen = { ...brain.target.pos };
      brain.lastSeenT = 0;
      brain.target = undefined;
    }
  }

  private visibleEnemy(agent: StrikeAgent, brain: StrikeBrain): StrikeAgent | undefined {
    const { agents, arena } = this.match;
    const eye = eyeOf(agent);
    // Yaw 0 looks towards negative z.
    const [aheadX, aheadZ] = [-Math.sin(agent.yaw), -Math.cos(agent.yaw)];
    let best: StrikeAgent | undefined;
    let least = Number.POSITIVE_INFINITY;
    for (const enemy of agents) {
      if (!enemy.alive || enemy.team === agent.team) continue;
      const distance = distanceOf(eye, above(enemy, 1));
      // Whom it fights already counts as nearer.
      const worth = distance - (enemy === brain.target ? 5 : 0);
      // The cheap tests come first, so rays are cast only for an enemy that would beat the best so
      // far.
      if (distance > sightRange || worth >= least) continue;
      const [dx, dz] = [enemy.pos.x - eye.x, enemy.pos.z - eye.z];
      // Straight above or below, the ground distance is 0; dividing by 1 then gives 0, which
      // counts as not ahead, instead of NaN.
      const isAhead = (dx * aheadX + dz * aheadZ) / (Math.hypot(dx, dz) || 1) > fieldOfView;
      // Out of view, an enemy is still noticed if it is the present target, nearer than 3 units,
      // or noted in `dmgBy`.
      if (!isAhead && enemy !== brain.target && distance >= 3 && !agent.dmgBy.has(enemy)) continue;
      // Seeing either the eyes or the middle of the body is enough, so low cover doesn't hide
      // somebody whose head shows.
      if (!arena.see(eye, eyeOf(enemy)) && !arena.see(eye, above(enemy, 0.55 * heightOf(enemy)))) continue;
      best = enemy;
      least = worth;
    }
    return best;
  }

  private lookAt(agent: StrikeAgent, brain: StrikeBrain, point: Readonly<Point>, dt: number, rate: number): void {
    const eye = eyeOf(agent);
    // The share of the remaining turn made in this step: rate 14 over 0.02 seconds gives 28
    // percent. The cap at 1 keeps a long step from turning past the point.
    const share = Math.min(1, rate * dt);
    brain.lookYaw += turnBetween(brain.lookYaw, yawTowards(eye, point)) * share;
    const pitch = Math.atan2(point.y - eye.y, Math.max(0.01, groundDistance(eye, point)));
    brain.lookPitch += (pitch - brain.lookPitch) * share;
  }

  // Fighting.

  private fight(agent: StrikeAgent, brain: StrikeBrain, target: StrikeAgent, command: StrikeCommand, dt: number): void {
    const { random, skill } = this;
    brain.react -= dt;
    brain.settle += dt;
    // Calls off a grenade that was being readied.
    brain.nadeT = 0;
    const distance = distanceOf(agent.pos, target.pos);
    const height = heightOf(target);
    const aim = above(target, brain.head ? height - 0.2 : 0.55 * height);
    const running = 1 + 0.6 * Math.min(1, speedOf(target) / 5);
    // The error shrinks as the aim settles, down to 15 percent. On 'normal', after 0.4 of 0.8
    // seconds and at 20 units, a standing target gives 0.07 * 0.5 * 20 = 0.7; one that runs at 5
    // or faster gives 1.6 times that.
    const error = skill.aimErr * Math.max(0.15, 1 - brain.settle / skill.settle) * running * distance;
    // `err` was drawn once for this target, so the aim starts off to one side and drifts in rather
    // than trembling. These two lines shift it at right angles to the view.
    aim.x -= Math.cos(agent.yaw) * brain.err[0] * error;
    aim.z += Math.sin(agent.yaw) * brain.err[0] * error;
    aim.y += brain.err[1] * error * 0.6;
    this.lookAt(agent, brain, aim, dt, 14);
    // The shot's direction goes straight to the shifted point, while yaw and pitch still turn
    // towards it; `fire` waits until the two are close.
    command.aimDir = wayTo(eyeOf(agent), aim);
    const { primary } = agent;
    // Only when magazine and reserve are both empty does it leave the primary; otherwise it can
    // still reload.
    if (agent.slot === 1 && primary && primary.mag + primary.reserve === 0) command.slot = 2;
    if (agent.slot === 3) command.slot = usualSlot(agent);
    brain.pause -= dt;
    const isFiring = this.fire(agent, brain, command, distance);
    brain.wasFiring = isFiring;
    if (!isFiring) this.strafe(agent, brain, command, distance, dt);
    // Scaled by `dt`, so the chance is about 20 percent a second whatever the step length.
    if (agent.hp < 35 && random() < 0.2 * dt) command.crouch = true;
  }

  private fire(agent: StrikeAgent, brain: StrikeBrain, command: StrikeCommand, distance: number): boolean {
    const { random, skill } = this;
    const gun = gunOf(agent);
    // Compares where the body faces now with where the bot wants to look; 0.25 is about 14
    // degrees.
    const isOnTarget = Math.abs(turnBetween(agent.yaw, brain.lookYaw)) < 0.25;
    if (brain.react > 0 || !isOnTarget || !gun || agent.reloading > 0 || brain.pause > 0) return false;
    const { auto, scope } = strikeWeapons[gun.id];
    command.aim = scope;
    if (!auto) {
      // Without automatic fire each shot needs its own press, so it presses just when the gun is
      // ready. In between this returns false, which lets the bot strafe.
      command.firePress = agent.cooldown === 0;
      return command.firePress;
    }
    command.fire = true;
    // The trigger is held through a burst, so the press is sent only in its first step.
    command.firePress = !brain.wasFiring;
    if (agent.shotT === 0 || agent.cooldown === 0) brain.burst += 1;
    // On 'normal' a burst ends at 4, or at 10 when the enemy is nearer than 6 units. After that
    // `pause` holds fire, and the bot strafes meanwhile.
    if (brain.burst < skill.tap + (distance < 6 ? 6 : 0)) return true;
    brain.burst = 0;
    brain.pause = randomRange(0.18, 0.43, random);
    return true;
  }

  private strafe(agent: StrikeAgent, brain: StrikeBrain, command: StrikeCommand, distance: number, dt: number): void {
    const { random } = this;
    const gun = gunOf(agent);
    brain.strafeT -= dt;
    if (brain.strafeT <= 0) {
      brain.strafeT = randomRange(0.35, 0.85, random);
      brain.strafe = random() < 0.5 ? -1 : 1;
    }
    command.mx = brain.strafe;
    // Out of its good range the bot walks forward as it strafes: with 'escopeta' beyond 6 units,
    // with other guns that have no scope beyond 22.
    if (gun?.id === 'escopeta' && distance > 6) command.my = 1;
    else if (distance > 22 && gun && !strikeWeapons[gun.id].scope) command.my = 0.6;
  }

  private chooseWeapon(agent: StrikeAgent, brain: StrikeBrain, command: StrikeCommand, fights: boolean): void {
    // Slot 0 means no change is asked for. While `nadeT` runs, the grenade must stay in hand, so
    // neither of these lines acts.
    if (command.slot === 0 && brain.nadeT <= 0 && agent.slot === 3) command.slot = usualSlot(agent);
    if (command.slot === 0 && brain.nadeT <= 0 && agent.primary && agent.slot !== 1 && !fights) command.slot = 1;
    const gun = gunOf(agent);
    if (!fights && gun && gun.mag < strikeWeapons[gun.id].mag / 2 && gun.reserve > 0) command.reload = true;
  }

  // Out of a fight.

  private roam(agent: StrikeAgent, brain: StrikeBrain, command: StrikeCommand, dt: number): void {
    const { match } = this;
    const { at, use } = this.goal(agent, brain);
    // A noise counts before a sighting. Both clocks restart at 0 when the thing happens and run on
    // in `think`.
    const alert = brain.heardT < heardTime ? brain.heard : brain.lastSeenT < seenTime ? brain.lastSeen : undefined;
    // The places are at the feet, so it looks one unit higher.
    if (alert) this.lookAt(agent, brain, { ...alert, y: alert.y + 1 }, dt, 6);
    // A bot that readies a grenade neither walks nor works in that step.
    if (this.throwsNade(agent, brain, command, dt)) return;
    if (at && !use && match.phase !== 'end') this.follow(agent, brain, command, at, dt, alert !== undefined);
    command.use = use;
  }

  /** Whether it is about to throw a grenade where it has lost somebody from sight. */
  private throwsNade(agent: StrikeAgent, brain: StrikeBrain, command: StrikeCommand, dt: number): boolean {
    const { match, random } = this;
    const { lastSeen, lastSeenT } = brain;
    if (brain.nadeT <= 0 && lastSeen && agent.nades > 0 && lastSeenT > 0.6 && lastSeenT < seenTime) {
      const distance = distanceOf(agent.pos, lastSeen);
      // About 1.5 a second, so within the short time after losing sight many throws happen, but
      // not all. Under 5 units it would be too near, and from 18 on too far.
      if (match.phase === 'live' && distance > 5 && distance < 18 && random() < 1.5 * dt) {
        // The throw waits until `nadeT` is under 0.5, which leaves some 0.4 seconds to take the
        // grenade out and turn. If it isn't ready by 0, the throw is dropped.
        brain.nadeT = 0.9;
        brain.nadeAt = lastSeen;
      }
    }
    const { nadeAt } = brain;
    if (brain.nadeT <= 0 || !nadeAt) return false;
    brain.nadeT -= dt;
    command.slot = 3;
    this.lookAt(agent, brain, nadeAt, dt, 10);
    // Replaces the pitch that `lookAt` has just set, since a thrown thing needs an arc: 0.34 for
    // 10 units, and never above 0.6.
    brain.lookPitch = Math.min(0.6, 0.12 + 0.022 * distanceOf(agent.pos, nadeAt));
    if (agent.slot === 3 && brain.nadeT < 0.5 && agent.cooldown === 0) {
      command.firePress = true;
      command.slot = 0;
      brain.nadeT = 0;
      // Forgetting the sighting too keeps the bot from throwing again at the same place.
      brain.nadeAt = brain.lastSeen = undefined;
    }
    return true;
  }

  private goal(agent: StrikeAgent, brain: StrikeBrain): Goal {
    const { match } = this;
    if (match.phase === 'buy') return { at: undefined, use: false };
    if (!match.bombMode) return { at: this.hunt(agent, brain), use: false };
    return sideOf(match, agent) === 'atk' ? this.attack(agent, brain) : this.defend(agent, brain);
  }

  private hunt(agent: StrikeAgent, brain: StrikeBrain): Point | undefined {
    // A fresh sighting goes first; after that it heads for the nearest living enemy, seen or not,
    // and takes that one's place anew once it has been held for over 2.5 seconds.
    if (brain.lastSeen && brain.lastSeenT < 4) return brain.lastSeen;
    const nearest = this.match.agents
      .filter(({ alive, team }) => alive && team !== agent.team)
      .reduce<StrikeAgent | undefined>((best, enemy) => {
        return best && distanceOf(best.pos, agent.pos) <= distanceOf(enemy.pos, agent.pos) ? best : enemy;
      }, undefined);
    return nearest && this.sticky(brain, 'hunt', () => ({ ...nearest.pos }), 2.5);
  }

  private attack(agent: StrikeAgent, brain: StrikeBrain): Goal {
    const { match, random } = this;
    const { agents, arena, bomb, round } = match;
    if (bomb.state === 'planted') {
      return { at: this.sticky(brain, `guard${round}`, () => this.near(bomb.pos, 3, 7)), use: false };
    }
    if (bomb.state === 'dropped') {
      // One bot fetches the bomb while the others go on to the site. Humans don't count, as they
      // may not go for it; two bots equally far both go.
      const isNearest = !agents.some(other => {
        return (
          other !== agent &&
          other.alive &&
          !other.human &&
          other.team === agent.team &&
          distanceOf(other.pos, bomb.pos) < distanceOf(agent.pos, bomb.pos)
        );
      });
      if (isNearest) return { at: this.sticky(brain, `fetch${round}`, () => ({ ...bomb.pos }), 1), use: false };
    }
    const site = this.plan ?? arena.sites[0];
    if (!site) return { at: undefined, use: false };
    if (!agent.hasBomb) {
      return { at: this.sticky(brain, `site${round}${site.name}`, () => arena.randomIn(site, random)), use: false };
    }
    // Two cells in from the border, so that stopping a little short of the goal still leaves the
    // bot inside the site.
    const inner = { x0: site.x0 + 2, z0: site.z0 + 2, x1: site.x1 - 2, z1: site.z1 - 2 };
    const at = this.sticky(brain, `plant${round}`, () => arena.randomIn(inner, random));
    return { at, use: arena.siteAt(agent.pos) === site && groundDistance(agent.pos, at) < 1.2 };
  }

  private defend(agent: StrikeAgent, brain: StrikeBrain): Goal {
    const { match, random } = this;
    const { arena, bomb, round } = match;
    if (bomb.state === 'planted') {
      // Nearer than `defuseReach`, which leaves room for a difference in height.
      return { at: bomb.pos, use: groundDistance(agent.pos, bomb.pos) < 1.2 };
    }
    const [first] = arena.sites;
    if (!first) return { at: undefined, use: false };
    // A role that names no site, such as 'mid', falls back to the first one.
    const site = arena.sites.find(({ name }) => name === brain.role) ?? first;
    const make = (): Point => (brain.role === 'mid' ? this.mid() : arena.randomIn(site, random));
    return { at: this.sticky(brain, `hold${round}${brain.role}`, make), use: false };
  }

  /** The same goal as before, until it is another one, or was held long enough. */
  private sticky(brain: StrikeBrain, key: string, make: () => Point, longest = Number.POSITIVE_INFINITY): Point {
    // The keys hold the round, or the role as well, so a new round makes a new goal. `holdT` grows
    // in `follow`; without `longest` a goal stays as long as its key does.
    if (brain.goal && brain.goalKey === key && brain.holdT <= longest) return brain.goal;
    brain.goal = make();
    brain.goalKey = key;
    // The old path leads to the old goal; an empty one makes `follow` search at once.
    brain.path = [];
    brain.holdT = 0;
    return brain.goal;
  }

  private mid(): Point {
    const { arena } = this.match;
    const [x, z] = [arena.minX + arena.W / 2, arena.minZ + arena.H / 2];
    return arena.randomIn({ x0: x - 3, z0: z - 6, x1: x + 3, z1: z + 2 }, this.random);
  }

  /** A place round the point, from which it is seen. */
  private near(point: Readonly<Point>, from: number, to: number): Point {
    const { match, random } = this;
    const seen = { ...point, y: point.y + 0.5 };
    // After 30 failed tries the point itself has to do.
    for (let i = 0; i < 30; i++) {
      const angle = 2 * Math.PI * random();
      const distance = randomRange(from, to, random);
      const x = Math.round(point.x + distance * Math.cos(angle));
      const z = Math.round(point.z + distance * Math.sin(angle));
      if (match.arena.walkable(x, z) && match.arena.see({ x, y: 1.8, z }, seen)) return { x, y: strikeFloorY, z };
    }
    return { ...point };
  }

  // Walking.

  private follow(
    agent: StrikeAgent,
    brain: StrikeBrain,
    command: StrikeCommand,
    goal: Readonly<Point>,
    dt: number,
    isAlert: boolean,
  ): void {
    const { match, random } = this;
    const { pos } = agent;
    brain.holdT += dt;
    brain.repath -= dt;
    if (groundDistance(pos, goal) < 0.6) {
      brain.path = [];
      // An alert bot is already looking at something in `roam`, and `watch` would pull its eyes
      // away.
      if (!isAlert) this.watch(agent, brain, dt);
      return;
    }
    // A path is used until it is empty, its time is up, or something in the arena broke or was
    // made whole, which can open or close ways.
    if (brain.path.length === 0 || brain.repath <= 0 || brain.pathVer !== match.arena.version) {
      const path = findPath(match.arena, pos, goal);
      // Where no way is found it walks straight at the goal, and `getUnstuck` has to help.
      brain.path = path.length > 0 ? path : [{ ...goal }];
      // Not all look for their ways in the same moment.
      brain.repath = randomRange(3, 4, random);
      brain.pathVer = match.arena.version;
    }
    // The last point stays in the path, or the empty path would cause a new search in every step
    // until the bot arrives.
    while (brain.path.length > 1 && brain.path[0] && groundDistance(pos, brain.path[0]) < 0.45) brain.path.shift();
    const [next = goal] = brain.path;
    const length = groundDistance(pos, next) || 1;
    const [dx, dz] = [(next.x - pos.x) / length, (next.z - pos.z) / length];
    if (!isAlert) brain.lookYaw += turnBetween(brain.lookYaw, Math.atan2(-dx, -dz)) * Math.min(1, 7 * dt);
    const [sin, cos] = [Math.sin(brain.lookYaw), Math.cos(brain.lookYaw)];
    // Turns the direction on the map into sideways and forward as seen from the look, so a bot can
    // walk one way and look another. With yaw 0 and the goal towards negative z, `mx` is 0 and
    // `my` is 1.
    command.mx = cos * dx - sin * dz;
    command.my = -sin * dx - cos * dz;
    this.getUnstuck(agent, brain, command, dt);
  }

  private getUnstuck({ pos }: StrikeAgent, brain: StrikeBrain, command: StrikeCommand, dt: number): void {
    brain.stuckT += dt;
    // The mark moves along only after half a unit of headway. If 0.8 seconds pass without it, the
    // bot jumps and looks for a new path in the next step.
    if (groundDistance(pos, brain.stuckPos) > 0.5) {
      Object.assign(brain.stuckPos, pos);
      brain.stuckT = 0;
    } else if (brain.stuckT > 0.8) {
      command.jump = true;
      brain.repath = 0;
      brain.stuckT = 0;
    }
  }

  private watch(agent: StrikeAgent, brain: StrikeBrain, dt: number): void {
    const { time } = this.match;
    const point = this.watchPoint(agent);
    // Standing here is intended, so it must not count as being stuck once the bot walks again.
    Object.assign(brain.stuckPos, agent.pos);
    brain.stuckT = 0;
    if (point) {
      this.lookAt(agent, brain, point, dt, 3);
      // The look sways a little, and the agent's id shifts the swing so that bots side by side
      // don't move as one.
      brain.lookYaw += 0.5 * Math.sin(0.9 * time + agent.id) * dt;
    } else brain.lookYaw += 0.6 * Math.sin(0.7 * time + agent.id) * dt;
  }

  /** From where somebody would come. */
  private watchPoint(agent: StrikeAgent): Point | undefined {
    const { match } = this;
    const { arena, bomb } = match;
    if (!match.bombMode) return undefined;
    const isPlanted = bomb.state === 'planted';
    if (sideOf(match, agent) === 'atk') return isPlanted ? { ...bomb.pos, y: 1.3 } : undefined;
    const zone = arena.zones.atk;
    if (isPlanted || !zone) return undefined;
    const key = `${Math.round(agent.pos.x)},${Math.round(agent.pos.z)}`;
    if (this.watchCache.has(key)) return this.watchCache.get(key);
    const center = { x: (zone.x0 + zone.x1) / 2, y: strikeFloorY, z: (zone.z0 + zone.z1) / 2 };
    const path = findPath(arena, agent.pos, center);
    const eye = eyeOf(agent);
    let point = path[0] ?? center;
    // Follows the way towards the attackers' zone and keeps the last point that can be seen before
    // the first hidden one: there somebody coming would step into view.
    for (const next of path) {
      if (!arena.see(eye, { ...next, y: 1.3 })) break;
      point = next;
    }
    const watched = { ...point, y: 1.3 };
    this.watchCache.set(key, watched);
    return watched;
  }

  // Buying.

  private shop(agent: StrikeAgent): void {
    const { match, random } = this;
    const take = (id: string): boolean => buy(match, agent, id);
    const has = (money: number): boolean => agent.money >= money;
    const protect = (): void => {
      // `buy` tells whether it worked, so 'colete' is tried only when 'colete_pesado' could not be
      // had.
      if (!take('colete_pesado')) take('colete');
    };
    // In the first round of either half it buys small things and no gun.
    if (match.round === 1 || match.round === halfRound(match) + 1) {
      if (random() < 0.6) take('colete');
      if (has(300) && random() < 0.5) take('granada');
      return;
    }
    if (agent.primary) {
      protect();
      take('granada');
      return;
    }
    // From round 4 on, 2900 is enough to go for a rifle; before that it takes 3900.
    if (has(3900) || (match.round > 3 && has(2900))) {
      // The sniper is tried only with 5500 and by an 18 percent chance. If any of that fails, the
      // purchase included, it takes the rifle.
      if (!(has(5500) && random() < 0.18 && take('sniper'))) take('rifle');
      protect();
    } else if (has(2400) && random() < 0.5) {
      take(random() < 0.6 ? 'smg' : 'escopeta');
      take('colete_pesado');
    } else if (has(2300)) take('colete');
    if (random() < 0.6) take('granada');
  }
}
