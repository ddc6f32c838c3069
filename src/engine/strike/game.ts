// The shooter as a whole: its lobby, its matches against bots, and how the player takes part.
import { Group, Vector3 } from 'three';
import { shuffle } from '../base/chance';
import { translate } from '../base/language';
import { placeOnPage } from '../base/pointer';
import { loadStored, saveStored } from '../base/stored';
import { BlockChar } from '../gamekit/blockChar/blockChar';
import { steerCard } from '../gamekit/cards';
import { type HudLayer, openHud } from '../gamekit/layer';
import { FixedSteps } from '../gamekit/steps';
import type { EngineHooks, GameModule } from '../module';
import { StrikeInput } from './input';
import { ArenaView } from './looks/arenaView';
import { StrikeCamera, type StrikeView } from './looks/camera';
import { StrikeEffects } from './looks/effects';
import { Fighters } from './looks/fighters';
import { patchTone, strikeTone } from './looks/tone';
import { loadStrikeVisual, saveStrikeVisual } from './looks/visual';
import {
  above,
  blankCommand,
  eyeOf,
  heightOf,
  newAgent,
  type Slot,
  type StrikeAgent,
  type StrikeCommand,
} from './play/agent';
import { StrikeArena } from './play/arena';
import { canDefuse } from './play/bomb';
import { StrikeBots, strikeBotSkills } from './play/bots';
import { canHold, spreadOf } from './play/combat';
import {
  buy,
  canBuy,
  newMatch,
  onSite,
  type ShotEnd,
  STRIKE_STEP,
  type StrikeFx,
  type StrikeMatch,
  type StrikeMatchConfig,
  startMatch,
  stepMatch,
} from './play/match';
import { distanceOf, type Point, wayTo, yawTowards } from './play/space';
import {
  type PrimaryId,
  strikeBotNames,
  strikeModes,
  strikeShop,
  strikeSkins,
  strikeTeamColors,
  strikeWeapons,
} from './play/tables';
import {
  bindLobby,
  buyHtml,
  difficulties,
  lobbyHtml,
  mayhemPicks,
  resultHtml,
  type StrikePrefs,
  sideChoices,
  strikePrefsDefaults,
} from './ui/cards';
import { type AgentLabel, StrikeHud } from './ui/hud';
import { MiniMap } from './ui/minimap';
import { bindVisual, resetVisual, visualHtml } from './ui/visualPanel';

/** What a level says of its match; times are in seconds. */
export interface StrikeConfig extends StrikeView, Omit<StrikeMatchConfig, 'mode'> {
  readonly charHeight: number;
}

const prefsKey = 'strike.prefs';

/** Radians for each pixel of the mouse. */
const turnRate = 0.0022;
/**
 * Radians up or down, about 69 degrees, which keeps the view from tipping over.
 */
const steepest = 1.2;

/** How far a sound carries. */
const hearing = 45;

/**
 * Sparks where a shot ends. A kind that isn't listed gives none, and a hit on the head gives more
 * than one on the body.
 */
const bursts: Readonly<Partial<Record<ShotEnd, readonly [color: string, count: number]>>> = {
  world: ['#c8b89a', 3],
  break: ['#b08050', 4],
  agent: ['#ffd23a', 5],
  head: ['#ffd23a', 9],
};

/**
 * Joins the rules of the match with input, looks and cards. `stage` leads through it: `openLobby`
 * shows the lobby, `startMatch` builds a match, and the `matchEnd` callback turns it into the
 * result. While it is a match, `update` runs fixed steps, each of which gathers a command from
 * everybody and hands them to `stepMatch`. The match answers through the callbacks of `makeFx`,
 * and `updateVisual` draws its state apart from the steps.
 */
export class StrikeGame implements GameModule {
  readonly root = new Group();
  readonly viewH = 10;
  readonly focus: Vector3;

