// What the database is told, and what it answers.

export type Value = string | number | boolean | null;
export type Row = Readonly<Record<string, unknown>>;

export interface Statement {
  readonly sql: string;
  readonly args?: readonly Value[];
}

export interface Outcome {
  /** What the statement returns. */
  readonly rows: readonly Row[];
  /** Rows that were written. */
  readonly changed: number;
}
