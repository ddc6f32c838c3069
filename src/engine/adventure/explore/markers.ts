// What the map marks: the doors of a level, the people in it, and the places to which one can travel.
import { translate } from '../../base/language';
import { Checkpoint, Door, Npc, Well } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import type { EntityDef } from '../../level/definition';
import { textOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import { readUnlocks } from '../levelRecords';
import { levelName, wellName } from '../places';
import { regionAt } from '../regions';
import { hasOpenTrade } from '../trades';

/** The rim of a door without a house. */
const stone = '#9aa3b5';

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
  /** The game was saved there last: the choice begins with it. */
  readonly saved?: boolean;
  /** Pixel-art key of the sign over a door, by which the map shows it. */
  readonly picture?: string;
  /** Of a game's house, or another door that is open to all. It shows from the start, wherever the player has been. */
  readonly color?: string;
  /** Why one can't travel to a door that has a sign. */
  readonly closed?: string;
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
  if (entity instanceof Door) return doorLooks(engine, entity);
  if (entity instanceof Well) {
    const isOn = isWellOn(engine, entity);
    return {
      kind: 'well',
      label: wellName(engine, entity),
      done: isOn,
      travel: isOn,
      saved: engine.hub !== undefined && entity.saved,
    };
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

function doorLooks(engine: Engine, door: Door): Omit<MapMarker, 'x' | 'y' | 'z'> {
  const { def, level } = door;
  const label = textOf(def, 'label');
  const picture = textOf(def, 'picture') || undefined;
  const color = textOf(def, 'house') || (picture && asksNothing(def) ? stone : undefined);
  const closed = color ? iceOnWay(engine, door) : translate('até lá, só a pé');
  return {
    kind: def.boss === true ? 'boss' : 'door',
    label: label ? translate(label) : levelName(level),
    done: engine.progress.level(level).done,
    picture,
    travel: color !== undefined && !closed,
    color,
    closed,
  };
}

/** Such a door is open from the start, as those of the houses are. */
function asksNothing(def: EntityDef): boolean {
  return !Object.keys(def).some(field => field.startsWith('need'));
}

/** What melts the ice on the way to a house; nothing when there is none left. */
function iceOnWay(engine: Engine, { pos }: Door): string | undefined {
  const region = regionAt(engine, ...pos)?.name;
  const missing = readUnlocks(engine.def)
    .filter(({ leadsTo }) => leadsTo !== '' && leadsTo === region)
    .flatMap(({ needLevels }) => needLevels.filter(id => !engine.progress.level(id).done));
  if (missing.length === 0) return undefined;
  return translate('o gelo fecha o caminho. Para derreter, conclua: {f}', { f: missing.map(levelName).join(', ') });
}

/** Whether the player knows the well: the hub remembers it, any other level until it is loaded again. */
function isWellOn({ adventure, hub }: Engine, well: Well): boolean {
  return hub ? hub.wellsOn.has(hub.things.indexOf(well)) : adventure.wellsOn.has(well);
}