  private readonly layer: HudLayer;
  private readonly arena: StrikeArena;
  private readonly arenaView: ArenaView;
  private readonly camera: StrikeCamera;
  private readonly effects: StrikeEffects;
  private readonly fighters: Fighters;
  private readonly hud: StrikeHud;
  private readonly map: MiniMap;
  private readonly input: StrikeInput;
  private readonly prefs = loadPrefs();
  private readonly visual = loadStrikeVisual();
  /**
   * `STRIKE_STEP` is also what the bots, the arrow keys and `stepMatch` reckon with, so the length
   * of a step has to be the same in all of them.
   */
  private readonly steps = new FixedSteps(
    () => this.step(),
    { read: () => this.readHits(), forget: () => this.input.forget() },
    STRIKE_STEP,
  );
  /**
   * Filled again for each agent in each step, and emptied with the match so that it doesn't hold
   * on to old agents.
   */
  private readonly commands = new Map<StrikeAgent, StrikeCommand>();
  private stage: 'lobby' | 'match' | 'result' = 'lobby';
  private match: StrikeMatch | undefined;
  private bots: StrikeBots | undefined;
  private me: StrikeAgent | undefined;
  private preview: BlockChar | undefined;
  /**
   * True from `begin` to `idle`. The input callbacks ask for it, so a covered game neither fights
   * nor pauses the host.
   */
  private isStarted = false;
  /**
   * The shop is open. Unlike other cards it belongs to the running match, which goes on behind it.
   */
  private isBuying = false;
  private previewT = 0;

  constructor(
    private readonly cfg: StrikeConfig,
    private readonly host: EngineHooks,
  ) {
    const { entities, pictures, world, worldRoot } = host;
    this.arena = new StrikeArena(
      world,
      entities.map(({ def }) => def),
    );
    // `own` holds indices into `entities`. They fit because the arena got the definitions in the
    // same order.
    for (const i of this.arena.own) entities[i]?.remove();
    this.camera = new StrikeCamera(cfg, this.arena);
    // The same object that the camera has, not a copy, so it follows the camera without further
    // work.
    this.focus = this.camera.focus;
    const { isIso } = this.camera;
    this.effects = new StrikeEffects(isIso);
    this.fighters = new Fighters(cfg.charHeight);
    this.arenaView = new ArenaView(this.arena, pictures);
    patchTone(worldRoot);
    patchTone(this.arenaView.root);
    this.root.add(this.arenaView.root, this.fighters.root, this.effects.root);
    this.layer = openHud(host, 'zq');
    this.layer.el.classList.toggle('zq-iso', isIso);
    this.map = new MiniMap(this.arena);
    this.hud = new StrikeHud(this.layer.hud, this.map.canvas);
    this.input = new StrikeInput(
      host,
      {
        isMatch: () => this.stage === 'match' && this.isStarted,
        // Any open card ends the fighting, the shop too, while `isMatch` stays true.
        isFighting: () => this.stage === 'match' && this.isStarted && !this.layer.cards.top,
        // Gives true only when there was a shop to close.
        onEscape: () => this.isBuying && this.closeBuy(),
        // Losing the mouse pauses the match, except in the shop, where the game has let go of it
        // on purpose.
        onLost: () => {
          if (this.stage === 'match' && this.isStarted && !this.isBuying) host.pause();
        },
      },
      isIso,
      this.layer.signal,
    );
    this.applyVisual();
  }

  get cam3d() {
    return this.camera.cam3d;
  }

  // What the engine calls.

  begin(): void {
    this.isStarted = true;
    this.input.letGo();
    this.layer.show(this.stage === 'match' ? 'play' : 'lobby');
    // Only the lobby needs its card opened. A match that was covered goes on where it stood.
    if (this.stage === 'lobby') this.openLobby();
  }

  idle(): void {
    // Cleared before the mouse is let go, so that `onLost` doesn't ask the host to pause.
    this.isStarted = false;
    this.isBuying = false;
    this.layer.show('cover');
    this.input.unlock();
  }

  update(dt: number): void {
    // The first update begins the game if nothing has begun it before.
    if (!this.isStarted) this.begin();
    const { top } = this.layer.cards;
    // The shop isn't steered like other cards: `readHits` reads its keys, and the match needs its
    // own.
    if (top && !this.isBuying) steerCard(this.host, top);
    if (this.stage === 'match') this.steps.run(dt);
  }

  private step(): void {
    const { match } = this;
    // The match may have ended in the step before.
    if (!match || this.stage !== 'match') return;
    // All commands are gathered before the match moves, so that nobody decides on a world that
    // others have already changed in this step.
    for (const agent of match.agents) this.commands.set(agent, this.commandOf(match, agent));
    stepMatch(match, this.commands, STRIKE_STEP);
  }

  private commandOf(match: StrikeMatch, agent: StrikeAgent): StrikeCommand {
    if (agent === this.me) return this.humanCmd(match, agent);
    return this.bots?.think(agent, STRIKE_STEP) ?? blankCommand();
  }

  onAction(name: string): void {
    if (name === 'visual') this.openVisual();
  }

  // The lobby, and what follows.

