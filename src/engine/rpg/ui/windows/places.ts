// Where items lie in the windows: each has a cell, which says by its data what it holds.
import { escapeHtml } from '../../../base/html';
import { type EquipSlot, entryOf } from '../../data/design';
import type { RpgHero } from '../../data/heroes';
import { itemIcon, itemName, type RpgItem } from '../../data/items';
import { rpgIconHtml } from '../../data/pictures';
import type { UiShell } from '../shell';
import { canWear, isBetter } from './compare';

export type ItemPlace = 'bag' | 'worn' | 'stash' | 'stock';

/** What a cell's `data-cell` says. */
export interface CellPlace {
  readonly place: ItemPlace;
  /** The cell's number, or the slot's name. */
  readonly key: string;
}

export function placeOf(cell: HTMLElement): CellPlace {
  const [place = 'bag', key = ''] = (cell.dataset.cell ?? '').split(' ');
  return { place: place as ItemPlace, key };
}

export function itemAt({ game: { hero }, shop }: UiShell, { key, place }: CellPlace): RpgItem | undefined {
  if (!hero) return undefined;
  if (place === 'worn') return entryOf(hero.equip, key as EquipSlot) ?? undefined;
  const list = { bag: hero.inv, stash: hero.stash, stock: shop.stock }[place];
  return list[Number(key)] ?? undefined;
}

export interface CellLook {
  /** What an empty one shows. */
  readonly empty?: string;
  /** What stands below the picture; markup. */
  readonly below?: string;
  readonly classes?: string;
  readonly showsCount?: boolean;
}

/** Markup. What is better than what the hero wears has an arrow; what he can't wear is pale. */
export function cellHtml(
  hero: RpgHero,
  place: ItemPlace,
  key: string | number,
  item: RpgItem | null | undefined,
  { below = '', classes = '', empty = '', showsCount = false }: CellLook = {},
): string {
  const start = `<button type="button" data-cell="${place} ${key}" class="rpg-cell ${classes}`;
  if (!item) return `${start}">${empty}</button>`;
  const { kind, n = 1, rarity } = item;
  const isUseless = place !== 'worn' && kind === 'equip' && !canWear(hero, item);
  const mark = isUseless ? 'useless' : place !== 'worn' && isBetter(hero, item) ? 'better' : '';
  const count = showsCount && n > 1 ? `<b>${n}</b>` : '';
  return `${start} r${rarity} ${mark}" aria-label="${escapeHtml(itemName(item))}">${rpgIconHtml(itemIcon(item))}${count}${below}</button>`;
}
