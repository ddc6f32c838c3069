/*
 * Checks that a gate which a quest opens gets its label only while it is shut and the hero is
 * near. A world of three walls is built, a stub of Ink records where each label goes, and the hero
 * is set down at several spots.
 */
import { expect, test } from 'vitest';
import { BlockWorld } from '../../../level/blockWorld';
import type { RpgGame } from '../../play/game';
import { RpgUnit } from '../../play/unit';
import { GateLabels } from './gateLabels';
import type { Ink } from './ink';

test('a shut gate says so to who stands before it, until it opens', () => {
  const wall = (group: string, x: number, z: number) =>
    ({ type: 'stone', group, from: [x, 1, z], to: [x + 2, 3, z] }) as const;
  const world = new BlockWorld({
    id: '',
    name: '',
    start: { pos: [0, 0, 0], view: 0 },
    requiredCrystals: [],
    blocks: [wall('portao', 10, 10), wall('portao', 40, 10), wall('parede', 10, 30)],
    entities: [],
  });
  const game = { design: { quests: [{ reward: { opens: 'portao' } }, { reward: {} }] }, host: { world } };
  const gates = new GateLabels(game as unknown as RpgGame);
  const hero = new RpgUnit('hero', 0, { sheet: '', h: 1 });
  const said = (x: number, z: number): number[] => {
    const places: number[] = [];
    const ink: Partial<Ink> = { goTo: (x, _y, z) => places.push(x, z), write: () => {} };
    gates.draw(ink as Ink, Object.assign(hero, { x, z }));
    return places;
  };
  // The middle of x 10 to 12 is 11. The third spot is 13 blocks from the nearest gate; the last is
  // 2 from a wall that no quest opens.
  expect([said(11, 13), said(38, 12), said(25, 10), said(11, 32)]).toEqual([[11, 10], [41, 10], [], []]);
  world.setGroupHidden('portao', true);
  expect(said(11, 13)).toEqual([]);
});
