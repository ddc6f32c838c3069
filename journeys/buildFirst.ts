// Before the journeys: builds both games anew, so that they play the code as it stands.
import { runOrStop } from '../tools/run.js';

/** Where the second game's build stands. */
export const farolBuild = '.cache/farol';

// The test runner has named its own surroundings here, and the build would follow them.
const production = { NODE_ENV: 'production' };

export default function buildFirst(): void {
  // `npm test` has built the first game already.
  if (!process.env.BUILT) runOrStop('The build', 'npx', ['vite', 'build', '--logLevel', 'warn'], production);
  const words = ['vite', 'build', '--outDir', farolBuild, '--logLevel', 'warn'];
  runOrStop("The second game's build", 'npx', words, { ...production, GAME: 'farol' });
}
