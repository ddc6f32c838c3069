// What shows over a running game: what the player has, what he is told, and the notices that come and go.
import type { ColorPower } from '../level/definition';
import { Compass } from './compass';
import { DashRing } from './dashRing';
import { DialogBox, type DialogSpec, type ScreenPoint } from './dialogBox';
import './hud.css';
import { hudButtons, type LevelButtonDef } from './hudButtons';
import { gemsHtml, heartsHtml, type StatEntry, starsHtml, statHtml } from './hudCounters';
import { KeyLine } from './keyLine';
import { type MapAction, MapCard, type MapInfo } from './mapCard';
import { type MapLabel, MapLabels } from './mapLabels';
import { layer, writeHtml } from './markup';
import { onFingerDown } from './pointers';
import { screensConfig } from './screensConfig';
import { type AchievementCard, addAchievement, addToast } from './toasts';
import { TouchControls } from './touchControls';

/** A jump of the heart row when a heart is lost or won, and of the hint when it is told again. */
const bump: Keyframe[] = [{ scale: 1, easing: 'steps(3)' }, { scale: 1.2, easing: 'steps(3)' }, { scale: 1 }];

interface HudParts {
  readonly gems: boolean;
  readonly hearts: boolean;
  readonly compass: boolean;
}

export class Hud {
  /** Root layer, class `ui`. Game modules mount their own screens in it. */
  readonly el = layer('ui');
  /** The controls of touch devices. */
  readonly touch: TouchControls;

  /** A touch control was pressed (true) or released (false). */
  onTouch: (action: string, on: boolean) => void = () => {};
  /** A button of the level map's card was chosen. */
  onMapAction: (action: MapAction) => void = () => {};
  /** The HUD was shown or hidden. */
  onHud: (on: boolean) => void = () => {};

  /** The menus' layer. */
  protected readonly screenEl = layer('screen hidden');
  /** The lower middle of the screen in play: whatever is told there stands one above the other. */
  readonly lines = layer('hud-lines');
  /** The row at the top: what the player has, and what the level counts. */
  readonly top = layer('hud-top');
  private readonly hud = layer('hud hidden');
  private readonly mapEl = layer('map-ui hidden');
  private readonly flash = layer('flash');
  private readonly achEl = layer('ach-pop');
  private readonly toastEl = layer('toast');

  private readonly hearts = layer('hearts');
  private readonly gems = layer('gems');
  private readonly statsEl = layer('stats-hud');
  private readonly starsEl = layer('stars-hud hidden');
  private readonly compass = new Compass();
  private readonly hint = new KeyLine('hint');
  private readonly prompt = new KeyLine('prompt');
  private readonly dialogBox = new DialogBox();
  private readonly dash = new DashRing();
  private readonly mapCard = new MapCard(this.mapEl, action => this.onMapAction(action));
  private readonly mapLabels = new MapLabels();
  private miniEl: HTMLCanvasElement | undefined;
  private buttonsEl: HTMLElement | undefined;

  private compassAllowed = true;
  /** The gem row as it was last told; it names keys, which change with the device. */
  private lastGems: { readonly owned: ReadonlySet<ColorPower>; readonly active?: ColorPower } | undefined;
  /** So do the level's own values. */
  private lastStats: readonly StatEntry[] = [];

  constructor(container: HTMLElement) {
    this.top.append(this.hearts, this.gems, this.statsEl, this.starsEl, this.compass.el);
    this.lines.append(this.prompt.el, this.hint.el);
    this.hud.append(this.top, this.lines, this.dialogBox.el, this.dash.el);
    // In a layer of their own, the notices can show without the HUD: over menus, and over the farm.
    const notices = layer('notices');
    notices.append(this.achEl, this.toastEl);
    this.el.append(this.hud, this.mapEl, this.screenEl, this.flash, notices);
    container.append(this.el);
    this.touch = new TouchControls(container, (action, on) => this.onTouch(action, on));
    onFingerDown(this.dialogBox.el, () => this.tapDialog());
  }

  /** Shows or hides what stands on the screen during play. */
  showHud(on: boolean): void {
    this.hud.classList.toggle('hidden', !on);
    this.onHud(on);
  }

  /** Which parts the level has. */
  setHudParts({ gems, hearts, compass }: HudParts): void {
    this.gems.classList.toggle('hidden', !gems);
    this.hearts.classList.toggle('hidden', !hearts);
    this.touch.setParts({ colors: gems });
    this.compassAllowed = compass;
    this.refreshCompass();
  }

  /** Hearts left of all; without any the row is empty. */
  setHearts(hp: number, max: number): void {
    writeHtml(this.hearts, heartsHtml(hp, max));
  }

  bumpHeart(): void {
    this.hearts.animate(bump, 300);
  }

  setGems(owned: ReadonlySet<ColorPower>, active?: ColorPower): void {
    this.lastGems = { owned, active };
    writeHtml(this.gems, gemsHtml(owned, active));
    this.touch.setColors(owned, active);
  }

  /** Stars taken of all; golden once the needed number is reached. Hidden in a level without stars. */
  setStars(got: number, total: number, need = total): void {
    this.starsEl.classList.toggle('hidden', total === 0);
    this.starsEl.classList.toggle('done', need > 0 && got >= need);
    writeHtml(this.starsEl, starsHtml(got, total));
  }

  setStats(list: readonly StatEntry[]): void {
    this.lastStats = list;
    writeHtml(this.statsEl, list.map(statHtml).join(''));
  }

