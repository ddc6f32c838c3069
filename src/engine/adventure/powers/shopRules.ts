// What a shop has for sale, and what of it the player may buy.
import { translate } from '../../base/language';
import type { CarriedRecord } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';
import type { ShopCard } from '../../ui/powersBar';

/** An entry of a villager's `shop`. */
export interface Offer {
  readonly item: string;
  /** There for a sword: the weapon level that it gives. */
  readonly level: number | undefined;
  /** How many the player may own. */
  readonly max: number;
  /** An item that must be owned first. */
  readonly needs: string;
  /** Stars that must have been found. */
  readonly stars: number;
  readonly price: number;
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
}

/** What the player has when he looks at the shop. */
export interface Customer {
  readonly count: (item: string) => number;
  readonly weaponLevel: number;
  readonly stars: number;
  /** What the shop calls an item, as a source text. */
  readonly nameOf?: (item: string) => string | undefined;
}

const needsPower = 'precisa de outro poder';

/** Without an item to sell it is none. */
export function readOffer(entry: CarriedRecord): Offer[] {
  const item = textOf(entry, 'id');
  if (!item) return [];
  const offer = {
    item,
    level: typeof entry.level === 'number' ? numberOf(entry, 'level', 1) : undefined,
    max: numberOf(entry, 'max', 1),
    needs: textOf(entry, 'needs'),
    stars: numberOf(entry, 'stars', 0),
    price: Math.max(0, numberOf(entry, 'price', 0)),
    name: textOf(entry, 'name', item),
    desc: textOf(entry, 'desc'),
    icon: textOf(entry, 'icon'),
  };
  return [offer];
}

/** The offer as the shop shows it. */
export function shopCard(offer: Offer, customer: Customer): ShopCard {
  const { desc, icon, item, level, name, price } = offer;
  const missing = missingFor(offer, customer);
  const power = missing === needsPower ? customer.nameOf?.(offer.needs) : undefined;
  return {
    id: level === undefined ? item : `${item}:${level}`,
    name,
    desc,
    icon,
    price,
    owned: isOwned(offer, customer),
    locked: missing && translate(missing, { n: offer.stars }) + (power ? `: ${translate(power)}` : ''),
  };
}

function isOwned({ item, level, max }: Offer, { count, weaponLevel }: Customer): boolean {
  return level === undefined ? count(item) >= max : weaponLevel >= level;
}

/** What the player lacks beside coins, as a source text. */
function missingFor({ level, needs, stars }: Offer, customer: Customer): string | undefined {
  if (level !== undefined && level - 1 > customer.weaponLevel) return 'compre a anterior';
  if (needs && customer.count(needs) === 0) return needsPower;
  return stars > customer.stars ? '{n} estrelas' : undefined;
}
