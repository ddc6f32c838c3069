// What the four team sports share: at most one athlete has the ball, and a person always plays the one who matters.
import type { Athlete } from './athlete';
import type { MatchHost } from './matchHost';
import { clampTo, type Spot } from './numbers';
import type { SportPad } from './pads';
import { type Pads, type Point, SportMatch, type Teams } from './sportMatch';

/** Seconds until a person may be given another athlete again. */
const switchTime = 0.8;
/** How much nearer to the ball another one has to be. */
const nearer = 1.5;
/** Seconds before whoever has stolen the ball can send it away: he may still be pressing for it. */
const stolenTime = 0.2;
/** Seconds for which a press waits until he can, as right after a check or a leap. */
const patience = 0.4;
/** Seconds that a ball rests where nobody reaches it, until somebody gets it, and how fast it may still be. */
const stuckTime = 0.8;
const restSpeed = 0.8;

/** What an athlete is there for. */
export type Role = 'all' | 'att' | 'mid' | 'def';

/** How a ball hops and rolls on. */
export interface Floor {
  /** What is left of its speed upwards, and the least that still lifts it. */
  readonly hop: number;
  readonly leastHop: number;
  /** How soon it rolls slower. */
  readonly drag: number;
  /** One hears it when it falls faster than this. */
  readonly loudFrom: number;
  readonly sound: string;
}

export abstract class TeamMatch extends SportMatch {
  readonly G: number;
  /** Who has the ball. */
  carrier: Athlete | undefined;
  /** Seconds for which he has had it. */
  protected holdT = 0;
  /** The persons and their teams. */
  private humans: readonly { readonly human: number; readonly team: number }[] | undefined;
  private switchT = 0;
  /** Seconds for which the ball has rested out of reach. */
  private stuckT = 0;

  constructor(host: MatchHost, teams: Teams, gravity = 14) {
    super(host);
    this.G = gravity * this.s ** 2;
    this.addTeams(teams);
  }

  override step(dt: number, pads: Pads): void {
    this.assignControl(dt);
    if (this.carrier) this.holdT += dt;
    super.step(dt, pads);
  }

  /** Gives each person the athlete with the ball, else the one who is nearest to it. */
  private assignControl(dt: number): void {
    this.humans ??= this.athletes.filter(({ isHuman }) => isHuman).map(({ human, team }) => ({ human, team }));
    this.switchT -= dt;
    let taken: Athlete | undefined;
    for (const { human, team } of this.humans) {
      const current = this.athletes.find(athlete => athlete.human === human);
      const free = (one: Athlete): boolean => {
        return one !== taken && (!one.isHuman || one.human === human) && this.canPlay(one);
      };
      const choice = this.choose(this.team(team).filter(free), current);
      if (choice && choice !== current) {
        if (current) current.human = -1;
        choice.human = human;
        this.switchT = switchTime;
      }
      taken = choice ?? taken;
    }
  }

  /** Whether a person may be given him. */
  protected canPlay(_athlete: Athlete): boolean {
    return true;
  }

  /** Those of them whom it now depends on. */
  protected concerned(candidates: readonly Athlete[]): readonly Athlete[] {
    return candidates;
  }

  private choose(candidates: readonly Athlete[], current: Athlete | undefined): Athlete | undefined {
    const { carrier } = this;
    if (carrier && candidates.includes(carrier)) return carrier;
    const concerned = this.concerned(candidates);
    const stays = current && concerned.includes(current) ? current : undefined;
    if (this.switchT > 0 && stays) return stays;
    const nearest = this.nearestOf(concerned, this.ball.p);
    if (!stays || !nearest) return nearest;
    return nearest.distanceTo(this.ball.p) < stays.distanceTo(this.ball.p) - nearer ? nearest : stays;
  }

  // The ball.

  /** Play begins, and the team's first athlete has the ball. */
  protected begin(team: number): Athlete {
    const first = this.team(team)[0];
    if (!first) throw new Error('nobody to begin');
    this.state = 'rally';
    this.rally = 0;
    this.take(first);
    return first;
  }

  /** The athlete has the ball from now on. */
  protected take(athlete: Athlete, isStolen = false): void {
    this.carrier = athlete;
    this.holdT = isStolen ? -stolenTime : 0;
    this.stuckT = 0;
    this.touchedBy(athlete);
  }

