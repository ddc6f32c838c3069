// Those who were hired arrive, by the clock on the wall.
import { setHtmlIfChanged } from '../../front/hud';
import { addLabel, hideLabel, pinLabel } from '../../front/labels';
import { showToast } from '../../front/messages';
import { refreshPads } from '../building/pads';
import { particleBurst } from '../effects';
import { hirePadPos } from '../ground/places';
import { reportAchievement } from '../report';
import { saveFarm } from '../save/saveFarm';
import { farmState } from '../save/state';
import { addHelper, helpers } from './helpers';

let hireBubble: HTMLElement | undefined;

/** Lets one helper in whose time has come, and tells how long the next one takes. */
export function arriveHiredHelpers(): void {
  const { hireQ = [] } = farmState;
  const [next] = hireQ;
  if (next !== undefined && Date.now() >= next) {
    hireQ.shift();
    welcome();
  }
  showWaiting(hireQ);
}

function welcome(): void {
  farmState.helpers++;
  reportAchievement('pmr_helpers', farmState.helpers, 'max');
  addHelper();
  const newcomer = helpers.at(-1);
  if (newcomer) particleBurst(newcomer.o.position.x, newcomer.o.position.z, '#7ab8ff', 20);
  showToast('👷 Um ajudante novo saiu de casa e foi trabalhar');
  refreshPads();
  saveFarm();
}

function showWaiting(queue: readonly number[]): void {
  hireBubble ??= addLabel('vsay');
  const text = arrivalText(queue);
  if (!text) {
    hideLabel(hireBubble);
    return;
  }
  setHtmlIfChanged(hireBubble, text);
  pinLabel(hirePadPos.x, 2.6, hirePadPos.z, hireBubble);
}

/** When the next helper comes, and how many after him; nothing when nobody is on his way. */
export function arrivalText(queue: readonly number[] = farmState.hireQ ?? []): string {
  const [next] = queue;
  if (next === undefined) return '';
  const seconds = Math.max(0, Math.ceil((next - Date.now()) / 1000));
  return `👷 chegando em ${seconds}s${queue.length > 1 ? ` (+${queue.length - 1})` : ''}`;
}
