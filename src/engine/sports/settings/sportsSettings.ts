// What the settings page shows of the sports: names and rules that hold for all of them, and how the player stands in each.
import { matchesText } from '../../boardkit/settings/settingsMarkup';
import { installSettingsPage } from '../../boardkit/settings/settingsPage';
import { rivalLevels, type SettingsContent, yesNo } from '../../boardkit/settings/settingsRows';
import { sportsCatalog } from '../data/catalog';
import { cupRecord, longestName, type SportsPrefs, setSportsPref, sportsPrefs, sportsStats } from '../data/records';
import { sportHubIcons, sportIds, sportsTable } from '../data/sportsTable';
import { sportsPictureUrls } from '../looks/pictures';
import './sportsSettings.css';

/**
 * The order here is the order of the rows, and the tests of the page count their arrow presses by
 * it: two names, level, ball, then the three yes-or-no choices. Each `key` has to be a key of
 * `SportsPrefs`, as `read` and `save` below use it unchanged.
 */
const sportsSettingsItems: ReturnType<SettingsContent<keyof SportsPrefs>['rows']> = [
  { kind: 'name', key: 'name', label: 'Seu nome', placeholder: 'Jogador 1' },
  { kind: 'name', key: 'name2', label: 'Nome do jogador 2', placeholder: 'Jogador 2' },
  { kind: 'choice', key: 'level', label: 'Dificuldade da máquina', options: rivalLevels },
  {
    kind: 'choice',
    key: 'ball',
    label: 'Velocidade da bola',
    options: [
      ['slow', 'Lenta'],
      ['normal', 'Normal'],
      ['fast', 'Rápida'],
    ],
  },
  {
    kind: 'choice',
    key: 'autoHit',
    label: 'Raquete (tênis, pingue-pongue, badminton): rebater sozinho',
    options: yesNo,
  },
  { kind: 'choice', key: 'marker', label: 'Mostrar onde a bola vai cair', options: yesNo },
  { kind: 'choice', key: 'shake', label: 'Tremer a tela nas cortadas', options: yesNo },
];

/**
 * What the sports hand to the common settings page. Most entries are functions, so that
 * preferences, statistics and cups are read when the page asks and not when this module loads.
 */
const content: SettingsContent<keyof SportsPrefs> = {
  classes: 'sp-settings',
  picture: () => sportsPictureUrls[sportHubIcons.volley],
  longestName,
  achievementsIcon: '⭐',
  rows: () => sportsSettingsItems,
  read: key => sportsPrefs()[key],
  save: setSportsPref,
  // One row for each sport in the order of `sportIds`, then one for the cups of all sports
  // together. Titles of 2 in tennis and 1 in soccer give 3; a sum of 0 is falsy and becomes a
  // dash.
  scores: () => {
    const stats = sportsStats();
    const titles = sportIds.map(sport => cupRecord(sport, sportsCatalog.cups[sport].rivals.length).titles);
    return [
      ...sportIds.map(sport => [matchesText(stats[sport]), sportsTable[sport].icon, sportsTable[sport].name] as const),
      [titles.reduce((sum, won) => sum + won, 0) || '—', '🏆', 'Copas ganhas'],
    ];
  },
};

export function installSettings(): void {
  installSettingsPage(content);
}
