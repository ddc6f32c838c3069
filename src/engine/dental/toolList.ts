// The tools that a level gives the player, as its `cleaning` component lists them.
import { MathUtils } from 'three';
import { type ToolMode, toolModes } from '../level/catalog/cleaningTools';
import type { ComponentRecord } from '../level/definition';
import { numberOf, splitList, textOf } from '../level/values';

export interface ToolSpec {
  /** A source text. */
  readonly name: string;
  readonly model: string;
  /** The groups of blocks that it works on. */
  readonly groups: readonly string[];
  readonly mode: ToolMode;
  /** The picture that a block wears after it was filled or painted. */
  readonly skin: string;
  /** Seconds for one block. */
  readonly time: number;
  /** It hurts where the level is sensitive. */
  readonly hurts: boolean;
  readonly color: string;
}

const mostTools = 8;
const shortestTime = 0.02;
const white = '#ffffff';

/** Without a component there is one tool, which cleans nothing. */
export function parseCleaningTools(cleaning: ComponentRecord | undefined): ToolSpec[] {
  if (!cleaning) {
    return [
      { name: 'Ferramenta', model: 'brush', groups: [], mode: 'clean', skin: '', time: 1, hurts: false, color: white },
    ];
  }
  const count = MathUtils.clamp(Math.floor(numberOf(cleaning, 'tools', 1)), 1, mostTools);
  return Array.from({ length: count }, (_, i) => parseTool(cleaning, i + 1));
}

function parseTool(cleaning: ComponentRecord, n: number): ToolSpec {
  const key = `tool${n}`;
  const mode = toolModes.find(([name]) => name === cleaning[`${key}Mode`]);
  return {
    name: textOf(cleaning, `${key}Name`, `Ferramenta ${n}`),
    model: textOf(cleaning, `${key}Model`, 'brush'),
    groups: splitList(textOf(cleaning, `${key}Group`)),
    mode: mode?.[0] ?? 'clean',
    skin: textOf(cleaning, `${key}Skin`),
    time: Math.max(shortestTime, numberOf(cleaning, `${key}Time`, 0.5)),
    hurts: cleaning[`${key}Hurts`] === true,
    color: textOf(cleaning, `${key}Color`, white),
  };
}
