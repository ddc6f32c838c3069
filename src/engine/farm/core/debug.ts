// Handles on the running farm for whoever looks into it from outside: tests and the browser's console.

import { activeHorde } from '../defence/activeHorde';
import { hordeCritters, seaAttackers, zombies } from '../defence/foes';
import { soldiers } from '../defence/soldierList';
import { startHorde } from '../defence/startHorde';
import { chestMarkers } from '../finds/chests';
import { hauntedPlaces } from '../finds/hauntList';
import { taskArrow } from '../front/tutorial';
import { residents } from '../town/residentList';
import { visitors } from '../town/visitorList';
import { vehicleObjects } from '../vehicles/vehicleObjects';
import { petObjects, strayPets } from '../wild/petList';
import { zoneWildAnimals } from '../wild/wildlife';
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

/**
 * Hands out the live objects, not copies: what is changed through these handles changes the
 * running farm. The short keys are what outside scripts use, so renaming one breaks them even
 * though nothing in the farm notices.
 */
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
    vehObjs: vehicleObjects,
    strayPets,
    pets: petObjects,
    wildAnimals: zoneWildAnimals,
    residents,
    visitors,
    roads,
    zombies,
    pests: hordeCritters,
    seaAttackers,
    soldiers,
    startHorde,
    // A getter, because `activeHorde` is looked up at each access this way. A plain property would
    // keep whatever it held when `exposeFarm` ran.
    get horde() {
      return activeHorde;
    },
    renderer: farmRenderer,
    chests: chestMarkers,
    haunts: hauntedPlaces,
  };
  // Both names are set in one call, so whoever sees `__ready` finds `__dbg` too. The object goes
  // over whole, which keeps the getter for the horde alive; copying its properties one by one
  // would freeze the value.
  Object.assign(window, { __ready: true, __dbg });
}
