// The three kinds of pets, what they like, and which of them waits in which zone.
import { emptyTable } from '../../base/records';
import { goodIcon } from '../core/catalog/goods';
import type { BagItem } from '../core/save/state';
import type { Zone } from '../world/terrain/zone';
import { cellHash } from '../world/terrain/zoneRules';

export interface PetKind {
  readonly name: string;
  readonly icon: string;
  /** What tames it. */
  readonly foods: readonly string[];
  /** What the farmer has of it: goes on after "Ele". */
  readonly perk: string;
}

// biome-ignore format: one kind a line
export const petKinds: Readonly<Record<string, PetKind | undefined>> = Object.assign(emptyTable<PetKind>(), {
  cao:    { name: 'Cachorro', icon: '🐕', foods: ['ovo', 'pao'],      perk: 'pega o que está pronto perto de você e traz vacas perdidas' },
  gato:   { name: 'Gato',     icon: '🐈', foods: ['leite', 'queijo'], perk: 'caça pragas (ratos e gafanhotos)' },
  cavalo: { name: 'Cavalo',   icon: '🐴', foods: ['maca', 'laranja'], perk: 'você monta e anda 1,6× mais rápido' },
});

export const horseKind = 'cavalo';

const salt = { stray: 21, kind: 22 };
const chance = 0.4;
const strayKinds = ['cao', 'gato', horseKind];

/** The pet that waits in a zone, if there is one. */
export function strayKindOf({ i, j, key, sea, shoal, island }: Zone): string | undefined {
  if (key === '0,0' || sea || (shoal && !island) || cellHash(i, j, salt.stray) > chance) return undefined;
  return strayKinds[Math.floor(strayKinds.length * cellHash(i, j, salt.kind))];
}

export function foodIcons({ foods }: PetKind, between: string): string {
  return foods.map(goodIcon).join(between);
}

/** Where in a bag the first thing is that the pet likes; −1 without any. */
export function likedFood(bag: readonly BagItem[], type: string): number {
  const foods = petKinds[type]?.foods;
  return foods ? bag.findIndex(({ g }) => foods.includes(g)) : -1;
}

/** Whether a pet of that kind may go with the farmer, and into his house. A save may hold some that this version doesn't know. */
export function isCompanionable(type = ''): boolean {
  return type !== horseKind && petKinds[type] !== undefined;
}

/** The companion, or −1 for none. */
export function companionOf(pets: readonly string[], active: number): number {
  if (active < 0 || isCompanionable(pets[active])) return active;
  return pets.findIndex(isCompanionable);
}
