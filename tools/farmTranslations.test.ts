/*
 * Holds each language's table against the texts found in the farm's code, which are gathered once
 * for all languages.
 */
import { expect, test } from 'vitest';
import { listFarmTexts } from './farmTexts';
import { compareTexts, farmLanguages, readTranslations } from './farmTranslations';

const texts = listFarmTexts();
const help =
  'Run `npx tsx tools/listTexts.ts --write`, then fill in what is empty in src/engine/farm/language/strings/. (What no player reads belongs into `notTexts` of tools/farmTexts.ts.)';

test.each(farmLanguages)('%s: every text of the farm has its translation, and none is left over', language => {
  // A language without a file reads as an empty table, so all texts are then listed as
  // untranslated.
  expect(compareTexts(texts, readTranslations(language)), help).toEqual({
    'without a translation': [],
    'other placeholders than the text has': [],
    'no longer used': [],
  });
});
