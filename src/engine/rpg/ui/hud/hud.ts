// What stands over the picture during play. All of it is built once; only what has changed is written, so that no button is
// taken from under a finger.

import { escapeHtml } from '../../../base/html';
import { htmlText } from '../../../base/htmlText';
import { translate } from '../../../base/language';
import { ThumbStick } from '../../../gamekit/thumbStick';
import { xpForLevel } from '../../data/heroes';
import { difficultyOf, type UiWindow } from '../../play/game';
import { interactNear, whatIsNear } from '../../play/hero/interact';
import type { Fog } from '../maps/fog';
import { Minimap } from '../maps/minimap';
import { zoneDanger } from '../messages';
import { onChange, setHidden, type UiShell } from '../shell';
import { countNewItems } from '../windows/compare';
import { BossBar } from './bossBar';
import { onPress } from './press';
import { SkillBar } from './skillBar';
import { trackerHtml } from './tracker';
import { Vitals } from './vitals';

/** What the row of buttons opens, with the key that does the same. */
const menu: readonly (readonly [opens: UiWindow | 'pause', sign: string, key: string, name: string])[] = [
  ['char', '👤', 'C', 'Personagem'],
  ['inv', '🎒', 'I', 'Inventário'],
  ['skills', '✦', 'H', 'Habilidades'],
  ['quests', '📜', 'L', 'Missões'],
  ['map', '🗺', 'Tab', 'Mapa'],
  ['pause', '☰', 'Esc', 'Pausa'],
];

/** All of it that hides the picture. */
const solid = 'button, .rpg-bar, .rpg-joy, .rpg-mini, .rpg-orb';

/** Seconds between two looks at what changes slowly: the small map, and what is near. */
const slowStep = 0.2;

export class Hud {
  /** What it covers of the page. */
  readonly boxes: DOMRect[] = [];
  private readonly vitals: Vitals;
  private readonly bar: SkillBar;
  private readonly boss: BossBar;
  private readonly mini: Minimap;
  private readonly thumb = new ThumbStick();
  private readonly badges = new Map<string, (n: number) => void>();
  /** What stands for the buttons' signs where nobody sees them, as source texts. */
  private readonly names: (readonly [source: string, write: (name: string) => void])[] = [];
  private readonly setZone: (html: string) => void;
  private readonly setTracker: (html: string) => void;
  private readonly setXp: (percent: number) => void;
  private readonly setNear: (on: boolean) => void;
  private slowTime = 0;

  constructor(
    private readonly shell: UiShell,
    fog: Fog,
    toggle: (what: UiWindow) => void,
  ) {
    const { game, hud } = shell;
    const add = (name: string, parent = hud): HTMLElement => {
      const el = document.createElement('div');
      el.className = name;
      parent.append(el);
      return el;
    };
    this.vitals = new Vitals(game);
    this.bar = new SkillBar(shell);
    this.boss = new BossBar(game);
    this.mini = new Minimap(game, fog);

    this.setZone = onChange(html => (zone.innerHTML = html));
    this.setTracker = onChange(html => (tracker.innerHTML = html));
    this.setXp = onChange(percent => xp.style.setProperty('--value', `${percent}%`));

    const zone = add('rpg-zone');
    hud.append(this.mini.el);
    onPress(this.mini.el, () => toggle('map'));
    const tracker = add('rpg-track');
    hud.append(this.boss.el);

    const foot = add('rpg-foot');
    foot.append(this.vitals.life.el);
    const middle = add('rpg-middle', foot);
    const xp = add('rpg-xp g-bar', middle);
    xp.dataset.tip = 'xp';
    middle.append(this.bar.el);
    this.addMenu(add('rpg-menu', middle), toggle);
    foot.append(this.vitals.resource.el);
    const use = this.addThumb();
    this.setNear = onChange(on => use.classList.toggle('near', on));
    const watcher = new ResizeObserver(() => this.measure());
    watcher.observe(hud);
    shell.page.signal.addEventListener('abort', () => watcher.disconnect(), { once: true });
    // All answer to the finger itself. The click that comes after it could hit what it has opened.
    hud.addEventListener('touchstart', event => event.preventDefault(), { passive: false });
  }

