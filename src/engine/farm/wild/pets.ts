// The pets: those that wait in new land, those that are tamed, and what the farmer's companion does for him.
import { tickCompanion } from './companion';
import { tickStrayNews } from './strayNews';
import { tickStrayPets } from './strayPets';
import { tickTamedPets } from './tamedPets';

export { spawnPets } from './tamedPets';

export function tickPets(dt: number): void {
  tickStrayPets(dt);
  tickStrayNews(dt);
  tickCompanion(dt);
  tickTamedPets(dt);
}
