// What writes on the canvas over the world. It runs in every frame, so texts are put together and measured only once.
import { onLanguageChange } from '../../../base/language';
import type { PagePlace } from '../../../base/pointer';
import { type CanvasView, fitCanvas, outlinedText } from '../../../gamekit/canvas';
import type { RpgGame } from '../../play/game';
import { screenOf } from '../../play/hero/hover';

const words = '"Pixelify Sans", Symbols, Signs, monospace';
const numbers = 'Silkscreen, monospace';

export const fonts = {
  small: `11px ${words}`,
  usual: `12px ${words}`,
  boss: `15px ${words}`,
  mark: `22px ${numbers}`,
  number: `12px ${numbers}`,
  bigNumber: `16px ${numbers}`,
} as const;

export type Font = keyof typeof fonts;

interface Phrase {
  readonly stamp: number;
  readonly text: string;
}

export class Ink {
  /** Where `goTo` has led, in pixels of the page. */
  readonly place: PagePlace = { x: 0, y: 0, isAhead: false };
  private readonly view: CanvasView;
  private font: Font | undefined;
  private widths = new Map<string, number>();
  private phrases = new WeakMap<object, Phrase>();

  constructor(
    readonly game: RpgGame,
    canvas: HTMLCanvasElement,
    signal: AbortSignal,
  ) {
    const forget = (): void => {
      this.widths = new Map();
      this.phrases = new WeakMap();
    };
    this.view = fitCanvas(canvas, signal, { fonts: Object.values(fonts), onFit: forget });
    onLanguageChange(forget, signal);
  }

  /** An empty picture. */
  begin(): void {
    const { height, width } = this.view;
    const context = this.view.begin('transparent');
    context.clearRect(0, 0, width, height);
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    this.font = undefined;
  }

  goTo(x: number, y: number, z: number): void {
    screenOf(this.game, x, y, z, this.place);
  }

  /** Over the place, in the middle; `down` is in pixels. */
  write(text: string, down: number, color: string, font: Font = 'usual'): void {
    this.take(font);
    outlinedText(this.view.context, text, this.place.x, this.place.y + down, color, 'rgb(0 0 0 / 85%)', 3);
  }

  /** Without a line round it, as on a box. */
  writePlain(text: string, x: number, y: number, color: string, font: Font): void {
    const { context } = this.view;
    this.take(font);
    context.fillStyle = color;
    context.fillText(text, x, y);
  }

  fill(x: number, y: number, width: number, height: number, color: string): void {
    const { context } = this.view;
    context.fillStyle = color;
    context.fillRect(x, y, width, height);
  }

  fade(opacity: number): void {
    this.view.context.globalAlpha = opacity;
  }

  /** Of labels, which all have the same font. */
  widthOf(text: string, font: Font): number {
    const known = this.widths.get(text);
    if (known !== undefined) return known;
    this.take(font);
    const { width } = this.view.context.measureText(text);
    this.widths.set(text, width);
    return width;
  }

  /** What stands at a thing, put together anew only when `stamp` is another one. */
  phrase<Thing extends object>(thing: Thing, stamp: number, tell: (thing: Thing, game: RpgGame) => string): string {
    const known = this.phrases.get(thing);
    if (known?.stamp === stamp) return known.text;
    const text = tell(thing, this.game);
    this.phrases.set(thing, { stamp, text });
    return text;
  }

  private take(font: Font): void {
    if (font === this.font) return;
    this.font = font;
    this.view.context.font = fonts[font];
  }
}
