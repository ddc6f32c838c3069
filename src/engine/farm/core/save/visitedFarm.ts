// Fetches somebody else's farm for a visit.
import { isRecord, readText } from '../../../base/records';
import { farmSources, type StoredFarm } from './farmSources';

/** The farm in which everything stands that one can build. */
export const showcaseId = 'robos';

const cloudPrefix = 'c:';

/** Nothing when it can't be had: the visitor then sees a new farm. */
export async function findVisitedFarm(id: string): Promise<StoredFarm | undefined> {
  if (id === showcaseId) return readShowcase();
  if (id.startsWith(cloudPrefix)) return readPublicFarm(id.slice(cloudPrefix.length));
  const answer = await farmSources.server.read(id);
  return answer.kind === 'farm' ? answer.farm : undefined;
}

async function readShowcase(): Promise<StoredFarm | undefined> {
  try {
    const showcase = await farmSources.loadShowcase?.();
    if (!isRecord(showcase) || !isRecord(showcase.state)) throw new Error('no farm');
    // Nobody was away from it.
    return { name: readText(showcase.name) ?? '', state: { ...showcase.state, t: Date.now() } };
  } catch (error) {
    console.warn('vitrine dos robôs', error);
    return undefined;
  }
}

async function readPublicFarm(uid: string): Promise<StoredFarm | undefined> {
  try {
    const cloud = await farmSources.loadCloud?.();
    const started = await cloud?.startCloud(() => {});
    return (started && (await cloud?.loadPublic(uid))) || undefined;
  } catch {
    return undefined;
  }
}
