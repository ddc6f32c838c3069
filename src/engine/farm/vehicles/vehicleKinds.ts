// What the farmer can drive. The machines that work by themselves are buildings: see the catalog.
import { emptyTable } from '../../base/records';

export interface VehicleKind {
  /** Zones that the farm must own before it is sold. */
  readonly zones: number;
  readonly name: string;
  readonly icon: string;
  /** The model, and the finer one that is drawn where the build has it. */
  readonly model: string;
  readonly fineModel?: string;
  /** Its longest side. */
  readonly length: number;
  readonly price: number;
  /** How much faster than on foot, on roads and off them. */
  readonly road: number;
  readonly off: number;
  /** How near the farmer must come to what he works at. */
  readonly reach: number;
  /** Places for goods beside those of his bag. */
  readonly places: number;
  /** How much faster he clears the land. */
  readonly mining: number;
  /** It goes over the sea, and nowhere else. */
  readonly isBoat?: boolean;
  readonly desc: string;
}

type Row = readonly [
  zones: number,
  name: string,
  icon: string,
  model: string,
  fineModel: string,
  length: number,
  price: number,
  road: number,
  off: number,
  reach: number,
  places: number,
  mining: number,
  desc: string,
];

// biome-ignore format: one kind a line
const rows: Readonly<Record<string, Row>> = {
  picape:       [0, 'Picape',       '🛻', 'suv',           'utility_pick_up_01a', 2.3, 1500, 2.6, 1.4, 1,   4,  1, 'rápida na estrada · +4 de carga'],
  trator:       [2, 'Trator',       '🚜', 'tractor',       'tractor_01a',         2.2, 3000, 1.8, 1.6, 1.8, 10, 2, 'colhe e rega 3 canteiros por vez · minera 2× · +10'],
  carregadeira: [4, 'Carregadeira', '🏗', 'tractorShovel', '',                    2.6, 6000, 1.6, 1.5, 2.6, 16, 4, 'colhe faixa larga · minera 4× · +16'],
  barco:        [0, 'Barco',        '⛵', 'boat',          '',                    2.4, 0,    2.2, 2.2, 1.2, 4,  1, 'vem com a Marina'],
  caminhao:     [6, 'Caminhão',     '🚚', 'truckFlat',     '',                    3,   9000, 3,   1.1, 1,   30, 1, 'voa na estrada · +30 de carga'],
};

/** By key, in the order in which the garage shows them. */
export const vehicleKinds: Readonly<Record<string, VehicleKind>> = Object.assign(
  emptyTable<VehicleKind>(),
  Object.fromEntries(Object.entries(rows).map(([key, row]) => [key, readRow(row, key === 'barco')])),
);

function readRow(
  [zones, name, icon, model, fineModel, length, price, road, off, reach, places, mining, desc]: Row,
  isBoat: boolean,
): VehicleKind {
  const kind = { zones, name, icon, model, length, price, road, off, reach, places, mining, desc };
  return { ...kind, ...(fineModel && { fineModel }), ...(isBoat && { isBoat }) };
}
