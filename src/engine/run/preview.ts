// The preview of one screen, which an editor in the window around this page or in the one that opened it steers.
import { achievementDefs } from '../base/achievements';
import { replaceTranslations, setLanguage, translate } from '../base/language';
import { readText } from '../base/records';
import { toldByEditorPage } from '../ui/editMode';
import { applyScreensConfig, screensConfig } from '../ui/screensConfig';
import type { Engine } from './engine';
import { closeMap } from './menu/levelMap';
import { introText, openLevels } from './menu/menus';
import { openControls } from './menu/settings';

const sampleStats = { time: '1:23', crystals: '1/1', hits: '2', falls: '0', stars: '2/3', percent: '75%' };

const previews: ReadonlyMap<string, (engine: Engine) => void> = new Map<string, (engine: Engine) => void>([
  ['levels', engine => openLevels(engine)],
  ['levels-list', engine => openLevels(engine, 'list')],
  ['levels-map', showMap],
  ['achievements', engine => engine.openAchievements()],
  ['controls', engine => openControls(engine)],
  ['complete', ({ ui }) => ui.showComplete({ next: 'level', finished: false, stats: sampleStats })],
  ['achievement-popup', showPopup],
  ['hud', showHud],
]);

/** Shows one screen, or what stands over a running game, as an editor wants to see it. */
export function previewScreen(engine: Engine, name: string): void {
  const { ui } = engine;
  ui.setHint();
  if (engine.map) {
    closeMap(engine);
    engine.toTitle();
  }
  if (ui.editMode) engine.setFrozen(!engine.previewAnim);
  const preview = previews.get(name);
  if (preview) {
    preview(engine);
    return;
  }
  ui.showHud(false);
  ui.setPrompt();
  ui.show(name || undefined);
}

/** Listens to the editor for as long as the page lives. */
export function listenToEditor(engine: Engine): void {
  window.addEventListener('message', event => {
    const message = toldByEditorPage(event);
    if (message) obey(engine, message);
  });
}

function obey(engine: Engine, message: Readonly<Record<string, unknown>>): void {
  engine.redraw = true;
  switch (message.type) {
    case 'anim':
      engine.previewAnim = Boolean(message.on);
      if (!engine.map) engine.setFrozen(!engine.previewAnim);
      break;
    case 'screens':
      applyScreensConfig(message.data);
      break;
    case 'show':
      previewScreen(engine, readText(message.screen) ?? '');
      break;
    case 'lang':
      setLanguage(readText(message.lang) ?? '');
      break;
    case 'scr-highlight':
      engine.ui.selectEditEl(readText(message.el) ?? '');
      break;
    case 'i18n':
      replaceTranslations(message.data);
  }
}

/** The map moves, so the engine has to. */
function showMap(engine: Engine): void {
  engine.setFrozen(false);
  openLevels(engine, 'map');
}

function showPopup({ ui }: Engine): void {
  const [first] = achievementDefs.achievements;
  ui.show();
  ui.achievementPopup({ name: first?.name ?? '', icon: first?.icon ?? 'star' });
}

function showHud(engine: Engine): void {
  const { ui } = engine;
  ui.show();
  ui.showHud(true);
  ui.setHint(introText(engine));
  ui.setPrompt(translate(screensConfig.hud.leverPrompt));
}
