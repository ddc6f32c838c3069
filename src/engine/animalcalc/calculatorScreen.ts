// The free calculator's screen, and its keys.
import { htmlText } from '../base/htmlText';
import { translate } from '../base/language';
import {
  type CalcRefusal,
  type Calculator,
  calcScene,
  chooseOperation,
  eraseDigit,
  evaluate,
  type NoScene,
  newCalculator,
  typeDigit,
} from './calculator';
import { burst, toast } from './effects';
import type { AnimalCalcGame } from './game';
import { calcIcon } from './icons';
import { type CalcMergeOp, calcOpColors, calcOpLabels, calcOpSymbols, isCalcMergeOp } from './operations';
import { writePage } from './page';
import { backButton, hero } from './parts';
import { pickSpecies } from './pictures';
import { clearTimers, later, show } from './screens';
import { sfxBad, sfxKey, sfxOk, sfxOp } from './sounds';
import { countUp, fitStage, stage } from './stage';

/** Milliseconds for which a result is looked at before it is counted. */
const countDelay = 1800;

const keyRows: readonly (readonly string[])[] = [
  ['c', 'bs', 'op:div', 'op:mul'],
  ['7', '8', '9', 'op:sub'],
  ['4', '5', '6', 'op:add'],
  ['1', '2', '3', 'eq'],
  ['0'],
];

const refusals: Readonly<Record<CalcRefusal, string>> = {
  byZero: 'Não dá para dividir por zero!',
  tooLarge: 'Números grandes demais para os bichos!',
};

export function openCalculator(game: AnimalCalcGame): void {
  game.calc = newCalculator();
  pickSpecies(game);
  show(game, 'free');
}

export function renderCalc(game: AnimalCalcGame): void {
  const { calc } = game;
  const { last } = calc;
  const left = last?.rest
    ? `<small>${last.rest === 1 ? htmlText('sobra 1') : htmlText('sobram {n}', { n: last.rest })}</small>`
    : '';
  writePage(
    game,
    `<div class="ac-screen free">
      ${hero(backButton(), true)}
      <main class="ac-board">
        <p class="ac-expression">${expression(calc)}</p>
        <output class="ac-display" style="--digits: ${calc.cur.length}">${signed(calc.cur)}${left}</output>
        ${stageHtml(game)}
      </main>
      <div class="ac-keys">${keyRows.map(row => row.map(keyHtml).join('')).join('')}</div>
    </div>`,
    calcOpColors.count,
  );
  fitStage(game);
}

function expression({ last, pending }: Calculator): string {
  if (last) return `${signed(last.a)} ${calcOpSymbols[last.op]} ${signed(last.b)} =`;
  return pending ? `${signed(pending.acc)} ${calcOpSymbols[pending.op]}` : '\u00a0';
}

/** With the same minus sign as everywhere. */
function signed(number: string | number): string {
  return String(number).replace('-', calcOpSymbols.sub);
}

function stageHtml(game: AnimalCalcGame): string {
  const scene = calcScene(game.calc);
  if (typeof scene === 'string') return `<p class="ac-no-scene">${whyHtml(scene, game.calc)}</p>`;
  return scene ? stage(game, scene) : '<div class="ac-stage"></div>';
}

function whyHtml(why: NoScene, { last }: Calculator): string {
  if (why === 'tooMany') return htmlText('Números grandes demais para os bichos!');
  if (why === 'belowZero' || !last) return htmlText('Abaixo de zero não há bichinhos!');
  const { b, res } = last;
  if (res === -1) return htmlText('Falta 1 bichinho para tirar {b}!', { b });
  return htmlText('Faltam {n} bichinhos para tirar {b}!', { n: -res, b });
}

function keyHtml(key: string, column: number): string {
  const op = operationOf(key);
  const button = (look: string, sign: string, label = sign): string => {
    return `<button data-act="key" data-k="${key}" class="${look}" aria-label="${label}"${op ? ` style="--op: ${calcOpColors[op]}"` : ''}>${sign}</button>`;
  };
  if (op) return button('op', calcOpSymbols[op], htmlText(calcOpLabels[op]));
  if (key === 'c') return button('clear', 'C');
  if (key === 'bs') return button('erase', calcIcon('del'), '⌫');
  if (key === 'eq') return button('equals', '=');
  return button(key === '0' ? 'digit wide' : `digit look${column}`, key);
}

function operationOf(key: string): CalcMergeOp | undefined {
  const op = key.slice(key.indexOf(':') + 1);
  return isCalcMergeOp(op) ? op : undefined;
}

export function calcKey(game: AnimalCalcGame, key: string): void {
  const { calc } = game;
  if (key === 'eq') {
    // Pressed twice, it lets the animals be counted.
    if (calc.pending) showResult(game);
    return;
  }
  clearTimers(game);
  const op = operationOf(key);
  if (op) {
    const refusal = chooseOperation(calc, op);
    if (refusal) refuse(game, refusal);
    else sfxOp(game);
  } else if (key === 'c') {
    game.calc = newCalculator();
    pickSpecies(game);
  } else if (key === 'bs') {
    eraseDigit(calc);
  } else {
    if (!calc.pending && calc.fresh) pickSpecies(game);
    typeDigit(calc, key);
    sfxKey(game, Number(key));
  }
  renderCalc(game);
}

function showResult(game: AnimalCalcGame): void {
  clearTimers(game);
  const refusal = evaluate(game.calc);
  if (refusal) {
    refuse(game, refusal);
    return;
  }
  renderCalc(game);
  sfxOk(game);
  const display = game.page.querySelector('.ac-display');
  if (display) burst(game, display);
  if (typeof calcScene(game.calc) === 'object') later(game, () => countUp(game, () => {}), countDelay);
}

function refuse(game: AnimalCalcGame, refusal: CalcRefusal): void {
  sfxBad(game);
  toast(game, translate(refusals[refusal]));
}
