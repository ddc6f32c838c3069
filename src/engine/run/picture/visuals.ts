// Brings what is only seen up to date, once a frame in every state.

import type { Engine } from '../engine';
import { showDebug } from './debugPanel';

export function updateVisuals(engine: Engine, dt: number, scaledDt: number): void {
  const { avatar, cam, chess, player, state, ui } = engine;
  engine.worldR.update(dt);
  for (const entity of engine.entities) if (entity.alive) entity.update(dt, cam.yaw);

  avatar.root.position.copy(player);
  const { facing, invuln, vy } = player;
  const pose = state === 'title' || state === 'intro' ? 'idle' : player.pose;
  const speed = Math.abs(player.vx);
  avatar.update(scaledDt, {
    pose,
    facing,
    speed,
    vy,
    invuln,
    camYaw: cam.yaw,
    heading: 0,
    moving: state === 'playing' && speed > 0.3,
    casting: false,
  });
  if (chess) {
    const menuOverGame = ui.current !== undefined && state !== 'title';
    chess.updateVisual(dt, state === 'playing' || state === 'paused', menuOverGame);
    avatar.root.visible = false;
  }

  engine.fx.update(scaledDt);
  engine.fxAdd.update(scaledDt);
  if (engine.debug) showDebug(engine, dt);
}
