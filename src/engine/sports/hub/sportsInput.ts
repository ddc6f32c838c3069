// Turns keys, pads, clicks and fingers into what the match is told of each person, as the camera sees the court.
import { GamePad, type PadControl } from '../../gamekit/pad';
import type { Presses } from '../../gamekit/steps';
import type { EngineHooks } from '../../module';
import type { SportInfo } from '../data/sportsTable';
import { idlePad, type SportPad } from '../play/pads';
import { LocalPads } from './localPads';

type Control = 'hit' | 'jump' | 'dash' | 'dive' | 'special';

/** Turns a push of the stick into a way on the court, as the camera sees it. Up leads away from the camera. */
export function toCourt(right: number, up: number, yaw: number): { x: number; z: number } {
  const [sin, cos] = [Math.sin(yaw), Math.cos(yaw)];
  return { x: right * cos - up * sin, z: -right * sin - up * cos };
}

export class SportsInput implements Presses {
  /** Of both persons; the second is idle where one plays alone. */
  readonly pads: [SportPad, SportPad] = [{ ...idlePad }, { ...idlePad }];
  /** What fingers press; for one person also keys and pad. */
  readonly thumbs: GamePad<Control>;

  private readonly locals: LocalPads | undefined;
  /** The court was clicked, which means hit. */
  private clicked = false;
  private isPlaying = false;
  private readonly ended = new AbortController();

  constructor(
    private readonly host: EngineHooks,
    private readonly info: SportInfo,
    isForTwo: boolean,
  ) {
    const { signal } = this.ended;
    this.locals = isForTwo ? new LocalPads(signal) : undefined;
    this.thumbs = new GamePad(host, { el: host.uiEl, signal }, controlsOf(info, isForTwo), { isTouchOnly: isForTwo });
    this.thumbs.el.classList.add('sp-touch');
    // Nobody plays on while he looks for his gamepad. One that falls asleep beside the keyboard was nobody's.
    const onPadLost = (): void => {
      if (this.isPlaying && (isForTwo || host.device() === 'pad')) host.pause();
    };
    window.addEventListener('gamepaddisconnected', onPadLost, { signal });
  }

  /** Whether the match is in front, and not a card or a menu. May be called in every frame. */
  listen(isPlaying: boolean): void {
    this.isPlaying = isPlaying;
    this.thumbs.show(isPlaying);
    this.locals?.listen(isPlaying);
  }

  /** A press on the court itself. */
  click(): void {
    this.clicked = true;
  }

  read(): void {
    const { locals, thumbs } = this;
    thumbs.read();
    locals?.read();
    const [first, second] = this.pads;
    const { yaw } = this.host.cam;
    const steers = thumbs.x !== 0 || thumbs.y !== 0;
    const [one, two] = locals?.pads ?? [];
    const way = one && !steers ? toCourt(one.right, one.up, yaw) : toCourt(thumbs.x, thumbs.y, yaw);
    first.x = way.x;
    first.z = way.z;
    first.hit = thumbs.hit('hit') || this.clicked || one?.hit === true;
    first.jump = thumbs.hit('jump') || one?.jump === true;
    // A pad's button may mean both: then it hits.
    const dashes = thumbs.hit('dash') && !thumbs.hit('hit');
    first.dive = thumbs.hit('dive') || dashes || one?.dive === true;
    first.hitHeld = thumbs.held('hit') || one?.hitHeld === true;
    first.special = thumbs.held('special') || one?.special === true;
    if (two) {
      const { dive, hit, hitHeld, jump, right, special, up } = two;
      Object.assign(second, { dive, hit, hitHeld, jump, special, ...toCourt(right, up, yaw) });
    }
    for (const pad of this.pads) this.fit(pad);
  }

  /** Some sports have no jump, whose key hits then, and some nothing to dive for. */
  private fit(pad: SportPad): void {
    const { dive, spaceHits } = this.info;
    if (spaceHits) {
      pad.hit ||= pad.jump;
      pad.jump = false;
    }
    pad.dive &&= dive;
  }

  /** Play pauses: what is pressed now is dropped. Only a pad's button that is still held when it goes on counts then. */
  rest(): void {
    this.thumbs.read();
    this.forget();
  }

  /** A step has acted on all presses. */
  forget(): void {
    this.clicked = false;
    this.thumbs.forget();
    this.locals?.forget();
    for (const pad of this.pads) {
      pad.hit = false;
      pad.jump = false;
      pad.dive = false;
    }
  }

  dispose(): void {
    this.ended.abort();
  }
}

/** For two persons the keys are their own, and only fingers press these. */
function controlsOf({ spaceHits, touch }: SportInfo, isForTwo: boolean): Readonly<Record<Control, PadControl>> {
  const keys = (...actions: string[]): readonly string[] => (isForTwo ? [] : actions);
  const label = (text: string | undefined): { touch?: string } => (text === undefined ? {} : { touch: text });
  return {
    special: { by: keys('special'), ...label(touch.special) },
    dive: { by: keys('descend'), ...label(touch.dive) },
    dash: { by: keys('dash') },
    jump: { by: keys(...(spaceHits ? [] : ['ascend'])), ...label(touch.jump) },
    hit: { by: keys('attack', ...(spaceHits ? ['ascend', 'jump'] : [])), ...label(touch.hit), isBig: true },
  };
}
