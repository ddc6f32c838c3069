// Whom the hero's quests lead to.
import type { Quest, RpgDesign } from '../data/design';
import type { RpgGame } from '../play/game';
import { npcMark } from '../play/quests/people';
import { stateOf, turnInOf } from '../play/quests/quests';

export type Mark = '?' | '!' | '';

export const markColors: Readonly<Record<Mark, string>> = { '?': '#7aff9a', '!': '#ffd84a', '': '#e8d8a8' };

/** The mark over somebody's head. Whoever the hero was sent to is as good as one who waits for news. */
export function markOf(game: RpgGame, npc: string): Mark {
  const isAwaited = game.design.quests.some(quest => talksTo(quest) === npc && stateOf(game, quest) === 'active');
  return isAwaited ? '?' : npcMark(game, npc);
}

function talksTo({ goal }: Quest): string | undefined {
  return goal.type === 'talk' ? goal.target : undefined;
}

/** The quests that lead to the ending, from the first on. */
export function storyOf({ quests }: RpgDesign): readonly Quest[] {
  const story: Quest[] = [];
  let next = quests.find(({ reward }) => reward.ending);
  while (next && !story.includes(next)) {
    story.unshift(next);
    const before = next.requires;
    next = quests.find(({ id }) => id === before);
  }
  return story;
}

/** With whom the story goes on; nobody while the hero has something to do for it. */
export function nextTalk(game: RpgGame, story: readonly Quest[]): string | undefined {
  const quest = story.find(one => stateOf(game, one) !== 'done');
  if (!quest) return undefined;
  const state = stateOf(game, quest);
  if (state === 'ready') return turnInOf(quest);
  return state === 'available' ? quest.giver : talksTo(quest);
}

/** Who has something new, each once. */
export function givers(game: RpgGame): string[] {
  const open = game.design.quests.filter(quest => !quest.dungeon && stateOf(game, quest) === 'available');
  return [...new Set(open.map(({ giver }) => giver))];
}
