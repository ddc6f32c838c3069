// Places that do something for the player: wells to rest at, and doors to other levels.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import { Door, Well } from '../entities/createEntity';
import { levelTable } from '../level/campaign';
import type { Vec3 } from '../level/definition';
import { textOf } from '../level/values';
import { alongAxis, roundCell } from '../level/views';
import type { Engine } from '../run/engine';
import { countStars } from '../run/load/wholeLevel';
import { regionAt } from './regions';

const wellColor = '#8fd0ff';

/** Where one may stand at a well, the best side first. */
const wellSides = [
  [0, 2],
  [2, 0],
  [0, -2],
  [-2, 0],
] as const;

const place = new Vector3();

/** Rests at a well: full hearts, and the place to come back to. */
export function useWell(engine: Engine, well: Well): void {
  for (const entity of engine.entities) if (entity instanceof Well) entity.setSaved(entity === well);
  engine.checkpoint = { pos: wellFront(engine, well), view: engine.view };
  engine.hp = engine.maxHp;
  engine.sfx.play('checkpoint');
  well.center(place).y += 1;
  engine.burst(place, wellColor, 30, 4);
  engine.ui.toast(translate('Checkpoint!'), wellColor);
  engine.refreshHud();
}

/** The cell before a well. */
export function wellFront(engine: Engine, { pos: [x, y, z] }: Well): Vec3 {
  for (const [dx, dz] of wellSides) {
    const floor = engine.world.floorBelow(roundCell(x + dx), roundCell(z + dz), y + 1);
    if (floor === undefined || floor <= y - 2) continue;
    const cell: Vec3 = [x + dx, roundCell(floor + 0.5), z + dz];
    if (isFree(engine, cell)) return cell;
  }
  return [x, y + 1, z];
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

/** The player stands in a door; it may leave the playing state. */
export function touchDoor(engine: Engine, door: Door): void {
  if (!door.open || engine.leaving) return;
  engine.sfx.play('portal');
  engine.burst(door.center(place), '#ffffff', 40, 5);
  engine.onMenu('', `level:${door.level}`);
  engine.setState('complete');
}

/** Opens the doors that lead somewhere, and writes on all what the player has reached behind them. */
export function refreshDoors({ entities, progress }: Engine): void {
  for (const door of entities) {
    if (!(door instanceof Door)) continue;
    const level = levelTable[door.level];
    const { done, stars } = progress.level(door.level);
    const label = textOf(door.def, 'label') || level?.name || door.level;
    door.setStatus(level !== undefined, done, stars.length, level ? countStars(level) : 0, translate(label));
  }
}
