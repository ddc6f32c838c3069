// A round of questions in one operation.
import { htmlText } from '../base/htmlText';
import { burst, hop } from './effects';
import type { AnimalCalcGame } from './game';
import { type CalcOp, calcOpColors } from './operations';
import { writePage } from './page';
import { dotsHtml, equation, playTop, showStreak } from './parts';
import { pickSpecies } from './pictures';
import { raiseStreak, record, tierOf } from './progress';
import { type CalcQuestion, makeQuestion } from './questions';
import { finishRound } from './result';
import { later, show } from './screens';
import { sfxBad, sfxOk } from './sounds';
import { countUp, fitStage, stage } from './stage';

/** Draws after which the same question may come twice in a row. */
const mostDraws = 7;
/** Wrong answers to one question after which the animals are counted for the child. */
const wrongBeforeHelp = 2;

/** Milliseconds: until a right answer is shown, until help comes, and from the end of counting to the next question. */
const answerDelay = 450;
const helpDelay = 500;
const nextDelay = 350;

/**
 * Sets up the counters, then draws the first question before showing the screen, because
 * renderPlay writes nothing while there is no current question. Clearing cur also keeps the last
 * question of an earlier round out of the comparison in nextQuestion.
 */
export function startRound(game: AnimalCalcGame, op: CalcOp): void {
  game.total = game.cfg.questions;
  game.mistakes = 0;
  game.streak = 0;
  Object.assign(game.quiz, { op, qi: 0, cur: undefined });
  nextQuestion(game);
  game.retry = () => startRound(game, op);
  show(game, 'play');
}

function nextQuestion(game: AnimalCalcGame): void {
  const { quiz } = game;
  const previous = quiz.cur;
  // Draws until a or b differs from the previous question. If all seven draws repeat it, the last
  // one stands, so a tier with few questions cannot loop forever.
  for (let draw = 0; draw < mostDraws; draw++) {
    // The tier is looked up for each draw, so a change during the round takes hold with the next
    // question.
    quiz.cur = makeQuestion(Math.random, quiz.op, tierOf(game, quiz.op));
    if (quiz.cur.a !== previous?.a || quiz.cur.b !== previous.b) return;
  }
}

/**
 * Each rendering starts the question afresh: its wrong answers and typed digits are dropped and
 * input is unlocked. The lock set by pickRight ends here, when goOn shows the next question.
 */
export function renderPlay(game: AnimalCalcGame): void {
  const { cur, op, qi } = game.quiz;
  if (!cur) return;
  pickSpecies(game);
  Object.assign(game.quiz, { qMistakes: 0, typed: '' });
  game.locked = false;
  const choices = cur.choices.map(value => `<button data-act="pick" data-v="${value}">${value}</button>`);
  writePage(
    game,
    `<div class="ac-screen play">
      ${playTop(game)}
      <main class="ac-board">
        ${dotsHtml(game, qi)}
        <h1>${prompt(cur)}</h1>
        ${stage(game, { op, a: cur.a, b: cur.b, answered: false })}
        <p class="ac-equation">${questionEquation(cur, '<b>?</b>')}</p>
      </main>
      <div class="ac-choices">${choices.join('')}</div>
    </div>`,
    calcOpColors[op],
  );
  // Has to follow writePage, since it measures the stage element on the page. The scene it plans
  // for was stored by the call to stage above.
  fitStage(game);
}

function prompt({ a, b, op }: CalcQuestion): string {
  switch (op) {
    case 'count':
      return htmlText('Quantos bichinhos tem aqui?');
    case 'add':
      return htmlText('Quantos bichinhos ao todo?');
    case 'sub':
      return htmlText('Quantos bichinhos ficaram?');
    case 'mul':
      // One group needs the singular "grupo"; the text below has the plural.
      if (a === 1) return htmlText('Quantos bichinhos ao todo? (1 grupo de {b})', { b });
      return htmlText('Quantos bichinhos ao todo? ({a} grupos de {b})', { a, b });
    case 'div':
      return htmlText('Dividindo igualmente em {b} pratos, quantos em cada prato?', { b });
  }
}

