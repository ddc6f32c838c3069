// What the map marks: the doors of a level, the people in it, and the places to which one can travel.
import { translate } from '../../base/language';
import { Checkpoint, Door, Npc, Well } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { textOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import { levelName, wellName } from '../places';
import { hasOpenTrade } from '../trades';

export interface MapMarker {
  readonly kind: 'door' | 'boss' | 'well' | 'checkpoint' | 'shop' | 'npc';
  readonly x: number;
  readonly z: number;
  /** Tells places above each other apart. */
  readonly y?: number;
  /** In the player's language. */
  readonly label: string;
  /** The level behind the door is done, or the place was reached. */
  readonly done?: boolean;
  /** The player may travel there. */
  readonly travel?: boolean;
  /** The villager has something to trade. */
  readonly quest?: boolean;
}

/** In the order of the level's things. Who is not there now is not marked. */
export function findMarkers(engine: Engine): MapMarker[] {
  return engine.entities.flatMap(entity => {
    const looks = markerLooks(engine, entity);
    const [x, y, z] = entity.pos;
    return looks ? [{ x, y, z, ...looks }] : [];
  });
}

function markerLooks(engine: Engine, entity: Entity): Omit<MapMarker, 'x' | 'y' | 'z'> | undefined {
  const { def } = entity;
  if (!entity.alive) return undefined;
  if (entity instanceof Door) {
    const label = textOf(def, 'label');
    return {
      kind: def.boss === true ? 'boss' : 'door',
      label: label ? translate(label) : levelName(entity.level),
      done: engine.progress.level(entity.level).done,
    };
  }
  if (entity instanceof Well) {
    const isOn = isWellOn(engine, entity);
    return { kind: 'well', label: wellName(engine, entity), done: isOn, travel: isOn };
  }
  if (entity instanceof Checkpoint) {
    return entity.activated
      ? { kind: 'checkpoint', label: translate('Checkpoint'), done: true, travel: true }
      : undefined;
  }
  if (!(entity instanceof Npc)) return undefined;
  const label = translate(entity.name);
  if (Array.isArray(def.shop)) return { kind: 'shop', label };
  return { kind: 'npc', label, quest: hasOpenTrade(entity) };
}

/** Whether the player has used the well: the hub remembers it, any other level until it is loaded again. */
function isWellOn({ adventure, hub }: Engine, well: Well): boolean {
  return hub ? hub.wellsOn.has(hub.things.indexOf(well)) : adventure.wellsOn.has(well);
}
