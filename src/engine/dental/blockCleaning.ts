// The dirt of a level of blocks: which blocks are dirt, how far each is worn off, and how much of it all is done.
import type { Vector3 } from 'three';
import type { BlockCell } from '../level/blockWorld';
import type { ToolSpec } from './toolList';

/** What lies beside the block under the tool wears off slower. */
const besideRate = 0.6;

/** A hole farther from the tool is not filled. */
const fillReach = 1.4;

/** Wear of a block that is gone, and of one that was filled again. */
const gone = 1;
const full = 2;

const finished: BlockCell[] = [];

export class BlockCleaning {
  readonly dirt: ReadonlySet<BlockCell>;
  /** Dirt that leaves a hole, which another tool may fill. */
  readonly fillable: ReadonlySet<BlockCell>;
  readonly filled = new Set<BlockCell>();
  readonly painted = new Set<BlockCell>();
  /** How many blocks were cleaned. */
  cleaned = 0;
  private readonly wear = new Map<BlockCell, number>();

  constructor(blocks: readonly BlockCell[], tools: readonly ToolSpec[]) {
    const cleanGroups = groupsOf(tools.filter(({ mode }) => mode !== 'fill'));
    const fillGroups = groupsOf(tools.filter(({ mode }) => mode === 'fill'));
    const dirt = blocks.filter(({ group = '', hidden }) => !hidden && cleanGroups.has(group));
    this.dirt = new Set(dirt);
    this.fillable = new Set(dirt.filter(({ group = '' }) => fillGroups.has(group)));
  }

  /** Blocks to clean and holes to fill. */
  get total(): number {
    return this.dirt.size + this.fillable.size;
  }

  /** How much of it is done, in whole percent. */
  get percent(): number {
    return this.total === 0 ? 100 : Math.floor((100 * (this.cleaned + this.filled.size)) / this.total);
  }

  /** Whether the block is dirt that is still to be cleaned. */
  isDirty(block: BlockCell): boolean {
    return !block.hidden && this.dirt.has(block) && !this.filled.has(block) && !this.painted.has(block);
  }

  /** Works on a dirty block, and on its like around `point`. Gives what came clean; the list is reused. */
  clean(block: BlockCell, point: Vector3, tool: ToolSpec, radius: number, dt: number): readonly BlockCell[] {
    finished.length = 0;
    this.rub(block, tool, dt);
    if (radius <= 0) return finished;
    for (const other of this.dirt) {
      const near = other.group === block.group && distance(other, point) <= radius + 0.5;
      if (near && other !== block && this.isDirty(other)) this.rub(other, tool, besideRate * dt);
    }
    return finished;
  }

  /** The nearest hole within reach that the tool can fill. */
  holeAt(point: Vector3, tool: ToolSpec): BlockCell | undefined {
    let nearest: BlockCell | undefined;
    let least = fillReach;
    for (const block of this.fillable) {
      if (!block.hidden || this.filled.has(block) || !tool.groups.includes(block.group ?? '')) continue;
      const away = distance(block, point);
      if (away >= least) continue;
      nearest = block;
      least = away;
    }
    return nearest;
  }

  /** Works on a hole; true when that has filled it. */
  fill(hole: BlockCell, tool: ToolSpec, dt: number): boolean {
    const wear = Math.max(gone, this.wear.get(hole) ?? 0) + dt / tool.time;
    this.wear.set(hole, wear);
    if (wear < full) return false;
    this.filled.add(hole);
    hole.hidden = false;
    return true;
  }

  private rub(block: BlockCell, tool: ToolSpec, dt: number): void {
    const wear = Math.min(gone, (this.wear.get(block) ?? 0) + dt / tool.time);
    this.wear.set(block, wear);
    if (wear < gone) return;
    this.cleaned++;
    if (tool.mode === 'paint') this.painted.add(block);
    else block.hidden = true;
    finished.push(block);
  }
}

function groupsOf(tools: readonly ToolSpec[]): ReadonlySet<string> {
  return new Set(tools.flatMap(({ groups }) => groups));
}

function distance({ x, y, z }: BlockCell, point: Vector3): number {
  return Math.hypot(x - point.x, y - point.y, z - point.z);
}
