// npm start: installs what is missing, builds the game and serves it.
import { installPackages } from './install.js';
import { runOrStop } from './run.js';

installPackages();
runOrStop('The build', 'npx', ['vite', 'build', '--logLevel', 'warn']);
// In this process, so that whoever ends it ends the server and not only its parent.
const { tsImport } = await import('tsx/esm/api');
await tsImport('../server/main.ts', import.meta.url);
if (process.env.npm_lifecycle_event) endWithParent();

/** Told to end, npm ends its shell, which tells nobody. */
function endWithParent() {
  const parent = process.ppid;
  const look = () => process.ppid !== parent && process.kill(process.pid, 'SIGTERM');
  setInterval(look, 200).unref();
}
