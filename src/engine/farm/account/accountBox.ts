// The boxes that tell who is signed in, on the start screen and in the settings, and the question where his farm belongs.
import { escapeHtml } from '../../base/html';
import { playing } from '../core/clock';
import { isOwnServer } from '../core/cloud/backend';
import { isAccountCopyPlayed } from '../core/save/accountCopy';
import { isForeignFarm, offerAccount } from '../core/save/accountFarm';
import { watchAccount } from '../core/save/accountWatchers';
import { farmName, isFarmNamed } from '../core/save/farmName';
import { isCutOff } from '../core/save/leavePage';
import { isUnsaved, saveOnline } from '../core/save/saveFarm';
import { goHome } from '../core/save/serverFarms';
import { isInAccount, session } from '../core/save/session';
import { type FarmState, farmState } from '../core/save/state';
import { tellUnsaved } from '../core/save/unsaved';
import { within } from '../core/save/within';
import { formatNumber } from '../front/format';
import { forCount } from '../front/grammar';
import { askConfirm, byId, element, setHtmlIfChanged } from '../front/hud';
import { showToast } from '../front/messages';
import { asIs } from '../language/translator';
import { isGivenName, nameText, shownName } from '../neighbours/farmNames';
import { openAccountPanel, wireAccountPanel } from './accountPanel';
import { choiceNews, claimFarm, isChoosing, startNewCloudFarm, takeOtherFarm } from './farmChoice';

/**
 * Milliseconds that leaveAccount grants the last save, so that a silent server can't hold up
 * signing out for good.
 */
const saveLimitMs = 8000;

const leaving = {
  saved: 'Sair da conta? A fazenda continua salva nela.',
  kept: 'Sair da conta? A fazenda fica guardada neste aparelho, para quem entrar com o mesmo e-mail.',
};

/**
 * The keys are the data-account values in the boxes' HTML. A new button needs an entry here, or
 * its click does nothing.
 */
const actions: Readonly<Record<string, () => void>> = {
  accIn: openAccountPanel,
  // Which text fits is decided at the click, since the farm may have reached the account after the
  // button was drawn.
  accOut: () => askConfirm(isInAccount() ? leaving.saved : leaving.kept, leaveAccount),
  accClaim: claimFarm,
  // Runs the same claimFarm as accClaim, but here a second farm is lost by it, so the player is
  // asked first.
  accThis: () => askConfirm('Ficar com esta fazenda? A outra será apagada.', claimFarm),
  accOther: () => {
    if (isAccountCopyPlayed()) askConfirm('Ficar com a outra fazenda? Esta será apagada.', takeOtherFarm);
    else takeOtherFarm();
  },
  accNew: startNewCloudFarm,
  accHome: goHome,
};

/** The game's own server answers. Where only its files are, no account could be made. */
let serverAnswers = false;

/** Draws all of it anew. */
export function renderAccountButtons(): void {
  // Either box may be absent from the page: renderAccount does nothing when byId finds none.
  renderAccount(byId('sAcc'), false);
  renderAccount(byId('setAcc'), true);
  setHtmlIfChanged(element('keepB'), session.visitId ? wayHome : accountFarm());
}

/** Hears whether the game's own server answers. */
export function offerAccounts(answers: boolean): void {
  // Must be set before drawing, because boxContent reads it to decide whether to offer signing in.
  serverAnswers = answers;
  renderAccountButtons();
}

/** Connects the buttons of the boxes and of the account panel; once, when the page stands. */
export function wireAccount(): void {
  // One listener on the root serves these buttons, since drawing a box anew replaces its HTML and
  // would lose listeners set on the buttons themselves.
  element('farm-root').addEventListener('click', onAccountClick);
  wireAccountPanel();
  watchAccount(() => {
    renderAccountButtons();
    // The account can change in the middle of the game; with two farms at hand the question must
    // then come up without the settings being opened.
    if (playing && session.otherFarm) offerAccount();
  });
  // The farm may have got its name since.
  for (const id of ['bSet', 'sSetBtn']) element(id).addEventListener('click', renderAccountButtons);
  renderAccountButtons();
}

function onAccountClick({ target }: Event): void {
  // The click may land on a bold name or a line inside the button, so the button is searched for
  // upwards from there.
  const action = target instanceof Element && target.closest<HTMLElement>('[data-account]')?.dataset.account;
  if (action && session.cloudModule) actions[action]?.();
}

function renderAccount(box: HTMLElement | null, inSettings: boolean): void {
  // The box stays empty until the cloud is ready, so no button shows before it can work.
  if (box) setHtmlIfChanged(box, session.cloudReady ? boxContent(inSettings) : '');
}

/**
 * Who is signed in comes first: his box stays even when the own server is silent. Only the offer
 * to sign in depends on serverAnswers.
 */
function boxContent(inSettings: boolean): string {
  if (session.cloudUser) return signedIn(session.cloudUser.name);
  if (isOwnServer() && !serverAnswers) return '';
  return inSettings
    ? button('accIn', '☁️ Salvar online: entrar ou criar conta', 'green') +
        note('Agora você está como convidado: a fazenda fica só neste aparelho.')
    : button('accIn', '🔑 Entrar ou criar conta') +
        note(
          'Sem conta? É só jogar: como convidado, você salva só neste aparelho. Depois de entrar, a fazenda vai para a sua conta.',
        );
}

