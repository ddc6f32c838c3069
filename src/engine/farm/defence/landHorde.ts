// An attack over land, out of the country that nobody owns yet.
import type { Horde } from './activeHorde';
import { tickFoes } from './attackers';
import { tickCritter } from './critters';
import { tickDefenders } from './defenceBuildings';
import { hordeCritters, zombies } from './foes';
import { findPeople } from './people';
import { tickZombie } from './zombies';

export function tickLandHorde(horde: Horde, dt: number): void {
  findPeople();
  if (horde.type === 'zumbi') tickFoes(horde, zombies, tickZombie, dt);
  else tickFoes(horde, hordeCritters, tickCritter, dt);
  tickDefenders(dt);
}
