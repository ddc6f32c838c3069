/*
 * Checks which place is found for each kind of quest goal, with the hero at (5, 5) and everything
 * the test adds lying on the line z = 5, so that x alone tells which was chosen.
 */
import { expect, test, vi } from 'vitest';
import type { Goal, Quest } from '../../data/design';
import { addHero, testGame } from '../testGame';
import { RpgUnit } from '../unit';
import { goalPlace } from './goalPlace';

vi.mock('../../data/design', async whole => (await import('../../data/testDesign')).withDesign(whole));

// For a kill the nearest living target wins: 12 before 16, while the dead one at 7 doesn't count.
// To collect, any of the listed kinds will do, so the one at 9 comes first. A boss or material
// without a known place gives undefined.
test.each<[goal: Goal, x: number | undefined]>([
  [{ type: 'kill', target: 'gato_vira_lata' }, 12],
  [{ type: 'collect', target: 'guizo', from: ['gato_gatuno', 'gato_vira_lata'] }, 9],
  [{ type: 'talk', target: 'rainha' }, 20],
  [{ type: 'reach', target: 'Coreto' }, 25],
  [{ type: 'boss', target: 'lorde_sapo' }, 74],
  [{ type: 'boss', target: 'barao' }, undefined],
  [{ type: 'bring', target: 'minerio' }, undefined],
])('what %j asks for is at x %s', (goal, x) => {
  const game = testGame();
  addHero(game, 5, 5);
  // The given fields are laid over a plain unit last, so a row can override the common z as well.
  const add = (list: RpgUnit[], fields: Partial<RpgUnit>): void => {
    const { mobId = '' } = fields;
    list.push(Object.assign(new RpgUnit('mob', 1, { mobId, sheet: '', h: 1.5 }), { z: 5 }, fields));
  };
  add(game.units, { mobId: 'gato_vira_lata', x: 16 });
  add(game.units, { mobId: 'gato_vira_lata', x: 12 });
  add(game.units, { mobId: 'gato_vira_lata', x: 7, dead: true });
  add(game.units, { mobId: 'gato_gatuno', x: 9 });
  add(game.npcs, { npc: 'rainha', x: 20 });
  game.waypoints.push({ name: 'Coreto', x: 25, z: 5 });
  expect(goalPlace(game, { goal } as Quest)?.x).toBe(x);
});
