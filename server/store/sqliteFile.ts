// An SQLite file of our own, or one in memory. Each statement is prepared only once: to prepare it for every write takes as
// long as the write, and all would hold on to their long texts until they are swept away.
import { LibsqlError } from '@libsql/client';
import Sqlite from 'libsql';
import UnhurriedSqlite from 'libsql/promise';
import type { Outcome, Statement, Value } from './statements';

export class SqliteFile {
  private readonly file: Sqlite.Database;
  private readonly prepared = new Map<string, Sqlite.Statement>();

  /** `patience`: milliseconds to wait for another program that holds the file. */
  constructor(path: string, patience = 0) {
    this.file = new Sqlite(path, { timeout: patience });
  }

  run({ sql, args = [] }: Statement): Outcome {
    if (!this.file.open) throw new LibsqlError('the database is closed', 'CLIENT_CLOSED');
    try {
      const statement = this.prepare(sql);
      const values = args.map(toSql);
      if (!statement.reader) return { rows: [], changed: statement.run(values).changes };
      const rows = statement.all(values) as Outcome['rows'];
      return { rows, changed: rows.length };
    } catch (error) {
      throw readError(error);
    }
  }

  /** Carries out all of them or none; on disk when it resolves. Nothing else may be asked here until then. */
  async commit(statements: readonly Statement[]): Promise<readonly Outcome[]> {
    this.run({ sql: 'BEGIN IMMEDIATE' });
    try {
      const outcomes = statements.map(statement => this.run(statement));
      // The library's other half waits for the disk in a thread of its own, and the server goes on. It takes the same file,
      // though no page of its says so: a new version has to pass the tests.
      await UnhurriedSqlite.prototype.exec.call(this.file, 'COMMIT');
      return outcomes;
    } catch (error) {
      // After some failures the database has done so itself.
      if (this.file.inTransaction) this.run({ sql: 'ROLLBACK' });
      throw readError(error);
    }
  }

  close(): void {
    this.prepared.clear();
    if (this.file.open) this.file.close();
  }

  private prepare(sql: string): Sqlite.Statement {
    const known = this.prepared.get(sql);
    if (known) return known;
    const statement = this.file.prepare(sql);
    this.prepared.set(sql, statement);
    return statement;
  }
}

function toSql(value: Value): Exclude<Value, boolean> {
  if (typeof value === 'boolean') return Number(value);
  if (typeof value === 'number' && !Number.isFinite(value)) throw new RangeError(`the database can't keep ${value}`);
  return value;
}

/** The same errors as a database elsewhere gives: SQLITE_IOERR in place of SQLITE_IOERR_WRITE. */
function readError(error: unknown): unknown {
  if (!(error instanceof Sqlite.SqliteError)) return error;
  return new LibsqlError(error.message, error.code.split('_', 2).join('_'));
}
