// Connects the element screens with the engine: which menus they take over, what their buttons do, and what they are told.
import { countedChain } from '../../adventure/lights';
import { type AchievementDef, achievementDefs } from '../../base/achievements';
import { platformBridge } from '../../base/bridge';
import { storageKey } from '../../base/config';
import { onLanguageChange, translate } from '../../base/language';
import { fetchTopScores, leaderboardEnabled, platformTag, submitScore, todayKey } from '../../base/leaderboard';
import { desktopShell } from '../../base/shells';
import { campaignLevels, levelTable } from '../../level/campaign';
import { numberOf } from '../../level/values';
import { ElementScreens, type ElementScreensHost } from '../../ui/elementScreens';
import type { AchievementProgress } from '../../ui/elementScreensCards';
import type { ElementEffect } from '../../ui/elementScreensHud';
import { onScreensConfigChange, screensConfig } from '../../ui/screensConfig';
import type { Engine } from '../engine';
import { levelReached } from '../load/levelReached';
import { dailyBest, dailyDay } from './daily';
import { isOpen } from './playedCampaign';
import { openCampaignLevel, openLevel } from './transition';

/** The overlay's screens that an element screen may stand in for. */
const elementScreenFor: ReadonlyMap<string | undefined, string> = new Map([
  ['title', 'menu'],
  ['pause', 'pause'],
  ['gameover', 'gameover'],
  ['achievements', 'achievements'],
  ['levels', 'levels'],
  ['complete', 'complete'],
]);

const rankingLength = 10;

/** Seconds of a lanternfish's chase that redden the screen as much as can be. */
const fullDanger = 2.5;

/** Builds the element screens and lets them take over their menus. A game that describes none has none. */
export function setupElementUi(engine: Engine): ElementScreens | undefined {
  if (!screensConfig.elements) return undefined;
  const { container, ui } = engine;
  const eui = new ElementScreens(elementHost(engine));
  container.append(eui.root);
  const keepHud = (): void => {
    ui.el.classList.toggle('elements-mode', screensConfig.elements?.style.keepHud !== true);
  };
  keepHud();

  let hudOn = false;
  ui.redirect = name => {
    const screen = elementScreenFor.get(name);
    // The farm lies over all this. A title that nobody sees needn't be built.
    if (engine.farmOn) eui.show('none');
    else if (screen === undefined || !eui.has(screen)) eui.show(name === undefined && hudOn ? 'hud' : 'none');
    else if (screen === 'gameover') showGameOver(engine, eui);
    else eui.show(screen);
    return engine.farmOn || (screen !== undefined && eui.has(screen));
  };
  ui.onHud = on => {
    hudOn = on;
    if (ui.current === undefined) eui.show(on ? 'hud' : 'none');
  };
  onScreensConfigChange(() => {
    keepHud();
    eui.build();
  });
  onLanguageChange(() => {
    if (eui.current === 'gameover') showGameOver(engine, eui);
  });
  return eui;
}

function showGameOver(engine: Engine, eui: ElementScreens): void {
  const { lights, time } = engine.progress.run;
  const extra = dailyDay(engine) && translate('Desafio do dia · recorde do dia {n}', { n: dailyBest(engine) });
  eui.gameOver(lights, Math.floor(time), engine.lastRecord, extra);
}

function elementHost(engine: Engine): ElementScreensHost {
  const { progress, sfx } = engine;
  const { storage } = platformBridge;
  const nameKey = storageKey('playerName');
  return {
    onAction: (action, screen) => elementAction(engine, action, screen),
    sound: kind => sfx.play(kind === 'hover' ? 'ui_move' : 'ui_select'),
    muted: () => sfx.muted,
    setMuted: on => {
      if (sfx.muted !== on) sfx.toggleMute();
    },
    achievements: () => achievementDefs.achievements.map(def => achievementProgress(engine, def)),
    records: () => progress.records,
    levelName: () => translate(campaignLevels[chosenLevel(engine)]?.name ?? ''),
    multiLevel: () => campaignLevels.length > 1,
    levels: () =>
      campaignLevels.map(({ name }, i) => ({
        name: translate(name),
        state: i < levelReached() ? 'done' : isOpen(i) ? 'open' : 'locked',
      })),
    leaderboard: {
      enabled: leaderboardEnabled,
      top: day => fetchTopScores(rankingLength, day),
      submit: name => {
        storage.setItem(nameKey, name);
        const { lights, time } = progress.run;
        const day = dailyDay(engine) || undefined;
        return submitScore({ name, lights, time: Math.floor(time), platform: platformTag(), day });
      },
      todayKey,
      playerName: () => storage.getItem(nameKey) ?? '',
    },
    desktopApp: desktopShell() !== undefined,
  };
}

