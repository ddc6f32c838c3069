// Accounts and documents, answered as the players' cloud would.
import type { Route } from '../http';
import type { Database } from '../store/database';
import { accountRoutes } from './accountRoutes';
import { type FindBearer, hasAccount } from './accounts';
import { documentRoutes } from './documentRoutes';
import { signingKey } from './signingKey';
import { Tokens } from './tokens';

export interface Cloud {
  readonly routes: readonly Route[];
  readonly findBearer: FindBearer;
}

/** `folder` keeps the key that signs the tokens; without one the database does, for all servers that share it. */
export async function openCloud(database: Database, folder: string | undefined): Promise<Cloud> {
  const tokens = new Tokens(await signingKey(database, folder));
  return {
    routes: [...accountRoutes(database, tokens), ...documentRoutes(database, tokens.readBearer)],
    async findBearer(authorization) {
      const bearer = tokens.readBearer(authorization);
      return bearer && (await hasAccount(database, bearer)) ? bearer : undefined;
    },
  };
}
