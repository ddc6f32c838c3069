// Places that do something for the player: wells to rest at, and doors to other levels.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import { readNumber, readRecord } from '../base/records';
import { Door, Well } from '../entities/createEntity';
import { campaignIndex, levelTable } from '../level/campaign';
import type { Vec3 } from '../level/definition';
import { numberOf, textOf } from '../level/values';
import { alongAxis, roundCell } from '../level/views';
import type { Engine, Checkpoint as RespawnPoint } from '../run/engine';
import { levelsBehind } from '../run/load/levelOrder';
import { startRadius } from '../run/load/streaming';
import { countStars } from '../run/load/wholeLevel';
import { totalStars } from '../run/play/collected';
import { spawnController } from '../run/play/controllers';
import { saveHub } from './hub';
import { itemName } from './items';
import { textsOf } from './levelRecords';
import { fillPack } from './powers/waterPack';
import { regionAt } from './regions';

const wellColor = '#8fd0ff';

/** Where one may stand at a well or a door, the best side first. */
const wellSides: readonly Side[] = [
  [0, 2],
  [2, 0],
  [0, -2],
  [-2, 0],
];
const doorSides: readonly Side[] = [...wellSides, [1, 1]];

/** Blocks within which one comes by a well. */
const passing = { distance: 4, height: 2 };

type Side = readonly [x: number, z: number];

const place = new Vector3();

/** Puts the player at a place, to which he also comes back from now on. */
export function placePlayer(engine: Engine, point: RespawnPoint): void {
  const [x, , z] = point.pos;
  engine.checkpoint = point;
  engine.view = point.view;
  engine.worldR.stream(x, z, startRadius, Number.POSITIVE_INFINITY);
  engine.player.spawnAt(point.pos);
  spawnController(engine, point.pos);
}

/** Rests at a well: full hearts, and the place to come back to. */
export function useWell(engine: Engine, well: Well): void {
  const { hub } = engine;
  for (const entity of engine.entities) if (entity instanceof Well) entity.setSaved(entity === well);
  engine.checkpoint = { pos: wellFront(engine, well), view: engine.view };
  engine.hp = engine.maxHp;
  fillPack(engine);
  engine.sfx.play('checkpoint');
  well.center(place).y += 1;
  engine.burst(place, wellColor, 30, 4);
  engine.ui.toast(translate(hub ? 'Jogo salvo! Você volta sempre para cá.' : 'Checkpoint!'), wellColor);
  engine.refreshHud();
  if (!hub) {
    engine.adventure.wellsOn.add(well);
    return;
  }
  hub.wellIdx = hub.things.indexOf(well);
  hub.wellsOn.add(hub.wellIdx);
  saveHub(engine);
}

/** Whoever comes by a well knows it from then on: the map leads back there. */
export function learnWells({ adventure, entities, hub, player }: Engine): void {
  for (const entity of entities) {
    if (!(entity instanceof Well) || Math.abs(entity.pos[1] - player.y) > passing.height) continue;
    if (Math.hypot(entity.pos[0] - player.x, entity.pos[2] - player.z) > passing.distance) continue;
    if (hub) hub.wellsOn.add(hub.things.indexOf(entity));
    else adventure.wellsOn.add(entity);
  }
}

/** The cell before a well. */
export function wellFront(engine: Engine, { pos }: Well): Vec3 {
  const [x, y, z] = pos;
  return findStand(engine, pos, wellSides, y + 1) ?? [x, y + 1, z];
}

/** The cell before a door. */
export function doorFront(engine: Engine, { pos }: Door): Vec3 {
  const { ctrl, def, view } = engine;
  // Seen from the side, who stands before a door stands in it.
  const sides = ctrl === 'platformer' ? doorSides.filter(([dx, dz]) => alongAxis(dx, dz, view) !== 0) : doorSides;
  return findStand(engine, pos, sides, pos[1] + 0.5) ?? def.start.pos;
}

