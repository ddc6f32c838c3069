// What the overlay tells about the run.
import { refreshStats } from '../../adventure/runState';
import type { Engine } from '../engine';
import { hubStars, starsNeeded } from '../play/collected';

export function refreshHud(engine: Engine): void {
  const { avatar, module, hp, maxHp, starsGot, starsTotal, ui, unlocked, world } = engine;
  const { activeColor } = world.state;
  if (engine.hub) {
    const { got, total } = hubStars(engine);
    ui.setStars(got, total, 0);
  } else {
    // A module tells by itself what there is to win.
    ui.setStars(starsGot.size, module ? 0 : starsTotal, starsNeeded(engine));
  }
  ui.setHearts(hp, engine.has('health') ? maxHp : 0);
  ui.setGems(unlocked, activeColor);
  refreshStats(engine);
  avatar.setColor(activeColor);
}
