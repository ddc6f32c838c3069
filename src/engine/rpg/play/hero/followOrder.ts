// The hero carries out what he was told: he goes there, and does it.
import { rpgPrefs } from '../../data/prefs';
import { classOf, type RpgGame, type RpgOrder } from '../game';
import { findWay, followPath, nearestEnemy } from '../move';
import type { RpgUnit } from '../unit';
import { arrive } from './interact';
import { attackOrder, giveOrder, heroSteps, repathTime } from './orders';

/** In blocks, for all but attacks. */
const reaches = { move: 0.15, wp: 1.6, talk: 1.4, pick: 1.4, gather: 1.4, prop: 1.4, portal: 1.4, stash: 1.4 } as const;

/** Who shoots stands well within his range. */
const longRange = 3;
const rangeShare = 0.9;

/** How far the next enemy may be, for who fights on by himself. */
const chainReach = 7;

/** Seconds between two searches at least. */
const searchPause = 0.1;

/** Who gets on by less than this share of his speed is held up. */
const leastShare = 0.2;
const pathEnd = 0.12;

export function followOrder(game: RpgGame, hero: RpgUnit, speed: number, dt: number): void {
  const order = currentOrder(game, hero);
  if (!order) return;
  if ('unit' in order) {
    order.x = order.unit.x;
    order.z = order.unit.z;
  }
  if (isInReach(game, hero, order)) {
    hero.path.length = 0;
    arrive(game, order);
  } else if (!hasWay(game, hero, order, dt) || !getsOn(game, hero, speed, dt)) {
    hero.path.length = 0;
    // Whoever moves may come nearer; nothing else will.
    if (!('unit' in order)) game.control.order = undefined;
  }
}

/** Drops an order whose object is gone. */
function currentOrder(game: RpgGame, hero: RpgUnit): RpgOrder | undefined {
  const { control } = game;
  const { order } = control;
  if (!order || isStillThere(game, order)) return order;
  control.order = undefined;
  if (order.type !== 'attack') return undefined;
  control.selected = undefined;
  // A button that is still down meant him who fell, not the ground behind him.
  control.steers = false;
  const next = rpgPrefs().auto === 'chain' && nearestEnemy(game, hero.x, hero.z, chainReach, true);
  if (next) giveOrder(game, attackOrder(next));
  return control.order;
}

function isStillThere({ loot, portals, units }: RpgGame, order: RpgOrder): boolean {
  switch (order.type) {
    case 'attack':
      return !order.unit.dead && units.includes(order.unit);
    case 'talk':
      return !order.unit.actor.isHidden;
    case 'pick':
      return loot.includes(order.loot);
    case 'gather':
      return order.node.ready;
    case 'prop':
      return !order.prop.isHidden;
    case 'portal':
      return portals[order.which] !== undefined;
    default:
      return true;
  }
}

function isInReach(game: RpgGame, hero: RpgUnit, order: RpgOrder): boolean {
  if (order.type !== 'attack') return hero.dist(order) <= reaches[order.type];
  const { range } = classOf(game);
  const reach = (range >= longRange ? rangeShare * range : range) + order.unit.radius;
  return hero.dist(order) <= reach && game.grid.los(hero.x, hero.z, order.x, order.z, true);
}

/** Looks for a way when he has none, and now and then when he follows somebody. Tells whether there is hope. */
function hasWay(game: RpgGame, hero: RpgUnit, order: RpgOrder, dt: number): boolean {
  const { path } = hero;
  const [only, next] = path;
  hero.repath -= dt;
  const isDue = only ? 'unit' in order && hero.repath <= 0 : hero.repath <= repathTime - searchPause;
  if (isDue) {
    hero.repath = repathTime;
    hero.path = findWay(game, hero, order.x, order.z, heroSteps) ?? [];
    return hero.path.length > 0;
  }
  if (only && !next && 'unit' in order) {
    only.x = order.x;
    only.z = order.z;
  }
  return true;
}

/** Walks on. Tells whether nothing holds him up. */
function getsOn(game: RpgGame, hero: RpgUnit, speed: number, dt: number): boolean {
  const end = hero.path.at(-1);
  if (!end) return true;
  const { x, z } = hero;
  followPath(game, hero, speed, dt);
  return hero.dist({ x, z }) >= leastShare * speed * dt || hero.dist(end) < pathEnd;
}
