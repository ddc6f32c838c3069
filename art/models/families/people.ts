// The people of the farm: each is a row of colours, and a thing or two of his own.

import { palette } from '../../palette';
import { spine } from '../kit/bodyParts';
import type { Model } from '../kit/figure';
import { ball, box } from '../kit/forms';
import {
  basket,
  broom,
  buttons,
  cloak,
  crook,
  hoe,
  honeyJar,
  lamb,
  milkCan,
  neckerchief,
  safetyVest,
  walkingStick,
} from './people/gear';
import {
  beard,
  bee,
  braids,
  cap,
  cowboyHat,
  flower,
  fullHair,
  glasses,
  hair,
  hat,
  headcloth,
  moustache,
  veil,
} from './people/hats';
import { hoeing, type Person, person } from './people/person';

/**
 * Turns a table of people into models. A row names colours, ready-made shapes and a few switches,
 * and person() builds the common body from it, hangs the shapes on the joints and adds the clips.
 * Rows are functions, so their shapes are made only when a model is built, and anew for each
 * build.
 */
const { blue, brick, cloud, earth, gold, green, orange, pink, plum, red, sand, steel, violet, water, wood, yellow } =
  palette;

/**
 * Skin and blush belong together, so a row spreads them as a pair. The spread stands first, so a
 * skin or blush written further down in a row would win over it.
 */
const pale = { skin: '#ffc4b0', blush: '#ff8a84' };
const tanned = { skin: '#f7ae94', blush: '#e87a68' };
const brown = { skin: '#c88a6c', blush: '#b4604e' };
const silver = '#dcd4e6';
const teal = '#2b86a0';

/**
 * The key becomes the key of the model, and the order of the rows is the order of the list.
 */
