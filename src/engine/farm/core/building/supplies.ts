// What the farm still lacks of a building's materials, and where its land has them.
import { forCount } from '../../front/grammar';
import { obstacleKinds } from '../../world/gathering/obstacleKinds';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { isOwnedAt } from '../../world/terrain/zones';
import { resourceIcons, resourceOrigins } from '../catalog/goods';
import { countBuiltOrBuilding } from '../catalog/prices';
import { helpers } from '../crew/helpers';
import { distance, nearest, type Point } from '../math';
import { farmState, type Materials, type ResourceKey } from '../save/state';

export function missingMaterials(cost: Readonly<Materials>): [resource: ResourceKey, amount: number][] {
  return (Object.keys(cost) as ResourceKey[])
    .map((resource): [ResourceKey, number] => [resource, (cost[resource] ?? 0) - farmState.res[resource]])
    .filter(([, amount]) => amount > 0);
}

/** The same in words for the player: "faltam 🪵 3 🪨 1". */
export function missingLabel(cost: Readonly<Materials>): string {
  const missing = missingMaterials(cost).map(([resource, amount]) => ({ resource, count: Math.ceil(amount) }));
  const parts = missing.map(({ resource, count }) => `${resourceIcons[resource]} ${count}`);
  return `${forCount(missing[0]?.count ?? 0, 'falta', 'faltam')} ${parts.join(' ')}`;
}

/** Who makes what hardly lies about on the land. */
export const makers: readonly { resource: ResourceKey; building: string; hint: string }[] = [
  { resource: 'tabua', building: 'serraria', hint: 'construa a Serraria 🪚' },
  { resource: 'tijolo', building: 'olaria', hint: 'construa a Olaria 🧱' },
  { resource: 'ferro', building: 'mina', hint: 'construa a Mina de ferro 🔩' },
];

/** What the player can do for the missing materials himself; nothing when his helpers fetch them. */
export function supplyHint(cost: Readonly<Materials>): string | undefined {
  const missing = missingMaterials(cost).map(([resource]) => resource);
  const hard = missing.find(resource => !liesOnLand(resource)) ?? (helpers.length > 0 ? undefined : missing[0]);
  const maker = makers.find(({ resource, building }) => resource === hard && countBuiltOrBuilding(building) === 0);
  return maker?.hint ?? (hard && resourceOrigins[hard]);
}

function liesOnLand(resource: ResourceKey): boolean {
  return obstacles.some(obstacle => yields(obstacle, resource));
}

/** The nearest thing that breaks into some of what is missing. */
export function nearestSource(from: Readonly<Point>, cost: Readonly<Materials>): Obstacle | undefined {
  const missing = missingMaterials(cost);
  return nearest(
    obstacles,
    obstacle => distance(obstacle, from),
    obstacle => missing.some(([resource]) => yields(obstacle, resource)),
  );
}

function yields({ type, x, z }: Obstacle, resource: ResourceKey): boolean {
  return !!obstacleKinds[type]?.res[resource] && isOwnedAt(x, z);
}
