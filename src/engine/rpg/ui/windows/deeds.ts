// What the hero does with his things: wears, uses, drops, stores, buys and sells them.
import { translate } from '../../../base/language';
import type { EquipSlot } from '../../data/design';
import type { RpgHero } from '../../data/heroes';
import { itemName, itemPrice, makeConsumable, type RpgItem } from '../../data/items';
import { goldColor } from '../../play/effects';
import { addGold, refreshStats } from '../../play/heroState';
import { addToInv, dropItem } from '../../play/loot/bag';
import { useConsumable } from '../../play/loot/consumables';
import { saveNow } from '../../play/saving';
import { snd, type UiShell } from '../shell';
import { suitsClass } from './compare';
import type { CellPlace } from './places';
import { hideTip } from './tipBox';

const badColor = '#ff8a8a';

/** Something that the hero has sold: until the shop has new things he gets it back for what he was paid. */
interface SoldItem extends RpgItem {
  readonly paid: number;
}

/**
 * Goes by the field being there, not by its value, so a thing sold for 0 counts too. That is why
 * `paid` has to come off when the item returns to the bag.
 */
export function isSold(item: RpgItem): item is SoldItem {
  return 'paid' in item;
}

/**
 * A thing sold for 12 stands in the stock at 12, whatever itemPrice would ask for it.
 */
export function stockPrice(item: RpgItem): number {
  return isSold(item) ? item.paid : itemPrice(item);
}

/**
 * Only tells the player: callers refuse before they have changed anything, so there is nothing to
 * save or draw.
 */
function refuse({ game }: UiShell, text: string, values?: Record<string, number>): void {
  game.host.toast(translate(text, values), badColor);
}

/** It is kept before it shows. */
function settle(shell: UiShell, sound?: string, fallback?: string): void {
  // The tip goes first, since the item it describes may just have moved. Stats come before saving
  // and drawing, as a change of equipment alters them.
  const { game } = shell;
  hideTip(shell);
  refreshStats(game);
  saveNow(game);
  if (sound) snd(shell, sound, fallback);
  shell.refresh();
}

/** A click on any cell. */
export function clickCell(shell: UiShell, { key, place }: CellPlace): void {
  // For bag, stash and stock the key is a cell number. For worn things it names the slot, so this
  // is NaN there and the last branch uses the key itself.
  const cell = Number(key);
  if (place === 'bag') clickBag(shell, cell);
  else if (place === 'stash') takeBack(shell, cell);
  else if (place === 'stock') buyStock(shell, cell);
  else takeOff(shell, key as EquipSlot);
}

/** A click on the bag: what it does is decided by the window that is open beside it. */
function clickBag(shell: UiShell, cell: number): void {
  const item = shell.game.hero?.inv[cell];
  if (!item) return;
  // The open window is asked before the kind of item: beside a shop or the stash a click never
  // wears or uses anything.
  if (shell.left === 'shop') offerForSale(shell, cell, item);
  else if (shell.left === 'stash') store(shell, cell);
  else if (item.kind === 'equip') equip(shell, cell);
  else use(shell, cell);
}

/** Rare things are only sold by a second click. */
function offerForSale(shell: UiShell, cell: number, item: RpgItem): void {
  const { game, shop } = shell;
  if (item.kind === 'quest') return;
  // Only one item is armed at a time: a click on one rare thing and then on another arms the
  // second, and the first needs two clicks again.
  if (item.rarity < 2 || shop.sellArmed === item.uid) {
    sell(shell, cell);
    return;
  }
  shop.sellArmed = item.uid;
  game.host.toast(translate('Clique de novo para vender {i}', { i: itemName(item) }), goldColor);
}

/**
 * Sells at once, without asking for a second click. It checks for quest items itself, as it can be
 * called without offerForSale.
 */
export function sell(shell: UiShell, cell: number): void {
  const { game, shop } = shell;
  const item = game.hero?.inv[cell];
  if (!game.hero || !item || item.kind === 'quest') return;
  const paid = itemPrice(item, true);
  game.hero.inv[cell] = null;
  addGold(game, paid);
  // A copy carries the price, so the item's own record never gets the field.
  const sold: SoldItem = { ...item, paid };
  shop.stock.push(sold);
  shop.sellArmed = '';
  game.host.toast(translate('Vendido por {n} de ouro', { n: paid }), goldColor);
  settle(shell, 'rpg_coin', 'crystal');
}

export function store(shell: UiShell, cell: number): void {
  const { hero } = shell.game;
  if (hero) move(shell, hero.inv, cell, hero.stash, 'Baú cheio!');
}

export function takeBack(shell: UiShell, cell: number): void {
  const { hero } = shell.game;
  if (hero) move(shell, hero.stash, cell, hero.inv, 'Mochila cheia!');
}

