// Plays a short pixel film over the whole game, scene by scene, until it ends or is skipped.
import { artUrls } from '../../base/art';
import { loadImage } from '../../base/assetTable';
import type { InputManager } from '../../base/input';
import { translate } from '../../base/language';
import { sheetUrls } from '../../base/sheets';
import { layer } from '../../ui/markup';
import './cutscenePlayer.css';
import { drawScene, sheetPrefix } from './filmDrawing';
import type { CinematicScene } from './filmScenes';
import { film, writtenLetters } from './filmTiming';
import { skipButton } from './skipButton';

/** Seconds; a film that was hidden goes on where it stood. */
const longestFrame = 0.1;
/** Milliseconds that the overlay takes to fade. */
const closeTime = 420;

const skipKeys: ReadonlySet<string> = new Set(['Escape', 'Enter', 'Space']);
const skipPadButtons = ['Pad1', 'Pad9'] as const;

export class CutscenePlayer {
  readonly el = layer('film');
  /** Finished, or skipped. */
  done = false;
  private readonly caption = layer('film-text hidden');
  private readonly context: CanvasRenderingContext2D | null;
  private readonly pictures = new Map<string, HTMLImageElement>();
  private readonly end = new AbortController();
  /** The scene on show, and the seconds spent in it. */
  private i = 0;
  private t = 0;
  private last = 0;
  /** What shows of the caption. */
  private text = '';
  /** The pad has let go of the button that it may have come with. */
  private padReady = false;

  constructor(
    private readonly parent: HTMLElement,
    private readonly scenes: readonly CinematicScene[],
    private readonly onDone: () => void,
    private readonly input: Pick<InputManager, 'keyDown'>,
  ) {
    const canvas = document.createElement('canvas');
    canvas.width = film.width;
    canvas.height = film.height;
    this.context = canvas.getContext('2d');
    if (this.context) this.context.imageSmoothingEnabled = false;
    this.el.append(
      canvas,
      this.caption,
      skipButton(() => this.finish()),
    );
    this.loadPictures();
  }

  play(): void {
    this.parent.append(this.el);
    // Before the game hears of them, so that what ends the film does not also act in what follows.
    window.addEventListener('keydown', event => this.keyWentDown(event), { capture: true, signal: this.end.signal });
    this.last = performance.now();
    requestAnimationFrame(now => this.frame(now));
  }

  /** Ends the film. Only the first call counts. */
  finish(): void {
    if (this.done) return;
    this.done = true;
    this.end.abort();
    this.el.classList.add('over');
    setTimeout(() => this.el.remove(), closeTime);
    this.onDone();
  }

  private frame(now: number): void {
    if (this.done) return;
    this.t += Math.min(longestFrame, Math.max(0, (now - this.last) / 1000));
    this.last = now;
    const scene = this.scenes[this.i];
    if (!scene || this.padSkips()) {
      this.finish();
      return;
    }
    if (this.t >= scene.t) {
      this.i++;
      this.t = 0;
    } else {
      if (this.context) drawScene(this.context, scene, this.t, this.pictures);
      this.write(translate(scene.text));
    }
    requestAnimationFrame(next => this.frame(next));
  }

  private write(text: string): void {
    const letters = Array.from(text);
    const written = letters.splice(0, writtenLetters(this.t)).join('');
    if (written === this.text) return;
    this.text = written;
    this.caption.classList.toggle('hidden', written === '');
    const rest = document.createElement('span');
    rest.textContent = letters.join('');
    this.caption.replaceChildren(written, rest);
  }

  private keyWentDown(event: KeyboardEvent): void {
    if (!skipKeys.has(event.code)) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    // The key that chose to play may still be held.
    if (!event.repeat) this.finish();
  }

  private padSkips(): boolean {
    const held = skipPadButtons.some(button => this.input.keyDown(button));
    this.padReady ||= !held;
    return held && this.padReady;
  }

  /** What can't be had is not drawn. */
  private loadPictures(): void {
    const keys = new Set(this.scenes.flatMap(({ sprites }) => sprites.flatMap(({ frames }) => frames)));
    for (const key of keys) {
      const url = key.startsWith(sheetPrefix) ? sheetUrls[key.slice(sheetPrefix.length)] : artUrls[key];
      if (!url) continue;
      loadImage(url).then(
        image => this.pictures.set(key, image),
        () => console.warn('[film] falhou', key),
      );
    }
  }
}
