// What every role-playing game of the engine shares: its names, its colours, and how its sheets are cut.
import type { Attribute, Element, EquipSlot } from './design';

/** A sheet has square cells in so many columns and rows. */
export const rpgSheetColumns = 29;
export const rpgSheetRows = 4;

export const rpgClips = {
  // first cell, cells, cells a second
  idle: [0, 6, 6],
  run: [6, 8, 12],
  fight: [14, 6, 16],
  death: [20, 9, 12],
} as const;

/** As they are shown. */
export const equipSlots: readonly EquipSlot[] = ['arma', 'cabeca', 'corpo', 'maos', 'pes', 'anel', 'amuleto'];

export const equipSlotNames: Readonly<Record<EquipSlot, string>> = {
  arma: 'Arma',
  cabeca: 'Cabeça',
  corpo: 'Corpo',
  maos: 'Mãos',
  pes: 'Pés',
  anel: 'Anel',
  amuleto: 'Amuleto',
};

export const attributeNames: Readonly<Record<Attribute, string>> = {
  for: 'Força',
  des: 'Destreza',
  vit: 'Vitalidade',
  ene: 'Energia',
};

export const attributeHelp: Readonly<Record<Attribute, string>> = {
  for: 'Dano corpo a corpo (Cavaleiro)',
  des: 'Dano com arco, armadura e crítico',
  vit: 'Vida',
  ene: 'Recurso e dano das magias',
};

/** Of the damage's numbers. */
export const elementColors: Readonly<Record<Element, string>> = {
  fisico: '#ffffff',
  fogo: '#ff8a3a',
  gelo: '#8ad8ff',
  raio: '#9ac4ff',
  veneno: '#7ae04a',
  sombra: '#c070ff',
  osso: '#ece4d0',
  sagrado: '#ffe27a',
};

/** By rarity, from 0 to 3. */
export const rarityColors = ['#e8e2d4', '#6a8cff', '#ffd84a', '#ff8a2a'] as const;
export const rarityNames = ['Comum', 'Mágico', 'Raro', 'Lendário'] as const;

/** A rare item is called by one word of each list. */
// biome-ignore format: a list of words
export const rareNameFirst = [
  'Garra', 'Presa', 'Sombra', 'Brasa', 'Trovão', 'Espinho', 'Lua', 'Raiz', 'Cinza', 'Bigode',
] as const;
// biome-ignore format: a list of words
export const rareNameSecond = [
  'Faminta', 'Sangrenta', 'do Celeiro', 'Silenciosa', 'Eterna', 'do Brejo', 'Roedora', 'Torta', 'Uivante', 'de Queijo',
] as const;

/** What the second words become behind these first ones. */
export const maleNames: ReadonlySet<string> = new Set(['Trovão', 'Espinho', 'Bigode']);
export const maleForms: Readonly<Record<string, string>> = {
  Faminta: 'Faminto',
  Sangrenta: 'Sangrento',
  Silenciosa: 'Silencioso',
  Eterna: 'Eterno',
  Roedora: 'Roedor',
  Torta: 'Torto',
};

// biome-ignore format: a list of words
export const randomHeroNames = [
  'Queijinho', 'Ricotta', 'Bigodinho', 'Farelo', 'Pipoca', 'Gorgonzola', 'Rabicó', 'Cheddar', 'Tico', 'Mussarela',
] as const;

/** The monster, and the person in the village, who goes with the hero once he is won. */
export const allyId = 'bigodes';

/** On the small map, by the ground's skin. */
export const rpgGroundColors: Readonly<Record<string, string>> = {
  rpg_grama: '#3e6a30',
  rpg_grama_escura: '#22402a',
  rpg_terra: '#6a5038',
  rpg_estrada: '#8a8278',
  rpg_praca: '#a89878',
  rpg_areia: '#b8a070',
  rpg_lama: '#4a4428',
  rpg_musgo: '#3a5432',
  rpg_cinza: '#4a4842',
  rpg_ruina: '#5a5866',
  rpg_madeira: '#7a5432',
};

/** The pictures that stand in the way like things, and aren't only looked at. */
export const rpgPropSprites: ReadonlySet<string> = new Set([
  'rpg_lapide',
  'rpg_cruz',
  'rpg_barril',
  'rpg_caixote',
  'rpg_fogueira',
  'rpg_placa',
  'rpg_tocha',
  'rpg_portal',
  'rpg_cerca',
]);
