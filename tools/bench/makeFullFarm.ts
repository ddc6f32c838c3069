// The full farm for programs that run outside of the build: it reads the farm's own tables, which only the build can load.
import { createServer } from 'vite';
import type * as FullFarm from '../fullFarm';
import { projectFolder } from '../run.js';

export async function makeFullFarm(): Promise<ReturnType<typeof FullFarm.fullFarm>> {
  const vite = await createServer({
    root: projectFolder,
    logLevel: 'warn',
    appType: 'custom',
    server: { middlewareMode: true, ws: false, watch: null },
    optimizeDeps: { noDiscovery: true, include: [] },
  });
  try {
    const { fullFarm } = (await vite.ssrLoadModule('/tools/fullFarm.ts')) as typeof FullFarm;
    return fullFarm();
  } finally {
    await vite.close();
  }
}
