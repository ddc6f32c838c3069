// What the page tells the engine between the frames.
import { platformBridge } from '../base/bridge';
import { onLanguageChange } from '../base/language';
import type { Engine } from './engine';
import { openLevels } from './menu/menus';

export function listenToPage(engine: Engine): void {
  const { input, sfx, ui } = engine;
  ui.onTouch = (action, on) => input.touch(action, on);
  ui.onAction = (screen, action) => engine.onMenu(screen, action);
  ui.onMenuMove = () => sfx.play('ui_move');
  onLanguageChange(() => {
    if (ui.current === 'levels') openLevels(engine);
  });

  platformBridge.onMute(muted => sfx.setExternalMute('platform', muted));
  document.addEventListener('visibilitychange', () => sfx.setExternalMute('hidden', document.hidden));
  // Some browsers let sound start only when the finger leaves the screen. The farm, which has sounds of its own, hears
  // no more of these than the chime of an achievement.
  for (const press of ['keydown', 'pointerdown', 'pointerup']) {
    window.addEventListener(press, () => sfx.unlock(!engine.farmOn));
  }

  window.addEventListener('resize', () => {
    engine.resize();
    engine.redraw = true;
  });
  new ResizeObserver(() => {
    engine.sizeStale = true;
    engine.redraw = true;
  }).observe(engine.container);
}
