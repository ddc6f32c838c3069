/*
 * Checks the map's geometry and wording without drawing anything: which zones the view takes in,
 * how a point of the world becomes a pixel and a tap becomes a place again, and what is told and
 * offered there. All tests start from a new state with the coast and the cold at fixed rows. Where
 * a test changes the owned zones, it asks for the view afterwards, because the view follows from
 * them.
 */
import { beforeEach, expect, test } from 'vitest';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { shortName } from './mapDrawing';
import { onMap, pickOnMap, tellPick, viewOfLand, wayTo } from './mapRules';

beforeEach(() => setFarmState({ ...newFarmState(), coastJ: 3, coldJ: -3 }));

test('the map shows the own land and one zone around it, each as large as the others', () => {
  expect(viewOfLand()).toEqual({ i0: -1, j0: -1, width: 132, height: 132 });
  expect(onMap({ x: 0, z: 0 }, viewOfLand())).toEqual({ x: 66, y: 66 });
  farmState.zones = ['1,0', '2,0', '0,-1'];
  const view = viewOfLand();
  // Columns -1 to 3 and rows -2 to 1, at 44 pixels a zone: 5 × 44 = 220 and 4 × 44 = 176.
  expect(view).toEqual({ i0: -1, j0: -2, width: 220, height: 176 });
  // The eastern edge of the middle and that of its neighbour.
  expect(onMap({ x: 13.5, z: 0 }, view).x).toBe(88);
  expect(onMap({ x: 26, z: 0 }, view).x).toBe(132);
});

test('a tap means the place under it, or the building that is near', () => {
  const view = viewOfLand();
  const place = { x: 4, z: 9.5 };
  expect(pickOnMap(onMap(place, view), view).place.x).toBeCloseTo(4);
  farmState.built = { se4: 'padaria' };
  farmState.lvl = { se4: 2 };
  // This tap is 2.6 away from the building and snaps to its place; the next one, 3.3 away, finds
  // none.
  const near = pickOnMap(onMap({ x: 7, z: 10 }, view), view);
  expect([near.place, tellPick(near, place)[0]]).toEqual([{ x: 7, z: 7.4 }, '🍞 Padaria Nv2']);
  expect(pickOnMap(onMap({ x: 7, z: 4.1 }, view), view).building).toBeUndefined();
});

test.each([
  ['0,0', '🌿', 'terreno comprado', 'go', 'go'],
  ['0,1', '🌿', '🔒 à venda por 900 🪙', null, null],
  ['1,1', '🌿', '🔒 compre antes: 🌿 Trilha · 900 🪙', null, null],
  ['0,-3', '❄️ Terras geladas', 'terreno comprado', 'go', 'go'],
  ['0,3', '🏖️ Praia', 'terreno comprado', 'go', 'go'],
  ['0,4', '🌊 Mar', 'terreno comprado', 'boat', 'go'],
  ['0,5', '🌊 Mar', '🔒 à venda por 21.700 🪙', null, null],
])('zone %s: %s, %s', (key, land, state, onFoot, byBoat) => {
  farmState.zones = ['0,-3', '0,3', '0,4'];
  const [i = 0, j = 0] = key.split(',').map(Number);
  const { i0, j0 } = viewOfLand();
  // Close to the cell's corner. For 0,5 the rows begin at -4, so y is 9.05 × 44 = 398.2.
  const pick = pickOnMap({ x: (i - i0 + 0.1) * 44, y: (j - j0 + 0.05) * 44 }, viewOfLand());
  const [title, line] = tellPick(pick, pick.place);
  expect([title.startsWith(land), line, wayTo(pick, false), wayTo(pick, true)]).toEqual([true, state, onFoot, byBoat]);
});

test('long names are cut', () => {
  expect([shortName('Ajudante extra'), shortName('Serviço de limpeza')]).toEqual(['Ajudante extra', 'Serviço de li…']);
});