function signedIn(name: string): string {
  // The name goes into the page as HTML, so a < in it would start a tag if it weren't escaped.
  const who = `<div class="accMe"><span>👤 <b>${escapeHtml(asIs(shownName(name)))}</b></span>${button('accOut', 'Sair')}</div>`;
  return who + (session.cloudModule?.needsSignIn() ? signInAgain() : accountFarm());
}

function signInAgain(): string {
  const why = isUnsaved() ? keeping.nowhere : '⚠️ Por enquanto, a fazenda fica salva só neste aparelho.';
  return note(why) + button('accIn', '🔑 Entrar de novo na conta', 'green');
}

/**
 * Three cases, in this order: the account already saves this farm, it has another one to choose
 * from, or it has none known here and this one can be claimed. News of the last choice follows
 * below when there is some.
 */
function accountFarm(): string {
  const { cloudSaveOn, otherFarm } = session;
  const farm = cloudSaveOn ? note(whereKept()) : otherFarm ? twoFarms(otherFarm) : choice();
  return farm + (choiceNews && note(choiceNews));
}

const keeping = {
  account: '☁️ fazenda salva na sua conta',
  device: '💾 fazenda salva neste aparelho: a conta não responde agora',
  nowhere: '⚠️ Sua fazenda não está sendo salva',
};

/**
 * Being in the account is asked first; isUnsaved then only separates a farm that this device still
 * holds from one that is kept nowhere.
 */
function whereKept(): string {
  if (isInAccount()) return keeping.account;
  return isUnsaved() ? keeping.nowhere : keeping.device;
}

/** Nobody else can tell which of them he means. */
function twoFarms(other: FarmState): string {
  const thisOne = button('accThis', farmLines('✅ Esta', farmState));
  const otherOne = button('accOther', farmLines('🏡 A outra', other));
  return `<div class="sclaim"><span>Você tem duas fazendas. Qual delas fica na sua conta?</span>${thisOne}${otherOne}</div>`;
}

function farmLines(which: string, { farmName = '', zones, coins }: FarmState): string {
  // A name for which isGivenName holds is left out, and the label then stands alone before the
  // coins and the land.
  const name = isGivenName(farmName) ? '' : `: <b>${escapeHtml(nameText(farmName))}</b>`;
  const land = `🗺 ${formatNumber(zones.length)} ${forCount(zones.length, 'área', 'áreas')}`;
  return `<span>${which}${name}<i>🪙 ${formatNumber(coins)} · ${land}</i></span>`;
}

/** The farm that is played isn't the account's. */
function choice(): string {
  const farm = isFarmNamed() ? escapeHtml(nameText(farmName())) : 'esta fazenda';
  // A farm of another account gets no claim button; starting a new one is then the only way
  // offered.
  const claim = isForeignFarm()
    ? '<span>Esta fazenda já é de outra conta.</span>'
    : `<span>Levar <b>${farm}</b> para a sua conta?</span>${button('accClaim', '✅ Sim, é minha', 'green')}` +
      note('Você joga em qualquer aparelho, e os vizinhos veem a sua fazenda.');
  const anew = button('accNew', '🌱 Começar uma nova') + note('A conta começa do zero, e esta fazenda fica como está.');
  return `<div class="sclaim">${claim}${anew}</div>`;
}

/** A visitor decides at home. */
const wayHome = `<p>Guarde primeiro a sua fazenda na conta. Depois você já pode ajudar os vizinhos.</p>
  <button class="wbtn green" data-account="accHome">⬅ Minha fazenda</button>`;

/**
 * The text is taken as HTML, because twoFarms passes whole lines of markup; names in it must be
 * escaped by the caller. The disabled state is fixed when the string is made, so the boxes have to
 * be drawn anew when a choice begins or ends.
 */
function button(action: string, text: string, look = ''): string {
  const state = isChoosing() ? 'disabled' : '';
  return `<button class="wbtn mini ${look}" data-account="${action}" ${state}>${text}</button>`;
}

function note(text: string): string {
  return `<small>${text}</small>`;
}

/** What was played last goes into the account first: only who signs in here again would find it. */
async function leaveAccount(): Promise<void> {
  // Held before the waits below, so that signing out and its error message use the same module
  // even if the session changes meanwhile.
  const cloud = session.cloudModule;
  // With cloud saving off there is nothing to send, which counts as saved. After a failed save the
  // player stays signed in when he is offline or when no copy exists elsewhere; with a copy on the
  // device he is signed out all the same.
  const isSaved = !session.cloudSaveOn || (await within(saveLimitMs, saveOnline()));
  // Messages don't show over the start screen.
  if (!isSaved && (await isCutOff())) return alert('📡 Sem internet agora: continue jogando por aqui');
  // Nothing but this page has it.
  if (!isSaved && isUnsaved()) return tellUnsaved();
  // Nobody waits for this function after the click, so a refused sign-out is caught here and
  // shown.
  await cloud?.signOutFarm().catch(error => showToast(cloud.authMsg(error)));
}
