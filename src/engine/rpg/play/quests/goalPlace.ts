// Where the hero has to go next for a quest, as far as that is known.
import type { Quest } from '../../data/design';
import type { RpgGame } from '../game';
import type { Spot } from '../unit';

/** The nearest of what an active quest asks for. */
export function goalPlace(game: RpgGame, { goal }: Quest): Readonly<Spot> | undefined {
  // Talk and reach look up a name in this level regardless of distance, and give undefined when it
  // isn't there.
  const { design, nodes, npcs, waypoints } = game;
  const { from = [], target, type } = goal;
  switch (type) {
    case 'talk':
      return npcs.find(({ npc }) => npc === target);
    case 'reach':
      return waypoints.find(({ name }) => name === target);
    case 'bring':
      return nearest(
        game,
        nodes.filter(({ item, ready }) => ready && item === target),
      );
    case 'kill':
      return nearestMob(game, [target]);
    case 'collect':
      return nearestMob(game, from);
    case 'boss': {
      // A boss without a place in the design leaves both undefined, and the living units with its
      // id are searched instead. The test is against undefined because 0 is a real coordinate.
      const [x, z] = design.bosses.find(({ mob }) => mob === target)?.pos ?? [];
      return x === undefined || z === undefined ? nearestMob(game, [target]) : { x, z };
    }
  }
}

/**
 * Faction 1 only: monsters raised or summoned for the hero have faction 0 and never become a goal.
 */
function nearestMob(game: RpgGame, ids: readonly string[]): Readonly<Spot> | undefined {
  return nearest(
    game,
    game.units.filter(({ dead, faction, mobId }) => !dead && faction === 1 && ids.includes(mobId)),
  );
}

function nearest({ heroUnit }: RpgGame, spots: readonly Readonly<Spot>[]): Readonly<Spot> | undefined {
  // Without a hero unit every distance is 0, and as a tie keeps the earlier spot, the first one
  // wins.
  const far = (spot: Readonly<Spot>): number => heroUnit?.dist(spot) ?? 0;
  return spots.reduce<Readonly<Spot> | undefined>(
    (best, spot) => (best && far(best) <= far(spot) ? best : spot),
    undefined,
  );
}
