// The tables of accounts and of the documents that belong to them.

export const cloudTables: readonly string[] = [];
