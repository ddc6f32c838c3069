// What a farm asks its neighbours for.
import { openAccountPanel } from '../account/accountPanel';
import { resourceIcons } from '../core/catalog/goods';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState, type Wish } from '../core/save/state';
import { element, setHtmlIfChanged } from '../front/hud';
import { showToast } from '../front/messages';
import { type GiftResource, giftIcon, isGiftResource, whole } from './giftRules';
import { viewer } from './viewer';

/** How much one can ask for. */
const requests: readonly (readonly [resource: GiftResource, n: number])[] = [
  ['madeira', 30],
  ['pedra', 30],
  ['tabua', 20],
  ['tijolo', 20],
  ['ferro', 10],
];

/** Draws the own farm's wish, or what it could wish for. Only who is signed in has visitors that see it. */
export function renderWishBox(): void {
  const { wish } = farmState;
  const isShown = session.cloudUser && !session.visitId;
  setHtmlIfChanged(element('wishBox'), isShown ? (wish ? wishMarkup(wish) : requestMarkup) : '');
}

const requestMarkup = `<b>🙋 Pedir ajuda aos amigos:</b><div class="wishes">${requests
  .map(
    ([r, n]) =>
      `<button class="wbtn" data-wr="${r}" data-wn="${n}"><i class="emo">${resourceIcons[r]}</i>${n}</button>`,
  )
  .join('')}</div>`;

function wishMarkup({ r, n, got }: Wish): string {
  const part = Math.min(100, Math.round((100 * whole(got)) / Math.max(1, whole(n))));
  return `<div class="wishc">
    <p>🙋 Você pediu <b>${giftIcon(r)} ${whole(n)}</b> · já chegaram <b>${whole(got)}</b></p>
    <button id="wishX" class="wbtn mini">Cancelar</button>
    <div class="got"><i style="width: ${part}%"></i></div>
  </div>`;
}

export function onWishClick({ id, dataset: { wr, wn } }: HTMLElement): void {
  if (!viewer()) {
    openAccountPanel();
    return;
  }
  if (id === 'wishX') delete farmState.wish;
  else if (isGiftResource(wr)) {
    farmState.wish = { r: wr, n: Number(wn), got: 0 };
    showToast('🙋 Pedido feito! Quem visitar sua fazenda vê e pode ajudar');
  }
  renderWishBox();
  // At once, also to where visitors see it.
  saveFarm(true);
}