  openLobby(): void {
    this.stage = 'lobby';
    this.clearMatch();
    this.input.unlock();
    this.layer.show('lobby');
    const card = this.layer.openCard(
      lobbyHtml(this.prefs, this.camera.isIso),
      { start: () => this.startMatch(), visual: () => this.openVisual() },
      () => this.openLobby(),
    );
    // `prefs` is changed in place by the card, and is stored after each change. `isNew` asks for
    // the card to be written again.
    bindLobby(card, this.prefs, isNew => {
      saveStored(prefsKey, this.prefs);
      if (isNew) this.rewrite(() => this.openLobby());
    });
  }

  /** Writes a card anew, and leaves the focus and the place where they were. */
  private rewrite(open: () => void): void {
    // Opening a card replaces its elements, so a button is known again by its data attributes.
    // They have to be unique within a card for the focus to return to the right one.
    const name = (element: Element | null): string => JSON.stringify((element as HTMLElement | null)?.dataset ?? {});
    const focused = name(document.activeElement);
    const scrolled = this.layer.cards.top?.scrollTop ?? 0;
    open();
    const card = this.layer.cards.top;
    if (!card) return;
    card.scrollTop = scrolled;
    const again = [...card.querySelectorAll<HTMLElement>('button')].find(button => name(button) === focused);
    again?.focus({ preventScroll: true });
  }

  startMatch(): void {
    const { arena, cfg, layer, prefs } = this;
    saveStored(prefsKey, prefs);
    layer.cards.close();
    // Clears before the new match is made, so that figures, effects and broken things of the last
    // one don't reach into it.
    this.clearMatch();
    const match = newMatch({ ...cfg, mode: prefs.mode }, arena, this.makeFx());
    const names = shuffle(strikeBotNames);
    const { size } = strikeModes[prefs.mode];
    // The player is agent 0 and in team 0, whichever side that team plays.
    const me = newAgent(0, { name: translate('Você'), sheet: prefs.sheet, team: 0, human: true });
    match.agents.push(me);
    // Ids below `size` are the player's mates, the rest rivals. With a size of 5, 1 to 4 are mates
    // and 5 to 9 rivals.
    for (let id = 1; id < 2 * size; id++) {
      const isMate = id < size;
      // Different strides spread the looks over both teams: mates 1, 2 and 3 get places 4, 7 and
      // 10, the first three rivals 2, 7 and 12. The remainder below wraps them round the list of
      // skins.
      const place = isMate ? 3 * id + 1 : 5 * (id - size) + 2;
      const sheet = strikeSkins[place % strikeSkins.length]?.sheet ?? 'rato';
      match.agents.push(newAgent(id, { name: names[id % names.length] ?? '', sheet, team: isMate ? 0 : 1 }));
    }
    const side = prefs.side === 'rnd' ? (Math.random() < 0.5 ? 'atk' : 'def') : prefs.side;
    // Indexed by team, so the first entry is the player's side.
    match.sides = side === 'atk' ? ['atk', 'def'] : ['def', 'atk'];
    this.match = match;
    this.me = me;
    this.bots = new StrikeBots(match, prefs.difficulty);
    this.stage = 'match';
    this.removePreview();
    // The function of the rules, not this method. It comes after `match`, `me` and `bots` are set,
    // because the callbacks of `makeFx` read those fields when the match calls them.
    startMatch(match);
    // The player's yaw is taken from the camera in each step when he looks ahead, so the camera
    // has to begin where he faces.
    this.camera.face(me.yaw);
    layer.show('play');
    this.input.letGo();
    this.input.lock();
  }

  /**
   * Drops all that belongs to one match and mends the arena. The stage and the open cards are left
   * to the caller.
   */
  private clearMatch(): void {
    this.fighters.clear();
    this.effects.clear();
    this.hud.clear();
    this.commands.clear();
    this.match = this.me = this.bots = undefined;
    this.isBuying = false;
    this.arena.resetBreakables();
  }

  private showResult(): void {
    const { layer, match, me } = this;
    if (!match || !me) return;
    const actions = {
      again: () => this.startMatch(),
      lobby: () => this.openLobby(),
      menu: () => this.host.toMenu(),
    };
    layer.show('result');
    layer.openCard(resultHtml(match, me), actions, () => this.showResult());
  }

  // The look.

  private applyVisual(): void {
    // The tone is one value shared by the patched materials, so setting it here changes them all.
    const { cross, tone } = this.visual;
    strikeTone.value = tone;
    this.fighters.recolor(this.visual);
    this.layer.el.style.setProperty('--zq-cross', cross);
  }

