// Doors that lead to other levels, and travel.
import { type RpgHero, saveHero } from '../../data/heroes';
import { sound } from '../effects';
import { isTraining, type RpgGame, type RpgProp, type Waypoint } from '../game';
import { saveNow } from '../saving';
import { teleport } from '../teleport';
import { openChest } from './chest';
import { resume } from './resume';

/** Seconds for which no door works after one was used: the next level is on its way. */
const doorPause = 1;

/** He arrives so far beside a travel point. */
const besidePoint = 1.5;

export function useProp(game: RpgGame, prop: RpgProp): void {
  if (prop.kind === 'chest') openChest(game, prop);
  else if (game.doorTime <= 0 && !isTraining(game)) {
    if (prop.kind === 'exit') leaveDungeon(game);
    else enterDungeon(game, prop.id);
  }
}

function enterDungeon(game: RpgGame, id: string): void {
  const { design, hero } = game;
  const dungeon = design.dungeons?.find(entry => entry.id === id);
  if (!dungeon || !hero) return;
  saveNow(game);
  hero.where = dungeon.level;
  hero.pos = [0, 0];
  saveHero(hero);
  goOnIn(game, hero, dungeon.level);
}

/** Where he was saved tells the next level by which door he comes. */
function leaveDungeon(game: RpgGame): void {
  const { dungeon, hero } = game;
  if (!dungeon || !hero) return;
  saveNow(game);
  goOnIn(game, hero, dungeon.from);
}

function goOnIn(game: RpgGame, hero: RpgHero, level: string): void {
  game.doorTime = doorPause;
  resume.heroId = hero.id;
  sound(game, 'rpg_portal', 'portal');
  game.host.goto(level);
}

export function travel(game: RpgGame, to: Waypoint): void {
  sound(game, 'rpg_waypoint', 'portal');
  game.ui.fade(() => teleport(game, to.x + besidePoint, to.z + besidePoint));
}
