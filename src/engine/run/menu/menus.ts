// The engine's side of its menus: the start of play, and what each choice on a screen does.
import { startCutscene } from '../../adventure/films/cutscene';
import { playOpening } from '../../adventure/films/opening';
import { loadHub } from '../../adventure/hubLoad';
import { bringAlong, returnToHub, storeCoins } from '../../adventure/hubVisits';
import { startTutorial, tutorialDone, tutorialLevel } from '../../adventure/tutorial/tutorial';
import { achievementDefs } from '../../base/achievements';
import { linkAddress } from '../../base/html';
import { translate } from '../../base/language';
import { campaignIndex, campaignLevels, hubLevelId, levelTable } from '../../level/campaign';
import { colorPowerPalette } from '../../level/colorPowers';
import { screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { campaignLevelAt } from '../load/campaignLevel';
import { isOpenInRow, levelAfter, reachedInRow, rowOf } from '../load/levelOrder';
import { levelReached } from '../load/levelReached';
import { adBreak } from '../modules/hooks';
import { callModule, queueRestart } from '../modules/moduleHost';
import { fetchRooms } from '../modules/moduleTable';
import { camBaseYaw, camPitch, camViewH, nearestTurn, playerFocus } from '../picture/cameraGoal';
import { starsNeeded } from '../play/collected';
import { greetingTime } from '../play/interaction';
import { startDaily } from './daily';
import { openMap } from './levelMap';
import { isOpen, levelRegion, playedCampaign, playedRow } from './playedCampaign';
import { openRanking } from './ranking';
import { changeVolume, leaveSettings, openSettings, pressReset, restoreBindings } from './settings';
import { showTitle } from './title';
import { behindFade, openCampaignLevel, openLevel } from './transition';

/** Starts play of the loaded level; the camera flies in, unless the intro is skipped or nobody would see it. */
export function startGame(engine: Engine, withoutIntro: boolean): void {
  if (engine.slot.failed) {
    engine.toTitle();
    return;
  }
  const { cam, camFrom, def, module, rot, sfx, ui } = engine;
  const skipIntro = withoutIntro || module?.hidesPicture === true;
  ui.isVisit = engine.hubReturn !== undefined;
  ui.listedIn = def.listedIn ?? '';
  ui.hasRow = rowOf(def.id).length > 1;
  ui.show();
  ui.showHud(true);
  // A fall in the last level may still cover the screen, and what would have uncovered it has gone with that level.
  if (!engine.leaving) ui.fade(false);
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

  // Whoever comes back to the hub reads the name of the place, and what is new.
  ui.setHint(def.cutscene || (skipIntro && engine.hub) ? '' : introText(engine));
  engine.play.greetingT = greetingTime;
  engine.lastRecord = false;
  engine.showAchievements(engine.progress.startRun());
  startTutorial(engine);
  callModule(engine, 'begin');
  startCutscene(engine);
}

/** The hint at the start of a level. */
export function introText(engine: Engine): string {
  const { intro, name, requiredCrystals } = engine.def;
  const fase = translate(name);
  if (intro !== undefined) return translate(intro, { fase });
  const crystals = requiredCrystals.map(color => translate(colorPowerPalette[color].name).toLowerCase());
  return translate(screensConfig.hud.intro, {
    fase,
    cristais: crystals.join(', ') || '—',
    estrelas: starsNeeded(engine),
  });
}

type Choice = (engine: Engine) => void;

/** What a choice does, by screen and action, or by the action alone where it means the same on every screen. */
const choices: ReadonlyMap<string, Choice> = new Map<string, Choice>([
  ['title play', playOn],
  ['title levels', openLevels],
  ['title level-list', engine => openLevels(engine, 'list')],
  ['title achievements', openAchievements],
  ['title controls', engine => openSettings(engine, 'title')],
  ['title daily', startDaily],
  ['title tutorial', playTutorial],
  ['title community-soon', engine => tellSoon(engine, screensConfig.title.communitySoonInfo)],
  ['title editor-soon', engine => tellSoon(engine, screensConfig.title.editorSoonInfo)],
  ['pause controls', engine => openSettings(engine, 'pause')],
  ['pause row', openRow],
  ['controls restore', restoreBindings],
  ['controls reset', pressReset],
  ['controls back', leaveSettings],
  ['offline again', ({ menus }) => menus.missed?.again()],
  ['offline back', ({ menus }) => menus.missed?.stay()],
  ['back', goBack],
  ['resume', resume],
  ['title', goToTitle],
  ['quit', () => window.close()],
  ['ranking', openRanking],
  ['retry', retry],
  ['menu', leaveLevel],
  ['next', goToNext],
]);

/** What an action with an argument after its colon does, on every screen. */
const openers: ReadonlyMap<string, (engine: Engine, argument: string) => void> = new Map([
  ['screen', openCustomScreen],
  ['level', goToLevel],
  ['url', openAddress],
  ['bind', captureBinding],
  ['volume', changeVolume],
]);

/** These do on a custom screen what they do on the title, or in a paused game on the pause screen. */
const titleActions: ReadonlySet<string> = new Set(['play', 'levels', 'achievements', 'controls', 'tutorial']);

/** Runs what was chosen on a screen. A choice that does not belong to the screen does nothing. */
export function onMenu(engine: Engine, screen: string, action: string): void {
  if (engine.leaving || engine.farmOn) return;
  engine.sfx.play('ui_select');
  const colon = action.indexOf(':');
  const opener = openers.get(action.slice(0, Math.max(0, colon)));
  if (opener && colon < action.length - 1) {
    opener(engine, action.slice(colon + 1));
  } else if (screen === 'levels' && /^\d+$/.test(action)) {
    playListed(engine, Number(action));
  } else if (screen.startsWith('custom:') && action === 'back') {
    leaveCustomScreen(engine);
  } else {
    const standsFor = screen.startsWith('custom:') && titleActions.has(action) ? baseScreen(engine) : screen;
    const choice = choices.get(`${standsFor} ${action}`) ?? choices.get(action);
    choice?.(engine);
  }
}

/** Opens the level choice, as a list or as the map to walk on. */
export function openLevels(engine: Engine, style = screensConfig.levels.style): void {
  engine.menus.row = undefined;
  if (style === 'map' && campaignLevels.length > 0) {
    openMap(engine);
    return;
  }
  engine.ui.showLevels(
    playedCampaign(engine).map(({ def, ...played }) => ({ ...played, name: def.name, region: levelRegion(def.id) })),
  );
}

/** The paused level stands in a row: here are the others. */
function openRow(engine: Engine): void {
  const row = rowOf(engine.def.id);
  engine.menus.row = row;
  engine.ui.showLevels(playedRow(engine, row).map(({ def, ...played }) => ({ ...played, name: def.name })));
}

/** Opens a level of the list that shows. */
function playListed(engine: Engine, place: number): void {
  const { menus, progress } = engine;
  const level = menus.row?.[place];
  if (!menus.row) {
    if (isOpen(place)) playCampaign(engine, place);
  } else if (level && isOpenInRow(progress, menus.row, place)) {
    openLevel(engine, level, campaignIndex(level.id), { after: [], onLoad: () => bringAlong(engine) });
  }
}

export function openAchievements({ progress, ui }: Engine): void {
  ui.showAchievements(
    achievementDefs.achievements.map(achievement => ({
      ...achievement,
      unlocked: progress.isUnlocked(achievement.id),
    })),
  );
}

function tellSoon({ ui }: Engine, text: string): void {
  ui.toast(translate(text), '#ffd21f');
}

/** Leaves a screen that was opened over the title, a paused game or a running one. */
function goBack(engine: Engine): void {
  if (engine.state === 'paused') engine.ui.show('pause');
  else if (engine.state === 'playing' || engine.state === 'complete') engine.ui.show();
  else showTitle(engine);
}

function resume(engine: Engine): void {
  if (engine.hub?.outdated) {
    returnToHub(engine);
    return;
  }
  engine.ui.show();
  engine.setState('playing');
}

/** The screen that a custom one stands for. */
function baseScreen({ state }: Engine): string {
  return state === 'title' ? 'title' : 'pause';
}

function openCustomScreen({ menus, ui }: Engine, name: string): void {
  if (ui.current) menus.stack.push(ui.current);
  ui.show(`custom:${name}`);
}

function leaveCustomScreen(engine: Engine): void {
  const previous = engine.menus.stack.pop();
  if (previous) engine.ui.show(previous);
  else goBack(engine);
}

function captureBinding({ ui }: Engine, binding: string): void {
  const [device, action] = binding.split(':');
  if (action && (device === 'keys' || device === 'pad')) ui.startCapture(device, action);
}

function openAddress(_engine: Engine, address: string): void {
  const url = linkAddress(address);
  if (url) window.open(url, '_blank', 'noopener');
}

function playTutorial(engine: Engine): void {
  const def = tutorialLevel();
  if (def) openLevel(engine, def, -1);
  else engine.ui.toast(translate('Este jogo não tem tutorial'), '#ffb0a0');
}

/** Goes on in the hub, or else in the level that the player has reached. Levels may come before the hub. */
function playOn(engine: Engine): void {
  // Whoever has won a level knows how to walk, even if he never met the tutorial.
  if (levelReached() === 0 && tutorialLevel() && !tutorialDone()) {
    playTutorial(engine);
    return;
  }
  const reached = Math.min(levelReached(), campaignLevels.length - 1);
  if (hubLevelId !== undefined && reached >= campaignIndex(hubLevelId)) {
    if (playOpening(engine)) return;
    loadHub(engine);
    engine.startGame();
  } else if (reached >= 0) playCampaign(engine, reached);
}

function playCampaign(engine: Engine, index: number): void {
  openCampaignLevel(engine, index, { intro: true });
}

function goToLevel(engine: Engine, id: string): void {
  const named = levelTable[id];
  if (!named) {
    engine.ui.toast(translate('Fase não encontrada: {f}', { f: id }), '#ff6b6b');
    return;
  }
  const isInside = engine.state !== 'title' && rowOf(id) === rowOf(engine.def.id);
  const def = isInside ? named : reachedInRow(engine.progress, named);
  const onLeave = (): void => {
    engine.menus.stack.length = 0;
  };
  openLevel(engine, def, campaignIndex(def.id), { after: [], onLeave, onLoad: () => bringAlong(engine) });
}

function goToTitle(engine: Engine): void {
  engine.menus.stack.length = 0;
  if (engine.state === 'title') showTitle(engine);
  else leaveLevel(engine);
}

function retry(engine: Engine): void {
  const { def, levelIndex } = engine;
  queueRestart(engine);
  openLevel(engine, def, levelIndex, { after: [adBreak(engine)], onLoad: () => bringAlong(engine) });
}

function leaveLevel(engine: Engine): void {
  // The title shows the level left behind. An app of its own has none to show.
  const { def, index } = engine.module?.ownsBack ? campaignLevelAt(0) : { def: engine.def, index: engine.levelIndex };
  behindFade(engine, [adBreak(engine), fetchRooms(def)], () => {
    // On the complete card the way back to the hub has a button of its own.
    if (engine.hubReturn && engine.state !== 'complete') {
      storeCoins(engine);
      returnToHub(engine);
      return;
    }
    engine.loadDef(def, index);
    engine.toTitle();
  });
}

function goToNext(engine: Engine): void {
  const after = [adBreak(engine)];
  const onward = levelAfter(engine);
  if (onward) openLevel(engine, onward, campaignIndex(onward.id), { after, onLoad: () => bringAlong(engine) });
  else if (engine.hubReturn) behindFade(engine, after, () => returnToHub(engine));
}
