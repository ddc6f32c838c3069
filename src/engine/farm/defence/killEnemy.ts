// Who is beaten leaves coins behind.
import { particleBurst } from '../core/effects';
import { playSoundNear } from '../core/sound';
import { flyCoins } from '../front/gains';
import { popText } from '../front/pops';
import type { Horde } from './activeHorde';
import type { Foe } from './foes';
import { hordeKinds } from './hordeKinds';

const dust: Readonly<Record<Horde['type'], readonly [colour: string, pieces: number]>> = {
  zumbi: ['#7ad84a', 12],
  praga: ['#c8b8a0', 12],
  bichos: ['#c8b8a0', 12],
  mar: ['#7ad0f0', 14],
};

/** Takes the enemy at that place of its list out of the farm. */
export function killEnemy(foes: Foe[], index: number, horde: Horde): void {
  const [foe] = foes.splice(index, 1);
  if (!foe) return;
  const { x, z } = foe;
  const { drop } = hordeKinds[horde.type];
  horde.kills++;
  playSoundNear(horde.type === 'zumbi' ? 'hit' : 'squeak', x, z, 0.04);
  particleBurst(x, z, ...dust[horde.type]);
  flyCoins(x, 1, z, drop);
  popText(x, 1.6, z, `+${drop}`, '#ffe14a');
}
