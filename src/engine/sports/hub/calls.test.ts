/*
 * Plays ten points of a tennis game, where each digit is the side that scores, and checks the call
 * after each, through deuce and advantage to the fresh game.
 */
import { expect, test } from 'vitest';
import { MatchScore } from '../play/matchScore';
import { tennisCall } from './calls';

test('a tennis game is called', () => {
  const match = new MatchScore({ scoring: 'tennis', target: 3, sets: 1 });
  const calls = [...'0010111011'].map(side => {
    match.add(Number(side));
    return tennisCall(match, ['Bia', 'Téo']);
  });
  expect(calls).toEqual([
    ...['15 – 0', '30 – 0', '30 – 15', '40 – 15', '40 – 30'],
    ...['Iguais', 'Vantagem Téo', 'Iguais', 'Vantagem Téo', '0 – 0'],
  ]);
});
