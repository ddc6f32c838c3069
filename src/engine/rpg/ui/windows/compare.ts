// Whether an item would serve the hero better than what he wears. Rules: no page.
import { entryOf, rpgData } from '../../data/design';
import { heroStats, type RpgHero } from '../../data/heroes';
import { itemBase, type RpgItem } from '../../data/items';

export function suitsClass(cls: string, item: RpgItem): boolean {
  return itemBase(item)?.cls?.includes(cls) ?? true;
}

/** So much better an item has to be before anybody is told: below that it is a matter of taste. */
const clearly = 1.02;

export function isBetter(hero: RpgHero, item: RpgItem): boolean {
  const { slot } = item;
  if (!slot || item.req > hero.level || !suitsClass(hero.cls, item)) return false;
  if (!hero.equip[slot]) return true;
  return worthOf({ ...hero, equip: { ...hero.equip, [slot]: item } }) > clearly * worthOf(hero);
}

/** What is healed counts as life for the seconds that a usual fight takes. */
const fight = 10;

/** How hard the hero strikes, times how long he stands, with a little for whatever else helps him. */
function worthOf(hero: RpgHero): number {
  const { armor, crit, dmg, dmgPct, gold, ias, leech, maxHp, maxRes, ms, regen, skill, undead } = heroStats(hero);
  const [usual = ''] = entryOf(rpgData?.classes, hero.cls)?.skills ?? [];
  const own = entryOf(rpgData?.skills, usual)?.dmg ?? [0, 0];
  const strength = (own[0] + own[1] + dmg[0] + dmg[1]) * (1 + dmgPct) * (1 + 0.6 * crit) * (1 + ias);
  const life = (maxHp + fight * (regen + leech * strength)) * (1 + armor / (40 + 12 * hero.level));
  return strength * life * (1 + 0.1 * skill + 0.3 * ms + 0.1 * gold + 0.15 * undead + maxRes / 1000);
}

/** How many better things lie in the bag that the player hasn't seen there yet. */
export function countNewItems(hero: RpgHero): number {
  return hero.inv.filter(item => item && !item.seen && isBetter(hero, item)).length;
}