  openVisual(): void {
    this.input.unlock();
    // The way back depends on where the panel was opened: the lobby and the result are opened
    // anew, while in a match closing the card is enough.
    const back = (): void => {
      if (this.stage === 'lobby') this.openLobby();
      else if (this.stage === 'result') this.showResult();
      else this.layer.cards.close();
    };
    // Each change is stored and shown at once; the panel itself is written again only when its own
    // markup has to change.
    const changed = (isNew: boolean): void => {
      saveStrikeVisual(this.visual);
      this.applyVisual();
      if (isNew) this.rewrite(() => this.openVisual());
    };
    const reset = (): void => {
      resetVisual(this.visual);
      changed(true);
    };
    const card = this.layer.openCard(visualHtml(this.visual), { close: back, reset }, () => this.openVisual());
    card.classList.add('zq-visual');
    bindVisual(card, this.visual, changed);
  }

  // The shop.

  private openBuy(): void {
    const { layer, match, me } = this;
    if (!match || !me) return;
    // Has to be set before `unlock`, or the lost mouse would count as leaving the match and pause
    // it.
    this.isBuying = true;
    this.input.unlock();
    const buys = strikeShop.map(({ id }) => [`buy:${id}`, () => this.doBuy(id)] as const);
    const picks = mayhemPicks.map(id => [`pick:${id}`, () => this.pickMayhem(id)] as const);
    const card = layer.openCard(buyHtml(match, me), Object.fromEntries([...buys, ...picks]), () => this.openBuy());
    card.classList.add('zq-buy');
  }

  /** True: there was one to close. */
  private closeBuy(): boolean {
    this.isBuying = false;
    this.layer.cards.close();
    // Only a match wants the mouse back.
    if (this.stage === 'match') this.input.lock();
    return true;
  }

  private doBuy(id: string): void {
    const { match, me } = this;
    if (!match || !me) return;
    // A refused purchase is heard. The card is written again in either case, since its markup
    // tells of the match as it was when written.
    if (!buy(match, me, id)) this.host.sfx('zq_deny', { vol: 0.5 }, 'land');
    if (this.isBuying) this.rewrite(() => this.openBuy());
  }

  private pickMayhem(id: PrimaryId): void {
    // Matches without the bomb have no purchases: the chosen weapon is noted in the match, and the
    // toast says it comes with the next respawn.
    if (!this.match) return;
    this.match.mayhemPick = id;
    this.host.toast(translate('Ao renascer: {w}', { w: translate(strikeWeapons[id].name) }), '#ffe27a');
    if (this.isBuying) this.rewrite(() => this.openBuy());
  }

  // The player.

  private readHits(): void {
    const { camera, host, match } = this;
    if (!match) return;
    // B opens and closes the shop. The digits come after it, so they already count in the reading
    // that opened it.
    if (host.hit('KeyB')) {
      if (this.isBuying) this.closeBuy();
      else this.openBuy();
    }
    if (this.isBuying) {
      // The first entry has the key 1, the third the key 3, in the order of the list.
      const isChosen = (_: unknown, i: number): boolean => host.hit(`Digit${i + 1}`);
      const item = match.bombMode ? strikeShop.find(isChosen) : undefined;
      const pick = match.bombMode ? undefined : mayhemPicks.find(isChosen);
      if (item) this.doBuy(item.id);
      if (pick) this.pickMayhem(pick);
      // Buying is bound to its phase in matches with the bomb: the shop closes when the phase is
      // over, and B at another time leaves none open. In other matches it stays until the player
      // closes it.
      if (match.bombMode && match.phase !== 'buy') this.closeBuy();
    }
    if (host.hit('KeyV') && !camera.isIso) camera.firstPerson = !camera.firstPerson;
    // A quarter turn for each press, E one way and Q the other; both together cancel out.
    if (camera.isIso) camera.isoYawT += (Number(host.hit('KeyE')) - Number(host.hit('KeyQ'))) * (Math.PI / 2);
  }

