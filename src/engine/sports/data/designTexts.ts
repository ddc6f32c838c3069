// The translations of what the record of athletes and cups says.
import type { LanguageTexts, TextRow } from '../../base/language';

const files = import.meta.glob<Readonly<Record<string, LanguageTexts>>>('@game/design/sportsStrings.json', {
  eager: true,
  import: 'strings',
});

/** None in a game without a record. */
export const designTexts: readonly TextRow[] = Object.values(files)
  .flatMap(texts => Object.entries(texts))
  .map(([text, { en = text, es = text, fr = text, zh = text }]) => [text, en, es, fr, zh]);
