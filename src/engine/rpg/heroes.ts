// The player's heroes: where they are kept, and what they know.
import { isRecord } from '../base/records';
import { entryOf, rpgData } from './design';
import { loadRpgStored, saveRpgStored } from './storage';

export interface RpgHero {
  readonly id: string;
  readonly cls: string;
  /** The learnt rank of each skill. */
  readonly ranks: Record<string, number>;
  /** The skills that the player has put on the number keys. */
  bar?: readonly string[];
  /** When it was saved, in milliseconds. */
  last: number;
}

const heroesKey = 'rpg.heroes';
const barLength = 4;

export function loadHeroes(): RpgHero[] {
  const stored = loadRpgStored<unknown>(heroesKey, []);
  return Array.isArray(stored) ? stored.filter(isHero) : [];
}

function isHero(value: unknown): value is RpgHero {
  return isRecord(value) && typeof value.id === 'string';
}

export function saveHero(hero: RpgHero): void {
  hero.last = Date.now();
  const heroes = loadHeroes();
  const place = heroes.findIndex(({ id }) => id === hero.id);
  heroes[place < 0 ? heroes.length : place] = hero;
  saveRpgStored(heroesKey, heroes);
}

export function deleteHero(id: string): void {
  saveRpgStored(
    heroesKey,
    loadHeroes().filter(hero => hero.id !== id),
  );
}

/** The skills on the number keys: the player's own choice, then what the class has besides its usual attack. */
export function skillBar({ bar = [], cls }: RpgHero): string[] {
  const skills = entryOf(rpgData?.classes, cls)?.skills ?? [];
  const chosen = bar.filter(skill => skills.includes(skill));
  return [...new Set([...chosen, ...skills.slice(1)])].slice(0, barLength);
}

/** The experience that leads from this level to the next. */
export function xpForLevel(level: number): number {
  return Math.round(70 * level ** 1.65);
}

/** Only what is learnt gains by what the hero wears. */
export function skillRank({ ranks }: RpgHero, stats: { readonly skill: number }, skill: string): number {
  const rank = entryOf(ranks, skill) ?? 0;
  return rank > 0 ? rank + stats.skill : 0;
}
