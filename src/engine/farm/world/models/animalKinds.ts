// Which model an animal kind is drawn with, how large, and in which tint.
import { emptyTable } from '../../../base/records';

export interface AnimalModel {
  readonly model: string;
  /** The longer side over the ground. */
  readonly size: number;
  /**
   * Undefined when a row ends after the size.
   */
  readonly tint?: string;
}

/** Wild and exotic animals. */
export const critterModels = readRows(`
  bear qk_polarbear 1.5 #9a6a42
  snowweasel qk_snowweasel 0.5
  ox qk_ox 1.5
  snowowl qk_snowowl 0.5
  hyena qk_hyena 1
  coyote qk_coyote 0.9
  tapir qk_tapir 1.1
  platypus qk_platypus 0.6
  quokka qk_quokka 0.5
  tasdevil qk_tasmaniandevil 0.6
  bighorn qk_bighorn 1.1
  hornbill qk_hornbill 0.6
  kingfisher qk_kingfisher 0.4
  kookaburra qk_kookaburra 0.45
  snapturtle qk_snappingturtle 0.7
  arowana qk_arowana 0.5
  carp qk_carp 0.45
  armadillo qk_armadillo 0.5
  wombat qk_wombat 0.6
  manatee qk_manatee 1.5
  buffalo qk_buffalo 1.5
  parrot qk_parrot 0.45
  dolphin qk_dolphin 1.5
  orca qk_orca 3.2
  crab qk_crab 0.4
  pelican qk_pelican 0.8
  clownfish qk_clownfish 0.3
  goldfish qk_goldfish 0.3
  squid qk_squid 0.4
  seahorse qk_seahorse 0.3
  lobster qk_lobster 0.35
  zebra qk_zebra 1.5
  flamingo qk_flamingo 0.9
  hippo qk_hippo 1.7
  elephant qk_elephant 2
  panda qk_panda 1.1
  penguin qk_penguin 0.7
  fox qk_fox 0.8
  raccoon qk_raccoon 0.65
  boar qk_hog 0.95
  owl qk_owl 0.5
  bat qk_bat 0.9
  frog qk_frog 0.35
  croc qk_crocodile 1.6
  ostrich qk_ostrich 1.3
  camel qk_camel 1.7
  kangaroo qk_kangaroo 1.1
  crow qk_crow 0.5
  rabbit qk_rabbit 0.5
  turtle qk_tortoise 0.5
  deer qk_gazelle 1.05
  polarbear qk_polarbear 1.6
  walrus qk_walrus 1.4
  sealion qk_sealion 1.2
  reindeer qk_reindeer 1.2
  arcticfox qk_arcticfox 0.7
  rhino qk_rhino 1.8
  cheetah qk_cheetah 1.3
  tiger qk_tiger 1.5
  gorilla qk_gorilla 1.2
  peacock qk_peacock 0.9
  redpanda qk_redpanda 0.8
  sloth qk_sloth 0.8
  koala qk_koala 0.6
  emu qk_emu 1
  swan qk_swan 0.8
  beaver qk_beaver 0.7
  otter qk_seaotter 0.7
  donkey qk_donkey 1.2
  wolf qk_wolf 1.1
`);

/**
 * Kinds may share a model and differ by size and tint: the goat is the sheep's model at size 1
 * with a tint, and the wild horse a larger, tinted horse.
 */
export const farmAnimalModels = readRows(`
  horse bi_horse 1.5
  wildhorse bi_horse 1.6 #c8a080
  hen bi_hen 0.7
  duck bi_duck 0.7
  pig bi_pig 1.1
  sheep bi_sheep 1.1
  goat bi_sheep 1 #d8c8a8
`);

/** Those that float in an aquarium. */
export const fishKinds: ReadonlySet<string> = new Set([
  'clownfish',
  'goldfish',
  'squid',
  'seahorse',
  'lobster',
  'arowana',
  'carp',
]);

/**
 * The tables above call this while the module loads, which works because a function declaration is
 * hoisted; an arrow function in a const down here would throw.
 */
function readRows(rows: string): Readonly<Record<string, AnimalModel | undefined>> {
  const table = emptyTable<AnimalModel>();
  // Trimming the whole text first drops the line breaks at both ends, which would otherwise add an
  // entry under an empty kind.
  for (const row of rows.trim().split('\n')) {
    // Exactly one space must part the words. With two after "ox", the model would be empty, the
    // size NaN from "qk_ox", and the tint "1.5".
    const [kind = '', model = '', size, tint] = row.trim().split(' ');
    // A kind listed twice keeps its last row. "bear qk_polarbear 1.5 #9a6a42" becomes the entry
    // bear with that model, the number 1.5 and the tint.
    table[kind] = { model, size: Number(size), tint };
  }
  return table;
}
