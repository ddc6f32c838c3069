// Skills that make a piece of ground dangerous.
import { addArea } from '../combat/areas';
import { hitBy, skillDamage } from '../combat/damage';
import { explosion, shake, sound } from '../effects';
import type { RpgGame } from '../game';
import { clampAim, enemiesIn } from '../move';
import { after } from '../waits';
import type { SkillCast } from './cast';

/**
 * Fixes the place and the size at the press, and shows both until the stone lands. The blow, the
 * explosion and the burning ground wait for `delay`. At rank 1 the usual radius is 2.5 × 1.04 =
 * 2.6.
 */
export function meteor(game: RpgGame, { aim, id, rank, skill }: SkillCast): void {
  const { burn = 5, delay = 1 } = skill;
  const { x, z } = aim;
  const radius = (skill.radius ?? 2.5) * (1 + 0.04 * rank);
  const warning = { kind: 'ring', inner: radius - 0.12, grow: false, color: '#ff9a3a' } as const;
  game.effects.push(
    { kind: 'meteor', x, z, radius, life: delay, t: 0 },
    { ...warning, x, z, radius, life: delay, t: 0 },
  );
  sound(game, 'rpg_meteor', 'rotate', { vol: 0.6 });
  after(game, delay, () => {
    // Looks for enemies only now, so whoever has left the ring in time is spared.
    for (const unit of enemiesIn(game, x, z, radius)) hitBy(game, unit, skillDamage(game, id), 'fogo');
    explosion(game, x, z, radius, '#ff7a2a');
    // This doesn't come from `skillDamage`, so rank and the hero's bonus are worked in here. Rank
    // 3 with a bonus of 0.5 gives 5 × 1.4 × 1.5 = 10.5.
    const dmg = burn * (1 + 0.2 * (rank - 1)) * (1 + game.stats.dmgPct);
    const embers = { kind: 'fire', el: 'fogo', color: '#ff5a1a', faction: 0 } as const;
    addArea(game, { ...embers, x, z, radius: 0.8 * radius, life: 4, tick: 0.5, dmg });
    shake(game, 0.35);
  });
}

export function cloud(game: RpgGame, { aim, id, rank, skill }: SkillCast): void {
  const { color = '#7ae04a', dur = 5, radius = 2.4, range = 9, tick = 0.5 } = skill;
  // Rolled once at the cast, so the cloud keeps one strength for its whole life. Rank 3 makes a
  // roll of 10 into 12.
  const dmg = skillDamage(game, id).dmg * (1 + 0.1 * (rank - 1));
  const poison = { kind: 'cloud', el: 'veneno', color, faction: 0 } as const;
  addArea(game, { ...poison, ...clampAim(game, aim, range), radius, life: dur, tick, dmg });
  sound(game, 'rpg_poison', 'bounce');
}

export function rain(game: RpgGame, { aim, id, skill }: SkillCast): void {
  const { dur = 3, radius = 3, range = 11, tick = 0.25 } = skill;
  // One roll serves the whole rain, and each tick deals it in full: half a second at a tick of
  // 0.25 costs a foe twice 10 in `kinds.test.ts`.
  const { dmg } = skillDamage(game, id);
  const arrows = { kind: 'rain', el: 'fisico', color: '#e8d8b0', faction: 0 } as const;
  addArea(game, { ...arrows, ...clampAim(game, aim, range), radius, life: dur, tick, dmg });
  sound(game, 'rpg_arrow', 'dash', { pitch: 0.8 });
}

/** It flies round the place in a spiral; `combat/areas.ts` knows how. */
export function hammer(game: RpgGame, { dir, hero, skill }: SkillCast): void {
  const { dur = 2.2, radius = 0.9 } = skill;
  // The zero isn't what a blow costs: `kinds.test.ts` expects 19 from one.
  const blows = { kind: 'hammer', el: 'sagrado', color: '#a0c8ff', faction: 0, tick: 0.2, dmg: 0 } as const;
  const { x, z } = hero;
  // The angle starts in the direction of the cast, with 0 along x.
  addArea(game, { ...blows, x, z, radius, life: dur, ang: Math.atan2(dir.z, dir.x) });
  sound(game, 'rpg_hammer', 'crystal');
}
