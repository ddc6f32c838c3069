// Build step: the page names the engine's files in its head, so that they are on their way before the first script runs.

/** Game modules stay out: which of them a build needs, only its levels tell. */
const startRooms = /\/src\/engine\/(run|base)\//;

/** @returns {import('vite').Plugin} */
export function earlyDownloads() {
  return {
    name: 'early-downloads',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle = {}, chunk: entry }) {
        /** @type {Set<string>} */
        const files = new Set();
        /** @param {string} name */
        const collect = name => {
          const chunk = bundle[name];
          if (chunk?.type !== 'chunk' || chunk === entry || files.has(name)) return;
          files.add(name);
          chunk.imports.forEach(collect);
        };
        for (const name of entry?.dynamicImports ?? []) {
          const chunk = bundle[name];
          if (chunk?.type === 'chunk' && startRooms.test(chunk.facadeModuleId ?? '')) collect(name);
        }
        return [...files].map(file => ({
          tag: 'link',
          attrs: { rel: 'modulepreload', crossorigin: true, href: `./${file}` },
          injectTo: 'head',
        }));
      },
    },
  };
}
