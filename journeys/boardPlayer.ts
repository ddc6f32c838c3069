// Plays the board games as a person does: by mouse, by keys or by touch, on cards and on the board.
import type { JSHandle, Page } from 'playwright-core';
import type { Camera, Object3D, Scene, Vector3 } from 'three';

export type BoardHands = 'mouse' | 'keys' | 'touch';

/** A control on the page, by its selector, or a place on the board. */
export type Target = string | Place;

type Place = Pick<Vector3, 'x' | 'y' | 'z'>;

/** In pixels of the page. */
interface Spot {
  readonly x: number;
  readonly y: number;
}

/** What the page tells of the match that runs in it. */
interface PlayedMatch {
  readonly overlay: HTMLElement | undefined;
  readonly hud: HTMLElement;
  readonly hoverMark: Object3D;
  readonly sprites: readonly { readonly dying: boolean; readonly root: Object3D }[];
  canClick(): boolean;
  keyPlaces(): readonly Vector3[];
}

declare global {
  interface Window {
    __game: {
      redraw: boolean;
      readonly activeCam: Camera;
      readonly canvas: HTMLCanvasElement;
      readonly renderer: { render(scene: Scene, camera: Camera): void };
      readonly module?: PlayedMatch;
      frame(dt: number, render: boolean): void;
    };
    /** The last one that shows: cards come after what they lie over. */
    findControl(selector: string): Element;
    spotOf(thing: Element | Vector3): Spot;
  }
}

/** Milliseconds that the computer may think, however busy the machine is. */
const patience = 120_000;

/** So many keys lead from anywhere to anywhere. */
const mostKeys = 60;

const arrows = [
  ['ArrowUp', 0, -1],
  ['ArrowDown', 0, 1],
  ['ArrowLeft', -1, 0],
  ['ArrowRight', 1, 0],
] as const;

export class BoardPlayer {
  readonly page: Page;
  private readonly hands: BoardHands;

  constructor(page: Page, hands: BoardHands) {
    this.page = page;
    this.hands = hands;
  }

  /** Takes the time of a page that was just opened into the player's hands. */
  async start(): Promise<void> {
    await this.page.waitForFunction(() => '__game' in window);
    await this.page.evaluate(takeOver);
  }

  /** Loads the page anew, as a phone does after a call. */
  async reload(): Promise<void> {
    await this.page.reload();
    await this.start();
  }

  /** Lets so many seconds pass in the game, faster than the clock. */
  pass(seconds: number): Promise<void> {
    return this.page.evaluate(seconds => {
      for (let left = 60 * seconds; left > 0; left--) window.__game.frame(1 / 60, false);
    }, seconds);
  }

  /** Presses where the control or the place is seen. */
  async press(target: Target): Promise<void> {
    if (typeof target === 'string') await this.wait(target, () => this.page.isVisible(target));
    const { x, y } = await this.page.evaluate(spotToPress, target);
    if (this.hands === 'mouse') await this.page.mouse.click(x, y);
    else if (this.hands === 'touch') await this.page.touchscreen.tap(x, y);
    else await this.pressByKeys(target);
    await this.pass(0.1);
  }

  /** Lets time pass until this shows, and has the picture drawn. */
  async see(selector: string): Promise<void> {
    await this.wait(selector, () => this.page.isVisible(selector));
    await this.page.evaluate(() => window.__game.frame(0, true));
  }

  /** Lets time pass until the player may do something on the board. */
  async turn(): Promise<void> {
    if (!(await this.goesOn())) throw new Error('a card lies over the board');
  }

  /** The same, but a card may open, too: then it is false. */
  async goesOn(): Promise<boolean> {
    const next = await this.wait('a turn', () =>
      this.page.evaluate(() => {
        const { module } = window.__game;
        return module?.overlay ? 'card' : module?.canClick() && 'board';
      }),
    );
    return next === 'board';
  }

  /** Where a press on the board would do something now. */
  places(): Promise<Place[]> {
    return this.page.evaluate(() => (window.__game.module?.keyPlaces() ?? []).map(({ x, y, z }) => ({ x, y, z })));
  }

  /** Whether the place is seen, with no card over it. */
  isOpen(place: Place): Promise<boolean> {
    return this.page.evaluate(place => {
      const { canvas, module } = window.__game;
      const at = module?.hoverMark.position.clone().copy(place as Vector3);
      const { x, y } = at ? window.spotOf(at) : { x: -1, y: -1 };
      return document.elementFromPoint(x, y) === canvas;
    }, place);
  }

  /** The match that is open, as the page knows it. */
  match<Match>(): Promise<JSHandle<Match>> {
    return this.page.evaluateHandle(() => window.__game.module as Match);
  }

