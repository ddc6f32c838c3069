// Plays the engine's own levels like a person who knows the way: by keys or by touch, faster than the clock.
import type { Page } from 'playwright-core';

/** One stretch of a way through a level. */
export type Leg =
  /** Runs, swims or steps to a place; with `jump` it leaves the ground at the start, with `hop` whenever it can. */
  | {
      readonly go: readonly [x: number, y: number, z: number];
      readonly jump?: boolean;
      readonly hop?: boolean;
      /** How near is near enough. */
      readonly near?: number;
      /** Seconds after which the player gives up. */
      readonly within?: number;
    }
  /** Presses an action for a moment, and lets it work for some seconds. */
  | { readonly press: string; readonly wait?: number }
  | { readonly hold: readonly string[]; readonly seconds: number }
  /** Jumps from wall to wall up to a height, the first one on the right. */
  | { readonly climb: number; readonly within?: number }
  | { readonly wait: number }
  /** Jumps on the foe of this tag until it is gone. */
  | { readonly hunt: string; readonly within?: number }
  /** Turns towards the nearest thing of this tag or type and attacks it when it is near, until none of them is left. */
  | {
      readonly cast: string;
      readonly by?: 'attack' | 'special';
      readonly near?: number;
      readonly within?: number;
      /** Seconds after which the player goes on all the same, as he does when he has no mana left. */
      readonly atMost?: number;
    }
  /** Talks on until nobody has anything left to say. */
  | { readonly listen: true }
  /** Buys something in the shop that is open, and leaves it. */
  | { readonly buy: string }
  /** Takes another tool into the hand. */
  | { readonly take: 'weapon' | 'broom' | 'water' | 'shot' };

export type Hands = 'keys' | 'touch';

export interface Progress {
  readonly state: string;
  readonly level: string;
  readonly at: readonly number[];
  readonly hp: number;
  /** How many the player has of each item. */
  readonly items: Readonly<Record<string, number>>;
  readonly colors: readonly string[];
  /** Seconds of the run. */
  readonly time: number;
  /** The leg at which the player gave up, if he did. */
  readonly stuckAt?: number;
}

/** Walks the legs in the page that runs the engine (opened with `shots`). Ends early when play does. */
export function adventure(page: Page, legs: readonly Leg[], hands: Hands = 'keys'): Promise<Progress> {
  return page.evaluate(playLegs, { legs, hands });
}

/** Lets the engine live on by itself again, as it does for a person. */
export function letGo(page: Page): Promise<void> {
  return page.evaluate(() => {
    (window as unknown as { __game: { frozen: boolean } }).__game.frozen = false;
  });
}

interface PlayedEngine {
  frozen: boolean;
  state: string;
  view: number;
  hp: number;
  ctrl: string;
  dialog: unknown;
  readonly def: { readonly id: string };
  readonly stats: { readonly time: number };
  readonly cam: { readonly yaw: number };
  readonly camKind: string;
  readonly eng: { readonly mana: number };
  readonly player: {
    readonly x: number;
    readonly y: number;
    readonly z: number;
    readonly grounded: boolean;
    /** The side of a wall that it can jump off. */
    readonly wallDir: number;
  };
  readonly gridder: { readonly grounded?: boolean };
  readonly entities: readonly {
    readonly def: { readonly tag?: string; readonly type: string };
    readonly pos: readonly [x: number, y: number, z: number];
    readonly alive: boolean;
    readonly at?: { readonly x: number; readonly y: number; readonly z: number };
  }[];
  readonly input: { poll(): void };
  readonly rules: { readonly items: ReadonlyMap<string, number> };
  readonly unlocked: ReadonlySet<string>;
  comp(type: string): Readonly<Record<string, unknown>> | undefined;
  frame(dt: number, render: boolean): void;
}

interface Way {
  /** The actions that lead there. */
  readonly actions: readonly string[];
  readonly distance: number;
  /** By how much they miss it, and the action that brings the player into line with it. */
  readonly aside: number;
  readonly align: string;
}

