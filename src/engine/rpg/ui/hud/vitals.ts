// Life, and what the hero draws on: two orbs, and what tells of danger.
import { translate } from '../../../base/language';
import { classOf, type RpgGame } from '../../play/game';
import { onChange } from '../shell';
import { Orb } from './orb';

const lifeColor = '#c8202a';

/** The share of life below which it is in danger. */
const low = 0.3;

/** Seconds for which the orbs flash. */
const refusedTime = 0.6;
const spoiltTime = 0.4;

/** Somewhat longer than the game's longest step: healing that had more left was ended by poison. */
const longestStep = 0.06;

const heartChannel = 'rpg-heart';

export class Vitals {
  readonly life = new Orb('hp');
  readonly resource = new Orb('res');

  private refused = 0;
  private spoilt = 0;
  /** Seconds of healing that were left in the last frame. */
  private healing = 0;
  private readonly setLow = onChange((on: boolean) => this.life.el.classList.toggle('low', on));
  private readonly setSpoilt = onChange((on: boolean) => this.life.el.classList.toggle('spoilt', on));
  private readonly setRefused = onChange((on: boolean) => this.resource.el.classList.toggle('flash', on));
  private readonly setBeating: (on: boolean) => void;

  constructor(private readonly game: RpgGame) {
    const { host } = game;
    this.setBeating = onChange(on => {
      if (on) host.loop(heartChannel, 'rpg_heartbeat', { vol: 0.5 });
      else host.loop(heartChannel);
    });
    this.life.color = lifeColor;
  }

  /** The resource doesn't suffice. */
  refuse(): void {
    this.refused = refusedTime;
  }

  /** For another hero, or in another language. */
  refresh(): void {
    const { color, name } = classOf(this.game).resource;
    this.resource.color = color;
    this.life.name(translate('Vida'));
    this.resource.name(translate(name));
  }

  /** Once a frame. */
  frame(dt: number, isHeard: boolean): void {
    const { hp, phase, res, stats, time } = this.game;
    const { maxHp, maxRes } = stats;
    this.watchPotion();
    this.refused = Math.max(0, this.refused - dt);
    this.spoilt = Math.max(0, this.spoilt - dt);
    this.life.show(Math.max(0, Math.ceil(hp)), maxHp, hp / maxHp, time);
    this.resource.show(Math.floor(res), maxRes, res / Math.max(1, maxRes), time);
    const isLow = hp / maxHp < low;
    this.setLow(isLow);
    this.setSpoilt(this.spoilt > 0);
    this.setRefused(this.refused > 0);
    this.setBeating(isLow && isHeard && phase === 'play');
  }

  /** Nobody plays, or another hero begins. */
  stop(): void {
    this.healing = this.refused = this.spoilt = 0;
    this.setBeating(false);
  }

  private watchPotion(): void {
    const { phase, potionHeal } = this.game;
    const wasLeft = this.healing;
    this.healing = Math.max(0, potionHeal.t);
    if (phase === 'play' && this.healing === 0 && wasLeft > longestStep) this.spoilt = spoiltTime;
  }
}
