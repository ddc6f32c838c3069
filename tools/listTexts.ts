// Lists what the farm's translations lack: `npx tsx tools/listTexts.ts` names every text without one and every entry that no
// text uses any more, or with a language (`… listTexts.ts es`) only its own. With `--write` the files get the missing texts,
// each with an empty translation to be filled, in the order of the farm, and lose what is no longer used.
import { writeFileSync } from 'node:fs';
import { listFarmTexts } from './farmTexts';
import { compareTexts, farmLanguages, languageFile, readTranslations } from './farmTranslations';

const options = process.argv.slice(2);
const chosen = farmLanguages.filter(language => options.includes(language));
const texts = listFarmTexts();
console.log(`The farm has ${texts.length} texts.`);

for (const language of chosen.length > 0 ? chosen : farmLanguages) {
  let table = readTranslations(language);
  if (options.includes('--write')) {
    table = Object.fromEntries(texts.map(({ text }) => [text, table[text] ?? '']));
    writeFileSync(languageFile(language), `${JSON.stringify(table, null, 2)}\n`);
  }
  for (const [fault, found] of Object.entries(compareTexts(texts, table))) {
    console.log(`\n${language}, ${fault}: ${found.length}`);
    for (const line of found) console.log(`  ${line}`);
  }
}
