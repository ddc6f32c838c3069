/*
 * Plays whole matches from numbered seeds and looks only at the winners: the more skilled team
 * must win nearly always, and between equals neither team may win much more often.
 */
import { expect, it } from 'vitest';
import { playOut } from './testLeague';

it.each(['soccer', 'hockey', 'basket', 'dodgeball'] as const)(
  'at %s, the computer wins 18 of 20 as "hard" over "easy", and always comes to an end',
  sport => {
    const winners = Array.from({ length: 20 }, (_, i) => {
      // The stronger skill changes teams with each seed, so an advantage of team 0 can't pass for
      // skill.
      const isFirst = i % 2 === 0;
      const { winner } = playOut({ sport, seed: i + 1, skills: isFirst ? [0.79, 0.375] : [0.375, 0.79] });
      expect(winner).toBeDefined();
      return winner === (isFirst ? 0 : 1);
    });
    expect(winners.filter(Boolean).length).toBeGreaterThanOrEqual(18);
  },
);

it.each(['soccer', 'hockey'] as const)('at %s, no side is favoured among equals', sport => {
  const won = Array.from(
    { length: 60 },
    (_, i) => playOut({ sport, seed: i + 1, skills: [0.6, 0.6], points: 3 }).winner,
  );
  expect(won).not.toContain(undefined);
  const first = won.filter(winner => winner === 0).length;
  expect(first).toBeGreaterThan(18);
  expect(first).toBeLessThan(42);
});
