// A step of the ways of moving that are not the platformer's, and what follows from it.
import { Vector3 } from 'three';
import { inputBindings } from '../../base/bindings';
import type { InputManager } from '../../base/input';
import { slotComponent } from '../../level/catalog';
import type { ComponentRecord } from '../../level/definition';
import { roundCell } from '../../level/views';
import type { Engine } from '../engine';
import { solidSea } from '../load/undersea';
import { syncBody } from './controllers';
import { damage, fall } from './mishaps';
import { onPlayerEvents } from './playerEvents';
import { stepTool } from './tool';

const quarterTurn = Math.PI / 2;

/** Pad buttons that sprint beside those bound to the dash. */
const sprintButtons = ['Pad5', 'Pad10'];

const swimmerPlace = new Vector3();

/** One fixed step of a controller other than the platformer. */
export function stepController(engine: Engine, dt: number): void {
  const { cam, ctrl, gridder, input, player, swimmer, world } = engine;
  if (ctrl === 'pointer') {
    stepTool(engine, dt);
    return;
  }
  const params = controllerParams(engine);
  if (ctrl === 'grid') gridder.checkGround(world);
  const events =
    ctrl === 'grid'
      ? gridder.step(dt, input, world, params.byScreen === true ? cam.yaw : gridYaw(engine), params)
      : swimmer.step(dt, input, world, cam.yaw, params);
  if (ctrl === 'swim') leaveGround(engine);
  syncBody(engine);
  player.invuln = Math.max(0, player.invuln - dt);
  onPlayerEvents(engine, events);
  if (ctrl === 'swim') checkSwimmer(engine);
}

/** Pushes the swimmer out of an undersea ground, along whose slopes it slides. */
function leaveGround(engine: Engine): void {
  const { swimmer } = engine;
  const { x, y, z } = swimmer;
  if (!solidSea(engine)?.collideSphere(swimmerPlace.set(x, y, z), swimmer.r)) return;
  swimmer.x = swimmerPlace.x;
  swimmer.y = swimmerPlace.y;
  swimmer.z = swimmerPlace.z;
}

/** The swimmer does not tell by itself where it has swum into. */
function checkSwimmer(engine: Engine): void {
  const { def, player, world } = engine;
  const hurts = world.hazard3(roundCell(player.x), roundCell(player.y), roundCell(player.z));
  if (hurts && player.invuln <= 0) damage(engine, 1, -player.facing);
  if (def.killY !== undefined && player.y < def.killY) fall(engine);
}

/** The controller's component with what it is told beside it; made anew only when that changes. */
function controllerParams({ comps, def, input, play }: Engine): ComponentRecord {
  const sprint = wantsSprint(input);
  if (play.paramsFrom !== comps || play.params.sprint !== sprint) {
    play.paramsFrom = comps;
    play.params = { ...slotComponent(comps, 'controller'), killY: def.killY, slide: true, sprint };
  }
  return play.params;
}

function wantsSprint(input: InputManager): boolean {
  if (input.touchHeld('dash')) return true;
  for (const code of inputBindings.keys.dash ?? []) if (input.keyDown(code)) return true;
  for (const code of sprintButtons) if (input.keyDown(code)) return true;
  return false;
}

/**
 * The camera's yaw as a whole number of quarter turns; the isometric camera looks from between two of them, so that up
 * leads along the blocks. A level whose `isoFree` says `byScreen` goes without it: there up is up on the screen.
 */
function gridYaw({ cam, camKind }: Engine): number {
  const between = camKind === 'cameraIso' ? quarterTurn / 2 : 0;
  return Math.round((cam.yaw - between) / quarterTurn) * quarterTurn;
}
