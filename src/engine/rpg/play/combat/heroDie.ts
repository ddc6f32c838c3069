// The hero falls. The world goes on without him until the player sends him back.
import { sound } from '../effects';
import type { RpgGame } from '../game';
import { endWhirl } from '../skills/whirlState';
import { after } from '../waits';

/** Seconds until the player is asked what now: he shall see what struck him. */
const lookBack = 1.4;

export function heroDie(game: RpgGame): void {
  const { hero, heroUnit, ui } = game;
  if (!heroUnit || heroUnit.dead) return;
  heroUnit.dead = true;
  heroUnit.deadTime = 0;
  game.hp = 0;
  game.phase = 'dead';
  // Else he would read on where he wakes up.
  game.portalCast = 0;
  endWhirl(game);
  heroUnit.actor.play('death', true);
  if (hero) hero.deaths++;
  sound(game, 'rpg_hero_die', 'death');
  after(game, lookBack, () => ui.openDeath());
}
