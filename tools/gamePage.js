// Build step: the page gets the name and the icon of the game that it is made from, and the guard of its start.
import { readFileSync } from 'node:fs';
import { build } from 'vite';
import { game, gameFolder } from './game.js';

const guardTag = '<script src="./src/pageGuard.ts"></script>';

/** @returns {import('vite').Plugin} */
export function gamePage() {
  return {
    name: 'game-page',
    transformIndexHtml: {
      order: 'pre',
      async handler(html, { path }) {
        if (path !== '/index.html') return;
        const { name } = JSON.parse(readFileSync(`${gameFolder}/game.json`, 'utf8'));
        const guard = await readGuard();
        return html
          .replace('%GAME%', game)
          .replace('%NAME%', () => name)
          .replace(guardTag, () => `<script>${guard}</script>`);
      },
    },
  };
}

async function readGuard() {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    resolve: { alias: { '@game': gameFolder } },
    build: {
      write: false,
      modulePreload: false,
      target: 'es2020',
      rolldownOptions: { input: 'src/pageGuard.ts', output: { format: 'iife' } },
    },
  });
  if (!('output' in result)) throw new Error('the guard of the start was not built');
  return result.output[0].code.trim();
}
