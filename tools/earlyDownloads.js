// Build step: the page names the files of its start in its head, so that they are on their way before the first script
// runs.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gameFolder } from './game.js';

/** What a start waits for. Game modules stay out where only the levels tell which of them a build needs. */
const engineFiles = ['engine', 'models', 'sheets', 'artFiles', 'modelFiles'];
const farmFiles = ['farmPage', 'farm', 'models', 'modelFiles'];

/** @returns {import('vite').Plugin} */
export function earlyDownloads() {
  const startFiles = isOnlyFarm() ? farmFiles : engineFiles;
  return {
    name: 'early-downloads',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { path, bundle, chunk: entry }) {
        if (!bundle || path !== '/index.html') return;
        const chunks = Object.values(bundle).filter(file => file.type === 'chunk');
        /** @type {Set<string>} */
        const found = new Set();
        /** @param {string} fileName */
        const collect = fileName => {
          if (found.has(fileName)) return;
          found.add(fileName);
          chunks.find(chunk => chunk.fileName === fileName)?.imports.forEach(collect);
        };
        // The build itself names what the program's first file imports.
        if (entry) collect(entry.fileName);
        const named = new Set(found);
        for (const name of startFiles) {
          const chunk = chunks.find(chunk => chunk.name === name);
          if (!chunk) throw new Error(`The page waits for "${name}", but the build has no such file.`);
          collect(chunk.fileName);
        }
        return [...found]
          .filter(fileName => !named.has(fileName))
          .map(fileName => ({
            tag: 'link',
            attrs: { rel: 'modulepreload', crossorigin: true, href: `./${fileName}` },
            injectTo: 'head',
          }));
      },
    },
  };
}

/** Decides as `farmOfGame` does for the page itself. */
function isOnlyFarm() {
  const folder = join(gameFolder, 'levels');
  const files = readdirSync(folder).filter(file => file !== 'campaign.json');
  return files.every(file => {
    /** @type {import('../src/engine/level/definition').LevelDef} */
    const { components = [] } = JSON.parse(readFileSync(join(folder, file), 'utf8'));
    return components.some(({ type }) => type === 'farm');
  });
}
