// What the player touches in a level, and what that does.
import { Vector3 } from 'three';
import { touchDoor } from '../../adventure/touchDoor';
import { translate } from '../../base/language';
import { Book, Checkpoint, Crystal, Door, Heart, ManaGem, Portal, Star } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { isView } from '../../level/views';
import type { Engine, Checkpoint as RespawnPoint } from '../engine';
import { completeLevel } from './levelEnd';
import { takeCrystal, takeHeart, takeMana, takeStar } from './pickUps';
import { nagAtPortal } from './portal';
import { touching } from './touching';

const center = new Vector3();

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
