// The markup of cards and their controls, and how keys and pads move from one control to the next.
import { escapeHtml } from '../base/html';
import type { EngineHooks } from '../module';

export type OptionValue = string | number | boolean;

/** A row of buttons of which one is on. The labels are markup. */
export function seg(
  name: string,
  value: OptionValue,
  options: readonly (readonly [value: OptionValue, label: string])[],
): string {
  const buttons = options.map(([option, label]) => {
    const on = String(option) === String(value) ? ' class="on"' : '';
    return `<button type="button" data-v="${escapeHtml(String(option))}"${on}>${label}</button>`;
  });
  return `<div class="kit-seg" data-name="${escapeHtml(name)}">${buttons.join('')}</div>`;
}

/** What a button's `data-v` stands for. */
function readOption(text: string): OptionValue {
  if (text === 'true') return true;
  if (text === 'false') return false;
  return text.trim() !== '' && Number.isFinite(Number(text)) ? Number(text) : text;
}

/** Writes what the player chooses in the controls below `root` into the record, whose fields they name. */
export function bindOptions(root: HTMLElement, target: object, onChoose: () => void): void {
  const record = target as Record<string, OptionValue>;
  for (const group of root.querySelectorAll<HTMLElement>('.kit-seg[data-name]')) {
    const buttons = [...group.querySelectorAll<HTMLButtonElement>('button[data-v]')];
    for (const button of buttons) {
      button.addEventListener('click', () => {
        record[group.dataset.name ?? ''] = readOption(button.dataset.v ?? '');
        for (const other of buttons) other.classList.toggle('on', other === button);
        onChoose();
      });
    }
  }
  for (const input of root.querySelectorAll<HTMLInputElement>('input[data-in]')) {
    const take = (): void => {
      record[input.dataset.in ?? ''] = input.type === 'checkbox' ? input.checked : input.value.trim();
    };
    input.addEventListener('input', take);
    input.addEventListener('change', take);
  }
}

/** What the buttons of a card do, by the name that each has in its `data-act`. */
export type CardActions = Readonly<Record<string, () => void>>;

/** Lets the buttons below `root` act, also those that are written later. */
export function bindActions(root: HTMLElement, actions: CardActions): void {
  root.addEventListener('click', ({ target }) => {
    const button = target instanceof Element ? target.closest<HTMLElement>('[data-act]') : undefined;
    actions[button?.dataset.act ?? '']?.();
  });
}

const controls = 'button:enabled, input:enabled, [tabindex="0"]';

/** Gives the card's main button the focus, so that keys can press it at once. */
export function focusCard(card: HTMLElement): void {
  const main = card.querySelector<HTMLElement>('button.primary:enabled') ?? shownControls(card)[0];
  main?.focus({ preventScroll: true });
}

/** Moves the focus to the next control in this direction of the page, if there is one; `x` and `y` are −1, 0 or 1. */
export function moveFocus(card: HTMLElement, x: number, y: number): boolean {
  const { activeElement } = document;
  if (!(activeElement instanceof HTMLElement) || !card.contains(activeElement)) {
    focusCard(card);
    return true;
  }
  const from = middleOf(activeElement);
  const others = shownControls(card).filter(control => control !== activeElement);
  // A wide control lies ahead of all that is above or below it, and beside none of them.
  const placeOf = (control: HTMLElement): Place => {
    const { bottom, left, right, top } = control.getBoundingClientRect();
    return { x: Math.min(Math.max(from.x, left), right), y: Math.min(Math.max(from.y, top), bottom) };
  };
  const next = nextTowards(from, x, y, others, placeOf);
  next?.focus({ preventScroll: true });
  next?.scrollIntoView({ block: 'nearest' });
  return next !== undefined;
}

/**
 * Once a frame, for the card before the player: keys and pads go through its controls, and a pad presses the one with the
 * focus. A key presses that by itself, and then is no hit.
 */
export function steerCard(host: EngineHooks, card: HTMLElement): void {
  const x = Number(host.hit('right')) - Number(host.hit('left'));
  const y = x === 0 ? Number(host.hit('back')) - Number(host.hit('forward')) : 0;
  if (x !== 0 || y !== 0) moveFocus(card, x, y);
  else if (host.hit('confirm')) pressFocused(card);
}

/** Presses the control that has the focus; where none has it, the main one gets it. */
export function pressFocused(card: HTMLElement): void {
  const { activeElement } = document;
  if (activeElement instanceof HTMLElement && card.contains(activeElement)) activeElement.click();
  else focusCard(card);
}

export interface Place {
  readonly x: number;
  readonly y: number;
}

/** Of the things that lie in this direction, the one that the eye goes to next: near, and straight ahead. */
export function nextTowards<T>(
  from: Place,
  x: number,
  y: number,
  things: readonly T[],
  placeOf: (thing: T) => Place,
): T | undefined {
  let best: T | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const thing of things) {
    const place = placeOf(thing);
    const [dx, dy] = [place.x - from.x, place.y - from.y];
    const ahead = dx * x + dy * y;
    const beside = Math.abs(dx * y - dy * x);
    const distance = ahead + 2.5 * beside;
    if (ahead <= 0.01 || beside > 3 * ahead || distance >= least) continue;
    best = thing;
    least = distance;
  }
  return best;
}

function shownControls(card: HTMLElement): HTMLElement[] {
  return [...card.querySelectorAll<HTMLElement>(controls)].filter(control => control.offsetParent !== null);
}

function middleOf(element: HTMLElement): Place {
  const { height, left, top, width } = element.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
}
