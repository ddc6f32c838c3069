// Two persons at one device: each has one half of the keyboard, and a pad if there are any.
import { connectedPads } from '../../base/gamepads';
import type { Presses } from '../../gamekit/steps';
import { idlePad, type SportPad } from '../play/pads';

type Deed = 'up' | 'down' | 'left' | 'right' | 'jump' | 'hit' | 'dive' | 'special';

export const twoPlayerKeys: readonly Readonly<Record<Deed, readonly string[]>>[] = [
  {
    up: ['KeyW'],
    down: ['KeyS'],
    left: ['KeyA'],
    right: ['KeyD'],
    jump: ['Space'],
    hit: ['KeyF'],
    dive: ['ShiftLeft'],
    special: ['KeyG'],
  },
  {
    up: ['ArrowUp'],
    down: ['ArrowDown'],
    left: ['ArrowLeft'],
    right: ['ArrowRight'],
    jump: ['Enter', 'Numpad0'],
    hit: ['ShiftRight', 'Numpad1', 'Slash'],
    dive: ['ControlRight', 'Numpad2'],
    special: ['Period', 'Numpad3'],
  },
];

/** Of a pad, by the standard layout. */
const padButtons = { jump: 0, dive: 1, hit: 2, special: 3, up: 12, down: 13, left: 14, right: 15 } as const;

const deadZone = 0.25;

/** What a person steers before it is known where the camera looks: right and up are positive. */
export interface LocalPad extends Pick<SportPad, 'jump' | 'hit' | 'hitHeld' | 'dive' | 'special'> {
  right: number;
  up: number;
}

/** Keys that would scroll the page or press a button of it; letters do more while the second player's Ctrl is down. */
const pageKeys = /^(Arrow|Space|Enter|Numpad|Slash|Key[WASDFG]$)/;

export class LocalPads implements Presses {
  readonly pads: readonly LocalPad[] = [0, 1].map(() => ({ ...idlePad, right: 0, up: 0 }));

  private readonly held = new Set<string>();
  /** Pressed since the last step. */
  private readonly hits = new Set<string>();
  private readonly padWas: Partial<Record<Deed, boolean>>[] = [{}, {}];
  /** By the browser's count: the gamepad of each player, or the last one that he had. */
  private readonly own = [-1, -1];
  private isPlaying = true;

  constructor(signal: AbortSignal) {
    window.addEventListener('keydown', event => this.onDown(event), { signal });
    window.addEventListener('keyup', ({ code }) => this.held.delete(code), { signal });
    // What is let go elsewhere is never heard of here.
    window.addEventListener('blur', () => this.letGo(), { signal });
    // One dives by Ctrl while the other runs by W: together they close the tab, unless the browser asks first.
    const guard = (event: Event): void => {
      if (this.isPlaying && this.held.has('ControlRight')) event.preventDefault();
    };
    window.addEventListener('beforeunload', guard, { signal });
  }

  /** Behind a card or a menu, keys and buttons press what is there. May be called in every frame. */
  listen(isPlaying: boolean): void {
    if (isPlaying === this.isPlaying) return;
    this.isPlaying = isPlaying;
    // The button that has closed the menu may still be held, and is no press here.
    this.read();
    this.forget();
  }

  private onDown(event: KeyboardEvent): void {
    const { code, repeat, target } = event;
    if (target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) return;
    const isNew = !repeat && !this.held.has(code);
    this.held.add(code);
    if (!this.isPlaying) return;
    if (isNew) this.hits.add(code);
    if (pageKeys.test(code)) event.preventDefault();
  }

  read(): void {
    const gamepads = connectedPads();
    for (const [player, pad] of this.pads.entries()) this.readOne(player, pad, this.gamepadOf(player, gamepads));
  }

  /** Who has lost his gets no other's: it may be back soon, or he takes one that is free. */
  private gamepadOf(player: number, gamepads: readonly Gamepad[]): Gamepad | undefined {
    const { own } = this;
    const gamepad =
      gamepads.find(({ index }) => index === own[player]) ?? gamepads.find(({ index }) => !own.includes(index));
    if (gamepad) own[player] = gamepad.index;
    return gamepad;
  }

  private readOne(player: number, pad: LocalPad, gamepad: Gamepad | undefined): void {
    const keys = twoPlayerKeys[player];
    const was = this.padWas[player];
    if (!keys || !was) return;
    const isDown = (deed: Deed): boolean => isPressed(gamepad, padButtons[deed]);
    const held = (deed: Deed): boolean => isDown(deed) || keys[deed].some(key => this.held.has(key));
    const hit = (deed: Deed): boolean => {
      const isNew = isDown(deed) && !was[deed];
      was[deed] = isDown(deed);
      return isNew || keys[deed].some(key => this.hits.has(key));
    };
    pad.right = Number(held('right')) - Number(held('left'));
    pad.up = Number(held('up')) - Number(held('down'));
    const [x = 0, y = 0] = gamepad?.axes ?? [];
    if (pad.right === 0 && pad.up === 0 && Math.hypot(x, y) > deadZone) {
      pad.right = x;
      pad.up = -y;
    }
    pad.jump ||= hit('jump');
    pad.hit ||= hit('hit');
    pad.dive ||= hit('dive');
    pad.hitHeld = held('hit');
    pad.special = held('special');
  }

  /** A step has acted on all presses. */
  forget(): void {
    this.hits.clear();
    for (const pad of this.pads) {
      pad.jump = false;
      pad.hit = false;
      pad.dive = false;
    }
  }

  letGo(): void {
    this.held.clear();
    this.forget();
  }
}

function isPressed(gamepad: Gamepad | undefined, button: number): boolean {
  const { pressed = false, value = 0 } = gamepad?.buttons[button] ?? {};
  return pressed || value > 0.5;
}
