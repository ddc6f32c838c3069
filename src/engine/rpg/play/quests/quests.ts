// How the hero's quests stand, and how they go on.
import type { GoalType, Quest } from '../../data/design';
import type { QuestState } from '../../data/heroes';
import type { RpgGame } from '../game';

export function questState(_game: RpgGame, _id: string): QuestState {
  return 'locked';
}

export function acceptQuest(_game: RpgGame, _quest: Quest): void {}

export function questEvent(_game: RpgGame, _type: GoalType, _target: string): void {}

/** Its goal is met. */
export function questReady(_game: RpgGame, _quest: Quest): void {}

/** The hero hands it in. */
export function completeQuest(_game: RpgGame, _quest: Quest): void {}

/** The ending is told, then the player chooses how to go on. Waits for a hero who has just fallen. */
export function tellEnding(_game: RpgGame): void {}
