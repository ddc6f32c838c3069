// The windows of the role-playing game: they are dragged by their headers, lie over one another, and stay where the player
// has left them.

import { htmlText } from '../../base/htmlText';
import { isRecord } from '../../base/records';
import { loadRpgStored, saveRpgStored } from '../data/storage';
import { isHidden, setHidden } from './shell';

interface Place {
  readonly x: number;
  readonly y: number;
}

const placesKey = 'rpg.ui.pos';

/** The lowest of them lies over the HUD. */
const lowest = 31;

/** So much of a window always stays in sight; in a smaller page none is held back. */
const shown = { x: 80, y: 40 } as const;
const smallest = { width: 200, height: 150 } as const;

/** In milliseconds. */
const clickDelay = 50;

/** In milliseconds: a tap that was meant for what lay there before does nothing in a window that has just opened. */
const openingTime = 300;

/** A phone's windows have fixed places; `shell.css` has the same measures. */
const small = matchMedia('(width <= 760px), (height <= 520px)');

export class WindowFrames {
  private readonly places: Record<string, Place> = readPlaces(loadRpgStored<unknown>(placesKey, {}));
  private readonly ids = new Map<HTMLElement, string>();
  /** What the windows show: one that is written anew is still scrolled to the same place. */
  private readonly titles = new Map<HTMLElement, string>();
  private readonly justOpened = new Set<HTMLElement>();
  /** From the lowest to the one in front. */
  private order: HTMLElement[] = [];
  private isPressed = false;
  private waiting: (() => void) | undefined;

  /** `beside` is where a window without a place of its own begins, from the left. */
  constructor(
    private readonly signal: AbortSignal,
    private readonly beside: (id: string) => number | undefined,
  ) {
    // A finger's click comes a little after it has gone.
    const letGo = (): void => {
      if (this.isPressed) setTimeout(() => this.free(), clickDelay);
    };
    for (const end of ['pointerup', 'pointercancel', 'blur']) {
      window.addEventListener(end, letGo, { signal, capture: true });
    }
    // Where a header was, there may be no page any more.
    const placeAll = (): void => {
      for (const el of this.ids.keys()) if (!isHidden(el)) this.place(el);
    };
    window.addEventListener('resize', placeAll, { signal });
  }

  /** Does it as soon as nothing in a window is being pressed: written anew, it would lose the press. */
  whenFree(run: () => void): void {
    this.waiting = this.isPressed ? run : undefined;
    if (!this.isPressed) run();
  }

  hasPlace(id: string): boolean {
    return Object.hasOwn(this.places, id);
  }

  fill(el: HTMLElement, title: string, body: string): void {
    const isSame = !isHidden(el) && this.titles.get(el) === title;
    const scroll = isSame ? (el.querySelector('.rpg-body')?.scrollTop ?? 0) : 0;
    this.titles.set(el, title);
    el.innerHTML = `<header title="${htmlText('Arraste para mover · duplo clique volta ao lugar')}"><h2>${title}</h2>
      <button type="button" class="g-button square" data-a="close" aria-label="${htmlText('Fechar')}">✕</button></header>
      <div class="rpg-body">${body}</div>
      <footer><button type="button" class="g-button" data-a="leave">✕ ${htmlText('Fechar')}</button></footer>`;
    if (isHidden(el)) {
      setHidden(el, false);
      this.justOpened.add(el);
      setTimeout(() => this.justOpened.delete(el), openingTime);
      this.toFront(el);
      this.place(el);
    }
    if (scroll > 0) el.querySelector('.rpg-body')?.scrollTo(0, scroll);
  }

