// One sport with its screens and its matches, or the page that lists all sports.
import { MathUtils, Vector3 } from 'three';
import { translate } from '../../base/language';
import { BoardGameMatch } from '../../boardkit/boardMatch';
import type { BoardConfig } from '../../boardkit/config';
import { takeRestart } from '../../gamekit/restart';
import { FixedSteps } from '../../gamekit/steps';
import type { EngineHooks } from '../../module';
import { athleteChar, type CupRival, type SportsCup, sportsCatalog } from '../data/catalog';
import {
  ballSpeedFactor,
  cupRecord,
  isForTwo,
  loadSetup,
  type MatchMode,
  type SportsSetup,
  saveSetup,
  sportOf,
  sportsPrefs,
  unlockedAthletes,
} from '../data/records';
import { aiLevelFactors, type SportId, type SportInfo, sportsTable } from '../data/sportsTable';
import { MatchView } from '../looks/matchView';
import { buildMatch } from '../play/buildMatch';
import { type MatchHost, quietHost } from '../play/matchHost';
import { MatchScore, type Pair } from '../play/matchScore';
import { idlePad } from '../play/pads';
import { RacketMatch } from '../play/racketMatch';
import type { SportMatch } from '../play/sportMatch';
import { TennisMatch } from '../play/tennisMatch';
import { showCup } from '../ui/cup';
import { showHome } from '../ui/home';
import { showHub } from '../ui/hubPage';
import { renderHud } from '../ui/hud';
import { showPick } from '../ui/pick';
import { showResult } from '../ui/result';
import { showVersus } from '../ui/versus';
import { sideColor } from './calls';
import { angleFor, type CourtAngle, heightFor, placeFocus, takenBy } from './camera';
import { countStat, onPoint } from './scoring';
import { teamsOf } from './sides';
import { SportsInput } from './sportsInput';

/** What the level's `sports` component says. */
export interface SportsConfig {
  readonly sport: string;
  readonly courtX: number;
  readonly courtZ: number;
  readonly groundY: number;
  readonly athleteHeight: number;
  readonly elevation: number;
  readonly idleSpin: number;
  readonly ambience: string;
  readonly ambienceVolume: number;
}

/** A side of a match. */
export interface SportSide {
  readonly name: string;
  /** Ids of its athletes, by their slots. */
  readonly chars: readonly string[];
  /** The persons who play its first ones. */
  readonly humans: readonly number[];
}

export interface MatchTally {
  /** The longest rally. */
  best: number;
  /** What both sides have done, by its name. */
  readonly c: Map<string, Pair>;
}

/** The restart that the pause screen asks for. */
export const restartKind = 'sports';

/** Seconds before a match in which nobody moves: the sides are shown, and it is counted down. */
const openingTime = 3.2;

/** The longest frame in which a ball that is out of play rolls on. */
const longestFrame = 0.05;

/** Seconds for which the keys are shown. */
const hintTime = 7;

interface Step {
  left: number;
  readonly run: () => void;
}

export class SportsHubGame extends BoardGameMatch {
  /** The page of all sports. */
  readonly isList: boolean;
  readonly sport: SportId;
  readonly info: SportInfo;
  set: SportsSetup;
  /** What is on the court, also behind a card. */
  view: MatchView | undefined;
  /** The match that is played, or was until its result showed. */
  match: SportMatch | undefined;
  score = new MatchScore({ scoring: 'rally', target: 1, sets: 1 });
  sides: readonly [SportSide, SportSide] = [noSide, noSide];
  /** Of a cup match, and his place on its ladder. */
  rival: CupRival | undefined;
  rivalIdx = -1;
  stats: MatchTally = { best: 0, c: new Map() };
  /** Seconds until play goes on; endless when the match is over. */
  freeze = 0;
  hintT = 0;
  /** What the HUD shows, by which it sees whether that has changed. */
  hudKey = '';
  input: SportsInput | undefined;

