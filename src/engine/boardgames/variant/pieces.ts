// The twelve kinds of pieces of the chess adventure: the six that everybody knows, and six rodents with ways of their own.

export const kinds = {
  pawn: 1,
  knight: 2,
  bishop: 3,
  rook: 4,
  queen: 5,
  king: 6,
  ninja: 7,
  archer: 8,
  mage: 9,
  shield: 10,
  bomber: 11,
  mole: 12,
} as const;

export interface PieceKind {
  /** In the rows of a position. */
  readonly letter: string;
  /** What its sheets' names begin with. */
  readonly sheet: string;
  readonly name: string;
  /** Crumbs. */
  readonly price: number;
  readonly text: string;
}

// biome-ignore format: one kind a line
const rows: readonly (readonly [letter: string, sheet: string, name: string, price: number, text: string])[] = [
  ['p', 'peao', 'Peão', 8, 'Anda 1 para a frente (2 na primeira vez) e captura na diagonal. Na última fileira vira dama — e continua dama no exército!'],
  ['n', 'cavalo', 'Cavalo', 18, 'Pula em L, por cima de tudo (até das pedras).'],
  ['b', 'bispo', 'Bispo', 18, 'Anda quanto quiser na diagonal.'],
  ['r', 'torre', 'Torre', 26, 'Anda quanto quiser em linha reta.'],
  ['q', 'dama', 'Dama', 48, 'Anda quanto quiser em qualquer direção.'],
  ['k', 'rei', 'Rei', 0, 'Anda 1 casa. Se levar xeque-mate, a batalha está perdida.'],
  ['j', 'ninja', 'Rato Ninja', 28, 'Pula em L como o cavalo e também anda 1 casa na diagonal.'],
  ['a', 'arqueira', 'Rata Arqueira', 26, 'Anda 1 casa em linha reta. Atira em quem estiver a 2 casas em linha reta (com a do meio livre) sem sair do lugar.'],
  ['m', 'mago', 'Rato Mago', 24, 'Anda até 2 casas na diagonal ou TROCA de lugar com uma peça amiga do lado.'],
  ['h', 'escudo', 'Hamster Escudo', 20, 'Anda 1 casa para qualquer lado. Peão nenhum consegue capturá-lo.'],
  ['x', 'bomba', 'Esquilo Bombardeiro', 16, 'Anda 1 casa em linha reta. Quando é capturado, EXPLODE e leva junto as peças em volta (menos os reis).'],
  ['t', 'toupeira', 'Toupeira', 24, 'Anda até 3 casas em linha reta passando POR BAIXO de tudo (pula peças e pedras).'],
];

/** By kind: the pawn is the first, at place 1. */
const table: readonly (PieceKind | undefined)[] = [
  undefined,
  ...rows.map(([letter, sheet, name, price, text]) => ({ letter, sheet, name, price, text })),
];

/** The kind of a piece, whichever side it is on; nothing for an empty square. */
export function pieceKind(code: number): PieceKind | undefined {
  return table[Math.abs(code)];
}

/** The kind that a letter stands for; 0 for any other character. */
export function kindOfLetter(letter: string): number {
  return Math.max(
    0,
    table.findIndex(kind => kind?.letter === letter),
  );
}
