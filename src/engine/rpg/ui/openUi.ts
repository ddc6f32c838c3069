// All screens of the role-playing game, as its rules ask for them.
import { onLanguageChange, translate } from '../../base/language';
import { openPage } from '../../gamekit/layer';
import type { Quest, StoryPage, Zone } from '../data/design';
import { rpgUiArtUrls } from '../data/pictures';
import { isTraining, type RpgGame, type RpgUi, type UiWindow, type Waypoint } from '../play/game';
import type { RpgUnit } from '../play/unit';
import { buildShell } from './buildShell';
import { Hud } from './hud/hud';
import { openBigMap } from './maps/bigMap';
import { Fog } from './maps/fog';
import { WorldLabels } from './maps/worldLabels';
import { Messages, shout, tellProgress, zoneDanger } from './messages';
import { openSelect } from './screens/heroes';
import { openDeath, openNightmare, openStory } from './screens/story';
import { titleDeco } from './screens/titleDeco';
import { isHidden, type LeftWindow, onChange, setHidden, snd, type UiShell } from './shell';
import { WindowFrames } from './windowFrames';
import { renderChar } from './windows/character';
import { openDialog } from './windows/dialog';
import { renderInventory } from './windows/inventory';
import { renderQuests } from './windows/quests';
import { renderShop } from './windows/shop';
import { renderSkills } from './windows/skills';
import { openStash, renderStash } from './windows/stash';
import { steerWindows } from './windows/steer';
import { hideTip, isList } from './windows/tipBox';
import { bindTips } from './windows/tips';
import { openTestPanel, updateMeter } from './windows/training';
import { openWaypoints } from './windows/waypoints';

/** Whatever they are needed for, nobody fights meanwhile. */
const read: readonly (LeftWindow | undefined)[] = ['dialog', 'shop', 'stash', 'wp'];

/** All that lies over large words. */
const covers = '.rpg-panel:not(.hidden), .rpg-screen:not(.hidden), .rpg-bigmap';

/** What the left window shows anew after each change. Talks and ways to travel stay as they were opened. */
const leftWindows: Readonly<Partial<Record<LeftWindow, (shell: UiShell) => void>>> = {
  char: renderChar,
  skills: renderSkills,
  quests: renderQuests,
  shop: renderShop,
  stash: renderStash,
};

export function openUi(game: RpgGame): RpgUi {
  return new Screens(game);
}

/**
 * Turns the game's calls into windows, banners and HUD. What is open is held in the shell (`left`,
 * `invOpen`, `mapOpen`): methods such as `toggle` change it, and `refresh` then brings the
 * elements in line. `frame` does what has to follow the game continually. Whatever opens, closes
 * or rebuilds something that can cover a banner must end in `messages.look()`, as `showMap` and
 * `refreshWindows` do, or a waiting banner would not learn that its place is free.
 */
class Screens implements RpgUi {
  showLabels = false;

  private readonly shell: UiShell;
  private readonly frames: WindowFrames;
  private readonly labels: WorldLabels;
  private readonly messages: Messages;
  private readonly fog: Fog;
  private readonly hud: Hud;
  /**
   * There only while the map is open; each showing builds a new one.
   */
  private bigMap: HTMLElement | undefined;
  private readonly setShown: (on: boolean) => void;
  private readonly setBehind: (on: boolean) => void;
  private readonly setTouch: (on: boolean) => void;
  private readonly setScreen: (isHidden: boolean) => void;

  constructor(private readonly game: RpgGame) {
    const page = openPage(game.host, 'rpg-ui', 'rpg-game');
    const { el, signal } = page;
    // `frame` hands these setters the present state, and `onChange` wraps the work behind each.
    // Some of them use `hud` and `messages`, which are made further down, so none may run before
    // the constructor is through.
    this.setShown = onChange(page.setShown);
    this.setBehind = onChange(on => el.classList.toggle('rpg-behind', on));
    this.setTouch = onChange(on => {
      el.classList.toggle('rpg-touch', on);
      this.hud.measure();
      this.refresh();
    });
    this.setScreen = onChange(() => this.messages.look());
    // `art.css` puts the game's own frames in the place of plain ones.
    el.classList.toggle('rpg-art', 'panel' in rpgUiArtUrls);
    this.labels = new WorldLabels(game, el, signal);
    // The order counts from here on: the shell takes the frames, and the HUD takes the shell and
    // the fog. `besidePanel` reads the shell, too, but only when it is asked, not while the frames
    // are being made.
    this.frames = new WindowFrames(signal, id => (id === 'left' ? this.besidePanel() : undefined));
    this.shell = buildShell(game, page, this.frames, () => this.refresh());
    this.messages = new Messages(el, signal, words => this.isCovered(words));
    this.fog = new Fog(game);
    this.hud = new Hud(this.shell, this.fog, what => this.toggle(what));
    bindTips(this.shell);
    el.addEventListener('keydown', event => {
      const { key, repeat, target } = event;
      // What is typed is no command.
      if (target instanceof HTMLInputElement) event.stopPropagation();
      // The key that has led to a button may still be held, and would press it.
      else if (repeat && (key === 'Enter' || key === ' ')) event.preventDefault();
    });
    // The right button chooses skills here, so the browser's own menu has to stay away.
    el.addEventListener('contextmenu', event => event.preventDefault());
    // What is let go in another window is never heard of here.
    window.addEventListener('blur', () => this.hud.letGo(), { signal });
    // The open map is built anew for the new size; a closed one stays closed.
    window.addEventListener('resize', () => this.shell.mapOpen && this.showMap(true), { signal });
    onLanguageChange(() => this.writeAll(), signal);
  }

