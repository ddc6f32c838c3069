// Names the right tool to a player who works with the wrong one.
import type { Vector3 } from 'three';
import { translate } from '../../base/language';
import { Dirt } from '../../entities/createEntity';
import { roundCell } from '../../level/views';
import type { Engine } from '../../run/engine';
import { glyphDevice } from '../../ui/uiText';

/** Seconds from one hint to the next. */
const nagPause = 2;

/**
 * Flat distances from the player; something exactly this far away is already out of reach.
 */
const gooReach = 2;
const fireReach = 2.6;
/** Cells to each side in which fire is looked for. */
const fireCells = 3;

const advice = {
  goo: { kit: 'broom', item: 'vassoura', tool: 'VASSOURA', work: 'limpar a gosma' },
  fire: { kit: 'water', item: 'mochila', tool: 'MOCHILA DE ÁGUA', work: 'apagar o fogo' },
} as const;

/** Called before a tool acts. */
export function wrongToolHint(engine: Engine, from: Vector3, direction: Vector3): void {
  const { adventure, arms, rules, stats, ui } = engine;
  // This check comes first, so no search runs during the pause. The time is noted only when a hint
  // is given: looking in vain doesn't delay the next one.
  if (stats.time - adventure.toolNagT < nagPause) return;
  const isGoo = arms.kit !== 'broom' && gooAhead(engine, from, direction);
  // Goo goes before fire when both are ahead. Each tool silences only its own hint: with the broom
  // in hand, fire ahead still brings the advice to take the water pack.
  if (!isGoo && (arms.kit === 'water' || !fireAhead(engine, from, direction))) return;
  adventure.toolNagT = stats.time;
  const { item, kit, tool, work } = isGoo ? advice.goo : advice.fire;
  arms.bar?.point(kit);
  // Owning the item decides between how to change to it and where to buy it.
  const text = rules.count(item) > 0 ? changeText() : 'Você precisa da {f} para {o}. O Grande Castor Andante vende!';
  ui.toast(translate(text, { f: translate(tool), o: translate(work) }), '#ffd21f', 'tool');
}

function changeText(): string {
  return glyphDevice === 'touch'
    ? 'Use a {f} para {o}: toque nela, na borda da tela'
    : 'Use a {f} para {o}: [@tool] troca';
}

function gooAhead({ entities }: Engine, from: Vector3, direction: Vector3): boolean {
  return entities.some(
    entity =>
      entity instanceof Dirt && entity.alive && isAhead(from, direction, entity.pos[0], entity.pos[2], gooReach),
  );
}

function fireAhead({ world }: Engine, from: Vector3, direction: Vector3): boolean {
  const x = roundCell(from.x);
  const z = roundCell(from.z);
  // Fire is looked for in three layers, from one below this cell to one above it.
  const floor = roundCell(from.y - 0.6);
  for (let cellX = x - fireCells; cellX <= x + fireCells; cellX++) {
    for (let cellZ = z - fireCells; cellZ <= z + fireCells; cellZ++) {
      // The square of cells has corners about 4.2 away, so the round reach of 2.6 is applied here,
      // before the layers are read.
      if (!isAhead(from, direction, cellX, cellZ, fireReach)) continue;
      for (let cellY = floor - 1; cellY <= floor + 1; cellY++) {
        const cell = world.get(cellX, cellY, cellZ);
        if (cell?.type === 'fire' && !cell.hidden) return true;
      }
    }
  }
  return false;
}

/** Before the player and near him; what he stands in is ahead of him, too. */
function isAhead(from: Vector3, direction: Vector3, x: number, z: number, reach: number): boolean {
  const dx = x - from.x;
  const dz = z - from.z;
  const distance = Math.hypot(dx, dz);
  if (distance >= reach) return false;
  // The product is `distance` times the cosine of the angle, for a direction of length 1. Above
  // 0.3 means within about 72 degrees to either side. Nearer than 0.4 the angle no longer matters.
  return distance < 0.4 || dx * direction.x + dz * direction.z > 0.3 * distance;
}