/** Whole, into the first empty cell. */
function move(shell: UiShell, from: (RpgItem | null)[], cell: number, to: (RpgItem | null)[], isFull: string): void {
  const item = from[cell];
  if (!item) return;
  // Gives -1 when no cell is empty; the item then stays where it was. Things are not stacked.
  const free = to.findIndex(other => !other);
  if (free < 0) {
    refuse(shell, isFull);
    return;
  }
  to[free] = item;
  from[cell] = null;
  settle(shell, 'rpg_equip', 'ui_move');
}

export function use(shell: UiShell, cell: number): void {
  const { game } = shell;
  const item = game.hero?.inv[cell];
  if (!item) return;
  // Whatever comes of it, the stats, the saved game and the windows are brought up to date
  // afterwards.
  useConsumable(game, item);
  settle(shell);
}

/** Whatever was worn there takes its cell. */
export function equip(shell: UiShell, cell: number): void {
  const { hero } = shell.game;
  const item = hero?.inv[cell];
  if (!hero || !item?.slot) return;
  // The same two conditions as in canWear, asked one by one so that the player learns the reason.
  // An item that fails both is refused for its class.
  if (!suitsClass(hero.cls, item)) refuse(shell, 'Sua classe não usa este item');
  else if (item.req > hero.level) refuse(shell, 'Precisa do nível {n}', { n: item.req });
  else {
    // The worn item has to reach the bag before the next line overwrites its slot, or it would be
    // lost. As the two trade places, this works with a full bag; an empty slot leaves null in the
    // cell.
    hero.inv[cell] = hero.equip[item.slot] ?? null;
    hero.equip[item.slot] = item;
    settle(shell, 'rpg_equip', 'ui_move');
  }
}

/**
 * Unlike a change of equipment this needs an empty cell, and with a full bag the item stays on.
 */
export function takeOff(shell: UiShell, slot: EquipSlot): void {
  const { hero } = shell.game;
  const item = hero?.equip[slot];
  if (!hero || !item) return;
  const free = hero.inv.findIndex(other => !other);
  if (free < 0) {
    refuse(shell, 'Mochila cheia!');
    return;
  }
  hero.inv[free] = item;
  hero.equip[slot] = null;
  settle(shell, 'rpg_equip', 'ui_move');
}

/** Nobody drops anything while he trades. */
export function drop(shell: UiShell, cell: number): void {
  const { game, left } = shell;
  const item = game.hero?.inv[cell];
  if (!game.hero || !item || left === 'shop') return;
  game.hero.inv[cell] = null;
  dropItem(game, item);
  settle(shell, 'rpg_drop', 'land');
}

/** One of what a shop always has. */
export function buyGood(shell: UiShell, id: string): void {
  const { design, hero } = shell.game;
  const good = design.consumables[id];
  // An unknown id does nothing, and a good without a price costs 0.
  if (hero && good) buy(shell, hero, good.price ?? 0, () => giveGood(shell, hero, id));
}

/**
 * Tells whether the good found a place; on false buy keeps the gold and reports a full bag.
 */
function giveGood({ game }: UiShell, hero: RpgHero, id: string): boolean {
  const { potionMax } = game.design.rules;
  const kind = { pocao_vida: 'hp', pocao_mana: 'mp' }[id] as 'hp' | 'mp' | undefined;
  // Potions fill the belt first. Were the limit 5, the one bought with 4 there would go to the
  // belt and the next into the bag. Portal scrolls are a mere count, with no limit here.
  if (kind && hero.belt[kind] < potionMax) hero.belt[kind]++;
  else if (id === 'portal') hero.scrolls++;
  else return addToInv(game, makeConsumable(id));
  return true;
}

export function buyStock(shell: UiShell, cell: number): void {
  const { game, shop } = shell;
  const item = shop.stock[cell];
  if (!game.hero || !item) return;
  buy(shell, game.hero, stockPrice(item), () => {
    // Takes the price off again, so that the item in the bag no longer passes for a sold one. For
    // goods that were never sold the field is simply missing.
    const { paid: _, ...own } = item as SoldItem;
    if (!addToInv(game, own)) return false;
    // Only once the bag has taken it. The later cells move up by one, so the windows have to be
    // drawn again before the next click; settle does that.
    shop.stock.splice(cell, 1);
    return true;
  });
}

/** Nothing is taken before it is certain that there is gold, and room. */
function buy(shell: UiShell, hero: RpgHero, price: number, give: () => boolean): void {
  // `give` is only called when the gold suffices, and must leave things unchanged when it returns
  // false. A price equal to all his gold is accepted.
  if (hero.gold < price) refuse(shell, 'Ouro insuficiente');
  else if (!give()) refuse(shell, 'Mochila cheia!');
  else {
    // Before settle, so that the saved game holds both the goods and the payment.
    hero.gold -= price;
    settle(shell, 'rpg_coin', 'crystal');
  }
}
