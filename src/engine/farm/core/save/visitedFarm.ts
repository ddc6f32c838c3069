// Fetches somebody else's farm for a visit.
import { isRecord } from '../../../base/records';
import { neighbourName, shownName } from '../../neighbours/farmNames';
import { type FarmCloud, farmSources, type StoredFarm } from './farmSources';
import { boundFarm } from './foreignFarm';
import { session } from './session';
import { farmState } from './state';
import { within } from './within';

/** The farm in which everything stands that one can build. */
export const showcaseId = 'robos';

const cloudPrefix = 'c:';
const startLimitMs = 5000;
const readLimitMs = 8000;

/** What the visited farm is called, as a text; the showcase has its name from the game. */
export function visitedName(): string {
  const name = farmState.farmName ?? '';
  const { visitId } = session;
  return visitId === showcaseId || !visitId ? name : neighbourName(visitId, name);
}

/** Nothing when it can't be had, or can't be built: the visitor then sees a new farm. */
export async function findVisitedFarm(id: string): Promise<StoredFarm | undefined> {
  if (id === showcaseId) return readShowcase();
  const farm = await (id.startsWith(cloudPrefix) ? readPublicFarm(id.slice(cloudPrefix.length)) : readServerFarm(id));
  const state = boundFarm(farm?.state);
  return state && { name: shownName(farm?.name, shownName(id, 'Fazenda')), state };
}

async function readShowcase(): Promise<StoredFarm | undefined> {
  try {
    const showcase = await farmSources.loadShowcase?.();
    if (!isRecord(showcase) || !isRecord(showcase.state)) throw new Error('no farm');
    // Nobody was away from it.
    return { name: shownName(showcase.name), state: { ...showcase.state, t: Date.now() } };
  } catch (error) {
    console.warn('vitrine dos robôs', error);
    return undefined;
  }
}

async function readServerFarm(id: string): Promise<StoredFarm | undefined> {
  const answer = await farmSources.server.read(id);
  return answer.kind === 'farm' ? answer.farm : undefined;
}

async function readPublicFarm(uid: string): Promise<StoredFarm | undefined> {
  const cloud = await within(startLimitMs, openCloud());
  return (cloud && (await within(readLimitMs, cloud.loadPublic(uid)))) || undefined;
}

async function openCloud(): Promise<FarmCloud | undefined> {
  const cloud = await farmSources.loadCloud?.();
  return (await cloud?.startCloud(() => {})) ? cloud : undefined;
}
