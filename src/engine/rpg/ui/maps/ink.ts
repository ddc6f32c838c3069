// What writes on the canvas over the world. It runs in every frame, so texts are put together and measured only once.
// Letters are drawn at sizes, and at places, at which each of their pixels is a whole number of the screen's.
import { onLanguageChange } from '../../../base/language';
import type { PagePlace } from '../../../base/pointer';
import { type CanvasView, fitCanvas } from '../../../gamekit/canvas';
import type { RpgGame } from '../../play/game';
import { screenOf } from '../../play/hero/hover';
import { type SharpFont, screenRatio, sharpest, sharpFont } from './sharpFont';

/** A capital's height, in the letters' own pixels. */
const capital = 7;

/** On a phone, and as near to them as whole pixels allow. */
const sizes = { usual: 12, news: 17, number: 12, bigNumber: 18, mark: 22 } as const;

export type Font = keyof typeof sizes;

const fontNames = Object.keys(sizes) as Font[];

const rim = 'rgb(0 0 0 / 85%)';

/** A page whose shorter side has more pixels than this shows all larger. */
const smallPage = 600;

/** An arrow's tip: its size in pixels, and its corners by the angles from its middle. */
const tip = 10;
const corners = [0, 2.2, -2.2] as const;

/** What is written stays so far inside the page. */
const edge = 4;

interface Phrase {
  readonly stamp: number;
  readonly text: string;
}

interface Face extends SharpFont {
  readonly widths: Map<string, number>;
}

export class Ink {
  /** Where `goTo` has led, in pixels of the page. */
  readonly place: PagePlace = { x: 0, y: 0, isAhead: false };
  /** How much larger all is here than on a phone. */
  stretch = 1;
  private readonly view: CanvasView;
  private readonly faces = Object.fromEntries(
    fontNames.map(name => [name, { ...sharpFont(sizes[name]), widths: new Map<string, number>() }]),
  ) as Record<Font, Face>;
  private font: Font | undefined;
  private phrases = new WeakMap<object, Phrase>();
  /** The screen's pixels for one of the page. */
  private ratio = 1;

  constructor(
    readonly game: RpgGame,
    canvas: HTMLCanvasElement,
    signal: AbortSignal,
  ) {
    const forget = (): void => {
      this.phrases = new WeakMap();
      this.chooseSizes();
    };
    this.chooseSizes();
    this.view = fitCanvas(canvas, signal, { fonts: [this.faces.usual.font], sharpest, onFit: forget });
    onLanguageChange(forget, signal);
  }

  get width(): number {
    return this.view.width;
  }

  get height(): number {
    return this.view.height;
  }

  /** An empty picture. */
  begin(): void {
    const { height, width } = this.view;
    const context = this.view.begin('transparent');
    context.clearRect(0, 0, width, height);
    context.lineJoin = 'miter';
    context.miterLimit = 2;
    this.font = undefined;
  }

  goTo(x: number, y: number, z: number): void {
    screenOf(this.game, x, y, z, this.place);
  }

  /** Over the place, in the middle, and whole also at the page's edge; `down` is in a phone's pixels. */
  write(text: string, down: number, color: string, font: Font = 'usual'): void {
    const { x, y } = this.place;
    const half = this.widthOf(text, font) / 2 + edge;
    const isSeen = x > 0 && x < this.width && half < this.width / 2;
    this.writeAt(
      text,
      isSeen ? Math.max(half, Math.min(this.width - half, x)) : x,
      y + down * this.stretch,
      color,
      font,
    );
  }

  /** With its middle there; `isPlain` without a line round it, as on a box. */
  writeAt(text: string, x: number, y: number, color: string, font: Font, isPlain = false): void {
    const { context } = this.view;
    const { dot } = this.faces[font];
    const left = this.snap(x - this.widthOf(text, font) / 2);
    const line = this.snap(y + (capital * dot) / 2);
    this.take(font);
    if (!isPlain) {
      context.lineWidth = 2 * dot;
      context.strokeStyle = rim;
      context.strokeText(text, left, line);
    }
    context.fillStyle = color;
    context.fillText(text, left, line);
  }

  fill(x: number, y: number, width: number, height: number, color: string): void {
    const { context } = this.view;
    const [left, top] = [this.snap(x), this.snap(y)];
    context.fillStyle = color;
    context.fillRect(left, top, this.snap(x + width) - left, this.snap(y + height) - top);
  }

  /** The tip of an arrow that shows that way. */
  point(x: number, y: number, angle: number, color: string): void {
    const { context } = this.view;
    context.beginPath();
    const size = tip * this.stretch;
    for (const turn of corners) context.lineTo(x + size * Math.cos(angle + turn), y + size * Math.sin(angle + turn));
    context.closePath();
    context.lineWidth = 4;
    context.strokeStyle = rim;
    context.stroke();
    context.fillStyle = color;
    context.fill();
  }

  /** One of the letters' pixels, in the page's. */
  dotOf(font: Font): number {
    return this.faces[font].dot;
  }

  fade(opacity: number): void {
    this.view.context.globalAlpha = opacity;
  }

  widthOf(text: string, font: Font): number {
    const { widths } = this.faces[font];
    const known = widths.get(text);
    if (known !== undefined) return known;
    this.take(font);
    const { width } = this.view.context.measureText(text);
    widths.set(text, width);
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

  private snap(length: number): number {
    return Math.round(length * this.ratio) / this.ratio;
  }

  private take(font: Font): void {
    if (font === this.font) return;
    this.font = font;
    this.view.context.font = this.faces[font].font;
  }

  /** For this screen; what was measured before doesn't hold any more. */
  private chooseSizes(): void {
    this.ratio = screenRatio();
    this.font = undefined;
    const larger = Math.max(1, Math.min(innerWidth, innerHeight) / smallPage);
    this.stretch = Math.max(1, sharpFont(larger * sizes.usual).size / sizes.usual);
    for (const name of fontNames) {
      const face = this.faces[name];
      Object.assign(face, sharpFont(larger * sizes[name]));
      face.widths.clear();
    }
  }
}
