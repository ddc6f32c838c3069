// The enemies of a horde: they come one after the other, and go when they are beaten or have had enough.
import { particleBurst } from '../core/effects';
import type { Point } from '../core/math';
import { farmState } from '../core/save/state';
import { playSoundNear } from '../core/sound';
import { flyCoins } from '../front/gains';
import { popText } from '../front/pops';
import type { Horde, HordeKey } from './activeHorde';
import { leaves, makeRoom } from './foeSteps';
import { type Foe, makeFoe } from './foes';
import { placeToCome } from './fronts';
import { hordeKinds } from './hordeKinds';

const secondsBetween: Readonly<Record<HordeKey, number>> = { zumbi: 0.9, praga: 0.5, mar: 1.6, bichos: 0.5 };
const health = { zombie: 60, perHorde: 15, rat: 30, locust: 20, beast: 40, orca: 70 };
const dust: Readonly<Record<HordeKey, readonly [colour: string, pieces: number]>> = {
  zumbi: ['#7ad84a', 12],
  praga: ['#c8b8a0', 12],
  mar: ['#7ad0f0', 14],
  bichos: ['#c8b8a0', 12],
};

/** One frame of all of them. `act`: what one does that still attacks. */
export function tickFoes(horde: Horde, foes: Foe[], act: (foe: Foe, dt: number) => void, dt: number): void {
  letCome(horde, foes, dt);
  for (let i = foes.length - 1; i >= 0; i--) {
    const foe = foes[i];
    if (!foe) continue;
    if (foe.hp <= 0) {
      foes.splice(i, 1);
      payFor(foe, horde);
    } else if (!horde.isLeaving) act(foe, dt);
    else if (leaves(foe, dt)) foes.splice(i, 1);
  }
  makeRoom(foes, dt);
}

function letCome(horde: Horde, foes: Foe[], dt: number): void {
  horde.untilNext -= dt;
  if (horde.left === 0 || horde.untilNext > 0) return;
  const { type, total, left } = horde;
  foes.push(newFoe(type, total - left, placeToCome(type)));
  horde.left--;
  horde.sinceLast = 0;
  horde.untilNext = secondsBetween[type];
}

/** `index`: how many of its horde came before it. */
export function newFoe(type: HordeKey, index: number, place: Readonly<Point>): Foe {
  if (type === 'zumbi') return makeFoe('zumbi', index, health.zombie + health.perHorde * farmState.hordes, place);
  if (type === 'bichos') return makeFoe('bicho', index, health.beast, place);
  if (type === 'mar') return makeFoe('orca', 0, health.orca, place);
  return index % 3 === 2 ? makeFoe('gafanhoto', 0, health.locust, place) : makeFoe('rato', 0, health.rat, place);
}

/** Who is beaten leaves coins behind. */
function payFor({ x, z }: Readonly<Foe>, horde: Horde): void {
  const { drop } = hordeKinds[horde.type];
  horde.kills++;
  playSoundNear(horde.type === 'zumbi' ? 'hit' : 'squeak', x, z, 0.04);
  particleBurst(x, z, ...dust[horde.type]);
  flyCoins(x, 1, z, drop);
  popText(x, 1.6, z, `+${drop}`, '#ffe14a');
}
