// Arrows, bones and balls of fire.
import { skillDamage } from '../combat/damage';
import { shoot } from '../combat/projectiles';
import { ground, pixel, puff, sound } from '../effects';
import type { RpgGame } from '../game';
import type { SkillCast } from './cast';

export function shots(game: RpgGame, { dir, hero, id, rank, skill }: SkillCast): void {
  const { arrow = false, color = '#ffffff', el = 'fisico', pierce = false, range = 10, speed = 12 } = skill;
  // The extra arrows come in pairs: at rank 5 a count of 1 becomes 1 + 2 × 2 = 5.
  const n = (skill.count ?? 1) + (id === 'multiflecha' ? 2 * Math.floor((rank - 1) / 2) : 0);
  const spread = ((skill.spread ?? 0) * Math.PI) / 180;
  if (!arrow) {
    const sparks = { spread: 1.5, life: 0.3, size: 3 * pixel, color };
    puff(game, 6, [hero.x + 0.4 * dir.x, ground + 0.9, hero.z + 0.4 * dir.z], sparks);
  }
  for (let i = 0; i < n; i++) {
    // Spreads them evenly about the middle: three over 30 degrees fly at -15, 0 and 15. A single
    // one goes straight, which also avoids dividing 0 by 0.
    const angle = n > 1 ? spread * (i / (n - 1) - 0.5) : 0;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    // Turns the direction by the angle without changing its length.
    const way = { x: dir.x * cos - dir.z * sin, z: dir.x * sin + dir.z * cos };
    // Rolled inside the loop, so each shot has its own damage and its own chance of a critical
    // hit.
    const roll = skillDamage(game, id);
    shoot(game, { from: hero, dir: way, speed, range, roll, faction: 0, skill, color, arrow, pierce, el });
  }
  sound(game, arrow ? 'rpg_arrow' : soundOf(el), 'dash', { vol: 0.7, pitch: [0.9, 1.1] });
}

function soundOf(el: string): string {
  if (el === 'fogo') return 'rpg_fire';
  return el === 'osso' ? 'rpg_bone' : 'rpg_bolt';
}
