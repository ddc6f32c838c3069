// For tests of fights: monsters that bear a lot, blows without chance, and time that goes frame by frame.
import { vi } from 'vitest';
import type { RpgGame } from '../game';
import { updateWhirl } from '../skills/whirl';
import { addHero, testGame } from '../testGame';
import { RpgUnit } from '../unit';
import { updateAreas } from './areas';
import { updateProjectiles } from './projectiles';
import { updateStatuses } from './statuses';

export const frame = 1 / 60;
export const life = 10_000;

/** A hero in the middle of a field, whose weapon strikes for 10, and who looks along x. */
export function openFight(cls = 'cavaleiro'): { game: RpgGame; hero: RpgUnit } {
  const game = testGame();
  const { design } = game;
  // Tests may change the skills.
  Object.assign(game, { design: { ...design, skills: { ...design.skills } } });
  const hero = addHero(game, 15, 15, cls);
  hero.actor.facing.x = 1;
  hero.actor.facing.z = 0;
  Object.assign(game.stats, { dmg: [10, 10], dmgPct: 0, crit: 0, leech: 0, undead: 0, armor: 0 });
  return { game, hero };
}

/** All chances are even from here on: so nobody may be made afterwards who is told from others by his id. */
export function evenChances(): void {
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
}

export function addFoe(game: RpgGame, x: number, z: number, mobId = 'gato_vira_lata', fields = {}): RpgUnit {
  const def = game.design.monsters[mobId];
  const unit = new RpgUnit('mob', 1, { mobId, def, sheet: mobId, h: 1.5 });
  Object.assign(unit, { x, z, hp: life, maxHp: life, name: def?.name, ...fields });
  game.units.push(unit);
  return unit;
}

export function play(game: RpgGame, seconds: number): void {
  for (let left = Math.round(seconds / frame); left > 0; left--) {
    game.time += frame;
    if (game.heroUnit) game.heroUnit.windup = Math.max(0, game.heroUnit.windup - frame);
    updateWhirl(game, frame);
    for (const unit of game.units) if (unit.kind !== 'hero' && !unit.dead) updateStatuses(game, unit, frame);
    updateProjectiles(game, frame);
    updateAreas(game, frame);
  }
}
