// A middling player of the valley: sees the game, and says what he wants to do next. Hands of some kind carry it out.
import type { Aim, RpgGame, RpgLoot, RpgOrder, Waypoint } from '../../src/engine/rpg/play/game';
import type { RpgUnit, Spot } from '../../src/engine/rpg/play/unit';
import { errand } from './errands';
import { fight } from './fights';

/** What he wants now. It holds until he wants something else. */
export type Intent =
  | { readonly does: 'walk'; readonly to: Readonly<Spot> }
  | { readonly does: 'strike'; readonly unit: RpgUnit }
  | { readonly does: 'cast'; readonly skill: string; readonly at: Aim }
  | { readonly does: 'dodge'; readonly way: Readonly<Spot> }
  | { readonly does: 'drink'; readonly potion: 'hp' | 'mp' }
  /** Goes there and uses it; at a travel point, to go on to another one. */
  | { readonly does: 'use'; readonly thing: RpgOrder; readonly travelTo?: string }
  /** Reads a scroll of the town portal. */
  | { readonly does: 'read' }
  /** Looks through his bag and his points. */
  | { readonly does: 'tidy' }
  | { readonly does: 'wait' };

/** From one travel point to another. */
export interface Travel {
  readonly from: Waypoint;
  readonly to: Waypoint;
}

export interface Mind {
  /** The share of announced blows that he gets out of. */
  readonly skill: number;
  /** What he is about, for whoever asks where the time goes. */
  doing: string;
  /** The level's game, whose clock all times here are of. */
  game: RpgGame | undefined;
  foe: RpgUnit | undefined;
  /** Those whom he gives up for a while, with the time until when. */
  readonly givenUp: Map<RpgUnit, number>;
  /** The raised blow that he has thought about. */
  readonly warned: Map<RpgUnit, number>;
  /** Until when he keeps away from his foes, and which way round. */
  awayUntil: number;
  side: 1 | -1;
  /** Whom he is looking for, of those whom a quest names. */
  quarry: RpgUnit | undefined;
  /** Which corner of the region he looks into next. */
  round: number;
  /** The way to where he is going. */
  way: Spot[];
  goal: Spot | undefined;
  travel: Travel | undefined;
  /** What he has set out to pick up, and what he couldn't. */
  prize: RpgLoot | undefined;
  readonly leftLying: Set<RpgLoot>;
  /** The level at which he was last at the smith's. */
  shoppedAt: number;
}

export function newMind(skill = 0.5): Mind {
  return {
    skill,
    doing: '',
    game: undefined,
    foe: undefined,
    givenUp: new Map(),
    warned: new Map(),
    awayUntil: 0,
    side: 1,
    quarry: undefined,
    round: 0,
    way: [],
    goal: undefined,
    travel: undefined,
    prize: undefined,
    leftLying: new Set(),
    shoppedAt: 1,
  };
}

/** What only the page or the rules can tell him: whether the bag says that it holds something better. */
export interface Eyes {
  hasBetter(): boolean;
}

const healthy = 0.6;

export function decide(game: RpgGame, mind: Mind, eyes: Eyes): Intent {
  // Another level, or another life.
  if (mind.game !== game) Object.assign(mind, { ...newMind(mind.skill), game, shoppedAt: mind.shoppedAt });
  const fought = fight(game, mind);
  if (fought) return fought;
  return care(game, mind, eyes) ?? errand(game, mind);
}

/** What he does for himself while nobody is near. */
function care(game: RpgGame, mind: Mind, eyes: Eyes): Intent | undefined {
  const { hero, hp, potionHeal, stats } = game;
  if (!hero) return undefined;
  if (hp < healthy * stats.maxHp && potionHeal.t <= 0 && hero.belt.hp > 2) {
    mind.doing = 'heals';
    return { does: 'drink', potion: 'hp' };
  }
  if (hero.statPts > 0 || hero.skillPts > 0 || eyes.hasBetter()) {
    mind.doing = 'windows';
    return { does: 'tidy' };
  }
  return undefined;
}

/** He has used it, as well as he could. */
export function tried({ design, hero, loot }: RpgGame, mind: Mind, thing: RpgOrder): void {
  if (thing.type === 'pick' && loot.includes(thing.loot)) mind.leftLying.add(thing.loot);
  if (thing.type === 'talk' && hero && design.npcs[thing.unit.npc]?.role === 'smith') mind.shoppedAt = hero.level;
}