function questionEquation({ a, b, op }: CalcQuestion, slot: string): string {
  return equation(op, String(a), String(b), slot);
}

/** The child types an answer, digit by digit. Gives what the digits so far are, if a choice begins like that. */
export function typeAnswer({ quiz }: AnimalCalcGame, digit: string): string {
  const begins = (typed: string): boolean => quiz.cur?.choices.some(value => `${value}`.startsWith(typed)) ?? false;
  // Tries the longer number first, then the new digit alone. With choices 12, 15, 7 and 9, typing
  // 1 then 2 gives "12", but 1 then 7 gives "7", as no choice begins with 17. A 3 gives an empty
  // string.
  quiz.typed = [quiz.typed + digit, digit].find(begins) ?? '';
  return quiz.typed;
}

/** A choice was pressed. */
export function pick(game: AnimalCalcGame, button: HTMLButtonElement): void {
  const { cur } = game.quiz;
  // Presses are ignored while a right answer is being shown or the animals are being counted as
  // help.
  if (game.locked || !cur) return;
  if (Number(button.dataset.v) === cur.answer) pickRight(game, cur, button);
  else pickWrong(game, button);
}

function pickRight(game: AnimalCalcGame, question: CalcQuestion, button: HTMLButtonElement): void {
  game.locked = true;
  raiseStreak(game);
  showStreak(game);
  button.classList.add('right');
  button.parentElement?.classList.add('answered');
  burst(game, button);
  sfxOk(game);
  // Counts as a success only without an earlier wrong answer to this question. It runs now and not
  // in the delayed step, which is dropped if the screen changes.
  record(game, question.op, game.quiz.qMistakes === 0);
  later(game, () => showAnswer(game, question), answerDelay);
}

/**
 * Keeps two counts: mistakes runs through the round and decides the stars, while qMistakes belongs
 * to this question and decides when help comes.
 */
function pickWrong(game: AnimalCalcGame, button: HTMLButtonElement): void {
  game.mistakes++;
  game.quiz.qMistakes++;
  game.streak = 0;
  showStreak(game);
  button.classList.add('wrong');
  button.disabled = true;
  sfxBad(game);
  // The first wrong answer leaves the other choices open. From the second on, input is locked
  // until countUp calls unlock.
  if (game.quiz.qMistakes < wrongBeforeHelp) return;
  game.locked = true;
  const unlock = (): void => {
    game.locked = false;
  };
  later(game, () => countUp(game, unlock), helpDelay);
}

function showAnswer(game: AnimalCalcGame, question: CalcQuestion): void {
  const { page } = game;
  const { a, answer, b, op } = question;
  const before = page.querySelector('.ac-stage');
  // Only division moves its animals for the answer: 12 on 3 plates becomes 4 on each, and the
  // first plate's 4 are counted. The new markup needs fitting again.
  if (op === 'div' && before) {
    before.outerHTML = stage(game, { op, a, b, answered: true });
    fitStage(game);
  }
  const line = page.querySelector('.ac-equation');
  if (line) line.innerHTML = questionEquation(question, `<b class="solved">${answer}</b>`);
  hop(page.querySelector('.ac-groups'));
  // Five counted animals take 5 × 300 + 500 = 2000 ms; with the delays before and after, the next
  // question comes 2800 ms after the press.
  countUp(game, () => later(game, () => goOn(game), nextDelay));
}

function goOn(game: AnimalCalcGame): void {
  const { quiz } = game;
  quiz.qi++;
  // qi starts at 0, so a round of 10 ends when it reaches 10.
  if (quiz.qi >= game.total) {
    finishRound(game, `${quiz.op}:${tierOf(game, quiz.op)}`, calcOpColors[quiz.op]);
    return;
  }
  nextQuestion(game);
  show(game, 'play');
}
