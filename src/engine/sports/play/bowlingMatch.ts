// Bowling, one against one: choose the place, stop the arrow, stop the power, and steer a little while the ball rolls.
import type { Athlete } from './athlete';
import { lane, PinDeck } from './bowlingPins';
import { bowlingCard, bowlingMarks, bowlingTotal, isFrameDone, isFreshRack } from './bowlingScore';
import type { MatchHost } from './matchHost';
import { clampTo } from './numbers';
import { idlePad, type SportPad } from './pads';
import { type Pads, SportMatch, type Teams } from './sportMatch';

const allPins = 10;

/** Radians that the arrow swings to either side. */
const swing = 0.075;

/** Seconds from the end of a ball to the next. */
const betweenBalls = 1.4;

/** A ball that lasts longer is over, whatever still wobbles. */
const longestRoll = 7;

/** Blocks to the front pin, and the seconds after which the sound of rolling is loudest: both come together. */
const wayToPins = 12;
const loudestAt = 1.35;

/** A fast ball would be in the middle of a pin after a whole step, and where it hits would be chance. */
const partsOfStep = 4;

/** Blocks a second at which a ball leaves the deck at the least. */
const slowest = 3;

/** Behind the wall at the lane's end, where nobody sees the ball. */
const behind = 7.3;

/** Who waits hops now and then: every so many seconds, for how long, and how high. */
const hops = { every: 2.8, time: 0.28, height: 0.16 } as const;

/** Pairs of single balls that decide between equals, at the most. */
const rolloffPairs = 5;

type BowlPhase = 'pos' | 'power' | 'roll';

export class BowlingMatch extends SportMatch {
  readonly G = 14;
  readonly R = 0.13;
  readonly ballSize = 0.36;
  readonly ballSheet = 'bola_boliche';
  readonly viewH = 8;

  /** How many are played. */
  frames = 5;
  /** Whose turn it is. */
  turn = 0;
  phase: BowlPhase = 'pos';
  /** The arrow, in radians, and the power, from 0 to 1. */
  angle = 0;
  power = 0;
  readonly deck: PinDeck;

  /** For each team its frames, and its single balls when the game was even. */
  private readonly rolls: readonly [number[][], number[][]] = [[], []];
  private rolloff: readonly [number[], number[]] | undefined;
  private readonly streak: [number, number] = [0, 0];
  private aimT = 0;
  /** How the bowler's person steers the rolling ball, and how it turns. */
  private steered = 0;
  private spin = 0;
  private rollT = 0;
  private gutter = false;
  private standingBefore = allPins;
  private ended = false;

  constructor(host: MatchHost, teams: Teams) {
    super(host);
    this.addTeams(teams);
    this.deck = new PinDeck(host.random, {
      fell: strength => {
        this.sound('sp_pins', 'land', clampTo(0.4 + 0.06 * strength, 0.4, 1), this.between(0.9, 1.15));
      },
    });
  }

  // The card.

  totals(): [number, number] {
    return [bowlingTotal(this.rolls[0], this.frames), bowlingTotal(this.rolls[1], this.frames)];
  }

  card(team: number): (number | undefined)[] {
    return bowlingCard(this.framesOf(team), this.frames);
  }

  marks(team: number): string[] {
    return bowlingMarks(this.framesOf(team));
  }

  frameNo(): number {
    const played = this.framesOf(this.turn).length + Number(this.isDone(this.turn));
    return clampTo(played, 1, this.frames);
  }

  private framesOf(team: number): number[][] {
    return this.rolls[team === 0 ? 0 : 1];
  }

  private isDone(team: number): boolean {
    const frames = this.framesOf(team);
    return isFrameDone(frames.at(-1), frames.length === this.frames);
  }

  private get allDone(): boolean {
    return [0, 1].every(team => this.framesOf(team).length === this.frames && this.isDone(team));
  }

  // Turns.

  resetServe(): void {
    if (!this.ended && this.rolls.every(frames => frames.length === 0)) {
      this.deck.rack();
      this.turn = 0;
    }
    this.startTurn();
  }

  private startTurn(): void {
    const bowler = this.team(this.turn)[0];
    const other = this.team(1 - this.turn)[0];
    if (!bowler) throw new Error('nobody to bowl');
    bowler.settle();
    bowler.put(-6.9, 0.15);
    bowler.face(1, 0);
    other?.settle();
    other?.put(-7.4, -2.02);
    other?.face(1, 0.4);
    this.server = bowler;
    this.state = 'serve';
    this.phase = 'pos';
    this.serveT = 0;
    this.aimT = this.between(0, 3);
    this.angle = swing * Math.sin(1.9 * this.aimT);
    this.power = 0;
    this.spin = 0;
    this.gutter = false;
    this.lastTeam = this.turn;
    this.last = bowler;
    this.rally = 0;
    bowler.ai.wait = this.between(0.6, 1.2);
    bowler.ai.tz = clampTo(0.12 + 0.12 * this.bellNoise(), -0.4, 0.45);
    bowler.ai.tx = this.bellNoise() * (0.004 + 0.016 * (1 - bowler.skill));
    this.holdBall(bowler);
  }

