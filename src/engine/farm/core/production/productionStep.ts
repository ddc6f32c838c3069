// What every producer does in a frame, and the bubble, bar and ring that tell of it.
import { isCrewFighting } from '../../defence/activeHorde';
import { showToast } from '../../front/messages';
import { movingParts } from '../../world/models/baking';
import { playing } from '../clock';
import { isOpen } from '../openings';
import { farmPlayer } from '../player';
import { session } from '../save/session';
import { farmState } from '../save/state';
import { rotBed, updateCropLook } from './beds';
import { clearRings, drawRings, showRing } from './goldRings';
import { powerGrid } from './power';
import { hideLabels, showBeds, showDamage, showNeeds, showProgress, showReady } from './producerLabels';
import { fillSafe, freshFor, growBed, isProducerReady, needsInput } from './producerRules';
import { type Factory, isDamaged, type Producer, producers } from './producers';

export function tickProducers(dt: number): void {
  clearRings();
  for (const producer of producers) {
    if (isDamaged(producer)) {
      showDamage(producer);
      continue;
    }
    advance(producer, dt);
    if (producer.off) {
      if (!producer.labelsHidden) hideLabels(producer);
      producer.labelsHidden = true;
    } else {
      producer.labelsHidden = false;
      showState(producer, dt);
    }
  }
  drawRings();
}

function advance(producer: Producer, dt: number): void {
  switch (producer.kind) {
    case 'bed':
      // Nobody may harvest on a stranger's farm, so nothing rots before his eyes.
      if (session.visitId && isProducerReady(producer)) return;
      if (growBed(producer, dt)) rotBed(producer);
      else if (producer.wet) updateCropLook(producer);
      if (producer.ripeSeconds > freshFor(producer) / 2) warnOfRot();
      return;
    case 'cofre':
      fillSafe(producer, dt, powerGrid.plazaBonus);
      return;
    case 'proc':
      if (producer.running) producer.t = Math.min(producer.cycle, producer.t + dt * powerGrid.factorySpeed);
      return;
    default:
      producer.t = Math.min(producer.cycle, producer.t + dt);
  }
}

/** Once a farm, and in time. */
function warnOfRot(): void {
  if (farmState.seenHow?.estraga || !playing || session.visitId || isCrewFighting()) return;
  farmState.seenHow = { ...farmState.seenHow, estraga: 1 };
  showToast('🍂 Colha logo o que está maduro: depois de um tempo estraga');
}

function showState(producer: Producer, dt: number): void {
  if (producer.kind === 'bed') {
    // The first bed speaks for its group.
    if (producer.lead) showBeds(producer);
    return;
  }
  if (isTooEarly(producer)) return;
  const isReady = isProducerReady(producer);
  const isWaiting = producer.kind === 'proc' && !producer.running;
  if (!session.visitId && callsFarmer(producer)) showRing(producer.ax, producer.az);
  if (!isWaiting) movingParts(producer.obj).blade?.rotateX(dt);

  if (isWaiting) showNeeds(producer);
  else if (isReady) showReady(producer);
  else showProgress(producer);
}

/** A newcomer isn't told yet that his house makes coins. */
function isTooEarly({ kind }: Producer): boolean {
  return kind === 'cofre' && !session.visitId && !isOpen('safes');
}

/** Whether a ring lies before it: it has something for the farmer, or he for it. */
export function callsFarmer(producer: Producer): boolean {
  if (session.visitId || producer.kind === 'bed' || producer.kind === 'cow' || isDamaged(producer)) return false;
  if (isTooEarly(producer)) return false;
  return isProducerReady(producer) || (producer.kind === 'proc' && bringsInput(producer));
}

/** Whether the farmer carries something that the factory lacks. */
function bringsInput(factory: Factory): boolean {
  for (const { g } of farmPlayer.bag) if (needsInput(factory, g)) return true;
  return false;
}
