// The title screen, over the loaded level.
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { levelReached } from '../load/levelReached';
import { levelCenter } from '../load/loading';
import { callModule, dropFailedModule } from '../modules/moduleHost';
import { gameConstants } from '../states';

const titlePitch = 0.5;

/** Ends play, and has the camera look at the level from afar. */
export function toTitle(engine: Engine): void {
  const { cam, sfx, ui } = engine;
  dropFailedModule(engine);
  engine.setState('title');
  engine.hubReturn = undefined;
  callModule(engine, 'idle');
  showTitle(engine);
  ui.showHud(false);
  ui.setHint();
  ui.setPrompt();
  cam.target.copy(levelCenter(engine));
  cam.pitch = titlePitch;
  cam.viewH = gameConstants.titleViewHeight;
  sfx.playMusic(screensConfig.title.music);
  sfx.ambience('');
}

export function showTitle({ ui }: Engine): void {
  ui.setHasProgress(levelReached() > 0);
  ui.show('title');
}
