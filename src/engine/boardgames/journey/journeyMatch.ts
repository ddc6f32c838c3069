// The mouse's journey, an adventure in chess: the trail with those who wait on it, and the hero's way from stop to stop.
// Its cards stand in `homeScreens.ts` and `stopScreens.ts`, battles and puzzles in `journeyBattles.ts`.
import { Group, Sprite, SpriteMaterial, type Vector3 } from 'three';
import { recordBoardStat } from '../../base/boardStats';
import { translate } from '../../base/language';
import { releaseTree } from '../../base/shared';
import type { BoardSprite, SpriteOptions } from '../../boardkit/boardSprite';
import type { BoardConfig } from '../../boardkit/config';
import { emojiBadgeTexture } from '../../boardkit/marks';
import { moveFocus } from '../../gamekit/cards';
import type { EngineHooks } from '../../module';
import { VariantChessBoard } from '../variant/variantBoard';
import { renderBattleHud } from './battleHud';
import { showHome, showRunEnd } from './homeScreens';
import { JourneyBattles } from './journeyBattles';
import { heroOf, stopKinds } from './journeyCatalogs';
import { type JourneyRegion, type JourneyStop, journeyFile } from './journeyData';
import { applyGain } from './journeyGains';
import { topBarHtml } from './journeyMarkup';
import {
  type JourneyOffer,
  loadJourneyMeta,
  newJourneyRun,
  onRunSavedElsewhere,
  passStop,
  saveJourneyMeta,
  saveJourneyRun,
} from './journeyRun';
import { trailNodes, trailStones } from './journeyTrail';
import { applyEffect, showArmy, showOffer, showStop } from './stopScreens';
import { TrailCamera } from './trailCamera';
import { trailHud } from './trailHud';

/** Where the hero halts before somebody. */
const talkDistance = 1.2;
/** Feet on a trail stone. */
const stoneTop = 0.12;

