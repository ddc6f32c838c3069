// Every picture, with the exact size its readers count on.

const rows: readonly [folder: string, width: number, height: number, keys: string][] = [
  [
    'blocos',
    32,
    32,
    'box_blue_1 box_blue_2 box_blue_3 box_fragile_1 box_gray_1 box_gray_2 box_gray_3 box_green_1 box_green_2 box_green_3 box_red_1 box_red_2 box_red_3 box_yellow_1 box_yellow_2 box_yellow_3',
  ],
  ['cristais', 24, 26, 'crystal_blue crystal_green crystal_red crystal_yellow'],
  ['decoracao', 47, 15, 'deco_bush_1'],
  ['decoracao', 24, 13, 'deco_bush_2'],
  ['decoracao', 38, 50, 'deco_cactus'],
  ['decoracao', 47, 25, 'deco_cloud_1'],
  ['decoracao', 64, 14, 'deco_cloud_2'],
  ['decoracao', 112, 52, 'deco_cloud_3'],
  ['decoracao', 9, 10, 'deco_flower_1 deco_flower_2 deco_flower_3'],
  ['decoracao', 76, 9, 'deco_grass_1 deco_grass_3'],
  ['decoracao', 75, 9, 'deco_grass_2'],
  ['decoracao', 14, 10, 'deco_rock_1'],
  ['decoracao', 14, 7, 'deco_rock_2'],
  ['decoracao', 26, 18, 'deco_stump'],
  ['decoracao', 89, 50, 'deco_sun'],
  ['decoracao', 96, 78, 'deco_tree_1'],
  ['decoracao', 72, 66, 'deco_tree_2'],
  ['decoracao', 22, 26, 'deco_veg_1'],
  ['decoracao', 8, 48, 'vine'],
  ['efeitos', 4, 4, 'fx_square'],
  ['efeitos', 2, 160, 'sky'],
  ['efeitos', 5, 5, 'sparkle'],
  [
    'heroi',
    40,
    40,
    'tiri_basic_idle tiri_basic_w1 tiri_basic_w2 tiri_basic_w3 tiri_basic_w4 tiri_basic_w5 tiri_basic_w6 tiri_basic_j1 tiri_basic_j2 tiri_basic_j3 tiri_basic_wall',
  ],
  [
    'heroi',
    40,
    40,
    'tiri_green_idle tiri_green_w1 tiri_green_w2 tiri_green_w3 tiri_green_w4 tiri_green_w5 tiri_green_w6 tiri_green_j1 tiri_green_j2 tiri_green_j3 tiri_green_wall',
  ],
  [
    'heroi',
    40,
    40,
    'tiri_blue_idle tiri_blue_w1 tiri_blue_w2 tiri_blue_w3 tiri_blue_w4 tiri_blue_w5 tiri_blue_w6 tiri_blue_j1 tiri_blue_j2 tiri_blue_j3 tiri_blue_wall',
  ],
  [
    'heroi',
    40,
    40,
    'tiri_red_idle tiri_red_w1 tiri_red_w2 tiri_red_w3 tiri_red_w4 tiri_red_w5 tiri_red_w6 tiri_red_j1 tiri_red_j2 tiri_red_j3 tiri_red_wall',
  ],
  [
    'heroi',
    40,
    40,
    'tiri_yellow_idle tiri_yellow_w1 tiri_yellow_w2 tiri_yellow_w3 tiri_yellow_w4 tiri_yellow_w5 tiri_yellow_w6 tiri_yellow_j1 tiri_yellow_j2 tiri_yellow_j3 tiri_yellow_wall',
  ],
  [
    'icones',
    32,
    32,
    'icon_bag icon_book icon_chat icon_clock icon_coin icon_door icon_enemy icon_flag icon_gear icon_gem icon_heart icon_key icon_light icon_play icon_player icon_skull icon_spark icon_star icon_trophy',
  ],
  ['inimigos', 60, 52, 'enemy_blob_0 enemy_blob_1 enemy_blob_2 enemy_blob_3 enemy_blob_4 enemy_blob_5 enemy_blob_6'],
  [
    'inimigos',
    273,
    134,
    'enemy_brute_0 enemy_brute_1 enemy_brute_2 enemy_brute_3 enemy_brute_4 enemy_brute_5 enemy_brute_6 enemy_brute_7 enemy_brute_8 enemy_brute_9 enemy_brute_10 enemy_brute_11 enemy_brute_12 enemy_brute_13 enemy_brute_14',
  ],
  ['inimigos', 55, 35, 'enemy_ghost_0 enemy_ghost_1 enemy_ghost_2 enemy_ghost_3'],
  [
    'inimigos',
    75,
    63,
    'enemy_slime_0 enemy_slime_1 enemy_slime_2 enemy_slime_3 enemy_slime_4 enemy_slime_5 enemy_slime_6 enemy_slime_7 enemy_slime_8',
  ],
  ['objetos', 32, 32, 'flag_off flag_on lever_off lever_on sign spikes'],
  ['objetos', 13, 11, 'heart'],
  ['objetos', 64, 80, 'portal_frame'],
  ['objetos', 15, 15, 'star'],
  ['objetos', 24, 20, 'sujeira_1 sujeira_2 sujeira_3'],
  [
    'terreno',
    32,
    32,
    'tile_ash_side tile_ash_top tile_brick tile_coral tile_dirt tile_grass_side tile_grass_top tile_rock tile_sand tile_snow_side tile_snow_top tile_water tile_wood',
  ],
  ['recife', 32, 32, 'recife_areia recife_coral recife_lilas recife_ouro recife_rocha recife_viva'],
  [
    'vila',
    32,
    32,
    'casa_calcada escola_janela escola_parede vila_gelo vila_janela vila_parede vila_pinho vila_porta vila_telhado vila_veneziana',
  ],
  ['vila', 44, 28, 'escola_placa'],
  ['vila', 32, 38, 'escola_sino'],
  ['vila', 22, 24, 'vila_brasa'],
  ['vila', 24, 18, 'vila_pao'],
  ['vila', 34, 44, 'vila_beto vila_lia vila_nena vila_quim vila_rosa vila_tome'],
  ['vila', 27, 30, 'vila_pingo'],
  [
    'tabuleiros',
    32,
    32,
    'castelo_tapete jogos_faixa jogos_janela jogos_parede moldura_amarela moldura_azul moldura_madeira moldura_ouro moldura_pedra moldura_verde moldura_vermelha porao_chao tab_azul tab_bordo tab_creme tab_lilas tab_mar tab_neve tab_nogueira tab_palha tab_roxo tab_verde',
  ],
  ['tabuleiros', 44, 28, 'jogos_placa'],
  ['tabuleiros', 26, 15, 'jogos_coroa'],
  ['farmPage', 64, 64, 'app_icon'],
  ['farolPage', 64, 64, 'app_icon'],
  [
    'ui',
    16,
    16,
    'i_bag i_bolt i_coin i_drop i_gear i_house i_log i_moon i_paw i_play i_save i_seed i_star i_sun i_swords i_team i_tv',
  ],
  ['ui', 32, 32, 'panel'],
  ['ui', 24, 24, 'pill'],
  ['ui', 32, 24, 'plaque plaque_green plaque_hover plaque_red'],
  ['ui', 10, 10, 'plus'],
  ['animals', 64, 64, 'bear panda rabbit pig duck cow frog chick hippo parrot monkey penguin owl'],
  ['school', 480, 200, 'hero'],
];

