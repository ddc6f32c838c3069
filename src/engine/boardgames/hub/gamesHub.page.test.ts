/*
 * Opens the hub of games over a test host and reads its list as a player would see it. Storage is
 * emptied before each test, and results are recorded before `open`, which builds the hub and runs
 * it briefly. The clean-up disposes of `hub`, so each test has to open one.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { recordBoardStat } from '../../base/boardStats';
import { setLanguage } from '../../base/language';
import { saveStored } from '../../base/stored';
import { boardConfigOf } from '../../boardkit/config';
import { TestHost } from '../../gamekit/testHost';
import { GamesHubMatch } from './gamesHub';

let host: TestHost;
let hub: GamesHubMatch;

beforeEach(() => {
  // The expected lines are Portuguese, and the other test leaves the language changed by its own
  // calls.
  setLanguage('pt');
  localStorage.clear();
  host = new TestHost();
});

afterEach(() => {
  hub.dispose();
  host.remove();
});

function open(): void {
  hub = new GamesHubMatch(boardConfigOf({ type: 'chess' }), host.hooks);
  hub.begin();
  host.play(hub, 0.1);
}

test('Each game tells how far the player has come, and opens its level', () => {
  for (const outcome of ['win', 'loss', 'win'] as const) recordBoardStat('chess', outcome);
  // One win and two draws read "1✓ 0✗ 2½": the 2 counts draws. Chess has none, so its line ends
  // after the losses.
  for (const outcome of ['win', 'draw', 'draw'] as const) recordBoardStat('checkers', outcome);
  saveStored('ludo.match', { die: 1 });
  open();
  const lines = [...host.overlay.querySelectorAll('.bg-game-list small')].map(line => line.textContent);
  expect(lines.slice(0, 3)).toEqual(['2✓ 1✗', '1✓ 0✗ 2½', '▶ Partida em andamento']);
  expect(hub.sprites).toHaveLength(32);
  for (const id of ['chess', 'checkers', 'ludo', 'puzzles', 'journey']) host.press(`[data-a=${id}]`);
  const opened = ['tabuleiro', 'damas', 'ludo', 'desafios', 'jornada'];
  expect(host.hooks.goto).toHaveProperty(
    'mock.calls',
    opened.map(level => [level]),
  );
});

test('The list speaks a new language at once, and only while it is open', () => {
  open();
  setLanguage('en');
  expect(host.overlay.querySelectorAll('.bg-games')).toHaveLength(1);
  // Once idle, the hub must not bring its list back when the language changes.
  hub.idle();
  setLanguage('pt');
  expect(host.overlay.querySelector('.bg-games')).toBe(null);
});
