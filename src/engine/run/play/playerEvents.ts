// What is heard and seen of the player's own moves, and what a step into a hazard or out of the world leads to.
import { Vector3 } from 'three';
import { colorPowerPalette } from '../../level/colorPowers';
import { alongAxis, depthAxis, viewToWorld } from '../../level/views';
import type { ControllerEvent } from '../../player/controllers';
import type { Engine } from '../engine';
import { dust } from './effects';
import { damage, fall } from './mishaps';

/** Downward speed from which on a landing is noticed. */
const softLanding = 4;

const foot = new Vector3();
const wall = new Vector3();

/** Takes the events of one step in their order, as long as play goes on. */
export function onPlayerEvents(engine: Engine, events: readonly ControllerEvent[]): void {
  for (const event of events) {
    if (engine.state !== 'playing') return;
    onPlayerEvent(engine, event);
  }
}

function onPlayerEvent(engine: Engine, event: ControllerEvent): void {
  const { avatar, player, sfx } = engine;
  foot.copy(player);
  // The figure is as tall as whatever moves it.
  foot.y -= avatar.halfH;
  switch (event.type) {
    case 'jump':
      sfx.play('jump', { vol: 0.5 });
      dust(engine, foot, 5);
      break;
    case 'doublejump':
      sfx.play('jump', { pitch: 1.45, vol: 0.5 });
      engine.burst(foot, '#ffffff', 14, 3);
      break;
    case 'land':
      if (event.impact <= softLanding) break;
      sfx.play('land', { vol: Math.min(1, event.impact / 15) });
      dust(engine, foot, Math.min(12, Math.floor(event.impact / 1.5)));
      break;
    case 'bounce':
      sfx.play('bounce');
      engine.burst(foot, colorPowerPalette.blue.light, 24, 5);
      engine.shake = Math.max(engine.shake, 0.12);
      break;
    case 'dash':
      sfx.play('dash');
      engine.burst(foot, colorPowerPalette.yellow.main, 30, 4);
      break;
    case 'walljump':
      sfx.play('jump', { pitch: 1.25, vol: 0.5 });
      engine.burst(wallBeside(engine, event.dir), colorPowerPalette.red.light, 12, 3);
      break;
    case 'hazard':
      damage(engine, 1, Math.abs(player.vx) > 0.5 ? -Math.sign(player.vx) : -player.facing);
      break;
    case 'fell':
      fall(engine);
  }
}

function wallBeside({ player, view }: Engine, dir: number): Vector3 {
  const along = alongAxis(player.x, player.z, view) + dir * player.hw;
  const { x, z } = viewToWorld(along, depthAxis(player.x, player.z, view), view);
  return wall.set(x, player.y, z);
}
