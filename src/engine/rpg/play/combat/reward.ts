// What the hero has of a monster that fell, whoever dealt the blow.
import { translate } from '../../../base/language';
import { entryOf } from '../../data/design';
import { explosion, goldColor, shake, sound } from '../effects';
import { difficultyOf, type RpgGame } from '../game';
import { achieve, gainXp } from '../heroState';
import { dropLoot } from '../loot/drops';
import { questEvent } from '../quests/quests';
import { saveNow } from '../saving';
import type { RpgUnit } from '../unit';

/** So many levels below the hero a monster teaches as much as one of his own. */
const freeGap = 5;

export function reward(game: RpgGame, unit: RpgUnit): void {
  const { hero } = game;
  const { mobId } = unit;
  sound(game, deathSound(unit), 'death', { vol: 0.7, pitch: [0.85, 1.15] });
  gainXp(game, experience(game, unit));
  if (hero) hero.kills++;
  achieve(game, 'rpg_kills');
  questEvent(game, 'kill', mobId);
  if (unit.boss) bossFalls(game, unit);
  dropLoot(game, unit);
  // He may never come back: what he has left is kept with his fall.
  if (unit.boss) saveNow(game);
}

function deathSound({ def, mobId }: RpgUnit): string {
  if (def?.undead) return 'rpg_bone';
  if (mobId.startsWith('gato')) return 'rpg_meow';
  return mobId.startsWith('sapo') || mobId === 'lorde_sapo' ? 'rpg_croak' : 'rpg_mob_die';
}

function experience(game: RpgGame, { champion, def, lvl }: RpgUnit): number {
  const gap = (game.hero?.level ?? 1) - lvl;
  const share = gap <= freeGap ? 1 : Math.max(0.1, 1 - 0.15 * (gap - freeGap));
  return (def?.xp ?? 5) * (1 + 0.22 * (lvl - 1)) * difficultyOf(game).xp * (champion ? 3 : 1) * share;
}

function bossFalls(game: RpgGame, { mobId, name, x, z }: RpgUnit): void {
  const { dungeon, hero, ui } = game;
  if (hero && dungeon?.boss === mobId) {
    hero.dungeons = { ...hero.dungeons, [dungeon.id]: { ...entryOf(hero.dungeons, dungeon.id), done: true } };
  }
  questEvent(game, 'boss', mobId);
  achieve(game, `rpg_boss_${mobId}`);
  ui.banner(translate('{n} derrotado!', { n: translate(name) }), undefined, '#ffb040');
  shake(game, 0.5);
  explosion(game, x, z, 3, goldColor);
}
