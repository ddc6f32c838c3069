// The tables of accounts and of the documents that belong to them.

export const cloudTables: readonly string[] = [
  `CREATE TABLE accounts (
    uid TEXT PRIMARY KEY,
    email TEXT NOT NULL UNIQUE,
    name TEXT NOT NULL,
    created INTEGER NOT NULL,
    salt TEXT NOT NULL,
    password TEXT NOT NULL
  )`,
  // `owner` is whose document it is, `writer` who wrote it: somebody else where players send each other something.
  // `rank` is the number by which its folder is ordered. `updated` is in microseconds and never the same twice.
  // The text in the field `data`, a whole farm, stands last and apart, so that lists needn't read it.
  `CREATE TABLE documents (
    path TEXT PRIMARY KEY,
    folder TEXT NOT NULL,
    owner TEXT NOT NULL,
    writer TEXT NOT NULL,
    rank REAL,
    created INTEGER NOT NULL,
    updated INTEGER NOT NULL,
    taken INTEGER NOT NULL DEFAULT 0,
    fields TEXT NOT NULL,
    data TEXT
  )`,
  'CREATE INDEX documents_by_rank ON documents (folder, rank)',
  'CREATE INDEX documents_by_path ON documents (folder, path)',
  'CREATE INDEX documents_by_owner ON documents (owner)',
  'CREATE INDEX documents_by_writer ON documents (writer)',
  'CREATE INDEX taken_documents ON documents (updated) WHERE taken = 1',
  // Only where several servers share the database; else the key lies in a file.
  'CREATE TABLE signing_key (id INTEGER PRIMARY KEY CHECK (id = 1), key TEXT NOT NULL)',
];
