// Whoever has promised to drive some away never looks for them in vain: many stand behind gates that are still shut, and a
// region in which others are left doesn't fill up.
import type { Quest, Zone } from '../../data/design';
import type { WorldGrid } from '../../map/worldGrid';
import type { RpgGame } from '../game';
import type { Spot } from '../unit';
import { wantedPack } from './packs';
import { spawnPacks } from './spawn';

/** Seconds from one look round to the next. */
const lookTime = 5;

export function callWanted(game: RpgGame, dt: number): void {
  const { design, respawn, zoneNow } = game;
  if (!zoneNow?.mobs) return;
  const key = `wanted:${zoneNow.id}`;
  const left = (respawn[key] ?? 0) - dt;
  respawn[key] = left > 0 ? left : lookTime;
  if (left > 0) return;
  for (const quest of design.quests) if (game.hero?.quests[quest.id]?.s === 'active') callFor(game, zoneNow, quest);
}

/** A pack of them comes, out of sight, when the hero can get to none in the region. */
function callFor(game: RpgGame, zone: Zone, { goal: { from, target, type } }: Quest): void {
  const kinds = type === 'kill' ? [target] : type === 'collect' ? (from ?? []) : [];
  const [kind] = kinds.filter(id => zone.mobs?.some(([mob]) => mob === id));
  const { grid, heroUnit, units } = game;
  if (!kind || !heroUnit) return;
  const reached = flood(grid, heroUnit);
  const canReach = (x: number, z: number): boolean => reached[grid.idx(x, z)] === 1;
  if (units.some(({ dead, mobId, x, z }) => !dead && kinds.includes(mobId) && canReach(x, z))) return;
  spawnPacks(game, wantedPack(game, zone, kind, canReach), zone.id);
}

/** By cells, whether one gets there from the place. */
function flood(grid: WorldGrid, { x, z }: Readonly<Spot>): Uint8Array {
  const reached = new Uint8Array(grid.cells.length);
  const open = [{ x: Math.round(x), z: Math.round(z) }];
  for (let spot = open.pop(); spot; spot = open.pop()) {
    const cell = grid.idx(spot.x, spot.z);
    if (cell < 0 || reached[cell] || !grid.walkable(spot.x, spot.z)) continue;
    reached[cell] = 1;
    for (const [dx, dz] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const)
      open.push({ x: spot.x + dx, z: spot.z + dz });
  }
  return reached;
}
