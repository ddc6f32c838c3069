// What presses and keys do.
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
  const { el, ended } = game;
  const { signal } = ended;
  el.addEventListener('click', event => press(game, closest(event, '[data-act]')), { signal });
  el.addEventListener(
    'change',
    ({ target }) => {
      if (target instanceof HTMLSelectElement) setLanguage(target.value);
    },
    { signal },
  );
  // A long touch of a picture would open the browser's own menu.
  el.addEventListener('contextmenu', event => event.preventDefault(), { signal });
  listenForHold(game);
  window.addEventListener('keydown', event => onKey(game, event), { signal });
}

function press(game: AnimalCalcGame, button: HTMLElement | undefined): void {
  if (!button || button.matches(':disabled')) return;
  actions.get(button.dataset.act ?? '')?.(game, button);
}

function listenForHold(game: AnimalCalcGame): void {
  const { el, ended } = game;
  let letGo = (): void => {};
  el.addEventListener(
    'pointerdown',
    event => {
      letGo();
      if (closest(event, '[data-hold]')) letGo = later(game, () => openSheet(game), holdTime);
    },
    { signal: ended.signal },
  );
  for (const end of ['pointerup', 'pointercancel', 'pointerleave']) {
    el.addEventListener(end, () => letGo(), { signal: ended.signal });
  }
}

function closest({ target }: Event, selector: string): HTMLElement | undefined {
  return (target instanceof Element && target.closest<HTMLElement>(selector)) || undefined;
}

/** From home, the way leads out of the app. */
function goBack(game: AnimalCalcGame): void {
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

/** Keys of the calculator that are named otherwise. */
const calculatorKeys: ReadonlyMap<string, string> = new Map([
  ['+', 'op:add'],
  ['-', 'op:sub'],
  ['*', 'op:mul'],
  ['x', 'op:mul'],
  ['/', 'op:div'],
  [':', 'op:div'],
  ['=', 'eq'],
  ['Enter', 'eq'],
  ['Backspace', 'bs'],
  ['Delete', 'c'],
]);

function onKey(game: AnimalCalcGame, event: KeyboardEvent): void {
  const { key } = event;
  if (game.el.hidden || event.ctrlKey || event.metaKey || event.altKey) return;
  if (key === 'Escape') {
    if (!closeSheet(game)) goBack(game);
  } else if (game.scr === 'free') {
    // On a button that has the focus, Enter presses that button.
    const taken = key === 'Enter' && closest(event, 'button') !== undefined;
    const pressed = /^\d$/.test(key) ? key : calculatorKeys.get(key);
    if (!pressed || taken) return;
    event.preventDefault();
    press(game, buttonOf(game, `[data-k="${pressed}"]`));
  } else if (game.scr === 'play' && !event.repeat) {
    press(game, buttonOf(game, `.ac-choices button:nth-child(${Number(key) || 0})`));
  }
}

function buttonOf({ page }: AnimalCalcGame, selector: string): HTMLElement | undefined {
  return page.querySelector<HTMLElement>(selector) ?? undefined;
}
