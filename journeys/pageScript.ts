// Makes one script of a player, for the page that he plays in.
import { join } from 'node:path';
import { build } from 'vite';
import { projectFolder } from '../tools/run.js';

/** `file` is its way from the project's folder. */
export async function pageScript(file: string): Promise<string> {
  const entry = join(projectFolder, file);
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    build: { write: false, minify: false, lib: { entry, formats: ['iife'], name: 'player' } },
  });
  const [result] = [built].flat();
  if (!result || !('output' in result)) throw new Error('the player could not be built');
  return result.output.map(file => (file.type === 'chunk' ? file.code : '')).join('\n');
}