function achievementProgress({ progress }: Engine, def: AchievementDef): AchievementProgress {
  const { condition, id } = def;
  return {
    ...def,
    unlocked: progress.isUnlocked(id),
    have: progress.progressOf(condition),
    need: condition.count ?? condition.seconds ?? 1,
  };
}

/** The campaign level that the element menu plays: the one chosen there, else the one that the player has reached. */
function chosenLevel({ menus }: Engine): number {
  return menus.chosenLevel ?? Math.min(levelReached(), campaignLevels.length - 1);
}

/** Runs what was chosen on an element screen. What is not its own means the same as on the overlay's screens. */
function elementAction(engine: Engine, action: string, screen: string): void {
  // The last choice may still be on its way behind the fade.
  if (engine.leaving || engine.farmOn) return;
  const { module, menus } = engine;
  const from = screen === 'menu' ? 'title' : screen;
  const level = /^level:(\d+)$/.exec(action)?.[1];
  if (level !== undefined) {
    playOpenLevel(engine, Number(level));
  } else if (action.startsWith('game:')) {
    module?.onAction?.(action.slice('game:'.length));
  } else if (action === 'pause') {
    engine.pause();
  } else if (action === 'back') {
    goBack(engine, screen, from);
  } else if (action === 'nextLevel') {
    menus.chosenLevel = (chosenLevel(engine) + 1) % Math.max(1, campaignLevels.length);
    engine.eui?.refreshLevel();
  } else if (action === 'edu' && levelTable.educacional) {
    openLevel(engine, levelTable.educacional, -1);
  } else if (action === 'play' && from === 'title' && campaignLevels.length > 1 && menus.chosenLevel !== undefined) {
    openCampaignLevel(engine, menus.chosenLevel);
  } else {
    engine.onMenu(from, action);
  }
}

function playOpenLevel(engine: Engine, index: number): void {
  if (!isOpen(index)) {
    engine.sfx.play('deny');
    return;
  }
  openCampaignLevel(engine, index);
}

/** These screens stand over a level: back goes on with it, or leaves it. */
export const backActions: ReadonlyMap<string, string> = new Map([
  ['pause', 'resume'],
  ['gameover', 'menu'],
  ['complete', 'menu'],
]);

function goBack(engine: Engine, screen: string, from: string): void {
  const { ui } = engine;
  const action = backActions.get(screen);
  const openedOver = ui.current !== undefined && elementScreenFor.get(ui.current) !== screen;
  if (action) engine.onMenu(from, action);
  else if (openedOver) ui.show(ui.current);
  else engine.onMenu(from, 'back');
}

/** The menu keys, while an element screen has them. */
export function elementInput({ input }: Engine, eui: ElementScreens): void {
  const menu = input.menu();
  const { current } = eui;
  if (menu.down) eui.moveFocus(1);
  if (menu.up) eui.moveFocus(-1);
  if (menu.ok) eui.clickFocused();
  else if (current !== 'menu' && (menu.back || (current === 'pause' && input.hit('pause')))) eui.act('back', current);
  else return;
  eui.startFocus();
  // The press that chose in the menu does not also act in the game.
  input.flush();
}

const magnet = { icon: '🧲', name: 'Magnet', left: 0 };
const shield = { icon: '🛡️', name: 'Shield', left: 0 };
/** What is switched on for the player in this frame; one list for all of them. */
const effects: ElementEffect[] = [];

/** Tells the element screens how the run stands. Called in every frame of it. */
export function refreshElementHud(engine: Engine): void {
  const { adventure, eng, eui } = engine;
  if (!eui) return;
  const timer = engine.comp('timer');
  eui.setHud(timer ? eng.time : 0, eng.score, timer !== undefined && eng.time < numberOf(timer, 'warning', 0));

  const comboWindow = numberOf(timer, 'combo', 0);
  eui.setCombo(countedChain(eng), comboWindow > 0 ? eng.comboT / comboWindow : 0);

  effects.length = 0;
  magnet.left = eng.magnetT;
  if (eng.magnetT > 0) effects.push(magnet);
  if (eng.shield) effects.push(shield);
  eui.setEffects(effects);

  eui.setZone(engine.has('zones') ? adventure.zone.name : '', adventure.zone.mult);
  eui.setDanger(Math.min(1, eng.danger / fullDanger));
}
