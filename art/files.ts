// Writes what the scripts make, and leaves alone what already holds the same.

import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { holdsTheSame } from './sameContent';

/** The path begins at the project's folder; folders that are not there yet are made. */
export function writeFile(path: string, content: string | Uint8Array): void {
  const file = new URL(`../${path}`, import.meta.url);
  const made = Buffer.from(content);
  if (existsSync(file) && holdsTheSame(readFileSync(file), made)) return;
  mkdirSync(new URL('.', file), { recursive: true });
  writeFileSync(file, made);
}
