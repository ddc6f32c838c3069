// How far the hero is with a quest, in words.
import { escapeHtml } from '../../base/html';
import { translate } from '../../base/language';
import type { Quest } from '../data/design';
import { stackEntry } from '../data/items';
import type { RpgGame } from '../play/game';
import { bringCount } from '../play/loot/bag';
import { monsterName, npcName } from './shell';

/** Markup. `n` is how much of it the hero has done. */
export function goalText(game: RpgGame, quest: Quest, n: number): string {
  return escapeHtml(plainGoal(game, quest, n));
}

function plainGoal(game: RpgGame, { giver, goal }: Quest, done: number): string {
  const { design } = game;
  const { n: count = 1, target, type } = goal;
  switch (type) {
    case 'kill':
      return `${monsterName(design, target)}: ${done}/${count}`;
    case 'boss':
      return translate('Derrote {n}', { n: monsterName(design, target) });
    case 'collect':
      return `${thingName(target)}: ${done}/${count}`;
    case 'talk':
      return translate('Fale com {n}', { n: npcName(design, target) });
    case 'bring': {
      const have = bringCount(game, target);
      const text = `${thingName(target)}: ${Math.min(have, count)}/${count}`;
      return have < count ? text : `${text} · ${backTo(npcName(design, giver))}`;
    }
    case 'reach':
      return translate('Chegue a {n}', { n: translate(target) });
  }
}

/** Where the hero goes with a quest that is done. */
export function backTo(n: string): string {
  return translate('Volte para {n}', { n });
}

function thingName(id: string): string {
  return translate(stackEntry(id)?.name ?? id);
}
