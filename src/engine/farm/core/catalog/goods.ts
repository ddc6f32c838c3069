// The goods that are grown, made and sold, the cows' breeds, the materials' icons and the three levels of a building.
import { emptyTable } from '../../../base/records';
import type { ResourceKey } from '../save/state';

export interface GoodEntry {
  readonly icon: string;
  readonly color: string;
  /** Coins that it fetches. */
  readonly v: number;
}

export const goods: Readonly<Record<string, GoodEntry>> = Object.assign(emptyTable<GoodEntry>(), {
  milho: { icon: '🌽', color: '#ffd84a', v: 12 },
  trigo: { icon: '🌾', color: '#e8c860', v: 10 },
  morango: { icon: '🍓', color: '#e23a4a', v: 15 },
  tomate: { icon: '🍅', color: '#e8402a', v: 14 },
  abobora: { icon: '🎃', color: '#f08a2a', v: 30 },
  cenoura: { icon: '🥕', color: '#f08a2a', v: 18 },
  melancia: { icon: '🍉', color: '#4a9a3a', v: 45 },
  coco: { icon: '🥥', color: '#7a5a3a', v: 40 },
  batata: { icon: '🥔', color: '#c8a070', v: 16 },
  alface: { icon: '🥬', color: '#7ad84a', v: 12 },
  arroz: { icon: '🍚', color: '#f4f0e0', v: 13 },
  soja: { icon: '🫘', color: '#c8a050', v: 13 },
  pimenta: { icon: '🌶️', color: '#d8202a', v: 18 },
  uva: { icon: '🍇', color: '#7a3aa0', v: 22 },
  cafe: { icon: '🌰', color: '#7a3a1a', v: 20 },
  algodao: { icon: '☁️', color: '#ffffff', v: 18 },
  pena: { icon: '🪶', color: '#f4f0e8', v: 25 },
  bebida: { icon: '☕', color: '#5a3a2a', v: 90 },
  vinho: { icon: '🍷', color: '#7a1a3a', v: 220 },
  molho: { icon: '🥫', color: '#c8302a', v: 110 },
  sushi: { icon: '🍙', color: '#f8f8f0', v: 85 },
  travesseiro: { icon: '🛏️', color: '#e8e8f8', v: 320 },
  cana: { icon: '🎋', color: '#8ac04a', v: 14 },
  acucar: { icon: '🧂', color: '#f8f8f0', v: 50 },
  sorvete: { icon: '🍦', color: '#f8e8d0', v: 140 },
  doce: { icon: '🍬', color: '#ff7ab0', v: 150 },
  roupa: { icon: '👕', color: '#4a8ad8', v: 260 },
  espetinho: { icon: '🍢', color: '#c8603a', v: 120 },
  cereja: { icon: '🍒', color: '#c81a3a', v: 20 },
  limao: { icon: '🍋', color: '#f0e040', v: 15 },
  pessego: { icon: '🍑', color: '#f8a070', v: 19 },
  ovo: { icon: '🥚', color: '#f4e6c8', v: 20 },
  leite: { icon: '🥛', color: '#ffffff', v: 10 },
  mel: { icon: '🍯', color: '#f0a020', v: 45 },
  maca: { icon: '🍎', color: '#d8302a', v: 18 },
  laranja: { icon: '🍊', color: '#f0902a', v: 16 },
  bacon: { icon: '🥓', color: '#e88a7a', v: 35 },
  la: { icon: '🧶', color: '#f4f0e8', v: 40 },
  tecido: { icon: '🧵', color: '#c87ad8', v: 120 },
  pipoca: { icon: '🍿', color: '#fff2c0', v: 40 },
  farinha: { icon: '🥣', color: '#f4ecd8', v: 45 },
  queijo: { icon: '🧀', color: '#ffcc33', v: 70 },
  geleia: { icon: '🫙', color: '#c8203a', v: 80 },
  suco: { icon: '🧃', color: '#7ad84a', v: 60 },
  pao: { icon: '🍞', color: '#c8843a', v: 120 },
  pelo: { icon: '🐇', color: '#e8dcc8', v: 28 },
  peixe: { icon: '🐟', color: '#7ab0d8', v: 30 },
  flor: { icon: '🌷', color: '#ff8ab0', v: 35 },
  frito: { icon: '🍤', color: '#f0b040', v: 95 },
  buque: { icon: '💐', color: '#ff8ab0', v: 140 },
  adubo: { icon: '🪱', color: '#6a4a2a', v: 3 },
  bolo: { icon: '🎂', color: '#ff9ad0', v: 200 },
  torta: { icon: '🥧', color: '#d8903a', v: 260 },
  pizza: { icon: '🍕', color: '#f0b040', v: 300 },
});

export function goodIcon(good: string): string {
  return goods[good]?.icon ?? '';
}

/** The coins that a good fetches before its maker's level counts. */
export function goodValue(good: string): number {
  return goods[good]?.v ?? 0;
}

/** Everything but compost feeds the helpers. */
export function isPantryFood(good: string): boolean {
  return good !== 'adubo';
}

export interface CowBreed {
  readonly name: string;
  /** A colour, or `rainbow`: each part of the body has its own. */
  readonly body: string;
  readonly spot: string;
  /** Coins that its milk fetches. */
  readonly milk: number;
  /** The breed's swatch in panels. */
  readonly css: string;
}

const rainbow = 'linear-gradient(90deg,#f66,#fd4,#6d6,#6af,#c6f)';

/** Three cows of one breed make one of the next. */
export const cowBreeds: readonly CowBreed[] = [
  { name: 'Comum', body: '#f4f4f0', spot: '#222', milk: 10, css: '#f4f4f0' },
  { name: 'Malhada', body: '#c9a27a', spot: '#5a3a20', milk: 30, css: '#c9a27a' },
  { name: 'Dourada', body: '#ffcf3a', spot: '#c08a10', milk: 90, css: '#ffcf3a' },
  { name: 'Arco-íris', body: 'rainbow', spot: '#fff', milk: 250, css: rainbow },
];

export const resourceIcons: Readonly<Record<ResourceKey, string>> = {
  madeira: '🪵',
  pedra: '🪨',
  tabua: '🪚',
  tijolo: '🧱',
  ferro: '🔩',
  agua: '💧',
};

/** Where each comes from. */
export const resourceOrigins: Readonly<Record<ResourceKey, string>> = {
  madeira: 'corte árvores ou construa um Viveiro 🌲',
  pedra: 'quebre pedras ou construa uma Pedreira ⛏',
  tabua: 'Serraria transforma 🪵 em 🪚',
  tijolo: 'Olaria usa 🪨 + 💧',
  ferro: 'quebre minérios ou construa uma Mina de ferro 🔩',
  agua: "poço, caixa d'água, rio ou Bomba 🚰",
};

/** How much more a building of level 1, 2 and 3 gives. */
const levelFactors = [1, 3.5, 12];

/** How long its cycles take beside those of level 1. */
const levelTimeFactors = [1, 0.8, 0.6];

export const levelNames: readonly string[] = ['Artesanal', 'Mecanizado ⚙️', 'Industrial 🏭'];

/** What a building of this level gives, beside one of level 1. */
export function levelFactor(level: number): number {
  return levelFactors[level - 1] ?? 1;
}

export function levelTimeFactor(level: number): number {
  return levelTimeFactors[level - 1] ?? 1;
}
