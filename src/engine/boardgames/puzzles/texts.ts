// The game's texts and their translations.
import type { TextRow } from '../../base/language';

// biome-ignore format: one text a line
export const puzzlesTexts: readonly TextRow[] = [];
