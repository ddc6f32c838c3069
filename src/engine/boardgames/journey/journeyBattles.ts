// The battles of the journey: the player's turns and the enemy's, and their end. Tricks, cards, the HUD and the puzzles on
// the way stand in files of their own.
import { pick } from '../../base/chance';
import { translate } from '../../base/language';
import { askBoardAi, type VariantAnswer } from '../ai/boardAi';
import type { Puzzle } from '../puzzles/puzzleList';
import { figureOn, yawBehind } from '../squareFigures';
import { kinds, pieceKind } from '../variant/pieces';
import type { VariantMove } from '../variant/variantBoard';
import { JourneyBoardMatch } from '../variant/variantMatch';
import { drawBattle, loseBattle, winBattle } from './battleCards';
import { renderBattleHud } from './battleHud';
import { birthSquares, dropCaught, moveUnits, setUpBattle, type UnitPlaces } from './battleRules';
import { type ActiveTrick, markTrick, onTrickSquare, type UndoEntry } from './battleTricks';
import { type JourneyStop, journeyFile } from './journeyData';
import { type ArmyUnit, type JourneyOffer, type JourneyRun, saveJourneyRun, veteranXp } from './journeyRun';
import { tellPiece } from './pieceLine';
import { judgePuzzleMove, startPuzzle } from './puzzleStop';

/** `home`: the card before a journey; `map`: the trail; `walk`: on the way to the next stop. */
export type JourneyMode = 'home' | 'map' | 'walk' | 'battle' | 'puzzle';

/** Milliseconds: a reply that comes at once looks like a fault. */
const leastThought = 500;
/** Seconds between the last move and the card. */
const beforeCard = 1;

const bornColor = '#c08850';

export abstract class JourneyBattles extends JourneyBoardMatch {
  run: JourneyRun | undefined;
  mode: JourneyMode = 'home';
  /** Where the player fights, or solves a puzzle. */
  stop: JourneyStop | undefined;

  unitAt: UnitPlaces = new Map();
  /** The ids of the units that have come to the battle. */
  deployed: readonly number[] = [];
  /** The army as it was: a lost battle changes nothing in it. */
  armyBefore: readonly ArmyUnit[] = [];
  /** Moves that the enemy has made. */
  enemyTurns = 0;
  trick: ActiveTrick = '';
  /** Where a click does what the active trick is for. */
  trickSquares: ReadonlySet<number> = new Set();
  tunnelFrom = -1;
  /** After this move the player has another one. */
  extraMove = false;
  readonly undoStack: UndoEntry[] = [];
  /** The piece that the player is told of, with its side's sign; 0 for none. */
  toldPiece = 0;
  /** Seconds played. */
  battleTime = 0;

  puzzle: Puzzle | undefined;
  puzzleTries = 0;
  /** 0 before the first move, 1 after dark's reply. */
  puzzleStep = 0;

  /** The enemy is thinking, or moves. */
  aiPending = false;
  /** Rises whenever answers and steps that are still to come are no longer wanted. */
  aiId = 0;
  /** What follows the last move, once everybody has seen it. */
  private ending: (() => void) | undefined;

  // What the way between the battles brings.

  /** Back to the trail, where pending rewards and the run's end open by themselves. */
  abstract enterMap(): void;
  /** The stop is done: on to the next one. */
  abstract completeStop(): void;
  abstract showRunEnd(): void;
  /** The army, over the card that is open; `back` leads there again. */
  abstract showArmy(back: () => void): void;
  /** The line with hero, hearts, crumbs and cheeses, as markup. */
  abstract topBar(): string;
  abstract gain(offer: JourneyOffer): void;
  /** Takes the figures of the trail away. */
  abstract clearMap(): void;

  override idle(): void {
    this.dropQuestion();
    super.idle();
  }

  protected override tick(dt: number): void {
    super.tick(dt);
    if (this.isFighting && !this.overlay) this.battleTime += dt;
  }

  /** The battle is undecided. A battle ends once, whatever comes later. */
  get isFighting(): boolean {
    return this.mode === 'battle' && this.phase === 'play';
  }

  /** Whatever is still under way counts no more. */
  dropQuestion(): void {
    this.aiId++;
    this.aiPending = false;
    this.ending = undefined;
  }

