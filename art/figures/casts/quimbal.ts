// Whom one meets in the valley of the mice: the heroes, the village, and who has taken the fields round it.

import { fullHair, hat, moustache } from '../../models/families/people/hats';
import { limb, spine } from '../../models/kit/bodyParts';
import { ball } from '../../models/kit/forms';
import { eyes } from '../../models/kit/fourLegged';
import { join, type Shape } from '../../models/kit/shape';
import { type Color, palette } from '../../palette';
import {
  arrow,
  baton,
  hammer,
  knittingNeedle,
  largeBow,
  pitchfork,
  rollingPin,
  shield,
  slingshot,
  staff,
  sword,
  toothpick,
  upright,
} from '../held';
import { type Person, person } from '../person';
import { bellyUp, curledBack, strawHeap } from '../remains';
import { catSkeleton, ribs } from '../skeleton';
import {
  apron,
  armour,
  bellCollar,
  belly,
  beltWithKey,
  bowTie,
  captainsHat,
  featherCrown,
  fullCheeks,
  hangingEars,
  headband,
  heavyPack,
  hood,
  largeCrown,
  longScarf,
  loot,
  mantle,
  mask,
  patches,
  quiver,
  scowl,
  strawHair,
  thickGlasses,
  thimble,
  throat,
  wetScarf,
  wizardHat,
  woolBall,
} from '../worn';
import type { Cast } from './cast';
import { bigodes, guard } from './kingdom';

/**
 * Describes folk as plain data and turns them into one cast. Four tables map a key to a function
 * that makes a Person; they are merged into one, where the cats get what they have in common, and
 * whoever names no fight gets one at the end. No shape is made on import: a figure's build runs
 * its row afresh and hands the result to person. The key also names the picture that drawOne
 * writes into the folder, so a renamed key means a renamed sheet.
 */
const { blue, brick, cloud, coral, earth, gold, green, leaf, mouse, orange, pink, plum, red } = palette;
const { sand, steel, stone, violet, wood, yellow } = palette;

const heroes: Readonly<Record<string, () => Person>> = {
  cavaleiro: () => ({
    species: 'mouse',
    shirt: steel.mid,
    lower: blue.mid,
    worn: [armour(steel.light), longScarf(red.mid)],
    head: [thimble()],
    right: toothpick(),
    size: 0.98,
  }),
  // The bow must be in the left hand and the arrow in the right: loose raises the left arm and
  // draws with the right, and from the third picture on moves the right hand out of sight, arrow
  // and all.
  arqueira: () => ({
    species: 'squirrel',
    shirt: green.mid,
    lower: wood.mid,
    worn: [quiver(red.light)],
    head: [hood(green.mid)],
    tail: bushyTail(),
    left: largeBow(gold.light),
    right: arrow(),
    fight: 'loose',
  }),
};

/**
 * Those who cheer must say so, or they would get the cast's usual slash, as castorino and both
 * bigodes do.
 */
const village: Readonly<Record<string, () => Person>> = {
  rainha: () => ({
    species: 'mouse',
    skin: mouse.shine,
    shirt: red.mid,
    skirt: 'long',
    worn: [apron(cloud.light)],
    head: [largeCrown()],
    fight: 'cheer',
  }),
  castorino: () => ({
    species: 'beaver',
    shirt: cloud.mid,
    lower: earth.deep,
    worn: [apron(wood.dark)],
    head: [headband(red.mid)],
    right: hammer(),
  }),
  avela: () => ({
    species: 'squirrel',
    shirt: violet.mid,
    lower: violet.dark,
    worn: [heavyPack()],
    fight: 'cheer',
  }),
  broinha: () => ({
    species: 'hamster',
    shirt: coral.mid,
    skirt: 'long',
    worn: [apron(cloud.light)],
    right: rollingPin(),
    fight: 'cheer',
  }),
  doutor: () => ({ species: 'mole', shirt: cloud.light, skirt: 'short', head: [thickGlasses()], fight: 'cheer' }),
  // Keeps the thrust that guard brings along, since the cast's slash only fills a gap.
  npc_guarda: () => ({ ...guard(), dozes: true }),
  zenaide: () => ({
    species: 'frog',
    shirt: pink.mid,
    skirt: 'long',
    head: [aboveEyes(featherCrown())],
    fight: 'cheer',
  }),
  bigodes,
  // What follows the spread wins: the bell is added behind the cape, the belt turns from gold to
  // wood, and left has to be set to undefined outright, for leaving it out would keep the shield.
  bigodes_guizo: () => {
    const who = bigodes();
    // A shield would hide the bell.
    return { ...who, worn: [...(who.worn ?? []), bellCollar()], belt: wood.mid, left: undefined };
  },
};

