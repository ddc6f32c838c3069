// The merge game's numbers: which two close a target, and which stand around them.
import { type RandomSource, randomInt } from '../base/chance';
import type { CalcMergeOp } from './operations';
import { tierFactor, tierRange } from './tiers';

/** Bubbles on the board. */
export const calcMergeBoardSize = 16;

/** Two numbers for the board, and the target that they close. */
export interface CalcPair {
  readonly op: CalcMergeOp;
  readonly x: number;
  readonly y: number;
  readonly T: number;
}

export function makePair(random: RandomSource, op: CalcMergeOp, tier: number): CalcPair {
  const range = tierRange(tier);
  const factor = tierFactor(tier);
  switch (op) {
    case 'add': {
      const x = randomInt(1, range - 1, random);
      const y = randomInt(1, range - x, random);
      return { op, x, y, T: x + y };
    }
    case 'sub': {
      const x = randomInt(2, range, random);
      const y = randomInt(1, x - 1, random);
      return { op, x, y, T: x - y };
    }
    case 'mul': {
      const x = randomInt(1, factor, random);
      const y = randomInt(2, factor, random);
      return { op, x, y, T: x * y };
    }
    case 'div': {
      const y = randomInt(2, factor, random);
      const T = randomInt(1, factor, random);
      return { op, x: y * T, y, T };
    }
  }
}

/** Whether two numbers close the target, in whichever order they come. */
export function pairMatches(op: CalcMergeOp, u: number, v: number, T: number): boolean {
  const big = Math.max(u, v);
  const small = Math.min(u, v);
  switch (op) {
    case 'add':
      return u + v === T;
    case 'sub':
      return u !== v && big - small === T;
    case 'mul':
      return u * v === T;
    case 'div':
      return small > 0 && big === small * T;
  }
}

/** Smallest and largest of the numbers that fill the board. */
export function decoyRange(op: CalcMergeOp, tier: number): [number, number] {
  if (op === 'mul') return [1, tierFactor(tier) + 2];
  return [1, op === 'div' ? tierFactor(tier) ** 2 : tierRange(tier)];
}

/** The places of the first two numbers that close the target. */
export function findPair(board: readonly number[], op: CalcMergeOp, T: number): [number, number] | undefined {
  for (const [i, u] of board.entries()) {
    const j = board.findIndex((v, place) => place > i && pairMatches(op, u, v, T));
    if (j >= 0) return [i, j];
  }
  return undefined;
}
