// Runs what builds whole farms outside of the game's build: it reads the farm's own tables, which only the build can load.
import { createServer } from 'vite';
import { projectFolder } from './run.js';

/** Loads a file as the build does and hands it to `use`. */
export async function withFarmTables<Module, Result>(file: string, use: (module: Module) => Result): Promise<Result> {
  const vite = await createServer({
    root: projectFolder,
    logLevel: 'warn',
    appType: 'custom',
    server: { middlewareMode: true, ws: false, watch: null },
    optimizeDeps: { noDiscovery: true, include: [] },
  });
  try {
    return use((await vite.ssrLoadModule(file)) as Module);
  } finally {
    await vite.close();
  }
}
