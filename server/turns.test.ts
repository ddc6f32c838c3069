/*
 * Five takers from three networks line up at once; a's second turn comes after b and c had theirs.
 */
import { expect, test } from 'vitest';
import { takeTurn } from './turns';

test('who asks for much waits behind himself', async () => {
  const order: string[] = [];
  const waits = ['a1', 'a2', 'a3', 'b1', 'c1'].map(async name => {
    await takeTurn(`203.0.113.${name.charCodeAt(0)}`);
    order.push(name);
  });
  await Promise.all(waits);
  expect(order).toEqual(['a1', 'b1', 'c1', 'a2', 'a3']);
});
