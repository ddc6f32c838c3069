// Makes the hub's level what the player has made of it.
import { crystalPiecesNeeded } from '../base/common';
import { Lever, Npc, Star, Well } from '../entities/createEntity';
import type { Entity } from '../entities/entity';
import { campaignIndex, hubLevelId, levelTable } from '../level/campaign';
import { colorPowerNames } from '../level/colorPowers';
import { textOf } from '../level/values';
import type { Engine, Checkpoint as RespawnPoint } from '../run/engine';
import { restoreExplored } from './explore/exploreMap';
import { placeFriends } from './friends';
import { Hub } from './hub';
import { eraseHub, type HubSave, hubState } from './hubRecord';
import { pieceItem } from './items';
import { readUnlocks } from './levelRecords';
import { canStandAt, placePlayer, refreshDoors, wellFront } from './places';
import { applyUpgrades } from './powers/upgrades';

/** Opens the hub where the player has left it. Chosen as a level among others, it begins at its start. */
export function loadHub(engine: Engine): void {
  const def = hubLevelId === undefined ? undefined : levelTable[hubLevelId];
  if (!def) return;
  engine.loadDef(def, campaignIndex(def.id));
  const { hub } = engine;
  const isPlaced = engine.checkpoint !== engine.def.start;
  const point = hub && !isPlaced ? savePoint(engine, hub) : undefined;
  if (point) placePlayer(engine, point);
}

/** The player has erased his progress: the hub begins anew, even while he is in it. */
export function forgetHub(engine: Engine): void {
  eraseHub();
  if (!engine.hub) return;
  engine.hub = undefined;
  loadHub(engine);
}

/** Lays what is stored over the level that was just loaded, if that is the hub. */
export function setupHub(engine: Engine): void {
  if (engine.def.id !== hubLevelId) return;
  const save = hubState(engine.def);
  const hub = new Hub(engine, save);
  engine.hub = hub;
  restoreItems(engine, save);
  restoreThings(engine, hub, save);
  restoreGroups(engine, hub, save);
  closeRegions(engine, hub);
  restoreExplored(engine, save.seen);
  refreshDoors(engine);
  placeFriends(engine, hub);
  applyUpgrades(engine);
  engine.hp = engine.maxHp;
  const point = engine.hubReturn ?? (save.away ? lastPlace(engine, hub) : undefined);
  if (point) placePlayer(engine, point);
  engine.hubReturn = undefined;
}

function restoreItems({ progress, rules, unlocked }: Engine, { colors, items, pieces }: HubSave): void {
  for (const [item, count] of Object.entries(items)) rules.items.set(item, count);
  for (const color of colorPowerNames) {
    // A level may have got its piece after the player finished it.
    const won = Object.values(levelTable).filter(({ id, piece }) => piece === color && progress.level(id).done).length;
    const waiting = pieces.filter(piece => piece === color).length;
    if (won - waiting > rules.count(pieceItem(color))) rules.items.set(pieceItem(color), won - waiting);
    if (colors.includes(color) || rules.count(pieceItem(color)) >= crystalPiecesNeeded) unlocked.add(color);
  }
}

function restoreThings(engine: Engine, hub: Hub, { gone, shown, traded }: HubSave): void {
  for (const index of gone) {
    const thing = hub.things[index];
    thing?.remove();
    if (thing instanceof Star) engine.starsGot.add(thing.index);
  }
  for (const index of traded) {
    const thing = hub.things[index];
    if (thing instanceof Npc) thing.traded = true;
  }
  for (const index of shown) hub.things[index]?.revive();
  for (const thing of hub.things) {
    if (!thing || !isAbsent(engine, hub, thing)) continue;
    thing.remove();
    hub.absent.add(thing);
  }
  const { wellIdx } = hub;
  hub.things.forEach((thing, index) => {
    if (thing instanceof Well) thing.setSaved(index === wellIdx);
  });
}

function isAbsent({ progress }: Engine, { friends }: Hub, { alive, def }: Entity): boolean {
  const after = textOf(def, 'showWhenLevel');
  const until = textOf(def, 'hideWhenLevel');
  const friend = textOf(def, 'showFriend');
  return (
    (def.hidden === true && !alive) ||
    (after !== '' && !progress.level(after).done) ||
    (until !== '' && progress.level(until).done) ||
    (friend !== '' && friends.get(friend)?.met !== true)
  );
}

function restoreGroups({ def, progress, world }: Engine, hub: Hub, { groups }: HubSave): void {
  for (const [group, hidden] of Object.entries(groups)) world.setGroupHidden(group, hidden);
  for (const thing of hub.things) {
    if (thing instanceof Lever && groups[thing.group] === thing.on) thing.toggle();
  }
  for (const { group, needLevels, text } of readUnlocks(def)) {
    const open = needLevels.every(id => progress.level(id).done);
    world.setGroupHidden(group, open);
    if (open && text && !groups[group]) hub.news.push(text);
  }
}

function closeRegions({ progress, regions }: Engine, { sealed }: Hub): void {
  for (const region of regions.list) {
    const missing = region.needLevels.filter(id => !progress.level(id).done);
    if (missing.length > 0) sealed.set(region, missing);
  }
}

function savePoint(engine: Engine, hub: Hub): RespawnPoint | undefined {
  const well = hub.things[hub.wellIdx];
  return well instanceof Well ? { pos: wellFront(engine, well), view: engine.view } : lastPlace(engine, hub);
}

function lastPlace(engine: Engine, { lastPos }: Hub): RespawnPoint | undefined {
  return lastPos && canStandAt(engine, lastPos) ? { pos: lastPos, view: engine.view } : undefined;
}