  private humanCmd(match: StrikeMatch, me: StrikeAgent): StrikeCommand {
    const { camera, input } = this;
    const command = blankCommand();
    const x = Number(input.held('KeyD')) - Number(input.held('KeyA'));
    const y = Number(input.held('KeyW')) - Number(input.held('KeyS'));
    // Aiming comes before the check for the shop, so the view is kept up to date while the player
    // shops.
    if (camera.isIso) this.aimFromAbove(match, me, command, x, y);
    else this.aimAhead(match, me, command, x, y);
    // In the shop the player stands still, and the rest of the command stays blank: no shot, no
    // jump, no change of weapon.
    if (this.isBuying) {
      command.mx = command.my = 0;
      return command;
    }
    command.fire = input.mouseL;
    command.firePress = input.mouseLHit;
    command.aim = input.mouseR;
    command.jump = input.held('Space');
    command.walk = input.held('ShiftLeft', 'ShiftRight');
    command.crouch = input.held('ControlLeft', 'KeyC');
    command.reload = input.held('KeyR');
    // Seen from above, E turns the camera, so only F is left for using things.
    command.use = input.held('KeyF') || (!camera.isIso && input.held('KeyE'));
    command.slot = this.wantedSlot(me);
    return command;
  }

  private aimAhead(match: StrikeMatch, me: StrikeAgent, command: StrikeCommand, x: number, y: number): void {
    const { camera, input, prefs } = this;
    // The mouse turns more slowly the closer one aims. At a sensitivity of 1, ten pixels turn
    // 0.022 radians from the hip, 0.0154 with the right button held and 0.0077 through the scope.
    const rate = turnRate * prefs.sens * (camera.scoped ? 0.35 : input.mouseR ? 0.7 : 1);
    const turn = Number(input.held('ArrowLeft')) - Number(input.held('ArrowRight'));
    const rise = Number(input.held('ArrowUp')) - Number(input.held('ArrowDown'));
    // The arrows turn by time, 2.4 radians a second, and the mouse by its way, which is why only
    // the arrows are multiplied by the step.
    camera.yaw += 2.4 * turn * STRIKE_STEP - input.mouseDX * rate;
    const pitch = camera.pitch + 1.6 * rise * STRIKE_STEP - input.mouseDY * rate;
    camera.pitch = Math.max(-steepest, Math.min(steepest, pitch));
    command.yaw = camera.yaw;
    command.pitch = camera.pitch;
    command.mx = x;
    command.my = y;
    command.aimDir = camera.thirdAimDir(match, me);
  }

  private aimFromAbove(match: StrikeMatch, me: StrikeAgent, command: StrikeCommand, x: number, y: number): void {
    const aim = this.aimPoint(match, me);
    const eye = eyeOf(me);
    // With the cursor almost on the agent the direction would jump about, so within 0.2 he keeps
    // the yaw he has.
    const yaw = Math.hypot(aim.x - eye.x, aim.z - eye.z) > 0.2 ? yawTowards(eye, aim) : me.yaw;
    const { isoYaw } = this.camera;
    // The keys mean directions on the screen, so they are turned by the camera's yaw first. At a
    // yaw of 0, W gives (0, -1) on the ground.
    const wayX = x * Math.cos(isoYaw) - y * Math.sin(isoYaw);
    const wayZ = -x * Math.sin(isoYaw) - y * Math.cos(isoYaw);
    command.yaw = yaw;
    command.aimDir = wayTo(eye, aim);
    // The match wants movement as seen by the agent, so the way on the ground is turned into his
    // axes. With W going to (0, -1), an agent at yaw 0 walks ahead (mx 0, my 1), and one at a
    // quarter turn steps sideways (mx 1, my 0).
    command.mx = Math.cos(yaw) * wayX - Math.sin(yaw) * wayZ;
    command.my = -Math.sin(yaw) * wayX - Math.cos(yaw) * wayZ;
  }

  private aimPoint(match: StrikeMatch, me: StrikeAgent): Point {
    return this.camera.isoAimPoint(match, me, this.input.cursor, agent => this.reveal(agent));
  }

  /**
   * 0 means to keep the weapon in hand. Keys go before the wheel.
   */
  private wantedSlot(me: StrikeAgent): 0 | Slot {
    const { input } = this;
    if (input.held('Digit1')) return 1;
    if (input.held('Digit2')) return 2;
    if (input.held('Digit3', 'Digit4', 'KeyG')) return 3;
    if (input.wheel === 0) return 0;
    const usable = ([1, 2, 3] as const).filter(slot => canHold(me, slot));
    // The wheel goes round the slots that can be held. With slots 1 and 3, one notch on from 3
    // gives place 2, which wraps to 0 and so to slot 1; adding the length keeps a notch back from
    // going below 0.
    const place = usable.indexOf(me.slot) + Math.sign(input.wheel);
    return usable[(place + usable.length) % usable.length] ?? 0;
  }

