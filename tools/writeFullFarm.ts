// Writes the save of a farm with everything built: `npx tsx tools/writeFullFarm.ts farm.json`.
import { writeFileSync } from 'node:fs';
import { makeFullFarm } from './bench/makeFullFarm';

const file = process.argv[2];
const save = JSON.stringify(await makeFullFarm());
if (file) writeFileSync(file, save);
else console.log(save);
