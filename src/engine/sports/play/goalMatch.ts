// What soccer and pond hockey share: a ball that is carried at the feet, stolen and passed, and goals without a keeper.
import type { Athlete } from './athlete';
import { clampTo, type Spot } from './numbers';
import { idlePad, type SportPad } from './pads';
import { TeamMatch } from './teamMatch';

/** Where the two sports differ in what they share. */
export interface GoalRules {
  readonly goalX: number;
  /** How far before his feet an athlete carries the ball, and how fast it follows him there. */
  readonly carry: number;
  readonly follow: number;
  /** How near a thief has to come, and how often he then succeeds, by person and computer. */
  readonly stealReach: number;
  readonly humanSteals: number;
  readonly botSteals: readonly [least: number, more: number];
  readonly pickReach: number;
  /** The sound of the ball at somebody's feet. */
  readonly touchSound: string;
  /** Seconds for which nobody may take the ball from who begins, unless he carries it this far beyond the middle. */
  readonly protection: number;
  readonly circle: number;
  /** How near who presses comes, how near the way to the goal others close it, and how hard he turns away. */
  readonly pressReach: number;
  readonly laneWidth: number;
  readonly evade: number;
  /** From how far the computer shoots: at the least, and more for each power. */
  readonly shootFrom: readonly [least: number, more: number];
  readonly surelyFrom: number;
  readonly firstPass: number;
  /** From how near it throws itself at the carrier, and how often: at the least, and more for the skilled. */
  readonly lungeFrom: number;
  readonly lunges: readonly [least: number, more: number];
  /** Whether who has the ball may throw himself forward with it. */
  readonly carrierLunges: boolean;
}

/** So near the way of a pass a rival gets it. */
const passWidth = 0.8;

/** Seconds for which a shot that was asked for too early is still wanted. */
const wishTime = 1;

/** A stick that has moved further than this means something else than before. */
const sameStick = 0.3;

export abstract class GoalMatch extends TeamMatch {
  protected abstract readonly rules: GoalRules;
  /** Seconds until a ball that was let go can be taken. */
  protected kickT = 0;
  /** Seconds left of the protection of who begins. */
  protected kickoffT = 0;
  /** Whom a pass goes to, until somebody touches the ball, and how the stick stood that aimed it. */
  private receiver: Athlete | undefined;
  private readonly aimedBy = { x: 0, z: 0 };
  /** Who shoots as soon as he has the ball: he was asked to while it still came. */
  private shooter: Athlete | undefined;

  /** Where an athlete stands when his team begins, or the other one does. */
  protected abstract formation(team: number, slot: number, begins: boolean): readonly [x: number, z: number];
  protected abstract shoot(athlete: Athlete, pad: Readonly<SportPad>): void;
  protected abstract passTo(athlete: Athlete, mate: Athlete): void;
  /** Throws himself at the ball: a slide or a check. */
  protected abstract lunge(athlete: Athlete, pad: Readonly<SportPad>): void;
  /** Whether the free ball bounces off who would take it. */
  protected abstract bouncesOff(athlete: Athlete): boolean;
  /** Whether a free ball at this height is in his reach. */
  protected abstract canPick(athlete: Athlete): boolean;
  /** Where the computer's athlete wants to be while he hasn't the ball. */
  protected abstract spotFor(athlete: Athlete): Spot;

  resetServe(team: number): void {
    for (const athlete of this.athletes) {
      athlete.settle();
      // Not all at once: who then came later in the order would answer each plan of the others within the same step.
      athlete.ai.think = this.between(0, thinkTime(athlete));
      athlete.put(...this.formation(athlete.team, athlete.slot, athlete.team === team));
      athlete.face(-this.side(athlete.team), 0);
    }
    this.set(this.ball.p, 0, this.R, 0);
    this.stopBall();
    this.kickT = 0;
    this.kickoffT = this.rules.protection;
    this.begin(team);
  }

  protected release(athlete: Athlete, cooldown: number): void {
    this.kickoffT = 0;
    this.leave(athlete, cooldown);
    this.kickT = 0.1;
    this.rally += 1;
  }

  protected pass(athlete: Athlete): void {
    const pad = athlete.lastPad;
    const mate = this.passTarget(athlete, this.attackX(athlete.team, this.rules.goalX));
    if (!mate) {
      this.shoot(athlete, pad);
      return;
    }
    this.passTo(athlete, mate);
    this.receiver = mate;
    this.aimedBy.x = pad.x;
    this.aimedBy.z = pad.z;
  }

  protected override touchedBy(athlete: Athlete): void {
    super.touchedBy(athlete);
    this.receiver = undefined;
    if (athlete !== this.shooter) this.shooter = undefined;
  }

