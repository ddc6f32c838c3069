import { expect, test } from 'vitest';
import { FixedSteps } from './steps';

/** Presses that wait for a step. */
class Button {
  isPressed = false;
  private isHit = false;
  readonly seen: boolean[] = [];

  read(): void {
    this.isHit ||= this.isPressed;
    this.isPressed = false;
  }

  act(): void {
    this.seen.push(this.isHit);
  }

  forget(): void {
    this.isHit = false;
  }
}

test.each([30, 60, 90, 144, 240])('at %i pictures a second a game is as fast, and one press acts once', rate => {
  const button = new Button();
  const steps = new FixedSteps(() => button.act(), button);
  for (let frame = 0; frame < rate; frame++) {
    button.isPressed = frame % 10 === 5;
    steps.run(1 / rate);
  }
  // What is left over at the end may be nearly a whole step.
  expect(Math.abs(button.seen.length - 120)).toBeLessThanOrEqual(1);
  expect(button.seen.filter(Boolean)).toHaveLength(Math.ceil((rate - 5) / 10));
});

test('a long frame is made up for in part only', () => {
  let time = 0;
  new FixedSteps(dt => {
    time += dt;
  }).run(5);
  expect(time).toBeCloseTo(0.1, 1);
});
