// Whom the mice meet on their way to the cat king.

import { cap, glasses, hat } from '../../models/families/people/hats';
import { limb, spine } from '../../models/kit/bodyParts';
import { ball } from '../../models/kit/forms';
import { eyes } from '../../models/kit/fourLegged';
import { join, type Shape } from '../../models/kit/shape';
import { palette } from '../../palette';
import { crook, shield, spear, staff, sword } from '../held';
import { type Person, person } from '../person';
import { apron, armour, backpack, cape, helmet, kingsCrown, queensCrown, scarf } from '../worn';
import type { Cast } from './cast';

/**
 * Dresses the characters of the journey and builds the body parts that some of them need. Most
 * name a species and get their head from it; snail, ant, armadillo and cockroach bring a `face`
 * made by the functions below, and two of these wear their shell or bands as something `worn`.
 * Those functions run only when an outfit is called, which the cast does in `build`.
 */
const { blue, brick, cloud, coral, earth, gold, green, leaf, orange, pink, plum, red, steel, violet, wood, yellow } =
  palette;

/**
 * `satisfies` checks each outfit yet keeps the exact keys, so that the athletes can pick guests by
 * name. Five play there too: `caracol`, `tatu`, `formiga`, `guaxinim` and `morcego`. Whatever is
 * changed in their dress, or put in their hands, shows up in both casts.
 */
export const characters = {
  caracol: () => ({
    face: snailHead(),
    skin: gold.shine,
    shirt: gold.shine,
    lower: gold.light,
    boots: gold.light,
    worn: [shell(), scarf(red.mid)],
  }),
  formiga: () => ({
    face: insectHead(brick.dark),
    eyes: cloud.light,
    skin: brick.dark,
    shirt: brick.dark,
    boots: plum.deep,
    limbs: 0.7,
    worn: [apron(cloud.light)],
    head: [hat({ brim: [0.9, 0.78], crown: 0.2, color: gold.light, band: green.mid })],
  }),
  galinha: () => ({
    species: 'hen',
    skin: cloud.light,
    shirt: blue.mid,
    lower: cloud.mid,
    belt: gold.light,
    boots: orange.mid,
    head: [helmet(steel.mid, red.mid)],
    right: spear(),
  }),
  sapo: () => ({
    species: 'frog',
    shirt: red.dark,
    belt: gold.light,
    worn: [cape(violet.mid)],
    head: [kingsCrown()],
    right: staff(green.light, gold.mid),
    fight: 'cast',
  }),
  coruja: () => ({
    species: 'owl',
    shirt: blue.dark,
    skirt: 'long',
    belt: gold.light,
    head: [glasses(gold.light, cloud.shine)],
    right: staff(yellow.light),
    fight: 'cast',
  }),
  guaxinim: () => ({
    species: 'raccoon',
    shirt: leaf.dark,
    sleeves: cloud.mid,
    lower: plum.mid,
    head: [hat({ brim: [0.84, 0.72], crown: 0.26, color: plum.dark, band: red.mid })],
    fight: 'cheer',
  }),
  morcego: () => ({
    species: 'bat',
    eyes: yellow.light,
    shirt: cloud.mid,
    sleeves: plum.dark,
    lower: plum.dark,
    worn: [cape(red.dark)],
    fight: 'cast',
  }),
  tatu: () => ({
    face: armadilloHead(),
    skin: coral.light,
    shirt: yellow.mid,
    lower: blue.mid,
    worn: [bandedBack()],
    fight: 'cheer',
  }),
  barata: () => ({
    face: insectHead(earth.dark),
    eyes: yellow.light,
    skin: earth.dark,
    shirt: violet.mid,
    skirt: 'long',
    belt: gold.light,
    worn: [cape(earth.light)],
    head: [queensCrown(gold.mid, pink.mid)],
    right: staff(pink.light, gold.mid),
    fight: 'cast',
  }),
  cachorro: () => ({
    species: 'dog',
    shirt: steel.mid,
    lower: red.dark,
    worn: [armour(steel.mid)],
    head: [helmet(steel.mid, red.mid)],
    right: spear(),
    left: shield(red.mid, gold.light),
  }),
  raposa: () => ({
    species: 'fox',
    shirt: leaf.mid,
    lower: wood.dark,
    worn: [backpack()],
    head: [cap(leaf.dark, { arch: 0.08 })],
    right: crook(wood.light),
  }),
  vovo: () => ({
    species: 'hamster',
    shirt: coral.mid,
    skirt: 'long',
    lower: violet.dark,
    worn: [apron(cloud.light)],
    head: [glasses(gold.mid, cloud.shine)],
    right: crook(wood.light),
    fight: 'cheer',
  }),
  gata: () => ({
    species: 'cat',
    skin: cloud.light,
    shirt: pink.mid,
    lower: pink.mid,
    skirt: 'long',
    belt: violet.mid,
    head: [betweenEars(queensCrown(steel.light, violet.light))],
    right: staff(violet.light, steel.light),
    fight: 'cast',
  }),
  gato_rei: () => ({
    species: 'cat',
    shirt: cloud.light,
    lower: red.dark,
    belt: gold.light,
    worn: [cape(red.mid)],
    head: [betweenEars(queensCrown(gold.mid, red.mid))],
    right: sword(steel.light, gold.mid),
  }),
} satisfies Readonly<Record<string, () => Person>>;