  /** The middle of the court, on its ground. */
  private readonly origin: Vector3;
  /** The card that was open in the last frame, and the part of the window that it takes from the court. */
  private card: HTMLElement | undefined;
  private taken = 0;
  private readonly steps: Step[] = [];
  private readonly clock = new FixedSteps(dt => this.match?.step(dt, this.input?.pads ?? []), {
    read: () => this.input?.read(),
    forget: () => this.input?.forget(),
  });

  constructor(
    readonly scfg: SportsConfig,
    host: EngineHooks,
  ) {
    super(boardConfig(scfg), host);
    this.isList = scfg.sport === 'hub';
    this.sport = sportOf(scfg.sport);
    this.info = sportsTable[this.sport];
    this.origin = new Vector3(scfg.courtX, scfg.groundY, scfg.courtZ);
    this.set = loadSetup(this.sport, this.freeChars(), allChars);
    this.spin = false;
    this.hud.classList.add('sp-hud', `sp-${this.sport}`);
    placeFocus(this.look, this.origin, 'side', false);
  }

  get cup(): SportsCup {
    return sportsCatalog.cups[this.sport];
  }

  /** Ids of those whom the player may choose. */
  freeChars(): string[] {
    const won = unlockedAthletes();
    return sportsCatalog.chars.filter(({ id, start }) => start || won.includes(id)).map(({ id }) => id);
  }

  /** Each side has only one. */
  get isSolo(): boolean {
    return Math.max(...this.info.sizes) === 1;
  }

  // What the engine calls.

  override begin(): void {
    super.begin();
    const restarts = takeRestart(restartKind);
    if (this.isList) this.showHub();
    else if (restarts) this.playAgain();
    else this.showHome();
  }

  override idle(): void {
    super.idle();
    this.leaveMatch();
    this.clearCourt();
    placeFocus(this.look, this.origin, 'side', false);
  }

  override dispose(): void {
    this.leaveMatch();
    this.clearCourt();
    super.dispose();
  }

  protected override onPick(): void {
    this.input?.click();
  }

  /** One of the engine's menus covers the game. */
  override updateVisual(dt: number, active: boolean, menuOver = false): void {
    super.updateVisual(dt, active, menuOver);
    this.view?.lead(dt, this);
    this.input?.listen(this.phase === 'play' && !this.overlay && !menuOver);
  }

  // The screens.

  showHub(): void {
    showHub(this);
  }

  showHome(): void {
    showHome(this);
  }

  showCup(): void {
    showCup(this);
  }

  showPick(mode: MatchMode): void {
    showPick(this, mode);
  }

  /** `message` is what the player is told of his cup. */
  showResult(side: number, message: string): void {
    showResult(this, side, message);
  }

  renderHud(): void {
    renderHud(this);
  }

  // The court and the camera.

  /** Puts both teams on the court as they will play, for who looks at a card. */
  showTeams(): void {
    const [ours, theirs] = teamsOf(this);
    this.match = undefined;
    const match = this.openMatch(quietHost(this.athleteH), [ours.chars, theirs.chars], false);
    match.resetServe(0);
    this.setCamera('side');
  }

  private openMatch(
    host: MatchHost,
    teams: readonly [readonly string[], readonly string[]],
    marker: boolean,
  ): SportMatch {
    const [ours, theirs] = teams;
    const match = buildMatch(this.sport, host, [ours.map(athleteChar), theirs.map(athleteChar)], this.set.points);
    this.clearCourt();
    this.view = new MatchView(match, { pictures: this.host.pictures, athleteH: this.athleteH, marker });
    this.view.stage.root.position.copy(this.origin);
    this.root.add(this.view.stage.root);
    return match;
  }

  clearCourt(): void {
    this.view?.dispose();
    this.view = undefined;
  }

  get athleteH(): number {
    return this.scfg.athleteHeight * this.info.scale;
  }

  private get isTable(): boolean {
    return this.sport === 'pingpong';
  }

