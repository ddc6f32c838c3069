// Brings the translations of the player's language, and no others. What it imports comes before the farm's own code.
import { currentLanguage } from '../../base/language';
import { writeNumbersIn } from '../front/format';
import { loadFarmLanguage, type Translations } from './translator';

/** Portuguese needs none. */
const files: Readonly<Record<string, () => Promise<{ default: Translations }>>> = {
  en: () => import('./strings/en.json'),
  es: () => import('./strings/es.json'),
  fr: () => import('./strings/fr.json'),
  zh: () => import('./strings/zh.json'),
};

/** Stands in the settings, where it tells how phones are played. */
const onPhones = 'toque para ir até um ponto';

export async function fetchFarmLanguage(): Promise<void> {
  const language = currentLanguage();
  const file = await files[language]?.();
  if (!file) return;
  const hasMouse = matchMedia('(hover: hover) and (pointer: fine)').matches;
  loadFarmLanguage(language === 'en' && hasMouse ? withClicks(file.default) : file.default);
  writeNumbersIn(language);
}

/** English has another word for it on a computer. */
function withClicks(table: Translations): Translations {
  const entries = Object.entries(table).map(([text, translation]) => {
    const clicked = translation.replace(/\btap\b/g, 'click').replace(/\bTap\b/g, 'Click');
    return [text, text === onPhones ? translation : clicked];
  });
  return Object.fromEntries(entries);
}
