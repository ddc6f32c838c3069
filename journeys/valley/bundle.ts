// Makes one script of the player, for the page that he plays in.
import { fileURLToPath } from 'node:url';
import { build } from 'vite';

const entry = fileURLToPath(new URL('./inPage.ts', import.meta.url));

export async function valleyScript(): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    build: { write: false, minify: false, lib: { entry, formats: ['iife'], name: 'valley' } },
  });
  const [result] = [built].flat();
  if (!result || !('output' in result)) throw new Error('the player could not be built');
  return result.output.map(file => (file.type === 'chunk' ? file.code : '')).join('\n');
}
