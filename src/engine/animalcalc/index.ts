// Arithmetic with animals: an app for small children, in which numbers are groups of animal pictures.
import { Group, Vector3 } from 'three';
import { addTexts, onLanguageChange } from '../base/language';
import { openPage } from '../gamekit/layer';
import { openTones } from '../gamekit/tones';
import type { ComponentRecord } from '../level/definition';
import { optionsOf } from '../level/values';
import type { GameRoom, ModuleFiles } from '../module';
import { newCalculator } from './calculator';
import { renderCalc } from './calculatorScreen';
import { listen } from './controls';
import type { AnimalCalcGame, CalcOptions } from './game';
import { renderHome } from './home';
import { onKey } from './keys';
import { renderMerge } from './merge';
import { pictureFiles, randomAnimal } from './pictures';
import { renderPlay } from './quiz';
import { renderResult } from './result';
import { loadSave, onSavedElsewhere } from './save';
import { clearTimers, leaveOwnEntry, onPop, render, show } from './screens';
import { followMute } from './sounds';
import { fitStage } from './stage';
import styles from './styles.css?inline';
import { animalCalcTexts } from './texts';

export { styles };
export const files: ModuleFiles = { pictures: pictureFiles };

const calcDefaults: CalcOptions = { questions: 10, adEvery: 3, level: 1 };

/** Hides the engine's own picture and controls while the app is open. */
const pageClass = 'ac-body';

export const createModule: GameRoom['createModule'] = (component, host) => {
  addTexts(animalCalcTexts);
  const layer = openPage(host, 'ac-app', pageClass);
  const page = document.createElement('div');
  page.className = 'ac-page';
  layer.el.append(page);

  const game: AnimalCalcGame = {
    host,
    cfg: readOptions(component),
    save: loadSave(randomAnimal(Math.random)),
    layer,
    el: layer.el,
    page,
    signal: layer.signal,
    timers: new Set(),
    play: openTones(layer.signal),
    scr: 'home',
    screens: { home: renderHome, play: renderPlay, merge: renderMerge, result: renderResult, free: renderCalc },
    locked: false,
    sp: ['bear', 'panda'],
    scene: undefined,
    total: 10,
    mistakes: 0,
    streak: 0,
    retry: () => {},
    resultColor: '#3d9bff',
    quiz: { op: 'add', cur: undefined, qi: 0, qMistakes: 0, typed: '' },
    merge: { board: [], target: { op: 'add', T: 0 }, sel: -1, wrong: 0, hint: [], fresh: new Set(), merges: 0 },
    calc: newCalculator(),
  };
  open(game);

  return {
    root: new Group(),
    focus: new Vector3(),
    viewH: 10,
    ownsBack: true,
    upright: true,
    // The engine's title has opened over the level, and play has started again.
    idle: () => setShown(game, false),
    begin: () => setShown(game, true),
    update: () => {},
    updateVisual: () => {},
    dispose: () => close(game),
  };
};

function readOptions(component: ComponentRecord): CalcOptions {
  const { adEvery, level, questions } = optionsOf(component, calcDefaults);
  return { questions: Math.max(1, Math.round(questions)), adEvery: Math.round(adEvery), level: Math.round(level) };
}

function open(game: AnimalCalcGame): void {
  const { signal } = game;
  followMute(game);
  listen(game);
  window.addEventListener('keydown', event => onKey(game, event), { signal });
  window.addEventListener('popstate', () => onPop(game), { signal });
  window.addEventListener('resize', () => fitStage(game), { signal });
  onSavedElsewhere(() => followOtherTab(game), signal);
  // The screen is written anew, by which the adults' sheet closes.
  onLanguageChange(() => show(game, game.scr, false), signal);
  // A page that was loaded anew in the middle of a round begins at home.
  leaveOwnEntry();
  render(game);
}

function followOtherTab(game: AnimalCalcGame): void {
  const { mascot, mergeOp } = game.save;
  // The merge game that runs here keeps its mode.
  game.save = { ...loadSave(mascot), mergeOp };
  followMute(game);
  if (game.scr === 'home') render(game);
}

function setShown(game: AnimalCalcGame, on: boolean): void {
  game.layer.setShown(on);
  followMute(game);
}

function close(game: AnimalCalcGame): void {
  clearTimers(game);
  game.layer.close();
  leaveOwnEntry();
}
