// The farm server: named farms with revisions, and gifts between them.
import type { ReadBearer } from '../cloud/tokens';
import type { Route } from '../http';
import type { Database } from '../store/database';

export function farmRoutes(_database: Database, _readBearer: ReadBearer): readonly Route[] {
  return [];
}
