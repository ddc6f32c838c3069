// Monsters as they are called in training.
import { entryOf } from '../../data/design';
import { ground, pixel, puff } from '../effects';
import type { RpgGame } from '../game';
import type { RpgUnit } from '../unit';
import { spawnFixed, spawnMob } from './spawn';

/** How far from the hero. */
const distance = 5;

export function spawnNear(game: RpgGame, id: string, count: number, champion = false): void {
  const { design, hero, heroUnit } = game;
  if (!hero || !heroUnit || !entryOf(design.monsters, id)) return;
  for (let left = count; left > 0; left--) {
    const angle = 2 * Math.PI * Math.random();
    const [x, z] = [heroUnit.x + distance * Math.cos(angle), heroUnit.z + distance * Math.sin(angle)];
    const unit = spawnMob(game, id, x, z, hero.level, { champion, zone: 'test' });
    const smoke = { up: 1, spread: 1, life: 0.5, size: 2 * pixel, color: '#ffffff', gravity: 0 };
    puff(game, 10, [unit.x, ground + 0.6, unit.z], smoke);
  }
}

export function clearEnemies(game: RpgGame): void {
  dismiss(game, ({ faction, zone }) => faction === 1 && zone !== 'fixed');
}

export function respawnFixed(game: RpgGame): void {
  dismiss(game, ({ zone }) => zone === 'fixed');
  spawnFixed(game);
}

/** Whoever still has one of them in mind, or a blow of his on its way, takes him for fallen. */
function dismiss(game: RpgGame, isMeant: (unit: RpgUnit) => boolean): void {
  const { control, units } = game;
  for (let i = units.length - 1; i >= 0; i--) {
    const unit = units[i];
    if (!unit || !isMeant(unit)) continue;
    unit.dead = true;
    units.splice(i, 1);
    if (game.bossNear === unit) game.bossNear = undefined;
  }
  control.selected = undefined;
}
