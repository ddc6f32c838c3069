// The key that signs the tokens: made at the first start, and the same ever after.
import { randomBytes } from 'node:crypto';
import { link, open, readFile, rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { Database } from '../store/database';

const keyBytes = 32;
const fileName = 'signing.key';

/**
 * It lies in the server's own folder, where only its owner can read it. Servers without a folder of their own for it
 * share the database's, so that each accepts the tokens of all.
 */
export async function signingKey(database: Database, folder: string | undefined): Promise<Buffer> {
  const text = folder === undefined ? await sharedKey(database) : await keyInFolder(folder);
  const key = Buffer.from(text.trim(), 'hex');
  if (key.length < keyBytes) {
    throw new Error(
      `The key of the players' accounts is damaged: restore ${fileName}, or remove it and all sign in anew.`,
    );
  }
  return key;
}

const newKey = (): string => randomBytes(keyBytes).toString('hex');

async function sharedKey(database: Database): Promise<string> {
  await database.write({ sql: 'INSERT OR IGNORE INTO signing_key VALUES (1, ?)', args: [newKey()] });
  const [row] = await database.read('SELECT key FROM signing_key');
  return String(row?.key);
}

async function keyInFolder(folder: string): Promise<string> {
  const path = join(folder, fileName);
  const stored = await readIfThere(path);
  if (stored !== undefined) return stored;

  // Written whole under another name first: of several servers that start at once, one names the key for all.
  const draft = `${path}.${randomBytes(6).toString('hex')}`;
  const file = await open(draft, 'wx', 0o600);
  try {
    await file.writeFile(newKey());
    await file.sync();
    await link(draft, path);
  } catch (error) {
    if (!isCode(error, 'EEXIST')) throw error;
  } finally {
    await file.close();
    await rm(draft, { force: true });
  }
  return readFile(path, 'utf8');
}

async function readIfThere(path: string): Promise<string | undefined> {
  try {
    return await readFile(path, 'utf8');
  } catch (error) {
    if (isCode(error, 'ENOENT')) return undefined;
    throw error;
  }
}

function isCode(error: unknown, code: string): boolean {
  return error instanceof Error && 'code' in error && error.code === code;
}
