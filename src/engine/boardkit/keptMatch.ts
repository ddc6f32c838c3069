// A match that outlives its page: it is kept with each move, and the game's first card leads back to it.
import { platformBridge } from '../base/bridge';
import { storageKey } from '../base/config';
import { translate } from '../base/language';
import { readNumber } from '../base/records';
import { isRefused } from '../base/storage';
import { loadStored, onStoredElsewhere, removeStored, saveStored } from '../base/stored';
import type { EngineHooks } from '../module';
import { BoardGameMatch } from './boardMatch';
import type { BoardFeel } from './boardStage';
import type { BoardConfig } from './config';
import { keptClass, openKeptCard } from './keptCard';

/** What was stored of a match. Nothing says that it is whole. */
export type KeptRecord = Readonly<Record<string, unknown>>;

/** A clock shows no more than this. */
const mostSeconds = 99 * 3600;

/** Seconds as they were stored; `otherwise` where they make no sense. */
export function readSeconds(value: unknown, otherwise = 0): number {
  return Math.min(mostSeconds, Math.max(0, readNumber(value) ?? otherwise));
}

/** Whether a match of this game waits to go on. */
export function isMatchKept(game: string): boolean {
  return Object.keys(loadStored(matchKey(game), {})).length > 0;
}

function matchKey(game: string): string {
  return `${game}.match`;
}

export abstract class KeptMatch extends BoardGameMatch {
  private readonly key: string;
  /** This match as it stands in the store; null while another one stands there, or none. */
  private kept: string | null = null;
  /** Another tab has changed what is stored. */
  private isOutdated = false;

  /** `game` tells its matches from those of other games. */
  constructor(game: string, cfg: BoardConfig, host: EngineHooks, feel?: BoardFeel) {
    super(cfg, host, feel);
    this.key = matchKey(game);
    const refresh = (): void => this.refreshKept();
    // A phone may end a page that nobody sees, and tell it nothing more.
    const { signal } = this.ended;
    document.addEventListener('visibilitychange', refresh, { signal });
    window.addEventListener('pagehide', refresh, { signal });
    const tell = (): void => {
      this.isOutdated = true;
    };
    onStoredElsewhere(this.key, tell, signal);
  }

  // What a game says of its matches.

  /** All that belongs to the running match, as plain data. */
  protected abstract record(): object;

  /** Puts a match up as it was kept. False for one that can't be played; then all may be half done. */
  protected abstract restore(kept: KeptRecord): boolean;

  /** Shows the match that was put up, be it new or restored. */
  protected showMatch(): void {
    this.closeOverlay();
    this.phase = 'play';
    this.hud.classList.remove('hidden');
  }

  /** The match that was put up goes on, or ends if its last move has decided it. */
  abstract goOn(): void;

  /** The match is over by its rules, though nobody may have seen it yet. */
  protected abstract isDecided(): boolean;

  /** Opens the card before a new match. */
  abstract showSetup(): void;

  // What the engine calls.

  override begin(): void {
    super.begin();
    this.kept = null;
  }

  override idle(): void {
    this.refreshKept();
    super.idle();
  }

  override dispose(): void {
    this.refreshKept();
    super.dispose();
  }

  override update(dt: number): void {
    // The tab where the player is finds out first.
    if (this.isOutdated && document.hasFocus()) this.followOtherTab();
    super.update(dt);
  }

  // The way of a match.

  /** The game's first card: it leads on with the match that was left, or else to a new one. */
  protected showFirst(): void {
    this.kept = this.stored();
    if (this.kept === null || !this.restore(loadStored<KeptRecord>(this.key, {}))) {
      this.showNew();
      return;
    }
    this.showMatch();
    this.redraw();
    if (this.isDecided()) this.goOn();
    else openKeptCard(this);
  }

  /** Leaves the match that was put up for a new one. It stays in the store until somebody plays in the new one. */
  showNew(): void {
    this.kept = null;
    this.showSetup();
  }

  /**
   * Keeps the match as it is now. It takes the place of an older one as soon as a player has done something in it, so
   * that nobody loses a match by beginning another.
   */
  protected keep(byPlayer: boolean): void {
    if (this.kept === null && !byPlayer) return;
    if (this.isElsewhere()) return;
    const isNew = this.kept === null;
    const isRefusedHere = (): boolean => isRefused(storageKey(this.key));
    saveStored(this.key, this.record());
    if (isRefusedHere()) {
      // Its last state must not come back, and without it there may be room.
      removeStored(this.key);
      saveStored(this.key, this.record());
    }
    if (isNew && isRefusedHere()) {
      this.host.toast(translate('Este navegador não consegue guardar a partida'), '#ffb02e');
    }
    this.kept = this.stored();
  }

  /** The match ends, and nothing of it is kept. False where another tab has gone on with it: then it counts there. */
  protected close(): boolean {
    if (this.isElsewhere()) return false;
    if (this.kept !== null) removeStored(this.key);
    this.kept = null;
    return true;
  }

  /** Clocks go on between the moves. */
  private refreshKept(): void {
    if (this.phase === 'play' && this.kept !== null && !this.isOffered) this.keep(false);
  }

  /** The card over the match that was left is open. */
  private get isOffered(): boolean {
    return this.overlay?.classList.contains(keptClass) === true;
  }

  /** Another tab has gone on with the match. */
  private isElsewhere(): boolean {
    const isElsewhere = this.kept !== null && this.kept !== this.stored();
    this.isOutdated ||= isElsewhere;
    return isElsewhere;
  }

  private followOtherTab(): void {
    this.isOutdated = false;
    if (!this.isElsewhere()) return;
    if (!this.overlay) this.host.toast(translate('A partida continuou em outra aba'), '#ffe27a');
    this.showFirst();
  }

  private stored(): string | null {
    return platformBridge.storage.getItem(storageKey(this.key));
  }
}
