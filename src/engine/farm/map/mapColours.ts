// The colours of the map, and its key.
import type { CategoryId } from '../core/catalog/buildingEntry';
import type { Zone } from '../world/terrain/zone';
import { isWater } from './mapRules';

export interface Ground {
  readonly fill: string;
  readonly specks: string;
}

/**
 * Spread into mapColours as the same objects, not copies: mapBase tells grounds apart by identity,
 * so they mustn't be cloned.
 */
const grounds = {
  water: { fill: '#2a86c4', specks: '#3f9ad6' },
  sand: { fill: '#ecd9a4', specks: '#dcc78e' },
  snow: { fill: '#eef5fa', specks: '#d8e6ee' },
  meadow: { fill: '#86c455', specks: '#74b248' },
} satisfies Record<string, Ground>;

export const mapColours = {
  ...grounds,
  river: '#3ea0dc',
  tree: { crown: '#2f7a3a', light: '#4a9a4a' },
  coldTree: { crown: '#2f6a5a', light: '#f6fbff' },
  /** Over what the farm doesn't own. */
  waterVeil: 'rgba(6,30,60,.3)',
  landVeil: 'rgba(30,40,30,.32)',
  paved: '#8d8b88',
  road: '#d8bc84',
  shadow: 'rgba(40,24,10,.35)',
  plate: 'rgba(40,24,10,.75)',
  site: '#e8e0c8',
  bridge: '#a8743a',
  markerEdge: '#2a1a0a',
  farmer: '#e8302a',
};

/**
 * The type demands a colour for each category, so a new one doesn't compile without it. Buildings
 * missing from the catalogue are drawn as 'outro'.
 */
export const categoryColours: Readonly<Record<CategoryId, string>> = {
  plant: '#5a9a3a',
  animal: '#c88a3a',
  fab: '#b85a3a',
  zoo: '#8a5ac8',
  cidade: '#d8a03a',
  praia: '#3ab8c8',
  mar: '#2a6ad8',
  maq: '#6a7a8a',
  def: '#c83a3a',
  outro: '#a87a4a',
};

/**
 * Shown in this order, and added to the panel once, when it first opens. 'maq' and 'outro' have
 * colours on the map but no line here.
 */
export const mapKey: readonly (readonly [colour: string, label: string])[] = [
  [mapColours.farmer, 'você'],
  [categoryColours.plant, 'plantação'],
  [categoryColours.animal, 'bichos'],
  [categoryColours.fab, 'fábrica'],
  [categoryColours.zoo, 'exóticos'],
  [categoryColours.cidade, 'cidade'],
  [categoryColours.praia, 'praia'],
  [categoryColours.mar, 'mar'],
  [categoryColours.def, 'defesa'],
];

/**
 * The order decides where a zone is several things: water goes before beach, and beach before
 * cold, so a cold beach is sand and not snow.
 */
export function groundOf(zone: Zone): Ground {
  if (isWater(zone)) return grounds.water;
  if (zone.beach || zone.farBeach) return grounds.sand;
  return zone.cold ? grounds.snow : grounds.meadow;
}
