// The life of a boss who is near, or else of the enemy whom the hero has chosen.
import { translate } from '../../../base/language';
import type { RpgGame } from '../../play/game';
import type { RpgUnit } from '../../play/unit';
import { onChange, setHidden, unitName } from '../shell';

/** Whoever is farther away is none of the hero's business. */
const reach = 18;

export class BossBar {
  readonly el = document.createElement('div');
  private readonly name = document.createElement('b');
  private readonly bar = document.createElement('div');
  /** Whose bar it is, with the level that it tells. */
  private unit: RpgUnit | undefined;
  private readonly setShare = onChange((percent: number) => this.bar.style.setProperty('--value', `${percent}%`));

  constructor(private readonly game: RpgGame) {
    this.el.className = 'rpg-boss hidden';
    this.bar.className = 'g-bar';
    this.el.append(this.name, this.bar);
  }

  /** Once a frame. */
  frame(): void {
    const unit = this.subject();
    if (unit !== this.unit) this.tell(unit);
    if (unit) this.setShare(Math.ceil((100 * Math.max(0, unit.hp)) / unit.maxHp));
  }

  /** Has it written anew, as in another language. */
  refresh(): void {
    this.tell(this.unit);
  }

  private subject(): RpgUnit | undefined {
    const { bossNear, control, heroUnit } = this.game;
    return [bossNear, control.selected].find(unit => unit && !unit.dead && heroUnit && unit.dist(heroUnit) < reach);
  }

  private tell(unit: RpgUnit | undefined): void {
    this.unit = unit;
    setHidden(this.el, !unit);
    if (!unit) return;
    this.name.textContent = `${unitName(unit)} · ${translate('Nível {n}', { n: unit.lvl })}`;
    this.el.classList.toggle('small', !unit.boss);
  }
}
