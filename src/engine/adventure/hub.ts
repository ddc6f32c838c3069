// The hub: an open world whose doors lead to the other levels, and which remembers what happened in it.
import { Checkpoint, Foe, Npc } from '../entities/createEntity';
import type { Entity } from '../entities/entity';
import type { BlockWorld } from '../level/blockWorld';
import type { ColorPower, Vec3 } from '../level/definition';
import { roundCell } from '../level/views';
import type { Engine } from '../run/engine';
import { exploredText } from './explore/exploreMap';
import { type HubSave, hubSignature, type RescuedFriend, storeHub } from './hubRecord';
import type { LevelRegion } from './regions';

/** What is remembered of the hub while it is the loaded level. */
export class Hub {
  /** What became of the level's definitions, in their order. Its save names them by their place. */
  readonly things: readonly (Entity | undefined)[];
  /** Those that are not there for now, by what the player has done elsewhere. */
  readonly absent = new Set<Entity>();
  readonly friends: Map<string, RescuedFriend>;
  /** Friends who wait at the door behind which the player found them. */
  readonly friendNpcs = new Map<Npc, RescuedFriend>();
  /** Places of the wells that the player knows, and of the one last used; −1 for none. */
  readonly wellsOn: Set<number>;
  wellIdx: number;
  /** Where the player was when it was saved. */
  readonly lastPos: Vec3 | undefined;
  /** Closed regions, with the levels to finish before one may enter. */
  readonly sealed = new Map<LevelRegion, readonly string[]>();
  // To be told and handed over once the player is here.
  readonly news: string[] = [];
  readonly coins: number;
  readonly pieces: readonly ColorPower[];
  /** Until the player has moved in it, the hub is only the picture behind a menu. */
  played = false;
  /** The player has gone on in another tab. What this one remembers would undo that, so it is not saved any more. */
  outdated = false;
  /** The last cell in which the player stood on firm ground. */
  safePos: Vec3 | undefined;
  /** The last one of those that lay some cells from every edge: a fall leads back there. */
  insidePos: Vec3 | undefined;
  /** Seconds to the next save. */
  saveT = 0;
  /** Run time of the last hints that a door is locked and that a region is closed. */
  doorNagT = Number.NEGATIVE_INFINITY;
  sealNagT = Number.NEGATIVE_INFINITY;

  constructor({ def, entities }: Engine, { coins, friends, pieces, pos, well, wellsOn }: HubSave) {
    const built = new Map(entities.map(entity => [entity.def, entity]));
    this.things = def.entities.map(entityDef => built.get(entityDef));
    this.friends = new Map(Object.entries(friends));
    this.coins = coins;
    this.pieces = pieces;
    this.wellIdx = well;
    this.wellsOn = new Set(wellsOn);
    this.lastPos = pos;
  }
}

/** To be called after every lasting change. Does nothing in other levels. */
export function saveHub(engine: Engine): void {
  const { def, hub, hubReturn, player, rules, unlocked, world } = engine;
  if (!hub?.played || hub.outdated) return;
  storeHub({
    sig: hubSignature(def),
    items: Object.fromEntries(rules.items),
    colors: [...unlocked],
    friends: Object.fromEntries(hub.friends),
    coins: 0,
    pieces: [],
    gone: findPlaces(hub, thing => isGone(engine, hub, thing)),
    shown: findPlaces(hub, thing => thing.def.hidden === true && thing.alive),
    traded: findPlaces(hub, thing => thing instanceof Npc && thing.traded),
    groups: hiddenGroups(world),
    wellsOn: [...hub.wellsOn],
    well: hub.wellIdx,
    pos: hub.safePos ?? [roundCell(player.x), roundCell(player.y + 0.4), roundCell(player.z)],
    seen: exploredText(engine),
    away: hubReturn !== undefined,
  });
}

/** Another level takes the hub's place. */
export function leaveHub(engine: Engine): void {
  saveHub(engine);
  engine.hub = undefined;
  // The mouse may still be on a door.
  engine.canvas.style.cursor = '';
}

function findPlaces({ things }: Hub, test: (thing: Entity) => boolean): number[] {
  return things.flatMap((thing, index) => (thing && test(thing) ? index : []));
}

function isGone({ adventure }: Engine, hub: Hub, thing: Entity): boolean {
  if (thing.alive) return thing instanceof Foe && thing.dying > 0;
  if (thing instanceof Checkpoint || hub.absent.has(thing)) return false;
  return !adventure.acting.some(({ entity, respawnT }) => entity === thing && respawnT > 0);
}

/** A group that is hidden in part is as the level has it: whatever moves a group moves the whole of it. */
function hiddenGroups({ blocks }: BlockWorld): Record<string, boolean> {
  const groups = new Map<string, boolean | undefined>();
  for (const { group, hidden } of blocks) {
    if (group) groups.set(group, !groups.has(group) || groups.get(group) === hidden ? hidden : undefined);
  }
  return Object.fromEntries([...groups].flatMap(([group, hidden]) => (hidden === undefined ? [] : [[group, hidden]])));
}
