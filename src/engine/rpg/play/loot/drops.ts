// What monsters leave, and what lies on the ground.
import { randomInt, randomRange } from '../../../base/chance';
import type { Quest } from '../../data/design';
import { makeConsumable, type RpgItem, rollItem } from '../../data/items';
import { sound } from '../effects';
import { difficultyOf, type RpgGame, type RpgLoot } from '../game';
import type { RpgUnit, Spot } from '../unit';
import { after } from '../waits';
import { landing } from './landing';

interface Found {
  readonly item?: RpgItem;
  readonly gold?: number;
  /** The quest item that it counts for. */
  readonly quest?: string;
}

/** What kinds of monsters leave: chances, how much luck and gold they bring, and how good each thing is at least. */
const drops = {
  usual: { luck: 1, gold: 1, goldChance: 0.45, potionChance: 0.1, questChance: 0.3, rarities: [0] },
  champion: { luck: 2.5, gold: 3, goldChance: 0.45, potionChance: 0.1, questChance: 0.3, rarities: [1] },
  boss: { luck: 6, gold: 12, goldChance: 1, potionChance: 1, questChance: 1, rarities: [2, 1, 1, 1] },
} as const;

const itemChance = 0.11;
const scrollChance = 0.025;
const lifeShare = 0.6;

/** Seconds for which it hops: nobody picks it up by himself before he has seen it. */
export const hopTime = 0.25;

export function dropLoot(game: RpgGame, unit: RpgUnit): void {
  const kind = unit.boss ? 'boss' : unit.champion ? 'champion' : 'usual';
  const { gold, goldChance, luck, potionChance, questChance, rarities } = drops[kind];
  const { design, hero, stats } = game;
  const drop = (found: Found): void => addLoot(game, scatter(game, unit), { ...found, from: { x: unit.x, z: unit.z } });

  if (isLucky(goldChance)) {
    const worth = unit.lvl * randomRange(2, 7) * gold;
    drop({ gold: Math.max(1, Math.round(worth * difficultyOf(game).gold * (1 + stats.gold))) });
  }
  if (isLucky(potionChance)) drop({ item: makeConsumable(isLucky(lifeShare) ? 'pocao_vida' : 'pocao_mana') });
  if (isLucky(scrollChance)) drop({ item: makeConsumable('portal') });

  let count = unit.boss ? randomInt(2, rarities.length) : 1;
  if (kind === 'usual' && !isLucky(itemChance)) count = 0;
  const options = { luck: luck * (1 + stats.gold / 2), ...(hero && { cls: hero.cls }) };
  for (const minRarity of rarities.slice(0, count)) drop({ item: rollItem(unit.lvl, { ...options, minRarity }) });

  for (const quest of design.quests) {
    if (!isWanted(game, quest, unit.mobId) || !isLucky(questChance)) continue;
    const { target } = quest.goal;
    drop({ item: makeConsumable(target), quest: target });
  }
}

function isLucky(chance: number): boolean {
  return Math.random() < chance;
}

/** Somewhere round the fallen. */
function scatter(game: RpgGame, unit: RpgUnit): Spot {
  const angle = randomRange(0, 2 * Math.PI);
  const distance = randomRange(0.4, 1.4);
  return landing(game, unit, unit.x + Math.cos(angle) * distance, unit.z + Math.sin(angle) * distance);
}

/** Whether this monster carries what the quest collects, and there isn't enough of it yet. What lies about counts. */
function isWanted({ hero, loot }: RpgGame, { goal, id }: Quest, mobId: string): boolean {
  const known = hero?.quests[id];
  if (goal.type !== 'collect' || known?.s !== 'active' || !goal.from?.includes(mobId)) return false;
  const lying = loot.filter(({ quest }) => quest === goal.target).length;
  return known.n + lying < (goal.n ?? 1);
}

/** It hops there from another place, if one is given. */
export function addLoot(
  game: RpgGame,
  { x, z }: Readonly<Spot>,
  { item, gold = 0, quest, from = { x, z } }: Found & { readonly from?: Readonly<Spot> },
): void {
  if (item) ring(game, item.rarity);
  game.loot.push({ x, z, item, gold, quest, from, t: 0 });
}

/** Blue rings like a glass, gold like two, orange like a chord before which all else steps back. */
function ring(game: RpgGame, rarity: number): void {
  // Of what falls together, only the best is heard.
  if (rarity === 0 || game.loot.some(({ item, t }) => t === 0 && item && item.rarity >= rarity)) return;
  if (rarity === 3) {
    game.host.duck('loot', 0.6);
    sound(game, 'rpg_legendary', 'crystal');
    return;
  }
  sound(game, 'rpg_rare', 'crystal');
  if (rarity === 2) after(game, 0.12, () => sound(game, 'rpg_rare', 'crystal', { pitch: 1.26 }));
}

export function removeLoot({ loot }: RpgGame, gone: RpgLoot): void {
  const place = loot.indexOf(gone);
  if (place >= 0) loot.splice(place, 1);
}
