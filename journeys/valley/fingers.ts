// A player's fingers on the page: real keys, clicks and touches, on what lies open under them. Time passes only when he lets
// it. All of this runs in the page.
import type { RpgGame } from '../../src/engine/rpg/play/game';

/** What the engine shows of itself to whoever asks for it by `?shots`. */
interface Engine {
  readonly module?: { readonly game?: RpgGame };
  readonly canvas: HTMLCanvasElement;
  readonly renderer: { render(...given: readonly unknown[]): void };
  readonly input: { poll(): void };
  frozen: boolean;
  frame(dt: number, render: boolean): void;
}

export type Way = 'keys' | 'mouse' | 'touch';

interface Place {
  readonly x: number;
  readonly y: number;
}

/** The longest step of time that the game takes at once. */
const longestFrame = 0.05;

/** Seconds. */
const hearEvery = 2;
const fingerTime = 0.35;

/** Pointers: the mouse, and fingers by what they do. */
export const pointers = { mouse: 1, stick: 2, button: 3, tap: 4 } as const;

/** Whoever has seen what he waited for stops in the middle of what he does. */
export const enough = Symbol('enough');

export class Fingers {
  /** Seconds of a frame. */
  frame = longestFrame;
  /** Asked after each frame: whether he stops now. */
  hasSeen: () => boolean = () => false;
  /** What lay over something that was to be pressed. */
  readonly covered: string[] = [];

  private readonly engine = (window as unknown as { __game: Engine }).__game;
  private readonly keys = new Set<string>();
  private readonly timers: { readonly id: number; readonly at: number; readonly run: () => void }[] = [];
  private now = 0;
  /** When he last waited for what the page has asked for. */
  private heard = 0;
  private lastTimer = 1e9;

  constructor(readonly way: Way) {
    // By itself the engine would draw all the time, and take the keys between two looks.
    this.engine.frozen = true;
    window.requestAnimationFrame = () => 0;
    // What fades does so while the game goes on, however fast that is.
    const later = (run: unknown, ms = 0): number => {
      this.lastTimer++;
      if (typeof run === 'function') {
        this.timers.push({ id: this.lastTimer, at: this.now + ms / 1000, run: run as () => void });
      }
      return this.lastTimer;
    };
    const forget = window.clearTimeout.bind(window);
    Object.assign(window, {
      setTimeout: later,
      clearTimeout: (id: number) => {
        const place = this.timers.findIndex(timer => timer.id === id);
        if (place >= 0) this.timers.splice(place, 1);
        else forget(id);
      },
    });
  }

  get game(): RpgGame | undefined {
    return this.engine.module?.game;
  }

  /** Lets time pass in the game, and what waits for answers go on. */
  async pass(seconds: number): Promise<void> {
    for (let left = seconds; left > 0.001; left -= this.frame) {
      this.engine.input.poll();
      this.engine.frame(this.frame, false);
      this.now += this.frame;
      for (const timer of this.timers.filter(({ at }) => at <= this.now)) {
        this.timers.splice(this.timers.indexOf(timer), 1);
        timer.run();
      }
      if (this.hasSeen()) throw enough;
    }
    // The browser uses each pause for a picture.
    if (this.game?.phase === 'play' && this.now - this.heard < hearEvery) return;
    this.heard = this.now;
    await answers();
  }

  /** Brings the camera to where it is by now. Nobody has to see the picture. */
  look(): void {
    const { renderer } = this.engine;
    const { render } = renderer;
    renderer.render = () => {};
    this.engine.frame(0, true);
    renderer.render = render;
  }

  /** Where a place of the map shows, if nothing lies over it. */
  placeOf(x: number, y: number, z: number): Place | undefined {
    const { canvas } = this.engine;
    const { host } = this.game ?? {};
    if (!host) return undefined;
    const point = host.cam.target.clone().set(x, y, z).project(host.camera());
    const { height, left, top, width } = canvas.getBoundingClientRect();
    const place = { x: left + ((point.x + 1) / 2) * width, y: top + ((1 - point.y) / 2) * height };
    return document.elementFromPoint(place.x, place.y) === canvas ? place : undefined;
  }

  // Keys.

  /** From now on exactly these are down. */
  hold(...codes: readonly string[]): void {
    for (const code of this.keys) if (!codes.includes(code)) this.key('keyup', code);
    for (const code of codes) if (!this.keys.has(code)) this.key('keydown', code);
    this.keys.clear();
    for (const code of codes) this.keys.add(code);
  }

  async type(code: string): Promise<void> {
    this.key('keydown', code);
    await this.pass(this.frame);
    if (!this.keys.has(code)) this.key('keyup', code);
  }

  private key(type: string, code: string): void {
    document.body.dispatchEvent(new KeyboardEvent(type, { code, key: code, bubbles: true, cancelable: true }));
  }

  // Mouse and fingers.

  find(selector: string): HTMLElement | undefined {
    return [...document.querySelectorAll<HTMLElement>(selector)].find(element =>
      element.checkVisibility({ visibilityProperty: true }),
    );
  }

  /** Presses the first that shows. Tells whether there was one. */
  async press(selector: string): Promise<boolean> {
    // Nobody taps on a window in the moment in which it opens.
    if (this.way === 'touch' && this.find(selector)?.closest('.rpg-panel')) await this.pass(fingerTime);
    const element = this.find(selector);
    if (!element) return false;
    const { under, x, y } = this.spotOn(element);
    const pointer = this.way === 'touch' ? pointers.tap : pointers.mouse;
    this.point(under, 'pointerdown', { x, y }, pointer);
    this.point(under, 'pointerup', { x, y }, pointer);
    // A finger's click is held back there.
    const isClicked = this.way !== 'touch' || !under.closest('.rpg-hud');
    if (isClicked) this.point(under, 'click', { x, y }, pointer);
    await this.pass(2 * this.frame);
    return true;
  }

  /** The middle of an element, and what is pressed there. */
  spotOn(element: HTMLElement): Place & { readonly under: Element } {
    element.scrollIntoView({ block: 'nearest' });
    const { height, left, top, width } = element.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 2];
    const under = document.elementFromPoint(x, y);
    if (under && element.contains(under)) return { under, x, y };
    const name = element.outerHTML.slice(0, 120);
    this.covered.push(`${name} at ${Math.round(x)}, ${Math.round(y)} by ${under?.outerHTML.slice(0, 120)}`);
    return { under: element, x, y };
  }

  point(on: Element, type: string, { x, y }: Place, pointerId: number, button = 0): void {
    const isUp = type === 'pointerup' || type === 'click';
    const event = {
      bubbles: true,
      cancelable: true,
      clientX: x,
      clientY: y,
      pointerId,
      button: type === 'pointermove' ? -1 : button,
      buttons: isUp || (type === 'pointermove' && pointerId === pointers.mouse) ? 0 : 2 ** Math.min(1, button),
      detail: type === 'click' ? 1 : 0,
      pointerType: pointerId === pointers.mouse ? 'mouse' : 'touch',
    };
    on.dispatchEvent(new PointerEvent(type, event));
  }

  get canvas(): HTMLCanvasElement {
    return this.engine.canvas;
  }
}

/** Lets all go on that waits for nothing but its turn. */
function answers(): Promise<void> {
  return new Promise(resolve => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(0);
  });
}
