// The settings: the engine's own screen, or the page that a game module has put in its place.
import { forgetHub } from '../../adventure/hubLoad';
import { achievementDefs } from '../../base/achievements';
import { resetBindings } from '../../base/bindings';
import { translate } from '../../base/language';
import { campaignLevels } from '../../level/campaign';
import { screensConfig } from '../../ui/screensConfig';
import { type SettingsPageHost, settingsPageHook } from '../../ui/settingsPageHook';
import type { Engine } from '../engine';
import { levelReached } from '../load/levelReached';
import { countStars } from '../load/wholeLevel';
import { showTitle } from './title';

const volumeSteps = 10;

/**
 * The origin is stored because the screen is redrawn after every change, and leaveSettings still
 * has to know where to go back to.
 */
export function openSettings(engine: Engine, from: 'title' | 'pause'): void {
  engine.menus.settingsFrom = from;
  openControls(engine);
}

/** Shows the settings anew; `armed` makes the reset ask whether it is meant. */
export function openControls(engine: Engine, armed = false): void {
  const { progress, ui } = engine;
  // A module's page takes over completely: `armed` doesn't reach it, so asking before a reset is
  // up to the page.
  if (settingsPageHook.page) {
    ui.show();
    settingsPageHook.page(settingsPageHost(engine));
    return;
  }
  const summary = progress.summary();
  // A level reached counts those before it as done: with 1 done and 3 reached of 5, the screen
  // says 3. The cap keeps the count within the campaign.
  const reached = levelReached();
  ui.volume = engine.sfx.vol;
  ui.showControls(
    {
      ...summary,
      levelsDone: Math.min(campaignLevels.length, Math.max(summary.levelsDone, reached)),
      levelsTotal: campaignLevels.length,
      hasStars: campaignLevels.some(level => countStars(level) > 0),
      achievementsTotal: achievementDefs.achievements.length,
      empty: summary.empty && reached === 0,
    },
    armed,
  );
}

/** Makes a channel louder or softer by a step, as `music:1` or `fx:-1` tells. */
export function changeVolume(engine: Engine, change: string): void {
  const { sfx } = engine;
  const [channel, way] = change.split(':');
  // A missing or unreadable number gives NaN and counts as no step, just like 0; a larger one, as
  // in `music:5`, still moves one step.
  const step = Math.sign(Number(way));
  if ((channel !== 'music' && channel !== 'fx') || !step) return;
  // Rounding first brings a volume between two steps onto the scale: 0.72 becomes 7, and one step
  // up gives 0.8. At full volume 11 steps are cut back to 1.
  const steps = Math.round(sfx.vol[channel] * volumeSteps) + step;
  sfx.setVolume({ [channel]: Math.min(1, Math.max(0, steps / volumeSteps)) });
  // Who wants to hear more doesn't want to hear nothing.
  if (step > 0 && sfx.muted) sfx.toggleMute();
  // Redrawing without `armed` also withdraws a reset that was waiting for its second press.
  openControls(engine);
}

export function leaveSettings(engine: Engine): void {
  if (engine.menus.settingsFrom === 'pause') engine.ui.show('pause');
  else showTitle(engine);
}

export function restoreBindings(engine: Engine): void {
  resetBindings();
  engine.ui.toast(translate(screensConfig.controls.restored));
  openControls(engine);
}

/** The first press asks, the second erases. */
export function pressReset(engine: Engine): void {
  const { sfx, ui } = engine;
  // The overlay holds whether the question is showing. Unarmed, this press only arms it; armed, it
  // erases and the redraw below shows the question gone.
  const armed = !ui.resetArmed;
  if (armed) {
    sfx.play('deny');
  } else {
    eraseProgress(engine);
    ui.toast(translate(screensConfig.controls.resetDone), '#ffb0a0');
  }
  openControls(engine, armed);
}

/**
 * Erases at once, without asking: pressReset asks beforehand, and a module's page gets this
 * directly as `resetProgress`.
 */
function eraseProgress(engine: Engine): void {
  engine.progress.reset();
  forgetHub(engine);
  engine.ui.setHasProgress(false);
}

function settingsPageHost(engine: Engine): SettingsPageHost {
  const { menus, progress, sfx, ui } = engine;
  return {
    from: menus.settingsFrom,
    back: () => leaveSettings(engine),
    resetProgress: () => eraseProgress(engine),
    summary: () => ({ ...progress.summary(), achievementsTotal: achievementDefs.achievements.length }),
    sound: id => sfx.play(id),
    toast: (text, color) => ui.toast(text, color),
    texts: screensConfig.controls,
    volume: { get: () => sfx.vol, set: volume => sfx.setVolume(volume) },
    muted: () => sfx.muted,
    // The sound has only a toggle, so asking for the state it is already in must do nothing.
    setMuted: on => {
      if (sfx.muted !== on) sfx.toggleMute();
    },
  };
}
