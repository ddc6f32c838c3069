// Regions are entered, fill up again, and lose those who have fallen.
import { allyId } from '../../data/tables';
import { isTraining, type RpgGame } from '../game';
import { zoneAlive, zoneAt } from '../zones';
import { fillZone, spawnAlly } from './spawn';
import { callWanted } from './wanted';

/** A region with a smaller share of its monsters fills up after a while. */
const leastShare = 0.55;

/** Seconds after which the fallen begin to fade, and are gone. */
const fadeTime = 12.5;
const goneTime = 14;

export function updateZones(game: RpgGame, dt: number): void {
  const { heroUnit } = game;
  if (game.doorTime > 0) game.doorTime -= dt;
  if (!heroUnit) return;
  enterZone(game);
  if (!game.dungeon && !isTraining(game)) {
    refillZones(game, dt);
    callWanted(game, dt);
  }
  clearFallen(game, dt);
}

function enterZone(game: RpgGame): void {
  const { hero, heroUnit, ui } = game;
  const zone = heroUnit && zoneAt(game, heroUnit.x, heroUnit.z);
  if (zone === game.zoneNow) return;
  game.zoneNow = zone;
  if (!zone) return;
  ui.zoneTitle(zone);
  if (zone.safe && hero?.ally) spawnAlly(game, allyId);
}

/** Only while the hero is elsewhere. */
function refillZones(game: RpgGame, dt: number): void {
  const { design, respawn, zoneNow } = game;
  for (const zone of design.zones) {
    const { count = 0, id } = zone;
    if (count === 0) continue;
    const alive = zoneAlive(game, id);
    const waited = alive >= leastShare * count ? 0 : (respawn[id] ?? 0) + dt;
    const isDue = waited > design.rules.respawnTime && zone !== zoneNow;
    respawn[id] = isDue ? 0 : waited;
    if (isDue) fillZone(game, zone, count - alive, true);
  }
}

function clearFallen({ heroUnit, units }: RpgGame, dt: number): void {
  for (let i = units.length - 1; i >= 0; i--) {
    const unit = units[i];
    if (!unit?.dead || unit === heroUnit) continue;
    unit.deadTime += dt;
    if (unit.deadTime > fadeTime) unit.actor.fade = Math.max(0, (goneTime - unit.deadTime) / (goneTime - fadeTime));
    if (unit.deadTime >= goneTime) units.splice(i, 1);
  }
}