  /** Lets time pass until there is an answer, and makes sure that all that can be pressed then lies open. */
  private async wait<Answer>(what: string, ask: () => Promise<Answer>): Promise<Answer> {
    const end = Date.now() + patience;
    let answer = await ask();
    while (!answer) {
      if (Date.now() > end) throw new Error(`the player waits in vain for ${what}`);
      await this.pass(0.5);
      answer = await ask();
    }
    const covered = await this.page.evaluate(coveredThings);
    if (covered.length > 0) throw new Error(`something lies over what can be pressed:\n${covered.join('\n')}`);
    return answer;
  }

  /** Goes there by arrow keys like somebody who sees where he is, and tries another way where one doesn't lead on. */
  private async pressByKeys(target: Target): Promise<void> {
    const { keyboard } = this.page;
    const tried = new Set<string>();
    for (let i = 0; i < mostKeys; i++) {
      const way = await this.page.evaluate(wayTo, target);
      if (way === 'there') {
        await keyboard.press('Enter');
        return;
      }
      const ahead = (x: number, y: number): number => x * way.x + y * way.y;
      const keys = arrows.toSorted(([, ax, ay], [, bx, by]) => ahead(bx, by) - ahead(ax, ay)).map(([key]) => key);
      const key = keys.find(key => !tried.has(`${way.from} ${key}`));
      if (!key) break;
      tried.add(`${way.from} ${key}`);
      await keyboard.press(key);
      await this.pass(0.05);
    }
    throw new Error(`no keys lead to ${JSON.stringify(target)}`);
  }
}

// These run in the page.

function takeOver(): void {
  // By itself the engine would draw all the time, and take the keys between two looks.
  window.requestAnimationFrame = () => 0;
  window.findControl = selector => {
    const control = [...document.querySelectorAll(selector)].findLast(element => element.checkVisibility());
    if (!control) throw new Error(`there is no ${selector}`);
    return control;
  };
  window.spotOf = thing => {
    if (thing instanceof Element) {
      thing.scrollIntoView({ block: 'nearest' });
      const { height, left, top, width } = thing.getBoundingClientRect();
      return { x: left + width / 2, y: top + height / 2 };
    }
    const { activeCam, canvas } = window.__game;
    const { x, y } = thing.clone().project(activeCam);
    return { x: ((x + 1) / 2) * canvas.clientWidth, y: ((1 - y) / 2) * canvas.clientHeight };
  };
}

function spotToPress(target: Target): Spot {
  if (typeof target === 'string') return window.spotOf(window.findControl(target));
  const { activeCam, module } = window.__game;
  if (!module) throw new Error('there is no board');
  const place = module.hoverMark.position.clone().copy(target as Vector3);
  // A figure is pressed where nothing stands before it: its feet are often hidden.
  if (module.sprites.some(({ dying, root }) => !dying && root.position.distanceTo(place) < 0.1)) {
    place.add(place.clone().set(0, 0.55, 0).applyQuaternion(activeCam.quaternion));
  }
  return window.spotOf(place);
}

/** Which way to the target, from the control or the place where keys would press now. */
function wayTo(target: Target): 'there' | (Spot & { readonly from: string }) {
  const { activeElement, body } = document;
  const { module } = window.__game;
  if (!module) throw new Error('there is no board');
  const { position, visible } = module.hoverMark;
  const goal = typeof target === 'string' ? window.findControl(target) : position.clone().copy(target as Vector3);
  const focused = activeElement === body ? null : activeElement;
  const isThere = goal instanceof Element ? goal === focused : !focused && visible && position.distanceTo(goal) < 0.1;
  if (isThere) return 'there';
  const at = focused || visible ? window.spotOf(focused ?? position) : { x: 0, y: 0 };
  const to = window.spotOf(goal);
  return { x: to.x - at.x, y: to.y - at.y, from: `${Math.round(at.x)} ${Math.round(at.y)}` };
}

/** Controls and places that the player could press now, if nothing lay over them. */
function coveredThings(): string[] {
  const { canvas, module, renderer } = window.__game;
  if (!module) return [];
  // The camera goes to its place when a picture is due, and the figures turn to it in the next. Nobody has to see these.
  const { render } = renderer;
  renderer.render = scene => scene.updateMatrixWorld();
  for (let i = 0; i < 2; i++) window.__game.frame(0, true);
  renderer.render = render;
  window.__game.redraw = true;

  const controls = (module.overlay ?? module.hud).querySelectorAll('button:enabled, input:enabled');
  const shown = [...controls].filter(control => control.checkVisibility());
  const places = module.canClick() ? module.keyPlaces() : [];
  return [...shown, ...places].flatMap(thing => {
    const { x, y } = window.spotOf(thing);
    const found = document.elementFromPoint(x, y);
    const isControl = thing instanceof Element;
    if (found && (isControl ? thing : canvas).contains(found)) return [];
    const name = isControl ? thing.outerHTML.slice(0, 100) : `the place ${thing.toArray()}`;
    return `${name} at ${Math.round(x)}, ${Math.round(y)}: ${found?.outerHTML.slice(0, 100) ?? 'outside the page'}`;
  });
}
