// One of each kind, to see what the kit can do and to copy from.

import { braids, cap, flower, hair, hat, moustache } from '../../models/families/people/hats';
import { palette } from '../../palette';
import { animal } from '../animal';
import { arrow, bow, hammer, heldBall, racket, shield, staff, sword } from '../held';
import { person } from '../person';
import { skeleton } from '../skeleton';
import { armour, cape, helmet, pirateHat, quiver, wizardHat } from '../worn';
import type { Cast } from './cast';

/**
 * Shows the kit at work: people in various dress, with and without a species, then three animals
 * taken from the models. People are described by an object handed to `person`, animals by the key
 * of a model handed to `animal`. Nothing is built as the list is made, for each figure waits in
 * its `build`.
 */
const { blue, brick, cloud, earth, gold, green, orange, pink, plum, red, steel, violet, wood, yellow } = palette;

/**
 * No folder is given, so these are only shown. The animals' `build` returns a promise, the others'
 * a puppet, so a caller has to await the result. `animal` fits its longest measure to 31 pixels
 * times `size`: with 0.8 the duck gets 24.8.
 */
export const examples: Cast = {
  name: 'examples',
  figures: [
    {
      key: 'farmer',
      build: () =>
        person({
          shirt: red.mid,
          lower: blue.mid,
          boots: earth.deep,
          head: [
            hair(wood.dark),
            hat({ brim: [0.9, 0.74], crown: 0.2, color: gold.light, band: red.mid }),
            moustache(wood.dark),
          ],
          fight: 'cheer',
        }),
    },
    {
      key: 'farmer_woman',
      // The flower is placed by hand: turned by 45 degrees, then moved aside, up to 1.33, and
      // ahead, for positive z is where a face looks.
      build: () =>
        person({
          shirt: cloud.light,
          lower: violet.mid,
          skirt: 'short',
          boots: yellow.mid,
          head: [
            hair(brick.mid),
            braids(brick.mid),
            hat({ brim: [0.92, 0.78], crown: 0.17, color: pink.light, sides: 9 }),
            flower(cloud.shine).turnX(45).move(0.15, 1.33, 0.24),
          ],
          fight: 'cheer',
        }),
    },
    {
      key: 'knight_fox',
      build: () =>
        person({
          species: 'fox',
          shirt: steel.mid,
          lower: blue.dark,
          worn: [armour(), cape(red.mid)],
          head: [helmet(steel.mid, red.mid)],
          right: sword(),
          left: shield(),
        }),
    },
    {
      key: 'wizard_owl',
      build: () =>
        person({
          species: 'owl',
          shirt: violet.mid,
          lower: violet.mid,
          skirt: 'long',
          belt: gold.mid,
          head: [wizardHat(violet.mid)],
          right: staff(),
          fight: 'cast',
        }),
    },
    {
      key: 'archer_rabbit',
      // The bow belongs in the left hand and the arrow in the right, as with the other archers in
      // these casts.
      build: () =>
        person({
          species: 'rabbit',
          shirt: green.dark,
          lower: wood.mid,
          boots: wood.dark,
          worn: [quiver(red.light)],
          left: bow(),
          right: arrow(),
          fight: 'shoot',
        }),
    },
    {
      key: 'hammer_bear',
      // No `fight` is named, nor for the knight and the pirate; that choice is left to `person`.
      build: () => person({ species: 'bear', shirt: brick.dark, lower: earth.deep, belt: gold.mid, right: hammer() }),
    },
    {
      key: 'pirate_pig',
      build: () =>
        person({
          species: 'pig',
          shirt: cloud.light,
          sleeves: red.dark,
          lower: plum.mid,
          belt: gold.mid,
          head: [pirateHat()],
          right: sword(steel.light, gold.dark),
        }),
    },
    {
      key: 'skeleton',
      // The sword comes after the spread, so it wins over whatever `skeleton` might put in the
      // right hand.
      build: () =>
        person({
          ...skeleton(),
          right: sword(steel.mid, brick.mid),
        }),
    },
    {
      key: 'tennis_player',
      // Hair and cap are separate pieces, and both must be listed. The racket is in the right
      // hand, the ball in the left.
      build: () =>
        person({
          shirt: cloud.light,
          lower: blue.mid,
          boots: cloud.light,
          head: [hair(orange.dark), cap(red.mid, { arch: 0.08 })],
          right: racket(),
          left: heldBall(),
          fight: 'swing',
        }),
    },
    { key: 'fox', build: () => animal('qk_fox') },
    { key: 'cow', build: () => animal('bi_cow') },
    { key: 'duck', build: () => animal('bi_duck', { size: 0.8 }) },
  ],
};
