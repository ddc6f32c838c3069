// What the page is given: a player who plays the valley in it until something is so.
import { mulberry32 } from '../../src/engine/base/chance';
import type { RpgGame } from '../../src/engine/rpg/play/game';
import { enough, Fingers, type Way } from './fingers';
import { Hands } from './hands';
import { decide, newMind } from './mind';

export type Moment =
  /** The hero stands in the valley, or is told a story. */
  | 'here'
  /** Something has just been paid for. */
  | 'paid'
  /** The boss who is near has lost half of his life. */
  | 'half'
  | 'ending'
  /** The next difficulty has begun. */
  | 'next'
  | { readonly quest: string; readonly s: 'active' | 'ready' | 'done' };

export interface Wish {
  readonly way: Way;
  readonly cls: string;
  readonly until: Moment;
}

export interface Told {
  readonly isSo: boolean;
  readonly minutes: number;
  /** Where nothing went on for five seconds. */
  readonly hangs: readonly string[];
  /** What he was last about. */
  readonly doing: string;
  /** What lay over something that was to be pressed. */
  readonly covered: readonly string[];
}

/** Seconds between two thoughts, and without any progress. */
const thought = 0.2;
const patience = 5;

/** Minutes that nobody needs from one moment to the next. */
const longest = 25;

// The valley goes the same way each time.
const chance = mulberry32(7);
Math.random = () => chance();

let hands: Hands | undefined;

async function play({ cls, until, way }: Wish): Promise<Told> {
  hands ??= new Hands(new Fingers(way));
  const { fingers, windows } = hands;
  const mind = newMind();
  const watch = new Watch();
  const hasCome = waitFor(until);
  fingers.hasSeen = () => fingers.game !== undefined && hasCome(fingers.game);
  let isSo = fingers.hasSeen();
  try {
    // Whatever he was about when he last stopped.
    if (!isSo) await windows.close();
    while (!isSo && watch.seconds < 60 * longest) {
      const { game } = fingers;
      const isLed = await windows.leadOn(cls);
      if (!isLed && game?.heroUnit && game.phase === 'play') {
        await hands.act(game, game.heroUnit, mind, decide(game, mind, windows));
      }
      await fingers.pass(thought);
      if (game) watch.look(game, mind.doing);
    }
  } catch (error) {
    if (error !== enough) throw error;
    isSo = true;
  }
  fingers.hasSeen = () => false;
  hands.letGo();
  return { isSo, minutes: watch.seconds / 60, hangs: [...watch.hangs], doing: mind.doing, covered: fingers.covered };
}

function waitFor(moment: Moment): (game: RpgGame) => boolean {
  let purse = 0;
  const moments = {
    here: ({ phase }: RpgGame) => phase === 'play' || phase === 'story',
    paid: ({ hero }: RpgGame) => {
      const before = purse;
      purse = hero?.gold ?? 0;
      return purse < before;
    },
    half: ({ bossNear }: RpgGame) => bossNear !== undefined && bossNear.hp < bossNear.maxHp / 2,
    ending: ({ hero, phase }: RpgGame) => hero?.ended === true && phase === 'story',
    next: ({ hero }: RpgGame) => (hero?.diff ?? 0) > 0,
  };
  if (typeof moment === 'string') return moments[moment];
  return ({ hero }) => hero?.quests[moment.quest]?.s === moment.s;
}

/** Sees whether the hero gets on. */
class Watch {
  seconds = 0;
  readonly hangs = new Set<string>();
  private readonly last = { x: 0, z: 0, sum: 0, at: 0 };
  private time = 0;

  look({ hero, heroUnit, host, hp, phase, time, units }: RpgGame, doing: string): void {
    this.seconds += Math.max(thought, time - this.time);
    this.time = time;
    if (!hero || !heroUnit) return;
    const { last, seconds } = this;
    const foes = units.reduce((sum, unit) => sum + (unit.faction === 1 && unit.target ? unit.hp : 0), 0);
    const sum = foes + hero.gold + hero.kills + hero.xp + hp;
    const hasMoved = Math.hypot(heroUnit.x - last.x, heroUnit.z - last.z) > 1;
    if (hasMoved || Math.abs(sum - last.sum) > 2 || phase !== 'play') {
      Object.assign(last, { x: heroUnit.x, z: heroUnit.z, sum, at: seconds });
    } else if (seconds - last.at > patience) {
      this.hangs.add(`${doing} at ${heroUnit.x.toFixed(1)}, ${heroUnit.z.toFixed(1)} in ${host.def.id}`);
      last.at = seconds;
    }
  }
}

declare global {
  interface Window {
    playValley: typeof play;
  }
}

window.playValley = play;
