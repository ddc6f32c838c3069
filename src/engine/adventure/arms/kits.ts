// The player's tools: which of them he owns, what they are called, and which one he holds.
import type { ComponentRecord } from '../../level/definition';
import type { Engine } from '../../run/engine';
import type { Kit } from './arms';

/** A tool as the bar on the screen shows it. */
export interface ToolSlot {
  readonly id: Kit;
  /** The number key that takes it. */
  readonly key: string;
  /** A source text. */
  readonly name: string;
  /** The key of its picture. */
  readonly icon: string;
}

export interface Weapon {
  /** A source text. */
  readonly name: string;
  readonly icon: string;
  /** Its name in the heroine's pictures. */
  readonly sprite: string;
  /** Factors on what a blow does, and on how far it reaches. */
  readonly damage: number;
  readonly reach: number;
  readonly color: string;
}

/** By weapon level. */
export const weapons = [
  { name: 'Graveto', icon: 'poder_graveto', sprite: 'stick', damage: 1, reach: 1, color: '#fff4c8' },
  { name: 'Espada de madeira', icon: 'poder_espada1', sprite: 'sword1', damage: 1.6, reach: 1.12, color: '#ffe0a8' },
  { name: 'Espada de ferro', icon: 'poder_espada2', sprite: 'sword2', damage: 2.4, reach: 1.24, color: '#e8f0ff' },
  { name: 'Espada de cristal', icon: 'poder_espada3', sprite: 'sword3', damage: 3.5, reach: 1.36, color: '#a8e8ff' },
] as const satisfies readonly Weapon[];

/** In the order of their keys. */
const kits: readonly Kit[] = ['weapon', 'broom', 'water', 'shot'];

const givenBy: readonly (readonly [item: string, kit: Kit])[] = [
  ['graveto', 'weapon'],
  ['arma', 'weapon'],
  ['vassoura', 'broom'],
  ['mochila', 'water'],
  ['tiro', 'shot'],
];

const otherLooks = {
  broom: { name: 'Vassoura', icon: 'poder_vassoura' },
  water: { name: 'Mochila de água', icon: 'poder_mochila' },
  shot: { name: 'Tiro mágico', icon: 'poder_tiro' },
};

/** The first of the number keys that take a tool. */
const firstKey = 5;

/** What can be owned, made once: it is asked for in every frame. */
const kitSets = Array.from({ length: 1 << kits.length }, (_, set) => kits.filter((_, i) => set & (1 << i)));
const slotSets = new Map<string, readonly ToolSlot[]>();

/** In the order of their keys. */
export function ownedTools(engine: Engine): readonly Kit[] {
  return kitSets[ownedSet(engine)] ?? [];
}

/** 0 is the stick, 1 to 3 are the swords. */
export function weaponLevel({ rules }: Engine): number {
  return Math.min(weapons.length - 1, Math.max(0, Math.floor(rules.count('arma'))));
}

export function currentWeapon(engine: Engine): Weapon {
  return weapons[weaponLevel(engine)] ?? weapons[0];
}

/** The player's tools as the bar on the screen shows them. The list stays the same one until they change. */
export function toolSlots(engine: Engine): readonly ToolSlot[] {
  const owned = ownedSet(engine);
  const weapon = currentWeapon(engine);
  const known = slotSets.get(weapon.sprite + owned);
  if (known) return known;
  const slots = ownedTools(engine).map((id, i) => {
    const { icon, name } = id === 'weapon' ? weapon : otherLooks[id];
    return { id, key: String(firstKey + i), name, icon };
  });
  slotSets.set(weapon.sprite + owned, slots);
  return slots;
}

/** Takes another of the player's tools into the hand. */
export function selectTool(engine: Engine, kit: Kit): void {
  const { arms, sfx } = engine;
  if (kit === arms.kit || !ownedTools(engine).includes(kit)) return;
  arms.kit = kit;
  sfx.play('ui_move');
}

/** Puts a tool into the empty hand; without the one that was held, the first. False when the player has none. */
export function holdOwned(engine: Engine): boolean {
  const { arms } = engine;
  const owned = ownedTools(engine);
  const [first] = owned;
  if (first && !owned.includes(arms.kit)) arms.kit = first;
  return first !== undefined;
}

/** The tool in the heroine's hand, by the name in her pictures. */
export function toolSprite(engine: Engine): string | undefined {
  if (!holdOwned(engine)) return undefined;
  const { kit } = engine.arms;
  return kit === 'broom' || kit === 'water' ? kit : currentWeapon(engine).sprite;
}

/** Whether the tool in the player's hand is one to turn around with. */
export function spins({ arms }: Engine, combat: ComponentRecord): boolean {
  return combat.spin !== false && (arms.kit === 'weapon' || arms.kit === 'broom');
}

/** A bit for each of the kits. */
function ownedSet({ rules }: Engine): number {
  let set = 0;
  for (const [item, kit] of givenBy) if (rules.count(item) > 0) set |= 1 << kits.indexOf(kit);
  return set;
}
