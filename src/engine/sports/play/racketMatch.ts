// What the three racket sports share: two players, who hit by walking to the ball, and better by pressing in time.
import type { Athlete } from './athlete';
import type { MatchHost } from './matchHost';
import { clampTo } from './numbers';
import type { SportPad } from './pads';
import { type Point, SportMatch, type Teams } from './sportMatch';

/** Seconds for which a press of hit counts. */
const pressTime = 0.25;

/** Seconds for which one waits for the serve. */
const servePatience = 0.4;

/** Seconds after a miss in which he doesn't try again. */
const missTime = 0.8;

export interface Stroke {
  readonly athlete: Athlete;
  readonly rival: Athlete | undefined;
  /** Pressed, or meant, at the right moment. */
  readonly timed: boolean;
  /** The special shot is wanted. */
  readonly special: boolean;
  /** The way to the rival's half: −1 or 1. */
  readonly away: number;
}

export abstract class RacketMatch extends SportMatch {
  /** A person's racket hits by itself. */
  autoHit = true;
  /** The half across the court, by the sign of z, from which is served. */
  serveSide = 1;
  /** What the last touch was. */
  lastKind = 'serve';
  /** The computer's athletes who will let this ball pass. */
  protected readonly whiff = new Set<Athlete>();

  /** Seconds that a racket swings. */
  abstract readonly swingTime: number;
  /** How near the ball has to come to be hit, on the floor. */
  abstract readonly reach: number;

  /** Whether that side may hit the ball, if it comes near enough. */
  abstract mayReturn(team: number): boolean;
  /** Whether the ball is his to hit now. */
  protected abstract canHit(athlete: Athlete): boolean;
  protected abstract hit(stroke: Stroke): void;
  /** How often the computer asks for the special shot. */
  protected abstract specialChance(rival: Athlete | undefined): number;
  /** Chooses where the computer's athlete wants to stand. */
  protected abstract plan(athlete: Athlete): void;

  constructor(host: MatchHost, teams: Teams) {
    super(host);
    this.addTeams(teams);
  }

  /** Who strikes looks after his ball, wherever he runs. */
  protected override move(athlete: Athlete, x: number, z: number, dt: number, factor = 1): void {
    super.move(athlete, x, z, dt, factor);
    if (athlete.swing > 0) athlete.face(-this.side(athlete.team), 0);
  }

  protected rivalOf({ team }: Athlete): Athlete | undefined {
    return this.team(1 - team)[0];
  }

  /** What every serve begins with. Returns the server, who still has to take his place. */
  protected beginServe(team: number): Athlete {
    const server = this.team(team)[0];
    if (!server) throw new Error('nobody to serve');
    this.server = server;
    this.state = 'serve';
    this.serveT = 0;
    this.lastTeam = -1;
    this.last = undefined;
    this.rally = 0;
    this.lastKind = 'serve';
    this.whiff.clear();
    return server;
  }

  /** The ball has left the server's racket. */
  protected served(server: Athlete): void {
    this.state = 'rally';
    this.touchedBy(server);
    this.rally = 1;
    this.lastKind = 'serve';
    server.cd = 0.3;
    server.swing = this.swingTime;
    server.play('fight');
  }

  /** A press before he can serve counts as soon as he can. */
  protected asksToServe({ hitBuf }: Athlete, earliest: number): boolean {
    return this.serveT >= earliest && hitBuf < Math.min(servePatience, this.serveT);
  }

  /** Lets the first who can reach the ball hit it, if he swings; nobody else tries then. */
  protected tryHits(): void {
    const athlete = this.athletes.find(one => this.canHit(one));
    if (!athlete) return;
    if (!this.swings(athlete)) {
      if (!athlete.isHuman) this.missBall(athlete);
      return;
    }
    const rival = this.rivalOf(athlete);
    const pressed = this.presses(athlete);
    const timed = athlete.isHuman ? pressed : this.chance() < 0.3 + 0.6 * athlete.skill;
    const special = athlete.isHuman ? athlete.lastPad.special : this.chance() < this.specialChance(rival);
    this.hit({ athlete, rival, timed, special, away: -this.side(athlete.team) });
  }

  /** He swings, and the ball goes by. */
  private missBall(athlete: Athlete): void {
    athlete.cd = missTime;
    athlete.swing = this.swingTime;
    athlete.play('fight');
  }

  private presses(athlete: Athlete): boolean {
    return athlete.hitBuf < pressTime || athlete.lastPad.hitHeld;
  }

  /** Whether he hits the ball that he can reach. */
  swings(athlete: Athlete): boolean {
    if (!athlete.isHuman) return !this.whiff.has(athlete);
    return this.autoHit || this.presses(athlete);
  }

  /** Books a return. `misses` is the chance that the computer, if it is the rival, lets the ball pass. */
  protected returned({ athlete, away, rival }: Stroke, kind: string, misses: number): void {
    this.touchedBy(athlete);
    this.lastKind = kind;
    this.rally += 1;
    this.host.count('rally', athlete.team);
    athlete.cd = 0.3;
    athlete.swing = this.swingTime;
    athlete.face(away, 0);
    athlete.play('fight');
    this.whiff.clear();
    if (rival && !rival.isHuman && this.chance() < misses) this.whiff.add(rival);
  }

  /** Pushing towards the rival is 1, away from him −1. */
  protected forward(athlete: Athlete): number {
    return clampTo(-athlete.lastPad.x * this.side(athlete.team), -1, 1);
  }

  protected across(athlete: Athlete): number {
    return clampTo(athlete.lastPad.z, -1, 1);
  }

  /** How often a rival of this skill misses an easy ball. */
  protected missChance(rival: Athlete | undefined, always: number, more: number): number {
    return always + (1 - (rival?.skill ?? 1)) * more;
  }

  /** The side that the rival has left free. */
  protected freeSide(rival: Athlete | undefined): number {
    return rival && rival.z !== 0 ? -Math.sign(rival.z) : this.anySide();
  }

  protected end(team: number, text: string): void {
    if (this.state !== 'rally') return;
    this.state = 'dead';
    if (text === 'Ace!') this.host.count('ace', team);
    this.host.point(team, text);
  }

  /** What the computer does in a sport with one athlete a side: it plans now and then, goes there, and serves when it is time. */
  protected playOn(athlete: Athlete, dt: number, least: number): SportPad {
    const { ai, skill } = athlete;
    ai.think -= dt;
    if (ai.think <= 0) {
      ai.think = 0.07 + (1 - skill) * 0.2;
      this.plan(athlete);
    }
    const pad = this.walkToTarget(athlete, 0.06, 3.5, least);
    if (this.state !== 'serve') return pad;
    pad.x = 0;
    pad.z = 0;
    pad.hit = athlete === this.server && this.serveT > 1 + (1 - skill) * 0.6;
    return pad;
  }

  /** Where the computer's athlete wants to stand to meet the ball: a little behind it, and the worse he is, the vaguer. */
  protected meet(athlete: Athlete, spot: Readonly<Point>, behind: number, blur: number, blurAlong: number): void {
    const vague = (1 - athlete.skill) * blur;
    athlete.ai.tx = spot.x + this.side(athlete.team) * behind + vague * blurAlong * this.bellNoise();
    athlete.ai.tz = spot.z + vague * this.bellNoise();
  }
}