  /** Its parts lie elsewhere than before. */
  measure(): void {
    const parts = [...this.shell.hud.querySelectorAll(solid)].map(el => el.getBoundingClientRect());
    this.boxes.splice(0, this.boxes.length, ...parts.filter(({ width }) => width > 0));
  }

  /** For a hero who begins. */
  open(): void {
    this.letGo();
    this.vitals.stop();
    setHidden(this.shell.hud, false);
  }

  close(): void {
    this.letGo();
    this.vitals.stop();
    setHidden(this.shell.hud, true);
  }

  /** After any change of the hero's record. */
  refresh(): void {
    const { hero } = this.shell.game;
    if (!hero) return;
    this.vitals.refresh();
    this.bar.refresh();
    this.boss.refresh();
    this.refreshZone();
    this.refreshTracker();
    for (const [source, write] of this.names) write(translate(source));
    this.badges.get('char')?.(hero.statPts);
    this.badges.get('skills')?.(hero.skillPts);
    this.badges.get('inv')?.(countNewItems(hero));
  }

  refreshZone(): void {
    const { game } = this.shell;
    const { hero, zoneNow } = game;
    const difficulty = hero?.diff ? ` · <em>${htmlText(difficultyOf(game).name)}</em>` : '';
    const danger = zoneNow ? escapeHtml(zoneDanger(game, zoneNow)) : '';
    this.setZone(zoneNow ? `<b>${htmlText(zoneNow.name)}</b><span>${danger}${difficulty}</span>` : '');
  }

  refreshTracker(): void {
    this.setTracker(trackerHtml(this.shell.game));
  }

  /** The resource doesn't suffice. */
  refuse(): void {
    this.vitals.refuse();
  }

  /** Once a frame while it is open; `isSeen` is false behind one of the engine's screens. */
  frame(dt: number, isSeen: boolean): void {
    const { game } = this.shell;
    const { control, hero, host } = game;
    if (!hero) return;
    const isTouch = host.device() === 'touch';
    if (!isSeen || !isTouch) this.thumb.letGo();
    if (!isSeen) this.bar.letGo();
    control.stick.x = this.thumb.x;
    control.stick.y = this.thumb.y;
    this.vitals.frame(dt, isSeen);
    this.setXp(Math.floor((100 * hero.xp) / xpForLevel(hero.level)));
    this.bar.frame();
    this.boss.frame();
    this.slowTime -= dt;
    if (this.slowTime > 0) return;
    this.slowTime = slowStep;
    this.mini.draw();
    this.setNear(isTouch && whatIsNear(game) !== undefined);
  }

  /** Of all that fingers hold. */
  letGo(): void {
    const { stick } = this.shell.game.control;
    this.thumb.letGo();
    this.bar.letGo();
    stick.x = stick.y = 0;
  }

  private addMenu(row: HTMLElement, toggle: (what: UiWindow) => void): void {
    const { game } = this.shell;
    for (const [opens, sign, key, name] of menu) {
      const button = this.addButton(row, 'g-button square', sign, name);
      button.title = key;
      button.dataset.opens = opens;
      const badge = document.createElement('i');
      button.append(badge);
      this.badges.set(
        opens,
        onChange(n => badge.replaceChildren(n > 0 ? String(n) : '')),
      );
      onPress(button, () => (opens === 'pause' ? game.host.pause() : toggle(opens)));
    }
  }

  /** What only thumbs need. */
  private addThumb(): HTMLElement {
    const { game, hud } = this.shell;
    this.thumb.el.classList.add('rpg-joy');
    hud.append(this.thumb.el);
    const use = this.addButton(hud, 'rpg-use g-touch', '✋', 'Usar');
    onPress(use, () => interactNear(game));
    return use;
  }

  private addButton(parent: HTMLElement, classes: string, sign: string, name: string): HTMLButtonElement {
    const button = document.createElement('button');
    button.type = 'button';
    // Keys have their own ways, and Tab opens the map.
    button.tabIndex = -1;
    button.className = classes;
    button.textContent = sign;
    this.names.push([name, onChange(text => button.setAttribute('aria-label', text))]);
    parent.append(button);
    return button;
  }
}
