// Turning the view: the follow camera about the player, or the whole world by a quarter.
import { translate } from '../../base/language';
import { wrapView } from '../../level/views';
import type { Engine } from '../engine';
import { clampOrbit } from './controllers';
import { deny } from './mishaps';

/** Radians a second. */
const orbitSpeed = 2.2;
const tiltSpeed = 1.2;

/** The camera comes round behind a swimmer at most as fast as this. */
const trailSpeed = 1.2;
/** Seconds for which a view holds that the player has chosen himself. */
const chosenTime = 1.5;

/** Turns what the player asks for. True when the world begins to turn, which play waits for. */
export function turnView(engine: Engine, dt: number): boolean {
  if (engine.camKind !== 'cameraFollow') return turns(engine) && turnWorld(engine);
  orbit(engine, dt);
  return false;
}

function orbit(engine: Engine, dt: number): void {
  const { cam, ctrl, input } = engine;
  if (input.held('rotateLeft')) cam.yaw += orbitSpeed * dt;
  if (input.held('rotateRight')) cam.yaw -= orbitSpeed * dt;
  if (ctrl === 'pointer') {
    if (input.held('forward')) engine.orbitPitch += tiltSpeed * dt;
    if (input.held('back')) engine.orbitPitch -= tiltSpeed * dt;
  }
  if (ctrl === 'swim') trail(engine, dt);
  clampOrbit(engine);
  engine.play.seenYaw = cam.yaw;
}

/** Who swims to a side soon sees where he goes, and can steer with two keys or one thumb. */
function trail({ cam, play, swimmer }: Engine, dt: number): void {
  play.chosenT = cam.yaw === play.seenYaw ? Math.max(0, play.chosenT - dt) : chosenTime;
  if (!swimmer.moving || play.chosenT > 0) return;
  cam.yaw += trailSpeed * Math.sin(swimmer.heading - Math.PI - cam.yaw) * dt;
}

function turns(engine: Engine): boolean {
  // The pad's button for it changes tools there.
  if (engine.has('combat') && engine.input.key('Pad4')) return false;
  return engine.has('fezRotation') || (engine.camKind === 'cameraIso' && engine.comp('cameraIso')?.rotate !== false);
}

/** A body that lives in the plane of the view needs room in the next one. */
function turnWorld(engine: Engine): boolean {
  const { cam, input, player, rot, world } = engine;
  const dir = input.hit('rotateRight') ? 1 : input.hit('rotateLeft') ? -1 : 0;
  if (dir === 0) return false;
  const toView = wrapView(engine.view + dir);
  if (engine.ctrl === 'platformer' && !player.fitsIn(world, toView)) {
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
