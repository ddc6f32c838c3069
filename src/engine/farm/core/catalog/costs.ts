// What is paid at once in coins and materials: pieces of wall, paved roads.
import { formatNumber } from '../../front/format';
import { farmState, type Materials } from '../save/state';
import { hasMaterials, materialsLabel, takeMaterials } from './prices';

export interface Cost {
  readonly coins: number;
  readonly need: Readonly<Materials>;
}

export function canAfford({ coins, need }: Cost): boolean {
  return farmState.coins >= coins && hasMaterials(need);
}

export function payCost({ coins, need }: Cost): void {
  farmState.coins -= coins;
  takeMaterials(need);
}

/** "🪙150 🪵2" */
export function costText({ coins, need }: Cost): string {
  return `🪙${formatNumber(coins)} ${materialsLabel(need).replaceAll('.', ',')}`;
}
