// Whether an item would serve the hero better than what he wears. Rules: no page.
import { entryOf, rpgData } from '../../data/design';
import { type HeroStats, heroStats, type RpgHero } from '../../data/heroes';
import { itemBase, type RpgItem } from '../../data/items';

export function suitsClass(cls: string, item: RpgItem): boolean {
  return itemBase(item)?.cls?.includes(cls) ?? true;
}

/** Whether he can wear it now. */
export function canWear(hero: RpgHero, item: RpgItem): boolean {
  return item.slot !== undefined && item.req <= hero.level && suitsClass(hero.cls, item);
}

/** So much better an item has to be before anybody is told: below that it is a matter of taste. */
const clearly = 0.04;

/** Whoever changes misses what he has lost more than he enjoys what he has won. */
const regret = 1.5;

export function isBetter(hero: RpgHero, item: RpgItem): boolean {
  const { slot } = item;
  if (!slot || !canWear(hero, item)) return false;
  if (!hero.equip[slot]) return true;
  const now = powersOf(hero);
  const gains = powersOf(wearing(hero, item)).map((power, i) => Math.log(power / (now[i] ?? power)));
  return gains.reduce((sum, gain) => sum + (gain < 0 ? regret * gain : gain), 0) > clearly;
}

/** What would follow from changing to it: life and armour by number, damage in percent. */
export function changeBy(hero: RpgHero, item: RpgItem): { life: number; damage: number; armor: number } {
  const [now, then] = [heroStats(hero), heroStats(wearing(hero, item))];
  return {
    life: then.maxHp - now.maxHp,
    damage: Math.round(100 * (strengthOf(hero, then) / strengthOf(hero, now) - 1)),
    armor: then.armor - now.armor,
  };
}

function wearing(hero: RpgHero, item: RpgItem): RpgHero {
  return item.slot ? { ...hero, equip: { ...hero.equip, [item.slot]: item } } : hero;
}

/** What is healed counts as life for the seconds that a usual fight takes. */
const fight = 10;

/** How hard the hero strikes, how long he stands, and whatever else helps him a little. */
function powersOf(hero: RpgHero): readonly [strength: number, life: number, rest: number] {
  const stats = heroStats(hero);
  const { armor, gold, leech, maxHp, maxRes, ms, regen, skill, undead } = stats;
  const strength = strengthOf(hero, stats);
  const life = (maxHp + fight * (regen + leech * strength)) * (1 + armor / (40 + 12 * hero.level));
  return [strength, life, 1 + 0.1 * skill + 0.3 * ms + 0.1 * gold + 0.15 * undead + maxRes / 1000];
}

/** His damage a second, more or less. Half of it comes from skills, which attack speed doesn't quicken. */
function strengthOf({ cls }: RpgHero, { crit, dmg, dmgPct, ias }: HeroStats): number {
  const [usual = ''] = entryOf(rpgData?.classes, cls)?.skills ?? [];
  const own = entryOf(rpgData?.skills, usual)?.dmg ?? [0, 0];
  return (own[0] + own[1] + dmg[0] + dmg[1]) * (1 + dmgPct) * (1 + 0.6 * crit) * (1 + ias / 2);
}

/** How many better things lie in the bag that the player hasn't seen there yet. */
export function countNewItems(hero: RpgHero): number {
  return hero.inv.filter(item => item && !item.seen && isBetter(hero, item)).length;
}
