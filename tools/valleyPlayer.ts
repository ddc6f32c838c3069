// Plays the valley by its rules alone, without a page: what takes half an hour is over in seconds. `playValley.ts` counts.
import { Group, OrthographicCamera, Vector3 } from 'three';
import celeiro from '../games/farol/levels/celeiro.json';
import cripta from '../games/farol/levels/cripta.json';
import vale from '../games/farol/levels/vale.json';
import { attributeToRaise, goodToBuy, isForSale, skillToLearn } from '../journeys/valley/habits';
import { decide, type Eyes, type Intent, type Mind, newMind, tried } from '../journeys/valley/mind';
import type { Entity } from '../src/engine/entities/entity';
import { BlockWorld } from '../src/engine/level/blockWorld';
import type { LevelDef } from '../src/engine/level/definition';
import type { EngineHooks } from '../src/engine/module';
import { rpgData } from '../src/engine/rpg/data/design';
import { newHero, type RpgHero } from '../src/engine/rpg/data/heroes';
import { castSkill } from '../src/engine/rpg/play/combat/castSkill';
import { playFrame } from '../src/engine/rpg/play/frame';
import type { RpgGame, RpgUi } from '../src/engine/rpg/play/game';
import { dodge } from '../src/engine/rpg/play/hero/dodge';
import { attackOrder, giveOrder } from '../src/engine/rpg/play/hero/orders';
import { refreshStats } from '../src/engine/rpg/play/heroState';
import { begin, respawnHero, startHero } from '../src/engine/rpg/play/life';
import { drinkPotion } from '../src/engine/rpg/play/loot/consumables';
import { useScroll } from '../src/engine/rpg/play/loot/portals';
import { newGame } from '../src/engine/rpg/play/newGame';
import { npcQuests } from '../src/engine/rpg/play/quests/people';
import { acceptQuest, completeQuest } from '../src/engine/rpg/play/quests/quests';
import type { RpgUnit } from '../src/engine/rpg/play/unit';
import { travel } from '../src/engine/rpg/play/world/dungeons';
import { setupLevelObjects } from '../src/engine/rpg/play/world/levelObjects';
import type { UiShell } from '../src/engine/rpg/ui/shell';
import { isBetter } from '../src/engine/rpg/ui/windows/compare';
import { buyGood, buyStock, equip, sell, stockPrice } from '../src/engine/rpg/ui/windows/deeds';
import { openShop } from '../src/engine/rpg/ui/windows/shop';
import { ValleyTally } from './valleyTally';

/**
 * The keys are the level ids that `goto` hands over, since `open` looks them up here.
 */
const levels: Readonly<Record<string, unknown>> = { vale, cripta, celeiro };

/** Seconds of a frame, and between two thoughts. */
const frame = 1 / 60;
const thought = 0.2;

/** Of the thoughts of somebody without any skill, so many come to nothing. */
const slips = 0.7;

/** Seconds that people take for what they read and press. */
const takes = { letter: 1 / 14, talk: 3, page: 3, deed: 4, shop: 10, travel: 3 } as const;

/** Nobody needs so many seconds. */
const longest = 1.2 * 3600;

/**
 * The view that `open` gives to the host's `cam` is this same one: a yaw of 45 degrees is π/4, an
 * elevation of 48 degrees about 0.84 radians, and the zoom of 13 is its `viewH`.
 */
const cfg = { zoom: 13, elevation: 48, yaw: 45, heroHeight: 1.5, mode: 'jogo', ambience: '', ambienceVolume: 0 };

/** Until the ending, or until `isOver`. */
export function playValley(cls: string, skill?: number, isOver: (game: RpgGame) => boolean = () => false): ValleyTally {
  const player = new RulesPlayer(newHero('Farelo', cls), newMind(skill));
  // The limits are looked at only between turns, so a long talk or a visit to the shop can still
  // run somewhat past `longest`.
  while (!player.hasEnded && !isOver(player.game) && player.tally.seconds < longest) player.turn();
  return player.tally;
}

/**
 * Each turn asks the mind for one intent, carries it out and lets the game run on for a moment.
 * The game answers through the callbacks of `open` and `screens`, which mostly just leave a note
 * in a field. `turn` and `use` read those notes later, so that nothing is answered in the middle
 * of a frame.
 */
