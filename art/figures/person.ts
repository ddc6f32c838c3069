// Everybody who walks on two legs: people, and animals who dress like them. A body on joints, with elbows and knees, and
// what it wears and carries.

import { bothOn } from '../models/kit/bodyParts';
import type { Joint } from '../models/kit/figure';
import { join, type Shape } from '../models/kit/shape';
import type { Color } from '../palette';
import type { Gear } from './held';
import { bodyOf, humanDabs, type Look, neck } from './personBody';
import { type Fight, personLift, personMoves } from './personMoves';
import type { Puppet } from './puppet';
import { tailAt, tailOf } from './tails';

export interface Person extends Look {
  /** Cloaks, armour, quivers: on the trunk. */
  worn?: readonly Shape[];
  right?: Gear;
  left?: Gear;
  fight?: Fight;
  /** Eyes that are not plum: dark fur needs them. */
  eyes?: Color;
  /** Children are smaller, giants larger: 1 is a grown person. */
  size?: number;
}

const pixelsPerUnit = 17.5;

const side = (name: string, sign: 1 | -1): Record<string, Joint> => ({
  [`${name}Arm`]: { at: [0.2 * sign, 0.76, 0], parent: 'chest' },
  [`${name}Forearm`]: { at: [0.27 * sign, 0.6, 0], parent: `${name}Arm` },
  [`${name}Hand`]: { at: [0.3 * sign, 0.43, 0.02], parent: `${name}Forearm` },
  [`${name}Gear`]: { at: [0.3 * sign, 0.43, 0.02], parent: `${name}Hand` },
  [`${name}Leg`]: { at: [0.11 * sign, 0.44, 0], parent: 'hips' },
  [`${name}Shin`]: { at: [0.115 * sign, 0.24, 0.01], parent: `${name}Leg` },
});

const joints: Puppet['joints'] = {
  figure: { at: [0, 0, 0] },
  hips: { at: [0, 0.44, 0], parent: 'figure' },
  chest: { at: [0, 0.5, 0], parent: 'hips' },
  head: { at: neck, parent: 'chest' },
  tail: { at: tailAt, parent: 'hips' },
  ...side('left', 1),
  ...side('right', -1),
};

export function person(who: Person): Puppet {
  const { species = '', worn = [], right, left, fight = 'strike', eyes, size = 1 } = who;
  const { head, hips, chest, arm, leg, skin } = bodyOf(who);
  const held = (gear: Gear | undefined, name: 'left' | 'right'): Shape => {
    const at = joints[`${name}Hand`]?.at ?? neck;
    const shape = name === 'left' ? gear?.shape.mirror() : gear?.shape;
    // As it lies in a hand that hangs.
    return join(shape ? [shape.turnX(85).move(...at)] : []).on(`${name}Gear`);
  };
  const lowest = Math.min(0, ...[right, left].map(gear => (gear ? 0.52 - gear.shape.bounds().high[1] : 0)));
  const hands = { right: right?.grip, left: left?.grip, middle: (head.bounds().high[1] + lowest) / 2 };
  return {
    shape: join(
      hips.on('hips'),
      tailOf(species, skin)?.on('tail') ?? [],
      join(chest, ...worn).on('chest'),
      head.on('head'),
      bothOn('Arm', arm[0]),
      bothOn('Forearm', arm[1]),
      bothOn('Leg', leg[0]),
      bothOn('Shin', leg[1]),
      held(left, 'left'),
      held(right, 'right'),
    ),
    joints,
    pose: personMoves(fight, hands),
    lift: personLift(fight),
    scale: pixelsPerUnit * size,
    loose: new Set(['leftGear', 'rightGear', 'tail']),
    iris: eyes,
    dabs: species || who.face ? [] : humanDabs,
  };
}
