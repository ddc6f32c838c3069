import { expect, test } from 'vitest';
import { ball, box } from './forms';
import { withoutHidden } from './hidden';
import { join } from './shape';

test('only what lies wholly inside another part is left out', () => {
  const block = box(1, 1, 1, '#ffffff').move(0, -0.5, 0);
  const inside = ball(0.4, 0.4, 0.4, '#ff0000');
  // Its lower half is in the block; of the faces between, a part can be seen.
  const halfOut = ball(0.4, 0.4, 0.4, '#0000ff').move(0, 0.5, 0);
  const seen = withoutHidden(join(block, inside, halfOut)).faces;
  expect(seen.filter(({ color }) => color === '#ffffff')).toHaveLength(6);
  expect(seen.filter(({ color }) => color === '#ff0000')).toHaveLength(0);
  const left = seen.filter(({ color }) => color === '#0000ff');
  const above = halfOut.faces.filter(({ corners }) => corners.some(([, y]) => y > 0.501));
  expect(left).toEqual(above);
});
