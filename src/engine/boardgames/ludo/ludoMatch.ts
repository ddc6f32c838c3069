// A match of ludo: who rolls, what the roll allows, and how the mice walk, capture and come home.
import { randomInt } from '../../base/chance';
import { translate } from '../../base/language';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { BoardConfig } from '../../boardkit/config';
import type { KeptRecord } from '../../boardkit/keptMatch';
import { boardPrefs, noteLevel, playerDisplayName } from '../../boardkit/prefs';
import { takeRestart } from '../../gamekit/restart';
import type { EngineHooks } from '../../module';
import { countMatch } from '../countMatch';
import { ludoRecord, restoreLudo } from './keptLudo';
import { chooseLudoMove } from './ludoChoice';
import { LudoHand, pieceReach } from './ludoHand';
import { LudoHud } from './ludoHud';
import { openResult, openSetup } from './ludoScreens';
import { loadSettings } from './ludoSetup';
import type { LudoMove } from './ludoState';
import { atHome, ludoSeat } from './ludoTrack';

/** The die's size while it is looked at. Pieces that are home stand around it. */
const largeDie = 1.7;

/** So many times faster than with people time passes while a computer plays, and again when somebody is in a hurry. */
const computerPace = 2;
const hurriedPace = 3;

/** A turn as it is kept: from before its roll, or before what the roll is used for. */
export interface TurnUnderway {
  readonly turn: number;
  /** Those that came before this roll. */
  readonly sixes: number;
  /** The value rolled; 0 before the roll. */
  readonly die: number;
}

/** What a seat has rolled last, and whether it could use it. */
export interface LastRoll {
  readonly die: number;
  readonly isUsed: boolean;
}

export class LudoMatch extends LudoHand {
  /** The value rolled; 0 before the roll. */
  die = 0;
  /** Seconds. */
  matchTime = 0;
  underway: TurnUnderway = { turn: 0, sixes: 0, die: 0 };
  /** By seat. Who has looked away sees what the others did. */
  readonly lastRolls: (LastRoll | undefined)[] = [];

