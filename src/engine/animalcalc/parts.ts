// Pieces of markup that several screens are made of.

import { htmlText } from '../base/htmlText';
import type { AnimalCalcGame } from './game';
import { calcIcon } from './icons';
import { type CalcOp, calcOpSymbols } from './operations';
import { heroPicture } from './pictures';

/** The banner at the top: a girl among animals, who can be touched. */
export function hero(content: string, small = false): string {
  const style = heroPicture ? ` style="background-image: url('${heroPicture}')"` : '';
  return `<header class="ac-hero ${small ? 'small' : ''}" data-act="girl"${style}>${content}</header>`;
}

export function backButton(): string {
  return `<button class="ac-round" data-act="home" aria-label="${htmlText('voltar')}">${calcIcon('back')}</button>`;
}

/** The banner of a game in progress. */
export function playTop({ streak }: AnimalCalcGame): string {
  return hero(`${backButton()}<span class="ac-tag ac-streak">${streakText(streak)}</span>`, true);
}

export function showStreak({ page, streak }: AnimalCalcGame): void {
  const tag = page.querySelector('.ac-streak');
  if (tag) tag.textContent = streakText(streak);
}

function streakText(streak: number): string {
  return `🔥 ${streak}`;
}

/** One dot for each question: done, current, or to come. */
export function dotsHtml({ total }: AnimalCalcGame, n: number): string {
  const dot = (place: number): string => `<i class="${place < n ? 'done' : place === n ? 'now' : ''}"></i>`;
  return `<div class="ac-dots">${Array.from({ length: total }, (_, place) => dot(place)).join('')}</div>`;
}

/** Three stars, of which the first n are lit. */
export function starsRow(n: number, big = false): string {
  const stars = [0, 1, 2].map(place => `<i class="${place < n ? 'lit' : ''}" style="--k: ${place}">★</i>`);
  return `<span class="ac-stars ${big ? 'big' : ''}">${stars.join('')}</span>`;
}

/** A calculation with places that are still open. */
export function equation(op: CalcOp, a: string, b: string, result: string): string {
  const symbol = `<span>${calcOpSymbols[op]}</span>`;
  return op === 'count' ? result : `${a}${symbol}${b}<span>=</span>${result}`;
}