  setCamera(view = this.set.view): void {
    const { pitch, yaw } = angleFor(this.room, view, this.isTable, this.scfg.elevation);
    this.yawWant = yaw;
    this.pitchWant = pitch;
    placeFocus(this.look, this.origin, view, this.isTable, yaw, this.info);
  }

  /** What is left of the canvas beside a card. */
  private get room(): { readonly width: number; readonly height: number } {
    const { height, width } = this.host.dom;
    const left = 1 - this.taken;
    return width > height ? { width: left * width, height } : { width, height: left * height };
  }

  /** The court stands in the middle of what a card leaves free. */
  override get focus(): Vector3 {
    this.giveWay(aside.copy(this.look), this.taken / 2, this.taken / 2);
    return aside;
  }

  override turn(eighths: number): void {
    this.yawWant += (eighths * Math.PI) / 4;
  }

  /** Fingers on the court hit; they would turn it by mistake. */
  protected override dragBy(dx: number, dy: number): void {
    if (this.host.device() !== 'touch') super.dragBy(dx, dy);
  }

  /** The HUD speaks another language, or shows its lock otherwise. */
  protected override redraw(): void {
    this.hudKey = '';
    this.renderHud();
  }

  protected override showsBoard(): boolean {
    return false;
  }

  protected override fitWindow(): void {
    this.taken = takenBy(this.overlay);
    const { mode, view } = this.set;
    if (this.view) this.setCamera(this.match && mode !== '2p' ? view : 'side');
  }

  protected override visual(dt: number): void {
    const { host, view } = this;
    if (this.card !== this.overlay) {
      this.card = this.overlay;
      this.fitWindow();
    }
    if (!view) return;
    view.update(dt, host.camera(), host.cam.yaw, this.freeze > 0 ? 0 : this.clock.part);
    const angle: CourtAngle = { yaw: this.yawWant, pitch: this.pitchWant };
    const { room } = this;
    const height = heightFor(room, this.info, angle, view.match.viewH, this.isTable);
    this.viewH = (height * host.dom.height) / room.height;
  }

  // A match.

  /** Plays against the next rival of the cup; where it has none, like any other match. */
  startCup(): void {
    const { rivals } = this.cup;
    this.rivalIdx = cupRecord(this.sport, rivals.length).beaten;
    this.rival = rivals[this.rivalIdx];
    this.startMatch('cup');
  }

  /** The same once more, after the pause screen has loaded the level anew. */
  private playAgain(): void {
    if (this.set.mode === 'cup') this.startCup();
    else this.startMatch();
  }

  startMatch(mode: MatchMode = this.set.mode): void {
    const { host, info, set } = this;
    this.leaveMatch();
    this.closeOverlay();
    set.mode = mode;
    if (mode !== 'cup') {
      this.rival = undefined;
      this.rivalIdx = -1;
    }
    saveSetup(this.sport, set);
    this.sides = teamsOf(this);
    const [ours, theirs] = this.sides;
    const match = this.openMatch(this.matchHost(), [ours.chars, theirs.chars], sportsPrefs().marker);
    if (match instanceof RacketMatch) match.autoHit = sportsPrefs().autoHit;
    for (const athlete of match.athletes) {
      athlete.human = this.sides[athlete.team === 0 ? 0 : 1].humans[athlete.slot] ?? -1;
      athlete.skill = this.skillOf(athlete.team);
    }
    this.match = match;
    this.score = new MatchScore({ scoring: info.scoring, target: set.points, sets: set.sets });
    this.stats = { best: 0, c: new Map() };
    this.phase = 'play';
    this.hudKey = '';
    this.hintT = hintTime;
    this.freeze = openingTime;
    this.setCamera(mode === '2p' ? 'side' : set.view);
    this.serveNext();
    this.input = new SportsInput(host, info, isForTwo(mode));
    this.hud.classList.remove('hidden');
    this.renderHud();
    showVersus(this);
  }