  private readonly bar: LudoHud;
  private time = 0;
  /** The player has pressed the board while others played. */
  private isHurried = false;

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super(cfg, host);
    this.bar = new LudoHud(this);
    this.on(window, 'resize', () => this.faceBoard());
  }

  // What the engine calls.

  override begin(): void {
    super.begin();
    if (takeRestart('ludo')) this.startMatch();
    else this.showFirst();
  }

  override idle(): void {
    super.idle();
    this.dropSteps();
    this.syncSprites();
    this.dice.root.visible = false;
    this.look.copy(this.middle);
  }

  protected override tick(dt: number): void {
    if (this.phase !== 'play' || this.overlay) return;
    this.matchTime += dt;
    this.bar.showTime(this.matchTime);
  }

  protected override redraw(): void {
    this.renderHud();
    if (this.phase === 'play') this.refreshMarks();
  }

  protected override runWaits(dt: number): void {
    super.runWaits(dt * this.waitPace);
  }

  protected override runTweens(dt: number): void {
    super.runTweens(dt * this.pace);
  }

  private get pace(): number {
    if (this.phase !== 'play' || this.isPerson()) return 1;
    return computerPace * (this.isHurried ? hurriedPace : 1);
  }

  /** Pieces that walk know of the player's haste by themselves. */
  private get waitPace(): number {
    return this.pace > 1 ? this.pace * this.haste : 1;
  }

  protected override hurry(): void {
    this.isHurried = !this.isPerson();
  }

  protected override visual(dt: number): void {
    this.time += dt;
    const isAwaited = this.phase === 'play' && this.state === 'roll';
    this.dice.size = this.state === 'roll' || this.state === 'rolling' ? largeDie : 1;
    if (this.dice.update(dt * this.waitPace, isAwaited)) this.rolled();
    const hop = Math.abs(Math.sin(6 * this.time));
    if (this.phase === 'over') {
      for (const view of this.views[this.winner] ?? []) {
        view.play('fight');
        view.hop = 0.4 * hop;
      }
    } else if (this.isPerson()) {
      // Whoever can go is eager to.
      for (const choice of this.choices) {
        const view = this.viewOf(choice);
        if (view) view.hop = 0.18 * hop;
      }
    }
  }

  // The match.

  startMatch(): void {
    this.game = this.newGame();
    this.matchTime = 0;
    this.showMatch();
    this.snd('chess_start', 'portal');
    this.turnStart();
  }

  protected override showMatch(): void {
    this.dropSteps();
    this.die = 0;
    this.state = 'roll';
    this.lastRolls.length = 0;
    this.syncSprites();
    if (this.setup.seats.includes('ai')) noteLevel(this.setup.level);
    super.showMatch();
    this.dice.root.visible = true;
    this.faceBoard();
  }

  roll(): void {
    if (this.phase === 'play' && this.state === 'roll') this.cast(this.throwDie());
  }

  private cast(die: number): void {
    const { sixes, turn } = this.game;
    this.state = 'rolling';
    this.tellNothing();
    this.die = die;
    this.keepTurn({ turn, sixes, die });
    this.dice.roll(die);
    this.snd('ludo_roll', 'toggle');
    this.renderHud();
  }

  // The match as it is kept.

  private keepTurn(underway: TurnUnderway): void {
    this.underway = underway;
    this.keep(this.isPerson() || !this.setup.seats.includes('human'));
  }

  protected override record(): object {
    return ludoRecord(this);
  }

  protected override restore(kept: KeptRecord): boolean {
    return restoreLudo(this, kept);
  }

  /** The seat that has won; −1 before the end. */
  get winner(): number {
    return this.game.pos.findIndex((_, seat) => this.game.done(seat));
  }

  protected override isDecided(): boolean {
    return this.winner >= 0;
  }

  override goOn(): void {
    if (this.isDecided()) this.finish();
    else if (this.underway.die > 0) this.cast(this.underway.die);
    else this.turnStart();
  }

  override showNew(): void {
    this.dropSteps();
    this.setup = loadSettings();
    super.showNew();
  }

  // Moves.

  /** Moves a piece as the roll allows it. */
  move(option: LudoMove): void {
    const view = this.viewOf(option);
    const { game } = this;
    if (this.phase !== 'play' || this.state !== 'choose' || !view) return;
    const { from, hit, seat, to } = option;
    this.state = 'moving';
    this.allow([]);
    this.clearMarks();
    for (const other of this.sprites) other.hop = 0;
    this.renderHud();

    const victim = hit && this.viewOf(hit);
    if (hit && this.isPerson()) this.host.achieve('ludo_captures');
    const again = game.rollsAgain(this.die, option);
    const start = this.posOf(option);
    game.apply(option);
    this.keepTurn({ turn: again ? seat : game.nextSeat(), sixes: again ? game.sixes : 0, die: 0 });
    const here = view.root.position.clone();
    // Whoever was carried there has no way to go.
    const way = here.distanceTo(start) > pieceReach ? [] : this.wayOf(option).slice(0, -1);
    const path = [here, ...way, this.posOf(option)];
    // Who strikes stops before the other.
    if (victim) path.at(-1)?.lerp(path.at(-2) ?? here, 0.5);
    const leaves = from < 0;
    this.snd(leaves ? 'chess_jump' : 'chess_go', 'dash', { vol: 0.7 });
    const step = (): void => this.snd('chess_place', 'land', { vol: 0.35, pitch: 1.4 });
    // The next computer needn't wait until a piece has come to a quiet end.
    const isOver = !again && !victim && to !== atHome && !this.isPerson(game.nextSeat());
    const done = (): void => {
      this.snd('chess_place', 'land', { pitch: 0.9 + 0.2 * Math.random() });
      if (isOver) this.relayout();
      else this.arrive(option, view, victim, again);
    };
    this.walk(view, path, leaves, done, step);
    if (isOver) this.endTurn(false);
  }

  showSetup(): void {
    this.phase = 'setup';
    this.hud.classList.add('hidden');
    this.dice.root.visible = false;
    openSetup(this);
  }

  /** What a seat's player is called. */
  nameOf(seat: number): string {
    const { names, seats } = this.setup;
    const color = translate(ludoSeat(seat).name);
    if (seats[seat] !== 'human') return translate('Máquina ({cor})', { cor: color });
    const isAlone = seats.filter(kind => kind === 'human').length === 1;
    return names[seat] || (isAlone ? playerDisplayName() : color);
  }

  /** Shows the board as it fits the window, from where its player sees it; it turns while nobody plays. */
  private faceBoard(): void {
    this.fit();
    if (this.phase !== 'play') return;
    const isHis = this.isPerson() && boardPrefs().turnCamera;
    const watcher = isHis ? this.game.turn : Math.max(0, this.setup.seats.indexOf('human'));
    this.yawWant = this.near(this.yawOf(watcher), this.host.cam.yaw);
  }

  // Turns.

  private turnStart(): void {
    if (this.phase !== 'play') return;
    const { sixes, turn } = this.game;
    this.underway = { turn, sixes, die: 0 };
    this.state = 'roll';
    this.die = 0;
    this.allow([]);
    this.clearMarks();
    this.renderHud();
    if (!this.isPerson()) {
      this.after(0.2, () => this.roll());
      return;
    }
    this.isHurried = false;
    this.leadKeys(this.middle);
    if (boardPrefs().turnCamera) this.aim(this.yawOf(this.game.turn));
  }

  /** The value of the next roll. */
  throwDie(): number {
    return randomInt(1, 6);
  }

  private rolled(): void {
    const { die, game } = this;
    const { turn } = game;
    this.snd('chess_place', 'land', { pitch: 1.3 });
    const isLost = game.countRoll(die);
    if (die === 6 && this.isPerson()) this.host.achieve('ludo_sixes', game.sixes, 'max');
    this.allow(isLost ? [] : game.moves(turn, die));
    this.state = this.options.length > 0 ? 'choose' : 'moving';
    this.lastRolls[turn] = { die, isUsed: this.options.length > 0 };
    this.renderHud();
    if (isLost) {
      this.banner(translate('Três 6 seguidos!'), translate('Perdeu a vez'), '#ff6b6b');
      this.after(1.2, () => this.endTurn(false));
    } else if (this.options.length === 0) {
      if (this.isPerson()) this.tell(translate('Sem lance com {n}', { n: die }), '#ffb02e');
      this.after(0.9, () => this.endTurn(game.rollsAgain(die)));
    } else {
      this.choose();
    }
  }

  private choose(): void {
    const { game, options } = this;
    this.refreshMarks();
    const choice = this.isPerson() ? options[0] : chooseLudoMove(game, options, this.setup.level);
    if (!choice) return;
    if (this.isPerson() && options.length > 1) {
      this.leadKeys(this.posOf(choice));
      return;
    }
    // A quick player may have moved it himself, and have rolled anew.
    const move = (): void => {
      if (this.options !== options) return;
      // The piece before it may still be on its way.
      if (this.tweens.length > 0) this.after(0, move);
      else this.move(choice);
    };
    this.after(this.isPerson() ? 0.35 : 0.45, move);
  }

  /** The piece has come to the end of its way. */
  private arrive(option: LudoMove, view: BoardSprite, victim: BoardSprite | undefined, again: boolean): void {
    const { hit, seat, to } = option;
    if (to === atHome) this.welcomeHome(seat, view);
    if (!hit || !victim) {
      this.closeMove(again);
      return;
    }
    this.strike(view, victim, () => {
      const back = this.addPiece(hit);
      this.views[hit.seat]?.splice(hit.piece, 1, back);
      this.burstAt(back.root.position, 0.6, ludoSeat(hit.seat).tint, 12);
      this.tween(view, view.root.position, this.posOf(option), false);
      this.closeMove(again);
    });
  }

  private welcomeHome(seat: number, view: BoardSprite): void {
    const { tint } = ludoSeat(seat);
    this.burstAt(this.middle, 0.8, tint, 30);
    this.snd('chess_promote', 'crystal');
    this.banner(translate('{nome}: um ratinho chegou!', { nome: this.nameOf(seat) }), '', tint);
    view.play('fight');
  }

  private closeMove(again: boolean): void {
    this.relayout();
    if (this.isDecided()) this.finish();
    else this.endTurn(again);
  }

  private endTurn(again: boolean): void {
    if (this.phase !== 'play') return;
    if (!again) this.game.pass();
    else if (this.isPerson()) this.tell(translate('Joga de novo!'), '#ffe27a');
    this.turnStart();
  }

  private finish(): void {
    if (this.phase !== 'play' || !this.close()) return;
    const seat = this.winner;
    this.phase = 'over';
    this.dice.root.visible = false;
    this.renderHud();
    this.count(seat);
    for (const delay of [0, 0.4, 0.8]) {
      this.after(delay, () => this.burstAt(this.middle, 0.8 + delay, ludoSeat(seat).tint, 30));
    }
    const isBeaten = !this.isPerson(seat) && this.setup.seats.includes('human');
    this.after(0.5, () => {
      if (isBeaten) this.snd('chess_lose', 'deny');
      else this.snd('chess_win', 'checkpoint');
    });
    this.after(1.3, () => openResult(this));
  }

  private count(seat: number): void {
    const { seats } = this.setup;
    const isAlone = seats.filter(kind => kind === 'human').length === 1 && seats.includes('ai');
    countMatch(this, 'ludo', !isAlone ? 'played' : this.isPerson(seat) ? 'win' : 'loss');
  }

  /** What the last match still had to do is not done in the next, nor behind the title. */
  private dropSteps(): void {
    this.waits.length = 0;
    this.tweens.length = 0;
    this.dice.stop();
    this.allow([]);
    this.clearMarks();
  }

  private refreshMarks(): void {
    this.clearMarks();
    if (this.state === 'choose' && this.isPerson()) this.markMoves(this.choices, this.options);
  }

  private renderHud(): void {
    this.bar.render();
  }
}
