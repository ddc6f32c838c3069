// The ranking that a game module keeps: the menus open it whatever level is loaded.
import type { Engine } from '../engine';
import { addStyles } from '../modules/moduleHost';
import { fetchRankingRoom } from '../modules/moduleTable';
import { showTitle } from './title';
import { offerAgain } from './transition';

/** Hides the open screen for as long as the player looks at the ranking. */
export async function openRanking(engine: Engine): Promise<void> {
  const { sfx, ui } = engine;
  const screen = ui.current;
  const back = (): void => (screen === undefined ? showTitle(engine) : ui.show(screen));
  const again = (): void => {
    back();
    openRanking(engine);
  };
  // No other choice counts until it is here.
  engine.leaving = true;
  const fetched = await fetchRankingRoom().catch((error: unknown) => {
    console.warn('[module] the ranking did not come:', error);
    return 'missed' as const;
  });
  engine.leaving = false;
  if (fetched === 'missed') {
    offerAgain(engine, again, back);
    return;
  }
  if (!fetched?.openRanking) return;

  const removeStyles = addStyles(fetched);
  ui.show();
  // Nor does anything open over it, as the card of a finished level would.
  engine.leaving = true;
  try {
    await fetched.openRanking(ui.el, (id, options) => sfx.play(id, options));
  } catch (error) {
    console.warn('[module] the ranking went wrong:', error);
  }
  engine.leaving = false;
  removeStyles();
  back();
}
