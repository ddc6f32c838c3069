// Which keys do what. Who plays by touch sees it on the buttons.
import { htmlText } from '../../base/htmlText';
import type { SportsHubGame } from '../hub/sportsHub';

/** Markup; empty for one who plays by touch. */
export function keysHelp({ host, info, set }: SportsHubGame): string {
  const isForTwo = set.mode === '2p' || set.mode === 'coop';
  if (host.device() === 'touch') return '';
  return htmlText(isForTwo ? info.keys2 : info.keys1);
}
