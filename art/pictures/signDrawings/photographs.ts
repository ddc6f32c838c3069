// Signs that are photographs: goods and machines as they stand in the farm, animals mostly by their heads.

import { bomb, pickaxe, shield } from '../../figures/held';
import { headFor } from '../../models/heads';
import { Shape } from '../../models/kit/shape';
import { palette } from '../../palette';
import type { Sign } from '../../signFont';
import { photographOf, type Subject, shapeOf } from '../fromModel';
import { things } from './things';

const size = 16;

const models = {
  '🍓': 'fd_strawberry',
  '🍅': 'fd_tomato',
  '🍉': 'fd_watermelon',
  '🥬': 'fd_cabbage',
  '🌶': 'fd_paprika',
  '🍇': 'fd_grapes',
  '☕': 'fd_mug',
  '🥫': 'fd_can',
  '🍙': 'fd_riceBall',
  '🍦': 'fd_iceCreamCone',
  '🍢': 'fd_skewer',
  '🍒': 'fd_cherries',
  '🍋': 'fd_lemon',
  '🍎': 'fd_apple',
  '🍊': 'fd_orange',
  '🧀': 'fd_cheese',
  '🍞': 'fd_bread',
  '🐟': 'fd_fish',
  '🌷': 'flower_redA',
  '💐': 'flower_purpleA',
  '🌻': 'flower_yellowC',
  '🎂': 'fd_cakeBirthday',
  '🍰': 'fd_cakeBirthday',
  '🥧': 'fd_pie',
  '🍹': 'fd_soda',
  '🎁': 'hk_present',
  '📦': 'fu_cardboardBoxClosed',
  '🧰': 'chest',
  '🗑': 'fu_trashcan',
  '👻': 'gy_ghost',
  '🪦': 'gy_gravestoneRound',
  '🏮': 'gy_lanternCandle',
  '⛺': 'nk_tent_detailedOpen',
  '🌲': 'tree_pineRoundC',
  '🌳': 'tree_fat',
  '🌴': 'pk_palm_detailed_short',
  '🌵': 'fu_plantSmall3',
  '🍄': 'mushroom_redGroup',
  '📬': 'bi_mailbox',
  '📭': 'bi_mailbox',
  '🧸': 'fu_bear',
  '🖥': 'fu_computerScreen',
  '⛲': 'tw_fountainRoundDetail',
  '⛳': 'mg_flag_red',
  '🏪': 'stallRed',
  '🦚': 'qk_peacock',
  '🦢': 'qk_swan',
} as const;

/** Animals and boats are known by their outline from the side. */
const sideways = {
  '🐑': 'bi_sheep',
  '🐎': 'bi_horse',
  '🐫': 'qk_camel',
  '🐃': 'qk_buffalo',
  '🐘': 'qk_elephant',
  '🦓': 'qk_zebra',
  '🦘': 'qk_kangaroo',
  '🪿': 'qk_emu',
  '🦜': 'qk_parrot',
  '🦩': 'qk_flamingo',
  '🦭': 'qk_sealion',
  '🐢': 'qk_tortoise',
  '⛵': 'boat_small',
  '🚢': 'pk_boat_large',
  '🚚': 'truckFlat',
  '🐔': 'bi_hen',
  '🐓': 'bi_hen',
  '🐐': 'qk_gazelle',
  '🐬': 'qk_dolphin',
  '🐠': 'qk_clownfish',
  '🎏': 'qk_carp',
} as const;

/** Seen from where each tells most. */
const otherViews: readonly (readonly [sign: string, key: string, turn: number, above: number])[] = [
  ['🍕', 'fd_pizza', 0, 70],
  ['🥓', 'fd_bacon', 0, 75],
  // These look to the side by themselves.
  ['🚛', 'tf_cistern_01a', 0, 10],
  ['🛻', 'tf_utility_pick_up_01a', 0, 10],
  ['🦞', 'qk_lobster', 20, 70],
  ['🦀', 'qk_crab', 0, 50],
];

const heads = {
  '🐷': 'pig',
  '🐗': 'hog',
  '🐴': 'horse',
  '🫏': 'donkey',
  '🐕': 'dog',
  '🐈': 'cat',
  '🐇': 'rabbit',
  '🐀': 'mouse',
  '🦊': 'fox',
  '🦝': 'raccoon',
  '🦫': 'beaver',
  '🦌': 'reindeer',
  '🐻': 'bear',
  '🐻‍❄️': 'polarbear',
  '🐼': 'panda',
  '🦦': 'seaotter',
  '🦥': 'sloth',
  '🐆': 'cheetah',
  '🦁': 'cheetah',
  '🐅': 'tiger',
  '🦏': 'rhino',
  '🦛': 'hippo',
  '🦍': 'gorilla',
  '🐒': 'monkey',
  '🐏': 'bighorn',
  '🐂': 'ox',
  '🦆': 'duck',
  '🦉': 'owl',
  '🐧': 'penguin',
  '🐊': 'crocodile',
} as const;

const people = {
  '👩‍🌾': 'bi_farmer-woman',
  '👨‍🌾': 'bi_farmer',
  '👩': 'bi_farmer-woman',
  '👨': 'bi_farmer',
  '👒': 'bi_milkmaid',
  '🤠': 'bi_rancher',
  '🧒': 'bi_farm-kid',
  '👵': 'bi_grandma',
  '👴': 'bi_grandpa',
} as const;

export const photographs: readonly Sign[] = [
  ...Object.entries(models).map(([sign, key]) => taken(sign, key)),
  ...Object.entries(sideways).map(([sign, key]) => taken(sign, key, 70, 8)),
  ...otherViews.map(([sign, key, turn, above]) => taken(sign, key, turn, above)),
  ...Object.entries(heads).map(([sign, species]) => taken(sign, headFor(species), 20, 5)),
  ...Object.entries(people).map(([sign, key]) => taken(sign, headOf(key), 12, 8)),
  ...Object.entries(things).map(([sign, shape]) => taken(sign, shape)),
  taken('⛏', pickaxe().shape.turnZ(-40), 15, 10),
  taken('🛡', shield(palette.blue.mid), 0, 0),
  taken('💣', bomb()),
];

function taken(sign: string, subject: Subject, turn?: number, above?: number): Sign {
  return [sign, photographOf(subject, { size, turn, above })];
}

function headOf(key: string): Shape {
  return new Shape(shapeOf(key).faces.filter(({ joint }) => joint === 'head'));
}