/**
 * What `pictureSizes` holds for one picture. Each key of a row becomes an entry of its own with
 * the row's width and height: the row of 9 x 10 yields `decoracao/deco_flower_1`,
 * `decoracao/deco_flower_2` and `decoracao/deco_flower_3`. Keys are split at single spaces, so a
 * doubled or trailing space would add an entry with an empty key, such as `ui/`. A folder may fill
 * several rows, but if the same folder and key came twice, the later row would win without an
 * error. A lookup of a picture that is not listed gives undefined.
 */
export interface PictureSize {
  /**
   * In pixels, and the first of the two numbers in a row. Both are plain numbers, so the compiler
   * does not notice when they are swapped: `vine` is 8 wide and 48 high, `sky` 2 wide and 160
   * high.
   */
  width: number;
  /**
   * The second number of the row. The map is read-only to its users, but these fields are not:
   * whoever writes to an entry changes it for all later readers. Keys of the same row do not share
   * an object, so the others of that row would keep their size.
   */
  height: number;
}

/** By folder and key, as `ui/plus`: two games may use the same key. */
export const pictureSizes: ReadonlyMap<string, PictureSize> = new Map(
  rows.flatMap(([folder, width, height, keys]) =>
    keys.split(' ').map((key): [string, PictureSize] => [`${folder}/${key}`, { width, height }]),
  ),
);
