// What flies over the screens and goes by itself: sparks, notices, and short jumps.
import { wantsStillness } from '../base/common';
import type { AnimalCalcGame } from './game';

const sparkSigns = ['★', '✦', '●'];
const sparkColors = ['#ffd23d', '#ff6b9d', '#3d9bff', '#3ddc84', '#b266ff'];
const sparkCount = 12;
const sparkTime = 900;
const toastTime = 2200;

/** Sparks fly from the middle of the element. */
export function burst({ el }: AnimalCalcGame, from: Element): void {
  if (wantsStillness()) return;
  const place = from.getBoundingClientRect();
  const app = el.getBoundingClientRect();
  for (let k = 0; k < sparkCount; k++) {
    const spark = document.createElement('span');
    spark.className = 'ac-spark';
    spark.textContent = sparkSigns[k % sparkSigns.length] ?? '';
    spark.style.color = sparkColors[k % sparkColors.length] ?? '';
    spark.style.left = `${(100 * (place.left + place.width / 2 - app.left)) / app.width}%`;
    spark.style.top = `${(100 * (place.top + place.height / 2 - app.top)) / app.height}%`;
    el.append(spark);
    const angle = (k / sparkCount) * 2 * Math.PI + 0.5 * Math.random();
    const distance = 40 + 40 * Math.random();
    const [x, y] = [distance * Math.cos(angle), distance * Math.sin(angle)];
    const flight = [
      { transform: 'translate(-50%, -50%) scale(0.4)', opacity: 1 },
      { transform: `translate(calc(${x}px - 50%), calc(${y}px - 50%)) scale(1.2)`, opacity: 1, offset: 0.6 },
      { transform: `translate(calc(${x}px - 50%), calc(${y + 16}px - 50%)) scale(0.3)`, opacity: 0 },
    ];
    removeAfter(spark, flight, sparkTime);
  }
}

/** A notice near the top, green when it is good news. */
export function toast({ el }: AnimalCalcGame, text: string, good = false): void {
  // One at a time: a child presses the same thing again and again.
  for (const earlier of el.querySelectorAll('.ac-toast')) earlier.remove();
  const notice = document.createElement('div');
  notice.className = `ac-toast ${good ? 'good' : ''}`;
  notice.role = 'status';
  notice.textContent = text;
  el.append(notice);
  const drop = wantsStillness() ? '0' : '-24px';
  const showing = [
    { translate: `-50% ${drop}`, opacity: 0 },
    { translate: '-50% 0', opacity: 1, offset: 0.08 },
    { translate: '-50% 0', opacity: 1, offset: 0.9 },
    { translate: '-50% 0', opacity: 0 },
  ];
  removeAfter(notice, showing, toastTime);
}

/** A short jump, as an answer to a touch. */
export function hop(element: Element | null | undefined): void {
  if (!element || wantsStillness()) return;
  element.animate(
    [
      { translate: '0 0' },
      { translate: '0 -12px' },
      { translate: '0 0' },
      { translate: '0 -5px' },
      { translate: '0 0' },
    ],
    {
      duration: 420,
      easing: 'ease-out',
    },
  );
}

function removeAfter(element: HTMLElement, frames: Keyframe[], duration: number): void {
  element.animate(frames, { duration, fill: 'forwards' }).onfinish = () => element.remove();
}