  /** Shows the compass where both the level and the game want it, with the player's keys. */
  refreshCompass(): void {
    this.compass.el.classList.toggle('hidden', !(this.compassAllowed && screensConfig.hud.showCompass));
    this.compass.refresh();
  }

  /** The camera looks along this yaw, in radians. */
  setCompass(yaw: number): void {
    this.compass.setYaw(yaw);
  }

  /** Writes again what names keys or stays for long: the player has taken up another device, or reads other texts. */
  refreshTexts(): void {
    this.refreshCompass();
    this.hint.redraw();
    this.prompt.redraw();
    this.dialogBox.redraw();
    this.mapCard.refresh();
    this.mapLabels.refresh();
    if (this.lastGems) this.setGems(this.lastGems.owned, this.lastGems.active);
    this.setStats(this.lastStats);
  }

  /** The hint line: a translated text, in which `[@jump]` shows as the key for jumping. Nothing hides it. */
  setHint(text = ''): void {
    this.hint.set(text);
    for (const notice of this.toastEl.querySelectorAll('.toast-item')) if (this.isHinted(notice)) notice.remove();
    this.touch.point(text);
  }

  /** What the player can do here, as a translated text with key references. Nothing hides it. */
  setPrompt(text = ''): void {
    this.touch.setInteract(text !== '');
    this.prompt.set(text);
  }

  /** What somebody says; nothing ends the talk. The use button leads through it. */
  showDialog(spec?: DialogSpec): void {
    this.dialogBox.show(spec);
    this.touch.setInteract(spec !== undefined);
  }

  /** So does a tap on what is said. The browser says what was hit: not all of them measure in a zoomed overlay alike. */
  private tapDialog(): void {
    this.onTouch('interact', true);
    this.onTouch('interact', false);
  }

  /** Keeps the balloon above its speaker. */
  moveDialog(point: ScreenPoint): void {
    this.dialogBox.move(point);
  }

  /** A translated notice that goes by itself. Of a topic, like a count, only the latest shows. */
  toast(text: string, color = '#fff', topic?: string): void {
    const notice = addToast(this.toastEl, text, color, topic);
    if (!this.isHinted(notice)) return;
    notice.remove();
    this.hint.el.animate(bump, 300);
  }

  /** Something is told above the level, apart from the name of the place. */
  get showsNotice(): boolean {
    return this.toastEl.querySelector('.toast-item:not([data-topic="place"])') !== null;
  }

  /** The hint line says the same already. */
  private isHinted({ textContent }: Element): boolean {
    const { el } = this.hint;
    return !el.classList.contains('hidden') && el.textContent === textContent;
  }

  /** Takes a notice down that is no longer true. */
  endToast(text: string): void {
    for (const notice of this.toastEl.querySelectorAll('.toast-item')) if (notice.textContent === text) notice.remove();
  }

  /** The card of a newly unlocked achievement. */
  achievementPopup(achievement: AchievementCard): void {
    addAchievement(this.achEl, achievement);
  }

  /** A glow of the colour from the edges of the screen. */
  flashScreen(color: string, strength = 0.5): void {
    this.flash.style.background = `radial-gradient(transparent 30%, ${color})`;
    this.flash.animate([{ opacity: strength }, { opacity: 0 }], { duration: 600, easing: 'steps(6)' });
  }

  /** Covers the whole page, or uncovers it, in 0.45 s. A translated text may tell what there is to wait for. */
  fade(on: boolean, text = ''): void {
    this.el.classList.toggle('faded', on);
    this.el.dataset.wait = text;
  }

  /** The canvas for a map of this many pixels a side; without a size there is none. */
  minimap(size?: number): HTMLCanvasElement | undefined {
    this.miniEl?.classList.toggle('hidden', size === undefined);
    if (size === undefined) return undefined;
    if (!this.miniEl) {
      this.miniEl = document.createElement('canvas');
      this.miniEl.className = 'minimap';
      this.hud.append(this.miniEl);
    }
    if (this.miniEl.width !== size || this.miniEl.height !== size) {
      this.miniEl.width = size;
      this.miniEl.height = size;
      this.miniEl.style.width = `${size}px`;
      this.miniEl.style.height = `${size}px`;
    }
    return this.miniEl;
  }

  /** The part of the dash's pause that is still to come, 0 when it is ready; nothing hides the ring. */
  setDash(rest?: number, onHold?: (pressed: boolean) => void): void {
    this.dash.set(rest, onHold);
  }

  /** The level's own buttons, in place of those before. */
  setButtons(list: readonly LevelButtonDef[], onPress: (id: string) => void): void {
    this.buttonsEl?.remove();
    this.buttonsEl = list.length > 0 ? hudButtons(list, onPress) : undefined;
    if (this.buttonsEl) this.hud.append(this.buttonsEl);
  }

  /** Shows or hides what stands over the level map, with a way to the tutorial where there is one. */
  showMap(on: boolean, hasTutorial = false): void {
    this.mapCard.hasTutorial = hasTutorial;
    this.mapEl.classList.toggle('hidden', !on);
    if (on) return;
    this.mapEl.replaceChildren();
    this.mapLabels.el.remove();
  }

  setMapInfo(info: MapInfo): void {
    this.mapCard.show(info);
  }

  /** Called in every frame of the map. */
  setMapLabels(list: readonly MapLabel[]): void {
    if (!this.mapLabels.el.isConnected) this.el.before(this.mapLabels.el);
    this.mapLabels.el.classList.toggle('hidden', this.mapEl.classList.contains('hidden'));
    this.mapLabels.set(list);
  }
}
