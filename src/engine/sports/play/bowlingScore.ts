// How bowling counts: frames of two balls, and what strikes and spares add. A frame is the list of pins that each ball took.

export type Frames = readonly (readonly number[])[];

const allPins = 10;

/** Whether nothing more is bowled in this frame; the last one gives up to three balls. */
export function isFrameDone(frame: readonly number[] | undefined, isLast: boolean): boolean {
  if (!frame) return true;
  const [first = 0, second = 0] = frame;
  if (isLast) return frame.length >= 3 || (frame.length === 2 && first + second < allPins);
  return frame.length >= 2 || first === allPins;
}

/** Whether all ten pins were set up for the next ball of the frame: a first ball that took none is no reason to. */
export function isFreshRack(frame: readonly number[]): boolean {
  let left = 0;
  for (const pins of frame) left = (left || allPins) - pins;
  return left === 0;
}

/** The running total after each frame; nothing where it can't be told yet. */
export function bowlingCard(frames: Frames, count: number): (number | undefined)[] {
  const balls = frames.flat();
  const card: (number | undefined)[] = [];
  let [at, total] = [0, 0];
  for (const [i, frame] of frames.entries()) {
    const isLast = i === count - 1;
    const pins = frame.reduce((sum, ball) => sum + ball, 0);
    const isStrike = frame[0] === allPins;
    const needed = isLast ? frame.length : isStrike || pins === allPins ? 3 : 2;
    const counted = balls.slice(at, at + needed);
    at += frame.length;
    if (counted.length < needed) {
      card.push(undefined);
      continue;
    }
    total += counted.reduce((sum, ball) => sum + ball, 0);
    card.push(total);
  }
  return card;
}

/** The last total that can be told. */
export function bowlingTotal(frames: Frames, count: number): number {
  return bowlingCard(frames, count).findLast(total => total !== undefined) ?? 0;
}

/** What is written above each frame. */
export function bowlingMarks(frames: Frames): string[] {
  return frames.map(frame => {
    const marks = frame.map((pins, i) => {
      if (isFreshRack(frame.slice(0, i))) return pins === allPins ? 'X' : numberMark(pins);
      return pins + (frame[i - 1] ?? 0) === allPins ? '/' : numberMark(pins);
    });
    return marks.join(' ');
  });
}

function numberMark(pins: number): string {
  return pins === 0 ? '−' : String(pins);
}
