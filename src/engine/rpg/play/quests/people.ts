// What people in the level have for the hero.
import type { Quest } from '../../data/design';
import type { QuestState } from '../../data/heroes';
import { sound } from '../effects';
import type { RpgGame } from '../game';
import { bringCount } from '../loot/bag';
import type { RpgUnit } from '../unit';
import { goalCount, questEvent, stateOf, turnInOf } from './quests';

export function talkTo(game: RpgGame, npc: RpgUnit): void {
  sound(game, 'rpg_talk', 'ui_select', { pitch: [0.9, 1.2] });
  questEvent(game, 'talk', npc.npc);
  countGoods(game, npc.npc);
  game.ui.openDialog(npc);
}

/** What he has been asked to bring is in the bag, or isn't there any more. */
function countGoods(game: RpgGame, npc: string): void {
  for (const quest of game.design.quests) {
    const state = game.hero?.quests[quest.id];
    if (!state || state.s === 'done' || quest.goal.type !== 'bring') continue;
    const isEnough = hasGoods(game, quest);
    if (isEnough && quest.giver === npc) state.s = 'ready';
    else if (!isEnough && turnInOf(quest) === npc) state.s = 'active';
  }
}

/** What one of them says something about. */
export function npcQuests(game: RpgGame, npc: string): { readonly q: Quest; readonly s: QuestState }[] {
  return game.design.quests.flatMap(q => (hasWord(game, q, npc) ? { q, s: stateOf(game, q) } : []));
}

/** A dungeon's quest begins inside it: nobody offers it. */
function hasWord(game: RpgGame, quest: Quest, npc: string): boolean {
  const state = stateOf(game, quest);
  if (state === 'ready') return turnInOf(quest) === npc;
  return quest.giver === npc && (state === 'active' || (state === 'available' && !quest.dungeon));
}

/** The mark over his head. */
export function npcMark(game: RpgGame, npc: string): '?' | '!' | '' {
  let mark: '!' | '' = '';
  for (const quest of game.design.quests) {
    if (!hasWord(game, quest, npc)) continue;
    const state = stateOf(game, quest);
    if (state === 'ready' || isCarried(game, quest)) return '?';
    if (state === 'available') mark = '!';
  }
  return mark;
}

/** What he has asked to be brought is in the bag. */
function isCarried(game: RpgGame, quest: Quest): boolean {
  return quest.goal.type === 'bring' && stateOf(game, quest) === 'active' && hasGoods(game, quest);
}

function hasGoods(game: RpgGame, quest: Quest): boolean {
  return bringCount(game, quest.goal.target) >= goalCount(quest);
}
