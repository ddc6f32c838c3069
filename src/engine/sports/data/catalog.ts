// Who plays, and against whom: the game's athletes and cups, as its file tells them.
import { type SportId, sportIds } from './sportsTable';

export interface RosterChar {
  readonly id: string;
  readonly name: string;
  /** The sheet of the figure, which also has its face. */
  readonly sheet: string;
  /** From 0 to 5, like the three after it. */
  readonly speed: number;
  readonly jump: number;
  readonly power: number;
  readonly control: number;
  readonly quote: string;
  /** Plays for everybody from the start; the others have to be beaten first. */
  readonly start?: boolean;
  /** Of the usual height. */
  readonly size?: number;
}

export interface CupRival {
  readonly name: string;
  readonly intro: string;
  readonly chars: readonly string[];
  /** From 0 to 1. */
  readonly level: number;
  /** What they say when they have won: a true tip. */
  readonly win: string;
  readonly lose: string;
}

export interface SportsCup {
  readonly name: string;
  readonly desc: string;
  /** In the order in which they are met. */
  readonly rivals: readonly CupRival[];
  readonly prize: string;
}

export interface SportsCatalog {
  readonly chars: readonly RosterChar[];
  readonly cups: Readonly<Record<SportId, SportsCup>>;
}

const plainCup: SportsCup = { name: 'Copa', desc: '', rivals: [], prize: '' };

/** Of a game without a file of its own. */
export const plainCatalog: SportsCatalog = {
  chars: [{ id: 'rato', name: 'Rato', sheet: 'rato', speed: 3, jump: 3, power: 3, control: 3, quote: '', start: true }],
  cups: Object.fromEntries(sportIds.map(id => [id, plainCup])) as Record<SportId, SportsCup>,
};

const files = import.meta.glob<SportsCatalog>('@game/design/sports.json', { eager: true, import: 'default' });

const [file = plainCatalog] = Object.values(files);

/** A sport without a cup of its own has one without rivals. */
export const sportsCatalog: SportsCatalog = { ...file, cups: { ...plainCatalog.cups, ...file.cups } };

const byId = new Map(sportsCatalog.chars.map(char => [char.id, char]));

/** Whoever isn't known plays as the first of the list. */
export function athleteChar(id: string): RosterChar {
  const char = byId.get(id) ?? sportsCatalog.chars[0];
  if (!char) throw new Error('the game has no athletes');
  return char;
}
