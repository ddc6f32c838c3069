// Keys, pads and touch as one set of questions a frame: is this action held, was it hit just now?
import type { DeviceKind } from '../module';
import { inputBindings } from './bindings';
import { buttons, isControlsKey } from './controlKeys';
import { coarsePointer } from './frameLoop';
import { pageQuery } from './query';

/** How far the stick must be pushed, or a trigger pulled, to count. */
const padStickThreshold = 0.5;

/** Keys that would scroll the page or open the browser's own help. */
const takenFromPage = new Set(['Space', 'ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight', 'F2']);

/** Menus always listen to these codes, whatever the player has bound. */
const menuCodes = {
  up: ['ArrowUp', 'KeyW', 'Pad12', 'PadUp'],
  down: ['ArrowDown', 'KeyS', 'Pad13', 'PadDown'],
  left: ['ArrowLeft', 'KeyA', 'Pad14', 'PadLeft'],
  right: ['ArrowRight', 'KeyD', 'Pad15', 'PadRight'],
  ok: ['Enter', 'Space', 'Pad0'],
  back: ['Escape', 'Pad1'],
} as const;

export interface MenuInput {
  /** To the button before, or to the next one: buttons are passed in the order in which they are read. */
  up: boolean;
  down: boolean;
  /** It was a key to the left or right, which a grid tells from one up or down. */
  aside: boolean;
  ok: boolean;
  back: boolean;
}

export class InputManager {
  /** Key and pad codes that are held now, went down in this frame, and went up in this frame. */
  readonly down = new Set<string>();
  readonly pressed = new Set<string>();
  readonly released = new Set<string>();
  /** What was used last. */
  device: DeviceKind;
  /** The same three sets for the actions of the touch controls. */
  readonly tHeld = new Set<string>();
  readonly tPressed = new Set<string>();
  readonly tReleased = new Set<string>();
  /** How far the pad's stick is pushed, from −1 to 1; right and down are positive. */
  readonly stick = { x: 0, y: 0 };

  private readonly padActive = new Set<string>();
  private padAllowed = 'getGamepads' in navigator;

  /** Listens to the window until the signal, if there is one, ends it. */
  constructor(signal?: AbortSignal) {
    const touchFirst = pageQuery().has('touch') || coarsePointer;
    this.device = touchFirst ? 'touch' : 'keys';
    window.addEventListener('keydown', event => this.keyWentDown(event), { signal });
    window.addEventListener('keyup', event => this.release(event.code), { signal });
    window.addEventListener('blur', () => this.letGo(), { signal });
    window.addEventListener('pointerdown', event => this.pointerWentDown(event), { signal, capture: true });
    window.addEventListener('click', releaseClicked, { signal });
  }

  /** A touch control reports its action. */
  touch(action: string, on: boolean): void {
    this.device = 'touch';
    if (on === this.tHeld.has(action)) return;
    if (on) {
      this.tHeld.add(action);
      this.tPressed.add(action);
    } else {
      this.tHeld.delete(action);
      this.tReleased.add(action);
    }
  }

  /** Reads the gamepad. Once, at the start of every frame. */
  poll(): void {
    this.readPad();
    for (const code of this.padActive) {
      if (this.down.has(code)) continue;
      this.press(code);
      this.device = 'pad';
    }
    for (const code of this.down) {
      if (code.startsWith('Pad') && !this.padActive.has(code)) this.release(code);
    }
  }

  codes(action: string): string[] {
    return [...(inputBindings.keys[action] ?? []), ...(inputBindings.pad[action] ?? [])];
  }

  /** Also knows the codes of keys and pad buttons, like `KeyJ` and `Pad2`, as does `hit`. */
  held(action: string): boolean {
    return this.tHeld.has(action) || isBoundIn(this.down, action);
  }

  hit(action: string): boolean {
    return this.tPressed.has(action) || isBoundIn(this.pressed, action);
  }

  key(code: string): boolean {
    return this.pressed.has(code);
  }

  keyDown(code: string): boolean {
    return this.down.has(code);
  }

  touchHeld(action: string): boolean {
    return this.tHeld.has(action);
  }