  get labelRects(): RpgUi['labelRects'] {
    return this.labels.loot.rects;
  }

  /** On a phone, any window hides the hero and what leads him; a pad leads either him or through the windows. */
  get isReading(): boolean {
    const { invOpen, left, mapOpen } = this.shell;
    // With keys an open inventory isn't reading, by touch or pad it is; the stash is, whatever the
    // device.
    return read.includes(left) || (this.game.host.device() !== 'keys' && (left !== undefined || invOpen || mapOpen));
  }

  openSelect(): void {
    openSelect(this.shell);
  }

  openHud(): void {
    setHidden(this.shell.screen, true);
    this.closePanels();
    // Opened before the refresh, which does nothing while the HUD is hidden.
    this.hud.open();
    this.refresh();
  }

  hideAll(): void {
    const { shell } = this;
    shell.testEl?.remove();
    // `frame` goes by this field, so it must not keep a panel that has been removed.
    shell.testEl = undefined;
    this.hud.close();
    this.closePanels();
    setHidden(shell.screen, true);
    shell.screen.replaceChildren();
    this.messages.clear();
  }

  /**
   * Runs behind menus as well, with `shown` false: the numbers over the world go on ageing, and
   * the fades of the page are kept up to date.
   */
  frame(dt: number, shown: boolean): void {
    const { game, hud, labels, shell } = this;
    const { phase } = game;
    // In these phases the page itself is what the player looks at, so it stays even if the caller
    // shows no game.
    this.setShown(shown || phase === 'select' || phase === 'story' || phase === 'idle');
    this.setBehind(!shown);
    this.setTouch(game.host.device() === 'touch');
    titleDeco(shell, phase === 'idle');
    this.setScreen(isHidden(shell.screen));
    labels.draw(dt, this.showLabels, hud.boxes);
    // Behind a menu the windows aren't steered at all, and the pad counts as not taken.
    game.control.padTaken = shown && steerWindows(shell);
    if (shell.testEl) updateMeter(shell);
    // Asked after the pad has been read, since its press may just have opened a window. What was
    // held then must not go on leading the hero.
    if (this.isReading) hud.letGo();
    if (game.hero && !isHidden(shell.hud)) hud.frame(dt, shown);
  }

  /**
   * The windows wait until no press is under way, for drawing them anew would take the button from
   * under the finger. The HUD is refreshed at once.
   */
  refresh(): void {
    const { game, shell } = this;
    if (!game.hero || isHidden(shell.hud)) return;
    this.frames.whenFree(() => this.refreshWindows());
    this.hud.refresh();
  }

  banner(title: string, sub?: string, color?: string): void {
    this.messages.banner({ title, sub, color });
  }

  zoneTitle(zone: Zone): void {
    this.messages.banner({ title: translate(zone.name), sub: zoneDanger(this.game, zone), isPassing: true });
    this.hud.refreshZone();
  }

  questTick(quest: Quest, n: number): void {
    tellProgress(this.game, quest, n);
    this.hud.refreshTracker();
  }

  fade(act: () => void): void {
    this.messages.fade(act);
  }

  flashRes(): void {
    this.hud.refuse();
  }

  bossShout(unit: RpgUnit): void {
    shout(this.game, unit);
  }

  openDialog(npc: RpgUnit): void {
    openDialog(this.shell, npc);
  }

  openStash(): void {
    openStash(this.shell);
  }

  openWaypoints(here: Waypoint): void {
    openWaypoints(this.shell, here);
  }

  openStory(pages: readonly StoryPage[], done: () => void): void {
    openStory(this.shell, pages, done);
  }

  openDeath(): void {
    // The windows are put away first, and `toggle` opens none again until the phase is back to
    // 'play'.
    this.closePanels();
    openDeath(this.shell);
  }

  openNightmare(): void {
    openNightmare(this.shell);
  }

  openTestPanel(): void {
    openTestPanel(this.shell);
  }

