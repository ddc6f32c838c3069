// Running other programs from the project's own commands, with their output shown as it comes.
import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';

export const projectFolder = fileURLToPath(new URL('..', import.meta.url));

/**
 * Runs a program in the project's folder and gives whether it succeeded.
 * @param {string} program
 * @param {string[]} words
 * @param {NodeJS.ProcessEnv} [settings] laid over the environment
 * @returns {boolean}
 */
export function run(program, words, settings = {}) {
  const result = spawnSync(program, words, {
    cwd: projectFolder,
    stdio: 'inherit',
    env: { ...process.env, ...settings },
    // npm and npx are scripts on Windows, which only a shell starts.
    shell: process.platform === 'win32',
  });
  return result.status === 0;
}

/**
 * Runs a program and ends this one, with a message, when it fails.
 * @param {string} what what the reader is told has failed
 * @param {string} program
 * @param {string[]} words
 * @param {NodeJS.ProcessEnv} [settings]
 */
export function runOrStop(what, program, words, settings) {
  if (run(program, words, settings)) return;
  console.error(`\n${what} failed.`);
  process.exit(1);
}
