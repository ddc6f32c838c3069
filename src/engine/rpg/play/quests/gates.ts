// Groups of blocks that open for good when a quest is done.
import { translate } from '../../../base/language';
import { goldColor, shake } from '../effects';
import type { RpgGame } from '../game';

export function openGroup(game: RpgGame, group: string): void {
  game.host.world.setGroupHidden(group, true);
  game.grid.rebuild();
  shake(game, 0.3);
  game.host.toast(translate('Um portão se abriu em algum lugar…'), goldColor);
}

/** All gates as the hero's quests left them, for who begins here. */
export function setGates({ design, grid, hero, host }: RpgGame): void {
  for (const { id, reward } of design.quests) {
    if (reward.opens) host.world.setGroupHidden(reward.opens, hero?.quests[id]?.s === 'done');
  }
  grid.rebuild();
}
