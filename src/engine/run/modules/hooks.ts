// The callbacks that the engine hands to a game module, and its ad breaks.
import { recordBoardStat } from '../../base/boardStats';
import { type AdPauseControl, platformBridge } from '../../base/bridge';
import type { ChessMatchEnd, EngineHooks, RowLevel, SoundFallback } from '../../module';
import type { Engine } from '../engine';
import { isOpenInRow, levelNumber, rowOf } from '../load/levelOrder';
import type { LoadedFiles } from './moduleFiles';

const burstSpread = 3;

/** Full moves in which a chess match counts as won quickly. */
const fastWin = 25;

/** While an ad shows through this, the engine stands still and is silent. */
function adPauseControl(engine: Engine): AdPauseControl {
  const hold = (on: boolean): void => {
    engine.adPause = on;
    engine.sfx.setExternalMute('ad', on);
  };
  return { pause: () => hold(true), resume: () => hold(false) };
}

/** A break with an interstitial ad; completes when play may go on. */
export function adBreak(engine: Engine): Promise<void> {
  return platformBridge.midgameAd(adPauseControl(engine));
}

/** Shows a rewarded ad, and tells whether the reward was earned. */
export async function showRewarded(control: AdPauseControl): Promise<boolean> {
  return platformBridge.rewarded?.show(control) ?? false;
}

export function showBanner(on: boolean): void {
  platformBridge.banner?.(on);
}

/** Builds the callbacks for one module. What belongs to the level is taken now, the rest is read when it is called. */
export function createHooks(
  engine: Engine,
  { models, pictures }: LoadedFiles,
  fallback: SoundFallback = 'named',
): EngineHooks {
  const { cam, input, progress, renderer, sfx, slot, ui } = engine;
  /** An ad that a module waits for may outlast it. By then it has no say in the game any more. */
  const whileIn =
    <Given extends readonly unknown[]>(act: (...given: Given) => void) =>
    (...given: Given): void => {
      if (engine.slot === slot) act(...given);
    };
  return {
    dom: renderer.domElement,
    uiEl: ui.el,
    renderer,
    pictures,
    models,
    cam,
    camera: () => engine.activeCam,
    world: engine.world,
    worldRoot: engine.worldR.root,
    def: engine.def,
    entities: engine.entities,
    levelNo: () => levelNumber(engine),
    levelName: () => engine.def.name,
    row: () => rowLevels(engine),

    held: action => input.held(action),
    hit: action => input.hit(action),
    stick: input.stick,
    device: () => input.device,

    sfx: soundEffect(engine, fallback),
    loop: whileIn((channel, name, options) => {
      slot.channels.add(channel);
      sfx.loop(channel, name, options);
    }),
    duck: whileIn((kind, seconds) => sfx.duck(kind, seconds)),
    mute: whileIn(on => sfx.setExternalMute('module', on)),
    fx: (spec, n) => engine.fxAdd.spawn(spec, n),
    burst: (pos, color, n) => engine.burst(pos, color, n, burstSpread),
    shake: amount => {
      engine.shake = Math.max(engine.shake, amount);
    },
    toast: (text, color) => ui.toast(text, color),

    pause: whileIn(() => engine.pause()),
    toMenu: whileIn(() => engine.onMenu('pause', 'menu')),
    goto: whileIn(levelId => engine.onMenu('title', `level:${levelId}`)),
    complete: whileIn((pos, seconds) => {
      engine.stats.time = seconds;
      engine.completeLevel(pos);
    }),
    gameover: whileIn(() => {
      // Who has won in the same frame has won.
      if (engine.state === 'complete') return;
      engine.setState('gameover');
      ui.showHud(false);
      ui.show('gameover');
    }),

    stars: whileIn(n => {
      for (let star = 0; star < Math.min(n, engine.starsTotal); star++) {
        engine.starsGot.add(star);
        engine.showAchievements(progress.star(engine.def.id, star));
      }
    }),
    achieve: (id, n, mode) => engine.showAchievements(progress.bump(id, n, mode)),
    achievements: () => {
      ui.show();
      engine.openAchievements();
    },

    onMatchEnd: result => countChessMatch(engine, result),

    adsAllowed: ['admob', 'crazygames'].includes(platformBridge.name),
    interstitial: () => adBreak(engine),
    rewardReady: () => platformBridge.rewarded?.ready() ?? false,
    rewarded: () => showRewarded(adPauseControl(engine)),
    banner: showBanner,
  };
}

function rowLevels({ def, progress }: Engine): RowLevel[] {
  return rowOf(def.id).map(({ id, name }, place, row) => {
    const { done, stars } = progress.level(id);
    return { id, name, isOpen: isOpenInRow(progress, row, place), isWon: done, stars: stars.length };
  });
}

/** Plays a decoded effect; the ways differ in what plays when there is none. */
function soundEffect({ sfx }: Engine, way: SoundFallback): EngineHooks['sfx'] {
  if (way === 'effect') {
    return (id, options, fallback) => {
      if (!sfx.fx(id, options) && fallback && !sfx.fx(fallback, options)) sfx.play('crystal', options);
    };
  }
  return (id, options, fallback = way === 'crystal' ? 'crystal' : id) => {
    if (!sfx.fx(id, options)) sfx.play(fallback, options);
  };
}

/** Between two people at one device nobody wins for the player's account. */
function countChessMatch(engine: Engine, { humanSide, mode, moves, winner }: ChessMatchEnd): void {
  const won = winner === humanSide;
  recordBoardStat('chess', mode === '2p' ? 'played' : won ? 'win' : winner === 0 ? 'draw' : 'loss');
  if (mode === '2p') return;
  const counters = ['chess_games'];
  if (won) counters.push('chess_wins', `chess_win_${mode.replace(/^ai-/, '')}`);
  if (won && moves <= fastWin) counters.push('chess_win_fast');
  engine.showAchievements(counters.flatMap(counter => engine.progress.bump(counter)));
}
