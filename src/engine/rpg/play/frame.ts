// One frame of play: the order in which everything has its turn.
import { updateUnits } from './ai/updateUnits';
import { updateAreas } from './combat/areas';
import { updateProjectiles } from './combat/projectiles';
import type { RpgGame } from './game';
import { updateHeroInput } from './hero/input';
import { updateHero } from './hero/updateHero';
import { updateLoot, updateNodes } from './loot/pickUp';
import { reveal, saveNow } from './saving';
import { updateZones } from './world/zoneLife';

/** Seconds. */
const saveEvery = 8;
const revealEvery = 0.4;

/**
 * Shots come after the hero and the units, so one fired in this frame already flies in it. The
 * world also goes on while the hero is dead, which the waits inside updateProjectiles need: the
 * question after his fall is one of them.
 */
export function playFrame(game: RpgGame, dt: number): void {
  if (game.phase !== 'play' && game.phase !== 'dead') return;
  // Nobody is struck while he reads what somebody says.
  if (game.ui.isReading) return;
  game.time += dt;
  if (game.hero) game.hero.time += dt;
  updateHeroInput(game, dt);
  updateHero(game, dt);
  updateUnits(game, dt);
  updateProjectiles(game, dt);
  updateAreas(game, dt);
  updateLoot(game);
  updateNodes(game, dt);
  updateZones(game, dt);
  game.saveTime += dt;
  if (game.saveTime > saveEvery) saveNow(game);
  game.exploreTime -= dt;
  // Without a hero the time stays used up, so the map is uncovered in the first frame that has
  // one.
  if (game.exploreTime > 0 || !game.heroUnit) return;
  game.exploreTime = revealEvery;
  reveal(game, game.heroUnit.x, game.heroUnit.z);
}
