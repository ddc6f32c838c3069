/*
 * Presses on a tall figure that hides the square behind it, and checks which of the two squares is
 * meant. A table varies what is a target, what can move and how far the press is from the middle;
 * a last test leaves the figure out.
 */
import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import type { BoardSprite } from '../boardkit/boardSprite';
import { boardConfigOf } from '../boardkit/config';
import { pressedSquare } from './pressedSquare';
import { squarePlace } from './squares';

const cfg = boardConfigOf({ type: 'chess' });
/** A figure on f2, whose head is seen before the knight's square f3. */
const [f2, f3] = [13, 21];
/**
 * Only the two fields that pressedSquare reads are given, hence the cast.
 */
const figure = { root: { visible: true }, data: { square: f2 } } as unknown as BoardSprite;

test.each([
  ['the figure that is seen', [], [f2, f3], 0.4, f2],
  ['the piece behind a figure that cannot move', [], [f3], 0.4, f3],
  ['the target behind a figure, near the middle of its square', [f3], [f2], 0.1, f3],
  ['the figure, farther away from there', [f3], [f2], 0.4, f2],
  ['the figure where nothing can move', [], [], 0.4, f2],
])('a press means %s', (_what, targets: number[], movable: number[], aside, square) => {
  // Both offsets still land on f3, but only 0.1 is within the reach of 0.16 around its middle.
  const floor = squarePlace(cfg, f3).add(new Vector3(aside, 0, 0));
  const pressed = pressedSquare(
    cfg,
    floor,
    figure,
    at => targets.includes(at),
    at => movable.includes(at),
  );
  expect(pressed).toBe(square);
});

test('a press beside all figures means the square below it, if there is one', () => {
  const none = (): boolean => false;
  expect(pressedSquare(cfg, squarePlace(cfg, f3), undefined, none, none)).toBe(f3);
  expect(pressedSquare(cfg, new Vector3(-3, 0.5, 0), undefined, none, none)).toBe(-1);
});
