// The players' accounts as the database keeps them.
import { randomBytes } from 'node:crypto';
import type { Database } from '../store/database';
import type { Row } from '../store/statements';
import type { HashedPassword } from './passwords';
import type { Bearer } from './tokens';

/** Whom the `Authorization` header proves: a signed-in player whose account is there. */
export type FindBearer = (authorization: string | undefined) => Promise<Bearer | undefined>;

export interface Account extends Bearer, HashedPassword {
  readonly name: string;
  /** Milliseconds since 1970. */
  readonly created: number;
}

/** Nothing when the e-mail has an account already. */
export async function createAccount(
  database: Database,
  email: string,
  { salt, password }: HashedPassword,
): Promise<Account | undefined> {
  const account: Account = {
    uid: randomBytes(14).toString('hex'),
    email,
    name: '',
    created: Date.now(),
    salt,
    password,
  };
  const [outcome] = await database.write({
    sql: `INSERT INTO accounts (uid, email, name, created, salt, password) VALUES (?, ?, ?, ?, ?, ?)
      ON CONFLICT DO NOTHING`,
    args: [account.uid, email, account.name, account.created, salt, password],
  });
  return outcome?.changed ? account : undefined;
}

export async function findAccount(
  database: Database,
  key: 'uid' | 'email',
  value: string,
): Promise<Account | undefined> {
  const [row] = await database.read(`SELECT * FROM accounts WHERE ${key} = ?`, value);
  return row && readAccount(row);
}

/** A token outlives its account where that was deleted, or where the database is an older one by now. */
export async function hasAccount(database: Database, { uid }: Bearer): Promise<boolean> {
  return (await database.read('SELECT 1 FROM accounts WHERE uid = ?', uid)).length > 0;
}

export async function nameAccount(database: Database, uid: string, name: string): Promise<Account | undefined> {
  const [outcome] = await database.write({
    sql: 'UPDATE accounts SET name = ? WHERE uid = ? RETURNING *',
    args: [name, uid],
  });
  const row = outcome?.rows[0];
  return row && readAccount(row);
}

/**
 * With all that is its own, and what it has asked of others. Gifts on their way still arrive, and a farm that it had
 * claimed stays with the browser that plays it.
 */
export async function deleteAccount(database: Database, { uid, email }: Bearer): Promise<void> {
  await database.write(
    { sql: 'DELETE FROM accounts WHERE uid = ?', args: [uid] },
    { sql: 'DELETE FROM documents WHERE owner = ?', args: [uid] },
    { sql: "DELETE FROM documents WHERE writer = ? AND folder LIKE 'friends/%'", args: [uid] },
    { sql: "UPDATE farms SET owner = '' WHERE owner = ? AND owner <> ''", args: [email] },
  );
}

function readAccount({ uid, email, name, created, salt, password }: Row): Account {
  return {
    uid: String(uid),
    email: String(email),
    name: String(name),
    created: Number(created),
    salt: String(salt),
    password: String(password),
  };
}
