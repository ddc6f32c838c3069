// The player's mouse, which leaves marks here that each step of the match reads, and what his keys must not do to the page.
import type { EngineHooks } from '../module';

/** Keys that would scroll or save the page. */
const own = new Set(['Tab', 'Space', 'KeyB', 'ControlLeft']);
const withControl = new Set(['KeyS', 'KeyD', 'KeyA', 'KeyF', 'KeyG', 'KeyR', 'KeyE']);

export interface InputWishes {
  /** A match runs, and no card lies over it. */
  isFighting(): boolean;
  isMatch(): boolean;
  /** The player closes the shop by Escape; false when none is open. */
  onEscape(): boolean;
  /** The mouse was let go without the game's asking for it. */
  onLost(): void;
}

export class StrikeInput {
  mouseL = false;
  mouseR = false;
  mouseLHit = false;
  /** Pixels that the mouse has gone since the last step. */
  mouseDX = 0;
  mouseDY = 0;
  /** Where the cursor is in the picture, from −1 to 1, and in pixels of the page. */
  readonly cursor = { x: 0, y: 0 };
  readonly pixel = { x: 0, y: 0 };
  wheel = 0;
  locked = false;
  private wantsUnlock = false;

  constructor(
    private readonly host: EngineHooks,
    private readonly wishes: InputWishes,
    private readonly isIso: boolean,
    signal: AbortSignal,
  ) {
    const early = { signal, capture: true };
    window.addEventListener('keydown', event => this.onKeyDown(event), early);
    window.addEventListener('blur', () => this.letGo(), { signal });
    window.addEventListener('mousemove', event => this.onMove(event), { signal });
    window.addEventListener('mousedown', event => this.onDown(event), { signal });
    window.addEventListener('mouseup', ({ button }) => this.onUp(button), { signal });
    window.addEventListener('wheel', ({ deltaY }) => this.onWheel(deltaY), { signal, passive: true });
    window.addEventListener('contextmenu', event => wishes.isMatch() && event.preventDefault(), { signal });
    document.addEventListener('pointerlockchange', () => this.onLockChange(), { signal });
    signal.addEventListener('abort', () => this.unlock(), { once: true });
  }

  held(...codes: readonly string[]): boolean {
    return codes.some(code => this.host.held(code));
  }

  letGo(): void {
    this.mouseL = this.mouseR = this.mouseLHit = false;
    this.mouseDX = this.mouseDY = this.wheel = 0;
  }

  /** A step has acted on what happens once. */
  forget(): void {
    this.mouseLHit = false;
    this.mouseDX = this.mouseDY = this.wheel = 0;
  }

  lock(): void {
    if (this.isIso || this.locked) return;
    this.wantsUnlock = false;
    // A browser may refuse, as right after the player has let the mouse go. The arrow keys turn the view, too.
    Promise.resolve(this.host.dom.requestPointerLock()).catch(() => {});
  }

  unlock(): void {
    this.wantsUnlock = true;
    if (document.pointerLockElement === this.host.dom) document.exitPointerLock();
  }

  private onKeyDown(event: KeyboardEvent): void {
    const { code, ctrlKey, target } = event;
    if (target instanceof HTMLInputElement && target.type !== 'range') return;
    // The engine would open its pause.
    if (code === 'Escape' && this.wishes.onEscape()) {
      event.stopPropagation();
      event.preventDefault();
      return;
    }
    if (!this.wishes.isMatch()) return;
    if (own.has(code) || (ctrlKey && withControl.has(code))) event.preventDefault();
  }

  private onMove({ clientX, clientY, movementX, movementY }: MouseEvent): void {
    if (this.locked) {
      this.mouseDX += movementX;
      this.mouseDY += movementY;
      return;
    }
    const { height, left, top, width } = this.host.dom.getBoundingClientRect();
    this.pixel.x = clientX - left;
    this.pixel.y = clientY - top;
    this.cursor.x = (2 * this.pixel.x) / width - 1;
    this.cursor.y = 1 - (2 * this.pixel.y) / height;
  }

  private onDown({ button, target }: MouseEvent): void {
    const isControl = target instanceof Element && target.closest('button, input, .g-veil') !== null;
    if (isControl || !this.wishes.isFighting()) return;
    if (!this.isIso && !this.locked) this.lock();
    else if (button === 0) this.mouseL = this.mouseLHit = true;
    else if (button === 2) this.mouseR = true;
  }

  private onUp(button: number): void {
    if (button === 0) this.mouseL = false;
    if (button === 2) this.mouseR = false;
  }

  private onWheel(deltaY: number): void {
    if (this.wishes.isFighting()) this.wheel += Math.sign(deltaY);
  }

  private onLockChange(): void {
    const { dom } = this.host;
    const wasLocked = this.locked;
    this.locked = document.pointerLockElement === dom;
    dom.classList.toggle('zq-locked', this.locked);
    if (this.locked || !wasLocked) return;
    this.mouseL = this.mouseR = false;
    if (!this.wantsUnlock) this.wishes.onLost();
  }
}
