// The shape of the catalog's rows, and how they are read.
import type { Materials, ResourceKey } from '../save/state';
import type { BuildingEntry, CategoryId } from './buildingEntry';
import { resourceIcons } from './goods';

/** What only some buildings have: their work. */
type BuildingWork = Omit<BuildingEntry, 'cat' | 'name' | 'icon' | 'price' | 'time' | 'cost' | 'desc'>;

type BuildingRow = readonly [
  name: string,
  icon: string,
  price: number,
  /** Seconds of building. */
  time: number,
  /** As the card shows them: "🪵6 🪨6". */
  materials: string,
  work: BuildingWork,
  /** Animals of the zoo can do without. */
  desc?: string,
];

export type BuildingRows = Readonly<Record<string, BuildingRow>>;

/** The work of an enclosure: each visitor pays to see its animals. */
export function zooAnimals(fee: number, kind: string, n: number, scale?: number): BuildingWork {
  return { exotic: { fee, kind }, critters: { kind, n, yard: 'in', ...(scale && { scale }) } };
}

export function readRows(cat: CategoryId, rows: BuildingRows): Record<string, BuildingEntry> {
  return Object.fromEntries(Object.entries(rows).map(([key, row]) => [key, readRow(cat, row)]));
}

function readRow(cat: CategoryId, row: BuildingRow): BuildingEntry {
  const [name, icon, price, time, materials, work, desc = `não produz · visitantes pagam 🪙${work.exotic?.fee}`] = row;
  return { cat, name, icon, price, time, desc, cost: readMaterials(materials), ...work };
}

/** Wood and stone always stand first, even when there are none. */
function readMaterials(text: string): Materials {
  const cost: Materials = { madeira: 0, pedra: 0 };
  for (const [, icon, amount] of text.matchAll(/(\D+)(\d+) ?/g)) {
    const resource = (Object.keys(resourceIcons) as ResourceKey[]).find(key => resourceIcons[key] === icon);
    if (resource) cost[resource] = Number(amount);
  }
  return cost;
}
