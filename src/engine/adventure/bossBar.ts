// The health of the boss near the player, at the foot of the screen.
import { translate } from '../base/language';
import type { Foe } from '../entities/createEntity';
import { textOf } from '../level/values';
import type { Engine } from '../run/engine';
import './bossBar.css';

export class BossBar {
  readonly el = document.createElement('div');
  /** Who has reported itself near in this frame. */
  seen: Foe | undefined;
  private readonly name = document.createElement('b');
  private readonly fill = document.createElement('i');
  private share = -1;

  constructor() {
    this.el.className = 'boss-bar hidden';
    const bar = document.createElement('div');
    bar.append(this.fill);
    this.el.append(this.name, bar);
  }

  show({ def, hp, maxHp, pos }: Foe): void {
    const name = translate(textOf(def, 'name') || 'Chefe');
    const share = Math.max(0, hp / maxHp);
    if (this.name.textContent !== name) this.name.textContent = name;
    if (this.share !== share) this.fill.style.width = `${100 * share}%`;
    this.share = share;
    this.el.dataset.id = String(pos);
    this.el.classList.remove('hidden');
  }

  hide(): void {
    this.seen = undefined;
    this.el.classList.add('hidden');
  }
}

/** A boss reports itself; it is shown when it is near. */
export function showBossBar({ bossBar }: Engine, boss: Foe, near: boolean): void {
  if (near) bossBar.seen = boss;
}

/** Once a frame, after all foes: shows the boss that has reported itself, or hides the bar. */
export function updateBossBar({ bossBar, state, ui }: Engine): void {
  const { seen } = bossBar;
  if (!seen || seen.dying > 0 || state !== 'playing') {
    bossBar.hide();
    return;
  }
  if (!bossBar.el.isConnected) ui.lines.append(bossBar.el);
  bossBar.show(seen);
  bossBar.seen = undefined;
}
