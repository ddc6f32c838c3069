/*
 * Drives a CloseLook frame by frame through approach, return and a court moved in between, and
 * compares the rounded middle and height.
 */
import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { CloseLook, type CloseUp } from './closeLook';

test('the camera goes near and comes back to where it was, also when the court was placed anew meanwhile', () => {
  const close = new CloseLook();
  const seen = { look: new Vector3(3, 1, 2), viewH: 0 };
  const lead = (wanted?: CloseUp): number[] => {
    // Four seconds leave about e^-18 of the way, which the rounding hides.
    for (let t = 0; t < 4; t += 1 / 60) {
      // The whole court is fitted in before, in each frame.
      seen.viewH = 10;
      close.lead(1 / 60, seen, wanted);
    }
    // Adding 0 turns -0 into 0, which `toEqual` tells apart.
    return [...seen.look, seen.viewH].map(value => Math.round(100 * value) / 100 + 0);
  };
  const pins = { x: 5, z: -1, zoom: 0.5 };
  expect(lead(pins)).toEqual([8, 1, 1, 5]);
  expect(lead()).toEqual([3, 1, 2, 10]);
  lead(pins);
  seen.look.set(0, 0, 0);
  expect(lead(pins)).toEqual([5, 0, -1, 5]);
  expect(lead()).toEqual([0, 0, 0, 10]);
});
