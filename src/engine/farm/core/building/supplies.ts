// What the farm still lacks of a building's materials, and where its land has them.
import { forCount } from '../../front/grammar';
import { obstacleKinds } from '../../world/gathering/obstacleKinds';
import { type Obstacle, obstacles } from '../../world/gathering/obstacles';
import { isOwnedAt } from '../../world/terrain/zones';
import { buildingCatalog } from '../catalog/buildings';
import { resourceIcons, resourceOrigins } from '../catalog/goods';
import { countBuilt, countBuiltOrBuilding } from '../catalog/prices';
import { helpers } from '../crew/helpers';
import { distance, nearest, type Point } from '../math';
import { reserveOf } from '../production/reserve';
import { farmState, type Materials, type ResourceKey } from '../save/state';

export function missingMaterials(cost: Readonly<Materials>): [resource: ResourceKey, amount: number][] {
  return (Object.keys(cost) as ResourceKey[])
    .map((resource): [ResourceKey, number] => [resource, (cost[resource] ?? 0) - farmState.res[resource]])
    .filter(([, amount]) => amount > 0);
}

/** What has to come in for it: in the place of planks and bricks what the farm's machines still need to make them. */
function awaitedMaterials(cost: Readonly<Materials>): { raw: Materials; made: Materials } {
  const raw: Materials = {};
  const made: Materials = {};
  for (const [resource, amount] of missingMaterials(cost)) {
    const needs = missingInputs(resource, Math.ceil(amount), cost);
    (Object.keys(needs).length > 0 ? made : raw)[resource] = amount;
    for (const input of Object.keys(needs) as ResourceKey[]) {
      raw[input] = Math.max(raw[input] ?? 0, needs[input] ?? 0);
    }
  }
  return { raw, made };
}

/** A machine leaves alone what is kept for the next buildings: what it turns into others has to come on top. */
function missingInputs(resource: ResourceKey, count: number, cost: Readonly<Materials>): Materials {
  const { building = '' } = makers.find(maker => maker.resource === resource) ?? {};
  const { from = {} } = (countBuilt(building) > 0 && buildingCatalog[building]?.convert) || {};
  const inputs = (Object.keys(from) as ResourceKey[]).map((input): [ResourceKey, number] => {
    // Water comes by itself, as fast as it is used.
    const used = (from[input] ?? 0) * (input === 'agua' ? 1 : count);
    return [input, used + Math.max(reserveOf(input), cost[input] ?? 0) - farmState.res[input]];
  });
  return Object.fromEntries(inputs.filter(([, amount]) => amount > 0));
}

/** The same in words for the player: "faltam 🪵 3 🪨 1", or "faltam 🪵 12 → 🪚 6" where a machine waits for wood. */
export function missingLabel(cost: Readonly<Materials>): string {
  const { raw, made } = awaitedMaterials(cost);
  const [first = 0] = Object.values(raw);
  const way = [raw, made].filter(materials => Object.keys(materials).length > 0).map(listAmounts);
  return `${forCount(Math.ceil(first), 'falta', 'faltam')} ${way.join(' → ')}`;
}

function listAmounts(materials: Readonly<Materials>): string {
  const resources = Object.keys(materials) as ResourceKey[];
  return resources.map(resource => `${resourceIcons[resource]} ${Math.ceil(materials[resource] ?? 0)}`).join(' ');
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

export function liesOnLand(resource: ResourceKey): boolean {
  return obstacles.some(obstacle => yields(obstacle, resource));
}

/** The nearest thing that breaks into some of what is missing, or into what a machine makes it of. */
export function nearestSource(from: Readonly<Point>, cost: Readonly<Materials>): Obstacle | undefined {
  const wanted = Object.keys(awaitedMaterials(cost).raw) as ResourceKey[];
  return nearest(
    obstacles,
    obstacle => distance(obstacle, from),
    obstacle => wanted.some(resource => yields(obstacle, resource)),
  );
}

/** The spot of the machine that would make what is missing, if none of them works: stopped by a tap, or broken. */
export function idleMaker(cost: Readonly<Materials>): string | undefined {
  const { built, resting, damaged } = farmState;
  for (const [resource] of missingMaterials(cost)) {
    const maker = makers.find(other => other.resource === resource);
    const spots = Object.keys(built).filter(spot => built[spot] === maker?.building);
    if (spots.length > 0 && spots.every(spot => resting?.[spot] || damaged[spot])) return spots[0];
  }
  return undefined;
}

function yields({ type, x, z }: Obstacle, resource: ResourceKey): boolean {
  return !!obstacleKinds[type]?.res[resource] && isOwnedAt(x, z);
}