  /** Whether the player may know where somebody is. */
  private reveal(agent: StrikeAgent): boolean {
    const { match, me, stage } = this;
    // The one rule for figures, map, labels and aiming from above, so that none of them gives away
    // a rival whom another hides. Once the round or the match is over, all may be seen.
    return !match || !me || agent.team === me.team || agent.seenT > 0 || match.phase === 'end' || stage === 'result';
  }

  // What is seen and heard.

  updateVisual(dt: number, active: boolean, isCovered: boolean): void {
    const { camera, host, match, me, stage } = this;
    this.layer.dim(isCovered);
    this.effects.update(dt);
    this.arenaView.update(match);
    // Without a match, or in the lobby, only the chosen athlete is shown, and nothing below is
    // drawn.
    if (!match || !me || stage === 'lobby') {
      camera.showLobby(dt);
      this.showPreview(dt);
      host.cam.yaw = camera.viewYaw;
      return;
    }
    const { isIso } = camera;
    const reveal = (agent: StrikeAgent): boolean => this.reveal(agent);
    // The camera goes first, because the figures, the map and the labels are drawn from where it
    // stands now.
    camera.update(match, me, dt, () => this.aimPoint(match, me));
    this.fighters.update(match, { me, isIso, hidesMe: camera.hidesMe, camera: camera.cam3d.position, reveal }, dt);
    host.cam.yaw = camera.viewYaw;
    const { clientHeight, clientWidth } = host.dom;
    // From above the cross follows the cursor; otherwise it stays in the middle of the page.
    const aim = isIso ? this.input.pixel : { x: clientWidth / 2, y: clientHeight / 2 };
    const isFighting = stage === 'match' && !this.isBuying;
    // While the game isn't active no time passes for the HUD, though it is still drawn.
    this.hud.update(match, me, active ? dt : 0, {
      spread: spreadOf(me),
      aimX: aim.x,
      aimY: aim.y,
      scoped: camera.scoped,
      showCross: isFighting,
      hint: stage === 'match' ? this.hintText(match, me, active) : '',
    });
    this.hud.setBoard(match, me, isFighting && this.input.held('Tab'));
    this.map.draw(match, me, camera.viewYaw, reveal);
    this.drawLabels(match, me, clientWidth, clientHeight);
  }

  private hintText(match: StrikeMatch, me: StrikeAgent, active: boolean): string {
    const { camera, input } = this;
    // The first hint that fits is shown, and the order is their weight: without the mouse the
    // player can't aim, so that comes before the rest.
    if (!camera.isIso && !input.locked && !this.isBuying && active) {
      return translate('Clique para mirar (Esc solta o mouse)');
    }
    if (canBuy(match, me)) return translate('Fase de compra: B abre a loja');
    if (!me.alive) {
      if (match.bombMode) return translate('Você foi abatido — espere a próxima rodada');
      // Rounded up, so 2.3 seconds show as 3, and a time below zero as 0.
      return translate('Renascendo em {n}…', { n: Math.max(0, Math.ceil(me.respawnT)) });
    }
    if (me.hasBomb && match.phase === 'live' && onSite(match, me)) return translate('Segure F para plantar a krakelon');
    return me.side === 'def' && canDefuse(match, me) ? translate('Segure F para desarmar') : '';
  }

  /**
   * Used again for each label instead of making new ones in each frame. For this reason the labels
   * take over `x` and `y` and don't keep `place`.
   */
  private readonly head = new Vector3();
  private readonly place = { x: 0, y: 0, isAhead: false };

  private drawLabels(match: StrikeMatch, me: StrikeAgent, width: number, height: number): void {
    const { camera } = this;
    const labels: AgentLabel[] = [];
    for (const agent of match.agents) {
      const isMate = agent.team === me.team;
      if (!agent.alive || agent === me || !this.reveal(agent)) continue;
      const { x, y, z } = above(agent, heightOf(agent) + 0.35);
      // When looking ahead, rivals more than 25 away have no label; mates have one at any
      // distance.
      if (!isMate && !camera.isIso && distanceOf({ x, y, z }, camera.cam3d.position) > 25) continue;
      const place = placeOnPage(camera.cam3d, { width, height }, this.head.set(x, y, z), this.place);
      // Distance from the middle as a share of the page, where 0.5 is the edge. Up to 0.55 is
      // drawn, so on a page 1000 wide a label may lie 50 outside.
      const [farX, farY] = [Math.abs(place.x / width - 0.5), Math.abs(place.y / height - 0.5)];
      if (!place.isAhead || farX > 0.55 || farY > 0.55) continue;
      // Mates show their name, and who has the bomb; rivals show only their health.
      const text = isMate ? `${agent.name}${agent.hasBomb ? ' 🧀' : ''}` : '';
      const color = strikeTeamColors[agent.team];
      labels.push({ x: place.x, y: place.y, text, color, ...(isMate ? {} : { hp: Math.round(agent.hp) }) });
    }
    this.hud.drawLabels(labels);
  }

