// Plays a short pixel film over the whole game, scene by scene, until it ends or is skipped.
import { artUrls } from '../../base/art';
import { loadImage } from '../../base/assetTable';
import type { InputManager } from '../../base/input';
import { translate } from '../../base/language';
import { sheetUrls } from '../../base/sheets';
import type { SoundManager } from '../../base/sound';
import { layer } from '../../ui/markup';
import './cutscenePlayer.css';
import { drawScene, sheetPrefix } from './filmDrawing';
import type { CinematicScene } from './filmScenes';
import { film, writtenLetters } from './filmTiming';
import { SkipButton } from './skipButton';

/** Seconds; a film that was hidden goes on where it stood. */
const longestFrame = 0.1;
/** Milliseconds that the overlay takes to fade. */
const closeTime = 420;

/** They would also press the button that last had the focus. */
const buttonKeys: ReadonlySet<string> = new Set(['Enter', 'Space']);

/** What a film needs of the engine. */
export interface FilmHost {
  readonly input: InputManager;
  readonly sfx: Pick<SoundManager, 'play' | 'duck'>;
}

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
  private readonly skipButton = new SkipButton(() => this.finish());

  constructor(
    private readonly parent: HTMLElement,
    private readonly scenes: readonly CinematicScene[],
    private readonly onDone: () => void,
    private readonly host: FilmHost,
  ) {
    const canvas = document.createElement('canvas');
    canvas.width = film.width;
    canvas.height = film.height;
    this.context = canvas.getContext('2d');
    if (this.context) this.context.imageSmoothingEnabled = false;
    this.el.append(canvas, this.caption, this.skipButton.el);
    this.loadPictures();
  }

  play(): void {
    this.parent.append(this.el);
    this.host.sfx.duck('film');
    window.addEventListener('keydown', event => this.keyWentDown(event), { capture: true, signal: this.end.signal });
    this.last = performance.now();
    this.begin(0);
    requestAnimationFrame(now => this.frame(now));
  }

  /** Ends the film. Only the first call counts. */
  finish(): void {
    if (this.done) return;
    this.done = true;
    this.host.sfx.duck('film', 0);
    this.end.abort();
    this.el.classList.add('over');
    setTimeout(() => this.el.remove(), closeTime);
    this.onDone();
  }

  private frame(now: number): void {
    if (this.done) return;
    const dt = Math.min(longestFrame, Math.max(0, (now - this.last) / 1000));
    this.t += dt;
    this.last = now;
    this.skipButton.update(this.host.input, dt);
    const scene = this.scenes[this.i];
    if (!scene) this.finish();
    if (!scene || this.done) return;
    if (this.t >= scene.t) {
      this.begin(this.i + 1);
    } else {
      if (this.context) drawScene(this.context, scene, this.t, this.pictures);
      this.write(translate(scene.text));
    }
    requestAnimationFrame(next => this.frame(next));
  }

  private begin(i: number): void {
    this.i = i;
    this.t = 0;
    const { sfx } = this.scenes[i] ?? {};
    if (sfx) this.host.sfx.play(sfx);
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
    if (buttonKeys.has(event.code)) event.preventDefault();
    // The frames may be too far apart to see a short press. The game must not hear of it: it would pause.
    if (event.code !== 'Escape') return;
    event.stopImmediatePropagation();
    if (!event.repeat) this.finish();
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