/** Cats keep their ears under a crown. */
function betweenEars(crown: Shape): Shape {
  // Narrowed to two thirds, to fit between the ears. Scaling also pulls the crown down, so it is
  // lifted afterwards: a point at height 1.3 sinks to 1.04 and ends at 1.38.
  return crown.scale(0.66, 0.8, 0.66).move(0, 0.34, 0);
}

/** Two white eyes on stalks over a soft round face. */
function snailHead(): Shape {
  // The head rises from 0.8 to 1.18, and the stalks end at 1.34, inside the eyeballs, so no gap
  // shows. An eyeball's centre lies at 0.08 and half its depth is 0.125, so its front is at 0.205;
  // the pupils at 0.21 sit right on it. Move one and the other must follow.
  return join(
    spine('0.8,0,0.36,0.32 0.94,0.02,0.54,0.48 1.08,0.02,0.48,0.42 1.18,0,0.2,0.2', gold.shine, { upright: true }),
    limb('0.12,1.1,0.06,0.1 0.2,1.34,0.08,0.1', gold.light, { sides: 5 }).both(),
    ball(0.27, 0.27, 0.25, cloud.shine).move(0.2, 1.42, 0.08).both(),
    ball(0.1, 0.13, 0.06, plum.deep, 'gem').move(0.2, 1.42, 0.21).both(),
    ball(0.16, 0.06, 0.05, coral.dark, 'gem').move(0, 0.96, 0.25),
  );
}

/** On the back, wider than the trunk; from behind one sees its coil. */
function shell(): Shape {
  // Each smaller ball must stick out behind the larger one, or it would vanish inside: their backs
  // lie at -0.5, -0.54 and -0.6. The small steps to the side, 0.03 and 0.06, make rings into a
  // coil.
  return join(
    ball(0.86, 0.84, 0.4, orange.mid).move(0, 0.56, -0.3),
    ball(0.54, 0.52, 0.14, orange.dark).move(0.03, 0.58, -0.47),
    ball(0.28, 0.26, 0.12, yellow.light, 'rough').move(0.06, 0.56, -0.54),
  );
}

/** A long snout below a plate of armour, and small ears that stand off. */
function armadilloHead(): Shape {
  // The dark plate is wider and lower than the light one, so it shows as a rim beneath it. The
  // snout ends at 0.5, and the nose at 0.55 stands just before it.
  return join(
    spine('0.8,0,0.36,0.32 0.94,0.02,0.5,0.46 1.08,0.02,0.46,0.42 1.2,0,0.3,0.28', coral.light, { upright: true }),
    ball(0.6, 0.3, 0.56, wood.dark).move(0, 1.1, -0.08),
    ball(0.54, 0.34, 0.5, wood.light).move(0, 1.2, -0.04),
    limb('0.2,1.16,-0.02,0.1 0.34,1.26,-0.02,0.15 0.4,1.32,-0.02,0.07', coral.mid, { sides: 6 }).both(),
    limb('0,0.97,0.2,0.24 0,0.9,0.38,0.17 0,0.84,0.5,0.11', coral.shine, { sides: 6 }),
    ball(0.1, 0.08, 0.08, plum.deep, 'gem').move(0, 0.85, 0.55),
    eyes(0.14, 1.02, 0.21, 0.11, plum.deep, 70),
  );
}

/** Armour in bands that overlap like roof tiles: it is wider than the trunk, and seen from all sides. */
function bandedBack(): Shape {
  // From the lowest band to the highest, widest in the middle; the length of this list also sets
  // how many bands there are.
  const widths = [0.72, 0.94, 1.04, 1.02, 0.86];
  const bands = widths.map((width, i) => {
    // Bands are 0.24 high but only 0.15 apart, so neighbours overlap by 0.09. Their centres run
    // from 0.22 to 0.82, which covers the back from 0.1 to 0.94. Dark and light take turns, and
    // five bands begin and end dark.
    return ball(width, 0.24, 0.56, i % 2 === 0 ? wood.dark : wood.light).move(0, 0.22 + 0.15 * i, -0.24);
  });
  return join(...bands);
}

/** Smooth and round, with two feelers that bend outwards. */
function insectHead(color: string): Shape {
  // `color` goes to the head alone: feelers and eyes are plum for ant and cockroach alike. The
  // feelers first climb, from 1.24 to 1.52, then run almost level out to 0.46.
  return join(
    spine('0.82,0,0.34,0.3 0.96,0,0.52,0.46 1.16,0,0.5,0.44 1.32,0,0.24,0.22', color, { upright: true }),
    limb('0.1,1.24,0.1,0.06 0.26,1.52,0.14,0.06 0.46,1.56,0.16,0.07', plum.mid, { sides: 4 }).both(),
    eyes(0.125, 1.06, 0.2, 0.14, plum.deep, 84),
  );
}

/**
 * The folder is the one the board cast uses, so keys of the two are best kept apart.
 */
export const journey: Cast = {
  name: 'journey',
  folder: 'games/farol/assets/board',
  figures: Object.entries(characters).map(([key, dress]) => ({ key, build: () => person(dress()) })),
};
