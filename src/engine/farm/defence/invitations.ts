// Nobody attacks uninvited: the farm asks now and then, says what can be lost, and takes no for an answer.
import { glanceAt } from '../core/camera';
import { isOpen } from '../core/openings';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { waits } from '../core/waits';
import { formatNumber } from '../front/format';
import { closePanels, element } from '../front/hud';
import { showToast } from '../front/messages';
import { closeSheets, openSheet } from '../front/sheets';
import { dayState } from '../world/sky/day';
import { activeHorde, type HordeKey, pendingHorde, setPendingHorde } from './activeHorde';
import { isCalm } from './calm';
import { chooseFronts, fronts, ownedShoals } from './fronts';
import { comesNow, countFoes, hordeKinds, invitedKind, kindInTurn } from './hordeKinds';
import { secondsToLook, startHorde } from './startHorde';

const secondsBetweenLooks = 1;
const fewestBuilds = 2;
/** An invitation that nobody takes up is gone after so many seconds. */
const secondsToAnswer = 60;

/** The kind that the farm invites to just now, without a word in the player's way. */
export let invitation: HordeKey | null = null;
let untilGone = 0;
let untilLook = 0;
/** How often the player has asked for the next kind. */
let turn = 0;

/** The farm invites by itself when its time has come and the player has nothing else on his mind. */
export function tickInvitations(dt: number): void {
  untilLook -= dt;
  if (untilLook > 0) return;
  untilLook = secondsBetweenLooks;
  const calm = isCalm(secondsBetweenLooks);
  if (invitation) {
    untilGone -= secondsBetweenLooks;
    if (untilGone <= 0) invitation = null;
    return;
  }
  const now = Date.now();
  if (!isOpen('hordes')) {
    // Who has just learned of them is left alone for a while.
    farmState.nextInvite = Math.max(farmState.nextInvite, now + waits.firstInvite);
    return;
  }
  if (farmState.hordeMute || now <= farmState.nextInvite || farmState.stats.builds < fewestBuilds) return;
  if (!calm) return;
  // Whatever becomes of it: the next one comes later.
  putOff();
  const hasOpenSea = ownedShoals().some(({ island }) => !island);
  invitation = invitedKind(dayState.night, hasOpenSea);
  untilGone = secondsToAnswer;
}

/** A tap on the hordes' sign: what the farm invites to, or where those come from who were accepted. */
export function useHordeChip(): void {
  if (invitation) askHorde(invitation, true);
  else if (pendingHorde) lookAtFronts();
}

function lookAtFronts(seconds?: number): void {
  const [first] = fronts;
  if (first) glanceAt(first, seconds);
}

/** The button of the hordes: who asks for one wants to be asked again. */
export function openHordes(): void {
  if (session.visitId || !isOpen('hordes')) return;
  closePanels();
  delete farmState.hordeMute;
  const minutesToRest = Math.ceil(((farmState.nextHorde ?? 0) - Date.now()) / 60_000);
  if (activeHorde) showToast('⚠️ Já tem uma horda acontecendo!');
  else if (pendingHorde) {
    showToast(`${hordeKinds[pendingHorde].icon} Você já aceitou: ${whenTheyCome(pendingHorde)}`);
    lookAtFronts();
  } else if (minutesToRest > 0) showToast(`💨 Ainda estão correndo de você! Voltam em ${minutesToRest} min`);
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
  invitation = null;
  const { icon, name, one, bonus, drop, question, desc, risk } = hordeKinds[type];
  const count = countFoes(type);
  const sheet = element('hask');
  sheet.innerHTML = `
    <h3>${invited ? '📯 Convite: ' : ''}${icon} Aceitar ${question}?<button id="haskX" class="x" title="fechar">✕</button></h3>
    <p><b>${count} ${name}</b>${desc}</p>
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

function notNow(): void {
  putOff();
  closeSheets();
}

function putOff(): void {
  farmState.nextInvite = Date.now() + waits.nextInvite;
}

function muteForAnHour(): void {
  farmState.nextInvite = Date.now() + waits.invite;
  closeSheets();
  showToast('🔕 Sem convites de horda por 1 hora');
  saveFarm();
}

function muteUntilCalled(): void {
  farmState.hordeMute = true;
  closeSheets();
  showToast('🔕 Hordas silenciadas: para chamar de novo, toque em ⚔️ Hordas');
  saveFarm();
}

/** They come now, or when their time of the day has come. */
export function acceptHorde(type: HordeKey): void {
  if (activeHorde || pendingHorde) return;
  invitation = null;
  closeSheets();
  putOff();
  chooseFronts(type);
  lookAtFronts(secondsToLook);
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
