// What the overlay tells about the run.
import { refreshStats } from '../../adventure/runState';
import type { Engine } from '../engine';
import { starsNeeded } from '../play/collected';

export function refreshHud(engine: Engine): void {
  const { avatar, hp, maxHp, starsGot, starsTotal, ui, unlocked, world } = engine;
  const { activeColor } = world.state;
  ui.setStars(starsGot.size, starsTotal, starsNeeded(engine));
  ui.setHearts(hp, engine.has('health') ? maxHp : 0);
  ui.setGems(unlocked, activeColor);
  refreshStats(engine);
  avatar.setColor(activeColor);
}
