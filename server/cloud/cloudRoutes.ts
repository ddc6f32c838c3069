// Accounts and documents, answered as the players' cloud would.
import type { Route } from '../http';
import type { Database } from '../store/database';
import type { ReadBearer } from './tokens';

export interface Cloud {
  readonly routes: readonly Route[];
  readonly readBearer: ReadBearer;
}

/** `folder` keeps the key that signs the tokens. */
export async function openCloud(_database: Database, _folder: string): Promise<Cloud> {
  return { routes: [], readBearer: () => undefined };
}