  /** Whether a pass to him is still on its way. */
  private awaitsPass(athlete: Athlete): boolean {
    if (athlete !== this.receiver || this.carrier) return false;
    const { p, v } = this.ball;
    return (athlete.x - p.x) * v.x + (athlete.z - p.z) * v.z > 0;
  }

  /** Whether he is the one of his team who goes for the free ball. */
  protected chases(athlete: Athlete): boolean {
    const { receiver } = this;
    const isMates = receiver && !receiver.isHuman && receiver.team === athlete.team && this.awaitsPass(receiver);
    return isMates ? athlete === receiver : this.isNearestBot(athlete);
  }

  /**
   * What he shall do. Who was just given to a person because a pass comes to him would run away from it, by the stick that
   * aimed it: he goes to meet it until the stick says something new.
   */
  protected wishOf(athlete: Athlete, pad: Readonly<SportPad>): Readonly<SportPad> {
    const { aimedBy } = this;
    if (!athlete.isHuman || !this.awaitsPass(athlete)) return pad;
    if (Math.hypot(pad.x - aimedBy.x, pad.z - aimedBy.z) > sameStick) return pad;
    const { p, v } = this.ball;
    const along = ((athlete.x - p.x) * v.x + (athlete.z - p.z) * v.z) / (v.x ** 2 + v.z ** 2);
    const [x, z] = [p.x + v.x * along - athlete.x, p.z + v.z * along - athlete.z];
    // Little steps at the end: he doesn't tremble on the line.
    const push = 1 / Math.max(0.3, Math.hypot(x, z));
    return { ...pad, x: x * push, z: z * push };
  }

  /** Shoots, passes, or goes for the ball. */
  protected act(athlete: Athlete, pad: Readonly<SportPad>): void {
    if (athlete !== this.carrier) {
      if (pad.hit && athlete.isHuman && this.awaitsPass(athlete)) this.shooter = athlete;
      else if (pad.dive || (pad.hit && athlete.isHuman)) this.lunge(athlete, pad);
      return;
    }
    if (this.holdT <= 0.12) return;
    const wantsShot = this.isPressed(athlete, pad) || (this.shooter === athlete && athlete.hitBuf < wishTime);
    this.shooter = undefined;
    if (wantsShot) this.shoot(athlete, pad);
    else if (pad.jump) this.pass(athlete);
    else if (pad.dive && this.rules.carrierLunges) this.lunge(athlete, pad);
  }

  // The ball at somebody's feet, and free.

  protected tickKick(dt: number): void {
    this.kickT = Math.max(0, this.kickT - dt);
    if (this.state !== 'rally') return;
    this.kickoffT = Math.max(0, this.kickoffT - dt);
    // Else he would walk to the goal with it, past rivals who stand.
    const { carrier } = this;
    if (carrier && -this.side(carrier.team) * carrier.x > this.rules.circle) this.kickoffT = 0;
  }

  /** The ball follows its carrier, unless somebody steals it. */
  protected carryBall(carrier: Athlete, dt: number, keep?: (spot: Spot) => void): void {
    const { p, v } = this.ball;
    const { carry, follow } = this.rules;
    const part = 1 - Math.exp(-follow * dt);
    const spot = this.heldSpot(carrier, carry);
    const next = { x: p.x + (spot.x - p.x) * part, z: p.z + (spot.z - p.z) * part };
    keep?.(next);
    this.set(v, (next.x - p.x) / dt, 0, (next.z - p.z) / dt);
    this.set(p, next.x, this.R, next.z);
    this.trySteals(carrier, dt);
  }

  private trySteals(carrier: Athlete, dt: number): void {
    if (this.kickoffT > 0) return;
    const { botSteals, humanSteals, stealReach, touchSound } = this.rules;
    const hold = 1.2 - 0.1 * carrier.control;
    for (const thief of this.rivalsOf(carrier)) {
      if (thief.cd > 0 || thief.dive !== 0 || thief.distanceTo(this.ball.p) >= stealReach) continue;
      const rate = thief.isHuman ? humanSteals : botSteals[0] + botSteals[1] * thief.skill;
      const meets = isAhead(carrier, thief) ? headOn : 1;
      if (this.chance() >= dt * rate * hold * meets) continue;
      carrier.cd = 0.5;
      this.take(thief, true);
      this.host.count('steal', thief.team);
      this.sound(touchSound, 'land', 0.5, 0.8);
      return;
    }
  }

  protected pickUp(): void {
    if (this.state !== 'rally' || this.kickT > 0) return;
    const { p } = this.ball;
    const { pickReach, touchSound } = this.rules;
    const near = this.athletes.filter(one => {
      return one.cd <= 0 && one.dive <= 0 && one.distanceTo(p) < pickReach && this.canPick(one);
    });
    const taker = this.nearestOf(near, p);
    if (!taker || this.bouncesOff(taker)) return;
    this.take(taker);
    this.sound(touchSound, 'land', 0.35, 1.4);
  }

