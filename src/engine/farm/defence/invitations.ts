// Nobody attacks uninvited: the farm asks now and then, says what can be lost, and takes no for an answer.
import { playing } from '../core/clock';
import { isOpen } from '../core/openings';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { waits } from '../core/waits';
import { formatNumber } from '../front/format';
import { closePanels, element, isPanelOpen } from '../front/hud';
import { showToast } from '../front/messages';
import { anySheetOpen, openSheet } from '../front/sheets';
import { inHouse } from '../house/inside';
import { dayState } from '../world/sky/day';
import { activeHorde, type HordeKey, pendingHorde, setPendingHorde } from './activeHorde';
import { comesNow, countFoes, hordeKinds, invitedKind, kindInTurn } from './hordeKinds';
import { ownedShoals } from './seaHorde';
import { startHorde } from './startHorde';

const secondsBetweenLooks = 1;
const fewestBuilds = 2;

let untilLook = 0;
/** How often the player has asked for the next kind. */
let turn = 0;

/** The farm invites by itself when its time has come and nothing else waits for an answer. */
export function tickInvitations(dt: number): void {
  untilLook -= dt;
  if (untilLook > 0) return;
  untilLook = secondsBetweenLooks;
  const now = Date.now();
  if (!isOpen('hordes')) {
    // Who has just learned of them is left alone for a while.
    farmState.nextInvite = Math.max(farmState.nextInvite, now + waits.firstInvite);
    return;
  }
  if (farmState.hordeMute || now <= farmState.nextInvite || farmState.stats.builds < fewestBuilds) return;
  if (!playing || inHouse || anySheetOpen() || isPanelOpen()) return;
  // However the sheet is closed: the next one comes later.
  putOff();
  const hasOpenSea = ownedShoals().some(({ island }) => !island);
  askHorde(invitedKind(dayState.night, hasOpenSea), true);
}

/** The button of the hordes: who asks for one wants to be asked again. */
export function openHordes(): void {
  if (session.visitId || !isOpen('hordes')) return;
  closePanels();
  delete farmState.hordeMute;
  if (activeHorde) showToast('⚠️ Já tem uma horda acontecendo!');
  else if (pendingHorde) showToast(`${hordeKinds[pendingHorde].icon} Você já aceitou: ${whenTheyCome(pendingHorde)}`);
  else askHorde(nextHordeKind(), false);
}

export function whenTheyCome(type: HordeKey): string {
  return hordeKinds[type].time === 'night' ? 'vêm ao anoitecer' : 'vêm de dia';
}

/** Never the one that he sees already. */
function nextHordeKind(seen?: HordeKey): HordeKey {
  const next = kindInTurn(turn++, ownedShoals().length > 0);
  return next === seen ? nextHordeKind() : next;
}

function askHorde(type: HordeKey, invited: boolean): void {
  if (session.visitId) return;
  const { icon, name, one, bonus, drop, question, desc, risk } = hordeKinds[type];
  const count = countFoes(type);
  const sheet = element('hask');
  sheet.innerHTML = `
    <h3>${invited ? '📯 Convite: ' : ''}${icon} Aceitar ${question}?<button id="haskX" class="x" title="fechar">✕</button></h3>
    <p>${count} ${name}${desc}</p>
    <p class="risk">💛 ${risk}</p>
    <p>Recompensa: <b>+${formatNumber(bonus * count)} 🪙</b> e 🪙${drop} por ${one}. Cada vez que você aceita, a próxima vem maior.</p>
    <div class="answers">
      <button id="hgo" class="wbtn green">Aceitar ${icon}</button>
      <button id="hnext" class="wbtn">▶ Outra horda</button>
      <button id="hno" class="wbtn">Agora não</button>
    </div>
    <div class="hmute">
      <button id="hm1">🔕 1 hora</button>
      <button id="hm2">🔕 Até eu chamar</button>
    </div>`;
  const actions: Readonly<Record<string, () => void>> = {
    haskX: notNow,
    hgo: () => acceptHorde(type),
    hnext: () => askHorde(nextHordeKind(type), invited),
    hno: notNow,
    hm1: muteForAnHour,
    hm2: muteUntilCalled,
  };
  for (const [id, action] of Object.entries(actions)) element(id).addEventListener('click', action);
  openSheet('hask');
}

function hideHordeInvite(): void {
  element('hask').style.display = 'none';
}

function notNow(): void {
  putOff();
  hideHordeInvite();
}

function putOff(): void {
  farmState.nextInvite = Date.now() + waits.nextInvite;
}

function muteForAnHour(): void {
  farmState.nextInvite = Date.now() + waits.invite;
  hideHordeInvite();
  showToast('🔕 Sem convites de horda por 1 hora');
  saveFarm();
}

function muteUntilCalled(): void {
  farmState.hordeMute = true;
  hideHordeInvite();
  showToast('🔕 Hordas silenciadas: para chamar de novo, toque em ⚔️ Hordas');
  saveFarm();
}

/** They come now, or when their time of the day has come. */
export function acceptHorde(type: HordeKey): void {
  if (activeHorde || pendingHorde) return;
  hideHordeInvite();
  putOff();
  if (comesNow(type, dayState.night)) {
    startHorde(type);
    return;
  }
  setPendingHorde(type);
  const { icon, time } = hordeKinds[type];
  showToast(
    time === 'night'
      ? `🌙 Combinado! ${icon} Vêm quando anoitecer. Prepare as defesas!`
      : `☀️ Combinado! ${icon} Os bichos vêm quando amanhecer.`,
  );
}
