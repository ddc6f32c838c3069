// What is for adults: the language, and the links that the law asks for. A child doesn't hold a button for a second.

import { gameConfig } from '../base/config';
import { escapeHtml, linkAddress } from '../base/html';
import { htmlText } from '../base/htmlText';
import { currentLanguage, translations } from '../base/language';
import type { AnimalCalcGame } from './game';

/** Opens it over the screen. The keyboard's focus, if it is there, goes along. */
export function openSheet({ page }: AnimalCalcGame): void {
  if (page.querySelector('.ac-sheet')) return;
  const focused = page.contains(document.activeElement);
  const languages = Object.entries(translations.languages).map(([code, name]) => {
    return `<option value="${escapeHtml(code)}"${code === currentLanguage() ? ' selected' : ''}>${escapeHtml(name)}</option>`;
  });
  page.insertAdjacentHTML(
    'beforeend',
    `<div class="ac-sheet"><div role="dialog" aria-modal="true" aria-label="${htmlText('adultos')}">
      <h2>⚙️</h2>
      <label>🌐 <select aria-label="${htmlText('idioma')}">${languages.join('')}</select></label>
      ${linkHtml('Privacidade', gameConfig.privacyUrl)}
      ${linkHtml('Termos', gameConfig.termsUrl)}
      <small>v${escapeHtml(gameConfig.version ?? '')}</small>
      <button class="ac-pill" data-act="closesheet">OK</button>
    </div></div>`,
  );
  setBelow(page, true);
  if (focused) page.querySelector<HTMLElement>('.ac-sheet select')?.focus({ preventScroll: true });
}

/** Tells whether it was open. */
export function closeSheet({ page }: AnimalCalcGame): boolean {
  const sheet = page.querySelector('.ac-sheet');
  if (!sheet) return false;
  const focused = sheet.contains(document.activeElement);
  sheet.remove();
  setBelow(page, false);
  if (focused) page.querySelector<HTMLElement>('[data-hold]')?.focus({ preventScroll: true });
  return true;
}

/** What lies below the sheet can't be pressed, nor reached by the keyboard. */
function setBelow(page: HTMLElement, inert: boolean): void {
  page.querySelector<HTMLElement>('.ac-screen')?.toggleAttribute('inert', inert);
}

function linkHtml(text: string, url: string | undefined): string {
  const address = linkAddress(url);
  return address ? `<a href="${escapeHtml(address)}" target="_blank" rel="noopener">${htmlText(text)}</a>` : '';
}
