// Documents as the database keeps them. What they hold is only read where a part of it changes.
import type { Database } from '../store/database';
import type { Row } from '../store/statements';
import type { Place } from './rules';
import { type Fields, textOf } from './values';

export interface StoredDocument {
  readonly path: string;
  /** JSON. */
  readonly fields: string;
  /** Both in microseconds since 1970. */
  readonly created: number;
  readonly updated: number;
}

export interface DocumentText {
  readonly fields: string;
  /** What the field of that name says: a whole farm, which is written far more often than it is read. */
  readonly data: string | null;
}

export function textOfFields(fields: Fields): DocumentText {
  const { data, ...others } = fields;
  const text = textOf(data);
  // The database ends a text at its first zero; as JSON it has none.
  return text === undefined || text.includes('\0')
    ? { fields: JSON.stringify(fields), data: null }
    : { fields: JSON.stringify(others), data: text };
}

/** Without the field `data` where it isn't to be `whole`. */
export async function readDocument(
  database: Database,
  path: string,
  whole = true,
): Promise<StoredDocument | undefined> {
  const [row] = await database.read(
    `SELECT path, fields, ${whole ? 'data' : 'NULL AS data'}, created, updated FROM documents WHERE path = ? AND taken = 0`,
    path,
  );
  return row && readRow(row);
}

export interface Listing {
  readonly folder: string;
  readonly by: 'rank' | 'path';
  readonly descending: boolean;
  readonly limit: number;
}

/** Without the field `data`: a few lists of whole farms would hold up everybody. */
export async function listDocuments(
  database: Database,
  { folder, by, descending, limit }: Listing,
): Promise<readonly StoredDocument[]> {
  const direction = descending ? 'DESC' : 'ASC';
  const rows = await database.read(
    `SELECT path, fields, created, updated FROM documents
      WHERE folder = ? AND taken = 0 AND ${by} IS NOT NULL
      ORDER BY ${by} ${direction}, path ${direction} LIMIT ?`,
    folder,
    limit,
  );
  return rows.map(readRow);
}

function readRow({ path, fields, data, created, updated }: Row): StoredDocument {
  return {
    path: String(path),
    fields: joinFields(String(fields), data),
    created: Number(created),
    updated: Number(updated),
  };
}

function joinFields(fields: string, data: unknown): string {
  if (typeof data !== 'string') return fields;
  return `{"data":{"stringValue":${JSON.stringify(data)}}${fields === '{}' ? '' : ','}${fields.slice(1)}`;
}

export interface DocumentWrite {
  readonly text: DocumentText;
  readonly rank: number | undefined;
  readonly condition: string;
  /** When the document that is changed was written, 0 when there was none; left out when that doesn't matter. */
  readonly after?: number;
}

/** When it was written, in microseconds; nothing when something that it depends on didn't hold. */
export async function writeDocument(
  database: Database,
  { path, folder, owner, writer, rule }: Place,
  { text, rank, condition, after }: DocumentWrite,
): Promise<number | undefined> {
  const replace = `UPDATE SET rank = excluded.rank, updated = max(excluded.updated, documents.updated + 1),
    fields = excluded.fields, data = excluded.data`;
  const [outcome] = await database.write({
    sql: `INSERT INTO documents (path, owner, writer, rank, folder, created, updated, fields, data)
      SELECT ?1, ?2, ?3, ?4, ?5, ?6, ?6, ?7, ?8
        WHERE EXISTS (SELECT 1 FROM accounts WHERE uid = ?3)
          AND (?9 IS NULL OR ?9 = coalesce((SELECT updated FROM documents WHERE path = ?1), 0))
          AND ${condition}
      ON CONFLICT (path) DO ${rule.once ? 'NOTHING' : replace}
      RETURNING updated`,
    args: [path, owner, writer, rank ?? null, folder, Date.now() * 1000, text.fields, text.data, after ?? null],
  });
  const row = outcome?.rows[0];
  return row && Number(row.updated);
}

/** Milliseconds. That a gift was taken is remembered longer than the day lasts on which it can be given. */
const ledgerLife = 2 * 86_400_000;

/** False when there was none. */
export async function deleteDocument(database: Database, { path, rule }: Place, after?: number): Promise<boolean> {
  const now = Date.now();
  const which = { sql: 'path = ?1 AND taken = 0 AND (?2 IS NULL OR updated = ?2)', args: [path, after ?? null] };
  const [outcome] = await (rule.once
    ? database.write(
        {
          sql: `UPDATE documents SET taken = 1, fields = '{}', updated = ?3 WHERE ${which.sql}`,
          args: [...which.args, now * 1000],
        },
        { sql: 'DELETE FROM documents WHERE taken = 1 AND updated < ?', args: [(now - ledgerLife) * 1000] },
      )
    : database.write({ sql: `DELETE FROM documents WHERE ${which.sql}`, args: which.args }));
  return (outcome?.changed ?? 0) > 0;
}