  /** Whether the carrier shall send the ball away: a person may have pressed when he couldn't yet. */
  protected isPressed(athlete: Athlete, pad: Readonly<SportPad>): boolean {
    return pad.hit || (athlete.isHuman && athlete.hitBuf < Math.min(patience, this.holdT));
  }

  /** The athlete has let go of the ball. */
  protected leave(athlete: Athlete, cooldown: number): void {
    this.carrier = undefined;
    this.touchedBy(athlete);
    athlete.cd = cooldown;
  }

  /** The point before an athlete at which he carries the ball. */
  protected heldSpot({ facing, x, z }: Athlete, distance: number): Spot {
    return { x: x + facing.x * distance, z: z + facing.z * distance };
  }

  /** The x of the line at this distance that the team attacks. */
  attackX(team: number, x: number): number {
    return -this.side(team) * x;
  }

  protected rivalsOf({ team }: Athlete): readonly Athlete[] {
    return this.team(1 - team);
  }

  protected matesOf(athlete: Athlete): readonly Athlete[] {
    return this.team(athlete.team).filter(other => other !== athlete);
  }

  protected nearestOf(athletes: readonly Athlete[], place: Readonly<Spot>): Athlete | undefined {
    let nearest: Athlete | undefined;
    for (const one of athletes) {
      if (!nearest || one.distanceTo(place) < nearest.distanceTo(place)) nearest = one;
    }
    return nearest;
  }

  /** Whether he is, of the team's athletes whom the computer plays, the one nearest to the ball. */
  protected isNearestBot(athlete: Athlete): boolean {
    const bots = this.team(athlete.team).filter(({ isHuman }) => !isHuman);
    return this.nearestOf(bots, this.ball.p) === athlete;
  }

  /** The mate who stands freest, and best for a goal there. */
  protected bestMate(athlete: Athlete, goalX: number): Athlete | undefined {
    const rivals = this.rivalsOf(athlete);
    let best: Athlete | undefined;
    let most = Number.NEGATIVE_INFINITY;
    for (const mate of this.matesOf(athlete)) {
      const free = Math.min(9, ...rivals.map(rival => rival.distanceTo(mate)));
      const worth = free - 0.35 * Math.abs(goalX - mate.x);
      if (worth <= most) continue;
      most = worth;
      best = mate;
    }
    return best;
  }

  /** Whom he passes to: his person points there, or it is the best for a goal there. */
  protected passTarget(athlete: Athlete, goalX: number): Athlete | undefined {
    const pad = athlete.lastPad;
    if (Math.hypot(pad.x, pad.z) < 0.25) return this.bestMate(athlete, goalX);
    return this.alongPad(athlete, this.matesOf(athlete), pad);
  }

  /** The one of them who lies most in the way that the pad points. */
  protected alongPad(athlete: Athlete, others: readonly Athlete[], { x, z }: Readonly<SportPad>): Athlete | undefined {
    let best: Athlete | undefined;
    let most = Number.NEGATIVE_INFINITY;
    for (const other of others) {
      const distance = athlete.distanceTo(other) || 1;
      const along = ((other.x - athlete.x) * x + (other.z - athlete.z) * z) / distance;
      if (along <= most) continue;
      most = along;
      best = other;
    }
    return best;
  }

  protected clampField(athlete: Athlete, length: number, width: number): void {
    athlete.put(clampTo(athlete.x, -length, length), clampTo(athlete.z, -width, width));
  }

  /** He throws himself to where the pad points, or to where he looks. */
  protected dash(athlete: Athlete, { x, z }: Readonly<SportPad>, seconds: number, speed: number): void {
    if (Math.hypot(x, z) > 0.2) athlete.face(x, z);
    athlete.dive = seconds;
    athlete.dvx = athlete.facing.x * speed;
    athlete.dvz = athlete.facing.z * speed;
  }

  protected stepDash(athlete: Athlete, dt: number): void {
    athlete.dive -= dt;
    athlete.put(athlete.x + athlete.dvx * dt, athlete.z + athlete.dvz * dt);
  }

  // The computer.

  /** Whether it is time for a new plan; the next one comes after a pause. */
  protected replans({ ai }: Athlete, dt: number, pause: number): boolean {
    ai.think -= dt;
    if (ai.think > 0) return false;
    ai.think = pause;
    return true;
  }

