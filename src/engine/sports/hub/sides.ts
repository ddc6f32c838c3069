// Who plays against whom, by the mode that the player has chosen.
import { translate } from '../../base/language';
import { athleteChar, sportsCatalog } from '../data/catalog';
import { isForTwo, sportsPrefs } from '../data/records';
import type { SportSide, SportsHubGame } from './sportsHub';

/**
 * Builds both sides from the setup, the player's first. The place of a number in `humans` is the
 * slot which that person plays; slots without one are left to the computer. A cup without a rival
 * left falls through to the usual teams.
 */
export function teamsOf({ info, rival, rivalIdx, set }: SportsHubGame): readonly [SportSide, SportSide] {
  const { name, name2 } = sportsPrefs();
  const { mode, team1, team2 } = set;
  const first = name || translate(isForTwo(mode) ? 'Jogador 1' : 'Você');
  const second = name2 || translate('Jogador 2');
  if (mode === 'cup' && rival) {
    const size = info.cupSize;
    return [
      { name: first, chars: team1.slice(0, size), humans: [0] },
      { name: translate(rival.name), chars: filledUp(rival.chars, size, rivalIdx), humans: [] },
    ];
  }
  const [ours, theirs] = [team1.slice(0, set.size), team2.slice(0, set.size)];
  if (mode === '2p') {
    return [
      { name: first, chars: ours, humans: [0] },
      { name: second, chars: theirs, humans: [1] },
    ];
  }
  const names = theirs.map(id => translate(athleteChar(id).name)).join(' & ');
  const isCoop = mode === 'coop';
  return [
    { name: isCoop ? `${first} & ${second}` : first, chars: ours, humans: isCoop ? [0, 1] : [0] },
    { name: names, chars: theirs, humans: [] },
  ];
}

/** A rival with too few athletes borrows some, always the same ones. */
function filledUp(chars: readonly string[], size: number, rivalIdx: number): string[] {
  // The slice is a copy, so filling it leaves the rival in the catalog unchanged.
  const team = chars.slice(0, size);
  const all = sportsCatalog.chars;
  // With 10 athletes and rival 1, slot 1 gets number (7 + 1) % 10 = 8 and slot 2 gets (14 + 1) %
  // 10 = 5. An empty catalog gives '', so the loop still ends.
  while (team.length < size) team.push(all[(team.length * 7 + rivalIdx) % all.length]?.id ?? '');
  return team;
}