  /** Runs the step after so many seconds, if it is still wanted by then. */
  soon(seconds: number, step: () => void): void {
    const { aiId } = this;
    this.after(seconds, () => {
      if (aiId === this.aiId) step();
    });
  }

  // The beginning.

  /** The battle at the run's next stop; a second try has the army as it was before the first. */
  startBattle(retry = false): void {
    const { run } = this;
    const stop = run && journeyFile?.stops[run.stop];
    if (!run || !stop) return;
    if (retry) run.army = structuredClone([...this.armyBefore]);
    else this.armyBefore = structuredClone(run.army);
    run.inBattle = true;
    saveJourneyRun(run);
    const battle = setUpBattle(run, stop);
    if (!retry && run.cheeses.includes('gouda')) this.gain({ kind: 'trick', id: 'trap' });

    this.unitAt = battle.unitAt;
    this.deployed = battle.deployed;
    this.enemyTurns = this.battleTime = 0;
    this.extraMove = false;
    this.undoStack.length = 0;
    this.fog = stop.rules?.fog === true;
    const { scale, sheet, tint } = stop;
    this.darkKing = stop.kind === 'boss' ? { sheet, scale, tint, badge: '👑' } : {};
    this.openBoard('battle', stop, battle.board);
    this.snd('chess_start', 'portal');
    if (stop.kind === 'boss') this.banner(`👑 ${translate(stop.npc)}`, translate('Chefe!'), '#ffd23f');
  }

  /** Shows a position, with the player to move. */
  openBoard(mode: 'battle' | 'puzzle', stop: JourneyStop, board: JourneyBattles['board']): void {
    const { cfg, host } = this;
    this.closeOverlay();
    this.dropQuestion();
    this.clearMap();
    this.mode = mode;
    this.stop = stop;
    this.board = board;
    this.lastMove = undefined;
    this.toldPiece = 0;
    this.phase = 'play';
    this.syncSprites();
    this.look.copy(this.boardCenter());
    this.showHeight(cfg.zoom);
    this.lookDown(cfg.elevation);
    // Also a locked board is seen from the player's side.
    this.yawWant = this.near(yawBehind(this, 1), host.cam.yaw);
    this.hud.classList.remove('hidden');
    this.beginTurn();
  }

  /** The player may move, or choose anew what to do. */
  beginTurn(): void {
    this.trick = '';
    this.trickSquares = new Set();
    this.tunnelFrom = this.selected = -1;
    this.legal = this.board.legal();
    this.refresh();
  }

  refresh(): void {
    this.refreshMarks();
    renderBattleHud(this);
  }

  // The player's turn.

  override humanTurn(): boolean {
    const isInGame = this.mode === 'battle' || this.mode === 'puzzle';
    return isInGame && this.phase === 'play' && this.board.turn > 0 && !this.aiPending;
  }

  protected override chooseMove(move: VariantMove): void {
    if (this.mode === 'puzzle') {
      judgePuzzleMove(this, move);
      return;
    }
    const { enemyTurns, extraMove, run, unitAt } = this;
    if (!run || !this.isFighting) return;
    this.undoStack.push({ unitAt: new Map(unitAt), army: structuredClone(run.army), enemyTurns, extraMove });
    this.showTurn(move, () => this.afterOwnMove());
  }

  private afterOwnMove(): void {
    if (!this.extraMove) {
      this.enemyTurn();
      return;
    }
    this.extraMove = false;
    this.board.turn = 1;
    this.beginTurn();
    if (this.legal.length > 0) this.tell(translate('Mais um lance!'), '#ffe27a');
    else this.endIfOver(true);
  }

  /** Makes a move of either side. What it decides is booked before anybody sees it. */
  private showTurn(move: VariantMove, next: () => void): void {
    const { run } = this;
    if (!run) return;
    const taker = moveUnits(run, this.unitAt, move);
    if (taker) this.xp(taker, move.from);
    this.animateMove(move, () => {
      if (this.isFighting) next();
      else this.showEnding();
    });
    dropCaught(this.unitAt, move);
    renderBattleHud(this);
    this.endIfOver();
  }

  /** The unit on this square has taken a piece. */
  private xp(unit: ArmyUnit, square: number): void {
    unit.xp++;
    if (unit.xp !== veteranXp) return;
    const nome = translate(pieceKind(unit.type)?.name ?? '');
    this.host.toast(translate('{nome} virou veterano! ⭐', { nome }), '#ffe27a');
    this.host.achieve('journey_veterans');
    figureOn(this, square)?.setBadge('⭐');
  }

