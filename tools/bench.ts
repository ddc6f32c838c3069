// npm run bench: what the start of the game costs, and what the farm does. `npm run bench farms` leaves the start out.
import { chromium } from 'playwright-core';
import { benchFarms } from './bench/farms';
import { benchStart } from './bench/start';
import { findBrowser } from './browser.js';

const browser = await chromium.launch({ executablePath: findBrowser() });
if (process.argv[2] !== 'farms') await benchStart(browser);
await benchFarms(browser);
await browser.close();
