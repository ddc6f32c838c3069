// Handles on the running farm for whoever looks into it from outside: tests and the browser's console.
import { taskArrow } from '../front/tutorial';
import { obstacles } from '../world/gathering/obstacles';
import { strayCows } from '../world/life/strayCows';
import { pads } from './building/pads';
import { helpers } from './crew/helpers';
import { checkLayout } from './ground/checkLayout';
import { footprints } from './ground/footprints';
import { roads } from './ground/roads';
import { farmPlayer } from './player';
import { producers } from './production/producers';
import { farmState } from './save/state';
import { farmCamera, farmRenderer } from './stage';

export function exposeFarm(): void {
  const __dbg = {
    S: farmState,
    pads,
    prods: producers,
    me: farmPlayer,
    validate: checkLayout,
    footprints,
    obstacles,
    taskArrow,
    cam: farmCamera,
    helpers,
    strays: strayCows,
    roads,
    renderer: farmRenderer,
  };
  Object.assign(window, { __ready: true, __dbg });
}
