// What the database is told, and what it answers.
import type { InValue, Row } from '@libsql/client';

export interface Statement {
  readonly sql: string;
  readonly args?: readonly InValue[];
}

export interface Outcome {
  /** What the statement returns. */
  readonly rows: readonly Row[];
  /** Rows that were written. */
  readonly changed: number;
}
