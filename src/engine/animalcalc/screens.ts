// The way from screen to screen: delayed steps that end with their screen, and the browser's own step back.
import type { AnimalCalcGame, ScreenName } from './game';

/** Marks the one entry of the page's history that stands for "not at home". */
const entryMark = 'ac';

/** Runs the action after some milliseconds, unless the screen has changed by then. Gives a way to call it off. */
export function later({ timers }: AnimalCalcGame, action: () => void, ms: number): () => void {
  const timer = setTimeout(() => {
    timers.delete(timer);
    action();
  }, ms);
  timers.add(timer);
  return () => {
    clearTimeout(timer);
    timers.delete(timer);
  };
}

export function clearTimers({ timers }: AnimalCalcGame): void {
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
}

export function show(game: AnimalCalcGame, screen: ScreenName, push = true): void {
  clearTimers(game);
  if (push && game.scr === 'home' && screen !== 'home' && !onOwnEntry()) history.pushState({ [entryMark]: 1 }, '');
  game.scr = screen;
  render(game);
}

export function render(game: AnimalCalcGame): void {
  game.screens[game.scr](game);
}

/** Leads home from every other screen. */
export function back(game: AnimalCalcGame): void {
  if (game.scr === 'home') return;
  if (onOwnEntry()) leaveOwnEntry();
  else show(game, 'home', false);
}

/** The player has stepped through the page's history. */
export function onPop(game: AnimalCalcGame): void {
  if (game.scr !== 'home') show(game, 'home', false);
}

/** Whether the page's history stands where the app has put an entry: while it is not at home, or after a reload. */
function onOwnEntry(): boolean {
  const state: unknown = history.state;
  return typeof state === 'object' && state !== null && entryMark in state;
}

/** Steps back from the app's entry, if it is there. Nobody steps twice: the mark goes at once, the step comes later. */
export function leaveOwnEntry(): void {
  if (!onOwnEntry()) return;
  history.replaceState(null, '');
  history.back();
}
