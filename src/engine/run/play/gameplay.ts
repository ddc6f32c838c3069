// The engine's own play in the world of blocks: one frame of it, and the end of a level in success.
import { Vector3 } from 'three';
import { platformBridge } from '../../base/bridge';
import { translate } from '../../base/language';
import { campaignLevels } from '../../level/campaign';
import { colorPowerNames, colorPowerPalette } from '../../level/colorPowers';
import type { ColorPower } from '../../level/definition';
import { wrapView } from '../../level/views';
import type { PlayerEvent } from '../../player/playerBody';
import type { Engine } from '../engine';
import { raiseLevelReached } from '../load/levelReached';
import { gameConstants } from '../states';
import { checkTouches } from './contacts';
import { dust } from './effects';
import { damage, deny, fall } from './mishaps';

const { fixedDt } = gameConstants;

const body = new Vector3();
const foot = new Vector3();

/** One frame of the playing state. A module in the slot plays in place of the engine. */
export function updatePlaying(engine: Engine, dt: number, scaledDt: number): void {
  const { chess, input, player } = engine;
  if (input.hit('pause') && !chess?.ownsBack) {
    engine.setState('paused');
    engine.ui.show('pause');
    return;
  }
  if (chess) {
    chess.update(dt);
    return;
  }
  engine.stats.time += dt;
  if (turnWorld(engine)) return;
  if (engine.has('colorPowers')) {
    for (const color of colorPowerNames) if (input.hit(color)) toggleColor(engine, color);
  }
  if (input.hit('jump')) player.pressJump();
  engine.acc += scaledDt;
  while (engine.acc >= fixedDt && engine.state === 'playing') {
    engine.acc -= fixedDt;
    stepPlay(engine);
  }
}

function stepPlay(engine: Engine): void {
  for (const event of engine.player.step(fixedDt, engine.input, engine.world, engine.view)) {
    onPlayerEvent(engine, event);
    if (engine.state !== 'playing') return;
  }
  checkTouches(engine);
}

/** A quarter turn of the world, where the level has it and the player's body has room for it. */
function turnWorld(engine: Engine): boolean {
  const { cam, input, player, rot, world } = engine;
  const dir = input.hit('rotateRight') ? 1 : input.hit('rotateLeft') ? -1 : 0;
  if (dir === 0 || !turns(engine)) return false;
  const toView = wrapView(engine.view + dir);
  if (!player.fitsIn(world, toView)) {
    deny(engine, translate('Sem espaço para girar aqui!'));
    return false;
  }
  rot.from = cam.yaw;
  rot.to = cam.yaw + (dir * Math.PI) / 2;
  rot.toView = toView;
  engine.setState('rotating');
  engine.sfx.play('rotate');
  engine.showAchievements(engine.progress.rotate());
  return true;
}

function turns(engine: Engine): boolean {
  if (engine.camKind === 'cameraFollow') return false;
  return engine.has('fezRotation') || (engine.camKind === 'cameraIso' && engine.comp('cameraIso')?.rotate !== false);
}

/** Switches a colour power on, or off when it is the active one. */
function toggleColor(engine: Engine, color: ColorPower): void {
  const { player, progress, sfx, unlocked, world } = engine;
  const { main, name } = colorPowerPalette[color];
  if (!unlocked.has(color)) {
    deny(engine, translate('Falta o cristal {cor}', { cor: translate(name).toLowerCase() }));
    return;
  }
  const activeColor = world.state.activeColor === color ? undefined : color;
  if (!player.fitsIn(world, engine.view, { activeColor })) {
    deny(engine, translate('A Tiri está no caminho!'));
    return;
  }
  world.state.activeColor = activeColor;
  sfx.play(activeColor ? 'toggle' : 'untoggle', { pitch: 1 + 0.12 * colorPowerNames.indexOf(color) });
  engine.burst(body.copy(player), activeColor ? main : '#ffffff', 22, 4);
  engine.showAchievements(progress.colorSwitch());
}

function onPlayerEvent(engine: Engine, event: PlayerEvent): void {
  const { player, sfx } = engine;
  foot.copy(player);
  foot.y -= player.hh;
  switch (event.kind) {
    case 'jump':
      sfx.play('jump', { vol: 0.5 });
      dust(engine, foot, 5);
      break;
    case 'doublejump':
      sfx.play('jump', { pitch: 1.45, vol: 0.5 });
      engine.burst(foot, '#ffffff', 14, 3);
      break;
    case 'land':
      if (event.impact <= 4) break;
      sfx.play('land', { vol: Math.min(1, event.impact / 15) });
      dust(engine, foot, Math.min(12, Math.floor(event.impact / 1.5)));
      break;
    case 'hazard':
      damage(engine, 1, Math.abs(player.vx) > 0.5 ? -Math.sign(player.vx) : -player.facing);
      break;
    case 'fell':
      fall(engine);
  }
}

/** How much of the level's crystals and stars this run has. */
export function runPercent(engine: Engine): number {
  const { def, starsGot, starsTotal } = engine;
  const total = def.requiredCrystals.length + starsTotal;
  return total === 0 ? 100 : Math.round((100 * (ownedCrystals(engine) + starsGot.size)) / total);
}

/** How many of the crystals that the level asks for the player has. */
export function ownedCrystals({ def, unlocked }: Engine): number {
  return def.requiredCrystals.filter(color => unlocked.has(color)).length;
}

/** Ends the level in success, with a burst at `pos`. Only play can end so. */
export function completeLevel(engine: Engine, pos: Vector3): void {
  if (engine.state !== 'playing') return;
  const { def, levelIndex, progress, stats } = engine;
  if (levelIndex >= 0) raiseLevelReached(levelIndex + 1);
  engine.pendingAchievements = progress.finish({
    levelId: def.id,
    percent: runPercent(engine),
    time: stats.time,
    hits: stats.hits,
    isLast: levelIndex === campaignLevels.length - 1,
    allStarsInGame: campaignLevels.flatMap(level => level.entities).filter(({ type }) => type === 'star').length,
    campaign: campaignLevels.map(level => level.id),
  });
  engine.sfx.play('portal');
  engine.burst(pos, '#ffffff', 60, 6);
  engine.setState('complete');
  platformBridge.happytime();
  engine.ui.setHint();
}
