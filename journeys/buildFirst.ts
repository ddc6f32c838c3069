// Before the journeys: builds the game anew, so that they play the code as it stands. `npm test` has done it already.
import { runOrStop } from '../tools/run.js';

export default function buildFirst(): void {
  if (process.env.BUILT) return;
  // The test runner has named its own surroundings here, and the build would follow them.
  runOrStop('The build', 'npx', ['vite', 'build', '--logLevel', 'warn'], { NODE_ENV: 'production' });
}
