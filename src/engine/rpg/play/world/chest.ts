// The chest at a dungeon's end, which its boss keeps shut.
import { translate } from '../../../base/language';
import { rollItem } from '../../data/items';
import { explosion, goldColor, sound } from '../effects';
import { difficultyOf, type RpgGame, type RpgProp } from '../game';
import { addLoot } from '../loot/drops';
import { saveNow } from '../saving';

const legendaryChance = 0.35;
const luck = 2;
const goldPerLevel = 40;
/** What it holds is better than what the dungeon's monsters leave. */
const levelsAbove = 2;

/** The things lie round it, so far away. */
const ringRadius = 1.3;
/**
 * The order counts: spill asks the best rarity of the item on the first side.
 */
const sides = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

/**
 * Does nothing outside a dungeon or without a hero. Emptied is asked before locked, so a record
 * with `chest` set gets the first toast whatever its `done` says.
 */
export function openChest(game: RpgGame, chest: RpgProp): void {
  const { dungeon, hero, host } = game;
  if (!dungeon || !hero) return;
  const record = hero.dungeons?.[dungeon.id];
  if (record?.chest) host.toast(translate('O baú está vazio'), '#e8e2d4');
  else if (!record?.done) host.toast(translate('Trancado: derrote o chefe da masmorra'), '#ff8a8a');
  else {
    // Marked before anything drops and before saveNow, so a second press finds `chest` set and
    // spills nothing. The copy keeps the records of other dungeons.
    hero.dungeons = { ...hero.dungeons, [dungeon.id]: { ...record, chest: true } };
    chest.isHidden = true;
    chest.entity.obj.visible = false;
    spill(game, chest, dungeon.mlevel + difficultyOf(game).lvl + levelsAbove);
    saveNow(game);
  }
}

function spill(game: RpgGame, chest: RpgProp, level: number): void {
  const { grid, hero, host } = game;
  const { x, z } = chest;
  // Rolled once for the whole chest: below 0.35 the first item has at least rarity 3, otherwise at
  // least 2. The other three have at least 1.
  const best = Math.random() < legendaryChance ? 3 : 2;
  sides.forEach(([dx, dz], i) => {
    const item = rollItem(level, { luck, cls: hero?.cls, minRarity: i === 0 ? best : 1 });
    addLoot(game, grid.nearestWalkable(x + ringRadius * dx, z + ringRadius * dz), { item, from: chest });
  });
  const gold = Math.round(goldPerLevel * level * difficultyOf(game).gold);
  addLoot(game, grid.nearestWalkable(x, z + 1), { gold, from: chest });
  explosion(game, x, z, 1.6, goldColor);
  sound(game, 'rpg_legendary', 'crystal');
  host.duck('loot');
}
