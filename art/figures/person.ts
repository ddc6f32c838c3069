// Everybody who walks on two legs: people, and animals who dress like them. A body on joints, with elbows and knees, and
// what it wears and carries.

import { bothOn } from '../models/kit/bodyParts';
import type { Joint } from '../models/kit/figure';
import { join, type Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';
import type { Dab } from './face';
import type { Fall } from './falls';
import type { Fight } from './fights';
import type { Gear } from './held';
import { bodyOf, humanDabs, type Look, neck } from './personBody';
import { personLift, personMoves, type Stance } from './personMoves';
import type { Puppet, Trail } from './puppet';
import { tailAt, tailOf } from './tails';

export interface Person extends Look {
  /** Cloaks, armour, quivers: on the trunk. */
  worn?: readonly Shape[];
  /** In place of the species' own. */
  tail?: Shape;
  right?: Gear;
  left?: Gear;
  fight?: Fight;
  /** Eyes that are not plum: dark fur needs them. */
  eyes?: Color;
  stance?: Stance;
  /** How he ends; `remains` is what lies there of who curls up or comes apart, made on the ground. */
  falls?: Fall;
  remains?: Shape;
  /** He sleeps as he stands. */
  dozes?: boolean;
  /** Broad ones have more than 1. */
  girth?: number;
  /** Children are smaller, giants larger: 1 is a grown person. */
  size?: number;
}

const { red } = palette;
const pixelsPerUnit = 17.5;

function jointsOf(girth: number): Puppet['joints'] {
  const side = (name: string, sign: 1 | -1): Record<string, Joint> => {
    const x = sign * girth;
    return {
      [`${name}Arm`]: { at: [0.2 * x, 0.76, 0], parent: 'chest' },
      [`${name}Forearm`]: { at: [0.27 * x, 0.6, 0], parent: `${name}Arm` },
      [`${name}Hand`]: { at: [0.3 * x, 0.43, 0.02], parent: `${name}Forearm` },
      [`${name}Gear`]: { at: [0.3 * x, 0.43, 0.02], parent: `${name}Hand` },
      [`${name}Leg`]: { at: [0.11 * x, 0.44, 0], parent: 'hips' },
      [`${name}Shin`]: { at: [0.115 * x, 0.24, 0.01], parent: `${name}Leg` },
    };
  };
  return {
    figure: { at: [0, 0, 0] },
    remains: { at: [0, 0, 0], parent: 'figure' },
    hips: { at: [0, 0.44, 0], parent: 'figure' },
    chest: { at: [0, 0.5, 0], parent: 'hips' },
    head: { at: neck, parent: 'chest' },
    brows: { at: neck, parent: 'head' },
    openMouth: { at: neck, parent: 'head' },
    tail: { at: tailAt, parent: 'hips' },
    ...side('left', 1),
    ...side('right', -1),
  };
}

export function person(who: Person): Puppet {
  const {
    species = '',
    worn = [],
    right,
    left,
    fight = 'strike',
    eyes,
    size = 1,
    girth = 1,
    falls = 'aside',
    dozes = false,
    stance = 'upright',
  } = who;
  const { head, hips, chest, arm, leg, skin } = bodyOf(who);
  const joints = jointsOf(girth);
  const wide = (part: Shape): Shape => part.scale(girth, 1, girth);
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
      wide(hips).on('hips'),
      (who.tail ?? tailOf(species, skin))?.on('tail') ?? [],
      wide(join(chest, ...worn)).on('chest'),
      head.on('head'),
      bothOn('Arm', wide(arm[0])),
      bothOn('Forearm', wide(join(arm[1], who.cuffs ?? []))),
      bothOn('Leg', wide(leg[0])),
      bothOn('Shin', wide(leg[1])),
      who.remains?.on('remains') ?? [],
      held(left, 'left'),
      held(right, 'right'),
    ),
    joints,
    pose: personMoves({ fight, falls, stance }, hands),
    lift: personLift(fight, falls),
    scale: pixelsPerUnit * size,
    loose: new Set(['leftGear', 'rightGear', 'tail']),
    iris: eyes,
    dabs: [...(species || who.face ? [] : humanDabs), ...(falls === 'curl' || falls === 'back' ? openMouth : [])],
    trail: trailing.has(fight) ? trailFor(right, joints) : undefined,
    eyesClosed: (clip, frame) => (clip === 'death' ? frame >= closedFrom[falls] : dozes && clip === 'idle'),
  };
}

const never = Number.POSITIVE_INFINITY;

/** From which frame of his fall on he has his eyes closed; a skull has none to close, and who dives looks at the ball. */
const closedFrom: Readonly<Record<Fall, number>> = { aside: 4, back: 4, curl: 1, heap: never, dive: never };

const trailing: ReadonlySet<Fight> = new Set(['slash', 'lunge']);

/** Of a blade its outer half, of an empty hand its claws. */
function trailFor(gear: Gear | undefined, joints: Puppet['joints']): Trail {
  const [x, y, z] = joints.rightHand?.at ?? neck;
  if (!gear) return { joint: 'rightForearm', from: [x, y + 0.04, z], to: [x, y - 0.28, z] };
  const tip = gear.shape.bounds().high[1];
  return { joint: 'rightGear', from: [x, y, z + tip * 0.4], to: [x, y, z + tip] };
}

const openMouth: readonly Dab[] = [{ at: [0, 0.98, 0.5], size: [0.2, 0.2], color: red.deep, joint: 'openMouth' }];
