// Looks at a database's file. It does so in a thread of its own, because the library lets go of a file only when all that has
// read it is swept away, at the latest with its thread.
import { parentPort, workerData } from 'node:worker_threads';
import Sqlite from 'libsql';

const { address, patience } = workerData;
try {
  const file = new Sqlite(address, { timeout: patience });
  const [found, mark] = ['quick_check(1)', 'user_version'].map(
    question => file.prepare(`PRAGMA ${question}`).raw().all([])[0],
  );
  parentPort?.postMessage({ found: String(found), mark: Number(mark) });
} catch (error) {
  const code = error instanceof Sqlite.SqliteError ? error.code : 'SQLITE_CANTOPEN';
  parentPort?.postMessage({ code: code.split('_', 2).join('_') });
}
