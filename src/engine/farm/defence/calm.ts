// Whether the player has nothing else on his mind: who wants to ask him something waits for that.
import { playing } from '../core/clock';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { toastTimer } from '../front/messages';
import { seesFarm } from '../front/sheets';
import { inHouse } from '../house/inside';
import { strayPets } from '../wild/petList';
import { strayCows } from '../world/life/strayCows';

const secondsToSettle = 15;
/** A shy animal that is so near wants all of his attention. */
const shyReach = 6;

let calmSeconds = 0;
/** How much land and how many buildings there were at the last look. */
let known = { zones: 0, built: 0 };

/** Looks around again, so many seconds after the last time. */
export function isCalm(seconds: number): boolean {
  calmSeconds = hasGrown() || isBusy() ? 0 : calmSeconds + seconds;
  return calmSeconds >= secondsToSettle;
}

function hasGrown(): boolean {
  const zones = farmState.zones.length;
  const built = Object.keys(farmState.built).length;
  const isSame = zones === known.zones && built === known.built;
  known = { zones, built };
  return !isSame;
}

function isBusy(): boolean {
  return !playing || toastTimer > 0 || isCovered() || isInCompany();
}

/** Something lies over the farm, or he doesn't see it at all. */
export function isCovered(): boolean {
  return inHouse || !seesFarm();
}

function isInCompany(): boolean {
  const { position } = farmPlayer.o;
  return (
    strayCows.some(({ follow }) => follow === farmPlayer) ||
    strayPets.some(({ o }) => distance(o.position, position) < shyReach)
  );
}
