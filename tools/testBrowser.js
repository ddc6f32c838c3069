// How tests start their browser: with fonts of the project's own, so that pages look alike on every machine.
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import decompress from 'woff2-encoder/decompress';
import { findBrowser } from './browser.js';
import { projectFolder } from './run.js';

const packed = join(projectFolder, 'node_modules/twemoji-colr-font/twemoji.woff2');
const emoji = join(projectFolder, '.cache/fonts/emoji.ttf');

// Browsers read packed fonts from pages only.
if (!existsSync(emoji)) {
  mkdirSync(dirname(emoji), { recursive: true });
  const part = `${emoji}.${process.pid}`;
  writeFileSync(part, await decompress(readFileSync(packed)));
  renameSync(part, emoji);
}

export const testBrowser = {
  executablePath: findBrowser(),
  // Only Linux asks for it.
  env: { ...process.env, FONTCONFIG_FILE: join(projectFolder, 'tools/fonts.conf') },
};