  private holdBall({ x, z }: Athlete): void {
    this.set(this.ball.p, x + 0.15, 0.5, z + 0.25);
    this.stopBall();
  }

  // The bowler.

  override step(dt: number, pads: Pads): void {
    const { server } = this;
    this.steered = server ? (pads[server.human]?.z ?? 0) : 0;
    super.step(dt, pads);
  }

  protected stepAthlete(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    if (athlete !== this.server) {
      this.wait(athlete, dt);
      return;
    }
    if (this.state !== 'serve') {
      this.move(athlete, athlete.x < -5.85 ? 0.6 : 0, 0, dt, 0.6);
      athlete.face(1, 0);
      return;
    }
    this.serveT += dt;
    this.aimT += dt;
    if (this.phase === 'pos') this.aimArrow(athlete, pad, dt);
    else {
      this.power = 0.5 - 0.5 * Math.cos(3.4 * this.aimT);
      if (pad.hit && this.aimT > 0.2) {
        this.release(athlete);
        return;
      }
    }
    this.holdBall(athlete);
  }

  /** Whoever is not bowling watches the ball, and can hardly wait. */
  private wait(athlete: Athlete, dt: number): void {
    const since = this.serveT % hops.every;
    const isHopping = this.state === 'serve' && since < hops.time;
    athlete.y = isHopping ? hops.height * Math.sin((Math.PI * since) / hops.time) : 0;
    this.move(athlete, 0, 0, dt);
    if (this.state === 'rally') athlete.face(this.ball.p.x - athlete.x, this.ball.p.z - athlete.z);
    else athlete.face(1, 0.4);
  }

  private aimArrow(athlete: Athlete, pad: Readonly<SportPad>, dt: number): void {
    this.move(athlete, 0, pad.z, dt, 0.35);
    athlete.z = clampTo(athlete.z, -0.5, 0.5);
    athlete.face(1, 0);
    this.angle = swing * Math.sin(1.9 * this.aimT);
    if (!pad.hit || this.serveT <= 0.35) return;
    this.phase = 'power';
    this.aimT = 0;
    this.sound('ui_select', 'land', 0.5);
  }

  private release(athlete: Athlete): void {
    const speed = (6.5 + 4.5 * this.power) * this.s;
    this.set(this.ball.p, athlete.x + 0.35, this.R, athlete.z);
    this.set(this.ball.v, speed * Math.cos(this.angle), 0, speed * Math.sin(this.angle));
    this.state = 'rally';
    this.phase = 'roll';
    this.rollT = 0;
    this.standingBefore = this.deck.standing;
    athlete.play('fight');
    this.sound('sp_bowl_roll', 'dash', 0.8, (loudestAt * speed) / wayToPins);
  }

  // The ball.

  protected stepBall(dt: number): void {
    if (this.state === 'serve') return;
    if (this.state === 'rally') this.rollT += dt;
    for (let part = 0; part < partsOfStep; part++) this.moveAll(dt / partsOfStep);
    if (this.state !== 'rally') return;
    const isThrough = this.ball.p.x > lane.pit && this.deck.isDecided && this.rollT > 1;
    if (!isThrough && this.rollT <= longestRoll) return;
    this.state = 'dead';
    this.hideBall();
    this.endRoll();
  }

  private moveAll(dt: number): void {
    const { p, v } = this.ball;
    if (this.state === 'rally') {
      if (p.x < behind) this.roll(dt);
      else this.hideBall();
    }
    if (!this.gutter && p.x < lane.pit) this.deck.meetBall(p, v);
    this.deck.step(dt);
  }

  private roll(dt: number): void {
    const { p, v } = this.ball;
    if (!this.gutter && p.x < 4) {
      this.spin += (1.6 * this.steered - this.spin) * Math.min(1, 3 * dt);
      v.z += this.spin * dt * this.s;
    }
    p.x += v.x * dt;
    p.z += v.z * dt;
    v.x *= 1 - 0.04 * dt;
    v.z *= 1 - 0.04 * dt;
    if (p.x > lane.head) this.leadToPit(dt);
    if (this.gutter || Math.abs(p.z) <= 0.64 || p.x >= 5.3) return;
    this.gutter = true;
    p.z = Math.sign(p.z) * lane.gutter;
    v.z = 0;
    this.sound('sp_land', 'land', 0.4, 0.7);
  }

