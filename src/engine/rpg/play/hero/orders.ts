// What a click on the picture asks of the hero, and what a button or finger asks that stays down.
import { ringFx } from '../effects';
import type { RpgGame, RpgOrder } from '../game';
import { findWay } from '../move';
import type { RpgUnit, Spot } from '../unit';
import { groundAt, isPointedAt, updatePointer } from './hover';

/** The player has patience for the hero's searches, which are rare. */
export const heroSteps = 2500;

/** Seconds until a way is looked for again. */
export const repathTime = 0.4;

/** Blocks around a portal and the stash in which the ground belongs to them. */
const portalReach = 1.2;
const stashReach = 1;

/** `isFresh` for a press; else the button is still down, and leads on. */
export function clickWorld(game: RpgGame, isFresh: boolean): void {
  const { control, heroUnit, phase } = game;
  if (!heroUnit || heroUnit.dead || phase !== 'play') return;
  updatePointer(game);
  if (isFresh) {
    const order = orderHere(game);
    control.steers = !order;
    if (order) giveOrder(game, order);
    else walkToPointer(game, true);
  } else {
    leadOn(game);
  }
}

/** Nobody is let go who is being struck, and who walks isn't drawn into the fights that he passes by. */
function leadOn(game: RpgGame): void {
  const { hover, order, steers } = game.control;
  if (order?.type === 'attack' && !order.unit.dead) return;
  if (hover?.faction === 1 && (!order || order.type === 'attack')) giveOrder(game, attackOrder(hover));
  else if (steers) walkToPointer(game, false);
}

export function giveOrder(game: RpgGame, order: RpgOrder): void {
  const { control, heroUnit } = game;
  if (!heroUnit) return;
  control.order = order;
  heroUnit.path.length = 0;
  heroUnit.repath = 0;
  if (order.type !== 'attack') return;
  control.selected = order.unit;
  // He hasn't struck this time.
  heroUnit.target = undefined;
}

export function attackOrder(unit: RpgUnit): RpgOrder {
  return { type: 'attack', unit, x: unit.x, z: unit.z };
}

function orderHere(game: RpgGame): RpgOrder | undefined {
  const { hover, hoverLoot, hoverNode, hoverProp, hoverWaypoint } = game.control;
  if (hover) return hover.faction === 1 ? attackOrder(hover) : { type: 'talk', unit: hover, x: hover.x, z: hover.z };
  if (hoverLoot) return { type: 'pick', loot: hoverLoot, x: hoverLoot.x, z: hoverLoot.z };
  if (hoverWaypoint) return { type: 'wp', waypoint: hoverWaypoint, x: hoverWaypoint.x, z: hoverWaypoint.z };
  if (hoverNode) return { type: 'gather', node: hoverNode, x: hoverNode.x, z: hoverNode.z };
  if (hoverProp) return { type: 'prop', prop: hoverProp, x: hoverProp.x, z: hoverProp.z };
  const { portals, stashPos } = game;
  const spot = groundAt(game);
  for (const which of ['field', 'town'] as const) {
    const portal = portals[which];
    if (portal && isOn(game, portal, spot, portalReach)) return { type: 'portal', which, x: portal.x, z: portal.z };
  }
  if (stashPos && isOn(game, stashPos, spot, stashReach)) return { type: 'stash', x: stashPos.x, z: stashPos.z };
  return undefined;
}

/** On the ground around it, or on its picture: that is as high as the ground is wide, and hides what lies behind. */
function isOn(game: RpgGame, { x, z }: Readonly<Spot>, spot: Readonly<Spot> | undefined, reach: number): boolean {
  const isNear = spot !== undefined && Math.hypot(spot.x - x, spot.z - z) < reach;
  return isNear || isPointedAt(game, x, reach, z, 0.6 * reach, 0.7 * reach);
}

function walkToPointer(game: RpgGame, isFresh: boolean): void {
  const { control, heroUnit } = game;
  const spot = groundAt(game);
  if (!spot || !heroUnit) return;
  giveOrder(game, { type: 'move', ...spot });
  heroUnit.path = findWay(game, heroUnit, spot.x, spot.z, heroSteps) ?? [];
  heroUnit.repath = repathTime;
  if (!isFresh) return;
  control.selected = undefined;
  ringFx(game, spot.x, spot.z, '#ffffff', 0.5, 0.35);
}