/**
 * Species, fall and usual size are added in everybody, so a row names a size only to differ from
 * 1.1. As cats curl up, each needs remains, shown from the sixth picture of the fall; their
 * colours repeat skin, shirt and lower, and must be changed together with them.
 */
const cats: Readonly<Record<string, () => Person>> = {
  gato_vira_lata: () => ({
    skin: sand.mid,
    worn: [belly(sand.shine)],
    head: [spot(earth.mid), scowl()],
    remains: curledBack(sand.mid),
  }),
  gato_gatuno: () => ({
    skin: stone.mid,
    eyes: yellow.light,
    girth: 0.86,
    size: 1.15,
    worn: [loot()],
    head: [mask(plum.dark)],
    stance: 'sneaks',
    remains: curledBack(stone.mid),
  }),
  gato_molhado: () => ({
    skin: steel.mid,
    earless: true,
    worn: [wetScarf(blue.mid)],
    head: [hangingEars(steel.mid)],
    remains: curledBack(steel.mid),
  }),
  gato_estilingue: () => ({
    skin: cloud.mid,
    shirt: green.mid,
    lower: wood.dark,
    worn: [quiver(yellow.light)],
    head: [scowl()],
    left: slingshot(),
    right: arrow(),
    fight: 'loose',
    remains: curledBack(cloud.mid, green.mid, wood.dark),
  }),
  gato_capataz: () => ({
    skin: brick.mid,
    shirt: wood.mid,
    lower: blue.dark,
    girth: 1.3,
    head: [hat({ brim: [0.96, 0.84], crown: 0.24, color: gold.light, band: red.mid })],
    right: upright(hammer()),
    remains: curledBack(brick.mid, wood.mid, blue.dark),
  }),
  gato_bruxo: () => ({
    skin: violet.mid,
    eyes: yellow.light,
    shirt: violet.dark,
    skirt: 'long',
    belt: gold.light,
    head: [wizardHat(violet.dark, gold.light)],
    right: staff(green.light),
    fight: 'hex',
    size: 1.04,
    remains: curledBack(violet.mid, violet.dark),
  }),
  // He curls up into his own ball of wool instead of a cat's back: the same shape he wears,
  // pressed to 0.8 of its height and 0.9 of its depth, then moved aside and a little down.
  gato_novelo: () => ({
    skin: orange.light,
    shirt: red.mid,
    lower: orange.light,
    boots: orange.light,
    worn: [woolBall()],
    head: [captainsHat()],
    right: knittingNeedle(),
    size: 1,
    remains: woolBall().scale(1, 0.8, 0.9).move(0.16, -0.07, 0),
  }),
};

/**
 * Nothing is added to these but the slash, so each names its own species and fall or leaves them
 * to catSkeleton or person. The remains have to suit the fall: bellyUp goes with back, strawHeap
 * with heap.
 */
const others: Readonly<Record<string, () => Person>> = {
  gato_esqueleto: () => ({
    ...catSkeleton(),
    right: sword(steel.light, brick.mid),
    left: shield(red.dark, steel.light),
  }),
  // Here worn replaces any list that catSkeleton brings and does not add to it, hence ribs()
  // beside the quiver.
  gato_ossudo: () => ({
    ...catSkeleton(),
    worn: [ribs(), quiver(red.light)],
    left: largeBow(brick.mid),
    right: arrow(),
    fight: 'loose',
  }),
  espantalho: () => ({
    face: sackHead(),
    skin: earth.shine,
    shirt: orange.dark,
    lower: blue.mid,
    boots: sand.mid,
    limbs: 0.8,
    cuffs: strawTuft(),
    worn: [patches(yellow.mid, green.mid)],
    head: [strawHair(), hat({ brim: [1.1, 0.94], crown: 0.34, color: wood.mid, band: violet.mid })],
    stance: 'spread',
    falls: 'heap',
    remains: strawHeap(orange.dark),
  }),
  sapo_cuspidor: () => ({
    species: 'frog',
    skin: green.light,
    worn: [belly(yellow.shine)],
    head: [fullCheeks(yellow.shine)],
    fight: 'spit',
    falls: 'back',
    remains: bellyUp(green.light, yellow.shine),
  }),
  sapo_boi: () => ({
    species: 'frog',
    skin: leaf.dark,
    girth: 1.45,
    headSize: 1.15,
    worn: [belly(cloud.light), bowTie()],
    right: baton(),
    falls: 'back',
    remains: bellyUp(leaf.dark, cloud.light),
  }),
  barao: () => ({
    ...catSkeleton(),
    girth: 1.15,
    worn: [ribs(), mantle()],
    head: [largeCrown()],
    right: upright(staff(violet.light, gold.mid)),
    fight: 'hex',
  }),
  lorde_sapo: () => ({
    species: 'frog',
    skin: green.dark,
    shirt: violet.dark,
    girth: 1.4,
    worn: [mantle(), beltWithKey()],
    headSize: 1.1,
    head: [throat(yellow.shine), aboveEyes(largeCrown())],
    right: upright(staff(green.light, gold.mid)),
    falls: 'back',
    remains: bellyUp(green.dark, yellow.shine, violet.dark),
  }),
  malaquias: () => ({
    shirt: red.mid,
    lower: blue.mid,
    boots: earth.deep,
    girth: 1.36,
    size: 1.1,
    head: [
      fullHair(brick.mid),
      hat({ brim: [1.04, 0.9], crown: 0.24, color: gold.light, band: red.dark }),
      moustache(wood.deep).scale(1.3, 1.3, 1).move(0, -0.28, 0),
    ],
    right: upright(pitchfork()),
    fight: 'lunge',
  }),
};

