// Who the player can be, and what it takes.
import { emptyTable } from '../../base/records';

export interface CharacterSkin {
  readonly id: string;
  readonly name: string;
  readonly icon: string;
  /** Coins; 0 is free. */
  readonly price: number;
  /** How many zones have to be bought before. */
  readonly zones: number;
}

export const defaultSkin = 'lunavi';

const rows: readonly (readonly [id: string, name: string, icon: string, price: number, zones: number])[] = [
  [defaultSkin, 'Fazendeira', '👩‍🌾', 0, 0],
  ['bi_farmer', 'Fazendeiro', '👨‍🌾', 500, 0],
  ['bi_farmer-woman', 'Fazendeira do campo', '👒', 1500, 1],
  ['bi_rancher', 'Rancheiro', '🤠', 6000, 3],
  ['bi_milkmaid', 'Leiteira', '🥛', 10000, 5],
  ['bi_shepherd', 'Pastor', '🐑', 15000, 7],
  ['bi_beekeeper', 'Apicultor', '🐝', 25000, 9],
  ['bi_farm-kid', 'Criança da fazenda', '🧒', 40000, 12],
  ['bi_grandma', 'Vovó', '👵', 60000, 15],
  ['bi_grandpa', 'Vovô', '👴', 60000, 15],
];

/** In the order in which they are offered. */
export const characterSkins: Readonly<Record<string, CharacterSkin | undefined>> = Object.assign(
  emptyTable<CharacterSkin>(),
  Object.fromEntries(rows.map(([id, name, icon, price, zones]) => [id, { id, name, icon, price, zones }])),
);
