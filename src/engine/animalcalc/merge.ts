// The merge game: two number bubbles that close the target become one.
import { randomInt, shuffle } from '../base/chance';
import { htmlText } from '../base/htmlText';
import { burst } from './effects';
import type { AnimalCalcGame } from './game';
import { calcIcon } from './icons';
import {
  type CalcMergeOp,
  calcAccentColor,
  calcMergeOps,
  calcOpColors,
  calcOpLabels,
  calcOpSymbols,
  isCalcMergeOp,
} from './operations';
import { rewrite, writePage } from './page';
import { calcMergeBoardSize, decoyRange, findPair, makePair, pairMatches } from './pairs';
import { dotsHtml, equation, playTop, showStreak } from './parts';
import { animalAt, img } from './pictures';
import { raiseStreak, record, tierOf } from './progress';
import { finishRound } from './result';
import { type MergeMode, persist } from './save';
import { clearTimers, later, render, show } from './screens';
import { sfxBad, sfxOk, sfxPop, sfxSelect } from './sounds';

/** Wrong pairs after which two bubbles show the way. */
const wrongBeforeHint = 2;

/** Milliseconds that a right and a wrong pair are looked at. */
const rightTime = 650;
const wrongTime = 450;

const prompts: Readonly<Record<CalcMergeOp, string>> = {
  add: 'Toque em duas bolhas que somam {t}',
  sub: 'Toque em duas bolhas que subtraídas dão {t}',
  mul: 'Toque em duas bolhas que multiplicadas dão {t}',
  div: 'Toque em duas bolhas que divididas dão {t}',
};

/** Starts the game anew, in the mode of the last time if none is given. */
export function startMerge(game: AnimalCalcGame, mode: MergeMode = game.save.mergeOp): void {
  const { merge, save } = game;
  save.mergeOp = mode;
  persist(save);
  game.total = game.cfg.questions;
  game.mistakes = 0;
  game.streak = 0;
  merge.merges = 0;
  merge.board = Array.from({ length: calcMergeBoardSize }, () => decoy(game));
  placePair(game, []);
  // If only the pair popped in, it would give itself away.
  for (const cell of merge.board.keys()) merge.fresh.add(cell);
  game.retry = () => startMerge(game);
  if (game.scr === 'merge') {
    clearTimers(game);
    render(game);
  } else {
    show(game, 'merge');
  }
}

/** The operation of the mode; mixed, another one each time. */
function mergeNextOp({ save }: AnimalCalcGame): CalcMergeOp {
  if (isCalcMergeOp(save.mergeOp)) return save.mergeOp;
  return calcMergeOps[randomInt(0, calcMergeOps.length - 1)] ?? 'add';
}

function decoy(game: AnimalCalcGame): number {
  const op = mergeNextOp(game);
  return randomInt(...decoyRange(op, tierOf(game, op)));
}

/** Sets a new target, and writes two numbers that close it somewhere outside the excluded cells. */
function placePair(game: AnimalCalcGame, excluded: readonly number[]): void {
  const { merge } = game;
  const op = mergeNextOp(game);
  const { T, x, y } = makePair(Math.random, op, tierOf(game, op));
  const cells = [...merge.board.keys()].filter(cell => !excluded.includes(cell));
  const [first = 0, second = 1] = shuffle(cells);
  merge.board[first] = x;
  merge.board[second] = y;
  merge.fresh.add(first).add(second);
  Object.assign(merge, { target: { op, T }, sel: -1, wrong: 0, hint: [] });
}

export function renderMerge(game: AnimalCalcGame): void {
  const { merge } = game;
  game.locked = false;
  writePage(
    game,
    `<div class="ac-screen merge">
      ${playTop(game)}
      <main class="ac-board">
        ${dotsHtml(game, merge.merges)}
        <div class="ac-target">${targetHtml(game)}</div>
      </main>
      <div class="ac-modes">${modesHtml(game)}</div>
      <div class="ac-bubble-space"><div class="ac-bubbles">${bubblesHtml(game)}</div></div>
    </div>`,
    calcOpColors[merge.target.op],
  );
  merge.fresh.clear();
}

function targetHtml({ merge: { board, sel, target } }: AnimalCalcGame): string {
  const chosen = board[sel];
  const first = chosen === undefined ? '<b>?</b>' : `<b class="chosen">${chosen}</b>`;
  return `<p class="ac-equation">${equation(target.op, first, '<b>?</b>', String(target.T))}</p>
    <h1>${htmlText(prompts[target.op], { t: target.T })}</h1>`;
}

