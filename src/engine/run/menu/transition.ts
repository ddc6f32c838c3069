// The ways to another level: at once, or behind a dark screen.
import { translate } from '../../base/language';
import type { LevelDef } from '../../level/definition';
import type { Engine } from '../engine';
import { campaignLevelAt } from '../load/campaignLevel';
import { fetchRooms, hasRooms } from '../modules/moduleTable';
import type { EngineState } from '../states';

/** Milliseconds; a wait gets its text only when it is one. */
const fadeTime = 300;
const waitTextDelay = 600;

/** In these the game stands still beneath a message. */
const stillStates: ReadonlySet<EngineState> = new Set(['title', 'map', 'paused', 'gameover', 'complete']);

export interface LevelOpening {
  /** The camera flies in. */
  readonly intro?: boolean;
  /** The level opens behind the fade, and not before these have ended. */
  readonly after?: readonly Promise<unknown>[];
  /** Runs before the load: nothing keeps the player where he is any more. */
  readonly onLeave?: () => void;
  /** Runs between the load and the start of play. */
  readonly onLoad?: () => void;
  /** Runs when the player stays where he was, because the level cannot be had. */
  readonly onStay?: () => void;
}

/**
 * The one way into a level: loads it and starts play, with −1 as index outside the campaign. What its module needs and is
 * not here yet is fetched behind the fade. Any other level opens at once, unless it is to open `after` something.
 */
export function openLevel(engine: Engine, def: LevelDef, index: number, opening: LevelOpening = {}): void {
  const open = (): void => {
    opening.onLeave?.();
    engine.loadDef(def, index);
    opening.onLoad?.();
    engine.startGame(!opening.intro);
  };
  if (!opening.after && hasRooms(def)) {
    open();
    return;
  }
  const { state, ui } = engine;
  const screen = ui.current;
  const stay = (): void => {
    ui.show(screen);
    engine.setState(state);
    opening.onStay?.();
  };
  const again = (): void => {
    stay();
    openLevel(engine, def, index, opening);
  };
  const rooms = fetchRooms(def).then(
    () => true,
    (error: unknown) => {
      console.warn(`[module] what "${def.id}" needs did not come:`, error);
      return false;
    },
  );
  behindFade(engine, opening.after ?? [], async () => {
    if (hasRooms(def) || (await waited(engine, rooms))) {
      open();
      return;
    }
    engine.setState(stillStates.has(state) ? state : 'paused');
    offerAgain(engine, again, stay);
  });
}

/** Opens the campaign's level at this place, or the nearest one that there is. */
export function openCampaignLevel(engine: Engine, i: number, opening?: LevelOpening): void {
  const { def, index } = campaignLevelAt(i);
  openLevel(engine, def, index, opening);
}

/** Tells the player that something could not be had. He may try again, or stay where he was. */
export function offerAgain({ menus, ui }: Engine, again: () => void, stay: () => void): void {
  menus.missed = { again, stay };
  ui.show('offline');
}

/**
 * Covers the screen, does the work once it is covered and all that it waits for has ended, and uncovers it. From the
 * press to there no other menu choice counts: made twice, one would lead twice as far.
 */
export async function behindFade(
  engine: Engine,
  waits: readonly Promise<unknown>[],
  work: () => void | Promise<void>,
): Promise<void> {
  engine.leaving = true;
  engine.ui.fade(true);
  try {
    await Promise.allSettled([...waits, new Promise(resolve => setTimeout(resolve, fadeTime))]);
    await work();
  } catch (error) {
    console.error('[menu] error on the way to another level:', error);
  } finally {
    engine.leaving = false;
    engine.ui.fade(false);
  }
}

/** The game stands still beneath the dark screen, which says that there is something to wait for. */
async function waited(engine: Engine, rooms: Promise<boolean>): Promise<boolean> {
  const { state } = engine;
  engine.setState('paused');
  const sign = setTimeout(() => engine.ui.fade(true, translate('Carregando…')), waitTextDelay);
  const came = await rooms;
  clearTimeout(sign);
  engine.setState(state);
  return came;
}
