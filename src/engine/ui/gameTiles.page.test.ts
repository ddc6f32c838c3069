/*
 * Opens one engine on a made-up campaign whose hub is vila, shows a custom page of game tiles, and
 * checks which buttons it has and how keys and pad move between them. Both tests share that engine
 * and its selected button. The second counts on the selection still being on the first tile, so a
 * test that presses keys before it would shift its whole path.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { EntityDef } from '../level/definition';
import { closeEngine, engine, openEngine, press } from '../run/testEngine';
import { applyScreensConfig } from './screensConfig';

// Vitest lifts vi.mock above the imports, so the factory loads its helper with an import of its
// own.
vi.mock('../base/artFiles', async () => (await import('../run/testEngine')).blankArt('placa'));

vi.mock(import('../level/campaign'), async original => {
  const door = (level: string, fields = {}): EntityDef => ({ type: 'door', pos: [0, 1, 0], level, ...fields });
  const house = { house: '#d8413f', picture: 'placa' };
  const games = ['damas', 'ludo', 'dama', 'gamão', 'trilha', 'sinuca'];
  // Two doors must yield no tile: gruta has a level but no picture, and the other has a picture
  // but no level in the list below.
  const vila = {
    entities: [door('gruta'), door('ainda não', house), ...games.map(id => door(id, { ...house, label: `O ${id}` }))],
  };
  const levels = Object.fromEntries(['gruta', ...games].map(id => [id, {}]));
  return (await import('../run/testEngine')).ownCampaign(await original(), { ...levels, vila }, ['gruta'], 'vila');
});

beforeAll(async () => {
  await openEngine();
  const buttons = [
    { label: 'Passear', action: 'level', target: 'vila', icon: 'placa' },
    { label: 'Voltar', action: 'back' },
  ];
  applyScreensConfig({ custom: { jogos: { title: 'Jogos', games: true, buttons } } });
  engine.toTitle();
  engine.onMenu('title', 'screen:jogos');
});

afterAll(closeEngine);

const chosen = (): string | undefined => engine.ui.buttons()[engine.ui.menuIndex]?.dataset.action;

test('there is a tile for each house of the hub whose game exists, and for what else has a picture', () => {
  const tiles = engine.ui.buttons().map(({ dataset }) => dataset.action);
  const games = ['damas', 'ludo', 'dama', 'gamão', 'trilha', 'sinuca'].map(id => `level:${id}`);
  expect(tiles).toEqual([...games, 'level:vila', 'back']);
});

test('on an upright page, keys and pad go through rows of three, and below them to the way back', () => {
  const path = ['KeyD', 'ArrowDown', 'Pad13', 'KeyS', 'KeyS', 'ArrowUp', 'KeyW', 'Pad14'].map(code => {
    press(code);
    return chosen();
  });
  // With rows of three, ludo at place 1 leads down to trilha at place 4, then to vila at 6. The
  // way back follows the tiles at 7, and one more step down wraps round to damas.
  const [first, second, below] = ['level:damas', 'level:ludo', 'level:trilha'];
  expect(path).toEqual([second, below, 'level:vila', 'back', first, 'back', 'level:vila', 'level:sinuca']);
});
