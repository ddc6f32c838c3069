// npm test: installs what is missing, then types, lint, build and every test. Words after it go to the test runner.
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { installBrowser, installPackages } from './install.js';
import { projectFolder, run, runOrStop } from './run.js';

const report = join(projectFolder, '.cache', 'tests.json');

installPackages();
await installBrowser();
runOrStop('The type check', 'npx', ['tsc', '--noEmit']);
runOrStop('The lint', 'npx', ['biome', 'check', '--error-on-warnings', '.']);
runOrStop('The build', 'npx', ['vite', 'build', '--logLevel', 'warn']);

mkdirSync(join(projectFolder, '.cache'), { recursive: true });
rmSync(report, { force: true });
const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`];
const passed = run('npx', ['vitest', 'run', ...reporters, ...process.argv.slice(2)], { BUILT: 'yes' });
const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'));
console.log(`\n${numPassedTests} passed, ${numFailedTests} failed`);
process.exit(passed ? 0 : 1);
