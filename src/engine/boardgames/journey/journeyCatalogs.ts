// What there is on the journey: cheeses, tricks, heroes, kinds of stops, and how often each piece is offered.
import { kinds } from '../variant/pieces';
import type { StopKind } from './journeyData';

export interface Cheese {
  /**
   * A run keeps only this id in its list, so after a rename here `topBarHtml` and `cheesesHtml`
   * silently drop the cheese from runs that hold the old one.
   */
  readonly id: string;
  readonly name: string;
  /**
   * Goes into markup as it stands, while `name` and `text` pass through `htmlText`; it has to stay
   * a plain emoji.
   */
  readonly icon: string;
  readonly text: string;
}

/**
 * Sharing the display fields with `Cheese` lets `offerParts` and `possessions` read either one in
 * the same way.
 */
export interface Trick extends Cheese {
  /** Crumbs. */
  readonly price: number;
}

export interface Hero {
  readonly id: string;
  readonly name: string;
  /**
   * The whole picture key with its `_claro` ending, used as it stands on the trail and in the top
   * bar. Sheets of piece kinds come without an ending, which the markup adds.
   */
  readonly sheet: string;
  readonly text: string;
  /** Kinds of pieces. */
  readonly army: readonly number[];
  readonly crumbs: number;
  readonly cheeses: readonly string[];
  /**
   * How many of each trick, by trick id. `tricksHtml` walks the catalog and not this record, so an
   * id without a row in `trickRows` would never be listed.
   */
  readonly tricks: Readonly<Record<string, number>>;
  /** The stop of the boss who has to be beaten first. */
  readonly unlock?: string;
}

export interface StopKindRow {
  readonly icon: string;
  readonly name: string;
}

/**
 * The `Record` over `StopKind` makes the compiler ask for a row whenever a kind is added. The test
 * of the shipped journey also takes these keys as the full list of kinds and wants a stop for
 * each.
 */
export const stopKinds: Readonly<Record<StopKind, StopKindRow>> = {
  duel: { icon: '⚔️', name: 'Duelo' },
  elite: { icon: '💀', name: 'Elite' },
  boss: { icon: '👑', name: 'Chefe' },
  shop: { icon: '🛒', name: 'Loja' },
  rest: { icon: '🔥', name: 'Descanso' },
  puzzle: { icon: '🧩', name: 'Enigma' },
  event: { icon: '❓', name: 'Evento' },
};

// biome-ignore format: one cheese a line
const cheeseRows: readonly (readonly [id: string, name: string, icon: string, text: string])[] = [
  ['parmesao', 'Parmesão Antigo', '🧀', 'Em cada batalha, um peão seu começa como cavalo.'],
  ['suico', 'Queijo Suíço', '🕳️', 'Seus peões também andam 1 casa para o lado (pelos furinhos).'],
  ['cheddar', 'Cheddar Dourado', '🟧', 'Seus peões viram dama uma fileira antes.'],
  ['mussarela', 'Mussarela Elástica', '🤸', 'Seu rei também pula em L para fugir.'],
  ['brie', 'Brie da Sorte', '🍀', '+50% de migalhas em cada vitória.'],
  ['gorgonzola', 'Gorgonzola Fedido', '🤢', 'O inimigo começa cada batalha sem 2 peões (fugiram do cheiro).'],
  ['provolone', 'Provolone Defumado', '❤️', '+1 coração máximo (e cura 1).'],
  ['gouda', 'Gouda do Caçador', '🪤', 'Ganha 1 Ratoeira no começo de cada batalha.'],
  ['roquefort', 'Roquefort Mofado', '💀', 'Migalhas em dobro, mas peça capturada MORRE de vez (não fica só ferida).'],
];

// biome-ignore format: one trick a line
const trickRows: readonly (readonly [id: string, name: string, icon: string, price: number, text: string])[] = [
  ['trap', 'Ratoeira', '🪤', 12, 'Arma uma ratoeira numa casa vazia: a primeira peça inimiga que pisar nela é pega.'],
  ['tunnel', 'Toca Secreta', '🕳️', 14, 'Leva uma peça sua (menos o rei) para qualquer casa vazia da sua metade do tabuleiro.'],
  ['shout', 'Grito de Guerra', '📣', 18, 'Neste turno você joga DUAS vezes seguidas.'],
  ['undo', 'Volta no Tempo', '⏪', 10, 'Desfaz o seu último lance (e a resposta do inimigo).'],
];

/** Their order is that of every list and every draw. */
export const cheeses: readonly Cheese[] = cheeseRows.map(([id, name, icon, text]) => ({ id, name, icon, text }));
/**
 * The price stands before the text here, and cheese rows have none. Fields are matched by place
 * alone: name, icon and text are all strings, so two of them swapped in a row would still compile.
 */
export const tricks: readonly Trick[] = trickRows.map(([id, name, icon, price, text]) => {
  return { id, name, icon, price, text };
});

const { king, queen, rook, bishop, knight, pawn, ninja, archer, mage, shield, bomber, mole } = kinds;
/**
 * Spread into each army, so no two heroes share an array. With king, rook, knight and bishop the
 * first hero comes to 8 pieces, the thief with king and two knights to 7.
 */
const fourPawns = [pawn, pawn, pawn, pawn];

/**
 * An `unlock` has to be the id of a stop of kind `boss`, which the journey's test checks. The
 * first hero has none, so no boss stands before him.
 */
export const heroes: readonly Hero[] = [
  {
    id: 'queijada',
    name: 'Sir Queijada',
    sheet: 'rei_claro',
    text: 'Equilibrado: torre, cavalo, bispo e 4 peões.',
    army: [king, rook, knight, bishop, ...fourPawns],
    crumbs: 10,
    cheeses: [],
    tricks: { undo: 1 },
  },
  {
    id: 'ladra',
    name: 'Rata Ladra',
    sheet: 'dama_claro',
    text: 'Exército pequeno e rápido (2 cavalos), mais migalhas e o Brie da Sorte.',
    army: [king, knight, knight, ...fourPawns],
    crumbs: 30,
    cheeses: ['brie'],
    tricks: { trap: 1 },
    unlock: 'sapo',
  },
  {
    id: 'toupeira',
    name: 'Mestre Toupeira',
    sheet: 'toupeira_claro',
    text: 'Duas toupeiras que passam por baixo de tudo, um bispo e 4 peões.',
    army: [king, mole, mole, bishop, ...fourPawns],
    crumbs: 15,
    cheeses: [],
    tricks: { tunnel: 1 },
    unlock: 'barata',
  },
];

/** How often each kind of piece is offered; kings never are. */
export const recruitWeights: readonly (readonly [kind: number, weight: number])[] = [
  [pawn, 5],
  [knight, 3],
  [bishop, 3],
  [rook, 2],
  [ninja, 2],
  [archer, 2],
  [mage, 2],
  [shield, 2],
  [bomber, 2],
  [mole, 2],
  [queen, 1],
];

/**
 * Gives undefined for an unknown id, and callers count on that: the lists of goods skip such a
 * cheese, and `offerParts` shows empty texts instead of failing.
 */
export function cheeseOf(id: string): Cheese | undefined {
  return cheeses.find(cheese => cheese.id === id);
}

/**
 * Keeps the same signature as `cheeseOf`, since `offerParts` chooses one of the two by the kind of
 * offer and calls it with the id.
 */
export function trickOf(id: string): Trick | undefined {
  return tricks.find(trick => trick.id === id);
}

export function heroOf(id: string): Hero | undefined {
  return heroes.find(hero => hero.id === id);
}
