// A frame of the hub: what was won is handed over, closed regions turn the player away, and now and then it is saved.
import { Vector3 } from 'three';
import { translate } from '../base/language';
import type { BlockWorld } from '../level/blockWorld';
import { roundCell } from '../level/views';
import type { Engine } from '../run/engine';
import { playerFocus } from '../run/picture/cameraGoal';
import { isoFree, spawnController } from '../run/play/controllers';
import { type Hub, saveHub } from './hub';
import { receiveWinnings } from './hubVisits';
import { levelName, refreshDoors } from './places';

/** Seconds. */
const savePause = 3;
const sealNagPause = 2;

/** Cells round one that need ground too: whoever comes back there after a fall may still be running. */
const inside = [-2, -1, 1, 2];

const place = new Vector3();

/** Once a frame while the level is played. */
export function updateHub(engine: Engine, dt: number): void {
  const { hub } = engine;
  if (!hub) return;
  if (hub.outdated) {
    engine.pause();
    return;
  }
  if (!hub.played) {
    hub.played = true;
    receiveWinnings(engine, hub);
  }
  if (leaveSealedRegion(engine, hub)) return;
  rememberSafePos(engine, hub);
  hub.saveT -= dt;
  if (hub.saveT > 0) return;
  hub.saveT = savePause;
  refreshDoors(engine);
  saveHub(engine);
}

/** Sends the player back out of a region that is still closed; true when he was in one. */
function leaveSealedRegion(engine: Engine, hub: Hub): boolean {
  const { cam, def, player, regions, sfx, stats, ui } = engine;
  const region = regions.current;
  const missing = region && hub.sealed.get(region);
  if (!missing) return false;
  const pos = hub.safePos ?? def.start.pos;
  player.spawnAt(pos);
  spawnController(engine, pos);
  cam.target.copy(playerFocus(engine));
  sfx.play('deny');
  place.copy(player).y += 0.6;
  engine.burst(place, '#b46bff', 24, 4);
  if (stats.time - hub.sealNagT < sealNagPause) return true;
  hub.sealNagT = stats.time;
  const r = translate(region.name || 'Esta região');
  ui.toast(translate('{r} ainda está selada! Conclua: {f}', { r, f: missing.map(levelName).join(', ') }), '#d8b0ff');
  return true;
}

/** Colour blocks and gates are no firm ground. */
function rememberSafePos(engine: Engine, hub: Hub): void {
  const { world } = engine;
  const free = isoFree(engine);
  if (!free?.grounded) return;
  const x = roundCell(free.x);
  const y = roundCell(free.feet + 0.5);
  const z = roundCell(free.z);
  const ground = world.get(x, y - 1, z);
  if (!ground || ground.hidden || ground.color || world.hazard3(x, y, z)) return;
  const safe = hub.safePos;
  if (safe?.[0] === x && safe[1] === y && safe[2] === z) return;
  hub.safePos = [x, y, z];
  if (isInside(world, x, y, z)) hub.insidePos = hub.safePos;
}

function isInside(world: BlockWorld, x: number, y: number, z: number): boolean {
  for (const away of inside) {
    const across = Math.sign(away);
    if (!hasGround(world, x + away, y, z) || !hasGround(world, x, y, z + away)) return false;
    if (!hasGround(world, x + across, y, z + away) || !hasGround(world, x - across, y, z + away)) return false;
  }
  return true;
}

function hasGround(world: BlockWorld, x: number, y: number, z: number): boolean {
  return world.floorBelow(x, z, y + 1) !== undefined;
}
