// A match of two sides on 64 squares, between two people or of one against the computer: whose move it is, how moves are
// taken back, and what the player's hand means on the board. Its games say what moves there are, and how they look.
import type { Vector3 } from 'three';
import { isRecord } from '../base/records';
import type { BoardSprite } from '../boardkit/boardSprite';
import { KeptMatch } from '../boardkit/keptMatch';
import { type AiLevel, noteLevel } from '../boardkit/prefs';
import { landingSquare, pressedSquare } from './pressedSquare';
import { figureOn, yawBehind } from './squareFigures';
import { squarePlace } from './squares';

interface DuelBoard<Move> {
  /** The piece on each square: negative for dark ones, 0 for none. */
  readonly b: Readonly<Record<number, number>>;
  /** The side to move: 1 light, −1 dark. */
  readonly turn: number;
  /** Every move played. */
  readonly history: readonly unknown[];
  legal(): readonly Move[];
  status(): { readonly over: boolean };
}

/** With so many moves, two of each side, a match counts also if it is given up. */
const leastMoves = 4;

/** More than any match can have, so that nobody waits for what only looks like one. */
const mostMoves = 9999;

export abstract class DuelMatch<Move extends { readonly from: number }> extends KeptMatch {
  abstract board: DuelBoard<Move>;
  /** Of this match, or of the next one. */
  abstract set: { readonly mode: '2p' | 'ai'; readonly level: AiLevel; readonly team: number };
  /** What the side to move may do. */
  legal: readonly Move[] = [];
  /** The selected piece's square, or −1. */
  selected = -1;
  /** A move is being shown. */
  busy = false;
  /** The computer is thinking. */
  aiPending = false;
  /** Seconds played. */
  matchTime = 0;
  /** The person's side against the computer; of two players the first. */
  humanSide = 1;

  /** Of the last question to the computer. Whatever makes its answer worthless counts on. */
  private aiId = 0;

  // What a game says of its moves.

  /** Plays a legal move, whoever has chosen it. */
  abstract play(move: Move): void;

  /** The side to move is asked for its move. */
  protected abstract nextTurn(): void;

  /** The board and the list of moves have the move from now on. */
  protected abstract book(move: Move): void;

  /** They lose the last one. */
  protected abstract takeBack(): void;

  /** Whether the computer's answer, or what was kept of a move, means this one. */
  protected abstract isMeant(move: Move, by: Partial<Move>): boolean;

  /** Puts new figures on the board as it is now, and nothing is selected. */
  protected abstract showPosition(): void;

  /** Where the selected piece can go. */
  protected abstract targets(): readonly number[];

  // The match.

  startMatch(): void {
    const { mode, team } = this.set;
    this.setUp(mode === '2p' ? 1 : team || (Math.random() < 0.5 ? 1 : -1));
    this.showMatch();
    this.snd('chess_start', 'portal');
    this.nextTurn();
  }

  /** A match from its beginning, before anybody sees it. */
  setUp(humanSide: number): void {
    this.matchTime = 0;
    this.humanSide = humanSide;
  }

  protected override showMatch(): void {
    this.dropSteps();
    this.showPosition();
    if (this.set.mode === 'ai') noteLevel(this.set.level);
    super.showMatch();
    this.faceSide(this.humanSide);
  }

  protected override isDecided(): boolean {
    return this.board.status().over;
  }

  /** Whether the match counts for records, statistics and achievements: not if it is given up at its very beginning. */
  protected wasPlayed(): boolean {
    return this.board.history.length >= leastMoves || this.isDecided();
  }

  isHuman(side: number): boolean {
    return this.set.mode === '2p' || side === this.humanSide;
  }

  /** Takes back the last move; against the computer also its answer. */
  undo(): void {
    if (this.busy || this.overlay || this.phase !== 'play') return;
    const { history, turn } = this.board;
    this.dropQuestion();
    const count = this.set.mode === 'ai' && this.isHuman(turn) ? 2 : 1;
    for (let i = 0; i < count && history.length > 0; i++) this.takeBack();
    if (history.length > 0) this.keep(false);
    else this.close();
    this.tellNothing();
    this.showPosition();
    this.nextTurn();
  }

  /** Plays the moves that were kept anew, so that none can break the rules. False where one does, and for none at all. */
  replay(moves: unknown): boolean {
    if (!Array.isArray(moves) || moves.length === 0 || moves.length > mostMoves) return false;
    return moves.every(kept => {
      const move = isRecord(kept) && this.board.legal().find(legal => this.isMeant(legal, kept as Partial<Move>));
      if (move) this.book(move);
      return move;
    });
  }

  /** Turns the camera behind a side. */
  protected faceSide(side: number): void {
    this.aim(yawBehind(this, side));
  }

  /** Nothing that a match has begun goes on. */
  protected dropSteps(): void {
    this.waits.length = 0;
    this.busy = false;
    this.dropQuestion();
  }

  // The computer.

  /** Plays what the computer answers, if it is still asked for then. It takes no less than these seconds. */
  protected playAnswer(answer: Promise<Partial<Move> | null>, least: number): void {
    this.aiPending = true;
    const id = ++this.aiId;
    const asked = performance.now();
    void answer.then(reply => {
      const rest = least - (performance.now() - asked) / 1000;
      this.after(Math.max(0, rest), () => {
        if (id !== this.aiId || this.phase !== 'play') return;
        this.aiPending = false;
        const move = reply && this.legal.find(legal => this.isMeant(legal, reply));
        if (move) this.play(move);
      });
    });
  }

  /** An answer that is still under way counts no more. */
  protected dropQuestion(): void {
    this.aiId++;
    this.aiPending = false;
  }

  // The player's hand on the board.

  protected override canClick(): boolean {
    return super.canClick() && !this.busy && !this.aiPending && this.isHuman(this.board.turn);
  }

  protected override hoverAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = this.pickedSquare(floor, sprite);
    return this.canMove(square) || this.isTarget(square) ? squarePlace(this.cfg, square) : undefined;
  }

  protected override figureAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): BoardSprite | undefined {
    const square = this.pickedSquare(floor, sprite);
    const piece = this.board.b[square];
    return piece && this.isHuman(Math.sign(piece)) ? figureOn(this, square) : undefined;
  }

  protected override landingAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = landingSquare(this.cfg, floor, sprite, target => this.isTarget(target));
    return square < 0 ? undefined : squarePlace(this.cfg, square);
  }

  /** The selected piece's targets, and whatever else could be selected. */
  protected override keyPlaces(): readonly Vector3[] {
    const squares = new Set([...this.legal.map(({ from }) => from), ...this.targets()]);
    return [...squares].map(square => squarePlace(this.cfg, square));
  }

  /** The square that the player means; −1 for none. */
  protected pickedSquare(floor: Vector3 | undefined, sprite: BoardSprite | undefined): number {
    const isTarget = (square: number): boolean => this.isTarget(square);
    return pressedSquare(this.cfg, floor, sprite, isTarget, square => this.canMove(square));
  }

  protected isTarget(square: number): boolean {
    return this.targets().includes(square);
  }

  protected canMove(square: number): boolean {
    return this.canClick() && this.legal.some(({ from }) => from === square);
  }
}
