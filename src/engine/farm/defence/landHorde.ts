// An attack over land: one after the other they come out of the country that nobody owns yet.
import type { Point } from '../core/math';
import { farmState } from '../core/save/state';
import type { Horde } from './activeHorde';
import { tickCritter } from './critters';
import { tickDefenders } from './defenceBuildings';
import { leaves, makeRoom } from './foeSteps';
import { type Foe, hordeCritters, makeFoe, zombies } from './foes';
import { placeToCome } from './fronts';
import { killEnemy } from './killEnemy';
import { findPeople } from './people';
import { tickZombie } from './zombies';

const secondsBetween = { zombies: 0.9, others: 0.5 };
const health = { zombie: 60, perHorde: 15, rat: 30, locust: 20, beast: 40 };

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
  tickDefenders(dt);
}

function spawnFoe(horde: Horde, foes: Foe[], dt: number): void {
  horde.untilNext -= dt;
  if (horde.left === 0 || horde.untilNext > 0) return;
  const index = horde.total - horde.left;
  horde.left--;
  horde.sinceLast = 0;
  horde.untilNext = horde.type === 'zumbi' ? secondsBetween.zombies : secondsBetween.others;
  foes.push(newFoe(horde, index, placeToCome(horde.type)));
}

export function newFoe({ type }: Pick<Horde, 'type'>, index: number, place: Readonly<Point>): Foe {
  if (type === 'zumbi') return makeFoe('zumbi', index, health.zombie + health.perHorde * farmState.hordes, place);
  if (type === 'bichos') return makeFoe('bicho', index, health.beast, place);
  return index % 3 === 2 ? makeFoe('gafanhoto', 0, health.locust, place) : makeFoe('rato', 0, health.rat, place);
}
