// What the hero's quests want of the map: whom he is to beat, and what he is to fetch.
import type { RpgGame } from '../../play/game';
import { stateOf } from '../../play/quests/quests';
import type { Spot } from '../../play/unit';

/** Those whom he is after, where they are. In a dungeon there is only its own. */
export function wantedBosses(game: RpgGame): Spot[] {
  const { bossSpot, design, dungeon } = game;
  const places = dungeon
    ? bossSpot
      ? [{ mob: bossSpot.id, x: bossSpot.x, z: bossSpot.z }]
      : []
    : design.bosses.map(({ mob, pos: [x, z] }) => ({ mob, x, z }));
  const wanted = targetsOf(game, 'boss');
  return places.filter(({ mob }) => wanted.has(mob));
}

/** Things that he is to fetch, where he has seen them. */
export function wantedThings(game: RpgGame): Spot[] {
  const { explored, grid, loot, nodes } = game;
  const wanted = targetsOf(game, 'bring', 'collect');
  const growing = nodes.filter(({ item, ready }) => ready && wanted.has(item));
  const lying = loot.filter(({ item, quest }) => wanted.has(quest ?? item?.base ?? ''));
  return [...growing, ...lying].filter(({ x, z }) => explored[grid.idx(x, z)]);
}

function targetsOf(game: RpgGame, ...types: readonly string[]): Set<string> {
  const active = game.design.quests.filter(
    quest => types.includes(quest.goal.type) && stateOf(game, quest) === 'active',
  );
  return new Set(active.map(({ goal }) => goal.target));
}
