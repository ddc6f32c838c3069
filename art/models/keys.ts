// Every model of the game, family by family: a missing one would leave a hole in the farm.

const rows: readonly [family: string, keys: string][] = [
  [
    'people',
    'bi_beekeeper bi_farm-kid bi_farmer-woman bi_farmer bi_gardener bi_grandma bi_grandpa bi_milkmaid bi_rancher bi_shepherd bi_sweeper',
  ],
  ['farmAnimals', 'bi_cow bi_duck bi_hen bi_horse bi_pig bi_sheep bi_sheepdog'],
  [
    'farmProps',
    'bi_apple-tree bi_barn bi_beehive bi_farmhouse bi_hay-bale bi_mailbox bi_water-trough bi_well bi_wheelbarrow bi_windmill',
  ],
  [
    'bigAnimals',
    'qk_bighorn qk_buffalo qk_camel qk_donkey qk_elephant qk_gazelle qk_gorilla qk_hippo qk_hog qk_kangaroo qk_ox qk_panda qk_polarbear qk_reindeer qk_rhino qk_tapir qk_zebra',
  ],
  [
    'furryAnimals',
    'qk_arcticfox qk_armadillo qk_beaver qk_cat qk_cheetah qk_coyote qk_dog qk_fox qk_hyena qk_koala qk_platypus qk_quokka qk_rabbit qk_raccoon qk_redpanda qk_seaotter qk_sloth qk_snowweasel qk_tasmaniandevil qk_tiger qk_wolf qk_wombat',
  ],
  [
    'birds',
    'qk_bat qk_crow qk_eagle qk_emu qk_flamingo qk_hornbill qk_kingfisher qk_kookaburra qk_ostrich qk_owl qk_parrot qk_peacock qk_pelican qk_penguin qk_snowowl qk_swan',
  ],
  [
    'waterAnimals',
    'qk_arowana qk_carp qk_clownfish qk_cobra qk_crab qk_crocodile qk_dolphin qk_frog qk_goldfish qk_lobster qk_manatee qk_orca qk_seahorse qk_sealion qk_snappingturtle qk_squid qk_tortoise qk_walrus',
  ],
  [
    'food',
    'fd_apple fd_bacon fd_bag fd_bagFlat fd_bottleKetchup fd_bread fd_cabbage fd_cakeBirthday fd_can fd_carrot fd_carton fd_cheese fd_cherries fd_corn fd_egg fd_fish fd_grapes fd_honey fd_iceCreamCone fd_lemon fd_lollypop fd_mug fd_orange fd_paprika fd_pear fd_pie fd_pizza fd_pumpkin fd_riceBall fd_skewer fd_soda fd_strawberry fd_sushiSalmon fd_tomato fd_watermelon',
  ],
  [
    'crops',
    'crop_carrot crop_melon crop_pumpkin crop_turnip crops_bambooStageA crops_bambooStageB crops_cornStageA crops_cornStageB crops_cornStageC crops_cornStageD crops_dirtDoubleRow crops_leafsStageA crops_leafsStageB crops_wheatStageA crops_wheatStageB',
  ],
  [
    'nature',
    'flower_purpleA flower_purpleB flower_purpleC flower_redA flower_yellowA flower_yellowB flower_yellowC grass_large grass_leafsLarge mushroom_redGroup plant_bushDetailed plant_bushLarge rock_largeA rock_tallA stump_roundDetailed tree_default tree_default_fall tree_fat tree_oak tree_oak_fall tree_pineRoundA tree_pineRoundC',
  ],
  [
    'rooms',
    'fu_doorway fu_doorwayFront fu_floorFull fu_paneling fu_stairs fu_stairsOpen fu_wall fu_wallCorner fu_wallDoorway fu_wallDoorwayWide fu_wallHalf fu_wallWindow fu_wallWindowSlide fu_rugDoormat fu_rugRectangle fu_rugRound fu_rugRounded fu_rugSquare fu_lampRoundFloor fu_lampRoundTable fu_lampSquareCeiling fu_lampSquareFloor fu_lampSquareTable fu_lampWall fu_ceilingFan fu_coatRack fu_coatRackStanding fu_plantSmall1 fu_plantSmall2 fu_plantSmall3 fu_pottedPlant fu_books fu_bear fu_pillow fu_pillowBlue fu_pillowLong fu_trashcan fu_cardboardBoxClosed fu_cardboardBoxOpen',
  ],
  [
    'furniture',
    'fu_bedBunk fu_bedDouble fu_bedSingle fu_bench fu_benchCushion fu_bookcaseClosed fu_bookcaseClosedWide fu_bookcaseOpen fu_bookcaseOpenLow fu_cabinetBed fu_cabinetBedDrawerTable fu_cabinetTelevision fu_cabinetTelevisionDoors fu_chair fu_chairCushion fu_chairDesk fu_chairModernCushion fu_chairRounded fu_desk fu_loungeChair fu_loungeChairRelax fu_loungeDesignChair fu_loungeDesignSofa fu_loungeDesignSofaCorner fu_loungeSofa fu_loungeSofaCorner fu_loungeSofaLong fu_loungeSofaOttoman fu_sideTable fu_sideTableDrawers fu_stoolBar fu_table fu_tableCloth fu_tableCoffee fu_tableCoffeeGlass fu_tableCross fu_tableCrossCloth fu_tableGlass fu_tableRound',
  ],
  [
    'appliances',
    'fu_bathroomCabinet fu_bathroomMirror fu_bathroomSink fu_bathtub fu_computerScreen fu_dryer fu_hoodModern fu_kitchenBar fu_kitchenBlender fu_kitchenCabinet fu_kitchenCabinetDrawer fu_kitchenCabinetUpper fu_kitchenCabinetUpperDouble fu_kitchenCoffeeMachine fu_kitchenFridge fu_kitchenFridgeBuiltIn fu_kitchenFridgeLarge fu_kitchenFridgeSmall fu_kitchenMicrowave fu_kitchenSink fu_kitchenStove fu_kitchenStoveElectric fu_laptop fu_radio fu_shower fu_showerRound fu_speaker fu_speakerSmall fu_televisionAntenna fu_televisionModern fu_televisionVintage fu_toaster fu_toilet fu_toiletSquare fu_washer fu_washerDryerStacked',
  ],
  [
    'town',
    'bannerGreen bannerRed cart chimney lantern overhang planks roof roofGable stallGreen stallRed wall wallDoor wallWindowShutters wallWindowSmall wallWood wallWoodDoor wallWoodWindowShutters wallWoodWindowSmall watermill windmill fence_simple',
  ],
  [
    'houses',
    'ck_construction_barrier ck_construction_pylon ck_fence_small ck_house_type01 ck_house_type03 ck_house_type05 ck_house_type08 ck_house_type12 ck_house_type15 tw_bench tw_fountainRoundDetail',
  ],
  [
    'vehicles',
    'suv tractor tractorShovel truckFlat boat_small pk_boat_large pk_ship_wreck hk_trainLocomotive hk_trainWagon tf_cistern_01a tf_combine_01a tf_greenhouse_entrance_01a tf_tractor_01a tf_utility_pick_up_01a',
  ],
  [
    'places',
    'gy_crypt gy_debrisWood gy_fenceDamaged gy_ghost gy_gravestoneBroken gy_gravestoneCross gy_gravestoneRound gy_ironFence gy_ironFenceDamaged gy_lanternCandle gy_pineCrooked hk_present hk_snowman mg_ball_red mg_club_red mg_corner mg_end mg_flag_red mg_holeRound mg_start mg_straight mg_windmill',
  ],
  [
    'outdoors',
    'nk_bridge_wood nk_campfire_logs nk_cliff_waterfall_rock nk_lily_large nk_lily_small nk_log_stack nk_tent_detailedOpen nk_tent_smallClosed pk_formation_rock pk_palm_detailed_long pk_palm_detailed_short pk_palm_long machine_barrel machine_barrelLarge machine_generator pipe_corner pipe_straight pipe_supportLow blasterD blasterH bottle chest chestBox chestLid paddle',
  ],
];