  make(el: HTMLElement, id: string): void {
    for (const other of this.ids.keys()) if (!other.isConnected) this.ids.delete(other);
    this.ids.set(el, id);
    el.addEventListener('pointerdown', event => {
      this.isPressed = true;
      this.toFront(el);
      if (event.button === 0 && !small.matches && isHandle(event.target)) this.drag(el, id, event);
    });
    // What the click does may write the windows anew.
    const click = (event: MouseEvent): void => {
      this.isPressed = false;
      const isTap = event instanceof PointerEvent && event.pointerType === 'touch';
      if (isTap && this.justOpened.has(el)) event.stopPropagation();
    };
    el.addEventListener('click', click, { capture: true });
    el.addEventListener('dblclick', ({ target }) => {
      if (!isHandle(target)) return;
      delete this.places[id];
      saveRpgStored(placesKey, this.places);
      this.place(el);
    });
  }

  place(el: HTMLElement): void {
    const id = this.ids.get(el) ?? '';
    const stored = Object.hasOwn(this.places, id) ? this.places[id] : undefined;
    moveTo(el, stored?.x ?? this.beside(id), stored?.y);
    if (stored) clamp(el);
  }

  private free(): void {
    this.isPressed = false;
    if (!this.signal.aborted) this.waiting?.();
    this.waiting = undefined;
  }

  private toFront(el: HTMLElement): void {
    if (this.order.at(-1) === el) return;
    // Training has a new panel for each hero: none may climb over the tips.
    this.order = [...this.order.filter(one => one !== el && one.isConnected), el];
    this.order.forEach((one, i) => {
      one.style.zIndex = String(lowest + i);
    });
  }

  private drag(el: HTMLElement, id: string, { clientX, clientY, pointerId }: PointerEvent): void {
    const { offsetLeft, offsetTop } = el;
    const dropped = new AbortController();
    const { signal } = dropped;
    this.signal.addEventListener('abort', () => dropped.abort(), { signal });
    el.classList.add('dragging');
    const move = (event: PointerEvent): void => {
      if (event.pointerId !== pointerId) return;
      moveTo(el, offsetLeft + event.clientX - clientX, offsetTop + event.clientY - clientY);
      clamp(el);
    };
    const drop = (event: PointerEvent): void => {
      if (event.pointerId !== pointerId) return;
      dropped.abort();
      el.classList.remove('dragging');
      const [x, y] = [el.offsetLeft, el.offsetTop];
      if (x === offsetLeft && y === offsetTop) return;
      this.places[id] = { x, y };
      saveRpgStored(placesKey, this.places);
    };
    window.addEventListener('pointermove', move, { signal });
    window.addEventListener('pointerup', drop, { signal });
    window.addEventListener('pointercancel', drop, { signal });
  }
}

function readPlaces(stored: unknown): Record<string, Place> {
  const places: Record<string, Place> = {};
  if (!isRecord(stored)) return places;
  for (const [id, place] of Object.entries(stored)) {
    if (isRecord(place) && Number.isFinite(place.x) && Number.isFinite(place.y)) {
      places[id] = { x: Number(place.x), y: Number(place.y) };
    }
  }
  return places;
}

/** The header, but for what can be pressed in it. */
function isHandle(target: EventTarget | null): boolean {
  return target instanceof Element && target.closest('header') !== null && !target.closest('button, select, input');
}

/** Where the page is large enough: `shell.css` reads it there. Without a place the sheet's own holds. */
function moveTo({ style }: HTMLElement, x: number | undefined, y: number | undefined): void {
  for (const [name, at] of [
    ['--x', x],
    ['--y', y],
  ] as const) {
    if (at === undefined) style.removeProperty(name);
    else style.setProperty(name, `${at}px`);
  }
}

/** Brings a window back whose header would be out of reach. */
function clamp(el: HTMLElement): void {
  const { innerHeight, innerWidth } = window;
  if (innerWidth < smallest.width || innerHeight < smallest.height || isHidden(el)) return;
  const { offsetLeft, offsetTop } = el;
  const x = Math.max(0, Math.min(innerWidth - shown.x, offsetLeft));
  const y = Math.max(0, Math.min(innerHeight - shown.y, offsetTop));
  if (x !== offsetLeft || y !== offsetTop) moveTo(el, x, y);
}
