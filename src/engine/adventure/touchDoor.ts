// The player stands in a door: it lets him through, or tells what it still asks for.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import type { Door } from '../entities/createEntity';
import { campaignIndex, hubLevelId, levelTable } from '../level/campaign';
import type { LevelDef } from '../level/definition';
import type { Engine } from '../run/engine';
import { reachedInRow } from '../run/load/levelOrder';
import { type LevelOpening, openLevel } from '../run/menu/transition';
import { spawnController } from '../run/play/controllers';
import type { Hub } from './hub';
import { storeCoins, visitBy } from './hubVisits';
import { doorFront, doorMissing } from './places';

/** Run time in seconds between two hints that a door is locked. */
const doorNagPause = 2.5;

const place = new Vector3();

/** May leave the playing state. */
export function touchDoor(engine: Engine, door: Door): void {
  const named = levelTable[door.level];
  if (!named || engine.leaving) return;
  const level = reachedInRow(engine.progress, named);
  if (engine.hub) {
    const missing = doorMissing(engine, door);
    if (missing.length > 0) nagAtDoor(engine, engine.hub, missing);
    else passDoor(engine, door, level, visitBy(engine, engine.hub, door));
    return;
  }
  // A level may have a way back to the hub before its end.
  if (engine.hubReturn && door.level === hubLevelId) storeCoins(engine);
  passDoor(engine, door, level, { after: [] });
}

/** Where its level cannot be had, the player stands before the door again. */
function passDoor(engine: Engine, door: Door, level: LevelDef, opening: LevelOpening): void {
  const { avatar, player } = engine;
  const front = doorFront(engine, door);
  const onStay = (): void => {
    player.spawnAt(front);
    spawnController(engine, front);
    avatar.reset();
  };
  engine.sfx.play('portal');
  engine.burst(door.center(place), '#ffffff', 40, 5);
  openLevel(engine, level, campaignIndex(level.id), { ...opening, onStay });
  engine.setState('complete');
}

function nagAtDoor({ sfx, stats, ui }: Engine, hub: Hub, missing: readonly string[]): void {
  if (stats.time - hub.doorNagT < doorNagPause) return;
  hub.doorNagT = stats.time;
  ui.toast(translate('Porta trancada — falta: {o}', { o: missing.join(' + ') }), '#ffb0a0');
  sfx.play('deny');
}
