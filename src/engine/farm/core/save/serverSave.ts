// Keeps the farm server's copy of the farm up to date, and gives way to a copy that has come further.
import { pageStorage } from '../../../base/storage';
import { showToast } from '../../front/messages';
import { frameClock, playing } from '../clock';
import { leaveTabNote } from '../tabNotes';
import { adoptState } from './adoptState';
import { giveFarmId } from './farmIds';
import { farmName } from './farmName';
import { farmSources, type ServerWrite } from './farmSources';
import { contains, isNewerCopy } from './newerCopy';
import { pace } from './pace';
import { isAway } from './presence';
import { openPage, session } from './session';
import { farmState } from './state';

const usualPause = 8000;
/** A server that is away or refuses is asked less and less often, but at least so often. */
const longestPause = 60_000;
/** Time to read why the page loads anew. */
const newerCopyMs = 1500;
const arrivalSeconds = 20;

let failures = 0;
const isDue = pace(() => Math.min(usualPause * 2 ** failures, longestPause));

let underWay = 0;
let hasNewId = false;

/**
 * Sends the farm; true when the server keeps it. Does nothing more often than every 8 seconds, unless `immediate`. With
 * `force` it replaces whatever copy the server has.
 */
export async function pushServerFarm(immediate: boolean, force = false): Promise<boolean> {
  const { serverFarmId: id, farmOwnerEmail } = session;
  if (!id || session.saveBlocked || session.serverSaveOff || session.leaving) return false;
  if ((!immediate && underWay > 0) || !isDue(immediate)) return false;

  // Those that are under way each make a revision.
  const base = session.serverRev + underWay;
  underWay++;
  const owner = farmOwnerEmail || undefined;
  const answer = await farmSources.server.write(id, { name: farmName(), owner, base, force, state: farmState });
  underWay--;
  failures = answer.kind === 'silent' || answer.kind === 'refused' ? failures + 1 : 0;
  // The farm has gone on under another id, or the page on its way, since.
  if (session.serverFarmId !== id || session.saveBlocked || session.leaving) return answer.kind === 'stored';
  session.serverFarmLoaded = answer.kind !== 'silent';
  session.serverFails = failures > 0;
  if (answer.kind === 'conflict') return settleConflict(answer, base, force);
  if (answer.kind === 'foreign') return goOnElsewhere();
  if (answer.kind !== 'stored') return false;
  // An answer may come after that of a later write.
  session.serverRev = Math.max(session.serverRev, answer.rev);
  return true;
}

type Conflict = Extract<ServerWrite, { kind: 'conflict' }>;

async function settleConflict({ state, rev }: Conflict, base: number, force: boolean): Promise<boolean> {
  const stored = adoptState(state);
  // Behind the start screen nobody plays: the page that plays settles it.
  if (!stored || !playing) return false;
  if (contains(farmState, stored)) {
    // The server's copy is this farm some moments ago. Its answer got lost, or a later write was faster.
    if (underWay > 0) return false;
    session.serverRev = rev;
    return rev !== base && pushServerFarm(true);
  }
  if (!force && !isNewerCopy(stored, farmState)) {
    session.serverRev = rev;
    return pushServerFarm(true, true);
  }
  pageStorage.setItem(session.localSaveKey, JSON.stringify(state));
  giveWay('🔄 Esta fazenda avançou em outro aparelho: carregando a versão mais nova…');
  return false;
}

/**
 * The server takes this browser for another one, which may not write the farm. So the farm goes on under a new id; but where
 * the server never knows the browser again, or the player's account keeps the farm, it is left at that.
 */
async function goOnElsewhere(): Promise<boolean> {
  if (hasNewId || session.serverRev > 0 || session.accountSaveKey) {
    session.serverSaveOff = true;
    return false;
  }
  hasNewId = true;
  giveFarmId(farmName());
  return pushServerFarm(true);
}

/** A newer copy was found elsewhere: nothing of this page is saved any more, and the page soon loads that copy. */
export function giveWay(reason: string): void {
  session.saveBlocked = true;
  showToast(reason);
  // Who has only just come from the other device plays on.
  if (frameClock.time < arrivalSeconds && !isAway()) leaveTabNote('autoplay');
  setTimeout(openPage, newerCopyMs);
}