export class JourneyMatch extends JourneyBattles {
  readonly stops: readonly JourneyStop[] = journeyFile?.stops ?? [];
  /** The start, then the place of each stop. */
  readonly trail: readonly Vector3[];
  readonly trailGroup = new Group();
  hero: BoardSprite | undefined;
  /** Who stands at each stop that is not done yet. */
  readonly npcs: (BoardSprite | undefined)[] = [];
  private readonly nodeMarks = new Group();
  readonly camera = new TrailCamera(this);
  /** Rises whenever the player has gone elsewhere, so that nothing late brings him back. */
  private visit = 0;
  /** The journey went on in another tab. */
  private isOutdated = false;

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super(cfg, host);
    this.trail = trailNodes(this.boardCenter(), cfg.boardY - 1, this.stops.length);
    const colors = this.stops.map(stop => this.regionOf(stop)?.color ?? '#cccccc');
    this.trailGroup.add(trailStones(this.trail, colors), this.nodeMarks);
    this.root.add(this.trailGroup);
    onRunSavedElsewhere(() => {
      this.isOutdated = true;
    }, this.ended.signal);
  }

  // What the engine calls.

  override begin(): void {
    super.begin();
    this.showHome();
  }

  override idle(): void {
    super.idle();
    this.visit++;
    this.mode = 'home';
    this.spin = true;
    this.clearBoard();
    this.clearMap();
  }

  override dispose(): void {
    this.visit++;
    this.clearMap();
    super.dispose();
  }

  override update(dt: number): void {
    // What this tab would store next is older than what there is. The tab where the player is finds out first.
    if (this.isOutdated && document.hasFocus()) this.showHome();
    const wasOnTrail = this.isOnTrail;
    super.update(dt);
    if (wasOnTrail && this.isOnTrail) this.useTrailKeys();
  }

  protected override visual(dt: number): void {
    super.visual(dt);
    this.camera.update(dt);
  }

  protected override redraw(): void {
    if (this.isChoosingHero) this.showHome();
    else if (this.phase === 'map') this.renderMapHud();
    else if (this.phase === 'play' && !this.busy) this.refresh();
    else renderBattleHud(this);
  }

  // The run.

  /** The card with the heroes is open. The one at a journey's end has no run, and its hero or his last battle behind it. */
  get isChoosingHero(): boolean {
    const isHome = this.mode === 'home' && this.phase === 'setup';
    return isHome && (this.run !== undefined || (!this.hero && this.npcs.length > 0));
  }

  get nextStop(): JourneyStop | undefined {
    return this.run && this.stops[this.run.stop];
  }

  regionOf({ region = 0 }: JourneyStop): JourneyRegion | undefined {
    return journeyFile?.regions[region];
  }

  startRun(heroId: string): void {
    this.run = newJourneyRun(heroId);
    saveJourneyRun(this.run);
    const meta = loadJourneyMeta();
    saveJourneyMeta({ ...meta, runs: meta.runs + 1 });
    this.host.achieve('journey_runs');
    recordBoardStat('journey', 'played');
    this.enterMap();
    this.later(0.6, () => {
      const place = translate('Parada {n} de {total}', { n: 1, total: this.stops.length });
      this.showRegion(this.nextStop, place);
    });
  }

  override gain(offer: JourneyOffer): void {
    const { host, run } = this;
    if (!run) return;
    applyGain(run, offer);
    if (offer.kind === 'unit') host.achieve('journey_recruits');
    else if (offer.kind === 'cheese') host.achieve('journey_cheeses', run.cheeses.length, 'max');
    this.showGoods();
  }

  // Screens.

  showHome(): void {
    this.visit++;
    this.isOutdated = false;
    showHome(this);
  }

  override showRunEnd(): void {
    this.visit++;
    showRunEnd(this);
  }

  override showArmy(back: () => void): void {
    showArmy(this, back);
  }

  override topBar(): string {
    return this.run ? topBarHtml(this.host.pictures, this.run, this.stops.length) : '';
  }

  /** Writes the line with the hero's goods anew, and nothing else: a card may be open over it. */
  private showGoods(): void {
    const bar = this.hud.querySelector('.journey-bar');
    if (bar) bar.outerHTML = this.topBar();
  }

  /** Closes the card of a stop, where all stays as it is. */
  backToTrail(): void {
    this.closeOverlay();
    this.renderMapHud();
  }

  /** Draws what shows over the trail. */
  renderMapHud(): void {
    trailHud(this);
  }

  // The trail.

  override enterMap(): void {
    const { cfg, run } = this;
    if (!run) return;
    this.visit++;
    this.closeOverlay();
    this.clearBoard();
    this.mode = 'map';
    this.phase = 'map';
    this.showHeight(Math.min(cfg.zoom, 10));
    this.lookDown(cfg.elevation);
    this.buildMap();
    this.camera.face(run.stop);
    this.hud.classList.remove('hidden');
    this.renderMapHud();
    if (run.over) this.showRunEnd();
    else if (run.offer) showOffer(this, run.offer);
  }

  /** Nothing of a battle stays on the board. */
  clearBoard(): void {
    this.clearSprites();
    this.clearMarks();
    this.fog = false;
    this.selected = -1;
    this.lastMove = undefined;
    this.board = new VariantChessBoard();
    this.syncSprites();
  }

  /** Everybody on the trail takes his place; without a run all wait for a hero. */
  buildMap(): void {
    this.clearMap();
    const { run, stops, trail } = this;
    const done = run?.stop ?? 0;
    for (const [i, stop] of stops.entries()) {
      const [before, node] = trail.slice(i, i + 2);
      if (!before || !node) continue;
      if (i < done) this.nodeMarks.add(checkMark(node));
      else this.npcs[i] = this.standing(stop, node, before);
    }
    const [here, next = trail[0]] = trail.slice(done);
    if (!run || !here || !next) return;
    this.hero = this.mapSprite(heroOf(run.hero)?.sheet ?? 'rei_claro', here, next, { ring: this.cfg.ringLight });
    // The mark below his feet shows once he has gone.
    const below = this.nodeMarks.children.at(-1);
    if (below) below.visible = false;
    // Whoever chooses his reward still stands before the one who had to give it.
    if (run.offer && !run.over) this.hero.root.position.copy(this.before(done));
  }

  override clearMap(): void {
    this.clearSprites();
    releaseTree(this.nodeMarks);
    this.npcs.length = 0;
    this.hero = undefined;
  }

  private standing(stop: JourneyStop, node: Vector3, before: Vector3): BoardSprite {
    const { scale = 1, sheet, tint = '#ffffff' } = stop;
    return this.mapSprite(sheet, node, before, {
      h: this.cfg.pieceHeight * scale,
      tint,
      badge: stopKinds[stop.kind].icon,
    });
  }

  /** A figure on a stone of the trail, which looks to another one. */
  private mapSprite(sheet: string, node: Vector3, towards: Vector3, options: Partial<SpriteOptions>): BoardSprite {
    const sprite = this.addSprite(sheet, options);
    sprite.root.position.copy(node);
    sprite.root.position.y += stoneTop;
    sprite.facing.set(towards.x - node.x, towards.z - node.z).normalize();
    return sprite;
  }

  /** Where the hero stands when he talks to whoever waits at the stop. */
  private before(stop: number): Vector3 {
    const [from, to] = this.trail.slice(stop, stop + 2);
    if (!from || !to) return this.boardCenter();
    const place = to.clone().lerp(from, talkDistance / to.distanceTo(from));
    place.y += stoneTop;
    return place;
  }

  // The way.

  /** On to the next stop. */
  advance(): void {
    const { hero, nextStop, run } = this;
    if (this.mode !== 'map' || this.overlay || !hero || !nextStop || !run) return;
    const place = this.before(run.stop);
    // He has turned back from the card, not from the way.
    if (hero.root.position.distanceTo(place) < 0.01) {
      showStop(this, nextStop);
      return;
    }
    this.mode = 'walk';
    this.renderMapHud();
    for (const mark of this.nodeMarks.children) mark.visible = true;
    this.tween(hero, hero.root.position, place, false, () => this.arrive(nextStop));
  }

  private arrive(stop: JourneyStop): void {
    const { hero, run } = this;
    if (!hero || !run) return;
    this.mode = 'map';
    this.renderMapHud();
    this.npcs[run.stop]?.facing.copy(hero.facing).negate();
    const last = this.stops[run.stop - 1];
    if (!last || this.regionOf(last) !== this.regionOf(stop)) this.showRegion(stop);
    showStop(this, stop);
  }

  applyEffect(effect: string): void {
    applyEffect(this, effect);
  }

  /** A stop ends once: what a second press asks for is neither given nor taken. */
  get canFinishStop(): boolean {
    return this.run !== undefined && this.mode !== 'walk' && this.mode !== 'home';
  }

  /** The trail opens again by itself, or `showOutcome` opens a card that leads there. */
  override completeStop(showOutcome?: () => void): void {
    const { run } = this;
    if (!run || !this.canFinishStop) return;
    const { stop } = run;
    const isOnTrail = this.mode === 'map';
    this.visit++;
    this.closeOverlay();
    this.mode = 'walk';
    // The last victory has ended the run already.
    if (!run.over) passStop(run);
    if (isOnTrail) {
      this.renderMapHud();
      this.leaveStop(stop);
    }
    this.later(run.over ? 0.6 : 0.7, showOutcome ?? (() => this.enterMap()));
  }

  /** Who has waited there goes, and the hero takes his stone. */
  private leaveStop(stop: number): void {
    const { hero } = this;
    const [npc, node] = [this.npcs[stop], this.trail[stop + 1]];
    if (npc) {
      this.fell(npc);
      this.burstAt(npc.root.position, 0.6, '#ffffff', 16);
    }
    if (!hero || !node) return;
    const place = node.clone();
    place.y += stoneTop;
    this.after(0.2, () => {
      if (this.hero === hero) this.tween(hero, hero.root.position, place, false, undefined, 0.4);
    });
  }

  showRegion(stop: JourneyStop | undefined, sub = ''): void {
    const region = stop && this.regionOf(stop);
    if (region) this.banner(`${region.icon} ${translate(region.name)}`, sub);
  }

  /** Runs the step after so many seconds, unless the player has gone elsewhere by then. */
  later(seconds: number, step: () => void): void {
    const { visit } = this;
    this.after(seconds, () => {
      if (visit === this.visit) step();
    });
  }

  // Picking: a click on who waits next leads there.

  private get isOnTrail(): boolean {
    return this.mode === 'map' && this.phase === 'map' && !this.overlay;
  }

  protected override canClick(): boolean {
    return this.mode === 'map' ? this.isOnTrail && this.tweens.length === 0 : super.canClick();
  }

  protected override keyPlaces(): readonly Vector3[] {
    return this.mode === 'map' ? [] : super.keyPlaces();
  }

  protected override hoverAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    if (this.mode !== 'map') return super.hoverAt(floor, sprite);
    return this.isNext(sprite) ? sprite?.root.position : undefined;
  }

  protected override onPick(floor: Vector3 | undefined, sprite: BoardSprite | undefined): void {
    if (this.mode !== 'map') super.onPick(floor, sprite);
    else if (this.isNext(sprite)) this.advance();
  }

  private isNext(sprite: BoardSprite | undefined): boolean {
    return sprite !== undefined && sprite === this.npcs[this.run?.stop ?? 0];
  }

  /** Direction keys go through the buttons over the trail, and the key that presses leads on. */
  private useTrailKeys(): void {
    const { host, hud } = this;
    const x = Number(host.hit('right')) - Number(host.hit('left'));
    const y = Number(host.hit('back')) - Number(host.hit('forward'));
    if (x !== 0 || y !== 0) moveFocus(hud, x, x === 0 ? y : 0);
    if (!host.hit('confirm')) return;
    const { activeElement } = document;
    if (activeElement instanceof HTMLElement && hud.contains(activeElement)) activeElement.click();
    else this.advance();
  }
}

function checkMark({ x, y, z }: Vector3): Sprite {
  const map = emojiBadgeTexture('✓', 64, 'rgba(95,224,138,0.9)');
  const mark = new Sprite(new SpriteMaterial({ map, depthTest: false }));
  mark.scale.setScalar(0.45);
  mark.position.set(x, y + 0.5, z);
  mark.renderOrder = 4;
  return mark;
}
