// Turns the colours of models into the palette's, and gives each pixel one of three tones by how it is lit.

import { type Color, palette, type Ramp } from '../palette';

const steps = ['deep', 'dark', 'mid', 'light', 'shine'] as const;

interface Tone {
  ramp: Ramp;
  step: number;
}

const tones = Object.values(palette).flatMap(ramp =>
  steps.map((name, step) => ({ ramp, step, parts: parts(ramp[name]) })),
);
const known = new Map<Color, Tone>();

/** The nearest tone of the palette, or one or two steps away from it in the same ramp. */
export function toneOf(color: Color, change = 0): Color {
  const { ramp, step } = nearest(color);
  return ramp[steps[Math.min(steps.length - 1, Math.max(0, step + change))] ?? 'mid'];
}

/** What a colour becomes when fur of one colour takes another: its spots and stripes change with it. */
export function dyed(color: Color, from: Color, to: Color): Color | undefined {
  if (color === from) return to;
  const [spot, fur] = [nearest(color), nearest(from)];
  return spot.ramp === fur.ramp ? toneOf(to, spot.step - fur.step) : undefined;
}

function nearest(color: Color): Tone {
  const found = known.get(color);
  if (found) return found;
  const wanted = parts(color);
  const away = (tone: (typeof tones)[number]): number =>
    Math.hypot(...tone.parts.map((part, i) => (part - (wanted[i] ?? 0)) * ([0.9, 1.2, 0.7][i] ?? 1)));
  const tone = tones.reduce((best, next) => (away(next) < away(best) ? next : best));
  known.set(color, tone);
  return tone;
}

function parts(color: Color): number[] {
  return [1, 3, 5].map(from => Number.parseInt(color.slice(from, from + 2), 16));
}