/**
 * Written like the rows above, but read into a map of their own. `modelNamed` searches `modelKeys`
 * alone, so it answers undefined for a key that stands only here, such as `reef_kelp`. The family
 * names `quimbal` and `sports` are also the keys of `farolFolders` below, which says where those
 * two lie; renaming one here means renaming it there. `reef` has no entry there. Within a row the
 * keys are parted by exactly one blank, and a key's spelling, capitals included, is what lookups
 * compare.
 */
const farolRows: typeof rows = [
  [
    'reef',
    'fish lightFish FlocksFish reef_school reef_schoolRed reef_turtle reef_jellyfish reef_eels reef_staghorn reef_staghornGold reef_tubes reef_tubesOrange reef_fan reef_fanBlue reef_brain reef_kelp reef_anemone reef_clam reef_clamShut reef_pearl',
  ],
  [
    'quimbal',
    'qb_bakery qb_bandstand qb_barn qb_compass qb_castle qb_cheese qb_cheeseboard qb_daisy qb_dandelion qb_doctor qb_fence qb_footprint qb_forge qb_garland qb_gate qb_hammock qb_lamp qb_lily qb_milk qb_mushroom qb_needle qb_poppy qb_reeds qb_sardines qb_shop qb_sign_bakery qb_sign_castle qb_sign_doctor qb_sign_forge qb_sign_shop qb_smithy qb_strawberry qb_table qb_tomb qb_up_lamp qb_up_pot qb_up_stool qb_up_table qb_wheat qb_wool qb_yarn',
  ],
  ['sports', 'es_crowd_a es_crowd_b es_crowd_c es_crowd_d es_fence es_juice es_parasol es_snail es_washing'],
];

