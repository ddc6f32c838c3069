import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TestHost } from '../../gamekit/testHost';
import type { ComponentRecord } from '../../level/definition';
import type { RosterChar, SportsCatalog } from '../data/catalog';
import { cupRecord, saveCupRecord, sportsStats, unlockedAthletes } from '../data/records';
import { createModule } from '../index';
import { onPoint } from './scoring';
import { SportsHubGame } from './sportsHub';

vi.mock('../data/catalog', async importOriginal => {
  const original = await importOriginal<typeof import('../data/catalog')>();
  const [usual] = original.plainCatalog.chars;
  const char = (id: string, start = false): RosterChar => ({ ...usual, id, name: id, start }) as RosterChar;
  const chars = [char('rato', true), char('gato'), char('pato')];
  const rival = (name: string, ...team: string[]): object => ({
    name,
    chars: team,
    level: 0.5,
    intro: '',
    win: '',
    lose: '',
  });
  const cup = { name: 'Copa', desc: '', prize: '', rivals: [rival('Um', 'gato'), rival('Dois', 'gato', 'pato')] };
  const { cups } = original.plainCatalog;
  const sportsCatalog = { chars, cups: { ...cups, soccer: cup } } as SportsCatalog;
  return { ...original, sportsCatalog, athleteChar: (id: string) => chars.find(one => one.id === id) ?? chars[0] };
});

let host: TestHost;
let game: SportsHubGame;

beforeEach(() => {
  localStorage.clear();
  host = new TestHost();
  const module = createModule({ type: 'sports', sport: 'soccer' } as ComponentRecord, host.hooks);
  if (!(module instanceof SportsHubGame)) throw new Error('no sports');
  game = module;
  game.begin();
  game.set.points = 3;
});

afterEach(() => {
  game.dispose();
  host.remove();
});

/** The side makes all goals of a cup match, up to its result. */
function playCup(side: number, meanwhile?: () => void): void {
  game.startCup();
  for (let goal = 0; goal < 2; goal++) onPoint(game, side, 'Gol!');
  meanwhile?.();
  onPoint(game, side, 'Gol!');
}

const progress = (): unknown[] => {
  const { beaten, titles } = cupRecord('soccer', 2);
  return [beaten, titles, unlockedAthletes()];
};

test('a cup is climbed rival by rival, to its title, and then begins anew', () => {
  playCup(1);
  expect([progress(), sportsStats().soccer]).toEqual([[0, 0, []], { played: 1, wins: 0, losses: 1, best: 0 }]);
  playCup(0);
  expect(progress()).toEqual([1, 0, ['gato']]);
  expect(game.freeChars()).toEqual(['rato', 'gato']);
  playCup(0);
  expect(progress()).toEqual([0, 1, ['gato', 'pato']]);
  expect(host.hooks.achieve).toHaveBeenCalledWith('cup_soccer_win');
  host.play(game, 3.5);
  expect(host.overlay.textContent).toContain('Campeão da Copa!');
});

test('who has beaten the rival in another tab meanwhile gets no second rung for him', () => {
  const elsewhere = { beaten: 1, titles: 4, char: '', partner: '' };
  playCup(0, () => saveCupRecord('soccer', elsewhere));
  expect([cupRecord('soccer', 2), sportsStats().soccer.wins]).toEqual([elsewhere, 1]);
});
