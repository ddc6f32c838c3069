// A glass ball full of life, or of whatever else the hero draws on.
import { escapeHtml } from '../../../base/html';
import { rpgUiArtUrls } from '../../data/pictures';
import { onChange } from '../shell';

/** Its canvas has so many pixels a side, and changes so often a second. */
const side = 32;
const pace = 10;

const glass = '#1c1424';

const shine = 'rgb(255 255 255 / 45%)';
const shade = 'rgb(20 12 30 / 28%)';

/** From here on downwards the liquid is darker. */
const deep = 21;

/** Where bubbles rise, from which height, and how fast. */
const bubbles = [
  [9, 3, 0.5],
  [16, 17, 0.7],
  [23, 26, 0.4],
] as const;

export class Orb {
  readonly el = document.createElement('div');
  /** Of what it holds. */
  color = '';

  private readonly context: CanvasRenderingContext2D | null;
  private readonly writeValue: (value: number) => void;
  private readonly writeMost: (most: number) => void;
  /** What the canvas shows. */
  private readonly drawn = { level: -1, beat: -1, color: '' };

  constructor(kind: 'hp' | 'res') {
    const { el } = this;
    const frame = rpgUiArtUrls.orb_frame;
    el.className = `rpg-orb ${kind}`;
    el.dataset.tip = kind;
    el.innerHTML = `<canvas width="${side}" height="${side}"></canvas>
      ${frame ? `<img src="${escapeHtml(frame)}" alt="" draggable="false">` : ''}<span><b></b><i></i></span>`;
    this.context = el.querySelector('canvas')?.getContext('2d') ?? null;
    const [value, most] = [el.querySelector('b'), el.querySelector('i')];
    this.writeValue = onChange(n => value?.replaceChildren(String(n)));
    this.writeMost = onChange(n => most?.replaceChildren(`/${n}`));
  }

  name(name: string): void {
    this.el.setAttribute('aria-label', name);
  }

  /** Once a frame. `share` is how full it is, `time` moves what is in it. */
  show(value: number, most: number, share: number, time: number): void {
    this.writeValue(value);
    this.writeMost(most);
    this.draw(Math.max(0, Math.min(1, share)), Math.floor(time * pace));
  }

  /** `beat` counts the steps in which the liquid moves. */
  private draw(share: number, beat: number): void {
    const { color, context, drawn } = this;
    const level = Math.round(side * share);
    if (!context || (level === drawn.level && beat === drawn.beat && color === drawn.color)) return;
    Object.assign(drawn, { level, beat, color });
    context.fillStyle = glass;
    context.fillRect(0, 0, side, side);
    if (level > 0) this.drawLiquid(context, side - level, beat);
    context.fillStyle = shine;
    context.fillRect(8, 7, 5, 2);
    context.fillRect(6, 9, 3, 4);
  }

  private drawLiquid(context: CanvasRenderingContext2D, top: number, beat: number): void {
    const isFull = top === 0;
    for (let x = 0; x < side; x++) {
      const y = isFull ? 0 : top + Math.round(0.9 * Math.sin(0.42 * x + 0.5 * beat));
      context.fillStyle = this.color;
      context.fillRect(x, y, 1, side - y);
      context.fillStyle = shade;
      context.fillRect(x, Math.max(y, deep), 1, side);
      context.fillStyle = shine;
      if (!isFull) context.fillRect(x, y, 1, 1);
    }
    for (const [x, start, speed] of bubbles) {
      const y = side - ((start + speed * beat) % side);
      if (y > top + 2) context.fillRect(x, Math.floor(y), 2, 2);
    }
  }
}