  private showPreview(dt: number): void {
    const { at, yaw } = this.camera.previewPlace();
    // Built again only when another look is chosen. At first there is no preview, which differs
    // from any sheet as well.
    if (this.preview?.sheet !== this.prefs.sheet) {
      this.removePreview();
      this.preview = new BlockChar(this.prefs.sheet, this.cfg.charHeight);
      this.preview.setBand(strikeTeamColors[0]);
      this.preview.holdItem(this.fighters.weapons.take('rifle'));
      this.preview.root.position.set(at.x, at.y, at.z);
      this.preview.face(yaw + 0.75);
      this.root.add(this.preview.root);
    }
    this.previewT += dt;
    this.preview.play('idle');
    // Sways slowly between -0.25 and 0.05, one round in about eight seconds.
    this.preview.aim = 0.15 * Math.sin(0.8 * this.previewT) - 0.1;
    this.preview.update(dt);
  }

  private removePreview(): void {
    this.preview?.dispose();
    this.preview = undefined;
  }

  /** Fainter from far away. */
  private sound(id: string, pos: Readonly<Point> | undefined, vol = 1, fallback?: string): void {
    const { camera, host, me } = this;
    // Seen from above, one hears from where the camera looks, otherwise from where the player
    // stands.
    const ear = camera.isIso ? this.focus : me?.pos;
    // At half of `hearing`, 22.5, a sound has half its volume. From about 42 on it stays at 0.06,
    // so it doesn't vanish. Sounds without a place are heard in full.
    const near = pos && ear ? Math.max(0.06, 1 - distanceOf(pos, ear) / hearing) : 1;
    host.sfx(id, { vol: vol * near, pitch: 0.94 + 0.12 * Math.random() }, fallback);
  }

  private makeFx(): StrikeFx {
    const { effects, fighters, host, hud } = this;
    const at = new Vector3();
    const burst = ({ x, y, z }: Readonly<Point>, color: string, count: number): void => {
      host.burst(at.set(x, y, z), color, count);
    };
    // The callbacks read `this.me` and `this.bots` when they are called, as both are set only
    // after the match has been made with this object.
    return {
      message: (text, color, sub, values) => hud.banner(text, color, sub, values),
      sound: (id, pos, vol, fallback) => this.sound(id, pos, vol, fallback),
      nade: (grenade, removed) => effects.setNade(grenade, removed),
      shot: (shooter, origin, end, id, kind) => {
        const { pellets, tracer } = strikeWeapons[id];
        const isMine = shooter === this.me;
        this.bots?.hear(origin, shooter);
        const muzzle = fighters.muzzleOf(shooter);
        // Pellets that hit nothing are drawn only four times in ten, to spare tracers; single
        // shots and hits are drawn each time.
        const isDrawn = kind !== 'none' || pellets === 1 || Math.random() < 0.4;
        // A tracer colour from the player's settings goes before that of the weapon.
        if (isDrawn) effects.addTracer(muzzle, end, this.visual.tracer || tracer, isMine ? 0.08 : 0.12);
        effects.addFlash(muzzle);
        const [color, count] = bursts[kind] ?? [];
        if (color && count) burst(end, color, count);
        if (isMine) host.shake(id === 'sniper' ? 0.12 : id === 'escopeta' ? 0.1 : 0.03);
      },
      hurt: (victim, attacker, amount, head) => {
        // Both halves run when the player hurts himself: he gets the hit marker and the blow.
        if (attacker === this.me) {
          hud.hitMarker(head);
          if (head) host.sfx('zq_head', { vol: 0.8 }, 'land');
          else host.sfx('zq_hit', { vol: 0.5 }, 'land');
        }
        if (victim !== this.me) return;
        hud.hurt();
        // Grows with the damage: 40 shakes by 0.2, and from 60 on it stays at 0.3.
        host.shake(Math.min(0.3, amount / 200));
      },
      kill: (attacker, victim, id, head) => this.onKill(attacker, victim, id, head),
      broke: ({ kind, max, min }) => {
        const middle = { x: (min.x + max.x) / 2, y: (min.y + max.y) / 2, z: (min.z + max.z) / 2 };
        const isGlass = kind === 'vidro';
        burst(middle, isGlass ? '#d8f2ff' : '#b08050', 18);
        this.sound(isGlass ? 'zq_glass' : 'zq_wood', middle, 0.9, 'land');
      },
      explode: (pos, big) => {
        burst(pos, '#ffcc33', big ? 80 : 30);
        burst(pos, '#ff7a3a', big ? 50 : 16);
        effects.addBlast(pos, big ? 9 : 4.5);
        this.sound('zq_boom', pos, big ? 1 : 0.8, 'death');
        // The share of the reach that lies between, 30 for a big blast and 15 for a small one. A
        // big one at 15 shakes by 0.8 × 0.5 = 0.4, and beyond its reach not at all.
        const far = this.me ? distanceOf(this.me.pos, pos) / (big ? 30 : 15) : 1;
        host.shake(Math.max(0, (big ? 0.8 : 0.4) * (1 - far)));
      },
      roundEnd: (team, reason) => {
        const hasWon = team === this.me?.team;
        if (hasWon) host.achieve('zq_rounds');
        hud.banner(hasWon ? 'RODADA VENCIDA' : 'RODADA PERDIDA', hasWon ? '#7aff8a' : '#ff6b6b', reason);
        host.sfx(hasWon ? 'zq_win' : 'zq_lose', { vol: 0.8 }, hasWon ? 'crystal' : 'hurt');
      },
      matchEnd: team => {
        if (team === this.me?.team) host.achieve('zq_wins');
        // Set before the mouse is let go, or `onLost` would take it for a match that was left and
        // pause the host.
        this.stage = 'result';
        this.isBuying = false;
        this.input.unlock();
        this.showResult();
      },
    };
  }

