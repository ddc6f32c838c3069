// Words that mean something else on the rest of the page, where "Controle" is a gamepad and "Jogar" starts a game.
import { currentLanguage, type TextRow, translate } from '../base/language';

const columns = ['pt', 'en', 'es', 'fr', 'zh'];

const ownWords: readonly TextRow[] = [
  // An athlete's rating
  ['Controle', 'Control', 'Control', 'Contrôle', '控球'],
  // Rolls the bowling ball
  ['Jogar', 'Roll', 'Lanzar', 'Lancer', '投球'],
];

/** The name of a rating or of a touch button in the current language. */
export function sportsWord(text: string): string {
  const row = ownWords.find(([word]) => word === text);
  return row?.[columns.indexOf(currentLanguage())] ?? translate(text);
}
