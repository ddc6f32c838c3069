// Asks the computer for its move: in a worker, so that the picture goes on, or on this thread where there is none.

/** Milliseconds in which the page can show that the computer thinks, before the search holds it up. */
const pageTime = 30;

export interface AiAnswer<Move> {
  readonly id: number;
  readonly move: Move | null;
}

interface Pending<Question, Move> {
  readonly question: Question;
  readonly answer: (move: Move | null) => void;
}

export class AiDesk<Question extends object, Move> {
  private readonly start: () => Worker;
  private readonly think: (question: Question) => Move | null;
  private readonly pending = new Map<number, Pending<Question, Move>>();
  private lastId = 0;
  /** Not there before the first question, and null once there can be none. */
  private worker: Worker | null | undefined;

  /** `think` is what the worker does, too. */
  constructor(start: () => Worker, think: (question: Question) => Move | null) {
    this.start = start;
    this.think = think;
  }

  /** Starts the worker, so that the first question finds it ready. */
  open(): void {
    if (this.worker !== undefined) return;
    try {
      const worker = this.start();
      worker.onmessage = ({ data }: MessageEvent<AiAnswer<Move>>) => this.settle(data.id, data.move);
      worker.onerror = event => this.giveUp(event);
      worker.onmessageerror = event => this.giveUp(event);
      this.worker = worker;
    } catch (error) {
      this.giveUp(error);
    }
  }

  /** Every question gets one answer; null when there is no move. Who has asked sees whether he still wants it. */
  ask(question: Question): Promise<Move | null> {
    this.open();
    return new Promise(answer => {
      const id = ++this.lastId;
      this.pending.set(id, { question, answer });
      if (this.worker) this.worker.postMessage({ id, ...question });
      else this.thinkHere(id);
    });
  }

  /** Ends the worker. What was asked before is never answered. */
  close(): void {
    this.worker?.terminate();
    this.worker = null;
    this.pending.clear();
  }

  /** A worker that has failed answers nothing more. */
  private giveUp(cause: unknown): void {
    console.warn('[board] the computer thinks on the page’s own thread:', cause);
    this.worker?.terminate();
    this.worker = null;
    for (const id of this.pending.keys()) this.thinkHere(id);
  }

  private thinkHere(id: number): void {
    setTimeout(() => {
      const asked = this.pending.get(id);
      if (asked) this.settle(id, this.tryToThink(asked.question));
    }, pageTime);
  }

  /** What made the worker fail may fail here, too; who has asked must not wait for ever. */
  private tryToThink(question: Question): Move | null {
    try {
      return this.think(question);
    } catch (error) {
      console.warn('[board] the computer finds no move:', error);
      return null;
    }
  }

  private settle(id: number, move: Move | null): void {
    const asked = this.pending.get(id);
    this.pending.delete(id);
    asked?.answer(move);
  }
}

/** The worker's side: answers each question in its order. */
export function answerQuestions<Question, Move>(think: (question: Question) => Move | null): void {
  self.onmessage = ({ data }: MessageEvent<Question & { readonly id: number }>) => {
    const answer: AiAnswer<Move> = { id: data.id, move: think(data) };
    self.postMessage(answer);
  };
}
