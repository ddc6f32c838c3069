// The action role-playing game: what the engine asks of it.
import { Group, MathUtils, Vector3 } from 'three';
import type { FileTable } from '../base/assetTable';
import { addTexts } from '../base/language';
import { loadModels } from '../base/models';
import { optionsOf } from '../level/values';
import type { EngineHooks, GameModule, GameRoom, ModuleFiles } from '../module';
import { rpgData } from './data/design';
import { designTexts } from './data/designTexts';
import { rpgPictureFiles, rpgUiArtUrls } from './data/pictures';
import { rpgTexts } from './data/texts';
import { openLooks } from './looks/openLooks';
import { combatTexts } from './play/combat/texts';
import { playFrame } from './play/frame';
import type { RpgConfig, RpgGame } from './play/game';
import { updatePointer } from './play/hero/hover';
import { bindInput } from './play/hero/input';
import { rpgHeroTexts } from './play/hero/texts';
import { begin, idle, restartKind } from './play/life';
import { lootTexts } from './play/loot/texts';
import { newGame } from './play/newGame';
import { questTexts } from './play/quests/texts';
import { saveNow } from './play/saving';
import { showSelectScene } from './play/selectScene';
import { focusHeight } from './play/teleport';
import { setupLevelObjects } from './play/world/levelObjects';
import { worldTexts } from './play/world/texts';
import { openUi } from './ui/openUi';
import { screenTexts } from './ui/screens/texts';
import styles from './ui/styles.css?inline';
import { hudTexts } from './ui/texts';
import { windowTexts } from './ui/windows/texts';

export { queueRestart } from '../gamekit/restart';
export { installSettings } from './settingsPanel';
export { styles };

export const files: ModuleFiles = {
  pictures: rpgPictureFiles,
  sounds: import.meta.glob('@game/assets/rpg/sounds/*.ogg', { query: '?url', eager: true, import: 'default' }),
};

const sceneryFiles: FileTable = import.meta.glob('@game/assets/rpg/models/*.glb', {
  query: '?url&inline',
  eager: true,
  import: 'default',
});

/** The levels name these models themselves, so they go to those of the build. */
export function loadScenery(): Promise<void> {
  return loadModels(sceneryFiles);
}

const allTexts = [
  rpgTexts,
  designTexts,
  rpgHeroTexts,
  combatTexts,
  lootTexts,
  questTexts,
  worldTexts,
  hudTexts,
  screenTexts,
  windowTexts,
];

const defaults: RpgConfig = {
  zoom: 13,
  elevation: 48,
  yaw: 45,
  heroHeight: 1.5,
  mode: 'jogo',
  ambience: 'amb_rpg_vale',
  ambienceVolume: 0.3,
};

/** The longest step of time: whoever's device stops for a moment isn't struck ten times meanwhile. */
const longestStep = 0.05;

/** In an upright window so many blocks show from side to side, at the least. */
const leastWidth = 9;
/** While a hero is chosen. */
const fireViewH = 10;
/** How far before the fire the camera looks meanwhile, as a share of what it sees. */
const fireShare = 0.46;

/** How far from the picture's middle a hero stands who is steered by thumbs, as shares of its height and width. */
const thumbs = { below: 0.08, aside: 0.04 } as const;

export const moduleKind = (): string => restartKind;

export const createModule: GameRoom['createModule'] = (component, host) => {
  if (!rpgData) throw new Error('the game has no design/rpg.json');
  for (const texts of allTexts) addTexts(texts);
  const ended = new AbortController();
  const game = newGame(optionsOf(component, defaults), host, rpgData, ended.signal, openUi);
  const root = new Group();
  const { documentElement } = document;
  documentElement.classList.add('rpg-game');
  const artOf = (name: string): string => `--ui-${name.replaceAll('_', '-')}`;
  const art = Object.entries(rpgUiArtUrls);
  for (const [name, url] of art) documentElement.style.setProperty(artOf(name), `url("${url}")`);
  setupLevelObjects(game);
  bindInput(game);
  host.cam.yaw = MathUtils.degToRad(game.cfg.yaw);
  host.cam.pitch = MathUtils.degToRad(game.cfg.elevation);
  showSelectScene(game, true);
  const looks = openLooks(game, root);
  const focus = new Vector3();

  // Whoever plays it by a program finds the game there.
  const module: GameModule & { readonly game: RpgGame } = {
    game,
    root,
    upright: true,
    get focus() {
      return focusOf(game, focus);
    },
    get viewH() {
      return Math.max(game.viewH, leastWidth * aspectOf(host));
    },
    idle: () => idle(game),
    begin: () => begin(game),
    update: dt => playFrame(game, Math.min(dt, longestStep)),
    updateVisual(dt, active, menuOverGame) {
      game.control.isCovered = menuOverGame;
      turnCamera(game, dt, module.focus);
      if (!menuOverGame) updatePointer(game);
      looks.update(dt);
      game.ui.frame(dt, active && !menuOverGame);
    },
    dispose() {
      saveNow(game);
      ended.abort();
      looks.dispose();
      game.ui.dispose();
      documentElement.classList.remove('rpg-game');
      for (const [name] of art) documentElement.style.removeProperty(artOf(name));
      host.dom.style.cursor = '';
    },
  };
  return module;
};

function aspectOf({ dom }: EngineHooks): number {
  return dom.height / dom.width || 1;
}

/** The hero, or a place before the fire: that shows above the card on which a hero is chosen. */
function focusOf({ firePos, heroUnit, host, phase }: RpgGame, focus: Vector3): Vector3 {
  const { pitch, viewH, yaw } = host.cam;
  if (heroUnit && phase !== 'idle' && phase !== 'select') {
    focus.set(heroUnit.x, focusHeight, heroUnit.z);
    if (host.device() !== 'touch') return focus;
    // Thumbs hide what is below and to the right of him.
    const [below, aside] = [(thumbs.below * viewH) / Math.sin(pitch), (thumbs.aside * viewH) / aspectOf(host)];
    focus.x += below * Math.sin(yaw) + aside * Math.cos(yaw);
    focus.z += below * Math.cos(yaw) - aside * Math.sin(yaw);
    return focus;
  }
  const before = fireShare * viewH;
  return focus.set(firePos.x + before * Math.sin(yaw), 0.9, firePos.z + before * Math.cos(yaw));
}

function turnCamera(game: RpgGame, dt: number, focus: Vector3): void {
  const { cfg, host, phase } = game;
  const { cam } = host;
  cam.yaw = MathUtils.degToRad(cfg.yaw);
  cam.pitch += (MathUtils.degToRad(cfg.elevation) - cam.pitch) * (1 - Math.exp(-6 * dt));
  if (phase !== 'idle' && phase !== 'select') return;
  const ease = 1 - Math.exp(-3 * dt);
  cam.target.lerp(focus, ease);
  game.viewH += (fireViewH - game.viewH) * ease;
}
