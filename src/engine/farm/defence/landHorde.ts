// An attack over land: one after the other they come out of the country that nobody owns yet.
import type { Point } from '../core/math';
import { farmState } from '../core/save/state';
import { frontierEdge, frontierZones } from '../world/terrain/frontier';
import type { Zone } from '../world/terrain/zone';
import { ownedZones } from '../world/terrain/zones';
import type { Horde } from './activeHorde';
import { tickCritter } from './critters';
import { tickDefenders } from './defenceBuildings';
import { leaves, makeRoom } from './foeSteps';
import { type Foe, hordeCritters, makeFoe, zombies } from './foes';
import { killEnemy } from './killEnemy';
import { findPeople } from './people';
import { shootAtZombies, tickZombie } from './zombies';

const secondsBetween = { zombies: 0.9, others: 0.5 };
/** So far behind the border they come into sight. */
const depth = 3;
const health = { zombie: 60, perHorde: 15, rat: 30, locust: 20, beast: 40 };

let frontier: readonly Zone[] = [];
let knownLand: readonly Zone[] | undefined;

export function tickLandHorde(horde: Horde, dt: number): void {
  const foes = horde.type === 'zumbi' ? zombies : hordeCritters;
  findPeople();
  spawnFoe(horde, foes, dt);
  for (let i = foes.length - 1; i >= 0; i--) {
    const foe = foes[i];
    if (!foe) continue;
    if (foe.hp <= 0) killEnemy(foes, i, horde);
    else if (horde.isLeaving) {
      if (leaves(foe, dt)) foes.splice(i, 1);
    } else if (horde.type === 'zumbi') tickZombie(foe, dt);
    else tickCritter(foe, dt);
  }
  makeRoom(foes, dt);
  if (horde.type === 'zumbi') shootAtZombies(dt);
  tickDefenders(dt);
}

function spawnFoe(horde: Horde, foes: Foe[], dt: number): void {
  horde.untilNext -= dt;
  if (horde.left === 0 || horde.untilNext > 0) return;
  const index = horde.total - horde.left;
  horde.left--;
  horde.sinceLast = 0;
  horde.untilNext = horde.type === 'zumbi' ? secondsBetween.zombies : secondsBetween.others;
  foes.push(newFoe(horde, index, placeToCome()));
}

export function newFoe({ type }: Pick<Horde, 'type'>, index: number, place: Readonly<Point>): Foe {
  if (type === 'zumbi') return makeFoe('zumbi', index, health.zombie + health.perHorde * farmState.hordes, place);
  if (type === 'bichos') return makeFoe('bicho', index, health.beast, place);
  return index % 3 === 2 ? makeFoe('gafanhoto', 0, health.locust, place) : makeFoe('rato', 0, health.rat, place);
}

/** Beyond the border, in any of the zones that the farm could grow into. */
function placeToCome(): Point {
  const land = ownedZones();
  if (land !== knownLand) {
    knownLand = land;
    frontier = frontierZones().filter(({ shoal }) => !shoal);
  }
  const zone = frontier[Math.floor(Math.random() * frontier.length)];
  if (!zone) return { x: 0, z: 0 };
  const edge = frontierEdge(zone) ?? zone;
  const away = Math.hypot(zone.x - edge.x, zone.z - edge.z) || 1;
  return {
    x: edge.x + ((zone.x - edge.x) / away) * depth + 2 * Math.random() - 1,
    z: edge.z + ((zone.z - edge.z) / away) * depth + 2 * Math.random() - 1,
  };
}
