// Whether the button for things and people has anything to do where the hero stands.
import type { RpgGame } from '../../play/game';
import type { Spot } from '../../play/unit';

/** As far as the hero reaches, with what large things are nearer by. */
const reach = 2.2;
const waypointReach = reach + 0.5;
const propReach = reach + 0.4;

export function isAnythingNear({ heroUnit, loot, nodes, npcs, portals, props, stashPos, waypoints }: RpgGame): boolean {
  if (!heroUnit) return false;
  const isNear = (spot: Readonly<Spot> | undefined, far = reach): boolean => !!spot && heroUnit.dist(spot) < far;
  return (
    npcs.some(npc => !npc.actor.isHidden && isNear(npc)) ||
    loot.some(one => isNear(one)) ||
    nodes.some(node => node.ready && isNear(node)) ||
    props.some(prop => !prop.isHidden && isNear(prop, propReach)) ||
    waypoints.some(point => isNear(point, waypointReach)) ||
    [stashPos, portals.field, portals.town].some(spot => isNear(spot))
  );
}