  /** A goal at this end: who attacks there has scored. */
  protected score(end: number, height: number, color: string): void {
    const team = end > 0 ? 0 : 1;
    const { x, z } = this.ball.p;
    this.state = 'dead';
    this.carrier = undefined;
    this.host.count('goal', team);
    this.burst({ x, y: height, z }, color, 20);
    this.host.shake(0.2);
    this.sound('sp_net', 'land');
    this.host.point(team, 'Gol!');
  }

  /** Where the computer aims between the posts: past the rival who is nearest to the line; `lean` sees him from the side. */
  protected freeCorner(athlete: Athlete, goalX: number, lean = 0): number {
    let keeper: Athlete | undefined;
    for (const one of this.rivalsOf(athlete)) {
      if (!keeper || Math.abs(goalX - one.x) < Math.abs(goalX - keeper.x)) keeper = one;
    }
    if (!keeper) return this.anySide();
    return keeper.z - lean * athlete.z >= 0 ? -1 : 1;
  }

  // The computer.

  /** With the ball: shoots, passes, or runs on. */
  protected thinkCarrier(athlete: Athlete, pad: SportPad, replans: boolean, toX: number, isInFront: boolean): void {
    const { evade, firstPass, goalX, laneWidth, pressReach, shootFrom, surelyFrom } = this.rules;
    const goal = this.attackX(athlete.team, goalX);
    const distance = athlete.distanceTo({ x: goal, z: 0 });
    const pressers = this.pressers(athlete, pressReach);
    const hasMates = this.team(athlete.team).length > 1;
    const { holdT } = this;
    if (replans) {
      const isClear = this.isLaneClear(athlete, goal, laneWidth);
      const reach = shootFrom[0] + shootFrom[1] * athlete.power;
      if (this.rally === 0 && hasMates && holdT > 0.25 && this.chance() < firstPass) pad.jump = true;
      else if (isInFront && distance < reach && (isClear || this.chance() < 0.25) && holdT > 0.2) pad.hit = true;
      else if (pressers.length > 0 && hasMates && this.wantsPass(athlete, goal)) pad.jump = true;
      else if (isInFront && distance < surelyFrom) pad.hit = true;
    }
    this.runPast(athlete, pad, toX, pressers, evade);
  }

  /** Pressed, he gets rid of the ball; who can more sees when a rival would get it, and keeps it. */
  private wantsPass(athlete: Athlete, goalX: number): boolean {
    if (this.chance() >= 0.35 + 0.4 * athlete.skill) return false;
    if (this.chance() >= athlete.skill) return true;
    const mate = this.bestMate(athlete, goalX);
    return !mate || this.rivalsOf(athlete).every(rival => distanceToWay(rival, athlete, mate) > passWidth);
  }

  /** Without the ball: decides where to go, or asks for a slide or a check straight at the carrier. */
  protected plan(athlete: Athlete): SportPad | undefined {
    const { ai, skill, team } = athlete;
    const { carrier } = this;
    const { lungeFrom, lunges } = this.rules;
    const { x, z } = this.spotFor(athlete);
    ai.tx = x + this.bellNoise() * (1 - skill) * 0.4;
    ai.tz = z;
    if (!carrier || carrier.team === team || athlete.dive !== 0) return undefined;
    const distance = athlete.distanceTo(carrier);
    if (distance >= lungeFrom || this.chance() >= lunges[0] + lunges[1] * skill) return undefined;
    const part = 1 / (distance || 1);
    return { ...idlePad, x: (carrier.x - athlete.x) * part, z: (carrier.z - athlete.z) * part, dive: true };
  }
}

/** Seconds from one plan to the next. */
export function thinkTime({ skill }: Athlete): number {
  return 0.06 + (1 - skill) * 0.22;
}

/** Whoever runs straight into a rival loses the ball so much sooner than who leads it past him. */
const headOn = 4;

function isAhead({ facing, x, z }: Athlete, other: Readonly<Spot>): boolean {
  const [dx, dz] = [other.x - x, other.z - z];
  return dx * facing.x + dz * facing.z > 0.7 * Math.hypot(dx, dz);
}

/** How far a place is from the straight way between two others. */
function distanceToWay(place: Spot, from: Spot, to: Spot): number {
  const [dx, dz] = [to.x - from.x, to.z - from.z];
  const along = ((place.x - from.x) * dx + (place.z - from.z) * dz) / (dx ** 2 + dz ** 2 || 1);
  const part = clampTo(along, 0, 1);
  return Math.hypot(place.x - from.x - part * dx, place.z - from.z - part * dz);
}
