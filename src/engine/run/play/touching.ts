// Whether the player touches a thing of the level.
import { Vector3 } from 'three';
import type { Entity } from '../../entities/entity';
import { alongAxis } from '../../level/views';
import type { Engine } from '../engine';

/** Half the side of the cell that an entity fills. */
const cellHalf = 0.5;

/** How far the player must reach into an entity's cell. */
const touchMargin = 0.12;

/** Half the width of a player who moves freely in the world, unless the controller has its own. */
const freeHalfW = 0.35;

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
