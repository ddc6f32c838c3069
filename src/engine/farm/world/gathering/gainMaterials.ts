// What an obstacle breaks into goes to the farm's stock.
import { resourceIcons } from '../../core/catalog/goods';
import { farmState, type ResourceKey } from '../../core/save/state';
import { flyResource } from '../../front/gains';
import { bumpHud } from '../../front/hud';
import { popText } from '../../front/pops';
import { obstacleKinds } from './obstacleKinds';
import type { Obstacle } from './obstacles';

/** Adds what an obstacle breaks into, and shows it at that height. */
export function gainMaterials({ type, x, z }: Obstacle, height: number): void {
  const gains = Object.entries(obstacleKinds[type]?.res ?? {}) as [ResourceKey, number][];
  for (const [resource, amount] of gains) {
    farmState.res[resource] += amount;
    flyResource(x, 0.8, z, resourceIcons[resource], 'res', amount);
  }
  const text = gains.map(([resource, amount]) => `+${amount} ${resourceIcons[resource]}`).join(' ');
  popText(x, height, z, text, '#ffffff');
  bumpHud('res');
}