/** Drawn for games to come: they are only shown. Their row goes to one of the tables above when a game has use for it. */
const comingRows: typeof rows = [['ships', 'ship_light ship_dark']];

/** Each family's keys. */
export const modelKeys = readRows(rows);

/** The same for the second game, a game of its own. */
export const farolModelKeys = readRows(farolRows);

/**
 * A map with a single family, `ships`, that holds `ship_light` and `ship_dark`. It stays apart
 * from the other two maps so that a search through either of them does not come upon these keys:
 * `modelNamed('ship_dark')` finds no family, fetches nothing and gives undefined. Moving the row
 * to another table moves its keys into that table's map without further changes here, since all
 * three maps are made by the same function.
 */
export const comingModelKeys = readRows(comingRows);

/**
 * Those that also stand in the second game's levels, with the key that they have there: each game finds its models in its
 * own folder. `boat_large=pk_boat_large` gives one another key.
 */
export const farolModels: ReadonlyMap<string, string> = new Map(
  'bannerRed bi_cow bi_duck bi_pig bi_windmill boat_small cart chest fd_cheese hk_present hk_snowman lantern machine_barrel mushroom_redGroup nk_campfire_logs nk_log_stack pk_palm_detailed_short plant_bushDetailed stallRed tw_bench'
    .split(' ')
    .map(name => {
      // A plain name stands for both keys: `bi_cow` splits into one piece, `here` falls back to
      // `there`, and the entry is `bi_cow` to `bi_cow`. With an equals sign the second game's key
      // comes first: `boat_large=pk_boat_large` gives `there` as `boat_large` and `here` as
      // `pk_boat_large`. The pair is then returned the other way round, so the map is asked with
      // this game's key and answers with the second game's. The order of the two names matters,
      // because a default may only use what was unpacked before it. Should two entries share a key
      // here, the later one wins.
      const [there = name, here = there] = name.split('=');
      return [here, there];
    }),
);

/**
 * Has to remain a function declaration: the maps above call it while the module loads, and a
 * `const` arrow function at this place would not be ready by then, so the import itself would
 * throw.
 */
function readRows(families: typeof rows): ReadonlyMap<string, readonly string[]> {
  // The map keeps the order of the rows, and `modelNamed` takes the first family that lists a key,
  // so a key written in two families is looked for only in the earlier one. A family written twice
  // keeps only its later row's keys. Splitting at each blank means that two blanks in a row, or
  // one at either end, would add an empty key, and an empty row would give a list of one empty
  // key, not an empty list.
  return new Map(families.map(([family, keys]) => [family, keys.split(' ')]));
}

/** Where a family lies that only one of the second game's modules needs: others never fetch it. */
export const farolFolders: ReadonlyMap<string, string> = new Map([
  ['quimbal', 'rpg/models'],
  ['sports', 'sports/models'],
]);
