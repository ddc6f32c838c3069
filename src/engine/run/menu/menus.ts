// The engine's side of its menus: the title, the start of play, and what each choice on a screen does.
import { achievementDefs } from '../../base/achievements';
import { translate } from '../../base/language';
import { campaignIndex, campaignLevels, levelTable } from '../../level/campaign';
import { colorPowerPalette } from '../../level/colorPowers';
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { levelReached } from '../load/levelReached';
import { levelCenter, starsNeeded } from '../load/loading';
import { adBreak } from '../modules/hooks';
import { camBaseYaw, camPitch, camViewH, nearestTurn, playerFocus } from '../picture/cameraGoal';
import { gameConstants } from '../states';

const titlePitch = 0.5;

/** Milliseconds. */
const fadeTime = 300;
const hintTime = 3500;

export function toTitle(engine: Engine): void {
  const { cam, sfx, ui } = engine;
  engine.setState('title');
  engine.chess?.idle();
  showTitle(engine);
  ui.showHud(false);
  ui.setHint();
  cam.target.copy(levelCenter(engine));
  cam.pitch = titlePitch;
  cam.viewH = gameConstants.titleViewHeight;
  sfx.playMusic(screensConfig.title.music ?? '');
  sfx.ambience('');
}

/** Starts play of the loaded level; the camera flies in, unless the intro is skipped. */
export function startGame(engine: Engine, skipIntro: boolean): void {
  const { cam, camFrom, def, rot, sfx, stats, ui } = engine;
  ui.show();
  ui.showHud(true);
  sfx.playMusic(def.music ?? 'music_game');
  sfx.ambience(engine.weather.type === 'none' ? '' : engine.weather.type);

  camFrom.yaw = cam.yaw;
  camFrom.pitch = cam.pitch;
  camFrom.viewH = cam.viewH;
  camFrom.target.copy(cam.target);
  rot.to = nearestTurn(engine, camBaseYaw(engine));
  if (skipIntro) {
    cam.yaw = rot.to;
    cam.pitch = camPitch(engine);
    cam.viewH = camViewH(engine);
    cam.target.copy(playerFocus(engine));
  }
  engine.setState(skipIntro ? 'playing' : 'intro');

  ui.setHint(def.cutscene ? '' : introText(engine));
  // Whatever the player does by then, unless it is another run with a hint of its own.
  setTimeout(() => {
    if (engine.stats === stats) ui.setHint();
  }, hintTime);
  engine.showAchievements(engine.progress.startRun());
  engine.chess?.begin();
}

/** The hint at the start of a level. */
function introText(engine: Engine): string {
  const { intro, name, requiredCrystals } = engine.def;
  const fase = translate(name);
  if (intro) return translate(intro, { fase });
  const crystals = requiredCrystals.map(color => translate(colorPowerPalette[color].name).toLowerCase());
  return translate(screensConfig.hud.intro, {
    fase,
    cristais: crystals.join(', ') || '—',
    estrelas: starsNeeded(engine),
  });
}

/** Runs what was chosen on a screen. A choice that does not belong to the screen does nothing. */
export function onMenu(engine: Engine, screen: string, action: string): void {
  // A choice that is on its way behind the fade would be made twice.
  if (engine.leaving || engine.farmOn) return;
  engine.sfx.play('ui_select');
  if (action.startsWith('level:')) {
    goToLevel(engine, action.slice('level:'.length));
  } else if (action === 'back') {
    showTitle(engine);
  } else if (action === 'resume') {
    engine.ui.show();
    engine.setState('playing');
  } else if (action === 'retry' || action === 'menu' || action === 'next') {
    leaveLevel(engine, action);
  } else if (screen === 'levels') {
    const index = Number(action);
    if (index <= openLevel()) playCampaign(engine, index);
  } else if (screen === 'title') {
    if (action === 'play') playCampaign(engine, Math.min(levelReached(), campaignLevels.length - 1));
    if (action === 'levels') openLevels(engine);
    if (action === 'achievements') openAchievements(engine);
  }
}

export function openLevels({ progress, ui }: Engine): void {
  const open = openLevel();
  ui.showLevels(
    campaignLevels.map((def, index) => {
      const { best, done, stars } = progress.level(def.id);
      return {
        index,
        name: def.name,
        locked: index > open,
        done: done || index < open,
        percent: best,
        stars: stars.length,
        starsTotal: def.entities.filter(({ type }) => type === 'star').length,
      };
    }),
  );
}

export function openAchievements({ progress, ui }: Engine): void {
  ui.showAchievements(
    achievementDefs.achievements.map(({ description, hidden = false, icon, id, name }) => ({
      name: translate(name),
      description: translate(description),
      icon,
      hidden,
      unlocked: progress.isUnlocked(id),
    })),
  );
}

function showTitle({ ui }: Engine): void {
  ui.setHasProgress(levelReached() > 0);
  ui.show('title');
}

/** The last level that may be played. */
function openLevel(): number {
  return screensConfig.levels.allOpen ? campaignLevels.length : levelReached();
}

function playCampaign(engine: Engine, index: number): void {
  engine.loadCampaignLevel(index);
  engine.startGame();
}

function goToLevel(engine: Engine, id: string): void {
  const def = levelTable[id];
  if (!def) {
    engine.ui.toast(translate('Fase não encontrada: {f}', { f: id }), '#ff6b6b');
    return;
  }
  behindFade(engine, [], () => {
    engine.loadDef(def, campaignIndex(id));
    engine.startGame(true);
  });
}

function leaveLevel(engine: Engine, action: 'retry' | 'menu' | 'next'): void {
  behindFade(engine, [adBreak(engine)], () => {
    if (action === 'next') engine.loadCampaignLevel(engine.levelIndex + 1);
    else engine.loadDef(engine.def, engine.levelIndex);
    if (action === 'menu') engine.toTitle();
    else engine.startGame(true);
  });
}

/** Covers the screen, does the work once it is covered and all that it waits for has ended, and uncovers it. */
async function behindFade(engine: Engine, waits: readonly Promise<void>[], work: () => void): Promise<void> {
  engine.leaving = true;
  engine.ui.fade(true);
  await Promise.allSettled([...waits, new Promise(resolve => setTimeout(resolve, fadeTime))]);
  engine.leaving = false;
  try {
    work();
  } finally {
    engine.ui.fade(false);
  }
}