class RulesPlayer implements Eyes {
  game: RpgGame;
  hasEnded = false;
  readonly tally: ValleyTally;
  /**
   * The level that comes next. The game is exchanged only at the start of a turn, so whatever runs
   * when `goto` is called finishes with the game it began with.
   */
  private next: string | undefined;
  /** With whom he has come to talk, and what the death screen or a travel point asks. */
  private talk: RpgUnit | undefined;
  private isAtPoint = false;
  private hasFallen = false;
  private readonly shell: UiShell;

  constructor(
    hero: RpgHero,
    private readonly mind: Mind,
  ) {
    // The tally has to be there before the hero starts, because a story that opens then books its
    // time on it.
    this.tally = new ValleyTally(hero);
    this.game = this.open('vale');
    startHero(this.game, hero);
    // Only what the deeds of the shop need. The cast hides all other fields from the type check,
    // so a deed that comes to read one more finds it undefined. `trade` and `tidy` put the current
    // game in before they use it.
    this.shell = {
      shop: { stock: [], kind: 'shop', stockFor: '', sellArmed: '' },
      tip: { classList: { add() {} } },
      refresh() {},
    } as unknown as UiShell;
  }

  hasBetter(): boolean {
    return this.better() >= 0;
  }

  /**
   * The order of the questions matters: a new level goes before a fall, a fall before plain
   * waiting, and only a living hero gets to think.
   */
  turn(): void {
    const { game, mind, tally } = this;
    if (this.next) {
      this.game = this.open(this.next);
      // Cleared before `begin`, so that a `goto` during the first second is kept for the next
      // turn. From here on `game` is still the old level, hence `this.game`.
      this.next = undefined;
      begin(this.game);
      this.pass(1);
      return;
    }
    if (this.hasFallen) {
      this.hasFallen = false;
      mind.doing = 'falls';
      this.pass(takes.page, true);
      respawnHero(game);
      return;
    }
    // He is dead, but the death screen has not opened yet: time must go on until `openDeath` is
    // called.
    if (game.phase === 'dead') {
      this.pass(thought);
      return;
    }
    // With a skill of 0.5 this is 0.7 × 0.5, so 35 of 100 thoughts are lost; with a skill of 1
    // none is. The order he already has goes on meanwhile.
    if (Math.random() < slips * (1 - mind.skill)) {
      this.pass(thought);
      return;
    }
    const intent = decide(game, mind, this);
    if (process.env.FIGHT && game.host.def.id === process.env.FIGHT && mind.doing === 'fights') {
      const h = game.heroUnit as RpgUnit;
      // Among the foes, `>` marks the one the mind has chosen, `!` those whose target is the hero,
      // and `R` those on their way back.
      console.log(
        'F',
        game.time.toFixed(1),
        intent.does,
        'skill' in intent ? intent.skill : '',
        `hero ${h.x.toFixed(1)} ${h.z.toFixed(1)} hp ${game.hp.toFixed(0)} res ${game.res.toFixed(0)}`,
        game.units
          .filter(u => !u.dead && u.faction === 1 && u.dist(h) < 12)
          .map(
            u =>
              `${u === mind.foe ? '>' : ''}${u.mobId.slice(5, 9)} ${u.x.toFixed(1)} ${u.z.toFixed(1)} ${u.hp.toFixed(0)}${u.target === h ? '!' : ''}${u.returning ? 'R' : ''}`,
          )
          .join(' | '),
      );
    }
    this.act(intent);
    this.pass(thought);
    tally.look(game, mind);
  }

  /**
   * Builds a level with a host that has neither keys nor picture nor sound. No key is held and the
   * stick rests, so he moves by the orders that `act` and `use` give.
   */
  private open(id: string): RpgGame {
    const def = { id, ...(levels[id] as object) } as unknown as LevelDef;
    const idle = (): void => {};
    const host = {
      def,
      world: new BlockWorld(def),
      entities: def.entities.map(thing),
      cam: { yaw: Math.PI / 4, pitch: 0.84, viewH: 13, target: new Vector3() },
      camera: () => new OrthographicCamera(),
      held: () => false,
      hit: () => false,
      stick: { x: 0, y: 0 },
      device: () => 'keys',
      goto: (level: string) => {
        this.next = level;
      },
      ...Object.fromEntries(['sfx', 'loop', 'duck', 'fx', 'shake', 'toast', 'achieve'].map(name => [name, idle])),
    } as unknown as EngineHooks;
    if (!rpgData) throw new Error('run it with GAME=farol');
    const game = newGame(cfg, host, rpgData, new AbortController().signal, () => this.screens());
    setupLevelObjects(game);
    return game;
  }

