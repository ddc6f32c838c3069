// The end of a level in success: what it wins and what is remembered of it.
import type { Vector3 } from 'three';
import { saveHub } from '../../adventure/hub';
import { storeWinnings } from '../../adventure/hubVisits';
import { platformBridge } from '../../base/bridge';
import { campaignLevels } from '../../level/campaign';
import type { Engine } from '../engine';
import { raiseLevelReached } from '../load/levelReached';
import { countStars } from '../load/wholeLevel';
import { runPercent } from './collected';

/** Ends the level in success, with a burst at `pos`. Only play can end so. */
export function completeLevel(engine: Engine, pos: Vector3): void {
  if (engine.state !== 'playing') return;
  const { def, levelIndex, module, progress, starsTotal, stats } = engine;
  engine.winnings = storeWinnings(engine);
  saveHub(engine);
  if (levelIndex >= 0) raiseLevelReached(levelIndex + 1);
  engine.pendingAchievements = progress.finish({
    levelId: def.id,
    // To win in a module's level is not yet to have got all that there was.
    percent: module && starsTotal === 0 ? 0 : runPercent(engine),
    time: stats.time,
    hits: module ? undefined : stats.hits,
    isLast: levelIndex === campaignLevels.length - 1,
    allStarsInGame: campaignLevels.reduce((sum, level) => sum + countStars(level), 0),
    campaign: campaignLevels.map(level => level.id),
  });
  engine.sfx.play('portal');
  engine.sfx.duck('won');
  engine.burst(pos, '#ffffff', 60, 6);
  engine.setState('complete');
  platformBridge.happytime();
  engine.ui.setHint();
}
