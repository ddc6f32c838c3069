// Build step: the page names the engine's files in its head, so that they are on their way before the first script runs.

/** What every start waits for. Game modules stay out: which of them a build needs, only its levels tell. */
const startFiles = ['engine', 'models', 'sheets', 'artFiles', 'modelFiles'];

/** @returns {import('vite').Plugin} */
export function earlyDownloads() {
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
          if (fileName === entry?.fileName || found.has(fileName)) return;
          found.add(fileName);
          chunks.find(chunk => chunk.fileName === fileName)?.imports.forEach(collect);
        };
        for (const name of startFiles) {
          const chunk = chunks.find(chunk => chunk.name === name);
          if (!chunk) throw new Error(`The page waits for "${name}", but the build has no such file.`);
          collect(chunk.fileName);
        }
        return [...found].map(fileName => ({
          tag: 'link',
          attrs: { rel: 'modulepreload', crossorigin: true, href: `./${fileName}` },
          injectTo: 'head',
        }));
      },
    },
  };
}
