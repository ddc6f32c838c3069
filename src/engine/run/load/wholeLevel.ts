// The door for level records: what a level lacks, or has in a wrong shape, is replaced so that it loads all the same.
import type { LevelDef, Vec3 } from '../../level/definition';
import { isView } from '../../level/views';

/** Lists that every load reads, and those that a level may do without. */
const neededLists = ['blocks', 'entities', 'requiredCrystals'] as const;
const freeLists = ['components', 'requiredItems', 'startColors', 'items'] as const;

/** The level with all that a load relies on; the same record when nothing is amiss. */
export function wholeLevel(def: LevelDef): LevelDef {
  const mended: { -readonly [Field in keyof LevelDef]?: LevelDef[Field] } = {};
  for (const list of neededLists) if (!Array.isArray(def[list])) mended[list] = [];
  for (const list of freeLists) if (!Array.isArray(def[list] ?? [])) mended[list] = undefined;
  const { pos, view }: Partial<LevelDef['start']> = def.start ?? {};
  if (!isPlace(pos) || !isView(view)) {
    mended.start = { pos: isPlace(pos) ? pos : [0, 1, 0], view: isView(view) ? view : 0 };
  }
  const fields = Object.keys(mended);
  if (fields.length === 0) return def;
  console.warn(`[level] "${def.id}" sem valor válido em:`, fields.join(', '));
  return { ...def, ...mended };
}

/** How many stars a level has, also one that was never loaded. */
export function countStars({ entities }: LevelDef): number {
  return Array.isArray(entities) ? entities.filter(entity => entity?.type === 'star').length : 0;
}

export function isPlace(value: unknown): value is Vec3 {
  return Array.isArray(value) && value.length === 3 && value.every(Number.isFinite);
}
