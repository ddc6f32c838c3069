// Everything that can be built, by its key: the tables of all categories as one catalog.
import { emptyTable } from '../../../base/records';
import type { BuildingEntry, CategoryId } from './buildingEntry';
import { animalHouses, cropFields, defences, factories, machines, services } from './farmBuildings';
import { beachBuildings, seaBuildings, townBuildings, zooBuildings } from './parkBuildings';
import { readRows } from './rows';

/** The tabs of the build menu. */
export const shopCategories: readonly (readonly [id: CategoryId, label: string])[] = [
  ['plant', '🌱 Plantações'],
  ['animal', '🐔 Bichos'],
  ['fab', '🏭 Fábricas'],
  ['outro', '🏠 Outros'],
  ['def', '🛡 Defesa'],
  ['zoo', '🦒 Exóticos'],
  ['cidade', '🏘️ Cidade'],
  ['praia', '🏖️ Praia'],
  ['mar', '🌊 Mar'],
  ['maq', '⚙️ Máquinas'],
];

/** Small machines stand in the gaps between the spots; the build menu doesn't offer them. */
export const miniKinds: ReadonlySet<string> = new Set([
  'aspersor',
  'esteira',
  'espantalho',
  'armadilha',
  'barometro',
  'boia',
  'gaiola',
  'lanterna',
  'espreguicadeira',
  'fogueirap',
]);

/** By key, in the order of the build menu's cards. */
export const buildingCatalog: Readonly<Record<string, BuildingEntry>> = Object.assign(
  emptyTable<BuildingEntry>(),
  readRows('plant', cropFields),
  readRows('animal', animalHouses),
  readRows('fab', factories),
  readRows('outro', services),
  readRows('def', defences),
  readRows('zoo', zooBuildings),
  readRows('cidade', townBuildings),
  readRows('praia', beachBuildings),
  readRows('mar', seaBuildings),
  readRows('maq', machines),
);
