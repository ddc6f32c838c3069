// What the shooter says. Names of cheeses stay as they are.
import type { TextRow } from '../base/language';

export const strikeTexts: readonly TextRow[] = [];
