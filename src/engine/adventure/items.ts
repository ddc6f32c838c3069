// The items of a level: what they are called, and how the player gets them.
import { translate } from '../base/language';
import type { ColorPower } from '../level/definition';
import type { Engine } from '../run/engine';

/** Seconds. */
const successionTime = 2;

/** The item's name in the player's language. */
export function itemName({ rules }: Engine, item: string): string {
  return translate(rules.itemDefs.find(({ id }) => id === item)?.name || item);
}

/** The item that counts the pieces of a colour's crystal. */
export function pieceItem(color: ColorPower): string {
  return `peca_${color}`;
}

/** Gives the player an item and tells him so. What comes in quick succession is told as one. */
export function giveItem(engine: Engine, item: string, n: number, color: string): void {
  const { adventure, rules, stats, ui } = engine;
  rules.add(item, n);
  const last = adventure.gains.get(item);
  const sum = last && stats.time - last.time < successionTime ? last.n + n : n;
  adventure.gains.set(item, { n: sum, time: stats.time });
  ui.toast(`+${sum} ${itemName(engine, item)}`, color, `item-${item}`);
}
