// What grows by itself on a level's open ground. The same level and seed always give the same plan.

import { seededRandom } from '../base/chance';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import type { Vec3 } from '../level/definition';
import { roundCell } from '../level/views';
import { type Ground, groundOf } from './blockLooks';
import { chunkKey } from './chunks';
import { renderTheme } from './renderTheme';

export type DecorKind = 'tree' | 'tuft' | 'flower' | 'rock';

export interface DecorItem {
  readonly kind: DecorKind;
  /** Its foot, on top of the ground. */
  readonly x: number;
  readonly y: number;
  readonly z: number;
  /** The cell in which it stands, above its ground. */
  readonly cell: Vec3;
  readonly scale: number;
  /** Drives its shape. */
  readonly seed: number;
}

const growingGround: ReadonlySet<string> = new Set(['grass', 'snow', 'ash']);

/** A boulder's size beside that of the tree in whose place it lies. It hides nothing that stands on the next cells. */
const boulderShare = 0.4;

/** What a level really shows of its plan, by the chunk of the ground below. */
export function decorByChunk(world: BlockWorld): Map<string, DecorItem[]> {
  const chunks = new Map<string, DecorItem[]>();
  if (world.def.decor?.auto === false) return chunks;
  for (const item of autoDecorPlan(world)) {
    const [x, y, z] = item.cell;
    const block = world.get(x, y - 1, z);
    const shown = block && itemOn(groundOf(world, block), item);
    if (!shown) continue;
    const key = chunkKey(x, z);
    const items = chunks.get(key) ?? [];
    chunks.set(key, items);
    items.push(shown);
  }
  return chunks;
}

/** Nothing soft grows on snow and ash, and boulders lie where ash would bear trees. */
function itemOn(ground: Ground | undefined, item: DecorItem): DecorItem | undefined {
  const { kind, scale } = item;
  if (ground === 'ash' && kind === 'tree') return { ...item, kind: 'rock', scale: boulderShare * scale };
  const soft = kind === 'tuft' || kind === 'flower';
  return soft && ground !== 'grass' ? undefined : item;
}

export function autoDecorPlan(world: BlockWorld): DecorItem[] {
  const { entities, decor } = world.def;
  const occupied = new Set(
    entities.map(({ pos: [x, y, z] }) => world.get(roundCell(x), roundCell(y) - 1, roundCell(z))),
  );
  const trees = entities.filter(({ type, kind }) => type === 'deco' && kind === 'tree').map(({ pos }) => pos);
  const seed = 977 * (decor?.seed ?? 1) + 13;
  const items: DecorItem[] = [];
  for (const block of world.blocks) {
    const { x, y, z, type, group } = block;
    // What grew on ground that comes and goes would be left in the air.
    if (!growingGround.has(type) || group !== undefined) continue;
    if (world.get(x, y + 1, z) || occupied.has(block)) continue;
    const random = seededRandom(seed + 73856093 * x + 19349663 * y + 83492791 * z);
    random();
    random();
    const tree = treeOn(world, block, trees, random);
    if (tree) items.push(tree);
    else addSmallThings(items, block, decor?.density ?? 0.5, random);
  }
  return items;
}

/** A tree, where blocks stand on all four sides and no placed tree is near. */
function treeOn(
  world: BlockWorld,
  block: BlockCell,
  placedTrees: readonly Vec3[],
  random: () => number,
): DecorItem | undefined {
  const { x, y, z } = block;
  const { trees = true, density = 0.5 } = world.def.decor ?? {};
  const { autoChance, sizeMin, sizeMax } = renderTheme.trees;
  const closedIn = world.get(x + 1, y, z) && world.get(x - 1, y, z) && world.get(x, y, z + 1) && world.get(x, y, z - 1);
  if (!trees || !closedIn || random() >= autoChance * density) return undefined;
  const crowded = placedTrees.some(
    tree => Math.abs(tree[0] - x) <= 2 && Math.abs(tree[1] - y - 1) <= 3 && Math.abs(tree[2] - z) <= 2,
  );
  return crowded ? undefined : place('tree', block, 0.4, random, () => sizeMin + random() * (sizeMax - sizeMin));
}

function addSmallThings(items: DecorItem[], block: BlockCell, density: number, random: () => number): void {
  const { tuftChance, flowerChance, rockChance } = renderTheme.decor;
  if (random() < density * tuftChance) items.push(place('tuft', block, 0.7, random));
  if (random() < density * flowerChance) items.push(place('flower', block, 0.7, random));
  if (random() < density * rockChance) items.push(place('rock', block, 0.6, random, () => 0.12 + 0.12 * random()));
}

/** Draws the place, the size and the seed, in this order. */
function place(
  kind: DecorKind,
  { x, y, z }: BlockCell,
  spread: number,
  random: () => number,
  scale: () => number = () => 1,
): DecorItem {
  return {
    kind,
    x: x + spread * (random() - 0.5),
    y: y + 0.5,
    z: z + spread * (random() - 0.5),
    cell: [x, y + 1, z],
    scale: scale(),
    seed: Math.floor(random() * 1e9),
  };
}
