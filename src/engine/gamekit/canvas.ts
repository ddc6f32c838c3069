// A game's canvas: as sharp as the screen, with a frame in the game's own units that shows whole in every window.

export interface CanvasOptions {
  /** The units that always show, as width and height. Without it a unit is a pixel of the page, and the frame all there is. */
  readonly frame?: (isUpright: boolean) => readonly [width: number, height: number];
  /** For pixel art: from this scale on, a unit is a whole number of the screen's pixels, and pictures keep their hard edges. */
  readonly wholeFrom?: number;
  /** At most so many of the screen's pixels for one of the page. */
  readonly sharpest?: number;
  /** What stands at the top, as the HUD does: the frame begins below it, also when its height changes. */
  readonly below?: Element;
  /** What the game writes in, as `700 24px Silkscreen`. */
  readonly fonts?: readonly string[];
  /** The frame lies otherwise than before, or the fonts have come: pictures that the game has drawn ahead are out of date. */
  readonly onFit?: () => void;
}

export class CanvasView {
  readonly context: CanvasRenderingContext2D;
  /** Of the frame, in units. */
  width = 1;
  height = 1;
  isUpright = false;
  /** The whole canvas in units: what lies behind the game goes on beyond the frame. */
  readonly edges = { left: 0, top: 0, right: 1, bottom: 1 };

  /** Pixels of the canvas for a unit, and where the frame's corner lies. */
  private scale = 1;
  private left = 0;
  private top = 0;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly options: CanvasOptions,
  ) {
    const context = canvas.getContext('2d');
    if (!context) throw new Error('the browser gives no canvas');
    this.context = context;
  }

  /** Finds the frame's place anew, and tells whether it is another one. */
  fit(): boolean {
    const { canvas, edges, options } = this;
    const before = this.place;
    const { wholeFrom = Number.POSITIVE_INFINITY, sharpest = 2 } = options;
    const { clientHeight, clientWidth } = canvas;
    const ratio = Math.min(sharpest, devicePixelRatio || 1);
    setSize(canvas, Math.max(1, Math.round(clientWidth * ratio)), Math.max(1, Math.round(clientHeight * ratio)));

    const room = roomFor(canvas, options.below);
    this.isUpright = clientHeight > clientWidth;
    const [width, height] = options.frame?.(this.isUpright) ?? [room.width, room.height];
    const scale = Math.max(0.01, Math.min(room.width / width, room.height / height) * ratio);
    this.scale = scale < wholeFrom ? scale : Math.floor(scale);
    this.width = width;
    this.height = height;
    this.left = Math.round(room.left * ratio + (room.width * ratio - width * this.scale) / 2);
    this.top = Math.round(room.top * ratio + (room.height * ratio - height * this.scale) / 2);
    edges.left = -this.left / this.scale;
    edges.top = -this.top / this.scale;
    edges.right = edges.left + canvas.width / this.scale;
    edges.bottom = edges.top + canvas.height / this.scale;
    return this.place !== before;
  }

  private get place(): string {
    return [this.canvas.width, this.canvas.height, this.scale, this.left, this.top].join();
  }

  /** Begins a picture: fills all with the colour, and leads to the frame's units. */
  begin(ground: string): CanvasRenderingContext2D {
    const { canvas, context, scale } = this;
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.fillStyle = ground;
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.setTransform(scale, 0, 0, scale, this.left, this.top);
    context.imageSmoothingEnabled = this.options.wholeFrom === undefined;
    return context;
  }

  /** Brings `point` to where the mouse or a finger is, in units. */
  pointAt({ clientX, clientY }: MouseEvent, point: { x: number; y: number }): void {
    const { edges } = this;
    const box = this.canvas.getBoundingClientRect();
    point.x = edges.left + ((clientX - box.left) / box.width) * (edges.right - edges.left);
    point.y = edges.top + ((clientY - box.top) / box.height) * (edges.bottom - edges.top);
  }
}

/** Keeps the canvas fitted to the window until the signal ends it. */
export function fitCanvas(canvas: HTMLCanvasElement, signal: AbortSignal, options: CanvasOptions = {}): CanvasView {
  const view = new CanvasView(canvas, options);
  const { below, fonts = [], onFit } = options;
  view.fit();
  const fit = (): void => {
    if (view.fit()) onFit?.();
  };
  window.addEventListener('resize', fit, { signal });
  // The platform's banner comes and goes, and so do parts of the HUD.
  const watcher = new ResizeObserver(fit);
  for (const element of [canvas.parentElement, below]) if (element) watcher.observe(element);
  signal.addEventListener('abort', () => watcher.disconnect(), { once: true });
  // A canvas writes in another font without a word while its own is on its way.
  const missing = fonts.filter(font => !document.fonts.check(font));
  const tell = (): void => {
    if (!signal.aborted) onFit?.();
  };
  if (missing.length > 0) Promise.allSettled(missing.map(font => document.fonts.load(font))).then(tell);
  return view;
}

/** A canvas that is given its size anew is blank, even where the size is the same. */
function setSize(canvas: HTMLCanvasElement, width: number, height: number): void {
  if (canvas.width !== width) canvas.width = width;
  if (canvas.height !== height) canvas.height = height;
}

interface Room {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** What the layer's padding and the HUD leave of the canvas, in pixels of the page. */
function roomFor(canvas: HTMLCanvasElement, hud: Element | undefined): Room {
  const padding = getComputedStyle(canvas.parentElement ?? canvas);
  const [left, right] = [pixels(padding.paddingLeft), pixels(padding.paddingRight)];
  const below = hud ? hud.getBoundingClientRect().bottom - canvas.getBoundingClientRect().top : 0;
  const top = Math.max(pixels(padding.paddingTop), below);
  const height = canvas.clientHeight - top - pixels(padding.paddingBottom);
  return { left, top, width: Math.max(1, canvas.clientWidth - left - right), height: Math.max(1, height) };
}

function pixels(length: string): number {
  return Number.parseFloat(length) || 0;
}

/** Writes words with a line round them, which reads on every ground. The context says in which font, and how aligned. */
export function outlinedText(
  context: CanvasRenderingContext2D,
  text: string,
  x: number,
  y: number,
  color: string,
  outline = '#241a2e',
  thickness = 4,
): void {
  context.lineJoin = 'round';
  context.lineWidth = thickness;
  context.strokeStyle = outline;
  context.strokeText(text, x, y);
  context.fillStyle = color;
  context.fillText(text, x, y);
}

/** Fills a rectangle with round corners. */
export function roundRect(
  context: CanvasRenderingContext2D,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  color: string,
): void {
  context.fillStyle = color;
  context.beginPath();
  context.roundRect(x, y, width, height, radius);
  context.fill();
}

/** Draws one of a sheet's frames, which are squares of `frame` pixels, with its corner at a place and as large as `size`. */
export function drawFrame(
  context: CanvasRenderingContext2D,
  sheet: CanvasImageSource,
  frame: number,
  column: number,
  row: number,
  x: number,
  y: number,
  size = frame,
): void {
  context.drawImage(sheet, column * frame, row * frame, frame, frame, x, y, size, size);
}