  /** The first code pressed in this frame that begins with the prefix. */
  firstPressed(prefix: string): string | undefined {
    for (const code of this.pressed) {
      if (code.startsWith(prefix)) return code;
    }
    return undefined;
  }

  menu(): MenuInput {
    const left = holdsAny(this.pressed, menuCodes.left);
    const right = holdsAny(this.pressed, menuCodes.right);
    return {
      up: left || holdsAny(this.pressed, menuCodes.up),
      down: right || holdsAny(this.pressed, menuCodes.down),
      aside: left || right,
      ok: holdsAny(this.pressed, menuCodes.ok),
      back: holdsAny(this.pressed, menuCodes.back),
    };
  }

  /** Forgets this frame's presses, so that one that opened or closed something does not act again. */
  flush(): void {
    this.pressed.clear();
    this.tPressed.clear();
  }

  endFrame(): void {
    this.flush();
    this.released.clear();
    this.tReleased.clear();
  }

  /** From now on exactly these codes are down. For scripted runs, as is `simPress`. */
  simHold(codes: readonly string[]): void {
    for (const code of this.down) {
      if (!codes.includes(code)) this.release(code);
    }
    for (const code of codes) this.down.add(code);
  }

  simPress(code: string): void {
    this.press(code);
  }

  private keyWentDown(event: KeyboardEvent): void {
    if (isControlsKey(event)) return;
    if (takenFromPage.has(event.code)) event.preventDefault();
    if (event.repeat || this.down.has(event.code)) return;
    this.press(event.code);
    this.device = 'keys';
  }

  private press(code: string): void {
    this.down.add(code);
    this.pressed.add(code);
  }

  private release(code: string): void {
    this.down.delete(code);
    this.released.add(code);
  }

  /** The window has lost the keyboard and will not hear of releases. Pads are still read, so `poll` sees to theirs. */
  private letGo(): void {
    for (const code of this.down) {
      if (!code.startsWith('Pad')) this.down.delete(code);
    }
    for (const action of this.tHeld) this.tReleased.add(action);
    this.tHeld.clear();
  }

  private pointerWentDown(event: PointerEvent): void {
    if (event.pointerType === 'touch') this.device = 'touch';
  }

  private readPad(): void {
    this.padActive.clear();
    const pad = this.connectedPad();
    const [x = 0, y = 0] = pad?.axes ?? [];
    this.stick.x = x;
    this.stick.y = y;
    if (!pad) return;
    pad.buttons.forEach((button, index) => {
      if (button.pressed || button.value > padStickThreshold) this.padActive.add(`Pad${index}`);
    });
    if (x < -padStickThreshold) this.padActive.add('PadLeft');
    if (x > padStickThreshold) this.padActive.add('PadRight');
    if (y < -padStickThreshold) this.padActive.add('PadUp');
    if (y > padStickThreshold) this.padActive.add('PadDown');
  }

  /** The first gamepad there is. */
  connectedPad(): Gamepad | undefined {
    if (!this.padAllowed) return undefined;
    try {
      return navigator.getGamepads().find(pad => pad?.connected) ?? undefined;
    } catch {
      // A page that embeds the game may forbid gamepads; asking then throws, every time.
      this.padAllowed = false;
      return undefined;
    }
  }
}

/** A clicked button would keep the focus, and take the next blank from the game. */
function releaseClicked({ target, detail }: MouseEvent): void {
  const byPointer = detail > 0;
  const { activeElement } = document;
  if (!byPointer || !(activeElement instanceof HTMLElement) || !(target instanceof Node)) return;
  if (activeElement.matches(buttons) && activeElement.contains(target)) activeElement.blur();
}

function isBoundIn(codes: ReadonlySet<string>, action: string): boolean {
  return codes.has(action) || holdsAny(codes, inputBindings.keys[action]) || holdsAny(codes, inputBindings.pad[action]);
}

function holdsAny(codes: ReadonlySet<string>, wanted: readonly string[] = []): boolean {
  for (const code of wanted) {
    if (codes.has(code)) return true;
  }
  return false;
}
