/*
 * Gives the page its own meaning of "Controle" and expects the sports word to win in each language
 * tried, while "Tentar de novo" has no sports row and falls back to the page.
 */
import { expect, test } from 'vitest';
import { addTexts, setLanguage } from '../base/language';
import { sportsWord } from './ownWords';

test('a word that the page knows otherwise has its meaning of the game', () => {
  addTexts([['Controle', 'Gamepad', 'Mando', 'Manette', '手柄']]);
  const told = ['en', 'zh', 'pt'].map(language => {
    setLanguage(language);
    return ['Controle', 'Jogar', 'Tentar de novo'].map(sportsWord).join(', ');
  });
  expect(told).toEqual(['Control, Roll, Try again', '控球, 投球, 重试', 'Controle, Jogar, Tentar de novo']);
});
