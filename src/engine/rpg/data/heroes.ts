// The player's heroes: where they are kept, and what they know.
import { isRecord } from '../../base/records';
import { type Attribute, type Damage, type EquipSlot, entryOf, rpgData } from './design';
import { makeBaseItem, makeConsumable, type RpgItem } from './items';
import { readHero } from './readHero';
import { loadRpgStored, saveRpgStored } from './storage';
import { equipSlots } from './tables';

export type QuestState = 'locked' | 'available' | 'active' | 'ready' | 'done';

export interface LyingItem {
  readonly x: number;
  readonly z: number;
  readonly gold: number;
  readonly item: RpgItem | undefined;
}

/** As it is stored: names of fields may never change. */
export interface RpgHero {
  readonly id: string;
  readonly name: string;
  readonly cls: string;
  level: number;
  xp: number;
  gold: number;
  /** The attribute points that the player has spent. */
  readonly add: Record<Attribute, number>;
  statPts: number;
  skillPts: number;
  /** The learnt rank of each skill. */
  readonly ranks: Record<string, number>;
  /** The skill on the right mouse button. */
  rmb: string;
  /** The skills that the player has put on the number keys. */
  bar?: readonly string[];
  readonly equip: Partial<Record<EquipSlot, RpgItem | null>>;
  /** Cells, row by row. */
  readonly inv: (RpgItem | null)[];
  readonly stash: (RpgItem | null)[];
  /** Potions of life, and of the class's resource. */
  readonly belt: { hp: number; mp: number };
  /** Of the town portal. */
  scrolls: number;
  quests: Record<string, { s: QuestState; n: number }>;
  /** The names of the travel points that are known. */
  readonly wps: string[];
  /** In the level `where`; [0, 0] for its start. */
  pos: [x: number, z: number];
  where?: string;
  /** Which of the difficulties. */
  diff: number;
  /** Of the level `vale`, in old saves. */
  explored: string;
  exploredW?: number;
  /** What has been seen of each level: the width of its map, and its cells as `encodeBits` packs them. */
  fog?: Record<string, { w: number; b: string }>;
  dungeons?: Record<string, { done?: boolean; chest?: boolean }>;
  /** What was left lying in each level. */
  ground?: Record<string, readonly LyingItem[]>;
  kills: number;
  deaths: number;
  /** Seconds played. */
  time: number;
  ally: boolean;
  ended: boolean;
  /** The ending has been reached, and the player hasn't chosen yet how to go on. */
  endingDue?: boolean;
  introSeen: boolean;
  created: number;
  /** When it was saved, in milliseconds; by that a tab sees whether it was the last to save it. */
  last: number;
}

/** What a hero can do, by class, points and equipment. Shares are parts of 1. */
export interface HeroStats extends Record<Attribute, number> {
  maxHp: number;
  maxRes: number;
  armor: number;
  /** Of the weapon. */
  dmg: Damage;
  dmgPct: number;
  crit: number;
  /** Attack speed. */
  ias: number;
  leech: number;
  /** Running speed. */
  ms: number;
  /** Life a second. */
  regen: number;
  gold: number;
  /** Ranks that all learnt skills have more. */
  skill: number;
  /** More damage against the undead. */
  undead: number;
}

const noBonus = { dmg: 0, armor: 0 };
const heroesKey = 'rpg.heroes';
const barLength = 4;

/** Those that can be played. */
export function loadHeroes(): RpgHero[] {
  return storedHeroes().flatMap(stored => {
    if (!isRecord(stored) || typeof stored.id !== 'string' || typeof stored.cls !== 'string') return [];
    return entryOf(rpgData?.classes, stored.cls) ? readHero(stored, newHero('', stored.cls)) : [];
  });
}

/** All that is kept, also what nobody can play with now: it must survive the others' saves. */
function storedHeroes(): unknown[] {
  const stored = loadRpgStored<unknown>(heroesKey, []);
  return Array.isArray(stored) ? stored : [];
}

function isHeroOf(id: string): (stored: unknown) => boolean {
  return stored => isRecord(stored) && stored.id === id;
}