  private onKill(...[attacker, victim, id, head]: Parameters<StrikeFx['kill']>): void {
    const { host, me } = this;
    if (!me) return;
    this.hud.killfeed(attacker, victim, id, head, me);
    this.fighters.fall(victim, me, victim.team === me.team || this.reveal(victim));
    this.sound('zq_death', victim.pos, 0.8, 'death');
    // Killing oneself earns nothing.
    if (attacker === me && victim !== me) {
      host.achieve('zq_kills');
      if (head) host.achieve('zq_heads');
      host.sfx('zq_kill', { vol: 0.8 }, 'crystal');
    }
    if (victim !== me) return;
    // Without an attacker the text names nobody.
    const text = attacker ? translate('Abatido por {n}', { n: attacker.name }) : translate('Você caiu');
    host.toast(text, '#ff8080');
  }

  dispose(): void {
    this.input.unlock();
    this.host.dom.classList.remove('zq-locked');
    this.layer.close();
    // Comes before the parts are disposed of below, since clearing still works on the figures and
    // effects.
    this.clearMatch();
    this.removePreview();
    // Other levels are drawn with the same materials.
    strikeTone.value = 0;
    for (const part of [this.fighters, this.effects, this.arenaView]) part.dispose();
    this.root.removeFromParent();
  }
}

/** What is stored and can't be chosen any more is as usual. */
function loadPrefs(): StrikePrefs {
  // Gets a copy of the defaults, because the lobby changes the preferences in place and would
  // otherwise change the defaults too.
  const prefs = loadStored<StrikePrefs>(prefsKey, { ...strikePrefsDefaults });
  const usual = strikePrefsDefaults;
  // `hasOwn` looks only at the table's own entries, so a stored word such as `toString` isn't
  // taken for a mode.
  if (!Object.hasOwn(strikeModes, prefs.mode)) prefs.mode = usual.mode;
  if (!Object.hasOwn(strikeBotSkills, prefs.difficulty)) prefs.difficulty = usual.difficulty;
  if (!strikeSkins.some(({ sheet }) => sheet === prefs.sheet)) prefs.sheet = usual.sheet;
  if (!sideChoices.some(([side]) => side === prefs.side)) prefs.side = usual.side;
  if (!difficulties.some(([id]) => id === prefs.difficulty)) prefs.difficulty = usual.difficulty;
  // Kept from 0.3 to 3: a stored 5 becomes 3, and what isn't a finite number becomes the default.
  prefs.sens = Number.isFinite(prefs.sens) ? Math.max(0.3, Math.min(3, prefs.sens)) : usual.sens;
  return prefs;
}