function modesHtml({ save }: AnimalCalcGame): string {
  const chip = (mode: MergeMode, sign: string, color: string, label: string): string => {
    const on = mode === save.mergeOp;
    return `<button data-act="mop" data-op="${mode}" class="${on ? 'on' : ''}" style="--op: ${color}" aria-label="${label}" aria-pressed="${on}">${sign}</button>`;
  };
  return [
    chip('mix', calcIcon('dice'), calcAccentColor, htmlText('Merge matemático')),
    ...calcMergeOps.map(op => chip(op, calcOpSymbols[op], calcOpColors[op], htmlText(calcOpLabels[op]))),
  ].join('');
}

function bubblesHtml({ merge: { board, fresh, hint, sel } }: AnimalCalcGame): string {
  const bubble = (number: number, i: number): string => {
    const marks = [i === sel && 'on', fresh.has(i) && 'fresh', hint.includes(i) && 'hint'].filter(Boolean).join(' ');
    return `<button data-act="bub" data-i="${i}" class="${marks}" style="--hue: ${(47 * number) % 360}">${img(animalOf(number))}<b>${number}</b></button>`;
  };
  return board.map(bubble).join('');
}

/** Each number has its animal. */
function animalOf(number: number): string {
  return animalAt(7 * number + 3);
}

/** Draws anew what a move changes. */
function refreshMerge(game: AnimalCalcGame): void {
  const { merge, page } = game;
  page.style.setProperty('--op', calcOpColors[merge.target.op]);
  rewrite(page.querySelector('.ac-bubbles'), bubblesHtml(game));
  rewrite(page.querySelector('.ac-target'), targetHtml(game));
  const dots = page.querySelector('.ac-dots');
  if (dots) dots.outerHTML = dotsHtml(game, merge.merges);
  showStreak(game);
  merge.fresh.clear();
}

/** A bubble was touched: it is chosen, let go, or joined with the chosen one. */
export function bubTap(game: AnimalCalcGame, i: number): void {
  const { merge } = game;
  const number = merge.board[i];
  if (game.locked || number === undefined) return;
  const { sel, target } = merge;
  const other = merge.board[sel];
  if (other === undefined || sel === i) {
    merge.sel = sel === i ? -1 : i;
    if (sel !== i) sfxSelect(game, number);
    refreshMerge(game);
  } else if (pairMatches(target.op, other, number, target.T)) {
    joinPair(game, sel, i);
  } else {
    refusePair(game, sel, i);
  }
}

function joinPair(game: AnimalCalcGame, first: number, second: number): void {
  const { merge } = game;
  game.locked = true;
  raiseStreak(game);
  showStreak(game);
  for (const bubble of bubbles(game, first, second)) {
    burst(game, bubble);
    bubble.classList.add('gone');
  }
  sfxPop(game);
  sfxOk(game);
  record(game, merge.target.op, merge.wrong === 0);

  const goOn = (): void => {
    merge.merges++;
    if (merge.merges >= game.total) {
      finishRound(game, `merge:${game.save.mergeOp}`, calcAccentColor);
      return;
    }
    for (const cell of [first, second]) {
      merge.board[cell] = decoy(game);
      merge.fresh.add(cell);
    }
    placePair(game, [first, second]);
    refreshMerge(game);
    game.locked = false;
  };
  later(game, goOn, rightTime);
}

function refusePair(game: AnimalCalcGame, first: number, second: number): void {
  const { merge } = game;
  game.locked = true;
  game.mistakes++;
  merge.wrong++;
  game.streak = 0;
  merge.sel = -1;
  sfxBad(game);
  for (const bubble of bubbles(game, first, second)) bubble.classList.add('wrong');

  const goOn = (): void => {
    const { board, target } = merge;
    if (merge.wrong >= wrongBeforeHint) merge.hint = findPair(board, target.op, target.T) ?? merge.hint;
    refreshMerge(game);
    game.locked = false;
  };
  later(game, goOn, wrongTime);
}

function bubbles({ page }: AnimalCalcGame, ...places: number[]): Element[] {
  return places.flatMap(place => page.querySelector(`.ac-bubbles [data-i="${place}"]`) ?? []);
}
