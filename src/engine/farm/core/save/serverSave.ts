// Keeps the farm server's copy of the farm up to date, and gives way to a copy that has come further.
import { pageStorage } from '../../../base/storage';
import { showToast } from '../../front/messages';
import { adoptState, farmScore } from './adoptState';
import { farmSources } from './farmSources';
import { pace } from './pace';
import { openPage, session } from './session';
import { farmState } from './state';

const isDue = pace(8000);
/** Time to read why the page loads anew. */
const newerCopyMs = 1500;

/**
 * Sends the farm; true when the server keeps it. Does nothing more often than every 8 seconds, unless `immediate`. With
 * `force` it replaces whatever copy the server has.
 */
export async function pushServerFarm(immediate: boolean, force = false): Promise<boolean> {
  const { serverFarmId: id, farmName: name, farmOwnerEmail } = session;
  if (!id || session.saveBlocked || session.serverSaveOff || session.leaving) return false;
  if (!isDue(immediate)) return false;

  const owner = farmOwnerEmail || undefined;
  const write = { name, owner, base: session.serverRev, force, state: farmState };
  const answer = await farmSources.server.write(id, write);
  session.serverFarmLoaded = answer.kind !== 'silent';
  if (answer.kind === 'stored') session.serverRev = answer.rev;
  if (answer.kind !== 'conflict') return answer.kind === 'stored';

  const stored = adoptState(answer.state);
  if (!stored) return false;
  if (!force && farmScore(farmState) > farmScore(stored)) {
    session.serverRev = answer.rev;
    return pushServerFarm(true, true);
  }
  if (!session.saveBlocked && !session.leaving) {
    pageStorage.setItem(session.localSaveKey, JSON.stringify(answer.state));
    giveWay('🔄 Esta fazenda avançou em outro aparelho: carregando a versão mais nova…');
  }
  return false;
}

/** A newer copy was found elsewhere: nothing of this page is saved any more, and the page soon loads that copy. */
export function giveWay(reason: string): void {
  session.saveBlocked = true;
  showToast(reason);
  setTimeout(openPage, newerCopyMs);
}