function findStand(engine: Engine, [x, y, z]: Vec3, sides: readonly Side[], from: number): Vec3 | undefined {
  for (const [dx, dz] of sides) {
    const floor = engine.world.floorBelow(roundCell(x + dx), roundCell(z + dz), from);
    if (floor === undefined || floor <= y - 2) continue;
    const cell: Vec3 = [x + dx, roundCell(floor + 0.5), z + dz];
    if (isFree(engine, cell)) return cell;
  }
  return undefined;
}

/** Whether a cell has room for the player, and ground somewhere below. */
export function canStandAt(engine: Engine, pos: Vec3): boolean {
  const [x, y, z] = pos;
  return isFree(engine, pos) && engine.world.floorBelow(roundCell(x), roundCell(z), y) !== undefined;
}

/** The side view's player needs the whole depth of the view free. */
function isFree({ ctrl, view, world }: Engine, [x, y, z]: Vec3): boolean {
  if (ctrl === 'platformer') return !world.solidAt(roundCell(alongAxis(x, z, view)), y, view);
  return !world.solid3(roundCell(x), y, roundCell(z));
}

/** What a well is called, after the region in which it stands. */
export function wellName(engine: Engine, { def, pos }: Well): string {
  const region = regionAt(engine, ...pos)?.name;
  return `${region ? `${translate(region)} · ` : ''}${translate(def.kind === 'fonte' ? 'Fonte' : 'Poço')}`;
}

/** A level's name in the player's language. */
export function levelName(id: string): string {
  return translate(levelTable[id]?.name || id);
}

/** What a door of the hub still asks for. */
export function doorMissing(engine: Engine, { def }: Door): string[] {
  const isMissing = (id: string): boolean => !engine.progress.level(id).done;
  const missing: string[] = [];
  const needLevel = textOf(def, 'needLevel');
  if (needLevel && isMissing(needLevel)) missing.push(translate('concluir {f}', { f: levelName(needLevel) }));
  const levels = textsOf(def.needLevels).filter(isMissing).length;
  if (levels > 0) missing.push(translate('concluir mais {n} fases desta ilha', { n: levels }));
  const needStars = numberOf(def, 'needStars', 0);
  const stars = needStars > 0 ? needStars - totalStars(engine) : 0;
  if (stars > 0) missing.push(translate('{n} estrelas', { n: stars }));
  for (const [item, need] of Object.entries(readRecord(def.needItems, readNumber))) {
    const n = need - engine.rules.count(item);
    if (n > 0) missing.push(`${n} ${itemName(engine, item).toLowerCase()}`);
  }
  return missing;
}

/** The nearest other door behind which the campaign goes on. */
export function nextOpenDoor({ entities, progress }: Engine, door: Door): Door | undefined {
  const [x, , z] = door.pos;
  let nearest: Door | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const other of entities) {
    if (!(other instanceof Door) || other === door || !other.alive || !other.open) continue;
    if (campaignIndex(other.level) < 0 || progress.level(other.level).done) continue;
    const distance = Math.hypot(other.pos[0] - x, other.pos[2] - z);
    if (distance >= least) continue;
    least = distance;
    nearest = other;
  }
  return nearest;
}

/** Opens the doors through which the player may go, and writes on all what he has reached behind them. */
export function refreshDoors(engine: Engine): void {
  const { entities, hub, progress } = engine;
  for (const door of entities) {
    if (!(door instanceof Door)) continue;
    const level = levelTable[door.level];
    const open = level !== undefined && (!hub || doorMissing(engine, door).length === 0);
    const levels = levelsBehind(door.level);
    const results = levels.map(({ id }) => progress.level(id));
    const label = textOf(door.def, 'label') || level?.name || door.level;
    door.setStatus(
      open,
      results.length > 0 && results.every(({ done }) => done),
      results.reduce((sum, { stars }) => sum + stars.length, 0),
      levels.reduce((sum, other) => sum + countStars(other), 0),
      translate(label),
    );
  }
}
