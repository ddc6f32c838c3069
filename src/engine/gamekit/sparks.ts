// What flies over a game on a canvas and goes by itself: sparks, words, rings, and a picture that shakes. Lengths are in
// the units of the game. What has gone is used again, so that nothing is made in the middle of play.
import { randomRange } from '../base/chance';
import { wantsStillness } from '../base/common';
import { outlinedText } from './canvas';

export interface BurstLook {
  /** Units a second of the fastest. */
  readonly speed?: number;
  /** How much faster upwards all of them begin. */
  readonly lift?: number;
  /** Seconds for which the last one is seen. */
  readonly life?: number;
  /** Of the largest. */
  readonly size?: number;
  readonly shape?: 'dot' | 'square' | 'star';
}

export interface FloatLook {
  readonly size?: number;
  readonly life?: number;
  /** Units a second, upwards. */
  readonly rise?: number;
}

export interface SparksLook {
  /** Units a second, each second. */
  readonly gravity: number;
  /** What words of a size are written in, as `700 ${size}px Silkscreen`. */
  readonly font: (size: number) => string;
  /** How far the hardest shake moves the picture. */
  readonly shake: number;
}

interface Spark {
  kind: 'dot' | 'square' | 'star' | 'ring' | 'text';
  x: number;
  y: number;
  vx: number;
  vy: number;
  age: number;
  life: number;
  size: number;
  color: string;
  text: string;
  font: string;
}

/** A shake of full strength is over after this many seconds. */
const shakeTime = 0.6;

export class Sparks {
  /** The first `live` of them are seen. */
  private readonly sparks: Spark[] = [];
  private live = 0;
  private shaking = 0;
  private readonly fonts = new Map<number, string>();

  constructor(private readonly look: SparksLook) {}

  burst(x: number, y: number, color: string, count: number, look: BurstLook = {}): void {
    const { life = 0.8, lift = 0, shape = 'dot', size = 6, speed = 260 } = look;
    for (let i = 0; i < count; i++) {
      const angle = randomRange(0, 2 * Math.PI);
      const pace = randomRange(0.4, 1) * speed;
      const spark = this.add(shape, x, y, color, randomRange(0.5, 1) * size, randomRange(0.6, 1) * life);
      spark.vx = pace * Math.cos(angle);
      spark.vy = pace * Math.sin(angle) - lift;
    }
  }

  /** Words that rise; they are shown as they are. */
  float(x: number, y: number, text: string, color: string, { life = 1, rise = 60, size = 28 }: FloatLook = {}): void {
    const spark = this.add('text', x, y, color, size, life);
    spark.vy = -rise;
    spark.text = text;
    spark.font = this.fontOf(size);
  }

  /** A ring that grows to this radius. */
  ring(x: number, y: number, color: string, radius: number, life = 0.4): void {
    this.add('ring', x, y, color, radius, life);
  }

  /** Shakes the picture by a strength of up to 1. Not for those who have asked their device for stillness. */
  shake(strength: number): void {
    if (!wantsStillness()) this.shaking = Math.max(this.shaking, strength);
  }

  clear(): void {
    this.live = 0;
    this.shaking = 0;
  }

  step(dt: number): void {
    this.shaking = Math.max(0, this.shaking - dt / shakeTime);
    for (let i = this.live - 1; i >= 0; i--) {
      const spark = this.sparks[i];
      if (!spark) continue;
      spark.age += dt;
      if (spark.age >= spark.life) {
        this.remove(i);
        continue;
      }
      if (spark.kind !== 'text' && spark.kind !== 'ring') spark.vy += this.look.gravity * dt;
      spark.x += spark.vx * dt;
      spark.y += spark.vy * dt;
    }
  }

  /** Moves what is drawn from now on while the picture shakes. */
  shift(context: CanvasRenderingContext2D): void {
    const reach = this.shaking * this.look.shake;
    if (reach > 0) context.translate(randomRange(-reach, reach), randomRange(-reach, reach));
  }

  /** Words lie over all else. */
  draw(context: CanvasRenderingContext2D): void {
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    for (let i = 0; i < this.live; i++) this.drawAt(context, i, false);
    for (let i = 0; i < this.live; i++) this.drawAt(context, i, true);
    context.globalAlpha = 1;
  }

  private drawAt(context: CanvasRenderingContext2D, i: number, isText: boolean): void {
    const spark = this.sparks[i];
    if (spark && (spark.kind === 'text') === isText) drawSpark(context, spark);
  }

  private add(kind: Spark['kind'], x: number, y: number, color: string, size: number, life: number): Spark {
    const spark = this.sparks[this.live] ?? newSpark();
    this.sparks[this.live++] = spark;
    spark.kind = kind;
    spark.x = x;
    spark.y = y;
    spark.vx = spark.vy = spark.age = 0;
    spark.life = life;
    spark.size = size;
    spark.color = color;
    return spark;
  }

  /** The last one takes its place. */
  private remove(i: number): void {
    this.live--;
    const gone = this.sparks[i];
    const last = this.sparks[this.live];
    if (!gone || !last) return;
    this.sparks[i] = last;
    this.sparks[this.live] = gone;
  }

  private fontOf(size: number): string {
    const font = this.fonts.get(size) ?? this.look.font(size);
    this.fonts.set(size, font);
    return font;
  }
}

function newSpark(): Spark {
  return { kind: 'dot', x: 0, y: 0, vx: 0, vy: 0, age: 0, life: 0, size: 0, color: '', text: '', font: '' };
}

function drawSpark(context: CanvasRenderingContext2D, spark: Spark): void {
  const { age, color, kind, life, size, x, y } = spark;
  const part = age / life;
  context.globalAlpha = Math.min(1, 2 * (1 - part));
  context.fillStyle = color;
  switch (kind) {
    case 'text':
      context.font = spark.font;
      outlinedText(context, spark.text, x, y, color, undefined, size / 6);
      break;
    case 'square':
      context.fillRect(Math.round(x - size / 2), Math.round(y - size / 2), size, size);
      break;
    case 'ring':
      context.strokeStyle = color;
      context.lineWidth = 0.2 * size * (1 - part);
      context.beginPath();
      context.arc(x, y, size * Math.sqrt(part), 0, 2 * Math.PI);
      context.stroke();
      break;
    case 'star':
      starPath(context, x, y, size, 4 * age);
      context.fill();
      break;
    case 'dot':
      context.beginPath();
      context.arc(x, y, size, 0, 2 * Math.PI);
      context.fill();
  }
}

/** A star with four points, turned by an angle. */
function starPath(context: CanvasRenderingContext2D, x: number, y: number, size: number, angle: number): void {
  context.beginPath();
  for (let corner = 0; corner < 8; corner++) {
    const radius = corner % 2 === 0 ? size : 0.4 * size;
    const direction = angle + (corner * Math.PI) / 4;
    context.lineTo(x + radius * Math.cos(direction), y + radius * Math.sin(direction));
  }
}
