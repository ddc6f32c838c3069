// The line of links to the game's privacy policy and terms of use, at the foot of the title.
import { gameConfig } from '../base/config';
import { escapeHtml, linkAddress } from '../base/html';
import { translate } from '../base/language';
import './legalFooter.css';

const links = [
  ['privacyUrl', 'Política de Privacidade'],
  ['termsUrl', 'Termos de Uso'],
] as const;

/** The footer in the current language; empty for a game that names neither page. */
export function legalFooterHtml(): string {
  const shown = links.flatMap(([key, text]) => {
    const address = linkAddress(gameConfig[key]);
    if (!address) return [];
    return `<a href="${escapeHtml(address)}" target="_blank" rel="noopener">${escapeHtml(translate(text))}</a>`;
  });
  return shown.length > 0 ? `<div class="legal">${shown.join(' · ')}</div>` : '';
}
