// The tables of the farm server: named farms, and the gifts on their way to them.

export const farmTables: readonly string[] = [
  // What the list shows has columns of its own, in front of the long save, so that no list reads any. The save is kept as
  // it was sent; its part `state` is the farm.
  `CREATE TABLE farms (
    id TEXT PRIMARY KEY,
    rev INTEGER NOT NULL,
    browser TEXT NOT NULL,
    owner TEXT NOT NULL,
    updated INTEGER NOT NULL,
    name TEXT NOT NULL,
    coins INTEGER NOT NULL,
    zones INTEGER NOT NULL,
    helpers INTEGER NOT NULL,
    partial INTEGER NOT NULL,
    wish TEXT,
    save TEXT NOT NULL
  )`,
  'CREATE INDEX farms_by_update ON farms (updated)',
  'CREATE INDEX farms_by_browser ON farms (browser)',
  "CREATE INDEX claimed_farms ON farms (owner) WHERE owner <> ''",
  // A gift that was given out stays until its day is over: it is what refuses a second one.
  `CREATE TABLE gifts (
    farm TEXT NOT NULL,
    giver TEXT NOT NULL,
    day TEXT NOT NULL,
    name TEXT NOT NULL,
    res TEXT,
    n INTEGER NOT NULL,
    sending INTEGER NOT NULL DEFAULT 0,
    given INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (farm, giver, day)
  )`,
];

/** One row, which is written anew to see whether anything can be. */
export const healthTable = 'CREATE TABLE health (id INTEGER PRIMARY KEY, filling BLOB NOT NULL)';