/** Higher than its owner's shoulders. */
function bushyTail(): Shape {
  // From root to tip the tail dips from 0.42 to 0.34, then climbs to 1.2 while it reaches further
  // back; its thickness swells from 0.16 to 0.46 and ends at 0.12.
  return spine('0.42,-0.12,0.16 0.34,-0.38,0.32 0.62,-0.58,0.46 0.98,-0.56,0.42 1.2,-0.72,0.12', orange.dark);
}

/** A frog's eyes stand where others wear their crown. */
function aboveEyes(crown: Shape): Shape {
  // Narrowed to 0.74 in width and depth but as high as before, then raised, so one crown serves
  // mouse and frog alike.
  return crown.scale(0.74, 1, 0.74).move(0, 0.14, -0.04);
}

/** On one half of the head. */
function spot(color: Color): Shape {
  return ball(0.3, 0.3, 0.5, color).move(0.2, 1.24, -0.02);
}

/** A sack with a face, and a bad mood. */
function sackHead(): Shape {
  // The sack reaches from 0.8 to 1.34, and the eyes at 1.1 and the straight mouth at 0.88 must
  // stay within it. Its colour is also the skin of espantalho; change both or neither.
  return join(
    spine('0.8,0,0.3,0.28 0.86,0,0.36,0.34 0.94,0,0.54,0.48 1.2,0,0.54,0.48 1.34,0,0.28,0.26', earth.shine, {
      square: 0.3,
      upright: true,
    }),
    eyes(0.14, 1.1, 0.2, 0.1, plum.deep, 84),
    scowl(),
    limb('-0.1,0.88,0.24,0.05 0.1,0.88,0.24,0.05', plum.deep, { sides: 4 }),
  );
}

/** Straw where others have hands. */
function strawTuft(): Shape {
  const stalk = limb('0.3,0.46,0.02,0.12 0.3,0.2,0.02,0.1 0.3,0.12,0.02,0.04', yellow.light, { sides: 4 });
  // Three copies of one stalk, turned about a point just below its upper end at 0.46, so that they
  // stay together at the cuff and spread at the tips.
  return join([-34, 0, 34].map(degrees => stalk.turnZ(degrees, [0.3, 0.44, 0.02])));
}

/**
 * The common values stand before who(), so a cat's own win: gato_gatuno stays at 1.15, while
 * gato_vira_lata, who names no size, gets 1.1. A key used in two tables would silently keep only
 * the later row.
 */
const everybody: Readonly<Record<string, () => Person>> = {
  ...heroes,
  ...village,
  ...Object.fromEntries(
    Object.entries(cats).map(([key, who]) => [
      key,
      (): Person => ({ species: 'cat', falls: 'curl', size: 1.1, ...who() }),
    ]),
  ),
  ...others,
};

/**
 * Whoever names no fight slashes, and with an empty right hand fights turns that into claws, as
 * for gato_molhado.
 */
export const quimbal: Cast = {
  name: 'quimbal',
  folder: 'games/farol/assets/rpg/sheets',
  figures: Object.entries(everybody).map(([key, who]) => ({ key, build: () => person({ fight: 'slash', ...who() }) })),
};
