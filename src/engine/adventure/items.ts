// The items of a level: what they are called, and how the player gets them.
import { translate } from '../base/language';
import type { ColorPower } from '../level/definition';
import type { Engine } from '../run/engine';

/** The item's name in the player's language. */
export function itemName({ rules }: Engine, item: string): string {
  return translate(rules.itemDefs.find(({ id }) => id === item)?.name || item);
}

/** The item that counts the pieces of a colour's crystal. */
export function pieceItem(color: ColorPower): string {
  return `peca_${color}`;
}

/** Gives the player an item and tells him so. */
export function giveItem(engine: Engine, item: string, n: number, color: string): void {
  engine.rules.add(item, n);
  engine.ui.toast(`+${n} ${itemName(engine, item)}`, color);
}
