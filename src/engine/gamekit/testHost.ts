// For tests of game modules: the engine's callbacks without an engine, and time that goes frame by frame.
import { OrthographicCamera, Vector3 } from 'three';
import { vi } from 'vitest';
import { PictureSet } from '../base/art';
import { ModelSet } from '../base/models';
import type { DeviceKind, EngineHooks, GameModule } from '../module';

interface Pixel {
  readonly clientX: number;
  readonly clientY: number;
}

export class TestHost {
  /** The actions that are pressed in the next frame. */
  readonly hits = new Set<string>();
  /** Those that stay pressed. */
  readonly holds = new Set<string>();
  /** Of the pad. */
  readonly stick = { x: 0, y: 0 };
  device: DeviceKind = 'keys';
  readonly canvas = document.createElement('canvas');
  readonly overlay = document.createElement('div');
  readonly hooks: EngineHooks;
  readonly toasts: string[] = [];
  /** Those that nobody has taken back; here they don't go by themselves. */
  readonly notices = document.createElement('div');
  private readonly camera = new OrthographicCamera(-8, 8, 8, -8, 0.1, 200);

  constructor(more: Partial<EngineHooks> = {}) {
    this.canvas.style.cssText = 'position: fixed; inset: 0 auto auto 0; width: 400px; height: 400px';
    this.overlay.append(this.notices);
    document.body.append(this.canvas, this.overlay);
    const hooks: Partial<EngineHooks> = {
      dom: this.canvas,
      uiEl: this.overlay,
      cam: { yaw: 0, pitch: 0.7, viewH: 16, target: new Vector3() },
      camera: () => this.camera,
      device: () => this.device,
      hit: action => this.hits.has(action),
      held: action => this.holds.has(action),
      stick: this.stick,
      pictures: new PictureSet(),
      models: new ModelSet(),
      sfx: vi.fn(),
      loop: vi.fn(),
      duck: vi.fn(),
      burst: vi.fn(),
      shake: vi.fn(),
      toast: text => {
        this.toasts.push(text);
        this.notices.append(
          Object.assign(document.createElement('div'), { className: 'toast-item', textContent: text }),
        );
      },
      pause: vi.fn(),
      toMenu: vi.fn(),
      goto: vi.fn(),
      achieve: vi.fn(),
      achievements: vi.fn(),
      onMatchEnd: vi.fn(),
      complete: vi.fn(),
      gameover: vi.fn(),
      stars: vi.fn(),
      levelNo: () => 1,
      row: () => [],
      rewardReady: () => false,
      rewarded: async () => false,
      interstitial: async () => {},
      banner: vi.fn(),
      ...more,
    };
    this.hooks = hooks as EngineHooks;
  }

  /** Lets time pass; the actions are pressed in its first frame. */
  play(match: GameModule, seconds: number, ...actions: readonly string[]): void {
    for (const action of actions) this.hits.add(action);
    const { cam } = this.hooks;
    for (let t = 0; t < seconds; t += 1 / 60) {
      match.update(1 / 60);
      match.updateVisual(1 / 60, true, false);
      this.hits.clear();
      this.look(match.focus, cam.yaw, cam.pitch);
    }
  }

  /** Presses and releases the pointer over a place of the level, after moving it by some pixels. */
  click(place: Vector3, { button = 0, moved = 0, pointerType = 'mouse' } = {}): void {
    const at = this.pixelOf(place);
    const end = { ...at, clientX: at.clientX + moved };
    this.point('pointerdown', at, { button, pointerType });
    if (moved > 0) this.point('pointermove', end, { button, pointerType });
    this.point('pointerup', end, { button, pointerType });
  }

  /** Moves the pressed pointer from one place of the level to another. What `before` does comes before it is let go. */
  drag(from: Vector3, to: Vector3, before?: () => void): void {
    const [start, end] = [this.pixelOf(from), this.pixelOf(to)];
    this.point('pointerdown', start);
    this.point('pointermove', end);
    before?.();
    this.point('pointerup', end);
  }

  private point(type: string, at: Pixel, { button = 0, pointerType = 'mouse' } = {}): void {
    this.canvas.dispatchEvent(new PointerEvent(type, { ...at, button, pointerType, pointerId: 1, bubbles: true }));
  }

  /** Where a place of the level is on the page. */
  pixelOf(place: Vector3): Pixel {
    const { x, y } = place.clone().project(this.camera);
    const { height, left, top, width } = this.canvas.getBoundingClientRect();
    return { clientX: left + ((x + 1) / 2) * width, clientY: top + ((1 - y) / 2) * height };
  }

  /** Presses the button of a card or of the HUD. */
  press(selector: string): void {
    const button = this.overlay.querySelector<HTMLElement>(selector);
    if (!button) throw new Error(`nothing to press: ${selector}`);
    button.click();
  }

  remove(): void {
    this.canvas.remove();
    this.overlay.remove();
  }

  private look(target: Vector3, yaw: number, pitch: number): void {
    const away = new Vector3(Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch));
    this.camera.position.copy(target).addScaledVector(away, 60);
    this.camera.lookAt(target);
    this.camera.updateMatrixWorld();
  }
}
