// The colour powers: one at a time makes the blocks of its colour solid and opens its gates.
import { Vector3 } from 'three';
import { translate } from '../../base/language';
import { colorPowerNames, colorPowerPalette } from '../../level/colorPowers';
import type { ColorPower } from '../../level/definition';
import type { Engine } from '../engine';
import { hasRoom } from './controllers';
import { deny } from './mishaps';

const body = new Vector3();

/** Switches the powers whose keys were pressed. */
export function toggleColors(engine: Engine): void {
  const { input, unlocked } = engine;
  // On a pad the blows share their buttons with colours, and a blow is not a wish for a colour that the player lacks.
  const strikes = engine.has('combat') && (input.hit('attack') || input.hit('special'));
  for (const color of colorPowerNames) {
    if (input.hit(color) && (unlocked.has(color) || !strikes)) toggleColor(engine, color);
  }
}

/** Switches a colour power on, or off when it is the active one. */
function toggleColor(engine: Engine, color: ColorPower): void {
  const { player, progress, sfx, ui, unlocked, world } = engine;
  const { main, name } = colorPowerPalette[color];
  if (!unlocked.has(color)) {
    deny(engine, translate('Falta o cristal {cor}', { cor: translate(name).toLowerCase() }));
    return;
  }
  const before = world.state.activeColor;
  const on = before !== color;
  world.state.activeColor = on ? color : undefined;
  if (!hasRoom(engine)) {
    world.state.activeColor = before;
    deny(engine, translate('A Tiri está no caminho!'));
    return;
  }
  sfx.play(on ? 'toggle' : 'untoggle', { pitch: 1 + 0.12 * colorPowerNames.indexOf(color) });
  engine.burst(body.copy(player), on ? main : '#ffffff', 22, 4);
  if (on) ui.flashScreen(main, 0.25);
  engine.refreshHud();
  engine.showAchievements(progress.colorSwitch());
}
