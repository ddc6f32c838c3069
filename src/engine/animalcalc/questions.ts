// Questions with four answers to choose from.
import { type RandomSource, randomInt, shuffle } from '../base/chance';
import { applyOp, type CalcOp } from './operations';
import { tierFactor, tierRange } from './tiers';

/**
 * For multiplying, a counts the groups and b the animals in each; for dividing, a animals are
 * shared among b plates.
 */
export interface CalcQuestion {
  readonly op: CalcOp;
  readonly a: number;
  /** 0 when counting. */
  readonly b: number;
  readonly answer: number;
  readonly choices: readonly number[];
}

const choiceCount = 4;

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
      return [randomInt(1, range, random), 0];
    case 'add': {
      // Stays below the range to leave room for b: with a range of 10, an a of 7 caps b at 3, so
      // the sum keeps within 10.
      const a = randomInt(1, range - 1, random);
      return [a, randomInt(1, range - a, random)];
    }
    case 'sub': {
      const a = randomInt(2, range, random);
      return [a, randomInt(1, a, random)];
    }
    case 'mul': {
      const groups = randomInt(1, factor, random);
      return [groups, randomInt(2, factor, random)];
    }
    case 'div': {
      const b = randomInt(2, factor, random);
      // Multiplying b by a drawn quotient rules out a remainder: b 4 and quotient 3 give 12.
      return [b * randomInt(1, factor, random), b];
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
  for (const offset of shuffle([-3, -2, -1, 1, 2, 3, 4, -4], random)) {
    const near = answer + offset;
    // For an answer from 0 to the bound, the offsets 1 to 3 pass this test, so enough neighbours
    // exist even at either end.
    if (near >= 0 && near <= bound + 3 && choices.size < choiceCount) choices.add(near);
  }
  // Reached when the answer lies above the bound: 10 with bound 2 gets 15, 16 and 17. Starting
  // beyond the largest offset avoids duplicates.
  for (let further = answer + 5; choices.size < choiceCount; further++) choices.add(further);
  // A Set keeps insertion order, so without this the answer would come first.
  return shuffle([...choices], random);
}
