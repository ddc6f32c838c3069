// The app's one record: all that its files know of the running app.
import type { GamePage } from '../gamekit/layer';
import type { Tone } from '../gamekit/tones';
import type { EngineHooks } from '../module';
import type { Calculator } from './calculator';
import type { CalcMergeOp, CalcOp } from './operations';
import type { CalcQuestion } from './questions';
import type { CalcSave } from './save';
import type { StageScene } from './stagePlan';

/** A quiz question, the merge game, the end of a round, or the calculator; each leads back home. */
export type ScreenName = 'home' | 'play' | 'merge' | 'result' | 'free';

export interface CalcOptions {
  /** Questions in a quiz round, and pairs in a merge round. */
  readonly questions: number;
  /** A full-screen ad follows every so many rounds; 0 for never. */
  readonly adEvery: number;
  /** The tier in which a new child starts. */
  readonly level: number;
}

export interface QuizState {
  op: CalcOp;
  cur: CalcQuestion | undefined;
  /** Index of the question in its round. */
  qi: number;
  /** Wrong answers to this question. */
  qMistakes: number;
  /** The digits of an answer that the child is typing. */
  typed: string;
}

export interface MergeState {
  board: number[];
  target: { readonly op: CalcMergeOp; readonly T: number };
  /** The chosen bubble; −1 for none. */
  sel: number;
  /** Wrong pairs since the target was set. */
  wrong: number;
  /** Two bubbles that close the target, shown to a child that is stuck. */
  hint: readonly number[];
  /** Bubbles that have not been seen yet. */
  readonly fresh: Set<number>;
  /** Pairs closed. */
  merges: number;
}

export interface AnimalCalcGame {
  readonly host: EngineHooks;
  readonly cfg: CalcOptions;
  save: CalcSave;

  readonly layer: GamePage;
  /** The app's element, and the part of it that each screen fills anew. */
  readonly el: HTMLElement;
  readonly page: HTMLElement;
  /** Ends every listener of the app. */
  readonly signal: AbortSignal;
  /** The delayed steps of the current screen. */
  readonly timers: Set<ReturnType<typeof setTimeout>>;
  readonly play: (tone: Tone) => void;

  scr: ScreenName;
  /** How each screen is drawn. */
  readonly screens: Readonly<Record<ScreenName, (game: AnimalCalcGame) => void>>;
  /** Input is ignored while an answer is shown. */
  locked: boolean;
  /** The two animals on the stage, and what they show there. */
  sp: readonly [string, string];
  scene: StageScene | undefined;

  // The round, of either game.
  total: number;
  mistakes: number;
  /** Right answers in a row. */
  streak: number;
  /** Starts the same again. */
  retry: () => void;
  resultColor: string;

  readonly quiz: QuizState;
  readonly merge: MergeState;
  calc: Calculator;
}