  private skillOf(team: number): number {
    if (team === 0) return mateSkill;
    const { level } = this.rival ?? {};
    const bonus = level === undefined ? usualBonus : cupBonus * level;
    return MathUtils.clamp(aiLevelFactors[sportsPrefs().level] * 0.75 + bonus, 0.15, 0.98);
  }

  private matchHost(): MatchHost {
    const { host } = this;
    const at = new Vector3();
    return {
      athleteH: this.athleteH,
      speed: ballSpeedFactor(),
      random: Math.random,
      sfx: (id, fallback, options) => host.sfx(id, options, fallback),
      burst: (x, y, z, color, count) => host.burst(at.set(x, y, z).add(this.origin).clone(), color, count),
      shake: amount => {
        if (sportsPrefs().shake) host.shake(amount);
      },
      point: (side, text, value) => onPoint(this, side, text, value),
      count: (stat, side) => countStat(this, stat, side),
      say: (text, sub = '', values = {}) => {
        const color = sideColor(this.match?.lastTeam ?? 0);
        this.banner(translate(text, values), sub, color);
        this.renderHud();
      },
    };
  }

  /** Everybody to his place, for the serve that is due. */
  serveNext(isSecond = false): void {
    const { match, score } = this;
    if (match instanceof RacketMatch) match.serveSide = score.serveSide;
    const index = match instanceof TennisMatch ? 0 : score.serverIndex;
    match?.resetServe(score.serveTeam, index, isSecond);
    this.renderHud();
  }

  /** Runs the step after so many seconds of play: pauses don't count, and it ends with the match. */
  afterPlay(seconds: number, run: () => void): void {
    this.steps.push({ left: seconds, run });
  }

  private runSteps(dt: number): void {
    for (const step of [...this.steps]) {
      step.left -= dt;
      const place = this.steps.indexOf(step);
      // One before it may have ended the match.
      if (step.left > 0 || place < 0) continue;
      this.steps.splice(place, 1);
      step.run();
    }
  }

  protected override tick(dt: number): void {
    if (this.phase !== 'play' || !this.match || this.overlay) return;
    if (this.freeze <= 0) this.hintT -= dt;
    this.runSteps(dt);
    const { input, match } = this;
    if (!match || this.phase !== 'play') return;
    if (this.freeze > 0) {
      this.freeze -= dt;
      // The ball rolls out, and everybody walks back.
      if (match.state === 'dead') match.step(Math.min(longestFrame, dt), [idlePad, idlePad]);
      input?.rest();
    } else this.clock.run(dt);
    this.renderHud();
  }

  /** Nothing of it goes on; what is on the court stays there. */
  leaveMatch(): void {
    this.steps.length = 0;
    this.waits.length = 0;
    this.input?.dispose();
    this.input = undefined;
    this.match = undefined;
    this.freeze = 0;
    for (const card of this.host.uiEl.querySelectorAll('.sp-vs')) card.remove();
  }
}

const aside = new Vector3();
const noSide: SportSide = { name: '', chars: [], humans: [] };
const allChars = sportsCatalog.chars.map(({ id }) => id);

/** What the computer can with the player, from 0 to 1, and what it can more against him. */
const mateSkill = 0.78;
const usualBonus = 0.15;
const cupBonus = 0.45;

function boardConfig(scfg: SportsConfig): BoardConfig {
  const { ambience, ambienceVolume, athleteHeight, courtX, courtZ, elevation, groundY, idleSpin } = scfg;
  return {
    boardX: courtX,
    boardZ: courtZ,
    boardY: groundY,
    files: 'x',
    pieceHeight: athleteHeight,
    moveSpeed: 3,
    ringLight: '#fff4c8',
    ringDark: '#2a1c3a',
    hintColor: '#5fe08a',
    zoom: 10,
    elevation,
    idleSpin,
    ambience,
    ambienceVolume,
    defaultMode: 'ai',
    defaultLevel: 'medium',
    defaultClock: 0,
    defaultIncrement: 0,
  };
}
