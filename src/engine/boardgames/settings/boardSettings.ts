// What the settings page shows of the board games.
import { artUrls } from '../../base/art';
import { boardStatsOf } from '../../base/boardStats';
import { addTexts } from '../../base/language';
import { isNarrowWindow } from '../../boardkit/boardStage';
import { type BoardPrefs, boardPrefs, longestName, saveBoardPrefs } from '../../boardkit/prefs';
import { matchesText } from '../../boardkit/settings/settingsMarkup';
import { installSettingsPage } from '../../boardkit/settings/settingsPage';
import { type ChoiceRow, rivalLevels, type SettingsContent, yesNo } from '../../boardkit/settings/settingsRows';
import { boardSettingsTexts } from './texts';

/**
 * The first of each pair is the value stored, the second its label.
 */
const speeds: ChoiceRow['options'] = [
  ['normal', 'Normal'],
  ['fast', 'Rápida'],
  ['turbo', 'Muito rápida'],
];

/**
 * The page shows these in this order. Labels are the Portuguese texts by which translations are
 * found, so a changed label needs the same change in its text row.
 */
const choices: readonly (readonly [key: keyof BoardPrefs, label: string, options: ChoiceRow['options']])[] = [
  ['level', 'Dificuldade da máquina', rivalLevels],
  ['hints', 'Mostrar lances possíveis', yesNo],
  ['speed', 'Velocidade das peças', speeds],
  ['turnCamera', 'Girar o tabuleiro para quem joga', yesNo],
  ['confirmResign', 'Pedir confirmação para desistir', yesNo],
  ['lockCamera', 'Travar o tabuleiro (não gira)', yesNo],
  ['outline', 'Contorno nas peças', yesNo],
  ['pieceIcons', 'Ícone do tipo da peça', yesNo],
  ['bigBoard', 'Tabuleiro grande (xadrez)', yesNo],
];

const content: SettingsContent<keyof BoardPrefs> = {
  // A function, so the picture's address is read when the page asks for it and not while this
  // module loads.
  picture: () => artUrls.icone_rei_claro,
  longestName,
  achievementsIcon: '🏆',
  // Built anew at each call, so the width of the window counts at that moment. In a narrow one the
  // row for `bigBoard` is left out, but its stored value isn't touched.
  rows: () => [
    { kind: 'name', key: 'name', label: 'Seu nome', placeholder: 'Jogador' },
    ...choices
      .filter(([key]) => key !== 'bigBoard' || !isNarrowWindow())
      .map(([key, label, options]) => ({ kind: 'choice', key, label, options }) as const),
  ],
  read: key => boardPrefs()[key],
  // Hands over just the one field that was changed.
  save: (key, value) => saveBoardPrefs({ [key]: value }),
  // The last two show a bare count of wins; for puzzles, a win is booked only the first time one
  // is solved.
  scores: () => [
    [matchesText(boardStatsOf('chess')), '♚', 'Xadrez'],
    [matchesText(boardStatsOf('checkers')), '⛀', 'Damas'],
    [matchesText(boardStatsOf('ludo')), '🎲', 'Ludo'],
    [boardStatsOf('journey').wins, '🧀', 'Jornada do Rato'],
    [boardStatsOf('puzzles').wins, '🧩', 'Enigmas resolvidos'],
  ],
};

/**
 * The texts are added first, so the page's labels have their translations before it can be opened.
 */
export function installBoardSettingsPage(): void {
  addTexts(boardSettingsTexts);
  installSettingsPage(content);
}
