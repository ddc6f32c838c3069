// The farm server: named farms with revisions, and gifts between them.
import { Attempts } from '../attempts';
import type { FindBearer } from '../cloud/accounts';
import { type Answer, type Ask, type Route, refuse } from '../http';
import { refuseOtherSites } from '../sameSite';
import type { Database } from '../store/database';
import { farmsPerNetwork, listFarms, readFarm, writeFarm } from './farms';
import { giftsPerNetwork, sendGift, takeGifts } from './gifts';
import { watchHealth } from './health';
import { KnownStates } from './knownStates';

/** Milliseconds. */
const day = 86_400_000;

type Action = (ask: Ask, farmId: string) => Promise<Answer>;

/** A place of the farm server, and perhaps one farm there. The ids of farms are made by the page. */
const address = /^(\/api\/[a-z]+)(?:\/([a-z0-9-]{1,80}))?$/;

export function farmRoutes(database: Database, findBearer: FindBearer): readonly Route[] {
  const states = new KnownStates(database);
  const writers = { findBearer, newFarms: new Attempts(farmsPerNetwork), states };
  const givers = { findBearer, gifts: new Attempts(giftsPerNetwork, day) };
  const actions = new Map<string, Action>([
    ['GET /api/health', watchHealth(database)],
    ['GET /api/farms', ask => listFarms(database, ask)],
    ['GET /api/farms/<id>', (ask, id) => readFarm(database, states, ask, id)],
  ]);
  /** These change something, so only our own page may ask for them. */
  const changes = new Map<string, Action>([
    ['PUT /api/farms/<id>', (ask, id) => writeFarm(database, writers, ask, id)],
    ['POST /api/gifts/<id>', (ask, id) => sendGift(database, givers, ask, id)],
    ['GET /api/gifts/<id>', (ask, id) => takeGifts(database, ask, id)],
  ]);

  async function answer(ask: Ask): Promise<Answer> {
    const [, place, farmId] = address.exec(ask.path) ?? [];
    const name = `${ask.method} ${place}${farmId === undefined ? '' : '/<id>'}`;
    const change = changes.get(name);
    if (change) refuseOtherSites(ask);
    const action = change ?? actions.get(name);
    return action ? action(ask, farmId ?? '') : refuse(404, 'nothing here');
  }

  return [ask => (ask.path.startsWith('/api/') ? answer(ask) : undefined)];
}
