// Questions with four answers to choose from.
import { applyOp, type CalcOp } from './operations';
import { tierFactor, tierRange } from './tiers';

/** Gives numbers from 0 up to, but not including, 1. */
export type RandomSource = () => number;

export interface CalcQuestion {
  readonly op: CalcOp;
  readonly a: number;
  /** 0 when counting. */
  readonly b: number;
  readonly answer: number;
  readonly choices: readonly number[];
}

const choiceCount = 4;

/** A whole number from `lo` to `hi`, both included. */
export function calcRandInt(random: RandomSource, lo: number, hi: number): number {
  return lo + Math.floor(random() * (hi - lo + 1));
}

export function calcShuffle<T>(random: RandomSource, list: readonly T[]): T[] {
  const shuffled = [...list];
  for (let i = shuffled.length - 1; i > 0; i--) {
    const j = Math.floor(random() * (i + 1));
    [shuffled[i], shuffled[j]] = [shuffled[j] as T, shuffled[i] as T];
  }
  return shuffled;
}

export function makeQuestion(random: RandomSource, op: CalcOp, tier: number): CalcQuestion {
  const [a, b] = drawOperands(random, op, tier);
  const answer = applyOp(op, a, b).value;
  return { op, a, b, answer, choices: makeChoices(random, answer, largestAnswer(op, tier)) };
}

function drawOperands(random: RandomSource, op: CalcOp, tier: number): [number, number] {
  const range = tierRange(tier);
  const factor = tierFactor(tier);
  switch (op) {
    case 'count':
      return [calcRandInt(random, 1, range), 0];
    case 'add': {
      const a = calcRandInt(random, 1, range - 1);
      return [a, calcRandInt(random, 1, range - a)];
    }
    case 'sub': {
      const a = calcRandInt(random, 2, range);
      return [a, calcRandInt(random, 1, a)];
    }
    case 'mul': {
      const groups = calcRandInt(random, 1, factor);
      return [groups, calcRandInt(random, 2, factor)];
    }
    case 'div': {
      const b = calcRandInt(random, 2, factor);
      return [b * calcRandInt(random, 1, factor), b];
    }
  }
}

function largestAnswer(op: CalcOp, tier: number): number {
  if (op === 'mul') return tierFactor(tier) ** 2;
  return op === 'div' ? tierFactor(tier) : tierRange(tier);
}

/** The answer and three numbers near it, in random order. */
export function makeChoices(random: RandomSource, answer: number, bound: number): number[] {
  const choices = new Set([answer]);
  for (const offset of calcShuffle(random, [-3, -2, -1, 1, 2, 3, 4, -4])) {
    const near = answer + offset;
    if (near >= 0 && near <= bound + 3 && choices.size < choiceCount) choices.add(near);
  }
  for (let further = answer + 5; choices.size < choiceCount; further++) choices.add(further);
  return calcShuffle(random, [...choices]);
}
