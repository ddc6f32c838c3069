// Which keys do what. Who plays by touch sees it on the buttons.
import { htmlText } from '../../base/htmlText';
import { isForTwo, sportsPrefs } from '../data/records';
import type { SportId } from '../data/sportsTable';
import type { SportsHubGame } from '../hub/sportsHub';

const ofRackets = 'No anel, você rebate sozinho. BATER na hora certa: mais força!';

/** What buttons don't tell by their names. */
const touchHelps: Readonly<Partial<Record<SportId, string>>> = {
  volley: 'Parado no anel, você passa. Pule e aperte BATER: cortada!',
  pingpong: ofRackets,
  tennis: ofRackets,
  badminton: ofRackets,
  dodgeball: 'Lá vem a bola? ARREMESSAR bem na hora: você agarra!',
};

/** For who begins to play by touch; markup. */
export function touchHelp({ sport }: SportsHubGame): string {
  const help = touchHelps[sport];
  return help && (help !== ofRackets || sportsPrefs().autoHit) ? htmlText(help) : '';
}

/** Markup; empty for one who plays by touch. */
export function keysHelp({ host, info, set }: SportsHubGame): string {
  if (host.device() === 'touch') return '';
  return htmlText(isForTwo(set.mode) ? info.keys2 : info.keys1);
}
