// The journey as the game's file tells it: regions, and the stops on the way with their characters.
import type { AiLevel } from '../../boardkit/prefs';
import type { KingStyle } from '../variant/variantBoard';
import type { Personality } from '../variant/variantSearch';

export type StopKind = 'duel' | 'elite' | 'boss' | 'shop' | 'rest' | 'puzzle' | 'event';

export interface JourneyRegion {
  readonly name: string;
  /** An emoji. */
  readonly icon: string;
  readonly color: string;
}

/** What holds in the battles of a stop. */
export interface StopRules {
  readonly kingStyle?: KingStyle;
  /** After so many of the enemy's turns a dark pawn is born, again and again. */
  readonly spawn?: number;
  /** The player only sees what is near his pieces. */
  readonly fog?: boolean;
}

export interface EventChoice {
  readonly text: string;
  /** As in `pay:10:unit:n`. */
  readonly effect: string;
}

export interface JourneyStop {
  readonly id: string;
  readonly kind: StopKind;
  /** Place in the list of regions; the first when absent. */
  readonly region?: number;
  /** The character who stands there, and how he looks. */
  readonly npc: string;
  readonly sheet: string;
  readonly tint?: string;
  readonly scale?: number;
  readonly say: string;
  readonly sayWin?: string;
  readonly rules?: StopRules;
  /** The dark army from the eighth rank down, a letter for each piece. */
  readonly rows?: readonly string[];
  /** Squares by their names. */
  readonly rocks?: readonly string[];
  readonly crumbs?: number;
  readonly ai?: AiLevel;
  readonly pers?: Personality;
  readonly choices?: readonly EventChoice[];
}

export interface JourneyFile {
  readonly title: string;
  readonly regions: readonly JourneyRegion[];
  readonly stops: readonly JourneyStop[];
}

const files = import.meta.glob<JourneyFile>('@game/journey.json', { eager: true, import: 'default' });

/** A game may have none. */
export const journeyFile: JourneyFile | undefined = Object.values(files)[0];
