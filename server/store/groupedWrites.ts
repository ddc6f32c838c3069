// Writes that wait at the same time share one transaction, and so one wait for the disk.
import { LibsqlError } from '@libsql/client';
import type { Outcome, Statement } from './statements';

interface WaitingWrite {
  readonly statements: readonly Statement[];
  readonly resolve: (outcomes: readonly Outcome[]) => void;
  readonly reject: (error: unknown) => void;
}

/** Carries out all of the statements or none; on disk when it resolves. */
export type Commit = (statements: readonly Statement[]) => Promise<readonly Outcome[]>;

export interface GroupedWrites {
  write(statements: readonly Statement[]): Promise<readonly Outcome[]>;
  /** Resolves when nothing waits any more. */
  finish(): Promise<void>;
}

export function groupWrites(commit: Commit): GroupedWrites {
  const waiting: WaitingWrite[] = [];
  let working: Promise<void> | undefined;

  async function work(): Promise<void> {
    while (waiting.length > 0) {
      // Requests that came in the meantime are read first, and join.
      await new Promise(setImmediate);
      await commitGroup(waiting.splice(0), commit);
    }
    working = undefined;
  }

  return {
    write(statements) {
      return new Promise((resolve, reject) => {
        waiting.push({ statements, resolve, reject });
        working ??= work();
      });
    },
    finish: async () => working,
  };
}

async function commitGroup(group: readonly WaitingWrite[], commit: Commit): Promise<void> {
  try {
    const outcomes = await commit(group.flatMap(({ statements }) => statements));
    let first = 0;
    for (const { statements, resolve } of group) {
      resolve(outcomes.slice(first, first + statements.length));
      first += statements.length;
    }
  } catch (error) {
    // One that the database refuses must not take the others with it.
    if (group.length > 1 && isRefusal(error)) for (const write of group) await commitGroup([write], commit);
    else for (const { reject } of group) reject(error);
  }
}

/**
 * The database said no, or was given a number that it can't keep: nothing of the group is written. After a lost connection
 * nobody knows, so nothing is sent twice.
 */
function isRefusal(error: unknown): boolean {
  return error instanceof RangeError || (error instanceof LibsqlError && error.code.startsWith('SQLITE_'));
}
