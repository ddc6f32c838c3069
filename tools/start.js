// npm start: installs what is missing, builds the game and serves it.
import { installPackages } from './install.js';
import { runOrStop } from './run.js';

installPackages();
runOrStop('The build', 'npx', ['vite', 'build', '--logLevel', 'warn']);
runOrStop('The server', 'npx', ['tsx', 'server/main.ts']);