  override badgeOf(square: number, code: number): string | undefined {
    const id = code > 0 ? this.unitAt.get(square) : undefined;
    const unit = this.run?.army.find(candidate => candidate.id === id);
    return unit && unit.xp >= veteranXp ? '⭐' : super.badgeOf(square, code);
  }

  // The enemy's turn.

  private enemyTurn(): void {
    const { ai = 'medium', pers = 'normal' } = this.stop ?? {};
    this.dropQuestion();
    this.aiPending = true;
    this.refresh();
    const { aiId } = this;
    const asked = performance.now();
    void askBoardAi({ kind: 'journey', board: this.board.serialize(), level: ai, pers }).then(answer => {
      const rest = leastThought - (performance.now() - asked);
      if (aiId === this.aiId) this.soon(Math.max(0, rest) / 1000, () => this.onEnemyMove(answer));
    });
  }

  private onEnemyMove(answer: VariantAnswer | null): void {
    if (!this.isFighting) return;
    const legal = this.board.legal();
    const move = legal.find(({ from, shoot = false, swap = false, to }) => {
      return from === answer?.from && to === answer.to && shoot === answer.shoot && swap === answer.swap;
    });
    const played = move ?? legal[0];
    if (!played) {
      this.endIfOver(true);
      return;
    }
    // Whoever meets a piece for the first time learns what has just happened.
    if (this.sees(played.from) || this.sees(played.to)) tellPiece(this, played.piece);
    this.showTurn(played, () => this.afterEnemyMove());
  }

  private afterEnemyMove(): void {
    const { spawn } = this.stop?.rules ?? {};
    this.aiPending = false;
    this.enemyTurns++;
    if (spawn && this.enemyTurns % spawn === 0) this.spawnPawn();
    this.beginTurn();
    if (this.legal.length === 0) {
      this.endIfOver(true);
    } else if (this.board.inCheck()) {
      this.tell(translate('Xeque!'), '#ff6b6b');
      this.snd('chess_check', 'deny');
    }
  }

  private spawnPawn(): void {
    const square = pick(birthSquares(this.board));
    if (square === undefined) return;
    this.board.b[square] = -kinds.pawn;
    this.makeSprite(square, -kinds.pawn);
    this.applyFog();
    this.burstAt(this.pos(square), 0.4, bornColor, 22);
    this.snd('chess_promote', 'crystal', { pitch: 0.7 });
    this.host.toast(translate('Nasceu um filhote de barata!'), bornColor);
  }

  // The end.

  /** Ends a battle that is decided. `forced`: the side to move has no move, and loses by that. */
  endIfOver(forced = false): boolean {
    if (!this.isFighting) return false;
    const { over, result, winner } = this.board.status();
    if (!over && !forced) return false;
    const victor = forced ? -this.board.turn : winner;
    this.closeBattle();
    const showCard = victor > 0 ? winBattle(this) : victor < 0 ? loseBattle(this) : drawBattle(this);
    this.ending = () => {
      if (result === 'mate') this.tellMate();
      renderBattleHud(this);
      this.soon(beforeCard, showCard);
    };
    if (!this.busy) this.showEnding();
    return true;
  }

  /** The player flees, which costs him a heart. */
  giveUp(): void {
    if (!this.isFighting) return;
    this.closeBattle();
    const showCard = loseBattle(this, true);
    renderBattleHud(this);
    showCard();
  }

  private closeBattle(): void {
    this.phase = 'over';
    if (this.run) delete this.run.inBattle;
    this.dropQuestion();
    this.closeConfirm();
    this.selected = -1;
    this.clearMarks();
  }

  private showEnding(): void {
    const { ending } = this;
    this.ending = undefined;
    ending?.();
  }

  // Tricks.

  protected override onSquare(square: number): boolean {
    return onTrickSquare(this, square);
  }

  protected override lookAt(square: number): void {
    if (this.sees(square)) tellPiece(this, this.board.b[square] ?? 0);
  }

  protected override trickHover(square: number): boolean {
    return this.trickSquares.has(square);
  }

  protected override extraMarks(): void {
    markTrick(this);
  }

  /** The puzzle at the run's next stop. */
  startPuzzle(): void {
    startPuzzle(this);
  }
}
