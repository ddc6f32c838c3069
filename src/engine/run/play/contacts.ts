// What the player touches in a level, and what that does.
import { Vector3 } from 'three';
import { touchDoor } from '../../adventure/places';
import { itemName } from '../../adventure/ruleHost';
import { translate } from '../../base/language';
import { Book, Checkpoint, Crystal, Door, Heart, ManaGem, Portal, Star } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { colorPowerPalette } from '../../level/colorPowers';
import type { ColorPower } from '../../level/definition';
import { alongAxis, isView } from '../../level/views';
import type { Engine, Checkpoint as RespawnPoint } from '../engine';
import { starsNeeded } from '../load/loading';
import { completeLevel } from './gameplay';
import { toastLater } from './later';
import { takeCrystal, takeHeart, takeMana, takeStar } from './pickUps';

/** Half the side of the cell that an entity fills. */
const cellHalf = 0.5;

/** How far the player must reach into an entity's cell. */
const touchMargin = 0.12;

/** Half the width of a player who moves freely in the world, unless the controller has its own. */
const freeHalfW = 0.35;

/** Run time in seconds between two hints that the portal is closed. */
const portalNagPause = 2.5;

const center = new Vector3();
const middle = new Vector3();

/** Whether the player overlaps a cell's room round the entity's middle, shrunk by the margin on every side. */
export function touching(engine: Engine, entity: Entity, margin: number = touchMargin): boolean {
  const { x, y, z } = entity.center(middle);
  const { ctrl, gridder, player, swimmer, view } = engine;
  const reach = cellHalf - margin;
  if (ctrl === 'platformer') {
    // In the plane of the view: depth does not count.
    const across = Math.abs(alongAxis(x, z, view) - player.u(view));
    return across < reach + player.hw && Math.abs(y - player.y) < reach + player.hh;
  }
  const halfW = ctrl === 'swim' ? swimmer.r : freeHalfW;
  const halfH = ctrl === 'grid' ? gridder.hh : halfW;
  return (
    Math.abs(x - player.x) < reach + halfW &&
    Math.abs(z - player.z) < reach + halfW &&
    Math.abs(y - player.y) < reach + halfH
  );
}

/** Lets every entity act that the player touches, until one of them ends the play. */
export function checkTouches(engine: Engine): void {
  for (const entity of engine.entities) {
    if (!entity.alive || !touching(engine, entity)) continue;
    touch(engine, entity);
    if (engine.state !== 'playing') return;
  }
}

function touch(engine: Engine, entity: Entity): void {
  entity.center(center);
  if (entity instanceof Crystal) takeCrystal(engine, entity, center);
  else if (entity instanceof Star) takeStar(engine, entity, center);
  else if (entity instanceof Heart) takeHeart(engine, entity, center);
  else if (entity instanceof Checkpoint) reachCheckpoint(engine, entity);
  else if (entity instanceof Door) touchDoor(engine, entity);
  else if (entity instanceof Portal && !entity.open) nagAtPortal(engine);
  else if (entity instanceof ManaGem) takeMana(engine, entity, center);
  else if (entity instanceof Book || entity instanceof Portal) completeLevel(engine, center);
}

function reachCheckpoint(engine: Engine, flag: Checkpoint): void {
  if (flag.activated) return;
  flag.activate();
  engine.checkpoint = respawnPointAt(engine, flag);
  engine.sfx.play('checkpoint');
  engine.burst(center, '#ff8fc4', 24, 3);
  engine.ui.toast(translate('Checkpoint!'), '#ff8fc4');
}

/** A checkpoint without a view of its own keeps the one in which it was reached. */
export function respawnPointAt(engine: Engine, { def, pos }: Checkpoint): RespawnPoint {
  return { pos, view: isView(def.view) ? def.view : engine.view };
}

/** What the portal still waits for. */
export interface PortalNeeds {
  readonly crystals: readonly ColorPower[];
  readonly stars: number;
  readonly items: readonly { readonly item: string; readonly n: number }[];
  readonly ok: boolean;
}

export function portalMissing(engine: Engine): PortalNeeds {
  const { requiredCrystals, requiredItems = [] } = engine.def;
  const crystals = requiredCrystals.filter(color => !engine.unlocked.has(color));
  const stars = Math.max(0, starsNeeded(engine) - engine.starsGot.size);
  const items = requiredItems.filter(({ item, n }) => engine.rules.count(item) < n);
  return { crystals, stars, items, ok: crystals.length === 0 && stars === 0 && items.length === 0 };
}

/** Opens the way out once nothing is missing for it, and tells so. */
export function checkPortal(engine: Engine): void {
  if (openPortals(engine)) toastLater(engine, 900, translate('O portal se abriu!'), '#ffffff');
}

/** Opens every portal when nothing is missing; true when one was closed. */
export function openPortals(engine: Engine): boolean {
  if (!portalMissing(engine).ok) return false;
  let opened = false;
  for (const entity of engine.entities) {
    if (!(entity instanceof Portal) || entity.open) continue;
    entity.setOpen(true);
    opened = true;
  }
  return opened;
}

function nagAtPortal(engine: Engine): void {
  const { play, stats } = engine;
  if (stats.time - play.portalNagT < portalNagPause) return;
  play.portalNagT = stats.time;
  engine.ui.toast(translate('Portal fechado — falta: {o}', { o: missingParts(engine) }), '#ffb0a0');
  engine.sfx.play('deny');
}

function missingParts(engine: Engine): string {
  const { crystals, items, stars } = portalMissing(engine);
  const parts = [crystals.map(color => translate(colorPowerPalette[color].name).toLowerCase()).join(', ')];
  if (stars > 0) parts.push(translate('{n} estrelas', { n: stars }));
  for (const { item, n } of items) {
    parts.push(`${n - engine.rules.count(item)} ${itemName(engine, item).toLowerCase()}`);
  }
  return parts.filter(part => part).join(' + ');
}