  /**
   * Windows that would wait for a press either go on at once or leave a note for `turn` and `use`.
   */
  private screens(): RpgUi {
    const known: Partial<RpgUi> = {
      fade: act => act(),
      openStory: (pages, done) => {
        // Two pages with 140 letters in all, titles included, take 10 + 6 = 16 seconds. They are
        // only booked: unlike in `pass`, the world stands still meanwhile.
        const letters = pages.reduce((sum, { text, title }) => sum + text.length + title.length, 0);
        this.tally.wait('stories', letters * takes.letter + pages.length * takes.page);
        done();
      },
      openDialog: npc => {
        this.talk = npc;
      },
      openWaypoints: () => {
        this.isAtPoint = true;
      },
      openDeath: () => {
        this.hasFallen = true;
      },
      openNightmare: () => {
        this.hasEnded = true;
      },
      isReading: false,
      labelRects: new Map(),
    };
    // Every name not listed above becomes a function that does nothing. Values that are no
    // functions must therefore be listed: without its entry `isReading` would be such a function,
    // and so count as true. Its `false` survives because `??` replaces only null and undefined.
    return new Proxy(known, { get: (target, key) => Reflect.get(target, key) ?? (() => {}) }) as RpgUi;
  }

  private act(intent: Intent): void {
    const { game, tally } = this;
    switch (intent.does) {
      case 'walk':
        giveOrder(game, { type: 'move', x: intent.to.x, z: intent.to.z });
        break;
      case 'strike':
        // An attack on the same unit is left running instead of being replaced by a new order with
        // every thought.
        if (game.control.order?.type !== 'attack' || game.control.order.unit !== intent.unit)
          giveOrder(game, attackOrder(intent.unit));
        break;
      case 'cast':
        castSkill(game, intent.skill, intent.at);
        break;
      case 'dodge':
        dodge(game, intent.way);
        break;
      case 'drink':
        tally.potions += intent.potion === 'hp' ? 1 : 0;
        drinkPotion(game, intent.potion);
        break;
      case 'read':
        useScroll(game);
        // No thought falls into this time, so no new order comes in between.
        this.pass(1.3);
        break;
      case 'tidy':
        this.tidy();
        break;
      case 'use':
        this.use(intent);
        break;
    }
  }

  /**
   * Goes to a thing and uses it, then deals with whatever window that has opened.
   */
  private use({ thing, travelTo }: Extract<Intent, { does: 'use' }>): void {
    const { game, mind } = this;
    giveOrder(game, thing);
    // The order is compared by identity: the wait ends as soon as it is finished or replaced, and
    // after two seconds in any case. `tried` is told either way.
    for (let t = 0; t < 2 && game.control.order === thing; t += frame) this.pass(frame);
    tried(game, mind, thing);
    if (this.talk) this.answer(this.talk);
    if (this.isAtPoint && travelTo) {
      const point = game.waypoints.find(({ name }) => name === travelTo);
      this.pass(takes.travel, true);
      if (point) travel(game, point);
    }
    // Both notes are used up here, or the next thing would be answered with this one's window.
    this.talk = undefined;
    this.isAtPoint = false;
  }

  /** Takes all that somebody offers. */
  private answer({ npc }: RpgUnit): void {
    const { game } = this;
    const { design } = game;
    this.pass(takes.talk, true);
    // Asked anew each round, since finishing one quest can open the next. The limit ends the loop
    // should a quest keep its state.
    for (let n = 0; n < 9; n++) {
      const [word] = npcQuests(game, npc).filter(({ s }) => s === 'ready' || s === 'available');
      if (!word) break;
      const lines = (word.s === 'ready' ? word.q.done : word.q.offer) ?? [];
      // An offer of 280 letters takes 20 + 3 seconds; one without lines still takes the 3.
      this.pass(lines.join('').length * takes.letter + takes.talk, true);
      if (word.s === 'ready') completeQuest(game, word.q);
      else acceptQuest(game, word.q);
      // Noted at once, so that the minute of a finished quest does not include the reading that
      // follows.
      this.tally.note(game);
    }
    const { role } = design.npcs[npc] ?? {};
    if (role === 'smith' || role === 'shop') this.trade(npc, role);
    this.tidy();
  }