  /** Steers towards a place; returns how far that is. */
  protected goTo(athlete: Athlete, pad: SportPad, x: number, z: number, k = 1): number {
    const distance = athlete.distanceTo({ x, z });
    if (distance > 0.1) {
      const push = (Math.min(1, 2.2 * distance) * (0.72 + 0.28 * athlete.skill) * k) / distance;
      pad.x = (x - athlete.x) * push;
      pad.z = (z - athlete.z) * push;
    }
    return distance;
  }

  protected roleOf({ slot, team }: Athlete): Role {
    const size = this.team(team).length;
    if (size === 1) return 'all';
    if (slot === 0) return 'att';
    return size >= 3 && slot === size - 1 ? 'def' : 'mid';
  }

  /** No rival ahead of him stands this near to the straight way to a goal there. */
  protected isLaneClear(athlete: Athlete, goalX: number, width: number): boolean {
    const ahead = Math.sign(goalX);
    const distance = Math.hypot(goalX - athlete.x, athlete.z) || 1;
    return this.rivalsOf(athlete).every(rival => {
      const along = (rival.x - athlete.x) * ahead;
      if (along <= 0 || (goalX - rival.x) * ahead < -0.5) return true;
      return Math.abs(rival.z - athlete.z * (1 - along / distance)) >= width;
    });
  }

  /** Rivals who are near him, and not behind him. */
  protected pressers(athlete: Athlete, reach: number): Athlete[] {
    const ahead = -this.side(athlete.team);
    return this.rivalsOf(athlete).filter(rival => {
      return athlete.distanceTo(rival) < reach && (rival.x - athlete.x) * ahead > -0.3;
    });
  }

  /** Runs towards a place, and round whoever is in the way. */
  protected runPast(athlete: Athlete, pad: SportPad, toX: number, pressers: readonly Athlete[], evade: number): void {
    let x = toX - athlete.x;
    let z = -0.6 * athlete.z;
    for (const presser of pressers) {
      const distance = athlete.distanceTo(presser) || 1;
      const dz = presser.z - athlete.z;
      z += (-evade * dz) / distance + (dz === 0 ? 1 : 0);
      x -= (0.3 * (presser.x - athlete.x)) / distance;
    }
    const push = (0.75 + 0.25 * athlete.skill) / (Math.hypot(x, z) || 1);
    pad.x = x * push;
    pad.z = z * push;
  }

  // The free ball.

  protected moveBall(dt: number): Readonly<Point> {
    const { p, v } = this.ball;
    const before = { ...p };
    this.fly(p, v, dt);
    return before;
  }

  /** Lets the ball hop and roll. False while it is in the air. */
  protected meetFloor(dt: number, { drag, hop, leastHop, loudFrom, sound }: Floor): boolean {
    const { p, v } = this.ball;
    if (p.y > this.R) return false;
    p.y = this.R;
    if (v.y < -loudFrom) this.sound(sound, 'land', 0.35);
    v.y = Math.abs(v.y) * hop;
    if (v.y < leastHop) v.y = 0;
    v.x *= 1 - drag * dt;
    v.z *= 1 - drag * dt;
    return true;
  }

  /** Turns the ball round at walls this far from the middle. Tells how fast it comes back from one; 0 away from them. */
  protected meetWalls(x: number, z: number, keeps: number): number {
    const { p, v } = this.ball;
    let back = 0;
    if (Math.abs(p.x) > x) {
      p.x = Math.sign(p.x) * x;
      v.x *= -keeps;
      back = Math.abs(v.x);
    }
    if (Math.abs(p.z) > z) {
      p.z = Math.sign(p.z) * z;
      v.z *= -keeps;
      back = Math.max(back, Math.abs(v.z));
    }
    return back;
  }

  /** Whether nobody may go to where the ball rests. */
  protected isOutOfReach(): boolean {
    return false;
  }

  /** Who of a team gets a ball that nobody reaches. */
  protected finder(team: number): Athlete | undefined {
    return this.nearestOf(this.team(team), this.ball.p);
  }

  /** A ball that rests out of reach goes to the team of that half. */
  protected freeStuckBall(dt: number): void {
    const isFree = this.state === 'rally' && !this.carrier;
    const isStuck = isFree && this.ballSpeed < restSpeed && this.isOutOfReach();
    this.stuckT = isStuck ? this.stuckT + dt : 0;
    if (this.stuckT < stuckTime) return;
    const taker = this.finder(this.ball.p.x < 0 ? 0 : 1);
    if (taker) this.take(taker);
  }
}
