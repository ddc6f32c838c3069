// npm run bench: what the start of the game costs, what the farm does, what levels do, how fast the computer plays
// chess, and what saving does. Words choose among them, as in `npm run bench farms level`.
import { chromium } from 'playwright-core';
import { benchBoards } from './bench/boards';
import { benchFarms } from './bench/farms';
import { benchLevels } from './bench/levels';
import { benchServer } from './bench/server';
import { benchStart } from './bench/start';
import { testBrowser } from './testBrowser.js';

const benches = new Map([
  ['start', benchStart],
  ['farms', benchFarms],
  ['level', benchLevels],
  ['boards', benchBoards],
  ['server', benchServer],
]);

const words = process.argv.slice(2);
const unknown = words.find(word => !benches.has(word));
if (unknown) throw new Error(`There is no bench "${unknown}", only ${[...benches.keys()].join(', ')}.`);

const browser = await chromium.launch(testBrowser);
for (const [word, bench] of benches) if (words.length === 0 || words.includes(word)) await bench(browser);
await browser.close();
