// Copies all farms, gifts and accounts out of the server's database, also while it runs: `npx tsx tools/copyFarms.ts copy.db`.
import { closeSync, openSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { dataFolder } from '../server/dataFolder';
import { SqliteFile } from '../server/store/sqliteFile';

const [copy] = process.argv.slice(2);
if (!copy) throw new Error('Which file shall it write?');
const farms = new SqliteFile(`${pathToFileURL(join(dataFolder, 'farms.db')).href}?mode=ro`);
// Players' addresses are in there. What lies there already stays.
closeSync(openSync(copy, 'wx', 0o600));
try {
  farms.run({ sql: 'VACUUM INTO ?', args: [copy] });
  // It has no part in the log that a crash may leave where it is put back.
  new SqliteFile(copy).run({ sql: 'PRAGMA user_version = 0' });
} catch (error) {
  rmSync(copy);
  throw error;
} finally {
  farms.close();
}