  /**
   * Asked for what is open already, it closes it; another left window takes the place of the one
   * before. With the skills open, 'char' shows the character, and a second 'char' leaves the place
   * empty.
   */
  toggle(what: UiWindow): void {
    const { game, shell } = this;
    if (!game.hero || game.phase !== 'play') return;
    snd(shell, 'rpg_page', 'ui_move');
    if (what === 'map') {
      // The map needs no `refresh`: `showMap` builds or removes it and sees to the banners itself.
      this.showMap(!shell.mapOpen);
      return;
    }
    if (what === 'inv') shell.invOpen = !shell.invOpen;
    else shell.left = shell.left === what ? undefined : what;
    // If only the inventory was toggled beside a talk, `left` is still 'dialog' and the partner is
    // kept.
    if (shell.left !== 'dialog') shell.dialogNpc = undefined;
    this.refresh();
  }

  /**
   * One step for each call: first the map, then a list in the tip box, and then the left window
   * and the inventory together. False means that nothing was open.
   */
  closeTop(): boolean {
    const { invOpen, left, mapOpen } = this.shell;
    if (!mapOpen && !left && !invOpen) return false;
    snd(this.shell, 'ui_move');
    if (mapOpen) this.showMap(false);
    else if (isList(this.shell)) hideTip(this.shell);
    else this.closePanels();
    return true;
  }

  dispose(): void {
    this.hud.close();
    titleDeco(this.shell, false);
    this.shell.page.close();
  }

  /** In another language. Whoever has chosen it is in a menu, from which nothing may take the focus. */
  private writeAll(): void {
    const { shell } = this;
    // Remembered before anything is written, since the screens below may take the focus as they
    // are built.
    const { activeElement: before, body } = document;
    hideTip(shell);
    this.refresh();
    // The refresh leaves out talks and ways to travel, which have no entry in `leftWindows`; they
    // bring their own way of being written again.
    if (shell.left && !leftWindows[shell.left]) shell.writeLeft?.();
    if (!isHidden(shell.screen)) shell.writeScreen?.();
    if (shell.testEl) openTestPanel(shell);
    if (shell.mapOpen) this.showMap(true);
    const { activeElement: now } = document;
    // If nothing had the focus before, whatever took it meanwhile loses it. Otherwise it goes back
    // to where it was, without scrolling there.
    if (before === body && now instanceof HTMLElement) now.blur();
    else if (before instanceof HTMLElement) before.focus({ preventScroll: true });
  }

  private refreshWindows(): void {
    const { frames, shell } = this;
    const { hud, invOpen, left, leftEl } = shell;
    // A talk or a list of ways has no entry, so nothing is called and it stays as it is. Only an
    // empty place is hidden.
    if (left) leftWindows[left]?.(shell);
    else setHidden(leftEl, true);
    renderInventory(shell);
    // Where it stands by itself it covers the small map.
    hud.classList.toggle('inv-open', invOpen && !frames.hasPlace('right'));
    this.messages.look();
  }

  /**
   * Hides the elements directly and not by way of `refresh`, which does nothing once the HUD is
   * hidden, as it is when `hideAll` comes here.
   */
  private closePanels(): void {
    const { shell } = this;
    const { hud, leftEl, rightEl, tip } = shell;
    shell.left = shell.dialogNpc = undefined;
    shell.invOpen = false;
    for (const el of [leftEl, rightEl, tip]) setHidden(el, true);
    hud.classList.remove('inv-open');
    this.showMap(false);
  }

  private showMap(on: boolean): void {
    const { game, shell } = this;
    shell.mapOpen = on;
    // The old map goes in either case, so calling this with true while it is open replaces it; a
    // new size and a new language rely on that.
    this.bigMap?.remove();
    this.bigMap = on ? openBigMap(game, this.fog) : undefined;
    if (this.bigMap) {
      this.bigMap.addEventListener('click', () => this.toggle('map'));
      shell.page.el.append(this.bigMap);
    }
    this.messages.look();
  }

  /** Both may still be growing to their size, which these measures don't show. */
  private isCovered(words: HTMLElement): boolean {
    const windows = [...this.shell.page.el.querySelectorAll<HTMLElement>(covers)];
    // The lines are measured and not the whole banner, whose box may reach further than its words.
    // One covered line is enough.
    return [...words.querySelectorAll<HTMLElement>('b, small')].some(line => {
      // A line's place counts from the banner, so the banner's own is added to compare it with the
      // windows. Edges that only touch don't cover: a line from 100 to 150 is free beside a window
      // that begins at 150.
      const [x, y] = [words.offsetLeft + line.offsetLeft, words.offsetTop + line.offsetTop];
      return windows.some(
        ({ offsetHeight, offsetLeft, offsetTop, offsetWidth }) =>
          offsetLeft < x + line.offsetWidth &&
          x < offsetLeft + offsetWidth &&
          offsetTop < y + line.offsetHeight &&
          y < offsetTop + offsetHeight,
      );
    });
  }

  /** In training, the left window stands beside the panel. */
  private besidePanel(): number | undefined {
    const { testEl } = this.shell;
    // A panel at 20 that is 300 wide puts the window at 330. Without a value the frames get no
    // place from here.
    return testEl && isTraining(this.game) ? testEl.offsetLeft + testEl.offsetWidth + 10 : undefined;
  }
}
