// The animals that can be built of blocks, by the ids of their character sheets: their kind, colours and adornments.

export type BlockCharKind = 'rat' | 'cat' | 'squirrel' | 'beaver' | 'monkey' | 'tiri';

export interface BlockCharPalette {
  readonly kind: BlockCharKind;
  readonly fur: string;
  /** Undersides and stripes. */
  readonly shade: string;
  readonly dark: string;
  /** The snout, too. */
  readonly belly: string;
  readonly pink: string;
  readonly eye: string;
  /** A backpack, and the dark tone of its lid and straps. */
  readonly pack?: string;
  readonly packD?: string;
  readonly stripes?: boolean;
  readonly whisker?: string;
  /** A band painted round the head. */
  readonly band?: string;
  readonly crown?: 'crown' | 'tiara';
}

const whisker = '#e8e4dc';

type Row = [kind: BlockCharKind, fur: string, shade: string, dark: string, belly: string, pink: string, eye: string];
type Extras = Omit<BlockCharPalette, 'kind' | 'fur' | 'shade' | 'dark' | 'belly' | 'pink' | 'eye'>;

// biome-ignore format: a table
const rows: Record<string, [...Row, Extras?]> = {
  //                kind        fur        shade      dark       belly      pink       eye
  rato:           ['rat',      '#c1a997', '#a9917f', '#3a2a26', '#fbf1df', '#e9a5aa', '#1a1214', { pack: '#8a5e48', packD: '#5e3e30' }],
  rato_preto:     ['rat',      '#4a4450', '#3a3440', '#121016', '#8a8494', '#d8949a', '#ffd23a', { pack: '#6a4a3a', packD: '#4a3428' }],
  gato_vira_lata: ['cat',      '#e08a3a', '#a4521e', '#3a1c10', '#f8d4a0', '#f29aa0', '#9be04a', { stripes: true, whisker }],
  gato_preto:     ['cat',      '#33303c', '#24222c', '#0c0a10', '#5a5664', '#9a5a6a', '#ffd23a', { whisker }],
  gato_capataz:   ['cat',      '#8a8a96', '#6a6e7a', '#24222a', '#c8c8d0', '#c88a96', '#ffb02a', { band: '#c83a3a', stripes: true, whisker }],
  gato_bruxo:     ['cat',      '#5a4a7a', '#46385e', '#1a1424', '#9a8ab8', '#c88aa8', '#7af0ff', { whisker }],
  rato_princesa:  ['rat',      '#c1a997', '#a9917f', '#3a2a26', '#fbf1df', '#e9a5aa', '#1a1214', { crown: 'tiara' }],
  rato_rei:       ['rat',      '#b0988a', '#98806f', '#3a2a26', '#fbf1df', '#e9a5aa', '#1a1214', { crown: 'crown' }],
  esquilo:        ['squirrel', '#ec8e57', '#cc7043', '#6f402d', '#fde9b8', '#f8c189', '#1a1214'],
  esquilo_neve:   ['squirrel', '#978f89', '#7d7670', '#4e4643', '#fde9b8', '#f8c189', '#1a1214'],
  castor:         ['beaver',   '#64392a', '#482619', '#28130b', '#7a4a34', '#615151', '#120806'],
  macaco:         ['monkey',   '#8d4131', '#6a3022', '#190c12', '#efaf79', '#cb734d', '#190c12'],
  tiri:           ['tiri',     '#ebebeb', '#c7c7c7', '#424242', '#dcdcdc', '#ffc6cc', '#1a1a1e'],
};

export const blockCharPalettes: ReadonlyMap<string, BlockCharPalette> = new Map(
  Object.entries(rows).map(([id, [kind, fur, shade, dark, belly, pink, eye, extras]]) => [
    id,
    { kind, fur, shade, dark, belly, pink, eye, ...extras },
  ]),
);

/** The palette of a sheet id. An unknown cat is a stray one, any other unknown animal the mouse with his backpack. */
export function blockCharPalette(id: string): BlockCharPalette {
  const known = blockCharPalettes.get(id) ?? blockCharPalettes.get(id.startsWith('gato') ? 'gato_vira_lata' : 'rato');
  if (!known) throw new Error(`no palette for ${id}`);
  return known;
}
