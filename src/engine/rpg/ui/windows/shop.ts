// Shops: what they offer, and what they take.
import { htmlText } from '../../../base/htmlText';
import { entryOf } from '../../data/design';
import type { RpgHero } from '../../data/heroes';
import { type RpgItem, rollItem } from '../../data/items';
import { rpgIconHtml } from '../../data/pictures';
import { difficultyOf } from '../../play/game';
import type { UiShell } from '../shell';
import { isSold, stockPrice } from './deeds';
import { cellHtml } from './places';
import { writeWindow } from './window';

/**
 * Opens a shop and draws what it offers. `openShop` sets the shell's state, with new stock if
 * needed, and refreshes; `renderShop` then builds the left window from that state alone. The stock
 * is a list of rolled items which also holds what the hero sold here, while the fixed goods are
 * named by id and looked up in the design. Prices are shown against the hero's gold, so the window
 * must be drawn again when that changes.
 */
type ShopKind = UiShell['shop']['kind'];

/** What each always has, beside what chance gives it. */
const shops: Readonly<Record<ShopKind, { readonly sign: string; readonly name: string; readonly goods: string[] }>> = {
  shop: { sign: '🛒', name: 'Loja', goods: ['pocao_vida', 'pocao_mana', 'portal', 'queijo'] },
  smith: { sign: '⚒', name: 'Forja do Castorino', goods: [] },
  food: { sign: '🍞', name: 'Padaria do Moinho', goods: ['queijo', 'maca', 'banana', 'sementes', 'macarrao'] },
};

export function openShop(shell: UiShell, npc: string, kind: ShopKind): void {
  const { game, shop } = shell;
  const { hero } = game;
  if (!hero) return;
  // New things come with a new level, and with another shop.
  const stockFor = [npc, hero.level, hero.diff].join(':');
  // The same shop at the same level and difficulty keeps its stock, with the things sold to it.
  // Only the last key is remembered: whoever visits another shop and comes back finds new stock,
  // and what he sold before is gone from the list.
  if (stockFor !== shop.stockFor) {
    shop.stockFor = stockFor;
    shop.stock = newStock(kind, hero.level + difficultyOf(game).lvl, hero.cls);
  }
  // This is set even if the stock stays, as `renderShop` takes the sign, the name and the fixed
  // goods from it. It all has to stand before the refresh, which draws from it.
  shop.kind = kind;
  shell.left = 'shop';
  shell.dialogNpc = undefined;
  shell.invOpen = true;
  shell.refresh();
}

/** Legendary things aren't sold, but for one that the smith finds in his drawer. */
function newStock(kind: ShopKind, level: number, cls: string): RpgItem[] {
  const roll = (count: number, luck: number): RpgItem[] =>
    Array.from({ length: count }, () => rollItem(level, { cls, luck }));
  // Ten items with good luck. One of rarity 3 is rolled once more without the luck, and that
  // result is taken as it comes, so rarity 3 can still turn up, but seldom.
  if (kind === 'smith') return roll(10, 1.4).map(item => (item.rarity === 3 ? rollItem(level, { cls }) : item));
  // The filter comes after the roll, so a shop has five items at most and fewer if some are too
  // rare. Of the other kinds, food has only its fixed goods.
  return kind === 'shop' ? roll(5, 0.8).filter(({ rarity }) => rarity < 3) : [];
}

export function renderShop(shell: UiShell): void {
  const { game, leftEl, shop } = shell;
  const { hero } = game;
  if (!hero) return;
  const { goods, name, sign } = shops[shop.kind];
  // The index is put into the cell before the list is split, because `itemAt` reads it as a place
  // in the whole stock. If the second of three items was sold by the hero, the first grid has
  // cells 0 and 2, and the lower one has cell 1.
  const cells = shop.stock.map((item, i) => [isSold(item), stockCell(hero, item, i)] as const);
  const own = cells.flatMap(([isOwn, html]) => (isOwn ? [] : [html]));
  const sold = cells.flatMap(([isOwn, html]) => (isOwn ? [html] : []));
  const body = `<p class="rpg-gold">${htmlText('Seu ouro')}: <b>🪙 ${hero.gold}</b></p>
    ${grid(goods.map(id => goodCell(shell, hero, id)))}${grid(own)}
    ${sold.length > 0 ? `<h4>${htmlText('Vendido por engano?')}</h4>${grid(sold)}` : ''}`;
  writeWindow(shell, leftEl, `${sign} ${htmlText(name)}`, body);
}

function grid(cells: readonly string[]): string {
  return cells.length > 0 ? `<div class="rpg-cells rpg-goods" style="--columns:5">${cells.join('')}</div>` : '';
}

/**
 * A price is marked only when it is above the gold: with 50 gold, 50 is fine and 51 is marked.
 */
function priceHtml({ gold }: RpgHero, price: number): string {
  return `<small class="price ${price > gold ? 'bad' : ''}">${price}</small>`;
}

function stockCell(hero: RpgHero, item: RpgItem, i: number): string {
  return cellHtml(hero, 'stock', i, item, { below: priceHtml(hero, stockPrice(item)), showsCount: true });
}

/**
 * These goods aren't in the stock and have no index there, so the button carries the id in
 * `data-good` instead of a place in `data-cell`. An id that the design doesn't know gives no
 * button.
 */
function goodCell({ game }: UiShell, hero: RpgHero, id: string): string {
  const good = entryOf(game.design.consumables, id);
  if (!good) return '';
  return `<button type="button" class="rpg-cell" data-good="${id}" data-again aria-label="${htmlText(good.name)}">
    ${rpgIconHtml(good.icon)}${priceHtml(hero, good.price ?? 0)}</button>`;
}
