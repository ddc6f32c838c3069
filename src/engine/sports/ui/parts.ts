// What several screens of the sports show: faces, stars, names, the ways out.
import { htmlText } from '../../base/htmlText';
import { pieceIconHtml } from '../../gamekit/sheet';
import { athleteChar, type CupRival } from '../data/catalog';
import { type SportId, sportsTable } from '../data/sportsTable';
import type { SportsHubGame } from '../hub/sportsHub';

/** The sport's sign and name, as markup. */
export function sportTitle(sport: SportId): string {
  const { icon, name } = sportsTable[sport];
  return `${icon} ${htmlText(name)}`;
}

/** The head of a screen; both are markup. */
export function headHtml(title: string, text = ''): string {
  return `<header><h2>${title}</h2>${text && `<p>${text}</p>`}</header>`;
}

/** The faces of athletes, by their places; those who are out look like it. */
export function facesHtml(
  { host }: SportsHubGame,
  chars: readonly string[],
  size: number,
  isOut: (place: number) => boolean = () => false,
): string {
  const faces = chars.map((id, i) => {
    const face = pieceIconHtml(host.pictures, athleteChar(id).sheet, size);
    return isOut(i) ? `<span class="sp-out">${face}</span>` : face;
  });
  return `<span class="sp-faces">${faces.join('')}</span>`;
}

/** How strong a rival is. */
export function starsHtml({ level }: CupRival): string {
  const stars = Math.max(1, Math.round(level * 5));
  return `<span class="sp-stars">${'★'.repeat(stars)}</span>`;
}

/** Words that somebody says, as markup. */
export function saidHtml(text: string): string {
  return `<span class="sp-quote">“${htmlText(text)}”</span>`;
}

export function buttonHtml(action: string, face: string, classes = ''): string {
  return `<button type="button" data-a="${action}"${classes ? ` class="${classes}"` : ''}>${face}</button>`;
}