/** Runs in the page, so it stands alone. */
function playLegs({ legs, hands }: { legs: readonly Leg[]; hands: Hands }): Progress {
  const game = (window as unknown as { __game: PlayedEngine }).__game;
  const frame = 1 / 60;
  const codes: Record<string, string> = {
    left: 'KeyA',
    right: 'KeyD',
    forward: 'KeyW',
    back: 'KeyS',
    jump: 'Space',
    ascend: 'KeyR',
    descend: 'KeyC',
    dash: 'ShiftLeft',
    interact: 'KeyF',
    rotateLeft: 'KeyQ',
    rotateRight: 'KeyE',
    green: 'Digit1',
    blue: 'Digit2',
    red: 'Digit3',
    yellow: 'Digit4',
    attack: 'KeyJ',
    special: 'KeyK',
  };
  const sticks = ['left', 'right', 'forward', 'back'];
  let held = new Set<string>();

  const finger = (element: Element, type: string, x: number, y: number, pointerId: number): void => {
    const event = { bubbles: true, cancelable: true, pointerType: 'touch', pointerId, clientX: x, clientY: y };
    element.dispatchEvent(new PointerEvent(type, event));
  };
  /** The thumb lies where the stick's directions are the wanted ones. */
  const pushStick = (wanted: Set<string>): void => {
    const zone = document.querySelector('.t-zone-move');
    if (!zone) return;
    const was = sticks.some(action => held.has(action));
    const is = sticks.some(action => wanted.has(action));
    const [x, y] = [100, innerHeight - 100];
    if (is && !was) finger(zone, 'pointerdown', x, y, 1);
    // Not as far as the edge, where it dashes.
    const reach = 30;
    const dx = (wanted.has('right') ? reach : 0) - (wanted.has('left') ? reach : 0);
    const dy = (wanted.has('back') ? reach : 0) - (wanted.has('forward') ? reach : 0);
    if (is) finger(zone, 'pointermove', x + dx, y + dy, 1);
    else if (was) finger(zone, 'pointerup', x, y, 1);
  };
  const hold = (actions: readonly string[]): void => {
    const wanted = new Set(actions);
    if (hands === 'touch') pushStick(wanted);
    for (const action of new Set([...held, ...wanted])) {
      if (held.has(action) === wanted.has(action)) continue;
      const down = wanted.has(action);
      if (hands === 'keys') {
        window.dispatchEvent(new KeyboardEvent(down ? 'keydown' : 'keyup', { code: codes[action], bubbles: true }));
      } else if (!sticks.includes(action)) {
        const button = document.querySelector(action === 'dash' ? '.dash-ind' : `.touch [data-a="${action}"]`);
        if (button) finger(button, down ? 'pointerdown' : 'pointerup', 0, 0, 2);
      }
    }
    held = wanted;
  };
  const pass = (): void => {
    game.input.poll();
    game.frame(frame, false);
  };
  const isGrounded = (): boolean => {
    if (game.ctrl === 'swim') return true;
    return game.ctrl === 'grid' ? (game.gridder.grounded ?? true) : game.player.grounded;
  };
  const isOver = (): boolean => !['playing', 'rotating', 'intro', 'respawning'].includes(game.state);

  /** How the player gets from where he is to a place. */
  const steer = ([x, y, z]: readonly [number, number, number]): Way => {
    const { player } = game;
    const actions: string[] = [];
    let across = 0;
    let away = 0;
    if (game.ctrl === 'platformer') {
      const along = (px: number, pz: number): number => [px, -pz, -px, pz][game.view] ?? px;
      across = along(x, z) - along(player.x, player.z);
    } else {
      const quarter = Math.PI / 2;
      const base = game.camKind === 'cameraIso' ? Math.PI / 4 : 0;
      const alongBlocks = game.ctrl === 'grid' && game.comp('isoFree')?.byScreen !== true;
      const yaw = alongBlocks ? Math.round((game.cam.yaw - base) / quarter) * quarter : game.cam.yaw;
      const [dx, dz] = [x - player.x, z - player.z];
      across = dx * Math.cos(yaw) - dz * Math.sin(yaw);
      away = -dx * Math.sin(yaw) - dz * Math.cos(yaw);
    }
    const distance = Math.hypot(across, away);
    if (Math.abs(across) > Math.max(0.08, 0.38 * distance)) actions.push(across > 0 ? 'right' : 'left');
    if (Math.abs(away) > Math.max(0.08, 0.38 * distance)) actions.push(away > 0 ? 'forward' : 'back');
    const [right, ahead] = [Math.abs(across), Math.abs(away)];
    const aside = actions.length === 2 ? Math.abs(right - ahead) / Math.SQRT2 : Math.min(right, ahead);
    const align = right < ahead ? (across > 0 ? 'right' : 'left') : away > 0 ? 'forward' : 'back';
    if (game.ctrl !== 'swim') return { actions, distance, aside, align };
    const up = y - player.y;
    if (Math.abs(up) > 0.25) actions.push(up > 0 ? 'ascend' : 'descend');
    return { actions, distance: Math.hypot(distance, up), aside, align };
  };

  const go = (leg: Extract<Leg, { go: unknown }>): boolean => {
    const { near = 0.3, within = 8, jump = false, hop = false } = leg;
    let press = jump || hop;
    let rising = 0;
    for (let t = 0; t < within; t += frame) {
      const { actions, distance } = steer(leg.go);
      if (distance < near && isGrounded() && rising <= 0 && !press) return true;
      if (press && isGrounded()) {
        rising = 0.4;
        press = false;
      } else if (hop && isGrounded() && rising <= 0) {
        press = true;
      }
      rising -= frame;
      hold(rising > 0 ? [...actions, 'jump'] : actions);
      pass();
      if (isOver()) return true;
    }
    return false;
  };

  /** Foes push people off their way. Who gets nowhere leaps, and goes back to where he came from before he tries again. */
  const find = (leg: Extract<Leg, { go: unknown }>, last: Extract<Leg, { go: unknown }> | undefined): boolean => {
    if (go(leg)) return true;
    if (!last) return false;
    go({ go: leg.go, hop: true, within: 3 });
    go({ go: last.go, hop: true, within: 5 });
    return go(leg);
  };

  const climb = (height: number, within = 10): boolean => {
    const { player } = game;
    let side = 'right';
    let rising = 0;
    for (let t = 0; t < within && player.y < height; t += frame) {
      if (rising < -frame && (player.grounded || player.wallDir !== 0)) {
        if (player.wallDir !== 0) side = player.wallDir > 0 ? 'left' : 'right';
        rising = 0.3;
      }
      hold(rising > 0 ? [side, 'jump'] : [side]);
      rising -= frame;
      pass();
      if (isOver()) return true;
    }
    return player.y >= height;
  };

  const hunt = (tag: string, within = 30): boolean => {
    const foe = game.entities.find(({ def }) => def.tag === tag);
    let rising = 0;
    for (let t = 0; t < within && foe?.alive && foe.at; t += frame) {
      const { actions, distance } = steer([foe.at.x, foe.at.y, foe.at.z]);
      if (isGrounded() && rising <= 0 && distance < 3) rising = 0.4;
      rising -= frame;
      hold(rising > 0 ? [...actions, 'jump'] : actions);
      pass();
      if (isOver()) return true;
    }
    return foe?.alive === false;
  };

  const cast = (leg: Extract<Leg, { cast: unknown }>): boolean => {
    const { atMost, by = 'attack', near = 7, within = atMost ?? 60 } = leg;
    const price = Number(game.comp('spells')?.[by === 'special' ? 'novaCost' : 'missileCost'] ?? 0);
    let faced = '';
    let turning = 0;
    let rest = 0;
    for (let t = 0; t < within; t += frame) {
      const ways = game.entities.flatMap(({ alive, at, def, pos }) =>
        alive && (def.tag === leg.cast || def.type === leg.cast) ? steer(at ? [at.x, at.y, at.z] : pos) : [],
      );
      const way = ways.sort((a, b) => a.distance - b.distance)[0];
      if (!way || (atMost !== undefined && game.eng.mana < price)) return true;
      // Where something stands in the way into line, coming nearer helps.
      const wanted = way.aside < 0.6 || t % 3 > 2 ? way.actions : [way.align];
      const aim = wanted.join();
      // The body turns only on its way somewhere.
      if (aim !== faced) turning = 0.25;
      faced = aim;
      turning -= frame;
      rest -= frame;
      // An attack reaches all round whoever is close.
      const lined = by === 'special' || way.distance < 1.3 || (way.aside < 0.6 && turning <= 0);
      const inReach = way.distance < near && lined;
      if (inReach && rest <= 0 && game.eng.mana >= price) {
        hold([by]);
        rest = 0.35;
      } else hold(inReach || by === 'special' ? [] : wanted);
      pass();
      if (isOver()) return true;
    }
    return atMost !== undefined;
  };

  const press = (code: string): void => {
    for (const type of ['keydown', 'keyup']) window.dispatchEvent(new KeyboardEvent(type, { code, bubbles: true }));
    pass();
  };
  const tap = (selector: string): void => {
    const element = document.querySelector<HTMLElement>(selector);
    if (!element) return;
    finger(element, 'pointerdown', 0, 0, 3);
    finger(element, 'pointerup', 0, 0, 3);
    element.click();
    pass();
  };
  const buy = (item: string): boolean => {
    const button = `.pw-card [data-id="${item}"]:enabled`;
    if (!document.querySelector(button)) return false;
    if (hands === 'touch') {
      tap(button);
      tap('.pw-close');
      return true;
    }
    const isChosen = (): boolean => document.querySelector(`.sel${button}`) !== null;
    // Along one row of cards after the other.
    for (let row = 0; row < 9 && !isChosen(); row++) {
      for (let n = 0; n < 9 && !isChosen(); n++) press(row % 2 === 0 ? 'ArrowRight' : 'ArrowLeft');
      if (!isChosen()) press('ArrowDown');
    }
    press('Enter');
    press('Escape');
    return true;
  };
  const take = (kit: string): boolean => {
    const slot = `.pw-bar [data-tool="${kit}"]`;
    const isHeld = (): boolean => document.querySelector(`${slot}.on`) !== null;
    if (hands === 'touch') tap(slot);
    else for (let n = 0; n < 4 && !isHeld(); n++) press('Tab');
    return isHeld();
  };

  game.frozen = true;
  let stuckAt: number | undefined;
  let last: Extract<Leg, { go: unknown }> | undefined;
  for (const [i, leg] of legs.entries()) {
    if ('buy' in leg) {
      if (!buy(leg.buy)) stuckAt = i;
    } else if (isOver()) {
      break;
    } else if ('take' in leg) {
      if (!take(leg.take)) stuckAt = i;
    } else if ('go' in leg) {
      if (!find(leg, last)) stuckAt = i;
      last = leg;
    } else if ('climb' in leg) {
      if (!climb(leg.climb, leg.within)) stuckAt = i;
    } else if ('hunt' in leg) {
      if (!hunt(leg.hunt, leg.within)) stuckAt = i;
    } else if ('cast' in leg) {
      if (!cast(leg)) stuckAt = i;
    } else if ('listen' in leg) {
      for (let n = 0; game.dialog && n < 40; n++) {
        hold(['interact']);
        pass();
        hold([]);
        pass();
      }
    } else {
      const actions = 'press' in leg ? [leg.press] : 'hold' in leg ? leg.hold : [];
      const seconds = 'press' in leg ? 0.05 : 'hold' in leg ? leg.seconds : 0;
      hold(actions);
      for (let t = 0; t < seconds && !isOver(); t += frame) pass();
      hold([]);
      for (let t = 0; t < (('wait' in leg && leg.wait) || 0) && !isOver(); t += frame) pass();
    }
    if (stuckAt !== undefined) break;
  }
  hold([]);
  const { x, y, z } = game.player;
  return {
    state: game.state,
    level: game.def.id,
    at: [x, y, z].map(value => Math.round(100 * value) / 100),
    hp: game.hp,
    items: Object.fromEntries(game.rules.items),
    colors: [...game.unlocked],
    time: Math.round(game.stats.time),
    stuckAt,
  };
}
