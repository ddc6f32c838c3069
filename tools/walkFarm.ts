// Walks through the built farm and tells what is wrong with its texts: `npx tsx tools/walkFarm.ts` names every text that no
// translation reaches, `… walkFarm.ts fr` what leaves its box in French. `--build <folder>` names another build than `dist`.
import { type Sights, walkFarm } from '../journeys/farmWalk';
import { desktop, openSite, phone } from '../journeys/visit';
import { makeFullFarm } from './bench/makeFullFarm';
import { disguisedTexts, farmLanguages, findUndisguised } from './farmTranslations';

const options = process.argv.slice(2);
const language = farmLanguages.find(code => options.includes(code));
const build = options.includes('--build') ? options[options.indexOf('--build') + 1] : 'dist';

const site = await openSite({ build });
const save = JSON.stringify(await makeFullFarm());
try {
  if (language) {
    for (const size of [phone, desktop]) tell('texts leave their boxes', await walkFarm(site, size, language, save));
  } else {
    for (const farm of [save, JSON.stringify({ coins: 9000, task: 3 })]) {
      const sights = await walkFarm(site, phone, 'en', farm, disguisedTexts());
      tell('texts have no translation', { ...sights, leaving: findUndisguised(sights.shown) });
    }
  }
} finally {
  await site.close();
}

function tell(what: string, { leaving, shown, complaints }: Sights): void {
  console.log(`${leaving.length} of ${Object.keys(shown).length} ${what}:`);
  for (const line of [...leaving, ...complaints]) console.log(`  ${line}`);
}
