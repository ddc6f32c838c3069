// What can be built along the borders, and what it costs.
import { emptyTable } from '../../base/records';
import type { Cost } from '../core/catalog/costs';
import type { Materials, ResourceKey } from '../core/save/state';

export interface WallKind {
  readonly name: string;
  readonly icon: string;
  readonly price: number;
  readonly cost: Readonly<Materials>;
  readonly hp: number;
}

/** By the key that the save knows a piece by. */
export const wallKinds: Readonly<Record<string, WallKind>> = Object.assign(emptyTable<WallKind>(), {
  rede: { name: 'Rede de proteção', icon: '🪸', price: 350, cost: { madeira: 2 }, hp: 600 },
  cerca: { name: 'Cerca reforçada', icon: '🪵', price: 150, cost: { madeira: 2 }, hp: 300 },
  muro: { name: 'Muro de pedra', icon: '🪨', price: 400, cost: { pedra: 4 }, hp: 800 },
  muralha: { name: 'Muralha', icon: '🏰', price: 1000, cost: { tijolo: 5 }, hp: 2000 },
});

/** Those of the land, the weakest first. */
const wallUpgradeOrder: readonly string[] = ['cerca', 'muro', 'muralha'];

/** What so many pieces cost; a half is what a repair costs. */
export function wallCost(kind: string, factor: number): Cost {
  const { price = 0, cost = {} } = wallKinds[kind] ?? {};
  const need = Object.entries(cost).map(([resource, amount]) => [resource as ResourceKey, amount * factor]);
  return { coins: price * factor, need: Object.fromEntries(need) as Materials };
}

/** What a slot can get: nets in the water, and on land whatever is stronger than what stands there. */
export function offeredKinds(built: string | undefined, isWater: boolean): readonly string[] {
  if (isWater) return built ? [] : ['rede'];
  return built === 'rede' ? [] : wallUpgradeOrder.slice(built ? wallUpgradeOrder.indexOf(built) + 1 : 0);
}