/** Tells whether he is kept. Where another tab has played on with him, what he did there counts. */
export function saveHero(hero: RpgHero): boolean {
  const heroes = storedHeroes();
  const place = heroes.findIndex(isHeroOf(hero.id));
  const known = heroes[place];
  if (isRecord(known) && typeof known.last === 'number' && known.last !== hero.last) return false;
  hero.last = Date.now();
  heroes[place < 0 ? heroes.length : place] = hero;
  saveRpgStored(heroesKey, heroes);
  return true;
}

export function deleteHero(id: string): void {
  const isGone = isHeroOf(id);
  saveRpgStored(
    heroesKey,
    storedHeroes().filter(stored => !isGone(stored)),
  );
}

/** Somebody new, with what his class begins with. He is kept from his first save on. */
export function newHero(name: string, cls: string): RpgHero {
  const rules = rpgData?.rules;
  const heroClass = entryOf(rpgData?.classes, cls);
  const [first = ''] = heroClass?.skills ?? [];
  const cells = (columns = 0, rows = 0): null[] => Array.from({ length: columns * rows }, () => null);
  const now = Date.now();
  const hero: RpgHero = {
    id: now.toString(36),
    name,
    cls,
    level: 1,
    xp: 0,
    gold: 30,
    add: { for: 0, des: 0, vit: 0, ene: 0 },
    statPts: 0,
    skillPts: 0,
    ranks: { [first]: 1 },
    rmb: first,
    equip: heroClass ? { arma: makeBaseItem(heroClass.start, 1) } : {},
    inv: cells(rules?.invCols, rules?.invRows),
    stash: cells(rules?.stashCols, rules?.stashRows),
    belt: { hp: 3, mp: 2 },
    scrolls: 1,
    quests: {},
    wps: [],
    pos: [0, 0],
    diff: 0,
    explored: '',
    kills: 0,
    deaths: 0,
    time: 0,
    ally: false,
    ended: false,
    introSeen: false,
    created: now,
    last: now,
  };
  hero.inv[0] = makeConsumable('queijo', 3);
  return hero;
}

const unarmed: Damage = [1, 3];
const fastest = 0.6;

/** What follows from class, points and equipment. What is worn above the hero's level counts for nothing. */
export function heroStats(hero: RpgHero, bonus: { readonly dmg: number; readonly armor: number } = noBonus): HeroStats {
  const sums: Record<string, number> = {};
  const add = (stat: string, value: number): void => {
    sums[stat] = (sums[stat] ?? 0) + value;
  };
  const sum = (stat: string): number => sums[stat] ?? 0;
  let worn = 0;
  let dmg = unarmed;
  let undead = 0;
  for (const slot of equipSlots) {
    const item = hero.equip[slot];
    if (!item || item.req > hero.level) continue;
    for (const [stat, value] of Object.entries(item.stats)) add(stat, value);
    worn += item.armor ?? 0;
    if (slot !== 'arma' || !item.dmg) continue;
    const base = entryOf(rpgData?.weapons, item.base);
    dmg = item.dmg;
    undead = base?.undead ?? 0;
    add('ias', base?.speed ?? 0);
  }
  const cls = entryOf(rpgData?.classes, hero.cls);
  const of = (attribute: Attribute): number => (cls?.base[attribute] ?? 0) + hero.add[attribute] + sum(attribute);
  const attributes = { for: of('for'), des: of('des'), vit: of('vit'), ene: of('ene') };
  const { ene, des, vit } = attributes;
  const { max = 0, regen = 0 } = cls?.resource ?? {};
  const grown = regen > 0 ? 1.6 * ene + 2 * (hero.level - 1) : 0;
  return {
    ...attributes,
    maxHp: Math.round((cls?.hp ?? 0) + 3.2 * vit + (hero.level - 1) * (cls?.hpLvl ?? 0) + sum('hp')),
    maxRes: Math.round(max + grown + sum('res')),
    armor: Math.round((worn + des / 3 + sum('armor')) * (1 + bonus.armor)),
    dmg,
    dmgPct: sum('dmgPct') + attributes[cls?.main ?? 'for'] / 100 + bonus.dmg,
    crit: 0.05 + sum('crit') + des / 900,
    ias: sum('ias'),
    leech: sum('leech'),
    ms: Math.min(fastest, sum('ms')),
    regen: sum('regen') + vit / 40,
    gold: sum('gold'),
    skill: sum('skill'),
    undead,
  };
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
