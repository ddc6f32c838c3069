/*
 * Stores choices under the key that `loadSettings` reads, and checks that whatever is absent or
 * invalid gives way to the configuration's defaults.
 */
import { expect, test } from 'vitest';
import { saveStored } from '../../base/stored';
import { boardConfigOf } from '../../boardkit/config';
import { loadSettings } from './settings';

test('choices that make no sense are the ones with which the level begins', () => {
  const cfg = boardConfigOf({ type: 'chess', defaultMode: 'ai', defaultLevel: 'hard', defaultClock: 3 });
  // The name loses its outer blanks first and is then cut to 16 characters, which gives "Ana, a
  // que sempr".
  saveStored('chess.settings', { inc: 5, yourName: '  Ana, a que sempre joga ' });
  const usual = { mode: 'ai', level: 'hard', team: 1, clock: 3, turnCamera: true, nameLight: '', nameDark: '' };
  expect(loadSettings(cfg)).toEqual({ ...usual, inc: 5, yourName: 'Ana, a que sempr' });

  // `'9'` is text and not a number, so `inc` becomes 0.
  const broken = {
    mode: '3p',
    level: 'mad',
    team: 7,
    clock: -1,
    inc: '9',
    turnCamera: 1,
    nameLight: 5,
    yourName: null,
  };
  saveStored('chess.settings', broken);
  expect(loadSettings(cfg)).toEqual({ ...usual, inc: 0, yourName: '' });
});
