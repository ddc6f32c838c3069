// Writes the farm that every player can visit: `npx tsx tools/writeShowcase.ts`. What stands where is in tools/showcase/.
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { withFarmTables } from './farmTables';
import type * as ShowcaseFile from './showcase/showcaseFile';

await withFarmTables('/tools/showcase/showcaseFile.ts', ({ showcaseFile, showcaseText }: typeof ShowcaseFile) => {
  mkdirSync(dirname(showcaseFile), { recursive: true });
  writeFileSync(showcaseFile, showcaseText());
});
