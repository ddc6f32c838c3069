// What a press does.
import { setLanguage, translate } from '../base/language';
import { closeSheet, openSheet } from './adultsSheet';
import { calcKey, openCalculator } from './calculatorScreen';
import { hop, toast } from './effects';
import type { AnimalCalcGame } from './game';
import { chooseLevel, toggleSound, wayOut } from './home';
import { bubTap, startMerge } from './merge';
import { isCalcMergeOp, isCalcOp } from './operations';
import { pick, startRound } from './quiz';
import { back, later } from './screens';
import { sfxSelect } from './sounds';

/** Milliseconds for which an adult holds the gear. */
const holdTime = 1000;

/** Milliseconds and pixels between the two taps of a double tap, at most. */
const doubleTapTime = 400;
const doubleTapWidth = 40;

type Action = (game: AnimalCalcGame, button: HTMLElement) => void;

/** By the element's `data-act`. */
const actions: ReadonlyMap<string, Action> = new Map<string, Action>([
  ['start', (game, { dataset }) => isCalcOp(dataset.op) && startRound(game, dataset.op)],
  ['again', game => game.retry()],
  ['home', goBack],
  ['lvdn', (game, { dataset }) => isCalcOp(dataset.op) && chooseLevel(game, dataset.op, 'down')],
  ['lvup', (game, { dataset }) => isCalcOp(dataset.op) && chooseLevel(game, dataset.op, 'up')],
  ['merge', game => startMerge(game)],
  ['mop', (game, { dataset }) => startMerge(game, isCalcMergeOp(dataset.op) ? dataset.op : 'mix')],
  ['bub', (game, { dataset }) => bubTap(game, Number(dataset.i))],
  ['gear', tellHowToHold],
  ['closesheet', closeSheet],
  ['sound', toggleSound],
  ['girl', greet],
  ['pick', (game, button) => button instanceof HTMLButtonElement && pick(game, button)],
  ['free', openCalculator],
  ['key', (game, { dataset }) => calcKey(game, dataset.k ?? '')],
]);

export function listen(game: AnimalCalcGame): void {
  const { el, signal } = game;
  listenForPresses(game);
  listenForHold(game);
  el.addEventListener('change', ({ target }) => target instanceof HTMLSelectElement && setLanguage(target.value), {
    signal,
  });
  // A long touch of a picture would open the browser's own menu.
  el.addEventListener('contextmenu', event => event.preventDefault(), { signal });
  // Otherwise a touched key of the calculator would keep the keyboard's focus, and take Enter from "=".
  el.addEventListener('mousedown', event => closest(event, 'button') && event.preventDefault(), { signal });
}

/** The second tap of a double tap was not meant for the screen that the first one has opened. */
function listenForPresses(game: AnimalCalcGame): void {
  const last = { screen: game.scr, x: 0, y: 0, time: Number.NEGATIVE_INFINITY };
  const listener = (event: MouseEvent): void => {
    const { clientX: x, clientY: y, detail, timeStamp: time } = event;
    // A press by key has no place, and counts no clicks.
    const again = detail > 0 && time - last.time < doubleTapTime && Math.hypot(x - last.x, y - last.y) < doubleTapWidth;
    const screen = again ? last.screen : game.scr;
    Object.assign(last, { screen, x, y, time });
    if (screen === game.scr) press(game, closest(event, '[data-act]'));
  };
  game.el.addEventListener('click', listener, { signal: game.signal });
}

export function press(game: AnimalCalcGame, button: HTMLElement | null | undefined): void {
  if (!button || button.matches(':disabled')) return;
  actions.get(button.dataset.act ?? '')?.(game, button);
}

function listenForHold(game: AnimalCalcGame): void {
  const { el, signal } = game;
  let letGo = (): void => {};
  const hold = (event: Event): void => {
    letGo();
    if (closest(event, '[data-hold]')) letGo = later(game, () => openSheet(game), holdTime);
  };
  el.addEventListener('pointerdown', hold, { signal });
  el.addEventListener('keydown', event => event.repeat || hold(event), { signal });
  for (const end of ['pointerup', 'pointercancel', 'pointerleave', 'keyup']) {
    el.addEventListener(end, () => letGo(), { signal });
  }
}

export function closest({ target }: Event, selector: string): HTMLElement | undefined {
  return (target instanceof Element && target.closest<HTMLElement>(selector)) || undefined;
}

/** From home, the way leads out of the app. */
export function goBack(game: AnimalCalcGame): void {
  if (game.scr !== 'home') back(game);
  else if (wayOut(game)) game.host.toMenu();
}

function tellHowToHold(game: AnimalCalcGame): void {
  if (!game.page.querySelector('.ac-sheet')) toast(game, translate('Segure por 1 segundo (adultos)'));
}

function greet(game: AnimalCalcGame, banner: HTMLElement): void {
  if (game.scr !== 'home') return;
  sfxSelect(game, 5);
  hop(banner);
}
