// What the app teaches: the operations with their names, signs and colours, and how each is worked out.

export type CalcMergeOp = 'add' | 'sub' | 'mul' | 'div';
export type CalcOp = 'count' | CalcMergeOp;

/** In the order of the home screen. */
export const calcOps: readonly CalcOp[] = ['count', 'add', 'sub', 'mul', 'div'];
export const calcMergeOps: readonly CalcMergeOp[] = ['add', 'sub', 'mul', 'div'];

export const calcOpLabels: Readonly<Record<CalcOp, string>> = {
  count: 'Contar',
  add: 'Somar',
  sub: 'Subtrair',
  mul: 'Multiplicar',
  div: 'Dividir',
};

export const calcOpSymbols: Readonly<Record<CalcOp, string>> = {
  count: '#',
  add: '+',
  sub: '\u2212',
  mul: '×',
  div: '÷',
};

export const calcOpColors: Readonly<Record<CalcOp, string>> = {
  count: '#3d9bff',
  add: '#3ddc84',
  sub: '#ff6b6b',
  mul: '#ffb13d',
  div: '#b266ff',
};

/** Of the merge game's mixed mode, and of its result. */
export const calcAccentColor = '#ff6b9d';

export interface OpResult {
  readonly value: number;
  /** What a division leaves over. */
  readonly rest: number;
}

/** For questions: a difference is never below 0. Dividing by 0 gives 0. */
export function applyOp(op: CalcOp, a: number, b: number): OpResult {
  switch (op) {
    case 'count':
      return { value: a, rest: 0 };
    case 'add':
      return { value: a + b, rest: 0 };
    case 'sub':
      return { value: Math.max(0, a - b), rest: 0 };
    case 'mul':
      return { value: a * b, rest: 0 };
    case 'div': {
      if (b === 0) return { value: 0, rest: 0 };
      const value = Math.floor(a / b);
      return { value, rest: a - b * value };
    }
  }
}

export function isCalcOp(value: unknown): value is CalcOp {
  return calcOps.some(op => op === value);
}

export function isCalcMergeOp(value: unknown): value is CalcMergeOp {
  return calcMergeOps.some(op => op === value);
}
