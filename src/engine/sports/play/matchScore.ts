// How points make games, sets and matches, and who serves next.
import { countsGoals, type Scoring } from '../data/sportsTable';

export type Pair = [number, number];

/**
 * What a point was: only that, or the end of a tennis game, of a set, or of the match. `near` names what the side that
 * leads may win with its next one.
 */
export interface PointResult {
  readonly kind: 'point' | 'game' | 'set' | 'match';
  readonly near?: 'set' | 'match';
}

export interface ScoreRules {
  readonly scoring: Scoring;
  /** Points or games of a set, goals, rounds. */
  readonly target: number;
  readonly sets: number;
}

export class MatchScore {
  /** Of this set: points, games, goals, pins. */
  score: Pair = [0, 0];
  readonly sets: Pair = [0, 0];
  /** The set that is played, from 1. */
  setNo = 1;
  /** How each set ended. */
  readonly setLog: Pair[] = [];
  /** The points of a tennis game. */
  tp: Pair = [0, 0];
  serveTeam = 0;
  /** How often each side has won the serve back: its athletes serve in turn. */
  readonly serverIdx: Pair = [0, 0];
  private firstServe = 0;

  constructor(private readonly rules: ScoreRules) {}

  /** Sets that win the match. */
  get setsNeeded(): number {
    return Math.ceil(this.rules.sets / 2);
  }

  get serverIndex(): number {
    return this.serverIdx[place(this.serveTeam)];
  }

  /** From which half across the court is served: 1, or −1 after every other point. */
  get serveSide(): number {
    const points = this.rules.scoring === 'tennis' ? this.tp[0] + this.tp[1] : this.score[place(this.serveTeam)];
    return points % 2 === 0 ? 1 : -1;
  }

  /** Counts a point of the side. */
  add(side: number, value = 1): PointResult {
    const { scoring, target } = this.rules;
    const [mine, other] = [place(side), place(1 - side)];
    if (scoring === 'tennis') return this.addTennis(side);
    this.score[mine] += value;
    const [ours, theirs] = [this.score[mine], this.score[other]];
    if (countsGoals(scoring)) {
      // Who has conceded begins.
      this.serveTeam = 1 - side;
      if (ours >= target) return this.winSet(side, 1);
      return ours >= target - (scoring === 'basket' ? 3 : 1) ? { kind: 'point', near: 'match' } : { kind: 'point' };
    }
    if (ours >= target && ours - theirs >= 2) return this.winSet(side);
    this.passServe(side);
    if (Math.max(ours, theirs) < target - 1 || ours === theirs) return { kind: 'point' };
    const leads = ours > theirs ? mine : other;
    return { kind: 'point', near: this.sets[leads] + 1 >= this.setsNeeded ? 'match' : 'set' };
  }

  /** Bowling counts by itself, and tells only how it ended. */
  finish(side: number, totals: Readonly<Pair>): void {
    this.score = [...totals];
    this.winSet(side, 1);
  }

  /** Begins the next set, after one that didn't end the match. */
  nextSet(): void {
    this.score = [0, 0];
    this.setNo += 1;
    // In tennis the serve goes on from game to game.
    if (this.rules.scoring === 'tennis') return;
    this.firstServe = 1 - this.firstServe;
    this.serveTeam = this.firstServe;
  }

  private addTennis(side: number): PointResult {
    const { target } = this.rules;
    const [mine, other] = [place(side), place(1 - side)];
    this.tp[mine] += 1;
    if (this.tp[mine] < 4 || this.tp[mine] - this.tp[other] < 2) return { kind: 'point' };
    this.tp = [0, 0];
    this.score[mine] += 1;
    this.serveTeam = 1 - this.serveTeam;
    const [ours, theirs] = [this.score[mine], this.score[other]];
    const isSet = ours >= target && (ours - theirs >= 2 || ours > target);
    return isSet ? this.winSet(side) : { kind: 'game' };
  }

  private winSet(side: number, needed = this.setsNeeded): PointResult {
    const mine = place(side);
    this.sets[mine] += 1;
    this.setLog.push([...this.score]);
    return { kind: this.sets[mine] >= needed ? 'match' : 'set' };
  }

  private passServe(winner: number): void {
    if (this.rules.scoring === 'pingpong') {
      const [ours, theirs] = this.score;
      const played = ours + theirs;
      // Two points each, and one each when both are about to win.
      const isClose = Math.min(ours, theirs) >= this.rules.target - 1;
      this.serveTeam = (this.firstServe + (isClose ? played : Math.floor(played / 2))) % 2;
    } else if (winner !== this.serveTeam) {
      this.serveTeam = winner;
      this.serverIdx[place(winner)] += 1;
    }
  }
}

/** A side as the place of its number in a pair. */
export function place(side: number): 0 | 1 {
  return side === 0 ? 0 : 1;
}
