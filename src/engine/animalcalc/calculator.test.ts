import { expect, test } from 'vitest';
import { calcCan, calcScene, chooseOperation, eraseDigit, evaluate, newCalculator, typeDigit } from './calculator';
import type { CalcMergeOp } from './operations';

const operations: Readonly<Record<string, CalcMergeOp>> = { '+': 'add', '-': 'sub', '*': 'mul', '/': 'div' };

/** Presses keys, `<` for the backspace, and tells what the calculator refused. */
function type(keys: string): { calc: ReturnType<typeof newCalculator>; refused: unknown[] } {
  const calc = newCalculator();
  const refused: unknown[] = [];
  for (const key of keys) {
    const op = operations[key];
    if (op) refused.push(chooseOperation(calc, op));
    else if (key === '=') refused.push(evaluate(calc));
    else if (key === '<') eraseDigit(calc);
    else typeDigit(calc, key);
  }
  return { calc, refused: refused.filter(Boolean) };
}

test.each([
  ['5-7=', '-2', 0],
  ['5-7=+1=', '-1', 0],
  ['5-7=/=', '1', 0],
  ['9*9=', '81', 0],
  ['8/3=', '2', 2],
  ['2+3*4=', '20', 0],
  ['5+=', '10', 0],
  ['5+-2=', '3', 0],
  ['1234', '123', undefined],
  ['12<<7', '7', undefined],
  ['9*9=<', '0', undefined],
  ['9*9=5', '5', undefined],
  ['7=', '7', undefined],
])('%s shows %s', (keys, shown, rest) => {
  const { calc, refused } = type(keys);
  expect([calc.cur, calc.last?.rest, refused]).toEqual([shown, rest, []]);
});

test.each([
  ['8/0=', 'byZero'],
  ['8/0+', 'byZero'],
  ['999*999*999*999=', 'tooLarge'],
])('%s is refused, and nothing is lost', (keys, why) => {
  const { calc, refused } = type(keys);
  expect(refused).toContain(why);
  expect(calc).toMatchObject({ fresh: false, last: undefined });
  expect(calc.pending?.acc).toBeGreaterThan(0);
});

test.each([
  ['add', 20, 20, true],
  ['add', 20, 21, false],
  ['add', -2, 1, false],
  ['sub', 30, 30, true],
  ['sub', 5, 7, false],
  ['mul', 6, 10, true],
  ['mul', 7, 9, false],
  ['mul', 11, 1, false],
  ['div', 40, 10, true],
  ['div', -2, -2, false],
  ['div', 8, 0, false],
] as const)('animals can show %s of %i and %i: %s', (op, a, b, can) => {
  expect(calcCan(op, a, b)).toBe(can);
});

test.each([
  ['', undefined],
  ['30', { op: 'count', a: 30, b: 0, answered: false }],
  ['31', undefined],
  ['6+', { op: 'count', a: 6, b: 0, answered: false }],
  ['6+2', { op: 'add', a: 6, b: 2, answered: false }],
  ['6+0', undefined],
  ['6/2=', { op: 'div', a: 6, b: 2, answered: true }],
  ['5-7=', 'tooFew'],
  ['5-7=+1=', 'belowZero'],
  ['9*9=', 'tooMany'],
  ['5-7=+', undefined],
])('after "%s" the stage has %o', (keys, scene) => {
  expect(calcScene(type(keys).calc)).toEqual(scene);
});
