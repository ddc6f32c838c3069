// Writes the save of a farm with everything built: `npx tsx tools/writeFullFarm.ts .cache/farm.json`.
// To play it: `npm run dev`, open /.cache/farm.json there, type into the browser's console
// `localStorage['pomarel-proto-v6'] = document.body.innerText`, and open the game.
import { writeFileSync } from 'node:fs';
import { makeFullFarm } from './bench/makeFullFarm';

const [file] = process.argv.slice(2);
if (!file) throw new Error('Which file shall it write?');
writeFileSync(file, JSON.stringify(await makeFullFarm()));
