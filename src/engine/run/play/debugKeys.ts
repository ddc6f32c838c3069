// Keys for looking into a level, while the debug panel is open: free flight, all colours, blows, the next checkpoint.
import { translate } from '../../base/language';
import { Checkpoint } from '../../entities/createEntity';
import { colorPowerNames } from '../../level/colorPowers';
import { viewToWorld } from '../../level/views';
import type { Engine } from '../engine';
import { respawnPointAt } from './contacts';
import { spawnController } from './controllers';
import { damage, respawn } from './mishaps';
import { checkPortal } from './portal';

/** Units a second. */
const flySpeed = 10;

export function debugKeys(engine: Engine): void {
  const { input, player } = engine;
  if (input.key('KeyG')) toggleFlight(engine);
  if (input.key('KeyC')) {
    for (const color of colorPowerNames) engine.unlocked.add(color);
    engine.refreshHud();
    checkPortal(engine);
  }
  if (input.key('KeyK')) damage(engine, 99, 1);
  if (input.key('KeyH')) damage(engine, 1, -player.facing);
  if (input.key('KeyT')) teleportNextCheckpoint(engine);
}

function toggleFlight(engine: Engine): void {
  const { play, player, ui } = engine;
  play.flying = !play.flying;
  ui.toast(translate(play.flying ? 'Voo livre' : 'Voo desligado'));
  if (!play.flying) spawnController(engine, [player.x, player.y, player.z]);
}

/** Flies along the screen and up and down, through everything. */
export function fly({ input, player, view }: Engine, dt: number): void {
  const step = flySpeed * dt;
  const across = (input.held('right') ? step : 0) - (input.held('left') ? step : 0);
  const { x, z } = viewToWorld(across, 0, view);
  player.x += x;
  player.z += z;
  player.y += (input.held('jump') ? step : 0) - (input.held('interact') ? step : 0);
}

/** Round the end of the list to its start. */
function teleportNextCheckpoint(engine: Engine): void {
  const list = engine.entities.filter(entity => entity instanceof Checkpoint);
  const here = list.findIndex(({ pos }) => pos === engine.checkpoint.pos);
  const next = list[(here + 1) % list.length];
  if (!next) return;
  engine.checkpoint = respawnPointAt(engine, next);
  respawn(engine);
}