  /**
   * Sells first, then buys gear, then goods, so that the proceeds can pay for the purchases.
   */
  private trade(npc: string, kind: 'smith' | 'shop'): void {
    const { game, tally } = this;
    const { hero } = game;
    const shell: UiShell = Object.assign(this.shell, { game });
    if (!hero) return;
    this.pass(takes.shop, true);
    openShop(shell, npc, kind);
    shell.left = 'shop';
    // Goes by cell number and so relies on `sell` leaving the other items in their cells. What is
    // better than his gear stays for `tidy`.
    hero.inv.forEach((item, cell) => {
      if (!item || !isForSale(item) || isBetter(hero, item)) return;
      this.pass(takes.deed / 3, true);
      const before = hero.gold;
      sell(shell, cell);
      tally.sold += hero.gold - before;
    });
    // At the smith this much gold stays in the purse: with 300 he buys for 180 at most.
    const spare = kind === 'smith' ? 120 : 0;
    for (let n = 0; n < 9; n++) {
      const place = shell.shop.stock.findIndex(
        item => !('paid' in item) && isBetter(hero, item) && stockPrice(item) <= hero.gold - spare,
      );
      if (place < 0) break;
      buyStock(shell, place);
      shell.left = undefined;
      // Put on before the next look at the stock, so that `isBetter` compares with what he wears
      // by then.
      this.tidy();
      shell.left = 'shop';
    }
    // There is no limit here: the loop ends because each purchase changes what `goodToBuy` sees.
    for (let good = goodToBuy(game, hero); kind === 'shop' && good; good = goodToBuy(game, hero)) {
      this.pass(0.5, true);
      buyGood(shell, good);
    }
    shell.left = undefined;
  }

  /**
   * The first cell of the bag with something better, or -1. Cell 0 is a valid answer, so callers
   * compare with 0.
   */
  private better(): number {
    const { hero } = this.game;
    return hero ? hero.inv.findIndex(item => item && isBetter(hero, item)) : -1;
  }

  private tidy(): void {
    const { game, tally } = this;
    const { hero } = game;
    if (!hero) return;
    const shell: UiShell = Object.assign(this.shell, { game });
    // Starts over after each change, as one new piece can make another in the bag worthless. It
    // relies on `equip` changing what `better` finds.
    for (let cell = this.better(); cell >= 0; cell = this.better()) {
      this.pass(takes.deed, true);
      equip(shell, cell);
      tally.changes++;
    }
    // The time is taken once, however many points there are to give.
    if (hero.statPts > 0) this.pass(takes.deed, true);
    for (; hero.statPts > 0; hero.statPts--) hero.add[attributeToRaise(game, hero)]++;
    if (hero.skillPts > 0) this.pass(takes.deed, true);
    for (; hero.skillPts > 0; hero.skillPts--) {
      const skill = skillToLearn(game, hero);
      // Points for which there is no skill to learn are kept for later.
      if (!skill) break;
      hero.ranks[skill] = (hero.ranks[skill] ?? 0) + 1;
    }
    // The points were written straight into the hero, so what follows from them has to be worked
    // out again.
    refreshStats(game);
  }

  /**
   * All time in which the world moves goes through here, frame by frame. It moves on while he
   * reads, too; `isReading` only changes how the tally books it.
   */
  private pass(seconds: number, isReading = false): void {
    const { game, mind, tally } = this;
    for (let t = 0; t < seconds; t += frame) {
      playFrame(game, frame);
      // What else only happens where it is seen.
      for (const drop of game.loot) drop.t += frame;
      // Nothing draws these here, so they are emptied each frame instead of piling up.
      game.effects.length = game.popups.length = 0;
      tally.pass(game, mind, frame, isReading);
    }
  }
}

/**
 * The position is the one of the level's own data, not a copy.
 */
function thing(def: LevelDef['entities'][number]): Entity {
  return { def, pos: def.pos, obj: new Group(), remove() {} } as unknown as Entity;
}
