// Writes what the scripts make.

import { mkdirSync, writeFileSync } from 'node:fs';

/** The path begins at the project's folder; folders that are not there yet are made. */
export function writeFile(path: string, content: string | Uint8Array): void {
  const file = new URL(`../${path}`, import.meta.url);
  mkdirSync(new URL('.', file), { recursive: true });
  writeFileSync(file, content);
}
