// Builds what is measured, and serves it.
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { build } from 'vite';
import { startServer } from '../../server/server';
import { projectFolder, runOrStop } from '../run.js';

export interface ServedPage {
  readonly address: string;
  stop(): void;
}

/** The game as players get it, or with all functions under their own names. */
export async function serveGame({ named = false } = {}): Promise<ServedPage> {
  const outDir = named ? '.cache/named' : 'dist';
  await build({ root: projectFolder, logLevel: 'warn', build: { outDir, emptyOutDir: true, minify: !named } });
  return serve(outDir, '');
}

/** The game that shows what the engine can do. */
export async function serveFarol(): Promise<ServedPage> {
  const outDir = '.cache/bench-farol';
  runOrStop('The build', 'npx', ['vite', 'build', '--outDir', outDir, '--logLevel', 'warn'], { GAME: 'farol' });
  return serve(outDir, '');
}

/** A page that the game is compared with: each in a build of its own, so that none carries what only the other needs. */
export async function serveBarePage(name: 'index' | 'field'): Promise<ServedPage> {
  const outDir = `.cache/bare-${name}`;
  await build({
    configFile: false,
    root: join(projectFolder, 'tools', 'bare'),
    logLevel: 'warn',
    build: {
      outDir: join(projectFolder, outDir),
      emptyOutDir: true,
      target: 'es2022',
      chunkSizeWarningLimit: 1000,
      rolldownOptions: { input: `${name}.html` },
    },
  });
  return serve(outDir, `${name}.html`);
}

async function serve(folder: string, page: string): Promise<ServedPage> {
  const server = await startServer(join(projectFolder, folder), 0);
  const { port } = server.address() as AddressInfo;
  return { address: `http://localhost:${port}/${page}`, stop: () => server.close() };
}