const people: Readonly<Record<string, () => Person>> = {
  // The bib has the colour of the trousers and is painted behind as well, which makes dungarees.
  // Their buttons start at height 0.675, under the bib's upper limit of 0.76. The fringe repeats
  // the colour of the hair, for it only tints the forehead between the two.
  bi_farmer: () => ({
    ...pale,
    fringe: wood.dark,
    bearded: true,
    shirt: red.mid,
    lower: blue.mid,
    bib: blue.mid,
    bibBehind: true,
    boots: earth.deep,
    head: [
      hair(wood.dark),
      hat({ brim: [0.9, 0.74], crown: 0.2, color: gold.light, band: red.mid }),
      moustache(wood.dark),
    ],
    worn: [buttons(gold.light)],
  }),
  'bi_farmer-woman': () => ({
    ...pale,
    fringe: brick.mid,
    shirt: cloud.light,
    lower: violet.mid,
    bib: violet.mid,
    bibBehind: true,
    boots: yellow.mid,
    head: [
      hair(brick.mid),
      braids(brick.mid),
      hat({ brim: [0.96, 0.8], crown: 0.17, color: pink.light, sides: 9 }),
      flower(cloud.shine).turnX(45).move(0.15, 1.33, 0.24),
    ],
    held: basket(red.mid),
  }),
  // Without a fringe the forehead keeps the colour of the skin. The gold ball sits at 0.54, where
  // the torso changes from trousers to shirt, and its z of 0.175 is half the torso's depth there,
  // 0.35.
  bi_rancher: () => ({
    ...brown,
    shirt: wood.dark,
    sleeves: sand.light,
    lower: blue.dark,
    boots: wood.dark,
    head: [hair(plum.dark), cowboyHat(wood.mid, wood.deep)],
    worn: [neckerchief(red.mid), ball(0.11, 0.1, 0.06, gold.light, 'gem').move(0, 0.54, 0.175)],
  }),
  // The bib is only paint on the torso, which ends at 0.36; the green box carries the apron on
  // from 0.58 down to 0.24. Hoeing takes the place of the walk, and the hoe follows the left arm.
  bi_gardener: () => ({
    ...tanned,
    shirt: cloud.light,
    shortSleeves: true,
    lower: earth.dark,
    bib: green.dark,
    boots: green.deep,
    head: [
      hair(plum.mid),
      hat({ brim: [0.78, 0.7], crown: 0.19, color: orange.mid, sides: 8 }),
      flower(cloud.shine, 0.3).move(0, 1.45, -0.05),
    ],
    worn: [box(0.3, 0.34, 0.04, green.dark).move(0, 0.24, 0.17)],
    held: hoe(wood.light),
    gait: hoeing,
  }),
  // With a skirt the legs are left out and only the boots are drawn, so the torso has to reach
  // down to 0.15.
  bi_grandma: () => ({
    ...pale,
    fringe: silver,
    shirt: violet.light,
    lower: violet.dark,
    skirt: true,
    boots: plum.mid,
    head: [
      fullHair(silver),
      ball(0.3, 0.26, 0.28, silver, 'rough').move(0, 1.42, -0.14),
      glasses(plum.light, cloud.shine),
    ],
    worn: [neckerchief(pink.mid)],
  }),
  // The switch for a beard only takes away the smile; the beard itself must be among the head's
  // shapes. Holding the stick cuts the swing of the left arm from 22 to 6.6 degrees.
  bi_grandpa: () => ({
    ...pale,
    bearded: true,
    shirt: orange.dark,
    lower: steel.dark,
    boots: wood.deep,
    head: [
      hair(cloud.light),
      beard(cloud.light),
      moustache(cloud.shine),
      hat({ brim: [0.6, 0.66], crown: 0.11, color: earth.dark, sides: 8 }),
    ],
    held: walkingStick(wood.dark),
  }),
  'bi_farm-kid': () => ({
    ...pale,
    fringe: orange.mid,
    shirt: yellow.mid,
    shortSleeves: true,
    lower: red.mid,
    bareLegs: true,
    boots: cloud.light,
    headSize: 1.2,
    head: [
      hair(orange.mid),
      cap(water.dark, { arch: 0.08 }),
      spine('1.13,0.22,0.46,0.06 1.12,0.46,0.3,0.04', red.mid, { sides: 6 }).turnY(75),
    ],
  }),
  bi_milkmaid: () => ({
    ...pale,
    fringe: yellow.light,
    shirt: cloud.light,
    shortSleeves: true,
    lower: blue.light,
    skirt: true,
    bib: cloud.shine,
    boots: wood.dark,
    head: [hair(yellow.light), cap(red.mid, { arch: 0.09, tail: 0.16 }), braids(yellow.light, red.mid)],
    held: milkCan(),
  }),
  // The lamb is worn, not held: so it moves with the body, and the one place for a held thing is
  // free for the crook.
  bi_shepherd: () => ({
    ...tanned,
    bearded: true,
    shirt: sand.mid,
    lower: earth.dark,
    boots: wood.deep,
    head: [headcloth(sand.light, brick.mid), beard(wood.dark, 0.08)],
    worn: [cloak(teal), lamb()],
    held: crook(wood.light),
  }),
  bi_beekeeper: () => ({
    ...pale,
    shirt: cloud.light,
    lower: cloud.light,
    boots: gold.mid,
    head: [
      veil(steel.mid),
      hat({ brim: [0.94, 0.84], crown: 0.16, color: cloud.light, sides: 8 }),
      bee().turnX(24).move(0, 1.4, 0.06),
    ],
    held: honeyJar(),
  }),
  // The broom reaches 0.45 below the fist, and person() lifts what is held by 0.45, so the
  // bristles just touch the ground.
  bi_sweeper: () => ({
    ...brown,
    shirt: cloud.light,
    shortSleeves: true,
    lower: green.dark,
    boots: plum.dark,
    head: [hair(plum.deep), cap(green.mid, { arch: 0.08 })],
    worn: [safetyVest(orange.mid, yellow.light)],
    held: broom(wood.light, gold.light),
  }),
};

export const models: readonly Model[] = Object.entries(people).map(([key, row]) => ({
  key,
  build: () => person(row()),
}));
