/*
 * Checks the joining of a level's still things and the showing of those tied to a quest, on trees
 * built by hand. The first test hands entities straight to joinScenery; the second puts them into
 * a test game, since tellingThings picks its things from the game's level.
 */
import { Box3, Mesh, Vector3 } from 'three';
import { expect, test, vi } from 'vitest';
import { Deco } from '../../entities/createEntity';
import type { EntityDef, Vec3 } from '../../level/definition';
import { addHero, testGame } from '../play/testGame';
import { joinScenery, tellingThings } from './scenery';

vi.mock('../data/design', async whole => (await import('../data/testDesign')).withDesign(whole));

const tree = (pos: Vec3, more: Partial<EntityDef> = {}): Deco => new Deco({ type: 'deco', kind: 'tree', pos, ...more });

test('what stands still near each other is one mesh, each thing in its place; the others stay what they are', () => {
  // Squares are 12 blocks wide: x of 1 and 9 both fall into column 0, x of 40 into column 3. So
  // two meshes come out, the first for the two near trees.
  const near = [tree([1, 1, 1]), tree([9, 1, 2])];
  const far = tree([40, 1, 1]);
  const others = [
    tree([3, 1, 3], { tag: 'coleta:maca' }),
    tree([4, 1, 3], { hidden: true }),
    tree([5, 1, 3], { since: 'x' }),
  ];
  const { children } = joinScenery([...near, far, ...others]);
  expect([...near, far, ...others].map(({ alive }) => alive)).toEqual([false, false, false, true, true, true]);
  expect(children).toHaveLength(2);
  const [first] = children;
  const room = new Box3().setFromObject(first instanceof Mesh ? first : new Mesh());
  expect([new Vector3(1, 1, 1), new Vector3(9, 1, 2)].map(place => room.containsPoint(place))).toEqual([true, true]);
  expect(room.max.x).toBeLessThan(12);
});

test('things come and go with the quest that they name', () => {
  const things = [tree([1, 1, 1], { until: 'trigal' }), tree([1, 1, 1], { since: 'trigal' })];
  const game = testGame({ hooks: { entities: things } });
  addHero(game, 5, 5);
  const tell = tellingThings(game);
  const shown = (): boolean[] => {
    tell();
    return things.map(({ obj }) => obj.visible);
  };
  // Before the quest is done, visibility is whether false equals "has since": true for the first
  // tree, false for the second.
  expect(shown()).toEqual([true, false]);
  if (game.hero) game.hero.quests.trigal = { s: 'done', n: 0 };
  expect(shown()).toEqual([false, true]);
});