  /** The deck leans towards the pit, and has walls: no ball stays there, however many pins have slowed it down. */
  private leadToPit(dt: number): void {
    const { p, v } = this.ball;
    if (v.x < slowest) v.x += 12 * dt;
    if (Math.abs(p.z) <= lane.gutter) return;
    p.z = Math.sign(p.z) * lane.gutter;
    v.z = 0;
  }

  /** The ball has fallen behind the deck, while pins may still roll about. */
  private hideBall(): void {
    this.stopBall();
    this.set(this.ball.p, 8.8, -2, 0);
  }

  // What the ball has done.

  private endRoll(): void {
    const pins = this.standingBefore - this.deck.standing;
    const text = this.rolloff ? this.countRolloff(this.rolloff, pins) : this.countPins(pins);
    this.host.say(text, text.endsWith('!') ? String(pins) : '', { n: pins });
    if (this.deck.standing === 0) this.celebrate();
    this.deck.sweep();
    if (this.deck.standing === 0) this.deck.rack();
    this.serveT = 0;
    this.rally = 0;
    this.after(betweenBalls, () => this.nextRoll());
  }

  /** No pin stands: both are glad, and the villagers with the player. */
  private celebrate(): void {
    for (const athlete of this.athletes) athlete.play('fight');
    this.burst({ x: lane.head + 0.4, y: 0.5, z: 0 }, '#ffe27a', 22);
    if (this.turn === 0 || this.last?.isHuman) this.after(0.25, () => this.sound('sp_cheer', 'checkpoint', 0.5));
  }

  private countRolloff(rolloff: readonly [number[], number[]], pins: number): string {
    rolloff[this.turn === 0 ? 0 : 1].push(pins);
    return pins === allPins ? 'Strike!' : pinsText(pins);
  }

  private countPins(pins: number): string {
    const { host, turn } = this;
    const side = turn === 0 ? 0 : 1;
    const frames = this.framesOf(turn);
    if (this.isDone(turn)) frames.push([]);
    const frame = frames.at(-1) ?? [];
    const isFresh = isFreshRack(frame);
    frame.push(pins);
    const isStrike = pins === allPins && isFresh;
    this.streak[side] = isStrike ? this.streak[side] + 1 : 0;
    if (this.gutter && pins === 0) {
      host.count('gutter', turn);
      return 'Canaleta!';
    }
    if (isStrike) {
      host.count('strike', turn);
      if (this.streak[side] === 3) host.count('turkey', turn);
      return 'Strike!';
    }
    if (!isFresh && this.deck.standing === 0) {
      host.count('spare', turn);
      return 'Spare!';
    }
    return pinsText(pins);
  }

  private nextRoll(): void {
    if (this.ended) return;
    if (this.rolloff) {
      this.nextRolloff(this.rolloff);
      return;
    }
    if (this.isDone(this.turn)) {
      this.deck.rack();
      if (this.allDone) {
        const [ours, theirs] = this.totals();
        if (ours !== theirs) {
          this.finishGame(ours > theirs ? 0 : 1);
          return;
        }
        this.host.say('Empate! Desempate', '');
        this.rolloff = [[], []];
        this.turn = 0;
      } else this.turn = 1 - this.turn;
    }
    this.startTurn();
  }

  private nextRolloff([ours, theirs]: readonly [number[], number[]]): void {
    if (ours.length === theirs.length) {
      const lead = (ours.at(-1) ?? 0) - (theirs.at(-1) ?? 0);
      if (lead !== 0 || ours.length >= rolloffPairs) {
        this.finishGame(lead < 0 ? 1 : 0);
        return;
      }
    }
    this.turn = 1 - this.turn;
    this.deck.rack();
    this.startTurn();
  }

  private finishGame(team: number): void {
    this.ended = true;
    this.state = 'dead';
    this.host.point(team, 'Fim de jogo!');
  }

  // The computer.

  protected think(athlete: Athlete): SportPad {
    const pad = { ...idlePad };
    if (athlete !== this.server || this.state !== 'serve') return pad;
    const { ai, skill, z } = athlete;
    if (this.phase === 'power') {
      const isRight = Math.abs(this.power - (0.55 + 0.35 * skill)) < 0.05 + 0.15 * (1 - skill);
      pad.hit = isRight && this.aimT > 0.25;
    } else if (Math.abs(ai.tz - z) > 0.04) pad.z = clampTo(4 * (ai.tz - z), -1, 1);
    else if (this.serveT > ai.wait) {
      const aimed = this.deck.middle + (this.deck.standing === allPins ? 0.09 : 0);
      // A pin in the corner can lie beyond what the arrow reaches.
      const wanted = clampTo(Math.atan2(aimed - z, 11) + ai.tx, -swing, swing);
      pad.hit = Math.abs(this.angle - wanted) < 0.004 + 0.03 * (1 - skill);
    }
    return pad;
  }
}

function pinsText(pins: number): string {
  return pins === 1 ? '1 pino' : '{n} pinos';
}
