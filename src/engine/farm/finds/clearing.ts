// Haunted places are cleared by helpers and by the farmer himself; under them lies a treasure.
import { addMaterials } from '../core/catalog/prices';
import { type FarmHelper, helpers } from '../core/crew/helpers';
import type { TaskOf } from '../core/crew/tasks';
import { reaches, workAt } from '../core/crew/walkToWork';
import { particleBurst } from '../core/effects';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound, playSoundNear } from '../core/sound';
import { formatNumber } from '../front/format';
import { earnCoins } from '../front/gains';
import { togglePanel } from '../front/hud';
import { showToast } from '../front/messages';
import { popText } from '../front/pops';
import { inHouse } from '../house/inside';
import { showTreasure } from './chestLooks';
import { type HauntedPlace, hauntedPlaces } from './hauntList';
import { hiddenMaterials, treasureCoins } from './hauntRules';
import { removeHaunt } from './haunts';

/**
 * Distance from the middle of the place within which the farmer counts as one worker.
 */
const playerReach = 3.2;
const secondsBetweenSigns = 2.5;

/** One frame of a helper's work there. */
export function clearPlace(helper: FarmHelper, task: TaskOf<'clearPlace'>, dt: number): boolean {
  // The job can end while a helper is still on his way: finished, or called off for lack of coins.
  // False then says that there is nothing left to do here, while true keeps him on the task,
  // walking or working.
  const place = hauntedPlaces.get(task.id);
  if (!place?.job) return false;
  if (!reaches(helper, task.x, task.z, dt)) return true;
  workAt(helper, place.x, place.z);
  // Set only after he has arrived, because workersAt leaves out helpers who are still walking.
  task.there = true;
  return true;
}

/**
 * Moves the jobs on by one frame. During a visit they stand still, with the time left unchanged.
 */
export function tickClearJobs(dt: number): void {
  if (session.visitId) return;
  for (const place of hauntedPlaces.values()) {
    // The list has changed: the others go on in the next frame.
    if (place.job && advance(place, place.job, dt)) return;
  }
}

/** True when the place is cleared. */
function advance(place: HauntedPlace, job: NonNullable<HauntedPlace['job']>, dt: number): boolean {
  // Without workers the job waits: neither the work nor the time to the next sign runs on.
  const workers = workersAt(place);
  if (workers === 0) return false;
  const { x, z } = place;
  // The time left is counted for one worker, so 30 seconds of work take three workers 10 seconds.
  job.left -= dt * workers;
  job.untilSign -= dt;
  // A new job starts with untilSign at 0, so the first sign shows in the first frame of work. The
  // sign tells the time at the present crew: 20 left with 3 workers reads 7s.
  if (job.untilSign <= 0 && job.left > 0) {
    job.untilSign = secondsBetweenSigns;
    popText(x, 2.6, z, `🧹 ${Math.ceil(job.left / workers)}s`, '#ffffff');
    playSoundNear('chop', x, z, 0.1);
    particleBurst(x, z, '#b8a894', 5);
  }
  if (job.left > 0) return false;
  // The price is taken only at the end, so the coins may have been spent meanwhile. The job is
  // then dropped but the place stays, and clearing can be ordered again from the start.
  if (farmState.coins < job.cost) {
    place.job = null;
    showToast('🪙 Faltou dinheiro para terminar a limpeza');
    return false;
  }
  finish(place, job.cost);
  return true;
}

/**
 * The farmer counts by standing near and outside the house; helpers count by their task, whose id
 * is the spot.
 */
function workersAt(place: HauntedPlace): number {
  let count = !inHouse && distance(place, farmPlayer.o.position) < playerReach ? 1 : 0;
  for (const { task } of helpers) if (task?.type === 'clearPlace' && task.there && task.id === place.spot) count++;
  return count;
}

/** The price is paid and the treasure is the farm's at once; then it is seen. */
function finish(place: HauntedPlace, cost: number): void {
  const { x, z } = place;
  // Drawn once and kept, so that the coins paid out and the number in the message agree.
  const coins = treasureCoins(cost);
  farmState.coins -= cost;
  earnCoins(coins);
  addMaterials(hiddenMaterials);
  removeHaunt(place);
  // Saved after the coins, the materials and the cleared mark have all changed, so the save holds
  // them together. The callback below only shows messages.
  saveFarm();
  togglePanel('hauntp', false);
  particleBurst(x, z, '#ffe680', 20);
  playSound('magic');
  showTreasure(x, z, coins, () => {
    showToast(`🧰 Tesouro escondido! +${formatNumber(coins)} 🪙 e materiais`, 'gain');
    showToast('🧹 Lugar limpo: a marcação está livre');
  });
}
