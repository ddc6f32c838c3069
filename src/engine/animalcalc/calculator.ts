// The free calculator: what its keys do to the number on show, and which animals show it.
import { applyOp, type CalcMergeOp } from './operations';
import type { StageScene } from './stagePlan';

const longestNumber = 3;
/** Results beyond it would no longer be exact, nor fit the display. */
const largestResult = 999_999_999;
/** The most animals that one number shows as. */
const largestCrowd = 30;

export interface CalcResult {
  readonly op: CalcMergeOp;
  readonly a: number;
  readonly b: number;
  readonly res: number;
  /** What a division leaves over. */
  readonly rest: number;
}

export interface Calculator {
  /** The number on show. */
  cur: string;
  /** The first number and the operation that wait for the second. */
  pending: { readonly acc: number; readonly op: CalcMergeOp } | undefined;
  /** The next digit starts a new number. */
  fresh: boolean;
  /** The finished calculation on show. */
  last: CalcResult | undefined;
}

/** Why no animals show a result. */
export type NoScene = 'tooMany' | 'tooFew' | 'belowZero';

export type CalcRefusal = 'byZero' | 'tooLarge';

export function newCalculator(): Calculator {
  return { cur: '0', pending: undefined, fresh: true, last: undefined };
}

export function typeDigit(calc: Calculator, digit: string): void {
  calc.last = undefined;
  if (calc.fresh || calc.cur === '0') calc.cur = digit;
  else if (calc.cur.length < longestNumber) calc.cur += digit;
  calc.fresh = false;
}

export function eraseDigit(calc: Calculator): void {
  calc.last = undefined;
  calc.cur = calc.fresh || calc.cur.length === 1 ? '0' : calc.cur.slice(0, -1);
}

/** Works out what was typed before it, if that is complete. Refused, the calculation stays as it was. */
export function chooseOperation(calc: Calculator, op: CalcMergeOp): CalcRefusal | undefined {
  const refusal = calc.fresh ? undefined : evaluate(calc);
  if (refusal) return refusal;
  calc.pending = { acc: Number(calc.cur), op };
  calc.fresh = true;
  calc.last = undefined;
  return undefined;
}

/** Works out the pending operation and leaves it in `last`. Without one nothing happens. */
export function evaluate(calc: Calculator): CalcRefusal | undefined {
  if (!calc.pending) return undefined;
  const { acc: a, op } = calc.pending;
  const b = Number(calc.cur);
  if (op === 'div' && b === 0) return 'byZero';
  // The questions' differences stop at 0, these don't.
  const { value, rest } = op === 'sub' ? { value: a - b, rest: 0 } : applyOp(op, a, b);
  if (Math.abs(value) > largestResult) return 'tooLarge';
  calc.cur = String(value);
  calc.pending = undefined;
  calc.fresh = true;
  calc.last = { op, a, b, res: value, rest };
  return undefined;
}

/** Whether animals can show the calculation. */
export function calcCan(op: CalcMergeOp, a: number, b: number): boolean {
  if (a < 0 || b < 0) return false;
  switch (op) {
    case 'add':
      return a + b <= 40;
    case 'sub':
      return a <= 30 && b <= a;
    case 'mul':
      return a <= 10 && b <= 10 && a * b <= 60;
    case 'div':
      return b > 0 && b <= 10 && a <= 40;
  }
}

/** What the animals show now: nothing for some numbers, and for some results why they can't. */
export function calcScene({ cur, fresh, last, pending }: Calculator): StageScene | NoScene | undefined {
  if (last) {
    const { a, b, op } = last;
    return calcCan(op, a, b) ? { op, a, b, answered: true } : whyNot(last);
  }
  const number = Number(cur);
  if (!pending) return crowd(number);
  const { acc, op } = pending;
  if (fresh) return crowd(acc);
  return number >= 1 && calcCan(op, acc, number) ? { op, a: acc, b: number, answered: false } : undefined;
}

function whyNot({ a, b, op }: CalcResult): NoScene {
  if (a < 0 || b < 0) return 'belowZero';
  return op === 'sub' && b > a ? 'tooFew' : 'tooMany';
}

function crowd(number: number): StageScene | undefined {
  return number >= 1 && number <= largestCrowd ? { op: 'count', a: number, b: 0, answered: false } : undefined;
}
