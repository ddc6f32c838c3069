// What the farm still lacks of a building's materials, and where its land has them.
import { obstacleKinds } from '../../world/gathering/obstacleKinds';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { isOwnedAt } from '../../world/terrain/zones';
import { distance, type Point } from '../math';
import { farmState, type Materials, type ResourceKey } from '../save/state';

export function missingMaterials(cost: Readonly<Materials>): [resource: ResourceKey, amount: number][] {
  return (Object.keys(cost) as ResourceKey[])
    .map((resource): [ResourceKey, number] => [resource, (cost[resource] ?? 0) - farmState.res[resource]])
    .filter(([, amount]) => amount > 0);
}

/** The nearest thing that breaks into some of what is missing. */
export function nearestSource(from: Readonly<Point>, cost: Readonly<Materials>): Obstacle | undefined {
  const missing = missingMaterials(cost);
  let nearest: Obstacle | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const obstacle of obstacles) {
    const away = distance(obstacle, from);
    if (away >= least || !missing.some(([resource]) => obstacleKinds[obstacle.type]?.res[resource])) continue;
    if (!isOwnedAt(obstacle.x, obstacle.z)) continue;
    nearest = obstacle;
    least = away;
  }
  return nearest;
}
