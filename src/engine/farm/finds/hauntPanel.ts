// What the player can do with a haunted place: leave it to its ghost, or have it cleared.
import { callToWork } from '../core/crew/commands';
import { type FarmHelper, helpers, sideOf } from '../core/crew/helpers';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { formatNumber } from '../front/format';
import { closePanels, element, togglePanel } from '../front/hud';
import { showToast } from '../front/messages';
import { isOwned } from '../world/terrain/zones';
import { clearingTask, type HauntedPlace } from './hauntList';
import { clearingPrice, hauntNames } from './hauntRules';

const secondsOfWork = 30;

/** The place that the panel tells of. */
let shown: HauntedPlace | null = null;

export function openHaunt(place: HauntedPlace): void {
  if (session.visitId) return;
  shown = place;
  const isOwn = isOwned(place.zone);
  element('hauntT').textContent = hauntNames[place.kind];
  element('hauntP').textContent = isOwn
    ? 'Lugar abandonado. À noite aparece um fantasma 👻 e os visitantes vêm ver e pagam ingresso. Dá para deixar como está ou limpar: ajudantes ou você fazem o serviço, libera a marcação e pode ter um baú com tesouro escondido 🧰.'
    : 'Fica numa área que ainda não é sua. Compre a área para decidir o que fazer com ele.';
  const button = element('hauntClear');
  button.textContent = `🧹 Limpar (🪙 ${formatNumber(priceNow())})`;
  button.classList.toggle('green', farmState.coins >= priceNow());
  button.style.display = isOwn ? '' : 'none';
  closePanels();
  togglePanel('hauntp', true);
}

function priceNow(): number {
  return clearingPrice(farmState.zones.length);
}

/** It is paid when the work is done. */
export function clearHaunt(): void {
  if (!shown || session.visitId || !isOwned(shown.zone)) return;
  const cost = priceNow();
  if (farmState.coins < cost) {
    showToast(`🪙 Precisa de ${formatNumber(cost)}`);
    return;
  }
  togglePanel('hauntp', false);
  if (shown.job) return;
  shown.job = { left: secondsOfWork, cost, untilSign: 0 };
  showToast(
    helpers.length > 0
      ? '🧹 Ajudantes a caminho para limpar. Você também pode ajudar parando perto'
      : '🧹 Fique perto para limpar, ou contrate ajudantes',
  );
}

/** The player sends that helper there: to work, or to ask what is to be done. */
export function sendToClear(helper: FarmHelper, place: HauntedPlace): void {
  if (!place.job) {
    openHaunt(place);
    return;
  }
  callToWork(helper);
  helper.task = { ...clearingTask(place, sideOf(helpers.indexOf(helper))), manual: true };
  showToast('👷 🧹 vai limpar');
}
