// What people in the level have for the hero.
import type { Quest } from '../../data/design';
import type { QuestState } from '../../data/heroes';
import type { RpgGame } from '../game';
import type { RpgUnit } from '../unit';

export function talkTo(_game: RpgGame, _npc: RpgUnit): void {}

/** What one of them says something about. */
export function npcQuests(_game: RpgGame, _npc: string): { readonly q: Quest; readonly s: QuestState }[] {
  return [];
}

/** The mark over his head. */
export function npcMark(_game: RpgGame, _npc: string): '?' | '!' | '' {
  return '';
}
