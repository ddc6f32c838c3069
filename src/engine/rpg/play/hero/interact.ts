// The hero does what there is to do where he stands.
import { rpgPrefs } from '../../data/prefs';
import { castSkill } from '../combat/castSkill';
import { classOf, type RpgGame, type RpgOrder } from '../game';
import { gather, pickUp } from '../loot/pickUp';
import { usePortal } from '../loot/portals';
import { talkTo } from '../quests/people';
import type { RpgUnit, Spot } from '../unit';
import { useProp } from '../world/dungeons';
import { giveOrder } from './orders';

/** Blocks from which he uses what is near, and from which he goes there first. */
const useReach = 2.2;
const walkReach = 4;

/** Who and what lies beside a portal or a travel point is meant before it: nobody wants to be elsewhere by mistake. */
const travelAfter = 1;

/** With the nearest thing or person. */
export function interactNear(game: RpgGame): void {
  const { heroUnit } = game;
  const near = whatIsNear(game);
  if (!heroUnit || !near) return;
  const { distance, order } = near;
  if (distance >= useReach) giveOrder(game, order);
  else if (order.type === 'pick') pickAll(game, heroUnit);
  else arrive(game, order);
}

/** What he would do here if he were told to, and how far that is. */
export function whatIsNear(game: RpgGame): { readonly order: RpgOrder; readonly distance: number } | undefined {
  const { heroUnit, loot, nodes, npcs, phase, portals, props, stashPos, waypoints } = game;
  if (!heroUnit || heroUnit.dead || phase !== 'play') return undefined;
  let nearest: { readonly order: RpgOrder; readonly distance: number } | undefined;
  let least = walkReach;
  /** Large things are nearer than their middle; what is `after` the others has to be nearer than they are. */
  const offer = (order: RpgOrder, size = 0, after = 0): void => {
    const distance = heroUnit.dist(order) - size;
    if (distance + after >= least) return;
    least = distance + after;
    nearest = { order, distance };
  };
  for (const unit of npcs) if (!unit.actor.isHidden) offer({ type: 'talk', unit, ...at(unit) });
  for (const drop of loot) offer({ type: 'pick', loot: drop, ...at(drop) });
  for (const waypoint of waypoints) offer({ type: 'wp', waypoint, ...at(waypoint) }, 0.5, travelAfter);
  if (stashPos) offer({ type: 'stash', ...at(stashPos) });
  for (const node of nodes) if (node.ready) offer({ type: 'gather', node, ...at(node) });
  for (const prop of props) if (!prop.isHidden) offer({ type: 'prop', prop, ...at(prop) }, 0.4);
  for (const which of ['field', 'town'] as const) {
    const portal = portals[which];
    if (portal) offer({ type: 'portal', which, ...at(portal) }, 0, travelAfter);
  }
  return nearest;
}

/** All that lies in reach, until the bag is full. */
function pickAll(game: RpgGame, hero: RpgUnit): void {
  for (const drop of game.loot.filter(({ x, z }) => hero.dist({ x, z }) < useReach)) {
    pickUp(game, drop);
    if (game.loot.includes(drop)) return;
  }
}

function at({ x, z }: Readonly<Spot>): Spot {
  return { x, z };
}

/** He has come to what he was sent to. An attack goes on until its target falls, or as long as the player wants it. */
export function arrive(game: RpgGame, order: RpgOrder): void {
  const { control, heroUnit } = game;
  if (!heroUnit) return;
  if (order.type === 'attack') {
    strike(game, heroUnit, order.unit);
    return;
  }
  control.order = undefined;
  heroUnit.path.length = 0;
  if (order.type !== 'move') heroUnit.face(order.x, order.z);
  switch (order.type) {
    case 'talk':
      order.unit.face(heroUnit.x, heroUnit.z);
      talkTo(game, order.unit);
      break;
    case 'pick':
      pickUp(game, order.loot);
      break;
    case 'wp':
      game.ui.openWaypoints(order.waypoint);
      break;
    case 'gather':
      gather(game, order.node);
      break;
    case 'prop':
      useProp(game, order.prop);
      break;
    case 'portal':
      usePortal(game, order.which);
      break;
    case 'stash':
      game.ui.openStash();
      break;
  }
}

function strike(game: RpgGame, hero: RpgUnit, unit: RpgUnit): void {
  const { control } = game;
  const [basic] = classOf(game).skills;
  hero.face(unit.x, unit.z);
  if (basic && castSkill(game, basic, { x: unit.x, z: unit.z, unit })) hero.target = unit;
  const hasStruck = hero.target === unit;
  if (hasStruck && rpgPrefs().auto === 'off' && !control.leftDown) control.order = undefined;
}
