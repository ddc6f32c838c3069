// How the whirl begins and ends. Apart from its blows: whoever falls by one stops whirling, too.
import type { RpgGame } from '../game';
import type { SkillCast } from './cast';

const channel = 'rpg-whirl';

export function whirl({ host, whirl }: RpgGame, { rank, skill }: SkillCast): void {
  whirl.t = (skill.dur ?? 2.4) + 0.1 * rank;
  whirl.tick = 0;
  whirl.skill = skill;
  host.loop(channel, 'rpg_whirl', { vol: 0.5 });
}

/** Stops it, with its sound. */
export function endWhirl({ host, whirl }: RpgGame): void {
  whirl.t = 0;
  host.loop(channel);
}
