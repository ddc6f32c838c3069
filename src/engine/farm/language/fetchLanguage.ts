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

export async function fetchFarmLanguage(): Promise<void> {
  const language = currentLanguage();
  const file = await files[language]?.();
  if (!file) return;
  loadFarmLanguage(file.default);
  writeNumbersIn(language);
}
