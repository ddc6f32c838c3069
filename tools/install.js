// Installs what the project's commands need and the machine lacks: the npm packages, and a browser for the tests.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectFolder, run } from './run.js';

const stamp = join(projectFolder, 'node_modules', '.installed-lock');

/** Installs the packages of the lock file, unless exactly these are installed already. */
export function installPackages() {
  const lock = createHash('sha256')
    .update(readFileSync(join(projectFolder, 'package-lock.json')))
    .digest('hex');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return;
  console.log('Installing packages…');
  if (!run('npm', ['ci', '--no-audit', '--no-fund'])) {
    console.error('\nThe packages could not be installed: is the npm registry reachable?');
    process.exit(1);
  }
  writeFileSync(stamp, lock);
}

/** Finds a browser for the tests, or installs one: Debian's where apt can, else Playwright's own. */
export async function installBrowser() {
  const { findBrowser } = await import('./browser.js');
  if (findBrowser()) return;
  console.log('Installing a browser for the tests…');
  const isRoot = process.getuid?.() === 0;
  const aptWorked =
    isRoot && run('apt-get', ['update']) && run('apt-get', ['install', '-y', '--no-install-recommends', 'chromium']);
  if (!aptWorked) run('npx', ['playwright-core', 'install', 'chromium']);
  if (findBrowser()) return;
  console.error(
    '\nNo browser could be installed. Install Chromium by hand, or name one in the setting CHROMIUM, and try again.',
  );
  process.exit(1);
}
